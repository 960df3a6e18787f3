#pragma once

#include <optional>
#include <string>

#include "kit/models/Shelf.h"
#include "kit/presenters/BasePresenter.h"
#include "platform/base/IndexPath.h"

namespace velmora {

// Provides the sections of a page. Data only changes together with a call to the view. For sections and items that
// don't exist, the functions return null, nullopt or 0.
class ShelfPresenter : public virtual BasePresenter {
public:
    virtual std::optional<std::string> pageTitle() const { return {}; }
    virtual int sectionCount() const = 0;
    virtual Ref<Shelf> shelf(int section) const = 0;

    // The properties of a section, by default those of its shelf.
    virtual ShelfContentType contentType(int section) const;
    virtual int numberOfRows(int section) const;
    virtual Ref<ModelProtocol> model(ui::IndexPath path) const;
    virtual std::optional<std::string> title(int section) const;
    virtual Ref<Action> seeAllAction(int section) const;
    virtual std::optional<ui::Color> shelfBackgroundColor(int section) const;
    virtual bool isShelfHidden(int section) const;  // true also without rows, so that the title is hidden, too
    virtual bool prefersHorizontalShelf(int section) const;
    virtual int rowsPerColumn(int section) const;
    std::optional<ShelfPresentationHints> presentationHints(int section) const;

    virtual void didSelectItem(ui::IndexPath path) = 0;
    virtual void didSelectSeeAll(int section) = 0;
};

}  // namespace velmora
