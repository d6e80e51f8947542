/*
 * Turns a reward into a change of the player's state, whether bag, gear, wallet, workshop, skills
 * or stats. Give chooses the target by item type, and Count reads the same places to tell what is
 * owned. PayForOwned grants nothing itself: it returns the amounts that a caller has to pass on to
 * Give.
 */
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Alchemy;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Profile;

namespace MorvaneWorld.Server.Inventory;

/// <summary>Grants items, currencies and experience to a player. All rewards go through here.</summary>
internal static class ItemGrants
{
    /// <summary>The amount that a player owns of any type of item.</summary>
    public static int Count(Player player, ItemTypeIds type, int id) => type switch
    {
        ItemTypeIds.Currencies => player.Wallet.Owned((CurrencyType)id),
        ItemTypeIds.HardCurrency => player.Wallet.Hard,
        ItemTypeIds.Swords => player.Gear.Swords.Contains(id) ? 1 : 0,
        ItemTypeIds.Armors => player.Gear.Armors.Contains(id) ? 1 : 0,
        ItemTypeIds.Skill => player.Progress.Skills.Contains(id) ? 1 : 0,
        ItemTypeIds.Brewer => player.Workshop.Stations.ContainsKey(id) ? 1 : 0,
        _ => player.Bag.Count(type, id),
    };

    public static void Give(RequestContext context, ItemTypeIds type, int id, int amount) => Give(context, context.Player, type, id, amount);

    public static void Give(RequestContext context, Player player, ItemTypeIds type, int id, int amount)
    {
        // Give can only add: an amount of 0 or less changes nothing.
        if (amount < 1)
            return;
        switch (type)
        {
            case ItemTypeIds.Currencies:
                player.Wallet.Add((CurrencyType)id, amount);
                break;
            case ItemTypeIds.HardCurrency:
                player.Wallet.Add(CurrencyType.HardCurrency, amount);
                break;
            case ItemTypeIds.Swords:
                player.Gear.Swords.Add(id);
                break;
            case ItemTypeIds.Armors:
                player.Gear.Armors.Add(id);
                break;
            case ItemTypeIds.Bag:
                player.Bag.Size += amount * context.Data.BagIncrement;
                break;
            case ItemTypeIds.Brewer:
                // A station that the player already has stays as it is, with its current
                // durability.
                player.Workshop.Stations.TryAdd(id, new Station { Durability = context.Data.Station(id)?.Durability ?? 0 });
                break;
            // The skill is added inside the condition, before the players are compared, so a
            // player other than the requesting one learns it too. Just the notification and the
            // contract progress are limited to the requesting player and a new skill.
            case ItemTypeIds.Skill when player.Progress.Skills.Add(id) && player == context.Player:
                context.Notifications.Add(new AcquireSkillResponse { Success = true, Skill = id });
                ContractEvents.Count(context, new SkillAcquired(id));
                break;
            case ItemTypeIds.StatBundle:
                foreach (var (stat, plus) in context.Data.StatBundle(id))
                    AddStat(player, stat, plus * amount);
                break;
            case ItemTypeIds.BasicStat:
                AddStat(player, (PlayerStatType)id, amount);
                break;
            // Room is not checked, so a reward can take the bag beyond its Size. A type that
            // matches no case is ignored without an error.
            case var kind when Bag.Kinds.Contains(kind):
                player.Bag.Add(kind, id, amount);
                break;
        }
    }

    /// <summary>
    /// What the player gets for a reward or a purchased item. An owned sword or armour is paid half its price in addition, because a second one
    /// is of no use.
    /// </summary>
    public static IEnumerable<ItemAmount> PayForOwned(RequestContext context, ItemAmount reward)
    {
        // Call this before Give, because afterwards a new sword counts as owned and would be paid
        // for. Half is rounded down: a price of 25 adds 12.
        var price = Count(context.Player, reward.Type, reward.Id) > 0 ? context.Data.EquipmentPrice(reward.Type, reward.Id) : 0;
        return price > 0 ? [reward, new(ItemTypeIds.Currencies, (int)CurrencyType.SoftCurrency, price / 2)] : [reward];
    }

    private static void AddStat(Player player, PlayerStatType stat, int amount) =>
        player.Character.Stats[stat] = player.Character.Stats.GetValueOrDefault(stat) + amount;
}
