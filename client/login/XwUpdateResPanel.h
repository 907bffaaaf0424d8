// Runs an update of the resources, shows its progress, and offers to retry if it fails.
#pragma once
#include "Component.h"
#include "DownloadMgr.h"

class KitLabel;
class KitProgress;

class XwUpdateResPanel : public Component {
public:
    // Whether there are packages to install. Always false for a friend's server, whose resources would stay on this
    // machine and change the player's own game.
    static bool IsUpdate(const rec::List<VersionItem>& packages);
    void StartUpdateRes(const rec::List<VersionItem>& packages);  // broadcasts CST_DOWNLOAD_FINISHED at the end

protected:
    virtual void Finished(int version);  // of the last package
    void Destroyed() override;

private:
    void UpdateResProc();
    void Reupdate();
    void UpdateProgress();

    rec::List<VersionItem> m_packages;
    std::unique_ptr<DownloadMgr> m_downloadMgr;
    Ref<KitProgress> m_slider;
    Ref<KitLabel> m_tipLabel, m_lengthLabel, m_percentLabel;
    XW_TEMPLATE(XwUpdateResPanel, Component, m_slider, m_tipLabel, m_lengthLabel, m_percentLabel)
};
