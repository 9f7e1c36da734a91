#pragma once

namespace save {

// The keys of the player's values, each with its type and its default.
struct PP
{
    // ---- runs and places
    static constexpr const char* IS_FIRST_RUN = "is_first_run";                      // int 1; 0 when the player has entered a place, −1 after a repair by RemoteFixDatabase
    static constexpr const char* RUN_COUNT = "run_count";                            // int 0
    static constexpr const char* FIRST_RUN_DATE = "first_run_date";                  // date-time
    static constexpr const char* STAGE_LAST_LOADED = "stage_ll";                     // int
    static constexpr const char* STAGE_NEXT = "stage_nxt";                           // int 3
    static constexpr const char* STAGE_CURRENT = "stage_cur";                        // int 3
    static constexpr const char* LOADING_SCREEN_ID = "loading_screen_id";            // int 0
    static constexpr const char* LOADING_SPEC_ID = "loading_spec_id";                // int 0, the special picture to show next
    static constexpr const char* MAP_LOCATIONS_OPEN = "map_locations_open";          // map of int to bool
    static constexpr const char* LOCATION_ON_EVENT_POINT = "location_on_event_point"; // map of int to int
    static constexpr const char* START_DIALOG_SHOW_VERSION = "start_dialog_show_version"; // int 0

    // ---- the player
    static constexpr const char* PLAYER_GENDER = "pgender";                          // int −1
    static constexpr const char* IS_PLAYER_DEAD = "is_dead";                         // int 0
    static constexpr const char* PLAYER_POS_X = "ppx";                               // float 0, at home
    static constexpr const char* PLAYER_POS_Y = "ppz";                               // float 0
    static constexpr const char* PLAYER_LEVEL = "level";                             // int
    static constexpr const char* PLAYER_LEVEL_CAP_IS_SHOWED = "level_cap_is_showed"; // bool
    static constexpr const char* PLAYER_EXP = "exp";                                 // int
    static constexpr const char* PLAYER_EXP_TOTAL = "exp_total";                     // int 0
    static constexpr const char* PLAYER_HEALTH = "health";                           // int
    static constexpr const char* PLAYER_ENERGY = "player_energy";                    // int
    static constexpr const char* PLAYER_HUNGER = "player_hunger";                    // float
    static constexpr const char* PLAYER_THIRST = "player_thirst";                    // float
    static constexpr const char* PLAYER_PERK_POINTS = "player_perk_pts";             // int 0
    static constexpr const char* POCKETS_UUID = "pockets_uuid";                      // text
    static constexpr const char* EQUIPMENT_UUID = "equipment_uuid";                  // text
    static constexpr const char* MAIL_UUID = "mail_uuid";                            // text
    static constexpr const char* CLONE_CREATE_DATE = "clone_create_date";            // date-time
    static constexpr const char* DEATH_COUNT = "player_death_count";                 // int 0
    static constexpr const char* DEATH_TIME = "player_death_time";                   // date-time

    // ---- where the player's corpse lies
    static constexpr const char* PLAYER_CORP_LOCATION = "pcl";                       // float, a stage
    static constexpr const char* PLAYER_CORP_POSITION = "pcp";                       // vector
    static constexpr const char* PLAYER_CORP_ROTATION = "pcr";                       // vector, degrees
    static constexpr const char* PLAYER_CORP_UUID = "pcuuid";                        // text, its container

    // ---- home and its nights
    static constexpr const char* ELEVATOR_LEVEL = "elevator_level";                  // int
    static constexpr const char* ELEVATOR_HP = "elevator_hp";                        // int
    static constexpr const char* NIGHT_ENEMY_AMOUNT = "nea";                         // int 0
    static constexpr const char* NIGHT_ENEMY_TOTAL_HP = "neth";                      // int 0
    static constexpr const char* NIGHT_FINISHED = "nf";                              // int 0: a NightState
    static constexpr const char* NIGHT_DEFEAT_COUNT = "player_defeat_count";         // always 0: deleted each time the save is loaded
    static constexpr const char* IS_LEVEL_CAP_DEFENCE_AVAILABLE = "ilcda";           // int 0; deleted each time the save is loaded
    static constexpr const char* LAST_RESOURSES_RESP_TIME = "lrrt";                  // date-time, local

    // ---- quests, orders and the radio
    static constexpr const char* QUESTS = "quests";                                  // text: a digit for each quest
    static constexpr const char* QUESTS_SHOWED = "quests_showed";                    // text
    static constexpr const char* QUESTS_ORDER = "quests_order";                      // text: the names of the quests, in the order of those digits
    static constexpr const char* RADIO_MESSAGES_LIST = "radio_messages_list";        // list of int
    static constexpr const char* RADIO_LAST_ROTATION = "radio_last_rotation";        // float 0.5
    static constexpr const char* RADIO_LAST_MESSAGE = "radio_last_message";          // int −1

    // ---- rewards, offers and questions
    static constexpr const char* DAILY_REWARD_DAY = "daily_reward_last_day";         // date-time
    static constexpr const char* DAILY_REWARD_LAST_INDEX = "daily_reward_last_index"; // int 0
    static constexpr const char* FIRST_OFFERS_SHOW = "is_first_offers_show";         // bool
    static constexpr const char* ADS_PLACEMENTS = "ads_placements";                  // placement -> views of this period
    static constexpr const char* RATE_US_SHOW_DATE = "rate_us_dialog_show_date";     // date-time
    static constexpr const char* CONSENT_STATE_USER_LOCATION = "consent_state_user_location"; // object, in the preferences
    static constexpr const char* CONSENT_STATE_TOU_DATE = "consent_state_tou_date";  // date-time, in the preferences
    static constexpr const char* CONSENT_STATE_IS_TOU_CONFIRM = "consent_state_is_tou_confirm"; // bool, in the preferences

    // ---- settings of this save; those of the device are in SettingsManager.cpp
    static constexpr const char* SETTINGS_SOUND = "settings_sound_enabled";          // bool true
    static constexpr const char* SETTINGS_MUSIC = "settings_music_enabled";          // bool true
    static constexpr const char* PLAYER_NAME = "settings_player_name";               // text
    static constexpr const char* PLAYER_ID = "settings_player_id";                   // text, six digits
    static constexpr const char* LANGUAGE = "settings_language";                     // text

    // ---- what was paid for with real money
    static constexpr const char* MARKET_RECEIPTS = "market_receipts";                // list of text: receipts of purchases that the player has got, but the store hasn't completed
    static constexpr const char* IS_BUYER = "analytics_first_purchase_date";         // bool: the player has paid at least once

    // ---- counters for analytics: int 0, unless it says otherwise
    static constexpr const char* PLAY_TIME = "play_time";                            // minutes
    static constexpr const char* ENTER_COUNT = "analytic_enter_count";               // starts of the game
    static constexpr const char* ENTER_DATE = "analytic_enter_date";                 // date-time
    static constexpr const char* PURCHASE_COUNT = "analytic_purchase_count";
    static constexpr const char* TRADE_COUNT = "analytic_trade_count";
    static constexpr const char* ADS_COUNT = "analytics_global_ads_count";           // videos of all kinds
    static constexpr const char* ADS_CRAFT_BOOST_COUNT = "analytics_craft_boost_ads_count";
    static constexpr const char* ADS_CRAFT_UNLOCK_COUNT = "analytics_craft_unlock_ads_count";
    static constexpr const char* ADS_ENERGY_COUNT = "ads_energy_showed_count";
    static constexpr const char* ADS_LOOTBOX_COUNT = "ads_lootbox_showed_count";
    static constexpr const char* ADS_INTER_COUNT = "analytics_global_ads_inter_count";
    static constexpr const char* ADS_INTER_DATE = "analytics_global_ads_inter_date"; // date-time

    // ---- keys that are completed with a name or a number
    static constexpr const char* ACTOR_FIRST_PHRASE = "first_phrase_of_{0}";         // bool, for each actor
    static constexpr const char* BENCH_QUEUE = "bench_{0}";                          // list of QueueItem, for each bench
    static constexpr const char* OFFER = "offer_{0}";                                // OfferSave, for each offer
    static constexpr const char* MERCHANT_PRODUCT = "acme.merchant.{0}";             // int 0: how many of a product the player has
    static constexpr const char* STAGE_ENTER_COUNT = "stage_{0}_enter_count";        // int 0, for each place on the map
    static constexpr const char* LOCATION_GENERATE_COUNT = "{0}_generate_count";     // int 1, for each place that grows anew
    static constexpr const char* LOCATION_GROWS = "{0}_grows";                       // bool: true while the place is being generated

    // ---- names of timers
    static constexpr const char* RADIO_LAST_DATE = "radio_last_message_date";
    static constexpr const char* REFILLABLE_LOOT_TIMER = "reloot_{0}_timer";         // for each container
};

// The keys of the values that offers depend on.
struct OM
{
    static constexpr const char* LAST_OFFER = "offers_last_time";                    // date-time
    static constexpr const char* LAST_OFFER_ID = "offers_last_uid";                  // text
    static constexpr const char* PURCHASE_LIST = "offers_purchase_list";             // list of PurchaseHistory
    static constexpr const char* LAST_DEATH = "offers_player_last_death_time";       // date-time
    static constexpr const char* LAST_WANT = "offers_player_last_want_time";         // date-time
    static constexpr const char* CRAFT_LIST = "offers_craft_list";                   // list of CraftHistory
    static constexpr const char* SAVED_SEGMENT = "offers_player_segment";            // int 0, a ClientTier
    static constexpr const char* SAVED_SEGMENT_TIME = "offers_player_segment_time";  // date-time
};

}
