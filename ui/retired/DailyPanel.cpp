/*
 * Draws one day of the sign-in and deals it onto the page. Init sets the starting look and starts
 * Enter, which waits its turn, plays the entry clip and, for today's panel, turns it over to its
 * chest. UpdateItem sets the whole look from a state, so it can run again halfway through the
 * turn.
 */
#include "ui/retired/DailyPanel.h"

#include "core/config/DailyTables.h"
#include "core/resource/ResManager.h"
#include "progress/reward/CommonReward.h"
#include "progress/sign/SignDataManager.h"

namespace UI::Other {

using Engine::Seconds;
using enum DailySign::SignState;

namespace {

constexpr const char* EnterAnim = "DailyPanelEnter";
constexpr const char* ReverseAnim = "DailyPanelReverse";
constexpr Engine::Color White{1, 1, 1, 1}, OpenColor{0.77f, 0.35f, 0.1f, 1}, AddColor{0.435f, 0.5f, 0.97f, 1};

}  // namespace

void DailyPanel::Init(int day, SignState state) {
    day_ = day;
    state_ = state;
    star_->GetNode().SetActive(true);
    for (auto& light : {light_, light2_}) light->SetActive(false);
    GetNode().SetActive(true);
    // A scale of 0 keeps the panel out of sight while Enter waits for its turn.
    GetNode().SetLocalScale(0);
    // Today's panel starts with the face of a day to come; Enter brings its real one.
    UpdateItem(state == Opening ? UnOpen : state);
    StartRoutine(Enter());
}

Engine::Routine DailyPanel::Enter() {
    constexpr float PerDay = 0.04f, Turned = 0.6f;  // seconds; part of the clip
    auto& clips = *GetNode().Get<Engine::ClipPlayer>();
    // Day 1 waits 0.04 seconds and day 7 0.28, which deals the panels in order.
    co_await Seconds(PerDay * static_cast<float>(day_));
    clips.Play(EnterAnim);
    if (state_ != Opening) co_return;
    co_await Seconds(clips.Length(EnterAnim));
    clips.Play(ReverseAnim);
    // The face changes at 60 % of the turning clip, so after 0.3 seconds of a clip of 0.5.
    co_await Seconds(clips.Length(ReverseAnim) * Turned);
    UpdateItem(Opening);
}

void DailyPanel::UpdateItem(SignState state) {
    const auto& sign = *Data::Sign::SignDataManager::Instance();
    const auto* row = Config::ConfSign::Get(day_);
    // The sign-in records count from 0, the config rows from 1.
    int index = day_ - 1;
    bool isSigned = state == Finish, isToday = state == Opening, isFull = sign.IsCoinReachMax(index);
    const std::pair<Engine::Component*, bool> parts[] = {
        {finish_.Get(), isSigned},
        {coin_.Get(), isSigned},
        {itemName_.Get(), isSigned},
        {addNum_.Get(), isSigned},
        {tick_.Get(), isSigned && !isFull},
        {opening_.Get(), isToday},
        {chest_.Get(), isToday},
        {unOpen_.Get(), state == UnOpen},
        {unknown_.Get(), state == UnOpen},
        {dayName_.Get(), !isSigned},
    };
    for (auto [part, isShown] : parts) part->GetNode().SetActive(isShown);
    max_->SetActive(isSigned && isFull);
    if (isToday && row) Resource::ResManager::LoadCommonUISprite(chest_.Get(), row->ChestIcon);
    itemName_->Lang("79");
    maxText_->Lang(CommonReward::CommonRewardDefine::MaxText);
    dayName_->Lang("80", day_);
    addNum_->SetText("+" + std::to_string(sign.GetCoinRecord(index)));
    for (auto& name : {itemName_, dayName_}) name->SetColor(isToday ? OpenColor : White);
    addNum_->SetColor(isToday ? OpenColor : AddColor);
}

void DailyPanel::Close() {
    // Comes first, or a waiting Enter could start a clip again after the poses are set back.
    StopRoutines();
    auto& clips = *GetNode().Get<Engine::ClipPlayer>();
    for (const char* clip : {ReverseAnim, EnterAnim}) clips.Pose(0, clip);
    clips.Stop();
}

}  // namespace UI::Other
