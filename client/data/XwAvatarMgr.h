// Creatures and people as flat figures: in windows, on the map, in battles.
//
//     const Ref<Object> figure = XwAvatarMgr::CreateUiAvatar(card->cardId, m_stand);     // breathes
//     figure->SetLocalScale(160);                                                        // units of its height
//     Play(figure, "speact");                                                            // see KitClips.h
//
// A figure stands on its place and is one unit high. Model names may end in "_front" or "_back"; others are seen from
// the front. Whoever isn't there gives none.
#pragma once
#include <string>

#include "Object.h"

class KitTexture;

class XwAvatarMgr {
public:
    // ---- Creatures by species, by the serial id of an owned one, or by model name
    static Ref<Object> CreateAvatar(int petId, const Ref<Object>& parent = {});
    static Ref<Object> CreateAvatar(int64_t serId, const Ref<Object>& parent = {});
    static Ref<Object> CreateAvatar(const std::string& modelName, const Ref<Object>& parent = {});
    // With the effects that belong to some species.
    template <class Who>
    static Ref<Object> CreateAvatarWithEffects(const Who& who, const Ref<Object>& parent = {}) {
        return AddEffects(CreateAvatar(who, parent));
    }
    // In a window, with its effects.
    template <class Who>
    static Ref<Object> CreateUiAvatar(const Who& who, const Ref<Object>& parent) {
        return SetAvatarToUi(CreateAvatarWithEffects(who, parent));
    }
    // That also hops now and then.
    template <class Who>
    static Ref<Object> CreateUiAvatarWithAnimation(const Who& who, const Ref<Object>& parent) {
        return AddAnimation(CreateUiAvatar(who, parent));
    }
    static Ref<Object> CreateBlackAvatar(int petId, const Ref<Object>& parent = {});  // its shadow alone
    static Ref<Object> SetAvatarToUi(const Ref<Object>& avatar);                      // from the world into a window

    // ---- People: "VN2_Hero_Mai" and all others. They look at the player.
    static Ref<Object> CreateAppearence(const std::string& modelName, const Ref<Object>& parent = {});

    // Some who stand on the map are creatures: the model of one; empty for people.
    static std::string GetCreatureModel(const std::string& lookOnMap);
    static std::string GetPlayerAvatarName(int skinId);     // the model of a figure from the wardrobe; "0" for none
    static int GetSkinOrder(const std::string& modelName);  // its place there

    // ---- Pictures on widgets, which stay as they are when there is none
    static void CreateHeroUiAvatar(const std::string& modelName, const Ref<KitTexture>& texture);
    static void CreateHeroUiWithMount(const std::string& modelName, int mountId, const Ref<KitTexture>& texture);
    static void CreateAvatarSlide(int petId, const Ref<KitTexture>& texture);
    static void CreateAvatarSlide(const std::string& modelName, const Ref<KitTexture>& texture);

private:
    static Ref<Object> AddEffects(const Ref<Object>& avatar);
    static Ref<Object> AddAnimation(const Ref<Object>& avatar);
};
