#include "engine/picture/Mesh.h"
#include "engine/picture/SkinnedRenderer.h"
#include "game/Game.h"

namespace actors {

// What somebody wears over his body, made one mesh with it: one call draws all.
class Outfit : public Component
{
    void Created() override
    {
        const Ref<SkinnedRenderer> body = Object().Get<SkinnedRenderer>();
        if (!body || !body->GetMesh() || _pieces.empty())
            return;
        auto whole = std::make_shared<Mesh>(*body->GetMesh());
        for (const std::shared_ptr<Mesh>& piece : _pieces)
            if (piece)
                whole->Append(*piece, {});
        whole->shadow.clear();                           // all of it throws one
        body->SetMesh(whole);
    }

    std::vector<std::shared_ptr<Mesh>> _pieces;
};
COMPONENT(Outfit, _pieces)

}
