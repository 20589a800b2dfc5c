#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "platform/account/AuthRecords.h"
#include "platform/cloud/CloudStoreDefine.h"

namespace Store {
class StoreRoot;
struct PaidProduct;
}  // namespace Store

namespace Data::CloudStore {

// What is known of the account's copy of the save on the maker's server, and the requests for it.
// Logic::CloudStore::CloudStoreManager decides what becomes of either copy. This one is made anew with
// the save; the notes on how the player signed in, and on what was uploaded, outlive it.
class CloudStoreDataManager : public Utils::Singleton<CloudStoreDataManager> {
public:
    using ELoginType = Platform::Auth::Data::ELoginType;

    CloudStoreDataManager();
    ~CloudStoreDataManager();
    void Init();
    void Release();

    std::string CurStoreId;     // the access token of the account whose copy the save was last compared with
    bool SendAuthInfo = false;  // reports have asked for the ids of the device

    // --- the choice between the save and a copy that is no older. The player has yet to make it.
    bool NeedChoose() const { return chooseData_ != nullptr; }
    const Store::StoreRoot* ChooseData() const { return chooseData_.get(); }
    void SetNeedChoose(const StoreData& copy);            // throws Engine::JsonError when nobody could play it
    std::unique_ptr<Store::StoreRoot> ResetNeedChoose();  // ends it, and hands over the copy

    // --- what was uploaded of this save
    const std::vector<Store::PaidProduct>& Purchases() const { return purchases_; }  // that no copy has yet
    void AddPurchase(const Store::PaidProduct& purchase);
    void ForgetPurchases(const std::vector<Store::PaidProduct>& uploaded);
    // The DataVersionCode of the copy that an account was last known to have from this save; otherwise below any.
    int CodeLeftWith(const std::string& authorization) const;
    void UpdateCodeLeftWith(const std::string& authorization, int code);
    void ForgetUploads();  // another save has taken the place of this one

    // --- how the player signed in
    bool IsLoginInFacebook() const { return isLoginInFacebook_; }
    bool IsLoginInApple() const { return isLoginInApple_; }
    ManuallySignInType ManuallySignIn() const { return manuallySignInType_; }
    void UpdateManuallySignInType(ManuallySignInType type);
    void UpdateLoginState(bool isLoginFacebook, bool isLoginApple);

    // --- requests. Without a network or an account they fail at once.
    // A copy that arrives goes to DoDownloadStoreSuccess; otherwise OnGetStoreFail says why there is none. After
    // a purchase nobody needs to know.
    void TrySyncStoreData(AuthUserType type, bool isForPurchase = false);
    // Each ends with OnPostStoreResult, which comes after the callback.
    void PostStore(const StoreData& copy, const std::string& authorization, std::function<void(bool isStored)> callback = {});
    void DeleteAccountData(const std::string& authorization, std::function<void(bool isDeleted)> callback);

    // Whether another account was signed in to since the save was loaded.
    bool HasAccountChanged() const { return hasAccountChanged_; }

private:
    std::string CheckAuthUser(AuthUserType type) const;
    void AccountNumberChange();

    std::unique_ptr<Store::StoreRoot> chooseData_;
    Engine::OrderedMap<std::string, int> codes_;  // by the access tokens of accounts
    std::vector<Store::PaidProduct> purchases_;
    bool hasAccountChanged_ = false;
    bool isLoginInFacebook_ = false, isLoginInApple_ = false;
    ManuallySignInType manuallySignInType_ = ManuallySignInType::None;  // to a network that was bound already
};

}  // namespace Data::CloudStore
