#pragma once

#include <unistd.h>

#include <fstream>

// What the whole process takes. Only the first measurement of a run is free of what others have left behind.
inline double residentMegabytes() {
    size_t pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return double(resident * sysconf(_SC_PAGESIZE)) / 1e6;
}
