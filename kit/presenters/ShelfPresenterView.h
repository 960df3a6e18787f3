#pragma once

#include <set>

#include "kit/models/Page.h"
#include "kit/models/ShelfContentType.h"
#include "kit/presenters/PresenterView.h"
#include "platform/base/IndexPath.h"

namespace velmora {

using IndexSet = std::set<int>;  // of sections

// A page of items that may change under a tap, or that something points at.
class ItemPresenterView : public virtual ActionPresenterView {
public:
    virtual void reloadItem(ui::IndexPath path) {}
    virtual Sender senderAt(ui::IndexPath path) { return nullptr; }  // the cell that shows the item now
};

// A page that shows the shelves of its presenter, each as a section. The paths are the presenter's, whatever the page
// makes of them: a shelf may be one row that scrolls sideways.
class ShelfPresenterView : public virtual ItemPresenterView, public virtual ReloadablePresenterView {
public:
    virtual void prepareToDisplay(const ShelfContentTypeSet& types) = 0;  // before the reload that first shows them

    virtual void reloadShelves(const IndexSet& sections) = 0;
    virtual void showShelfError(const Ref<ui::Error>& error, int section) = 0;  // −1: of no section
};

// A page of the store, which goes on while the user scrolls.
class PagePresenterView : public virtual ShelfPresenterView,
                          public virtual PaginatedPresenterView,
                          public virtual RefreshablePresenterView {
public:
    virtual void configure(PagePresentationOptions options) {}  // also the time to read the title anew
};

}  // namespace velmora
