/*
 * Puts a playing game under load and measures what stays behind. OpenEverything and Fight both
 * finish through CloseWindows, so the next call starts without open windows and they can be
 * repeated in turn. Measure is meant for the pauses between such rounds: a caller takes one
 * footprint after some warming up and another after more rounds, and compares them.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Character;
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.News;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Options;
using MorvaneWorld.Poi;
using MorvaneWorld.Rewards;
using MorvaneWorld.Shop;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Opens all panels and many windows, plays fights, and counts the remaining objects. Needs developer mode.</summary>
public sealed class LongRun(WholeGame game)
{
    private static readonly GUIPanelIdentifier[] Panels =
    [
        GUIPanelIdentifier.Alchemy, GUIPanelIdentifier.Shop, GUIPanelIdentifier.Tasks, GUIPanelIdentifier.Journal, GUIPanelIdentifier.Bestiary,
        GUIPanelIdentifier.Character, GUIPanelIdentifier.Social,
    ];

    /// <summary>
    /// An empty queue is not enough, because the window manager can still be busy when nothing is
    /// queued any more.
    /// </summary>
    private bool AreWindowsClosed => game.Get<GuiModule>().PopUpsQueueCount() == 0 && !game.Get<GuiModule>().IsWindowManagerBusy();

    /// <summary>The objects that remain after a round, not counting those on the map, whose number varies.</summary>
    public readonly record struct Footprint(int Objects, int Subscriptions, long ManagedBytes);

    /// <returns>The number of opened windows and panels.</returns>
    public int OpenEverything()
    {
        var all = game.Get<Catalogues>();
        var potion = all.Potions.Records.First();
        var offer = game.Get<Storage<ShopItem>>().GetFirst();
        IWindowContent[] contents =
        [
            new SettingsData(), new FtuxOnboardingWindowData(FtuxType.Alchemy), new NewsHubWindowData(PlayWelcomeSfx: false),
            new WeatherDetailsWindowData(), new ItemSalesInfoData(), new LetterData("A letter."), new ShopPurchaseWindowData(offer),
            new InventoryItemData(potion, LocalItemEffect: false, ComesFromType.InventoryItems), new MonsterKnowledge(3, 0, all.Monsters.Records.First(), true),
            new MessageBoxContent("A title", "A message", "Yes", () => { }, "No", null), new LevelUpWindowData(2, []), new NestAvailableData(),
            new ItemPreviewWindowData(all.Swords.Records.First(), IsEquipped: false),
        ];
        foreach (var content in contents)
        {
            // Waits until the window is really open, as CloseWindows could otherwise find nothing
            // to close and return too early.
            game.Signals.Fire(new ShowWindow(content));
            game.Until(() => game.Get<GuiModule>().OpenedPopUpCount() > 0);
            CloseWindows();
        }

        foreach (var panel in Panels)
        {
            game.Signals.Fire(new OpenPanelSignal(panel));
            game.Frames(60);
            CloseWindows();
            // Going back to the map lets each panel open from the same state, and leaves none open
            // for a following fight.
            game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Map));
            game.Frames(30);
        }

        // 13 windows and 7 panels give 20.
        return contents.Length + Panels.Length;
    }

    public void Fight()
    {
        game.Get<CommandRunner>().Run("Fight(\"ditch_hound\")");
        CombatPreparationWindow? window = null;
        // The condition also assigns the window at each poll, so after the wait it holds the one
        // that is shown. While none is found, the comparison with true fails and the wait goes on.
        game.Until(() => (window = game.Host.Scenes.Find<CombatPreparationWindow>())?.IsShown() == true && game.IsListening);
        game.Frames(45);
        game.Click(window!.Controller.FightButton);
        var graphs = game.Get<BehaviourGraphModule>();
        game.Until(() => graphs.CurrentGraph?.CurrentNodeOfType<FightNode>() is not null);
        game.SkipTime(TimeSpan.FromSeconds(4));
        // Hits the enemy's health directly instead of playing the fight, with damage large enough
        // to end it at once.
        graphs.CurrentGraph!.CurrentNodeOfType<FightNode>()!.Enemy.HealthModule
            .DecreaseHealth(new Damage(1_000_000, Vulnerability.Type.Fire), HitType.Default, SwipeDirection.None);
        game.Until(() => !graphs.IsBusy);
        game.Frames(60);
        CloseWindows();
    }

    public Footprint Measure()
    {
        // Map points come and go, so they are hidden and get 300 frames to disappear before
        // anything is counted. Resume must follow, or later rounds would play on a map without
        // them.
        game.Get<PoiModule>().Hide();
        game.Frames(300);
        // Objects with finalizers need two collections: the first finds them, and the one forced
        // by GetTotalMemory frees them after their finalizers have run.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        var footprint = new Footprint(
            game.Host.Scenes.AllObjects(includeInactive: true).Count(), game.Signals.SubscriptionCount, GC.GetTotalMemory(forceFullCollection: true));
        game.Get<PoiModule>().Resume();
        game.Frames(60);
        return footprint;
    }

    /// <summary>
    /// Presses Escape only while a window is open. If one is merely queued or closing, it just
    /// waits, because Escape would then act on the panel beneath.
    /// </summary>
    private void CloseWindows() => game.Until(() =>
    {
        game.Frames(30);
        if (!AreWindowsClosed && game.Get<GuiModule>().OpenedPopUpCount() > 0)
            game.Press(Key.Escape);
        return AreWindowsClosed;
    });
}
