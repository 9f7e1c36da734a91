#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/core/pools/PoolableObject.h"

namespace ui {

// One message. It comes from the pool of its queue, and goes back when it has been read.
class NotificationBase : public core::PoolableObject
{
public:
    // What it says.
    const std::string& GUID() const { return guid; }
    virtual void Set(const std::string& text);
    virtual void Set(const std::string& text, Color textColor, Color iconColor);

    // Appears, moves from one point to another one, and fades. The points are offsets, y up, from something in the world that it
    // follows, or from the middle of the canvas.
    void Fly(SceneObject* follow, Vector2 startOffset, Vector2 targetOffset);
    // Fades where it is.
    virtual void Hide();
    void Release() override;
    void Created() override;

    Ref<Label> labelText;                                        // the one on the same object, unless content says otherwise
    Ref<Image> imageIcon;                                        // may be none
    float enableInterval = 0.25f, moveInterval = 1.25f, showInterval = 1.25f; // seconds, one after another
    float disableInterval = 0.5f;                                // of fading, while it is still shown
    Ease easeType = Ease::In;                                    // of its movement

protected:
    engine::Rect& Rect() const { return *Part<engine::Rect>(Object()); }
    // Goes on flying, and gives itself back at the end.
    void Fly(float seconds);

private:
    Vector2 Offset() const;                                      // where it has got to

    std::string guid;
    Ref<SceneObject> _parent;
    Vector2 base, _startOffset, _targetOffset;                   // base: what it follows, from the middle of the canvas
    float elapsed = 0;
};

}
