#include "TitlePanel.h"

#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "personality_root.h"

XW_COMPONENT(TitlePanel)
XW_COMPONENT(XwTitleItem)

namespace {

constexpr int DAY = 86400, HOUR = 3600;
constexpr const char* TYPES[] = {"TITLE_TYPE_ALL",    "TITLE_TYPE_COLLECT",   "TITLE_TYPE_FIGHT",
                                 "TITLE_TYPE_ACTIVE", "TITLE_TYPE_TIMELIMIT", "TITLE_TYPE_SYSTEM"};

const TitleInfo* GetOwned(int titleId) {
    return FindRow(XwPersonalityDataMgr::Instance->m_titles.titleInfo, &TitleInfo::titleId, titleId);
}

}  // namespace

std::string TitlePanel::Calculate(int64_t seconds) {
    const int64_t days = seconds / DAY, hours = (seconds % DAY + HOUR - 1) / HOUR;
    return (days || !hours ? std::to_string(days) + Text("FUNCOLLECT_TITLE_DAY") : "") +
           (hours ? std::to_string(hours) + Text("FUNCOLLECT_TITLE_HOUR") : "");
}

void TitlePanel::Created() {
    OnReply(TitleInfoSyncS::MESSAGE, &TitlePanel::SetTitleList);
    OnReply(ChooseTitleIdCS::MESSAGE, &TitlePanel::SetTitleList);
    XwAvatarMgr::CreateHeroUiAvatar(XwPlayer::Instance->m_avatarName, ModelHang);
    TitleTypeBtnGrid->Fill<KitToggle>("Badge/TitleTypeButton", TYPES,
                                      [](KitToggle& button, const char* type, int index) {
                                          button.GetObject().SetId(index);
                                          button.GetObject().GetBelow<KitLabel>()->SetText(Text(type));
                                          button.SetValue(index == TITLE_TYPE_ALL);
                                      });
    SetTitleList();
}

void TitlePanel::ChangeType(int type) {
    m_type = type;
    m_shownId = 0;
    SetTitleList();
}

void TitlePanel::SetTitleList() {
    const auto titles = FindRows(XwPersonalityDataMgr::m_data->m_TitleList, [this](const XwTitleInfo& title) {
        return m_type == TITLE_TYPE_ALL || title.m_titleType == m_type;
    });
    if (!m_shownId && !titles.empty()) m_shownId = titles[0]->m_titleID;
    TitleItemGrid->Fill<XwTitleItem>("Badge/TitleItem", titles, [this](XwTitleItem& row, const XwTitleInfo* title) {
        row.Init(*title, GetOwned(title->m_titleID),
                 title->m_titleID == XwPersonalityDataMgr::Instance->m_titles.titleId, title->m_titleID == m_shownId);
    });
    ShowTitle();
}

void TitlePanel::CurItemClick(Object& button) {
    m_shownId = button.GetAbove<XwTitleItem>()->m_titleId;
    ShowTitle();
}

void TitlePanel::ShowTitle() {
    const auto title = FindRow(XwPersonalityDataMgr::m_data->m_TitleList, &XwTitleInfo::m_titleID, m_shownId);
    const TitleInfo* owned = GetOwned(m_shownId);
    const bool canChoose = owned && title && title->m_titleType != TITLE_TYPE_SYSTEM;
    const bool isWorn = XwPersonalityDataMgr::Instance->m_titles.titleId == m_shownId;
    SetActive(UseBtn, canChoose && !isWorn);
    SetActive(DischargeBtn, canChoose && isWorn);
    m_name->SetText(title ? title->m_titleName : "");
    Desc->SetText(title ? title->m_tieltDescribe : "");
    std::string lasts;
    if (title)
        lasts = title->m_titlePrescription < 1
                    ? Text("FUNCOLLECT_TITLE_NEVER")
                    : std::to_string(title->m_titlePrescription) + Text("FUNCOLLECT_TITLE_DAY");
    if (owned && owned->titleTimeLimit > 0)
        lasts += "(" + Text("FUNCOLLECT_TITLE_LEAST") + Calculate(owned->titleTimeLimit) + ")";
    TimeShow->SetText(lasts);
}

void TitlePanel::Choose(int titleId) { HttpMgr::HttpCmdWaitingRequest(ChooseTitleIdCS{.titleId = titleId}); }

void XwTitleItem::Init(const XwTitleInfo& title, bool isOwned, bool isWorn, bool isChosen) {
    m_titleId = title.m_titleID;
    m_name->SetText(title.m_titleName);
    SetActive(UseIcon, isWorn);
    SetActive(m_lock, !isOwned);
    m_toggle->SetValue(isChosen);
}
