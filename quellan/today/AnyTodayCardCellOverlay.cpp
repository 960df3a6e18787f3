/*
 * Maps each known kind of overlay model to a function that creates the matching view.
 */
#include "quellan/today/AnyTodayCardCellOverlay.h"

#include "quellan/today/TodayCardLockupListOverlayView.h"
#include "quellan/today/TodayCardLockupOverlayView.h"
#include "quellan/today/TodayCardParagraphOverlayView.h"

namespace quellan {

// Returns the base type, so that each instantiation has the signature of OverlayViewType and can
// be passed on as a plain function pointer.
template <class Overlay>
static Ref<AnyTodayCardCellOverlay> makeOverlay() {
    return make<Overlay>();
}

OverlayViewType overlayViewType(TodayCardOverlay::Kind kind) {
    switch (kind) {
        case TodayCardOverlay::Kind::lockup:
            return makeOverlay<TodayCardLockupOverlayView>;
        case TodayCardOverlay::Kind::lockupList:
            return makeOverlay<TodayCardLockupListOverlayView>;
        case TodayCardOverlay::Kind::paragraph:
            return makeOverlay<TodayCardParagraphOverlayView>;
        default:
            return nullptr;
    }
}

}  // namespace quellan
