#pragma once
#include "engine/base/Text.h"
#include "game/core/tools/ActionList.h"

namespace core {

// Texts that others may not contain, in any case.
class BlackList : public ActionList<std::string>
{
public:
    explicit BlackList(Handler<> onChange = {}, std::vector<std::string> list = {}) : ActionList(onChange) { List() = std::move(list); }
    bool InBlackList(std::string_view value)
    {
        std::string lower = ToLower(value);
        return std::any_of(List().begin(), List().end(), [&](const std::string& entry) { return lower.find(ToLower(entry)) != std::string::npos; });
    }
    // Unless what is there covers it.
    void Add(const std::string& item) override
    {
        if (!InBlackList(item))
            ActionList::Add(item);
    }
};

}
