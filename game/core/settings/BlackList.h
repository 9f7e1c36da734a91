// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/base/Text.h"
#include "game/core/tools/ActionList.h"

namespace core {

// A list of forbidden texts. A value is on it when it contains one of them, in upper or lower case.
class BlackList : public ActionList<std::string>
{
public:
    explicit BlackList(Handler<> onChange = {}, std::vector<std::string> list = {}) : ActionList(onChange) { List() = std::move(list); }
    bool InBlackList(std::string_view value)
    {
        std::string lower = ToLower(value);
        return std::any_of(List().begin(), List().end(), [&](const std::string& entry) { return lower.find(ToLower(entry)) != std::string::npos; });
    }
    // Adds nothing when an entry covers the item already.
    void Add(const std::string& item) override
    {
        if (!InBlackList(item))
            ActionList::Add(item);
    }
};

}
