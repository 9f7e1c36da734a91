/*
 * Merges the meshes of all objects below this one into as few groups as their order allows, then
 * makes one child object for each group and destroys the sources. All of it happens once, in
 * Created.
 */
#include "game/core/helpers/MeshCombiner.h"
#include "engine/base/Text.h"
#include "engine/picture/MeshRenderer.h"

namespace core {

COMPONENT(MeshCombiner)

void MeshCombiner::Created()
{
    std::vector<Ref<MeshRenderer>> sources = Object().GetAllInChildren<MeshRenderer>();
    // The component's own object must not be a source: it would be destroyed at the end, together
    // with the new children.
    std::erase_if(sources, [this](const Ref<MeshRenderer>& source) { return !source->GetMesh() || &source.Object() == &Object(); });
    std::vector<std::shared_ptr<Mesh>> groups;
    for (const Ref<MeshRenderer>& source : sources)
    {
        const Mesh& mesh = *source->GetMesh();
        // Parts of 40000, 20000 and 10000 vertices give two groups, of 60000 and 10000. A part
        // above the limit gets a group that takes no further part.
        if (groups.empty() || groups.back()->vertices.size() + mesh.vertices.size() > MAX_VERTEX)
            groups.push_back(std::make_shared<Mesh>());
        // Takes the vertices from the part's space to the world and then into this object's space,
        // as the new mesh lies below this object.
        groups.back()->Append(mesh, Object().FromWorld() * source.Object().WorldMatrix());
    }
    for (size_t i = 0; i < groups.size(); i++)
    {
        MeshRenderer& combined = Create(Format("{0} ({1})", MESH_GAME_OBJECT_NAME, i), &Object()).Add<MeshRenderer>();
        // There is a first source whenever there is a group. Its materials serve for all groups,
        // so the parts should share them.
        combined.SetMaterials(sources[0]->Materials());
        combined.SetMesh(groups[i]);
    }
    for (const Ref<MeshRenderer>& source : sources)
    {
        source.Object().SetActive(false);
        Destroy(source.Object());
    }
}

}
