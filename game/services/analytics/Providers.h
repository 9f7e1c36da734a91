#pragma once
#include "game/core/IAnalyticsProvider.h"

namespace services {

class CloudAppManager;

// Sends to the cloud's analytics, where all values are texts, and switches its crash reports.
class CloudAnalyticsProvider : public core::IAnalyticsProvider
{
public:
    explicit CloudAnalyticsProvider(Ref<CloudAppManager> manager) : manager(manager) {}

    void SendEvent(std::string_view name) override;
    void SendEvent(std::string_view name, const core::ParameterMap& parameters) override;
    void SendProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType attributeType) override;
    void SetEnabled(bool enabled) override;

    // {"item_id":"axe","count":"5","is_new":"True"}: every value is quoted, nothing is escaped.
    static std::string FromDictionaryToJson(const core::ParameterMap& map);

private:
    Ref<CloudAppManager> manager;
};

// Sends to the service that has a profile of each player. There, values keep their types.
class ProfileAnalyticsProvider : public core::IAnalyticsProvider
{
public:
    void SendEvent(std::string_view name) override;
    void SendEvent(std::string_view name, const core::ParameterMap& parameters) override;
    void SendProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType attributeType) override;
    void SetEnabled(bool) override {}

    // {"item_id":"axe","count":5,"is_new":true}
    static std::string ToJson(const core::ParameterMap& map);
};

}
