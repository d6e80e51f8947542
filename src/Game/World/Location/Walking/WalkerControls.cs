using MorvaneWorld.Core;
using MorvaneWorld.Geo;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.World;

/// <summary>
/// The player's hands: W A S D walk as the map is seen, Shift runs, Space rides, a right click runs somewhere and
/// with Ctrl jumps there at once. A recorded walk goes on until a key is touched.
/// </summary>
public sealed class WalkerControls(
    Walker walker,
    StartPlace start,
    GameSession session,
    LocationSettings settings,
    IMapModule map,
    LocationDataAnalyzer analyzer,
    SignalBus signalBus,
    ICameraSource? cameras = null,
    IInputController? pointer = null) : IInitializable, ITickable
{
    /// <summary>Farther away the plane on which the map is drawn would no longer be true: the game begins anew there.</summary>
    private const double FarthestJump = 100_000;
    private const float FarthestClick = 800;

    private TrackPlayer? track;
    private Vector2 heldKeys;
    private Vector2 ahead = Vector2.UnitY;
    private bool hasGameStarted;
    private bool isMapHidden;
    private bool isWindowOpen;
    private bool isPanelOpen;

    public void Initialize()
    {
        signalBus.Subscribe<OnGameStarted>(() => hasGameStarted = true);
        signalBus.Subscribe<HideMap>(() =>
        {
            // The player comes back to where they left the map, and does not run on from there.
            isMapHidden = true;
            walker.GiveUpWay();
        });
        signalBus.Subscribe<ShowMap>(() => isMapHidden = false);
        signalBus.Subscribe<WindowOpeningSignal>(() => isWindowOpen = true);
        signalBus.Subscribe<AllWindowsClosedSignal>(() => isWindowOpen = false);
        signalBus.Subscribe<PlayerStateChangedSignal>(change => isPanelOpen = change.NewState == PlayerState.GUIPanel);

        // When only the game begins anew, the player is not sent back to where the walk began.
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

        // Neither a key nor a recorded walk leads anybody away while the loading screen or an encounter shows.
        if (!hasGameStarted || isMapHidden)
        {
            walker.Step(Vector2.Zero, 0);
            return;
        }

        var input = Host.Current.Input;
        var clock = Host.Current.Clock;
        // Keys meant for a window or panel lead nobody away behind it. A way that was chosen by a click goes on.
        var takesKeys = !input.TextHasFocus && !isWindowOpen && !isPanelOpen;
        var steering = takesKeys ? Steering(input) : Vector2.Zero;
        if (steering != Vector2.Zero || input.SecondaryClick != null)
            track = null;
        if (input.SecondaryClick is { } click && pointer?.IsPointerOverUI() != true)
            GoTo(click, atOnce: input.IsHeld(Key.LeftControl) || input.IsHeld(Key.RightControl));

        walker.WantsHorse = takesKeys && input.IsHeld(Key.Space);
        if (track == null)
            walker.Step(steering, Speed(input, followsWay: steering == Vector2.Zero) * clock.UnscaledFrameTime);
        else if (track.Advance(clock.UnscaledFrameTime) is { } step)
            walker.Follow(step);
        else
            walker.Step(Vector2.Zero, 0);
    }

    /// <summary>Puts the player somewhere else on earth without walking there.</summary>
    public void JumpTo(S2LatLng place)
    {
        if (!place.IsValid)
            return;
        if (walker.IsPlaced && walker.Place.DistanceTo(place) > FarthestJump)
        {
            start.Remember(place, now: true);
            signalBus.Fire(new ResetGame());
            return;
        }

        walker.PlaceAt(place);
        if (map.Initialized)
            analyzer.SetTargetPositionWithoutSmoothing(walker.Place);
    }

    private void GoTo(Vector2 click, bool atOnce)
    {
        if (!map.Initialized || cameras?.CurrentCamera.ScreenToRay(click).AtHeight(0) is not { } ground)
            return;
        // Near the horizon a click means some place beyond the haze.
        var here = map.MapsService!.FromLatLngToVector3(walker.Place);
        var place =
            map.MapsService.FromVector3ToLatLng(Vector3.Lerp(here, ground, MathF.Min(1, FarthestClick / Vector3.Distance(here, ground))));
        if (atOnce)
            JumpTo(place);
        else
            walker.WalkTo(place);
    }

    private Vector2 Steering(Input input)
    {
        var keys = new Vector2(
            (input.IsHeld(Key.D) ? 1 : 0) - (input.IsHeld(Key.A) ? 1 : 0),
            (input.IsHeld(Key.W) ? 1 : 0) - (input.IsHeld(Key.S) ? 1 : 0));
        // Sideways or backwards, a camera that follows the heading would turn for ever: the direction holds as long as the keys do,
        // unless the player drags the view.
        if (keys != heldKeys || keys == Vector2.UnitY || Host.Current.Input.Touches.Count > 0)
            ahead = Ahead();
        heldKeys = keys;
        return ahead * keys.Y + new Vector2(ahead.Y, -ahead.X) * keys.X;
    }

    private Vector2 Ahead()
    {
        if (cameras?.CurrentCamera.Transform is not { } view)
            return Vector2.UnitY;
        // A camera that looks straight down has its head towards what the player sees as ahead.
        var forward = new Vector2(view.Forward.X, view.Forward.Z);
        return Vector2.Normalize(forward.LengthSquared() < 0.01f ? new Vector2(view.Up.X, view.Up.Z) : forward);
    }

    private float Speed(Input input, bool followsWay) =>
        walker.WantsHorse ? settings.RidingSpeed
        : followsWay || input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift) ? settings.RunningSpeed
        : settings.WalkingSpeed;
}
