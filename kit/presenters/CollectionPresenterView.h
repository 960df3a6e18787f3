#pragma once

#include <functional>
#include <variant>
#include <vector>

#include "kit/presenters/ShelfPresenterView.h"

namespace velmora {

// A change of a single item in a list.
struct CollectionPresenterViewUpdate {
    struct Move {
        ui::IndexPath from, to;
        bool operator==(const Move&) const = default;
    };
    struct Insert {
        ui::IndexPath path;
        bool operator==(const Insert&) const = default;
    };
    struct Remove {
        ui::IndexPath path;
        bool operator==(const Remove&) const = default;
    };
    struct Reload {
        ui::IndexPath path;
        bool operator==(const Reload&) const = default;
    };

    std::variant<Move, Insert, Remove, Reload> value;

    bool operator==(const CollectionPresenterViewUpdate&) const = default;
};

struct CollectionPresenterViewUpdates {
    std::vector<CollectionPresenterViewUpdate> updates;
};

class CollectionPresenterView {
public:
    virtual ~CollectionPresenterView() = default;

    // Animates all updates in one batch. Must call applyData, which updates the presenter's data, exactly once before
    // it returns, even if there are no updates.
    virtual void performUpdates(const CollectionPresenterViewUpdates& updates, std::function<void()> applyData,
                                std::function<void()> completion = nullptr) = 0;
};

class PresenterCollectionView : public virtual ShelfPresenterView, public virtual CollectionPresenterView {};

// A list in which the user can move and delete rows.
class EditablePresenterView : public virtual PresenterCollectionView {
public:
    virtual void setListEditing(bool isEditing) = 0;
    virtual void setListReordering(bool isReordering) = 0;
};

}  // namespace velmora
