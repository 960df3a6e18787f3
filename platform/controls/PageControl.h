#pragma once

#include "platform/controls/Control.h"

namespace ui {

// A row of dots, one for each page. A tap on the trailing or leading half selects the next or previous page.
class PageControl : public Control {
public:
    PageControl();

    int numberOfPages() const { return numberOfPages_; }
    void setNumberOfPages(int pages);
    int currentPage() const { return currentPage_; }
    void setCurrentPage(int page);  // clamped to the existing pages
    Color dotColor() const { return dotColor_; }
    void setDotColor(Color color);
    Color currentDotColor() const { return currentDotColor_; }
    void setCurrentDotColor(Color color);

    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    void draw(Canvas& canvas) override;

protected:
    void endTracking(Touch* touch) override;

private:
    int numberOfPages_ = 0;
    int currentPage_ = 0;
    Color dotColor_ = Color::gray().withAlpha(0.35);
    Color currentDotColor_ = Color::gray();
};

}  // namespace ui
