/*
 * Lookups and limits for the models. A key that isn't listed is no error: it gives a cost of 0, no
 * refresh, or an empty text.
 */
#include "game/config/remote/Models.h"

namespace config {

void TrolleyModel::Apply(const TrolleyModel& source)
{
    constexpr int most = 10'000;
    // A count of 25000 becomes 10000, and a negative one 0.
    MaxResourceCount = std::clamp(source.MaxResourceCount, 0, most);
    TimeInMinutesToGenerateResource = std::max(source.TimeInMinutesToGenerateResource, 0);
}

int RemoteCollectable::CollectableModel::GetCost(const std::string& collectableKey) const
{
    auto found = Costs.find(collectableKey);
    return found == Costs.end() ? 0 : found->second;
}
bool RemoteCollectable::CollectableModel::IsNeedRefresh(int collectableKey) const
{
    auto found = RefreshOnFinish.find(collectableKey);
    return found != RefreshOnFinish.end() && found->second;
}
bool RemoteConversion::ConversionModel::Has(const std::vector<int>& list, int count) { return std::find(list.begin(), list.end(), count) != list.end(); }
bool AnalyticsModel::IsEventBlocked(std::string_view eventName) const { return std::find(BlackList.begin(), BlackList.end(), eventName) != BlackList.end(); }

std::string WelcomeModel::GetText(const std::string& lang, const std::string& key) const
{
    // Only a language that is missing altogether falls back to English. When it is there but lacks
    // the key, the text is empty.
    auto texts = Localization.find(Localization.contains(lang) ? lang : "en");
    if (texts == Localization.end())
        return "";
    auto text = texts->second.find(key);
    return text == texts->second.end() ? "" : text->second;
}

}
