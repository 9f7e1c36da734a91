/*
 * Watches the edge of a place with trigger walls. The walls report to SceneBordersController,
 * which counts the player's contacts and, after an unbroken stay of SecondsToExit, makes him leave
 * the place. Other raiders who enter a wall stop being targets and are handed to the PvP manager
 * after a delay. Resize fits the walls to the place, and the arrows show the player where a wall
 * is as he comes near.
 */
#include "game/places/placing/SceneBorders.h"
#include "engine/base/Numbers.h"
#include "engine/object/Content.h"
#include "engine/physics/Collider.h"
#include "engine/picture/DecalRenderer.h"
#include "game/actors/PlayerController.h"
#include "game/actors/ghosts/EnemyFakePvpController.h"
#include "game/actors/ghosts/PvpManagerStageComponent.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/places/GeneralStageManager.h"
#include "game/save/Whereabouts.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/Here.h"

namespace windows { class GameWindowController; }

namespace places {

using namespace world;
using actors::EnemyFakePvpController;
using core::Game;

// Templates of the borders, which are the same in every place.
static const bool added = (AddKit("/places/edge"), true);

COMPONENT(SceneBorderElement)
COMPONENT(SceneBordersController)
COMPONENT(SceneBorderArrows)
COMPONENT(SceneBorderTrigger)

// ---------------------------------------------------------------- one wall

void SceneBorderElement::Created() { _collider = Object().Get<BoxCollider>(); }
// A wall is moved by the centre of its collider, while its object stays put. Positions in the
// wall's own space, as the arrows use them, therefore keep their origin.
float SceneBorderElement::Offset() const { return _collider->Center().z; }
void SceneBorderElement::SetOffset(float value)
{
    Vector3 center = _collider->Center();
    _collider->SetCenter({center.x, center.y, value});
}
float SceneBorderElement::Width() const { return _collider->Size().x; }
void SceneBorderElement::SetWidth(float value)
{
    Vector3 size = _collider->Size();
    _collider->SetSize({value, size.y, size.z});
}
float SceneBorderElement::ColliderSizeZ() const { return _collider->Size().z; }

void SceneBorderTrigger::TriggerEnter(Collider& other) { _controller->TriggerEnter(other); }
void SceneBorderTrigger::TriggerExit(Collider& other)
{
    if (_controller)
        _controller->TriggerExit(other);
}

// ---------------------------------------------------------------- the arrows before a wall

void SceneBorderArrows::Created()
{
    wall = Object().GetInParents<SceneBorderElement>();
    arrows = Object().GetAllInChildren<DecalRenderer>(true);
}
// The arrows before the player show and fade as he walks along the wall, but don't move with him.
void SceneBorderArrows::LateUpdate()
{
    constexpr float Near = 5, Whole = 2.5f;              // metres from the wall: where the arrows begin to show, and where they are fully visible
    constexpr float Apart = 1.5f, Before = 0.5f;
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    // In the wall's space, z runs towards the wall and x along it. Without a player the zero
    // vector is harmless, as seen is 0 then.
    const Vector3 he = player ? wall.Object().FromWorld().Point(player.Object().Position()) : Vector3{};
    const float edge = wall->Edge(), half = Apart * float(arrows.size()) / 2;
    // At 5 metres this gives 0, at 3.75 it gives 0.5, and from 2.5 metres on it stays at 1. At
    // night the arrows don't show.
    const float seen = player && !IsIn(StageType::Night) ? Clamp01((Near - (edge - he.z)) / (Near - Whole)) : 0;
    // Rounding to multiples of Apart keeps the arrows on fixed spots. With six arrows half is 4.5:
    // for a player at x = 0 the start is -4.5, and the arrows stand at -3, -1.5, 0, 1.5, 3 and
    // 4.5.
    float aside = std::round((he.x - half) / Apart) * Apart;
    for (const Ref<DecalRenderer>& arrow : arrows)
    {
        aside += Apart;
        // The share falls with the distance along the wall: with half at 4.5, an arrow 1.5 away
        // has two thirds of seen, and one 4.5 away is switched off.
        const float share = std::abs(aside) < edge ? seen * Clamp01(1 - std::abs(aside - he.x) / half) : 0;
        arrow.Object().SetActive(share > 0);
        arrow.Object().SetLocalPosition({aside, std::round(he.y), edge - Before});
        arrow->SetTint(arrow->Tint().WithAlpha(share));
    }
}

// ---------------------------------------------------------------- all walls

void SceneBordersController::Created() { Game().SelfRegisterBorders(this); }
void SceneBordersController::Started()
{
    // Collected once, so SetBordersAsTrigger has no effect before this, and colliders added later
    // are left out.
    _attachedColliders = Object().GetAllInChildren<Collider>();
    SetBordersAsTrigger(true);
}
void SceneBordersController::Enabled() { Reinit(); }
void SceneBordersController::SetBordersAsTrigger(bool value)
{
    for (const Ref<Collider>& wall : _attachedColliders)
        wall->SetTrigger(value);
}
// A stay that was begun before the controller was switched off must not count towards the next
// exit.
void SceneBordersController::Reinit()
{
    _isExiting = false;
    _stayCounter = 0;
    _stayTime = 0;
}

// Each wall reaches the outer faces of its neighbours, so that the corners are closed.
void SceneBordersController::Resize(const LocationSettings& settings)
{
    constexpr float margin = 1.5f;
    float border = settings.QuadSize() * float(settings.BorderSizeQuads()), size = settings.PlaneSize().x;
    for (const Ref<SceneBorderElement>& wall : Object().GetAllInChildren<SceneBorderElement>())
    {
        float thickness = wall->ColliderSizeZ();
        // With a size of 100, a border of 10 and a thickness of 4, the offset is 43.5. The inner
        // face is then at 41.5, which is margin beyond the 40 inside the border, and the outer
        // face at 45.5. The width of 91 is twice that.
        wall->SetOffset(size / 2 - border + thickness / 2 + margin);
        wall->SetWidth(size - 2 * border + 2 * margin + 2 * thickness);
        depth = wall->Offset();
    }
}

static bool IsPlayer(const Collider& other)
{
    Ref<actors::PlayerController> player = other.Object().GetInParents<actors::PlayerController>();
    return player && player == actors::PlayerController::Current();
}
// Other raiders are known by the trigger at their feet, since the collider that others strike is switched off here.
static Ref<EnemyFakePvpController> GhostOf(const Collider& other) { return other.IsTrigger() ? other.Object().GetInParents<EnemyFakePvpController>() : nullptr; }

void SceneBordersController::TriggerEnter(Collider& other)
{
    // A counter and not a flag, because at a corner the player can be in two walls at once:
    // leaving one of them must not end his stay.
    _stayCounter += IsPlayer(other);
    if (Ref<EnemyFakePvpController> ghost = GhostOf(other))
        BeginTakeBack(*ghost);
}
void SceneBordersController::TriggerExit(Collider& other)
{
    // Only when he has left every wall may a new exit begin.
    if (IsPlayer(other) && --_stayCounter == 0)
        _isExiting = false;
    if (Ref<EnemyFakePvpController> ghost = GhostOf(other); ghost && !ghost->IsDead())
        ghost->SetSelfTargetActive(true);
}

void SceneBordersController::BeginTakeBack(EnemyFakePvpController& ghost)
{
    // Finished entries have to go first, or a raider who was taken back once could not be taken
    // back again. The search after it keeps a second wall from starting a second routine for the
    // same raider.
    std::erase_if(_fakePvpCoroutines, [](const TakenBack& each) { return !each.ghost || !each.routine.IsRunning(); });
    if (std::ranges::find(_fakePvpCoroutines, Ref<EnemyFakePvpController>(ghost), &TakenBack::ghost) == _fakePvpCoroutines.end())
        _fakePvpCoroutines.push_back({ghost, Start(TakeBack(ghost))});
}
Routine SceneBordersController::TakeBack(Ref<EnemyFakePvpController> ghost)
{
    ghost->SetSelfTargetActive(false);
    // The raider may be gone or dead after the wait, so he is checked again. Leaving the wall
    // meanwhile doesn't stop this routine.
    co_await Seconds(SecondsToTakeBack);
    Ref<actors::PvpManagerStageComponent> others = StageComponentHere<actors::PvpManagerStageComponent>();
    if (ghost && !ghost->IsDead() && others)
        others->Push(ghost.Object());
}
void SceneBordersController::Update()
{
    if (_isExiting)
        return;
    // A single frame outside the walls sets the time back to 0.
    _stayTime = _stayCounter > 0 ? _stayTime + DeltaTime() : 0;
    if (_stayTime >= SecondsToExit)
        ExitScene();
}
void SceneBordersController::ExitScene()
{
    // _isExiting stays false here, so Update tries again on the next frame if the stay goes on.
    if (!actors::PlayerController::Current() || actors::PlayerController::Current()->IsDead())
        return;
    // Set before anything is raised, so that Update can't start the same exit twice.
    _isExiting = true;
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::LeaveLocation, {.Id = int(The<save::Whereabouts>().Place())});
    ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    if (Ref<GeneralStageManager> stage = Game().GetStage<GeneralStageManager>())
        stage->OnStageExit();
}

}
