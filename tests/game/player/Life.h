#pragma once
#include "tests/game/player/Living.h"
#include "tests/game/save/SaveTest.h"

namespace player {

// A player whose clock only tests move.
class Life : public SaveTest, public Living
{
protected:
    using PP = save::PP;

    SceneObject* place = nullptr;                        // the parent of the test's own objects, if it has any; destroyed with the test

    save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }
    std::string Told() { return The<services::ToldService>().Take(); }
    template<class T> T Saved(const std::string& query)
    {
        Save().OnLateUpdate();
        return Save().ExecuteQueryScalar<T>(query);
    }
    // Ends the game, and starts it again some seconds later.
    void Continue(float seconds = 0)
    {
        End();
        SetDeviceTime(DeviceTime() + TimeSpan::FromSeconds(seconds));
        Begin();
    }
    void StartAnew()
    {
        End();
        std::filesystem::remove(path);
        SetDeviceTime(DateTime::Of(2031, 4, 5));
        Begin();
        Told();
    }
    void SetUp() override
    {
        SaveTest::SetUp();
        StartAnew();
    }
    void TearDown() override
    {
        if (place)
            DestroyNow(*std::exchange(place, nullptr));
        End();
        SetDeviceTime({});
        SaveTest::TearDown();
    }
    static void Pass(double seconds, float step = 0.5f) { for (double t = 0; t < seconds; t += step) RunFrame(step); }
    // Runs frames until the condition is true. False when it isn't within that time.
    template<class F> static bool Comes(F condition, float seconds)
    {
        for (float t = 0; t < seconds && !condition(); t += 0.02f)
            RunFrame(0.02f);
        return condition();
    }
};

}
