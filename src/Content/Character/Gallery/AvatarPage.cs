/*
 * Prepares a gallery page that needs a complete player. Install binds the services and windows;
 * Fill then creates the player's data, partly by firing responses as signals, builds the avatar in
 * a scope of its own, starts the windows and calls Show, where a derived page opens its panel or
 * window. Signals from the panel or window and about the avatar's appearance decide when IsReady
 * is true. Level determines stats, items, head and progress.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Character;

/// <summary>A page with a player of a given level and their avatar.</summary>
public abstract class AvatarPage : ItemsPage
{
    private bool isUpdatingAppearance;
    /// <summary>
    /// Set by the first panel or window that opens and not reset, so a page on which neither opens
    /// never becomes ready.
    /// </summary>
    private bool isShown;

    public override bool IsReady => base.IsReady && isShown && !isUpdatingAppearance;

    protected virtual int Level => 12;

    protected virtual string PlayerName => "Aldra";

    protected sealed override Part Build() => default;

    protected override void Install(Container services)
    {
        base.Install(services);
        services.BindInstance(new GuiSettings());
        foreach (var window in Feature.AllWindows)
            window.Bind(services);
    }

    protected abstract void Show(Catalogues all);

    protected sealed override void Fill(Catalogues all)
    {
        ((IModule)Services.Resolve<IGameSettingsProvider>()).InitializeModule();
        CreatePlayer(all);
        // Subscribed before the avatar is created and Show is called, whose signals would
        // otherwise be missed.
        Services.Signals.Subscribe<PlayerUpdatingAppearanceSignal>(update => isUpdatingAppearance = update.Status);
        Services.Signals.Subscribe<PanelOpenedSignal>(() => isShown = true);
        Services.Signals.Subscribe<WindowShownSignal>(() => isShown = true);
        CreateAvatar();
        new Template(WindowLayer.Manager).Copy(null, Services).Require<WindowsManager>().Initialize(Services.ResolveAll<IWindowLoader>());
        Show(all);
    }

    private void CreatePlayer(Catalogues all)
    {
        var inventory = Services.Resolve<IPlayerInventory>();
        var stats = Services.Resolve<IPlayerStats>();
        var player = Services.Resolve<PlayerData>();
        stats.Initialize();
        inventory.Initialize();
        // Enum values come in ascending order, and Skip(1) drops the first, so a 0 at the start
        // stays out of the division. Level 12 gives the stat with value 2 the number 12 * 47 / 2 +
        // 10 = 292.
        stats.UpdateStats(Enum.GetValues<PlayerStatType>().Skip(1).ToDictionary(type => type, type => Level * 47 / (int)type + 10));
        Receive(new GetPlayerInfoResponse { Success = true, Head = Level % 6 + 2 });
        player.SetPlayerName(PlayerName);
        player.SetGender(Level % 4 == 0 && Level < 40 ? Gender.Female : Gender.Male);
        Receive(new GetPassProgressResponse
        {
            Result = true,
            PassId = PlayerData.PathPassId,
            AchievedSlots = new Dictionary<PassConditionType, int> { [PassConditionType.Experience] = Level },
            ConditionTypeCurrentProgress = new Dictionary<PassConditionType, int> { [PassConditionType.Experience] = Level * Level * 14 },
            ConditionTypeNotAcquiredConsumables = new Dictionary<PassConditionType, IReadOnlySet<int>>
            {
                [PassConditionType.Experience] = new HashSet<int> { Level, Level - 1 },
            },
        });
        Services.Resolve<IWorldProgress>().Initialize(Level);

        // At least 1, because the last owned sword and armour are equipped below and [^1] fails on
        // an empty list. Levels 1, 12 and 40 give 1, 4 and 11 of either, as far as the catalogue
        // has them.
        var owned = 1 + Level / 4;
        foreach (var item in all.Swords.Records.Take(owned).Concat<Item>(all.Armors.Records.Take(owned)))
            inventory.AddItem(item, 1);
        foreach (var trophy in all.Trophies.Records.Take(Level / 3))
            inventory.UnlockTrophy(trophy.Id, Host.Current.Clock.UtcNow.AddDays(-9 * trophy.Id));
        Receive(new EquipSwordResponse(true, inventory.OwnedSwords.GetAll()[^1].Item.Id));
        Receive(new EquipArmorResponse(true, inventory.OwnedArmors.GetAll()[^1].Item.Id));
    }

    private void CreateAvatar()
    {
        var scope = new Container(Services, "Avatar");
        Services.Own(scope);
        scope.Bind<IPlayerOutfit, EquippedOutfit>();
        var parts = new Template(PlayerTemplates.Avatar).Copy().Require<PlayerParts>();
        parts.HorseController.Enabled = false;
        parts.Animator.SetBool("PreventSwitching", true);
        scope.Install(new PlayerCustomizationInstaller(parts));
        scope.Inject(parts.RenderCamera);
        scope.Complete();
        // Fired after Complete, when the avatar's scope is set up and its services can receive it.
        Services.Signals.Fire(new OnGameStarted());
    }

    private void Receive<T>(T response)
        where T : IMethodMessageResponse => Services.Signals.Fire(new MethodMessage<T>(0, 0, response));
}
