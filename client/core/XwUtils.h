// Small helpers. Objects, vectors, texts and dates have theirs in Object.h, Maths.h, Texts.h and Clock.h.
#pragma once
#include <string>
#include <string_view>

#include "Engine.h"

class KitCamera;

class XwUtils {
public:
    // Numbers in texts of tables and players; whatever isn't one reads as 0.
    static int ParseInt(std::string_view text);
    static int64_t ParseLong(std::string_view text);
    static float ParseFloat(std::string_view text);
    static bool ParseBool(std::string_view text);     // "true" and "1"
    static Vec2 ParseVector2(std::string_view text);  // "1,2"
    static Vec3 ParseVector3(std::string_view text);  // "1,2,3" or "1;2;3"
    static Vec3 ParseVector3(const PbVector3& record);

    // Where it is on the screen, in pixels from the bottom left; an object as the first camera below its root sees it.
    static Vec3 GetScreenPos(const Ref<Object>& object);
    static Vec3 GetScreenPos(const Ref<KitCamera>& camera, Vec3 worldPoint);

    static void SetBoxColliderUsable(const Ref<Object>& object, bool usable);  // whether it can be touched
    template <class T>
    static void DestroyGoList(Refs<T>& objects) {
        for (const Ref<T>& object : objects) Destroy(object);
        objects.clear();
    }

    // Any thread may call these two.
    static std::string GetMD5(std::string_view text);  // as the servers reckon it: see the source
    static int64_t GetDecompressedFileSize(const std::string& zipPath, const std::string& password = "");
};
