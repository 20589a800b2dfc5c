#pragma once

// The phone's own libraries as the game knows them. Each function adds the
// classes of one file beside this one, fresh as after a restart.
namespace Device {

void AddAnalytics();  // events, user tags, lifetime value
void AddIds();        // ids of the player and the phone
void AddAds();
void AddExperiments();  // A/B tests
void AddStore();
void AddNotifications();
void AddSystem();  // activity, notch, vibration, country, reviews

}  // namespace Device
