#pragma once

#include <functional>
#include <string>

#include "core/utils/ComponentSingleton.h"
#include "device/Messages.h"
#include "platform/account/AuthRecords.h"

namespace Platform::Auth {

enum class AuthResult { Done, Failed };  // of what the player has asked for; who cancels needs no answer

// The steps of every sign-in. A key that tells who the player is (the ids of the phone, or a social network)
// opens an account of the hosted identity service, and its word opens one of the backend, whose access token
// is what counts. One at a time, and each ends in one outcome, also when a service never answers.
class AbstractAndroidAuth : public Utils::ComponentSingleton<AbstractAndroidAuth>, public ::Device::Receiver {
public:
    using Callback = std::function<void(AuthResult)>;

    // On a node of its own that outlives every scene; there is one.
    static void Create(Callback callback);
    AbstractAndroidAuth();

    void LoginDefault();  // asks nobody when an access token is there from an earlier run
    bool Renew();         // see AuthManager
    void LoginFacebook();
    void LoginApple();  // no phone of this kind has it: only says that it is done
    void SignOutFacebook();
    void SignOutApple() { SignOut(Data::ELoginType::Apple); }
    void DeleteAccount();

    static void GenerateDevicesId();  // the phone tells its ids a while later

private:
    using ELoginType = Data::ELoginType;

    // After those that are under way. A refusal ends it as a failure of that kind.
    void Begin(ELoginType type, Engine::Routine road, Callback callback);
    Engine::Routine InTurn(Engine::RoutineHandle before, ELoginType type, Engine::Routine road, Callback callback);

    // --- whole roads
    Engine::Routine SignInDevice();
    Engine::Routine SignInFacebook();
    Engine::Routine BindFacebook();  // who is known to the network already
    Engine::Routine SignOutCheckAccount(ELoginType type);
    Engine::Routine Unbind();

    // --- their parts
    Engine::Routine LoginFirebase();
    Engine::Routine LinkWithCredential(std::string credential);
    Engine::Routine SignInFirebaseToServer(ELoginType type);

    void SignInAsBefore();
    void SignOut(ELoginType type);
    static void LoginSuccess(ELoginType type, bool isLogin);
    static void LoginFail(ELoginType type, bool isCancelled);

    Callback callback_;
    Engine::RoutineHandle underWay_;  // the last one that was begun
    Engine::RoutineHandle facebook_;  // the last sign-in with the network
    std::string devicesId_;           // "device/subscriber/advertising", once the phone has told
    bool hasRenewed_ = false;
};

}  // namespace Platform::Auth
