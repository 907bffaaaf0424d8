#include "XwHandBookPanel.h"

#include "KitWidgets.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "XwSceneDataMgr.h"

XW_COMPONENT(XwHandBookPanel)

void XwHandBookPanel::Show(const Ref<Object>& parent, const rec::List<SpeciesId>& caughtPets) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("HandBookPanel", parent);
    if (!made) return;
    XwHandBookPanel& panel = *made->Get<XwHandBookPanel>();
    const auto& creatures = panel.m_creatures.emplace(XwSceneDataMgr::Instance->m_CurrentSceneId, caughtPets);
    const int caught = creatures.CountCaught();
    const bool isEmpty = creatures.entries.empty();
    panel.m_gatherLabel->SetText(isEmpty ? "" : ::Text("MAP_MET", caught));
    panel.m_unGatherLabel->SetText(isEmpty ? "" : ::Text("MAP_NOT_MET", int(creatures.entries.size()) - caught));
    SetActive(panel.m_nothing, isEmpty);
    SetActive(panel.m_reward, creatures.HasReward());
    panel.m_petGrid->Fill<XwIllustratedBooksItem>(
        "Prefabs/Map/IllustratedBooksItem", creatures.entries,
        [](XwIllustratedBooksItem& row, const XwAreaCreatures::Entry& entry) { row.UpdateInfo(entry); });
}
void XwHandBookPanel::OnReward() { m_creatures.value().ShowReward(); }
