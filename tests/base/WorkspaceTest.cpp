#include "platform/base/Workspace.h"

#include <gtest/gtest.h>

#include "platform/base/Fatal.h"

using namespace ui;

TEST(Workspace, OpensUrlsByTheHostsOpeners) {
    Workspace workspace;
    Url page = *Url::parse("https://example.com"), settings = *Url::parse("settings:account?token=1");
    {
        OutputCapture output;
        workspace.open(page);
        workspace.openSensitive(settings);
        EXPECT_EQ(output.printed(), (std::vector<std::string>{"Open https://example.com", "Open a sensitive address"}));
    }
    std::vector<std::string> opened;
    workspace.setOpeners([&](const Url& url) { opened.push_back(url.text()); },
                         [&](const Url& url) { opened.push_back("sensitive " + url.text()); });
    workspace.open(page);
    workspace.openSensitive(settings);
    EXPECT_EQ(opened, (std::vector<std::string>{"https://example.com", "sensitive settings:account?token=1"}));
}
