#include "quellan/theme/FontUseCase.h"

#include "platform/base/Cases.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/views/View.h"
#include "quellan/theme/AccessibilitySizing.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

// Pages take their fonts and their tint when they are made, so both stand before the first of them. Every program that
// shows a text links this file, and with it this object.
const struct Appearance {
    Appearance() {
        ui::ContentSizePreference::shared().setCap(cappedPreferredContentSizeCategory);
        ui::View::setDefaultTintColor(Theme::appTintColor);
    }
} appearance;

}  // namespace

ui::Font ScaledFont::font(const ui::TraitCollection& traits) const {
    return std::visit(
        ui::Cases{[&](const PreferredFont& font) { return ui::Font::preferred(font.style, traits, font.traits); },
                  [&](const PreferredFontDerivative& font) {
                      return ui::Font::system(ui::Font::preferred(font.style, traits).pointSize, font.weight);
                  },
                  [&](const SystemFont& font) {
                      auto category = traits.contentSizeCategory;
                      if (category == ui::ContentSizeCategory::unspecified) {
                          category = ui::ContentSizePreference::shared().category();
                      }
                      return ui::Font::system(font.pointSize(category), font.weight);
                  }},
        value);
}

}  // namespace quellan
