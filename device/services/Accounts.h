#pragma once

#include <string>
#include <string_view>

// The accounts of the pretended backend. They lie in the server's folder with the last save of each, where
// another phone finds them too if its profile names the same folder.
namespace Device {

std::string ServerFile(std::string_view name);  // "Saves/..."

// A credential is what opens an account: "device:" and an id, or "social:" and a name.
std::string AccountOf(const std::string& credential);  // made when it is new
// False when the credential opens another account, or another one of its kind opens this.
bool LinkAccount(const std::string& credential, const std::string& account);

// What opens an account's save. The phone knows the account, and must not know this from it.
std::string AccessTokenOf(const std::string& account);
std::string AccountWith(const std::string& accessToken);  // empty when there is none

bool IsAccount(const std::string& account);
std::string ReadSave(const std::string& account);
void WriteSave(const std::string& account, const std::string& save);

}  // namespace Device
