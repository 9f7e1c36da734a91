#include "game/actors/body/Outfit.h"
#include "engine/picture/SkinnedRenderer.h"

namespace actors {

void Outfit::Wear(const std::vector<Piece>& pieces)
{
    _pieces = pieces;                                    // also when it is switched on again
    Ref<SkinnedRenderer> renderer = Object().Get<SkinnedRenderer>();
    if (!renderer)
        return;
    if (!body)
        body = renderer->GetMesh();
    if (!body)
        return;
    std::vector<Piece> all{{body}};
    all.insert(all.end(), _pieces.begin(), _pieces.end());
    renderer->SetMesh(Joined(all));
}

COMPONENT(Outfit, _pieces)

}
