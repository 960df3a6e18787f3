/*
 * Builds and lays out the header of an app's page. size() computes the height from the header
 * alone, apply() stores the contents, and layoutSubviews() places the icon, the texts, the buy
 * button and the badges in this order, since later frames depend on earlier ones. Badge views are
 * filled during layout, because the choice of their texts depends on the width. The developer's
 * name and the tagline share one place: which of them is hidden is the state that the timer, the
 * taps and layOutTexts() work with.
 */
#include "quellan/product/ProductLockupCollectionViewCell.h"

#include <algorithm>
#include <cmath>

#include "kit/base/LocalizedString.h"
#include "kit/models/Lockup.h"
#include "kit/models/OfferDisplayProperties.h"
#include "platform/base/MainQueue.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr Dimension uberTopSpace = Dimension::bodySpace20;  // below a large header image
constexpr double compactIconMargin = 16, regularIconMargin = 25;
constexpr double regularBadgeSpacing = 50;

// From the top to the title's baseline, and from the title's last baseline to the subtitle's.
constexpr Dimension compactTitleSpace{17, FontUseCase::podcastLockupTitle};
constexpr Dimension regularTitleSpace{27, FontUseCase::productLockupTitle};
constexpr Dimension compactSubtitleSpace{20, FontUseCase::productLockupSubtitle};
constexpr Dimension regularSubtitleSpace{33, FontUseCase::productLockupSubtitle};

constexpr Dimension buyStackSpace{13, ui::TextStyle::footnote};     // minimum above the buy button
constexpr Dimension regularBuyStackSpace{27, ui::TextStyle::body};  // from the subtitle's baseline
constexpr Dimension compactBadgeSpace{17, ui::TextStyle::body};     // between the buy button and the badges
constexpr Dimension compactBottomSpace = Dimension::bodySpace20;
constexpr Dimension regularBottomSpace{40, ui::TextStyle::body};

// Both labels start hidden, and the first layOutTexts() reveals the developer's name. User
// interaction is enabled for the tap recognizers that the constructor adds.
Ref<DynamicTypeLabel> makeSubtitleLabel() {
    auto label = make<DynamicTypeLabel>(FontUseCase::productLockupSubtitle);
    label->setTextColor(Theme::secondaryTextColor);
    label->setHidden(true);
    label->setUserInteractionEnabled(true);
    return label;
}

// The appearing view is unhidden at alpha 0 so that it can fade in, and the other is hidden only
// when the animation is over. The latter keeps alpha 0, so whoever shows it again must restore its
// alpha.
void crossfade(const Ref<ui::View>& showing, const Ref<ui::View>& hiding) {
    constexpr double duration = 1;
    showing->setAlpha(0);
    showing->setHidden(false);
    ui::animate(
        duration,
        [&] {
            showing->setAlpha(1);
            hiding->setAlpha(0);
        },
        [hiding](bool) { hiding->setHidden(true); });
}

}  // namespace

constinit const ui::CellClass ProductLockupCollectionViewCell::cellClass{"ProductLockupCollectionViewCell",
                                                                         ui::makeCell<ProductLockupCollectionViewCell>};

// Includes two lines for the title and one for the subtitle, whatever their length.
ui::Size ProductLockupCollectionViewCell::size(const Header& header, double width, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection(), textTraits = ui::systemTextTraits();
    bool isRegular = isRegularPad(traits);
    ui::Font title = FontUseCase::productLockupTitle.font(textTraits);
    // The first distance ends at the title's baseline, so subtracting the ascender gives the top
    // of the title. With distances of 30 and 20, an ascender of 20 and a line height of 25, the
    // result is 30 - 20 + 50 + 20 = 80.
    double texts = (isRegular ? regularTitleSpace : compactTitleSpace).value(traits) - title.ascender() +
                   2 * title.lineHeight() + (isRegular ? regularSubtitleSpace : compactSubtitleSpace).value(traits);
    double column = std::nearbyint(texts + buyStackSpace.value(traits) + OfferButton::estimatedHeight());
    double badges = header.badges.empty() ? 0 : BadgeView::height(traits);

    // The same space that apply() sets as the top margin; the two have to agree.
    double height = header.isBelowUber ? uberTopSpace.value(traits) : 0;
    if (isRegular) {
        // On wide tablets, the badges are in the column beside the icon, otherwise below both. For
        // a column of 150, badges of 50 and an icon of 180, this gives max(200, 180) = 200 here,
        // but 180 + 50 = 230 in the other case, each before the spaces.
        height += std::max(column + badges, header.iconSize.height) + regularBottomSpace.value(traits);
    } else {
        height += std::max(column, header.iconSize.height) + compactBadgeSpace.value(traits) + badges +
                  compactBottomSpace.value(traits);
    }
    return {width, height};
}

ProductLockupCollectionViewCell::ProductLockupCollectionViewCell()
    : titleLabel_(make<DynamicTypeLabel>(FontUseCase::productLockupTitle, 2)),
      developerLabel_(makeSubtitleLabel()),
      taglineLabel_(makeSubtitleLabel()),
      badgeStackView_(make<StackView>(StackView::Axis::horizontal, StackView::Alignment::fill, 0)) {
    titleLabel_->setTextAlignment(ui::TextAlignment::left);  // the icon is on the left in right-to-left languages, too
    // The inner handler copies the member pointer, as it runs long after the constructor has
    // returned.
    auto addTap = [this](ui::View& label, void (ProductLockupCollectionViewCell::*tapped)()) {
        auto tap = make<ui::TapGestureRecognizer>();
        tap->addTarget(*this, [this, tapped](ui::GestureRecognizer&) { (this->*tapped)(); });
        label.addGestureRecognizer(tap);
    };
    addTap(*developerLabel_, &ProductLockupCollectionViewCell::developerLabelTapped);
    addTap(*taglineLabel_, &ProductLockupCollectionViewCell::taglineLabelTapped);
    moreButton_->setImage(bundleImage("ActionMore"));
    moreButton_->setAccessibilityLabel(localizedString("PRODUCT_ACTIONS"));
    moreButton_->setHidden(true);
    moreButton_->addTarget(*this, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        // Calls a copy, because the handler may set another one through setMoreTapHandler(), which
        // would destroy the function while it runs.
        if (auto handler = moreTapHandler_) handler(*moreButton_);
    });
    // Weak, since the cell owns the buy stack and a strong reference back would keep both alive.
    buyStack_->offerButton()->setLayoutDelegate(Weak<ui::View>(*this));
    contentView().addSubviews(
        {artworkView_, titleLabel_, developerLabel_, taglineLabel_, buyStack_, moreButton_, badgeStackView_});
}

// Contents.

void ProductLockupCollectionViewCell::apply(const Header& header, const PageTraitEnvironment& page) {
    const Lockup& lockup = *header.lockup;
    const auto& offer = lockup.offerDisplayProperties;
    ui::EdgeInsets margins = page.pageMarginInsets();
    margins.top = header.isBelowUber ? uberTopSpace.value(page.traitCollection()) : 0;
    contentView().setLayoutMargins(margins);
    iconSize_ = header.iconSize;
    titleLabel_->setText(lockup.title);
    taglineLabel_->setText(lockup.tagline);
    bool hasDeveloper = lockup.subtitles && !lockup.subtitles->empty();
    // Only the first subtitle is shown, as the developer's name. Without one, the text is cleared
    // so that a former name does not remain.
    developerLabel_->setText(hasDeveloper ? std::optional(lockup.subtitles->front()) : std::nullopt);
    badges_ = header.badges;
    // The badges may have changed while the width has not, and showBadgesFitting() would then skip
    // them. This and the assignments above must come before the offer button's apply(), because a
    // layout started there already uses them.
    fittedWidth_.reset();
    buyStack_->setInAppPurchaseLabelHidden(!offer || !offer->hasInAppPurchases);
    buyStack_->offerButton()->apply(offer, lockup.buttonAction);  // may call layoutIfNeeded() on this cell
    showTaglineSoon();
    setNeedsLayout();
}

void ProductLockupCollectionViewCell::setMoreTapHandler(std::function<void(ui::Button&)> handler) {
    moreTapHandler_ = std::move(handler);
    moreButton_->setHidden(!moreTapHandler_);
}

// Developer and tagline, which share one line.

void ProductLockupCollectionViewCell::showTaglineSoon() {
    constexpr double timeToReadDeveloper = 4.5;
    // The timer starts at most once per cell, however often apply() runs. Without a tagline, the
    // flag stays false, so a later apply() that brings one can still start it.
    if (wasTaglineScheduled_ || !hasTagline()) return;
    wasTaglineScheduled_ = true;
    // The cell may be gone when the time is up, hence the weak reference. The conditions are
    // tested again because apply() may have removed the tagline in the meantime.
    ui::MainQueue::after(timeToReadDeveloper, [self = Weak<ProductLockupCollectionViewCell>(this)] {
        auto cell = self.lock();
        if (cell && cell->hasTagline() && cell->taglineLabel_->isHidden())
            crossfade(cell->taglineLabel_, cell->developerLabel_);
    });
}

void ProductLockupCollectionViewCell::developerLabelTapped() {
    // Copied before the call for the same reason as moreTapHandler_: the action may replace
    // itself.
    if (auto action = developerAction_) action();
}

void ProductLockupCollectionViewCell::taglineLabelTapped() {
    // Brings back the developer's name, which then stays, as the timer does not start again.
    // During a crossfade the name is not hidden yet, so a tap has no effect.
    if (developerLabel_->isHidden()) crossfade(developerLabel_, taglineLabel_);
}

// Layout.

void ProductLockupCollectionViewCell::traitCollectionDidChange(const ui::TraitCollection* previous) {
    CollectionViewCell::traitCollectionDidChange(previous);
    // New traits can change fonts and the choice between compact and regular layout even if the
    // width stays the same.
    fittedWidth_.reset();
}

void ProductLockupCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    bool isRegular = isRegularPad(traitCollection());
    // Placed first, since layOutCompact() aligns the buy button with the bottom of this frame.
    artworkView_->setFrame({area.origin(), iconSize_});

    double start = area.x + iconSize_.width + (isRegular ? regularIconMargin : compactIconMargin);
    // With an area from 20 to 355, an icon of 118 and a margin of 16, the column starts at 154 and
    // is 201 wide. The maximum keeps the width from becoming negative if the icon takes up the
    // whole area.
    ui::Rect column(start, area.y, std::max(area.maxX() - start, 0.0), area.height);
    layOutTexts(column);
    isRegular ? layOutRegular(column) : layOutCompact(area, column);

    ui::Size more = moreButton_->sizeThatFits(area.size());
    // On a level with the buy button, whose frame therefore has to be set before.
    moreButton_->setFrame({{area.maxX() - more.width, buyStack_->frame().y}, more});
}

void ProductLockupCollectionViewCell::layOutTexts(const ui::Rect& column) {
    ui::TraitCollection traits = traitCollection();
    bool isRegular = isRegularPad(traits);
    // Positions a label by its baseline and limits it to the column, even if it asks for more
    // width.
    auto place = [&](ui::View& label, double baseline) {
        ui::Size size = label.sizeThatFits(column.size());
        placeLabel(label, {column.x, baseline}, {std::min(size.width, column.width), size.height});
    };
    place(*titleLabel_, column.y + (isRegular ? regularTitleSpace : compactTitleSpace).value(traits));
    // Follows the placed title, so a title of one line pulls the subtitle up although size()
    // reserves two.
    double baseline =
        titleLabel_->lastBaselineMaxY() + (isRegular ? regularSubtitleSpace : compactSubtitleSpace).value(traits);
    // Both labels get the same baseline, so that the crossfade happens in place.
    place(*developerLabel_, baseline);
    place(*taglineLabel_, baseline);

    // Neither label is visible initially, nor after apply() has removed the visible tagline.
    if (developerLabel_->isHidden() && (taglineLabel_->isHidden() || !hasTagline())) {
        taglineLabel_->setHidden(true);
        // After a crossfade the label's alpha is still 0, and unhiding it alone would leave it
        // invisible.
        developerLabel_->setAlpha(1);
        developerLabel_->setHidden(false);
    }
}

// The buy button is aligned with the icon's bottom, or lower if the texts need the space. The badges are below both.
void ProductLockupCollectionViewCell::layOutCompact(const ui::Rect& area, const ui::Rect& column) {
    ui::TraitCollection traits = traitCollection();
    ui::Size buy = buyStack_->sizeThatFits(column.size());
    // With a button 30 high, a space of 13 and the icon's bottom at 118, a subtitle ending at 60
    // gives max(73, 88) = 88, aligned with the icon. One ending at 90 pushes the button down to
    // 103.
    double top = std::max(subtitleLabel().frame().maxY() + buyStackSpace.value(traits),
                          artworkView_->frame().maxY() - buy.height);
    buyStack_->setFrame({{column.x, top}, buy});
    // Set before showBadgesFitting(), which measures the row including this spacing.
    badgeStackView_->setSpacing(compactBadgeSpacing);
    showBadgesFitting(area.width);
    badgeStackView_->setDistribution(StackView::Distribution::equalSpacing);
    badgeStackView_->setFrame(
        {area.x, buyStack_->frame().maxY() + compactBadgeSpace.value(traits), area.width, BadgeView::height(traits)});
}

void ProductLockupCollectionViewCell::layOutRegular(const ui::Rect& column) {
    ui::TraitCollection traits = traitCollection();
    // Depends on the subtitle alone; unlike in the compact layout, the icon's bottom plays no
    // part.
    double top = subtitleLabel().lastBaselineMaxY() + regularBuyStackSpace.value(traits);
    buyStack_->setFrame({{column.x, top}, buyStack_->sizeThatFits(column.size())});
    badgeStackView_->setSpacing(regularBadgeSpacing);
    showBadgesFitting(column.width);
    // Measured after the fitting, which may have changed texts and captions.
    ui::Size badges = badgeStackView_->sizeThatFits({column.width, BadgeView::height(traits)});
    bool hasRoom = badges.width <= column.width;
    // Three badges of 100 with gaps of 50 need 400. In a column of 350, equal spacing reduces the
    // gaps to 25 instead of letting the row overflow.
    badgeStackView_->setDistribution(hasRoom ? StackView::Distribution::none : StackView::Distribution::equalSpacing);
    badgeStackView_->setFrame(
        {column.x, buyStack_->frame().maxY(), std::min(badges.width, column.width), badges.height});
}

}  // namespace quellan
