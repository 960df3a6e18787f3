#pragma once

#include <string>
#include <variant>

#include "kit/state/StateMachine.h"

namespace velmora {

// What the device and the account know of an app.
struct AppState {
    enum class Request { purchase = 0, update, redownload };

    struct Waiting {  // for the store's answer
        Request request = Request::purchase;
        bool operator==(const Waiting&) const = default;
    };
    struct Updatable {
        std::string buyParams;
        bool operator==(const Updatable&) const = default;
    };
    struct Purchased {  // but not installed
        std::string redownloadParams;
        bool operator==(const Purchased&) const = default;
    };
    struct Downloading {
        double progress = 0;  // up to 1
        bool operator==(const Downloading&) const = default;
    };
    struct Openable {
        bool flag = false;
        bool operator==(const Openable&) const = default;
    };
    struct Unknown {  // it can be acquired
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
