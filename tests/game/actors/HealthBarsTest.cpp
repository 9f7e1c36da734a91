/*
 * Hangs a health bar over a wall in a small scene, changes the wall's health and checks when the
 * bar is seen and how long its front is. The health reaches the bar through an interaction model,
 * which is added before the bar is popped; from then on a change of the value shows or hides the
 * bar at once, while passing frames let it run out.
 */
#include "engine/picture/SpriteRenderer.h"
#include "game/actors/health/HealthBars.h"
#include "game/core/settings/ColorPresets.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/run/GameEngine.h"
#include <gtest/gtest.h>

namespace actors {

using interaction::DamageableInteractionModelElement;
using interaction::InteractionModelContainerBase;

// The bar over a wall appears with a blow, and disappears a moment after the last one.
TEST(HealthBars, AreSeenWhileAWallSuffers)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Game", "GameEngine": { "presets": { "ColorPresets": "/presets/colors" } }, "children": [ { "name": "Wall", "PoolableObject": {}, "children": [
        { "name": "Bar", "WallConstructionHealthBarController": { "_barSize": [2, 0.2], "_backgroundBarSprite": "Back", "_healthBarSprite": "Front" }, "children": [
          { "name": "Back", "SpriteRenderer": {} }, { "name": "Front", "SpriteRenderer": {} } ] } ] } ] })", "bars");
    run::GameEngine::SetInstance(scene.Get<run::GameEngine>()); // another one may exist, made by The<GameEngine>()
    auto& bar = *scene.GetInChildren<HealthBarControllerBase>();
    auto health = std::make_shared<player::HealthAttributive>(10);
    auto model = std::make_shared<InteractionModelContainerBase>();
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(health));
    bar.AddModel(model);
    bar.OnPop(*scene.GetInChildren<core::PoolableObject>());
    EXPECT_FALSE(bar.Object().IsActive());
    health->SetCurrentValue(5);
    EXPECT_TRUE(bar.Object().IsActive());
    // 5 of 10 are left, so half of the full width of 2.
    EXPECT_EQ(bar.Object().FindPart("Front")->Get<SpriteRenderer>()->Size().x, 1);
    RunFrame(1);
    // Starts the time anew: a second later the first blow is two seconds old and the bar still
    // there, and after 0.6 more it is gone.
    health->SetCurrentValue(4);
    RunFrame(1);
    EXPECT_TRUE(bar.Object().IsActive());
    RunFrame(0.6f);
    EXPECT_FALSE(bar.Object().IsActive());
    health->SetCurrentValue(3);
    // Switched off while the bar is seen; one frame after the return it must be gone.
    scene.FindPart("Wall")->SetActive(false);            // the player leaves, and comes back later
    RunFrame(2);
    scene.FindPart("Wall")->SetActive(true);
    RunFrame(0.02f);
    EXPECT_FALSE(bar.Object().IsActive());
    // Healing, then a blow that shows the bar again, so that full health has something to hide.
    health->SetCurrentValue(4);
    health->SetCurrentValue(3);
    health->SetCurrentValue(10);
    EXPECT_FALSE(bar.Object().IsActive()) << "it is whole again";
    DestroyNow(scene);
    run::GameEngine::SetInstance(nullptr);
}

}
