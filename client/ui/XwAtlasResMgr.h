// Returns the atlases with the pictures of items and creatures, for KitSprite::SetSprite. In store-review mode and with
// replacement models, some portraits are in another atlas.
#pragma once
#include <string>

class XwAtlasResMgr {
public:
    static std::string GetItemAtlas() { return "ItemAtlas_01"; }                  // entries are icon numbers
    static std::string GetCharacterPortraitAtlas(const std::string& spriteName);  // entries are model names
    static void LoadAllAtlasRes();           // reloads them after files have been updated
    static void DeleteAllExternalAtlases();  // deletes downloaded atlases

    // Unused: never called, but part of the game's design.
    static std::string GetMultiLangTextAtlas(const std::string& atlas);  // in the player's language, or `atlas` itself
};
