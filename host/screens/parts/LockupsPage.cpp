/*
 * Shows lockups of apps made from sample models: in a chart, advertised, with more or less content
 * than usual, and as an editable cell. A model is filled in first and then applied to a view,
 * which is given its picture directly. What the model does not carry, such as the advertising mark
 * or the editing state, is set on the view after that.
 */
#include "host/screens/parts/Artwork.h"
#include "host/screens/parts/Parts.h"
#include "kit/actions/ClosureAction.h"
#include "kit/models/OfferDisplayProperties.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/lockups/EditableLockupCollectionViewCell.h"
#include "quellan/lockups/SmallLockupView.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

// Fills in what the samples have in common. Callers change the lockup before it is applied, since
// the views here are not told of later changes.
Ref<Lockup> app(std::string title, std::vector<std::string> subtitles, int number) {
    auto lockup = ui::make<Lockup>();
    lockup->title = std::move(title);
    lockup->subtitles = std::move(subtitles);
    lockup->artwork = coverArtwork(number);
    lockup->buttonAction = ui::make<ClosureAction>();
    // Made anew for each lockup, so that marking one as having purchases leaves the others alone.
    lockup->offerDisplayProperties = ui::make<OfferDisplayProperties>();
    lockup->offerDisplayProperties->title = "$4.99";
    return lockup;
}

Ref<SmallLockupView> small(const Lockup& lockup, int number) {
    auto view = ui::make<SmallLockupView>();
    view->apply(lockup);
    // Follows the apply, so that the picture given here is the last one set.
    view->artworkView()->setImage(cover(number));
    return view;
}

Views charts() {
    Views rows;
    // One, two and three digits give ordinals of three different widths.
    for (std::string ordinal : {"7", "42", "100"}) {
        // The rows made so far pick the cover: 0 for "7", 1 for "42" and 2 for "100".
        int number = int(rows.size());
        auto lockup = app("Snail Regatta", {"Oxbow & Daughter"}, number);
        lockup->ordinal = ordinal;
        rows.push_back(small(*lockup, number));
    }
    return rows;
}

Ref<View> advertised() {
    auto view = small(*app("Tempo & Tea", {"Kettle Works"}, 3), 3);
    // The title and its visibility are set on the finished view; the lockup says nothing of
    // either.
    view->subtitleButton().setTitle("Ad");
    view->subtitleButton().setHidden(false);
    return view;
}

Views withUnusualTexts() {
    auto longTitle = app("A Regatta for Snails That Goes On Until Nobody Remembers Who Was First",
                         {"Oxbow & Daughter", "Games for Patient People"}, 4);
    auto bought = app("Plotline Garden", {"Greenhouse Nine", "Gardening with Words"}, 5);
    bought->offerDisplayProperties->hasInAppPurchases = true;
    auto withoutArtwork = app("Pocket Foghorn", {"Harbour Noise"}, 6);
    withoutArtwork->artwork = nullptr;
    return {small(*longTitle, 4), small(*bought, 5), small(*withoutArtwork, 6)};
}

// The two flags are independent of each other, which gives the four samples of the last card.
Ref<View> editable(bool isEditing, bool canDelete) {
    constexpr double width = 120;
    // Stands in for the page around the cell, with the same text traits that the cell's size is
    // worked out from below. The two must agree, or the text may not fit the height.
    auto page = ui::make<SnapshotPageTraitEnvironment>(Size(375, 667), DirectionalEdgeInsets(), systemTextTraits());
    auto cell = ui::make<EditableLockupCollectionViewCell>();
    cell->applyModel(*app("Night Train", {"Halden Radio"}, 0), ModelViewLayoutAxis::vertical, false, {}, *page);
    cell->setPreferredArtworkSize({width, width});
    cell->artworkView()->setImage(cover(0));
    // The width is fixed and the height follows from it and the text size. At 120 the cell fits
    // the grid's columns of 130.
    cell->setFrame({{}, ArtworkOverTextCell::itemSize(width, systemTextTraits())});
    cell->setEditing(isEditing);
    cell->setCanDelete(canDelete);
    return cell;
}

}  // namespace

Ref<Page> lockupsPage() {
    return ui::make<Page>(Views{
        ui::make<Card>("In a chart", charts()),
        ui::make<Card>("Advertised", Views{advertised()}),
        ui::make<Card>("More, and less, to show", withUnusualTexts()),
        ui::make<Card>("Editable",
                       Views{ui::make<Grid>(130, std::vector<Example>{{"Not edited", editable(false, false)},
                                                                      {"May go", editable(false, true)},
                                                                      {"Edited", editable(true, false)},
                                                                      {"Edited, may go", editable(true, true)}})}),
    });
}

}  // namespace host
