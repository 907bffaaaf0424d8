#include "Router.h"

#include "Log.h"
#include "ProtocolId.h"

namespace {
std::map<std::string, void (*)(Router&)>& Features() {
    static std::map<std::string, void (*)(Router&)> features;
    return features;
}
}  // namespace

Router::Feature::Feature(const char* name, void (*handlers)(Router&)) {
    if (!Features().emplace(name, handlers).second)
        throw std::logic_error("two files have SERVER_HANDLERS for " + std::string(name));
}

const Router& Router::The() {
    static const Router router;
    return router;
}

Router::Router() {
    for (const auto& [name, handlers] : Features()) handlers(*this);
}

void Router::PushNews(Session& session) const {
    for (const auto& tell : m_news) try {
            tell(session);
        } catch (const std::exception& error) {  // doesn't stop the others
            Log::Error(std::string("server, sending updates: ") + error.what());
        }
}

void Router::Add(int msgId, const Handler& handler) {
    if (!(handler.access == Fight ? m_fightHandlers : m_handlers).emplace(msgId, handler).second)
        throw std::logic_error("two handlers for message " + std::to_string(msgId) + " " + EnumName(ProtocolId(msgId)));
}
