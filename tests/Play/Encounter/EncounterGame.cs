/*
 * Gives encounter tests a running game and helpers that wait until windows have come to rest. The
 * constructor plays until no window keeps the window manager busy, so a test begins on the free
 * map. Show fires the signal and leaves the waiting to Shown, while the input helpers let Settle
 * frames pass after acting.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.Player;

namespace MorvaneWorld.Tests.Play.Encounter;

/// <summary>A new player on the map. Tests open the windows before and after fights.</summary>
public abstract class EncounterGame : IDisposable
{
    /// <summary>Longer than any animation of the windows.</summary>
    protected const int Settle = 40;

    protected EncounterGame(bool simulatesAr = false)
    {
        Game = new(isDeveloper: true, simulatesAr: simulatesAr);
        Game.Play();
        Game.Until(() => IsOnMap);
    }

    protected WholeGame Game { get; }

    protected Catalogues All => Game.Get<Catalogues>();

    protected IPlayerInventory Inventory => Game.Get<IPlayerInventory>();

    protected bool IsOnMap => !Game.Get<GuiModule>().IsWindowManagerBusy();

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Throws if the slug is missing or belongs to more than one monster.
    /// </summary>
    protected Monster Monster(string slug) => All.Monsters.Records.Single(monster => monster.Slug == slug);

    protected T Show<T>(IWindowContent content) where T : Component, IWindow
    {
        Game.Signals.Fire(new ShowWindow(content));
        return Shown<T>();
    }

    /// <summary>
    /// Waits for the window to report itself as shown, then for its animation.
    /// </summary>
    protected T Shown<T>() where T : Component, IWindow
    {
        Game.Until(() => Game.Host.Scenes.Find<T>()?.IsShown() == true);
        Game.Frames(Settle);
        return Game.Host.Scenes.Find<T>()!;
    }

    protected void PointAt(Vector2 place)
    {
        Game.Host.Input.MovePointer(place);
        Game.Frames(Settle);
    }

    protected void Press(Component element)
    {
        Game.Until(() => Game.IsListening);
        Game.Click(element);
        Game.Frames(Settle);
    }

    protected void Escape()
    {
        Game.Host.Input.PressKey(Key.Escape);
        Game.Host.Input.ReleaseKey(Key.Escape);
        Game.Frames(Settle);
    }

    /// <summary>
    /// The returned list keeps growing with later signals, so call this before the action under
    /// test.
    /// </summary>
    protected List<T> Record<T>() where T : notnull
    {
        var fired = new List<T>();
        Game.Signals.Subscribe<T>(fired.Add);
        return fired;
    }
}
