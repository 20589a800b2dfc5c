#include "platform/cloud/CloudStoreManager.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "analytics/AnalyzeMgr.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "engine/base/Version.h"
#include "engine/time/Clock.h"
#include "guide/GuideManager.h"
#include "platform/abtest/AbTestMgr.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/AuthManager.h"
#include "platform/ad/AdMgr.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "play/model/PlayDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "start/GameManager.h"
#include "ui/framework/UIManager.h"

using Data::CloudStore::AuthUserType;
using Data::CloudStore::CloudStoreDataManager;
using Data::CloudStore::ManuallySignInType;
using Message::MessageCmd;
using Message::Messager;
using Platform::Auth::AuthManager;
using Platform::Auth::Data::AbstractAuthDataManager;
using Store::StoreRoot;
using UI::UIManager;
using UI::UIType;
using namespace Platform::Analyze;

namespace Logic::CloudStore {
namespace {

const AbstractAuthDataManager& Accounts() { return *AbstractAuthDataManager::Instance(); }

bool IsBound(Platform::Auth::Data::ELoginType type) {
    using enum Platform::Auth::Data::ELoginType;
    return (type == Facebook && Accounts().AlreadyLoginFacebook()) || (type == Apple && Accounts().AlreadyLoginApple());
}

ManuallySignInType ByHand(Platform::Auth::Data::ELoginType type) {
    return type == Platform::Auth::Data::ELoginType::Apple ? ManuallySignInType::Apple : ManuallySignInType::Facebook;
}

Engine::Version GameVersionOf(const Data::CloudStore::AbstractData& summary) {
    const std::string text = summary.GameVersion.value_or("");
    if (text.empty()) return {0, 0, 0};
    auto version = Engine::Version::Parse(text);
    if (!version) throw std::runtime_error("a save of the unknown version " + text);
    return *version;
}

void ShowAdRights() {
    bool isFree = Data::Currency::CurrencyDataManager::Instance()->CheckRemoveAdRights();
    Messager::Dispatch(MessageCmd::GetRemoveAdRights, !isFree);
    auto& ads = *Platform::Ad::AdMgr::Instance();
    isFree ? ads.HideBanner() : ads.ShowBanner();
}

}  // namespace

// --- Two copies

CloudStoreManager::AbstractData CloudStoreManager::GenerateLocalAbstract() {
    const StoreRoot& save = *StoreRoot::Inst;
    return {.Version = save.Common.BigVersion,
            .GameVersion = save.Common.GameVersion,
            .DataVersionCode = save.Common.DataVersionCode,
            .TotalTime = Engine::Clock::Now().SecondsSince1970(),
            .Process = save.Analyze.TotalCount};
}

CloudStoreManager::StoreData CloudStoreManager::GenerateLocalStore() {
    return {.store_abstract = GenerateLocalAbstract(), .store_content = Store::StoreSerializer::Encode(*StoreRoot::Inst)};
}

CloudStoreManager::UploadStoreType CloudStoreManager::DoCheckUpload(const AbstractData& cloud, const AbstractData& local) {
    using enum UploadStoreType;
    if (GameVersionOf(local) < GameVersionOf(cloud)) return NeedUpdateGame;
    if (local.Process < cloud.Process || local.DataVersionCode < cloud.DataVersionCode) return NeedChoose;
    bool isSame = local.Process == cloud.Process && local.DataVersionCode == cloud.DataVersionCode;
    return isSame ? NoNeedUpload : UploadStore;
}

void CloudStoreManager::PostCurrentData(bool force) {
    Store::StoreManager::Instance()->SaveLater();
    auto& cloud = *CloudStoreDataManager::Instance();
    const std::string account = Accounts().GetAuthorizationId();
    if (account.empty() || cloud.NeedChoose() || newerCopies_.contains(account)) return;
    if (!force) return cloud.TrySyncStoreData(AuthUserType::Current, true);
    PostNewStore(account, true);
    cloud.CurStoreId = account;
}

void CloudStoreManager::PostPurchase(const Store::PaidProduct& purchase) {
    CloudStoreDataManager::Instance()->AddPurchase(purchase);
    PostCurrentData(false);
}

void CloudStoreManager::PostNewStore(const std::string& authorization, bool force) {
    constexpr int StoreProcessProtect = 2;
    StoreRoot& save = *StoreRoot::Inst;
    if (!force && save.Analyze.TotalCount <= StoreProcessProtect) return;
    ++save.Common.DataVersionCode;
    save.Common.AbTestPlayerId = Platform::AbTest::AbTestMgr::GetGroupId();
    GameManager::StampVersions();
    Store::StoreManager::Instance()->SaveLater();  // a save that does not know its upload would take it for another phone's
    auto& cloud = *CloudStoreDataManager::Instance();
    auto note = [authorization, code = save.Common.DataVersionCode, purchases = cloud.Purchases()](bool isStored) {
        if (!isStored) return;
        CloudStoreDataManager::Instance()->UpdateCodeLeftWith(authorization, code);
        // What only the account before has got, the present one still lacks.
        if (authorization != Accounts().GetAuthorizationId()) return;
        CloudStoreDataManager::Instance()->ForgetPurchases(purchases);
    };
    cloud.PostStore(GenerateLocalStore(), authorization, note);
}

CloudStoreManager::UploadStoreType CloudStoreManager::Decide(const StoreData& copy, const std::string& authorizationId) {
    using enum UploadStoreType;
    const AbstractData& summary = copy.store_abstract.value();
    UploadStoreType decision = DoCheckUpload(summary, GenerateLocalAbstract());
    if (decision == NeedChoose && copy.IsEmpty()) return NoNeedUpload;
    // On another phone the progress was deleted, or given up for another one: it comes back only if the player wants it.
    bool wasSetBack = summary.DataVersionCode < CloudStoreDataManager::Instance()->CodeLeftWith(authorizationId);
    return decision == UploadStore && wasSetBack ? NeedChoose : decision;
}

void CloudStoreManager::DoDownloadStoreSuccess(const StoreData& copy, const std::string& authorizationId, AuthUserType type) {
    using enum UploadStoreType;
    const AbstractData& summary = copy.store_abstract.value();
    const std::string current = Accounts().GetAuthorizationId();
    auto& cloud = *CloudStoreDataManager::Instance();
    UploadStoreType decision = Decide(copy, authorizationId);
    if (decision == NeedUpdateGame) newerCopies_.insert(authorizationId);
    else newerCopies_.erase(authorizationId);

    // An account that is no longer the player's only takes what it lacks.
    if (cloud.HasAccountChanged() && decision != UploadStore && authorizationId != current) return;
    if (type == AuthUserType::Last && decision == NeedChoose) return;

    // Who signs out and in again without a game between finds his own save.
    bool isThisSave =
        summary.DataVersionCode == cloud.CodeLeftWith(authorizationId) && summary.Process == StoreRoot::Inst->Analyze.TotalCount;
    bool isAnothersSave = !cloud.CurStoreId.empty() && type != AuthUserType::Last && cloud.CurStoreId != authorizationId &&
                          !summary.GameVersion.value_or("").empty() && !isThisSave;
    if (isAnothersSave && decision == NeedUpdateGame) return;
    if (isAnothersSave || decision == NeedChoose) AskToChoose(copy);
    else if (decision == NeedUpdateGame) Guide::GuideManager::Instance()->CheckVersionUpdate();
    else if (decision == UploadStore || !cloud.Purchases().empty()) PostNewStore(authorizationId, false);
    else cloud.UpdateCodeLeftWith(authorizationId, summary.DataVersionCode);
    if (type == AuthUserType::Last) return;  // the present account's copy may still be unseen
    cloud.CurStoreId = authorizationId;
}

// --- The choice

// In a level it waits until the player comes home: the map asks then.
void CloudStoreManager::AskToChoose(const StoreData& copy) {
    CloudStoreDataManager::Instance()->SetNeedChoose(copy);
    const auto* pages = UIManager::Instance();
    bool isAtHome =
        pages && pages->CheckPageIsOpening(UIType::GameNavigationBar) && Data::Play::PlayDataManager::Instance()->IsGameEnd;
    if (isAtHome) OpenProgressData([](bool newData) { Instance()->DealStoreData(newData); });
}

bool CloudStoreManager::OpenProgressData(std::function<void(bool newData)> action) {
    if (UIManager::Instance()->CheckPageIsOpening(UIType::CloudStoreProgressData)) return false;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameProgressDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    return UIManager::Instance()->OpenPage(UIType::CloudStoreProgressData, {std::move(action)});
}

void CloudStoreManager::DealStoreData(bool newData) {
    UIManager::Instance()->ClosePage(UIType::CloudStoreProgressData, true);
    auto copy = CloudStoreDataManager::Instance()->ResetNeedChoose();
    if (!copy) return;  // the second tap
    if (newData) {
        auto& cloud = *CloudStoreDataManager::Instance();
        std::ranges::copy(cloud.Purchases(), std::back_inserter(StoreRoot::Inst->Shop.PaidProducts));  // handed out anew
        Store::StoreManager::Instance()->Replace(std::move(copy));
        cloud.ForgetUploads();
        GameManager::StampVersions();
    }
    PostCurrentData(true);
    ShowAdRights();
    if (newData) GameManager::Instance()->ReloadSetUp();
}

// --- The player's accounts

void CloudStoreManager::OnClickAccount(ELoginType type) { IsBound(type) ? ManuallySignOut(type) : ManuallySignUp(type); }

void CloudStoreManager::ManuallySignUp(ELoginType type) {
    if (!IsBound(type)) {
        return type == ELoginType::Apple ? AuthManager::Instance()->LoginApple() : AuthManager::Instance()->LoginFacebook();
    }
    CloudStoreDataManager::Instance()->UpdateManuallySignInType(ByHand(type));
    CloudStoreDataManager::Instance()->TrySyncStoreData(AuthUserType::Current);
}

void CloudStoreManager::ManuallySignOut(ELoginType type) {
    if (IsBound(type)) {
        return type == ELoginType::Apple ? AuthManager::Instance()->SignOutApple() : AuthManager::Instance()->SignOutFacebook();
    }
    auto& cloud = *CloudStoreDataManager::Instance();
    if (cloud.ManuallySignIn() == ByHand(type)) cloud.UpdateManuallySignInType(ManuallySignInType::None);
    cloud.TrySyncStoreData(AuthUserType::Current);
}

void CloudStoreManager::DeleteAccountData() {
    // Without one there is nothing to empty; this says so.
    if (!IsBound(ELoginType::Facebook) && !IsBound(ELoginType::Apple)) return AuthManager::Instance()->DeleteAccount();
    const std::string account = Accounts().GetAuthorizationId();
    CloudStoreDataManager::Instance()->DeleteAccountData(account, [account](bool isDeleted) {
        if (isDeleted) AuthManager::Instance()->DeleteAccount();
        else Messager::Dispatch(MessageCmd::OnAuthDeleteAccountFail, account);
    });
}

void CloudStoreManager::DoDeleteAccountSuccess(ELoginType type) {
    constexpr int BelowAnyCopy = -2;  // so that the emptied copy is never taken for one that lags behind
    bool isApple = type == ELoginType::Apple;
    AnalyzeMgr::SendLoginState(LoginReview::LoginStateEnum::LoginState3,
                               isApple ? LoginReview::PlatformEnum::PlatformApple : LoginReview::PlatformEnum::PlatformFacebook);
    auto& cloud = *CloudStoreDataManager::Instance();
    cloud.UpdateManuallySignInType(ManuallySignInType::None);
    cloud.UpdateLoginState(Accounts().AlreadyLoginFacebook(), Accounts().AlreadyLoginApple());

    Store::StoreManager::Instance()->Reload();
    cloud.ForgetUploads();
    GameManager::StampVersions();
    StoreRoot::Inst->Common.DataVersionCode = BelowAnyCopy;
    Store::StoreManager::Instance()->SaveLater();  // what was deleted does not come back with the next start
    isApple ? AuthManager::Instance()->SignOutApple() : AuthManager::Instance()->SignOutFacebook();
    GameManager::Instance()->ReloadSetUp();
}

}  // namespace Logic::CloudStore
