#include "engine/Engine.h"
#include "engine/storage/Files.h"
#include <gtest/gtest.h>

using namespace engine;

// Reads every template and all settings that the game is given: a slip in any of them is found here, not by a player.
TEST(Content, EverythingReadsWithoutASlip)
{
    std::vector<std::string> folders = ContentFolders();
    SetContentFolders({"content", "build/made"});
    ForgetContent();
    {
        LogCapture log;
        CheckContent();
        for (const std::string& line : log.Lines()) ADD_FAILURE() << line;
    }
    SetContentFolders(folders);
    ForgetContent();
}
