/*
 * Shows an episode's description in a row and measures such a row without creating it. heightFor
 * and apply must use the same margins, here those of episodeRowMargins, or the text would not fit
 * the measured height.
 */
#include "quellan/podcast/EpisodeDescriptionTableViewCell.h"

#include <cmath>

#include "platform/text/TextMeasure.h"
#include "quellan/podcast/EpisodeRowMargins.h"

namespace quellan {

constinit const ui::CellClass EpisodeDescriptionTableViewCell::cellClass{"EpisodeDescriptionTableViewCell",
                                                                         ui::makeCell<EpisodeDescriptionTableViewCell>};

double EpisodeDescriptionTableViewCell::heightFor(const ui::AttributedString& description, double width,
                                                  const PageTraitEnvironment& page) {
    // With a width of 320 and side margins of 16, the text is measured at 288. The sum is rounded
    // up so that a fraction of a point can't cut off the last line.
    ui::EdgeInsets margins = episodeRowMargins(page);
    double text = ui::textSize(description, width - margins.left - margins.right).height;
    return std::ceil(margins.top + text + margins.bottom + containerSeparatorHeight);
}

EpisodeDescriptionTableViewCell::EpisodeDescriptionTableViewCell() : ContainerCell(make<DescriptionView>()) {
    // Link taps in the embedded view arrive at shouldOpenLink through the delegate.
    embeddedView().setDelegate(this);
}

void EpisodeDescriptionTableViewCell::apply(const ui::AttributedString& description, const PageTraitEnvironment& page) {
    setProvidedMargins(episodeRowMargins(page));
    embeddedView().setAttributedText(description);
}

// Calls a copy, so the handler may be replaced during the call. Without a handler the result is
// false.
bool EpisodeDescriptionTableViewCell::shouldOpenLink(ui::TextView&, const std::string& url) {
    auto handler = interactionHander_;
    return handler && handler(url);
}

}  // namespace quellan
