/*
 * Draws one map point as a quad and animates it through a single shader vector. A subclass calls
 * Initialize when the pool hands the plate out, and Show makes its face visible. From then on
 * OnLateUpdate advances the animation values and writes them to the material. Dispose either
 * returns the plate at once or starts a fade that OnLateUpdate finishes. A null pool marks a plate
 * that is not in use, which matters because its signal handlers stay subscribed.
 */
namespace MorvaneWorld.Poi;

/// <summary>
/// A plate in senses mode: a quad that faces the camera. Its shader draws the icon, the timer ring, the highlight and the pulse. Initially
/// hidden. Follows its instance, and shows a tooltip when clicked.
/// </summary>
public abstract class MapIndicator : Component
{
    private const float Height = 10;
    private const float AppearSeconds = 0.3f;
    private const float SpreadSeconds = 0.8f;
    private const float FadeInDuration = 0.125f;
    private const float FadeOutDuration = 0.15f;

    /// <summary>X: timer, y: highlight, z: pulse, w: opacity; each from 0 to 1.</summary>
    private static readonly int PlateState = ShaderProperty.Id("_Plate");

    private IPool? pool;
    /// <summary>
    /// Opacity from 0 to 1. Hide sets it back to 0, so that a hidden plate fades in anew when it is
    /// shown.
    /// </summary>
    private float appeared;
    private float highlight;
    /// <summary>
    /// At 1 the pulse has finished; PlaySpread starts it again from 0.
    /// </summary>
    private float spread;
    private bool isHighlighted;
    private bool isFading;

    /// <summary>Its object also has the collider.</summary>
    public required MeshRenderer Face { get; init; }

    public IReadOnlyList<IPlayableAudio> AudioEvents { get; init; } = [];

    public PoiInstance Instance { get; private set; } = null!;

    public bool IsShown => Face.Object.ActiveSelf;

    [field: Inject] protected PoiViewContext Context { get; private set; } = null!;

    /// <summary>Fraction of the remaining time.</summary>
    protected virtual float Fill => 1;

    public virtual void Show() => Face.Object.ActiveSelf = true;

    public void Hide()
    {
        Face.Object.ActiveSelf = false;
        appeared = 0;
    }

    /// <summary>An expired plate fades out first.</summary>
    public void Dispose(bool skipAnimation)
    {
        // Only a visible plate with an empty timer fades. Returning it here would cut the fade
        // short, so OnLateUpdate returns it once the opacity is 0.
        isFading = !skipAnimation && IsShown && Fill <= 0;
        if (!isFading)
            pool?.Despawn(this);
    }

    public virtual void OnDespawned() => pool = null;

    protected void Construct()
    {
        Face.Object.Add(new OnTriggered(Context.Input, OnClicked));
        Context.SignalBus.Subscribe<ShowMorvaneSensesTooltipSignal>(OnShowTooltip);
        Context.SignalBus.Subscribe<HideMorvaneSensesTooltipSignal>(OnHideTooltip);
    }

    protected void Initialize(PoiInstance instance, IPool owner)
    {
        Instance = instance;
        pool = owner;
        highlight = 0;
        spread = 1;
        isHighlighted = false;
        isFading = false;
        Transform.Position = instance.Position + Vector3.UnitY * Height;
        Hide();
    }

    protected void SetIcon(Sprite? icon) => Face.Material.MainTexture = icon is null ? null : Context.Textures.Of(icon);

    protected void PlaySpread() => spread = 0;

    protected abstract ShowMorvaneSensesTooltipSignal Tooltip();

    protected override void OnLateUpdate()
    {
        if (pool is null)
            return;
        Transform.Position = Instance.Position + Vector3.UnitY * Height;
        if (!IsShown)
            return;
        var seconds = Host.Current.Clock.UnscaledFrameTime;
        // Half of the 0.3 seconds gives 0.5. The clamp lets a fade end at exactly 0, which the
        // comparison below relies on.
        appeared = Math.Clamp(appeared + (isFading ? -seconds : seconds) / AppearSeconds, 0, 1);
        highlight = Math.Clamp(highlight + (isHighlighted ? seconds / FadeInDuration : -seconds / FadeOutDuration), 0, 1);
        spread = MathF.Min(spread + seconds / SpreadSeconds, 1);
        Face.Transform.Rotation = Context.Cameras.CurrentCamera.Transform.Rotation;
        Face.Material.Set(PlateState, new Vector4(Fill, highlight, spread, appeared));
        if (isFading && appeared == 0)
            pool.Despawn(this);
    }

    private void OnClicked()
    {
        foreach (var sound in AudioEvents)
            Context.SignalBus.SafeFire(new PlayAudioSignal(sound, playInParallel: false));
        Context.SignalBus.SafeFire(Tooltip());
    }

    /// <summary>
    /// Other plates receive the signal too, so opening one tooltip also ends the highlight of the
    /// previous plate. The pool is checked first, because Instance is null before the first use.
    /// </summary>
    private void OnShowTooltip(ShowMorvaneSensesTooltipSignal tooltip) =>
        isHighlighted = pool is not null && tooltip.InstanceId == Instance.Id;

    private void OnHideTooltip() => isHighlighted = false;
}
