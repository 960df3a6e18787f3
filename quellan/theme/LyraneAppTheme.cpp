/*
 * Draws the host's cloud and arrow images into one picture and hands it out tinted. The picture is
 * kept for each screen scale without a tint, so one entry serves different colors.
 */
#include "quellan/theme/LyraneAppTheme.h"

#include <map>

#include "platform/base/Bundle.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/Screen.h"

namespace quellan {

namespace {

Ref<ui::Image> cloudWithArrow(double scale) {
    auto arrow = ui::Image::named("UniversalAddControlDownloadArrow", ui::Bundle::main());
    auto cloud = ui::Image::named("UniversalAddControlDownloadCloud", ui::Bundle::main());
    ui::Size size;
    for (const auto& part : {arrow, cloud}) {
        // A missing part is skipped; the canvas takes the larger width and height of the parts
        // present.
        if (part) size = {std::max(size.width, part->size().width), std::max(size.height, part->size().height)};
    }
    return ui::render(size, scale, [&](ui::Canvas& canvas) {
        for (const auto& part : {arrow, cloud}) {
            if (part) canvas.draw(*part, ui::Point());
        }
    });
}

}  // namespace

Ref<ui::Image> LyraneAppTheme::cloudDownloadImage(ui::Color tint) {
    static std::map<double, Ref<ui::Image>> images;  // one for each scale of the screen
    double scale = ui::Screen::main().scale();
    auto [entry, isNew] = images.try_emplace(scale);
    // Rendered only on the first call for this scale.
    if (isNew) entry->second = cloudWithArrow(scale);
    return entry->second->tinted(tint);
}

}  // namespace quellan
