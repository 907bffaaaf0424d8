#include "XwEnterGameUIRun.h"

#include "Errands.h"
#include "Format.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "SharedTables.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "errand_tables.h"
#include "send_task_root.h"

XW_COMPONENT(XwEnterGameUIRun)

void XwEnterGameUIRun::Created() {
    Messenger::AddListener(XwMacro::CAST_GOGAME_SEND_TASK_TEAM, this, &XwEnterGameUIRun::OnPressCreature);
    Messenger::AddListener(XwMacro::CAST_GOGAME_SEND_TASK_TEAM_CLOSE,
                           Callback<bool>(this, [this] { ShowTalents({}); }));
}

void XwEnterGameUIRun::SetUIData(int sendId, const std::vector<CardPtr>& cards) {
    const auto errand = Errands::GetRow(sendId);
    if (!errand) return;
    const Errands::Party party = Errands::EvaluateParty(*errand, cards);
    m_needFight->SetText(std::to_string(party.wanted));
    m_nowFight->SetText(Format(party.power < party.wanted ? "[FF0000FF]{0}[-]" : "[00FF00FF]{0}[-]", party.power));
    m_prospect =
        Text("SEND_TASK_PROSPECT", party.outlook.chance, party.outlook.minutes / 60, party.outlook.minutes % 60);
    if (party.outlook.doubleRewardChance)
        m_prospect += "\n" + Text("SEND_TASK_TWICE", party.outlook.doubleRewardChance);
    ShowTalents({});

    const int wanted[] = {errand->m_requirementId1, errand->m_requirementId2, errand->m_requirementId3,
                          errand->m_requirementId4};
    for (size_t i = 0; i < std::min(std::size(wanted), m_equirementObjNoSelect.size()); ++i) {
        const auto talent = FindRow(SharedTables::SendTask->m_SendSkill, &XwSendSkillData::m_sendSkill, wanted[i]);
        const auto& mark = m_equirementObjNoSelect[i];
        SetActive(mark, wanted[i] != 0);
        if (talent)  // talents for an element have its icon; the others have their own
            mark->SetSprite(talent->m_sendSkillIcon.starts_with("element_type") ? "Signs" : "Common",
                            talent->m_sendSkillIcon);
        SetActive(m_equirementObjSelect[i], party.talents.contains(wanted[i]));
        KitBox::On(mark).onPress = [this, id = wanted[i]](Object&, bool down) {
            ShowTalents(down ? std::vector{id} : std::vector<int>());
        };
    }
}

void XwEnterGameUIRun::OnPressCreature(CreatureId id) {
    if (const CardPtr card = XwCharacterDataMgr::GetPbCard(id))
        ShowTalents(Errands::GetSendSkillList(XwCharacterDataMgr::GetLocalCharacter(card->cardId), card.get()));
}
void XwEnterGameUIRun::ShowTalents(const std::vector<int>& talents) {
    std::string words;
    for (const int talent : talents) words += (words.empty() ? "" : "\n") + Errands::Describe(talent);
    m_words->SetText(words.empty() ? m_prospect : words);
}
