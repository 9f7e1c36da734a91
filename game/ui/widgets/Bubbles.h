#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/UIPool.h"

// Signs over people and things in the world.
namespace ui {

// What a person says.
class ReplicaBubble : public CommonUIPoolObject
{
public:
    // The text itself, not a key.
    void ShowReplica(const std::string& replica);
    // Fades out, then calls back.
    void HideReplica(Handler<> callback = {});

private:
    Ref<Label> label;
    Ref<Rect> canvasGroup;
};

// The name of a person.
class NameBubble : public CommonUIPoolObject
{
public:
    void SetName(const std::string& value) { labelName->SetText(value); }

private:
    Ref<Label> labelName;
};

// The progress of a thing that works by itself, such as a bench, a repair or a timer. It takes clicks only so that
// taps on it don't go to a button nearby: the WorldTap on the same object handles them.
class CraftInfoBubble : public CommonUIPoolObject, public IClick
{
public:
    void OnPointerClick(Pointer&) override {}
    bool IsDone() const { return _isDone; }
    void SetIsDone(bool value);
    float Progress() const { return _progressImage->Fill(); }
    void SetProgress(float value) { _progressImage->SetFill(value); }
    void SetVisible(bool value) { _visiblePartTransform->SetActive(value); }
    // Whether it covers this point of the canvas, for taps on it.
    bool IsSeenAt(Vector2 place) const;
    // Takes effect at the next SetIsDone. Stands ready: nothing in the game uses it yet.
    void ChangeBubbleSprite(Sprite notReadySprite, Sprite readySprite);

private:
    Ref<Image> _iconImage;
    Ref<Ring> _progressImage;
    Sprite _notReadySprite, _readySprite;
    Ref<SceneObject> _visiblePartTransform;
    float _notReadyAlphaValue = 0.5f;
    bool _isDone = false;
};

// The progress of somebody's work. Stands ready: nothing in the game uses it yet.
class WorkInfoBubble : public CommonUIPoolObject
{
public:
    float Progress() const { return _imgProgress->Fill(); }
    void SetProgress(float value) { _imgProgress->SetFill(value); }
    bool IsDone() const { return _imgIcon->Shown() == _spriteReady; }
    void SetDone(bool value) { _imgIcon->SetSprite(value ? _spriteReady : _spriteNotReady); }
    void SetVisible(bool value) { _rectBase->SetActive(value); }

private:
    Ref<SceneObject> _rectBase;
    Ref<Gauge> _imgProgress;
    Ref<Image> _imgIcon;
    Sprite _spriteReady, _spriteNotReady;
};

}
