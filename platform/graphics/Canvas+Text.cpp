/*
 * Draws runs of glyphs and gives fonts their companions. FontFace attaches a companion to a scaled
 * font as user data; Canvas::draw() then picks the companion or the font itself, computes the
 * glyph positions and hands them to Cairo in one call. When Cairo needs the image of a companion
 * glyph, it calls drawShifted(), which fills the outline of the original glyph.
 */
#include <cairo-ft.h>

#include "platform/graphics/CanvasState.h"

namespace ui {

namespace {

// Cairo draws each glyph at a whole pixel. On coarse screens, this can close the gaps between words of small text, so
// glyphs come from a companion font there: its glyph n × shifts + s is glyph n, moved right by s / shifts pixels.
constexpr int shifts = 4;
// Only the addresses of these count: Cairo finds the user data by them.
const cairo_user_data_key_t companionKey{}, originKey{};

cairo_status_t drawShifted(cairo_scaled_font_t* font, unsigned long glyph, cairo_t* context, cairo_text_extents_t*) {
    void* origin = cairo_font_face_get_user_data(cairo_scaled_font_get_font_face(font), &originKey);
    // Undoes companionGlyph(): 151 is glyph 37, moved right by 3 / 4 pixel.
    cairo_glyph_t shifted{glyph / shifts, double(glyph % shifts) / shifts, 0};
    // The original font already has its size in pixels, so the scale that Cairo sets up for user
    // fonts must not apply as well.
    cairo_identity_matrix(context);
    cairo_set_scaled_font(context, static_cast<cairo_scaled_font_t*>(origin));
    cairo_glyph_path(context, &shifted, 1);
    cairo_fill(context);
    return CAIRO_STATUS_SUCCESS;
}

cairo_scaled_font_t* makeCompanion(cairo_scaled_font_t* origin) {
    cairo_font_face_t* face = cairo_user_font_face_create();
    cairo_user_font_face_set_render_glyph_func(face, drawShifted);
    // Takes no reference: the original font owns its companion, and a reference back would keep
    // both alive forever.
    cairo_font_face_set_user_data(face, &originKey, origin, nullptr);
    cairo_matrix_t size, identity;
    cairo_scaled_font_get_font_matrix(origin, &size);
    cairo_matrix_init_identity(&identity);
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_scaled_font_get_font_options(origin, options);
    cairo_scaled_font_t* companion = cairo_scaled_font_create(face, &size, &identity, options);
    cairo_font_options_destroy(options);
    cairo_font_face_destroy(face);
    return companion;
}

// False for bitmap and color fonts, such as emoji: drawShifted() can't draw these.
bool hasOutlines(cairo_scaled_font_t* font) {
    if (cairo_scaled_font_get_type(font) != CAIRO_FONT_TYPE_FT) return false;
    FT_Face file = cairo_ft_scaled_font_lock_face(font);
    bool has = file && FT_IS_SCALABLE(file) && !FT_HAS_COLOR(file);
    cairo_ft_scaled_font_unlock_face(font);
    return has;
}

cairo_scaled_font_t* companionOf(const FontFace& face) {
    return static_cast<cairo_scaled_font_t*>(cairo_scaled_font_get_user_data(face.font(), &companionKey));
}

cairo_glyph_t companionGlyph(unsigned long glyph, double x) {
    // At x = 10.8, glyph 37 has position 43, so it becomes glyph 37 × 4 + 3 = 151 at pixel 10.
    // Because of floor(), the shift is from 0 to 3 for negative x, too: -0.3 gives pixel -1 and
    // shift 3.
    double position = std::round(x * shifts), pixel = std::floor(position / shifts);
    return {glyph * shifts + (unsigned long)(position - pixel * shifts), pixel, 0};
}

}  // namespace

FontFace::FontFace(cairo_scaled_font_t* font) : font_(cairo_scaled_font_reference(font)) {
    // Faces of the same scaled font share one companion, which is released together with the
    // font's user data.
    if (companionOf(*this) || !hasOutlines(font)) return;
    cairo_scaled_font_set_user_data(font, &companionKey, makeCompanion(font), [](void* companion) {
        cairo_scaled_font_destroy(static_cast<cairo_scaled_font_t*>(companion));
    });
}

FontFace::~FontFace() { cairo_scaled_font_destroy(font_); }

void Canvas::draw(const GlyphRun& run, Point baselineStart) {
    if (!run.face || run.glyphs.empty()) return;
    Transform map = Transform::scale(1 / run.faceScale, 1 / run.faceScale).then(toPixels());  // from pixels of the face
    Point start = toPixels().apply(baselineStart);
    if (!hasInverse(map) || !std::isfinite(start.x) || !std::isfinite(start.y)) return;

    cairo_t* context = state_->context();
    bool isAsShaped = std::abs(map.a - 1) < 1e-6 && std::abs(map.d - 1) < 1e-6 && map.b == 0 && map.c == 0;
    start = {wholePixel(start.x), wholePixel(start.y)};  // Cairo rounds 0.5 differently in groups
    cairo_save(context);
    // Cairo's matrix takes over the scale and the start, so the glyphs keep their positions in
    // pixels of the face.
    if (!isAsShaped) {
        cairo_matrix_t matrix;
        cairo_matrix_init(&matrix, map.a, map.b, map.c, map.d, start.x, start.y);
        cairo_set_matrix(context, &matrix);
        start = {};
    }
    // The shifts are fractions of a target pixel, so companions serve only text that isn't scaled
    // or rotated.
    cairo_scaled_font_t* companion = isAsShaped && run.faceScale < 2 ? companionOf(*run.face) : nullptr;
    static thread_local std::vector<cairo_glyph_t> glyphs;
    glyphs.clear();
    for (GlyphRun::Glyph glyph : run.glyphs) {
        double x = glyph.x * run.faceScale;
        cairo_glyph_t shown = companion ? companionGlyph(glyph.index, x) : cairo_glyph_t{glyph.index, x, 0};
        glyphs.push_back({shown.index, start.x + shown.x, start.y});
    }
    cairo_set_scaled_font(context, companion ? companion : run.face->font());
    state_->setColor(run.color);
    cairo_show_glyphs(context, glyphs.data(), int(glyphs.size()));
    cairo_restore(context);
}

}  // namespace ui
