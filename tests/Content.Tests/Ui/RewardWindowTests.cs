/*
 * Tests the reward windows: a pack hands out its items one by one, an empty pack leaves nothing
 * open, and a level-up lists the grown stats in order. The constructor fills the asset table,
 * binds the window kinds and completes the scope before it creates the manager. Tests open windows
 * through Show, which fires the signal and runs frames before it looks for the view.
 */
using MorvaneWorld.Content;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.Content.World;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.Platform;
using MorvaneWorld.Tests.Engine;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Content.Ui;

public sealed class RewardWindowTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container scope = new();
    private readonly ItemIcons icons;
    private readonly WindowsManager manager;

    public RewardWindowTests()
    {
        GameTexts.Load();
        var assets = new AssetTable();
        CatalogueAssets.AddTo(assets);
        WindowBook.AddTo(assets);
        scope.Install(new AddressablesInstaller(assets));
        scope.BindInstance(new GuiSettings());
        scope.Bind<ItemIcons>();
        // The kinds have to be bound before Complete, because the manager gets its loaders from
        // this scope through ResolveAll.
        foreach (var kind in RewardWindows.All)
            kind.Bind(scope);
        scope.Complete();
        icons = scope.Resolve<ItemIcons>();
        manager = new Template(WindowLayer.Manager).Copy(null, scope).Require<WindowsManager>();
        manager.Initialize(scope.ResolveAll<IWindowLoader>());
    }

    public void Dispose()
    {
        scope.Dispose();
        game.Dispose();
    }

    private T Show<T>(IWindowContent content)
        where T : class
    {
        scope.Signals.Fire(new ShowWindow(content));
        game.Frames(20);
        return manager.Object.GetComponentInChildren<T>()!;
    }

    private Item Thing(string slug) => new(icons) { Slug = slug, Name = slug };

    [Fact]
    public void A_pack_gives_one_thing_at_a_press()
    {
        var pack = new Pack(icons) { Slug = "pack_travellers_sack", PrefabPath = "ui/packs/lost" };
        var view = Show<PackClaimView>(new ItemClaimWindowData(pack, [(Thing("potion_a"), 1), (Thing("potion_b"), 12_000), (Thing("potion_c"), 2)], BigOpenSfx: false));
        var seen = new List<string>();
        // The same view serves all three items, so one window is open at the start of each pass,
        // and the third press closes it.
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(1, manager.GetOpenedWindowsCount());
            seen.Add($"{view.ItemName.Text} {view.Quantity.Text.Text}");
            view.ContinueButton.Press();
            game.Frames(40);
        }

        // The label does not spell out 12,000 but stops at "9999+"; 1 and 2 appear as they are.
        Assert.Equal(["potion_a 1", "potion_b 9999+", "potion_c 2"], seen);
        Assert.Equal(0, manager.GetOpenedWindowsCount());
        Assert.True(view.IsDestroyed);
    }

    [Fact]
    public void An_empty_pack_holds_nobody_up()
    {
        // No view is expected to remain, so any component type will do and the result is ignored.
        Show<Component>(new ItemClaimWindowData(new Pack(icons), [], BigOpenSfx: false));
        Assert.Equal(0, manager.GetOpenedWindowsCount());
        // A window that opens afterwards shows that the empty pack has not blocked the queue.
        Assert.NotNull(Show<LetterWindow>(new LetterData("Anybody there?")));
    }

    [Fact]
    public void A_level_shows_what_has_grown_in_order()
    {
        BasicStat Stat(string name, int priority) => new(icons) { Slug = "stat_" + name, Name = name, Priority = priority };
        var window = Show<LevelUpWindow>(new LevelUpWindowData(7, [(Stat("b", 2), 1), (Stat("a", 2), 2), (Stat("B", 2), 3), (Stat("z", 1), 4)]));
        game.Frames(60);
        var rows = window.ItemsRoot.Object.GetComponentsInChildren<RewardItemSlot>();
        // z comes first with priority 1. The three with priority 2 come out as B, a, b, which fits
        // both an ordinal comparison of names, capitals first, and falling amounts (3, 2, 1).
        Assert.Equal(["z", "B", "a", "b"], rows.Select(row => row.HeldItem!.Name));
        Assert.StartsWith("+4", rows[0].ValueLabel!.Text, StringComparison.Ordinal);

        window.Close();
        game.Frames(40);
        window = Show<LevelUpWindow>(new LevelUpWindowData(8, []));
        // Without grown stats the level is still written, but the area for the items is switched
        // off.
        Assert.Equal(("8", false), (window.LevelText.Text, window.ItemsArea.ActiveSelf));
    }
}
