#include "WornThings.h"

#include "HttpMgr.h"
#include "OnReply.h"
#include "XwCharacterDataMgr.h"
#include "equipment.h"
#include "fetters_abilities_crystals_stones.h"

XW_EARLY(WornThings)
WornThings::WornThings() {
    for (const int request :
         {PutOnEquipmentCS::MESSAGE, PutOnEquipmentsCS::MESSAGE, EquipmentOneKeyStrengthenCS::MESSAGE})
        OnReply(request, &WornThings::OnAccepted, &WornThings::OnRefused);
    OnReply(&WornThings::OnStone, &WornThings::OnRefused);
}

void WornThings::Request(const AnyRequest& request, const Card& before, const Card& after) {
    Instance->m_before = before;
    Instance->m_after = after;
    HttpMgr::HttpCmdWaitingRequest(request);
}

void WornThings::OnStone(const SetPStoneCS& reply) {
    if (reply.state) OnRefused();
    else OnAccepted();
}
void WornThings::OnAccepted() {
    const Card before = std::exchange(m_before, {}), after = std::exchange(m_after, {});
    const CardPtr card = XwCharacterDataMgr::GetPbCard(before.id);
    if (!card || card->equipments != before.equipments || card->pStones != before.pStones) return;  // already sent
    Card changed = *card;
    changed.equipments = after.equipments;
    changed.pStones = after.pStones;
    XwCharacterDataMgr::UpdatePbCharacterList(changed);
}
