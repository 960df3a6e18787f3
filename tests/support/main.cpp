#include <gtest/gtest.h>

// Ignores memory that Fontconfig never frees, and memory that libraries allocate while they are being loaded.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:ld-linux"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

int main(int argc, char** argv) {
    setenv("PULSE_SERVER", "unix:none", 1);  // no sound output: some sound servers report the end of playback too late
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
