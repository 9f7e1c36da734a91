// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/UIPool.h"

// Short messages over the world. Each comes from a pool, shows itself, and goes back when it is hidden.
namespace windows {

struct IPopup
{
    virtual ~IPopup() = default;
    // The same for the same words.
    virtual int GetUid() const = 0;
    // No popup can do that: throws std::logic_error.
    virtual void IncreaseTime(float time) = 0;
    virtual void Show(Handler<> onComplete) = 0;
    virtual void Hide() = 0;
    virtual void ConfigureTransform(Ref<SceneObject> parent, Vector3 offset) = 0;
    // Already in the player's language, with places for the others.
    virtual void SetText(const std::string& localizationValue, const std::vector<std::string>& param) = 0;
};

// What all have in common: words, and a way to come, stay and float away.
class PopupBase : public ui::CommonUIPoolObject, public IPopup
{
public:
    int GetUid() const override;
    void IncreaseTime(float time) override;
    void SetText(const std::string& localizationValue, const std::vector<std::string>& param) override;
    void Hide() override { Release(); }

protected:
    virtual Label& Words() const = 0;
    // So many units beside the middle of the canvas, y up.
    void PlaceAt(Vector2 point) { Part<Rect>(Object())->SetShift({point.x, -point.y}); }
    // It grows there, stays, and floats upwards: seconds for each.
    void Stand(Vector2 point, float come, float stay, float go, Handler<> onComplete);

private:
    void FloatAway(float share);

    std::string _localeKey;
    std::vector<std::string> _paramValues;
    Vector2 stands;
};

// An icon beside words.
class PopupMessage : public PopupBase
{
public:
    Ref<Image> icon;
    Ref<Label> labelMessage;

protected:
    Label& Words() const override { return *labelMessage; }
};

// Rises from somebody and fades.
class PopupFlyingUpLable : public PopupMessage
{
public:
    // Without an owner it stays hidden.
    void Show(Handler<> onComplete) override;
    void Hide() override;
    void ConfigureTransform(Ref<SceneObject> parent, Vector3 offset) override;
    // None: there is no icon.
    void SetSprite(Sprite value);
    void SetTextColor(Color value) { labelMessage->SetColor(value); }
    void SetIconColor(Color value) { icon->SetColor(value); }

private:
    void Rise(float share);
    Ref<SceneObject> _ownerTransform;
    Vector3 _offset;
};

enum class WarningLevel { Low, Medium, High };

// Stands in its place, the longer the worse it is, and then floats away.
class WarningPopup : public PopupMessage
{
public:
    void Show(Handler<> onComplete) override;
    // The offset is its place on the canvas.
    void ConfigureTransform(Ref<SceneObject>, Vector3 offset) override { _initPosition = {offset.x, offset.y}; }
    windows::WarningLevel WarningLevel() const { return _level; }
    void SetWarningLevel(windows::WarningLevel value);

private:
    Color _lowLevelColor{1, 1, 1, 1}, _mediumLevelColor{1, 1, 1, 1}, _highLevelColor{1, 1, 1, 1};
    Vector2 _initPosition;
    windows::WarningLevel _level{};
};

// A title and a line below it, such as of a wave.
class WaveInfoPopup : public PopupBase
{
public:
    void SetMessage(const std::string& format, const std::vector<std::string>& values);
    void ConfigureTransform(Ref<SceneObject>, Vector3 offset) override { _initPosition = {offset.x, offset.y}; }
    void Show(Handler<> onComplete) override { Stand(_initPosition, 0.4f, 10, 1, onComplete); }

    Ref<Label> titleLabel, messageLabel;

private:
    Label& Words() const override { return *titleLabel; }
    Vector2 _initPosition;
};

}
