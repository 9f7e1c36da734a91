#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/windowing/AbstractWindowView.h"

namespace windows {

struct MessageModel
{
    std::string Key;
    bool IsNew = false;
};
class MessageView : public View, public ui::IViewHolder<MessageModel>
{
public:
    void SetModel(MessageModel& model) override;

    Ref<Label> labelTitle, labelMessage;
    Ref<SceneObject> imageNew;
};
class MessagesScrollAdapter : public ui::SimpleScrollAdapter<MessageModel>
{
public:
    void SetOffset(float units) { ScrollBy(units - Offset()); }
};

// The messages that the player has heard, the newest first. Rows are as high as their texts.
class MessagesPanel : public View
{
public:
    // `isFirstNew` marks the first message as new. Without `resetScroll` the list isn't filled again.
    void Show(const std::vector<std::string>& keys, bool isFirstNew, bool resetScroll);
    void Hide() { scroll->ResetData(0); }

    Ref<SceneObject> emptyListPlaceholder;
    Ref<MessagesScrollAdapter> scroll;
    Ref<Label> labelCount;

private:
    std::shared_ptr<MessageModel> ModelOf(int index) { return std::make_shared<MessageModel>(MessageModel{_messagesList.at(size_t(index)), index == 0 && _isFirstNew}); }
    void Refresh();

    std::vector<std::string> _messagesList;
    bool _isFirstNew = false;
};

}
