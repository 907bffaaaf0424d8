// A bubble with what somebody says; it goes after four seconds.
#pragma once
#include "XwShowControllerBase.h"

class KitLabel;

class XwShowPlayerDialog : public XwShowControllerBase {
public:
    static Ref<XwShowPlayerDialog> Create(const std::string& text, const Ref<Object>& showPoint);
    void Show(const std::string& text);  // another one, for four more seconds

private:
    Routine Hide();

    Ref<KitLabel> dialogLabel;

    XW_TEMPLATE(XwShowPlayerDialog, XwShowControllerBase, dialogLabel)
};
