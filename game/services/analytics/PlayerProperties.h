/*
 * Offers a set of constants that are called like functions, each of which binds a key of the
 * profile to the type of its value and to the way it is stored. A call goes through Property or
 * Counter to Report, which hands the value to the analytics provider. The type decides whether a
 * value replaces the former one or is added to it, so changing a constant from one to the other
 * changes what its callers have to pass.
 */
#pragma once
#include "game/core/IAnalyticsProvider.h"
#include "game/services/ConsentStatus.h"

// The values in the player's profile at the analytics service. To report one: PlayerProperties::ReportBunkerLevel(5).
namespace services::PlayerProperties {

using core::ProfileAttributeType;

void Report(const char* key, const core::ProfileValue& value, ProfileAttributeType type);

// A value that replaces the former one.
template<class Value, ProfileAttributeType type> struct Property
{
    // Only the pointer is kept, so the text must live as long as the property; the literals below
    // do.
    const char* key;
    void operator()(const Value& value) const { Report(key, value, type); }
};
using Text = Property<std::string, ProfileAttributeType::String>;
using Number = Property<int, ProfileAttributeType::Number>;
using Boolean = Property<bool, ProfileAttributeType::Boolean>;
// A value that grows by the reported number.
struct Counter
{
    const char* key;
    // Takes the difference, not the total: ReportDeath() adds one, ReportPlayTime(5) adds five.
    void operator()(int added = 1) const { Report(key, added, ProfileAttributeType::Counter); }
};

// Reports the values of a new player.
void ReportDefaultProperties();

// ---- the device and the services
inline constexpr Text ReportGraphicsDeviceName{"graphics_device_name"};
inline constexpr Text ReportOSVersionName{"OS_version"};
inline constexpr Text ReportProfileDeviceId{"am_device_id"};
inline constexpr Text ReportAbTest{"ab_test_segment"};
inline constexpr Number ReportFps{"average_fps_10"};
// These two are functions because their enumerations must be turned into texts before they are
// sent.
void ReportMediationConsent(ConsentAcceptStatus status);
void ReportGdprConsent(TypeConsentStatus status);

// ---- settings
inline constexpr Text ReportName{"player_name"};
inline constexpr Text ReportLang{"lang"};
inline constexpr Text ReportGender{"player_gender"};                // "male" or "female"
inline constexpr Boolean ReportMusic{"music"};
inline constexpr Boolean ReportSound{"sound"};

// ---- progress
inline constexpr Number ReportLevel{"current_level"};
inline constexpr Number ReportExpProgress{"player_exp_progress"};   // percent
inline constexpr Number ReportBunkerLevel{"bunker_level"};
inline constexpr Boolean ReportTutorFinish{"player_tutor_finished"};
inline constexpr Boolean ReportReview{"review"};
inline constexpr Counter ReportDeath{"player_deaths"};
inline constexpr Counter ReportLoseAll{"lose_defend_all"};
inline constexpr Counter ReportGameResets{"current_game"};
inline constexpr Counter ReportPlayTime{"play_time"};               // minutes
inline constexpr Counter ReportRewardedVideo{"ads_reward"};

// ---- purchases; prices are rounded
inline constexpr Text ReportPayingSegment{"player_paying_segment"};
inline constexpr Boolean ReportPurchase{"has_purchase"};
inline constexpr Boolean ReportHasPurchaseHcShop{"has_purchase_hc_shop"};
inline constexpr Counter ReportPurchaseHcSpent{"purchases_hc_spent"};
inline constexpr Counter ReportPurchaseSumHc{"purchases_hc"};
// Takes the whole amount and replaces the former one, unlike the two counters above it.
inline constexpr Number ReportCurrency{"hard_currency"};
inline constexpr Text ReportFirstPurchaseDate{"first_date_pay"};    // "24.12.2026 9:05"
// The conversion to int would cut a fraction off, 4.99 to 4, so the caller has to round before the
// call.
inline constexpr Number ReportFirstPurchaseUsd{"first_pay"};
inline constexpr Counter ReportPurchasesCount{"purchases_amount"};
// Whole numbers are added, so the total is a sum of rounded prices: 4.99 and 1.99, passed as 5 and
// 2, add 7.
inline constexpr Counter ReportPurchasesSum{"purchases_usd"};
inline constexpr Text ReportLastPurchaseDate{"last_date_pay"};
inline constexpr Number ReportLastPurchaseUsd{"last_pay"};

}
