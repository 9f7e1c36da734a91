/*
 * Declares the game's analytics events as constant objects that are called like functions. A call
 * passes the values in the order in which the row lists its parameters, and the object sends the
 * event. Where a row isn't enough, the group has a function instead, or structs that write several
 * parameters from one argument; their code is in AnalyticsHelper.cpp. PlayerCounters also hands
 * some of these objects on as callbacks for its counts. The two macros that make the rows are
 * removed again at the end, so they don't reach the files that include this one.
 */
#pragma once
#include "game/core/StageIDs.h"
#include "game/services/analytics/Sender.h"

// All events that the game sends to analytics, with their parameters.
//     services::AnalyticsHelper::Build::build_place("wall", "button");
// Inside these namespaces, names such as Player and Inventory are groups of events. The game's own classes need their namespace in front.

// An EVENT has the same name in code and in analytics, an EVENT_NAMED has another one there.
#define EVENT(name, ...) inline constexpr Sender name{#name __VA_OPT__(,) __VA_ARGS__};
// Serves names that several rows share or that contain a placeholder, as neither could be an
// identifier here. In both macros __VA_OPT__ drops the comma when there are no parameters. EVENT
// takes its text from the identifier, so renaming such a row also renames the event in analytics.
#define EVENT_NAMED(row, name, ...) inline constexpr Sender row{name __VA_OPT__(,) __VA_ARGS__};

namespace services::AnalyticsHelper {

using namespace telling;

// ---------------------------------------------------------------- beginning, settings, saves
namespace Start {
// A row without parameters expands to a Sender that holds just its name, here Sender
// new_install{"new_install"}. The row game_run is called from AnalyticsHelper.cpp with the name of
// the service.
EVENT(new_install)
EVENT(game_start)
EVENT(open_by_notification, Int("push_id"))
EVENT(game_run, Key(""))                                                            // a service is about to start
EVENT(start_screen_news)
EVENT(start_screen_name, Text("name"))
EVENT(start_screen_gender, Choice("gender", "male", "female"))
EVENT(start_screen_play)
EVENT(story_next)
EVENT(story_skip)
}
namespace Settings {
// The order of a row is the order of the arguments: restart_open(7, 250, 40) means level 7, money
// 250 and exp 40.
EVENT(settings_restart)
EVENT(restart_open, Int("level"), Int("money"), Int("exp"))
EVENT(restart_close, Choice("status", "restart", "cancel"))
EVENT(restart_deferred, Text("date"))
EVENT(settings_language, Text("lang"))
EVENT(settings_fps, Text("fps"))
EVENT(settings_quality, Text("quality"))
EVENT(settings_music, Bool("enabled"))
EVENT(settings_sound, Bool("enabled"))
EVENT(settings_name, Text("name"))
EVENT(settings_googleplay, Bool("enabled"))
EVENT(settings_privacy)
EVENT(settings_authors)
EVENT(settings_facebook)
EVENT(settings_vk)
EVENT(settings_email)
EVENT(settings_instagram)
EVENT(settings_bugreport)
EVENT(reset_ump_cooldown, Key())                                                    // "button" or "auto": who asks for consent again
}
namespace Rate {
// Both values are Int, so the compiler doesn't notice when they are swapped. The level comes
// first.
EVENT(rate_star, Int("level"), Int("stars"))
EVENT(rate_submit, Int("level"), Int("stars"))
}
namespace GameServices {
// These five rows share the event name game_save and differ in their parameter alone. Each needs
// an identifier of its own, because one namespace can't hold two variables of the same name.
EVENT_NAMED(ReadProcess, "game_save", Text("read_process"))
EVENT_NAMED(ReadConflictService, "game_save", Details("read_conflict"))
EVENT_NAMED(WriteStart, "game_save", Details("write_start"))
EVENT_NAMED(WriteComplete, "game_save", Details("write_complete"))
EVENT_NAMED(WriteConflict, "game_save", Details("write_conflict"))
}
namespace Stack {
// The two numbers are told apart by their place only: primary, then secondary.
EVENT(stack_split, Text("item_id"), Int("primary"), Int("secondary"))
}
namespace UI {
EVENT(item_info, Text("window"))
}

// ---------------------------------------------------------------- advertisements, energy, the shop
namespace Advertise {
// Can be called in two ways: with status, level and placement, or with a single number that goes
// into the name. PlayerCounters uses the second, so a count of 10 is sent as global_ads_10.
inline constexpr Either global_ads{
    Sender{"global_ads", Text("status"), Text("level"), Text("placement")},
    Sender{"global_ads_{0}", InName()}};
// The number becomes part of the name, which makes each count a separate event: 5 gives
// craft_boost_ads_5. PlayerCounters calls the four rows with a placeholder, and only at counts
// that the remote settings list.
EVENT_NAMED(craft_boost_ads, "craft_boost_ads_{0}", InName())
EVENT_NAMED(craft_unlock_ads, "craft_unlock_ads_{0}", InName())
EVENT_NAMED(map_energy_ads, "map_energy_ads_{0}", InName())
EVENT_NAMED(store_lootbox_ads, "store_lootbox_ads_{0}", InName())
EVENT_NAMED(interstitial_ads, "interstitial_finished")
}
namespace Conversion {
// AnalyticsManager passes the minutes played to play_time, and PlayerCounters passes the number of
// the run to conversion. The third run is sent as session_3, if the remote settings list 3.
EVENT_NAMED(play_time, "play_time_{0}", InName())
EVENT_NAMED(conversion, "session_{0}", InName())
}
namespace Energy {
// The level is a Text in the two refill rows, but an Int in Settings and Rate. The kind belongs to
// the single row, not to the parameter's name.
EVENT(energy_spend, Int("count"), Int("rest"))
EVENT(map_energy_refill_ads, Text("level"))
EVENT(map_energy_refill_buy, Text("level"))
}
namespace Market {
// All four rows begin with the id, so the start and the outcome of a purchase can be compared by
// it. Only a cancelled one has a reason.
EVENT(market_purchase_start, Text("id"))
EVENT(market_purchase_finish, Text("id"))
EVENT(market_purchase_deferred, Text("id"))
EVENT(market_purchase_cancel, Text("id"), Text("reason"))
}
namespace Store {
// The two rows for finished purchases, store_inapp_purchase_complete and store_virtual_purchase,
// have the same seven parameters, and the last four are plain numbers. Ending a call with 12, 3,
// 40, 95 means player level 12, purchase 3, session 40 and playtime 95.
EVENT(store_offer_show, Text("item_id"), Text("source"))
EVENT(store_offer_open, Text("item_id"), Text("source"))
EVENT(offer_popup_close_3sec, Text("item_id"), Text("source"), Choice("reason", "store", "close"))
EVENT(store_shop_tab_select, Text("tab_name"))
EVENT(store_inapp_purchase_start, Text("item_id"), Text("price"), Text("source"))
EVENT(store_inapp_purchase_complete, Text("item_id"), Text("price"), Text("source"), Int("player_level"), Int("purchase_number"), Int("session_number"), Int("playtime"))
EVENT(store_virtual_purchase, Text("item_id"), Text("price"), Text("source"), Int("player_level"), Int("purchase_number"), Int("session_number"), Int("playtime"))
inline constexpr EmptySender store_lootbox_video_click{"store_lootbox_video_click"};
// The macros make a Sender, while this row and the one before it are of the type EmptySender, so
// both are written out in full.
inline constexpr EmptySender store_lootbox_video_complete{"store_lootbox_video_complete"};
// Here the count is a Text, whereas store_storage_add and store_storage_get take it as an Int.
EVENT(store_lootbox_show, Text("item_id"), Text("source"), Text("count"))
EVENT(store_daily_unlock, Text("item_id"))
EVENT(store_daily_collect, Text("item_id"))
EVENT(store_storage_add, Text("item_id"), Int("count"))
EVENT(store_storage_get, Text("item_id"), Int("count"))
EVENT_NAMED(hc_player_value, "hc_player_{0}", InName())
}

// ---------------------------------------------------------------- building, crafting, things
namespace Build {
// Wherever a row of this group has an item_id, it is the first argument.
EVENT(build_destroy_popup, Text("item_id"), Text("button"))
EVENT(build_place, Text("item_id"), Text("from"))
EVENT(build_complete, Text("item_id"), Int("level"))
EVENT(build_tab_select, Text("tab"))
EVENT(build_item_select, Text("item_id"))
EVENT(build_pick, Text("item_id"))
EVENT(build_upgrade, Text("item_id"))
EVENT(build_move, Text("item_id"))
EVENT(build_delete, Text("item_id"))
EVENT(build_disabled_button, Text("button"), Text("reason"))
}
namespace Craft {
// Counts, levels and queue sizes are declared as Text in this group. The first name in Before is
// that of an earlier parameter in the same row, such as level in craft_boost_click, so the two
// have to be renamed together.
EVENT(craft_start, Text("item_id"), Text("count"), Text("bench_type"), Text("queue_size"))
EVENT(craft_cancel, Text("item_id"), Text("count"), Text("bench_type"))
EVENT(craft_take, Text("item_id"), Text("count"), Text("bench_type"), Text("balance"), Text("level"))
EVENT(craft_boost_click, Text("level"), Before("level", Text("bench_type")), Text("queue_size"))
EVENT(craft_boost, Text("bench_type"), Text("type"))
EVENT(craft_tab_select, Text("tab"), Text("bench_type"))
EVENT(craft_item_select, Text("item_id"), Text("bench_type"))
EVENT(craft_max, Text("item_id"))
EVENT(craft_unlock, Text("bench_type"), Text("slot"), Text("level"), Text("type"))
EVENT(craft_unlock_click, Text("placement"))
}
namespace Inventory {
// Choice gives the parameter's name first and then its two possible values, so use is either tap
// or button. At the end of the group resource_get is a function, because it has to look at the
// location, which isn't sent itself.
EVENT(item_use, Text("item_id"), Choice("use", "tap", "button"), Text("source"))
EVENT(item_delete, Text("item_id"), Int("count"))
EVENT(item_generated, Text("item_id"), Int("count"), Text("source"), Text("location"))
EVENT(inventory_sorting)
EVENT(inventory_equip_on, Text("item_id"), Text("slot"))
EVENT(inventory_equip_off, Text("item_id"), Text("slot"))
EVENT(inventory_name_change, Text("name"))
EVENT(inventory_money)
EVENT(inventory_energy)
// Only sends what is gathered at home.
void resource_get(const TextArgument& item_id, int count, core::StageIDs location);
}
namespace Loot {
// The trolley's share has one name on opening, percent_fill, and another on closing, percent_get.
// Reports on both have to ask for both.
EVENT(loot_put_all)
EVENT(loot_take_all)
EVENT(loot_switch_container, Choice("direction", "right", "left"))
EVENT(mine_trolley_open, Float("percent_fill"))
EVENT(mine_trolley_close, Float("percent_get"))
}

// ---------------------------------------------------------------- places and the player
namespace Game {
// AnalyticsManager calls fps_alert with 5, 10, 15 or 20. The pattern has no underscore, so 15 is
// sent as fps15.
EVENT(game_window_autocollect, Text("location"), Bool("enabled"))
EVENT(game_window_stealth, Text("source"), Bool("enabled"))
EVENT(game_window_settings)
EVENT(game_window_shop)
EVENT(game_window_build)
EVENT(game_window_craft)
EVENT(game_window_inventory)
EVENT(door_open, Text("location"), Int("door_tier"), Text("axe_name"))
EVENT(door_notify_not, Text("location"), Int("door_tier"), Text("axe_name"), Int("axe_count"))
EVENT_NAMED(fps_alert, "fps{0}", InName())
}
namespace Location {
// The row location has no fixed parameter name: the call supplies both the text for the pattern
// and the key.
EVENT(location, Within("{0}"), Key())                                               // "enter", "generated", "exit"
EVENT(enter_camp_5)
EVENT(enter_cargo_5)
}
namespace Map {
// Six values go into map_click_enter, among them two separate levels: level comes second, and
// player_level follows spoiled_enter.
EVENT(map_open, Text("source"))
EVENT(map_transfer_walk, Text("from"), Before("from", Text("to")))
EVENT(map_transfer_run, Text("from"), Before("from", Text("to")))
EVENT(map_click_locked, Text("location"), Int("level"), Text("reason"))
EVENT(map_click_enter, Text("location"), Int("level"), Bool("spoiled_enter"), Before("spoiled_enter", Int("player_level")), Text("timer"), Int("count"))
EVENT(map_activate_show, Text("location"))
EVENT(map_centred)
EVENT(map_generate_location_event, Text("location"), Text("level"), Text("conflict_location"))
}
namespace Player {
// The level is reported in two ways. For level 12, player_level_reached sends player_level_up_12,
// an event of its own, while player_level_up keeps one name for all levels and has the 12 as a
// parameter.
EVENT_NAMED(player_level_reached, "player_level_up_{0}", InName())
EVENT(player_level_up, Int("level"), Int("playtime"), Before("playtime", Int("bunker_level")))
EVENT(player_exp, Int("level"), Int("count"), Int("fill"))
EVENT(player_level_cap, Int("level"))                                               // the experience that stands at its cap
EVENT(player_hunger)
EVENT(player_thirst)
EVENT(player_heal, Text("source"), Int("delta"))
EVENT(player_eat, Text("source"), Int("delta"))
EVENT(player_drink, Text("source"), Int("delta"))
EVENT(player_death, Text("source"), Int("level"), Int("exp"), Text("location"), Int("money"))
EVENT(player_death_3)
EVENT(player_noammo_attack, Text("item_id"))
}
namespace Resources {
// The identifiers are sent letter for letter, so a changed spelling would begin new events in
// analytics, apart from those gathered so far.
EVENT(resourses_current, Int("level"), Text("resources"))
EVENT(resourses_receive, Int("level"), Text("resources"))
EVENT(resourses_spend, Int("level"), Text("resources"))
}
namespace Radio {
EVENT(radio_decrypt, Int("count"))
}

// ---------------------------------------------------------------- enemies, nights, other people
namespace Mobs {
// The order isn't the same throughout: mob_spawned, mob_death and mob_returned take the location
// first, mob_targeted and mob_special take the mob first. Both are Text, so a mix-up still
// compiles.
EVENT(mob_spawned, Text("location"), Text("mob"))
EVENT(mob_death, Text("location"), Text("mob"), Text("source"))
EVENT(mob_targeted, Text("mob"), Text("location"))
EVENT(mob_returned, Text("location"), Text("mob"))
EVENT(mob_special, Text("mob"), Text("location"))
EVENT(npc_speech, Text("location_name"), Text("npc_id"))
}
namespace Night {
// The first argument of a row with Within fills its pattern, so bunker level 4 reads
// bunker_level_4. Where there are two of them, as in defend_progress, the first two arguments
// belong to them, and the parameters follow.
EVENT(defend_window_exit_open, Within("bunker_level_{0}"), Int("bunker_hp"), Int("player_hp"))
EVENT(defend_window_exit_quit, Within("bunker_level_{0}"), Int("bunker_hp"), Int("player_hp"))
EVENT(defend_window_exit_close)
EVENT(defend_progress, Within("bunker_level_{0}"), Within("{0}"), Int("bunker_hp"), Int("player_hp"), Text("time"), Before("time", Int("player_level")))
EVENT(defend_wall_destroyed, Within("bunker_level_{0}"), Text("build_id"), Text("source"), Before("source", Int("player_level")))
EVENT(defend_trap, Within("bunker_level_{0}"), Within("{0}"), Int("count"), Int("player_level"))
EVENT(bunker_level_up, Int("bunker_level"), Int("player_level"), Int("playtime"))
EVENT_NAMED(bunker_level_get, "bunker_level_up_{0}", InName())
EVENT_NAMED(player_death_night, "player_death_night_{0}", InName())
}
namespace Pvp {
// The place where the player is, and the version of the settings by which other raiders are made.
std::string Location();
// Refers to the text inside the remote settings, so copy it if it has to outlast them.
const std::string& Version();
// Two parameters each: the place and the raider's id; the version and the item level.
struct Ghost { using Argument = int; void AddTo(Message& to, int id) const; };
// Such a struct stands in a row where Int or Text could stand. Argument is the type that the
// caller passes, and AddTo writes the entries, so the single number 30 becomes the version and an
// ilvl of 30.
struct Ilvl { using Argument = int; void AddTo(Message& to, int level) const; };

// A call begins with the raider's id and, where Ilvl follows, the item level; place and version
// are looked up and aren't passed. So pvp_mob_spawned takes six numbers and sends eight
// parameters. The two generate rows use plain Ints instead, and send neither place nor version.
EVENT(pvp_mob_spawned, Ghost(), Ilvl(), Int("ilvl_player"), Int("ilvl_fact"), Int("spawn_time"), Int("spawn_number"))
EVENT(pvp_mob_kill, Ghost(), Ilvl(), Text("enemy"), Text("mob_weapon"))
EVENT(pvp_mob_death, Ghost(), Ilvl(), Text("source"), Text("mob_weapon"))
EVENT(pvp_player_death, Ghost(), Ilvl(), Text("mob_weapon"), Text("player_weapon"))
EVENT(pvp_state_battle, Ghost(), Text("enemy"))
EVENT(pvp_state_leave, Ghost(), Text("reason"))
EVENT(pvp_state_attention, Ghost(), Int("attempt"))
EVENT(pvp_state_cowardice, Ghost(), Int("attempt"))
EVENT(pvp_state_scary, Ghost(), Int("attempt"), Int("heals"))
EVENT(pvp_state_heal, Ghost(), Int("heals"), Int("number"))
EVENT(pvp_collect_container, Ghost(), Text("container"))
EVENT(pvp_collect_resources, Ghost(), Text("item_id"))
EVENT(pvp_equip_generate, Int("ghostId"), Int("ilvl"), Text("item_id"), Int("count"))
EVENT(pvp_loot_generate, Int("ghostId"), Int("ilvl"), Text("item_id"), Int("count"))
EVENT(pvp_connection_state, Text("source"), Text("state"))
}

// ---------------------------------------------------------------- skills, first steps, orders
namespace Perquisites {
// The d2 in the pattern of skill_generate asks for at least two digits, so 3 is written as
// slot_03.
EVENT(skill_point_get)
EVENT(skill_generate, Within("level_{0}"), Each("slot_{0:d2}"))
void skill_activate(int playerLevel, int perquisiteId);
// The outcome is a parameter, so one event name covers both success and failure.
EVENT(skill_refresh, Bool("success"))
EVENT(skill_reset, Bool("success"))
}
namespace Tutorial {
// The steps are numbered by their place, from 0 to 11. A new one in the middle shifts the numbers
// of those after it.
enum class Step
{
    tutorial_chest_check, tutorial_enemy_kill, tutorial_food_collect, tutorial_food_eat, tutorial_resources_collect, tutorial_tool_craft,
    tutorial_tool_use, tutorial_explore_map, tutorial_bonfire_build, tutorial_bunker_defense_start, tutorial_bunker_defense_end, tutorial_automining_use
};
// The pattern is nothing but the placeholder, so the argument is the event's whole name. For the
// same argument both rows send the same event, and only the Bool parameter tells showing from
// finishing.
EVENT_NAMED(quest_show, "{0}", InName(), Bool("quest_show"))
EVENT_NAMED(quest_finish, "{0}", InName(), Bool("quest_finish"))
EVENT(tutorial_start)
EVENT(tutorial_end)
}
namespace Collectable {
// The id comes first in all five rows. In collectable_full the item stands between the id and the
// level.
EVENT(collectable_transfer, Int("id"), Choice("action", "put", "take"), Text("item_id"), Int("count"), Bool("full"))
EVENT(collectable_full, Int("id"), Text("item_id"), Int("level"))
EVENT(collectable_complete, Int("id"), Int("level"))
EVENT(collectable_process, Int("id"), Int("level"))
EVENT(collectable_boost, Int("id"), Int("level"))
}
namespace Trade {
// Also counts the trade.
void trade_complete(int id, int level, int repeat);
// In analytics the name begins with collectable_, like the event that trade_complete sends.
EVENT_NAMED(trade_refresh, "collectable_trade_refresh", Int("id"), Int("timer"), Bool("success"), Int("level"))
}

}

#undef EVENT
#undef EVENT_NAMED
