#include "engine/base/Random.h"
#include "engine/frame/Frame.h"
#include "engine/picture/Surroundings.h"
#include "engine/sound/Sounds.h"
#include "engine/storage/Files.h"
#include "game/config/files/FileLoader.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/settings/Const.h"
#include "game/core/times/TimeManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/ui/toasts/NotificationManager.h"
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

// The engine keeps what it has read until the end.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

// Destroys the one that nobody has put anywhere, but somebody has asked for.
template<class T> static void Forget()
{
    for (const engine::Ref<T>& each : engine::FindAll<T>())
        if (each && each.Object().Name().find("[singleton (") != std::string::npos)
        {
            engine::DestroyNow(each.Object());
            T::SetInstance(nullptr);
        }
}

// Each test meets the same chances and an empty world, whatever ran before it.
struct SameWorld : testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override
    {
        engine::SharedRandom() = engine::Random(1);
        engine::SetPictureQuality(engine::Quality::High);
        for (const char* volume : {core::Const::PARAMETER_VOLUME_SOUND, core::Const::PARAMETER_VOLUME_MUSIC}) engine::SetSoundParameter(volume, 100);
    }
    void OnTestEnd(const testing::TestInfo&) override
    {
        Forget<run::GameEngine>();
        Forget<player::ItemsDatabase>();
        Forget<core::TimeManager>();
        Forget<core::ConnectionManager>();
        Forget<ui::NotificationManager>();
        Forget<config::LoadQueue>();
    }
};

int main(int argc, char** argv)
{
    // Files of a run are its own: several may go on at once, and none touches the player's data.
    std::filesystem::path scratch = std::filesystem::temp_directory_path() / ("tests-" + std::to_string(getpid()));
    std::filesystem::create_directories(scratch / "data");
    setenv("TEST_TMPDIR", scratch.c_str(), 1);
    engine::SetDataFolder(scratch / "data");

    engine::StartEngine();
    engine::SetContentFolders({"tests/content", "content", "build/made"});
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new SameWorld);
    int status = RUN_ALL_TESTS();
    std::filesystem::remove_all(scratch);
    return status;
}
