#pragma once

#include <atomic>
#include <filesystem>
#include <mutex>
#include <optional>
#include <string_view>

#include "platform/base/Object.h"
#include "platform/base/Value.h"

namespace ui {

// Settings by key, saved to a JSON file by a worker. Destroying this object, or exiting the program, waits until the
// file is written. Each set() posts didChange with this object as the sender. Thread-safe.
class UserDefaults : public Object {
public:
    static constexpr const char* didChange = "UserDefaults.didChange";
    static constexpr const char* didNotSave = "UserDefaults.didNotSave";  // changes will be lost when the app quits

    static UserDefaults& standard();                      // in memory unless the host has called setStandard()
    static void setStandard(Ref<UserDefaults> defaults);  // call at the start of the program or of a test

    UserDefaults() = default;  // in memory only
    explicit UserDefaults(std::filesystem::path file);
    ~UserDefaults() override;

    std::optional<Value> value(std::string_view key) const;
    void set(std::string_view key, Value value);  // null removes the key
    void set(Value::Map values);                  // saves all of the values together, or none

    // Call when parts of the file couldn't be understood: the next save first copies it to FILE.broken.
    void keepOriginal() { isOriginalWanted_ = true; }

private:
    void read();
    void save();

    mutable std::mutex mutex_;
    Value::Map values_;
    bool isSaveWaiting_ = false;
    std::atomic<bool> isOriginalWanted_ = false;
    std::filesystem::path file_;
};

}  // namespace ui
