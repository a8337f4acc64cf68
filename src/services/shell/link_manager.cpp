#include "services/shell/link_manager.h"

#include "app/analytics_event.h"
#include "app/app_manager.h"
#include "app/timer_manager.h"
#include "ui/ui_manager.h"

#include <algorithm>

namespace KRT {

namespace {

constexpr std::string_view SOURCE_KEY = "source";
constexpr const char* LINK_RECEIVED_EVENT = "DeepLinkLaunched";

class LinkReceivedEvent : public KRTTreasureDataEventBase {
public:
    LinkReceivedEvent(std::string argDestination, std::string argParams, std::string argSource)
        : KRTTreasureDataEventBase(LINK_RECEIVED_EVENT),
          linkDestination(std::move(argDestination)),
          linkParams(std::move(argParams)),
          linkSource(std::move(argSource)) {}

    void FillTreasureDataParams(Json& argParameters) const override {
        KRTTreasureDataEventBase::FillTreasureDataParams(argParameters);
        argParameters.Set("parameter_deep_link_destination", linkDestination);
        argParameters.Set("parameter_deep_link_content", linkParams);
        argParameters.Set("parameter_deep_link_source", linkSource);
    }

private:
    std::string linkDestination, linkParams, linkSource;
};

}  // namespace

void KRTLinkManager::Start() {
    KRTAppManager* app = KRTAppManager::instance.Get();
    if (!app) return;
    if (app->FirstUpdatePerformed()) return DoFirstUpdate();
    app->onFirstUpdateFinished += {this, &KRTLinkManager::DoFirstUpdate};
}

void KRTLinkManager::DoFirstUpdate() {
    initialized = true;
    if (KRTUIManager* ui = KRTUIManager::instance.Get())
        ui->OnViewDismissed += {this, &KRTLinkManager::OnViewDismissed};
}

// --- Parsing links ---

std::vector<std::string_view> KRTLinkManager::GetLinkParamPairs(std::string_view argLaunchUrl) {
    std::vector<std::string_view> pairs;
    const std::size_t question = argLaunchUrl.find('?');
    if (question == std::string_view::npos || question + 1 == argLaunchUrl.size()) return pairs;
    std::string_view rest = argLaunchUrl.substr(question + 1);
    while (true) {
        const std::size_t end = rest.find('&');
        pairs.push_back(rest.substr(0, end));
        if (end == std::string_view::npos) return pairs;
        rest.remove_prefix(end + 1);
    }
}

KRTLinkManager::Pair KRTLinkManager::GetSplitLink(std::string_view argPair) {
    const std::size_t equals = argPair.find('=');
    const bool splits = equals != std::string_view::npos && equals > 0 && equals + 1 < argPair.size();
    return splits ? Pair{argPair.substr(0, equals), argPair.substr(equals + 1)} : Pair{argPair, {}};
}

std::string_view KRTLinkManager::GetLinkSource(const std::vector<std::string_view>& argPairs) {
    for (const std::string_view pair : argPairs) {
        const auto [name, value] = GetSplitLink(pair);
        if (name == SOURCE_KEY && !value.empty()) return value;
    }
    return {};
}

// --- Handling links ---

bool KRTLinkManager::OnLinkReceived(const std::string& argLaunchUrl) {
    const std::vector<std::string_view> pairs = GetLinkParamPairs(argLaunchUrl);
    const std::string source(GetLinkSource(pairs));
    bool isAnyPending = false;
    for (const LinkConfig& config : linkHandlers) {
        for (const std::string_view pair : pairs) {
            const auto [name, value] = GetSplitLink(pair);
            if (!config.linkHandler || config.handledLink != name || IsLinkPending(name, value)) continue;
            pendingLinks.push_back({config.linkHandler, config.handledContexts, std::string(name), std::string(value)});
            KRTIEventLog::Log<LinkReceivedEvent>(std::string(name), std::string(value), source);
            isAnyPending = true;
        }
    }
    if (isAnyPending) OnLinkReady();
    return isAnyPending;
}

void KRTLinkManager::OnLinkReady() {
    if (!initialized) {
        AttemptHandleLink(BeforeDoFirstUpdate);
    } else if (KRTTimerManager* timers = KRTTimerManager::instance.Get()) {
        timers->StartFrameTimer(1, {this, [this](KRTTimerBase&) { AttemptHandleLink(LinkReceived); }});
    }
}

bool KRTLinkManager::AttemptHandleLink(HandlingContext argContext) {
    if (handlingLink) return false;
    struct Handling {
        bool& isRunning;
        ~Handling() { isRunning = false; }  // also when a handler throws
    };
    const Handling handling{handlingLink = true};
    bool isHandled = false;
    for (std::size_t i = 0; i < pendingLinks.size() && !isHandled; ++i) {
        const PendingLink link = pendingLinks[i];  // copied, because the handler may add links
        if (!(link.contexts & argContext) || !link.handler) continue;
        isHandled = link.handler->AttemptHandleLink(link.link, link.param, argContext);
        if (isHandled) pendingLinks.erase(pendingLinks.begin() + static_cast<std::ptrdiff_t>(i));
    }
    return isHandled;
}

bool KRTLinkManager::IsLinkPending(std::string_view argLink, std::string_view argParam) const {
    return std::any_of(pendingLinks.begin(), pendingLinks.end(), [&](const PendingLink& argPending) {
        return argPending.link == argLink && argPending.param == argParam;
    });
}

}  // namespace KRT
