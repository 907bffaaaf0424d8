// The progress bar for gathering and digging. The main screen has one instance.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitProgress;
class KitTweenAlpha;

class XwShowTitleBarController : public Component {
public:
    static inline Ref<XwShowTitleBarController> Instance;
    // Without a title, the texts are those for gathering. No-op while the bar is in use.
    void Show(const Ref<Object>& target, Callback<> finish, const std::string& title = {},
              const std::string& finishText = {}, bool isTargetPlayer = true);

protected:
    void Created() override;
    void Update() override;

private:
    Ref<KitProgress> m_progressSlider;
    Ref<KitLabel> m_titleLabel;
    Ref<KitTweenAlpha> m_tweenPlay;
    Callback<> m_finishCallBack;
    std::string m_finishTitleText;
    bool m_startProgress = false;

    XW_TEMPLATE(XwShowTitleBarController, Component, m_progressSlider, m_titleLabel, m_tweenPlay)
};
