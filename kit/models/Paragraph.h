#pragma once

#include <optional>
#include <string>
#include <variant>

#include "kit/models/ModelProtocol.h"
#include "platform/text/AttributedString.h"

namespace velmora {

struct Paragraph : ModelProtocol {
    struct Text {
        bool isEmpty() const;

        std::variant<std::string, ui::AttributedString> value;  // links in the text cannot be tapped
    };
    enum class Style { standard, alternate };

    Text text;
    std::optional<ui::TextAlignment> alignment;
    Style style = Style::standard;
    bool isCollapsed = false;  // shows only a few lines until the user taps "more"
};

constexpr ui::TextStyle textStyle(Paragraph::Style style) {
    return style == Paragraph::Style::alternate ? ui::TextStyle::subheadline : ui::TextStyle::body;
}

struct TitledParagraph : ModelProtocol {
    Paragraph::Text text;
    std::optional<std::string> primarySubtitle, secondarySubtitle;
    bool isCollapsed = false;  // shows only a few lines until the user taps "more"
};

struct ProductDescription : ModelProtocol {
    Ref<Paragraph> paragraph;
    Ref<Action> developerAction;
};

struct Footnote : ModelProtocol {
    std::string text;
};

}  // namespace velmora
