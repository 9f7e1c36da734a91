#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/UIPool.h"

// What stands over people and things in the world.
namespace ui {

// What somebody says.
class ReplicaBubble : public CommonUIPoolObject
{
public:
    // Already in the player's language.
    void ShowReplica(const std::string& replica);
    // And then.
    void HideReplica(Handler<> callback = {});

private:
    Ref<Label> label;
    Ref<Rect> canvasGroup;
};

// Who somebody is.
class NameBubble : public CommonUIPoolObject
{
public:
    void SetName(const std::string& value) { labelName->SetText(value); }

private:
    Ref<Label> labelName;
};

// How far something is that makes, waits or mends by itself.
class CraftInfoBubble : public CommonUIPoolObject
{
public:
    bool IsDone() const { return _isDone; }
    void SetIsDone(bool value);
    float Progress() const { return _progressImage->Fill(); }
    void SetProgress(float value) { _progressImage->SetFill(value); }
    void SetVisible(bool value) { _visiblePartTransform->SetActive(value); }
    // On the canvas.
    bool IsSeenAt(Vector2 place) const;
    // From the next SetIsDone on.
    void ChangeBubbleSprite(Sprite notReadySprite, Sprite readySprite);

private:
    Ref<Image> _iconImage;
    Ref<Ring> _progressImage;
    Sprite _notReadySprite, _readySprite;
    Ref<SceneObject> _visiblePartTransform;
    float _notReadyAlphaValue = 0.5f;
    bool _isDone = false;
};

// How far somebody's work is.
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
