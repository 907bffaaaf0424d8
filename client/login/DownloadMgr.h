// Downloads resource packages and unpacks them into the writable folder. Interrupted downloads are continued, packages
// that are already complete aren't downloaded again, and damaged ones are never unpacked.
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

    ~DownloadMgr();  // stops; incomplete downloads are kept and continued next time
    void Main(const rec::List<VersionItem>& packages);
    void DeleteAllFiles();

    State GetState() const;
    bool IsDiskFull() const;            // whether it failed because the disk is full
    const UrlInfo& GetCurrent() const;  // package that is being downloaded or unpacked
    int GetCount() const { return int(mUrlList.size()); }
    int64_t GetReceived() const;  // bytes
    int64_t GetSize() const;      // in bytes; 0 if not known yet
    float GetPercent() const;     // 0 to 1, for the current package

private:
    void LoadNext();
    void Unpack();

    std::vector<UrlInfo> mUrlList;  // in the order of unpacking
    size_t m_loading = 0;
    std::atomic<size_t> m_unpacked = 0;
    std::shared_ptr<Transfer> m_transfer;
    std::unique_ptr<FileWork> m_work;
};
