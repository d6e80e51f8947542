namespace MorvaneWorld.World;

/// <summary>Covers the map after a jump to a distant place, until the ground there has loaded.</summary>
public sealed class JumpFade(IMapModule map, FadeController fade, SignalBus signalBus) : IInitializable, ITickable
{
    /// <summary>If the map cannot be loaded, the player must still be able to leave.</summary>
    private const float MaxSeconds = 10;

    private PlayerJumpedSignal? jump;
    private float seconds;
    private bool isMapHidden;

    public void Initialize()
    {
        signalBus.Subscribe<PlayerJumpedSignal>(OnJumped);
        signalBus.Subscribe<HideMap>(() =>
        {
            // Whatever hides the map also ends the fade.
            isMapHidden = true;
            jump = null;
        });
        signalBus.Subscribe<ShowMap>(() => isMapHidden = false);
    }

    public void Tick()
    {
        if (jump is null)
            return;
        seconds += Host.Current.Clock.UnscaledFrameTime;
        if (!HasGround(jump) && seconds < MaxSeconds)
            return;
        jump = null;
        fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
    }

    private void OnJumped(PlayerJumpedSignal next)
    {
        if (jump is null && (isMapHidden || fade.Canvas.Enabled || !map.Initialized || HasGround(next)))
            return;
        jump = next;
        seconds = 0;
        fade.FadeToBlack(null, disableBrain: false, duration: 0);
    }

    private bool HasGround(PlayerJumpedSignal to) => map.HasGroundAt(map.MapsService!.FromLatLngToVector3(to.Place));
}
