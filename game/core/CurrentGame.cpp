/*
 * Registers the main camera, with the spare audio listener active just while there is none, and
 * finds random ground points by casting rays down.
 */
#include "game/core/CurrentGame.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/core/settings/Const.h"

namespace core {

void CurrentGame::SelfRegisterMainCamera(Ref<Camera> camera)
{
    if (isApplicationQuitting)
        return;
    mainCamera = camera;
    if (audioListener)
        audioListener->SetActive(!camera);
}

Vector3 CurrentGame::Utils::FindFreePointOnTerrainSurface(const Box& bounds, const Matrix& localToWorldMatrtix)
{
    for (int turn = 0; turn <= Const::FIND_TERRAIN_TURNS; turn++)
    {
        float x = SharedRandom().Range(bounds.Min().x, bounds.Max().x), z = SharedRandom().Range(bounds.Min().z, bounds.Max().z);
        Vector3 top = localToWorldMatrtix.Point({x, bounds.Max().y, z});
        // The matrix moves only the start: direction and length stay in world units, so an
        // extents.y of 5 gives a ray of 10.
        RayHit hit = Raycast({top, {0, -1, 0}}, 2 * bounds.extents.y, Game().FindTerrainLayerMask());
        // The mask leaves out bodies and persons but not solid things, so a hit on one of those
        // uses up a turn.
        if (hit && hit.collider.Object().Tag() == Const::TERRAIN_TAG)
            return hit.point;
    }
    return {};
}

}
