/*
 * Turns stored texts into numbers and booleans, trying the stricter forms before the looser ones.
 * Whole numbers share one template, and booleans fall back on the reading of whole numbers. A text
 * that fits no form gives nothing, and the caller chooses what to use instead.
 */
#include "game/core/data/StoredText.h"
#include "engine/base/Text.h"
#include <cmath>

namespace core {

namespace {
template<class T> std::optional<T> ReadWhole(std::string_view text)
{
    // Tried before the fraction, because a double can't hold every large int64_t exactly. For an
    // int, "3000000000" becomes 2147483647.
    if (std::optional<int64_t> whole = ParseLong(text))
        return T(std::clamp<int64_t>(*whole, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    if (std::optional<bool> answer = ParseBool(text))
        return T(*answer);
    std::optional<double> fraction = ParseDouble(text);
    // NaN would pass both comparisons below as false and reach the cast, whose result is undefined
    // for it.
    if (!fraction || std::isnan(*fraction))
        return {};
    // The largest int64_t has no exact double, and the next larger double doesn't fit in it.
    return *fraction >= double(std::numeric_limits<T>::max()) ? std::numeric_limits<T>::max()
        : *fraction <= double(std::numeric_limits<T>::min()) ? std::numeric_limits<T>::min() : T(*fraction);
}
}

template<> std::optional<int> ReadStored(std::string_view text) { return ReadWhole<int>(text); }
template<> std::optional<int64_t> ReadStored(std::string_view text) { return ReadWhole<int64_t>(text); }
template<> std::optional<float> ReadStored(std::string_view text)
{
    std::optional<float> value = ParseFloat(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}
template<> std::optional<bool> ReadStored(std::string_view text)
{
    if (std::optional<bool> answer = ParseBool(text))
        return answer;
    // A fraction is cut first, so "1.5" counts as 1 and gives true, while "0.5" and "2" give
    // false.
    std::optional<int> number = ReadStored<int>(text);
    return number ? std::optional(*number == 1) : std::nullopt;
}

void LogUnreadable(std::string_view name, std::string_view text, std::string_view kind)
{
    LogWarning(Format("the stored \"{0}\" counts as absent: \"{1}\" is no {2}", name, text.substr(0, 100), kind));
}

}
