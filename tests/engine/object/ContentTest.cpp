#include "engine/Engine.h"
#include "engine/base/Guid.h"
#include "engine/storage/Files.h"
#include <filesystem>
#include <fstream>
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

// Each of these would be built for ever.
TEST(Content, WhatIsMadeOfItselfIsReported)
{
    const char* cases[][2]{
        {R"({ "like": "/two" })", R"({ "like": "/one" })"},
        {R"({ "name": "One", "children": [ { "like": "/two" }, { "like": "/two" } ] })", R"({ "name": "Two", "children": [ { "like": "/one" } ] })"},
        {R"({ "like": "/two", "children": [ { "name": "Inner", "like": "/two" } ] })", R"({ "like": "/one", "name": "Two" })"}};
    const std::vector<std::string> folders = ContentFolders();
    const std::string folder = testing::TempDir() + "made-of-itself-" + Guid::New().ToText();
    std::filesystem::create_directory(folder);
    SetContentFolders({folder});
    for (auto& [one, two] : cases)
    {
        std::ofstream(folder + "/one.json") << one;
        std::ofstream(folder + "/two.json") << two;
        ForgetContent();
        LogCapture log;
        EXPECT_TRUE(LoadTemplate("/one"));
        EXPECT_FALSE(log.Lines().empty()) << one;
    }
    std::filesystem::remove_all(folder);
    SetContentFolders(folders);
    ForgetContent();
}
