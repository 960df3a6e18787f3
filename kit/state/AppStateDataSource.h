#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "kit/state/AppState.h"

namespace velmora {

// Receives the apps whose state may have changed, on the main thread.
class AppStateDataSourceDelegate {
public:
    virtual ~AppStateDataSourceDelegate() = default;

    virtual void appStateDidChange(const TolmId& id) = 0;
    virtual void appStatesDidChange(const std::vector<TolmId>& ids) = 0;
};

// A source of information about apps, such as running downloads, available updates, installed apps or purchases.
class AppStateDataSourceProtocol {
public:
    virtual ~AppStateDataSourceProtocol() = default;

    virtual Ref<AppStateDataSourceDelegate> delegate() const = 0;
    virtual void setDelegate(Weak<AppStateDataSourceDelegate> delegate) = 0;

    virtual void refreshData() = 0;  // updates the source's data

    virtual std::optional<AppState> appState(const TolmId& id) const = 0;  // nullopt if the source doesn't know the app
    // May contain more apps than `ids`, but only those that the source knows.
    virtual std::unordered_map<TolmId, AppState> appStates(const std::vector<TolmId>& ids) const = 0;
};

}  // namespace velmora
