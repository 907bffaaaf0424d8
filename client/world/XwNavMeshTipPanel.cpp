#include "XwNavMeshTipPanel.h"

#include "Engine.h"

XW_COMPONENT(XwNavMeshTipPanel)

void XwNavMeshTipPanel::Created() {
    Instance = this;
    Hide();
}

void XwNavMeshTipPanel::SetShown(bool shown) { SetActive(NavPanel, shown); }
