#pragma once
#include "game/core/pools/CompositeObjectPool.h"

namespace core {

enum class PlayerGender;

// Templates that code asks for, and their keys in the pools.
class PrefabPresets : public Asset
{
public:
    // The key of a person's second part: the looks of a man or a woman.
    IPoolIdentifier GetGenderSubmodulePoolId(PlayerGender gender) const;
    IPoolIdentifier GetPlayerPreviewPoolId(PlayerGender gender) const { return Of(playerPreview, gender); }
    // The same for the gender that the player has chosen.
    IPoolIdentifier GetPlayerPreviewPoolId() const;
    IPoolIdentifier GetMainPlayerPoolId(PlayerGender gender) const { return Of(mainPlayerView, gender); }
    // The key carries `corpUuid`, by which the body's loot is found.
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
