/*
 * Gives tests a running game on the map and the calls to take an encounter from loading to its
 * end. A test usually calls Enter for the place, then Run for a mechanic, plays it with Hold and
 * Answer, and finishes with AssertBackOnMap. The signal handlers set up in the constructor keep
 * ReadyCount and the blockers of the back key current for these methods.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>The whole game on the map, with the steps of an encounter that a graph would run.</summary>
public abstract class EnviroGame : IDisposable
{
    /// <summary>
    /// Holds the senders themselves, so a sender that blocks twice is stored once and a single
    /// release removes it.
    /// </summary>
    private readonly HashSet<object> backKeyBlockers = [];

    protected EnviroGame()
    {
        Game.Play();
        Game.Signals.Subscribe<EnviroReady>(() => ReadyCount++);
        Game.Signals.Subscribe<PreventGUIBack>(signal => backKeyBlockers.Add(signal.Value));
        Game.Signals.Subscribe<AllowGUIBack>(signal => backKeyBlockers.Remove(signal.Value));
    }

    protected WholeGame Game { get; } = new();

    protected EnviroModule Enviro => Game.Get<EnviroModule>();

    protected EnviroMechanicModule Slot => Game.Get<EnviroMechanicModule>();

    protected FadeController Fade => Game.Get<FadeController>();

    protected int ReadyCount { get; private set; }

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Enter(string background = "meadow")
    {
        // Read before loading starts, so a signal fired during the call still counts. Comparing
        // with the earlier value lets Enter be used repeatedly in a test.
        var before = ReadyCount;
        Enviro.LoadEnviro(Vector3.Zero, background);
        Game.Until(() => ReadyCount > before);
    }

    protected T Run<T>(T mechanic)
        where T : IEnviroMechanic
    {
        Slot.QueueMechanicForStart(mechanic);
        mechanic.Load();
        // Both the mechanic and the asset loading must be idle before the loaded signal goes out;
        // Prepare and the start of the queued mechanic rely on this order.
        Game.Until(() => !mechanic.IsBusy && !Game.Get<IAddressablesManager>().IsBusy);
        Game.Signals.Fire(new EnviroMechanicLoadedSignal(mechanic.Type));
        Game.Frames(1);
        mechanic.Prepare(Enviro.StartPosition);
        Slot.StartQueuedMechanic();
        return mechanic;
    }

    protected void Hold(Key key, int frames)
    {
        Game.Host.Input.PressKey(key);
        Game.Frames(frames);
        Game.Host.Input.ReleaseKey(key);
    }

    /// <summary>Clicks the button with this text as soon as it is visible.</summary>
    protected void Answer(string term)
    {
        Game.Until(() => Find() is not null);
        Game.Frames(30);
        // The label is looked up again after the 30 frames, in case it was replaced meanwhile.
        Game.Click(Find()!);

        Label? Find() => Game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<Label>())
            .FirstOrDefault(label => label?.Text == Texts.Translate(term));
    }

    protected void AssertBackOnMap()
    {
        Game.Frames(70);
        Assert.False(Enviro.IsActive);
        Assert.False(Slot.HasMechanic);
        Assert.False(Fade.Canvas.Enabled);
        Assert.Null(Game.Get<IBackgroundManager>().CurrentBackground);
        Assert.Equal(PlayerState.Map, Game.Get<PlayerStates>().State);
        Assert.True(Game.Get<CameraModule>().IsRunning());
        Assert.True(Game.Get<CameraModule>().CurrentCamera is { IsActiveAndEnabled: true, Transform.Position.Y: > 10 });
        // Other senders may still block the back key; the encounter module itself must have
        // released it.
        Assert.DoesNotContain(Enviro, backKeyBlockers);
    }
}
