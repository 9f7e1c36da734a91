/*
 * Records analytics as plain text for tests to compare. ToldService makes the recorder a service,
 * and BindTold puts it in place of the others.
 */
#pragma once
#include "engine/base/Text.h"
#include "game/core/Dependency.h"
#include "game/services/analytics/Providers.h"

namespace services {

// Writes down what the game tells: "game_start game_run{"a.Clock":""} player_deaths+1 ".
struct Told : core::IAnalyticsProvider
{
    std::string text;
    // Empties the text as well, so the next call returns what came later.
    std::string Take() { return std::exchange(text, ""); }

    // append returns the text itself, so the space lands behind the name.
    void SendEvent(std::string_view name) override { text.append(name) += ' '; }
    void SendEvent(std::string_view name, const core::ParameterMap& parameters) override
    {
        text.append(name).append(ProfileAnalyticsProvider::ToJson(parameters)) += ' ';
    }
    void SendProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType type) override
    {
        text.append(key) += type == core::ProfileAttributeType::Counter ? '+' : '=';
        // A kind of value without a ToText adds nothing after the sign.
        std::visit([&](const auto& plain) { if constexpr (requires { ToText(plain); }) text += ToText(plain); }, value);
        text += ' ';
    }
    // Recording goes on even when analytics are switched off.
    void SetEnabled(bool) override {}
};
struct ToldService : Mortal, core::IInitializable, Told
{
    void Initialize(Handler<> onInitialize) override { onInitialize(); }
};
// Makes it the only service, until others are bound.
inline ToldService& BindTold()
{
    core::Dependency::CreateDependencies({}, [] { core::Dependency::Bind<ToldService>("told"); });
    return The<ToldService>();
}

}
