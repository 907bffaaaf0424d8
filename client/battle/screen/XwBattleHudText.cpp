#include "XwBattleHudText.h"

#include "Font.h"
#include "KitFloatingText.h"
#include "KitFollow.h"
#include "Messenger.h"
#include "Template.h"
#include "Texts.h"
#include "XwFileUtils.h"
#include "XwMacro.h"
#include "XwMainCameraController.h"

XW_COMPONENT(XwBattleHudText)

namespace {

constexpr Color WHITE{1, 1, 1}, GOLD{1, 0.85f, 0.3f}, PALE{0.78f, 0.8f, 0.9f};
// Marks for the effect of a hit; nothing is shown for a normal one.
constexpr char STRONG_HIT_MARK = 'i', NORMAL_MARK = 'h';
constexpr const char* FONTS[] = {"", "digits_green", "digits_red", ""};

void AddFonts() {
    constexpr float WIDTH = 8, HEIGHT = 11;
    for (const char* name : {"digits_green", "digits_red"}) {
        const ImagePtr picture = XwFileUtils::CreateTextureFromFile(name);
        std::map<char32_t, Font::Letter> letters;
        for (float x = 0; const char letter : std::string_view("0123456789+-")) {
            letters[char32_t(letter)] = {{x, 0, WIDTH, HEIGHT}, int(WIDTH) - 1};
            x += WIDTH;
        }
        Font::AddBitmap(name, picture, int(HEIGHT), letters);
    }
}

}  // namespace

void XwBattleHudText::Started() {
    Messenger::AddListener(XwMacro::CST_BATTLE_FINISHED, this, &XwBattleHudText::BattleOver);
}

void XwBattleHudText::ShowCurText(const std::string& text, float stayDuration, int fontType) {
    if (fontType >= F_GREEN_FONT && fontType <= F_OTHER_FONT) m_fontType = fontType;
    m_tempObj = text;
    m_tempStayDuration = stayDuration;
    AddInfo();
}

void XwBattleHudText::AddInfo() {
    constexpr int NUMBER_FONT_SIZE = 44;  // font height: that of the digits times four, like the creatures
    [[maybe_unused]] static const bool added = (AddFonts(), true);
    const auto& stage = XwMainCameraController::self;
    if (!stage || !GetObject().IsActive()) return;
    if (!m_texts) {
        m_texts = Make("HUD/Texts", stage->m_texts)->Get<KitFloatingText>();
        m_texts->Get<KitFollow>()->SetTarget(GetObject());
    }
    // A single letter stands for the text BATTLE_MARK_<letter>.
    const bool isMark = m_fontType == F_OTHER_FONT && m_tempObj.size() == 1;
    if (isMark && m_tempObj[0] == NORMAL_MARK) return;
    const bool isNumber = m_fontType != F_OTHER_FONT;
    m_texts->SetFontName(FONTS[m_fontType]);
    m_texts->SetFontSize(isNumber ? NUMBER_FONT_SIZE : m_fontSize);
    m_texts->Add(isMark ? Text("BATTLE_MARK_" + m_tempObj) : m_tempObj,
                 !isMark                           ? WHITE
                 : m_tempObj[0] == STRONG_HIT_MARK ? GOLD
                                                   : PALE,
                 m_tempStayDuration);
}

void XwBattleHudText::BattleOver(bool) {
    GetObject().SetActive(false);
    Destroy(m_texts);
}

void XwBattleHudText::Destroyed() { Destroy(m_texts); }
