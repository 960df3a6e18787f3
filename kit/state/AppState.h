#pragma once

#include <string>
#include <variant>

#include "kit/state/StateMachine.h"

namespace velmora {

// The state of an app on this device and for the user's account.
struct AppState {
    enum class Request { purchase = 0, update, redownload };

    struct Waiting {  // the store has not responded to the request yet
        Request request = Request::purchase;
        bool operator==(const Waiting&) const = default;
    };
    struct Updatable {
        std::string buyParams;
        bool operator==(const Updatable&) const = default;
    };
    struct Purchased {  // bought but not installed
        std::string redownloadParams;
        bool operator==(const Purchased&) const = default;
    };
    struct Downloading {
        double progress = 0;  // from 0 to 1
        bool operator==(const Downloading&) const = default;
    };
    struct Openable {
        bool flag = false;
        bool operator==(const Openable&) const = default;
    };
    struct Unknown {  // the app can be bought
        bool operator==(const Unknown&) const = default;
    };
    struct LaunchProhibited {
        bool operator==(const LaunchProhibited&) const = default;
    };

    bool isBuyable() const;
    bool isLocalApplication() const;
    bool hasBeenPurchased() const;

    std::variant<Unknown, Waiting, Updatable, Purchased, Downloading, Openable, LaunchProhibited> value;

    bool operator==(const AppState&) const = default;
};

using AppStateMachine = StateMachine<AppState>;

}  // namespace velmora
