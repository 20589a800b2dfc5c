/*
 * Runs the support chat and tells the desk who is asking. Start sets up the library and its
 * callbacks; once it reports back, OnReady opens the way for Show, sends the player's data and has
 * the unread answers counted. The library's callbacks touch the game only through
 * Application::Post. Show sends the data afresh before each chat it opens.
 */
#include "platform/support/AIHelpMgr.h"

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "analytics/GameAnalytics.h"
#include "analytics/OvexMgr.h"
#include "core/message/Messager.h"
#include "core/native/NativeUtils.h"
#include "core/sound/SoundManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "core/utils/NetworkUtils.h"
#include "device/Profile.h"
#include "device/services/SupportChat.h"
#include "engine/app/Application.h"
#include "engine/base/Fields.h"
#include "engine/files/JsonFields.h"
#include "engine/resource/SettingsRecord.h"
#include "platform/abtest/AbTestMgr.h"
#include "platform/device/DeviceDefine.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"

using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::DlgShow;

namespace Platform::AIHelp {
namespace {

constexpr const char* EntranceId = "E001";

// Which desk the chat belongs to.
struct SupportSettings {
    std::string AppKey, Domain, AppId;
    FIELDS(AppKey, Domain, AppId)
};

// What support is told of the player.
struct AIHelpCustom {
    int Lt = 0, Day = 0, CoinNum = 0;
    std::string AbGroup, CurVersion, FirstVersion;
    int AndroidVersion = 0, GameCount = 0, MaxLevel = 0;
    std::string DeviceBrand, Country, Uuid;
    FIELDS(Lt, Day, CoinNum, AbGroup, CurVersion, FirstVersion, AndroidVersion, GameCount, MaxLevel, DeviceBrand, Country, Uuid)
};

void MuteAll(bool muted) {
    // A chat can open or close when there is no sound manager, hence the check.
    if (auto* sounds = Sound::SoundManager::Instance()) sounds->SetMute(muted);
}

}  // namespace

void AIHelpMgr::Start(bool isDebug) {
    // Sets the flag and tests its old value in one step, so later calls do nothing. IsInit is true
    // from here on, while isReady_ waits for the library's answer.
    if (std::exchange(isStart_, true)) return;
    auto& chat = ::Device::SupportChat::Instance();
    auto settings = Engine::ReadSettings<SupportSettings>("SupportSettings");
    chat.Start(settings.AppKey, settings.Domain, settings.AppId);
    chat.SetLogging(isDebug);
    // The manager is looked up again inside the posted task instead of being captured, because it
    // may be gone by the time the task runs. Sound is muted for as long as a chat is open.
    chat.SetCallbacks({.initialised =
                           [] {
                               Engine::Application::Post([] {
                                   if (auto* support = Instance()) support->OnReady();
                               });
                           },
                       .sessionOpened = [] { Engine::Application::Post([] { MuteAll(true); }); },
                       .sessionClosed = [] { Engine::Application::Post([] { MuteAll(false); }); }});
}

// Who is not known yet is introduced again as soon as the phone has made his id.
void AIHelpMgr::OnReady() {
    // An empty id is sent too, so that support has the other data meanwhile. The later call goes
    // to UpdateUserInfo alone, which is static and needs no manager; the unread answers are not
    // counted a second time.
    isReady_ = true;
    auto& ids = *Ovex::OvexMgr::Instance();
    std::string id = ids.GetOvex();
    SetUserInfo(id);
    if (id.empty()) ids.GetOvexAsync(UpdateUserInfo);
}

void AIHelpMgr::SetUserInfo(const std::string& id) {
    UpdateUserInfo(id);
    ::Device::SupportChat::Instance().CountUnread([](int unread) {
        // The number is stored for pages that open later and dispatched for one that is open
        // already. The message goes out even if the manager is gone.
        Engine::Application::Post([unread] {
            if (auto* support = Instance()) support->unread_ = unread;
            Message::Messager::Dispatch(Message::MessageCmd::OnUnreadMessage, unread);
        });
    });
}

void AIHelpMgr::UpdateUserInfo(const std::string& id) {
    using Varnholt::Orvik::Analytics::Runtime::GameAnalytics;
    const ::Device::Profile& phone = ::Device::Profile::Current();
    const auto& common = Store::StoreRoot::Inst->Common;
    // Some names differ from their source: MaxLevel is the id of the next level, DeviceBrand the
    // phone's model. Uuid is the id passed in and may be empty, while the user is registered under
    // the id from GameAnalytics.
    AIHelpCustom player{.Lt = common.LiveDays,
                        .Day = common.PlayDays,
                        .CoinNum = Data::Currency::CurrencyDataManager::Instance()->CoinNum(),
                        .AbGroup = AbTest::AbTestMgr::Instance()->StainedTag,
                        .CurVersion = phone.applicationVersion,
                        .FirstVersion = common.InstallVersion,
                        .AndroidVersion = Device::DeviceDefine::GetSDKVersion(),
                        .GameCount = Data::Analyze::AnalyzeDataManager::Instance()->TotalCount(),
                        .MaxLevel = Data::Level::LevelDataManager::Instance()->NextLevelId(),
                        .DeviceBrand = phone.model,
                        .Country = NativeUtil::NativeUtils::GetDeviceCountry(),
                        .Uuid = id};
    ::Device::SupportChat::Instance().UpdateUser(GameAnalytics::GetUUID(), Engine::WriteJson(player));
}

void AIHelpMgr::HasMissingReplay(const std::function<void(int)>& callback) const {
    if (callback) callback(isReady_ ? unread_ : 0);
}

void AIHelpMgr::Show(const std::function<void()>& networkUnavailable, const std::function<void()>& initFail) {
    // Noted before the checks, so an attempt that fails counts as well.
    Data::EnvDataManager::Instance()->UpdateLastOpenAIHelpTime();
    // The network is checked first: if it is missing and the library is not ready either, only
    // networkUnavailable is called. Both callbacks may be empty.
    if (!Utils::NetworkUtils::IsNetworkAvailable()) {
        if (networkUnavailable) networkUnavailable();
        return;
    }
    if (!isReady_) {
        if (initFail) initFail();
        return;
    }
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameHelpcenterDlg, DlgShow::SourceEnum::SourceSettingDlg,
                            DlgShow::TimingEnum::TimingClick);
    // Coins, days and level may have changed since OnReady, so the desk gets them as they are at
    // this moment.
    UpdateUserInfo(Ovex::OvexMgr::Instance()->GetOvex());
    ::Device::SupportChat::Instance().Show(EntranceId);
}

}  // namespace Platform::AIHelp
