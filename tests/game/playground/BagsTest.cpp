/*
 * Runs the playground's script on its scene, frame by frame, until it ends or 5000 frames, about
 * 83 seconds of game time, are over, and expects it to have ended with status 0.
 */
#include "engine/canvas/Canvas.h"
#include "engine/script/Script.h"
#include "tests/game/GameTest.h"
#include <fstream>

// The page's script, without its pictures unless somebody wants them.
class BagsPlayground : public GameTest {};

TEST_F(BagsPlayground, PlaysItsScript)
{
    Canvas::SetScreen(1280, 720);
    std::ifstream file("content/playground/bags.txt");
    std::string steps;
    for (std::string line; std::getline(file, line);)
        if (!line.starts_with("picture") || std::getenv("PICTURES")) steps += line + "\n";
    SceneObject* scene = LoadObjects("/playground/bags");
    ScriptRunner& player = scene->Add<ScriptRunner>();
    player.PlayText(steps, "bags.txt");
    for (int i = 0; i < 5000 && !player.HasEnded(); i++) RunFrame(1 / 60.f);
    EXPECT_TRUE(player.HasEnded());
    EXPECT_EQ(player.Status(), 0);
}
