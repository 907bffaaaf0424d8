// A request through the game's whole network layer and back, compared with posting the same bytes with plain libcurl on
// another thread (the game doesn't send on its main thread either). Requests are sent one after another over persistent
// connections. The ratio is about 1.5; it would be above 4 with a new connection for each request.
#include <curl/curl.h>
#include <sched.h>

#include <semaphore>
#include <thread>

#include "Bench.h"
#include "Engine.h"
#include "Files.h"
#include "HttpMgr.h"
#include "Log.h"
#include "OnReply.h"
#include "Platform.h"
#include "TestServer.h"
#include "XwProtocol.h"
#include "game_session.h"

namespace {

int s_heard = 0;

class BenchListener : public Component {
protected:
    void Created() override { OnReply(GetSettingInfoSC::MESSAGE, &BenchListener::OnSettings); }
    void OnSettings(const GetSettingInfoSC& settings) { s_heard += settings.actPush; }
    XW_TEMPLATE(BenchListener, Component)
};
XW_COMPONENT(BenchListener)

void Ask(const AnyRequest& request) {
    HttpMgr::HttpCmdRequest(request);
    while (HttpMgr::CountRequests()) {
        Platform::Wait(1);
        Engine::Frame(0.001f);
    }
}

size_t Gather(char* data, size_t, size_t length, void* user) {
    static_cast<std::string*>(user)->append(data, length);
    return length;
}

void Post(const std::string& url, const std::string& bytes) {
    std::string reply;
    static CURL* const curl = curl_easy_init();
    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl, CURLOPT_NOPROXY, "*");
    curl_easy_setopt(curl, CURLOPT_POSTFIELDS, bytes.data());
    curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE, long(bytes.size()));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &Gather);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &reply);
    curl_easy_perform(curl);
    bench::Keep(reply);
}

// Keeps this thread, and those that it starts, on one core. On some machines, waking a thread on another core takes
// longer than everything else in a request.
void UseOneCore() {
    cpu_set_t core;
    CPU_ZERO(&core);
    CPU_SET(sched_getcpu(), &core);
    sched_setaffinity(0, sizeof core, &core);
}

}  // namespace

MEASURE("a request to the server", 2) {
    UseOneCore();
    static TestServer server({.file = Files::GetWritableRoot() + "/players"});
    Log::Show(Log::Level::Warning);
    HttpMgr::m_staCmdUrl = server.Url();
    Object::Create("HttpMgr").Add<HttpMgr>();
    Object::Create("listener").Add<BenchListener>();
    Ask(LoginCS{.account = server.MakeLoginCode(server.player)});
    const std::string bytes =
        XwProtocol::PackMsg(GetSettingInfoCS::MESSAGE, HttpMgr::m_staSessionId, rec::Encode(GetSettingInfoCS{}));
    static std::binary_semaphore wanted(0), done(0);
    std::thread([=] {
        for (;;) {
            wanted.acquire();
            Post(server.Url(), bytes);
            done.release();
        }
    }).detach();
    return {[] { Ask(GetSettingInfoCS{}); },
            [] {
                wanted.release();
                done.acquire();
            }};
}
