#pragma once

#include <string>

#include "platform/controls/Control.h"

namespace ui {

class ImageView;
class Label;

// A button with an image to the left of its title, or to the right in right-to-left layouts. Both are optional.
class Button : public Control {
public:
    explicit Button(const Rect& frame = {});

    std::optional<std::string> title() const;
    void setTitle(std::optional<std::string> title);
    void setTitleColor(std::optional<Color> color);  // nullopt: the tint color
    Ref<Image> image() const;
    void setImage(Ref<Image> image);
    Ref<Image> backgroundImage() const;
    void setBackgroundImage(Ref<Image> image);

    Label& titleLabel() const { return *titleLabel_; }
    EdgeInsets contentInsets() const { return contentInsets_; }
    void setContentInsets(const EdgeInsets& insets);
    EdgeInsets titleInsets() const { return titleInsets_; }  // move the title without affecting the button's size
    void setTitleInsets(const EdgeInsets& insets);
    EdgeInsets imageInsets() const { return imageInsets_; }
    void setImageInsets(const EdgeInsets& insets);
    bool dimsImageWhenHighlighted() const { return dimsImageWhenHighlighted_; }
    void setDimsImageWhenHighlighted(bool dims) { dimsImageWhenHighlighted_ = dims; }

    virtual Rect contentRect(const Rect& bounds);
    virtual Rect titleRect(const Rect& content);
    virtual Rect imageRect(const Rect& content);  // called after the title's frame was set

    void setEnabled(bool enabled) override;
    void setHighlighted(bool highlighted) override;
    Size sizeThatFits(Size available) override;  // always the size of the content
    Size intrinsicContentSize() override;
    double lastBaselineFromBottom() override;
    bool pointInside(Point point) override;
    void layoutSubviews() override;

private:
    void showImage(Ref<ImageView>& view, const Ref<Image>& image);
    void showDimming();

    Size titleSize();
    Size imageSize() const;
    Rect placed(const Rect& content, Size size, double before, double after, const EdgeInsets& insets);

    Ref<ImageView> backgroundView_;  // null until there is a background image
    Ref<ImageView> imageView_;       // null until there is an image
    Ref<Label> titleLabel_;
    EdgeInsets contentInsets_, titleInsets_, imageInsets_;
    bool dimsImageWhenHighlighted_ = true;
};

}  // namespace ui
