#include "platform/base/UserDefaults.h"

#include <unistd.h>

#include <fstream>
#include <thread>

#include "platform/base/Fatal.h"
#include "platform/base/NotificationCenter.h"
#include "tests/support/ClockedTest.h"

using namespace ui;

namespace fs = std::filesystem;

struct UserDefaultsTest : ClockedTest {
    fs::path folder = fs::path(testing::TempDir()) / ("defaults-" + std::to_string(getpid()));
    fs::path file = folder / "app" / "settings.json";

    ~UserDefaultsTest() override { fs::remove_all(folder); }
};

TEST_F(UserDefaultsTest, SavesSettingsToItsFile) {
    {
        auto defaults = make<UserDefaults>(file);
        EXPECT_EQ(defaults->value("demoMode"), std::nullopt);
        defaults->set("demoMode", true);
        defaults->set("mostRecentTabIdentifier", "search");
        defaults->set("lastShown", Date{12.5});
        defaults->set("gone", 1);
        defaults->set("gone", {});
    }
    auto defaults = make<UserDefaults>(file);
    EXPECT_TRUE(defaults->value("demoMode")->isNumber());
    EXPECT_TRUE(defaults->value("demoMode")->truth());
    EXPECT_EQ(defaults->value("mostRecentTabIdentifier"), Value("search"));
    EXPECT_EQ(defaults->value("lastShown")->date(), Date{12.5});
    EXPECT_EQ(defaults->value("gone"), std::nullopt);
    EXPECT_EQ(std::distance(fs::directory_iterator(file.parent_path()), {}), 1);  // no temporary files are left
}

TEST_F(UserDefaultsTest, StartsEmptyWithABrokenFile) {
    fs::create_directories(file.parent_path());
    for (std::string content : {"", "{\"demoMode\": tr", "[1]"}) {
        std::ofstream(file) << content;
        OutputCapture output;
        auto defaults = make<UserDefaults>(file);
        EXPECT_EQ(output.logged().size(), 1) << content;
        EXPECT_EQ(defaults->value("demoMode"), std::nullopt);
        defaults->set("demoMode", 1);
        EXPECT_EQ(make<UserDefaults>(file)->value("demoMode"), Value(1));
    }
}

TEST_F(UserDefaultsTest, KeepsChangesInMemoryIfSavingFails) {
    fs::create_directories(file / "taken");  // `file` is now a folder
    OutputCapture output;
    int failures = 0;
    auto subscription =
        NotificationCenter::main().observe(UserDefaults::didNotSave, [&](const Notification&) { ++failures; });
    auto defaults = make<UserDefaults>(file);
    defaults->set("demoMode", 1);
    EXPECT_EQ(defaults->value("demoMode"), Value(1));
    defaults = nullptr;
    EXPECT_EQ(output.logged().size(), 2);
    MainQueue::runFor(0);
    EXPECT_EQ(failures, 1);

    fs::remove_all(file);
    for (int i = 0; i < 2; ++i) {
        defaults = make<UserDefaults>(file);
        defaults->set("demoMode", i);
        defaults = nullptr;
    }
    MainQueue::runFor(0);
    EXPECT_EQ(failures, 1);
}

TEST_F(UserDefaultsTest, SavesOverAFileWithoutPermissionToWrite) {
    const std::string content = R"({"theme": "of a later version"})";
    fs::create_directories(file.parent_path());
    fs::permissions(file.parent_path(), fs::perms::all);
    std::ofstream(file) << content;
    fs::permissions(file, fs::perms(0444));
    const uid_t user = geteuid(), nobody = 65534;
    if (user == 0 && seteuid(nobody) != 0) GTEST_SKIP() << "root may write to every file";
    auto defaults = make<UserDefaults>(file);
    defaults->keepOriginal();
    defaults->set("demoMode", 1);
    defaults = nullptr;
    EXPECT_EQ(seteuid(user), 0);
    EXPECT_EQ(make<UserDefaults>(file)->value("demoMode"), Value(1));
    std::ifstream copy(file.string() + ".broken");
    EXPECT_EQ(std::string(std::istreambuf_iterator(copy), {}), content);
}

TEST_F(UserDefaultsTest, TheLastChangesOfAllThreadsAreSavedWhileTheProgramEnds) {
    testing::FLAGS_gtest_death_test_style = "threadsafe";
    fs::path file = fs::path(testing::TempDir()) / "defaults-of-another-process.json";
    const std::string longText(2'000'000, 'x');  // takes longer to write than the program takes to exit
    auto changeAndEnd = [&] {
        static struct Last {
            std::string text;
            ~Last() { UserDefaults::standard().set("last", text); }
        } madeBeforeTheSettings{longText};
        UserDefaults::setStandard(make<UserDefaults>(file));
        UserDefaults::standard().set("mostRecentTabIdentifier", "search");
        std::thread([] { UserDefaults::standard().set("demoMode", 1); }).join();
        std::exit(0);
    };
    EXPECT_EXIT(changeAndEnd(), testing::ExitedWithCode(0), "");
    auto defaults = make<UserDefaults>(file);
    EXPECT_EQ(defaults->value("mostRecentTabIdentifier"), Value("search"));
    EXPECT_EQ(defaults->value("demoMode"), Value(1));
    EXPECT_TRUE(defaults->value("last") == Value(longText));
    fs::remove(file);
}

TEST_F(UserDefaultsTest, ReportsEverySet) {
    auto defaults = make<UserDefaults>(), other = make<UserDefaults>();
    std::vector<bool> seen;
    Subscription subscription = NotificationCenter::main().observeFrom(
        defaults, UserDefaults::didChange, [&](const Notification&) { seen.push_back(defaults->value("a")->truth()); });
    defaults->set("a", true);
    defaults->set("a", true);
    other->set("a", true);
    defaults->set("a", false);
    EXPECT_EQ(seen, (std::vector{true, true, false}));
}
