#pragma once

#include <string>

#include "platform/controllers/ViewController.h"

namespace quellan {
struct FlowServices;
}

namespace host {

// Creates the store's pages that have no FlowPage: "today/…", "app/…", and "found/…" with search results other than
// podcasts. Returns null for other addresses.
ui::Ref<ui::ViewController> makeStorePage(const std::string& address, const quellan::FlowServices& services);

}  // namespace host
