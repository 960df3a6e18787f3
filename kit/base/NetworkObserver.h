#pragma once

#include "kit/base/Object.h"
#include "platform/base/Observable.h"

namespace velmora {

class NetworkObserver;

class NetworkObserverDelegate {
public:
    virtual ~NetworkObserverDelegate() = default;

    virtual void networkDidChange(NetworkObserver& observer) = 0;
};

// Notifies its delegate each time the host reports the state of the network.
class NetworkObserver : public ui::Object {
public:
    NetworkObserver();

    Ref<NetworkObserverDelegate> delegate() const { return delegate_.lock(); }
    void setDelegate(Weak<NetworkObserverDelegate> delegate) { delegate_ = std::move(delegate); }

    // The state of the network. Call these from any thread; delegates are notified on the main thread.
    static bool isReachable();
    static bool isAirplaneModeOn();
    static bool isCellularDataAllowed();
    static void report(bool isReachable, bool isAirplaneModeOn, bool isCellularDataAllowed);

private:
    Weak<NetworkObserverDelegate> delegate_;
    ui::Subscription changes_;
};

}  // namespace velmora
