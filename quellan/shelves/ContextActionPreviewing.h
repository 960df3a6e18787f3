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

// The host's player offers actions for an episode or a station's show when a row that shows it is pressed. Pages
// register their rows while they are displayed, but not while the user edits them.

void registerForContextActionPreviewing(ui::ViewController& page, ui::View& view, const Ref<EpisodeLockup>& lockup);

// For any row of a shelf page. The items of a row that scrolls sideways are told to the page, one by one.
void registerForContextActionPreviewing(ui::ViewController& page, ui::CollectionViewCell& cell, ui::IndexPath path,
                                        const ShelfPresenter& presenter);

void unregisterForContextActionPreviewing(ui::ViewController& page, ui::View* view);  // none: all of the page's

}  // namespace quellan
