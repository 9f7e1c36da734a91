/*
 * Lists the fields of each asset of presets and carries out the lookups on them. A gradient blends
 * its keys, and the other methods pick a colour, a mesh or a text key by an enum or a name.
 * Nothing here changes the assets, so the same input gives the same answer as long as their data
 * stays.
 */
#include "game/core/settings/Presets.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/settings/ActionPresets.h"
#include "game/core/settings/ColorPresets.h"
#include "game/core/settings/ItemRarity.h"
#include "game/core/settings/MeshPresets.h"
#include "game/core/settings/PlayerGender.h"
#include "game/core/settings/StringPresets.h"

namespace core {

ASSET(ColorPresets, brickSelectedColor, brickCantPlaceColor, itemCommonColor, itemUncommonColor, itemRareColor, itemUniqueColor, colorConnectionOnline,
      colorConnectionOffline, colorConnectionReconnect, textNormalColor, textNeedColor, textOverflowColor, durabilityGradient, healthGradient, rarityCellBGSprites)
ASSET(MeshPresets, playerFemaleBaseMeshes, playerMaleBaseMeshes, survivorFemaleMeshes, survivorMaleMeshes, _useDebugMesh, _debugMesh)
ASSET(ActionPresets, installTrapActionInfo)
ASSET(StringPresets, regularKey, rareKey, epicKey, legendaryKey)

Color Gradient::At(float share) const
{
    // Has to come first: without keys begin equals end, and the next test would read a key that
    // doesn't exist.
    if (keys.empty())
        return {};
    auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.at >= share; });
    // The share lies at or before the first key, so there is no earlier one to blend with.
    if (next == keys.begin())
        return next->color;
    if (next == keys.end())
        return keys.back().color;
    const Key& before = next[-1];
    // With keys at 0.2 and 0.6, a share of 0.5 gives 0.3 / 0.4 = 0.75, three quarters of the way
    // to the later colour. Two keys at the same position don't divide by zero, because the earlier
    // key lies below the share and the later one doesn't.
    return Lerp(before.color, next->color, (share - before.at) / (next->at - before.at));
}

Color ColorPresets::GetRarityColor(ItemRarity rarity) const
{
    // The fields' names are a step off the enum's: Rare takes itemUncommonColor, and Epic takes
    // itemRareColor.
    switch (rarity)
    {
    case ItemRarity::Regular: return itemCommonColor;
    case ItemRarity::Rare: return itemUncommonColor;
    case ItemRarity::Epic: return itemRareColor;
    case ItemRarity::Legendary: return itemUniqueColor;
    }
    // Reached only by a number outside the enum; gives an opaque grey.
    return {0.5f, 0.5f, 0.5f, 1};
}
Color ColorPresets::GetConnectionColor(ConnectionStatus status) const
{
    // Any status besides Online and Reconnect shows the offline colour.
    return status == ConnectionStatus::Online ? colorConnectionOnline : status == ConnectionStatus::Reconnect ? colorConnectionReconnect : colorConnectionOffline;
}

const std::string& MeshPresets::GetSurvivorMesh(PlayerGender gender, const std::string& name) const
{
    const std::vector<std::string>& all = gender == PlayerGender::Female ? survivorFemaleMeshes : survivorMaleMeshes;
    size_t sum = 0;
    // Adds up the bytes: "ab" gives 97 + 98 = 195, which among 4 meshes picks index 3. The cast
    // keeps letters beyond ASCII from counting as negative where char is signed.
    for (char letter : name)
        sum += uint8_t(letter);
    // The test for an empty list prevents a remainder by zero. Adding or removing a mesh gives
    // many names another body.
    return all.at(all.empty() ? 0 : sum % all.size());   // throws when there are none
}
const std::vector<std::string>& MeshPresets::GetPlayerBaseMeshArray(PlayerGender gender) const
{
    return gender == PlayerGender::Male ? playerMaleBaseMeshes : playerFemaleBaseMeshes;
}

const std::string& StringPresets::GetRarity(ItemRarity rarity) const
{
    switch (rarity)
    {
    case ItemRarity::Rare: return rareKey;
    case ItemRarity::Epic: return epicKey;
    case ItemRarity::Legendary: return legendaryKey;
    // Regular and unknown numbers share this key, so the returned reference is to a field in every
    // case.
    default: return regularKey;
    }
}

}
