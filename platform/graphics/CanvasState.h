#pragma once

#include "platform/graphics/Canvas.h"

using cairo_t = struct _cairo;

namespace ui {

// What the parts of Canvas share. Everything is worked out in pixels of the target, also inside groups: the surface of
// a group knows where it stands.
struct Canvas::State {
    struct Paint {  // what save keeps
        Transform toPixels;
        Color fill = Color::black();
        Color stroke = Color::black();
        double lineWidth = 1;
        bool roundCaps = false;
        BlendMode blendMode = BlendMode::normal;
        double alpha = 1;
    };

    struct Level {  // the target itself, then the open groups
        Ref<Bitmap> bitmap;
        cairo_t* context;
        int x, y;                // where its first pixel stands, a multiple of 4
        size_t paintsBelow = 0;  // how many paints there were when the group began
    };

    struct Blocks {  // an area counted in blocks of 4 × 4 pixels
        int left, top, right, bottom;

        int width() const { return right - left; }
        int height() const { return bottom - top; }
    };

    double scale;
    std::vector<Level> levels;
    std::vector<Paint> paints;
    bool hasDrawn = false;

    cairo_t* context() const { return levels.back().context; }
    const Paint& present() const { return paints.back(); }
    Paint& present() { return paints.back(); }

    bool isUpright() const { return present().toPixels.b == 0 && present().toPixels.c == 0; }
    bool isEven() const {  // neither turned nor mirrored, and stretched equally both ways
        const Transform& map = present().toPixels;
        return isUpright() && map.a > 0 && std::abs(map.a - map.d) < 1e-6 * map.a;
    }
    double pixelsPerPoint() const;           // under the present transform
    Rect visiblePixels() const;              // the bounds of the clip
    Rect pixelRect(const Rect& rect) const;  // on whole pixels if it stands upright, else the box around it

    // These set the current path and return false if there is nothing to draw.
    bool trace(const Path& path);
    bool traceRect(const Rect& rect);  // aligned to whole pixels unless it is rotated
    void setOperator();
    void setColor(const Color& color);
    void fillTraced();  // fills the current path with the current source and alpha
    void fillShape(const Rect& rect, const CornerShape& corners);

    void setSource(const Bitmap& picture, double x, double y);          // x and y: the position of its top left pixel
    void setScaledSource(const Bitmap& picture, const Transform& map);  // maps its pixels to those of the target
    Ref<Bitmap> blocksBelow(const Blocks& area) const;
    void paint(const Color& color, const Rect& pixels);
    void paint(const Bitmap& picture, double x, double y, const Rect& pixels);  // only the part inside `pixels`
};

bool hasInverse(const Transform& map);  // Cairo stops drawing for good when it is given a map without one

double wholePixel(double position);  // the nearest; halves go up, nearly exact ones too
int pixelNumber(double position);

}  // namespace ui
