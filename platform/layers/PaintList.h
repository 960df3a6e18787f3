#pragma once

#include <cstdint>
#include <vector>

#include "platform/layers/CoveredAreas.h"
#include "platform/layers/Layer.h"

namespace ui {

// What a tree of layers comes down to: the single things that can be seen, from front to back. What is out of sight or
// lies under something opaque is left out.
class PaintList {
public:
    explicit PaintList(const Canvas& canvas) : PaintList(canvas, canvas.visibleRect()) {}
    PaintList(const Canvas& canvas, const Rect& visible);

    // Each one lies below what was added before.
    void add(Layer& layer);         // where its frame lies
    void addUpright(Layer& layer);  // alone, in coordinates of its bounds
    void addGround(Color color);    // wherever there is nothing opaque yet

    Rect area() const;  // of all there is to see

    // Areas that look different from what an earlier list painted.
    std::vector<Rect> changesSince(const PaintList& earlier) const;

    // On a canvas with the same coordinates; only what touches one of the areas.
    void paint(Canvas& canvas) const { paint(canvas, {visible_}); }
    void paint(Canvas& canvas, const std::vector<Rect>& areas) const;

    void releaseLayers();  // call after painting; changesSince() doesn't need them

private:
    static constexpr double textOverhang = 40;  // letters may reach beyond the frame of their label

    // Where a layer lies on the canvas: on whole pixels, unless something turns, mirrors or scales it.
    struct Place {
        Transform toCanvas;  // from its bounds
        bool isOnPixels = false;
        double magnification = 1;
        Rect bounds;     // as shown
        Rect area;       // the bounds on the canvas
        Rect clip;       // for the layer itself
        Rect innerClip;  // for what is inside: narrower when the layer masks
        Point end;       // where its last edges are seen
    };

    enum class Kind {
        nothing,
        shadow,
        background,
        backdrop,
        contents,
        picture,  // kept pixels
        drawing,  // by the owner, in every frame
        border,
        groupStart,
        groupEnd
    };

    // All that makes a step look as it does.
    struct Look {
        Kind kind = Kind::nothing;
        std::uint64_t version = 0;  // of the layer or the pixels
        Transform toCanvas;
        bool isOnPixels = true;
        Rect rect;  // on the canvas when on pixels, else in the layer's bounds
        Rect area;  // what it paints, on the canvas
        bool isClipped = false;
        Rect clip;  // set if isClipped; always set for a backdrop, which reads nothing outside
        double alpha = 1;
        BlendMode mode = BlendMode::normal;

        Color color;
        CornerShape corners;
        double borderWidth = 0;
        double shadowRadius = 0;
        Size shadowOffset;
        double glassReach = 0;  // how far outside its area a backdrop reads the canvas, to blur it
        Rect part{0, 0, 1, 1};  // of the contents
        bool isResizing = false;
        Rect hidden;  // what will be painted over
        bool isMasked = false;
        size_t length = 0;  // of a group: from its first step to its last

        bool operator==(const Look&) const = default;
    };

    // Retains what it paints: a view's draw() may remove other layers or replace their images.
    struct Step : Look {
        Ref<Layer> layer;
        Ref<const Bitmap> pixels;
        double pixelScale = 1;
    };

    static Place everywhereIn(const Rect& clip);
    Place place(const Layer& layer, const Transform& toCanvas, const Place& around) const;
    void keepLineInside(Place& place, const Rect& exact, const Place& around) const;
    void add(Layer& layer, const Place& around);
    void addInside(Layer& layer, const Place& place);
    void addLook(Layer& layer, const Place& place);
    void addParts(Layer& layer, const Place& place, const CornerShape& corners);
    bool addWholePicture(Layer& layer, const Place& place);
    void addOldLook(Layer& layer, const Place& place);
    void addPixels(Layer& layer, const Place& place, const Bitmap& pixels, double scale, const Rect& fromCorner,
                   double alpha = 1);
    void addBorder(Layer& layer, const Place& place, const CornerShape& corners);
    void addContents(Layer& layer, const Place& place);
    void addDrawing(Layer& layer, const Place& place);
    Ref<Bitmap> drawAnew(Layer& layer, const Rect& area) const;
    void addBackdrop(Layer& layer, const Place& place, const CornerShape& corners);
    Color takeTintBefore(const Step& glass);
    void addBackground(Layer& layer, const Place& place, const CornerShape& corners);
    void addShadow(Layer& layer, const Place& place, const CornerShape& corners);
    double blurReach(double reach, const Place& place) const;  // on the canvas
    static Rect behindGlass(const Step& step);                 // what shines through
    static Path shadowPath(const Layer& layer);
    static bool isStill(const Layer& layer);
    static void forgetChanges(Layer& layer);
    Rect onCanvas(const Place& place, const Rect& rect) const;
    Rect touched(const Rect& area) const;
    Step* addStep(Kind kind, Layer& layer, const Place& place, const Rect& rect, const Rect& clip);
    Step* addStep(Kind kind, Layer& layer, const Place& place, const Rect& rect, const Rect& clip, const Rect& reached);

    // Steps that are painted as one image. Since the list runs from front to back, a group begins with its groupEnd
    // step, whose index beginGroup() returns for the other functions.
    size_t beginGroup();
    void endGroup(size_t groupEnd, double opacity, BlendMode mode);
    void endMask(size_t groupEnd, const Place& place, const CornerShape& corners);
    std::vector<Step*> things(size_t groupEnd);  // its steps; a group inside counts as one
    static bool areApart(const std::vector<Step*>& things);
    static bool cutCorners(const std::vector<Step*>& things, const Place& place, const CornerShape& corners);
    Step& paintTogether(size_t groupEnd);

    void addChange(std::vector<Rect>& changes, Rect area) const;
    void addGlassAbove(std::vector<Rect>& changes) const;

    void paint(const Step& step, Canvas& canvas) const;
    void drawBackdrop(const Step& step, Canvas& canvas) const;
    void drawShadow(const Step& step, Canvas& canvas) const;

    const Canvas& canvas_;
    const bool hasPixels_;  // the canvas neither turns nor stretches
    const Rect visible_;
    std::vector<Step> steps_;
    CoveredAreas covered_;  // by the steps so far
};

}  // namespace ui
