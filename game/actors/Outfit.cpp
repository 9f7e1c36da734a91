/*
 * Joins a body and the pieces over it into one mesh, shared through a static table keyed by their
 * names in order. The bare body is remembered, so a second outfit replaces the first.
 */
#include "game/actors/Outfit.h"
#include "engine/picture/SkinnedRenderer.h"

namespace actors {

void Outfit::Wear(const std::vector<std::shared_ptr<Mesh>>& pieces)
{
    Ref<SkinnedRenderer> renderer = Object().Get<SkinnedRenderer>();
    if (!renderer) return;
    if (!body) body = renderer->GetMesh();
    if (!body) return;
    std::string name = body->name;
    for (const auto& piece : pieces)
        if (piece) name += " " + piece->name;

    // Weak pointers: a mesh that nobody holds any longer is built anew.
    static std::map<std::string, std::weak_ptr<Mesh>> worn;
    std::shared_ptr<Mesh> whole = worn[name].lock();
    if (!whole)
    {
        whole = std::make_shared<Mesh>(*body);
        whole->name = name;
        whole->shadow.clear();                           // all of it throws one
        for (const auto& piece : pieces)
            if (piece) whole->Append(*piece, {});
        worn[name] = whole;
    }
    renderer->SetMesh(whole);
}

COMPONENT(Outfit, _pieces)

}
