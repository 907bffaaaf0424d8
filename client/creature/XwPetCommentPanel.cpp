#include "XwPetCommentPanel.h"

#include "LoginServer.h"
#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwChooseEquipmentWindow.h"
#include "XwPlayer.h"
#include "XwRecommendSkill.h"
#include "XwSkillDataMgr.h"
#include "XwUICharacterSkillItem.h"
#include "XwUIDataMgr.h"
#include "chat.h"
#include "creature.h"

XW_COMPONENT(XwPetCommentPanel)
XW_COMPONENT(PetComtItem)
XW_COMPONENT(CommentPanel)

void XwPetCommentPanel::Created() {
    OnReply(&XwPetCommentPanel::OnComments);
    OnReply(CommentCardCS::MESSAGE, &XwPetCommentPanel::OnPosted);
    OnReply(CardCommentOperationCS::MESSAGE, &XwPetCommentPanel::OnVoted, &XwPetCommentPanel::Ask);
    OnReply(
        CardCommentDeleteCS::MESSAGE, [] {}, &XwPetCommentPanel::Ask);
    // Blocking a player hides their comments.
    OnReply(SetBlacklistCS::MESSAGE, &XwPetCommentPanel::Ask, QUIET);
}
void XwPetCommentPanel::Show(const CardPtr& card) {
    if (std::exchange(m_cardId, card->cardId) != card->cardId)
        m_uiGrid->GetObject().GetAbove<KitScroll>()->ResetPosition();
    Ask();
}
void XwPetCommentPanel::Ask() { HttpMgr::HttpCmdWaitingRequest(GetCardCommentInfosCS{.cardId = m_cardId}); }
void XwPetCommentPanel::OnComments(const GetCardCommentInfosSC& reply) {
    SetActive(m_commentTip, reply.isFirst);
    if (reply.isFirst) return;
    SetActive(m_objNotComt, reply.infos.empty());
    m_uiGrid->Fill<PetComtItem>("Comments/Comment", reply.infos, [this](PetComtItem& item, const CommentInfo& comment) {
        item.UpdateInfo(m_cardId, comment);
    });
}
void XwPetCommentPanel::OnPosted() {
    if (m_commentPanel) m_commentPanel->CloseWindow();
    XwPopupWindow::ShowPopupWindow(Text("COMMENT_POSTED"));
}
void XwPetCommentPanel::Vote(const CommentInfo& comment, EComOpType vote, const char* done) {
    m_done = done;
    HttpMgr::HttpCmdWaitingRequest(CardCommentOperationCS{
        .targetId = XwPlayer::Instance->GetId(), .cardId = m_cardId, .id = comment.id, .opType = vote});
}
void XwPetCommentPanel::OnVoted() { XwPopupWindow::ShowPopupWindow(Text(m_done)); }
void XwPetCommentPanel::OnClickGoComt() { m_commentPanel = CommentPanel::Create(m_cardId); }

// ---- A comment

void PetComtItem::UpdateInfo(SpeciesId cardId, const CommentInfo& comment) {
    m_cardId = cardId;
    m_commentInfo = comment;
    const std::string server = LoginServer::GetSeverNameById(comment.SrvId);
    for (const auto& words : {m_lblName, m_lblDesc}) words->SetMarkup(false);  // written by players
    m_lblName->SetText((server.empty() ? "" : server + "-") + comment.targetPlayerName);
    m_lblDesc->SetText(comment.describe);
    m_lblLike->SetText(std::to_string(comment.likes));
    m_lblNega->SetText(std::to_string(comment.treadOn));
    m_bgLike->SetGray(comment.isOp != int(EComOpType::LIKES));
    m_bgNega->SetGray(comment.isOp != int(EComOpType::TREAD_ON));
    m_bgReport->SetGray(!comment.isReport);
    SetActive(m_remove, comment.isSelf == 1);
    SetActive(m_bgReport, comment.isSelf != 1);
    std::string skills;
    for (const int id : comment.skills)
        if (const auto skill = XwSkillDataMgr::GetActiveSkillInfo(id))
            skills += (skills.empty() ? "" : "、") + skill->m_name;
    m_skills->SetText(skills);
    SetActive(m_equipSlot, comment.carryId != 0);
    m_equipSlot->Create(comment.carryId);
}

void PetComtItem::OnClickLikeOrNega(EComOpType vote, const char* done, const char* doneBefore) {
    const bool isDone = vote == EComOpType::REPORT ? m_commentInfo.isReport : m_commentInfo.isOp == int(vote);
    if (isDone) XwPopupWindow::ShowPopupWindow(Text(doneBefore));
    else GetObject().GetAbove<XwPetCommentPanel>()->Vote(m_commentInfo, vote, done);
}
void PetComtItem::OnRemove() {
    HttpMgr::HttpCmdWaitingRequest(CardCommentDeleteCS{.cardId = m_cardId, .id = m_commentInfo.id});
}
void PetComtItem::OnAuthor() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_PLAYER, m_commentInfo.targetPlayerId); }

// ---- Writing a comment

Ref<CommentPanel> CommentPanel::Create(SpeciesId cardId) {
    const auto panel = Make("Comments/Writing")->Get<CommentPanel>();
    panel->m_cardId = cardId;
    panel->SetAllSkill();
    return panel;
}
void CommentPanel::Created() {
    Messenger::AddListener(XwMacro::E_PET_COMMENT_EQUIP_REPLACE, this, &CommentPanel::OnEquip);
}
void CommentPanel::CloseWindow() { Destroy(GetObject()); }

void CommentPanel::SetAllSkill() {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(m_cardId);
    if (!species) return;
    m_hasSkillId = XwRecommendSkill::GetSkills(*species);
    std::vector<int> skills = m_hasSkillId;  // recommended moves come first
    const auto add = [&](int id) {
        if (!std::ranges::count(skills, id)) skills.push_back(id);
    };
    for (const auto* skill : XwCharacterDataMgr::GetStudySkillList(species->m_studySkillReference))
        add(skill->m_skillId);
    for (const auto* skill : XwCharacterDataMgr::GetGrowSkillList(species->m_growSkillReference)) add(skill->m_skillId);
    m_allGridSkill->Fill<KitSprite>("Comments/Move", skills, [this](KitSprite& row, int id) {
        const auto skill = XwSkillDataMgr::GetActiveSkillInfo(id);
        row.GetObject().SetId(id);
        row.GetObject().GetBelow<KitLabel>()->SetText(skill ? skill->m_name : "");
        row.SetSpriteName(std::ranges::count(m_hasSkillId, id) ? "row_chosen" : "row");
    });
    if (!skills.empty()) ShowSkill(skills[0]);
}

void CommentPanel::OnClickSkill(Object& row) {
    constexpr size_t MAX_MOVES = 4;
    const int skillId = row.GetId();
    const bool isGone = std::erase(m_hasSkillId, skillId) > 0;
    if (!isGone) {
        if (m_hasSkillId.size() == MAX_MOVES) return XwPopupWindow::ShowPopupWindow(Text("COMMENT_FOUR_MOVES"));
        m_hasSkillId.push_back(skillId);
    }
    row.Get<KitSprite>()->SetSpriteName(isGone ? "row" : "row_chosen");
    ShowSkill(skillId);
}
void CommentPanel::ShowSkill(int skillId) { m_skillDes->Init({.skillId = skillId}); }

void CommentPanel::OnClickEquip() {
    XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_CARRY_ITEM, {}, {},
                                    std::make_shared<Card>(Card{.cardId = m_cardId}), XwChooseEquipmentWindow::PREVIEW);
}
void CommentPanel::OnEquip(int itemId) {
    m_equipId = itemId;
    m_equipSlot->Create(itemId);
}

void CommentPanel::OnClickCommentPet() {
    if (!m_equipId) return XwPopupWindow::ShowPopupWindow(Text("PET_COMMENT_EQUIP_NO_NULL"));
    if (m_uiInput->GetText().empty()) return XwPopupWindow::ShowPopupWindow(Text("COMMENT_EMPTY"));
    HttpMgr::HttpCmdWaitingRequest(CommentCardCS{.cardId = m_cardId,
                                                 .describe = m_uiInput->GetText(),
                                                 .carryId = m_equipId,
                                                 .skills = {m_hasSkillId.begin(), m_hasSkillId.end()}});
}
