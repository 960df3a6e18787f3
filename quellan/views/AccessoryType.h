#pragma once

#include <string>
#include <variant>

#include "platform/views/ImageView.h"
#include "quellan/Kit.h"

namespace quellan {

// The kind of accessory at the end of a row or header.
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
    struct TextDisclosure {  // a text, followed by the disclosure indicator
        std::string text;
        bool operator==(const TextDisclosure&) const = default;
    };
    // accountButton and searchButton have actions of their own.
    enum class Symbol { accountButton, searchButton, disclosureIndicator, chevron };

    std::variant<SeeAll, Button, Text, TextDisclosure, Symbol> value;

    std::string identifier() const;
    Ref<ui::View> makeAccessoryView() const;
    double width() const;  // of the accessory view, for layout before the view exists

    bool operator==(const AccessoryType&) const = default;
};

Ref<ui::ImageView> makeDisclosureIndicatorView();  // the arrow of rows that open a page

}  // namespace quellan
