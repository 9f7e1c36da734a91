#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"
#include <gtest/gtest.h>

// The engine keeps what it has read until the end.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

int main(int argc, char** argv)
{
    engine::StartEngine();
    engine::SetContentFolders({"tests/content", "content", "build/made"});
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
