#pragma once
#include "game/world/wild/WildLand.h"

namespace engine { class MeshRenderer; class Particles; class Random; }

namespace world {

// Things that stand in one way: what they look like, how many there are, where they like to be, and how they keep together.
struct Family
{
    std::vector<std::shared_ptr<Mesh>> meshes;           // one named twice comes twice as often
    Ref<SceneObject> thing;                              // what each one is a copy of
    int count = 10;
    float apart = 2;                                     // metres to the next thing, of any family
    Vector2 size{0.9f, 1.15f};
    Vector2 wood{0, 1};                                  // from glade to thicket
    Vector2 path{1.2f, 999}, water{0.5f, 999};           // metres from a path's middle, and from the shore
    int together = 1;                                    // so many stand in a group
    float within = 3;                                    // that is so wide
    float sink = 0;                                      // metres into the ground
    float shade = 0;                                     // how far it darkens the ground
    bool turned = true;                                  // each another way round
    bool lies = false;                                   // along the slope of the ground
    bool swims = false;                                  // lies on the water, not on its bed
};

// Small plants that cover the ground by the thousand. Their particles are off until the land is there.
struct Cover
{
    Ref<Particles> plants;
    Vector2 wood{0, 1}, path{0.7f, 999}, water{0.5f, 999};
    float patches = 0;                                   // metres from one patch to the next; 0: everywhere
};

// Lays out a place anew for each seed. The families come in their order: what must find room stands first.
class Wilderness : public Component
{
public:
    // Before it is switched on.
    void SetSeed(int value) { _seed = value; }

private:
    void Enabled() override;
    void Place(const Family& family, Random& dice);
    void Put(const Family& family, Vector2 place, Random& dice);
    void Grow(const Cover& cover);
    bool IsFree(Vector2 place, float apart) const;

    int _seed = 1;                                       // 0: another place at each visit
    Lay _lay;
    std::vector<Family> _families;
    std::vector<Cover> _covers;
    Ref<MeshRenderer> _ground, _water;

    struct Taken { Vector2 at; float apart; };
    std::vector<Taken> taken;
    std::unique_ptr<WildLand> land;
};

}
