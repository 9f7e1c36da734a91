/*
 * Reads shipped texts and converts the texts of plain parameters, telling by the result whether
 * that worked.
 */
#include "game/config/remote/RemoteParam.h"
#include "engine/storage/Files.h"

namespace config {

std::string RemoteConfigHelper::DefaultText(const std::string& path)
{
    try { return ReadResource(path); }
    catch (const FileError& error) { LogError(error.what()); }
    // BaseData then finds no model in the empty text, unless one can be read from it, and falls
    // back to a newly made one.
    return "";
}

ConfigResult BaseParam::Converted(const std::string& source, bool isFine) const
{
    return {isFine ? ConfigStatus::Success : ConfigStatus::Error,
        Format("Convert {0}\n\ttype = {1}\n\tdata = {2}", isFine ? "success" : "error", keyType, source)};
}

bool TryConvertValue(const std::string& text, bool& to)
{
    std::optional<bool> value = ParseBool(text);
    // A text that can't be parsed leaves `to` as it was, so Clear with such a default keeps the
    // present value.
    to = value.value_or(to);
    return value.has_value();
}
bool TryConvertValue(const std::string& text, int& to)
{
    std::optional<int> value = ParseInt(text);
    to = value.value_or(to);
    return value.has_value();
}
bool TryConvertValue(const std::string& text, std::string& to)
{
    to = text;
    return true;
}

}
