/*
 * Shows an editorial search result as three lines of text above either one image or a grid of app
 * icons. The space for the texts is fixed, so that the height follows from the width and traits
 * alone and the content starts at the same place in cells of equal traits. Applying a result first
 * withdraws the cell's icon request, then sets the texts and picks the kind of content; a grid has
 * priority over an image. Icons arrive later through a callback that carries the number of the
 * filling they were requested for. Image and grid share one frame, and the display type decides
 * which of them is visible.
 */
#include "quellan/search/EditorialSearchResultCollectionViewCell.h"

#include "kit/artwork/ArtworkLoader.h"
#include "platform/graphics/Pixels.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/FixedSpaceLabelLayout.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/AspectRatio.h"

namespace quellan {

namespace {

constexpr double editorialIconSpacing = 5;
constexpr double roundness = 5;
constexpr ui::Color artworkGridBackgroundColor{248 / 255.0, 248 / 255.0, 252 / 255.0};
constexpr AspectRatio contentAspectRatio{14, 9};
constexpr Dimension editorialTypeTextSpace{23, FontUseCase::editorialSearchResultType},
    titleTextSpace{23, FontUseCase::editorialSearchResultTitle},
    subtitleTextSpace{20, FontUseCase::editorialSearchResultSubtitle};

// The height of all three lines, even if some are empty.
double maxCumulativeTextHeight(const ui::TraitCollection& traits) {
    constexpr double reachIntoGap = 6;  // how far the last line overlaps the space above the image
    return editorialTypeTextSpace.value(traits) + titleTextSpace.value(traits) + subtitleTextSpace.value(traits) -
           reachIntoGap;
}

// Used by both size() and layoutSubviews(). If they differed, the space left for the content would
// no longer have its aspect ratio.
double contentTop(const ui::TraitCollection& traits) {
    return maxCumulativeTextHeight(traits) + Dimension::bodySpace16.value(traits);
}

}  // namespace

constinit const ui::CellClass EditorialSearchResultCollectionViewCell::cellClass{
    "EditorialSearchResultCollectionViewCell", ui::makeCell<EditorialSearchResultCollectionViewCell>};

ui::Size EditorialSearchResultCollectionViewCell::size(double fittingWidth, const ui::TraitCollection& traits) {
    return {fittingWidth, contentTop(traits) + contentSize(fittingWidth).height};
}

ui::Size EditorialSearchResultCollectionViewCell::contentSize(double itemWidth) {
    // A width of 280 gives a height of 280 * 9 / 14 = 180.
    return {itemWidth, itemWidth * contentAspectRatio.vertical / contentAspectRatio.horizontal};
}

EditorialSearchResultCollectionViewCell::EditorialSearchResultCollectionViewCell()
    : editorialTypeLabel_(make<DynamicTypeLabel>(FontUseCase::editorialSearchResultType)),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::editorialSearchResultTitle)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::editorialSearchResultSubtitle)),
      editorialIcon_(make<ui::ImageView>(bundleImage("EditorialSearchResultIcon"))),
      artwork_(make<ArtworkView>()),
      artworkGrid_(make<ArtworkGrid>()) {
    editorialTypeLabel_->setFollowsTint(true);
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    artwork_->setBorderColor(ArtworkView::iconBorderColor);
    artwork_->setBorderWidth(ArtworkView::iconBorderWidth);
    artwork_->setClipsToBounds(true);
    artwork_->setCorner(roundness, CornerStyle::arc);
    artworkGrid_->setShowBorder(true);
    artworkGrid_->setBackgroundColor(artworkGridBackgroundColor);
    contentView().addSubviews(
        {editorialTypeLabel_, editorialIcon_, titleLabel_, subtitleLabel_, artwork_, artworkGrid_});
    setDisplayType(ContentDisplayType::none);
}

// Content.

void EditorialSearchResultCollectionViewCell::apply(const EditorialSearchResult& result,
                                                    ArtworkIconFetcher& iconFetcher, const Ref<ArtworkLoader>& loader) {
    // The cell itself is the key under which showGrid() requests icons. This comes first and for
    // all results, since a cell that showed a grid may now get an image or nothing.
    iconFetcher.forget(this);
    editorialTypeLabel_->setText(result.typeText);
    titleLabel_->setText(result.title);
    subtitleLabel_->setText(result.subtitle);
    // Depends on the order of EditorialKind: the kinds declared after `interview` have no icon, so
    // a kind inserted into the enum can change which results show one.
    editorialIcon_->setHidden(result.typeText.empty() || result.kind > EditorialKind::interview);
    setBackgroundColor(ui::Color::white());

    // The size is computed from the bounds rather than read from artwork_, whose frame may still
    // be that of an earlier layout.
    showArtwork(*artwork_, result.grid ? nullptr : result.artwork, contentSize(bounds().width), *loader,
                ui::ContentMode::aspectFill);
    if (result.grid) {
        showGrid(*result.grid, iconFetcher, loader);
    } else {
        setDisplayType(result.artwork ? ContentDisplayType::artwork : ContentDisplayType::none);
    }
}

// Fills the whole grid: if there are fewer icons than tiles, they are repeated.
void EditorialSearchResultCollectionViewCell::showGrid(const EditorialSearchResult::Grid& grid,
                                                       ArtworkIconFetcher& iconFetcher,
                                                       const Ref<ArtworkLoader>& loader) {
    setDisplayType(ContentDisplayType::artworkGrid);
    size_t room = ArtworkGrid::numberOfArtworkImages(grid.type, contentSize(bounds().width));
    std::vector<TolmId> ids;
    // Three ids in a grid with room for eight give the places 0 1 2 0 1 2 0 1. The test for empty
    // ids also prevents a modulo by zero.
    for (size_t index = 0; index < room && !grid.ids.empty(); ++index) ids.push_back(grid.ids[index % grid.ids.size()]);
    // Called before the return below, so that a grid without ids also starts a new filling, with
    // zero icons, instead of keeping the previous one.
    int filling = artworkGrid_->beginFilling(grid.type, int(ids.size()));
    if (ids.empty()) return;

    // Holds the grid weakly, since the icons may arrive after the cell is gone, but shares
    // ownership of the loader, which is needed then.
    auto fetchArtworkGridImages = [view = Weak<ArtworkGrid>(artworkGrid_), loader,
                                   filling](const ArtworkIconFetcher::Icons& icons) {
        auto grid = view.lock();
        if (!grid) return;
        for (const auto& [icon, place] : icons) grid->fetchIcon(*icon, place, filling, *loader);
    };
    // Both callbacks are the same function, so icons are put into their places in the same way
    // whichever of them delivers them.
    iconFetcher.fetch(ids, this, fetchArtworkGridImages, fetchArtworkGridImages);
}

// Keeps the invariant that at most one of the two views is visible; `none` hides both.
void EditorialSearchResultCollectionViewCell::setDisplayType(ContentDisplayType type) {
    displayType_ = type;
    artwork_->setHidden(type != ContentDisplayType::artwork);
    artworkGrid_->setHidden(type != ContentDisplayType::artworkGrid);
    setNeedsLayout();
}

void EditorialSearchResultCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    setDisplayType(ContentDisplayType::none);
    artwork_->setImage(nullptr, false);
    // Starts an empty filling of the same type, so icons still on their way carry the number of an
    // earlier one.
    artworkGrid_->beginFilling(artworkGrid_->gridType(), 0);
}

// Layout.

void EditorialSearchResultCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    FixedSpaceLabelLayout texts{{{editorialTypeLabel_, editorialTypeTextSpace, true},
                                 {titleLabel_, titleTextSpace, true},
                                 {subtitleLabel_, subtitleTextSpace, true}}};
    // Must precede the placing of the icon, which starts from the frame that the type label gets
    // here.
    texts.layout(bounds(), *this);
    if (!editorialIcon_->isHidden()) {
        // A copy, because the label's own frame is changed below while both placements refer to
        // the original row.
        ui::Rect type = editorialTypeLabel_->frame();
        ui::Size icon = editorialIcon_->image()->size();
        auto place = [&](ui::View& view, const ui::Rect& frame) {
            // Mirrors within the row of the type label. In a row from 0 to 200 with an icon 14
            // wide, the icon is at 0 and the label runs from 19 to 200; from right to left, the
            // icon is at 186 and the label runs from 0 to 181.
            view.setFrame(ui::mirrored(frame, type, layoutDirection()));
        };
        place(*editorialIcon_, {{type.x, type.midY() - icon.height / 2}, icon});
        place(*editorialTypeLabel_, type.inset({0, icon.width + editorialIconSpacing, 0, 0}));
    }

    double top = contentTop(traitCollection());
    // In a cell of the height given by size(), the remaining height is that of contentSize(), so
    // the content fills the width.
    ui::Rect content{{0, top}, contentAspectRatio.sizeFitting({bounds().width, bounds().height - top})};
    artwork_->setFrame(content);
    artworkGrid_->setFrame(content);
}

}  // namespace quellan
