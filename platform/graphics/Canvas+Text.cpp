#include <cairo.h>

#include "platform/graphics/CanvasState.h"

namespace ui {

FontFace::FontFace(cairo_scaled_font_t* font) : font_(cairo_scaled_font_reference(font)) {}

FontFace::~FontFace() { cairo_scaled_font_destroy(font_); }

void Canvas::draw(const GlyphRun& run, Point baselineStart) {
    if (!run.face || run.glyphs.empty()) return;
    Transform map = Transform::scale(1 / run.faceScale, 1 / run.faceScale).then(toPixels());  // from the face's pixels
    Point start = toPixels().apply(baselineStart);
    if (!hasInverse(map) || !std::isfinite(start.x) || !std::isfinite(start.y)) return;

    cairo_t* context = state_->context();
    bool isAsShaped = std::abs(map.a - 1) < 1e-6 && std::abs(map.d - 1) < 1e-6 && map.b == 0 && map.c == 0;
    start = {wholePixel(start.x), wholePixel(start.y)};  // Cairo would, but halves one way in groups, another outside
    cairo_save(context);
    if (!isAsShaped) {
        cairo_matrix_t matrix;
        cairo_matrix_init(&matrix, map.a, map.b, map.c, map.d, start.x, start.y);
        cairo_set_matrix(context, &matrix);
        start = {};
    }
    static thread_local std::vector<cairo_glyph_t> glyphs;
    glyphs.clear();
    for (GlyphRun::Glyph glyph : run.glyphs) {
        glyphs.push_back({glyph.index, start.x + glyph.x * run.faceScale, start.y});
    }
    cairo_set_scaled_font(context, run.face->font());
    state_->setColor(run.color);
    cairo_show_glyphs(context, glyphs.data(), int(glyphs.size()));
    cairo_restore(context);
}

}  // namespace ui
