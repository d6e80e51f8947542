namespace MorvaneWorld.Bench.Balance;

/// <summary>
/// Saves for equipment and stations, and buys the cheapest first. Who has them all buys scrolls that summon legendary monsters.
/// </summary>
internal sealed class Shopping(ServerSession session)
{
    private const int ScrollOffer = 74;
    private const int LegendaryScroll = 4;

    /// <summary>The effect of the skills that unlock stations.</summary>
    private const int UnlocksStation = 85;

    private bool hasEverything;

    /// <summary>The cheapest thing for which the player can save gold now. Null if there is none.</summary>
    public (string Name, int Price)? NextWish { get; private set; }

    /// <summary>The purchases of the day, with their prices.</summary>
    public List<(string Name, string Price)> Purchases { get; } = [];

    public void Buy()
    {
        var equipment = session.Equipment();
        var stations = session.Stations();
        var missing =
            from offer in session.Data.Catalogue.ShopBundles
            where offer is { OneTime: 1, InAppPriceId: null }
            from item in session.Data.Catalogue.ShopBundleItems
            where item.ShopBundleId == offer.Id && IsMissing((ItemTypeIds)item.ItemTypeId, item.ItemId)
            select new Wish(session.NameOf((ItemTypeIds)item.ItemTypeId, item.ItemId), offer.Price, Order(offer.Id))
            {
                IsForGold = offer.CurrencyTypeId == (int)CurrencyType.SoftCurrency,
            };
        var wishes = session.Data.Catalogue.UnlockableBrewers.Where(station => !stations.ContainsKey(station.Id))
            .Select(station => new Wish(station.Slug, station.UnlockPrice, new UnlockBrewerRequest(station.Id))
            {
                IsForGold = station.UnlockCurrencyTypeId == (int)CurrencyType.SoftCurrency && IsUnlocked(station.Id),
            })
            .Concat(missing).OrderBy(wish => wish.Price).ToList();
        var left = wishes.FindAll(wish => !TryBuy(wish));
        hasEverything = left.Count == 0;
        NextWish = left.Find(wish => wish.IsForGold) is { } next ? (next.Name, next.Price)
            : hasEverything ? ("summoning scroll", session.Data.Catalogue.ShopBundles.Single(offer => offer.Id == ScrollOffer).Price)
            : null;

        bool IsMissing(ItemTypeIds kind, int id) => kind switch
        {
            ItemTypeIds.Swords => !equipment.Swords.Contains(id),
            ItemTypeIds.Armors => !equipment.Armors.Contains(id),
            _ => false,
        };
    }

    /// <summary>Returns the monsters of a new scroll, or none if the player still saves for something else.</summary>
    public IReadOnlyList<SummonedMonsterEntity> Summon()
    {
        if (!hasEverything || !TryBuy(new Wish("summoning scroll", 0, Order(ScrollOffer))))
            return [];
        var request = new SummonLocalMonstersRequest(
            (int)ItemTypeIds.SummoningScroll,
            LegendaryScroll,
            WireDegrees.FromDegrees(session.Start.LngDegrees),
            WireDegrees.FromDegrees(session.Start.LatDegrees));
        return session.Ask<SummonLocalMonstersResponse>(request).LocalMonstersEntities[0].SummonedMonsterEntities;
    }

    private bool IsUnlocked(int station)
    {
        var skills = session.Ask<GetSkillsResponse>(new GetSkillsRequest()).Skills;
        return session.Data.Catalogue.SkillEffects
            .Where(effect => effect.EffectId == UnlocksStation && effect.Power == station).All(effect => skills.Contains(effect.ItemId));
    }

    private BuyShopBundleRequest Order(int offer) => new(offer, session.Clock.Now.ToUnixTimeSeconds());

    /// <summary>The server refuses what is too expensive or needs a skill.</summary>
    private bool TryBuy(Wish wish)
    {
        var diamonds = session.Info().HardCurrency;
        session.Ask<MethodMessageResponseBase>(wish.Request);
        var gold = session.CountGold();
        diamonds -= session.Info().HardCurrency;
        if (gold + diamonds == 0)
            return false;
        Purchases.Add((wish.Name, gold > 0 ? $"{gold} gold" : $"{diamonds} diamonds"));
        return true;
    }

    private sealed record Wish(string Name, int Price, MethodMessageRequestBase Request)
    {
        /// <summary>Whether the player can save gold for it at their level.</summary>
        public bool IsForGold { get; init; }
    }
}
