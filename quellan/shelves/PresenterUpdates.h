#pragma once

#include <functional>

#include "kit/presenters/CollectionPresenterView.h"
#include "quellan/Kit.h"

namespace ui {
class CollectionView;
class TableView;
}  // namespace ui

namespace quellan {

// Shows what a presenter has changed in its list, in one animated batch that runs applyData first. Without updates, or
// before the page has made its list, only the data changes.
void performUpdates(ui::CollectionView* list, const CollectionPresenterViewUpdates& updates,
                    const std::function<void()>& applyData, const std::function<void()>& completion = nullptr);

// A table is done when the call returns.
void performUpdates(ui::TableView& table, const CollectionPresenterViewUpdates& updates,
                    const std::function<void()>& applyData, const std::function<void()>& completion = nullptr);

// A change that the presenter makes by itself.
void changeList(bool isAnimated, const std::function<void()>& change);

}  // namespace quellan
