#include "screens/log_viewer.h"

#include "foundation/logger.h"
#include "foundation/text_functions.h"
#include "platform/net/http.h"
#include "platform/program/program.h"
#include "tween/widget_tweeners.h"

#include <algorithm>
#include <utility>

namespace QDZ {

namespace {

constexpr float kExpandSeconds = 0.2f;
constexpr int kMaxMailLength = 32760;  // in characters
constexpr int kLongestEvent = 100;

// Shortens an analytics event, which is long, to its beginning and the event's name.
std::string Shorten(const std::string& argStatement) {
    constexpr std::string_view kSession = "td_session_event";
    if (!argStatement.starts_with("Treasure Data event") || argStatement.size() <= kLongestEvent) return argStatement;
    const std::string beginning = StringExtensions::Truncate(argStatement, kLongestEvent + 3, "...");
    const std::size_t session = argStatement.find(kSession);
    if (session == std::string::npos || beginning.find(kSession) != std::string::npos) return beginning;
    const std::size_t from = argStatement.rfind('(', session) + 1;
    const std::string part = argStatement.substr(from, argStatement.find('(', session) - from);
    const int room = std::max(0, kLongestEvent - 5 - static_cast<int>(part.size()));
    return StringExtensions::Truncate(argStatement, room, "") + "... (" + part + "...";
}

}  // namespace

// --- One statement ---

float QDZLogViewEntry::FullHeight() const {
    return parts.text->Measure(Axis::Vertical).preferred;
}

void QDZLogViewEntry::SetText(const std::string& argText) {
    parts.text->SetText(argText);
    parts.size->SetPreferred(Axis::Vertical, std::min(FullHeight(), COLLAPSED_TEXT_HEIGHT));
}

void QDZLogViewEntry::ToggleExpanded() {
    const float full = FullHeight();
    if (full <= COLLAPSED_TEXT_HEIGHT) return;
    const float now = parts.size->Requested().preferred.y;
    KRTLayoutElementTweener::GetPooledTween(
        now, now <= COLLAPSED_TEXT_HEIGHT ? full : COLLAPSED_TEXT_HEIGHT, parts.size.Get(),
        KRTLayoutElementTweener::LayoutElementProperty::PreferredHeight, kExpandSeconds, 0.0f, KRTTweenEasing::QuadOut)
        ->Start();
}

// --- One layout ---

void QDZLogViewElements::LoadEntries(const std::vector<std::string>& argStatements) {
    while (createdViews.size() < argStatements.size())
        createdViews.push_back(parts.logViewTemplate.Instantiate(*parts.logViewLayout));
    for (std::size_t i = 0; i < createdViews.size(); ++i) {
        const bool isUsed = i < argStatements.size();
        createdViews[i]->GetNode().SetActive(isUsed);
        createdViews[i]->SetText(isUsed ? argStatements[argStatements.size() - 1 - i] : "");
    }
    parts.logViewScroll->SetVerticalPosition(1.0f);
}

void QDZLogViewElements::SearchEntries(const std::string& argText) {
    for (const Ref<QDZLogViewEntry>& view : createdViews) {
        const std::string& text = view->Text();
        view->GetNode().SetActive(argText.empty() ? !text.empty()
                                                  : StringExtensions::IndexOf(text, argText, 0, true) >= 0);
    }
}

// --- The screen ---

void QDZLogViewController::SetUpElements(QDZLogViewElements& argElements) {
    Listen(argElements.parts.doneButton->onClick, [this] { delOnDoneButtonPressed(); });
    Listen(argElements.parts.clearButton->onClick, &QDZLogViewController::OnClearButtonPressed);
    Listen(argElements.parts.emailButton->onClick, &QDZLogViewController::OnEmailButtonPressed);
    Listen(argElements.parts.searchButton->onClick, &QDZLogViewController::OnSearchButtonPressed);
}

void QDZLogViewController::SetStatements(std::vector<std::string> argStatements) {
    logStatements = std::move(argStatements);
    ForEachLayout([&](QDZLogViewElements& argElements) { argElements.LoadEntries(logStatements); });
}

bool QDZLogViewController::HandleBackButtonPressed() {
    delOnDoneButtonPressed();
    return true;
}

void QDZLogViewController::OnClearButtonPressed() {
    KRTLogger::ClearLog();
    SetStatements({});
}

void QDZLogViewController::OnSearchButtonPressed() {
    const std::string text = CurrentlyDisplayedElement()->parts.searchInputField->Text();
    ForEachLayout([&](QDZLogViewElements& argElements) {
        argElements.parts.searchInputField->SetText(text);
        argElements.SearchEntries(text);
    });
}

std::string QDZLogViewController::GetMailAddress() const {
    std::string body = "(Sorted by newest first):\n\n";
    for (auto statement = logStatements.rbegin(); statement != logStatements.rend(); ++statement)
        body += Shorten(*statement) + "\n\n";
    return "mailto:?subject=&body=" + http::Escape(StringExtensions::Truncate(body, kMaxMailLength, ""));
}

void QDZLogViewController::OnEmailButtonPressed() {
    TheProgram().OpenMail(GetMailAddress());
}

}  // namespace QDZ
