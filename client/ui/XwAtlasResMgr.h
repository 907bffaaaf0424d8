// Returns the atlases with the pictures of items and creatures, for KitSprite::SetSprite. In store-review mode and with
// replacement models, some portraits are in another atlas.
#pragma once
#include <string>

class XwAtlasResMgr {
public:
    static std::string GetItemAtlas() { return "ItemAtlas_01"; }                  // entries are icon numbers
    static std::string GetCharacterPortraitAtlas(const std::string& spriteName);  // entries are model names
    // The version of an atlas with words in the player's language; `atlas` itself if there is none.
    static std::string GetMultiLangTextAtlas(const std::string& atlas);
    static void LoadAllAtlasRes();           // reloads them after files have been updated
    static void DeleteAllExternalAtlases();  // deletes downloaded atlases
};
