#include "XwTopAttriPanel.h"

#include <numeric>

#include "SharedTables.h"
#include "WindowKit.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwTopGradeWin.h"
#include "peak_level_tables.h"
#include "property_root.h"

XW_COMPONENT(XwTopGradeAttItem)
XW_COMPONENT(XwTopAttriPanel)

using Self = XwTopAttriPanel;

static constexpr int SPECIAL = 1;                 // m_valueType of attributes that take special points
static constexpr float HOLD = 1, REPEAT = 0.05f;  // seconds

// ---- An attribute

void XwTopGradeAttItem::Create(const XwTopAttributeOnline& row, std::function<bool()> mayAdd) {
    m_attriNum = row.m_typeNum;
    m_maxPoint = row.m_commonAttribute;
    m_isSpecial = row.m_valueType == SPECIAL;
    m_mayAdd = std::move(mayAdd);
    CurrIcon->SetSpriteName(row.m_typeIcon);
    CurName->SetText(row.m_attributeTypeName);
    KitBox::On(AddBtn).onPress = [this](Object&, bool down) { Press(down); };
}
void XwTopGradeAttItem::SetSaved(int points) {
    m_saved = points;
    m_added = 0;
    Show();
}
void XwTopGradeAttItem::Show() {
    CurPoint->SetText(Format(m_added ? "[347830]{0}[-]/{1}" : "{0}/{1}", GetCurPoint(), m_maxPoint));
}

void XwTopGradeAttItem::Press(bool down) {
    CancelInvoke(&XwTopGradeAttItem::AutoPlus);
    if (!down) return;
    Invoke(&XwTopGradeAttItem::AutoPlus, HOLD, REPEAT);
    AutoPlus();
}
void XwTopGradeAttItem::AutoPlus() {
    const bool isFull = GetCurPoint() >= m_maxPoint;
    if (isFull) XwPopupWindow::ShowPopupWindow(Text("E_TOP_GRADE_MAX_TIP"));
    if (isFull || !m_mayAdd()) return CancelInvoke(&XwTopGradeAttItem::AutoPlus);
    ++m_added;
    Show();
    if (const auto panel = GetObject().GetAbove<XwTopAttriPanel>()) panel->ShowLeft();
}

// ---- The panel

void Self::Created() {
    m_items->Fill<XwTopGradeAttItem>("Research/PeakPoint", SharedTables::Property->m_XwTopAttributeOnline,
                                     [this](XwTopGradeAttItem& item, const XwTopAttributeOnline& row) {
                                         item.Create(row, [this, &item] { return AddPoint(item); });
                                         AttriItems.push_back(&item);
                                     });
}

void Self::Init(const PeakLevelChangeData& data, const rec::List<PeakElement>& saved) {
    const bool isSame = m_data.point == data.point && m_data.spoint == data.spoint && m_saved == saved;
    m_data = data;
    m_saved = saved;
    ResetNum->SetText(std::to_string(GetResetPrice()));
    if (!isSame || !GetAdded()) CancelClick();  // otherwise, unsaved points stay while the player visits other pages
}
void Self::CancelClick() {
    for (const auto& item : AttriItems) {
        const auto saved = std::ranges::find(m_saved, item->GetAttrNum(), &PeakElement::typeNum);
        item->SetSaved(saved == m_saved.end() ? 0 : saved->pointNum);
    }
    ShowLeft();
}

int Self::GetLeft(bool special) const {
    int left = special ? m_data.spoint : m_data.point;
    for (const auto& item : AttriItems)
        if (item->IsSpecial() == special) left -= item->GetCurAddPoint();
    return left;
}
int Self::GetAdded() const {
    return std::accumulate(AttriItems.begin(), AttriItems.end(), 0,
                           [](int sum, const auto& item) { return sum + item->GetCurAddPoint(); });
}
void Self::ShowLeft() {
    LeftPoint->SetText(std::to_string(GetLeft(false)));
    SpecialPoint->SetText(std::to_string(GetLeft(true)));
    SetActive(SaveBtn, GetAdded() > 0);
}
bool Self::AddPoint(const XwTopGradeAttItem& item) {
    if (GetLeft(item.IsSpecial()) > 0) return true;
    XwPopupWindow::ShowPopupWindow(Text(item.IsSpecial() ? "E_TOP_GRADE_NO_SPECIAL_POINTS" : "E_TOP_GRADE_NO_POINTS"));
    return false;
}
rec::List<PeakElement> Self::GetPoints() const {
    rec::List<PeakElement> points;
    for (const auto& item : AttriItems)
        points.push_back({.typeNum = item->GetAttrNum(), .pointNum = item->GetCurPoint()});
    return points;
}

void Self::SaveBtnClick() {
    if (!XwTopGradeWin::IsUnlocked()) return;
    AddPointCS request;
    for (const auto& item : AttriItems)
        request.peakElement.push_back({.typeNum = item->GetAttrNum(), .pointNum = item->GetCurAddPoint()});
    HttpMgr::HttpCmdWaitingRequest(request);
}
bool Self::IsHaveSaveState() {
    if (!GetAdded()) return false;
    XwQueryWindow::ShowQueryWindow("", Text("E_TOP_GRADE_ADD_POINT_TIP"), "", "", {this, &Self::SaveBtnClick},
                                   {this, &Self::CancelClick});
    return true;
}

int Self::GetResetPrice() const {
    const auto band = FindRow(SharedTables::Property->m_XwTopResetCrystalList, [this](const XwTopResetCrystal& row) {
        return m_data.level >= row.m_levelOffline && m_data.level <= row.m_levelOnline;
    });
    return band ? band->m_consumeCrystal : 0;
}
void Self::ResetBtnClick() {
    if (IsHaveSaveState() || !XwTopGradeWin::IsUnlocked()) return;
    if (std::ranges::none_of(AttriItems, [](const auto& item) { return item->GetCurPoint() > 0; }))
        return XwPopupWindow::ShowPopupWindow(Text("E_TOP_GRADE_RESET_TIP"));
    XwMoney::AskForDiamond(GetResetPrice(), Text("E_TOP_GRADE_COMFIRM_RESET", GetResetPrice()),
                           Callback(this, [] { HttpMgr::HttpCmdWaitingRequest(PeakRestCS{}); }));
}
