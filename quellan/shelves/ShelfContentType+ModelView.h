#pragma once

#include <optional>
#include <string_view>

#include "kit/models/ShelfContentType.h"
#include "quellan/Kit.h"

namespace quellan {

struct ModelViewClass;

// Cell classes. modelViewType() and reuseIdentifier() are fatal for today cards, whose page creates their cells.
constexpr bool hasCells(ShelfContentType type) { return type != ShelfContentType::todayCard; }
const ModelViewClass& modelViewType(ShelfContentType type);  // implemented in quellan/shell/Cells.cpp
std::string_view reuseIdentifier(ShelfContentType type);

// Whether a shelf scrolls horizontally: always or never for some types, for others if the shelf prefers it.
bool isHorizontalShelf(ShelfContentType type, bool isPreferred);
inline bool canBeHorizontalShelf(ShelfContentType type) { return isHorizontalShelf(type, true); }

// Columns of vertical shelves in wide windows on tablets: two or, managed by ShelfDisplayingFlowLayout, three.
bool supportsMultiColumn(ShelfContentType type);
int multiColumnCount(ShelfContentType type);  // 1 for types without columns
bool isMultiColumnManagedByLayout(ShelfContentType type);
std::optional<double> layoutManagedMultiColumnMargin(ShelfContentType type);  // subtracted from each column's width

}  // namespace quellan
