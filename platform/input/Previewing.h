#pragma once

#include "platform/base/Object.h"
#include "platform/graphics/Geometry.h"

namespace ui {

class PreviewingContext;
class View;
class ViewController;

// Gives the page for a pressed place, and goes there when its card is tapped.
class PreviewingDelegate {
public:
    virtual ~PreviewingDelegate() = default;

    virtual Ref<ViewController> pageFor(PreviewingContext& context, Point point) = 0;  // none: nothing happens
    virtual void commit(PreviewingContext& context, Ref<ViewController> page) = 0;
};

// A registration. It ends with its source view at the latest.
class PreviewingContext : public Object {
public:
    PreviewingContext(Weak<PreviewingDelegate> delegate, View& source);

    Ref<View> sourceView() const { return sourceView_.lock(); }
    Rect sourceRect() const { return sourceRect_; }  // what stays bright, in the source view; null at each press
    void setSourceRect(const Rect& rect) { sourceRect_ = rect; }
    Ref<PreviewingDelegate> delegate() const { return delegate_.lock(); }

private:
    Weak<PreviewingDelegate> delegate_;
    Weak<View> sourceView_;
    Rect sourceRect_ = Rect::null();
};

// Press to preview: hold an item, see its page in a card, tap the card to go there, or beside it to stay. The latest of
// several registrations for one view counts.
Ref<PreviewingContext> registerPreviewing(Weak<PreviewingDelegate> delegate, View& source);
void unregisterPreviewing(PreviewingContext& context);

}  // namespace ui
