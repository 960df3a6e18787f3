/*
 * Checks how a bundle looks up files and texts, first in its own folder and then in the bundle it
 * falls back on. Each test builds a real folder under the temporary directory, with the process id
 * in its name so that test processes running at once don't share it.
 */
#include "platform/base/Bundle.h"

#include <gtest/gtest.h>

#include <fstream>

#include "platform/base/Fatal.h"

using namespace ui;

namespace fs = std::filesystem;

TEST(Bundle, FindsOnlyListedFiles) {
    fs::path folder = fs::path(testing::TempDir()) / ("bundle-" + std::to_string(getpid()));
    for (const char* name : {"app/images/Play.svg", "app/texts.json", "framework/images/Play.svg",
                             "framework/images/Pause.svg", "secret.svg"}) {
        fs::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << '"' << name << '"';
    }
    Bundle framework(folder / "framework"), app(folder / "app", &framework);

    EXPECT_EQ(framework.file("images/Play.svg"), folder / "framework/images/Play.svg");
    EXPECT_EQ(app.file("images/Play.svg"), folder / "app/images/Play.svg");
    EXPECT_EQ(app.file("images/Pause.svg"), folder / "framework/images/Pause.svg");
    // Several of these would resolve to something on disk, such as "images//Play.svg" or the
    // secret.svg beside the app folder. Only the exact spelling of a file's path inside the bundle
    // counts, including its letter case, and a folder is no match.
    for (std::string name : {"", "images", "images/play.svg", "../secret.svg", "images/../../secret.svg",
                             "images//Play.svg", "./texts.json", "/etc/passwd"})
        EXPECT_EQ(app.file(name), std::nullopt) << name;
    EXPECT_EQ(Bundle(folder / "nowhere").file("texts.json"), std::nullopt);

    // Files that the host lacks come from the framework.
    ASSERT_TRUE(Bundle::framework().file("images/Chevron.svg"));
    Bundle::setMain(folder / "app");
    EXPECT_EQ(Bundle::main().file("images/Play.svg"), folder / "app/images/Play.svg");
    EXPECT_EQ(Bundle::main().file("images/Chevron.svg"), Bundle::framework().file("images/Chevron.svg"));

    OutputCapture output;
    // Each wrong path logs one line, and the valid call after them logs none, so exactly three
    // lines are expected.
    for (fs::path wrong : {folder / "nowhere", folder / "secret.svg", fs::path()}) Bundle::setMain(wrong);
    Bundle::setMain(folder / "app");
    std::vector<std::string> lines;
    for (std::string wrong : {(folder / "nowhere").string(), (folder / "secret.svg").string(), std::string()})
        lines.push_back("Bundle::setMain: there is no folder \"" + wrong + "\"");
    EXPECT_EQ(output.logged(), lines);

    fs::remove_all(folder);
}

TEST(Bundle, FindsTextsByName) {
    fs::path folder = fs::path(testing::TempDir()) / ("texts-" + std::to_string(getpid()));
    fs::create_directories(folder);
    std::ofstream(folder / "texts.json") << R"({"ACTION_DONE": "Fertig", "ACTION_EDIT": ""})";
    Bundle app(folder, &Bundle::framework());
    EXPECT_EQ(app.text("ACTION_DONE"), "Fertig");
    EXPECT_EQ(app.text("ACTION_EDIT"), "Edit");  // an empty text counts as missing
    EXPECT_EQ(app.text("ACTION_CANCEL"), "Cancel");
    // A name that neither bundle knows comes back unchanged.
    EXPECT_EQ(app.text("Not a name"), "Not a name");
    fs::remove_all(folder);
}
