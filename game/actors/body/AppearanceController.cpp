/*
 * Keeps a list of renderers, with the body first, and gives each the same material and visibility.
 * Both setters store their value and run Show over the list. AddRenderers runs it for newcomers,
 * so what is added while all is hidden starts hidden, too.
 */
#include "game/actors/body/AppearanceController.h"
#include "engine/picture/SkinnedRenderer.h"

namespace actors {

COMPONENT(AppearanceController, _renderer, _solidMaterial, _silhouetteMaterial)

void AppearanceController::Created()
{
    if (!_renderer)
        _renderer = Object().GetInChildren<MeshRenderer>(true);
    // Needs the body to be found first, as the list begins with it. Without one the list stays
    // empty.
    ClearRenderers();
}

void AppearanceController::AddRenderers(const std::vector<Ref<MeshRenderer>>& renderers)
{
    for (const Ref<MeshRenderer>& renderer : renderers)
        if (renderer)
        {
            _rendererList.push_back(renderer);
            Show(*renderer);
        }
}
void AppearanceController::RemoveRenderers(const std::vector<Ref<MeshRenderer>>& renderers)
{
    for (const Ref<MeshRenderer>& renderer : renderers)
        if (renderer)
        {
            std::erase(_rendererList, renderer);
            // Whoever uses it next would otherwise get it switched off if it left while all was
            // hidden.
            renderer->SetEnabled(true);
        }
}
void AppearanceController::ClearRenderers()
{
    _rendererList.clear();
    AddRenderers({_renderer});
}

void AppearanceController::Show(MeshRenderer& renderer) const
{
    // With no material for the present look, the renderer keeps the one it has.
    if (const auto& material = _isSilhouette ? _silhouetteMaterial : _solidMaterial)
        renderer.SetMaterial(material);
    renderer.SetEnabled(_isVisible);
}
void AppearanceController::SetSilhouette(bool isSilhouette)
{
    _isSilhouette = isSilhouette;
    for (const Ref<MeshRenderer>& renderer : _rendererList)
        if (renderer)
            Show(*renderer);
}
void AppearanceController::SetVisible(bool isVisible)
{
    _isVisible = isVisible;
    for (const Ref<MeshRenderer>& renderer : _rendererList)
        if (renderer)
            Show(*renderer);
}
void AppearanceController::SetLifeless(bool isLifeless)
{
    constexpr Color Pale{0.68f, 0.66f, 0.69f};
    if (!_renderer)
        return;
    const float seconds = isLifeless ? 0.9f : 0;
    // Both fades start from the present value, so a body that glows at 0.4 goes on from there
    // without a jump.
    Animate(_renderer, &MeshRenderer::SetGlow, _renderer->Glow(), isLifeless ? 0.0f : 1.0f, seconds);
    Animate(_renderer, &MeshRenderer::SetTint, _renderer->Tint(), isLifeless ? Pale : Color{}, seconds);
}
void AppearanceController::SetSkinedRendererMesh(const std::shared_ptr<Mesh>& mesh)
{
    if (_renderer)
        _renderer->SetMesh(mesh);
}

}
