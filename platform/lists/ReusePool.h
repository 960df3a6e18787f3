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

// The classes a list can make, and its used views until they are needed again. Cells have no kind.
class ReusePool {
public:
    void registerClass(ElementKind kind, std::string_view identifier, const CellClass& cellClass);

    // A used view, first of all the one that last showed this path; else a new one. Stops when nothing is registered.
    Ref<ReusableView> take(ElementKind kind, std::string_view identifier, IndexPath path);

    // Returns a used cell, or a new one of a registered class; else null, and the data source makes the cell.
    Ref<ReusableView> takeUsed(std::string_view identifier);

    // Call before and after the data source returns a cell. Files the cell under the first identifier for which
    // takeUsed() returned null in between.
    void expectCell() { missing_.reset(); }
    void adopt(ReusableView& cell);

    void give(ElementKind kind, Ref<ReusableView> view, IndexPath path);  // one it never made is not kept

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
