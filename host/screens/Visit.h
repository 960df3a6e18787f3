#pragma once

#include "host/screens/SampleScreen.h"
#include "host/services/Connection.h"
#include "platform/base/Value.h"

namespace host {

// Somebody who starts the app and goes their way, to the place where the first picture is taken.
struct Visit {
    std::vector<SampleScreen::Act> way = {};
    std::string address = {};  // that the app is opened with
    double delay = 0;          // of the connection, as it is in the beginning
    std::optional<velmora::LoadError::Kind> failure = {};
    ui::Ref<Connection> connection = ui::make<Connection>();  // steps may disturb it
    ui::Value::Map library = {};                              // lists in place of the catalogue's
};

SampleScreen visit(std::string name, Visit visit, std::vector<SampleScreen::Step> steps = {});

SampleScreen::Act retrying(ui::Ref<Connection> connection);  // repairs it, then taps "Retry"

extern const ui::Value::Map emptyLibrary;

SampleScreen inAllWays(SampleScreen screen);  // small and large texts, and from right to left

}  // namespace host
