/*
 * Writes hand-made library and device files to a temporary folder, opens them through the classes
 * that the app uses, and checks which entries survive. Library files run through a table of cases:
 * each is loaded, changed, saved and loaded again, and a short textual summary has to stay the
 * same. Where something had to be left out, a copy of the damaged file must appear beside it under
 * a "broken" name.
 */
#include <fstream>

#include "host/services/SampleDevice.h"
#include "host/services/SampleLibrary.h"
#include "host/services/SavedDevice.h"
#include "kit/base/VLKPurchasesDatabase.h"
#include "platform/base/Fatal.h"
#include "platform/services/OwnReviews.h"
#include "platform/services/SoftwareLibrary.h"
#include "tests/support/ClockedTest.h"

namespace host {
namespace {

namespace fs = std::filesystem;
using namespace velmora;

// The files with the user's changes may be damaged, or written by a later version.
class OwnFilesTest : public ui::ClockedTest {
protected:
    // The folder member is initialised before this body runs, so its path can be used here.
    OwnFilesTest() { fs::create_directories(folder); }
    ~OwnFilesTest() override { fs::remove_all(folder); }

    fs::path path(const std::string& name) const { return folder / name; }
    // The temporary stream is closed at the end of the statement, so the text is in the file
    // before anything reads it.
    void write(const std::string& name, const std::string& text) const { std::ofstream(path(name)) << text; }
    // A file that does not exist yields an empty string, which the check for a missing copy relies
    // on.
    std::string content(const std::string& name) const {
        std::ifstream file(path(name));
        return {std::istreambuf_iterator(file), {}};
    }
    Ref<SampleLibrary> openLibrary() const {
        return make<SampleLibrary>(make<Connection>(), Catalogue::shared(), make<ui::UserDefaults>(path("library")));
    }

    // The process id keeps test processes that run at the same time out of each other's files.
    const fs::path folder = fs::temp_directory_path() / ("own-files-" + std::to_string(getpid()));
};

// The shows, the podcasts of the station "Mine", and the position in the first episode of "Owl Hours".
std::string summary(const SampleLibrary& library) {
    std::string text;
    for (const auto& show : library.heldShows()) text += show.podcast->name + " ";
    // Longer lists are shortened to "all ". The cases whose shows cannot be read expect this text.
    if (library.heldShows().size() > 3) text = "all ";
    // Without the station this part is missing entirely, so "all | 0" has one bar and "owl-hours |
    // owl-hours | 0" has two.
    if (auto station = library.heldStation(SampleLibrary::uuid("station/mine")))
        for (const Podcast* podcast : station->podcasts) text += "| " + podcast->name + " ";
    const Episode& owl = *library.find<Episode>(SampleLibrary::uuid("episode/owl-hours/1"));
    // The cast drops fractions and needs a value that fits an int. The case with 1e300 expects the
    // position to have been limited to 3600 by then.
    return text + "| " + std::to_string(int(library.held(owl).elapsed));
}

TEST_F(OwnFilesTest, OnlyInvalidEntriesAreLeftOutAndTheFileIsCopied) {
    const std::string show = R"({"podcast": "podcast/owl-hours"})", station = R"("name": "mine", "title": "Mine")",
                      owl = R"("episode": "episode/owl-hours/1")";
    const struct {
        std::string file, summary;
        // Set to false where nothing has to be reported as damaged: additional fields, a deleted
        // show in a station, or a position beyond the end.
        bool isCopied = true;
    } cases[] = {
        {"{\"shows\": [" + show + "], \"stations\": [{" + station + ", \"podcasts\": [\"podcast/owl-hours\"]}], " +
             "\"episodes\": [{" + owl + ", \"elapsed\": 60}]}",
         "owl-hours | owl-hours | 60", false},
        // Additional fields of a later version, at each level.
        {"{\"version\": 2, \"shows\": [{\"podcast\": \"podcast/owl-hours\", \"speed\": 1.5}], \"stations\": [{" +
             station + ", \"podcasts\": [\"podcast/owl-hours\"], \"sleep\": {\"after\": 9}}], \"episodes\": [{" + owl +
             ", \"elapsed\": 60, \"marks\": [1]}], \"menu\": [{\"title\": \"Shows\", \"page\": \"shows\", \"icon\": "
             "1}]}",
         "owl-hours | owl-hours | 60", false},
        // A station with a deleted show, which earlier versions did not remove.
        {"{\"shows\": [" + show + "], \"stations\": [{" + station +
             ", \"podcasts\": [\"podcast/forty-doors\", \"podcast/owl-hours\"]}]}",
         "owl-hours | owl-hours | 0", false},
        // Podcasts that the catalogue no longer has, and invalid values.
        {"{\"shows\": [{\"podcast\": \"podcast/gone\"}, 7, " + show + "]}", "owl-hours | 0"},
        {"{\"shows\": [" + show + "], \"stations\": [{" + station +
             ", \"podcasts\": [\"podcast/gone\", \"podcast/owl-hours\"]}]}",
         "owl-hours | owl-hours | 0"},
        {"{\"episodes\": [{" + owl + ", \"elapsed\": \"long\"}]}", "all | 0"},
        {"{\"shows\": [" + show + "], \"episodes\": [{" + owl + ", \"elapsed\": 1e300}]}", "owl-hours | 3600", false},
        {"{\"shows\": \"none\", \"episodes\": [{" + owl + ", \"elapsed\": 60}]}", "all | 60"},
        // Incomplete files.
        {"{\"shows\": [{\"podcast\": \"podcast/ow", "all | 0"},
        {"", "all | 0"},
        {"[]", "all | 0"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.file);
        ui::OutputCapture output;
        write("library", each.file);
        // An earlier copy must not be overwritten, so the new one has to go to "library.broken-2".
        // That file is removed first because the previous case may have left it.
        write("library.broken", "from an earlier time");
        fs::remove(path("library.broken-2"));
        auto library = openLibrary();
        EXPECT_EQ(summary(*library), each.summary);
        // The change concerns the second episode, while summary() reads the first one. The file is
        // thus rewritten without altering the expected text.
        const Episode& other = *library->find<Episode>(SampleLibrary::uuid("episode/owl-hours/2"));
        library->setPlayback({{&other, 12}});
        library->save(other, true);
        ui::MainQueue::runFor(0);
        auto next = openLibrary();  // the first library was not closed, as after a crash
        EXPECT_EQ(summary(*next), each.summary);
        EXPECT_TRUE(next->held(other).isSaved);
        EXPECT_EQ(content("library.broken"), "from an earlier time");
        // Needed besides the comparison of contents: for the empty file, a copy and a missing copy
        // both read as "".
        EXPECT_EQ(fs::exists(path("library.broken-2")), each.isCopied);
        EXPECT_EQ(content("library.broken-2"), each.isCopied ? each.file : "");
    }
}

TEST_F(OwnFilesTest, TheDeviceFileOfALaterVersionIsRead) {
    const std::string file = R"({
        "account": {"name": "Ada"},
        "apps": [{"bundle": "example.quellan.snail-regatta", "app": 61003, "size": 9}],
        "purchases": [{"app": 61012, "parameters": "item=61012", "day": 1}],
        "reviews": [{"address": "write-review/snail-regatta", "stars": 4, "likes": 2}]})";
    write("device", file);
    ui::OutputCapture output;
    auto kept = make<SavedDevice>(make<ui::UserDefaults>(path("device")));
    EXPECT_EQ(ui::SoftwareLibrary::shared().installed().size(), 1u);
    EXPECT_EQ(ui::OwnReviews::shared().review(Catalogue::url("write-review/snail-regatta"))->stars, 4);
    EXPECT_EQ(VLKPurchasesDatabase::shared().all()->size(), 1u);

    // The purchase in the file names no account. After signing in, it carries the identifier of
    // the owner.
    signIn(SampleDevice::owner);
    EXPECT_EQ(VLKPurchasesDatabase::shared().all()->front().accountId, SampleDevice::owner.identifier);
    ui::MainQueue::runFor(0);
    // Releases the device before its copy of the file is compared.
    kept = nullptr;
    EXPECT_EQ(content("device.broken"), file) << "for the account";
}

}  // namespace
}  // namespace host
