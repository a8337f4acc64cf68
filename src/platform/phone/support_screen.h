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

// The support service over the whole screen: the pages that the game comes with, and the letters between the player and
// the makers, who may answer while it is open.
class SupportScreen : public UpdatedComponent {
public:
    static constexpr const char* kLetters = "letters";  // beside the names of pages

    // Told when the player begins to look at the letters, and when the screen has gone.
    static Ref<SupportScreen> Open(const std::string& argPage, Action argOnLetters, Action argOnClosed);

    struct Tab {
        std::string page;
        Ref<Node> mark;
        Ref<Label> name;
    };
    struct Parts {
        Action onLetters, onClosed;
        std::vector<Tab> tabs;
        Ref<RectNode> room;   // what the safe area leaves
        Ref<RectNode> paper;  // what is read
        Ref<RectNode> desk;   // where the player writes
        Ref<TextField> letter;
        Ref<Label> written;  // its text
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
    double nextLook = 0.0;  // for letters that have come
};

}  // namespace engine::phone
