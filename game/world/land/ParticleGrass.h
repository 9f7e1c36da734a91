#pragma once
#include "game/world/land/LocationSettings.h"

namespace engine { class MeshRenderer; class Particles; class Texture; }

namespace world {

// Where small plants come: with one of the two layers of grass; or by chance at the shore, or in the shade of what stands there.
enum class GrowsWith { Solid, Noise, Shore, Shade };
struct Undergrowth
{
    Ref<Particles> Plants;
    GrowsWith With = GrowsWith::Solid;
};

// What covers the ground by the thousand: grass in two layers, and flowers, ferns, leaves or pebbles among it. A texel for each square says
// whether anything grows there: 255 shows it, and each request to hide takes one away.
class ParticleGrass : public Component
{
public:
    // Begins a new ground, on which grass grows everywhere.
    void InitTexture(int width, int height);
    // Takes the colours of the squares over, and draws where the second layer grows.
    void PrepareData(const GrassCustomization& customization, uint32_t seed);
    void SetCellColor(int x, int y, Color newColor);
    void SetCellVisible(int x, int y, bool isVisible);
    // Like SetCellVisible, but for the second layer only.
    void SetCellVisibleNoise(int x, int y, bool isVisible);
    void Show();
    void Hide();
    // Lets all grow anew, as much as the quality allows.
    void SwitchQuality(int value);

private:
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void MarkShoreAndShade(int x, int y);
    std::shared_ptr<Texture> Mask(GrowsWith with) const { return masks[size_t(with)]; }
    std::vector<Undergrowth> All() const;

    Ref<Particles> _particleSystemSolid, _particleSystemNoise;
    std::vector<Undergrowth> _among;
    Ref<MeshRenderer> _terrainMeshRenderer;
    GrassCustomization _customization;
    std::array<std::shared_ptr<Texture>, 4> masks;
    bool _isTextureModified = false, isShown = false;
    std::vector<Undergrowth> coming;                     // plants that Update will switch on, one kind a frame, since each has thousands
};

}
