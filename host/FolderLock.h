#pragma once

#include <filesystem>

namespace host {

// Locks a folder for this process, until the object is destroyed or the process ends, even by a crash.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    bool isLockedByOtherProcess() const { return isLockedByOtherProcess_; }  // another process has locked the folder

private:
    int file_;
    bool isLockedByOtherProcess_ = false;
};

}  // namespace host
