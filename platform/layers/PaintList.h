#pragma once

#include <cstdint>
#include <vector>

#include "platform/layers/CoveredAreas.h"
#include "platform/layers/Layer.h"

namespace ui {

// The steps for painting a tree of layers, from front to back. Content that is off screen or covered by opaque content
// is left out.
class PaintList {
public:
    explicit PaintList(const Canvas& canvas) : PaintList(canvas, canvas.visibleRect()) {}
    PaintList(const Canvas& canvas, const Rect& visible);

    // Each call adds content behind that of the calls before.
    void add(Layer& layer);               // adds the layer at its frame, in its superlayer's coordinates
    void addUntransformed(Layer& layer);  // ignores the layer's position, transform, opacity and blend mode
    void fillUncovered(Color color);      // fills everything that isn't covered by opaque content

    Rect area() const;  // the bounding box of all content

    // The areas that must be repainted if the canvas shows the earlier list.
    std::vector<Rect> changesSince(const PaintList& earlier) const;

    // Paint all steps, or those that touch one of the areas. The canvas must use the same coordinates as the one that
    // was passed to the constructor.
    void paint(Canvas& canvas) const { paint(canvas, {visible_}); }
    void paint(Canvas& canvas, const std::vector<Rect>& areas) const;

    void releaseLayers();  // call after painting; changesSince() doesn't need them

private:
    static constexpr double textOverhang = 40;  // how far glyphs may extend beyond the frame of their label

    // The position of a layer on the canvas.
    struct Place {
        Transform toCanvas;        // from bounds coordinates
        bool isOnPixels = false;   // rounded to whole pixels, and neither rotated, flipped nor scaled
        double magnification = 1;  // the scale of toCanvas
        Rect bounds;               // as currently shown
        Rect area;                 // the bounds on the canvas
        Rect clip;                 // for the layer itself
        Rect innerClip;            // for its contents and sublayers: smaller if the layer masks to its bounds
        Point end;                 // the right and bottom edge on the canvas, after rounding
    };

    enum class Kind {
        nothing,
        shadow,
        background,
        backdrop,
        contents,
        bitmap,   // Step::pixels
        drawing,  // calls Layer::draw() at every repaint
        border,
        groupStart,
        groupEnd
    };

    // Everything that determines the pixels that a step paints.
    struct Appearance {
        Kind kind = Kind::nothing;
        std::uint64_t version = 0;  // of the layer or of Step::pixels
        Transform toCanvas;
        bool isOnPixels = true;
        Rect rect;  // what the step fills: on the canvas if isOnPixels, else in the layer's bounds coordinates
        Rect area;  // the visible part that the step paints, on the canvas
        bool isClipped = false;
        Rect clip;  // set if isClipped, and for a backdrop, which doesn't blur content outside
        double alpha = 1;
        BlendMode mode = BlendMode::normal;

        Color color;
        CornerShape corners;
        double borderWidth = 0;
        double shadowRadius = 0;
        Size shadowOffset;
        double backdropReach = 0;  // how far outside its area a backdrop reads the canvas, to blur it
        Rect part{0, 0, 1, 1};     // the shown part of the contents
        bool isResizing = false;
        Rect hidden;  // covered by opaque content in front of a shadow, which isn't drawn there
        bool isMasked = false;
        size_t length = 0;  // distance between groupStart and groupEnd in the list

        bool operator==(const Appearance&) const = default;
    };

    // Retains the layer and the bitmap, since a view's draw() may remove other layers or replace their images.
    struct Step : Appearance {
        Ref<Layer> layer;
        Ref<const Bitmap> pixels;
        double pixelScale = 1;
    };

    static Place rootPlace(const Rect& clip);
    Place place(const Layer& layer, const Transform& toCanvas, const Place& outer) const;
    void keepLineInside(Place& place, const Rect& exact, const Place& outer) const;
    void add(Layer& layer, const Place& outer);
    void addAtFullOpacity(Layer& layer, const Place& place);
    void addUncached(Layer& layer, const Place& place);
    void addParts(Layer& layer, const Place& place, const CornerShape& corners);
    bool addCached(Layer& layer, const Place& place);
    void addPreviousAppearance(Layer& layer, const Place& place);
    void addPixels(Layer& layer, const Place& place, const Bitmap& pixels, double scale, const Rect& relativeArea,
                   double alpha = 1);
    void addBorder(Layer& layer, const Place& place, const CornerShape& corners);
    void addContents(Layer& layer, const Place& place);
    void addDrawing(Layer& layer, const Place& place);
    Ref<Bitmap> redraw(Layer& layer, const Rect& area) const;
    void addBackdrop(Layer& layer, const Place& place, const CornerShape& corners);
    Color takeTint(const Step& backdrop);
    void addBackground(Layer& layer, const Place& place, const CornerShape& corners);
    void addShadow(Layer& layer, const Place& place, const CornerShape& corners);
    double blurReach(double reach, const Place& place) const;  // `reach` on the canvas, plus a margin for the blur
    static Rect blurSource(const Step& step);                  // the area that a backdrop reads
    static Path shadowPath(const Layer& layer);
    static bool isStill(const Layer& layer);
    static void markUnchanged(Layer& layer);
    Rect onCanvas(const Place& place, const Rect& rect) const;
    Rect touchedPixels(const Rect& area) const;
    Step* addStep(Kind kind, Layer& layer, const Place& place, const Rect& rect, const Rect& clip);
    Step* addStep(Kind kind, Layer& layer, const Place& place, const Rect& rect, const Rect& clip, const Rect& reached);

    // Steps that are painted as one image. Since the list runs from front to back, a group begins with its groupEnd
    // step, whose index beginGroup() returns for the other functions.
    size_t beginGroup();
    void endGroup(size_t groupEnd, double opacity, BlendMode mode);
    void endMask(size_t groupEnd, const Place& place, const CornerShape& corners);
    std::vector<Step*> stepsOf(size_t groupEnd);  // a nested group counts as one step
    static bool areApart(const std::vector<Step*>& steps);
    static bool cutCorners(const std::vector<Step*>& steps, const Place& place, const CornerShape& corners);
    Step& paintTogether(size_t groupEnd);

    void addChange(std::vector<Rect>& changes, Rect area) const;
    void addTouchedBackdrops(std::vector<Rect>& changes) const;

    void paint(const Step& step, Canvas& canvas) const;
    void drawBackdrop(const Step& step, Canvas& canvas) const;
    void drawShadow(const Step& step, Canvas& canvas) const;

    const Canvas& canvas_;
    const bool hasPixels_;  // the canvas isn't rotated or scaled, so layers can be rounded to its pixels
    const Rect visible_;
    std::vector<Step> steps_;
    CoveredAreas covered_;  // by the steps added so far
};

}  // namespace ui
