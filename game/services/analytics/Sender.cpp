/*
 * Collects the parameters of an event and sends it through the registered analytics provider, if
 * there is one. The parts of a Sender fill a Message in turn, and Send wraps and delivers the
 * result at the end.
 */
#include "game/services/analytics/Sender.h"
#include "game/core/Dependency.h"
#include "game/core/IAnalyticsProvider.h"

namespace services::telling {

using core::ParameterMap;

void Message::Add(core::Parameter parameter)
{
    // The map is made with the first parameter, since Send tells an event without a map from one
    // with an empty map.
    if (!parameters)
        parameters.emplace();
    parameters->Set(std::move(parameter));
}
void Message::AddBefore(std::string_view name, const Message& other)
{
    ParameterMap all;
    // Both messages must have parameters by now. The map is rebuilt in its old order, with the new
    // ones put in just before `name`.
    for (const core::Parameter& known : *parameters)
    {
        if (known.name == name)
            for (const core::Parameter& parameter : *other.parameters)
                all.Set(parameter);
        all.Set(known);
    }
    parameters = std::move(all);
}
void Message::Send()
{
    Ref<core::IAnalyticsProvider> analytics = core::Dependency::Get<core::IAnalyticsProvider>();
    if (!analytics)
        return;
    // Wraps from the inside out, and uses `around` up: with "a" and "b" in it, the result is {a:
    // {b: {…}}}.
    for (; !around.empty(); around.pop_back())
        parameters = ParameterMap{{around.back(), std::move(parameters).value_or(ParameterMap())}};
    if (parameters)
        analytics->SendEvent(name, *parameters);
    else
        analytics->SendEvent(name);
}

void Each::AddTo(Message& to, Argument values) const
{
    int place = 0;
    // Places count from 1, so the first value never gets the number 0.
    for (int value : values)
        to.Add({Format(pattern, ++place), value});
}

}
