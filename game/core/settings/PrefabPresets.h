#pragma once
#include "game/core/pools/CompositeObjectPool.h"

namespace core {

enum class PlayerGender;

// Templates that code asks for, and the names by which pools know them.
class PrefabPresets : public Asset
{
public:
    // A body, and what makes it a man's or a woman's.
    IPoolIdentifier GetGenderSubmodulePoolId(PlayerGender gender) const;
    IPoolIdentifier GetPlayerPreviewPoolId(PlayerGender gender) const { return Of(playerPreview, gender); }
    // Of who plays now.
    IPoolIdentifier GetPlayerPreviewPoolId() const;
    IPoolIdentifier GetMainPlayerPoolId(PlayerGender gender) const { return Of(mainPlayerView, gender); }
    // It carries the identity of what lies in it.
    IPoolIdentifier GetPlayerCorpPoolId(PlayerGender gender, const std::string& corpUuid) const;
    IPoolIdentifier GetFakePlayerPoolId(PlayerGender gender, Value::List data) const;

    Ref<SceneObject> PropsPoolPrefab() const { return propsPool; }
    Ref<SceneObject> CharacterPoolPrefab() const { return characterPool; }
    Ref<SceneObject> PlayerPreviewManager() const { return playerPreviewManager; }
    Ref<SceneObject> QuestsManager() const { return questsManager; }
    Ref<SceneObject> ObjectPreview() const { return objectPreviewManager; }

    Ref<SceneObject> mainPlayerView, fakePlayerView, playerCorpView, characterMaleView, characterFemaleView, questsManager;
    Ref<SceneObject> objectPreviewManager, playerPreviewManager, playerPreview, propsPool, characterPool;

private:
    IPoolIdentifier Of(const Ref<SceneObject>& view, PlayerGender gender) const;
};

}
