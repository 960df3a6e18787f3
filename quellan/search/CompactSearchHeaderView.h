#pragma once

#include "quellan/search/SearchHeaderView.h"

namespace quellan {

// A search header without a title, whose Cancel button is always visible.
class CompactSearchHeaderView : public SearchHeaderView {
public:
    using SearchHeaderView::SearchHeaderView;

    void setCancelButtonHandler(std::function<void()> handler) { cancelButtonHandler_ = std::move(handler); }
    void cancelButtonClicked() override;  // first calls the handler set by setCancelButtonHandler()

    ui::Size sizeThatFits(ui::Size available) override;

protected:
    bool showingDoneButton() const override { return false; }
    void layoutTitle() override;
    void layoutSearchBar() override;
    void layoutActionButton() override;

private:
    std::function<void()> cancelButtonHandler_;
};

}  // namespace quellan
