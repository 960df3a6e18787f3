#pragma once

#include "host/screens/SampleScreen.h"
#include "host/services/Connection.h"
#include "platform/base/Value.h"

namespace host {

// How to start the app and reach the page of the first image.
struct Visit {
    std::vector<SampleScreen::Act> way = {};  // performed after the start
    std::string address = {};                 // opened at the start, unless empty
    double delay = 0;                         // initial delay of the connection
    std::optional<velmora::LoadError::Kind> failure = {};
    ui::Ref<Connection> connection = ui::make<Connection>();  // steps may change its delay and failure
    ui::Value::Map library = {};                              // lists that replace the catalogue's
};

SampleScreen visit(std::string name, Visit visit, std::vector<SampleScreen::Step> steps = {});

SampleScreen::Act retrying(ui::Ref<Connection> connection);  // removes the failure, then taps "Retry"

extern const ui::Value::Map emptyLibrary;

SampleScreen inAllVariants(SampleScreen screen);  // also drawn with small and large texts, and from right to left

}  // namespace host
