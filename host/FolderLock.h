#pragma once

#include <filesystem>

namespace host {

// Of several programs that keep their files in a folder, one gets hold of it, until it ends in whatever way.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    bool isWithOther() const { return isWithOther_; }  // a folder that cannot be locked is with nobody

private:
    int file_;
    bool isWithOther_ = false;
};

}  // namespace host
