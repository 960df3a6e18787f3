#include <algorithm>

#include "platform/lists/CollectionViewState.h"

// How an update looks: rows slide to their new places, new ones fade in and deleted ones fade out.

namespace ui {

namespace {

LayoutAttributes fadedOut(LayoutAttributes element) {
    element.alpha = 0;
    return element;
}

// Whether one of the batches has brought it.
template <class Place>
bool isNew(const std::vector<ListChanges>& batches, Place place,
           std::optional<Place> (ListChanges::*former)(Place) const) {
    for (auto changes = batches.rbegin(); changes != batches.rend(); ++changes) {
        auto before = ((*changes).*former)(place);
        if (!before) return true;
        place = *before;
    }
    return false;
}

}  // namespace

CollectionView::Update::~Update() {
    for (auto& completion : completions) MainQueue::post([run = std::move(completion)] { run(true); });
}

void CollectionView::Update::follow(Update& former) {
    former.completions.swap(completions);
    std::ranges::move(former.completions, std::back_inserter(completions));
    former.completions.clear();
    former.changes.swap(changes);
    std::ranges::move(former.changes, std::back_inserter(changes));
}

bool CollectionView::Update::inserts(IndexPath path) const { return isNew(changes, path, &ListChanges::oldPath); }

bool CollectionView::Update::insertsSection(int section) const {
    return isNew(changes, section, &ListChanges::oldSection);
}

// The layout has prepared itself for the new data. It says which headers, footers and decorations come and go with an
// animation.
void CollectionView::askForAnimations(Update& update) {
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
    std::set<ElementKey> inSight;
    for (const auto& place : elementsInSight()) {
        ElementKey key = *inSight.emplace(place).first;
        if (key.category == ElementCategory::cell || state.shown.contains(key)) continue;
        if (key.category == ElementCategory::supplementary) {
            if (!update.insertsSection(key.path.section)) continue;  // it comes with the cells around it
            auto start = layout_->initialLayoutAttributesForAppearingSupplementaryElement(key.kind, key.path);
            if (start) update.starts.emplace(key, *start);
        } else if (std::ranges::count(decorations[key.kind].coming, key.path)) {
            update.starts.emplace(key, fadedOut(place));
        }
    }

    auto askForEnd = [&](Element& element) {
        const LayoutAttributes& place = element.place;
        if (place.category == ElementCategory::cell) {
            element.end = fadedOut(place);
        } else if (place.category == ElementCategory::decoration) {
            auto& leaving = decorations[place.kind].leaving;
            if (std::ranges::count(leaving, element.formerPath)) element.end = fadedOut(place);
        } else {
            element.end =
                layout_->finalLayoutAttributesForDisappearingSupplementaryElement(place.kind, element.formerPath);
        }
    };
    // What the layout still has is not leaving the list: it moves out of sight, as the cells around it do.
    for (auto& [key, element] : state.shown) {
        if (key.category == ElementCategory::cell || inSight.contains(key)) continue;
        element.end = key.category == ElementCategory::supplementary
                          ? layout_->layoutAttributesForSupplementaryView(key.kind, key.path)
                          : layout_->layoutAttributesForDecorationView(key.kind, key.path);
        if (!element.end) askForEnd(element);
    }
    for (auto& element : state.leaving) {
        if (element.isDeleted && element.update == 0) askForEnd(element);
    }
}

// How far each element has come since the last pass. Those that were out of sight come along with their neighbours,
// which what was inserted between them has pushed apart.
std::vector<Point> CollectionView::waysTo(const std::vector<LayoutAttributes>& elements, const Update& update) const {
    auto room = [&](size_t i) {
        bool isNew = elements[i].category == ElementCategory::cell && update.inserts(elements[i].indexPath);
        return isNew ? elements[i + 1].frame.origin() - elements[i].frame.origin() : Point();
    };
    std::vector<Point> ways(elements.size());
    std::optional<size_t> first, last;
    for (size_t i = 0; i < elements.size(); ++i) {
        auto shown = state_->shown.find(ElementKey(elements[i]));
        if (shown != state_->shown.end()) {
            ways[i] = elements[i].frame.origin() - shown->second.place.frame.origin();
            if (!first) first = i;
            last = i;
        } else if (first) {
            ways[i] = ways[i - 1] + room(i - 1);
        }
    }
    for (size_t i = first.value_or(0); i > 0; --i) ways[i - 1] = ways[i] - room(i - 1);
    if (!last) return ways;
    Point closed = state_->wayOfEnd(elements) - ways[*last];
    (layout_->scrollsSideways() ? closed.y : closed.x) = 0;
    for (size_t i = *last + 1; i < ways.size(); ++i) ways[i] = ways[i] + closed;
    return ways;
}

// Rows in sight may have shrunk or gone, and what lies behind them closes the gap.
Point CollectionView::State::wayOfEnd(const std::vector<LayoutAttributes>& elements) const {
    auto include = [](Point& end, const LayoutAttributes& element) {
        if (element.category == ElementCategory::decoration) return;  // may lie behind a whole section
        end = {std::max(end.x, element.frame.maxX()), std::max(end.y, element.frame.maxY())};
    };
    Point former, present;
    for (const auto& [key, element] : shown) include(former, element.place);
    for (const auto& element : leaving) {
        if (element.update == 0) include(former, element.place);
    }
    for (const auto& element : elements) {
        if (shown.contains(ElementKey(element))) include(present, element);
    }
    return present - former;
}

void CollectionView::moveWith(std::unique_ptr<Update> update, const std::vector<LayoutAttributes>& elements,
                              const std::vector<Arrival>& arrivals) {
    struct Look {
        Ref<View> view;
        Point center;
        double alpha;
    };
    std::vector<Look> looks;
    withoutAnimation([&] {
        for (const auto& [view, place, way] : arrivals) {
            looks.push_back({view, view->center(), view->alpha()});
            auto start = update->starts.find(ElementKey(place));
            bool isNew = place.category == ElementCategory::supplementary
                             ? update->insertsSection(place.indexPath.section)
                             : update->inserts(place.indexPath);
            if (start != update->starts.end()) {
                view->setAlpha(start->second.alpha);
                if (!start->second.frame.isNull()) view->setCenter(start->second.frame.center());
            } else if (!isNew) {
                view->setCenter(view->center() - way);
            } else if (place.category == ElementCategory::cell) {
                view->setAlpha(0);
            }
        }
    });

    int number = ++state_->updates;
    auto changes = [&] {
        this->place(elements);
        for (const auto& [view, center, alpha] : looks) {
            view->setCenter(center);
            view->setAlpha(alpha);
        }
        for (auto& element : state_->leaving) {
            if (element.update != 0) continue;
            element.update = number;
            LayoutAttributes end = *element.end;
            if (end.frame.isNull()) end.frame = element.place.frame;
            element.view->applyLayoutAttributes(end);
        }
    };
    auto completion = [list = Weak<CollectionView>(this), number,
                       completions = std::exchange(update->completions, {})](bool finished) {
        if (auto self = list.lock()) self->endDisplayOfThoseLeft(number);
        for (const auto& run : completions) run(finished);
    };
    animate(update->duration, {.laysOutSubviews = true}, changes, std::move(completion));
}

void CollectionView::endDisplayOfThoseLeft(int update) {
    for (auto& element : state_->leaving) element.isOver |= element.update == update;
    while (endNextDisplay()) {
    }
}

}  // namespace ui
