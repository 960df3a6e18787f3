/*
 * Turns the layout's attributes into views, pass by pass. layoutSubviews() runs layOutElements(),
 * which applies reloads put off earlier, settles the scroll offset and then calls
 * displayElements(). Views move between two collections in state_: shown holds those of the
 * present elements by key, and leaving holds those whose display has yet to end. Finished views go
 * back to the pool before new cells are requested, so that these can reuse them.
 */
#include <algorithm>

#include "platform/base/ScopedFlag.h"
#include "platform/base/TypeName.h"
#include "platform/lists/CollectionViewState.h"

// The layout pass, which creates, places and removes cells, headers, footers and decorations. The page may change the
// list whenever its data source or delegate is called. If this ends the pass, isPassOver is true.

namespace ui {

void CollectionView::layoutSubviews() {
    Ref<CollectionView> self = this;
    // While a batch is open, the page's data may already differ from the counted items, so no cell
    // is requested before endUpdates().
    if (!isUpdating()) layOutElements();
    ScrollView::layoutSubviews();
}

void CollectionView::layOutElements() {
    // Makes isBusy() true for the whole pass: reload() then stores its request for the next pass,
    // and a batch begun by the page ends in reloadData() instead of being applied halfway through.
    ScopedFlag working(state_->isWorking);
    state_->isPassOver = false;
    if (auto reloads = std::exchange(state_->reloads, {}))
        applyChanges(std::move(*reloads), std::make_unique<Update>());
    followContentSize();
    // Puts the noted row back under the bars: a top of 500 with bars 88 high gives an offset of
    // 412. The note is used up even while the list is moving, so that it can't pull the list back
    // later.
    if (auto top = topOfFirstRow(); top && !isMoving())
        setContentOffset(withinRange({contentOffset().x, *top - heightOfBars(*this)}));
    followReadingDirection();
    if (window() && !state_->isPassOver) displayElements();
}

void CollectionView::followContentSize() {
    State& state = *state_;
    Size size = contentSize();
    if (std::exchange(state.contentSize, size) != size) invalidateIntrinsicContentSize();
    if (!state.update) return returnToContent();
    animate(state.update->duration, [this] { returnToContent(); });
}

// Uses the height of the bars in the last pass, because the present insets may already be those for the new width. If
// the list was scrolled since then, the layout is asked for the visible rows.
void CollectionView::noteFirstRow() {
    auto& first = state_->firstRow;
    bool isUnscrolled = contentOffset() == state_->offset;
    double top = contentOffset().y + (isUnscrolled ? state_->heightOfBars : heightOfBars(*this));
    // A note that no pass has used yet stays, because it describes what was last on screen. With
    // top at 0 or less, the list is at its start and has no row to hold in place.
    if (first || !state_->hasBeenShown || top <= 0 || layout_->scrollsSideways()) return;
    auto note = [&](const LayoutAttributes& element) {
        const Rect& frame = element.frame;
        bool isLater = first && first->path < element.indexPath;
        // Leaves the lowest index path among the cells that end below top. A row at 300 that is
        // 100 high, with top at 340, is noted with 40 hidden; a row that starts below top gets a
        // negative value, the gap above it.
        if (element.category != ElementCategory::cell || frame.maxY() <= top || isLater) return;
        first = {element.indexPath, frame.height, top - frame.y};
    };
    if (isUnscrolled) {
        for (const auto& [key, element] : state_->shown) note(element.attributes);
    } else {
        auto elements = layout_->layoutAttributesForElements(bounds()).value_or(std::vector<LayoutAttributes>());
        std::ranges::for_each(elements, note);
    }
}

std::optional<double> CollectionView::topOfFirstRow() {
    auto row = std::exchange(state_->firstRow, {});
    auto attributes = row && contains(row->path) ? layout_->layoutAttributesForItem(row->path) : std::nullopt;
    if (!attributes) return {};
    // The hidden part grows with the row: 40 hidden of 100 become 60 if the row is now 150 high. A
    // gap isn't stretched. A positive hidden part implies a former height above zero, so the
    // division is defined.
    double stretch = row->hidden > 0 ? attributes->frame.height / row->height : 1;
    return attributes->frame.y + row->hidden * stretch;
}

// For right-to-left languages, a list that scrolls sideways is mirrored, and each of its elements is mirrored back.
void CollectionView::followReadingDirection() {
    bool isMirrored = layout_->scrollsSideways() && layoutDirection() == LayoutDirection::rightToLeft;
    if (isMirrored == layer().isMirrored()) return;
    layer().setMirrored(isMirrored);
    for (auto& [key, element] : state_->shown) element.view->layer().setMirrored(isMirrored);
}

void CollectionView::displayElements() {
    State& state = *state_;
    // Elements displayed from here on carry this number as firstPass, by which place() knows that
    // their attributes are already applied.
    ++state.passes;
    // The flag is cleared before the page is called, so that a reloadData() from one of these
    // calls sets it again for the next pass.
    if (std::exchange(state.isReloadDue, false)) {
        itemCounts();
        releaseAll();
        if (!endFinishedDisplays()) return;
    }
    // Must come before visibleElements(), which reads the bounds that this scrolling changes.
    scrollToRequestedItem();

    auto elements = visibleElements();
    if (state.isPassOver) return;
    // Read together with the elements. If the layout gets another revision while cells are made,
    // the next pass still finds a difference and places the elements again.
    unsigned revision = layout_->revision_;
    auto update = std::move(state.update);
    if (update && (update->duration == 0 || !animationsEnabled())) update.reset();
    auto distances = update ? distancesTo(elements, *update) : std::vector<Point>();

    releaseAllExcept(elements, update != nullptr);
    if (!endFinishedDisplays()) return;

    std::vector<Arrival> arrivals;
    for (size_t i = 0; i < elements.size(); ++i) {
        // An element that is to be reloaded isn't in shown any more, since releaseAllExcept() has
        // moved it to leaving, so it gets a new view here.
        if (state.shown.contains(ElementKey(elements[i]))) continue;
        Ref<ReusableView> view = display(elements[i]);
        if (state.isPassOver) return;
        if (view) arrivals.push_back({view, elements[i], update ? distances[i] : Point()});
    }
    // Gives new views their inner layout before animateUpdate() runs, so that their contents don't
    // take part in its animation. This can run the page's code, hence the check that follows.
    withoutAnimation([&] {
        for (const auto& arrival : arrivals) arrival.view->layoutIfNeeded();
    });
    if (state.isPassOver) return;

    // The distance scrolled since the last completed pass. noteFirstRow() later compares the
    // offset stored here to learn whether the list was scrolled in between.
    Point distance = contentOffset() - std::exchange(state.offset, contentOffset());
    state.heightOfBars = heightOfBars(*this);
    bool isPlacedAnew = std::exchange(state.layoutRevision, revision) != revision;
    if (update) {
        animateUpdate(std::move(update), elements, arrivals);
    } else if (distance != Point() || isPlacedAnew) {
        // Reached without an animated update, after scrolling or when the layout's revision has
        // changed. Setting layoutRevision to 0 elsewhere forces this step.
        place(elements);
    }
    prefetchAhead(distance.x < 0 || distance.y < 0);
}

// Repeats a scrollToItem() that was called before the list was first shown.
void CollectionView::scrollToRequestedItem() {
    State& state = *state_;
    if (bounds().isEmpty()) return;
    // Set before the call below, because scrollToItem() would otherwise store the request again
    // instead of scrolling.
    state.hasBeenShown = true;
    if (auto request = std::exchange(state.scrollRequest, {})) scrollToItem(request->path, request->position, false);
}

std::vector<LayoutAttributes> CollectionView::visibleElements() {
    // Remembered so that observeVisibleBounds() can notice when an outer scroll view shows another
    // part of this list.
    Rect visible = state_->visibleBounds = visibleBounds();
    if (visible.isEmpty()) return {};
    double room = state_->movement ? state_->movement->lineHeight() : 0;  // makeRoom() may make other elements visible
    auto elements =
        layout_->layoutAttributesForElements(visible.inset(0, -room)).value_or(std::vector<LayoutAttributes>());
    std::erase_if(elements, [](const LayoutAttributes& element) { return element.frame.isEmpty(); });
    // The row with the first responder keeps its view even when off screen, because typing scrolls back to it.
    auto typed = itemHolding(as<View>(Responder::firstResponder()).get());
    auto row = typed ? layout_->layoutAttributesForItem(*typed) : std::nullopt;
    // A row that intersects the visible part is among the elements already, and adding it here
    // would list it twice.
    if (row && !row->frame.intersects(visible))
        elements.insert(row->frame.y < visible.y ? elements.begin() : elements.end(), *row);
    Ref<ItemMovement> movement = state_->movement;
    if (!movement) return elements;
    for (auto& element : elements) movement->makeRoom(element);
    // Drops elements from the extra strip that makeRoom() has not brought into the visible part.
    std::erase_if(elements, [&](const LayoutAttributes& element) { return !element.frame.intersects(visible); });
    return elements;
}

// Appearing elements.

Ref<ReusableView> CollectionView::display(const LayoutAttributes& element) {
    State& state = *state_;
    Ref<ReusableView> view = makeView(element);
    if (!view) return {};
    if (state.isPassOver) {
        state.pool.recycle(element.kind, view, element.indexPath);
        return {};
    }
    // The page may return a view that is still shown for another element. That display has to end
    // first, or one view would stand for two elements.
    if (view->superview() == this && !endDisplayOf(*view)) return {};

    auto cell = as<CollectionViewCell>(view);
    withoutAnimation([&] {
        view->applyLayoutAttributes(element);
        view->layer().setMirrored(layer().isMirrored());
        Element shown{.view = view, .attributes = element, .firstPass = state.passes};
        // insert() recognises the element by its address and skips it when looking for neighbours,
        // so it must get the stored one and not the local one.
        insert(state.shown.emplace(element, std::move(shown)).first->second);
        if (cell) cell->setEditing(isEditing_);
        notifyWillDisplay(*view, element);
        // The selection is read after the delegate call, since the delegate may change it or end
        // the pass.
        if (cell && !state.isPassOver && state.selection.contains(element.indexPath)) cell->setSelected(true);
    });
    return view;
}

namespace {

void logMissingCell(const CollectionViewDataSource& source, IndexPath path) {
    logFault("A list has no cell for item " + std::to_string(path.item) + " of section " +
             std::to_string(path.section) + ": " + typeName(typeid(source)) +
             "::cellForItem must return one. If dequeueCell returns null, make a new cell");
}

}  // namespace

Ref<ReusableView> CollectionView::makeView(const LayoutAttributes& element) {
    if (element.category == ElementCategory::decoration) {
        auto registered = layout_->decorations_.find(element.kind);
        if (registered == layout_->decorations_.end()) return {};
        // The layout owns these registrations and can be replaced, so the pool is told the class
        // right before a view is taken.
        state_->pool.registerClass(element.kind, {}, *registered->second);
        return state_->pool.take(element.kind, registered->second->name, element.indexPath);
    }
    if (element.category == ElementCategory::supplementary)
        return viewForSupplementary(element.kind, element.indexPath);
    auto source = dataSource_.lock();
    if (!source) return {};
    state_->pool.expectCell();
    Ref<CollectionViewCell> cell = source->cellForItem(*this, element.indexPath);
    if (cell) {
        state_->pool.adopt(*cell);
    } else if (!state_->isPassOver && !std::exchange(state_->isMissingCellLogged, true)) {
        // The flag is set by the first report, so that a data source without cells doesn't fill
        // the log pass after pass. A missing cell in a pass that is over isn't reported and leaves
        // the flag alone.
        logMissingCell(*source, element.indexPath);
    }
    return cell;
}

Ref<ReusableView> CollectionView::viewForSupplementary(ElementKind kind, IndexPath path) {
    auto source = dataSource_.lock();
    return source ? source->viewForSupplementary(*this, kind, path) : nullptr;
}

void CollectionView::notifyWillDisplay(ReusableView& view, const LayoutAttributes& element) {
    auto delegate = listDelegate();
    if (!delegate) return;
    if (element.category == ElementCategory::cell) {
        // The cast relies on makeView(), which returns nothing but a CollectionViewCell or null
        // for this category.
        delegate->willDisplayCell(*this, static_cast<CollectionViewCell&>(view), element.indexPath);
    } else {
        delegate->willDisplaySupplementary(*this, view, element.kind, element.indexPath);
    }
}

// Frames and order of shown elements.

void CollectionView::place(const std::vector<LayoutAttributes>& elements) {
    for (const auto& element : elements) {
        auto found = state_->shown.find(ElementKey(element));
        if (found == state_->shown.end() || found->second.firstPass == state_->passes) continue;
        Ref<ReusableView> view = found->second.view;
        // The cell that is being moved by hand follows the finger, so the layout's frame must not
        // be applied to it.
        if (state_->movement && state_->movement->cell() == view) continue;
        found->second.attributes = element;
        view->applyLayoutAttributes(element);
    }
    didPlaceElements();
    sortSubviews();
}

// Keeps subviews that the page has added to the list in front of all elements.
void CollectionView::insert(const Element& element) {
    const Element *behind = nullptr, *inFront = nullptr;
    // Finds the nearest neighbours in depth. If the others had depths 1, 4 and 7, an element of
    // depth 5 would have 4 behind it and 7 in front, and would go right below 7.
    for (const auto& [key, other] : state_->shown) {
        if (other.depth() < element.depth()) {
            if (!behind || behind->depth() < other.depth()) behind = &other;
        } else if (&other != &element) {
            if (!inFront || other.depth() < inFront->depth()) inFront = &other;
        }
    }
    Ref<View> view = element.view;
    if (inFront) {
        insertSubviewBelow(view, *inFront->view);
    } else if (behind) {
        insertSubviewAbove(view, *behind->view);
    } else {
        insertSubview(view, 0);
    }
}

void CollectionView::sortSubviews() {
    std::vector<const Element*> order;
    for (const auto& [key, element] : state_->shown) order.push_back(&element);
    std::ranges::sort(order, {}, &Element::depth);

    // Checks whether the views already occur in order, with the page's own subviews allowed in
    // between, and moves nothing if so. For the order A, B, C and the subviews A, X, C, B, the
    // search stops short of C, and the loop below produces A, B, C, X.
    auto next = order.begin();
    for (const auto& subview : subviews()) {
        if (next != order.end() && (*next)->view == subview) ++next;
    }
    if (next == order.end()) return;
    for (size_t i = 1; i < order.size(); ++i) insertSubviewAbove(order[i]->view, *order[i - 1]->view);
}

// Prefetches as many items as are shown, after the last or before the first shown item, but no item twice.
void CollectionView::prefetchAhead(bool isGoingBack) {
    auto source = prefetchDataSource_.lock();
    if (!source) return;
    auto shown = indexPathsForVisibleItems();
    // Shown items count as prefetched. With items 5 to 9 shown, 10 to 14 are requested; once 6 to
    // 10 are shown, 11 to 15 are looked at and just 15 is new.
    state_->prefetched.insert(shown.begin(), shown.end());

    std::vector<IndexPath> ahead;
    IndexPath path = shown.empty() ? IndexPath() : isGoingBack ? shown.front() : shown.back();
    for (size_t count = shown.size(); count > 0; --count) {
        path.item += isGoingBack ? -1 : 1;
        // Steps across section ends and empty sections. Going back from item 0 gives item -1,
        // which isn't contained, so the path moves to the last item of the section before; an
        // empty section gives -1 again and is passed over.
        while (path.section >= 0 && path.section < numberOfSections() && !contains(path)) {
            path.section += isGoingBack ? -1 : 1;
            path.item = isGoingBack ? numberOfItems(path.section) - 1 : 0;
        }
        if (!contains(path)) break;
        if (state_->prefetched.insert(path).second) ahead.push_back(path);
    }
    if (!ahead.empty()) source->prefetchItems(*this, ahead);
}

// Disappearing elements.

void CollectionView::releaseAllExcept(const std::vector<LayoutAttributes>& elements, bool isAnimated) {
    State& state = *state_;
    Ref<ItemMovement> movement = state.movement;
    // Marks what stays, then moves the rest to leaving. The cell being moved by hand stays even if
    // the layout doesn't list its item as visible.
    for (auto& [key, element] : state.shown) element.isStillShown = movement && movement->cell() == element.view;
    for (const auto& attributes : elements) {
        // Comes before the lookup, so that a view brought back from leaving is found in shown and
        // marked.
        restore(attributes);
        auto found = state.shown.find(ElementKey(attributes));
        if (found != state.shown.end()) found->second.isStillShown = !found->second.isReloaded;
    }
    for (auto each = state.shown.begin(); each != state.shown.end();) {
        Element& element = each->second;
        if (element.isStillShown) {
            ++each;
            continue;
        }
        bool isReloaded = element.isReloaded;
        bool slides = isAnimated && !isReloaded && element.attributes.category == ElementCategory::cell;
        IndexPath path = element.attributes.indexPath;
        if (slides) element.end = movement ? movement->attributesForItem(path) : layout_->layoutAttributesForItem(path);
        state.leaving.emplace_back(std::move(element)).isFinished = isReloaded;
        each = state.shown.erase(each);
    }
    for (auto& element : state.leaving) {
        // Without a place to slide to, a view has nothing to wait for, and its display ends in
        // this pass.
        if (element.update == 0 && !(isAnimated && element.end)) element.isFinished = true;
    }
}

// Keeps a view that was moving off screen when its item became visible again.
void CollectionView::restore(const LayoutAttributes& attributes) {
    auto& leaving = state_->leaving;
    auto found = std::ranges::find_if(leaving, [key = ElementKey(attributes)](const LeavingElement& element) {
        // A deleted element keeps its old index path, which may now belong to another item, so it
        // must not match.
        return !element.isDeleted && !element.isFinished && ElementKey(element.attributes) == key;
    });
    if (found == leaving.end()) return;
    Element element = std::move(*found);
    leaving.erase(found);
    Ref<ReusableView> view = element.view;
    element.attributes = attributes;
    state_->shown.emplace(attributes, std::move(element));
    view->applyLayoutAttributes(attributes);
    auto cell = as<CollectionViewCell>(view);
    if (!cell) return;
    // A leaving cell isn't among visibleCells(), so setEditing() has passed it by, and its states
    // are set anew.
    cell->setEditing(isEditing_);
    cell->setHighlighted(state_->selection.isPressed(attributes.indexPath));
    cell->setSelected(state_->selection.contains(attributes.indexPath));
}

// Just marks the views. The caller has to end the displays afterwards, which tells the delegate
// and fills the pool.
void CollectionView::releaseAll() {
    State& state = *state_;
    for (auto& [key, element] : std::exchange(state.shown, {})) state.leaving.emplace_back(std::move(element));
    for (auto& element : state.leaving) element.isFinished = true;
}

bool CollectionView::endDisplayOf(const ReusableView& view) {
    State& state = *state_;
    auto shown = std::ranges::find_if(state.shown, [&](const auto& each) { return each.second.view == &view; });
    if (shown != state.shown.end()) {
        state.leaving.emplace_back(std::move(shown->second));
        state.shown.erase(shown);
    }
    for (auto& element : state.leaving) element.isFinished |= element.view == &view;
    return endFinishedDisplays();
}

// Ends the displays one by one, because the delegate may change the list. Returns false if a change has ended the pass.
bool CollectionView::endFinishedDisplays() {
    while (!state_->isPassOver && endNextFinishedDisplay()) {
    }
    return !state_->isPassOver;
}

bool CollectionView::endNextFinishedDisplay() {
    auto& leaving = state_->leaving;
    auto next = std::ranges::find(leaving, true, &LeavingElement::isFinished);
    if (next == leaving.end()) return false;
    Element element = std::move(*next);
    // Taken out before the delegate is called, because its changes may add to or remove from
    // leaving. For the same reason the next call searches from the start.
    leaving.erase(next);
    endDisplay(element);
    return true;
}

void CollectionView::endDisplay(const Element& element) {
    ReusableView& view = *element.view;
    const LayoutAttributes& attributes = element.attributes;
    endDisplayIn(view);  // lists inside a row end their display first
    if (auto delegate = listDelegate()) {
        if (attributes.category == ElementCategory::cell) {
            delegate->didEndDisplayingCell(*this, static_cast<CollectionViewCell&>(view), attributes.indexPath);
        } else {
            delegate->didEndDisplayingSupplementary(*this, view, attributes.kind, attributes.indexPath);
        }
    }
    // The page may have put the view elsewhere during the delegate call. Recycling comes last, so
    // that the pool can't hand the view out while the delegate still deals with it.
    if (view.superview() == this) view.removeFromSuperview();
    state_->pool.recycle(attributes.kind, view, attributes.indexPath);
}

void CollectionView::endDisplay() {
    Ref<CollectionView> self = this;
    cancelMovement();
    state_->isPassOver = true;
    noteFirstRow();  // the width may change before the next pass
    releaseAll();
    // Not endFinishedDisplays(), which would stop at once because isPassOver is set above.
    while (endNextFinishedDisplay()) {
    }
}

}  // namespace ui
