#pragma once

#include "platform/base/Object.h"
#include "platform/graphics/Geometry.h"

namespace ui {

class PreviewingContext;
class View;
class ViewController;

// Provides the page for a point that is pressed in the source view, and opens it when its preview is tapped.
class PreviewingDelegate {
public:
    virtual ~PreviewingDelegate() = default;

    virtual Ref<ViewController> pageFor(PreviewingContext& context, Point point) = 0;  // null: no preview is shown
    virtual void commit(PreviewingContext& context, Ref<ViewController> page) = 0;
};

// Created by registerPreviewing(). The registration ends with unregisterPreviewing() or with the source view.
class PreviewingContext : public Object {
public:
    PreviewingContext(Weak<PreviewingDelegate> delegate, View& source);

    Ref<View> sourceView() const { return sourceView_.lock(); }
    Rect sourceRect() const { return sourceRect_; }
    void setSourceRect(const Rect& rect) { sourceRect_ = rect; }  // call in pageFor(): this part is not darkened
    Ref<PreviewingDelegate> delegate() const { return delegate_.lock(); }

private:
    Weak<PreviewingDelegate> delegate_;
    Weak<View> sourceView_;
    Rect sourceRect_ = Rect::null();
};

// Enables previews in a view: a long press shows an item's page in a card, a tap on the card opens the page, and a tap
// beside it closes the card. Of several registrations for a view, only the latest is used.
Ref<PreviewingContext> registerPreviewing(Weak<PreviewingDelegate> delegate, View& source);
void unregisterPreviewing(PreviewingContext& context);

}  // namespace ui
