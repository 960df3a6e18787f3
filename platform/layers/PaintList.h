#pragma once

#include <vector>

#include "platform/layers/Layer.h"

namespace ui {

// What a tree of layers comes down to: the single things that can be seen, from front to back. What is out of sight or
// lies under something opaque is left out.
class PaintList {
public:
    explicit PaintList(const Canvas& canvas) : PaintList(canvas, canvas.visibleRect()) {}
    PaintList(const Canvas& canvas, const Rect& visible);

    void add(Layer& layer);         // where its frame lies
    void addUpright(Layer& layer);  // alone, in coordinates of its bounds

    Rect area() const;                 // of all there is to see
    void paint(Canvas& canvas) const;  // one with the same coordinates

private:
    static constexpr double textOverhang = 40;  // letters may reach beyond the frame of their label

    // Where a layer lies on the canvas: on whole pixels, unless something turns, mirrors or scales it.
    struct Place {
        Transform toCanvas;  // from its bounds
        bool isOnPixels = false;
        Rect bounds;     // as shown
        Rect area;       // the bounds on the canvas
        Rect clip;       // for the layer itself
        Rect innerClip;  // for what is inside: narrower when the layer masks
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

    struct Step {
        Kind kind = Kind::nothing;
        Layer* layer = nullptr;
        Transform toCanvas;
        bool isOnPixels = true;
        Rect rect;  // on the canvas when on pixels, else in the layer's bounds
        Rect area;  // what it paints, on the canvas
        Rect clip;
        bool isClipped = false;
        double alpha = 1;
        BlendMode mode = BlendMode::normal;

        Color color;
        CornerShape corners;
        Rect part{0, 0, 1, 1};  // of the contents
        bool isResizing = false;
        const Bitmap* pixels = nullptr;
        Rect hidden;       // what will be painted over
        size_t start = 0;  // of the group that ends here
        bool isMasked = false;
    };

    // Things that act as one picture.
    struct Group {
        size_t end;  // the step that ends it, which stands first here
        size_t firstCovered, firstCoveredAround;
    };

    Place place(const Layer& layer, const Transform& toCanvas, const Rect& clip) const;
    void add(Layer& layer, const Place& around);
    void addInside(Layer& layer, const Place& place);
    void addLook(Layer& layer, const Place& place);
    void addParts(Layer& layer, const Place& place, const CornerShape& corners);
    bool addWholePicture(Layer& layer, const Place& place);
    void addOldLook(Layer& layer, const Place& place);
    void addPixels(Layer& layer, const Place& place, const Bitmap& pixels, const Rect& fromCorner, double alpha = 1);
    void addBorder(Layer& layer, const Place& place, const CornerShape& corners);
    void addContents(Layer& layer, const Place& place);
    void addDrawing(Layer& layer, const Place& place);
    void addBackdrop(Layer& layer, const Place& place, const CornerShape& corners);
    void addBackground(Layer& layer, const Place& place, const CornerShape& corners);
    void addShadow(Layer& layer, const Place& place, const CornerShape& corners);
    static bool isStill(const Layer& layer);
    static void forgetChanges(Layer& layer);
    Step* addStep(Kind kind, Layer& layer, const Place& place, const Rect& rect, const Rect& clip, double overhang = 0);

    Group beginGroup();
    void endGroup(const Group& group, double opacity, BlendMode mode);
    void endMask(const Group& group, const Place& place, const CornerShape& corners);
    std::vector<Step*> things(const Group& group);  // a group inside counts as one
    static bool areApart(const std::vector<Step*>& things);
    static bool cutCorners(const std::vector<Step*>& things, const Place& place, const CornerShape& corners);
    Step& paintTogether(const Group& group);

    // Areas that something opaque hides. Those found inside a group hold for that group alone, until it ends.
    void cover(const Rect& area);
    void uncover(const Rect& area);
    Rect uncovered(const Rect& area) const;  // what a rectangle can tell of the rest; empty when all is hidden

    void paint(const Step& step, Canvas& canvas) const;
    void drawShadow(const Step& step, Canvas& canvas) const;

    const Canvas& canvas_;
    const bool hasPixels_;  // the canvas neither turns nor stretches
    const Rect visible_;
    std::vector<Step> steps_;
    std::vector<Rect> covered_;
    size_t firstCovered_ = 0;  // of the present group
};

}  // namespace ui
