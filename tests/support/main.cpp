#include <gtest/gtest.h>

// Fontconfig never frees the list of fonts, and some libraries keep what they take while they are loaded.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:ld-linux"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

int main(int argc, char** argv) {
    setenv("PULSE_SERVER", "unix:none", 1);  // nobody listens, and some sound servers tell the end late
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
