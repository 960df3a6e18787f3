/*
 * Defines the constant-initialized class by which lists make their SampleCells.
 */
#include "tests/lists/SampleList.h"

namespace ui {

constinit const CellClass SampleCell::cellClass{"SampleCell", makeCell<SampleCell>};

}  // namespace ui
