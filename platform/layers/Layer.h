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

// Implemented by View, which owns a layer. Layers without an owner animate their changes automatically.
class LayerOwner {
public:
    virtual ~LayerOwner() = default;

    virtual void drawLayer(Canvas&) {}
    virtual bool cachesDrawing() const { return true; }              // false: drawLayer() is called at every repaint
    virtual bool animates(std::string_view) const { return false; }  // whether animate() also applies to this property
    virtual bool isOnScreen() const { return true; }
    virtual void layoutIfNeeded() {}
};

// A rectangle with a style, content and sublayers. Setters change its properties at once; the shown values may animate.
class Layer : public Object {
public:
    Layer();
    ~Layer() override;

    // Geometry. The frame is the bounding box of the transformed bounds; the position is its center, unless the
    // transform has a translation.
    Rect frame() const;
    void setFrame(const Rect& frame);
    Size boundsSizeForFrame(Size frame) const;  // the size of the bounds for a frame of this size
    const Rect& bounds() const { return bounds_; }
    void setBounds(const Rect& bounds);
    Point position() const { return position_; }
    void setPosition(Point position);
    const Transform& transform() const;
    void setTransform(const Transform& transform);
    bool isMirrored() const { return isMirrored_; }  // flips the content and sublayers horizontally
    void setMirrored(bool mirrored);
    Transform toSuperlayer() const;  // maps from bounds coordinates, ignoring animations

    // Sublayers, from back to front.
    const std::vector<Ref<Layer>>& sublayers() const { return sublayers_; }
    Layer* superlayer() const { return superlayer_; }
    void addSublayer(Ref<Layer> layer);
    void insertSublayer(Ref<Layer> layer, size_t index);
    void removeFromSuperlayer();

    // Appearance.
    bool isHidden() const { return isHidden_; }
    void setHidden(bool hidden);
    double opacity() const { return opacity_; }
    void setOpacity(double opacity);
    std::optional<Color> backgroundColor() const;
    void setBackgroundColor(std::optional<Color> color);
    BlendMode blendMode() const;  // applies to the layer and its sublayers as one image
    void setBlendMode(BlendMode mode);
    bool masksToBounds() const { return masksToBounds_; }
    void setMasksToBounds(bool masks);
    bool cachesImage() const { return cachesImage_; }  // paints a cached image until the layer or a sublayer changes
    void setCachesImage(bool keeps);

    double cornerRadius() const;
    void setCornerRadius(double radius);
    double continuousCornerRadius() const;  // replaces cornerRadius() unless 0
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
    Rect contentsRect() const;  // the shown part of the image, in fractions of its size
    void setContentsRect(const Rect& part);

    // Numbers that subclasses draw. To animate a number, pass its key as BasicAnimation::property.
    void setNumber(std::string_view key, double value);
    double number(std::string_view key) const;       // 0 unless it was set
    double shownNumber(std::string_view key) const;  // the current value during animations

    // Drawing, unless the layer has contents. By default, the owner draws.
    LayerOwner* owner() const { return owner_; }
    void setOwner(LayerOwner* owner);  // the owner must call setOwner(nullptr) before it is destroyed
    virtual void draw(Canvas& canvas);
    void setNeedsDisplay();

    // An image of the layer and its sublayers as currently shown, clipped to its bounds, without its own transform,
    // opacity and blend mode. Call on the main thread.
    Ref<Image> snapshot(double scale);

    // Animations by key. They change only the shown values of properties.
    void add(BasicAnimation animation, std::string_view key);
    std::optional<BasicAnimation> animation(std::string_view key) const;
    void removeAnimation(std::string_view key);
    void removeAllAnimations();
    AnimatedValue shown(std::string_view property) const;  // the current value during animations

    // How the layer animates a change of this property if it has no owner. nullopt: as the current transaction does.
    virtual std::optional<BasicAnimation> implicitAnimation(std::string_view property);

    bool blocksTouches() const;  // whether animate() animates the layer without AnimationOptions::allowsTouches

protected:
    // For properties that a subclass draws: its setters must call willChange() before they store a value, so that the
    // change can animate, and modelValue() must return the stored value.
    void willChange(std::string_view property);
    virtual AnimatedValue modelValue(std::string_view property) const;

    virtual bool drawsWith(std::string_view property) const;  // whether animating it needs draw() in every frame
    virtual Rect drawnArea() const;                           // what draw() may fill, relative to the bounds' origin
    virtual const BackdropStyle* backdrop() const { return nullptr; }  // not null: blurs the content behind the layer

private:
    friend class AnimationEngine;
    friend class PaintList;
    struct Extras;  // corners, border, shadow, transform, contents: most layers have none of these
    struct Cache;   // bitmaps that PaintList needs again for the next frame

    const Extras& extras() const;
    Extras& ownExtras();
    template <class T>
    void change(T Extras::*field, const T& value, std::string_view animatedAs = {});
    void place(Point position, Point origin, const Rect& bounds);
    Transform placement(const Rect& bounds, Point position, Point origin, const Transform& transform) const;
    Transform shownToSuperlayer() const;
    Transform shownTransform() const;

    void didChange();           // call after a change of the layer's own appearance
    void didChangeInside();     // call after adding or removing sublayers; didChange() includes this
    void didChangePlacement();  // call after a change of the layer's position, transform, opacity or visibility
    void didChange(std::string_view property);

    static inline unsigned changes_ = 0;  // how often didChangeInside() was called

    Layer* superlayer_ = nullptr;
    LayerOwner* owner_ = nullptr;
    std::vector<Ref<Layer>> sublayers_;
    Rect bounds_;
    Point position_;
    Point frameOrigin_;  // without transform; stored so that frame() returns exactly what was set
    double opacity_ = 1;
    std::unique_ptr<Extras> extras_;
    std::unique_ptr<Cache> cache_;
    std::unique_ptr<std::vector<RunningAnimation>> animations_;  // in the order in which they were added, or null
    std::uint64_t version_ = 0;  // identifies the layer's current appearance, without sublayers, among all layers
    unsigned appearedInFrame_;
    ContentMode contentMode_ = ContentMode::scaleToFill;
    bool isHidden_ = false;
    bool isMirrored_ = false;
    bool masksToBounds_ = false;
    bool cachesImage_ = false;
    bool hasChangedInside_ = true;  // since it was last painted into a cached image
    bool drawsNothing_ = false;     // the last draw() left the canvas empty
};

}  // namespace ui
