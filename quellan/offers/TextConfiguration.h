/*
 * Describes a button's text together with its colors. The fields are constant, so another text or
 * theme takes a new configuration, and the standard theme applies if none is given.
 */
#pragma once

#include <optional>
#include <string>

#include "quellan/offers/OfferButtonConfiguration.h"
#include "quellan/theme/Theme.h"

namespace quellan {

enum class SubtitlePosition { above, below, left, right };

// Fill and text have a second color for the pressed state. The stroke has none and stays the same.
struct TextConfigurationTheme {
    ui::Color fillColor, strokeColor, highlightColor, textColor, textHighlightColor;

    bool operator==(const TextConfigurationTheme&) const = default;

    // Only declared here, because the struct is still incomplete within its own body. The
    // constexpr definition follows below.
    static const TextConfigurationTheme standard;
};

// Fill and stroke share a color, so the capsule shows no separate border. Both text colors are
// equal too, so a press changes only the fill, to white.
inline constexpr TextConfigurationTheme TextConfigurationTheme::standard{
    Theme::offerButtonBackgroundColor, Theme::offerButtonBackgroundColor, ui::Color::white(),
    Theme::offerButtonTintColor, Theme::offerButtonTintColor};

// A text on a capsule, whose color changes while it is pressed.
struct TextConfiguration : OfferButtonConfiguration {
    explicit TextConfiguration(std::string text, const TextConfigurationTheme& theme = TextConfigurationTheme::standard)
        : text(std::move(text)), theme(theme) {}

    const std::string text;
    const std::optional<std::string> subtitleText;  // not displayed
    const SubtitlePosition subtitlePosition = SubtitlePosition::left;
    const TextConfigurationTheme theme;

    void apply(OfferButtonConfigurable& button) override;
    void layout(const ui::Rect& rect, OfferButtonConfigurable& button) override;
    ui::Size intrinsicContentSize() const override;
};

}  // namespace quellan
