/*
 * Plays a short chain of events. The fire burns its wood piece by piece, and when it has gone out,
 * the wolves flee and the Teller opens the chest, which hands out its loot once the lid is up. The
 * listeners subscribe at their start, and fire, chest and wolves each destroy their own object
 * when they are done.
 */
#include "game/playground/Camp.h"

namespace playground {

Routine CampFire::Burn()
{
    while (_wood > 0)
    {
        co_await Seconds(_secondsPerPiece);
        // The piece is taken off first, so listeners hear what is left: 2, 1 and 0 for three
        // pieces. Guests are warmed after the last piece too.
        OnWoodChanged.Raise(--_wood);
        for (Ref<IWarmable> guest : FindAll<IWarmable>())
            if (Distance(guest.Object(), Object()) < _warmRadius)
                guest->Warm(5);
    }
    // The glow fades for two seconds before anybody hears that the fire is out.
    co_await Animate(_glow, &Lamp::SetStrength, _glow->Strength(), 0, 2);
    OnBurnedOut.Raise();
    Destroy(Object());                                   // at the end of the frame, so the fire still exists until this call has ended
}

void Chest::Open()
{
    // HandOut hangs on the end of the animation, so no loot comes out of a chest that is still
    // opening.
    Animate(_lid, &SceneObject::SetLocalAngles, {}, {_openAngle, 0, 0}, 0.6f).SetEase(Ease::OutBack).Then(this, &Chest::HandOut);
}
void Chest::HandOut()
{
    for (const Loot& loot : _contents)
        OnLoot.Raise(loot);
    Destroy(Object());
}

void Wolf::Started()
{
    // The cub template should have a _litter of 0: each copy runs Started too, and would otherwise
    // have cubs of its own.
    for (int i = 0; i < _litter; i++)
        Copy(_cub, Object().Parent());                   // created and enabled when Copy returns
    if (_grown)
        After(60, this, &Wolf::GrowUp);
    if (Ref<CampFire> fire = Find<CampFire>())
        fire->OnBurnedOut.Add(this, &Wolf::Flee);        // the subscription ends with the wolf, so nobody has to remove it
}
void Wolf::GrowUp()
{
    // The grown wolf takes the place of this one, so it is copied while the old position can still
    // be read.
    Copy(_grown, Object().Parent(), Object().Position());
    Destroy(Object());
}
void Wolf::Flee()
{
    LogInfo(Object().Name() + " leaves, " + std::to_string(int(_warmth)) + " degrees warm");
    Destroy(Object());
}

void Teller::Started()
{
    _fire->OnWoodChanged.Add(this, &Teller::SayWood);
    _fire->OnBurnedOut.Add(this, &Teller::OpenChest);
    _chest->OnLoot.Add(this, &Teller::SayLoot);
}
void Teller::SayWood(int left) { LogInfo("Wood left: " + std::to_string(left)); }
void Teller::SayLoot(const Loot& loot) { LogInfo("In the chest: " + loot.item + " x" + std::to_string(loot.count)); }
void Teller::OpenChest() { _chest->Open(); }

COMPONENT(CampFire, _wood, _secondsPerPiece, _warmRadius, _glow)
COMPONENT(Chest, _contents, _lid, _openAngle)
COMPONENT(Wolf, _litter, _warmth, _cub, _grown)
COMPONENT(Teller, _fire, _chest)

}
