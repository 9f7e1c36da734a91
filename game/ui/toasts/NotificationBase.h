#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/core/pools/PoolableObject.h"

namespace ui {

// A short message on the screen or over the world. It comes from the pool of its NotificationQueue, and goes back there at the end.
class NotificationBase : public core::PoolableObject
{
public:
    // The text of the message, by which messages are compared.
    const std::string& GUID() const { return guid; }
    virtual void Set(const std::string& text);
    virtual void Set(const std::string& text, Color textColor, Color iconColor);

    // Appears, moves from one offset to the other, fades, and goes back to the pool. Offsets are in canvas units, y up, from the object
    // that it follows, or from the middle of the canvas without one.
    void Fly(SceneObject* follow, Vector2 startOffset, Vector2 targetOffset);
    // Fades at its current place.
    virtual void Hide();
    void Release() override;
    void Created() override;

    Ref<Label> labelText;                                        // the label on the same object, unless content names another
    Ref<Image> imageIcon;                                        // can be none
    float enableInterval = 0.25f, moveInterval = 1.25f, showInterval = 1.25f; // seconds for appearing, for moving, and for staying after that
    float disableInterval = 0.5f;                                // seconds of fading, at the beginning of showInterval
    Ease easeType = Ease::In;                                    // of the movement

protected:
    engine::Rect& Rect() const { return *Part<engine::Rect>(Object()); }
    // Continues the flight by this time. Called in each frame.
    void Fly(float seconds);

private:
    Vector2 Offset() const;                                      // the current offset

    std::string guid;
    Ref<SceneObject> _parent;
    Vector2 base, _startOffset, _targetOffset;                   // base: the place of the followed object, from the middle of the canvas
    float elapsed = 0;
};

}
