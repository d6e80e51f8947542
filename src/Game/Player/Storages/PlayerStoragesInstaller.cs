/*
 * Registers one PlayerStorages object together with its individual storages, then binds an
 * InventorySpace under each bag id. A class that injects a single PlayerStorage gets the same
 * object that the whole set exposes, so changes made through either are visible through both.
 */
namespace MorvaneWorld.Player;

/// <summary>Binding ids of the two bags.</summary>
public static class PlayerDataIds
{
    public const string InventoryItemsSpace = "inventory_item_space";
    public const string InventoryResourcesSpace = "inventory_resources_space";
}

/// <summary>Bindings of the player's storages and the inventory space.</summary>
public sealed class PlayerStoragesInstaller : Installer
{
    public override void Install(Container container)
    {
        // A storage added to PlayerStorages also needs its own line below before classes can
        // inject it by type.
        var all = new PlayerStorages();
        container.BindInstance(all);
        container.BindInstance(all.Ingredients);
        container.BindInstance(all.Bombs);
        container.BindInstance(all.Potions);
        container.BindInstance(all.Oils);
        container.BindInstance(all.Lures);
        container.BindInstance(all.SensesPotions);
        container.BindInstance(all.Consumables);
        container.BindInstance(all.SummoningScrolls);
        container.BindInstance(all.Packs);
        container.BindInstance(all.Armors);
        container.BindInstance(all.Swords);
        container.BindInstance(all.Heads);
        container.BindInstance(all.Currencies);
        container.BindInstance(all.Recipes);
        container.BindInstance(all.Trophies);
        container.BindInstance(all.Skills);
        container.BindInstance(all.Brewers);

        // Both bags have the same types, so only the id tells them apart. A new InventorySpace
        // watches nothing and has a total of 0, so its storages and size must be set through the
        // sink.
        foreach (var id in (string[])[PlayerDataIds.InventoryItemsSpace, PlayerDataIds.InventoryResourcesSpace])
        {
            container.Bind<InventorySpace>()
                .As<InventorySpace>(id).As<IInventorySpaceProvider>(id).As<IInventorySpaceSink>(id);
        }
    }
}
