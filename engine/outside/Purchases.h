#pragma once
#include "engine/base/Event.h"
#include <string>
#include <vector>

namespace engine {

struct Product
{
    enum class Kind { Consumable, Lasting, Subscription };
    std::string id;
    Kind kind = Kind::Consumable;
    // As the store says it, in the player's language and money.
    std::string title, description, price, currency;
    double amount = 0;              // of the price
    bool canBeBought = false, isOwned = false;
    std::string receipt;            // of one purchase: the same each time that it is told of
};

// The device's store for real money.
struct IPurchases
{
    // Told also about purchases of earlier runs that were never confirmed.
    Event<const Product&> OnBought;
    Event<const Product&, const std::string&> OnFailed; // with the store's reason
    Event<const Product&> OnDeferred;                   // somebody else has to allow it first

    virtual ~IPurchases() = default;
    // Only id and kind of the products count. A store that has no prices of its own shows the amounts.
    virtual void Start(std::vector<Product> products, Handler<bool> then) = 0;
    // None when the store doesn't list it.
    virtual const Product* Find(const std::string& id) const = 0;
    virtual void Buy(const std::string& id) = 0;
    // The player has received what OnBought told of.
    virtual void Confirm(const Product& product) = 0;
    virtual void Restore(Handler<bool> then) = 0;
};

}
