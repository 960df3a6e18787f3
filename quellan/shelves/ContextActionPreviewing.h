#pragma once

#include "platform/base/IndexPath.h"
#include "quellan/Kit.h"

namespace ui {
class CollectionViewCell;
class View;
class ViewController;
}  // namespace ui

namespace velmora {
class ShelfPresenter;
struct EpisodeLockup;
}  // namespace velmora

namespace quellan {

// Registers a row with the host's player, which offers actions for the row's episode or station show when the row is
// pressed. Call when the row appears. No-op while the page is being edited.

void registerForContextActionPreviewing(ui::ViewController& page, ui::View& view, const Ref<EpisodeLockup>& lockup);

// Registers a row if it shows an episode. A horizontal shelf gets the page as delegate, which must register the items.
void registerForContextActionPreviewing(ui::ViewController& page, ui::CollectionViewCell& cell, ui::IndexPath path,
                                        const ShelfPresenter& presenter);

void unregisterForContextActionPreviewing(ui::ViewController& page, ui::View* view);  // null: all views of the page

}  // namespace quellan
