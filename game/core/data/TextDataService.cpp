/*
 * Reads typed values from the texts that Find gives. The getters for numbers and booleans share
 * Read, which leaves the parsing to ReadStored, and dates go through GetLong.
 */
#include "game/core/data/TextDataService.h"

namespace core {

// An empty text counts as absent, except where a text is wanted.
template<class T> T TextDataService::Read(const std::string& key, T defaultValue)
{
    const std::string* text = Find(key);
    // An empty text gives the default silently, whereas an unreadable one is logged by ReadStored.
    return text && !text->empty() ? ReadStored(key, *text, defaultValue) : defaultValue;
}

std::string TextDataService::GetString(const std::string& key, const std::string& defaultValue)
{
    // Doesn't use Read, since an empty text is a proper value here and must not turn into the
    // default.
    const std::string* text = Find(key);
    return text ? *text : defaultValue;
}
int TextDataService::GetInt(const std::string& key, int defaultValue) { return Read(key, defaultValue); }
int64_t TextDataService::GetLong(const std::string& key, int64_t defaultValue) { return Read(key, defaultValue); }
float TextDataService::GetFloat(const std::string& key, float defaultValue) { return Read(key, defaultValue); }
bool TextDataService::GetBool(const std::string& key, bool defaultValue) { return Read(key, defaultValue); }
// The default is turned into its number and back, so that a missing or unreadable date needs no
// case of its own.
DateTime TextDataService::GetDateTime(const std::string& key, DateTime defaultValue) { return DateTime::FromBinary(GetLong(key, defaultValue.ToBinary())); }

}
