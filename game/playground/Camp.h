#pragma once
#include "engine/picture/Light.h"
#include "game/Game.h"

// A small camp that shows how objects live, wait, raise events and copy themselves: the shortest way to learn the engine.
namespace playground {

struct IWarmable { virtual ~IWarmable() = default; virtual void Warm(float degrees) = 0; };

// Burns its wood, warms everybody near it, and tells when it has gone out.
class CampFire : public Component
{
public:
    Event<int> OnWoodChanged;
    Event<> OnBurnedOut;
private:
    int _wood = 3;
    float _secondsPerPiece = 20, _warmRadius = 4;
    Ref<Lamp> _glow;
    void Enabled() override { Start(Burn()); }
    Routine Burn();
};

struct Loot { std::string item; int count = 1; };

// Opens its lid, and then hands out its contents.
class Chest : public Component
{
public:
    Event<const Loot&> OnLoot;
    void Open();
private:
    std::vector<Loot> _contents;
    Ref<SceneObject> _lid;
    float _openAngle = -70;
    void HandOut();
};

class Wolf : public Component, public IWarmable
{
public:
    void Warm(float degrees) override { _warmth += degrees; }
private:
    int _litter = 0;
    float _warmth = 20;
    Ref<Wolf> _cub, _grown;                              // templates
    void Started() override;
    void GrowUp();
    void Flee();
};

// Logs what happens, and opens the chest when the fire has gone out.
class Teller : public Component
{
    Ref<CampFire> _fire;
    Ref<Chest> _chest;
    void Started() override;
    void SayWood(int left);
    void SayLoot(const Loot& loot);
    void OpenChest();
};

}
