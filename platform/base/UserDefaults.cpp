#include "platform/base/UserDefaults.h"

#include <fstream>

#include "platform/base/Fatal.h"
#include "platform/base/NotificationCenter.h"

namespace ui {

namespace {

Ref<UserDefaults>& standardDefaults() {
    static Ref<UserDefaults> defaults = make<UserDefaults>();
    return defaults;
}

}  // namespace

UserDefaults& UserDefaults::standard() { return *standardDefaults(); }
void UserDefaults::setStandard(Ref<UserDefaults> defaults) { standardDefaults() = std::move(defaults); }

UserDefaults::UserDefaults(std::filesystem::path file) : file_(std::move(file)) {
    std::error_code error;
    if (!std::filesystem::exists(file_, error)) return;
    auto stored = Value::readFile(file_);
    if (stored && stored->kind() == Value::Kind::map) {
        values_ = stored->map();
        return;
    }
    logLine(file_.filename().string() + " cannot be read; starting without it.");
    if (std::filesystem::is_regular_file(file_, error)) {  // somebody may want to mend it
        std::filesystem::rename(file_, file_.string() + ".broken", error);
    }
}

std::optional<Value> UserDefaults::value(std::string_view key) const {
    std::lock_guard lock(mutex_);
    auto found = values_.find(key);
    return found == values_.end() ? std::nullopt : std::optional(found->second);
}

void UserDefaults::set(std::string_view key, Value value) {
    {
        std::lock_guard lock(mutex_);
        if (value.isNull())
            values_.erase(std::string(key));
        else
            values_.insert_or_assign(std::string(key), std::move(value));
        if (!file_.empty()) save();
    }
    NotificationCenter::main().post(didChange, *this);
}

// A new file takes the old one's place, so that a crash leaves one or the other whole.
void UserDefaults::save() const {
    std::error_code error;
    std::filesystem::create_directories(file_.parent_path(), error);
    std::filesystem::path fresh = file_;
    fresh += ".new";
    std::ofstream output(fresh, std::ios::binary);
    output << Value(values_).json() << '\n';
    output.close();
    if (output) std::filesystem::rename(fresh, file_, error);
    if (!output || error) logLine(file_.filename().string() + " could not be saved; changes last until the app ends.");
}

}  // namespace ui
