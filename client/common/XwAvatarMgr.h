// Creates creatures and people as flat figures: for windows, the map and battles.
//
//     const Ref<Object> figure = XwAvatarMgr::CreateUiAvatar(card->cardId, m_stand);     // with an idle animation
//     figure->SetLocalScale(160);                                                        // height in units
//     Play(figure, "speact");                                                            // see KitClips.h
//
// The origin of a figure is at its feet, and its height is one unit. Model names may end in "_front" or "_back"; the
// default is the front. Functions return null if there is no such figure.
#pragma once
#include <string>

#include "Object.h"

class KitTexture;

class XwAvatarMgr {
public:
    // ---- Creatures: by species id, by the serial id of one of the player's creatures, or by model name
    static Ref<Object> CreateAvatar(SpeciesId petId, const Ref<Object>& parent = {});
    static Ref<Object> CreateAvatar(CreatureId serId, const Ref<Object>& parent = {});
    static Ref<Object> CreateAvatar(const std::string& modelName, const Ref<Object>& parent = {});
    // With the visual effects that some species have.
    template <class Who>
    static Ref<Object> CreateAvatarWithEffects(const Who& who, const Ref<Object>& parent = {}) {
        return AddEffects(CreateAvatar(who, parent));
    }
    // For a window, with its effects.
    template <class Who>
    static Ref<Object> CreateUiAvatar(const Who& who, const Ref<Object>& parent) {
        return SetAvatarToUi(CreateAvatarWithEffects(who, parent));
    }
    // The same, but it also hops now and then.
    template <class Who>
    static Ref<Object> CreateUiAvatarWithAnimation(const Who& who, const Ref<Object>& parent) {
        return AddAnimation(CreateUiAvatar(who, parent));
    }
    static Ref<Object> CreateBlackAvatar(SpeciesId petId, const Ref<Object>& parent = {});  // only its silhouette
    static Ref<Object> SetAvatarToUi(const Ref<Object>& avatar);  // moves it from the world's layer to that of windows

    // ---- People, such as "VN2_Hero_Mai". They face the viewer.
    static Ref<Object> CreateAppearence(const std::string& modelName, const Ref<Object>& parent = {});

    // Some NPCs are creatures. Returns the model name of the creature, or "" for people.
    static std::string GetCreatureModel(const std::string& lookOnMap);
    static std::string GetPlayerAvatarName(int skinId);     // model name of a look from the wardrobe; "0" if unknown
    static int GetSkinOrder(const std::string& modelName);  // its position in the wardrobe

    // ---- Pictures for widgets. A widget stays unchanged if there is no picture.
    static void CreateHeroUiAvatar(const std::string& modelName, const Ref<KitTexture>& texture);
    static void CreateHeroUiWithMount(const std::string& modelName, int mountId, const Ref<KitTexture>& texture);
    static void CreateAvatarSlide(SpeciesId petId, const Ref<KitTexture>& texture);
    static void CreateAvatarSlide(const std::string& modelName, const Ref<KitTexture>& texture);

private:
    static Ref<Object> AddEffects(const Ref<Object>& avatar);
    static Ref<Object> AddAnimation(const Ref<Object>& avatar);
};
