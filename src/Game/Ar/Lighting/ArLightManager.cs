/*
 * Aims the main light by the sun's position at the start and again whenever a shadow projector is
 * created, which is then aligned with the light. If the preference read in Construct is on, each
 * camera frame also updates brightness and colour. Construct must run before OnEnabled, which
 * decides by that preference whether to listen to frames.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Ar;

/// <summary>Controls the AR scene's light: direction from the real sun and, if enabled, colour from the camera image.</summary>
public sealed class ArLightManager : Component
{
    public const string LightEstimationKey = SettingsProperty.AR_LIGHT_ESTIMATION;

    [Inject] private IArDevice device = null!;
    [Inject] private SunPosition sunPosition = null!;
    private bool estimatesLight;
    private List<Renderer> renderers = [];

    public required Light MainLight { get; init; }

    /// <summary>The AR camera's own lighting. It is removed with the scene, so nothing must be restored.</summary>
    public required Lighting Lighting { get; init; }

    public required Curve EstimationToIntensity { get; init; }

    public required Curve EstimationToShaderBrightness { get; init; }

    /// <summary>Minimum and maximum altitude of the light, in degrees.</summary>
    public required Vector2 SunHeightRange { get; init; }

    /// <summary>Euler angles of the light at night.</summary>
    public required Vector3 NightLightPosition { get; init; }

    protected override void OnEnabled()
    {
        if (estimatesLight)
            device.FrameReceived += OnFrameReceived;
    }

    protected override void OnStarted() => TurnLight();

    /// <summary>
    /// Needs no check of the preference, as removing a handler that was not added does nothing.
    /// </summary>
    protected override void OnDisabled() => device.FrameReceived -= OnFrameReceived;

    private void Construct(IPersistentDataController preferences, SignalBus signalBus)
    {
        estimatesLight = preferences.GetKey<bool>(LightEstimationKey, out var isOn) && isOn;
        signalBus.Subscribe<ShadowProjectorCreated>(SetLightAndShadow);
    }

    private void SetLightAndShadow(ShadowProjectorCreated shadow)
    {
        renderers = shadow.ParentModelGO.GetComponentsInChildren<Renderer>();
        // Must come before the projector copies the light's rotation. The projector is then set
        // back from the model, against the light's direction.
        TurnLight();
        shadow.ShadowGO.Transform.Rotation = MainLight.Transform.Rotation;
        shadow.ShadowGO.Transform.Position = shadow.ParentModelGO.Transform.Position - MainLight.Transform.Forward * shadow.Distance;
    }

    private void TurnLight()
    {
        var sun = sunPosition();
        var ahead = Vector3.Transform(Vector3.UnitZ, device.Pose.Rotation) with { Y = 0 };
        // Compass heading of the scene's Z axis: the device's heading plus the angle from its
        // level view direction to that axis. Example: facing along Z with heading 90 gives 90. A
        // sun at 180 then turns the light to 180 + 180 - 90 = 270, because light travels away from
        // the sun.
        var sceneHeading = device.TrueHeading + Angles.Signed(ahead, Vector3.UnitZ, Vector3.UnitY);
        MainLight.Transform.EulerAngles = sun.X > 0
            ? new(Math.Clamp(sun.X, SunHeightRange.X, SunHeightRange.Y), sun.Y + 180 - sceneHeading, 0)
            : NightLightPosition;
    }

    private void OnFrameReceived(ArFrame frame)
    {
        // Each estimate is optional; a missing one leaves the last values in place.
        if (frame.AverageBrightness is { } brightness)
        {
            var intensity = EstimationToIntensity.Evaluate(brightness);
            MainLight.Intensity = intensity;
            Lighting.AmbientIntensity = intensity;
            Host.Current.RenderScene.Globals.SetFloat(ShaderHashes.EstimatedBrightness, EstimationToShaderBrightness.Evaluate(brightness));
            foreach (var renderer in renderers)
            {
                // The list dates from the last projector signal, and parts of that model may have
                // been destroyed since.
                if (!renderer.IsDestroyed)
                    renderer.Material.SetFloat(ShaderHashes.EmissiveBlink, intensity);
            }
        }

        if (frame.ColorTemperature is { } kelvin)
            MainLight.Color = ColorTemperature.ToColor(kelvin);
        // Comes last, so that the correction wins over the temperature if a frame has both.
        if (frame.ColorCorrection is { } correction)
            MainLight.Color = correction;
    }
}
