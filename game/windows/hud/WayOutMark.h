#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "game/Game.h"

namespace windows {

// The nearest path that leads out of the place; none at night, and where there are no ways. The former one stays until another is clearly nearer.
std::optional<Vector3> NearestWayOut(Vector3 from, const std::optional<Vector3>& former = {});

// On the radar: where the nearest path leads out of the place. It waits at the rim until one comes near. At night nobody leaves.
class WayOutMark : public Component, public IStandsOverWorld
{
public:
    const std::optional<Vector3>& Way() const { return way; }

private:
    void Follow() override;

    std::optional<Vector3> way;
};

// On the radar: where the place ends, and whoever goes on leaves it. At night nobody does.
class EdgeLine : public Graphic, public IStandsOverWorld
{
public:
    // The pieces of it that the radar shows, each from one end to the other, in units from the radar's middle.
    std::vector<std::array<Vector2, 2>> Pieces() const;

private:
    void Follow() override;
    void Draw(Painter& to, Area area) override;

    Color _color;
    float _width = 4;
    float edge = 0;                                      // from the place's middle; 0: none is to be seen
    Vector2 middle;                                      // of the place
};

// On the radar at night: one of the sides from which foes come.
class WayInMark : public Component, public IStandsOverWorld
{
    void Follow() override;
    int _area = 0;                                       // which of those where they begin
};

}
