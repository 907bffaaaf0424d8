// An HTTP transfer. Any number of them run at the same time in the background. Connections are kept for later
// transfers. If a kept connection turns out to be closed, the request is sent again automatically; the server still
// executes it only once, because HttpMgr numbers its requests. Requests aren't repeated in other cases. A transfer
// fails after some time without any progress.
//
//     Transfer::Post(url, bytes, [](Transfer& t) { if (t.HasFailed()) ...; else Use(t.Body()); });
//
// The callback runs on the main thread within a frame. Of several finished transfers, the one that was started first
// comes first. The handle is only needed to show the progress or to cancel the transfer.
#pragma once
#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

class Transfer {
public:
    using Handle = std::shared_ptr<Transfer>;
    using Callback = std::function<void(Transfer&)>;

    // `isDirect`: never uses a proxy, so that GetMachine() is the server's.
    static Handle Get(const std::string& url, Callback finished = {}, bool isDirect = false);
    static Handle Post(const std::string& url, std::string bytes, Callback finished = {});  // sent as a web form
    // Downloads into a file in the writable root (see Files.h). An incomplete file is called `path`.tmp, and the next
    // download of the same file continues it.
    static Handle Download(const std::string& url, const std::string& path, Callback finished = {});

    bool IsFinished() const { return m_state != State::Running; }  // succeeded or failed
    // No connection, an error status, a broken reply, or a full disk.
    bool HasFailed() const { return m_state == State::Failed; }
    bool HasTimedOut() const { return m_hasTimedOut; }  // failed because there was no progress
    bool HasOtherKey() const { return m_hasOtherKey; }  // failed because the server lacks the key of RestrictTo
    const std::string& Body() const { return m_body; }  // when finished; empty for downloads
    bool LacksRoom() const { return m_lacksRoom; }      // a download failed because it couldn't be written
    int Status() const { return m_status; }             // HTTP status when finished; 0 without a reply
    // IP address from which the reply came, which may be a proxy's; empty without a reply.
    const std::string& GetMachine() const { return m_machine; }

    // Progress in bytes, including what an earlier download has received. Total is 0 until the server has sent it.
    int64_t Received() const { return m_received; }
    int64_t Total() const { return m_total; }

    // Restricts all transfers to one server, without redirects; an empty address ends that. A `key` is for a server
    // whose certificate isn't signed by an authority ("https://192.168.1.5:9501"): it must have this public key, which
    // its /key returns. An empty key accepts any certificate, for the first contact.
    static void RestrictTo(const std::string& address, const std::optional<std::string>& key = {});

    void Cancel();  // the callback isn't called; a download keeps its incomplete file

    // Calls the callbacks of at most `maxCount` finished transfers. Main thread only; called by Platform::Pump.
    static void Pump(int maxCount = 1);
    static void CancelAll();
    static int CountRunning(std::string_view address);  // not including downloads

    // For tests: if true, each transfer waits for StartNext, so that the server always receives them in the same order.
    static inline bool startsManually = false;
    static bool StartNext();  // starts the oldest waiting transfer; returns false if there is none

    static inline std::atomic<float> timeout = 30;  // seconds without any progress
    static constexpr int64_t MAX_BODY = 8 << 20;    // bytes; longer replies fail; not for downloads

private:
    friend class TransferThread;
    enum class State { Running, Succeeded, Failed };
    static Handle Start(Handle transfer, Callback finished);
    bool IsDownload() const { return !m_path.empty(); }

    std::string m_url, m_sent, m_path;
    bool m_isPost = false, m_isDirect = false, m_isWaiting = false;
    Callback m_callback;            // only used by the main thread
    std::string m_body, m_machine;  // only used by the worker until the transfer is finished; the same for m_status
    int m_status = 0;
    bool m_lacksRoom = false, m_hasTimedOut = false, m_hasOtherKey = false;
    std::atomic<State> m_state = State::Running;
    std::atomic<int64_t> m_received = 0, m_total = 0;
};
