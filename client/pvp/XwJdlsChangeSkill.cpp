#include "XwJdlsChangeSkill.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwRecommendSkill.h"
#include "XwSkillDataMgr.h"
#include "XwUICharacterSkillItem.h"
#include "balance_battle.h"
#include "species_tables.h"

XW_COMPONENT(XwJdlsChangeSkill)
XW_COMPONENT(XwJdlsMove)

using Window = XwJdlsChangeSkill;

static constexpr size_t MOVES_PER_CREATURE = 4;

// Returns the moves that the creature has learned by its level and those recommended for its species, except for moves
// that are forbidden in live fights.
static std::vector<int> GetMoves(const Card& card, const XwLocalCharacterInfo& species) {
    std::vector<int> moves;
    for (const auto& row : XwCharacterDataMgr::m_data->m_characterGrowSkillList)
        if (row.m_growSkillId == species.m_growSkillReference && row.m_demandLevel <= card.level)
            moves.push_back(row.m_skillId);
    for (const int move : XwRecommendSkill::GetSkills(species))
        if (!std::ranges::count(moves, move)) moves.push_back(move);
    std::erase_if(moves, &XwSkillDataMgr::IsSkillNotSupportInRealPvp);
    return moves;
}

void Window::Create(const Card& card) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    const Ref<Object> made = species ? Make("Windows/JdlsChangeSkill") : nullptr;
    if (!made) return;
    const auto window = made->Get<Window>();
    window->m_card = card;
    window->m_name->SetText(species->m_name);
    window->m_moves->Fill<XwJdlsMove>("Windows/JdlsMove", GetMoves(card, *species), [](XwJdlsMove& row, int move) {
        const auto info = XwSkillDataMgr::GetActiveSkillInfo(move);
        row.m_move->Create({.skillId = move, .pp = info ? info->m_ppVal : 0});
        row.m_move->GetObject().GetBelow<KitBox>()->SetEnabled(false);  // the whole row belongs to the check box
    });
    std::vector<int> present;
    for (const Skill& skill : card.skills) present.push_back(skill.skillId);
    window->Choose(present);
}

void Window::Choose(const std::vector<int>& moves) {
    for (const auto& row : m_moves->GetObject().GetAllBelow<XwJdlsMove>(false))
        row->m_check->SetValue(std::ranges::count(moves, row->m_move->GetSkill().skillId) > 0);
}
std::vector<int> Window::GetChosen() const {
    std::vector<int> chosen;
    for (const auto& row : m_moves->GetObject().GetAllBelow<XwJdlsMove>(false))
        if (row->m_check->GetValue()) chosen.push_back(row->m_move->GetSkill().skillId);
    return chosen;
}

void Window::OnRecommended() {
    std::vector<int> best = XwRecommendSkill::GetSkills(*XwCharacterDataMgr::GetLocalCharacter(m_card.cardId));
    best.resize(std::min(best.size(), MOVES_PER_CREATURE));
    Choose(best);
}
void Window::OnConfirm() {
    const std::vector<int> chosen = GetChosen();
    if (chosen.size() != MOVES_PER_CREATURE) return XwPopupWindow::ShowPopupWindow(Text("JDLS_FOUR_MOVES"));
    std::string ids;
    for (const int move : chosen) ids += (ids.empty() ? "" : ",") + std::to_string(move);
    XwCommon::Ask(Text("JDLS_MOVES_ASK"),
                  {this, [this, ids] {
                       HttpMgr::HttpCmdWaitingRequest(SelectCardSkillCS{.cardId = m_card.id, .skills = ids});
                       OnClose();
                   }});
}
void Window::OnClose() { Destroy(GetObject()); }
