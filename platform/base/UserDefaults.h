#pragma once

#include <atomic>
#include <filesystem>
#include <mutex>
#include <optional>
#include <string_view>

#include "platform/base/Object.h"
#include "platform/base/Value.h"

namespace ui {

// Settings by key, kept in a JSON file. It is written on a worker, and is whole on the disk once the store is gone
// or the program has ended. Every set posts didChange with the store as sender. Usable from any thread.
class UserDefaults : public Object {
public:
    static constexpr const char* didChange = "UserDefaults.didChange";
    static constexpr const char* didNotSave = "UserDefaults.didNotSave";  // changes last until the app ends

    static UserDefaults& standard();                      // in memory until the host gives it a file
    static void setStandard(Ref<UserDefaults> defaults);  // at the start of the program or of a test

    UserDefaults() = default;  // in memory
    explicit UserDefaults(std::filesystem::path file);
    ~UserDefaults() override;

    std::optional<Value> value(std::string_view key) const;
    void set(std::string_view key, Value value);  // null takes the key away
    void set(Value::Map values);                  // several at once: they are saved together, or none is

    // Not all that the file holds could be understood: a copy stays beside it before it is written over.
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
