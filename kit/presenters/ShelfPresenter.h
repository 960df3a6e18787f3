#pragma once

#include <optional>
#include <string>

#include "kit/models/Shelf.h"
#include "kit/presenters/BasePresenter.h"
#include "platform/base/IndexPath.h"

namespace velmora {

// Answers for a page of sections. What it says stays the same between two calls to its view. A section or an item that
// is not there has nothing: no model, no rows, no title.
class ShelfPresenter : public virtual BasePresenter {
public:
    virtual std::optional<std::string> pageTitle() const { return {}; }
    virtual int sectionCount() const = 0;
    virtual Ref<Shelf> shelf(int section) const = 0;

    // Of a section, as its shelf says unless the presenter knows better.
    virtual ShelfContentType contentType(int section) const;
    virtual int numberOfRows(int section) const;
    virtual Ref<ModelProtocol> model(ui::IndexPath path) const;
    virtual std::optional<std::string> title(int section) const;
    virtual Ref<Action> seeAllAction(int section) const;
    virtual std::optional<ui::Color> shelfBackgroundColor(int section) const;
    virtual bool isShelfHidden(int section) const;  // also without rows: no title stands over nothing
    virtual bool prefersHorizontalShelf(int section) const;
    virtual int rowsPerColumn(int section) const;
    std::optional<ShelfPresentationHints> presentationHints(int section) const;

    virtual void didSelectItem(ui::IndexPath path) = 0;
    virtual void didSelectSeeAll(int section) = 0;
};

}  // namespace velmora
