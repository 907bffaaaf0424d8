#include "XwNewCharacterChecker.h"

#include "KitBox.h"
#include "KitClips.h"
#include "KitInput.h"
#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwEndlessScrollView.h"
#include "XwPopupWindow.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIWindowMgr.h"
#include "species_tables.h"

XW_COMPONENT(XwContentChecker)
XW_COMPONENT(XwNewCharacterChecker)

using Checker = XwContentChecker;
static constexpr int COLUMNS = 4, CELL = 120;

void Checker::Created() {
    m_entries = GetEntries();
    m_list = XwEndlessScrollView::Create({.m_maxSubItem = int(m_entries.size()),
                                          .m_maxColShow = COLUMNS,
                                          .m_maxRowShow = 4,
                                          .m_itemHeight = CELL,
                                          .m_subItemWidth = CELL,
                                          .m_clipRegion = {0, 0, COLUMNS * CELL, 4 * CELL},
                                          .m_onSubItemUpate =
                                              [this](Object& row, int index) {
                                                  const Ref<Object> cell = Make("Windows/CheckerCell", row);
                                                  KitBox::On(cell).onClick = [this, index](Object&) {
                                                      Choose(size_t(index));
                                                  };
                                                  FillCell(*cell, m_entries[size_t(index)]);
                                                  return cell;
                                              }},
                                         m_listRoot);
    m_avatarDragBox->onDrag = [this](Object&, Vec2 way) { Turn(-way.x); };
    if (!m_entries.empty()) Choose(0);
}

void Checker::Choose(size_t index) {
    m_chosen = index;
    m_angle = 0;
    const Entry& entry = m_entries[index];
    m_nameLabel->SetText(Format("{0} {1}", entry.id, entry.name));
    m_aboutLabel->SetText(entry.about);
    ShowFigure();
    const Ref<KitClips> clips = m_currAvatar ? m_currAvatar->GetBelow<KitClips>(true) : Ref<KitClips>();
    m_clips->Fill<KitLabel>("Windows/CheckerClip", clips ? clips->GetNames() : std::vector<std::string>(),
                            [this](KitLabel& label, const std::string& clip) {
                                label.SetText(clip);
                                KitBox::On(label.GetObject().GetParent()).onClick = [this](Object& it) {
                                    OnClickClip(it);
                                };
                            });
    Chosen(entry);
}

void Checker::OnClickClip(Object& button) { Play(m_currAvatar, button.GetBelow<KitLabel>()->GetText()); }

void Checker::OnClickSearch() {
    const std::string& text = m_searchInput->GetText();
    const auto found = std::find_if(m_entries.begin(), m_entries.end(), [&](const Entry& entry) {
        return std::to_string(entry.id) == text || entry.name.find(text) != std::string::npos ||
               entry.model.find(text) != std::string::npos;
    });
    if (found == m_entries.end()) return XwPopupWindow::ShowPopupWindow("Not found");
    const int index = int(found - m_entries.begin());
    m_list->Refresh(int(m_entries.size()), index / COLUMNS);
    Choose(size_t(index));
}

// ---- The figure

void Checker::Turn(float degrees) {
    const int before = int(std::lround(m_angle / 90));
    m_angle += degrees;
    if (int(std::lround(m_angle / 90)) != before) ShowFigure();
}
void Checker::ShowFigure() {
    Destroy(m_currAvatar);
    m_currAvatar = MakeFigure(m_entries[m_chosen], int(std::lround(m_angle / 90)) & 3, m_avatarRootTrans);
}

// ---- Creatures

Ref<Object> XwNewCharacterChecker::Create() {
    const Ref<Object> window = Make("UIWindows/CharacterCheckerWindow");
    return XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_CHARACTER_CHECKER, window) ? window : Ref<Object>();
}

std::vector<Checker::Entry> XwNewCharacterChecker::GetEntries() const {
    std::vector<Entry> entries;
    for (const XwLocalCharacterInfo& species : XwCharacterDataMgr::GetLocalCharacterList())
        entries.push_back({species.m_id, species.m_name, species.m_modelName, species.m_desc});
    return entries;
}

void XwNewCharacterChecker::FillCell(Object& cell, const Entry& entry) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(SpeciesId(entry.id));
    const auto slot = Make("Characters/UICharacterReviewSlot", cell)->Get<XwUICharacterBaseSlot>();
    slot->Create(Card{.cardId = species->m_id, .quality = species->m_rare});
    slot->HideNameLabel(true);
    Object::Remove(slot->GetObject().GetBelow<KitBox>());  // so that the cell receives the taps
}

// There are only pictures from the front and from behind.
Ref<Object> XwNewCharacterChecker::MakeFigure(const Entry& entry, int quarterTurns, const Ref<Object>& stand) {
    const bool isTurned = quarterTurns == 1 || quarterTurns == 2;
    return XwAvatarMgr::CreateUiAvatar(entry.model + (isTurned ? "_back" : "_front"), stand);
}
