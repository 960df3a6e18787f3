#pragma once

#include "platform/graphics/Canvas.h"

using cairo_t = struct _cairo;

namespace ui {

// Shared by the source files of Canvas. Contexts use pixels of the target bitmap as coordinates, also inside groups,
// whose surfaces have a matching device offset.
struct Canvas::State {
    struct GraphicsState {  // saved by save(), together with the clip
        Transform toPixels;
        Color fill = Color::black();
        Color stroke = Color::black();
        double lineWidth = 1;
        bool roundCaps = false;
        BlendMode blendMode = BlendMode::normal;
        double alpha = 1;
    };

    struct Level {  // the target bitmap or an open group
        Ref<Bitmap> bitmap;
        cairo_t* context;
        int x, y;                 // position of the bitmap in the target; both are multiples of 4
        size_t statesBefore = 0;  // number of `states` when the group began
    };

    struct Blocks {  // an area in blocks of 4 × 4 pixels
        int left, top, right, bottom;

        int width() const { return right - left; }
        int height() const { return bottom - top; }
    };

    double scale;
    std::vector<Level> levels;          // the target bitmap, then the open groups
    std::vector<GraphicsState> states;  // the saved states, then the current one
    bool hasDrawn = false;

    cairo_t* context() const { return levels.back().context; }
    const GraphicsState& current() const { return states.back(); }
    GraphicsState& current() { return states.back(); }

    bool isUpright() const { return current().toPixels.b == 0 && current().toPixels.c == 0; }
    bool isUniform() const {  // neither rotated nor flipped, and scaled equally in both directions
        const Transform& map = current().toPixels;
        return isUpright() && map.a > 0 && std::abs(map.a - map.d) < 1e-6 * map.a;
    }
    double pixelsPerPoint() const;           // under the current transform
    Rect visiblePixels() const;              // the bounds of the clip
    Rect pixelRect(const Rect& rect) const;  // in pixels: rounded, or the bounding box if the transform rotates

    // trace() and traceRect() set the current path and return false if there is nothing to draw.
    bool trace(const Path& path);
    bool traceRect(const Rect& rect);  // rounded to whole pixels unless the transform rotates
    void setOperator();
    void setColor(const Color& color);
    void fillTraced();  // fills the current path with the current source and alpha
    void fillShape(const Rect& rect, const CornerShape& corners);

    void setSource(const Bitmap& bitmap, double x, double y);  // x and y: the position of the bitmap's first pixel
    void setScaledSource(const Bitmap& bitmap, const Transform& map);  // map: from its pixels to the target's
    Ref<Bitmap> blocksBelow(const Blocks& area) const;  // everything painted in the area, one pixel per block
    void paint(const Color& color, const Rect& pixels);
    void paint(const Bitmap& bitmap, double x, double y, const Rect& pixels);  // only the part inside `pixels`
};

bool hasInverse(const Transform& map);  // if not, don't pass it to Cairo, which would stop drawing for good

double wholePixel(double position);  // rounds to the nearest pixel, and halves up, in spite of rounding errors
int pixelNumber(double position);    // wholePixel() limited to valid coordinates; 0 for NaN

}  // namespace ui
