// Shows how far an update of the resources is, and offers another try when it fails.
#pragma once
#include "Component.h"
#include "DownloadMgr.h"

class KitLabel;
class KitProgress;

class XwUpdateResPanel : public Component {
public:
    // A friend's server brings none: they would stay, and change the own game.
    static bool IsUpdate(const rec::List<VersionItem>& packages);
    void StartUpdateRes(const rec::List<VersionItem>& packages);  // ends with CST_DOWNLOAD_FINISHED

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
