#include "Transfer.h"

#include <curl/curl.h>
#include <netinet/in.h>
#include <netinet/tcp.h>

#include <cstdio>
#include <filesystem>
#include <mutex>
#include <thread>

#include "Clock.h"
#include "Engine.h"
#include "Files.h"
#include "Log.h"
#include "Platform.h"

namespace fs = std::filesystem;

namespace {

std::vector<Transfer::Handle> s_transfers;  // only used by the main thread; oldest first

std::mutex s_lock;
std::string s_known;  // see RestrictTo
std::optional<std::string> s_key;

}  // namespace

// The worker thread of all transfers.
class TransferThread {
public:
    static TransferThread& The() {
        static TransferThread thread;
        return thread;
    }
    void Add(Transfer::Handle transfer) {
        std::lock_guard guard(m_lock);
        m_added.push_back(std::move(transfer));
        curl_multi_wakeup(m_multi);
    }
    void Cancel(Transfer::Handle transfer) {
        std::lock_guard guard(m_lock);
        if (!std::erase(m_added, transfer)) m_cancelled.push_back(std::move(transfer));
        curl_multi_wakeup(m_multi);
    }

private:
    struct Job {
        Transfer::Handle transfer;
        CURL* easy = curl_easy_init();
        curl_slist* headers = nullptr;
        std::FILE* file = nullptr;
        std::string filePath;
        int64_t resumedAt = 0;  // bytes that an earlier download has received
        bool answered = false;
        int64_t moved = 0;  // bytes in both directions; progressTime is when it last changed
        double progressTime = Clock::SinceStart();

        explicit Job(Transfer::Handle started) : transfer(std::move(started)) {}
        ~Job() {
            curl_easy_cleanup(easy);
            curl_slist_free_all(headers);
            if (file) std::fclose(file);
        }
    };

    TransferThread() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        m_multi = curl_multi_init();
        constexpr long MAX_IDLE_CONNECTIONS = 4;  // idle connections; a server has many clients
        curl_multi_setopt(m_multi, CURLMOPT_MAXCONNECTS, MAX_IDLE_CONNECTIONS);
        m_thread = std::thread([this] { Run(); });
    }
    ~TransferThread() {
        m_ended = true;
        curl_multi_wakeup(m_multi);
        m_thread.join();
        curl_multi_cleanup(m_multi);
    }

    void Run() {
        while (!m_ended) {
            ProcessQueue();
            int running = 0, left = 0;
            curl_multi_perform(m_multi, &running);
            while (const CURLMsg* message = curl_multi_info_read(m_multi, &left))
                if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
            FailStalledTransfers();
            // Sleeps until there is something to do, but wakes up regularly to find transfers without progress.
            const float most = m_jobs.empty() ? 60 : std::min(1.0f, Transfer::timeout / 4);
            curl_multi_poll(m_multi, nullptr, 0, int(most * 1000), nullptr);
        }
        while (!m_jobs.empty()) Drop(m_jobs.begin());
    }

    void FailStalledTransfers() {
        const double now = Clock::SinceStart();
        for (size_t i = m_jobs.size(); i-- > 0;) {
            Job& job = *m_jobs[i];
            curl_off_t up = 0, down = 0;
            curl_easy_getinfo(job.easy, CURLINFO_SIZE_UPLOAD_T, &up);
            curl_easy_getinfo(job.easy, CURLINFO_SIZE_DOWNLOAD_T, &down);
            if (up + down != std::exchange(job.moved, up + down)) job.progressTime = now;
            else if (now - job.progressTime > Transfer::timeout) Finish(job.easy, CURLE_OPERATION_TIMEDOUT);
        }
    }

    void ProcessQueue() {
        std::vector<Transfer::Handle> added, cancelled;
        {
            std::lock_guard guard(m_lock);
            added.swap(m_added);
            cancelled.swap(m_cancelled);
        }
        for (const Transfer::Handle& transfer : cancelled)
            if (const auto job = Find(&Job::transfer, transfer); job != m_jobs.end()) Drop(job);
        for (Transfer::Handle& transfer : added) {
            auto job = std::make_unique<Job>(std::move(transfer));
            if (Prepare(*job)) {
                curl_multi_add_handle(m_multi, job->easy);
                m_jobs.push_back(std::move(job));
            } else {
                job->transfer->m_state = Transfer::State::Failed;
                Platform::Wake();
            }
        }
    }

    bool Prepare(Job& job) {
        Transfer& transfer = *job.transfer;
        const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(job.easy, option, value); };
        const char* const direct = std::getenv("no_proxy");
        constexpr const char* NEAR = ",localhost,127.0.0.1,::1,10.0.0.0/8,172.16.0.0/12,192.168.0.0/16";
        set(CURLOPT_URL, transfer.m_url.c_str());
        set(CURLOPT_NOPROXY,  // proxies don't reach local servers
            transfer.m_isDirect ? "*" : (std::string(direct ? direct : "") + NEAR).c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L);  // the program's end doesn't wait for DNS lookups
        {
            std::lock_guard guard(s_lock);
            if (!s_known.empty()) {
                if (!(transfer.m_url + "/").starts_with(s_known + "/")) {
                    Log::Warning(s_known + " tried to redirect the game to another server");
                    return false;
                }
                set(CURLOPT_FOLLOWLOCATION, 0L);
                set(CURLOPT_SSL_VERIFYPEER, s_key ? 0L : 1L);
                set(CURLOPT_SSL_VERIFYHOST, s_key ? 0L : 2L);
                if (s_key && !s_key->empty()) set(CURLOPT_PINNEDPUBLICKEY, s_key->c_str());
            }
        }
        set(CURLOPT_PREREQFUNCTION, &Begin);
        set(CURLOPT_PREREQDATA, job.easy);
        set(CURLOPT_WRITEFUNCTION, &Receive);
        set(CURLOPT_WRITEDATA, &job);
        if (transfer.m_isPost) {
            job.headers = curl_slist_append(job.headers, "Content-Type: application/x-www-form-urlencoded");
            job.headers = curl_slist_append(job.headers, "Expect:");  // small servers don't support "100 Continue"
            set(CURLOPT_HTTPHEADER, job.headers);
            set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer.m_sent.size()));
            set(CURLOPT_POSTFIELDS, transfer.m_sent.data());
        }
        return !transfer.IsDownload() || OpenFile(job);
    }

    bool OpenFile(Job& job) {
        const auto place = Files::GetWritablePath(job.transfer->m_path + ".tmp");
        std::error_code error;
        if (place && Find(&Job::filePath, *place) != m_jobs.end()) {
            Log::Error(job.transfer->m_path + " is already being downloaded");
            return false;
        }
        if (place) fs::create_directories(fs::path(*place).parent_path(), error);
        if (place) job.file = std::fopen(place->c_str(), "ab");
        if (!job.file) {
            Log::Error("can't write " + job.transfer->m_path);
            return false;
        }
        job.filePath = *place;
        job.resumedAt = int64_t(fs::file_size(*place, error));
        job.transfer->m_received = job.resumedAt;
        if (job.resumedAt > 0) curl_easy_setopt(job.easy, CURLOPT_RANGE, (std::to_string(job.resumedAt) + "-").c_str());
        return true;
    }

    // Prepares the connection for being kept. If it is dead when the next request uses it, for example because the
    // network has changed, this short timeout makes sure that the request is soon sent again.
    static void Keep(CURL* easy) {
        constexpr unsigned ACK_TIMEOUT_MS = 2000;  // milliseconds without an acknowledgement
        curl_socket_t line = CURL_SOCKET_BAD;
        curl_easy_getinfo(easy, CURLINFO_ACTIVESOCKET, &line);
        setsockopt(line, IPPROTO_TCP, TCP_USER_TIMEOUT, &ACK_TIMEOUT_MS, sizeof ACK_TIMEOUT_MS);
    }
    // If a request is sent again, it uses a new connection, because the other kept ones may be dead, too.
    static int Begin(void* easy, char*, char*, int, int) {
        curl_easy_setopt(easy, CURLOPT_MAXAGE_CONN, 0L);
        return CURL_PREREQFUNC_OK;
    }

    static size_t Receive(char* data, size_t, size_t length, void* user) {
        Job& job = *static_cast<Job*>(user);
        Transfer& transfer = *job.transfer;
        if (!job.answered) {
            job.answered = true;
            long status = 0;
            curl_off_t announced = -1;
            curl_easy_getinfo(job.easy, CURLINFO_RESPONSE_CODE, &status);
            curl_easy_getinfo(job.easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &announced);
            if (transfer.IsDownload()) {
                if (status != 200 && status != 206) return 0;  // don't write the error page into the file
                if (status == 200 && job.resumedAt > 0 && !StartAnew(job)) return 0;
            }
            if (announced >= 0) transfer.m_total = job.resumedAt + announced;
        }
        if (transfer.IsDownload()) {
            if (std::fwrite(data, 1, length, job.file) != length) {
                transfer.m_lacksRoom = true;
                return 0;
            }
        } else {
            if (int64_t(transfer.m_body.size() + length) > Transfer::MAX_BODY) return 0;
            transfer.m_body.append(data, length);
        }
        transfer.m_received += int64_t(length);
        return length;
    }

    static bool StartAnew(Job& job) {
        job.resumedAt = job.transfer->m_received = 0;
        std::error_code error;
        fs::resize_file(job.filePath, 0, error);
        return !error;
    }

    // Whether the .tmp file was already complete, so that the server had nothing left to send.
    static bool WasComplete(Job& job) {
        curl_header* range = nullptr;
        return job.resumedAt > 0 &&
               curl_easy_header(job.easy, "Content-Range", 0, CURLH_HEADER, -1, &range) == CURLHE_OK &&
               range->value == "bytes */" + std::to_string(job.resumedAt);
    }

    void Finish(CURL* easy, CURLcode result) {
        const auto found = Find(&Job::easy, easy);
        Job& job = **found;
        Transfer& transfer = *job.transfer;
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        bool good = result == CURLE_OK && status >= 200 && status < 300;
        std::string why = result != CURLE_OK ? curl_easy_strerror(result) : "status " + std::to_string(status);
        if (transfer.IsDownload()) {
            if (status == 416) good = WasComplete(job);
            if (status == 416 ? !good : status == 200 && !job.answered) StartAnew(job);
            if (std::fclose(std::exchange(job.file, nullptr)) != 0) {
                good = false;
                transfer.m_lacksRoom = true;
                why = "can't be written";
            }
            if (good) good = Files::Rename(transfer.m_path + ".tmp", transfer.m_path);
        }
        if (!good)
            Log::Warning("transfer of " + transfer.m_url.substr(0, transfer.m_url.find('?')) + " failed: " + why);
        Keep(easy);
        const char* machine = nullptr;
        if (status && curl_easy_getinfo(easy, CURLINFO_PRIMARY_IP, &machine) == CURLE_OK && machine)
            transfer.m_machine = machine;
        transfer.m_status = int(status);
        transfer.m_hasTimedOut = result == CURLE_OPERATION_TIMEDOUT;
        transfer.m_hasOtherKey = result == CURLE_SSL_PINNEDPUBKEYNOTMATCH;
        transfer.m_state = good ? Transfer::State::Succeeded : Transfer::State::Failed;
        Platform::Wake();
        Drop(found);
    }

    using Jobs = std::vector<std::unique_ptr<Job>>;
    template <class T>
    Jobs::iterator Find(T Job::*member, const T& value) {
        return std::ranges::find_if(m_jobs, [&](const auto& job) { return (*job).*member == value; });
    }
    void Drop(Jobs::iterator job) {
        curl_multi_remove_handle(m_multi, (*job)->easy);
        m_jobs.erase(job);
    }

    CURLM* m_multi = nullptr;
    Jobs m_jobs;  // only used by the worker
    std::mutex m_lock;
    std::vector<Transfer::Handle> m_added, m_cancelled;
    std::atomic<bool> m_ended = false;
    std::thread m_thread;
};

Transfer::Handle Transfer::Start(Handle transfer, Callback finished) {
    transfer->m_callback = std::move(finished);
    s_transfers.push_back(transfer);
    transfer->m_isWaiting = startsManually;
    if (!startsManually) TransferThread::The().Add(transfer);
    return transfer;
}
bool Transfer::StartNext() {
    const auto next = std::ranges::find_if(s_transfers, [](const Handle& t) { return t->m_isWaiting; });
    if (next == s_transfers.end()) return false;
    (*next)->m_isWaiting = false;
    TransferThread::The().Add(*next);
    return true;
}

Transfer::Handle Transfer::Get(const std::string& url, Callback finished, bool isDirect) {
    const auto transfer = std::make_shared<Transfer>();
    transfer->m_url = url;
    transfer->m_isDirect = isDirect;
    return Start(transfer, std::move(finished));
}

Transfer::Handle Transfer::Post(const std::string& url, std::string bytes, Callback finished) {
    const auto transfer = std::make_shared<Transfer>();
    transfer->m_url = url;
    transfer->m_sent = std::move(bytes);
    transfer->m_isPost = true;
    return Start(transfer, std::move(finished));
}

Transfer::Handle Transfer::Download(const std::string& url, const std::string& path, Callback finished) {
    const auto transfer = std::make_shared<Transfer>();
    transfer->m_url = url;
    transfer->m_path = path;
    return Start(transfer, std::move(finished));
}

void Transfer::RestrictTo(const std::string& address, const std::optional<std::string>& key) {
    std::lock_guard guard(s_lock);
    s_known = address;
    s_key = key;
}

void Transfer::Cancel() {
    const auto found = std::ranges::find(s_transfers, this, &Handle::get);
    if (found == s_transfers.end()) return;
    const Handle transfer = std::move(*found);
    s_transfers.erase(found);
    m_callback = {};
    if (!IsFinished()) TransferThread::The().Cancel(transfer);
}

void Transfer::Pump(int maxCount) {
    for (; maxCount > 0; --maxCount) {
        const auto next =
            std::ranges::find_if(s_transfers, &Transfer::IsFinished, [](const Handle& t) -> Transfer& { return *t; });
        if (next == s_transfers.end()) return;
        const Handle transfer = *next;
        s_transfers.erase(next);
        if (const Callback callback = std::move(transfer->m_callback))
            Guarded("end of a transfer", [&] { callback(*transfer); });
    }
}

void Transfer::CancelAll() {
    while (!s_transfers.empty()) s_transfers.back()->Cancel();
}

int Transfer::CountRunning(std::string_view address) {
    return int(std::ranges::count_if(s_transfers, [&](const Handle& t) {
        return !t->IsFinished() && !t->m_isWaiting && !t->IsDownload() && t->m_url.starts_with(address);
    }));
}
