#include "kit/state/AppStateRule.h"

namespace velmora {

namespace {

// Until the store responds, the sources still report the state before the request. Without this rule, the offer button
// would flicker back from its spinner to the price.
class KeepsWaiting : public AppStateRule {
public:
    bool allows(const AppState& from, const AppState& to) const override {
        auto waiting = std::get_if<AppState::Waiting>(&from.value);
        if (!waiting) return true;
        switch (waiting->request) {
            case AppState::Request::purchase:
                return !std::holds_alternative<AppState::Unknown>(to.value);
            case AppState::Request::update:
                return !std::holds_alternative<AppState::Updatable>(to.value);
            case AppState::Request::redownload:
                return !std::holds_alternative<AppState::Purchased>(to.value);
        }
        return true;
    }
};

}  // namespace

AppTransitionRules defaultAppTransitionRules() { return {{"keepsWaiting", make<KeepsWaiting>()}}; }

}  // namespace velmora
