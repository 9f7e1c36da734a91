/*
 * Builds the keys by which the pools find the parts of a person. Such a key joins the name of the
 * body's template with that of the looks, which the gender decides. Where a copy needs data of its
 * own, the body's part carries it as parameters.
 */
#include "game/core/settings/PrefabPresets.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/PlayerGender.h"

namespace core {

ASSET(PrefabPresets, mainPlayerView, fakePlayerView, playerCorpView, characterMaleView, characterFemaleView, questsManager,
          objectPreviewManager, playerPreviewManager, playerPreview, propsPool, characterPool)

static StringPoolIdentifier NameOfTemplate(const Ref<SceneObject>& view) { return StringPoolIdentifier(view ? view->Name() : ""); }

IPoolIdentifier PrefabPresets::GetGenderSubmodulePoolId(core::PlayerGender gender) const
{
    // Any value other than Male gets the female looks.
    return NameOfTemplate(gender == core::PlayerGender::Male ? characterMaleView : characterFemaleView);
}
IPoolIdentifier PrefabPresets::Of(const Ref<SceneObject>& view, core::PlayerGender gender) const
{
    // A view that isn't set gives an empty name here, not a failure.
    return CompositePoolIdentifier(NameOfTemplate(view), GetGenderSubmodulePoolId(gender));
}
// Reads the gender at each call, so a key that was kept from before a change still names the old
// looks.
IPoolIdentifier PrefabPresets::GetPlayerPreviewPoolId() const { return GetPlayerPreviewPoolId(Game().PlayerGender()); }
IPoolIdentifier PrefabPresets::GetPlayerCorpPoolId(core::PlayerGender gender, const std::string& corpUuid) const
{
    // Only the body's part carries the uuid; the looks have the same key as for anybody else.
    return CompositePoolIdentifier(PoolIdentifierWithParams(NameOfTemplate(playerCorpView), {Value(corpUuid)}), GetGenderSubmodulePoolId(gender));
}
IPoolIdentifier PrefabPresets::GetFakePlayerPoolId(core::PlayerGender gender, Value::List data) const
{
    return CompositePoolIdentifier(PoolIdentifierWithParams(NameOfTemplate(fakePlayerView), std::move(data)), GetGenderSubmodulePoolId(gender));
}

}
