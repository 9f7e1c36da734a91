/*
 * Keeps four masks with a texel for each square, whose alpha decides where plants come, and hands
 * them to the particle layers that grow there. InitTexture creates the masks and has to run first;
 * PrepareData then colours them, thins out the Noise mask and sets up the two layers of grass.
 * Show works out the chances for Shore and Shade from the grid and the light, and queues all
 * layers in coming. Update switches these on one a frame, and after that calls SwitchQuality
 * whenever a mask has changed.
 */
#include "game/world/land/ParticleGrass.h"
#include "engine/base/Random.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Texture.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/QualityManager.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/TerrainGenerator.h"

namespace world {

using core::Game;

COMPONENT(ParticleGrass, _particleSystemSolid, _particleSystemNoise, _among, _terrainMeshRenderer)

// ---------------------------------------------------------------- which squares are green

void ParticleGrass::InitTexture(int width, int height)
{
    for (std::shared_ptr<Texture>& mask : masks)
        mask = std::make_shared<Texture>(width, height, Color{});
    isShown = false;
}

// Alpha is kept in each mask, since it holds the count of hides or the chance of plants, and not a
// part of the colour.
void ParticleGrass::SetCellColor(int x, int y, Color newColor)
{
    for (const std::shared_ptr<Texture>& mask : masks)
        mask->Set(x, y, newColor.WithAlpha(mask->Get(x, y).a));
    _isTextureModified = true;
}
// Alpha serves as a counter in steps of 1/255. Two hides leave 253/255, and one show after them
// 254/255, which still counts as hidden. A show at 255 is lost in the clamp, so shows can't be
// saved up for later hides.
static void Step(Texture& mask, int x, int y, bool isVisible)
{
    Color texel = mask.Get(x, y);
    mask.Set(x, y, texel.WithAlpha(Clamp01(texel.a + (isVisible ? 1 : -1) / 255.0f)));
}
// Counts in both layers of grass. A square that PrepareData hid in the Noise mask stays hidden
// there after a hide and a show: 254, 253, 254.
void ParticleGrass::SetCellVisible(int x, int y, bool isVisible)
{
    if (!Mask(GrowsWith::Solid))
        return;
    Step(*Mask(GrowsWith::Solid), x, y, isVisible);
    SetCellVisibleNoise(x, y, isVisible);
    // Before Show these chances needn't be kept up, because Show works them out for all squares.
    if (isShown)
        MarkShoreAndShade(x, y);
}
void ParticleGrass::SetCellVisibleNoise(int x, int y, bool isVisible)
{
    Step(*Mask(GrowsWith::Noise), x, y, isVisible);
    _isTextureModified = true;
}

void ParticleGrass::PrepareData(const GrassCustomization& customization, uint32_t seed)
{
    _customization = customization;
    const EnviropmentObjectsGrid& grid = *Game().Enviropment->ObjectGrid();
    // The spots come from these offsets and not from the seed, which only goes to the particle
    // layers.
    float offsets[4];
    for (float& offset : offsets)
        offset = SharedRandom().Range(-10.0f, 10.0f);
    // Plants have colours of their own; the ground's colour only tints them.
    auto tint = [](float value) { return 0.5f + 0.5f * std::min(value * 1.7f, 1.0f); };
    for (int y = 0; y < grid.Height; y++)
        for (int x = 0; x < grid.Width; x++)
        {
            Color ground = grid.GetCell(x, y).Color;
            // A ground value of 0.2 gives a tint of 0.5 + 0.5 * 0.34 = 0.67; from about 0.59
            // upwards the tint is 1.
            SetCellColor(x, y, {tint(ground.r), tint(ground.g), tint(ground.b)});
            float near = SmoothNoise((offsets[0] + float(x)) * 0.15f, (offsets[1] + float(y)) * 0.15f);
            float far = SmoothNoise((offsets[2] + float(x)) * 0.05f, (offsets[3] + float(y)) * 0.05f);
            // A larger NoiseSpotSize leaves more grass: at 0.3, only squares whose mean noise is
            // 0.7 or more keep the second layer.
            if ((near + far) * 0.5f < 1 - customization.NoiseSpotSize)
                SetCellVisibleNoise(x, y, false);
        }
    auto prepare = [&](Particles& layer, uint32_t ownSeed, Color color, Particles::Range size, Cell pictures) {
        layer.SetSeed(ownSeed);
        layer.SetTint(color);
        layer.SetSize(size);
        // Pictures are counted from 1 in the customization, but from 0 in the layer. Without a
        // sheet the layer is left with the pictures it has.
        if (!customization.TextureSheet.empty())
            layer.SetSheet(FindTexture(customization.TextureSheet), customization.Tiles.x, customization.Tiles.y, pictures.x - 1, pictures.y - 1);
    };
    if (_particleSystemSolid)
        prepare(*_particleSystemSolid, seed, customization.SolidColor, {customization.SolidSizeMinMax.x, customization.SolidSizeMinMax.y}, customization.SolidTextireSheetTiles);
    // A NoiseSize of 2 with a NoiseFactor of 0.5 gives sizes from 2 to 3.
    float size = customization.NoiseSize, most = size * (1 + customization.NoiseFactor);
    if (_particleSystemNoise)
        prepare(*_particleSystemNoise, uint32_t(double(seed) / 1.5), customization.NoiseColor, {size, most}, customization.NoiseTextireSheetTiles);
}

// Sets the chance of shore plants and shade plants on that square. Shore plants also grow in the squares beside the shore, but not where something is built. Shade plants
// need the shade of trees, and grow only where grass isn't hidden.
void ParticleGrass::MarkShoreAndShade(int x, int y)
{
    const EnviropmentObjectsGrid& grid = *Game().Enviropment->ObjectGrid();
    auto isShore = [&](int x, int y) { return grid.GetCell(x, y).WaterFilling == WaterFillingType::Coast; };
    float near = isShore(x, y) ? 1.0f : isShore(x - 1, y) || isShore(x + 1, y) || isShore(x, y - 1) || isShore(x, y + 1) ? 0.4f : 0.0f;
    // A single hide ends this, as alpha is then 254/255.
    bool isGreen = Mask(GrowsWith::Solid)->Get(x, y).a >= 1;
    // Only alpha changes, so the tint stays. For Shade, a light of 0.9 gives a chance of 0.25, and
    // 0.6 or less gives 1.
    auto set = [&](GrowsWith with, float chance) { Mask(with)->Set(x, y, Mask(with)->Get(x, y).WithAlpha(chance)); };
    set(GrowsWith::Shore, grid.GetCell(x, y).Type == CellType::Brick ? 0 : near);
    set(GrowsWith::Shade, isGreen ? Clamp01((1 - Game().Terrain->LightAt(x, y)) * 2.5f) : 0);
}

// ---------------------------------------------------------------- the plants

std::vector<Undergrowth> ParticleGrass::All() const
{
    std::vector<Undergrowth> all{{_particleSystemSolid, GrowsWith::Solid}, {_particleSystemNoise, GrowsWith::Noise}};
    all.insert(all.end(), _among.begin(), _among.end());
    // Layers that aren't set are dropped here, so callers can use Plants without a test.
    std::erase_if(all, [](const Undergrowth& each) { return !each.Plants; });
    return all;
}

// The two layers of grass are switched on in Update, one a frame, while the rest of the place is loaded.
void ParticleGrass::Enabled()
{
    if (Ref<core::QualityManager> quality = core::Dependency::Get<core::QualityManager>())
        quality->OnQualityChangedEvent.Add(this, &ParticleGrass::SwitchQuality);
    if (!Mask(GrowsWith::Solid))
        return;
    coming = All();
    // Shore and Shade get their chances in Show, so their plants wait until then.
    std::erase_if(coming, [](const Undergrowth& each) { return each.With == GrowsWith::Shore || each.With == GrowsWith::Shade; });
    SwitchQuality(0);
}
void ParticleGrass::Disabled()
{
    if (Ref<core::QualityManager> quality = core::Dependency::Get<core::QualityManager>(); quality && !core::CurrentGame::IsApplicationQuitting())
        quality->OnQualityChangedEvent.Remove(this, &ParticleGrass::SwitchQuality);
    for (const Undergrowth& each : All())                // else all layers would grow in the same frame when the place is shown again
        each.Plants->Object().SetActive(false);
}

void ParticleGrass::Show()
{
    isShown = true;
    for (int y = 0; y < Mask(GrowsWith::Solid)->Height(); y++)
        for (int x = 0; x < Mask(GrowsWith::Solid)->Width(); x++)
            MarkShoreAndShade(x, y);
    // Layers that grow already are in the list too; Update passes over them.
    coming = All();
    SwitchQuality(0);
}
void ParticleGrass::Hide()
{
    // Otherwise Update would switch the waiting layers on again.
    coming.clear();
    for (const Undergrowth& each : All())
        each.Plants->Object().SetActive(false);
}

// Grows all plants anew. Particles itself reduces their number to what the quality allows.
void ParticleGrass::SwitchQuality(int)
{
    if (!Mask(GrowsWith::Solid))
        return;
    _isTextureModified = false;
    if (_particleSystemSolid)
        _particleSystemSolid->SetBurst(_customization.SolidAmount);
    if (_particleSystemNoise)
        _particleSystemNoise->SetBurst(_customization.NoiseAmount);
    for (const Undergrowth& each : All())
    {
        bool isByChance = each.With == GrowsWith::Shore || each.With == GrowsWith::Shade;
        // 0.998 lies between 254/255, about 0.996, and 1, so that one hide is enough to keep grass
        // away. Shore and Shade hold chances such as 0.4, which that limit would cut off.
        each.Plants->SetGround(_terrainMeshRenderer, Mask(each.With), isByChance ? 0 : 0.998f);
        // Layers that are off only take over the settings; Update switches them on later.
        if (each.Plants->Object().IsActive())
            each.Plants->Play();
    }
}

// Grows the plants anew at most once a frame, however many squares have changed.
void ParticleGrass::Update()
{
    while (!coming.empty())
    {
        // Copied before the erase, which would leave a reference to the front element dangling.
        Ref<Particles> next = coming.front().Plants;
        coming.erase(coming.begin());
        if (next->Object().IsActive())
            continue;
        next->Object().SetActive(true);
        // Changed masks wait until the queue is empty, so that the layers already on don't grow
        // anew in the same frame.
        return;
    }
    if (_isTextureModified)
        SwitchQuality(0);
}

}
