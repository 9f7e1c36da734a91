#pragma once
#include "engine/picture/Material.h"
#include "game/world/land/BiomSettings.h"
#include "game/world/land/EnviropmentObjectsGrid.h"
#include "game/world/land/LandPicture.h"
#include "game/world/land/LocationSettings.h"

namespace engine { class MeshCollider; class MeshRenderer; class Particles; }

namespace world {

class ParticleGrass;

// Makes the ground of a place out of squares: hills, colours, water. All of it follows from the game's generator of random numbers, so that the
// same seed gives the same land. Whatever flattens or colours it does so before it is populated; spots of colour may also come later.
class TerrainGenerator : public Component
{
public:
    static constexpr const char *MATERIAL_PROPERTY_WATER_COLOR = "_Colorwater", *MATERIAL_PROPERTY_WATER_COLOR_DEPTH = "_ColorDepth", *MATERIAL_PROPERTY_WATER_COLOR_FOAM = "_ColorFoam";

    const Ref<world::LocationSettings>& LocationSettings() const { return settings; }
    const Ref<ParticleGrass>& Grass() const { return _grass; }
    bool IsGrassExists() const { return bool(_grass); }

    // ---- a launch, in this order
    void BuildMesh(Ref<world::LocationSettings> ls, const BiomSettings& biom, EnviropmentObjectsGrid& grid);
    // Marks the squares that are under water or at the shore, and rounds the shore. Called only when the place has water.
    void CalculateWaterFilling();
    void PopulateMesh();
    void BuildGrass(const GrassCustomization& grassCustomization, uint32_t seed);
    void InitTerrain();

    // ---- changes
    // Makes the ground level round a point; over `radiusCells` + `cellsLerp` more squares it rises to the hills again.
    void AddFlatSpot(Vector3 worldPosition, float height, int radiusCells, int cellsLerp);
    // The same for a turned box, with `cellsLerp` squares to rise. A gradient colours it from its inside to the edge, raggedly; `hideGrass` then keeps as much of
    // the grass as `minLerpFactor` says.
    void AddFlatRectangle(const Box& bounds, float boundsRotationY, float height, int cellsLerp, const core::Gradient* colorChange = nullptr, bool hideGrass = false, float minLerpFactor = 0);
    void AddColorSpot(Vector3 worldPosition, Color color, int radiusCells);
    // Darkens the ground round something that stands there.
    void Darken(Vector3 worldPosition, float radius, float strength);
    // How much light reaches a square: 1 under the open sky.
    float LightAt(int x, int y) const;

    void SetWaterMaterialSettings();
    // Despite its name, this hides the ground. Stands ready: nothing in the game uses it yet.
    void SetMeshVisible();
    void SetLeafsVisible(bool isVisible);
    void SetGrassVisible(bool isVisible);

private:
    void Created() override;
    void LateUpdate() override;
    void BuildHeights();
    std::vector<Color> BuildColors(const BiomSettings& biom) const;
    void AddQuad(int x, int y, Color mapColor, const BiomSettings& biom);
    void HideDrownedGrass(int x, int y);
    void SoftenShores();
    Vector3* Corners(int x, int y) { return &land.vertices[land.Quad(x, y)]; }

    Color _borderColor;
    Ref<SceneObject> _waterObject;
    std::shared_ptr<Material> _waterMaterial;
    Ref<Particles> _leafsParticle;
    Ref<ParticleGrass> _grass;
    Ref<MeshRenderer> _meshRenderer;
    Ref<MeshCollider> _meshCollider;

    Land land;
    Ref<world::LocationSettings> settings;
    EnviropmentObjectsGrid* _grid = nullptr;             // the grid of the last BuildMesh
    std::vector<Vector3> points;                         // the corners of all squares, so a row and a column more than there are squares
    bool isShown = false, isPictureOld = false;
};

// Colours the ground round its object.
class TerrainColorChanger : public Component
{
    void Started() override;
    Color _terrainChangeColor;
    int _terrainChangeCellsRadius = 2;
};

}
