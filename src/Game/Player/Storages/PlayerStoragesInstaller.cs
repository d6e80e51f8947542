using MorvaneWorld.Data;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Player;

/// <summary>The names of the two bags.</summary>
public static class PlayerDataIds
{
    public const string InventoryItemsSpace = "inventory_item_space";
    public const string InventoryResourcesSpace = "inventory_resources_space";
}

/// <summary>What the player owns, one storage a kind, and the room there is for it.</summary>
public sealed class PlayerStoragesInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<PlayerStorage<Brewer>>();
        container.Bind<PlayerStorage<Ingredient>>();
        container.Bind<PlayerStorage<Recipe>>();
        container.Bind<PlayerStorage<Potion>>();
        container.Bind<PlayerStorage<Consumable>>();
        container.Bind<PlayerStorage<SummoningScroll>>();
        container.Bind<PlayerStorage<Bomb>>();
        container.Bind<PlayerStorage<Oil>>();
        container.Bind<PlayerStorage<Sword>>();
        container.Bind<PlayerStorage<Armor>>();
        container.Bind<PlayerStorage<Lure>>();
        container.Bind<PlayerStorage<Pack>>();
        container.Bind<PlayerStorage<SensesPotion>>();
        container.Bind<PlayerStorage<TrophyObtained>>();
        container.Bind<PlayerStorage<Head>>();
        container.Bind<PlayerStorage<Skill>>();
        container.Bind<PlayerStorage<CurrencyItem>>();

        foreach (var id in (string[])[PlayerDataIds.InventoryItemsSpace, PlayerDataIds.InventoryResourcesSpace])
        {
            container.Bind<InventorySpace>()
                .As<InventorySpace>(id).As<IInventorySpaceProvider>(id).As<IInventorySpaceSink>(id);
        }
    }
}
