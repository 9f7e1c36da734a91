#pragma once
#include "game/world/land/Cell.h"

namespace engine { class Sun; }

// Places that grow from a seed. Their settings say how they lie, what colours they have, and how much stands there; EnviropmentManager is
// what the rest of the game asks about the place it is in.
namespace world {

class EnviropmentSet;

// Grass and what grows among it, in two layers: one that is everywhere, and one that comes in spots.
struct GrassCustomization
{
    std::string TextureSheet;                            // pictures of blades; none: the layers have models of their own
    Cell Tiles{1, 1};                                    // columns and rows of that sheet
    Color SolidColor;
    Vector2 SolidSizeMinMax{0.7f, 1.3f};
    int SolidAmount = 0;                                 // at the best quality, as are all amounts
    Cell SolidTextireSheetTiles{1, 1};                   // the first and the last picture, counted from 1
    Color NoiseColor;
    int NoiseAmount = 0;
    float NoiseSize = 1, NoiseFactor = 0;                // the size of the plants, and the share by which they can be larger
    float NoiseSpotSize = 0.5f;                          // 0: hardly any; 1: everywhere
    Cell NoiseTextireSheetTiles{1, 1};
};

// How a place lies, and its light. Metres, seen from the place's middle.
class LocationSettings : public Asset
{
public:
    Vector3 MainLightRotation() const { return _mainLightRotation; }
    Color MainLightColor() const { return _mainLightColor; }
    float MainLightIntensity() const { return _mainLightIntensity; }
    float MainLightShadowStrenght() const { return mainLightShadowStrenght; }
    // Gives the light this rotation, colour and strength.
    void Shine(Sun& light) const;
    Vector2 PlaneSize() const { return _planeSize; }
    float QuadSize() const { return _quadSize; }
    // How many squares wide the edge is on which nobody walks.
    int BorderSizeQuads() const { return _borderSizeQuads; }
    float MaxHeight() const { return _maxHeight; }
    bool IsWaterEnabled() const { return _isWaterEnabled; }
    float WaterYPosition() const { return _waterYPosition; }
    bool IsUnderWater(Vector3 ground) const { return _isWaterEnabled && ground.y < _waterYPosition; }
    Color WaterColor() const { return _waterColor; }
    Color WaterColorDepth() const { return _waterColorDepth; }
    Color WaterColorFoam() const { return _waterColorFoam; }
    bool IsGrassExists() const { return _isExists; }
    const GrassCustomization& Grass() const { return _grass; }
    // These two stand ready: no place has any yet.
    const std::vector<Vector3>& PlayerSpawnPoints() const { return _playerSpawnPoints; }
    Ref<world::EnviropmentSet> EnviropmentSet() const;

    // How many squares the ground has along x and along z.
    Cell QuadsCount() const;
    // Half the size of what can be walked on.
    Vector2 LocationLocalExtents() const;

    Vector3 _mainLightRotation{44, 60, 0};
    Color _mainLightColor;
    float _mainLightIntensity = 3.1f, mainLightShadowStrenght = 1;
    Vector2 _planeSize{26, 26};
    float _quadSize = 1;
    int _borderSizeQuads = 0;
    float _maxHeight = 0;
    bool _isWaterEnabled = false;
    float _waterYPosition = 0;
    Color _waterColor, _waterColorDepth, _waterColorFoam;
    bool _isExists = false;
    GrassCustomization _grass;
    std::vector<Vector3> _playerSpawnPoints;
    Ref<SceneObject> _enviropmentSet;
};

}
