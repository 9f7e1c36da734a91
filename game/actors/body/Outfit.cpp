#include "engine/picture/SkinnedRenderer.h"
#include "game/player/PlayerMeshCombiner.h"

namespace actors {

// What somebody wears over his body, made one mesh with it: one call draws all.
class Outfit : public Component
{
    void Created() override
    {
        const Ref<SkinnedRenderer> body = Object().Get<SkinnedRenderer>();
        if (!body || !body->GetMesh() || _pieces.empty())
            return;
        player::Meshes all{body->GetMesh()};
        all.insert(all.end(), _pieces.begin(), _pieces.end());
        body->SetMesh(player::CombineMeshes(all));
    }

    player::Meshes _pieces;
};
COMPONENT(Outfit, _pieces)

}
