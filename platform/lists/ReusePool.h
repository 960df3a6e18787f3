#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/IndexPath.h"
#include "platform/lists/CollectionViewLayout.h"
#include "platform/lists/ReusableView.h"

namespace ui {

// Creates the views of a list from registered classes, and stores used views for reuse. For cells, `kind` is empty.
class ReusePool {
public:
    void registerClass(ElementKind kind, std::string_view identifier, const CellClass& cellClass);

    // Returns a used view, preferably the last one for this path, or a new one. Fatal if no class is registered.
    Ref<ReusableView> take(ElementKind kind, std::string_view identifier, IndexPath path);

    // Returns a used cell, or a new one of a registered class; else null, and the data source makes the cell.
    Ref<ReusableView> takeUsed(std::string_view identifier);

    // Call before and after the data source returns a cell. Files the cell under the first identifier for which
    // takeUsed() returned null in between.
    void expectCell() { missing_.reset(); }
    void adopt(ReusableView& cell);

    void recycle(ElementKind kind, Ref<ReusableView> view, IndexPath path);  // drops views without a reuse identifier

private:
    struct UsedView {
        IndexPath path;
        Ref<ReusableView> view;
    };
    struct Entry {
        bool canGive() const { return cellClass || !used.empty(); }

        const CellClass* cellClass = nullptr;
        std::vector<UsedView> used;
    };
    using Entries = std::map<std::string, Entry, std::less<>>;  // by identifier

    Entry* entry(ElementKind kind, std::string_view identifier);

    std::map<std::string, Entries, std::less<>> kinds_;
    std::optional<std::string> missing_;  // identifier of the cell that the data source is making
};

}  // namespace ui
