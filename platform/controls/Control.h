#pragma once

#include <array>

#include "platform/base/TargetList.h"
#include "platform/views/View.h"

namespace ui {

enum class ControlEvent { touchUpInside, valueChanged, editingChanged };
enum class HorizontalAlignment { center, left, right };

// A view that converts touches into events.
class Control : public View {
public:
    explicit Control(const Rect& frame = {}, Ref<Layer> layer = {});

    // A disabled control still blocks touches on views behind it, but not taps that its superviews recognize.
    virtual bool isEnabled() const { return isEnabled_; }
    virtual void setEnabled(bool enabled);
    virtual bool isSelected() const { return isSelected_; }
    virtual void setSelected(bool selected);
    virtual bool isHighlighted() const { return isHighlighted_; }
    virtual void setHighlighted(bool highlighted);
    virtual HorizontalAlignment contentHorizontalAlignment() const { return contentHorizontalAlignment_; }
    virtual void setContentHorizontalAlignment(HorizontalAlignment alignment);

    bool isTracking() const { return bool(trackedTouch_); }
    EdgeInsets touchOutsideMargin() const { return touchOutsideMargin_; }  // negative: reduces the touchable area
    void setTouchOutsideMargin(const EdgeInsets& margin) { touchOutsideMargin_ = margin; }

    // For controls that buy, download, stop or delete: a double tap counts once. Of two quick taps at the same
    // position, the second is ignored if either of them was on this control.
    bool absorbsDoubleTaps() const override { return absorbsDoubleTaps_; }
    void setAbsorbsDoubleTaps(bool absorbs) { absorbsDoubleTaps_ = absorbs; }

    // A target has one action for each event. A new action replaces the former one and keeps its position in the order.
    void addTarget(Weak<Object> target, ControlEvent event, std::function<void(Control&)> action);
    void removeTarget(const Object* target, ControlEvent event);
    void sendEvent(ControlEvent event);

    bool pointInside(Point point) override;
    bool interceptsTaps() const override { return isEnabled(); }
    void touchesBegan(const Touches& touches) override;
    void touchesMoved(const Touches& touches) override;
    void touchesEnded(const Touches& touches) override;
    void touchesCancelled(const Touches& touches) override;

protected:
    // Return false to stop tracking the touch.
    virtual bool beginTracking(Touch&) { return true; }
    virtual bool continueTracking(Touch&) { return true; }
    virtual void endTracking(Touch*) {}
    virtual void cancelTracking() {}

private:
    bool follows(const Touches& touches) const;
    void highlight(bool highlighted);
    void cancelTouch();

    std::array<TargetList<Control>, 3> targets_;  // indexed by ControlEvent
    Ref<Touch> trackedTouch_;
    EdgeInsets touchOutsideMargin_;
    HorizontalAlignment contentHorizontalAlignment_ = HorizontalAlignment::center;
    bool isEnabled_ = true;
    bool isSelected_ = false;
    bool isHighlighted_ = false;
    bool absorbsDoubleTaps_ = false;
};

}  // namespace ui
