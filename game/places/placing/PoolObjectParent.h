#pragma once
#include "game/Game.h"

namespace interaction { class InteractionModelContainerBase; class WatchdogClientComponent; }

namespace places {

// A group of creatures and things that were placed together. They are shown and hidden with this object, also after a restart.
class PoolObjectParent : public Component
{
public:
    // The parameter of saved things that names their group.
    static constexpr const char* PARAM = "prefab_parent";

    const std::string& UUID() const { return _guid; }
    void NewGuid();
    // Takes in what was just placed.
    void Associate(interaction::WatchdogClientComponent& wdClient);

private:
    // An object, and the model that it had when it joined. With another model it has been in its pool since, and is no member any more.
    struct Member
    {
        Ref<interaction::WatchdogClientComponent> client;
        std::weak_ptr<interaction::InteractionModelContainerBase> life;
        bool IsHere() const;
    };
    void Started() override;
    void Enabled() override { ShowMembers(true); }
    void Disabled() override { ShowMembers(false); }
    void FindMembers();
    void Join(interaction::WatchdogClientComponent& client);
    void ShowMembers(bool value);

    std::string _guid;
    std::vector<Member> _poolObjects;
};

}
