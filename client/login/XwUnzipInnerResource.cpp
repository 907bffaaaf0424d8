#include "XwUnzipInnerResource.h"

#include <fstream>

#include "Archive.h"
#include "FileWork.h"
#include "Files.h"
#include "KitWidgets.h"
#include "Log.h"
#include "Scramble.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"
#include "XwQueryWindow.h"
#include "XwSdkMgr.h"
#include "XwUtils.h"
#include "XwWaitingWindow.h"

XW_COMPONENT(XwUnzipInnerResource)

namespace {

constexpr const char *APPLICATION = "/application.zip",  // the package as it was installed
    *FOLDER = "assets/ARes/", *PLAIN = "/decZip.zip";
constexpr float UPDATE_INTERVAL = 0.2f;                       // seconds
constexpr double PROGRESS_STEP = 0.002, MAX_PROGRESS = 0.95;  // step and maximum of mPreUnzipPercent

void CopyOutOfPackage(FileWork& work, const std::string& archiveName) {
    Archive package(APPLICATION);
    while (package.Next()) {
        if (package.Name() != FOLDER + archiveName) continue;
        const double size = double(std::max<int64_t>(package.Size(), 1));
        package.Extract("/", [&](int64_t written) {
            work.SetPercent(double(written) / size);
            return true;
        });
        return;
    }
    throw ArchiveError("the package has no " + archiveName);
}

void Unscramble(FileWork& work, const std::string& archive, const std::string& key) {
    const std::string word = XwUtils::GetMD5(key);
    std::ifstream in(Files::Find(archive).value_or(""), std::ios::binary);
    std::ofstream out(Files::GetWritablePath(PLAIN).value_or(""), std::ios::binary);
    // The size of a piece is a multiple of the word's length, so that each piece starts with the word's first letter.
    for (std::string piece(word.size() << 11, '\0'); in;) {
        in.read(piece.data(), std::streamsize(piece.size()));
        piece.resize(size_t(in.gcount()));
        Scramble(piece, word);
        if (!out.write(piece.data(), std::streamsize(piece.size())))
            throw ArchiveNotWritten("can't write the decoded " + archive);
        work.SetPercent(0);
    }
    if (!out.flush()) throw ArchiveNotWritten("can't write the decoded " + archive);
}

}  // namespace

void XwUnzipInnerResource::Started() {
    XwSdkMgr::SubmitEvent("czUnzipStart");
    Begin();
    if (!XwAppManager::IsApCheck()) return;
    constexpr float LONG = 600;
    XwWaitingWindow::ShowWaitingWindow(LONG);
    SetActive(mSlider, false);
    mPercentLabel->SetEnabled(false);
    mSliderPercent->SetEnabled(false);
}

void XwUnzipInnerResource::Begin() {
    const XwPlatformInfo& info = XwPlatformDataMgr::m_platformInfo;
    m_isCopying = true;
    mPreUnzipPercent = 0;
    m_work = std::make_unique<FileWork>([this, name = info.m_innerResName, key = info.m_innerResEncryptKey,
                                         password = info.m_innerZipFilePassword](FileWork& work) {
        const std::string archive = std::string("/") + FOLDER + name;
        CopyOutOfPackage(work, name);
        m_isCopying = false;
        Log::Info("UnzipInnerResNow... start");
        if (!key.empty()) Unscramble(work, archive, key);
        const struct Cleaner {
            ~Cleaner() { Files::Delete(PLAIN); }
        } cleaner;
        work.Unpack(key.empty() ? archive : PLAIN, password);
        Log::Info("Unzip Fin");
    });
    InvokeReal(&XwUnzipInnerResource::UpdateProgress, UPDATE_INTERVAL, UPDATE_INTERVAL);
    UpdateProgress();
}

void XwUnzipInnerResource::UpdateProgress() {
    const double done = m_work->GetPercent();
    double shown = done;
    if (m_isCopying) {
        mPreUnzipPercent += PROGRESS_STEP;
        if (mPreUnzipPercent > done && mPreUnzipPercent < MAX_PROGRESS) shown = mPreUnzipPercent;
    }
    mPercentLabel->SetText(Text(m_isCopying ? "PRE_OPTIMIZE_RESOURCE" : "NOW_OPTIMIZE_RESOURCE", int(shown * 100)));
    mSlider->SetValue(float(shown));
    mSliderPercent->SetText(Format("{0}%", int(done * 100)));
    const FileWork::State state = m_work->GetState();
    if (state == FileWork::RUNNING) return;
    CancelInvoke(&XwUnzipInnerResource::UpdateProgress);
    if (state == FileWork::DONE) {
        XwSdkMgr::SubmitEvent("czUnzipEnd");
        return mOnUnzipFinished();
    }
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text(state == FileWork::NO_ROOM ? "NO_ROOM_ON_DISK" : "UNPACK_FAILED"),
                                   Text("RETRY"), "", Callback<>(this, &XwUnzipInnerResource::Begin), {}, true);
}

void XwUnzipInnerResource::Disabled() {
    if (XwAppManager::IsApCheck()) XwWaitingWindow::HideWaitingWindow();
}
void XwUnzipInnerResource::Destroyed() { m_work.reset(); }
