#pragma once

#include <optional>
#include <string>

#include "kit/presenters/StatePresenter.h"
#include "kit/state/PodcastState.h"

namespace velmora {

struct Lockup;

class LockupLibraryStatusPresenterView {
public:
    virtual ~LockupLibraryStatusPresenterView() = default;

    virtual void setInLibrary(const std::optional<std::string>& text) = 0;  // nullopt: not subscribed
};

// Presents whether the user has subscribed to the podcast of a lockup.
class LockupLibraryStatusPresenter : public StatePresenter<PodcastState, LockupLibraryStatusPresenterView> {
public:
    LockupLibraryStatusPresenter(const Lockup& lockup, const Ref<PodcastStateController>& podcastStates);

    // The current text for a lockup. Does not observe changes.
    static std::optional<std::string> libraryStatusTitle(const Lockup& lockup,
                                                         const Ref<PodcastStateController>& podcastStates);

protected:
    void show(LockupLibraryStatusPresenterView& view, const PodcastState& state) override;
};

}  // namespace velmora
