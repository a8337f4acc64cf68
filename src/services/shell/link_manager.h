#pragma once

#include "app/singleton.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace KRT {

class KRTILinkHandler;

// Passes the parameters of a link to their handlers, at the moments that each handler allows, for example when a view
// has been dismissed. Games add their handlers to linkHandlers. Links without a handler are ignored.
class KRTLinkManager : public KRTSingletonBehaviour<KRTLinkManager> {
public:
    // Moments at which a handler can be called, as bit flags.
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

    bool OnLinkReceived(const std::string& argLaunchUrl);  // true if the link has a new parameter with a handler
    bool AttemptHandleLink(HandlingContext argContext);    // calls handlers until one has handled its link
    bool IsLinkPending(std::string_view argLink, std::string_view argParam) const;

    using Pair = std::pair<std::string_view, std::string_view>;
    static std::vector<std::string_view> GetLinkParamPairs(std::string_view argLaunchUrl);
    static Pair GetSplitLink(std::string_view argPair);  // the whole text is the name if either part is empty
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

    void DoFirstUpdate();  // called after that of all managers
    void OnLinkReady();
    void OnViewDismissed() { AttemptHandleLink(ViewDismissed); }

    std::vector<PendingLink> pendingLinks;
    bool initialized = false;
    bool handlingLink = false;
};

class KRTILinkHandler {
public:
    virtual ~KRTILinkHandler() = default;
    // Returns true if the link was handled. Otherwise it stays pending until the next moment.
    virtual bool AttemptHandleLink(const std::string& argLink, const std::string& argParam,
                                   KRTLinkManager::HandlingContext argContext) = 0;
};

}  // namespace KRT
