#pragma once

#include "app/singleton.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace KRT {

class KRTILinkHandler;

// Offers what a link asks for to whoever deals with it, at the moments at which they may: while nothing else is shown,
// say. A game lists its handlers; without any, links pass by.
class KRTLinkManager : public KRTSingletonBehaviour<KRTLinkManager> {
public:
    // When a handler may be asked; a set of bits.
    enum HandlingContext {
        BeforeDoFirstUpdate = 1,
        InterruptStartupPrompts = 2,
        AfterStartupPrompts = 4,
        ViewDismissed = 8,
        LinkReceived = 16,
    };

    struct LinkConfig {
        Ref<KRTILinkHandler> linkHandler;
        std::string handledLink;  // the name of a query parameter
        int handledContexts = 0;
    };

    std::vector<LinkConfig> linkHandlers;

    bool OnLinkReceived(const std::string& argLaunchUrl);  // is there anything in it for a handler?
    bool AttemptHandleLink(HandlingContext argContext);    // offers what waits; one link at a time is dealt with
    bool IsLinkPending(std::string_view argLink, std::string_view argParam) const;

    using Pair = std::pair<std::string_view, std::string_view>;
    static std::vector<std::string_view> GetLinkParamPairs(std::string_view argLaunchUrl);
    static Pair GetSplitLink(std::string_view argPair);  // the whole as the name where there is no name or no value
    static std::string_view GetLinkSource(const std::vector<std::string_view>& argPairs);

protected:
    void Start() override;

private:
    struct PendingLink {
        Ref<KRTILinkHandler> handler;
        int contexts;
        std::string link;
        std::string param;
    };

    void DoFirstUpdate();  // after everybody else's
    void OnLinkReady();
    void OnViewDismissed() { AttemptHandleLink(ViewDismissed); }

    std::vector<PendingLink> pendingLinks;
    bool initialized = false;
    bool handlingLink = false;
};

class KRTILinkHandler {
public:
    virtual ~KRTILinkHandler() = default;
    // True when it has dealt with the link. Otherwise the link waits for the next moment.
    virtual bool AttemptHandleLink(const std::string& argLink, const std::string& argParam,
                                   KRTLinkManager::HandlingContext argContext) = 0;
};

}  // namespace KRT
