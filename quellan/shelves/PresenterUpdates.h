#pragma once

#include <functional>

#include "kit/presenters/CollectionPresenterView.h"
#include "quellan/Kit.h"

namespace ui {
class CollectionView;
class TableView;
}  // namespace ui

namespace quellan {

// Applies a presenter's updates to the list in one animated batch, which calls applyData first. Without updates or if
// `list` is null, only calls applyData and the completion.
void performUpdates(ui::CollectionView* list, const CollectionPresenterViewUpdates& updates,
                    const std::function<void()>& applyData, const std::function<void()>& completion = nullptr);

// For tables, the completion is called before the function returns.
void performUpdates(ui::TableView& table, const CollectionPresenterViewUpdates& updates,
                    const std::function<void()>& applyData, const std::function<void()>& completion = nullptr);

// Runs a change of a list, without animation unless isAnimated.
void performListChange(bool isAnimated, const std::function<void()>& change);

}  // namespace quellan
