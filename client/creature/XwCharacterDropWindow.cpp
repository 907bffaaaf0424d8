#include "XwCharacterDropWindow.h"

#include "KitClips.h"
#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwItemDataMgr.h"
#include "drop_tables.h"

XW_COMPONENT(XwCharacterDropWindow)

void XwCharacterDropWindow::Create(SpeciesId petId, Callback<> closed) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    if (!species || XwCharacterDataMgr::IsImprMat(species)) return;
    const Ref<Object> made = Make("CommonWindows/CharacterDropWindow_UI Root");
    if (!made) return;
    const auto window = made->Get<XwCharacterDropWindow>();
    window->m_closeWindowCB = std::move(closed);
    const CardPtr own = XwCharacterDataMgr::GetPbCardByPetId(petId);
    window->m_model->Show(
        own ? *own : Card{.cardId = petId, .level = 1, .star = std::max(1, species->m_summonStar), .quality = 1});
    Play(window->m_model->GetAvatar(), "speact");
    const auto drop = XwItemDataMgr::GetDropInfo(species->m_salvageDropId);
    const bool isTold = drop && !drop->m_dropInfoList.empty();
    window->m_tipLabel->SetText(isTold ? Text("SALVAGE_CARD_TIP", drop->m_dropInfoList.front().m_amount) : "");
}
void XwCharacterDropWindow::Close() {
    const Callback<> closed = m_closeWindowCB;
    Destroy(GetObject());
    closed();
}
