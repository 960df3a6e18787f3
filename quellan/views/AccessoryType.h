#pragma once

#include <string>
#include <variant>

#include "platform/views/ImageView.h"
#include "quellan/Kit.h"

namespace quellan {

// What stands at the end of a row or header.
struct AccessoryType {
    struct SeeAll {  // a button
        std::optional<std::string> title;
        bool operator==(const SeeAll&) const = default;
    };
    struct Button {
        std::optional<std::string> text;
        bool operator==(const Button&) const = default;
    };
    struct Text {
        std::string text;
        bool operator==(const Text&) const = default;
    };
    struct TextDisclosure {  // a text before the disclosure indicator
        std::string text;
        bool operator==(const TextDisclosure&) const = default;
    };
    enum class Symbol { accountButton, searchButton, disclosureIndicator, chevron };  // both buttons act by themselves

    std::variant<SeeAll, Button, Text, TextDisclosure, Symbol> value;

    std::string identifier() const;
    Ref<ui::View> makeAccessoryView() const;
    double width() const;  // of such a view, also for those who lay out before there are any

    bool operator==(const AccessoryType&) const = default;
};

Ref<ui::ImageView> makeDisclosureIndicatorView();  // the mark of rows that lead on

}  // namespace quellan
