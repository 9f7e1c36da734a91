/*
 * Translates events and profile values into what two analytics services accept. The cloud's
 * provider turns every value into text and drops what comes while its manager isn't initialised;
 * the other provider keeps numbers and booleans as they are and sends without such a check. Each
 * has its own recursive writer for nested maps, AppendQuoted and Write, which treat enumerations
 * and empty values differently.
 */
#include "game/services/analytics/Providers.h"
#include "engine/base/JsonWriter.h"
#include "engine/base/Text.h"
#include "engine/outside/Outside.h"
#include "game/services/analytics/CloudAppManager.h"

namespace services {

using core::ParameterMap;

namespace {
// Joins several lambdas into one visitor. Where a lambda for a certain type and the one with
// `auto` fit equally well, the certain type wins, so `auto` gets only the remaining types.
template<class... F> struct Cases : F... { using F::operator()...; };

// Appends to the text, so that inner maps can be written in place: a = 5 and b = {c = true} become
// {"a":"5","b":{"c":"True"}}.
void AppendQuoted(std::string& to, const ParameterMap& map)
{
    // The opening brace is written as the mark before the first parameter; later ones get a comma
    // instead.
    char before = '{';
    for (const core::Parameter& parameter : map)
    {
        to.append({before, '"'}).append(parameter.name).append("\":");
        before = ',';
        if (auto inner = std::get_if<ParameterMap>(&parameter.value))
        {
            // An inner map gets no quotes around it, and so the case for maps in the visitor below
            // isn't reached.
            AppendQuoted(to, *inner);
            continue;
        }
        to += '"';
        // A member of an enumeration is written by its name, or by its number if it has none. An
        // empty value leaves just the two quotes.
        std::visit(Cases{
            [](std::monostate) {}, [](const ParameterMap&) {},
            [&](const core::ParameterEnum& member) { (member.name.empty() ? TextArgument(member.number) : TextArgument(member.name)).AppendTo(to); },
            [&](const auto& plain) { TextArgument(plain).AppendTo(to); }}, parameter.value);
        to += '"';
    }
    // Without parameters the loop has written no opening brace, so both are added here.
    to += map.IsEmpty() ? "{}" : "}";
}
void Write(JsonWriter& to, const ParameterMap& map)
{
    to.BeginObject();
    for (const core::Parameter& parameter : map)
    {
        to.Name(parameter.name);
        // Here a member of an enumeration is written as its number, even if it has a name, and an
        // empty value becomes null.
        std::visit(Cases{
            [&](std::monostate) { to.WriteNull(); },
            [&](const ParameterMap& inner) { Write(to, inner); },
            [&](const core::ParameterEnum& member) { to.Write(member.number); },
            [&](const auto& plain) { to.Write(plain); }}, parameter.value);
    }
    to.EndObject();
}
}

std::string CloudAnalyticsProvider::FromDictionaryToJson(const ParameterMap& map)
{
    std::string text;
    AppendQuoted(text, map);
    return text;
}
void CloudAnalyticsProvider::SendEvent(std::string_view name)
{
    if (manager->IsInitialize())
        Outside().analytics->SendEvent(std::string(name), {});
}
void CloudAnalyticsProvider::SendEvent(std::string_view name, const ParameterMap& parameters)
{
    // All parameters travel as one JSON text under the single key "param".
    if (manager->IsInitialize())
        Outside().analytics->SendEvent(std::string(name), {{"param", FromDictionaryToJson(parameters)}});
}
void CloudAnalyticsProvider::SendProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType)
{
    if (manager->IsInitialize())
        Outside().analytics->SetProperty(std::string(key), std::visit(Cases{
            [](std::monostate) { return std::string(); },
            [](const auto& plain) { return ToText(plain); }}, value));
}
void CloudAnalyticsProvider::SetEnabled(bool enabled) { Outside().crashReports->SetEnabled(enabled); }

std::string ProfileAnalyticsProvider::ToJson(const ParameterMap& map)
{
    JsonWriter writer;
    Write(writer, map);
    return std::move(writer.Text());
}
void ProfileAnalyticsProvider::SendEvent(std::string_view name) { Outside().profiles->SendEvent(std::string(name)); }
void ProfileAnalyticsProvider::SendEvent(std::string_view name, const ParameterMap& parameters)
{
    Outside().profiles->SendEvent(std::string(name), ToJson(parameters));
}
void ProfileAnalyticsProvider::SendProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType attributeType)
{
    // A counter's value must hold an int, or std::get throws; Counter in PlayerProperties passes
    // one.
    if (attributeType == core::ProfileAttributeType::Counter)
        Outside().profiles->AddToCounter(std::string(key), std::get<int>(value));
    else
        Outside().profiles->SetAttribute(std::string(key), value);
}

}
