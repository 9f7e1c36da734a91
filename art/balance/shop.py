"""What the shop sells, and for how much: the lists of goods and prices, and a file for each pack, box and offer."""
import json
import shutil

from book import ids
from tables import amounts, span, table

MONEY = "money"
SHOWN = 4           # how many things a pack's cell in the shop can show; if there are more, the last place says how many

products, purchases, goods, market, cells = [MONEY], [], [], [], []


def thing(name):
    """The id of "plank", or of "rare bow"."""
    better, _, plain = name.rpartition(" ")
    return ids[plain] + {"": 0, "rare": 1, "epic": 2, "legendary": 3}[better]


def valuables(amounts):
    return [{"MerchantProduct": {"_uid": uid}, "Amount": amount} for uid, amount in amounts]


def loot(things, **more):
    return [{"item": thing(name), "count": count, **more} for name, count in things]


def coins_in(things):
    """The coins in a pack. Its other things go into the mail; the coins go to the purse at once."""
    return [(MONEY, count) for name, count in things if name == "coins"]


class Folder:
    """The folder for the shop's files, which the game knows by names such as /shop/full-table."""

    def __init__(self, path):
        self.path = path
        shutil.rmtree(path, ignore_errors=True)
        path.mkdir(parents=True)

    def write(self, name, content):
        (self.path / f"{name}.json").write_text(json.dumps(content) + "\n")
        return f"/shop/{name}"


def sell(uid, gives, coins=None, dollars=None):
    """Adds a price in coins, in dollars or both. Returns the fields by which a pack's settings refer to them."""
    sold = {}
    if coins:
        purchases.append({"_uid": uid, "Products": valuables(gives), "merchantPrice": {"Currency": valuables([(MONEY, coins)])}})
        sold["virtualPurchase"] = uid
    if dollars:
        goods.append({"_uid": uid, "_price": dollars, "_reward": valuables(gives)})
        market.append({"_uid": uid, "_market": [{"_uid": uid.replace("-", "_"), "_platform": "Android"}], "_price": dollars})
        sold["realPurchase"] = uid
    return sold


def pack(folder, uid, kind, things, text, picture, product, sold, **more):
    shown = things if len(things) <= SHOWN else things[:SHOWN - 1]
    return folder.write(uid, {"FixedSettings": {"uid": uid, "icon": picture, "localizationKey": f"pack.{text}", "product": product, "type": kind,
                                                "showItems": loot(shown), "itemList": loot(things), **sold, **more}})


def packs(folder):
    for row in table("shop/packs.txt"):
        things, uid = amounts(row.things), row.pack
        products.append(uid)
        cells.append(pack(folder, uid, "FixedDouble" if row.coins else "FixedOffer", things, uid, f"item/{thing(row.picture)}", uid,
                          sell(uid, [(uid, 1), *coins_in(things)], row.coins, row.dollars)))


def boxes(folder):
    contents, made = table("shop/contents.txt"), []
    for row in table("shop/boxes.txt"):
        uid, lists = row.box, {}
        for line in contents:
            if line.box == uid:
                lists.setdefault(span(line.slots), []).extend(loot(amounts(line.thing), mass=line.chance))
        products.append(uid)
        made.append(folder.write(uid, {"LootboxSettings": {
            "uid": uid, "icon": f"item/{ids[uid]}", "localizationKey": f"pack.{uid}", "product": uid, "type": "RandomDouble" if row.coins else "RandomAds", "prefabBox": f"/boxes:{uid}", "slots": row.slots, "lootboxItem": ids[uid],
            "showItems": [{"item": one["item"], "count": one["count"]} for one in next(iter(lists.values()))[:SHOWN - 1]],
            "lootList": [{"minSlot": first, "maxSlot": last, "loot": things} for (first, last), things in lists.items()],
            **sell(uid, [(uid, 1)], row.coins, row.dollars)}}))
    cells.extend(made)
    folder.write("boxes", {"LootboxPresets": {"lootboxes": made}})


def coins(folder):
    """Writes the packs of coins. Returns the tiers of payers, and the pack that an offer shows to each tier."""
    rows, offered = table("shop/coins.txt"), {}
    for row in rows:
        more = {"sale": True, "saleColor": "good", "saleText": "sale.more"}
        for uid, kind, count, text, badge in (row.pack, "MoneyDouble", row.coins, row.pack, {}), (f"{row.pack}-offer", "MoneyOffer", row.offer, "coins-offer", more):
            path = pack(folder, uid, kind, [("coins", count)], text, f"item/{row.pack}", MONEY, sell(uid, [(MONEY, count)], dollars=row.dollars), **badge)
        offered[row.tier] = path
    payers = [row for row in rows if row["from"] is not None]
    ends = [row["from"] for row in payers[1:]] + [1000000]
    return [{"minPrice": row["from"], "maxPrice": end, "tier": row.tier} for row, end in zip(payers, ends)], offered


def offers(folder, by_tier):
    tabs, made = {row.pack: row for row in table("shop/packs.txt")}, []
    for row in table("shop/offers.txt"):
        sold = {"Purchases": by_tier} if row.offer == "money" else {"Purchase": f"/shop/{row.pack}"}
        if row.dollars:
            things, uid = amounts(tabs[row.pack].things), f"{row.pack}-offer"
            sold["Purchase"] = pack(folder, uid, "FixedOffer", things, row.pack, f"item/{thing(tabs[row.pack].picture)}", row.pack,
                                    sell(uid, [(row.pack, 1), *coins_in(things)], dollars=row.dollars), sale=True, saleColor="good", saleText=f"sale.{row.sale}")
        made.append(folder.write(f"offer-{row.offer}", {f"{row.offer.capitalize()}Offer": {
            "uid": f"offer.{row.offer}", "mass": row.weight, "durationTimeHours": row.hours, "delayTimeHours": row.rest, "shoWTimer": True,
            "panel": tabs[row.pack].tab if row.pack else "Money", "ImagePreview": f"item/{thing(tabs[row.pack].picture)}" if row.pack else "item/coin", **sold}}))
    return made


def calendar(folder):
    things = [amounts(row.thing)[0] for row in table("shop/calendar.txt")]
    folder.write("calendar", {"FixedSettings": {"uid": "calendar", "itemList": loot(things)}})


def write(made):
    """Writes all files of the shop. To be called when all things have their ids."""
    folder = Folder(made / "shop")
    packs(folder)
    boxes(folder)
    tiers, by_tier = coins(folder)
    offered = offers(folder, by_tier)
    calendar(folder)
    lists = {"_products": ("MerchantProducts", [{"_uid": uid} for uid in products]), "_purchases": ("MerchantPurchases", purchases),
             "_goods": ("GoodsDataBase", goods), "_marketUids": ("MarketUidsDataBase", market), "_subscriptions": ("SubscriptionsDataBase", [])}
    folder.write("store", {"name": "Store", "Store": {**{field: {kind: {"_list": content}} for field, (kind, content) in lists.items()}, "cells": cells}})
    folder.write("offers", {"name": "Offers", "OfferManager": {"offerList": offered, "tiers": tiers, "config": {"OffersSettings": {}}}})
