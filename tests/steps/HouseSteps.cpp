/*
 * Touches the ground at world coordinates, checks the camera's height, and lists or looks up the
 * pieces of the house. The pieces come from the active objects in the building manager's pool,
 * each turned into a text of name, x and z; printing and searching both use these texts.
 */
#include "engine/base/Text.h"
#include "engine/picture/Camera.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/building/BuildingManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/Pools.h"
#include "game/home/HomeStageManager.h"

// Steps of scripts about the player's house.
namespace debug {

// Touches the ground there, where the player sees it.
static Routine TouchGround(ScriptWords words)
{
    Ref<Camera> camera = Camera::Main();
    const Vector3 at = camera->ScreenFrom({ScriptNumber(words[0]), 0, ScriptNumber(words[1])});
    // Checked before the finger goes down, so a bad place leaves no touch behind. A negative z is
    // a point behind the camera, whose x and y could still lie within the screen.
    if (at.z < 0 || at.x < 0 || at.y < 0 || at.x > camera->Size().x || at.y > camera->Size().y)
        throw std::runtime_error("that place is out of sight");
    FingerDown(0, {at.x, at.y});
    // Press and release fall in separate frames so that the game can see both, and the last wait
    // gives it a frame for the release.
    co_await NextFrame();
    FingerUp(0);
    co_await NextFrame();
}

// Expects that the camera is at least and at most so many metres above the ground.
static Routine ExpectView(ScriptWords words)
{
    const float height = Camera::Main().Object().Position().y;
    if (height < ScriptNumber(words[0]) || height > ScriptNumber(words[1]))
        throw std::runtime_error(Format("it is seen from {0:0.0} metres", height));
    co_return;
}

static building::BuildingManager& Manager()
{
    Ref<home::HomeStageManagerBase> home = core::Game().GetStage<home::HomeStageManagerBase>();
    return home && home->Buildings() ? *home->Buildings() : throw std::runtime_error("nothing can be built here");
}
static std::vector<std::string> House()
{
    std::vector<std::string> pieces;
    for (building::BrickBase& brick : Manager().Pool().Object().Get<core::PoolMonitor>()->GetActiveObjects<building::BrickBase>())
        pieces.push_back(Format("{0} {1:0.##} {2:0.##}", brick.Object().Name(), brick.Object().Position().x, brick.Object().Position().z));
    return pieces;
}
static Routine PrintHouse(ScriptWords)
{
    for (const std::string& piece : House())
        LogInfo(piece);
    co_return;
}
static Routine ExpectPiece(ScriptWords words)
{
    // The same pattern as in House makes the texts comparable: 1.50 becomes 1.5 on both sides, and
    // places are equal when they agree to two decimals.
    const std::string wanted = Format("{0} {1:0.##} {2:0.##}", words[0], ScriptNumber(words[1]), ScriptNumber(words[2]));
    const std::vector<std::string> pieces = House();
    if (std::ranges::find(pieces, wanted) == pieces.end())
        throw std::runtime_error("it doesn't stand there; what does: " + Join(pieces, ", "));
    co_return;
}
static const bool added = (AddScriptStep("ground X Z", TouchGround), AddScriptStep("view LEAST MOST", ExpectView), AddScriptStep("house", PrintHouse), AddScriptStep("piece NAME X Z", ExpectPiece), true);

}
