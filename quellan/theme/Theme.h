/*
 * Holds shared color constants, fixed at compile time, with no state. Some are derived from
 * others, and the initializer of a static member can name only members declared above it, so the
 * order of these lines matters. Equal components that are written out twice are independent: a
 * change to one constant leaves the other as it is.
 */
#pragma once

#include "platform/graphics/Color.h"

namespace quellan {

// The framework's colors.
struct Theme {
    // The tint color, unless the app calls ui::View::setDefaultTintColor(). Views must use their tintColor() instead.
    static constexpr ui::Color appTintColor{114 / 255.0, 36 / 255.0, 216 / 255.0};

    // Texts and marks.
    static constexpr ui::Color blackColor = ui::Color::black();
    static constexpr ui::Color secondaryTextColor = ui::Color::gray();
    static constexpr ui::Color halfTransparentBlackColor = ui::Color::black().withAlpha(0.5);
    static constexpr ui::Color linkTintColor{0, 0.5006533f, 0.9868358f};
    // faintSystemBlueColor is this color with an alpha of 0.1, so it follows a change here and
    // must stay below.
    static constexpr ui::Color systemBlueColor = ui::Color::tintBlue();
    static constexpr ui::Color faintSystemBlueColor = systemBlueColor.withAlpha(0.1);

    // Backgrounds and lines. Separators have ui::Color::separator(), except for productSeparatorColor.
    static constexpr ui::Color artworkPlaceholderColor{0.94118f, 0.94118f, 0.96863f};
    static constexpr ui::Color cellDividerColor{0.8508875f, 0.851034f, 0.8508782f};  // background of selected rows
    // Has the same components as inAppPurchaseBackgroundColor, but isn't linked to it.
    static constexpr ui::Color podcastProductBackgroundColor{241 / 255.f, 241 / 255.f, 248 / 255.f};
    static constexpr ui::Color productSeparatorColor{0.9253896f, 0.92554814f, 0.9253796f};

    // In-app purchases.
    static constexpr ui::Color inAppPurchaseBackgroundColor{241 / 255.f, 241 / 255.f, 248 / 255.f};
    static constexpr ui::Color inAppPurchaseShadeColor1{0.81479794f, 0.8430032f, 0.859667f};
    static constexpr ui::Color inAppPurchaseShadeColor2{0.7999123f, 0.80005056f, 0.7999035f};
    static constexpr ui::Color inAppPurchaseShadeColor3{0.7129548f, 0.73709875f, 0.75375074f};

    // Search and its advertisements.
    static constexpr ui::Color searchBarSecondaryColor{199 / 255.f, 199 / 255.f, 204 / 255.f};
    static constexpr ui::Color searchPlaceholderColor{0.54105335f, 0.5408386f, 0.5615036f};
    static constexpr ui::Color adBackgroundColor{0.9201639f, 0.9642622f, 1};
    static constexpr ui::Color adBorderColor{0.86274, 0.91373, 0.95686};
    static constexpr ui::Color smallLockupHighlightColor{0.6882301f, 0.8436293f, 0.9913034f};

    // Offers and playback.
    static constexpr ui::Color offerButtonBackgroundColor{0.94118f, 0.94118f, 0.96863f};
    static constexpr ui::Color offerButtonTintColor{0.0027767895f, 0.48351187f, 1};
    static constexpr ui::Color indeterminateProgressTrackColor{0.89804, 0.89804, 0.89804};
    // playbackProgressTrackColor follows this value. Red and green are about 0.898, as in
    // indeterminateProgressTrackColor, but blue is higher, about 0.918.
    static constexpr ui::Color trackColor{229 / 255.0, 229 / 255.0, 234 / 255.0};
    static constexpr ui::Color playbackProgressColor = ui::Color::gray();
    static constexpr ui::Color playbackProgressTrackColor = trackColor;
};

}  // namespace quellan
