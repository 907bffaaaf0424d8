// What windows do again and again: rewards, portraits, stars, prices, questions, buttons.
//
//     XwCommon::ShowRewards(m_rewards, mail.award_list);
//     XwCommon::ShowPortrait(m_portrait, mail.playerInfo);
//     XwCommon::ShowPrice(m_price, cost, owned);
//     XwCommon::Ask(Text("GUILD_LEAVE"), Callback(this, &XwGuild::Leave));
//
// Objects and widgets may be none: then nothing happens.
#pragma once
#include <string>
#include <vector>

#include "Callback.h"
#include "Object.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwCommon {
public:
    // ---- Rewards: slots with picture, quality and amount. They replace what the grid holds, and it is laid out.
    static void ShowRewards(const Ref<KitGrid>& grid, const std::vector<ItemMsg>& items, float itemScale = 1);
    // The items of a drop; an unknown one changes nothing. The bottom has name and amount.
    static void CreateRewardItem(int dropId, const Ref<KitGrid>& grid, float itemScale = 1, bool isShowBottom = false);
    // A row of plain icons below an object: type 0 is centred on it, any other begins there.
    static Ref<Object> CreateAwardView(int dropId, int iconWidth, int type, const Ref<Object>& parent);
    static Ref<Object> CreateAwardIcon(const Ref<Object>& parent, int itemId, int itemCount);

    // ---- Pictures. Sprites keep their size.
    static void ShowPortrait(const Ref<KitSprite>& sprite, const PlayerInfo& player);
    static void ShowPortrait(const Ref<KitSprite>& sprite, const std::string& iconUrl);  // "0" and "" are nobody's
    static void ShowCreature(const Ref<KitSprite>& sprite, int cardId);                  // a species' portrait
    static void ShowItem(const Ref<KitSprite>& sprite, int itemId);
    static void ShowQuality(const Ref<KitSprite>& frame, int quality);  // 1 to 6, as XwItem::Quality
    static void ShowElement(const Ref<KitSprite>& badge, int element);
    static void SetStarIcons(int starLv, const Ref<Object>& parent, bool awakeAgain);  // adds them, "Star0" and on

    // ---- Prices and questions
    static void ShowPrice(const Ref<KitLabel>& label, int64_t price, int64_t owned);  // red when it is too much
    static void Ask(const std::string& question, Callback<> yes);                     // no means nothing

    // ---- Buttons
    enum BtnState { BTN_STATE_CONFIRM, BTN_STATE_CANCEL, BTN_STATE_GRAY };
    // The look alone; whether it can be touched is KitButton::SetUIButtonUsable. Its child "RedPoint" is the red dot.
    static void SetButtonState(const Ref<KitSprite>& btn, BtnState btnState, const std::string& btnContent,
                               bool isActiveRedPoint = false);
    static void SetAllSpriteGray(const Ref<Object>& object, const std::string& exclude = "");  // all but those so named
    static void ResetAllSpriteGray(const Ref<Object>& object, const std::string& exclude = "");

    // ---- Objects, and the log
    static void DebugForEditor(const std::string& info);
    static int DestroyAllChildren(const Ref<Object>& object);  // how many there were
    template <class T>
    static Refs<T> GetChildAllCompement(const Ref<Object>& parent) {
        return parent ? parent->GetOfChildren<T>(true) : Refs<T>();
    }
    // The whole subtree, hidden ones too, but for objects so named; SetLayer() sets the layer alone.
    static void ChangedAllChildrenLayer(const Ref<Object>& root, int layer, const std::string& tag,
                                        const std::string& exception = "");
    static void F_SetCameraDepthToMax(const Ref<Object>& window);  // its camera comes to the front
    static void F_SetColliderState(const Ref<Object>& object,
                                   bool enable);  // whether all that lies below can be touched
};
