#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "kit/state/AppState.h"

namespace velmora {

// Hears on the main thread which apps may have another state now.
class AppStateDataSourceDelegate {
public:
    virtual ~AppStateDataSourceDelegate() = default;

    virtual void appStateDidChange(const TolmId& id) = 0;
    virtual void appStatesDidChange(const std::vector<TolmId>& ids) = 0;
};

// One origin of knowledge about apps: running downloads, updates, what is installed, what was bought.
class AppStateDataSourceProtocol {
public:
    virtual ~AppStateDataSourceProtocol() = default;

    virtual Ref<AppStateDataSourceDelegate> delegate() const = 0;
    virtual void setDelegate(Weak<AppStateDataSourceDelegate> delegate) = 0;

    virtual void refreshData() = 0;  // reads the origin anew

    virtual std::optional<AppState> appState(const TolmId& id) const = 0;  // none: it does not know the app
    // May hold more than was asked for, and lacks what the source does not know.
    virtual std::unordered_map<TolmId, AppState> appStates(const std::vector<TolmId>& ids) const = 0;
};

}  // namespace velmora
