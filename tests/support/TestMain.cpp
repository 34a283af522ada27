#include <gmock/gmock.h>

/// Read by the sanitizer: what a library keeps for the whole process is no leak of ours.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libEGL\nleak:libGL\nleak:_dri\nleak:libSDL2\n"; }

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    return RUN_ALL_TESTS();
}
