#pragma once

#include "platform/base/callback.h"
#include "platform/scene/build.h"
#include "platform/scene/component.h"

#include <cstddef>
#include <string>
#include <vector>

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace engine::phone {

// The full-screen view of the support service: the game's help pages, and the messages between the player and the
// publisher. Answers appear while it is open.
class SupportScreen : public UpdatedComponent {
public:
    static constexpr const char* kLetters = "letters";  // the page with the messages; all others are help pages

    // argOnLetters is called when the player opens the page with the messages, argOnClosed after the screen is closed.
    static Ref<SupportScreen> Open(const std::string& argPage, Action argOnLetters, Action argOnClosed);

    struct Tab {
        std::string page;
        Ref<Node> mark;
        Ref<Label> name;
    };
    struct Parts {
        Action onLetters, onClosed;
        std::vector<Tab> tabs;
        Ref<RectNode> room;   // inside the safe area
        Ref<RectNode> paper;  // the area of the current page
        Ref<RectNode> desk;   // the area for writing a message
        Ref<TextField> letter;
        Ref<Label> written;  // the label of `letter`
    };
    explicit SupportScreen(Parts argParts) : parts(std::move(argParts)) {}

    void Show(const std::string& argPage);
    void Send();
    void Close();

protected:
    void Enable() override { RectChanged(); }
    void Update() override;
    void RectChanged() override;

private:
    void ShowPage(const Build& argPaper) const;
    void ShowLetters(const Build& argPaper);
    void FitDesk();

    Parts parts;
    std::string page;
    std::size_t lettersShown = 0;
    double nextLook = 0.0;  // time of the next check for new messages
};

}  // namespace engine::phone
