// One HTTP transfer. Any number run at once beside the game, by connections that stay for the next ones. What such a
// connection swallows because it has ended meanwhile is sent again by itself (HttpMgr numbers its requests, so that
// they are done once); nothing else is. A transfer that has not moved a byte for a while fails.
//
//     Transfer::Post(url, bytes, [](Transfer& t) { if (t.HasFailed()) ...; else Use(t.Body()); });
//
// The callback comes on the main thread, inside a frame, the oldest transfer first. A transfer needs no owner: a handle
// is for those who show its progress or cancel it.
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

    static Handle Get(const std::string& url, Callback finished = {});
    static Handle Post(const std::string& url, std::string bytes, Callback finished = {});  // as a web form
    // Into a file of the writable root (see Files.h). Until it is whole it is called `path`.tmp, and the next download
    // of this file goes on where it ends.
    static Handle Download(const std::string& url, const std::string& path, Callback finished = {});

    bool IsFinished() const { return m_state != State::Running; }  // succeeded or failed
    bool HasFailed() const {
        return m_state == State::Failed;
    }                                                   // no connection, a bad status, a broken reply, a full disk
    const std::string& Body() const { return m_body; }  // once it is finished; empty for downloads
    bool LacksRoom() const { return m_lacksRoom; }      // a failed download that could not be written
    int Status() const { return m_status; }             // of HTTP, once it is finished; 0 without an answer

    // Progress. Both count what a download already had; the total is 0 until the server has told it.
    int64_t Received() const { return m_received; }
    int64_t Total() const { return m_total; }

    // A server that sends nobody elsewhere: no other is asked until there is none to know. Where no authority vouches
    // for it ("https://192.168.1.5:9501"), whoever answers there has to have the key that its /key tells; an empty one:
    // whoever answers, as at a first meeting.
    static void Know(const std::string& address, const std::optional<std::string>& key = {});

    void Cancel();  // no callback comes any more; a download keeps what it has

    // Main thread: hands over finished transfers, at most so many. Platform::Pump does it for the game.
    static void Pump(int most = 1);
    static void CancelAll();
    static int CountRunning(std::string_view address);  // downloads aside

    // Who drives the game by hand may start them one after the other: what a server hears first is no chance then.
    static inline bool waitsForStart = false;
    static bool StartNext();  // the oldest that waits, if there is one

    static inline std::atomic<float> patience = 30;  // seconds without a byte
    static constexpr int64_t MAX_BODY = 8 << 20;     // a longer reply fails; downloads have no limit

private:
    friend class TransferThread;
    enum class State { Running, Succeeded, Failed };
    static Handle Start(Handle transfer, Callback finished);
    bool IsDownload() const { return !m_path.empty(); }

    std::string m_url, m_sent, m_path;
    bool m_isPost = false, m_isWaiting = false;
    Callback m_callback;  // the main thread's alone
    std::string m_body;   // the worker's until the state says that it is finished, like the status
    int m_status = 0;
    bool m_lacksRoom = false;
    std::atomic<State> m_state = State::Running;
    std::atomic<int64_t> m_received = 0, m_total = 0;
};
