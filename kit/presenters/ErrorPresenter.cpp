/*
 * Chooses one cause from the stored error and the current network state, and takes the title,
 * message and settings link from it, so that the three agree. Nothing is cached: each getter asks
 * again, and a network change makes the view reload them.
 */
#include "kit/presenters/ErrorPresenter.h"

#include "kit/base/LoadError.h"
#include "kit/base/LocalizedString.h"

namespace velmora {

struct ErrorPresenter::Cause {
    const char* title;
    const char* message;  // null: the error's own text is used, if any
    bool isSwitchedOff;   // whether the user has disabled the network in the settings
};

ErrorPresenter::ErrorPresenter() { network_->setDelegate(this); }

const ErrorPresenter::Cause& ErrorPresenter::cause() const {
    static constexpr Cause airplaneMode = {"ERROR_AIRPLANE_MODE_TITLE", "ERROR_AIRPLANE_MODE_MESSAGE", true};
    static constexpr Cause cellularData = {"ERROR_CELLULAR_DATA_TITLE", "ERROR_CELLULAR_DATA_MESSAGE", true};
    static constexpr Cause offline = {"ERROR_OFFLINE_TITLE", "ERROR_OFFLINE_MESSAGE", false};
    static constexpr Cause other = {"ERROR_TITLE", nullptr, false};

    // With a working network the error decides, so a load that failed offline is still explained
    // as offline after the connection returns.
    if (network_->isReachable()) {
        auto loadError = ui::as<LoadError>(error_);
        return loadError && loadError->kind() == LoadError::Kind::offline ? offline : other;
    }
    // Airplane mode is tested first and wins if cellular data is disallowed too.
    if (network_->isAirplaneModeOn()) return airplaneMode;
    return network_->isCellularDataAllowed() ? offline : cellularData;
}

std::string ErrorPresenter::title() const { return localizedString(cause().title); }

std::optional<std::string> ErrorPresenter::message() const {
    if (const char* message = cause().message) return localizedString(message);
    return error_ ? error_->localizedText() : std::nullopt;
}

std::optional<ui::Url> ErrorPresenter::settingsURL() const {
    return cause().isSwitchedOff ? ui::Url::parse("settings:network") : std::nullopt;
}

void ErrorPresenter::update() {
    if (auto view = view_.lock()) view->reload();
}

void ErrorPresenter::networkDidChange(NetworkObserver& observer) {
    update();
    // Compares with the old value before it is overwritten. Only a change from unreachable to
    // reachable counts, so a switch between two working networks does not prompt a retry.
    bool hasReturned = observer.isReachable() && !wasReachable_;
    wasReachable_ = observer.isReachable();
    auto view = view_.lock();
    if (hasReturned && view) view->internetDidBecomeReachable();
}

}  // namespace velmora
