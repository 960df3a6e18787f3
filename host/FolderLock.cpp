/*
 * Holds an flock on a file named "lock" for as long as its descriptor is open.
 */
#include "host/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

namespace host {

FolderLock::FolderLock(const std::filesystem::path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    file_ = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // LOCK_NB returns at once instead of waiting; only EWOULDBLOCK counts as another holder.
    isLockedByOtherProcess_ = file_ >= 0 && flock(file_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

FolderLock::~FolderLock() {
    if (file_ >= 0) close(file_);
}

}  // namespace host
