#pragma once
#include "game/Game.h"

namespace engine { class Material; class Mesh; class MeshRenderer; }

namespace actors {

// All that is seen of somebody: the body, and what is carried. It gives them one look, solid or a silhouette, and shows or hides them together.
class AppearanceController : public Component
{
public:
    // Adds things that are carried. They take the look of the body.
    void AddRenderers(const std::vector<Ref<MeshRenderer>>& renderers);
    void RemoveRenderers(const std::vector<Ref<MeshRenderer>>& renderers);
    // Removes all but the body.
    void ClearRenderers();
    virtual void SetSilhouette(bool isSilhouette);
    virtual void SetVisible(bool isVisible);
    // The body's colours fade, and its eyes go out; or it is as it was made.
    void SetLifeless(bool isLifeless);
    // Another body on the same skeleton.
    void SetSkinedRendererMesh(const std::shared_ptr<Mesh>& mesh);
    const Ref<MeshRenderer>& Body() const { return _renderer; }

protected:
    void Created() override;

private:
    void Show(MeshRenderer& renderer) const;

    Ref<MeshRenderer> _renderer;                         // the body
    std::shared_ptr<Material> _solidMaterial, _silhouetteMaterial; // none: as it was made
    std::vector<Ref<MeshRenderer>> _rendererList;
    bool _isSilhouette = false, _isVisible = true;
};

}
