/*
 * Decides which of a row's actions the host's player can offer on a press, and registers the row's
 * view with that player. The overload for list cells sorts them first: a horizontal shelf only
 * gets the page as its delegate, while a cell of an episode type goes on to the overload for
 * lockups. Registering a lockup and unregistering both reach the player through the nearest flow
 * controller of the page, and do nothing if there is none.
 */
#include "quellan/shelves/ContextActionPreviewing.h"

#include "kit/actions/LibraryOfferActions.h"
#include "kit/actions/PlayActions.h"
#include "kit/models/EpisodeLockup.h"
#include "kit/presenters/ShelfPresenter.h"
#include "platform/base/Cases.h"
#include "platform/controllers/ViewController.h"
#include "quellan/flow/ActionKinds.h"
#include "quellan/flow/EpisodeControllerProtocol.h"
#include "quellan/flow/FlowController.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"

namespace quellan {

void registerForContextActionPreviewing(ui::ViewController& page, ui::View& view, const Ref<EpisodeLockup>& lockup) {
    if (page.isEditing() || !lockup) return;
    auto flow = nearestFlowController(page);
    if (!flow) return;
    auto player = flow->episodeController();
    auto registerFor = [&](const Ref<Action>& action) {
        return carryOutAsFirstOf<LibraryStationEpisodeOfferAction, LibraryEpisodeOfferAction, EpisodeOfferAction,
                                 StationShowContextAction>(
            action, ui::Cases{[&](const LibraryStationEpisodeOfferAction& episode) {
                                  player->registerEpisodePreview(page, view, episode.episodeUuid, episode.stationUuid);
                              },
                              [&](const LibraryEpisodeOfferAction& episode) {
                                  // The empty last argument takes the place of the station's uuid,
                                  // which the case above passes along.
                                  player->registerEpisodePreview(page, view, episode.episodeUuid, {});
                              },
                              [&](const EpisodeOfferAction& episode) {
                                  player->registerOfferPreview(page, view, episode.episodeOffer);
                              },
                              [&](const StationShowContextAction& show) {
                                  player->registerStationShowPreview(page, view, show.stationUuid,
                                                                     show.stationShowUuid);
                              }});
    };
    // The context action takes precedence. The button action is tried only if registerFor returns
    // false, so a view is not registered for both.
    if (!registerFor(lockup->contextAction)) registerFor(lockup->buttonAction);
}

void registerForContextActionPreviewing(ui::ViewController& page, ui::CollectionViewCell& cell, ui::IndexPath path,
                                        const ShelfPresenter& presenter) {
    if (auto* shelf = dynamic_cast<HorizontalShelfCollectionViewCell*>(&cell)) {
        // A page that does not implement the delegate interface leaves the shelf's current
        // delegate in place.
        if (auto* delegate = dynamic_cast<HorizontalShelfCollectionViewCellDelegate*>(&page))
            shelf->setDelegate(delegate);
    } else if (isEpisodeType(presenter.contentType(path.section))) {
        // If the model is not an EpisodeLockup, the cast gives null and the other overload returns
        // at once.
        registerForContextActionPreviewing(page, cell, ui::as<EpisodeLockup>(presenter.model(path)));
    }
}

void unregisterForContextActionPreviewing(ui::ViewController& page, ui::View* view) {
    // Works during editing too, so that views registered before editing began can still be
    // unregistered.
    if (auto flow = nearestFlowController(page)) flow->episodeController()->unregisterPreview(page, view);
}

}  // namespace quellan
