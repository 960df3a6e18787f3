#pragma once

#include "platform/lists/ReusableView.h"
#include "quellan/Kit.h"

namespace quellan {

// The panel behind an advertisement among the search results.
class AdDecorationView : public ui::ReusableView {
public:
    static const ui::CellClass cellClass;

    AdDecorationView();

    void applyLayoutAttributes(const ui::LayoutAttributes& attributes) override;
};

}  // namespace quellan
