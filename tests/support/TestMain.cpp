#include <gmock/gmock.h>
#include <malloc.h>
#include <unistd.h>

#include <filesystem>

#include "engine/device/Device.h"

/// Read by the sanitizer: what a library keeps for the whole process is no leak of ours.
extern "C" const char* __lsan_default_suppressions() {
    // A graphics driver that is unloaded by then has no name any more, or that of a bundle mapped in its place.
    return "leak:libfontconfig\nleak:libEGL\nleak:libGL\nleak:_dri\nleak:libSDL2\nleak:<unknown module>\n"
           "leak:/content/Android/\nleak:builtin.bundle\n";
}

/// Without it the search for leaks reads thread-local memory of graphics drivers that are unloaded by then, and dies of
/// that once in forty runs.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

/// Temporary files and what the app saves lie in a folder of this run's own, so that test programs never meet there.
int main(int argc, char** argv) {
    mallopt(M_PERTURB, 0xA5);  // what is used after it was freed fails in most runs then, and not in one of hundreds
    const auto folder = std::filesystem::temp_directory_path() / ("test-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    for (const char* name : {"TMPDIR", "TEST_TMPDIR"}) setenv(name, folder.c_str(), 1);
    engine::Device::SetFolders(folder / "data", engine::Device::ContentFolder());
    testing::InitGoogleMock(&argc, argv);
    const int result = RUN_ALL_TESTS();
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
    return result;
}
