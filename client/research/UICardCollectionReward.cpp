#include "UICardCollectionReward.h"

#include "VNSynthesisControl.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwUIResearch.h"
#include "handbook.h"
#include "handbook_tables.h"

XW_COMPONENT(UICardCollectionReward)
XW_COMPONENT(UICollectionTerm)
XW_COMPONENT(UIWatchRewardPopup)

using Window = UICardCollectionReward;

static RowPtr<XwLocalIllustrationsSys> GetRow(const Illustrations& set) {
    return FindRow(XwCharacterDataMgr::m_data->m_collectionSysList, &XwLocalIllustrationsSys::m_collectId,
                   set.collectId);
}

// ---- The list

void Window::F_Create() { Make("Research/Collections"); }
void Window::Created() {
    OnReply(&Window::Create);
    OnReply(ReceiveIllustrationsRewardCS::MESSAGE, [] { HttpMgr::HttpCmdWaitingRequest(GetIllustrationsRewardCS{}); });
    HttpMgr::HttpCmdWaitingRequest(GetIllustrationsRewardCS{});
}
void Window::Create(GetIllustrationsRewardSC reply) {
    std::erase_if(reply.illustrations, [](const Illustrations& set) { return !GetRow(set); });
    std::ranges::sort(reply.illustrations, {}, &Illustrations::collectId);
    m_TermGrid->Fill<UICollectionTerm>("Research/Collection", reply.illustrations,
                                       [](UICollectionTerm& row, const Illustrations& set) { row.F_SetMode(set); });
    // The list is long: scroll to the first chest that can be opened.
    const auto full = std::ranges::find(reply.illustrations, int(CanGet), &Illustrations::reward);
    if (full == reply.illustrations.end()) return;
    const Object& row = *m_TermGrid->GetObject().GetChildren()[size_t(full - reply.illustrations.begin())];
    m_TermGrid->GetObject().GetAbove<KitScroll>()->Reveal(row);
}
void Window::CloseWindow() { Destroy(GetObject()); }

// ---- A collection

void UICollectionTerm::F_SetMode(const Illustrations& set) {
    m_Data = set;
    const XwLocalIllustrationsSys& row = *GetRow(set);
    std::vector<const XwLocalCharacterInfo*> members;
    for (const SpeciesId petId : row.m_collectList)
        if (const auto species = XwCharacterDataMgr::GetLocalCharacter(petId)) members.push_back(&*species);
    m_CardParent->Fill<VNSynthesisControl>("Research/Species", members,
                                           [](VNSynthesisControl& cell, const XwLocalCharacterInfo* species) {
                                               cell.F_SetInfo(*species);
                                               cell.F_SetProgressVisible(false);
                                               cell.m_OnClick = [](const XwLocalCharacterInfo& clicked) {
                                                   XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, clicked.m_id);
                                               };
                                           });
    m_collectionName->SetText(row.m_collectTitle);
    m_RewardIcon->SetSpriteName(set.reward == Window::HaveGet ? "check" : "hud_treasure");
    SetActive(m_RedPointObj, set.reward == Window::CanGet);
}
void UICollectionTerm::OnClickWatchReward() { UIWatchRewardPopup::F_Create(m_Data); }

// ---- Its chest

void UIWatchRewardPopup::F_Create(const Illustrations& set) {
    const Ref<Object> made = Make("Research/CollectionChest");
    if (!made) return;
    const auto self = made->Get<UIWatchRewardPopup>();
    self->m_set = set;
    XwCommon::CreateRewardItem(GetRow(set)->m_collectRewardId, self->m_Grid, 1, true);
    self->m_ButtonLabel->SetText(Text(set.reward == Window::CanGet    ? "PROMPTLY_GET"
                                      : set.reward == Window::HaveGet ? "HAD_RECEIVED"
                                                                      : "NO_RECEIVE"));
    KitButton::SetUIButtonUsable(self->m_button, set.reward == Window::CanGet);
}
void UIWatchRewardPopup::OnClickGet() {
    HttpMgr::HttpCmdWaitingRequest(ReceiveIllustrationsRewardCS{.collectId = m_set.collectId});
    CloseWindow();
}
void UIWatchRewardPopup::CloseWindow() { Destroy(GetObject()); }
