/*
 * Runs a fight in a TestGame and lets tests act on it through pointer input and signals. The
 * constructor returns only when the fight is loaded and the player engaged; from then on Frame,
 * Wait and Until advance it in fixed steps of frameTime. Hits collect in Dealt and Taken, and
 * Dispose fails the test if a warning was logged.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;

namespace MorvaneWorld.Tests.Content.Combat;

/// <summary>A real fight, controlled by the pointer. By default the monster does not attack.</summary>
internal sealed class Sparring : IDisposable
{
    private readonly TestGame game = new();
    private readonly double frameTime;

    public Sparring(
        FightSetup? setup = null, int framesASecond = 60, Func<PlayerConditions, PlayerConditions>? adjust = null, bool strikesBack = false)
    {
        Host.Chance = new Chance(1);
        frameTime = 1.0 / framesASecond;
        Arena = new FightArena();
        var isEngaged = false;
        Signals.Subscribe<OnPlayerEngaged>(() => isEngaged = true);
        // Enemy is read at the time of the hit, so subscribing before it is assigned works.
        Signals.Subscribe<OnHit>(hit => (hit.Character == Enemy ? Dealt : Taken).Add(hit));
        Arena.Begin((setup ?? new("ditch_hound")) with { Adjust = adjust });
        // The class's own Until cannot serve here: its message reads SwordState, which needs
        // Player.
        TestWait.Until(() =>
        {
            Frame();
            Assert.Empty(Complaints);
            return Arena.Fight is not null;
        });
        Player = Arena.Fight!.GetPlayer()!;
        Enemy = Arena.Fight.GetEnemy()!;
        if (!strikesBack)
            Enemy.Brain!.Cleanup();
        Until(() => isEngaged);
    }

    public FightArena Arena { get; }

    public PlayerCharacter Player { get; }

    public Enemy Enemy { get; }

    public List<OnHit> Dealt { get; } = [];

    public List<OnHit> Taken { get; } = [];

    public Host Host => game.Host;

    public SignalBus Signals => Arena.Services.Signals;

    public string? SwordState => Player.SwordModule.CurrentState?.ToString();

    public Vector2 Middle => Host.Screen.Size / 2;

    private List<string> Complaints => [.. game.Log.Where(entry => entry.Level >= LogLevel.Warning).Select(entry => entry.ToString())];

    public void Frame() => game.Frame(frameTime);

    /// <summary>
    /// Rounds to whole frames: at 10 frames a second, 0.04 seconds runs none.
    /// </summary>
    public void Wait(double seconds) => game.Frames((int)Math.Round(seconds / frameTime), frameTime);

    public void Until(Func<bool> condition, double seconds = 20)
    {
        for (var waited = 0.0; !condition(); waited += frameTime)
        {
            Assert.True(waited < seconds, $"Still waiting, with the sword in \"{SwordState}\".");
            Frame();
        }
    }

    public void Swipe(SwipeDirection direction) => Drag([Middle, Middle + 300 * direction switch
    {
        SwipeDirection.Up => Vector2.UnitY,
        SwipeDirection.Down => -Vector2.UnitY,
        SwipeDirection.Left => -Vector2.UnitX,
        _ => Vector2.UnitX,
    }]);

    public void Drag(Vector2[] way)
    {
        // The whole stroke happens between two frames. A single point makes a tap, an empty array
        // throws.
        Host.Input.PressPointer(way[0]);
        Array.ForEach(way, Host.Input.MovePointer);
        Host.Input.ReleasePointer(way[^1]);
        Frame();
        Frame();
    }

    /// <summary>Returns the health that the player loses by a hit with 100 damage.</summary>
    public float Suffer()
    {
        Player.HealthModule.DecreaseHealth(new Damage(100), HitType.Default, SwipeDirection.None);
        return Taken[^1].Damage.Value;
    }

    public void Dispose()
    {
        // Read before the game is disposed, but asserted afterwards, so a failing check still
        // releases the game.
        var complaints = Complaints;
        game.Dispose();
        Assert.Empty(complaints);
    }
}
