/*
 * Measures, fills and lays out an item with its icon on the left and its texts and offer button
 * beside it. The static methods work from the page before a cell exists, and apply() fills a cell.
 * layoutSubviews() then divides the area: the divider first, next the icon, then the button stack
 * at the bottom, and the texts in the rest. height() and layOutTexts() use the same spaces and
 * both switch on isRegularPad(), so a change to one needs a matching change to the other.
 */
#include "quellan/lockups/MediumLockupCollectionViewCell.h"

#include <algorithm>
#include <cmath>

#include "platform/text/ContentSizePreference.h"
#include "quellan/lockups/LockupTexts.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/FixedSpaceLabelLayout.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/RankedLabelLayout.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr Dimension titleSpace{16, ui::TextStyle::body};         // from the top edge to the title's baseline
constexpr Dimension subtitleSpace{20, ui::TextStyle::footnote};  // from the title's to the subtitle's baseline
constexpr Dimension buyStackSpace{10, ui::TextStyle::footnote};  // above the offer button

constexpr ui::Size artworkSize(bool isRegular) {
    return isRegular ? MediumLockupCollectionViewCell::artworkSizeRegular
                     : MediumLockupCollectionViewCell::artworkSizeCompact;
}

}  // namespace

constinit const ModelViewClass MediumLockupCollectionViewCell::cellClass =
    modelViewClass<MediumLockupCollectionViewCell>("MediumLockupCollectionViewCell");

// Measuring. Reserves space for one title line, or for two in wide windows on tablets.

double MediumLockupCollectionViewCell::height(const PageTraitEnvironment& page) {
    // Spaces and the choice of variant follow the page's traits, while the title's font follows
    // the system's text traits.
    ui::TraitCollection traits = page.traitCollection(), textTraits = ui::systemTextTraits();
    bool isRegular = isRegularPad(traits);
    ui::Font title = FontUseCase::lockupTitle.font(textTraits);
    // titleSpace ends at the baseline, so the ascender is taken off before the full line is added.
    // A space of 16, an ascender of 15, a line of 20 and a subtitle space of 20 give 16 - 15 + 20
    // + 20 = 41.
    double texts = titleSpace.value(traits) - title.ascender() + title.lineHeight() + subtitleSpace.value(traits);
    if (isRegular) texts += title.lineHeight() + buyStackSpace.value(traits);
    // The icon sets the minimum: texts of 41 and a button of 30 make 71, so a compact item stays
    // 88 high.
    return std::max(std::nearbyint(texts + OfferButton::estimatedHeight()), artworkSize(isRegular).height);
}

std::optional<ArtworkSize> MediumLockupCollectionViewCell::artworkPrefetchSize(ModelViewLayoutAxis, ui::Size,
                                                                               const PageTraitEnvironment& page) {
    return ArtworkSize{artworkSize(isRegularPad(page.traitCollection()))};
}

// There is no space below the last row, unless the next shelf has a title: the line above the title needs a distance.
std::optional<double> MediumLockupCollectionViewCell::spaceBelow(std::optional<ShelfContentType> next,
                                                                 bool nextHasTitle, const PageTraitEnvironment& page,
                                                                 ModelViewLayoutAxis axis) {
    if (axis == ModelViewLayoutAxis::horizontal) return 0;
    // A missing value from ModelView counts as 0, so both branches return a number.
    return ModelView::spaceBelow(next, nextHasTitle, page, axis).value_or(0);
}

ui::Size MediumLockupCollectionViewCell::size(const Lockup&, ui::Size fitting, bool isLastItem,
                                              const PageTraitEnvironment& page) {
    // Here the divider is part of the item's height. The last item has none, and apply() must
    // follow the same rule.
    double divider = isLastItem ? 0 : DividerView::height(defaultDividerStyle, page.traitCollection());
    return {fitting.width, height(page) + divider};
}

HorizontalShelfLayout MediumLockupCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                            const PageTraitEnvironment& page,
                                                                            ui::Size) {
    double divider = DividerView::height(defaultDividerStyle, page.traitCollection());
    ui::EdgeInsets margin = page.pageMarginInsets();
    // The item size below leaves out the divider. Its height is the vertical spacing between rows
    // instead, and the bottom margin grows by it to make room below the last row.
    margin.bottom += divider;
    return {.contentMargin = margin,
            .itemSize = {page.pageColumnWidth(), height(page)},
            .itemSpacing = {page.pageColumnMargin(), divider},
            .itemsHaveSeparators = true,
            .rowsPerColumn = rowsPerColumn};
}

// Content.

MediumLockupCollectionViewCell::MediumLockupCollectionViewCell()
    : artworkView_(ArtworkView::iconArtworkView()),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::lockupTitle, 2)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::lockupSubtitle, 2)),
      divider_(*this, contentView()) {
    for (const auto& text : {titleLabel_, subtitleLabel_})
        text->setTextAlignment(ui::TextAlignment::left);  // the artwork is on the left in all languages
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    // A weak reference, because the cell owns the button through buyStack_ and a strong one would
    // form a cycle.
    offerButton().setLayoutDelegate(Weak<ui::View>(*this));
    contentView().addSubviews({artworkView_, titleLabel_, subtitleLabel_, buyStack_});
}

void MediumLockupCollectionViewCell::apply(Lockup& lockup, ModelViewLayoutAxis, bool isLastItem, const Hints&,
                                           const PageTraitEnvironment&) {
    // Set on each call, since a reused cell may have been the last item before.
    divider_.setStyle(isLastItem ? std::nullopt : std::optional(defaultDividerStyle));
    titleLabel_->setText(lockup.title);
    subtitleLabel_->setText(joinedSubtitles(lockup));
    offerButton().apply(lockup.offerDisplayProperties, lockup.buttonAction);  // may call layoutIfNeeded() on this cell
    buyBadgeLabel().setText(inAppPurchasesNote(lockup));
    // The badge text changes after the offer button may have forced a layout, so stack and cell
    // are both marked again. The stack's size decides how much height the texts get.
    buyStack_->setNeedsLayout();
    setNeedsLayout();
}

ui::Size MediumLockupCollectionViewCell::preferredArtworkSize() const {
    // Uses the cell's own traits, whereas prefetching uses the page's. The sizes match as long as
    // both sets of traits lead to the same variant.
    return artworkSize(isRegularPad(traitCollection()));
}

void MediumLockupCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = divider_.layOut(marginRect(contentView()));
    // The icon stays square and shrinks in a low cell. For a compact item, an area 80 high gives a
    // side of 80, and one 100 high gives 88 with 6 points above and below.
    double side = std::min(area.height, preferredArtworkSize().height);
    artworkView_->setFrame({area.x, area.midY() - side / 2, side, side});

    double textStart = artworkView_->frame().maxX() +
                       (isRegularPad(traitCollection()) ? imageTextMarginRegular : imageTextMarginCompact);
    // Zero when the icon and its margin use up the width, so that no label gets a negative width.
    double textWidth = std::max(area.maxX() - textStart, 0.0);
    // The stack is measured first because the texts get what it leaves. In an area 100 high, a
    // stack of 30 and a space of 10 leave 60 for them.
    ui::Size buy = buyStack_->sizeThatFits({textWidth, area.height});
    buyStack_->setFrame({{textStart, area.maxY() - buy.height}, buy});
    layOutTexts({textStart, area.y, textWidth, area.height - buy.height - buyStackSpace.value(traitCollection())});
}

void MediumLockupCollectionViewCell::layOutTexts(const ui::Rect& area) {
    // The second title line fits only in this variant, as height() reserves it for no other.
    if (isRegularPad(traitCollection())) {
        RankedLabelLayout{.primaryLabel = titleLabel_,
                          .secondaryLabel = subtitleLabel_,
                          .primaryRegularSpace = titleSpace,
                          .primaryCompressedSpace = titleSpace,
                          .secondarySpace = subtitleSpace,
                          .numberOfLines = 2}
            .layout(area, *this);
        return;
    }
    // height() counts a single title line here, so the limits are set before the labels are
    // measured.
    titleLabel_->setNumberOfLines(1);
    subtitleLabel_->setNumberOfLines(1);
    FixedSpaceLabelLayout{{{titleLabel_, titleSpace}, {subtitleLabel_, subtitleSpace}}}.layout(area, *this);
}

}  // namespace quellan
