#pragma once

#include <optional>

#include "platform/controllers/Presentation.h"

namespace ui {

class BarButtonItem;

enum class PopoverArrow : unsigned { up = 1, down = 2, left = 4, right = 8, any = 15 };

constexpr PopoverArrow operator|(PopoverArrow a, PopoverArrow b) { return PopoverArrow(unsigned(a) | unsigned(b)); }
constexpr bool contains(PopoverArrow arrows, PopoverArrow arrow) { return unsigned(arrows) & unsigned(arrow); }

// Shows the page on a card with an arrow that points at a bar button, or at a rectangle in a view. Without either, the
// card is in the middle of the window.
class PopoverPresentationController : public ShadedPresentationController {
public:
    explicit PopoverPresentationController(ViewController& presented);

    Ref<BarButtonItem> barButtonItem() const { return barButtonItem_; }
    void setBarButtonItem(Ref<BarButtonItem> item) { barButtonItem_ = std::move(item); }
    Ref<View> sourceView() const { return sourceView_.lock(); }
    void setSourceView(Weak<View> view) { sourceView_ = std::move(view); }
    Rect sourceRect() const { return sourceRect_; }  // in sourceView(); null: the view's bounds
    void setSourceRect(const Rect& rect) { sourceRect_ = rect; }
    PopoverArrow permittedArrowDirections() const { return permittedArrowDirections_; }
    void setPermittedArrowDirections(PopoverArrow directions) { permittedArrowDirections_ = directions; }

    ModalPresentationStyle presentationStyle() const override { return ModalPresentationStyle::popover; }
    Rect frameOfPresentedViewInContainerView() const override;
    void containerViewWillLayoutSubviews() override;

protected:
    void setAway(bool aside) override;
    void didTapOutside() override;

private:
    struct Place {
        Rect frame;
        std::optional<PopoverArrow> arrow;
        Point tip;  // the arrow's tip in the card's coordinates
    };

    std::optional<Rect> anchor() const;  // the rectangle to point at, in containerView()
    Place place() const;

    Ref<BarButtonItem> barButtonItem_;
    Weak<View> sourceView_;
    Rect sourceRect_ = Rect::null();
    PopoverArrow permittedArrowDirections_ = PopoverArrow::any;
};

}  // namespace ui
