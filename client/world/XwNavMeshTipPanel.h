// The notice on the main screen that the player is walking automatically.
#pragma once
#include "Component.h"

class XwNavMeshTipPanel : public Component {
public:
    static inline Ref<XwNavMeshTipPanel> Instance;
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }

protected:
    void Created() override;

private:
    void SetShown(bool shown);

    Ref<Object> NavPanel;

    XW_TEMPLATE(XwNavMeshTipPanel, Component, NavPanel)
};
