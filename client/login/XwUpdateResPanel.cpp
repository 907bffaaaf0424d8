#include "XwUpdateResPanel.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Settings.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwQueryWindow.h"
#include "XwUserAccount.h"
#include "XwUtils.h"

XW_COMPONENT(XwUpdateResPanel)

constexpr float UPDATE_INTERVAL = 1;  // seconds

bool XwUpdateResPanel::IsUpdate(const rec::List<VersionItem>& packages) {
    return !packages.empty() && XwUserAccount::friendsServer.empty();
}

void XwUpdateResPanel::StartUpdateRes(const rec::List<VersionItem>& packages) {
    m_packages = packages;
    UpdateResProc();
}

void XwUpdateResPanel::UpdateResProc() {
    GetObject().SetActive(true);
    m_downloadMgr = std::make_unique<DownloadMgr>();
    m_downloadMgr->Main(m_packages);
    InvokeReal(&XwUpdateResPanel::UpdateProgress, 0, UPDATE_INTERVAL);
    UpdateProgress();
}

void XwUpdateResPanel::Reupdate() {
    m_downloadMgr->DeleteAllFiles();
    UpdateResProc();
}

void XwUpdateResPanel::Destroyed() { m_downloadMgr.reset(); }

static std::string Sizes(int64_t received, int64_t size) {
    constexpr double K = 1 << 10, M = 1 << 20;
    if (size >= int64_t(M)) return Format("{0:#.#}M/{1:#.#}M", double(received) / M, double(size) / M);
    return Format("{0:#.#}K/{1:#.#}K", double(received) / K, double(size) / K);
}

void XwUpdateResPanel::UpdateProgress() {
    const DownloadMgr& work = *m_downloadMgr;
    const DownloadMgr::State state = work.GetState();
    const auto show = [&](const char* tip) {
        const auto& package = work.GetCurrent();
        m_tipLabel->SetText(Text(tip, package.mFileName, package.mIndex, work.GetCount()));
        m_slider->SetValue(work.GetPercent());
        m_percentLabel->SetText(Format("{0}%", int(work.GetPercent() * 100)));
    };
    const auto fail = [&](const char* tip, const char* title, const char* why, const char* button, auto again) {
        CancelInvoke(&XwUpdateResPanel::UpdateProgress);
        m_tipLabel->SetText(Text(tip));
        XwQueryWindow::ShowQueryWindow(Text(title), Text(work.IsDiskFull() ? "NO_ROOM_ON_DISK" : why), Text(button), "",
                                       Callback<>(this, again), {}, true);
    };
    switch (state) {
        case DownloadMgr::E_IDLE: m_tipLabel->SetText(Text("DOWNLOAD_PREPARE")); break;
        case DownloadMgr::E_DOWNLOADING:
            show("DOWNLOAD_DOWNLOADING");
            m_lengthLabel->SetText(Sizes(work.GetReceived(), work.GetSize()));
            break;
        case DownloadMgr::E_UNZIP_NOW:
            show("UNZIP_NOW_EX");
            m_lengthLabel->SetText("");
            break;
        case DownloadMgr::E_DOWNLOAD_FINISHED:
            CancelInvoke(&XwUpdateResPanel::UpdateProgress);
            Finished(XwUtils::ParseInt(m_packages.back().version));
            break;
        case DownloadMgr::E_DOWNLOAD_ERROR:
            fail("DOWNLOAD_FAILED", "UPDATE_RES_FAILED", "UPDATE_RES_RETRY_ASK", "RETRY",
                 &XwUpdateResPanel::UpdateResProc);
            break;
        case DownloadMgr::E_UNZIP_FAILED:
            fail("UNZIP_FAILED", "UNZIP_FAILED", "UNZIP_FETCH_AGAIN", "RETRY_UPDATE", &XwUpdateResPanel::Reupdate);
            break;
    }
}

// The version is set first, because listeners of the event may read it.
void XwUpdateResPanel::Finished(int version) {
    XwAppManager::m_staResVersion = version;
    Settings::SetInt("ResVersion", version);
    Messenger::Broadcast(XwMacro::CST_DOWNLOAD_FINISHED);
}
