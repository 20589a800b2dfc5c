#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/message/MessageCmd.h"
#include "core/message/Messager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Selectable.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/GlyfenVertexAnim.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/label/LangTextPro.h"
#include "ui/framework/widget/ButtonExtension.h"

namespace UI {

// Base of the pages that explain an event in a few sentences. The sentences appear one
// after another, and only then the button leads back to the page of the event, which is
// told so by SetInfoCanClick. `Ui` is the class of a template made from Common/Rules.
//
//   class JigsawPuzzleInfoPage : public RulesPage<JigsawInfoUI> {
//   public:
//       JigsawPuzzleInfoPage() : RulesPage({"520", "521", "522"}) {}
//   };
template <class Ui>
class RulesPage : public GamePage {
public:
    explicit RulesPage(std::vector<std::string> sentences) : sentences_(std::move(sentences)) {}

protected:
    void Init() override {
        ui_ = Get<Ui>();
        Extension::ButtonExtension::AddListener(
            ui_->ButtonBtn, [this] { Leave(); }, Sound::SoundIndex::CommonClick, Logic::VibrateLevel::None);
    }

    void Prepare(const PageArgs& args) override {
        GamePage::Prepare(args);
        Popup = PopupType::OldScale;
        std::vector<Extension::LangText*> texts = Sentences();
        for (std::size_t i = 0; i < texts.size() && i < sentences_.size(); ++i) {
            texts[i]->Lang(sentences_[i]);
            Come(*texts[i]->GetNode().Parent(), static_cast<float>(i));
        }
        ui_->BtnTextText->Lang("496");
        for (auto* heading : {ui_->RewardTextBgLangTextPro, ui_->RewardTextFgLangTextPro}) heading->Lang("495");
        for (auto* letters : {ui_->RewardTextBgTmpAnim, ui_->RewardTextFgTmpAnim}) letters->PlayAnimation();

        ui_->ButtonBtn->SetInteractable(false);
        ui_->ContentAnim->Play();
        Engine::Timer(ui_->ContentAnim->Length(), [this] { ui_->ButtonBtn->SetInteractable(true); }).SetOwner(GetNode());
    }

    Ui* ui_ = nullptr;

private:
    std::vector<Extension::LangText*> Sentences() const {
        std::vector<Extension::LangText*> texts{ui_->IconText1Text, ui_->IconText2Text, ui_->IconText3Text};
        if constexpr (requires { ui_->IconText4Text; }) texts.push_back(ui_->IconText4Text);
        return texts;
    }

    // The whole rule, with its picture.
    static void Come(Engine::Node& rule, float place) {
        constexpr float First = 0.25f, Step = 0.2f, Time = 0.3f;  // seconds
        Engine::KillTweens(rule);
        rule.SetLocalScale(0);
        Engine::ScaleTo(rule, 1, Time).SetDelay(First + Step * place).SetEase(Engine::Ease::OutBack);
    }

    void Leave() {
        UIManager::Instance()->ClosePage(UIType);
        Message::Messager::Dispatch(Message::MessageCmd::SetInfoCanClick, false);
    }

    std::vector<std::string> sentences_;
};

}  // namespace UI
