/*
 * Measures the remote configuration when it starts without a connection and when a cycle brings
 * nothing new, and then a large download against plain curl. A cloud in memory and a server on
 * this machine take the place of the network. The contents of each model go to the server and to a
 * file on the device, and the cloud's document gets either the text or the address. The first
 * figure rests on the files alone. After that the folder is deleted and the cloud gets its
 * document, so the values have to come from there.
 */
#include "benches/Compare.h"
#include "engine/outside/Outside.h"
#include "engine/storage/Files.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "tests/engine/web/LocalServer.h"
#include <curl/curl.h>
#include <filesystem>
#include <nlohmann/json.hpp>

using namespace config;

namespace {

// A cloud service whose values are a text in memory.
struct TextCloud : ICloud
{
    std::string document; // empty: there is no connection
    // A fetch without a document leaves this alone, so values fetched earlier outlast a lost
    // connection.
    nlohmann::json values;
    void Start(Handler<bool>) override {}
    void SetDefaults(std::map<std::string, std::string>, Handler<> then) override { Post([then] { then(); }); }
    void Fetch(Handler<bool> then) override
    {
        if (!document.empty())
            values = nlohmann::json::parse(document);
        // The result is fixed here, before the handler is posted. A change of the document in
        // between doesn't alter the answer.
        Post([then, isFetched = !document.empty()] { then(isFetched); });
    }
    std::string Value(const std::string& key) const override
    {
        // A key that isn't there gives an empty text, and so does every key before the first
        // fetch, when the JSON is still null. A value that isn't a JSON string would throw.
        auto found = values.find(key);
        return found == values.end() ? "" : found->get_ref<const std::string&>();
    }
};

// All models that the cloud can change, and the values that it has for them here. Those with a resource are loaded from an address. Without a
// text, the values are those of the resource.
struct { const char* key; const char* file; const char* text; const char* resource = nullptr; } models[] = {
    {"tutorial_cfg", "tutorial_config.cfg", R"({"ArrowAnimationSpeed": 2})", "Configs/Tutorial"}, {"map_cfg", "map_config.cfg", nullptr, "Configs/Map"},
    {"balance_cfg", "balance_config.cfg", R"({"Version": "3.1", "Config": "none"})"}, {"build_cfg", "build_config.cfg", R"({"ReturnResourcesMultiplier": 0.6})"},
    {"pvp_cfg", "pvp_config.cfg", nullptr, "Configs/Pvp"}, {"radio_cfg", "radio_config.cfg", R"({"MessageCooldown": 100, "Exp": 20})"},
    {"npc_cfg", "npc_config.cfg", R"({"SpeechTimeMultiplier": 0.1, "SpeechCooldown": 4})"}, {"collectable_cfg", "coll_config.cfg", nullptr, "Configs/Collectable"},
    {"analytics_cfg", "analytics_config.cfg", nullptr, "Configs/Analytics"}, {"bunker_cfg", "bunker_config.cfg", R"({"SkillPointRegenerate": 1, "SkillPointReset": 2})"},
    {"trolley_cfg", "trolley_config.cfg", R"({"MaxResourceCount": 3, "TimeInMinutesToGenerateResource": 4})"}, {"conversion_cfg", "conversion_config.cfg", nullptr, "Configs/Conversion"},
    {"resource_node_cfg", "resource_node_config.cfg", R"({"ExpMultiplier": 2})"}, {"energy_cfg", "energy_config.cfg", R"({"RestoreLimit": 90, "LevelUpRestoreAmount": 30})", "Configs/Energy"},
    {"loot_lists_cfg", "loot_lists_config.cfg", nullptr, "Configs/LootLists"}, {"welcome_cfg", "welcome_dialog_config.cfg", nullptr, "Configs/Welcome"},
    {"ads_cfg", "ads_config.cfg", nullptr, "Configs/Ads"}, {"ads_inter_cfg", "ads_inter_config.cfg", nullptr, "Configs/AdsInter"}};

struct Caller : Mortal
{
    // Zero stands for "nothing has come yet", so the download that is waited for must not be
    // empty.
    size_t size = 0;
    void Take(const Uid&, const std::string& bytes) { size = bytes.size(); }
};

// Runs frames until the manager is in sync, so that posted answers and downloads can get through.
// There is no limit of time. The step is short because just the waiting counts, not the game time.
void Finish(RemoteManager& manager)
{
    while (!manager.IsSync())
        RunFrame(0.001f);
}
// Curl hands over the body in pieces, hence the appending. It ends the transfer with an error if
// the returned number differs from the bytes it gave.
size_t Append(char* bytes, size_t size, size_t count, void* total)
{
    static_cast<std::string*>(total)->append(bytes, size * count);
    return size * count;
}

}

BENCH(remote)
{
    SetDataFolder("build/remote-bench");
    core::Dependency::CreateDependencies({}, [] { core::Dependency::Bind<FileLoader>("files"); });
    FileLoader& loader = The<FileLoader>();
    loader.Initialize({});
    TextCloud cloud;
    Outside().cloud = &cloud;
    LocalServer server;

    nlohmann::json document;
    for (auto& [key, file, text, resource] : models)
    {
        // The text wins where a model has both. So "tutorial_cfg" has its short text as contents,
        // while its resource still decides that the document gets an address.
        std::string whole = text ? text : ReadResource(resource), path = std::string("/") + file;
        server.Set(path, {whole});
        DataFolder().Write(file, whole);
        // For "map_cfg" this is the server's address of /map_config.cfg, for "build_cfg" the JSON
        // itself. Either way it is stored as a string, which Value() needs.
        document[key] = resource ? server.Url(path) : whole;
    }
    DataFolder().Write("balance.cfg", ReadResource("Config"));

    bench::Measure("start offline, everything kept on the device", 30, "ms", bench::Milliseconds([] {
        // Without this, a later run could find the configuration that an earlier one has left.
        RemoteConfig::SetInstance(nullptr);
        RemoteManager manager;
        manager.Initialize({});
        Finish(manager);
    }));

    // With the files gone, the manager can't fall back on what the first measurement used. One
    // cycle is finished before the comparison, so those that are timed find the same values again.
    std::filesystem::remove_all(DataFolder().Path());
    RemoteConfig::SetInstance(nullptr);
    cloud.document = document.dump();
    RemoteManager manager;
    manager.Initialize({});
    Finish(manager);
    bench::Compare("a cycle that changes nothing", 3, [&] {
        for (int i = 0; i < 50; i++)
            manager.Fetch(), Finish(manager);
    }, [&] {
        // The cloud parses this same document once per fetch, so the ratio shows what the manager
        // adds to that.
        for (int i = 0; i < 50; i++)
            bench::Use(nlohmann::json::parse(cloud.document));
    });

    // 20 << 20 is 20,971,520 bytes.
    server.Set("/big", {std::string(20 << 20, 'x')});
    Caller caller;
    bench::Compare("20 MB from a local server", 1.2, [&] {
        // Otherwise the size from the previous run would end the waiting at once.
        caller.size = 0;
        loader.Manager().LoadBytes({.uid = {server.Url("/big")}, .OnDownload = {&caller, &Caller::Take}}, true);
        while (!caller.size)
            RunFrame(0.001f);
    }, [&] {
        std::string body;
        // The comparison blocks until the whole body is there and runs no frames in between.
        CURL* curl = curl_easy_init();
        curl_easy_setopt(curl, CURLOPT_URL, server.Url("/big").c_str());
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Append);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, &body);
        curl_easy_perform(curl);
        curl_easy_cleanup(curl);
        bench::Use(body);
    }, 21);

    RemoteConfig::SetInstance(nullptr);
    std::filesystem::remove_all(DataFolder().Path());
}
