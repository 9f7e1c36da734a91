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
    // Texts from the store, in the player's language and currency.
    std::string title, description, price, currency;
    double amount = 0;              // the price as a number
    bool canBeBought = false, isOwned = false;
    std::string receipt;            // identifies one purchase, also when it is reported again
};

// The device's store for real money.
struct IPurchases
{
    // Also raised after a start, for earlier purchases that were never confirmed.
    Event<const Product&> OnBought;
    Event<const Product&, const std::string&> OnFailed; // with the reason that the store gives
    Event<const Product&> OnDeferred;                   // somebody else, such as a parent, has to allow it first

    virtual ~IPurchases() = default;
    // Tells the store which products there are. It only needs `id` and `kind`; a store without its own prices also uses `amount`.
    virtual void Start(std::vector<Product> products, Handler<bool> then) = 0;
    // A null pointer when the store doesn't have the product.
    virtual const Product* Find(const std::string& id) const = 0;
    virtual void Buy(const std::string& id) = 0;
    // To call when the player has received what he bought. Until then, OnBought is raised again after each start.
    virtual void Confirm(const Product& product) = 0;
    virtual void Restore(Handler<bool> then) = 0;
};

}
