#include "quellan/theme/FontUseCase.h"

#include "platform/base/Cases.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/theme/AccessibilitySizing.h"

namespace quellan {

namespace {

// Caps the text size at program start, since views take their fonts when they are created. The object is in this file
// because every program that shows text links it.
const struct TextSizeCap {
    TextSizeCap() { ui::ContentSizePreference::shared().setCap(cappedPreferredContentSizeCategory); }
} textSizeCap;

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
