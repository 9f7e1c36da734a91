#pragma once
#include "game/core/pools/PoolableObject.h"

namespace core { enum class PlayerGender; }

namespace windows {

// A man and a woman, who stand back to back on a turntable. The one behind is only visible while it turns.
class StartScreenScenery : public Component
{
public:
    // Called with true when the turntable begins to turn, and with false when it stops.
    Handler<bool> GenderSelectionLockModeCallback;

    // Takes both out of their pool when the player can choose, else only the one that he is.
    void Init(bool isGenderSelectionMode);
    void OnGenderChanged(core::PlayerGender gender);
    // Shows or hides the one that isn't `gender`.
    void SetPreviewVisible(core::PlayerGender gender, bool isVisible);
    // Gives both back to their pool.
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
