using MorvaneWorld.Geo;
using MorvaneWorld.Hud;

namespace MorvaneWorld.World;

/// <summary>
/// Movement input: W A S D or the arrow keys run relative to the view, walk with Shift, and go faster with Space. A right click runs to a
/// position, and with Ctrl jumps there. A recorded track is played until the player moves.
/// </summary>
public sealed class WalkerControls(
    Walker walker,
    StartPlace start,
    GameSession session,
    LocationSettings settings,
    IMapModule map,
    LocationDataAnalyzer analyzer,
    SignalBus signalBus,
    ICameraSource cameras,
    IInputController pointer) : IInitializable, ITickable
{
    /// <summary>Beyond this distance the map projection is too inaccurate, so the game is restarted at the new position.</summary>
    private const double MaxJump = 100_000;
    private const float MaxClickDistance = 800;

    private TrackPlayer? track;
    private Vector2 heldKeys;
    private Vector2 ahead = Vector2.UnitY;
    private bool hasGameStarted;
    private bool isMapHidden;
    private bool isWindowOpen;
    private bool isPanelOpen;
    private bool isMenuOpen;

    /// <summary>Whether the player sees the map. The menu leaves it visible.</summary>
    public bool IsMapInSight => !isMapHidden && !isWindowOpen && !isPanelOpen;

    public void Initialize()
    {
        signalBus.Subscribe<OnGameStarted>(() => hasGameStarted = true);
        signalBus.Subscribe<HideMap>(() => isMapHidden = true);
        signalBus.Subscribe<ShowMap>(() => isMapHidden = false);
        signalBus.Subscribe<WindowOpeningSignal>(() => isWindowOpen = true);
        signalBus.Subscribe<AllWindowsClosedSignal>(() => isWindowOpen = false);
        signalBus.Subscribe<MapToggled>(map => isPanelOpen = !map.IsOn);
        signalBus.Subscribe<MenuToggledSignal>(menu => isMenuOpen = menu.Opening);

        // Not played again when the game is restarted within the same run.
        if (settings.TrackFile is { } file && session.Sessions == 0)
            track = TrackPlayer.Open(file);
    }

    public void Tick()
    {
        if (!walker.IsPlaced)
        {
            if ((track?.Start ?? start.TryGet()) is { } place)
                walker.PlaceAt(place);
            return;
        }

        // Whatever opens ends a run. Otherwise what the player had clicked could open between two windows.
        if (!IsMapInSight || isMenuOpen)
            walker.CancelPath();

        // The player cannot move during the loading screen and encounters.
        if (!hasGameStarted || isMapHidden)
        {
            walker.Step(Vector2.Zero, 0);
            return;
        }

        var input = Host.Current.Input;
        var clock = Host.Current.Clock;
        // Keys that are meant for a window or panel must not move the player.
        var takesKeys = !input.TextHasFocus && !isWindowOpen && !isPanelOpen;
        if (takesKeys && !isMenuOpen)
            input.UseKeysToSteer();
        var steering = takesKeys ? Steering(input) : Vector2.Zero;
        if (steering != Vector2.Zero || input.SecondaryClick != null)
            track = null;
        if (input.SecondaryClick is { } click && !pointer.IsPointerOverUI())
            GoTo(click, atOnce: input.IsHeld(Key.LeftControl) || input.IsHeld(Key.RightControl));

        walker.WantsHorse = takesKeys && input.IsHeld(Key.Space);
        if (track == null)
            walker.Step(steering, Speed(input) * clock.UnscaledFrameTime);
        else if (track.Advance(clock.UnscaledFrameTime) is { } step)
            walker.Follow(step);
        else
            walker.Step(Vector2.Zero, 0);
    }

    /// <summary>Moves the player directly to another geographic position.</summary>
    public void JumpTo(S2LatLng place)
    {
        if (!place.IsValid)
            return;
        if (walker.IsPlaced && walker.Place.DistanceTo(place) > MaxJump)
        {
            start.Remember(place, now: true);
            signalBus.Fire(new ResetGame());
            return;
        }

        walker.PlaceAt(place);
        if (map.Initialized)
            analyzer.SetTargetPositionWithoutSmoothing(walker.Place);
        signalBus.SafeFire(new PlayerJumpedSignal(walker.Place));
    }

    /// <summary>Moves the player to the nearest position at this distance from a place, with no house in between.</summary>
    public void JumpBeside(Vector3 place, float distance)
    {
        const int directions = 16;
        var maps = map.MapsService!;
        var here = maps.FromLatLngToVector3(walker.Place);
        var free = Enumerable.Range(0, directions)
            .Select(turn => Vector3.Transform(Vector3.UnitX * distance, Matrix4x4.CreateRotationY(turn * MathF.Tau / directions)))
            .Where(way => Enumerable.Range(1, 4).All(part => !walker.IsBlocked(maps.FromVector3ToLatLng(place + way * part / 4))))
            .Select(way => place + way);
        JumpTo(maps.FromVector3ToLatLng(free.DefaultIfEmpty(place).MinBy(spot => Vector3.Distance(spot, here))));
    }

    /// <summary>Runs towards a position in the world until <paramref name="hasArrived"/>, unless something else ends the run.</summary>
    public void RunTo(Vector3 position, Func<bool> hasArrived, Action onArrival)
    {
        track = null;
        walker.WalkTo(map.MapsService!.FromVector3ToLatLng(position), hasArrived, onArrival);
    }

    private void GoTo(Vector2 click, bool atOnce)
    {
        if (!map.Initialized || cameras.CurrentCamera.ScreenToRay(click).AtHeight(0) is not { } ground)
            return;
        // Limits the distance, because a click near the horizon refers to a very distant position.
        var here = map.MapsService!.FromLatLngToVector3(walker.Place);
        var place =
            map.MapsService.FromVector3ToLatLng(Vector3.Lerp(here, ground, MathF.Min(1, MaxClickDistance / Vector3.Distance(here, ground))));
        if (atOnce)
            JumpTo(place);
        else
            walker.WalkTo(place);
    }

    private Vector2 Steering(Input input)
    {
        var keys = new Vector2(Way(Key.D, Key.Right) - Way(Key.A, Key.Left), Way(Key.W, Key.Up) - Way(Key.S, Key.Down));
        // With a camera that follows the heading, walking sideways or backwards would rotate it forever. The direction is therefore kept
        // while the keys are held, unless the player rotates the view. The same applies to a detour around an obstacle.
        if (keys != heldKeys || keys == Vector2.UnitY && !walker.IsAvoidingObstacle || Host.Current.Input.Touches.Count > 0)
            ahead = Ahead();
        heldKeys = keys;
        return ahead * keys.Y + new Vector2(ahead.Y, -ahead.X) * keys.X;

        int Way(Key letter, Key arrow) => input.IsHeldAt(letter) || input.IsHeld(arrow) ? 1 : 0;
    }

    private Vector2 Ahead()
    {
        var view = cameras.CurrentCamera.Transform;
        // For a camera that looks straight down, the up axis is the forward direction.
        var forward = new Vector2(view.Forward.X, view.Forward.Z);
        return Vector2.Normalize(forward.LengthSquared() < 0.01f ? new Vector2(view.Up.X, view.Up.Z) : forward);
    }

    private float Speed(Input input) =>
        walker.WantsHorse ? settings.RidingSpeed
        : input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift) ? settings.WalkingSpeed
        : settings.RunningSpeed;
}
