/*
 * Shows an app or an advertisement as a lockup, an optional description and screenshots or a
 * video, and computes the cell's height and prefetch list without a cell. Applying content fills
 * the subviews and requests a layout; images are loaded separately by fetchArtwork(). The frame
 * methods build on each other: the description is placed relative to the lockup, and the
 * screenshots below the lower end of both. Whether the description label is hidden is the shared
 * state that decides between one and two columns.
 */
#include "quellan/search/ContentSearchResultCollectionViewCell.h"

#include <algorithm>

#include "kit/actions/Action.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/lockups/ContentResultScreenshots.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr int descriptionLineCount = 2;

double space(const ui::TraitCollection& traits) { return Dimension::bodySpace16.value(traits); }

}  // namespace

constinit const ui::CellClass ContentSearchResultCollectionViewCell::cellClass{
    "ContentSearchResultCollectionViewCell", ui::makeCell<ContentSearchResultCollectionViewCell>};

// Measuring and prefetching.

double ContentSearchResultCollectionViewCell::lockupHeight(const ui::TraitCollection& traits) {
    return SmallLockupView::preferredHeight(traits);
}

// Adds up the parts as they are stacked in one column, with the description measured at the full
// width. A null description or missing screenshots also drop the gap above that part, so an app
// without either is just as high as its lockup.
ui::Size ContentSearchResultCollectionViewCell::itemSize(const std::optional<std::string>& descriptionText,
                                                         bool hasScreenshots, double width,
                                                         const ui::TraitCollection& traits) {
    double height = lockupHeight(traits);
    if (descriptionText) {
        ui::Font font = FontUseCase::contentSearchResultDescription.font(ui::systemTextTraits());
        height += space(traits) + ui::textSize(*descriptionText, font, width, descriptionLineCount).height;
    }
    if (hasScreenshots) height += space(traits) + LockupScreenshots::itemSize(width).height;
    return {width, height};
}

std::vector<ArtworkLoaderConfig> ContentSearchResultCollectionViewCell::artworkConfigs(
    const Lockup& lockup, double width, const ui::TraitCollection& traits) {
    // Uses the same icon size as fetchArtwork() and the same screenshot size as
    // screenshotsFrame(), because images prefetched for other sizes would not match what the cell
    // shows.
    auto screenshots = screenshotsOf(lockup);
    auto configs = contentResultArtworkConfigs(screenshots, lockup.video, screenshotDisplayType(screenshots, traits),
                                               LockupScreenshots::itemSize(width));
    if (lockup.artwork) {
        // The icon goes to the front of the list, before the screenshots or video.
        configs.insert(configs.begin(),
                       lockup.artwork->config(SmallLockupView::preferredArtworkSize, lockup.artwork->contentMode()));
    }
    return configs;
}

// Content.

ContentSearchResultCollectionViewCell::ContentSearchResultCollectionViewCell()
    : lockupView_(make<SmallSearchLockupView>()),
      screenshots_(make<LockupScreenshots>()),
      descriptionLabel_(make<DynamicTypeLabel>(FontUseCase::contentSearchResultDescription, descriptionLineCount)) {
    descriptionLabel_->setTextColor(Theme::secondaryTextColor);
    descriptionLabel_->setHidden(true);
    contentView().addSubviews({lockupView_, screenshots_, descriptionLabel_});
}

void ContentSearchResultCollectionViewCell::apply(const Lockup& lockup, const PageTraitEnvironment& page) {
    lockupView_->apply(lockup);
    screenshots_->configureLockupScreenshots(screenshotsOf(lockup), lockup.video, page.traitCollection());
    // Kept because the layout methods need the gap but get no page environment.
    columnSpacing_ = page.pageGap();
    setDescriptionText({});
    setBackgroundColor(ui::Color::white());
}

void ContentSearchResultCollectionViewCell::apply(const SearchResult::Ad& ad, bool showsDescription,
                                                  std::function<void()> adActionHandler,
                                                  const PageTraitEnvironment& page) {
    // Must come first: it clears the description and paints the background white, which would undo
    // the settings made below.
    apply(*ad.lockup, page);
    lockupView_->subtitleButton().setTitle(ad.action ? ad.action->title : std::nullopt);
    lockupView_->subtitleButton().setHidden(false);
    lockupView_->setSubtitleButtonCallback(std::move(adActionHandler));
    if (showsDescription) setDescriptionText(ad.descriptionText);
    setBackgroundColor(ui::Color::clear());  // the layout adds a panel behind the cell
}

std::optional<std::string> ContentSearchResultCollectionViewCell::descriptionText() const {
    return descriptionLabel_->text();
}

void ContentSearchResultCollectionViewCell::setDescriptionText(std::optional<std::string> text) {
    // The layout tests the hidden flag, not the text. An empty string that is not null therefore
    // still counts as a description and takes its gap.
    descriptionLabel_->setHidden(!text);
    descriptionLabel_->setText(std::move(text));
    setNeedsLayout();
}

void ContentSearchResultCollectionViewCell::fetchArtwork(const Lockup& lockup, ArtworkLoader& loader) {
    showArtwork(*lockupView_->artworkView(), lockup.artwork, SmallLockupView::preferredArtworkSize, loader);
    // A layout requested by apply() may not have run yet, so the view gets its frame for the
    // current bounds before it starts to load.
    screenshots_->setFrame(screenshotsFrame());
    screenshots_->fetchScreenshots(loader);
}

void ContentSearchResultCollectionViewCell::forgetArtwork(ArtworkLoader& loader) {
    // Qualified because this member function hides the free function of the same name.
    quellan::forgetArtwork(*lockupView_->artworkView(), loader);
    screenshots_->forgetScreenshots(loader);
}

void ContentSearchResultCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    lockupView_->artworkView()->setImage(nullptr, false);
    screenshots_->prepareForReuse();
    setDescriptionText({});
}

// Layout.

bool ContentSearchResultCollectionViewCell::hasTwoColumns() const {
    // Without a description there is nothing to put beside the lockup, which then keeps the full
    // width in regular widths too.
    return !descriptionLabel_->isHidden() && traitCollection().horizontalSizeClass != ui::SizeClass::compact;
}

ui::Rect ContentSearchResultCollectionViewCell::lockupFrame() const {
    double width = bounds().width;
    // With a width of 700 and a spacing of 20, both columns are 340 wide and the second starts at
    // 360.
    return {0, 0, hasTwoColumns() ? (width - columnSpacing_) / 2 : width, lockupHeight(traitCollection())};
}

ui::Rect ContentSearchResultCollectionViewCell::descriptionFrame() const {
    ui::Rect lockup = lockupFrame();
    ui::Size size = descriptionLabel_->sizeThatFits({lockup.width, bounds().height});
    // Centred on the lockup: beside a lockup 64 high, a text 40 high starts at 12. A text higher
    // than the lockup gets a negative y.
    if (hasTwoColumns()) return {{lockup.maxX() + columnSpacing_, lockup.midY() - size.height / 2}, size};
    return {{0, lockup.maxY() + space(traitCollection())}, size};
}

// The area below the texts.
ui::Rect ContentSearchResultCollectionViewCell::screenshotsFrame() const {
    double bottom = lockupFrame().maxY();
    // Beside the lockup, the description can end above or below it. With a lockup 64 high, a text
    // of 40 ends at 52 and the lockup counts; a text of 80 ends at 72 and the text counts.
    if (!descriptionLabel_->isHidden()) bottom = std::max(bottom, descriptionFrame().maxY());
    return {{0, bottom + space(traitCollection())}, LockupScreenshots::itemSize(bounds().width)};
}

void ContentSearchResultCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    lockupView_->setFrame(lockupFrame());
    if (!descriptionLabel_->isHidden()) descriptionLabel_->setFrame(descriptionFrame());
    screenshots_->setFrame(screenshotsFrame());
}

}  // namespace quellan
