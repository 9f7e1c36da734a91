/*
 * Lists the heard messages, or a placeholder when there are none. Show stores the keys first,
 * because ModelOf reads them when the scroll list asks for a row. The list is filled again only on
 * request, while the count and the placeholder are updated on each call.
 */
#include "game/windows/radio/MessagesPanel.h"
#include "engine/frame/Tween.h"

namespace windows {

COMPONENT(MessageView, labelTitle, labelMessage, imageNew)
COMPONENT(MessagesScrollAdapter)
COMPONENT(MessagesPanel, emptyListPlaceholder, scroll, labelCount)

void MessageView::SetModel(MessageModel& model)
{
    labelTitle->Say(model.Key + ".name");
    labelMessage->Say(model.Key + ".description");
    imageNew->SetActive(model.IsNew);
}

void MessagesPanel::Show(const std::vector<std::string>& keys, bool isFirstNew, bool resetScroll)
{
    _messagesList = keys;
    _isFirstNew = isFirstNew;
    emptyListPlaceholder->SetActive(keys.empty());
    scroll.Object().SetActive(!keys.empty());
    labelCount->SetText(ToText(keys.size()));
    if (!keys.empty() && resetScroll)
        Refresh();
}
// Fills the list, and scrolls to a new message.
void MessagesPanel::Refresh()
{
    // Read before the refill, so that the list can be put back where the player had it and glide
    // from there to the top. At the top already, it doesn't move.
    const float before = scroll->Offset();
    scroll->Initialize({this, &MessagesPanel::ModelOf});
    scroll->ResetData(int(_messagesList.size()));
    if (!_isFirstNew || before <= 0)
        return;
    scroll->SetOffset(before);
    Animate(scroll, &MessagesScrollAdapter::SetOffset, before, 0, 0.5f).SetEase(Ease::Out).SetUnscaled();
}

}
