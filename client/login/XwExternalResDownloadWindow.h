// Resources that are only needed later have versions of their own: this window asks for them and brings them.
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
