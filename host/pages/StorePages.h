#pragma once

#include <string>

#include "platform/controllers/ViewController.h"

namespace quellan {
struct FlowServices;
}

namespace host {

// The framework has no destinations for the pages of today's cards, of apps and of what a search finds besides
// podcasts. This makes them; there is none at any other address.
ui::Ref<ui::ViewController> makeStorePage(const std::string& address, const quellan::FlowServices& services);

}  // namespace host
