/*
 * Runs the page of a podcast: a list with the header, the quick-play tiles and then the shelves.
 * The presenter supplies the kinds of the sections and their items; header and tiles are handled
 * here, and shelves are passed on to ProductPageViewController. Cells are dequeued in
 * cellForItem() and get their content in willDisplayCell(), so both must agree on the kind of each
 * section. The icon is loaded once for the page and handed to the views registered with
 * iconRecipients().
 */
#include "quellan/podcast/PodcastProductViewController.h"

#include "kit/actions/ShareSheetAction.h"
#include "platform/base/Cases.h"
#include "platform/controls/BarButtonItem.h"
#include "quellan/flow/EpisodeControllerProtocol.h"
#include "quellan/podcast/PodcastLockupModelView.h"
#include "quellan/podcast/QuickPlayModelView.h"
#include "quellan/product/ProductLayout.h"
#include "quellan/theme/Theme.h"

namespace quellan {

using HeaderCell = PodcastLockupCollectionViewCell;
using EpisodeCell = QuickPlayCollectionViewCell;
using SectionKind = PodcastProductPresenter::SectionKind;

// The base class is initialized first and gets a copy of the presenter, so moving it into the
// member afterwards is fine.
PodcastProductViewController::PodcastProductViewController(Ref<PodcastProductPresenter> presenter,
                                                           Ref<ArtworkLoader> artworkLoader)
    : ProductPageViewController(presenter, artworkLoader), presenter_(std::move(presenter)) {
    presenter_->setView(this);
    setUber(presenter_->uberArtwork());
}

// Life cycle.

void PodcastProductViewController::viewDidLoad() {
    ProductPageViewController::viewDidLoad();
    // The cells are registered before the presenter starts, since an update of the list that it
    // causes may already dequeue them.
    collectionView().registerCell(HeaderCell::cellClass);
    collectionView().registerCell(EpisodeCell::cellClass);
    presenter_->viewDidLoad();
}

void PodcastProductViewController::viewWillAppear(bool animated) {
    ProductPageViewController::viewWillAppear(animated);
    showNavigationTitle();
}

void PodcastProductViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    ProductPageViewController::traitCollectionDidChange(previous);
    // The size of the icon depends on the traits, so the current icon is fetched again in the size
    // that fits now.
    fetchIcon(iconRecipients().icon());
}

void PodcastProductViewController::share(ui::BarButtonItem& sender) {
    auto data = presenter_->shareInfo();
    auto flow = nearestFlowController(*this);
    // Nothing happens while there is no information to share or the page is outside a flow.
    if (!data || !flow) return;
    auto sheet = flow->episodeController()->makeShareViewController(*data, iconRecipients().image());
    // If the episode controller offers no sheet, sharing goes through the general action instead,
    // starting at the view of the tapped button.
    if (!sheet) {
        auto action = make<ShareSheetAction>();
        action->data = *data;
        return perform(action, sender.shownView());
    }
    sheet->setModalPresentationStyle(ui::ModalPresentationStyle::popover);
    sheet->popoverPresentationController()->setBarButtonItem(sender);
    present(sheet, true);
}

// Content.

void PodcastProductViewController::processLockup(const std::string&, const Ref<Artwork>& icon) {
    fetchIcon(icon);
    // The uber artwork was already set in the constructor, but the presenter may have another one
    // now that the lockup has arrived.
    setUber(presenter_->uberArtwork());
}

void PodcastProductViewController::fetchIcon(const Ref<Artwork>& icon) {
    iconRecipients().fetch(icon, presenter_->iconSize(isRegularPad(traitCollection())), *artworkLoader());
}

// Title in the navigation bar.

void PodcastProductViewController::showNavigationTitle() {
    // The bar stays without a title as long as the header is visible, and on pages with uber
    // artwork even after it has scrolled away.
    navigationItem().setTitle(isHeaderScrolledAway() && !uber() ? presenter_->navigationTitle() : std::nullopt);
}

// List. The first sections are the header and the quick-play tiles, all others are shelves.

int PodcastProductViewController::numberOfItems(ui::CollectionView& list, int section) {
    bool isShelf = presenter_->sectionKind(section) == SectionKind::shelf;
    return isShelf ? ProductPageViewController::numberOfItems(list, section) : presenter_->numberOfItems(section);
}

Ref<ui::CollectionViewCell> PodcastProductViewController::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    switch (presenter_->sectionKind(path.section)) {
        case SectionKind::header:
            // The cell still has the content of its last use, or none; showHeader() fills it
            // before it is displayed.
            return list.dequeueCell(HeaderCell::cellClass.name, path);
        case SectionKind::episodes:
            return list.dequeueCell(EpisodeCell::cellClass.name, path);
        case SectionKind::shelf:
            break;
    }
    return ProductPageViewController::cellForItem(list, path);
}

std::optional<ui::Size> PodcastProductViewController::sizeForItem(ui::CollectionView& list, ui::FlowLayout& layout,
                                                                  ui::IndexPath path) {
    auto item = presenter_->item(path);
    // The presenter may have no item for this path, in which case no size is given.
    if (!item) return {};
    double width = list.bounds().width;
    // std::visit needs the same result type from each case, hence the optional around sizes that
    // always exist.
    return std::visit(
        ui::Cases{[&](const Item::Header& header) {
                      return std::optional(ui::Size{width, HeaderCell::heightFor(*header.podcast, width, *this)});
                  },
                  [&](const Item::Episode&) { return std::optional(EpisodeCell::size(width, *this)); },
                  [&](const Item::Model&) { return ProductPageViewController::sizeForItem(list, layout, path); }},
        item->value);
}

void PodcastProductViewController::willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell,
                                                   ui::IndexPath path) {
    auto item = presenter_->item(path);
    if (!item) return;
    std::visit(ui::Cases{[&](const Item::Header& header) { showHeader(cell, header); },
                         [&](const Item::Episode& episode) { showEpisode(cell, episode); },
                         [&](const Item::Model&) { ProductPageViewController::willDisplayCell(list, cell, path); }},
               item->value);
}

void PodcastProductViewController::showHeader(ui::CollectionViewCell& cell, const Item::Header& header) {
    // The cast relies on cellForItem() having dequeued a HeaderCell for the section of each header
    // item. showEpisode() depends on the same rule for its tiles.
    auto& lockup = static_cast<HeaderCell&>(cell);
    Ref<Action> contextAction = presenter_->canShowContextAction() ? header.podcast->contextAction : nullptr;
    lockup.apply(*header.podcast, *this);
    // This is the height that sizeForItem() computes. It includes the line for the library status,
    // which can come and go while the cell is on screen.
    reloadWhenHeightChanges(lockup, HeaderCell::heightFor(*header.podcast, collectionView().bounds().width, *this));
    lockup.setContextActionTapHandler(makeTapHandler(contextAction));
    // A reused cell may still have the handler of an earlier lockup, so it is removed even if no
    // new one follows.
    lockup.setProviderTapHandler(nullptr);
    if (header.podcast->providerAction)
        lockup.setProviderTapHandler([presenter = Weak<PodcastProductPresenter>(presenter_)](ui::Button&) {
            if (auto current = presenter.lock()) current->didTapProvider();
        });
    // Comes after apply(), which empties the artwork view and would remove an icon set before.
    iconRecipients().add(lockup.embeddedView().artworkView());
}

void PodcastProductViewController::showEpisode(ui::CollectionViewCell& cell, const Item::Episode& episode) {
    auto& tile = static_cast<EpisodeCell&>(cell);
    tile.apply(*episode.offer, *this);
    tile.setContextActionTapHandler(makeTapHandler(episode.podcast->contextAction));
    // The path is looked up at the time of the tap, because the tile may have moved since it was
    // filled. If the page or the tile is gone, or the tile is no longer in the list, nothing is
    // played.
    tile.setPlaybackActionHandler([self = Weak<PodcastProductViewController>(this), tile = Weak<EpisodeCell>(tile)] {
        auto page = self.lock();
        auto shown = tile.lock();
        auto path = page && shown ? page->collectionView().indexPath(*shown) : std::nullopt;
        if (path) page->presenter_->playEpisode(*path);
    });
}

// When the content is complete, the area below its end gets another background color.
void PodcastProductViewController::willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view,
                                                            ui::ElementKind kind, ui::IndexPath path) {
    bool isBelow = kind == ProductLayout::bottomBackgroundReusableViewKind;
    if (!isBelow && kind != ProductLayout::topBackgroundReusableViewKind)
        return ProductPageViewController::willDisplaySupplementary(list, view, kind, path);
    bool isColored = isBelow && !presenter_->isLoading();
    // The color is also removed explicitly, for the upper background and while loading, as a
    // reused view could still have it.
    view.setBackgroundColor(isColored ? std::optional(Theme::podcastProductBackgroundColor) : std::nullopt);
}

}  // namespace quellan
