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

    virtual Ref<ViewController> pageFor(PreviewingContext& context, Point point) = 0;
    virtual void commit(PreviewingContext& context, Ref<ViewController> page) = 0;
};

// Press to preview: hold an item, see its page in a card, tap the card to go there.
class PreviewingContext : public Object {
public:
    PreviewingContext(Weak<PreviewingDelegate> delegate, View& source);

    Ref<View> sourceView() const { return sourceView_.lock(); }
    Rect sourceRect() const { return sourceRect_; }  // what stays bright, in the source view
    void setSourceRect(const Rect& rect) { sourceRect_ = rect; }
    Ref<PreviewingDelegate> delegate() const { return delegate_.lock(); }

private:
    Weak<PreviewingDelegate> delegate_;
    Weak<View> sourceView_;
    Rect sourceRect_;
};

Ref<PreviewingContext> registerPreviewing(Weak<PreviewingDelegate> delegate, View& source);
void unregisterPreviewing(PreviewingContext& context);

}  // namespace ui
