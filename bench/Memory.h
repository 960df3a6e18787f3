#pragma once

#include <unistd.h>

#include <fstream>

// The memory of the whole process. Only comparable in the first benchmark of a run, as others leave memory allocated.
inline double residentMegabytes() {
    size_t pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return double(resident * sysconf(_SC_PAGESIZE)) / 1e6;
}
