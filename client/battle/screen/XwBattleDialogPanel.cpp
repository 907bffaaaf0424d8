/*
 * Keeps the lines of the battle report and shows the latest three. UpdateDialog appends a line and
 * refreshes the scroll view, which calls back MakeRow to build a row for a line number. That
 * number is the index into m_dialogList, so lines must only be added at the end. The row component
 * then fills in portrait, text and colours, and the newest row slides in once.
 */
#include "XwBattleDialogPanel.h"

#include "KitWidgets.h"
#include "Log.h"
#include "Messenger.h"
#include "Template.h"
#include "XwAtlasResMgr.h"
#include "XwCharacterEntity.h"
#include "XwEndlessScrollView.h"
#include "XwMacro.h"
#include "XwPopupWindow.h"
#include "species_tables.h"

XW_COMPONENT(XwBattleDialogPanel)
XW_COMPONENT(XwBattleReportInfoItem)

void XwBattleDialogPanel::Created() {
    constexpr int ROW_HEIGHT = 50, ROW_WIDTH = 392;
    // The visible region is three rows high, 3 * 50 = 150. Rows are made on demand by the
    // callback, which uses this panel and so needs it to be alive.
    m_endlessReport =
        XwEndlessScrollView::Create({.m_maxSubItem = m_initRowLine,
                                     .m_maxRowShow = m_onePageShowLine,
                                     .m_itemHeight = ROW_HEIGHT,
                                     .m_subItemWidth = ROW_WIDTH,
                                     .m_clipRegion = {0, 0, ROW_WIDTH, ROW_HEIGHT * m_onePageShowLine},
                                     .m_uiPanelDepth = 40,
                                     .m_onSubItemUpate = [this](Object& row, int line) { return MakeRow(row, line); }},
                                    GetObject());
    Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_DIALOG, this, &XwBattleDialogPanel::UpdateDialog);
}

void XwBattleDialogPanel::UpdateDialog(const std::string& content, const Ref<XwCharacterEntity>& entity) {
    if (content.empty()) {
        Log::Error("文字对话框内容不可以设置为空，所以不添加进入队列。");
        return;
    }
    const auto species = entity ? entity->m_localCharacter : nullptr;
    m_dialogList.push_back({species ? species->m_modelName : DEFAULT_ICON, content});
    // Set before the refresh, so that MakeRow already finds it when the newest row is built.
    m_isRefresh = true;
    const int lines = int(m_dialogList.size());
    // With 7 lines, this passes 7 and 4, the index of the first of the last three. With fewer than
    // three lines the count passed is still 3, so MakeRow has to cope with line numbers that have
    // no text yet.
    if (lines >= m_onePageShowLine) m_endlessReport->Refresh(lines, lines - m_onePageShowLine);
    else m_endlessReport->Refresh(m_onePageShowLine);
}

Ref<Object> XwBattleDialogPanel::MakeRow(Object& row, int line) {
    if (line >= int(m_dialogList.size())) return {};
    const Ref<Object> made = Make("Battle/BattleReport", row);
    const Ref<XwBattleReportInfoItem> item = made ? made->Get<XwBattleReportInfoItem>() : Ref<XwBattleReportInfoItem>();
    if (!item) return {};
    const bool isNewest = line + 1 == int(m_dialogList.size());
    item->Show(m_dialogList[size_t(line)], isNewest);
    // Only the first build of the newest row slides in. Clearing the flag keeps the row still when
    // it is built again, for example after scrolling.
    if (isNewest && m_isRefresh) {
        item->SlideIn();
        m_isRefresh = false;
    }
    return made;
}

void XwBattleReportInfoItem::Show(const XwBattleDialogPanel::XwBattleReport& report, bool isNewest) {
    constexpr Color DARK{0.18f, 0.133f, 0.259f}, PALE{1, 1, 1, 0.9f};
    // For DEFAULT_ICON the sprite is left as the prefab has it. Otherwise the model's name selects
    // both the atlas and the sprite in it.
    if (report.mSpriteName != XwBattleDialogPanel::DEFAULT_ICON)
        m_spriteIcon->SetSprite(XwAtlasResMgr::GetCharacterPortraitAtlas(report.mSpriteName), report.mSpriteName);
    m_content->SetText(report.mContent);
    m_content->SetColor(isNewest ? DARK : PALE);
    m_bg->SetSpriteName(isNewest ? "panel_paper" : "panel_dark");
}

void XwBattleReportInfoItem::SlideIn() {
    // Without the reset, a tween that has already played would have no way left to go.
    m_tweenPosition->Reset();
    m_tweenPosition->PlayForward();
}

void XwBattleReportInfoItem::OnClickBg() { XwPopupWindow::ShowPopupWindow(m_content->GetText()); }
