/*
 * Base of the gallery pages that show one fight-related window. Install binds the services,
 * Describe then initializes them, fills the inventory and asks the subclass for its Content.
 * Continue waits for the window, lets Operate bring it into the wanted state and finally sets
 * isShown, which makes the page ready.
 */
using System.Collections;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.World;
using MorvaneWorld.Encounter;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Preview;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Encounter;

/// <summary>A window related to fights, for a player with some swords, bombs and lures.</summary>
public abstract class EncounterPage : ItemWindowPage, ITutorialState
{
    private bool isShown;

    public virtual bool IsTutorialFinished => true;

    public sealed override bool IsReady => isShown;

    protected IPlayerInventory Inventory => Services.Resolve<IPlayerInventory>();

    /// <summary>
    /// Throws if no monster has this slug, so a renamed record shows up at once.
    /// </summary>
    protected static Monster Monster(Catalogues all, string slug) => all.Monsters.Records.First(monster => monster.Slug == slug);

    protected override void Install(Container services)
    {
        services.BindInstance(Stub.Of<IPoiModule>());
        // The page itself answers as the tutorial state, so a subclass changes it by overriding
        // IsTutorialFinished.
        services.BindInstance<ITutorialState>(this);
        services.BindInstance<FightSettings>(CombatFeature.Settings);
        // Fixed weather keeps the window's contents independent of the real weather and time.
        services.BindInstance<IWeatherProvider>(new FixedWeather(
            new WeatherConditions(GetWeatherResponse.WeatherCode.Clear, TimeOfDay.Day, MoonPhase.RegularMoon, 30, sunRising: false)));
        services.BindInstance(WorldFeature.WeatherSettings);
        services.Bind<WeatherModule>();
        services.Install(new CombatPreparationInstaller());
        base.Install(services);
    }

    protected sealed override IWindowContent Describe(Catalogues all)
    {
        Services.Resolve<WeatherModule>().InitializeModule();
        Services.Resolve<IWorldProgress>().Initialize(level: 1);
        // The index runs on across both lists, so the quantities all differ: 1, 3, 5 and 7 bombs,
        // then 9, 11 and 13 lures.
        foreach (var (index, item) in all.Bombs.Records.Take(4).Concat<Item>(all.Lures.Records.Take(3)).Index())
            Inventory.AddItem(item, 1 + index * 2);
        return Content(all);
    }

    protected abstract IWindowContent Content(Catalogues all);

    protected sealed override IEnumerator Continue(WindowsManager manager)
    {
        yield return Wait.Until(() => manager.Object.GetComponentInChildren<IWindow>() is { } window && window.IsShown());
        // A nest opens one of its views first.
        yield return Wait.Seconds(0.4f);
        Operate(manager.Object);
        // Checked after Operate, so that previews which it brings up are waited for too. Without
        // any previews the condition holds immediately.
        yield return Wait.Until(() => manager.Object.GetComponentsInChildren<RenderUi3d>().TrueForAll(preview => !preview.IsLoading));
        isShown = true;
    }

    /// <summary>Brings the window into the state that the page demonstrates.</summary>
    protected virtual void Operate(SceneObject windows)
    {
    }
}
