#pragma once

#include <array>

#include "platform/base/TargetList.h"
#include "platform/views/View.h"

namespace ui {

enum class ControlEvent { touchUpInside, valueChanged, editingChanged };
enum class HorizontalAlignment { center, left, right };

// A view that turns touches into events.
class Control : public View {
public:
    explicit Control(const Rect& frame = {}, Ref<Layer> layer = {});

    // A disabled control still takes its touches, so that nothing behind it is tapped by accident.
    virtual bool isEnabled() const { return isEnabled_; }
    virtual void setEnabled(bool enabled);
    virtual bool isSelected() const { return isSelected_; }
    virtual void setSelected(bool selected);
    virtual bool isHighlighted() const { return isHighlighted_; }
    virtual void setHighlighted(bool highlighted);
    virtual HorizontalAlignment contentHorizontalAlignment() const { return contentHorizontalAlignment_; }
    virtual void setContentHorizontalAlignment(HorizontalAlignment alignment);

    bool isTracking() const { return bool(trackedTouch_); }
    EdgeInsets touchOutsideMargin() const { return touchOutsideMargin_; }  // enlarges where it can be touched
    void setTouchOutsideMargin(const EdgeInsets& margin) { touchOutsideMargin_ = margin; }

    // For what buys, downloads, stops or deletes: a double tap means it once. The control takes no tap so soon after
    // another one at that place, whatever that one was for, and nobody else takes one there so soon after its own.
    bool absorbsDoubleTaps() const override { return absorbsDoubleTaps_; }
    void setAbsorbsDoubleTaps(bool absorbs) { absorbsDoubleTaps_ = absorbs; }

    // One action for each target and event; adding again replaces it in its old place.
    void addTarget(Weak<Object> target, ControlEvent event, std::function<void(Control&)> action);
    void removeTarget(const Object* target, ControlEvent event);
    void sendEvent(ControlEvent event);

    bool pointInside(Point point) override;
    bool keepsTaps() const override { return isEnabled(); }
    void touchesBegan(const Touches& touches) override;
    void touchesMoved(const Touches& touches) override;
    void touchesEnded(const Touches& touches) override;
    void touchesCancelled(const Touches& touches) override;

protected:
    // After a false answer the touch is no longer followed.
    virtual bool beginTracking(Touch&) { return true; }
    virtual bool continueTracking(Touch&) { return true; }
    virtual void endTracking(Touch*) {}
    virtual void cancelTracking() {}

private:
    bool follows(const Touches& touches) const;
    void highlight(bool highlighted);
    void cancelTouch();

    std::array<TargetList<Control>, 3> targets_;  // by event
    Ref<Touch> trackedTouch_;
    EdgeInsets touchOutsideMargin_;
    HorizontalAlignment contentHorizontalAlignment_ = HorizontalAlignment::center;
    bool isEnabled_ = true;
    bool isSelected_ = false;
    bool isHighlighted_ = false;
    bool absorbsDoubleTaps_ = false;
};

}  // namespace ui
