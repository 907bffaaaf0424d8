#include "ZSkillWin.h"

#include "PropertyItem.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwUIBreakMatSlot.h"
#include "creature_moves.h"
#include "move_tables.h"

XW_COMPONENT(ZSkillWin)
XW_COMPONENT(ZSkillNode)

void ZSkillWin::CreatWindow(const CardPtr& card) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
    const Grades grades = species ? XwSkillDataMgr::GetZSkillListById(species->m_zSkillId) : Grades();
    if (grades.empty()) return;
    const Ref<Object> made = Make("Windows/ZSkillShowRoot");
    if (!made) return;
    const auto window = made->Get<ZSkillWin>();
    window->m_card = card;
    window->m_curZMoveList = grades;
    window->m_shown = window->GetTarget();
    window->ShowWin();
}

void ZSkillWin::Created() {
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &ZSkillWin::CloseWin);
    OnReply(ZSkillUpgradeCS::MESSAGE, &ZSkillWin::OnUpgraded);
    OnReply(ZSkillChooseBuffCS::MESSAGE, &ZSkillWin::ShowWin);
}

int ZSkillWin::GetTarget() const { return std::min(m_card->zSkillGrade + 1, int(m_curZMoveList.size())); }
bool ZSkillWin::IsMax() const { return m_card->zSkillGrade >= int(m_curZMoveList.size()); }

void ZSkillWin::ShowWin() {
    if (const auto move = XwSkillDataMgr::GetActiveSkillInfo(m_curZMoveList[0]->m_skillId)) {
        SkillName->SetText(move->m_name);
        SkillProperty->Init(move->m_elementType);
        m_class->SetText(Text("SKILL_SHORTCUT_CLASS", Text("VN_MOVE_SKILL_MODE" + std::to_string(move->m_classType))));
    }
    const int target = GetTarget();
    NodeGrid->Fill<ZSkillNode>("Characters/ZSkillNode", m_curZMoveList,
                               [&](ZSkillNode& node, const XwLocalZMoveInfo* row) {
                                   node.Show(*row, target, IsMax(), row->m_skillGrade == m_shown);
                               });
    NodeSlider->SetValue(float(target - 1) / float(std::max<size_t>(2, m_curZMoveList.size()) - 1));
    ShowSkillAbility(*m_curZMoveList[size_t(m_shown - 1)]);
}

void ZSkillWin::NodeClick(int grade) {
    m_shown = grade;
    ShowWin();
}

void ZSkillWin::ShowSkillAbility(const XwLocalZMoveInfo& row) {
    SkillLv->SetText(Text("LEVEL", row.m_skillGrade));
    PowerValue->SetText(std::to_string(row.m_power));
    HitRateValue->SetText(Format("{0}%", row.m_hitRate * 100));
    LbDesc->SetText(row.m_skillDesc);
    const bool canRise = row.m_skillGrade == GetTarget() && !IsMax(), canChange = row.m_isNode && !canRise;
    SetActive(m_notYet, canRise);
    m_notYet->SetText(Text(m_card->zSkillGrade ? "ZSKILL_NEXT" : "ZSKILL_NOT_YET"));
    NormalNodeDes->SetText(row.m_isNode ? "" : row.m_interfaceDesc);
    m_buffs.assign(row.m_buff.begin(), row.m_buff.end());
    const auto chosen =
        std::ranges::find_if(m_buffs, [&](int buff) { return std::ranges::count(m_card->zSkillBuffIds, buff) > 0; });
    const size_t on = chosen == m_buffs.end() ? 0 : size_t(chosen - m_buffs.begin());
    ToggleGrid->Fill<KitToggle>("Characters/ZSkillToggle", m_buffs, [&](KitToggle& toggle, int buff, int index) {
        const auto effect = XwSkillDataMgr::GetBuffInfo(buff);
        const bool isChosen = std::ranges::count(m_card->zSkillBuffIds, buff) > 0;
        toggle.GetObject().GetBelow<KitLabel>()->SetText((effect ? effect->m_shortDes : "") +
                                                         (isChosen ? Text("ZSKILL_CHOSEN") : ""));
        toggle.SetStartsOn(size_t(index) == on);
    });
    MetItemGrid->DestroyChildren();
    if (canRise) ShowCosts(row.m_costMetList);
    else if (canChange) ShowCosts(row.m_buffMetList);
    SetActive(UpBtn, canRise || canChange);
    XwCommon::SetButtonState(UpBtn, XwCommon::BTN_STATE_CONFIRM,
                             Text(!m_card->zSkillGrade ? "ZSKILL_LEARN"
                                  : canRise            ? "UPGRADE"
                                                       : "DUP_EXCHANGE"));
}

void ZSkillWin::ShowCosts(const rec::List<CostMet>& costs) {
    for (const CostMet& cost : costs)
        if (cost.m_costId)
            Make("Backpack/UIBreakMatSlot", MetItemGrid->GetObject())
                ->Get<XwUIBreakMatSlot>()
                ->Create(cost.m_costId, cost.m_costNum);
    MetItemGrid->Layout();
}

void ZSkillWin::UpBtnClick() {
    int buff = 0;
    const auto toggles = ToggleGrid->GetObject().GetOfChildren<KitToggle>();
    for (size_t i = 0; i < toggles.size(); ++i)
        if (toggles[i]->GetValue()) buff = m_buffs[i];
    if (buff && std::ranges::count(m_card->zSkillBuffIds, buff))
        return XwPopupWindow::ShowPopupWindow(Text("ZSKILL_BUFF_REPEAT"));
    if (m_shown < GetTarget() || IsMax())
        return HttpMgr::HttpCmdWaitingRequest(
            ZSkillChooseBuffCS{.petId = m_card->id, .skillGrade = m_shown, .buffId = buff});
    HttpMgr::HttpCmdWaitingRequest(ZSkillUpgradeCS{.petId = m_card->id, .buffId = buff});
}

void ZSkillWin::OnUpgraded() {
    m_shown = GetTarget();
    ShowWin();
}
void ZSkillWin::CloseWin() { Destroy(GetObject()); }

void ZSkillNode::Show(const XwLocalZMoveInfo& row, int target, bool isMax, bool isShown) {
    mIndex = row.m_skillGrade;
    const bool isReached = mIndex < target || isMax;
    mBgSpt->SetSpriteName(isReached ? "slider_node_green" : mIndex == target ? "slider_node_red" : "slider_node_emtpy");
    const float size = row.m_isNode ? 44 : 30;
    mBgSpt->SetSize(size, size);
    // Later grades aren't revealed yet.
    KitBox::On(mBgSpt->GetObject()).SetEnabled(!isShown && (isReached || mIndex == target));
    mLvLbl->SetText(row.m_isNode ? Text("LEVEL", mIndex) : "");
    SetActive(m_arrow, isShown);
}
void ZSkillNode::HandleClick() { GetObject().GetAbove<ZSkillWin>()->NodeClick(mIndex); }
