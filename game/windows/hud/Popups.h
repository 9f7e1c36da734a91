// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/UIPool.h"

// Short messages over the world. Each comes from a pool, and goes back there when it is hidden.
namespace windows {

struct IPopup
{
    virtual ~IPopup() = default;
    // Equal for equal texts.
    virtual int GetUid() const = 0;
    // Not supported by any popup: throws std::logic_error.
    virtual void IncreaseTime(float time) = 0;
    virtual void Show(Handler<> onComplete) = 0;
    virtual void Hide() = 0;
    virtual void ConfigureTransform(Ref<SceneObject> parent, Vector3 offset) = 0;
    // `localizationValue` is the text itself, not a key; `param` are the values for its places.
    virtual void SetText(const std::string& localizationValue, const std::vector<std::string>& param) = 0;
};

// Base of the popups: sets the text, and animates them.
class PopupBase : public ui::CommonUIPoolObject, public IPopup
{
public:
    int GetUid() const override;
    void IncreaseTime(float time) override;
    void SetText(const std::string& localizationValue, const std::vector<std::string>& param) override;
    void Hide() override { Release(); }

protected:
    virtual Label& Words() const = 0;
    // In canvas units from the middle of the canvas, y up.
    void PlaceAt(Vector2 point) { Part<Rect>(Object())->SetShift({point.x, -point.y}); }
    // Grows at this point, stays, and floats upwards. The times are in seconds.
    void Stand(Vector2 point, float come, float stay, float go, Handler<> onComplete);

private:
    void FloatAway(float share);

    std::string _localeKey;
    std::vector<std::string> _paramValues;
    Vector2 stands;
};

// An icon and a text.
class PopupMessage : public PopupBase
{
public:
    Ref<Image> icon;
    Ref<Label> labelMessage;

protected:
    Label& Words() const override { return *labelMessage; }
};

// A text that rises from an object in the world and fades.
class PopupFlyingUpLable : public PopupMessage
{
public:
    // Does nothing without an owner.
    void Show(Handler<> onComplete) override;
    void Hide() override;
    void ConfigureTransform(Ref<SceneObject> parent, Vector3 offset) override;
    // Without a sprite the icon is hidden.
    void SetSprite(Sprite value);
    void SetTextColor(Color value) { labelMessage->SetColor(value); }
    void SetIconColor(Color value) { icon->SetColor(value); }

private:
    void Rise(float share);
    Ref<SceneObject> _ownerTransform;
    Vector3 _offset;
};

enum class WarningLevel { Low, Medium, High };

// A warning at a fixed place. Higher levels stay longer.
class WarningPopup : public PopupMessage
{
public:
    void Show(Handler<> onComplete) override;
    // The offset is the place on the canvas.
    void ConfigureTransform(Ref<SceneObject>, Vector3 offset) override { _initPosition = {offset.x, offset.y}; }
    windows::WarningLevel WarningLevel() const { return _level; }
    void SetWarningLevel(windows::WarningLevel value);

private:
    Color _lowLevelColor{1, 1, 1, 1}, _mediumLevelColor{1, 1, 1, 1}, _highLevelColor{1, 1, 1, 1};
    Vector2 _initPosition;
    windows::WarningLevel _level{};
};

// A title and a line below it, for example about a wave of enemies.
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
