/*
 * Makes the artwork view, the label and the buttons of a podcast's header. They are neither added
 * as subviews nor connected to the tap handlers here, as that is left to the owner.
 */
#include "quellan/podcast/PodcastProductView.h"

#include "quellan/podcast/ContextActionButton.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

PodcastProductView::PodcastProductView()
    : artworkView_(ArtworkView::iconArtworkView()),
      titleLabel_(make<DynamicTypeLabel>()),
      providerButton_(make<DynamicTypeButton>(FontUseCase::productLockupSubtitle)),
      contextActionButton_(makeContextActionButton()) {
    providerButton_->setContentHorizontalAlignment(ui::HorizontalAlignment::left);
}

}  // namespace quellan
