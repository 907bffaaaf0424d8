#include "LoginExt.h"

#include "Format.h"
#include "XwAndroidSdkMgr.h"
#include "XwIosSdkMgr.h"

namespace {

using Sdk = XwAndroidSdkMgr;
using Ios = XwIosSdkMgr;
using Getter = std::string (*)();
constexpr Getter UID = Sdk::SdkGetUid, NAME = Sdk::SdkGetUserName, KEY = Sdk::SdkGetGameKey,
                 CHANNEL = Sdk::SdkGetChannelId, SDK_UID = Sdk::SdkGetSdkUid, TOKEN = Sdk::SdkGetToken,
                 OTHER_UID = Sdk::SdkGetThirdPartyUid;

struct ChannelForm {
    std::vector<const char*> names;
    const char* form;  // {0} is the platform
    std::vector<Getter> values;
};

// clang-format off
const ChannelForm CHANNELS[] = {
    {{"le8"}, "pt={0}&uid={1}&token={2}", {Ios::GetUserId, Ios::GetUserName}},
    {{"mumayi", "wandoujia", "hupu", "xy", "pengyouwan", "tongbulv"}, "pt={0}&uid={1}&token={2}", {UID, NAME}},
    {{"sougou"}, "pt={0}&userId={1}&sessionKey={2}", {UID, NAME}},
    {{"dangle"}, "pt={0}&umid={1}&token={2}", {UID, NAME}},
    {{"xiaomi"}, "pt={0}&uid={1}&session={2}", {UID, NAME}},
    {{"woniu"}, "pt={0}&sessionId={1}&userid={2}", {UID, NAME}},
    {{"jrtt"}, "pt={0}&uId={1}&accessToken={2}", {UID, NAME}},
    {{"kuaifa"}, "pt={0}&openid={1}&token={2}", {UID, NAME}},
    {{"meizu"}, "pt={0}&uid={1}&sessionId={2}", {UID, NAME}},
    {{"haima"}, "pt={0}&uid={1}&validateToken={2}", {UID, NAME}},
    {{"anqu"}, "pt={0}&userid={1}&sid={2}", {UID, NAME}},
    {{"oppo"}, "pt={0}&token={1}&ssoid={2}", {UID, NAME}},
    {{"4399", "91wan"}, "pt={0}&uid={1}&state={2}", {UID, NAME}},
    {{"lehihi", "07073"}, "pt={0}&username={1}&token={2}", {UID, NAME}},
    {{"zhuoyi"}, "pt={0}&uid={1}&access_token={2}", {UID, NAME}},
    {{"guopan"}, "pt={0}&game_uin={1}&token={2}", {UID, NAME}},
    {{"17173"}, "pt={0}&loginTime={1}&userName={2}", {UID, NAME}},
    {{"huashuo"}, "pt={0}&roleid={1}&roletoken={2}", {UID, NAME}},
    {{"chongchong"}, "pt={0}&token={1}&uid={2}", {UID, NAME}},
    {{"tolbrin_yijie", "tolbrin_ios", "tolbrin_appstore"}, "pt={0}&token={1}&subPt={2}", {Ios::GetToken, Ios::GetChannelId}},
    {{"xiongmaowan"}, "pt={0}&code={1}", {UID}},
    {{"youku"}, "pt={0}&sessionid={1}", {UID}},
    {{"anzhi", "liulian", "liulian-gzbns", "uc"}, "pt={0}&sid={1}", {UID}},
    {{"jifeng", "youxin", "paojiao", "youlong", "muzhiwan", "7659"}, "pt={0}&token={1}", {UID}},
    {{"jinli"}, "pt={0}&amigoToken={1}", {UID}},
    {{"vivo", "huawei"}, "pt={0}&access_token={1}", {UID}},
    {{"360"}, "pt={0}&accessToken={1}", {UID}},
    {{"kupai"}, "pt={0}&authcode={1}", {UID}},
    {{"yingyonghui"}, "pt={0}&ticket={1}", {UID}},
    {{"baidu"}, "pt={0}&accesstoken={1}", {UID}},
    {{"lianxiang"}, "pt={0}&lpsust={1}", {UID}},
    {{"kaopu"}, "pt={0}&url={1}", {UID}},
    {{"moge"}, "pt={0}&username={1}&token={2}&sign={3}", {UID, NAME, KEY}},
    {{"htc"}, "pt={0}&userId={1}&account={2}&accountSign={3}", {UID, NAME, KEY}},
    {{"liebao"}, "pt={0}&username={1}&logintime={2}&sign={3}", {UID, NAME, KEY}},
    {{"yijie-qianbao"}, "pt={0}&sdk={1}&uin={2}&sess={3}", {UID, NAME, KEY}},
    {{"yijie", "yijie-istorm", "yijie-mzwjuhe"}, "pt={0}&sdk={1}&uin={2}&sess={3}", {CHANNEL, SDK_UID, TOKEN}},
    {{"4399-login", "meizujuhe", "ttyyb"}, "pt={0}&subPt={1}&uid={2}&token={3}", {CHANNEL, SDK_UID, TOKEN}},
    {{"zhuodong"}, "pt={0}&uid={1}&token={2}&subPt={3}", {UID, TOKEN, CHANNEL}},
    {{"tolbrin", "zudivarivir", "devazadozuroror"}, "pt={0}&token={1}&subPt={2}&thirdPartyUid={3}", {TOKEN, CHANNEL, OTHER_UID}},
    {{"tt", "tt2"}, "pt={0}&gameid={1}&uid={2}&token={3}", {KEY, UID, TOKEN}},
    {{"ttios", "sanliuling", "pptv"}, "", {}},
};
// clang-format on

}  // namespace

std::optional<std::string> ChannelLoginExt(const std::string& platform, const std::string& account,
                                           const std::string& password) {
    if (platform == "youyaoqi") return Format("pt={0}&account={1}&password={2}", platform, account, password);
    for (const ChannelForm& channel : CHANNELS) {
        if (std::ranges::find(channel.names, platform) == channel.names.end()) continue;
        std::string values[3];
        for (size_t i = 0; i < channel.values.size(); ++i) values[i] = channel.values[i]();
        return Format(channel.form, platform, values[0], values[1], values[2]);
    }
    return {};
}
