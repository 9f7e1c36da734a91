/*
 * Moves the cover of each listed plate towards the value that CoverOver finds for it, by unscaled
 * time, so it also goes on while the game's time stands still. Creatures are asked about before
 * things, so their value holds where both lie behind a plate.
 */
#include "game/windows/hud/ThinsOverWorld.h"
#include "engine/canvas/widgets/Plate.h"
#include "engine/frame/Clock.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"

namespace windows {

COMPONENT(ThinsOverWorld, _parts, _overCreatures, _overThings)

// An arrow hangs on what it points at.
static bool IsPointedAt(const Plate& part)
{
    static std::vector<Ref<quests::QuestArrow>> arrows;
    FindAll(arrows);
    return std::ranges::any_of(arrows, [&part](const Ref<quests::QuestArrow>& arrow) {
        // Climbs from the plate to the root, so an arrow on any parent of the plate counts as
        // well. Past the root it is null, which means no.
        const SceneObject* each = &part.Object();
        while (each && each != arrow.Object().Parent())
            each = each->Parent();
        return each;
    });
}
float ThinsOverWorld::CoverOver(Plate& part) const
{
    const Ref<ui::IWindowController> window = ui::WindowsManager::GetCurrentWindow();
    if (!window || !window->Is<GameWindowController>())
        return 1;                                        // it lies over that one
    const Area place = part.Rect().OnCanvas();
    const float cover = IsCovering(place, WhereFoesAre()) ? _overCreatures : IsCovering(place, WhatMatters()) ? _overThings : 1;
    // The search for arrows runs only for a plate that would be thinned.
    return cover < 1 && IsPointedAt(part) ? 1 : cover;
}
void ThinsOverWorld::Update()
{
    constexpr float Speed = 4;                           // a second
    for (const Ref<Plate>& part : _parts)
        part->SetCover(MoveTowards(part->Cover(), CoverOver(*part), Speed * UnscaledDeltaTime()));
}

}
