// Small helpers. More are in Object.h, Maths.h, Texts.h and Clock.h.
#pragma once
#include <string>
#include <string_view>

#include "Engine.h"

class KitCamera;

class XwUtils {
public:
    // Parse numbers in tables and in what players type. Return 0 for anything else.
    static int ParseInt(std::string_view text);
    static int64_t ParseLong(std::string_view text);
    static float ParseFloat(std::string_view text);
    static bool ParseBool(std::string_view text);     // true for "true" and "1"
    static Vec2 ParseVector2(std::string_view text);  // "1,2"
    static Vec3 ParseVector3(std::string_view text);  // "1,2,3" or "1;2;3"
    static Vec3 ParseVector3(const PbVector3& record);

    // The position on the screen, in pixels from the bottom left. For an object, as seen by the first camera below its
    // root.
    static Vec3 GetScreenPos(const Ref<Object>& object);
    static Vec3 GetScreenPos(const Ref<KitCamera>& camera, Vec3 worldPoint);

    static void SetBoxColliderUsable(const Ref<Object>& object, bool usable);  // enables or disables touches
    template <class T>
    static void DestroyGoList(Refs<T>& objects) {
        for (const Ref<T>& object : objects) Destroy(object);
        objects.clear();
    }

    static std::string GetMD5(std::string_view text);  // thread-safe; compatible with the servers, see the source

    // Unused: never called, but part of the game's design.
    static int64_t GetDecompressedFileSize(const std::string& zipPath, const std::string& password = "");
};
