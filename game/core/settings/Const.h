/*
 * Gathers constants that are known at compile time, grouped by topic; there is no state, and
 * nobody needs to create a Const. Many of the values are ids or names that have their counterpart
 * in the game's data, so they can't be changed here alone. Some strings are whole names, others
 * only parts from which code composes a name.
 */
#pragma once
#include <string>

namespace core {

// Numbers and names that several parts of the game share.
struct Const
{
    // ---- input
    static constexpr float JOYSTICK_MIN_VALUE = 0.1f, JOYSTICK_MIN_VALUE_SQR = JOYSTICK_MIN_VALUE * JOYSTICK_MIN_VALUE;

    // ---- places and people
    static constexpr float LOAD_SCREEN_FADE_INTERVAL = 1;                            // seconds
    // Both depend on the order of the pictures in that file: one inserted before them shifts what
    // these numbers show.
    static constexpr int PICTURE_AFTER_DEATH = 2, PICTURE_AFTER_DEFEAT = 3;          // indices of pictures of the loading screen, see content/loading.json
    static constexpr float PLAYER_FIND_WORK_RADIUS = 10;
    static constexpr int FIND_TERRAIN_TURNS = 20;
    static constexpr const char* TERRAIN_TAG = "Terrain";
    static constexpr const char* PREFAB_PREVIEW_POSTFIX = "_preview";

    // ---- blows
    static constexpr float DAMAGE_CALCULATION_FACTOR_1 = 45, DAMAGE_CALCULATION_FACTOR_2 = 4.8648f;
    // The four chances add up to 1 (0.1 + 0.45 + 0.35 + 0.1), so whoever raises one has to lower
    // another.
    static constexpr float HEAD_HIT_CHANSE = 0.1f, BODY_HIT_CHANSE = 0.45f, LEGS_HIT_CHANSE = 0.35f, FEET_HIT_CHANSE = 0.1f;
    // Weighted with the chances above, the factors average 0.2 + 0.63 + 0.42 + 0.1 = 1.35. A
    // change to either line moves that average, and with it the balance of blows.
    static constexpr float HEAD_DAMAGE_FACTOR = 2, BODY_DAMAGE_FACTOR = 1.4f, LEGS_DAMAGE_FACTOR = 1.2f, FEET_DAMAGE_FACTOR = 1;
    static constexpr float PVP_EXP_BASE = 5;

    // ---- timers
    static constexpr const char* ENERGY_TIMER_NAME = "energy_et";
    static constexpr const char* LEVEL_CAP_DEFENCE_TIMER_NAME = "level_cap_def_et";
    static constexpr const char* ELEVATOR_HP_TIMER_NAME = "elevator_et";
    static constexpr const char* MAP_WAY_TIMER_NAME = "map_way_et";

    // ---- influences
    static constexpr int INFLUENCE_BLEEDING = 150001, INFLUENCE_THIRST = 150002, INFLUENCE_HUNGER = 150003, INFLUENCE_POISON = 150004;
    // The ids of influences run on from 150001 to 150009 across these lines, and each number
    // stands here once.
    static constexpr int INFLUENCE_SLOW_MOVEMENT = 150005, INFLUENCE_STUN = 150006, INFLUENCE_RAGE = 150007;
    // These are ids of their own, apart from INFLUENCE_THIRST and INFLUENCE_HUNGER; a comparison
    // with one of a pair doesn't catch the other.
    static constexpr int INFLUENCE_THIRST_W = 150008, INFLUENCE_HUNGER_W = 150009;

    // ---- ids from the game's data that code uses
    static constexpr int ITEM_NOTHING = 0, ITEM_FIST = 1, ITEM_WATER = 10001, ITEM_WELL_WATER = 10115;
    // All the ITEM_ constants are repeated in ITEMS_APART below. A new one isn't kept apart until
    // it is added there, too.
    static constexpr int ITEM_COINS = 50008, ITEM_SUPPLY_CRATE = 50021, ITEM_SEALED_CRATE = 50030;
    // Items that other raiders never carry, and that the testers' panel doesn't offer.
    static constexpr int ITEMS_APART[] = {ITEM_NOTHING, ITEM_FIST, ITEM_WATER, ITEM_WELL_WATER, ITEM_COINS, ITEM_SUPPLY_CRATE, ITEM_SEALED_CRATE};
    // Plans and an order, not items, and therefore absent from ITEMS_APART.
    static constexpr int PLAN_BROKEN_RADIO = 100143, PLAN_RADIO = 100144, ORDER_MEND_RADIO = 200001;

    // A value is found again only under the same text, so a changed key no longer reaches what was
    // stored under the old one.
    static constexpr const char* RESOURCES_TRACKING_KEY = "resources_tracking";      // among the player's values
    static constexpr int RADIO_MESSAGES_COUNT = 60;
    static constexpr int PERQUISITES_OFFER_TOTAL_COUNT = 3, PERQUISITES_OFFER_ACTIVE_COUNT = 1;

    // ---- sounds: whole names, and the parts of composed names
    static constexpr const char* SOUND_LOADING_SCREEN = "UI_Loading_Screen";
    static constexpr const char* SOUND_PAUSE = "Global_Pause";
    static constexpr const char* SOUND_STEALTH_ON = "Player_Stealth_On";
    static constexpr const char* SOUND_STEALTH_OFF = "Player_Stealth_Off";
    static constexpr const char* MUSIC_EXPLORER = "Music_Explorer";
    static constexpr const char* MUSIC_DANGER = "Music_Danger";
    static constexpr const char* MUSIC_COMBAT = "Music_Combat";
    // The PARAMETER_ names stand for values that influence sounds, not for sounds that can be
    // played.
    static constexpr const char* PARAMETER_PLAYER_HEALTH = "Player_Health";
    static constexpr const char* PARAMETER_PLAYER_SPEED = "Player_Speed";
    static constexpr const char* PARAMETER_VOLUME_SOUND = "Volume_Sound";
    static constexpr const char* PARAMETER_VOLUME_MUSIC = "Volume_Music";
    static constexpr const char* SWITCH_MATERIAL = "Material";
    // Strings that begin with an underscore are endings and bring their own separator: "Weapon"
    // with this one gives "Weapon_Hit". The name in front must not end with an underscore.
    static constexpr const char* WEAPON_HIT = "_Hit";
    static constexpr const char* WEAPON_PREPARE = "_Prepare";
    static constexpr const char* SUFFIX_DAMAGE = "_Damage";
    static constexpr const char* SUFFIX_HEAL = "_Heal";
    static constexpr const char* SUFFIX_ACTIVATION = "_Activation";
    static constexpr const char* SUFFIX_PUT = "_Put";
    static constexpr const char* SUFFIX_REMOVE = "_Remove";
    // {0} and {1} are places to fill; with "a" and "b" the name becomes "Influence_a_b_Added".
    // INFLUENCE_REMOVED has the same two places.
    static constexpr const char* INFLUENCE_ADDED = "Influence_{0}_{1}_Added";
    static constexpr const char* INFLUENCE_REMOVED = "Influence_{0}_{1}_Removed";

    // ---- These stand ready: nothing in the game uses them yet.
    static constexpr float AGENT_DEFAULT_STOPING_DISTANCE = 0.1f, AGENT_RADIUS_UNIT = 0.6f;
    static constexpr float PLAYER_FIND_TARGET_RADIUS = 26;
    // The double backslash is an escape for a single one in the text, and the path has no file
    // extension.
    static constexpr const char* CRAFT_RECIPES_FILE = "Recipies\\craftRecipes";
    static constexpr const char* BUILDINGS_RECIPES_FILE = "Recipies\\buildingRecipes";
    static constexpr const char* BALANCE_FILE = "Recipies\\balance";
    static constexpr const char* ADS_ENERGY_TIMER_NAME = "ads_energy_et";
    static constexpr const char* SOUND_PLAYER_ALIVE = "Player_Alive";
    static constexpr const char* SWITCH_WEAPON = "Weapon";
    static constexpr const char* SOUND_THIRST = "_Thirst";
    static constexpr const char* SOUND_HUNGER = "_Hunger";
    // Has no underscore, unlike WEAPON_HIT and WEAPON_PREPARE, so code that appends it must add
    // the separator.
    static constexpr const char* WEAPON_ATTACK = "Attack";
    static constexpr const char* WEAPON_MELE = "Mele";                               // a ranged weapon without ammunition
    static constexpr const char* WEAPON_UNARMED = "Weapon_Unarmed";
    static constexpr const char* WEAPON_MISFIRE = "Weapon_Misfire";
    // The compiler takes the array's size from the list, so an ending can be added without
    // changing a count.
    static constexpr const char* ENEMY_SOUNDS[] = {"_Steps", "_Idle1", "_Idle2", "_Attack1", "_Attack2", "_Attack_Ability", "_Attack_Ability_2",
                                                   "_InTrap_Start", "_InTrap_Idle", "_Hit", "_Dead", "_Fell"};
    // The prefixes leave the separator to the suffixes: "Loot" and "_Open" give "Loot_Open".
    static constexpr const char* PREFIX_WEAPON = "Weapon";
    static constexpr const char* PREFIX_INFLUENCE = "Influence";
    static constexpr const char* PREFIX_LOOT = "Loot";
    static constexpr const char* SUFFIX_OPEN = "_Open";
    static constexpr const char* SUFFIX_CLOSE = "_Close";
};

}
