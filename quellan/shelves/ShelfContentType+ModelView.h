#pragma once

#include <optional>
#include <string_view>

#include "kit/models/ShelfContentType.h"
#include "quellan/Kit.h"

namespace quellan {

struct ModelViewClass;

// The cells that show a kind of items. Today cards have none here: their page makes them.
constexpr bool hasCells(ShelfContentType type) { return type != ShelfContentType::todayCard; }
const ModelViewClass& modelViewType(ShelfContentType type);  // the table of all cells, which stands in the shell
std::string_view reuseIdentifier(ShelfContentType type);

// Whether the shelf is one row that scrolls sideways. Some kinds always are, others only if the shelf prefers it.
bool isHorizontalShelf(ShelfContentType type, bool isPreferred);
inline bool canBeHorizontalShelf(ShelfContentType type) { return isHorizontalShelf(type, true); }

// Tablets with enough room show these kinds in two columns, or in three narrow ones that the page's layout manages.
bool supportsMultiColumn(ShelfContentType type);
int multiColumnCount(ShelfContentType type);  // 1 for all others
bool isMultiColumnManagedByLayout(ShelfContentType type);
std::optional<double> layoutManagedMultiColumnMargin(ShelfContentType type);  // what each column leaves free

}  // namespace quellan
