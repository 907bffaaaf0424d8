// Downloads the resources that aren't needed at the start of the game, and which have a version number of their own.
#pragma once
#include "Callback.h"
#include "XwUpdateResPanel.h"

class XwExternalResDownloadWindow : public XwUpdateResPanel {
public:
    static void Create(Callback<> finCallback);

protected:
    void Created() override;
    void Finished(int version) override;

private:
    void OnPackages(const VersionSmallWSC& reply);
    void DoFinishedProc();

    Callback<> m_finishedCallback;
    Ref<Object> m_root;
    XW_TEMPLATE(XwExternalResDownloadWindow, XwUpdateResPanel, m_root)
};
