#include "XwBattleNpcIllustration.h"

#include "FightKind.h"
#include "KitTexture.h"
#include "KitTypewriter.h"
#include "KitWidgets.h"
#include "Log.h"
#include "Messenger.h"
#include "XwAvatarMgr.h"
#include "XwBattleDataMgr.h"
#include "XwMainCameraController.h"
#include "XwStoryChatDataMgr.h"
#include "story_chat_tables.h"

XW_COMPONENT(XwBattleNpcIllustration)

using Camera = XwMainCameraController::AnimationType;

void XwBattleNpcIllustration::Created() {
    const BattleInfo& battle = XwBattleDataMgr::m_currInstanceInfo;
    const auto npc = battle.m_npcInfo;
    if (!npc || !XwBattleDataMgr::GetKind().npcTalks) return GetObject().SetActive(false);
    constexpr int CREATURE_SIZE = 320;
    const std::string creature = XwAvatarMgr::GetCreatureModel(npc->m_NpcResName);
    for (const auto& picture : {m_illustrationTex, m_echo}) {
        if (creature.empty()) {
            picture->Load(npc->m_NpcResName + "_full");
            continue;
        }
        XwAvatarMgr::CreateAvatarSlide(creature, picture);
        picture->SetSize(CREATURE_SIZE, CREATURE_SIZE);
    }
    m_nameLabel->SetText(npc->m_name);
    m_twEffect->AddFinished([this] { LineWritten(); });
    SetActive(m_panelRoot, false);
    Invoke(&XwBattleNpcIllustration::Greet, m_way->delay);  // the screen is black until the picture comes in
    Messenger::AddListener(XwMacro::BATTLE_DO_CAMERA_ANIM, this, &XwBattleNpcIllustration::BellThrown);
}

// ---- Lines

void XwBattleNpcIllustration::Greet() {
    const BattleInfo& battle = XwBattleDataMgr::m_currInstanceInfo;
    const int line = battle.m_startDialog ? battle.m_startDialog : battle.m_npcInfo->m_battleChatBefore;
    if (line) ShowLines(XwStoryChatDataMgr::GetContentList(line));
}

void XwBattleNpcIllustration::ShowLines(const Lines& lines) {
    m_lines.clear();
    for (const auto* line : lines) m_lines.push_back(line->m_ChatContent);
    if (m_lines.empty()) Log::Error("UpdateDialog(List<XwLocalStoryInfo> storyInfoList)  NONE");
    SetActive(m_panelRoot, true);
    ShowLine();
}

void XwBattleNpcIllustration::ShowLine() {
    // Letters per second; longer lines are faster, so that none takes more than a second.
    constexpr int MIN_LETTERS_PER_SECOND = 20;
    SetActive(m_arrowGo, false);
    m_twEffect->Clear();
    m_contentLabel->SetText(m_lines.empty() ? "" : m_lines.front());
    if (!m_lines.empty()) m_lines.erase(m_lines.begin());
    m_twEffect->SetSpeed(float(std::max(MIN_LETTERS_PER_SECOND, m_contentLabel->GetLetterCount())));
}
void XwBattleNpcIllustration::LineWritten() { SetActive(m_arrowGo, true); }

void XwBattleNpcIllustration::OnClickArrow() { m_lines.empty() ? Leave() : ShowLine(); }

void XwBattleNpcIllustration::DoBattleEndDialog(const Lines& lines) {
    m_isDialogFinished = false;
    GetObject().SetActive(true);
    m_way->PlayForward();
    ShowLines(lines);
}

// ---- Leaving

void XwBattleNpcIllustration::BellThrown(int animation, int) {
    if (animation == Camera::E_ENEMY_THROW_BALL_START) Leave();
}

void XwBattleNpcIllustration::Leave() {
    if (std::exchange(m_isDialogFinished, true)) return;
    SetActive(m_panelRoot, false);
    m_way->delay = 0;
    m_way->onFinished = [this] { Left(); };
    m_way->PlayReverse();
}
void XwBattleNpcIllustration::Left() {
    m_way->onFinished = nullptr;
    GetObject().SetActive(false);
    Messenger::Broadcast(XwMacro::CST_BATTLE_ACTIVE_UI_CAMERA, true);
}
