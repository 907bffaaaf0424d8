#include "Host.h"

#include "Log.h"
#include "Platform.h"

namespace {

std::shared_ptr<Host> s_host;
std::map<std::string, std::function<void(const std::string&)>> s_handlers;

}  // namespace

void Host::Install(std::shared_ptr<Host> host) { s_host = std::move(host); }
bool Host::IsInstalled() { return s_host != nullptr; }

Host::Value Host::Ask(std::string_view method, const std::vector<Value>& arguments) {
    const std::shared_ptr<Host> host = s_host;  // Answer may replace the host
    return host ? host->Answer(method, arguments) : Value();
}

void Host::Notify(std::string method, std::string text) {
    Platform::RunOnMainThread([method = std::move(method), text = std::move(text)] {
        const auto found = s_handlers.find(method);
        if (found == s_handlers.end()) return Log::Warning("The host calls " + method + ", which has no handler.");
        const auto handler = found->second;
        handler(text);
    });
}

void Host::On(const std::string& method, std::function<void(const std::string&)> handler) {
    if (handler) s_handlers[method] = std::move(handler);
    else s_handlers.erase(method);
}
