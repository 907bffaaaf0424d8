#include "XwUtils.h"

#include <charconv>

#include "Archive.h"
#include "Digest.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "Log.h"
#include "Utf.h"
#include "geometry.h"

namespace {

template <class T>
T Parse(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r\n"), last = text.find_last_not_of(" \t\r\n");
    if (first == text.npos) return 0;
    text = text.substr(first, last + 1 - first);
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    T number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : T(0);
}

}  // namespace

int XwUtils::ParseInt(std::string_view text) { return Parse<int>(text); }
int64_t XwUtils::ParseLong(std::string_view text) { return Parse<int64_t>(text); }
float XwUtils::ParseFloat(std::string_view text) {
    const float number = Parse<float>(text);
    return std::isfinite(number) ? number : 0;
}
bool XwUtils::ParseBool(std::string_view text) { return text == "true" || text == "1"; }

Vec2 XwUtils::ParseVector2(std::string_view text) {
    const auto parts = SplitText(std::string(text), ",");
    return parts.size() == 2 ? Vec2{ParseFloat(parts[0]), ParseFloat(parts[1])} : Vec2();
}
Vec3 XwUtils::ParseVector3(std::string_view text) {
    const auto parts = SplitText(std::string(text), text.find(',') == text.npos ? ";" : ",");
    return parts.size() == 3 ? Vec3(ParseFloat(parts[0]), ParseFloat(parts[1]), ParseFloat(parts[2])) : Vec3();
}
Vec3 XwUtils::ParseVector3(const PbVector3& record) { return {record.x, record.y, record.z}; }

Vec3 XwUtils::GetScreenPos(const Ref<Object>& object) {
    if (!object) return {};
    const Object* root = object.get();
    while (root->GetParent()) root = root->GetParent();
    return GetScreenPos(root->GetBelow<KitCamera>(), object->GetPosition());
}
Vec3 XwUtils::GetScreenPos(const Ref<KitCamera>& camera, Vec3 worldPoint) {
    if (camera) return camera->WorldToScreen(worldPoint);
    Log::Error("GetScreenPos, can not find the camera");
    return {};
}

void XwUtils::SetBoxColliderUsable(const Ref<Object>& object, bool usable) {
    if (const Ref<KitBox> box = object ? object->Get<KitBox>() : nullptr) box->SetEnabled(usable);
}

// Like the servers, hashes only the first n bytes, n being the length of the text in 16-bit units. This matters for
// texts that aren't plain ASCII.
std::string XwUtils::GetMD5(std::string_view text) { return Digest::Md5(text.substr(0, size_t(Utf::Length(text)))); }

int64_t XwUtils::GetDecompressedFileSize(const std::string& zipPath, const std::string& password) {
    return zipPath.empty() ? 0 : Archive(zipPath, password).TotalSize();
}
