/*
 * Turns the analytics calls of `InterDevice` into hits and sends them to the trackers. Screens and
 * events are sent straight on. A purchase takes two steps: `set_objectIap` stores the product's
 * data under its store code, and `send_commerceActionTracker` later completes a copy of it with
 * the data of the payment.
 */
#include "game/client/plugin/GoogleAnalytics.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "platform/Services.h"
#include "platform/Uid.h"

namespace {

using Hit = Analytics::Hit;

// Keyed by the game's product key, not by the store's code. The prices are texts because a hit
// holds only texts.
const std::map<std::string, std::string> prices = {{"premium1", "4.3"},   {"premium2", "9.4"},   {"cash300", "2.6"},
                                                   {"cash1050", "8.6"},   {"cash3240", "25.7"},  {"cash5600", "42.8"},
                                                   {"cash12000", "85.6"}, {"cash22500", "154.1"}};

std::map<std::string, Hit> products; ///< purchase data for the analytics, by the product's code in the store

std::string priceOf(const std::string& key)
{
    // An unknown key gives an empty price instead of an error, so the hit is still sent.
    const auto price = prices.find(key);
    return price == prices.end() ? "" : price->second;
}

void sendToGameTrackers(const Hit& hit)
{
    Analytics::send(Setting::ANALYTICS_ID2, hit);
    Analytics::send(Setting::ANALYTICS_ID_TEST, hit);
}

void send_tracker(const std::string& screen)
{
    sendToGameTrackers({{"screen", screen}});
}
void send_tracker_tessaly(const std::string& screen)
{
    Analytics::send(Setting::ANALYTICS_ID, {{"screen", screen}});
}

void send_eventTracker(const std::string& category, const std::string& action)
{
    sendToGameTrackers({{"category", category}, {"action", action}});
}

void set_userId(const std::string& user)
{
    Analytics::send(Setting::ANALYTICS_ID_TEST, {{"user", user}});
}

void set_objectIap(const std::string& key, const std::string& code)
{
    // Replaces earlier data for the same code, so repeated calls leave one entry per product.
    products[code] = {{"id", code}, {"name", key}, {"price", priceOf(key)}, {"quantity", "1"}};
}

void send_commerceActionTracker(const std::string& key, const std::string& code)
{
    // All three trackers get this plain event first, and then the detailed purchase.
    const Hit event = {{"category", "PAYMENT"}, {"action", key}};
    sendToGameTrackers(event);
    Analytics::send(Setting::ANALYTICS_ID, event);

    // A copy, so that the data of one payment doesn't stay in `products`. A code without an entry
    // gives a hit without id, name, price and quantity.
    Hit purchase = products[code];
    // `insert` adds only keys that the hit doesn't have yet, and these four differ from those of
    // `set_objectIap`. For "cash300", the revenue is "2.6". The new purchase id is the same for
    // all trackers.
    purchase.insert(
        {{"purchase", Uid::createUID()}, {"affiliation", "googleplay"}, {"revenue", priceOf(key)}, {"key", key}});
    Analytics::send(Setting::ANALYTICS_ID, purchase);
    sendToGameTrackers(purchase);
}

} // namespace

void GoogleAnalytics::init()
{
    // Without an analytics service, nothing is registered, and the game's calls have no effect.
    if (!Analytics::send) return;
    send_tracker_tessaly("Korvanth 실행");
    send_tracker("Korvanth 실행");
    InterDevice::call_google_analytics_send_tracker.register_(send_tracker);
    InterDevice::call_google_analytics_send_tracker_tessaly.register_(send_tracker_tessaly);
    InterDevice::call_google_analytics_send_eventTracker.register_(send_eventTracker);
    InterDevice::call_google_analytics_set_userId.register_(set_userId);
    InterDevice::call_google_analytics_set_objectIap.register_(set_objectIap);
    InterDevice::call_google_analytics_send_commerceActionTracker.register_(send_commerceActionTracker);
}
