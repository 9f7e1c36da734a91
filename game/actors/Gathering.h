#pragma once
#include "game/actors/targets/ITarget.h"

namespace player { class ItemAsset; struct Ingredient; }
namespace world { class Spawn; }

namespace actors {

class PlayerController;
struct Watcher;

// What the player's person gathers: with a finger on the work button he does more of the same; when he is left to it he chooses what comes next, keeps away from
// those who would notice him, and says why he stops.
class Gathering
{
public:
    explicit Gathering(PlayerController& player) : he(player) {}

    // ---- by hand
    // He strikes that: from now on it is the same work.
    void SetKind(const IWorkTarget& thing);
    bool IsSame(const IWorkTarget& thing) const;
    // Once nothing of that is left near: whatever else he could be left to gather.
    bool IsNext(const IWorkTarget& thing) const { return _kind.gives && CanBeLeftTo(thing); }
    // By somebody whom he knows of, who hasn't noticed him yet, and would when he went there.
    bool IsGuarded(const IWorkTarget& thing) const;

    // ---- when he is left to it
    // From what the work button shows, if it is wanted first.
    void Begin();
    void End();
    // He was shown that.
    void BeginWith(const Ref<IWorkTarget>& thing);
    // To the next thing, or round those who watch the straight way there; else he stops, and reads why. Whoever stopped because he has plenty of
    // all that is left, and is left to it again there, takes that, too.
    void GoOn();
    // Whether he is still on his way round them; else that is over.
    bool GoesOnRound() { return _isGoingRound = _isGoingRound && IsWalking(); }
    bool IsGoingRound() const { return _isGoingRound; }
    void OnStroke() { _roundsGone = 0; }
    // He can't go on with what he has begun.
    bool HasToLeaveBegun();
    // Why he stopped by himself, as long as he stands there. Else empty.
    std::string WhyIdle() const;
    // Once he has gone on from there.
    void ForgetWhyIdle();

private:
    Vector3 Here() const;
    bool IsWalking() const;
    // Those whom he knows of.
    std::vector<Watcher> Watchers() const;
    void RememberFoes();
    bool IsOnRadar(const SceneObject& thing) const;
    // What he could go on with, the nearest first. `lacking`: by his task.
    std::vector<Ref<IWorkTarget>> AllFor(const player::Ingredient& lacking) const;
    Ref<IWorkTarget> FindNext() const;
    bool IsWantedFirst(const IWorkTarget& thing) const;
    bool CanBeLeftTo(const IWorkTarget& thing) const;
    bool GoesOnWithBegun() const;
    void FindWayOn();
    // He has to stop.
    void TellIdle(const std::string& reason, const player::ItemAsset* about = nullptr);
    void TellWhatFindsNoRoom();
    void TellLastPlace(const player::ItemAsset& gathered);

    PlayerController& he;
    struct { const player::ItemAsset* gives = nullptr; player::ToolType with{}; } _kind; // of what he gathers now
    struct { std::string Reason; const player::ItemAsset* About = nullptr; Vector3 Where; } _idle; // why he stopped by himself, and where
    double _toldLeaves = -1000;                          // what he doesn't take
    bool _toldLastPlace = false;                         // that his bags are nearly full, since they last had room

    // ---- since he was left to it
    Ref<IWorkTarget> _begun;                             // until nothing is left of it
    bool _takesPlenty = false;                           // also what he has plenty of
    const player::ItemAsset* _lacked = nullptr;          // what his task lacked when he began that
    std::vector<Ref<world::Spawn>> _knownFoes;
    bool _isGoingRound = false;
    int _roundsGone = 0;                                 // until he gathers something
    bool _toldNoRoom = false;                            // for what his task lacks
    double _weighedAt = -1;                              // whether he goes on with what he has begun
};

}
