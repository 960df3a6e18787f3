/*
 * Hands out list views by kind and identifier, taking a stored one before making a new one. Views
 * come back through recycle(), which finds their entry by the identifier that take() or adopt()
 * gave them.
 */
#include "platform/lists/ReusePool.h"

#include <algorithm>

#include "platform/lists/CollectionViewCell.h"

namespace ui {

void ReusePool::registerClass(ElementKind kind, std::string_view identifier, const CellClass& cellClass) {
    if (identifier.empty()) identifier = cellClass.name;
    Entry& entry = kinds_[std::string(kind)][std::string(identifier)];
    // Registering another class drops the stored views of the old one; the same class again keeps
    // them.
    if (entry.cellClass != &cellClass) entry = {&cellClass, {}};
}

ReusePool::Entry* ReusePool::entry(ElementKind kind, std::string_view identifier) {
    auto entries = kinds_.find(kind);
    if (entries == kinds_.end()) return nullptr;
    auto found = entries->second.find(identifier);
    return found == entries->second.end() ? nullptr : &found->second;
}

Ref<ReusableView> ReusePool::take(ElementKind kind, std::string_view identifier, IndexPath path) {
    Entry* entry = this->entry(kind, identifier);
    if (!entry || !entry->canGive()) fatal("Register a class for " + std::string(identifier) + " before dequeuing");

    auto& [cellClass, used] = *entry;
    if (used.empty()) {
        Ref<ReusableView> made = cellClass->make();
        made->reuseIdentifier_ = identifier;
        return made;
    }
    auto latest = std::find_if(used.rbegin(), used.rend(), [&](const UsedView& each) { return each.path == path; });
    // base() points one past the element found, hence the - 1. Without a match, the view stored
    // last is taken.
    auto chosen = latest == used.rend() ? used.end() - 1 : latest.base() - 1;
    Ref<ReusableView> view = std::move(chosen->view);
    used.erase(chosen);
    // Resets the cell before prepareForReuse(), so that overrides see it neither highlighted nor
    // selected.
    if (auto cell = as<CollectionViewCell>(view)) {
        cell->setHighlighted(false);
        cell->setSelected(false);
    }
    view->prepareForReuse();
    return view;
}

Ref<ReusableView> ReusePool::takeUsed(std::string_view identifier) {
    // operator[] creates the entry if there is none. recycle() needs it to store the cell that the
    // data source makes instead.
    if (kinds_[""][std::string(identifier)].canGive()) return take({}, identifier, {});
    if (!missing_) missing_ = identifier;
    return {};
}

void ReusePool::adopt(ReusableView& cell) {
    auto identifier = std::exchange(missing_, {});
    // A cell that already has an identifier keeps it.
    if (!cell.reuseIdentifier()) cell.reuseIdentifier_ = identifier;
}

void ReusePool::recycle(ElementKind kind, Ref<ReusableView> view, IndexPath path) {
    const auto& identifier = view->reuseIdentifier();
    Entry* entry = identifier ? this->entry(kind, *identifier) : nullptr;
    if (entry) entry->used.push_back({path, std::move(view)});
}

}  // namespace ui
