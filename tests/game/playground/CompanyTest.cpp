/*
 * Leads a man about the company scene and checks that his eight companions keep near him without
 * crowding. After each of three walks everyone gets 5 seconds to settle; then each must be less
 * than 3.5 away from him, and more than 0.6 from the others.
 */
#include "engine/navigation/NavigationAgent.h"
#include "game/playground/Company.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "tests/game/save/SaveTest.h"

namespace playground {

class CompanyOfEight : public SaveTest {};

TEST_F(CompanyOfEight, GoesAlongAndLeavesRoom)
{
    SceneObject& scene = *LoadObjects("/playground/company");
    SceneObject& man = *scene.FindPart("Man");
    // The way is a speed per second: 1.5 over 250 frames of 0.02 seconds asks for 7.5 units.
    auto walk = [&](Vector3 way, int frames) {
        for (int i = 0; i < frames; i++)
        {
            man.Get<NavigationAgent>()->Move(way * 0.02f);
            RunFrame(0.02f);
        }
    };
    walk({}, 50);
    for (Vector3 way : {Vector3{1.5f, 0, 0}, {0, 0, 1.5f}, {-1.5f, 0, -1}})
    {
        walk(way, 250);
        walk({}, 250);
        auto company = FindAll<Companion>();
        ASSERT_EQ(company.size(), 8);
        for (const Ref<Companion>& one : company)
        {
            EXPECT_LT(Distance(one.Object(), man), 3.5f) << one->ToString();
            for (const Ref<Companion>& other : company)
                EXPECT_TRUE(one == other || Distance(one.Object(), other.Object()) > 0.6f) << one->ToString() << " and " << other->ToString();
        }
    }
    // The scene goes before the services and shared instances, which its objects may still use.
    DestroyNow(scene);
    RunFrame(0.02f);
    core::Dependency::CreateDependencies({}, [] {});
    player::ItemsDatabase::SetInstance(nullptr);
    run::GameEngine::SetInstance(nullptr);
}

}
