#pragma once
#include "game/core/pools/PoolableObject.h"

namespace core { enum class PlayerGender; }

namespace windows {

// A man and a woman stand back to back on a turntable. The one who is behind can't be seen but for the swing to the other one.
class StartScreenScenery : public Component
{
public:
    // True while it swings.
    Handler<bool> GenderSelectionLockModeCallback;

    // Who comes in: both, when there is a choice.
    void Init(bool isGenderSelectionMode);
    void OnGenderChanged(core::PlayerGender gender);
    // Shows or hides the other one.
    void SetPreviewVisible(core::PlayerGender gender, bool isVisible);
    // Both go back to where they came from.
    void OnStartGame();

private:
    static constexpr float MALE_AHGLE = 180, FEMALE_ANGLE = 0;
    Routine RotatePivotCoroutine(float delay, float angle);
    Ref<core::PoolableObject> Place(core::PlayerGender gender, SceneObject& where);

    Ref<SceneObject> _previewPivot, _femalePosition, _malePosition;
    Ref<core::PoolableObject> _femalePreview, _malePreview;
    bool _isAnimating = false;
};

}
