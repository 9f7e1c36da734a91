/*
 * Reads the game's data from JSON into the lists of a new DataBase and corrects values that are
 * out of range. The RECORD lines name the members of each type. ReadLists matches the members of
 * the document to lists, ignoring case, and ReadList reads each element through the ReadElement of
 * its type, so that one broken element doesn't spoil the rest. ReadDataBase then checks what the
 * game can't do without. Nothing is linked here: Initialise and CreateAssets must still be called
 * on the result.
 */
#include "engine/base/Json.h"
#include "game/config/balance/DataBase.h"
#include "game/config/balance/Search.h"
#include "game/save/ContainerType.h"

namespace config {

// ---- the members of each element in the document, in their order
#define ELEMENT id, name, localizationKey, level, sortingOrder, tier, baseType, prefabId
#define ITEM ELEMENT, maxDurability, stack, itemType, quality
#define CONSTRUCTION ELEMENT, hp, maxCount, filterType, buildPlaceType, constructionType
#define BLUEPRINT ELEMENT, xp, show, blueprintType, receiptId, target
#define ATTACK damage, minFactor, maxFactor, baseTime, distance, castTime, noise, aoeAngle, hasClipEvent
#define CRITICAL ATTACK, criticalFactorBase, criticalFactorStealth, criticalChance
// Each macro repeats its base and adds its own members, so DEBUFF has 17: nine of ATTACK, three of
// CRITICAL and five more.
#define DEBUFF CRITICAL, debuffDuration, debuffInterval, debuffFactor, debuffRange, debuffType

// Pointers such as the Item of a Receipt aren't named in these records, since Init sets them later
// from the ids.
RECORD(BaseCriticalAttack, CRITICAL)
RECORD(BaseDebuff, DEBUFF)
RECORD(BaseSpecialAttack, DEBUFF)
RECORD(Receipt, id, count)
RECORD(AmmoModel, ITEM)
RECORD(WeaponModel, ITEM, attack, meleFactor, deterioration, targetAmmo, hasClipEvent)
RECORD(ArmorModel, ITEM, armor, addHeals, slot)
RECORD(BackpackModel, ITEM, slot, size)
RECORD(BuildingModel, CONSTRUCTION)
RECORD(EnemyModel, ELEMENT, hp, xp, moveSpeed, detectionAngle, detectionDistance, selectionSize, symbioteType, baseAttack, specialAttack, trigger)
RECORD(FoodModel, ITEM, heals, hunger, thirst, energy)
RECORD(FurnitureModel, CONSTRUCTION, furnitureType)
RECORD(BaseConstructionModel, CONSTRUCTION, craftPlaceType)
RECORD(ResourceModel, ITEM)
RECORD(SpawnModel, ELEMENT, spawnType, targetLevel, wave, delayBetweenEnemies, delay, subWaveNumber, sourceEnemies, sourceSubWaves)
RECORD(ToolModel, ITEM, action, extraChance, toolType, hasClipEvent, targetResources)
RECORD(TransmuteModel, ITEM, craftPlace, targetItem, useItem)
RECORD(TrapModel, ITEM, attack, debuff)
RECORD(LevelModel, ELEMENT, experience)
RECORD(LocationSpawnModel, ELEMENT, spawnType, minCount, maxCount, sourceEnemies)
RECORD(SpecialModel, ITEM, specialType)
RECORD(InfluenceModel, ELEMENT, triggerInterval, affectTime, wwiseAlias, colorHex, particleEffectTag, iconName, damageArmor, effects)
RECORD(CollectableModel, ELEMENT, creationTime, lifeTime, baseCollectable, receiptId, repeatCount, isOverflow, isTake, mass, Rewards)
RECORD(PerquisiteModel, ELEMENT, actorPropertyType, value, rarity, filters, baseId, nextRankId, weigth, iconId)
RECORD(PerquisiteFilterModel, ELEMENT, key, list)
RECORD(ReceiptModel, ELEMENT, resources)
RECORD(CraftBlueprintModel, BLUEPRINT, creationTime, craftPlace)
RECORD(BuildBlueprintModel, BLUEPRINT)

namespace {

// Replaces a quality that doesn't exist by the nearest one.
void Grade(ItemQualityTypes& quality) { quality = ItemQualityTypes(std::clamp(int(quality), int(ItemQualityTypes::Regular), int(ItemQualityTypes::Legendary))); }
// At least one piece of an item fits into a cell.
void LimitStack(int& stack) { stack = std::max(stack, 1); }
// Unlike a stack, a pack may have size 0; a negative size becomes 0 too.
void LimitPack(int& size) { size = std::clamp(size, 0, save::MostCells); }
// Removes empty entries.
template<class T> void DropEmpty(std::vector<T>& entries)
{
    std::erase_if(entries, [](const T& entry) {
        // An entry with an enemy member is judged by that alone. Others, such as Receipt, need an
        // id other than 0 and a positive count: id 7 with count 0 is dropped.
        if constexpr (requires { entry.enemy; })
            return entry.enemy == 0;
        else
            return entry.id == 0 || entry.count <= 0;
    });
}

using ElementReader = std::unique_ptr<BaseElementModel> (*)(JsonReader& from);
template<class T> std::unique_ptr<BaseElementModel> ReadElement(JsonReader& from)
{
    auto element = std::make_unique<T>();
    ReadJson(from, *element);
    // These tests go by member name, not by type, so a new type with a member called quality,
    // rarity, stack, size, sourceEnemies or resources is corrected too.
    if constexpr (requires { element->quality; })
        Grade(element->quality);
    if constexpr (requires { element->rarity; })
        Grade(element->rarity);
    if constexpr (requires { element->stack; })
        LimitStack(element->stack);
    if constexpr (requires { element->size; })
        LimitPack(element->size);
    if constexpr (requires { element->sourceEnemies; })
        DropEmpty(element->sourceEnemies);
    if constexpr (requires { element->resources; })
        DropEmpty(element->resources);
    // The element is returned even after a failed read: ReadList goes by the state of the reader,
    // and needs the id for its message.
    return element;
}

// Leaves out broken elements, and continues behind them.
void ReadList(JsonReader& from, std::string_view name, AnyElementList& list, ElementReader read)
{
    // If the document has a list twice, the later one replaces the earlier.
    list.clear();
    from.EnterList();
    for (int number = 1; from.NextItem(); number++)
    {
        // An empty entry still counts: after one null, the next element is reported as number 2.
        if (from.TakeNull())
            continue;
        // The copy serves as a bookmark. A failed read stops somewhere inside the element; going
        // back to the copy also drops the failure, and Skip then passes the whole element.
        JsonReader before = from;
        std::unique_ptr<BaseElementModel> element = read(from);
        if (!from.HasFailed())
            list.Add(std::move(element));
        else
        {
            // The id tells something only if it was read before the failure.
            LogError(Format("the game's data: {0}, number {1}, id {2}: it can't be read and is left out", name, number, element->id));
            from = before;
            from.Skip();
        }
    }
}

// Lists that the document lacks stay empty.
bool ReadLists(std::string_view text, DataBase& to)
{
    JsonReader from(text);
    from.EnterObject();
    for (std::string_view member; from.NextMember(member);)
    {
        bool isKnown = false;
        ForLists(to, [&]<class T>(std::string_view name, ElementList<T>& list) {
            // ForLists can't be stopped early, so isKnown keeps further lists from reading once
            // the value has been consumed.
            if (isKnown || ToLower(name) != ToLower(member))
                return;
            isKnown = true;
            ReadList(from, name, list, ReadElement<T>);
        });
        // The value of an unknown member must be passed too, or the next member would be sought
        // inside it.
        if (!isKnown)
            from.Skip();
    }
    // Elements that were left out don't count as a failure here. When this is false the lists may
    // be partly filled, and ReadDataBase drops them all.
    return from.Finish();
}

}

std::shared_ptr<DataBase> ReadDataBase(std::string_view text)
{
    auto data = std::make_shared<DataBase>();
    if (!ReadLists(text, *data))
    {
        LogError("the game's data: this is no right JSON document");
        return nullptr;
    }
    // Weapon 1 is the player's bare hands. Only a tool may have the same id, since a tool's attack is the weapon of its id.
    ForLists(*data, []<class T>(std::string_view, ElementList<T>& list) {
        // Lists that hold no items, such as Buildings, are passed over at compile time.
        if constexpr (std::is_base_of_v<BaseItemModel, T> && !std::is_same_v<T, WeaponModel> && !std::is_same_v<T, ToolModel>)
            list.RemoveIf([](const BaseElementModel& element) { return element.id == 1; });
    });
    // The game can do without anything else that is missing.
    const WeaponModel* fist = ElementIndex{&data->Weapons}.Find<WeaponModel>(1);
    if (fist && !fist->targetAmmo)
        return data;
    // This is also reached when weapon 1 is missing or was left out as unreadable.
    LogError("the game's data: weapon 1 must be bare hands, without ammunition");
    return nullptr;
}

}
