#pragma once
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/radio/DecryptionPanel.h"
#include "game/windows/radio/MessagesPanel.h"

// The radio: voices from far away, hidden in the noise until the knob finds them.
namespace windows {

class RadioWindowView : public ui::AbstractWindowView
{
public:
    Ref<DecryptionPanel> decryption;
    Ref<MessagesPanel> messages;
    Ref<ui::SimpleButton> btnClose;
};

// Which message is on air, and what was heard so far. After each one the radio rests for some hours.
class RadioWindowController : public ui::AbstractWindowController<RadioWindowView>
{
public:
    enum class Status { None, Message, Decrypted };
    struct Decryption
    {
        int Id = -1;                                             // on air; −1: nothing is left
        std::vector<int> DecryptedIds;                           // the newest first
        float Rotation = 0.5f;                                   // of the knob, 0…1
        DecryptionStatus Status = DecryptionStatus::None;
        // Keys of texts. One message was always there.
        std::vector<std::string> GetMessageList() const;
        std::string GetCurrentMessage() const;
    };

    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"status", std::string(NameOf(_status))}}; }
    core::ParameterMap GetCloseParams() const override { return GetOpenParams(); }

private:
    void Load();
    void Save() const;
    void ShowDecryption(bool isFirstNew, bool resetScroll);
    void OnDecode(float value);
    void OnOverlayClick();

    Decryption _decryption;
    Status _status = Status::None;
};

}
