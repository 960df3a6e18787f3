#pragma once

#include <string_view>
#include <variant>

#include "kit/models/Paragraph.h"
#include "platform/text/Font.h"
#include "quellan/Kit.h"

namespace quellan {

// What a text is, in place of a font of its own: the font follows from it and the text size of the moment.
struct FontUseCase {
    struct PreferredFont {
        ui::TextStyle style;
        ui::FontTraits traits;

        bool operator==(const PreferredFont&) const = default;
    };
    struct PreferredFontDerivative {  // as large as the style, in another weight
        ui::TextStyle style;
        ui::FontWeight weight;

        bool operator==(const PreferredFontDerivative&) const = default;
    };
    struct SystemFont {
        std::string_view identifier;  // stands for the size in comparisons
        double (*pointSize)(ui::ContentSizeCategory);
        ui::FontWeight weight;

        constexpr bool operator==(const SystemFont& other) const {
            return identifier == other.identifier && weight == other.weight;
        }
    };

    std::variant<PreferredFont, PreferredFontDerivative, SystemFont> value;

    ui::Font font(const ui::TraitCollection& traits) const;

    bool operator==(const FontUseCase&) const = default;

    // Headers, plain rows and buttons.
    static const FontUseCase titleHeaderExtraLargeTitle, titleHeaderSmallTitle, titleHeaderTitle;
    static const FontUseCase standardBody, emphasizedBody, standardFootnote;
    static const FontUseCase actionCellText, headerButton, roundedButton, loadingShieldMessage;

    // Podcasts and episodes.
    static const FontUseCase quickPlayTitle, quickPlaySubtitle, podcastLockupTitle, playbackStatus;
    static const FontUseCase episodeCaption, episodeTitle, episodeSummary;

    // Lockups and cards.
    static const FontUseCase lockupTitle, lockupSubtitle, smallLockupEmphasizedTitle, todayCardLockupSubtitle;
    static const FontUseCase lockupTagline, screenshotsLockupTagline, bannerMessage, quote, quoteCredit;
    static const FontUseCase editorialCardCaption, editorialCardTitle, editorialCardSecondaryTitle;
    static const FontUseCase appShowcaseTitle, showcaseDescription;
    static const FontUseCase todayCardHeading, todayCardTitle, todayCardParagraph, todayCardLockupListItem;
    static const FontUseCase todayCardInAppPurchaseName, todayCardInAppPurchaseDescription;

    // Offers.
    static const FontUseCase offerButton, inAppPurchase;
    static const FontUseCase installPageBannerTitle, inAppPurchaseInstallPageTitle, inAppPurchaseInstallPageSubtitle;
    static const FontUseCase installPageOfferTitle, installPageOfferSubtitle;
    static const FontUseCase installPageOfferAppTitle, installPageOfferAppDescription;

    // Product pages.
    static const FontUseCase productLockupTitle, productLockupSubtitle, productSectionTitle, productTextSubheadline;
    static const FontUseCase paragraph, titledParagraph, paragraphAlternate;
    static const FontUseCase productRegularBadgeTitle, productBadgeValue, productBadgeCaption;
    static const FontUseCase platformSelectorDescription, annotationTitle, annotationSummary;
    static const FontUseCase productPageLink, productPageLinkTight, linkDescription, linkSummary;
    static const FontUseCase developerLinkTitle, developerLinkTitleTight, developerLinkSubtitle;
    static const FontUseCase framedMediaCaption, framedMediaOrdinal, videoControlsTime;

    // Reviews and awards.
    static const FontUseCase productRatingShelfRating, tapToRateTitle, reviewActionButton;
    static const FontUseCase reviewTitle, reviewDetail, reviewSecondaryDetail;
    static const FontUseCase editorsChoiceTitleXSmall, editorsChoiceTitleSmall, editorsChoiceTitleLarge;

    // Search and updates.
    static const FontUseCase contentSearchResultDescription, trendingSearchesTitle, searchHintsTitle;
    static const FontUseCase editorialSearchResultType, editorialSearchResultTitle;
    static const FontUseCase editorialSearchResultSubtitle, editorialSearchResultFootnote;
    static const FontUseCase noSearchResultsDescription, updatesHeaderTitle;

private:
    using enum ui::TextStyle;

    static constexpr ui::FontTraits boldFace{.bold = true}, italicFace{.italic = true}, tight{.tightLeading = true};
    static constexpr ui::FontTraits boldAndTight{.bold = true, .tightLeading = true};

    template <int size>
    static constexpr double points(ui::ContentSizeCategory) {
        return size;
    }
    static constexpr double offerButtonSize(ui::ContentSizeCategory category) {
        return isAccessibilityCategory(category) ? 22 : 16;
    }
};

// Headers, plain rows and buttons.
inline constexpr FontUseCase FontUseCase::titleHeaderExtraLargeTitle{PreferredFont{title0, boldFace}};
inline constexpr FontUseCase FontUseCase::titleHeaderSmallTitle{PreferredFont{footnote, boldFace}};
inline constexpr FontUseCase FontUseCase::titleHeaderTitle{PreferredFontDerivative{title2, ui::FontWeight::bold}};
inline constexpr FontUseCase FontUseCase::standardBody{PreferredFont{body}};
inline constexpr FontUseCase FontUseCase::emphasizedBody{PreferredFont{body, boldFace}};
inline constexpr FontUseCase FontUseCase::standardFootnote{PreferredFont{footnote}};
inline constexpr FontUseCase FontUseCase::actionCellText{PreferredFont{body}};
inline constexpr FontUseCase FontUseCase::headerButton{PreferredFont{body}};
inline constexpr FontUseCase FontUseCase::roundedButton{PreferredFontDerivative{body, ui::FontWeight::medium}};
inline constexpr FontUseCase FontUseCase::loadingShieldMessage{PreferredFont{caption2}};

// Podcasts and episodes.
inline constexpr FontUseCase FontUseCase::quickPlayTitle{PreferredFont{subheadline, boldFace}};
inline constexpr FontUseCase FontUseCase::quickPlaySubtitle{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::podcastLockupTitle{PreferredFont{title2}};
inline constexpr FontUseCase FontUseCase::playbackStatus{PreferredFont{subheadline2, italicFace}};
inline constexpr FontUseCase FontUseCase::episodeCaption{PreferredFont{caption2, boldFace}};
inline constexpr FontUseCase FontUseCase::episodeTitle{PreferredFont{headline1}};
inline constexpr FontUseCase FontUseCase::episodeSummary{PreferredFont{subheadline2}};

// Lockups and cards.
inline constexpr FontUseCase FontUseCase::lockupTitle{PreferredFont{body, tight}};
inline constexpr FontUseCase FontUseCase::lockupSubtitle{PreferredFont{footnote, tight}};
inline constexpr FontUseCase FontUseCase::smallLockupEmphasizedTitle{PreferredFont{body, boldAndTight}};
inline constexpr FontUseCase FontUseCase::todayCardLockupSubtitle{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::lockupTagline{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::screenshotsLockupTagline{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::bannerMessage{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::quote{PreferredFont{title2, boldFace}};
inline constexpr FontUseCase FontUseCase::quoteCredit{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::editorialCardCaption{PreferredFont{caption2, boldFace}};
inline constexpr FontUseCase FontUseCase::editorialCardTitle{PreferredFont{title2}};
inline constexpr FontUseCase FontUseCase::editorialCardSecondaryTitle{PreferredFont{title2}};
inline constexpr FontUseCase FontUseCase::appShowcaseTitle{
    SystemFont{"appShowcaseTitle", points<24>, ui::FontWeight::regular}};
inline constexpr FontUseCase FontUseCase::showcaseDescription{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::todayCardHeading{PreferredFont{subheadline, boldFace}};
inline constexpr FontUseCase FontUseCase::todayCardTitle{PreferredFont{title1, boldFace}};
inline constexpr FontUseCase FontUseCase::todayCardParagraph{PreferredFont{callout}};
inline constexpr FontUseCase FontUseCase::todayCardLockupListItem{PreferredFont{caption1, boldFace}};
inline constexpr FontUseCase FontUseCase::todayCardInAppPurchaseName{
    PreferredFontDerivative{title2, ui::FontWeight::bold}};
inline constexpr FontUseCase FontUseCase::todayCardInAppPurchaseDescription{
    SystemFont{"todayCardInAppPurchaseDescription", points<14>, ui::FontWeight::regular}};

// Offers.
inline constexpr FontUseCase FontUseCase::offerButton{SystemFont{"offerButton", offerButtonSize, ui::FontWeight::bold}};
inline constexpr FontUseCase FontUseCase::inAppPurchase{
    SystemFont{"inAppPurchase", points<8>, ui::FontWeight::regular}};
inline constexpr FontUseCase FontUseCase::installPageBannerTitle{PreferredFont{subheadline, boldAndTight}};
inline constexpr FontUseCase FontUseCase::inAppPurchaseInstallPageTitle{PreferredFont{subheadline, boldAndTight}};
inline constexpr FontUseCase FontUseCase::inAppPurchaseInstallPageSubtitle{PreferredFont{subheadline, tight}};
inline constexpr FontUseCase FontUseCase::installPageOfferTitle{PreferredFontDerivative{title2, ui::FontWeight::bold}};
inline constexpr FontUseCase FontUseCase::installPageOfferSubtitle{PreferredFont{body, tight}};
inline constexpr FontUseCase FontUseCase::installPageOfferAppTitle{PreferredFont{title2}};
inline constexpr FontUseCase FontUseCase::installPageOfferAppDescription{PreferredFont{subheadline, tight}};

// Product pages.
inline constexpr FontUseCase FontUseCase::productLockupTitle{PreferredFont{title2}};
inline constexpr FontUseCase FontUseCase::productLockupSubtitle{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::productSectionTitle{PreferredFont{title2}};
inline constexpr FontUseCase FontUseCase::productTextSubheadline{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::paragraph{PreferredFont{textStyle(Paragraph::Style::standard)}};
inline constexpr FontUseCase FontUseCase::titledParagraph{PreferredFont{textStyle(Paragraph::Style::standard)}};
inline constexpr FontUseCase FontUseCase::paragraphAlternate{PreferredFont{textStyle(Paragraph::Style::alternate)}};
inline constexpr FontUseCase FontUseCase::productRegularBadgeTitle{
    SystemFont{"productRegularBadgeTitle", points<35>, ui::FontWeight::semibold}};
inline constexpr FontUseCase FontUseCase::productBadgeValue{PreferredFontDerivative{title2, ui::FontWeight::bold}};
inline constexpr FontUseCase FontUseCase::productBadgeCaption{PreferredFont{caption1}};
inline constexpr FontUseCase FontUseCase::platformSelectorDescription{
    PreferredFontDerivative{footnote, ui::FontWeight::semibold}};
inline constexpr FontUseCase FontUseCase::annotationTitle{PreferredFont{subheadline, tight}};
inline constexpr FontUseCase FontUseCase::annotationSummary{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::productPageLink{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::productPageLinkTight{PreferredFont{subheadline, tight}};
inline constexpr FontUseCase FontUseCase::linkDescription{PreferredFont{subheadline, boldFace}};
inline constexpr FontUseCase FontUseCase::linkSummary{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::developerLinkTitle{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::developerLinkTitleTight{PreferredFont{subheadline, tight}};
inline constexpr FontUseCase FontUseCase::developerLinkSubtitle{PreferredFont{footnote}};
inline constexpr FontUseCase FontUseCase::framedMediaCaption{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::framedMediaOrdinal{
    SystemFont{"framedMediaOrdinal", points<26>, ui::FontWeight::heavy}};
inline constexpr FontUseCase FontUseCase::videoControlsTime{PreferredFont{footnote}};

// Reviews and awards.
inline constexpr FontUseCase FontUseCase::productRatingShelfRating{
    SystemFont{"productRatingShelfRating", points<60>, ui::FontWeight::bold}};
inline constexpr FontUseCase FontUseCase::tapToRateTitle{PreferredFont{body}};
inline constexpr FontUseCase FontUseCase::reviewActionButton{PreferredFont{body}};
inline constexpr FontUseCase FontUseCase::reviewTitle{PreferredFont{subheadline, boldAndTight}};
inline constexpr FontUseCase FontUseCase::reviewDetail{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::reviewSecondaryDetail{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::editorsChoiceTitleXSmall{
    SystemFont{"editorsChoiceTitleXSmall", points<7>, ui::FontWeight::bold}};
inline constexpr FontUseCase FontUseCase::editorsChoiceTitleSmall{
    PreferredFontDerivative{caption1, ui::FontWeight::bold}};
inline constexpr FontUseCase FontUseCase::editorsChoiceTitleLarge{
    PreferredFontDerivative{title3, ui::FontWeight::heavy}};

// Search and updates.
inline constexpr FontUseCase FontUseCase::contentSearchResultDescription{PreferredFont{footnote}};
inline constexpr FontUseCase FontUseCase::trendingSearchesTitle{PreferredFont{title2}};
inline constexpr FontUseCase FontUseCase::searchHintsTitle{PreferredFont{title2}};
inline constexpr FontUseCase FontUseCase::editorialSearchResultType{PreferredFont{caption2, boldFace}};
inline constexpr FontUseCase FontUseCase::editorialSearchResultTitle{PreferredFont{body}};
inline constexpr FontUseCase FontUseCase::editorialSearchResultSubtitle{PreferredFont{subheadline}};
inline constexpr FontUseCase FontUseCase::editorialSearchResultFootnote{PreferredFont{footnote}};
inline constexpr FontUseCase FontUseCase::noSearchResultsDescription{PreferredFont{body}};
inline constexpr FontUseCase FontUseCase::updatesHeaderTitle{PreferredFont{title2}};

}  // namespace quellan
