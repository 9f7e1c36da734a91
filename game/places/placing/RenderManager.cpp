/*
 * Gives the renderers of a place their own copies of shared materials, and sets materials or
 * property values on several renderers at once. RenderManager registers with the stage in Created,
 * and PrefabSettings asks for copies through stage->Render in Started.
 */
#include "game/places/placing/RenderManager.h"
#include "game/core/CurrentGame.h"
#include "game/places/GeneralStageManager.h"

namespace places {

using core::Game;

COMPONENT(RenderManager)
COMPONENT(PrefabSettings, SettingsArray)

void RenderManager::Created()
{
    if (Ref<GeneralStageManager> stage = Game().GetStage<GeneralStageManager>())
        stage->SelfRegisterRenderManager(this);
}
const std::shared_ptr<Material>& RenderManager::GetEnableInstancingMaterial(const std::shared_ptr<Material>& mat)
{
    // The first request for a material inserts an empty entry, which is filled below. The returned
    // reference stays valid, since a std::map doesn't move its entries. The key also keeps the
    // original alive, so its address can't come to mean another material.
    std::shared_ptr<Material>& copy = _enableInstancingMap[mat];
    if (!copy)
        copy = std::make_shared<Material>(*mat);
    return copy;
}

void PrefabSettings::Created()
{
    // Read in Created, before Started changes any materials. Without a first renderer, the default
    // stays an empty set of values.
    if (!SettingsArray.empty() && SettingsArray[0].Renderer)
        DefaultPropertyBlock = SettingsArray[0].Renderer->Overrides();
}
void PrefabSettings::Started()
{
    // Without a stage or its RenderManager, the renderers simply keep their shared materials.
    Ref<GeneralStageManager> stage = Game().GetStage<GeneralStageManager>();
    if (!stage || !stage->Render)
        return;
    for (const Settings& one : SettingsArray)
        if (one.Renderer && one.AsignEnableInstancingMaterial)
        {
            // The list is copied, changed in place and set as a whole, so each material keeps its
            // slot.
            std::vector<std::shared_ptr<Material>> copies = one.Renderer->Materials();
            for (std::shared_ptr<Material>& material : copies)
                material = stage->Render->GetEnableInstancingMaterial(material);
            one.Renderer->SetMaterials(std::move(copies));
        }
}

void PrefabSettings::SetSharedMaterial(const std::shared_ptr<Material>& value)
{
    for (const Settings& one : SettingsArray)
        if (one.Renderer)
            one.Renderer->SetMaterial(value);
}
void PrefabSettings::SetPropertyBlock(const Properties& value)
{
    for (const Settings& one : SettingsArray)
        if (one.Renderer)
            one.Renderer->SetOverrides(value);
}
std::vector<Ref<MeshRenderer>> PrefabSettings::GetMeshFilters() const
{
    std::vector<Ref<MeshRenderer>> still;
    for (const Settings& one : SettingsArray)
        if (!one.IsDinamic && !one.AsignEnableInstancingMaterial)
            still.push_back(one.Renderer);
    return still;
}

}
