#pragma once
#include "engine/base/Json.h"
#include "game/config/files/FileLoader.h"
#include "game/config/remote/Param.h"
#include "game/core/Dependency.h"

namespace config {

class DataBase;
std::shared_ptr<DataBase> ReadDataBase(std::string_view text);

struct RemoteConfigHelper
{
    // A text that the game was shipped with; empty when it is missing.
    static std::string DefaultText(const std::string& path);

    // Reads an object from JSON; empty when anything in it is wrong.
    template<class T> static std::shared_ptr<T> TryConvert(std::string_view data)
    {
        if constexpr (std::is_same_v<T, DataBase>)
            return ReadDataBase(data);
        else
        {
            std::optional<T> read = ReadJson<T>(data);
            return read ? std::make_shared<T>(std::move(*read)) : nullptr;
        }
    }

    // Writes an object as JSON. Its bytes are the same text.
    template<class T> static std::string Serialize(const T& obj) { return WriteJson(obj); }
    template<class T> static std::string ToBytes(const T& obj) { return Serialize(obj); }
    // Reads an object from such bytes; `defaultValue` when that fails.
    template<class T> static T FromBytes(std::string_view bytes, T defaultValue) { return ReadJson<T>(bytes).value_or(std::move(defaultValue)); }

    // Loads an object from an address. The handler gets it with its text; both are empty when that has failed.
    template<class T> using Loaded = Handler<const std::shared_ptr<T>&, const std::string&, const ConfigResult&>;
    template<class T> static void TryLoad(const Uid& uid, Loaded<T> onComplete)
    {
        FileLoader& loader = The<FileLoader>();
        loader.Manager().LoadText({
            .uid = uid,
            .OnError = {&loader, [onComplete](const Uid&, const std::string& reason) {
                onComplete(nullptr, "", {ConfigStatus::Error, "Load error\n\treason = " + reason});
            }},
            .OnDownload = {&loader, [onComplete](const Uid&, const std::string& text) {
                std::shared_ptr<T> read = TryConvert<T>(text);
                if (read)
                    onComplete(read, text, {ConfigStatus::Success, "Parse successful"});
                else
                    onComplete(nullptr, "", {ConfigStatus::Error, "Convert error"});
            }}});
    }
};

}
