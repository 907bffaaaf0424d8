#include "XwLearningStudy.h"

#include "ExchangeSort.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwUICharacterSlots.h"
#include "XwUIItemBaseSlot.h"
#include "skill_root.h"

XW_COMPONENT(XwLearningStudy)
XW_COMPONENT(XwStudyItem)

void XwStudyItem::Show(const XwLocalItemInfo& book) {
    m_itemId = book.m_id;
    m_name->SetText(book.m_name);
}

void XwLearningStudy::Created() {
    for (const auto& move : XwSkillDataMgr::m_data->m_activeSkillList)
        if (move.m_studyMachine > 0)
            if (const auto book = XwItemDataMgr::GetLocalItemInfo(move.m_studyMachine))
                m_studyItemInfo.push_back(&*book);
    ExchangeSort(m_studyItemInfo, &XwLocalItemInfo::m_qulity);
    if (!m_studyItemInfo.empty()) m_oldItemId = m_studyItemInfo[0]->m_id;
    SetList(m_studyItemInfo);
}
void XwLearningStudy::Enabled() { SetLeftUIData(); }

void XwLearningStudy::SetList(const Books& books) {
    m_rows->Fill<XwStudyItem>("Windows/XwLearningMachineSan", books,
                              [](XwStudyItem& row, const XwLocalItemInfo* book) { row.Show(*book); });
    m_scroll->ResetPosition();
    SetActive(m_find, !m_isFindStyle);
    SetActive(m_back, m_isFindStyle);
    SetLeftUIData();
}

void XwLearningStudy::SetLeftUIData() {
    const int itemId = Chosen();
    for (const auto& row : m_rows->GetObject().GetAllBelow<XwStudyItem>(true))
        row->m_toggle->SetValue(row->m_itemId == itemId);
    const auto move = XwSkillDataMgr::GetActiveSkillInfoByMachine(itemId);
    SetActive(m_facts, move != nullptr);
    if (!move) return;
    m_icon->Create(itemId);
    m_name->SetText(XwItemDataMgr::GetItemName(itemId));
    m_count->SetText(Text("STUDY_BOOKS_OWNED", XwItemDataMgr::GetBackpackItemAmount(itemId)));
    m_power->SetText(Text("STUDY_POWER", move->m_power));
    m_class->SetText(Text("STUDY_CLASS", Text("VN_MOVE_SKILL_MODE" + std::to_string(move->m_classType))));
    m_hitRate->SetText(Text("STUDY_ACCURACY", int(move->m_hitRate * 100)));
    m_pp->SetText(Text("STUDY_USES", move->m_ppVal));
    m_element->SetText(Text("ELEMENT_TYPE_EX_" + std::to_string(move->m_elementType)));
    XwCommon::ShowElement(m_badge, move->m_elementType);
    m_desc->SetText(move->m_desc);

    // The player's own creatures come first, then the species that the player doesn't have. A click on a slot opens the
    // creature, or shows where the species lives.
    std::vector<CardPtr> learners, others;
    for (const SpeciesId species : XwCharacterDataMgr::GetCardIdList(move->m_id)) {
        const size_t before = learners.size();
        for (const CardPtr& card : XwCharacterDataMgr::Instance->m_pbCharacterList)
            if (card->cardId == species) learners.push_back(card);
        if (learners.size() == before) others.push_back(XwUICharacterBaseItem(species).m_pbCharacter);
    }
    ExchangeSort(learners, [](const CardPtr& card) { return card->quality; });
    const size_t own = learners.size();
    learners.insert(learners.end(), others.begin(), others.end());
    m_learners->Fill<XwUICharacterMercenarySlot>("Characters/UICharacterMercenarySlot", learners,
                                                 [own](auto& slot, const CardPtr& card, int place) {
                                                     slot.Create(card);
                                                     slot.HideMaskSprite(size_t(place) < own);
                                                 });
    SetActive(m_nobody, learners.empty());
}

void XwLearningStudy::OnClickItem(Object& row) {
    Chosen() = row.Get<XwStudyItem>()->m_itemId;
    SetLeftUIData();
}

void XwLearningStudy::OnClickFind() {
    const std::string wanted = m_UIInput->GetText();
    if (wanted.empty()) return XwPopupWindow::ShowPopupWindow(Text("STUDY_FIND_EMPTY"));
    Books found;
    std::ranges::copy_if(m_studyItemInfo, std::back_inserter(found),
                         [&](const auto* book) { return book->m_name.find(wanted) != std::string::npos; });
    if (found.empty()) return XwPopupWindow::ShowPopupWindow(Text("STUDY_NOT_FOUND"));
    m_isFindStyle = true;
    m_findItemIds = found[0]->m_id;
    SetList(found);
}
void XwLearningStudy::OnClickBack() {
    m_isFindStyle = false;
    m_UIInput->SetText("");
    SetList(m_studyItemInfo);
}
