/*
 * Holds one loaded scene from its root object and carries out the changes made to it. The
 * constructor prepares the scene's configuration and derives the audio categories from time and
 * weather. Apply then sets placement and sun, and stores two things that later calls depend on:
 * the renderers for Fade and whether the sun's direction is fixed for PrepareMechanic. Fades run
 * as a list of tweens, which a later fade kills and FinishFade completes.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Enviro;

/// <summary>A loaded background: its sun, audio and fade state.</summary>
public sealed class BackgroundState
{
    private const string BACKGROUND_TAG = "Background";
    private const string SUN_TAG = "Sun";

    private readonly SceneObject root;
    private readonly List<Tween> tweens = [];
    /// <summary>
    /// Collected by Apply. A fade before that reaches only the particle systems and the callback.
    /// </summary>
    private List<Renderer> renderers = [];
    private bool keepsSun;

    public BackgroundState(SceneObject root, TimeOfDay time, WeatherControl.SelWeather weather, Color tint)
    {
        this.root = root;
        // Inactive objects are searched too. Without a configuration the scene cannot be used, so
        // construction fails instead of leaving a partly prepared background.
        Config = root.GetComponentInChildren<BackgroundConfig>(includeInactive: true) ?? throw new InvalidOperationException(
            "The scene that has been loaded is not configured correctly! Make sure that the background you're trying to load " +
            "has a GameObject with BackgroundConfig component attached!");
        Config.PrepareBackground(time, weather, tint);
        Config.Shadow.ResetShadows();
        // Null if the scene has no texture for this time of day.
        LUTTexture = Config.LUTTextures.GetValueOrDefault(time);
        Sun = root.FindByTag(SUN_TAG, includeInactive: true)?.GetComponent<Light>();
        TimeCategories = [TrackCategory.Enviro, .. Flags(Config.TimeCategories), .. WeatherConstants.TimeToCategory[time]];
        WeatherCategories = [.. Flags(Config.WeatherCategories), .. WeatherConstants.SelWeatherToCategory[weather]];
    }

    public IReadOnlyList<SceneObject> RootObjects => [root];

    public BackgroundConfig Config { get; }

    public Light? Sun { get; }

    public Texture2D? LUTTexture { get; }

    public IReadOnlyList<TrackCategory> TimeCategories { get; }

    public IReadOnlyList<TrackCategory> WeatherCategories { get; }

    public void Apply(BackgroundLoadParams load, Chance chance)
    {
        renderers = root.GetComponentsInChildren<Renderer>(includeInactive: true);
        if (root.FindByTag(BACKGROUND_TAG)?.Transform is { } scenery)
        {
            // The rotation is added to the one in the scene, but X and Z of the position are
            // replaced. Only the height is kept.
            scenery.Rotate(new(0, chance.Range(load.RotationMin, load.RotationMax), 0));
            scenery.Position = new(0, scenery.Position.Y, chance.Range(load.PositionOffsetMin, load.PositionOffsetMax));
        }

        if (Sun is not null)
        {
            Sun.Enabled = true;
            // Color.Clear means that no colour was given, so the scene's own colour stays. The
            // intensity below has no such exception and is replaced each time.
            if (load.SunColor != Color.Clear)
            {
                Config.ShowSun?.Invoke(load.SunColor);
                Sun.Color = load.SunColor;
            }

            Sun.Intensity = load.SunIntensity;
            // Vector3.Zero means that no orientation was given, which leaves the sun to
            // PrepareMechanic.
            keepsSun = load.SunOrientation != Vector3.Zero;
            if (keepsSun)
                Sun.Transform.EulerAngles = load.SunOrientation;
        }

        Config.SetDetailsActive(!load.HideDetails);
    }

    /// <summary>Rotates the sun for the mechanic, unless the graph has specified its orientation.</summary>
    public void PrepareMechanic(EnviroMechanicType type)
    {
        if (!keepsSun && Config.GetSetForMechanic(type) is { } set)
            Sun?.Transform.LocalEulerAngles = set.LightRotation;
    }

    /// <summary>Replaces a running fade. The replaced fade stops at its current value and its callback is not called.</summary>
    public void Fade(Color fadeColor, Color particleColor, float seconds, Action onComplete)
    {
        tweens.ForEach(tween => tween.Kill());
        tweens.Clear();
        foreach (var renderer in renderers.Where(renderer => renderer.SharedMaterial.HasProperty(ShaderHashes.FadeColor)))
            FadeProperty(renderer.Material, ShaderHashes.FadeColor, fadeColor);
        foreach (var particles in root.GetComponentsInChildren<ParticleSystem>())
            tweens.Add(Tween.To(() => particles.StartColor, color => particles.StartColor = color, particleColor, seconds, Color.Lerp));
        // Added last and with the same duration, so that FinishFade completes the colours before
        // it calls back.
        tweens.Add(Tween.Call(seconds, onComplete));

        void FadeProperty(Material material, int property, Color end) =>
            tweens.Add(Tween.To(() => (Color)material.Get(property), color => material.Set(property, color), end, seconds, Color.Lerp));
    }

    /// <summary>Completes a running fade immediately, so that its callback is called.</summary>
    public void FinishFade()
    {
        // Iterates over a copy, because the callback may start another fade, which clears the
        // list.
        foreach (var tween in tweens.ToArray())
            tween.Finish();
    }

    /// <summary>
    /// Splits combined flags into single categories. A member that combines several bits is
    /// returned only if all of them are set.
    /// </summary>
    private static IEnumerable<TrackCategory> Flags(TrackCategory categories) =>
        Enum.GetValues<TrackCategory>().Where(category => categories.HasFlag(category));
}
