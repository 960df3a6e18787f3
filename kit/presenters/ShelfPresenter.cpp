/*
 * Answers questions about a section from the shelf that the subclass returns for it. The shelf is
 * looked up anew in each call, so the answers follow the subclass's data without a cache. A null
 * shelf leads to a neutral default.
 */
#include "kit/presenters/ShelfPresenter.h"

#include <algorithm>

#include "kit/actions/Action.h"

namespace velmora {

ShelfContentType ShelfPresenter::contentType(int section) const {
    auto shelf = this->shelf(section);
    return shelf ? shelf->contentType : ShelfContentType();
}

int ShelfPresenter::numberOfRows(int section) const {
    auto shelf = this->shelf(section);
    return shelf ? int(shelf->items.size()) : 0;
}

// Checks both ends of the range, because callers may compute an index: the last row of an empty
// section is 0 - 1 = -1, which gives null.
Ref<ModelProtocol> ShelfPresenter::model(ui::IndexPath path) const {
    auto shelf = this->shelf(path.section);
    return shelf && path.item >= 0 && path.item < int(shelf->items.size()) ? shelf->items[path.item] : nullptr;
}

std::optional<std::string> ShelfPresenter::title(int section) const {
    auto shelf = this->shelf(section);
    return shelf ? shelf->title : std::nullopt;
}

Ref<Action> ShelfPresenter::seeAllAction(int section) const {
    auto shelf = this->shelf(section);
    return shelf ? shelf->seeAllAction : nullptr;
}

std::optional<ui::Color> ShelfPresenter::shelfBackgroundColor(int section) const {
    auto shelf = this->shelf(section);
    return shelf ? shelf->backgroundColor : std::nullopt;
}

bool ShelfPresenter::isShelfHidden(int section) const {
    auto shelf = this->shelf(section);
    // Asks numberOfRows() rather than the shelf, so that an override of it counts here, too. A
    // missing section has 0 rows and is thus hidden.
    return (shelf && shelf->isHidden) || numberOfRows(section) == 0;
}

bool ShelfPresenter::prefersHorizontalShelf(int section) const {
    auto shelf = this->shelf(section);
    return shelf && shelf->isHorizontal;
}

int ShelfPresenter::rowsPerColumn(int section) const {
    auto shelf = this->shelf(section);
    // The result is at least 1, even for a missing section or a shelf that says 0.
    return shelf ? std::max(shelf->rowsPerColumn, 1) : 1;
}

std::optional<ShelfPresentationHints> ShelfPresenter::presentationHints(int section) const {
    auto shelf = this->shelf(section);
    return shelf ? shelf->presentationHints : std::nullopt;
}

}  // namespace velmora
