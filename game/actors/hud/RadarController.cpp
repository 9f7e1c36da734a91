/*
 * Places marks on the radar and keeps them on the things they follow. A mark is popped from the
 * controller's pool, finds its parts in OnPop, and must then get InitMark before Follow has
 * anything to follow. Follow measures the range from the player's position, but the place inside
 * comes from PlaceOf, which measures from the camera. Leaving or entering the range switches the
 * mode, and with it the sign of hunters and animals.
 */
#include "game/actors/hud/RadarController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"
#include "game/world/Here.h"

namespace actors {

using world::IsIn, world::StageType;

COMPONENT(RadarMark)
COMPONENT(RadarController, radarScaleFactor, homeScaleFactor, playerMark, markParent, marks)

struct RadarMarkPoolObjectList : core::PoolableObjectList { bool AssetFilter(const core::PoolableObject& model) const override { return Fills<RadarMark>(model); } };
ASSET(RadarMarkPoolObjectList)

void RadarController::Created()
{
    ObjectPoolBase::Created();
    if (Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>())
        interface->Radar = this;
}
void RadarController::SetPlayerMarkAngle(float angle)
{
    if (Object().IsActive())
        playerMark->SetAngle(-angle);
}
// Only the scale of places changes at home and at night; the rim is still reckoned with
// radarScaleFactor.
float RadarController::MarkDistance() const { return (IsIn(StageType::Home) || IsIn(StageType::Night) ? homeScaleFactor : radarScaleFactor) * Range; }
Vector2 RadarController::PlaceOf(Vector3 point) const
{
    const Vector3 way = (point - CameraFollowController::WorldPosition) * MarkDistance();
    const Vector2 shift{way.x, -way.z};
    // Shortens what lies beyond the rim and keeps its direction. With a factor of 0.12 a metre is
    // 3.12 units and the rim is at 81.12: 10 metres give 31.2, while 40 metres give 124.8 and are
    // scaled by 0.65. The lower bound of 1 prevents a division by zero in the middle.
    return shift * std::min(1.f, RimDistance() / std::max(Length(shift), 1.f));
}
Ref<RadarMark> RadarController::CreateMark() { return Pop<RadarMark>(core::StringPoolIdentifier("RadarMark"), {}, {}, false, markParent.Get()); }

// ---- one mark
void RadarMark::OnPop()
{
    PoolableObject::OnPop();
    // A mark that comes out of the pool again still has its parts, so they are looked up only the
    // first time.
    if (_radarController)
        return;
    _radarController = dynamic_cast<RadarController*>(Pool().Get());
    image = Object().Get<Image>();
    rectTransform = Object().Get<Rect>();
}
void RadarMark::OnPush()
{
    rectTransform->SetAngle(0);
    PoolableObject::OnPush();
}
void RadarMark::InitMark(RadarMarkType type, Ref<SceneObject> followTransform, bool showOutside)
{
    // Set directly and not by SetMode, which would change the sign of the type that the mark had
    // before.
    _mode = Mode::Inside;
    SetType(type);
    _followTransform = followTransform;
    _needRotate = type == RadarMarkType::Enemy || type == RadarMarkType::FriendlyAnimal;
    // Types that don't turn are never shown on the rim, whatever the caller asks for.
    _isShowOutside = showOutside && _needRotate;
}
void RadarMark::SetType(RadarMarkType value)
{
    if (std::exchange(_type, value) == value)
        return;
    const RadarController::Sign& sign = _radarController->GetMarkSprite(value);
    image->SetSprite(sign.sprite);
    image->SetColor(sign.color);
    rectTransform->SetScale(sign.size);
    rectTransform->SetOrder(sign.size < 1 ? 0 : 1);
}
void RadarMark::SetMode(Mode mode)
{
    if (std::exchange(_mode, mode) == mode)
        return;
    if (_type == RadarMarkType::Enemy || _type == RadarMarkType::EnemyOut)
        SetType(mode == Mode::Outside ? RadarMarkType::EnemyOut : RadarMarkType::Enemy);
    if (_type == RadarMarkType::FriendlyAnimal || _type == RadarMarkType::FriendlyAnimalOut)
        SetType(mode == Mode::Outside ? RadarMarkType::FriendlyAnimalOut : RadarMarkType::FriendlyAnimal);
}

// Moves the mark to the thing that it stands for. When that is gone, the mark stays as it was until it is released.
void RadarMark::Follow()
{
    if (!_followTransform)
        return;
    Vector3 place = _followTransform->Position(), way = place - _radarController->PlayerWorldPosition;
    // The height counts too, as the whole vector is measured.
    bool isInside = SquaredLength(way) < RadarController::Range * RadarController::Range;
    rectTransform->SetOpacity(isInside || _isShowOutside ? 1 : 0);
    if (isInside)
        FollowInside(place);
    else if (_isShowOutside)
        FollowOutside(way);
}
void RadarMark::FollowInside(Vector3 place)
{
    SetMode(Mode::Inside);
    rectTransform->SetShift(_radarController->PlaceOf(place));
    rectTransform->SetAngle(_needRotate ? _followTransform->Angles().y : 0);
}
void RadarMark::FollowOutside(Vector3 way)
{
    SetMode(Mode::Outside);
    way = Normalized(way);
    rectTransform->SetShift(Vector2{way.x, -way.z} * _radarController->RimDistance());
    // 0 degrees is along z, which is up on the radar; a thing along x gives 90.
    rectTransform->SetAngle(std::atan2(way.x, way.z) * ToDegrees);
}

}
