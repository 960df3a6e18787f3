#include "kit/presenters/ErrorPresenter.h"

#include "kit/base/LoadError.h"
#include "kit/base/LocalizedString.h"

namespace velmora {

ErrorPresenter::ErrorPresenter() { network_->setDelegate(this); }

ErrorPresenter::Cause ErrorPresenter::cause() const {
    if (!network_->isReachable()) {
        if (network_->isAirplaneModeOn()) return Cause::airplaneMode;
        if (!network_->isCellularDataAllowed()) return Cause::cellularData;
        return Cause::offline;
    }
    auto loadError = ui::as<LoadError>(error_);
    return loadError && loadError->kind() == LoadError::Kind::offline ? Cause::offline : Cause::other;
}

std::string ErrorPresenter::title() const {
    switch (cause()) {
        case Cause::airplaneMode:
            return localizedString("ERROR_AIRPLANE_MODE_TITLE");
        case Cause::cellularData:
            return localizedString("ERROR_CELLULAR_DATA_TITLE");
        case Cause::offline:
            return localizedString("ERROR_OFFLINE_TITLE");
        case Cause::other:
            return localizedString("ERROR_TITLE");
    }
    return {};
}

std::optional<std::string> ErrorPresenter::message() const {
    switch (cause()) {
        case Cause::airplaneMode:
            return localizedString("ERROR_AIRPLANE_MODE_MESSAGE");
        case Cause::cellularData:
            return localizedString("ERROR_CELLULAR_DATA_MESSAGE");
        case Cause::offline:
            return localizedString("ERROR_OFFLINE_MESSAGE");
        case Cause::other:
            return error_ ? error_->localizedText() : std::nullopt;
    }
    return {};
}

std::optional<ui::Url> ErrorPresenter::settingsURL() const {
    bool isSwitchedOff = cause() == Cause::airplaneMode || cause() == Cause::cellularData;
    return isSwitchedOff ? ui::Url::parse("settings:network") : std::nullopt;
}

void ErrorPresenter::update() {
    if (auto view = view_.lock()) view->reload();
}

void ErrorPresenter::networkDidChange(NetworkObserver& observer) {
    update();
    bool hasReturned = observer.isReachable() && !wasReachable_;
    wasReachable_ = observer.isReachable();
    auto view = view_.lock();
    if (hasReturned && view) view->internetDidBecomeReachable();
}

}  // namespace velmora
