#include "XwGuildStudyRun.h"

#include "GuildSigns.h"
#include "PropertyItem.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwFetterDataMgr.h"
#include "XwGuildPicker.h"
#include "elf_center_root.h"
#include "species_tables.h"

XW_COMPONENT(XwGuildStudyRun)
XW_COMPONENT(XwGuildStudyUpElfRun)

namespace {

constexpr const char* NAME = "XwGuildStudyUpElf";
constexpr int FIRST_STUDY = 500400001;  // id of the first book; the others follow

const XwElfCenterInfo& Tables() { return *SharedTables::ElfCenter; }

std::vector<int> GetElements(int study) {
    std::vector<int> elements;
    for (const auto& row : Tables().m_XwResearchAttributeData)
        if (row.m_researchTypeId == study) elements.push_back(row.m_petAttribute);
    return elements;
}
// Returns the experience needed for the next level; 0 if there is none.
int GetNeeded(const AllianceResearchAttr& study) {
    const auto grade = FindRow(Tables().m_XwPetResarchData, &XwPetResarchData::m_researchGrade, study.level);
    return grade ? grade->m_researchGradeExp : 0;
}
std::string GetName(int study) { return Text("GUILD_STUDY_" + std::to_string(study - FIRST_STUDY + 1)); }
void ShowElements(const Ref<KitGrid>& grid, int study) {
    grid->DestroyChildren();
    for (const int element : GetElements(study)) PropertyItem::Create(grid->GetObject(), element);
    grid->Layout();
}

}  // namespace

// ---- All books

void XwGuildStudyRun::Created() { OnReply(AllianceResearchInfoSC::MESSAGE, &XwGuildStudyRun::Show); }
void XwGuildStudyRun::Enabled() { HttpMgr::HttpCmdWaitingRequest(AllianceResearchInfoCS{}); }
void XwGuildStudyRun::Show() {
    auto& studies = UnionDataLogic::Instance->m_AllianceResearchInfoSC.attrs;
    std::ranges::stable_sort(studies, {}, &AllianceResearchAttr::attrId);
    m_cards->Fill<Object>("Guild/StudyCard", studies, [](Object& card, const AllianceResearchAttr& study) {
        card.SetId(study.attrId);
        const int number = study.attrId - FIRST_STUDY + 1;
        card.Find("Picture")->Get<KitSprite>()->SetSpriteName(Format("study_{0}", number));
        GuildSigns::SetLabelText(card, "Name", GetName(study.attrId));
        GuildSigns::SetLabelText(card, "Level", Text("LEVEL", study.level));
        GuildSigns::SetLabelText(card, "Tip", Text("GUILD_STUDYTIP_" + std::to_string(number)));
        ShowElements(card.Find("Elements")->Get<KitGrid>(), study.attrId);
    });
}
void XwGuildStudyRun::OnStudy(int studyId) { XwGuildStudyUpElfRun::Create(studyId); }
void XwGuildStudyRun::OnRule() { XwTeamRuleWin::CreateWin("GUILD_STUDY_RULE"); }

// ---- One book

void XwGuildStudyUpElfRun::Create(int studyId) {
    XwUISystem& ui = *XwUISystem::Instance;
    const Ref<Object> made = ui.ShowPopUpWindow(NAME, ui.GetUI("XwGuild"));
    if (!made) return;
    XwGuildStudyUpElfRun& window = *made->Get<XwGuildStudyUpElfRun>();
    window.m_studyId = studyId;
    window.m_name->SetText(GetName(studyId));
    ShowElements(window.m_elements, studyId);
    const std::vector<int> elements = GetElements(studyId);
    XwGuildPicker::Cards offered = XwGuildPicker::GetConsumable([&](const Card&, const XwLocalCharacterInfo& species) {
        constexpr int MIN_RANK = 2, MAX_RANK = 3;
        return species.m_petRank >= MIN_RANK && species.m_petRank <= MAX_RANK && species.m_isFlash != 1 &&
               (std::ranges::count(elements, species.m_elementType1) ||
                std::ranges::count(elements, species.m_elementType2));
    });
    std::ranges::stable_sort(offered, {}, [](const CardPtr& card) {  // the least valuable first
        return std::pair(XwCharacterDataMgr::GetLocalCharacter(card->cardId)->m_petRank, card->level);
    });
    window.m_picker->Show(std::move(offered));
    window.Show();
}
void XwGuildStudyUpElfRun::Created() {
    OnReply(AllianceResearchInfoSC::MESSAGE, &XwGuildStudyUpElfRun::Show);
    OnReply(UpgradeAllianceResearchAttrCS::MESSAGE, &XwGuildStudyUpElfRun::OnGiven);
    m_picker->onChange = [this] { ShowWorth(); };
}
void XwGuildStudyUpElfRun::CloseWindow() { XwUISystem::Instance->ClosePopUpWindow(NAME); }

void XwGuildStudyUpElfRun::Show() {
    const AllianceResearchInfoSC& info = UnionDataLogic::Instance->m_AllianceResearchInfoSC;
    if (const auto study = FindRow(info.attrs, &AllianceResearchAttr::attrId, m_studyId)) {
        const int needed = GetNeeded(*study);
        m_level->SetText(Text("LEVEL", study->level));
        m_expLabel->SetText(needed ? Format("{0}/{1}", study->exp, needed) : Text("LEVEL_TOP"));
        m_exp->SetValue(needed ? float(study->exp) / float(needed) : 1);
    }
    const auto chapters = FindRows(Tables().m_XwPResarchScienceData,
                                   [&](const auto& chapter) { return chapter.m_researchTypeId == m_studyId; });
    m_chapters->Fill<Object>("Guild/ChapterRow", chapters, [&](Object& row, const XwPResarchScienceData* chapter) {
        const bool isOpen = std::ranges::count(info.unlockIds, chapter->m_researchId) > 0;
        row.SetId(chapter->m_researchId);
        GuildSigns::SetLabelText(row, "Name", chapter->m_researchName);
        GuildSigns::SetLabelText(row, "Effect", isOpen ? chapter->m_researchDescribe : chapter->m_unlockResearchDes);
        SetActive(row.Find("Lock"), !isOpen);
    });
}
void XwGuildStudyUpElfRun::OnChapter(int id) {
    if (const auto chapter = FindRow(Tables().m_XwPResarchScienceData, &XwPResarchScienceData::m_researchId, id))
        RuleWindow::Create(chapter->m_researchName,
                           chapter->m_researchDescribe + "\n\n" + chapter->m_unlockResearchDes);
}

XwGuildStudyUpElfRun::Worth XwGuildStudyUpElfRun::GetWorth() const {
    const auto* study =
        FindRow(UnionDataLogic::Instance->m_AllianceResearchInfoSC.attrs, &AllianceResearchAttr::attrId, m_studyId);
    Worth worth;
    for (const CreatureId id : m_picker->GetPicked()) {
        const auto species = XwCharacterDataMgr::GetLocalCharacter(id);
        const auto row =
            species ? FindRow(Tables().m_XwResearchSysDatalist, &XwResearchSysData::m_petRarity, species->m_petRank)
                    : nullptr;
        if (!row) continue;
        if (study && GetNeeded(*study)) worth.exp += row->m_getPetExp;
        worth.contribution += row->m_getContributionDegree;
    }
    return worth;
}
void XwGuildStudyUpElfRun::ShowWorth() {
    const Worth worth = GetWorth();
    m_worth->SetText(Text("GUILD_STUDY_WORTH", worth.exp, worth.contribution));
}

void XwGuildStudyUpElfRun::OnGive() {
    if (m_picker->GetPicked().empty()) return XwPopupWindow::ShowPopupWindow(Text("GUILD_PICK_FIRST"));
    m_given = GetWorth();
    constexpr size_t MAX_NAMES = 6;
    std::string who;
    const auto& going = m_picker->GetPicked();
    for (size_t i = 0; i < std::min(MAX_NAMES, going.size()); ++i)
        who += (i ? "、" : "") + XwCharacterDataMgr::GetLocalCharacter(going[i])->m_name;
    if (going.size() > MAX_NAMES) who += "…";
    XwCommon::AskWithTouch(
        who + "\n" + XwFetterDataMgr::GetLossWarning(going) +
            Text("GUILD_STUDY_GIVE_ASK", going.size(), m_given.exp, m_given.contribution),
        Callback<>(this, [this] {
            HttpMgr::HttpCmdWaitingRequest(UpgradeAllianceResearchAttrCS{.allianceId = UnionDataLogic::GetUnionId(),
                                                                         .attrId = m_studyId,
                                                                         .usingIds = m_picker->GetForRequest()});
        }));
}
void XwGuildStudyUpElfRun::OnGiven() {
    XwPopupWindow::ShowPopupWindow(Text("GUILD_STUDY_GIVEN", m_given.exp, m_given.contribution));
    m_picker->RemoveAccepted();
    HttpMgr::HttpCmdRequest(AllianceResearchInfoCS{});
}
