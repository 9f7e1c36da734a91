#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Gauge.h"
#include "game/actors/targets/RadarMarkController.h"
#include "game/core/pools/ObjectPoolBase.h"

namespace actors {

class RadarController;

// One thing on the radar. It follows that thing; hunters and animals also turn with it, and at night they point at it from the rim.
class RadarMark : public core::PoolableObject, public IStandsOverWorld
{
public:
    void InitMark(RadarMarkType type, Ref<SceneObject> followTransform, bool showOutside);
    RadarMarkType Type() const { return _type; }

    void OnPop() override;
    void OnPush() override;

private:
    enum class Mode { Inside, Outside };

    void Follow() override;
    void FollowInside(Vector3 place);
    void FollowOutside(Vector3 way);
    void SetType(RadarMarkType value);
    void SetMode(Mode mode);

    Ref<Image> image;
    Ref<Rect> rectTransform;
    Ref<SceneObject> _followTransform;
    Ref<RadarController> _radarController;
    bool _isShowOutside = false, _needRotate = false;
    Mode _mode = Mode::Inside;
    RadarMarkType _type{};
};

// What lies around the player, seen from above. It is a pool of marks: whoever wants to be seen takes one.
class RadarController : public core::ObjectPoolBase
{
public:
    static constexpr float Range = 26;                   // metres

    // The player's position, from which the range is measured. The middle of the radar is where the camera looks.
    Vector3 PlayerWorldPosition;
    void SetPlayerWorldPosition(Vector3 position) { PlayerWorldPosition = position; }
    // In degrees, against the clock.
    void SetPlayerMarkAngle(float angle);
    // Units of the canvas for each metre, and to the rim.
    float MarkDistance() const;
    float RimDistance() const { return radarScaleFactor * Range * Range; }
    // Where it shows that point of the world, from its middle. What is too far away lies on the rim.
    Vector2 PlaceOf(Vector3 point) const;

    // A sign in its colour, and its share of a mark's size. Small ones lie below the others.
    struct Sign { Sprite sprite; Color color{1, 1, 1}; float size = 1; };
    // Throws std::out_of_range for a type that has none.
    const Sign& GetMarkSprite(RadarMarkType type) const { return marks.at(std::string(NameOf(type))); }
    // A new mark, still switched off; none when the pool has none.
    Ref<RadarMark> CreateMark();

private:
    void Created() override;

    float radarScaleFactor = 0.12f, homeScaleFactor = 0.12f;
    Ref<Rect> playerMark;
    Ref<SceneObject> markParent;
    std::map<std::string, Sign> marks;                   // by type
};

}
