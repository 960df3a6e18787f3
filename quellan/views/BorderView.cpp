/*
 * Switches off touches on construction, and overrides two setters to log the class name and drop
 * the value, so the getters' fixed answers stay true.
 */
#include "quellan/views/BorderView.h"

#include "platform/base/Fatal.h"

namespace quellan {

BorderView::BorderView(const ui::Rect& frame) : View(frame) { setUserInteractionEnabled(false); }

void BorderView::setBackgroundColor(std::optional<ui::Color>) {
    ui::logLine(ui::className(*this) + " does not support setting a backgroundColor");
}

void BorderView::setClipsToBounds(bool) {
    ui::logLine(ui::className(*this) + " does not support setting clipsToBounds");
}

}  // namespace quellan
