/*
 * Decides what happens when the save on this device meets an account's copy, and carries it out.
 * PostCurrentData only asks for the copy; DoDownloadStoreSuccess then recognises it, looks up the
 * rule and uploads, asks the player or does nothing. An answer from the player goes through
 * Settle, which may replace the save and then starts the same round again. Deleting an account
 * first empties its copy and holds off downloads meanwhile. The notes that all this rests on lie
 * in CloudStoreDataManager and must change in step with the save.
 */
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
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/ShopData.h"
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
using Data::CloudStore::FoundCopy;
using Data::CloudStore::ManuallySignInType;
using Data::CloudStore::WhoseAccount;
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
    // A summary without a version counts as 0.0.0, so it can't call for an update of the game.
    // Text that doesn't parse throws, and the download then ends as a failure instead of being
    // judged.
    if (text.empty()) return {0, 0, 0};
    auto version = Engine::Version::Parse(text);
    if (!version) throw std::runtime_error("a save of the unknown version " + text);
    return *version;
}

// Another save has taken the place of the player's. It is on the disk before anything is noted of it: the next start
// must not take the old one for his choice.
void KeepNewSave() {
    auto& cloud = *CloudStoreDataManager::Instance();
    GameManager::StampVersions();
    Store::StoreManager::Instance()->Save();
    cloud.ForgetCopies();
    // A copy is passed because ForgetPurchases erases from the very list that Purchases refers to;
    // comparing it with itself would read entries while they are moved.
    cloud.ForgetPurchases(std::vector(cloud.Purchases()));
}

bool IsOfThisSave(const Data::CloudStore::StoreData& copy) {
    // The time of installation tells saves apart. Emptiness is tested first, as there would be no
    // text to decode.
    return !copy.IsEmpty() &&
           Store::StoreSerializer::Decode(copy.store_content)->Common.InstallTime == StoreRoot::Inst->Common.InstallTime;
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
    // The version comes first: a copy from a newer game isn't to be weighed by its counters. Then,
    // with 12 games and upload 5 here, a copy at 12 and 5 is the same, 10 and 4 is older, and 10
    // and 6 needs a choice, since each side is ahead in something.
    if (GameVersionOf(local) < GameVersionOf(cloud)) return NeedUpdateGame;
    if (local.Process < cloud.Process || local.DataVersionCode < cloud.DataVersionCode) return NeedChoose;
    bool isSame = local.Process == cloud.Process && local.DataVersionCode == cloud.DataVersionCode;
    return isSame ? NoNeedUpload : UploadStore;
}

void CloudStoreManager::PostCurrentData() {
    Store::StoreManager::Instance()->SaveLater();
    auto& cloud = *CloudStoreDataManager::Instance();
    // Nothing is uploaded here: that is decided when the copy arrives. While a question is open no
    // copy is asked for, so the answer can't be overtaken.
    if (!cloud.NeedChoose()) cloud.TrySyncStoreData(AuthUserType::Current);
}

void CloudStoreManager::PostPurchase(const Store::PaidProduct& purchase) {
    // The purchase is on file before the request starts. A pending purchase also makes
    // DoDownloadStoreSuccess upload when the copies are otherwise the same.
    CloudStoreDataManager::Instance()->AddPurchase(purchase);
    PostCurrentData();
}

void CloudStoreManager::PostNewStore(const std::string& authorization) {
    StoreRoot& save = *StoreRoot::Inst;
    // Counted up before the copy is made, so both carry the new number: a save at 7 goes out as 8.
    // It isn't taken back when the upload fails.
    ++save.Common.DataVersionCode;
    save.Common.AbTestPlayerId = Platform::AbTest::AbTestMgr::GetGroupId();
    GameManager::StampVersions();
    Store::StoreManager::Instance()->SaveLater();  // a save that does not know its upload would take it for another phone's
    auto& cloud = *CloudStoreDataManager::Instance();
    StoreData copy = GenerateLocalStore();
    // This must come before PostStore, which can answer at once; ConfirmKnown finds only what was
    // added.
    cloud.AddKnown(authorization, *copy.store_abstract);
    // The purchases are taken as they are now. One made before the answer isn't in this copy and
    // must not be forgotten with the others.
    auto note = [authorization, summary = *copy.store_abstract, purchases = cloud.Purchases()](bool isStored) {
        if (!isStored) return;
        auto& cloud = *CloudStoreDataManager::Instance();
        cloud.ConfirmKnown(authorization, summary);
        // What only the account before has got, the present one still lacks.
        if (authorization != Accounts().GetAuthorizationId()) return;
        cloud.SetCurStoreId(authorization);
        cloud.ForgetPurchases(purchases);
    };
    cloud.PostStore(copy, authorization, note);
}

FoundCopy CloudStoreManager::Recognise(const StoreData& copy, const std::string& authorizationId) {
    using enum UploadStoreType;
    auto& cloud = *CloudStoreDataManager::Instance();
    const AbstractData &summary = copy.store_abstract.value(), local = GenerateLocalAbstract();
    if (DoCheckUpload(summary, local) == NeedUpdateGame) return FoundCopy::Newer;
    // An empty account that once had a copy was emptied elsewhere, so it isn't simply filled
    // again. One that never had any is free.
    if (copy.IsEmpty()) return cloud.HadCopy(authorizationId) ? FoundCopy::Other : FoundCopy::None;
    cloud.ConfirmKnown(authorizationId, summary);  // the game may not have heard of it
    const auto* known = cloud.FindKnown(authorizationId, summary);
    if (!known) return FoundCopy::Other;
    if (known->IsGivenUp) return FoundCopy::GivenUp;
    // The copy was made by this save but has more games, say 15 against 12, so the save has fallen
    // back and must not overwrite it.
    if (summary.Process > local.Process) return FoundCopy::Other;  // the save was lost since
    // Only the games are compared here. A differing upload number is left to the caller, which
    // then uploads again.
    return summary.Process == local.Process ? FoundCopy::Same : FoundCopy::Behind;
}

void CloudStoreManager::DoDownloadStoreSuccess(const StoreData& copy, const std::string& authorizationId, AuthUserType type) {
    using enum UploadStoreType;
    constexpr int HardlyBegun = 2;  // games
    if (isDeleting_) return;        // an upload would bring back what is being emptied
    auto& cloud = *CloudStoreDataManager::Instance();
    const std::string& matched = cloud.CurStoreId();
    // The player may have changed accounts between request and answer. A copy asked for as the
    // current one then counts as that of an account before.
    bool isPresent = type != AuthUserType::Last && authorizationId == Accounts().GetAuthorizationId();
    // The game had ended before it heard of that.
    bool isDeleted = copy.IsEmpty() && cloud.IsBeingEmptied(authorizationId);
    // Takes up the deletion again where it stopped: the copy is already empty, so only the account
    // itself remains.
    if (isDeleted && isPresent && Accounts().IsAnyBound()) return AuthManager::Instance()->DeleteAccount();
    // A save that was never matched takes the first account it meets for its own.
    bool isMatched = matched.empty() || matched == Accounts().AccountOf(authorizationId);
    WhoseAccount whose = !isPresent ? WhoseAccount::Before : isMatched ? WhoseAccount::Own : WhoseAccount::Anothers;
    // The account is unknown here, yet its copy comes from this very save. It has to be noted
    // before Recognise runs, which would otherwise call it Other and make the player choose
    // between two states of one save.
    bool areNotesLost = whose == WhoseAccount::Own && !cloud.HasMet(authorizationId) && IsOfThisSave(copy);
    if (areNotesLost) cloud.AddKnown(authorizationId, copy.store_abstract.value());
    FoundCopy found = Recognise(copy, authorizationId);
    switch (Decide(found, whose)) {
        case NeedUpdateGame: return Guide::GuideManager::Instance()->CheckVersionUpdate();
        case NeedChoose: return AskToChoose(copy, authorizationId);
        case UploadStore:
            // An account without a copy gets one only from the third game on. A copy that this
            // save knows is replaced whatever the count.
            if (found != FoundCopy::None || StoreRoot::Inst->Analyze.TotalCount > HardlyBegun) PostNewStore(authorizationId);
            return;
        case NoNeedUpload: break;
    }
    // NoNeedUpload also stands for copies of an earlier account that are left alone. Only a copy
    // like the save, on the present account, counts as a match.
    if (found != FoundCopy::Same || !isPresent) return;
    cloud.SetCurStoreId(authorizationId);
    // What was bought between two games may have gone to another account, or to none.
    bool isLatest = copy.store_abstract->DataVersionCode == StoreRoot::Inst->Common.DataVersionCode;
    if (!isLatest || !cloud.Purchases().empty()) PostNewStore(authorizationId);
}

// --- The choice

// In a level it waits until the player comes home: the map asks then. Who is about to delete the account isn't asked.
// An open question stays as it is: after the answer the account is looked at again.
void CloudStoreManager::AskToChoose(const StoreData& copy, const std::string& authorizationId) {
    const auto* pages = UIManager::Instance();
    if (pages && pages->CheckPageIsOpening(UIType::CloudStoreProgressData)) return;
    // Stored even when no page can open now, so that NeedChoose keeps the question alive until the
    // player is home.
    CloudStoreDataManager::Instance()->SetNeedChoose(copy, authorizationId);
    bool isAtHome = pages && pages->CheckPageIsOpening(UIType::GameNavigationBar) &&
                    !pages->CheckPageIsOpening(UIType::DeleteAccount) && Data::Play::PlayDataManager::Instance()->IsGameEnd;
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
    // Settle takes the choice out, so a repeated answer ends here and neither replaces the save
    // nor reloads the game again.
    if (!Settle(newData)) return;  // the second tap
    Platform::Ad::AdMgr::Instance()->ShowRights();
    if (newData) GameManager::Instance()->ReloadSetUp();
}

bool CloudStoreManager::Settle(bool newData) {
    auto& cloud = *CloudStoreDataManager::Instance();
    auto choice = cloud.ResetNeedChoose();
    if (!choice) return false;
    if (newData) {
        // This has to happen before KeepNewSave, which clears the list of pending purchases.
        std::ranges::copy(cloud.Purchases(), std::back_inserter(StoreRoot::Inst->Shop.PaidProducts));  // handed out anew
        Store::StoreManager::Instance()->Replace(std::move(choice->copy));
        KeepNewSave();
    }
    // It comes after KeepNewSave, whose ForgetCopies would wipe the entry made here. The mark is
    // set when the player kept his own save.
    cloud.SetChosen(choice->account, choice->summary, !newData);
    // The choice is already taken out, so this request goes through. If the account's copy was
    // given up, it is now recognised as such and overwritten.
    PostCurrentData();
    return true;
}

// --- The player's accounts

void CloudStoreManager::OnClickAccount(ELoginType type) { IsBound(type) ? ManuallySignOut(type) : ManuallySignUp(type); }

void CloudStoreManager::ManuallySignUp(ELoginType type) {
    // While the network isn't bound this only starts the login. A call once it is bound records
    // the sign-in by hand and fetches the account's copy.
    if (!IsBound(type)) {
        return type == ELoginType::Apple ? AuthManager::Instance()->LoginApple() : AuthManager::Instance()->LoginFacebook();
    }
    CloudStoreDataManager::Instance()->UpdateManuallySignInType(ByHand(type));
    CloudStoreDataManager::Instance()->TrySyncStoreData(AuthUserType::Current);
}

void CloudStoreManager::ManuallySignOut(ELoginType type) {
    // The mirror of signing up: a bound network is only told to sign out, and the rest is for a
    // call made when it no longer is.
    if (IsBound(type)) {
        return type == ELoginType::Apple ? AuthManager::Instance()->SignOutApple() : AuthManager::Instance()->SignOutFacebook();
    }
    auto& cloud = *CloudStoreDataManager::Instance();
    // Signing out of one network leaves a sign-in by hand to the other on record.
    if (cloud.ManuallySignIn() == ByHand(type)) cloud.UpdateManuallySignInType(ManuallySignInType::None);
    cloud.TrySyncStoreData(AuthUserType::Current);
}

void CloudStoreManager::DeleteAccountData() {
    // Without one there is nothing to empty; this says so.
    if (!Accounts().IsAnyBound()) return AuthManager::Instance()->DeleteAccount();
    const std::string account = Accounts().GetAuthorizationId();
    // Set before the request, because its callback may run before the call returns and has to find
    // the flag to clear it.
    isDeleting_ = true;
    CloudStoreDataManager::Instance()->DeleteAccountData(account, [this, account](bool isDeleted) {
        isDeleting_ = false;
        if (isDeleted) AuthManager::Instance()->DeleteAccount();
        else Messager::Dispatch(MessageCmd::OnAuthDeleteAccountFail, account);
    });
}

void CloudStoreManager::DoDeleteAccountSuccess(const std::string& authorization, ELoginType type) {
    bool isApple = type == ELoginType::Apple;
    AnalyzeMgr::SendLoginState(LoginReview::LoginStateEnum::LoginState3,
                               isApple ? LoginReview::PlatformEnum::PlatformApple : LoginReview::PlatformEnum::PlatformFacebook);
    auto& cloud = *CloudStoreDataManager::Instance();
    // The type is reset first. Otherwise UpdateLoginState could return early for the network
    // signed in by hand and leave the deleted one marked as in use.
    cloud.UpdateManuallySignInType(ManuallySignInType::None);
    cloud.UpdateLoginState(isApple && Accounts().AlreadyLoginFacebook(), !isApple && Accounts().AlreadyLoginApple());

    Store::StoreManager::Instance()->Reload();
    // The new save is written before the account is forgotten, so an end of the game in between
    // can't pair the old save with cleared notes.
    KeepNewSave();
    // An open question would offer the copy of an account that is gone.
    cloud.ResetNeedChoose();
    cloud.ForgetAccount(authorization);
    isApple ? AuthManager::Instance()->SignOutApple() : AuthManager::Instance()->SignOutFacebook();
    GameManager::Instance()->ReloadSetUp();
}

}  // namespace Logic::CloudStore
