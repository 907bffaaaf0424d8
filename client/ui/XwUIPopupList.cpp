#include "XwUIPopupList.h"

#include "KitWidgets.h"
#include "Settings.h"
#include "Template.h"
#include "Texts.h"
#include "XwGlobalConst.h"

XW_COMPONENT(XwUIPopupList)

Ref<XwUIPopupList> XwUIPopupList::Create(const std::vector<std::string>& btnTexts, Callback<int> cb,
                                         const Ref<Object>& parent, Vec3 localPos, int uiPanelDepth, int currIndex) {
    const Ref<Object> made = Make("CommonWindows/XwPopupList", parent);
    if (!made || btnTexts.empty()) return {};
    made->SetLocalPosition(localPos);
    const auto list = made->Get<XwUIPopupList>();
    list->m_uiPanel->SetDepth(uiPanelDepth);
    list->m_onBtnClick = std::move(cb);
    list->Show(btnTexts, std::max(currIndex, 0));
    return list;
}

Ref<XwUIPopupList> XwUIPopupList::CreateCardListSort(Callback<int> cb, const Ref<Object>& parent, Vec3 localPos,
                                                     int uiPanelDepth) {
    const int last = Settings::GetInt(XwGlobalConst::CST_CARDS_SORT_TYPE);
    return Create({Text("SORT_BY_LEVEL"), Text("SORT_BY_RARITY"), Text("SORT_BY_KIND"), Text("SORT_BY_STARS")},
                  std::move(cb), parent, localPos, uiPanelDepth, last);
}

void XwUIPopupList::Show(const std::vector<std::string>& btnTexts, int currIndex) {
    const int count = int(btnTexts.size());
    m_downwards.assign(btnTexts.size(), currIndex >= count);
    m_btnRoot->Fill<Object>("CommonWindows/XwPopupListItem", btnTexts,
                            [](Object& button, const std::string& text, int i) {
                                button.SetId(i);
                                button.GetBelow<KitLabel>()->SetText(text);
                            });
    m_chosen = currIndex % count;
    for (int i = 0; i < count; ++i) Mark(i);
}

void XwUIPopupList::Fold(bool fold) {
    m_isFold = fold;
    SetActive(m_btnRoot, !fold);
    SetActive(m_bg, !fold);
    SetActive(m_upArrow, !fold);
    SetActive(m_downArrow, fold);
}

void XwUIPopupList::Mark(int entry) {
    const Object& button = m_btnRoot->GetObject().GetChild(entry);
    SetActive(button.Find("UpArrowSprite"), !m_downwards[size_t(entry)]);
    SetActive(button.Find("DownArrowSprite"), m_downwards[size_t(entry)]);
    SetActive(button.Find("Selected"), entry == m_chosen);
    if (entry == m_chosen) m_selectLabel->SetText(button.GetBelow<KitLabel>(true)->GetText());
}

void XwUIPopupList::OnChoose(int entry) {
    const int before = std::exchange(m_chosen, entry);
    if (entry == before) m_downwards[size_t(entry)] = !m_downwards[size_t(entry)];
    Mark(before);
    Mark(entry);
    m_onBtnClick(entry + (m_downwards[size_t(entry)] ? int(m_downwards.size()) : 0));
}
