#include "platform/cloud/CloudStoreDataManager.h"

#include <algorithm>
#include <limits>
#include <type_traits>

#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "core/utils/NetworkUtils.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/AuthManager.h"
#include "platform/account/HttpClient.h"
#include "platform/cloud/CloudStoreManager.h"

using Engine::Preferences;
using Message::MessageCmd;
using Message::Messager;
using Platform::Auth::AuthManager;
using Platform::Auth::Data::AbstractAuthDataManager;
using Platform::Auth::Data::EHttpState;
using Platform::Auth::Https::HttpClient;

namespace Data::CloudStore {
namespace {

constexpr const char *FacebookKey = "IsLoginInFacebook", *AppleKey = "IsLoginInApple", *ManuallyKey = "ManuallySignInType";
constexpr const char *PurchasesKey = "PurchasesSinceUpload", *CodesKey = "UploadedCodes";

// What can't be written holds until the game ends.
template <class Value>
void Keep(const char* key, void (*write)(std::string_view key, Value value), std::type_identity_t<Value> value) {
    try {
        write(key, value);
    } catch (const Engine::FileError& error) {
        Engine::LogError("[CloudStoreDataManager] {} is not kept: {}", key, error.what());
    }
}

void Note(const char* key, bool& flag, bool value) {
    flag = value;
    Keep(key, Preferences::SetInt, value);
}

template <class Record>
void KeepRecord(const char* key, const Record& record) {
    Keep(key, Preferences::SetSecret, Engine::WriteJson(record));
}

template <class Record>
void ReadRecord(const char* key, Record& record) {
    std::string text = Preferences::GetText(key);
    try {
        if (!text.empty()) Engine::ReadJson(text, record);
    } catch (const Engine::JsonError& error) {
        Engine::LogError("[CloudStoreDataManager] {} can't be read: {}", key, error.what());
    }
}

bool CanAsk(const std::string& authorization) { return !authorization.empty() && Utils::NetworkUtils::IsNetworkAvailable(); }

void GetStore(const std::string& authorization, AuthUserType type, bool isForPurchase = false) {
    auto fail = [isForPurchase](EHttpState state) {
        if (!isForPurchase) Messager::Dispatch(MessageCmd::OnGetStoreFail, state);
    };
    if (!CanAsk(authorization)) return fail(EHttpState::HttpError);
    // A copy that can't be used makes this throw, and the client calls again with an error.
    auto arrived = [fail](EHttpState state, int code, const std::string& account, const std::optional<StoreData>& copy,
                          AuthUserType whose) {
        constexpr int NotAllowed = 401;
        bool isRefused = state == EHttpState::CustomError && code == NotAllowed &&
                         account == AbstractAuthDataManager::Instance()->GetAuthorizationId();
        if (isRefused && AuthManager::Instance()->Renew()) return;  // which asks for the copy again
        if (state != EHttpState::Success) return fail(state);
        Logic::CloudStore::CloudStoreManager::Instance()->DoDownloadStoreSuccess(copy.value(), account, whose);
    };
    std::string address = HttpClient::Address(CloudStoreDefine::StorePath) + "?os_type=" + CloudStoreDefine::Platform;
    HttpClient::Get<StoreData>(address, authorization, arrived, type);
}

}  // namespace

CloudStoreDataManager::CloudStoreDataManager() = default;
CloudStoreDataManager::~CloudStoreDataManager() = default;

void CloudStoreDataManager::Init() {
    isLoginInFacebook_ = Preferences::GetInt(FacebookKey) == 1;
    isLoginInApple_ = Preferences::GetInt(AppleKey) == 1;
    manuallySignInType_ = static_cast<ManuallySignInType>(Preferences::GetInt(ManuallyKey));
    ReadRecord(PurchasesKey, purchases_);
    ReadRecord(CodesKey, codes_);
    Messager::Add(MessageCmd::OnAccountNumberChange, this, &CloudStoreDataManager::AccountNumberChange);
}

void CloudStoreDataManager::Release() {
    Messager::Remove(MessageCmd::OnAccountNumberChange, this, &CloudStoreDataManager::AccountNumberChange);
}

void CloudStoreDataManager::SetNeedChoose(const StoreData& copy) {
    chooseData_ = copy.IsEmpty() ? std::make_unique<Store::StoreRoot>() : Store::StoreSerializer::Read(copy.store_content);
}

std::unique_ptr<Store::StoreRoot> CloudStoreDataManager::ResetNeedChoose() { return std::move(chooseData_); }

void CloudStoreDataManager::AddPurchase(const Store::PaidProduct& purchase) {
    purchases_.push_back(purchase);
    KeepRecord(PurchasesKey, purchases_);
}

void CloudStoreDataManager::ForgetPurchases(const std::vector<Store::PaidProduct>& uploaded) {
    auto isUploaded = [&](const Store::PaidProduct& purchase) {
        return std::ranges::count(uploaded, purchase.TransactionId, &Store::PaidProduct::TransactionId) > 0;
    };
    if (std::erase_if(purchases_, isUploaded) > 0) KeepRecord(PurchasesKey, purchases_);
}

int CloudStoreDataManager::CodeLeftWith(const std::string& authorization) const {
    return codes_.Get(authorization, std::numeric_limits<int>::min());
}

void CloudStoreDataManager::UpdateCodeLeftWith(const std::string& authorization, int code) {
    if (CodeLeftWith(authorization) == code) return;
    codes_.Set(authorization, code);
    KeepRecord(CodesKey, codes_);
}

void CloudStoreDataManager::ForgetUploads() {
    codes_ = {};
    purchases_.clear();
    KeepRecord(CodesKey, codes_);
    KeepRecord(PurchasesKey, purchases_);
}

void CloudStoreDataManager::UpdateManuallySignInType(ManuallySignInType type) {
    manuallySignInType_ = type;
    Keep(ManuallyKey, Preferences::SetInt, static_cast<int>(type));
}

// While the player signs in by hand, the note on the other network stays as it was.
void CloudStoreDataManager::UpdateLoginState(bool isLoginFacebook, bool isLoginApple) {
    if (manuallySignInType_ == ManuallySignInType::Apple && isLoginApple) return Note(AppleKey, isLoginInApple_, true);
    if (manuallySignInType_ == ManuallySignInType::Facebook && isLoginFacebook)
        return Note(FacebookKey, isLoginInFacebook_, true);
    Note(AppleKey, isLoginInApple_, isLoginApple);
    Note(FacebookKey, isLoginInFacebook_, isLoginFacebook);
}

std::string CloudStoreDataManager::CheckAuthUser(AuthUserType type) const {
    const auto& accounts = *AbstractAuthDataManager::Instance();
    if (type == AuthUserType::Last) return accounts.OldAuthorizationId();
    bool isCurrent = type == AuthUserType::Current;
    if (type == AuthUserType::Default) {
        switch (manuallySignInType_) {
            case ManuallySignInType::None: isCurrent = !isLoginInApple_ && !isLoginInFacebook_; break;
            case ManuallySignInType::Facebook: isCurrent = isLoginInFacebook_; break;
            case ManuallySignInType::Apple: isCurrent = isLoginInApple_; break;
        }
    }
    return isCurrent ? accounts.GetAuthorizationId() : accounts.OldAuthorizationId();
}

// --- Requests

void CloudStoreDataManager::TrySyncStoreData(AuthUserType type, bool isForPurchase) {
    GetStore(CheckAuthUser(type), type, isForPurchase);
}

// The account before gets what it lacks of this save.
void CloudStoreDataManager::AccountNumberChange() {
    const auto& accounts = *AbstractAuthDataManager::Instance();
    if (accounts.OldAuthorizationId().empty() || accounts.OldAuthorizationId() == accounts.GetAuthorizationId()) return;
    hasAccountChanged_ = true;
    GetStore(accounts.OldAuthorizationId(), AuthUserType::Last);
}

void CloudStoreDataManager::PostStore(const StoreData& copy, const std::string& authorization,
                                      std::function<void(bool isStored)> callback) {
    auto end = [callback = std::move(callback)](PostResultType result) {
        if (callback) callback(result == PostResultType::Success);
        Messager::Dispatch(MessageCmd::OnPostStoreResult, result);
    };
    if (!CanAsk(authorization)) return end(PostResultType::NoNetworkOrNoLogin);
    HttpClient::Post<Engine::Json>(HttpClient::Address(CloudStoreDefine::StorePath), authorization,
                                   HttpClient::ObjectToBytes(copy),
                                   [end](EHttpState state, int, const std::optional<Engine::Json>&) {
                                       end(state == EHttpState::Success ? PostResultType::Success : PostResultType::HttpError);
                                   });
}

void CloudStoreDataManager::DeleteAccountData(const std::string& authorization, std::function<void(bool isDeleted)> callback) {
    StoreData nothing;
    nothing.store_abstract.emplace();
    PostStore(nothing, authorization, std::move(callback));
}

}  // namespace Data::CloudStore
