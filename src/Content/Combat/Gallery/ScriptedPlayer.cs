/*
 * Plays a fight by pressing, moving and releasing the pointer and firing the signals of buttons.
 * The fight must be running when the constructor is called, as it reads the player and the enemy
 * and then starts Play. That routine picks one action at a time and waits for it, so two gestures
 * never share the pointer. Event handlers only set isFinisherOpen and willParry, which Play reads
 * on its next pass.
 */
using System.Collections;
using MorvaneWorld.Combat;

namespace MorvaneWorld.Content.Combat;

/// <summary>Plays a fight automatically by simulating pointer input.</summary>
public sealed class ScriptedPlayer
{
    /// <summary>No swipe is made when the monster's next hit is closer than this, in seconds.</summary>
    private const float Caution = 0.75f;

    /// <summary>Intended time between raising the sword and the hit, in seconds.</summary>
    private const float ParryLead = 0.2f;

    /// <summary>Time between raising the sword and the start of an attack that is too fast to be timed.</summary>
    private const float EarlyLead = 0.1f;

    private static readonly Vector2[] Swipes = [new(1, 0), new(-1, 0), new(0, -1), new(0, 1)];

    private readonly Host host = Host.Current;
    private readonly Fight fight;
    private readonly PlayStyle style;
    private readonly Chance chance;
    private readonly SignalBus signalBus;
    private readonly PlayerCharacter player;
    private readonly Enemy enemy;
    private readonly float finisherMoment;
    private bool isFinisherOpen;
    private bool willParry;
    private double nextBlow;
    private int blows;

    /// <param name="chance">A separate random generator, so that it does not affect the monster's.</param>
    public ScriptedPlayer(FightArena arena, PlayStyle style, Chance chance)
    {
        fight = arena.Fight!;
        this.style = style;
        this.chance = chance;
        signalBus = arena.Services.Signals;
        player = fight.GetPlayer()!;
        enemy = fight.GetEnemy()!;
        finisherMoment = arena.Services.Resolve<FightSettings>().FinisherSettings.Duration;
        // Decided once per added cooldown, and cleared by Parry, so that one decision leads to at
        // most one parry.
        enemy.AttackModule.OnCooldownAdded += () => willParry = chance.Happens(style.ParryChance);
        RoutineRunner.PlayRoutine(Play());
    }

    private bool IsOver => fight.Result is not null || fight.GetEnemy() is null;

    /// <summary>
    /// A player without a brain or state counts as engaged, because null matches neither name.
    /// </summary>
    private bool IsEngaged => player.Brain?.CurrentState?.ToString() is not ("stalled" or "engage");

    private double Now => host.Clock.RealTime;

    private Vector2 Middle => host.Screen.Size / 2;

    private float Error => chance.Range(-style.TimingError, style.TimingError);

    private IEnumerator Play()
    {
        using var finishing = signalBus.Subscribe<FinisherStarted>(() => isFinisherOpen = true);
        while (!IsOver)
        {
            // The order is the priority: an open finisher comes before a parry, and both before
            // attacks. A close hit holds back swipes only if willParry is set. The bomb branch
            // does not yield, so it relies on ThrowRequested or the cooldown to let the next pass
            // go on. The finite check keeps an idle player from striking at the start, when
            // nextBlow is still 0.
            if (isFinisherOpen)
                yield return Finish();
            else if (willParry && enemy.AttackModule.TimeToHit < Caution)
                yield return Parry();
            else if (IsEngaged && style.CastsSigns && player.GetModule<SignsModule>() is { } signs && signs.CooldownController.CanBeCasted())
                yield return Cast(signs);
            else if (IsEngaged && style.ThrowsBombs && player.BombModule is { ThrowRequested: false, BombController.CanThrow: true } bombs
                && bombs.CooldownController.CanBeCasted())
                bombs.RequestThrow();
            else if (IsEngaged && Now >= nextBlow && float.IsFinite(style.BlowInterval))
                yield return Strike();
            else
                yield return null;
        }
    }

    private IEnumerator Strike()
    {
        nextBlow = Now + style.BlowInterval * chance.Range(0.9f, 1.1f);
        // Reach is a fifth of the screen's width in both axes, so a swipe is 400 pixels long on a
        // screen 1000 wide.
        var reach = Swipes[blows++ % Swipes.Length] * host.Screen.Size.X * 0.2f;
        return Drag([Middle - reach, Middle, Middle + reach]);
    }

    private IEnumerator Parry()
    {
        willParry = false;
        var windUp = enemy.AttackModule.TimeToHit - enemy.AttackModule.GetCooldown();
        // Lead is how long before the hit the sword goes up. For the average style, a wind-up of
        // 0.4 is below 0.35 + 0.2, so lead is 0.5, which is 0.1 before the attack starts. With a
        // wind-up of 1 and an error of 0.2, lead is 0.4; the minimum keeps it from exceeding 0.65,
        // the moment of recognition.
        var lead = windUp < style.Reaction + ParryLead
            ? windUp + EarlyLead
            : MathF.Min(ParryLead + MathF.Abs(Error), windUp - style.Reaction);
        // The margin of one and a half frames, 25 ms at 60 frames per second, makes the press
        // early rather than late. An opening finisher cancels the parry before the pointer is
        // down.
        yield return Wait.Until(() => IsOver || isFinisherOpen || enemy.AttackModule.TimeToHit < lead + host.Clock.FrameTime * 1.5f);
        if (IsOver || isFinisherOpen)
            yield break;
        host.Input.PressPointer(Middle);
        // Holds the sword up until the next hit is more than 0.95 seconds away. The end of the
        // fight also leads to the release, so the pointer does not stay down.
        yield return Wait.Until(() => IsOver || enemy.AttackModule.TimeToHit > Caution + 0.2f);
        host.Input.ReleasePointer(Middle);
        yield return null;
        yield return null;
    }

    private IEnumerator Finish()
    {
        var sword = player.GetModule<SwordModule>()!;
        var moment = finisherMoment + Error;
        yield return Wait.Until(() => IsOver || sword.GetFinisherProgress() >= moment);
        signalBus.SafeFire(new FinisherTapped());
        // Cleared only after the tap, or Play would start the same finisher again. Swipes then
        // pause for a second.
        isFinisherOpen = false;
        nextBlow = Now + 1;
    }

    private IEnumerator Cast(SignsModule signs)
    {
        signalBus.SafeFire(new SignsButtonPressedSignal());
        yield return Wait.RealSeconds(0.5f);
        var shape = signs.AvailableSigns.OfType<ScriptablePyrraSign>().First().GestureList[0].Gesture.Lines[0].Points;
        // Moves the centre of the shape's unit square to the middle of the screen and scales it to
        // 60 percent of the width. The first point is repeated to close the outline.
        yield return Drag([.. shape.Append(shape[0]).Select(point => Middle + (point - new Vector2(0.5f)) * host.Screen.Size.X * 0.6f)]);
        yield return Wait.Until(() => IsOver || !signs.IsEnabled);
    }

    /// <summary>Moves the pointer within two frames, so that a swipe does not take longer at low frame rates.</summary>
    private IEnumerator Drag(Vector2[] way)
    {
        host.Input.PressPointer(way[0]);
        yield return null;
        Array.ForEach(way, host.Input.MovePointer);
        yield return null;
        host.Input.ReleasePointer(way[^1]);
        yield return null;
    }
}
