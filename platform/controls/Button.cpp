/*
 * Lays out and dims a button made of a label and two image views, which are created when first
 * needed. Setters that affect the layout only request it; layoutSubviews() then derives the
 * content area from the bounds, and the frames of title and image from that area through placed().
 * Changes of the enabled or highlighted state end in showDimming(), which sets the alpha of the
 * parts.
 */
#include "platform/controls/Button.h"

#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"

namespace ui {

namespace {

constexpr double dimmedAlpha = 0.3;       // while pressed or disabled
constexpr double dimmedPlateAlpha = 0.6;  // with a background image, so that the title stays readable

}  // namespace

Button::Button(const Rect& frame) : Control(frame), titleLabel_(make<Label>()) {
    titleLabel_->setFollowsTint(true);
    addSubview(titleLabel_);
}

std::optional<std::string> Button::title() const { return titleLabel_->text(); }
void Button::setTitle(std::optional<std::string> title) { titleLabel_->setText(std::move(title)); }

void Button::setTitleColor(std::optional<Color> color) {
    color ? titleLabel_->setTextColor(*color) : titleLabel_->setFollowsTint(true);
}

Ref<Image> Button::image() const { return imageView_ ? imageView_->image() : nullptr; }
void Button::setImage(Ref<Image> image) { showImage(imageView_, image); }
Ref<Image> Button::backgroundImage() const { return backgroundView_ ? backgroundView_->image() : nullptr; }
void Button::setBackgroundImage(Ref<Image> image) { showImage(backgroundView_, image); }

void Button::setContentInsets(const EdgeInsets& insets) {
    if (insets == contentInsets_) return;
    contentInsets_ = insets;
    setNeedsLayout();
}

void Button::setTitleInsets(const EdgeInsets& insets) {
    if (insets == titleInsets_) return;
    titleInsets_ = insets;
    setNeedsLayout();
}

void Button::setImageInsets(const EdgeInsets& insets) {
    if (insets == imageInsets_) return;
    imageInsets_ = insets;
    setNeedsLayout();
}

Rect Button::contentRect(const Rect& bounds) { return bounds.inset(contentInsets_); }

Rect Button::titleRect(const Rect& content) {
    Size image = imageSize(), title = titleSize();
    // The image has priority for width. With 60 points of content, an image of 20 and a title of
    // 50, the title shrinks to 40; with less than 20, it gets 0.
    title.width = std::clamp(content.width - image.width, 0.0, title.width);
    return placed(content, title, image.width, 0, titleInsets_);
}

Rect Button::imageRect(const Rect& content) {
    Size image = imageSize();
    image = {std::clamp(content.width, 0.0, image.width), std::clamp(content.height, 0.0, image.height)};
    // Must agree with titleRect() on the width left for the title, or the two would overlap or
    // drift apart when centered.
    double title = std::clamp(content.width - image.width, 0.0, titleSize().width);
    return placed(content, image, 0, title, imageInsets_);
}

void Button::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    showDimming();
}

void Button::setHighlighted(bool highlighted) {
    if (highlighted == isHighlighted()) return;
    Control::setHighlighted(highlighted);
    if (highlighted) {
        showDimming();
    } else {
        // Only the release is animated; a press shows at once, even in a short tap.
        animate(0.25, {.allowsTouches = true}, [this] { showDimming(); });
    }
}

Size Button::sizeThatFits(Size) {
    Size image = imageSize(), title = titleSize();
    // Title and image insets are left out, since they only move the parts. An image of 20 x 20, a
    // title of 50 x 18 and content insets of 10 give 90 x 40.
    return {image.width + title.width + contentInsets_.left + contentInsets_.right,
            std::max(image.height, title.height) + contentInsets_.top + contentInsets_.bottom};
}

Size Button::intrinsicContentSize() { return sizeThatFits({unlimited, unlimited}); }

// Counts contentInsets().bottom twice: aligned with the baseline of other texts, the title is lower by this inset.
double Button::lastBaselineFromBottom() {
    Rect bounds = this->bounds();
    return std::abs(bounds.height - contentRect(bounds).maxY()) + titleLabel_->lastBaselineFromBottom() +
           contentInsets_.bottom + titleInsets_.bottom;
}

// The margin that Control adds around the bounds could otherwise make an empty button touchable.
bool Button::pointInside(Point point) { return !bounds().isEmpty() && Control::pointInside(point); }

void Button::layoutSubviews() {
    Rect bounds = this->bounds();
    Rect content = contentRect(bounds);
    titleLabel_->setFrame(titleRect(content));
    if (imageView_) imageView_->setFrame(imageRect(content));
    if (backgroundView_) backgroundView_->setFrame(bounds);
    titleLabel_->setHidden(bounds.isEmpty());  // else a button without height would show its title
}

void Button::showImage(Ref<ImageView>& view, const Ref<Image>& image) {
    // Without a view, null needs no work; with one, null is stored in it and the view stays for
    // later images.
    if (view ? view->image() == image : !image) return;
    if (!view) {
        view = make<ImageView>();
        // The address tells which member is being filled: the background goes behind everything,
        // the image in front.
        insertSubview(view, &view == &backgroundView_ ? 0 : subviews().size());
        showDimming();
    }
    view->setImage(image);
    setNeedsLayout();
}

void Button::showDimming() {
    bool isPressed = isEnabled() && isHighlighted();
    double dimmed = backgroundView_ && backgroundView_->image() ? dimmedPlateAlpha : dimmedAlpha;
    // If dimsImageWhenHighlighted_ is false, images keep full alpha during a press, but a disabled
    // button still dims them.
    double imageAlpha = isPressed && !dimsImageWhenHighlighted_ ? 1 : dimmed;
    bool isDimmed = isPressed || !isEnabled();
    titleLabel_->setAlpha(isDimmed ? dimmed : 1);
    if (imageView_) imageView_->setAlpha(isDimmed ? imageAlpha : 1);
    if (backgroundView_) backgroundView_->setAlpha(isDimmed ? imageAlpha : 1);
}

Size Button::titleSize() { return titleLabel_->sizeThatFits({unlimited, unlimited}); }

Size Button::imageSize() const { return imageView_ ? imageView_->sizeThatFits({unlimited, unlimited}) : Size{}; }

// Returns the frame of the title (`before`: the image's width) or of the image (`after`: the title's width), moved by
// `insets`. In right-to-left layouts, both change sides, but `left` and `right` alignment stay the same.
Rect Button::placed(const Rect& content, Size size, double before, double after, const EdgeInsets& insets) {
    HorizontalAlignment alignment = contentHorizontalAlignment();
    bool isMirrored = layoutDirection() == LayoutDirection::rightToLeft;
    double y = content.midY() + (insets.top - insets.bottom - size.height) / 2;
    // Centers image and title as one group. In content of width 100 with an image of 20 and a
    // title of 50, the image gets x 15 and the title x 35, so both fill 15 to 85. An inset moves a
    // centered part by half its value.
    double x = content.midX() + (before - after - size.width + insets.left - insets.right) / 2;
    // Positions are computed as for left-to-right and flipped at the end, so right alignment in a
    // right-to-left layout is treated as left here. The flip also makes insets.left count from the
    // right.
    if (alignment == (isMirrored ? HorizontalAlignment::right : HorizontalAlignment::left)) {
        x = content.x + before + insets.left;
    } else if (alignment != HorizontalAlignment::center) {
        x = content.maxX() - after - size.width - insets.right;
    }
    return mirrored({{x, y}, size}, content, layoutDirection());
}

}  // namespace ui
