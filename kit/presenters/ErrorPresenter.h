#pragma once

#include <optional>
#include <string>

#include "kit/base/NetworkObserver.h"
#include "platform/base/Error.h"
#include "platform/base/Url.h"

namespace velmora {

class ErrorPresenterView {
public:
    virtual ~ErrorPresenterView() = default;

    virtual void reload() = 0;                      // title, message or settingsURL may have changed
    virtual void internetDidBecomeReachable() = 0;  // the view can retry the load
};

// Explains why something could not be loaded and what the user can do about it. The texts depend on the error and on
// the current state of the network.
class ErrorPresenter : public ui::Object, public virtual NetworkObserverDelegate {
public:
    ErrorPresenter();

    void setView(Weak<ErrorPresenterView> view) { view_ = std::move(view); }

    const Ref<ui::Error>& error() const { return error_; }
    void setError(Ref<ui::Error> error) { error_ = std::move(error); }  // call update() to show it

    std::string title() const;
    std::optional<std::string> message() const;
    std::optional<ui::Url> settingsURL() const;  // the settings page to switch the network on, if it is off

    void update();
    void networkDidChange(NetworkObserver& observer) override;

private:
    struct Cause;
    const Cause& cause() const;

    const Ref<NetworkObserver> network_ = make<NetworkObserver>();
    bool wasReachable_ = network_->isReachable();
    Weak<ErrorPresenterView> view_;
    Ref<ui::Error> error_;
};

}  // namespace velmora
