/*
 * Watches pooled creatures and things come and go for 20 seconds of game time, then checks that a
 * restart brings them back where they were. The count of each kind must reach its expected most
 * and least, and the number of objects in the scene shows that they are reused rather than made
 * anew.
 */
#include "game/core/Dependency.h"
#include "game/playground/Pools.h"
#include "engine/base/Numbers.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/Pools.h"
#include "tests/game/save/SaveTest.h"

using namespace playground;

class MenagerieTest : public SaveTest
{
protected:
    static std::vector<std::string> Places()
    {
        std::vector<std::string> places;
        for (auto monitor : {The<core::PoolsManager>().GetMonitor<core::EnemyPool>(), The<core::PoolsManager>().GetMonitor<core::EnviropmentPool>()})
            for (core::PoolableObject& thing : monitor->GetActiveObjects())
                places.push_back(thing.ID().ToString() + " " + save::DataBaseManager::Vector3ToString(thing.Object().Position()));
        // The pools needn't give their objects in the same order after a restart, so the places
        // are sorted before they are compared.
        std::sort(places.begin(), places.end());
        return places;
    }
};

TEST_F(MenagerieTest, LivesOutOfPoolsAndOutlastsARestart)
{
    LogCapture log;
    SceneObject* scene = LoadObjects("/playground/pools");
    Ref<Menagerie> menagerie = scene->Get<Menagerie>();
    // The least starts at 100, above the counts expected here, so that the first frame already
    // lowers it.
    std::vector<int> most(5), least(5, 100);
    for (int i = 0; i < 60 * 20; i++)
    {
        RunFrame(1 / 60.f);
        std::vector<int> now = menagerie->Counts();
        for (size_t kind = 0; kind < now.size(); kind++)
        {
            most[kind] = std::max(most[kind], now[kind]);
            least[kind] = std::min(least[kind], now[kind]);
        }
    }
    EXPECT_EQ(most, (std::vector{5, 4, 1, 1, 2}));
    EXPECT_EQ(least, (std::vector{5, 4, 0, 0, 0}));
    EXPECT_LE(scene->GetAllInChildren<core::PoolableObject>(true).size(), 5 + 4 + 1 + 1 + 3 + 3u) << "what goes back is used again";

    std::vector<std::string> before = Places();
    DestroyNow(*scene);
    RunFrame(0);
    Restart();
    scene = LoadObjects("/playground/pools");
    RunFrame(1 / 60.f);
    EXPECT_EQ(Places(), before);
    DestroyNow(*scene);
    RunFrame(0);
    // The message is built only on failure, so the first line is read only when there is one.
    EXPECT_TRUE(log.Lines().empty()) << log.Lines()[0];
}
