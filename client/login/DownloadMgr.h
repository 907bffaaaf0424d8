// Brings resource packages from the download server and unpacks them into the writable folder, one after the other. A
// cut-off package goes on where it ended; one that isn't whole is never unpacked. Main thread; the work is done beside
// the game.
#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <vector>

#include "login_server.h"

class Transfer;

class DownloadMgr {
public:
    enum State { E_IDLE, E_DOWNLOADING, E_DOWNLOAD_FINISHED, E_DOWNLOAD_ERROR, E_UNZIP_NOW, E_UNZIP_FAILED };
    struct UrlInfo {
        std::string mURL, mFileName, mVersion;
        int mIndex = 0, mTotal = 0;  // the first is 1
    };

    ~DownloadMgr();  // stops; what has come stays for the next time
    void Main(const rec::List<VersionItem>& packages);
    void DeleteAllFiles();

    State GetState() const;
    const UrlInfo& GetCurrent() const;  // the one that is loaded or unpacked
    int64_t GetReceived() const;        // bytes
    int64_t GetSize() const;            // 0: not known yet
    float GetPercent() const;           // 0 to 1, of the present step

private:
    struct Unpacking;
    void LoadNext();
    void Unpack();

    std::vector<UrlInfo> mUrlList;
    size_t m_current = 0;
    State m_state = E_IDLE;
    std::shared_ptr<Transfer> m_transfer;
    std::shared_ptr<Unpacking> m_unpacking;
};
