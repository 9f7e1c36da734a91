/*
 * Connects the radio's search panel and message list with the saved progress. Load restores the
 * message, the knob and the status, and ShowDecryption passes them to both panels. A hit comes
 * back through OnDecode, which records the message, gives experience and lets Save start the rest
 * timer. Touching the found message then leads to OnOverlayClick, which ends the display. As long
 * as the timer exists, Load offers no new search.
 */
#include "game/windows/radio/RadioWindowController.h"
#include "engine/base/Random.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/settings/Const.h"
#include "game/core/timers/ITimerManager.h"
#include "game/core/tools/SrvLogger.h"
#include "game/core/tools/Tools.h"
#include "game/player/PlayerManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/things/RadioInteractionController.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using core::Const;
using core::SrvLogger;
using things::RadioInteractionModelElement;
using save::PP;
using ui::NotificationHelper;

COMPONENT(RadioWindowView, screenId, decryption, messages, btnClose)
WINDOW(RadioWindowController)

static std::string KeyOf(int id) { return Format("radio.message.{0:d3}", id); }

std::string RadioWindowController::Decryption::GetCurrentMessage() const { return KeyOf(Id); }
std::vector<std::string> RadioWindowController::Decryption::GetMessageList() const
{
    // The list is made one longer than the heard messages and filled with the settlement's key,
    // then overwritten from the front. So that key stays last: the ids 4 and 0 give
    // "radio.message.004", "radio.message.000" and the settlement.
    std::vector<std::string> keys(DecryptedIds.size() + 1, "radio.message.location.settlement");
    std::ranges::transform(DecryptedIds, keys.begin(), KeyOf);
    return keys;
}

// ---------------------------------------------------------------- shown and hidden

void RadioWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Show(playAnimation, onComplete);
    Load();
    SrvLogger::PostSoundEventGlobal("UI_Radio_Open");
    ShowDecryption(false, true);
    _status = _decryption.Status == DecryptionStatus::None ? Status::None : Status::Decrypted;
}
void RadioWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->decryption->Hide();
    view->messages->Hide();
    SrvLogger::PostSoundEventGlobal("UI_Radio_Close");
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void RadioWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->decryption->Subscribe({this, &RadioWindowController::OnDecode}, {this, &RadioWindowController::OnOverlayClick});
    view->btnClose->Subscribe(ui::GoBack);
}
void RadioWindowController::ShowDecryption(bool isFirstNew, bool resetScroll)
{
    view->decryption->Show(_decryption.Status, _decryption.GetCurrentMessage(), _decryption.Rotation);
    view->messages->Show(_decryption.GetMessageList(), isFirstNew, resetScroll);
}

// ---------------------------------------------------------------- messages

// Message 0 comes first, the others follow in random order. −1 when all were heard.
static int NextMessage(const std::vector<int>& heard)
{
    if (heard.empty())
        return 0;
    std::vector<int> left;
    for (int id = 0; id < Const::RADIO_MESSAGES_COUNT; id++)
        if (std::ranges::find(heard, id) == heard.end())
            left.push_back(id);
    return left.empty() ? -1 : core::Tools::GetRandomElement(left, SharedRandom());
}
void RadioWindowController::Load()
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    _decryption.DecryptedIds = player.GetObject<std::vector<int>>(PP::RADIO_MESSAGES_LIST);
    // An unfinished search keeps its message, so reopening the window doesn't draw another. −1
    // means that none is saved.
    _decryption.Id = player.GetInt(PP::RADIO_LAST_MESSAGE, -1);
    if (_decryption.Id == -1)
        _decryption.Id = NextMessage(_decryption.DecryptedIds);
    const float rotation = player.GetFloat(PP::RADIO_LAST_ROTATION, 0.5f);
    // A saved value outside 0 to 1 is replaced by the middle. StartDecode needs a start in that
    // range to find a target.
    _decryption.Rotation = rotation >= 0 && rotation <= 1 ? rotation : 0.5f;
    const bool rests = The<core::ITimerManager>().HasTimer(RadioInteractionModelElement::RADIO_TIMER_NAME);
    // The end is tested before the timer, so a player who has heard everything sees End even while
    // the radio rests.
    _decryption.Status = int(_decryption.DecryptedIds.size()) >= Const::RADIO_MESSAGES_COUNT ? DecryptionStatus::End : rests ? DecryptionStatus::None : DecryptionStatus::Decrypt;
    if (_decryption.Status != DecryptionStatus::Decrypt)
        return;
    // Saved only when a search really begins. While the radio rests or all is heard, the drawn id
    // is dropped with the window.
    player.SetInt(PP::RADIO_LAST_MESSAGE, _decryption.Id);
    SrvLogger::PostSoundEventGlobal("Radio_On");
}

void RadioWindowController::OnDecode(float value)
{
    _decryption.Status = DecryptionStatus::Post;
    _decryption.Rotation = value;
    // Put in front, as the list shows the newest first, and before ShowDecryption, which builds
    // the list from these ids. The new status also keeps OnPress from reporting a second hit.
    _decryption.DecryptedIds.insert(_decryption.DecryptedIds.begin(), _decryption.Id);
    _status = Status::Decrypted;
    ShowDecryption(true, true);

    const int experience = The<config::RemoteConfig>().Radio.Get()->Exp;
    NotificationHelper::PushInfoUI("notify.ui.radio.complete");
    NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", experience);
    SrvLogger::PostSoundEventGlobal("Radio_Off");
    The<player::PlayerManager>().IssueExperience(experience);
    Save();
    services::AnalyticsHelper::Radio::radio_decrypt(int(_decryption.DecryptedIds.size()));
}
void RadioWindowController::Save() const
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    player.SetFloat(PP::RADIO_LAST_ROTATION, _decryption.Rotation);
    player.SetObject(PP::RADIO_MESSAGES_LIST, _decryption.DecryptedIds);
    // Without this the next Load would take up the message just found instead of drawing a new
    // one.
    player.Delete(PP::RADIO_LAST_MESSAGE);
    const TimeSpan rest = TimeSpan::FromSeconds(The<config::RemoteConfig>().Radio.Get()->MessageCooldown);
    // Load looks for this timer by the same name to tell whether the radio rests.
    The<core::ITimerManager>().GetOrCreateTimer(RadioInteractionModelElement::RADIO_TIMER_NAME)->Setup({.force = true, .local = true, .loopSpan = rest});
}
void RadioWindowController::OnOverlayClick()
{
    // The same test as in Load, so the panel shows what reopening the window during the rest would
    // show.
    const bool isAll = int(_decryption.DecryptedIds.size()) >= Const::RADIO_MESSAGES_COUNT;
    _decryption.Status = isAll ? DecryptionStatus::End : DecryptionStatus::None;
    // The list was already filled in OnDecode. Leaving it alone keeps its place and doesn't start
    // the scrolling again.
    ShowDecryption(true, false);
}

}
