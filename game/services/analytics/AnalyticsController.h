#pragma once
#include "game/core/IAnalyticsProvider.h"

namespace services {

class CloudAppManager;

// Passes everything on to all providers. When one fails that is logged, and the others are called all the same.
class AnalyticsController
{
public:
    explicit AnalyticsController(Ref<CloudAppManager> cloudAppManager);

    // Events on the remote black list aren't sent.
    void SendEvent(std::string_view name);
    void SendEvent(std::string_view name, const core::ParameterMap& parameters);
    void ReportProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType attributeType);
    void SetEnabled(bool enabled);

private:
    template<class Call> void TellAll(const Call& call);

    std::vector<std::unique_ptr<core::IAnalyticsProvider>> providers;
};

}
