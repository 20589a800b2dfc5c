#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/store/records/ShopData.h"
#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "platform/account/AuthRecords.h"
#include "platform/cloud/CloudStoreDefine.h"

namespace Store {
class StoreRoot;
struct PaidProduct;
}  // namespace Store

namespace Data::CloudStore {

// What is known of the accounts' copies of the save on the maker's server, and the requests for them.
// Logic::CloudStore::CloudStoreManager decides what becomes of either copy. This one is made anew with
// the save; the notes on how the player signed in, and on what the accounts have, lie in the preferences.
class CloudStoreDataManager : public Utils::Singleton<CloudStoreDataManager> {
public:
    using ELoginType = Platform::Auth::Data::ELoginType;

    CloudStoreDataManager();
    ~CloudStoreDataManager();
    void Init();
    void Release();

    bool SendAuthInfo = false;  // reports have asked for the ids of the device

    // --- the choice between the save and an account's copy. The player has yet to make it.
    struct Choice {
        std::string account;  // its access token
        AbstractData summary;
        std::unique_ptr<Store::StoreRoot> copy;
    };
    bool NeedChoose() const;  // not while he is signed in elsewhere
    const Store::StoreRoot* ChooseData() const;
    void SetNeedChoose(const StoreData& copy, const std::string& account);  // throws Engine::JsonError when nobody could play it
    std::unique_ptr<Choice> ResetNeedChoose();                              // ends it

    // --- purchases that no copy has yet
    const std::vector<Store::PaidProduct>& Purchases() const { return purchases_; }
    void AddPurchase(const Store::PaidProduct& purchase);
    void ForgetPurchases(const std::vector<Store::PaidProduct>& uploaded);

    // --- the accounts, by any of their access tokens
    // The name of the one that the save was last matched with: the two copies were the same, or the player has chosen.
    const std::string& CurStoreId() const { return notes_.CurStoreId; }
    void SetCurStoreId(const std::string& account);
    std::vector<KnownCopy> KnownCopies(const std::string& account) const;
    bool HasMet(const std::string& account) const;
    bool HadCopy(const std::string& account) const;  // one has arrived there
    const KnownCopy* FindKnown(const std::string& account, const AbstractData& copy) const;
    void AddKnown(const std::string& account, const AbstractData& copy);      // it is on its way there
    void ConfirmKnown(const std::string& account, const AbstractData& copy);  // it has arrived
    void SetChosen(const std::string& account, const AbstractData& copy, bool isGivenUp);
    void ForgetCopies();  // another save has taken the place of the one that they come from
    // The player has asked for it, and neither heard how it ended nor gone on with his save.
    bool IsBeingEmptied(const std::string& account) const;
    void ForgetAccount(const std::string& account);  // it was emptied

    // --- how the player signed in
    bool IsLoginInFacebook() const { return isLoginInFacebook_; }
    bool IsLoginInApple() const { return isLoginInApple_; }
    ManuallySignInType ManuallySignIn() const { return manuallySignInType_; }
    void UpdateManuallySignInType(ManuallySignInType type);
    void UpdateLoginState(bool isLoginFacebook, bool isLoginApple);

    // --- requests. Without a network or an account they fail at once.
    // A copy that arrives goes to DoDownloadStoreSuccess; otherwise OnGetStoreFail says why there is none.
    void TrySyncStoreData(AuthUserType type);
    // Each ends with OnPostStoreResult, which comes after the callback.
    void PostStore(const StoreData& copy, const std::string& authorization, std::function<void(bool isStored)> callback = {});
    void DeleteAccountData(const std::string& authorization, std::function<void(bool isDeleted)> callback);

private:
    struct Notes {
        std::string CurStoreId, BeingEmptied;
        int GamesThen = 0;                                               // played when he asked for that
        Engine::OrderedMap<std::string, std::vector<KnownCopy>> Copies;  // the oldest first
        FIELDS(CurStoreId, BeingEmptied, GamesThen, Copies)
    };

    void AccountNumberChange();

    void KeepNotes() const;
    void SetBeingEmptied(const std::string& name);

    std::unique_ptr<Choice> choice_;
    Notes notes_;
    std::vector<Store::PaidProduct> purchases_;
    bool isLoginInFacebook_ = false, isLoginInApple_ = false;
    ManuallySignInType manuallySignInType_ = ManuallySignInType::None;  // to a network that was bound already
};

}  // namespace Data::CloudStore
