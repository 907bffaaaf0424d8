#include "XwCharacterModelPanel.h"

#include "KitWidgets.h"
#include "PropertyItem.h"
#include "Template.h"
#include "Texts.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"

XW_COMPONENT(XwCharacterModelPanel)

std::string XwCharacterModelPanel::GetGround(int element) {
    static constexpr const char* GROUNDS[] = {"town",     "terraces", "ridge",  "wood",   "barley", "stones",
                                              "terraces", "cellar",   "bell",   "oven",   "lake",   "grassplot",
                                              "ridge",    "clouds",   "clouds", "stones", "cave",   "town"};
    return std::string("vnp_battleMap_") + (size_t(element) < std::size(GROUNDS) ? GROUNDS[element] : GROUNDS[0]);
}

void XwCharacterModelPanel::Show(const Card& card) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    if (!species) return;
    if (std::exchange(m_shownPetId, card.cardId) != card.cardId) {
        XwCommon::DestroyAllChildren(m_avatarRootTrans);
        m_currAvatarGo = XwAvatarMgr::CreateUiAvatarWithAnimation(card.cardId, m_avatarRootTrans);
        if (const float scale = XwCharacterDataMgr::F_GetScaleByCardIdAndUI(card.cardId, enScaleUI::scalePetAttribute);
            m_currAvatarGo && scale > 0)
            m_currAvatarGo->SetLocalScale(scale);
        m_ground->Load(GetGround(species->m_elementType1));
    }
    constexpr int LARGE = 32, SMALL = 24, MAX_NAME_WIDTH = 230;
    XwCharacterDataMgr::SetNameByQuality(card, m_nameLb);
    m_nameLb->SetFontSize(LARGE);
    if (m_nameLb->GetWidth() > MAX_NAME_WIDTH) m_nameLb->SetFontSize(SMALL);
    m_lvLb->SetText(Text("LEVEL", card.level));
    XwCharacterDataMgr::SetPixelPetRareLabel(card, m_rareLb, m_rareSpr);
    XwCharacterDataMgr::SetSexSprite(m_sexIcon, card.gender, species->m_isNullSex);
    SetActive(m_sexIcon, card.gender || species->m_isNullSex);  // unknown if `card` only stands for a species
    const int elements[] = {species->m_elementType1, species->m_elementType2};
    for (size_t i = 0; i < m_elements.size(); ++i) {
        SetActive(m_elements[i], elements[i] >= 0);
        if (elements[i] >= 0) m_elements[i]->Init(elements[i]);
    }
    ShowStars(card);
}

void XwCharacterModelPanel::ShowStars(const Card& card) {
    constexpr float START_SCALE = 6, TIME = 0.5f, EFFECT_TIME = 1.5f;
    const Stars now{card.id, card.star, card.awakenAgain}, before = std::exchange(m_stars, now);
    if (now == before) return;
    XwCommon::DestroyAllChildren(m_starGrid);
    XwCommon::SetStarIcons(card.star, m_starGrid, card.awakenAgain);
    if (now.id != before.id || now.count <= std::max(0, before.count)) return;
    m_starGrid->Get<KitStack>()->Layout();  // before the animation enlarges the star
    Object* star = m_starGrid->GetChildren().back();
    KitTweenScale::Start(star, {START_SCALE, START_SCALE, 1}, {1, 1, 1}, TIME);  // shrinks into its place
    const Ref<Object> rays = Make("Effects/UI/Breakthrough", GetObject());
    rays->SetPosition(star->GetPosition());
    Destroy(rays, EFFECT_TIME);
}
