#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/base/Object.h"
#include "platform/graphics/Canvas.h"
#include "platform/layers/BasicAnimation.h"

namespace ui {

struct RunningAnimation;

// Who a layer belongs to: a view. Layers without an owner are free and move by themselves.
class LayerOwner {
public:
    virtual ~LayerOwner() = default;

    virtual void drawLayer(Canvas&) {}
    virtual bool keepsDrawing() const { return true; }  // false: asked to draw in every frame, as texts are
    virtual bool animates(std::string_view) const { return false; }  // properties beyond those of every view's layer
    virtual bool isOnScreen() const { return true; }
    virtual void layoutIfNeeded() {}
};

// A rectangle with a look, holding further ones. Setters change the model at once; what is shown may follow.
class Layer : public Object {
public:
    Layer();
    ~Layer() override;

    // Place. The frame is the box around the transformed bounds; the position is their middle.
    Rect frame() const;
    void setFrame(const Rect& frame);
    Size sizeWithin(Size frame) const;  // of the bounds that a frame of this size would give
    const Rect& bounds() const { return bounds_; }
    void setBounds(const Rect& bounds);
    Point position() const { return position_; }
    void setPosition(Point position);
    const Transform& transform() const;
    void setTransform(const Transform& transform);
    bool isMirrored() const { return isMirrored_; }  // all that is inside, left to right about the middle
    void setMirrored(bool mirrored);
    Transform toSuperlayer() const;  // from bounds coordinates, by the model's values

    // Tree, back to front.
    const std::vector<Ref<Layer>>& sublayers() const { return sublayers_; }
    Layer* superlayer() const { return superlayer_; }
    void addSublayer(Ref<Layer> layer);
    void insertSublayer(Ref<Layer> layer, size_t index);
    void removeFromSuperlayer();

    // Look.
    bool isHidden() const { return isHidden_; }
    void setHidden(bool hidden);
    double opacity() const { return opacity_; }
    void setOpacity(double opacity);
    std::optional<Color> backgroundColor() const;
    void setBackgroundColor(std::optional<Color> color);
    BlendMode blendMode() const;  // of the layer with all that is in it, as one picture
    void setBlendMode(BlendMode mode);
    bool masksToBounds() const { return masksToBounds_; }
    void setMasksToBounds(bool masks);
    bool keepsPicture() const { return keepsPicture_; }  // painted once with all that is in it, until that changes
    void setKeepsPicture(bool keeps);

    double cornerRadius() const;
    void setCornerRadius(double radius);
    double continuousCornerRadius() const;  // wins when above 0
    void setContinuousCornerRadius(double radius);
    Corners maskedCorners() const;
    void setMaskedCorners(Corners corners);
    std::optional<Color> borderColor() const;
    void setBorderColor(std::optional<Color> color);
    double borderWidth() const;
    void setBorderWidth(double width);

    std::optional<Color> shadowColor() const;
    void setShadowColor(std::optional<Color> color);
    double shadowOpacity() const;
    void setShadowOpacity(double opacity);
    double shadowRadius() const;
    void setShadowRadius(double radius);
    Size shadowOffset() const;
    void setShadowOffset(Size offset);
    std::optional<Path> shadowPath() const;
    void setShadowPath(std::optional<Path> path);

    Ref<Image> contents() const;
    void setContents(Ref<Image> contents);
    std::optional<Color> contentsTint() const;  // for template images
    void setContentsTint(std::optional<Color> tint);
    ContentMode contentMode() const { return contentMode_; }
    void setContentMode(ContentMode mode);
    Rect contentsRect() const;  // the part shown; 0 0 1 1 is all of it
    void setContentsRect(const Rect& part);

    // Values of subclasses that animate by name.
    void setNumber(std::string_view key, double value);
    double number(std::string_view key) const;  // 0 unless it was set
    double shownNumber(std::string_view key) const;

    // Drawing of one's own, used without contents. The base lets the owner draw.
    LayerOwner* owner() const { return owner_; }
    void setOwner(LayerOwner* owner);  // the owner takes itself out as it goes
    virtual void draw(Canvas& canvas);
    void setNeedsDisplay();

    // As it looks now, with all that is in it, cut to its bounds; without its own turn, opacity and blend mode. On the
    // main thread.
    Ref<Image> picture(double scale);

    // Animations by key. They never change the model.
    void add(BasicAnimation animation, std::string_view key);
    std::optional<BasicAnimation> animation(std::string_view key) const;
    void removeAnimation(std::string_view key);
    void removeAllAnimations();
    AnimatedValue shown(std::string_view property) const;

    // How a free layer follows a change of this property. None: as everything around it does.
    virtual std::optional<BasicAnimation> implicitAnimation(std::string_view property);

    bool blocksTouches() const;  // an animation that allows none is moving it

protected:
    // Subclasses announce a change of their drawing before they store it. It animates by the property's name, like the
    // layer's own.
    void willChange(std::string_view property);
    virtual AnimatedValue modelValue(std::string_view property) const;

    virtual bool drawsWith(std::string_view property) const;  // while this one animates, every frame is drawn anew
    virtual Rect drawnArea() const;                           // how far the drawing reaches, from the bounds' corner
    virtual const BackdropLook* backdrop() const { return nullptr; }

private:
    friend class AnimationEngine;
    friend class PaintList;
    struct Extras;  // corners, border, shadow, transform, contents: most layers have none of it
    struct Kept;    // what painting keeps for the next frame

    const Extras& extras() const;
    Extras& ownExtras();
    template <class T>
    void change(T Extras::*field, const T& value, std::string_view animatedAs = {});
    void place(Point position, Point corner, const Rect& bounds);
    Transform placement(const Rect& bounds, Point position, Point corner, const Transform& transform) const;
    Transform shownToSuperlayer() const;
    Transform shownTransform() const;

    void didChange();        // how the layer itself looks
    void didChangeInside();  // or something in it
    void didChangePlace();   // where or how strongly its picture is shown
    void didChange(std::string_view property);

    static inline unsigned changes_ = 0;  // how often didChangeInside() was called

    Layer* superlayer_ = nullptr;
    LayerOwner* owner_ = nullptr;
    std::vector<Ref<Layer>> sublayers_;
    Rect bounds_;
    Point position_;
    Point corner_;  // of the frame while nothing transforms it, so that it reads back exactly as set
    double opacity_ = 1;
    std::unique_ptr<Extras> extras_;
    std::unique_ptr<Kept> kept_;
    std::unique_ptr<std::vector<RunningAnimation>> animations_;  // in the order added; none when nothing runs
    std::uint64_t version_ = 0;  // another one whenever the layer itself looks different, and never another layer's
    unsigned appearedInFrame_;
    ContentMode contentMode_ = ContentMode::scaleToFill;
    bool isHidden_ = false;
    bool isMirrored_ = false;
    bool masksToBounds_ = false;
    bool keepsPicture_ = false;
    bool hasChangedInside_ = true;  // since a kept picture with this layer in it was painted
    bool drawsNothing_ = false;     // as its last drawing showed
};

}  // namespace ui
