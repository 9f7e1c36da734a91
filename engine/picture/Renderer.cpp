/*
 * Answers what a renderer looks like, and before each picture refreshes the renderers whose
 * object, mesh or material has changed. A setter refreshes at once when the renderer is on.
 * Overrides win over the material of the part, whose own fallback comes last.
 */
#include "engine/picture/Renderer.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshRenderer.h"

namespace engine {

void Renderer::SetMaterials(std::vector<std::shared_ptr<Material>> value)
{
    _materials = std::move(value);
    if (IsOn()) Refresh();
}

std::shared_ptr<Material> Renderer::GetMaterial(int part) const
{
    // The last material serves all further parts: with two materials, part 5 gets index 1.
    return _materials.empty() ? FindMaterial("solid") : _materials[std::min(size_t(part), _materials.size() - 1)];
}

void Renderer::SetOverrides(const Properties& value)
{
    overrides = value;
    if (IsOn()) Refresh();
}

Color Renderer::Wanted(std::string_view name, int part, Color otherwise) const
{
    return overrides.Has(name) ? overrides.GetColor(name) : GetMaterial(part)->GetColor(name, otherwise);
}

float Renderer::Wanted(std::string_view name, int part, float otherwise) const
{
    return overrides.Has(name) ? overrides.GetFloat(name) : GetMaterial(part)->GetFloat(name, otherwise);
}

bool Renderer::IsVisible() const { return IsOn() && Camera::DoesAnySee(Bounds()); }

static std::vector<void (*)()> before;
void AddBeforePictures(void (*work)()) { before.push_back(work); }

void RefreshScenery()
{
    // This comes first, so that what the work moves is already among the moved objects taken next.
    for (auto work : before) work();
    std::vector<Ref<SceneObject>> moved = SceneObject::TakeMoved(MoveWatcher::Picture);
    if (!moved.empty()) PictureChanged();
    for (const Ref<SceneObject>& object : moved)
    {
        if (!object) continue;
        for (Component* component : object->Components())
            if (Renderer* renderer = As<Renderer>(*component); renderer && renderer->IsOn()) renderer->Refresh();
    }
    // Materials and meshes can belong to several renderers, so a change of one concerns all that have it.
    static uint32_t materialsSeen = 0;
    // The exchange stores the present count and gives back the old one, so a change counts for one
    // call only. It isn't known which material changed, so all shown mesh renderers are refreshed
    // then.
    bool materialsChanged = std::exchange(materialsSeen, Properties::Changes()) != Properties::Changes();
    for (MeshRenderer* renderer : MeshRenderer::Shown())
        if (materialsChanged || (renderer->_mesh && renderer->_mesh->Version() != renderer->meshVersion)) renderer->Refresh();
}

}
