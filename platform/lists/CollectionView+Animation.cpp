/*
 * Turns a change of the list's data into one animation of its views. collectAnimations() asks the
 * layout where elements come from and go to, and stores the answers in Update::starts and
 * Element::end. distancesTo() compares the new layout with state_->shown, so it has to run while
 * that still has the former frames. animateUpdate() puts arriving views at their starts and
 * animates to the final layout, after which endDisplaysOfUpdate() finishes the views that left.
 * Elements in state_->leaving whose update is 0 don't belong to an animation yet.
 */
#include <algorithm>

#include "platform/lists/CollectionViewState.h"

// The animation of updates: rows move to their new positions, inserted rows fade in, and deleted rows fade out.

namespace ui {

namespace {

LayoutAttributes fadedOut(LayoutAttributes element) {
    element.alpha = 0;
    return element;
}

// Whether one of the batches has inserted the item or section.
template <class Path>
bool isNew(const std::vector<ListChanges>& batches, Path path, std::optional<Path> (ListChanges::*former)(Path) const) {
    // Goes back from the latest batch, since `path` refers to the newest data. If batch 1 inserts
    // row 2 and batch 2 inserts row 0, row 3 was row 2 before batch 2, and batch 1 has no former
    // path for that, so it is new.
    for (auto changes = batches.rbegin(); changes != batches.rend(); ++changes) {
        auto before = ((*changes).*former)(path);
        if (!before) return true;
        path = *before;
    }
    return false;
}

}  // namespace

CollectionView::Update::~Update() {
    // Completions that no animation took over still run, but later, outside the destructor.
    for (auto& completion : completions) MainQueue::post([run = std::move(completion)] { run(true); });
}

void CollectionView::Update::merge(Update& former) {
    // The swap puts the earlier completions first, then this update's own are appended: {a} and
    // {b} become {a, b}. Clearing `former` keeps its destructor from running them again.
    former.completions.swap(completions);
    std::ranges::move(former.completions, std::back_inserter(completions));
    former.completions.clear();
    // The order matters here too, since isNew() walks the batches backward.
    former.changes.swap(changes);
    std::ranges::move(former.changes, std::back_inserter(changes));
}

bool CollectionView::Update::inserts(IndexPath path) const { return isNew(changes, path, &ListChanges::oldPath); }

bool CollectionView::Update::insertsSection(int section) const {
    return isNew(changes, section, &ListChanges::oldSection);
}

// Asks the layout, which is prepared for the new data, how headers, footers and decorations appear and disappear.
void CollectionView::collectAnimations(Update& update) {
    struct Decorations {
        std::vector<IndexPath> leaving, coming;
    };
    std::map<ElementKind, Decorations> decorations;
    for (const auto& [kind, registered] : layout_->decorations_) {
        decorations[kind].leaving = layout_->indexPathsToDeleteForDecorationView(kind);
        decorations[kind].coming = layout_->indexPathsToInsertForDecorationView(kind);
    }
    if (!window()) return;

    State& state = *state_;
    std::set<ElementKey> visible;
    for (const auto& attributes : visibleElements()) {
        ElementKey key = *visible.emplace(attributes).first;
        // Cells need no start here, since animateUpdate() fades in new ones itself.
        if (key.category == ElementCategory::cell || state.shown.contains(key)) continue;
        if (key.category == ElementCategory::supplementary) {
            if (!update.insertsSection(key.path.section)) continue;  // moves with the cells around it
            auto start = layout_->initialLayoutAttributesForAppearingSupplementaryElement(key.kind, key.path);
            if (start) update.starts.emplace(key, *start);
        } else if (std::ranges::count(decorations[key.kind].coming, key.path)) {
            update.starts.emplace(key, fadedOut(attributes));
        }
    }

    auto askForEnd = [&](Element& element) {
        const LayoutAttributes& attributes = element.attributes;
        if (attributes.category == ElementCategory::cell) {
            element.end = fadedOut(attributes);
        } else if (attributes.category == ElementCategory::decoration) {
            auto& leaving = decorations[attributes.kind].leaving;
            if (std::ranges::count(leaving, element.formerPath)) element.end = fadedOut(attributes);
        } else {
            element.end =
                layout_->finalLayoutAttributesForDisappearingSupplementaryElement(attributes.kind, element.formerPath);
        }
    };
    // Headers, footers and decorations that still exist move off screen, together with the cells around them.
    for (auto& [key, element] : state.shown) {
        if (key.category == ElementCategory::cell || visible.contains(key)) continue;
        element.end = key.category == ElementCategory::supplementary
                          ? layout_->layoutAttributesForSupplementaryView(key.kind, key.path)
                          : layout_->layoutAttributesForDecorationView(key.kind, key.path);
        // The layout no longer has this element, so it leaves like a deleted one.
        if (!element.end) askForEnd(element);
    }
    for (auto& element : state.leaving) {
        // Elements with another number are already leaving in the animation of an earlier update.
        if (element.isDeleted && element.update == 0) askForEnd(element);
    }
}

// How far each element moves in this update. An element that was off screen moves like its neighbor, plus the room for
// items that were inserted between them.
std::vector<Point> CollectionView::distancesTo(const std::vector<LayoutAttributes>& elements,
                                               const Update& update) const {
    // Reads the element after a new cell, so `i` must not be the last index. Both callers pass i -
    // 1.
    auto room = [&](size_t i) {
        bool isNew = elements[i].category == ElementCategory::cell && update.inserts(elements[i].indexPath);
        return isNew ? elements[i + 1].frame.origin() - elements[i].frame.origin() : Point();
    };
    std::vector<Point> distances(elements.size());
    std::optional<size_t> first, last;
    for (size_t i = 0; i < elements.size(); ++i) {
        auto shown = state_->shown.find(ElementKey(elements[i]));
        if (shown != state_->shown.end()) {
            distances[i] = elements[i].frame.origin() - shown->second.attributes.frame.origin();
            if (!first) first = i;
            last = i;
        } else if (first) {
            // If a new cell begins at 44 and the next element at 88, that one has moved 44 further
            // than the cell.
            distances[i] = distances[i - 1] + room(i - 1);
        }
    }
    // Works backward to the elements in front of the first one that was shown. If there is none,
    // the loop doesn't run and all distances stay zero.
    for (size_t i = first.value_or(0); i > 0; --i) distances[i - 1] = distances[i] - room(i - 1);
    if (!last) return distances;
    // Elements behind the last shown one also follow the end of the visible elements. If that row
    // stays in place but shrinks from 100 to 60, distanceOfEnd() gives -40, and they move up by
    // 40. Movement across the scroll direction is dropped.
    Point closed = state_->distanceOfEnd(elements) - distances[*last];
    (layout_->scrollsSideways() ? closed.y : closed.x) = 0;
    for (size_t i = *last + 1; i < distances.size(); ++i) distances[i] = distances[i] + closed;
    return distances;
}

// How far the end of the visible elements has moved since the last pass, because rows have shrunk or were deleted.
Point CollectionView::State::distanceOfEnd(const std::vector<LayoutAttributes>& elements) const {
    auto include = [](Point& end, const LayoutAttributes& element) {
        if (element.category == ElementCategory::decoration) return;  // may extend beyond the visible elements
        end = {std::max(end.x, element.frame.maxX()), std::max(end.y, element.frame.maxY())};
    };
    Point former, present;
    for (const auto& [key, element] : shown) include(former, element.attributes);
    for (const auto& element : leaving) {
        // Leaving rows count for the former end: if the last two rows of 44 are deleted from a
        // list that ended at 440, the end moves to 352, by -88.
        if (element.update == 0) include(former, element.attributes);
    }
    for (const auto& element : elements) {
        if (shown.contains(ElementKey(element))) include(present, element);
    }
    return present - former;
}

void CollectionView::animateUpdate(std::unique_ptr<Update> update, const std::vector<LayoutAttributes>& elements,
                                   const std::vector<Arrival>& arrivals) {
    struct EndState {
        Ref<View> view;
        Point center;
        double alpha;
    };
    std::vector<EndState> endStates;
    withoutAnimation([&] {
        for (const auto& [view, attributes, distance] : arrivals) {
            // Saved before the start state overwrites them, since the animation has to return to
            // them.
            endStates.push_back({view, view->center(), view->alpha()});
            auto start = update->starts.find(ElementKey(attributes));
            bool isNew = attributes.category == ElementCategory::supplementary
                             ? update->insertsSection(attributes.indexPath.section)
                             : update->inserts(attributes.indexPath);
            if (start != update->starts.end()) {
                view->setAlpha(start->second.alpha);
                if (!start->second.frame.isNull()) view->setCenter(start->second.frame.center());
            } else if (!isNew) {
                // An existing element that was off screen starts where it would have been before:
                // with a distance of 44, it begins 44 short of its final place and moves along
                // with its neighbors.
                view->setCenter(view->center() - distance);
            } else if (attributes.category == ElementCategory::cell) {
                view->setAlpha(0);
            }
        }
    });

    // Tells this update's leaving views from those of earlier updates that may still be animating.
    int number = ++state_->updates;
    auto changes = [&] {
        this->place(elements);
        for (const auto& [view, center, alpha] : endStates) {
            view->setCenter(center);
            view->setAlpha(alpha);
        }
        for (auto& element : state_->leaving) {
            if (element.update != 0) continue;
            element.update = number;
            LayoutAttributes end = *element.end;
            // An end without a frame lets the view leave on the spot, such as by fading.
            if (end.frame.isNull()) end.frame = element.attributes.frame;
            element.view->applyLayoutAttributes(end);
        }
    };
    // The weak reference keeps the animation from retaining the list, and the completions run even
    // if the list is gone. Taking them out of `update` prevents its destructor from posting them
    // as well.
    auto completion = [list = Weak<CollectionView>(this), number,
                       completions = std::exchange(update->completions, {})](bool finished) {
        if (auto self = list.lock()) self->endDisplaysOfUpdate(number);
        for (const auto& run : completions) run(finished);
    };
    animate(update->duration, {.laysOutSubviews = true}, changes, std::move(completion));
}

void CollectionView::endDisplaysOfUpdate(int update) {
    // Marks every view of this update first, and keeps the marks that others already have.
    for (auto& element : state_->leaving) element.isFinished |= element.update == update;
    while (endNextFinishedDisplay()) {
    }
}

}  // namespace ui
