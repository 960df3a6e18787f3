/*
 * Loads SVG files as drawings that can be rendered at any pixel size. readSvg() lets librsvg parse
 * the file, then reads the file a second time for the attributes of its root element, which carry
 * the insets and the template flag. The size found there is stored in the drawing before it is
 * returned, since pixels() divides by it.
 */
#include "platform/graphics/SvgDrawing.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <charconv>
#include <map>
#include <mutex>

#include "platform/base/Fatal.h"

namespace ui {

namespace {

using Attributes = std::map<std::string, std::string, std::less<>>;

Attributes rootAttributes(const std::string& file) {
    Attributes attributes;
    gchar* text = nullptr;
    gsize length = 0;
    if (!g_file_get_contents(file.c_str(), &text, &length, nullptr)) return attributes;
    GMarkupParser parser{};
    parser.start_element = [](GMarkupParseContext*, const gchar*, const gchar** names, const gchar** values,
                              gpointer result, GError**) {
        auto& attributes = *static_cast<Attributes*>(result);
        // Once attributes have been stored, those of later elements are ignored.
        if (attributes.empty()) {
            for (; *names; ++names, ++values) attributes.emplace(*names, *values);
        }
    };
    GMarkupParseContext* context = g_markup_parse_context_new(&parser, GMarkupParseFlags(0), &attributes, nullptr);
    // Errors aren't reported: the attributes collected until then are still used.
    g_markup_parse_context_parse(context, text, gssize(length), nullptr);
    g_markup_parse_context_free(context);
    g_free(text);
    return attributes;
}

// Reads up to four numbers separated by spaces, in the order top, left, bottom, right. A side
// without a readable number keeps its default, so "4 8" sets just top and left.
EdgeInsets insets(const Attributes& attributes, std::string_view name) {
    EdgeInsets result;
    auto found = attributes.find(name);
    if (found == attributes.end()) return result;
    const char *next = found->second.data(), *end = next + found->second.size();
    for (double* side : {&result.top, &result.left, &result.bottom, &result.right}) {
        while (next != end && *next == ' ') ++next;
        next = std::from_chars(next, end, *side).ptr;
    }
    return result;
}

class SvgDrawing : public Image::Drawing {
public:
    // Takes over the caller's reference to the handle, which the destructor releases.
    explicit SvgDrawing(RsvgHandle* handle) : handle_(handle) {}
    ~SvgDrawing() override { g_object_unref(handle_); }

    Ref<Bitmap> pixels(int width, int height) const override {
        auto result = make<Bitmap>(width, height);
        cairo_t* context = cairo_create(result->surface());
        // Maps the drawing's own size to the bitmap: a drawing of 24 × 24 is scaled by 2 for 48 ×
        // 48 pixels. The viewport below is therefore given in unscaled units.
        cairo_scale(context, width / size.width, height / size.height);
        RsvgRectangle viewport{0, 0, size.width, size.height};
        {
            std::lock_guard lock(mutex_);
            rsvg_handle_render_document(handle_, context, &viewport, nullptr);
        }
        cairo_destroy(context);
        return result;
    }

private:
    RsvgHandle* handle_;
    mutable std::mutex mutex_;  // protects handle_, which only one thread at a time can draw
};

}  // namespace

std::optional<SvgFile> readSvg(const std::filesystem::path& file, std::string_view name) {
    GError* error = nullptr;
    RsvgHandle* handle = rsvg_handle_new_from_file(file.c_str(), &error);
    if (!handle) {
        logFault("The image " + std::string(name) + " cannot be read: " + error->message);
        g_error_free(error);
        return {};
    }
    // From here on the drawing owns the handle, so the early return below releases it too.
    auto drawing = std::make_shared<SvgDrawing>(handle);
    if (!rsvg_handle_get_intrinsic_size_in_pixels(handle, &drawing->size.width, &drawing->size.height)) {
        logFault("The image " + std::string(name) + " has no size: add width and height to its root element");
        return {};
    }
    Attributes attributes = rootAttributes(file);
    drawing->name = name;
    drawing->capInsets = insets(attributes, "data-cap-insets");
    drawing->alignmentInsets = insets(attributes, "data-alignment-insets");
    auto isTemplate = attributes.find("data-template");
    return SvgFile{drawing, isTemplate != attributes.end() && isTemplate->second == "true"};
}

}  // namespace ui
