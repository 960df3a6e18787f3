#include "platform/lists/ReusePool.h"

#include <algorithm>

#include "platform/lists/CollectionViewCell.h"

namespace ui {

void ReusePool::registerClass(ElementKind kind, std::string_view identifier, const CellClass& cellClass) {
    if (identifier.empty()) identifier = cellClass.name;
    Entry& entry = kinds_[std::string(kind)][std::string(identifier)];
    if (entry.cellClass != &cellClass) entry = {&cellClass, {}};
}

Ref<ReusableView> ReusePool::take(ElementKind kind, std::string_view identifier, IndexPath path) {
    auto entries = kinds_.find(kind);
    auto found = entries == kinds_.end() ? Entries::iterator() : entries->second.find(identifier);
    if (entries == kinds_.end() || found == entries->second.end())
        fatal("No class is registered for " + std::string(identifier));

    auto& [cellClass, used] = found->second;
    if (used.empty()) {
        Ref<ReusableView> made = cellClass->make();
        made->reuseIdentifier_ = identifier;
        return made;
    }
    auto latest = std::find_if(used.rbegin(), used.rend(), [&](const UsedView& each) { return each.path == path; });
    auto chosen = latest == used.rend() ? used.end() - 1 : latest.base() - 1;
    Ref<ReusableView> view = std::move(chosen->view);
    used.erase(chosen);
    if (auto cell = as<CollectionViewCell>(view)) {
        cell->setHighlighted(false);
        cell->setSelected(false);
    }
    view->prepareForReuse();
    return view;
}

void ReusePool::give(ElementKind kind, Ref<ReusableView> view, IndexPath path) {
    const auto& identifier = view->reuseIdentifier();
    auto entries = kinds_.find(kind);
    if (!identifier || entries == kinds_.end()) return;
    auto found = entries->second.find(*identifier);
    if (found != entries->second.end()) found->second.used.push_back({path, std::move(view)});
}

}  // namespace ui
