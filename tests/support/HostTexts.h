#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>

#include "platform/base/Bundle.h"

namespace ui {

// Gives the host a texts.json with this content, as long as the object exists.
class HostTexts {
public:
    explicit HostTexts(std::string_view json) {
        std::filesystem::create_directories(folder_);
        std::ofstream(folder_ / "texts.json") << json;
        Bundle::setMain(folder_);
        std::filesystem::remove_all(folder_);
    }
    ~HostTexts() { Bundle::setMain(Bundle::sharedFolder() / "host/resources"); }
    HostTexts(const HostTexts&) = delete;
    HostTexts& operator=(const HostTexts&) = delete;

private:
    const std::filesystem::path folder_ =
        std::filesystem::path(testing::TempDir()) / ("host-texts-" + std::to_string(getpid()));
};

}  // namespace ui
