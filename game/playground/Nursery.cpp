/*
 * Grows a single place step by step: first the seed, then location, light and biome, then the
 * scatterers of nature, and after these the growth itself. What stands on the ground or grows from
 * it follows only when the growth has ended.
 */
#include "game/playground/Nursery.h"
#include "engine/base/Random.h"
#include "game/core/CurrentGame.h"
#include "game/places/GeneralStageManager.h"
#include "game/places/placing/NatureScatterers.h"
#include "game/world/Grounded.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/ParticleGrass.h"
#include "game/world/land/TerrainGenerator.h"

namespace playground {

COMPONENT(Nursery, _seed)

Routine Nursery::Grow()
{
    Ref<places::GeneralStageManager> stage = Object().Get<places::GeneralStageManager>();
    // Has to come before anything draws a random number, or the same seed would not give the same
    // place. With 0 the shared generator stays as it is.
    if (_seed != 0)
        SharedRandom() = Random(_seed);
    core::Game().Enviropment->SetLocationSettings(stage->Location());
    if (core::Game().MainLight)
        stage->Location()->Shine(*core::Game().MainLight);
    core::Game().Enviropment->SetBiom(stage->Biom());
    // A place may do without scatterers; where there are some, they have to know the stage before
    // it grows.
    if (Ref<places::NatureScattererGeneralStageManagerComponent> nature = Object().Get<places::NatureScattererGeneralStageManagerComponent>())
        nature->Init(*stage);
    co_await stage->Grow();
    // Waits for the end of the growth, since the grass belongs to the terrain made there.
    core::Game().Terrain->Grass()->Show();
    for (const Ref<world::Grounded>& guest : FindAll<world::Grounded>())
    {
        guest->SetEnabled(false);                        // there was no ground yet when it was enabled
        guest->SetEnabled(true);
    }
}

}
