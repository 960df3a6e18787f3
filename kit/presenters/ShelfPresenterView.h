#pragma once

#include <set>

#include "kit/models/Page.h"
#include "kit/models/ShelfContentType.h"
#include "kit/presenters/PresenterView.h"
#include "platform/base/IndexPath.h"

namespace velmora {

using IndexSet = std::set<int>;  // indexes of sections

// A page whose items can be reloaded, or be the anchor of a popover.
class ItemPresenterView : public virtual ActionPresenterView {
public:
    virtual void reloadItem(ui::IndexPath path) {}
    virtual Sender senderAt(ui::IndexPath path) { return nullptr; }  // the item's visible cell, or null
};

// A page that shows each shelf of its presenter as a section. Index paths always refer to the items of a shelf, even if
// the page shows the whole shelf as one row that scrolls horizontally.
class ShelfPresenterView : public virtual ItemPresenterView, public virtual ReloadablePresenterView {
public:
    virtual void prepareToDisplay(const ShelfContentTypeSet& types) = 0;  // called before a reload shows new types

    virtual void reloadShelves(const IndexSet& sections) = 0;
    virtual void showShelfError(const Ref<ui::Error>& error, int section) = 0;  // called if a shelf's own request fails
};

// A page of the store, which loads next pages while the user scrolls.
class PagePresenterView : public virtual ShelfPresenterView,
                          public virtual PaginatedPresenterView,
                          public virtual RefreshablePresenterView {
public:
    virtual void configure(PagePresentationOptions options) {}  // also update the page's title
};

}  // namespace velmora
