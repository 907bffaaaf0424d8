// Brings resource packages from the download server and unpacks them into the writable folder. A package that was cut
// off goes on where it ended; one that is there already isn't loaded again; one that isn't whole is never unpacked.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "FileWork.h"
#include "login_server.h"

class Transfer;

class DownloadMgr {
public:
    enum State { E_IDLE, E_DOWNLOADING, E_DOWNLOAD_FINISHED, E_DOWNLOAD_ERROR, E_UNZIP_NOW, E_UNZIP_FAILED };
    struct UrlInfo {
        std::string mURL, mFileName;
        int mIndex = 1;
    };

    ~DownloadMgr();  // stops; what has come stays for the next time
    void Main(const rec::List<VersionItem>& packages);
    void DeleteAllFiles();

    State GetState() const;
    bool LacksRoom() const;             // why it failed: the disk is full
    const UrlInfo& GetCurrent() const;  // the one that is loaded or unpacked
    int GetCount() const { return int(mUrlList.size()); }
    int64_t GetReceived() const;  // bytes
    int64_t GetSize() const;      // 0: not known yet
    float GetPercent() const;     // 0 to 1, of the present package

private:
    void LoadNext();
    void Unpack();

    std::vector<UrlInfo> mUrlList;  // in the order of unpacking
    size_t m_loading = 0;
    std::atomic<size_t> m_unpacked = 0;
    std::shared_ptr<Transfer> m_transfer;
    std::unique_ptr<FileWork> m_work;
};
