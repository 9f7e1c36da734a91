#include "game/core/data/TextDataService.h"

namespace core {

namespace {
template<class T> T As(const std::string& key, std::optional<T> value)
{
    return value ? *value : throw std::invalid_argument("the stored \"" + key + "\" is no " + std::string(TypeName<T>()));
}
// Old saves hold some whole numbers as fractions: "10.5" is 10.
template<class T> std::optional<T> Whole(std::optional<T> whole, const std::string& text)
{
    std::optional<double> fraction = whole ? std::nullopt : ParseDouble(text);
    return fraction && std::abs(*fraction) < double(std::numeric_limits<T>::max()) ? std::optional(T(*fraction)) : whole;
}
}

const std::string* TextDataService::FindFilled(const std::string& key)
{
    const std::string* text = Find(key);
    return text && !text->empty() ? text : nullptr;
}

std::string TextDataService::GetString(const std::string& key, const std::string& defaultValue)
{
    const std::string* text = Find(key);
    return text ? *text : defaultValue;
}
int TextDataService::GetInt(const std::string& key, int defaultValue)
{
    const std::string* text = FindFilled(key);
    return text ? As(key, Whole(ParseInt(*text), *text)) : defaultValue;
}
int64_t TextDataService::GetLong(const std::string& key, int64_t defaultValue)
{
    const std::string* text = FindFilled(key);
    return text ? As(key, Whole(ParseLong(*text), *text)) : defaultValue;
}
float TextDataService::GetFloat(const std::string& key, float defaultValue)
{
    const std::string* text = FindFilled(key);
    return text ? As(key, ParseFloat(*text)) : defaultValue;
}
bool TextDataService::GetBool(const std::string& key, bool defaultValue)
{
    const std::string* text = FindFilled(key);
    return text ? As(key, ParseBool(*text)) : defaultValue;
}
DateTime TextDataService::GetDateTime(const std::string& key, DateTime defaultValue)
{
    return FindFilled(key) ? DateTime::FromBinary(GetLong(key)) : defaultValue;
}

}
