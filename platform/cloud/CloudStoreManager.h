#pragma once

#include <functional>
#include <string>

#include "core/utils/Singleton.h"
#include "platform/account/AuthRecords.h"
#include "platform/cloud/CloudRules.h"

namespace Store {
struct PaidProduct;
}

namespace Logic::CloudStore {

// Brings the save on this device and the account's copy on the maker's server together. It looks at the copy
// before each upload, and the rules in CloudRules.h say what happens; where they can't, the player chooses.
// It also carries out what the player does with accounts.
class CloudStoreManager : public Utils::Singleton<CloudStoreManager> {
public:
    using AbstractData = Data::CloudStore::AbstractData;
    using StoreData = Data::CloudStore::StoreData;
    using UploadStoreType = Data::CloudStore::UploadStoreType;
    using ELoginType = Platform::Auth::Data::ELoginType;

    static AbstractData GenerateLocalAbstract();
    static StoreData GenerateLocalStore();
    // Throws std::runtime_error when the copy does not say which version wrote it.
    static UploadStoreType DoCheckUpload(const AbstractData& cloud, const AbstractData& local);

    // Writes the save, and uploads it unless a choice or an update has to come first.
    void PostCurrentData();
    // The same for what was just bought. It stays the player's also if he then chooses the account's copy.
    void PostPurchase(const Store::PaidProduct& purchase);

    // The copy of an account has arrived. Throws when it is of no use; then nothing has changed.
    void DoDownloadStoreSuccess(const StoreData& copy, const std::string& authorizationId, Data::CloudStore::AuthUserType type);

    // --- the player's choice: true takes the account's copy
    static bool OpenProgressData(std::function<void(bool newData)> action);  // false when it is open, or can't be
    void DealStoreData(bool newData);
    bool Settle(bool newData);  // its part that needs no screen; false when he has chosen before

    // --- the player's accounts
    void OnClickFacebook() { OnClickAccount(ELoginType::Facebook); }  // in or out
    void OnClickApple() { OnClickAccount(ELoginType::Apple); }
    void ManuallySignUp(ELoginType type);
    void ManuallySignOut(ELoginType type);
    // Empties the account's copy, then lets the account go. Ends with OnAuthDeleteAccount or
    // OnAuthDeleteAccountFail; after the latter all is as before. Where the game ends meanwhile the next
    // start finishes it, or else nothing has happened.
    void DeleteAccountData();
    void DoDeleteAccountSuccess(const std::string& authorization, ELoginType type);  // the player begins anew

private:
    void OnClickAccount(ELoginType type);
    static Data::CloudStore::FoundCopy Recognise(const StoreData& copy, const std::string& authorizationId);
    void AskToChoose(const StoreData& copy, const std::string& authorizationId);
    void PostNewStore(const std::string& authorization);

    bool isDeleting_ = false;  // an account
};

}  // namespace Logic::CloudStore
