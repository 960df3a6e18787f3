/*
 * Describes fonts as compile-time values that become real fonts only when font() is called with
 * traits. A description holds one of three recipes: a preferred font with traits, a preferred size
 * with another weight, or a size computed from the text size category. FontUseCase puts names on
 * such descriptions. Holders such as FontFollower store the description and resolve it again when
 * traits change, and FontSource measures its leading to scale lengths.
 */
#pragma once

#include <string_view>
#include <variant>

#include "kit/models/Paragraph.h"
#include "platform/text/Font.h"
#include "quellan/Kit.h"

namespace quellan {

// The description of a font that depends on the text size.
struct ScaledFont {
    // Goes to ui::Font::preferred() together with its traits, so the result stays the style's own
    // font. Traits that are left out, as in PreferredFont{body}, take their defaults.
    struct PreferredFont {
        ui::TextStyle style;
        ui::FontTraits traits;

        bool operator==(const PreferredFont&) const = default;
    };
    // Only the point size of the preferred font is used. A system font is built from it, so
    // nothing else of the style carries over.
    struct PreferredFontDerivative {  // the size of the style, with another weight
        ui::TextStyle style;
        ui::FontWeight weight;

        bool operator==(const PreferredFontDerivative&) const = default;
    };
    // Independent of the text styles. If the traits leave the category unspecified, font() takes
    // it from the shared ContentSizePreference before calling pointSize.
    struct SystemFont {
        // Give each size function its own identifier: two fonts with the same identifier and
        // weight count as equal even if their sizes differ. The view doesn't own its characters,
        // so use a literal.
        std::string_view identifier;  // compared instead of pointSize
        // A plain function pointer keeps the struct usable in constant expressions. It is called
        // on every font() call and returns points.
        double (*pointSize)(ui::ContentSizeCategory);
        ui::FontWeight weight;

        // For example, appShowcaseTitle and inAppPurchase are both regular, so only their
        // identifiers tell them apart.
        constexpr bool operator==(const SystemFont& other) const {
            return identifier == other.identifier && weight == other.weight;
        }
    };
    using Value = std::variant<PreferredFont, PreferredFontDerivative, SystemFont>;

    // Each of the three structs converts to Value, so a constant can be initialized with its
    // recipe directly.
    constexpr ScaledFont(Value value) : value(value) {}

    // Resolves the recipe on every call and keeps no result, so callers must ask again after the
    // text size changes.
    ui::Font font(const ui::TraitCollection& traits) const;

    // Recipes of different kinds are unequal even if they give similar fonts: quote and
    // titleHeaderTitle are both a bold title2, but one is a PreferredFont and the other a
    // derivative. Equality of FontSource and Dimension builds on this.
    bool operator==(const ScaledFont&) const = default;

    Value value;

protected:
    using enum ui::TextStyle;

    // Flags not named here keep their defaults. Protected access is enough for the constants of
    // FontUseCase, which derives from this struct.
    static constexpr ui::FontTraits boldFace{.bold = true}, italicFace{.italic = true}, tight{.tightLeading = true};
    static constexpr ui::FontTraits boldAndTight{.bold = true, .tightLeading = true};

    // Gives a fixed size the signature that pointSize needs: points<24> returns 24 for every
    // category, so such a font doesn't grow with the text size.
    template <int size>
    static constexpr double points(ui::ContentSizeCategory) {
        return size;
    }
    // Has two steps instead of a gradual scale. The larger one applies only if the category that
    // font() passes is an accessibility size.
    static constexpr double offerButtonSize(ui::ContentSizeCategory category) {
        return isAccessibilityCategory(category) ? 22 : 16;
    }
};

// The purpose of a text, which determines its font.
struct FontUseCase : ScaledFont {
    using ScaledFont::ScaledFont;
    // Lets the constants below be passed as use cases. They are ScaledFont objects because
    // FontUseCase is incomplete inside its own body, where a constexpr member of that type
    // couldn't be defined.
    constexpr FontUseCase(const ScaledFont& font) : ScaledFont(font) {}

    // Headers, plain rows and buttons.
    static constexpr ScaledFont titleHeaderExtraLargeTitle{PreferredFont{title0, boldFace}};
    static constexpr ScaledFont titleHeaderSmallTitle{PreferredFont{footnote, boldFace}};
    // Bold comes from a system font at title2's size, whereas titleHeaderSmallTitle asks for the
    // bold face of its style.
    static constexpr ScaledFont titleHeaderTitle{PreferredFontDerivative{title2, ui::FontWeight::bold}};
    static constexpr ScaledFont standardBody{PreferredFont{body}};
    static constexpr ScaledFont emphasizedBody{PreferredFont{body, boldFace}};
    static constexpr ScaledFont standardFootnote{PreferredFont{footnote}};
    // Equal to standardBody under ==; the separate name lets this text change without affecting
    // the other.
    static constexpr ScaledFont actionCellText{PreferredFont{body}};
    static constexpr ScaledFont headerButton{PreferredFont{body}};
    // None of the trait constants gives a medium weight, so this needs the derivative.
    static constexpr ScaledFont roundedButton{PreferredFontDerivative{body, ui::FontWeight::medium}};
    static constexpr ScaledFont loadingShieldMessage{PreferredFont{caption2}};

    // Podcasts and episodes.
    static constexpr ScaledFont quickPlayTitle{PreferredFont{subheadline, boldFace}};
    static constexpr ScaledFont quickPlaySubtitle{PreferredFont{subheadline}};
    static constexpr ScaledFont podcastLockupTitle{PreferredFont{title2}};
    static constexpr ScaledFont playbackStatus{PreferredFont{subheadline2, italicFace}};
    static constexpr ScaledFont episodeCaption{PreferredFont{caption2, boldFace}};
    static constexpr ScaledFont episodeTitle{PreferredFont{headline1}};
    static constexpr ScaledFont episodeSummary{PreferredFont{subheadline2}};

    // Lockups and cards.
    static constexpr ScaledFont lockupTitle{PreferredFont{body, tight}};
    // If a tight font is the source of a Dimension, both leadings are measured with that trait,
    // and lengths scale by their ratio.
    static constexpr ScaledFont lockupSubtitle{PreferredFont{footnote, tight}};
    static constexpr ScaledFont smallLockupEmphasizedTitle{PreferredFont{body, boldAndTight}};
    static constexpr ScaledFont todayCardLockupSubtitle{PreferredFont{subheadline}};
    static constexpr ScaledFont lockupTagline{PreferredFont{subheadline}};
    static constexpr ScaledFont screenshotsLockupTagline{PreferredFont{subheadline}};
    static constexpr ScaledFont bannerMessage{PreferredFont{subheadline}};
    static constexpr ScaledFont quote{PreferredFont{title2, boldFace}};
    static constexpr ScaledFont quoteCredit{PreferredFont{subheadline}};
    static constexpr ScaledFont editorialCardCaption{PreferredFont{caption2, boldFace}};
    static constexpr ScaledFont editorialCardTitle{PreferredFont{title2}};
    static constexpr ScaledFont editorialCardSecondaryTitle{PreferredFont{title2}};
    // A Dimension based on a fixed size like this one doesn't scale, since its two leadings are
    // equal.
    static constexpr ScaledFont appShowcaseTitle{SystemFont{"appShowcaseTitle", points<24>, ui::FontWeight::regular}};
    static constexpr ScaledFont showcaseDescription{PreferredFont{subheadline}};
    static constexpr ScaledFont todayCardHeading{PreferredFont{subheadline, boldFace}};
    static constexpr ScaledFont todayCardTitle{PreferredFont{title1, boldFace}};
    static constexpr ScaledFont todayCardParagraph{PreferredFont{callout}};
    static constexpr ScaledFont todayCardLockupListItem{PreferredFont{caption1, boldFace}};
    static constexpr ScaledFont todayCardInAppPurchaseName{PreferredFontDerivative{title2, ui::FontWeight::bold}};
    static constexpr ScaledFont todayCardInAppPurchaseDescription{
        SystemFont{"todayCardInAppPurchaseDescription", points<14>, ui::FontWeight::regular}};

    // Offers.
    static constexpr ScaledFont offerButton{SystemFont{"offerButton", offerButtonSize, ui::FontWeight::bold}};
    // Stays at 8 points even though the label from makeInAppPurchaseLabel() updates its font when
    // traits change.
    static constexpr ScaledFont inAppPurchase{SystemFont{"inAppPurchase", points<8>, ui::FontWeight::regular}};
    static constexpr ScaledFont installPageBannerTitle{PreferredFont{subheadline, boldAndTight}};
    static constexpr ScaledFont inAppPurchaseInstallPageTitle{PreferredFont{subheadline, boldAndTight}};
    static constexpr ScaledFont inAppPurchaseInstallPageSubtitle{PreferredFont{subheadline, tight}};
    static constexpr ScaledFont installPageOfferTitle{PreferredFontDerivative{title2, ui::FontWeight::bold}};
    static constexpr ScaledFont installPageOfferSubtitle{PreferredFont{body, tight}};
    static constexpr ScaledFont installPageOfferAppTitle{PreferredFont{title2}};
    static constexpr ScaledFont installPageOfferAppDescription{PreferredFont{subheadline, tight}};

    // Product pages.
    static constexpr ScaledFont productLockupTitle{PreferredFont{title2}};
    static constexpr ScaledFont productLockupSubtitle{PreferredFont{subheadline}};
    static constexpr ScaledFont productSectionTitle{PreferredFont{title2}};
    static constexpr ScaledFont productTextSubheadline{PreferredFont{subheadline}};
    // The style is derived from the paragraph's style at compile time, so textStyle() must remain
    // constexpr.
    static constexpr ScaledFont paragraph{PreferredFont{textStyle(Paragraph::Style::standard)}};
    static constexpr ScaledFont titledParagraph{PreferredFont{textStyle(Paragraph::Style::standard)}};
    static constexpr ScaledFont paragraphAlternate{PreferredFont{textStyle(Paragraph::Style::alternate)}};
    static constexpr ScaledFont productRegularBadgeTitle{
        SystemFont{"productRegularBadgeTitle", points<35>, ui::FontWeight::semibold}};
    static constexpr ScaledFont productBadgeValue{PreferredFontDerivative{title2, ui::FontWeight::bold}};
    static constexpr ScaledFont productBadgeCaption{PreferredFont{caption1}};
    static constexpr ScaledFont platformSelectorDescription{
        PreferredFontDerivative{footnote, ui::FontWeight::semibold}};
    static constexpr ScaledFont annotationTitle{PreferredFont{subheadline, tight}};
    static constexpr ScaledFont annotationSummary{PreferredFont{subheadline}};
    static constexpr ScaledFont productPageLink{PreferredFont{subheadline}};
    // Differs from productPageLink only in its leading, which is enough to make the two unequal.
    static constexpr ScaledFont productPageLinkTight{PreferredFont{subheadline, tight}};
    static constexpr ScaledFont linkDescription{PreferredFont{subheadline, boldFace}};
    static constexpr ScaledFont linkSummary{PreferredFont{subheadline}};
    static constexpr ScaledFont developerLinkTitle{PreferredFont{subheadline}};
    static constexpr ScaledFont developerLinkTitleTight{PreferredFont{subheadline, tight}};
    static constexpr ScaledFont developerLinkSubtitle{PreferredFont{footnote}};
    static constexpr ScaledFont framedMediaCaption{PreferredFont{subheadline}};
    static constexpr ScaledFont framedMediaOrdinal{SystemFont{"framedMediaOrdinal", points<26>, ui::FontWeight::heavy}};
    static constexpr ScaledFont videoControlsTime{PreferredFont{footnote}};

    // Reviews and awards.
    static constexpr ScaledFont productRatingShelfRating{
        SystemFont{"productRatingShelfRating", points<60>, ui::FontWeight::bold}};
    static constexpr ScaledFont tapToRateTitle{PreferredFont{body}};
    static constexpr ScaledFont reviewActionButton{PreferredFont{body}};
    static constexpr ScaledFont reviewTitle{PreferredFont{subheadline, boldAndTight}};
    static constexpr ScaledFont reviewDetail{PreferredFont{subheadline}};
    static constexpr ScaledFont reviewSecondaryDetail{PreferredFont{subheadline}};
    static constexpr ScaledFont editorsChoiceTitleXSmall{
        SystemFont{"editorsChoiceTitleXSmall", points<7>, ui::FontWeight::bold}};
    // Follows the text size through caption1, as the large title does through title3, while the
    // extra small one is fixed at 7 points.
    static constexpr ScaledFont editorsChoiceTitleSmall{PreferredFontDerivative{caption1, ui::FontWeight::bold}};
    static constexpr ScaledFont editorsChoiceTitleLarge{PreferredFontDerivative{title3, ui::FontWeight::heavy}};

    // Search and updates.
    static constexpr ScaledFont contentSearchResultDescription{PreferredFont{footnote}};
    static constexpr ScaledFont trendingSearchesTitle{PreferredFont{title2}};
    static constexpr ScaledFont searchHintsTitle{PreferredFont{title2}};
    static constexpr ScaledFont editorialSearchResultType{PreferredFont{caption2, boldFace}};
    static constexpr ScaledFont editorialSearchResultTitle{PreferredFont{body}};
    static constexpr ScaledFont editorialSearchResultSubtitle{PreferredFont{subheadline}};
    static constexpr ScaledFont editorialSearchResultFootnote{PreferredFont{footnote}};
    static constexpr ScaledFont noSearchResultsDescription{PreferredFont{body}};
    // Has the same recipe as trendingSearchesTitle and searchHintsTitle, so a comparison can't
    // tell which of them a view was given.
    static constexpr ScaledFont updatesHeaderTitle{PreferredFont{title2}};
};

}  // namespace quellan
