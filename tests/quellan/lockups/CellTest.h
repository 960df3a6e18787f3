/*
 * Provides the base class for tests of single cells. Here shown() makes a cell and hands it to
 * show(), which measures it for the model, gives it that size, applies the model and lets the
 * window settle, so that frames can be checked as soon as it returns.
 */
#pragma once

#include "quellan/shelves/AnyModelView.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {

// Shows one cell at a time, as a vertical shelf would.
class CellTest : public ui::WindowTest {
protected:
    static constexpr ui::ContentSizeCategory textSizes[] = {
        ui::ContentSizeCategory::extraSmall, ui::ContentSizeCategory::large,
        ui::ContentSizeCategory::extraExtraExtraLarge, ui::ContentSizeCategory::accessibilityExtraExtraExtraLarge};

    template <class Cell>
    Ref<Cell> shown(ModelProtocol& model, const PageTraitEnvironment& page, bool isLast = false, double width = 335) {
        auto cell = make<Cell>();
        show(*cell, model, page, isLast, width);
        return cell;
    }

    // Can be called again with the same cell and another model.
    template <class Cell>
    void show(Cell& cell, ModelProtocol& model, const PageTraitEnvironment& page, bool isLast = false,
              double width = 335) {
        // Iterates over a copy, because removing a view changes the window's own list.
        for (const auto& former : std::vector(window->subviews()))
            if (former.get() != &cell) former->removeFromSuperview();
        cell.setFrame({{}, Cell::cellClass.size(model, {width, 600}, isLast, page)});
        // A reused cell is still in the window and is not added again.
        if (!cell.superview()) window->addSubview(cell);
        cell.applyModel(model, ModelViewLayoutAxis::vertical, isLast, {}, page);
        settle();
    }
};

}  // namespace quellan
