#include "platform/base/UserDefaults.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>

#include "platform/base/Fatal.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/WorkerQueue.h"

namespace ui {

namespace {

// Never destroyed, since workers may outlive main().
Ref<UserDefaults>& standardDefaults() {
    static auto& defaults = *new Ref<UserDefaults>(make<UserDefaults>());
    return defaults;
}

// The serial queue that writes all files.
WorkerQueue& files() {
    static auto& queue = *new Ref<WorkerQueue>(make<WorkerQueue>("ui.UserDefaults", WorkerQueue::serial));
    return *queue;
}

// At exit, waits until all files are written: destructors don't ensure this for standard(), nor for objects that a
// queued notification still retains. Registered before any static object is created, so that it runs after their
// destructors, which may save something, too.
[[gnu::constructor(101)]] void awaitFilesAtEnd() {
    std::atexit([] { files().sync([] {}); });
}

// Writes the file's cached data to the disk, or a power cut could leave the file empty. Returns false on failure.
bool flushToDisk(const std::filesystem::path& file) {
    int descriptor = ::open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return false;
    bool isDone = ::fsync(descriptor) == 0;
    ::close(descriptor);
    return isDone;
}

// An unused name under which a file with invalid content is kept, so that the user may repair it.
std::filesystem::path nameForBroken(const std::filesystem::path& file) {
    std::error_code error;
    std::filesystem::path name = file.string() + ".broken";
    for (int number = 2; std::filesystem::exists(name, error); ++number)
        name = file.string() + ".broken-" + std::to_string(number);
    return name;
}

// Copies a file that was understood only in part. Returns false if the file exists but could not be copied.
bool copyBroken(const std::filesystem::path& file) {
    std::error_code error;
    std::filesystem::path copy = nameForBroken(file);
    if (std::filesystem::copy_file(file, copy, error) && flushToDisk(copy)) return true;
    std::filesystem::remove(copy, error);
    return !std::filesystem::exists(file, error);
}

}  // namespace

UserDefaults& UserDefaults::standard() { return *standardDefaults(); }
void UserDefaults::setStandard(Ref<UserDefaults> defaults) { standardDefaults() = std::move(defaults); }

UserDefaults::UserDefaults(std::filesystem::path file) : file_(std::move(file)) {
    files().sync([this] { read(); });
}

UserDefaults::~UserDefaults() {
    if (!file_.empty()) files().sync([] {});
}

void UserDefaults::read() {
    std::error_code error;
    if (!std::filesystem::exists(file_, error)) return;
    auto stored = Value::readFile(file_);
    if (stored && stored->kind() == Value::Kind::map) {
        values_ = stored->map();
        return;
    }
    logLine(file_.filename().string() + " cannot be read as a JSON object: the settings start empty.");
    if (std::filesystem::is_regular_file(file_, error)) std::filesystem::rename(file_, nameForBroken(file_), error);
}

std::optional<Value> UserDefaults::value(std::string_view key) const {
    std::lock_guard lock(mutex_);
    auto found = values_.find(key);
    return found == values_.end() ? std::nullopt : std::optional(found->second);
}

void UserDefaults::set(std::string_view key, Value value) { set(Value::Map{{std::string(key), std::move(value)}}); }

void UserDefaults::set(Value::Map values) {
    {
        std::lock_guard lock(mutex_);
        for (auto& [key, value] : values) {
            if (value.isNull())
                values_.erase(key);
            else
                values_.insert_or_assign(key, std::move(value));
        }
        if (!file_.empty() && !std::exchange(isSaveWaiting_, true)) files().async([this] { save(); });
    }
    NotificationCenter::main().post(didChange, *this);
}

// Writes a new file and then renames it, so that a crash leaves the old or the new one intact.
void UserDefaults::save() {
    Value::Map values;
    {
        std::lock_guard lock(mutex_);
        values = values_;
        isSaveWaiting_ = false;
    }
    std::error_code error;
    std::filesystem::create_directories(file_.parent_path(), error);
    std::filesystem::path fresh = file_;
    fresh += ".new";
    std::ofstream output(fresh, std::ios::binary);
    output << Value(std::move(values)).json() << '\n';
    output.close();
    bool isWritten = output && flushToDisk(fresh);
    if (isWritten && isOriginalWanted_) isOriginalWanted_ = !copyBroken(file_);
    isWritten = isWritten && !isOriginalWanted_;
    if (isWritten) std::filesystem::rename(fresh, file_, error);
    if (isWritten && !error) return;
    logLine(file_.filename().string() + " could not be saved: changes will be lost when the app quits.");
    NotificationCenter::main().post(didNotSave);
}

}  // namespace ui
