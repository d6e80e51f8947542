/*
 * Registers the classes that hold or change the player's state, so that the container can build
 * them and pass them to each other's constructors. It first runs the installers for the storages
 * and the shop, then adds its own bindings. Classes that work only through signals are created at
 * once, since nobody would ask for them.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Player;

/// <summary>Bindings of the player's state: profile, inventory, skills and progress.</summary>
public sealed class PlayerDataInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Install(new PlayerStoragesInstaller());
        container.Install(new ShopStorageModuleInstaller());
        // Bound as a class and as an interface, because PlayerCommands needs members that
        // IPlayerData lacks.
        container.BindModule<PlayerData>().As<IPlayerData>();
        container.Bind<PlayerInventory>().As<IPlayerInventory>().As<IRecipeBook>();
        container.Bind<IPlayerSkills, PlayerSkills>();
        container.Bind<ICataloguePlayer, CataloguePlayer>();
        container.Bind<IPlayerStats, PlayerStats>();
        container.Bind<FightStatistics>();
        container.Bind<IPassesManager, PassesManager>();
        container.Bind<ICharacterProgression, CharacterProgression>();
        container.Bind<IPlayerWallet, PlayerWallet>();
        container.Bind<IWorldProgress, WorldProgress>();
        container.Bind<AnnouncedLevel>().AtOnce();
        container.Bind<LevelUpEventsManager>();
        container.Bind<PlayerFeatures>().AndInterfaces();
        // A ready instance, so everybody who asks for this storage shares the same stations.
        container.BindInstance<IStorage<int, BrewerInstance>>(new BaseStorage<int, BrewerInstance>());
        container.Bind<BrewingStations>();
        container.Bind<BrewNotifications>();
        container.Bind<NewItemMarker>();
        container.Bind<InventorySnapshotHandlers>();
        // Also injected, for example into PlayerData and KnowledgeClaims.
        container.Bind<BestiaryKnowledge>().AtOnce();

        // Created immediately, because they only listen to signals and are not injected anywhere.
        container.Bind<BestiaryStats>().AtOnce();
        container.Bind<InventoryActionHandlers>().AtOnce();
        container.Bind<PurchaseReport>().AtOnce();
        container.Bind<FullBagWarning>().AtOnce();
        container.Bind<SkillEffects>().AtOnce();
        container.Bind<KnowledgeClaims>().AtOnce();
        container.Bind<ContractRewards>().AtOnce();
        container.Bind<ClockJumpHandler>().AtOnce();

        container.BindModule<RewardsModule>().AndInterfaces();
        // Needed by the constructor of PlayerModifiersModule.
        container.Bind<LocalModifiers>();
        container.BindModule<PlayerModifiersModule>().AndInterfaces();
    }
}
