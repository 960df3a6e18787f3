#pragma once

#include <array>
#include <string>

#include "platform/controls/Control.h"

namespace ui {

class ImageView;
class Label;

enum class ControlState { normal, selected };  // selected falls back to normal

// An image and a title side by side.
class Button : public Control {
public:
    explicit Button(const Rect& frame = {});

    std::optional<std::string> title(ControlState state = ControlState::normal) const;
    void setTitle(std::optional<std::string> title, ControlState state = ControlState::normal);
    std::optional<Color> titleColor(ControlState state = ControlState::normal) const;  // none: the tint
    void setTitleColor(std::optional<Color> color, ControlState state = ControlState::normal);
    Ref<Image> image(ControlState state = ControlState::normal) const;
    void setImage(Ref<Image> image, ControlState state = ControlState::normal);
    Ref<Image> backgroundImage(ControlState state = ControlState::normal) const;
    void setBackgroundImage(Ref<Image> image, ControlState state = ControlState::normal);

    Label& titleLabel() const { return *titleLabel_; }
    EdgeInsets contentInsets() const { return contentInsets_; }
    void setContentInsets(const EdgeInsets& insets);
    EdgeInsets titleInsets() const { return titleInsets_; }  // move the title, but take no room
    void setTitleInsets(const EdgeInsets& insets);
    EdgeInsets imageInsets() const { return imageInsets_; }
    void setImageInsets(const EdgeInsets& insets);
    bool dimsImageWhenHighlighted() const { return dimsImageWhenHighlighted_; }
    void setDimsImageWhenHighlighted(bool dims) { dimsImageWhenHighlighted_ = dims; }

    virtual Rect contentRect(const Rect& bounds);
    virtual Rect titleRect(const Rect& content);
    virtual Rect imageRect(const Rect& content);  // asked when the title stands in its place

    void setEnabled(bool enabled) override;
    void setSelected(bool selected) override;
    void setHighlighted(bool highlighted) override;
    Size sizeThatFits(Size available) override;  // the natural size, whatever is offered
    Size intrinsicContentSize() override;
    double lastBaselineFromBottom() override;
    bool pointInside(Point point) override;
    void layoutSubviews() override;

private:
    struct Look {
        std::optional<std::string> title;
        std::optional<Color> titleColor;
        Ref<Image> image, backgroundImage;
    };

    Look& look(ControlState state) { return looks_[size_t(state)]; }
    const Look& look(ControlState state) const { return looks_[size_t(state)]; }
    Look presentLook() const;
    void showLook();
    void showImage(Ref<ImageView>& view, const Ref<Image>& image);
    void showDimming();

    Size titleSize();
    Size imageSize() const;
    Rect placed(const Rect& content, Size size, double before, double after, const EdgeInsets& insets);

    std::array<Look, 2> looks_;
    Ref<ImageView> backgroundView_;  // both made when there is an image
    Ref<ImageView> imageView_;
    Ref<Label> titleLabel_;
    EdgeInsets contentInsets_, titleInsets_, imageInsets_;
    bool dimsImageWhenHighlighted_ = true;
};

}  // namespace ui
