#include "DownloadMgr.h"

#include "Archive.h"
#include "Files.h"
#include "Transfer.h"

DownloadMgr::~DownloadMgr() {
    if (m_transfer) m_transfer->Cancel();
}

void DownloadMgr::Main(const rec::List<VersionItem>& packages) {
    for (const VersionItem& package : packages) {
        const std::string& url = package.url;
        mUrlList.push_back({url, url.substr(url.rfind('/') + 1), int(mUrlList.size()) + 1});
    }
    LoadNext();
}

static std::string PathOf(const DownloadMgr::UrlInfo& package) { return "/" + package.mFileName; }

void DownloadMgr::LoadNext() {
    while (m_loading < mUrlList.size() && Files::Exists(PathOf(mUrlList[m_loading]))) ++m_loading;
    if (m_loading == mUrlList.size()) return Unpack();
    const UrlInfo& package = mUrlList[m_loading];
    m_transfer = Transfer::Download(package.mURL, PathOf(package), [this](Transfer& transfer) {
        if (!transfer.HasFailed()) LoadNext();
    });
}

void DownloadMgr::Unpack() {
    if (mUrlList.empty()) return;
    m_work = std::make_unique<FileWork>([this](FileWork& work) {
        for (m_unpacked = 0; m_unpacked < mUrlList.size(); ++m_unpacked) {
            const std::string path = PathOf(mUrlList[m_unpacked]);
            try {
                work.Unpack(path);
            } catch (const ArchiveNotWritten&) { throw; } catch (const ArchiveError&) {
                Files::Delete(path);  // damaged, so it must be downloaded again
                throw;
            }
        }
        DeleteAllFiles();
    });
}

void DownloadMgr::DeleteAllFiles() {
    for (const UrlInfo& package : mUrlList) Files::Delete(PathOf(package));
}

DownloadMgr::State DownloadMgr::GetState() const {
    if (m_work) {
        const FileWork::State state = m_work->GetState();
        return state == FileWork::RUNNING ? E_UNZIP_NOW
               : state == FileWork::DONE  ? E_DOWNLOAD_FINISHED
                                          : E_UNZIP_FAILED;
    }
    if (!m_transfer) return E_IDLE;
    if (m_transfer->HasFailed()) return E_DOWNLOAD_ERROR;
    return m_transfer->Total() > 0 ? E_DOWNLOADING : E_IDLE;
}

bool DownloadMgr::IsDiskFull() const {
    return m_work ? m_work->GetState() == FileWork::NO_ROOM : m_transfer && m_transfer->LacksRoom();
}

const DownloadMgr::UrlInfo& DownloadMgr::GetCurrent() const {
    return mUrlList[std::min(m_work ? m_unpacked.load() : m_loading, mUrlList.size() - 1)];
}
int64_t DownloadMgr::GetReceived() const { return m_transfer ? m_transfer->Received() : 0; }
int64_t DownloadMgr::GetSize() const { return m_transfer ? m_transfer->Total() : 0; }
float DownloadMgr::GetPercent() const {
    if (m_work) return float(m_work->GetPercent());
    return GetSize() > 0 ? float(double(GetReceived()) / double(GetSize())) : 0;
}
