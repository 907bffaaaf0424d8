// Which atlas has the picture of an item or a creature: names for KitSprite::SetSprite. In store-review mode and with
// replacement models some portraits come from another one.
#pragma once
#include <string>

class XwAtlasResMgr {
public:
    static std::string GetItemAtlas() { return "ItemAtlas_01"; }                  // entries are icon numbers
    static std::string GetCharacterPortraitAtlas(const std::string& spriteName);  // entries are model names
    // The atlas with words in the player's language, when there is one.
    static std::string GetMultiLangTextAtlas(const std::string& atlas);
    static void LoadAllAtlasRes();           // anew, after files have come
    static void DeleteAllExternalAtlases();  // the downloaded ones
};
