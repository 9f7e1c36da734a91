/*
 * Hides or shows grass by handing lists of squares to the EnviropmentManager. HideGrassArea works
 * out the squares under its turned rectangle; HideGrassOnEnable hides a list of such areas and
 * never shows them again itself.
 */
#include "game/world/land/HideGrassArea.h"
#include "engine/base/Numbers.h"
#include "game/core/CurrentGame.h"
#include "game/world/land/EnviropmentManager.h"

namespace world {

COMPONENT(HideGrassArea, _center, _size)
COMPONENT(HideGrassOnEnable, hideGrassAreas)
COMPONENT(GrassHideBounds, _bounds)

// Looks for squares in steps of half a square, so that it misses none when the area is turned.
void HideGrassArea::SetGrassVisible(bool isVisible) const
{
    Ref<EnviropmentManager> place = core::Game().Enviropment;
    if (!place || !place->LocationSettings())
        return;
    const LocationSettings& land = *place->LocationSettings();
    const float quad = land.QuadSize();
    const Quaternion back = Inverse(place.Object().Rotation()), turn = Object().Rotation();
    // From here on lengths count in squares. `corner` moves the origin from the place's middle to
    // the grid's first square: 13 for a plane of 26 m with squares of 1 m.
    const Vector3 corner = Vector3{land.PlaneSize().x, 0, land.PlaneSize().y} * (0.5f / quad), middle = Object().Position() / quad;
    const Vector2 from = (_center - _size / 2) / quad, to = (_center + _size / 2) / quad;
    const Cell count = land.QuadsCount();
    std::vector<Cell> cells;
    for (float z = from.y; z <= to.y; z += 0.5f)
        for (float x = from.x; x <= to.x; x += 0.5f)
        {
            Vector3 at = back * (turn * Vector3{x, 0, z} + middle) + corner;
            Cell cell{RoundToInt(at.x), RoundToInt(at.z)};
            // Half steps meet the same square several times. It may be listed only once, or one
            // request would hide its grass more than once.
            if (cell.x >= 0 && cell.y >= 0 && cell.x < count.x && cell.y < count.y && std::find(cells.begin(), cells.end(), cell) == cells.end())
                cells.push_back(cell);
        }
    place->SetGrassVisible(isVisible, cells);
}

void HideGrassOnEnable::Enabled()
{
    for (const Ref<HideGrassArea>& area : hideGrassAreas)
        area->SetGrassVisible(false);
}

void GrassHideBounds::Enabled()
{
    if (Ref<EnviropmentManager> place = core::Game().Enviropment)
        place->SetGrassVisible(true, place->GetObjectGridCoordsByBounds({_bounds.center + Object().LocalPosition(), _bounds.extents}));
}
void GrassHideBounds::Disabled()
{
    // While the application quits, the game isn't asked for its place, and the null skips the
    // call.
    if (Ref<EnviropmentManager> place = core::CurrentGame::IsApplicationQuitting() ? nullptr : core::Game().Enviropment)
        place->SetGrassVisible(false, place->GetObjectGridCoordsByBounds(_bounds));
}

}
