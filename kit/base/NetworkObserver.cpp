/*
 * Keeps one network state for the whole process in three atomics and announces each report through
 * the main notification center. Each observer subscribes when it is constructed and passes the
 * notification on to its delegate, if that still exists.
 */
#include "kit/base/NetworkObserver.h"

#include <atomic>

#include "platform/base/NotificationCenter.h"

namespace velmora {

namespace {

constexpr const char* changeNotification = "NetworkDidChange";

std::atomic<bool> reachable = true, airplaneModeOn = false, cellularDataAllowed = true;

}  // namespace

NetworkObserver::NetworkObserver()
    : changes_(ui::NotificationCenter::main().observe(changeNotification, [this](const ui::Notification&) {
          if (auto delegate = delegate_.lock()) delegate->networkDidChange(*this);
      })) {}

bool NetworkObserver::isReachable() { return reachable; }
bool NetworkObserver::isAirplaneModeOn() { return airplaneModeOn; }
bool NetworkObserver::isCellularDataAllowed() { return cellularDataAllowed; }

void NetworkObserver::report(bool isReachable, bool isAirplaneModeOn, bool isCellularDataAllowed) {
    // Store the flags before posting, so that a delegate that queries them finds the values of
    // this report or newer ones.
    reachable = isReachable;
    airplaneModeOn = isAirplaneModeOn;
    cellularDataAllowed = isCellularDataAllowed;
    ui::NotificationCenter::main().post(changeNotification);
}

}  // namespace velmora
