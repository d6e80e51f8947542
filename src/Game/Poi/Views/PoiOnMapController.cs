using MorvaneWorld.Encounter;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// The view of a point of interest: loads its model, shows and hides it, checks whether the player is in range, and runs its behaviours.
/// Subclasses define placement and click handling.
/// </summary>
public abstract class PoiOnMapController : Component
{
    private const int IntervalFrameRateIsInRange = 2;
    private const int IntervalFrameRateIsNotInRange = 8;

    /// <summary>More than the distance in metres between the preparation camera and a large monster.</summary>
    private const float CloseUpClearance = 50;

    /// <summary>In a wide window the camera also sees what stands beside the monster, and its edges would cut large figures in half.</summary>
    private const float WideCloseUpClearance = 160;

    private UnifiedAddressableLink<Template>? prefabLink;
    private FxControllerRunner? fxControllerRunner;
    private InteractionShape shape = InteractionShape.None;
    private Renderer[] shadowCasters = [];
    private bool isConcealedBySenses;
    private bool isConcealedByCloseUp;
    private bool isClickLocked;
    private bool isDespawned;

    protected PoiOnMapController(PoiInstance instance, PoiViewContext context)
    {
        PoiInstance = instance;
        Context = context;
        Behaviour = new POIControllerBehaviour(this);
        context.SignalBus.Subscribe<MorvaneSensesToggledSignal>(OnMorvaneSensesToggled);
        context.SignalBus.Subscribe<ToggleCombatPreparationCameraSignal>(OnPreparationCamera);
    }

    /// <summary>Raised when <see cref="IsVisible"/> or <see cref="IsInRange"/> may have changed.</summary>
    public event Action? StateChanged;

    public PoiInstance PoiInstance { get; }

    public PoiViewContext Context { get; }

    public POIControllerBehaviour Behaviour { get; }

    public SceneObject? CurrentView { get; private set; }

    public bool HasCurrentView => CurrentView is not null;

    public Collider? Collider { get; private set; }

    public IReadOnlyList<Renderer> Renderers { get; private set; } = [];

    public float ColliderSize => shape.Size;

    /// <summary>True beyond the hide distance.</summary>
    public bool IsHidden { get; private set; }

    /// <summary>True until the condition graph has ended.</summary>
    public bool Disabled { get; private set; }

    public bool IsVisible => HasCurrentView && !IsHidden && !isConcealedBySenses && !isConcealedByCloseUp && !Disabled;

    public bool IsInRange { get; private set; }

    public abstract string DefaultViewPath { get; }

    protected abstract float HideDistance { get; }

    protected abstract POIType Kind { get; }

    protected PoiSettings Settings => Context.Settings;

    protected SignalBus SignalBus => Context.SignalBus;

    protected Vector3 PlayerPosition => Context.Player.Transform.Position;

    /// <summary>True while a view exists or is loading.</summary>
    protected bool IsViewRequested => prefabLink is not null;

    public void RestoreDefaultView() => ChangeView(DefaultViewPath);

    public void ChangeView(string path)
    {
        DestroyView();
        prefabLink = Context.Links.Create<Template>(this, path);
        prefabLink.LoadAsset(InitializeView);
    }

    /// <summary>Called once per frame while the module is active.</summary>
    public virtual void UpdateView()
    {
        if (!HasCurrentView || Disabled)
            return;
        var isNear = Vector3.DistanceSquared(Transform.Position, PlayerPosition) < HideDistance * HideDistance;
        if (isNear ? IsHidden && CanBeShown(Context.Senses.IsEnabled) : !IsHidden)
        {
            IsHidden = !isNear;
            Refresh();
            Behaviour.Do(isNear ? POIInvokeTime.OnShown : POIInvokeTime.OnHidden);
        }

        if ((isNear && IsCollidingWithPlayer()) != IsInRange)
            SetInRange(!IsInRange);
        if (Host.Current.Clock.FrameNumber % (IsInRange ? IntervalFrameRateIsInRange : IntervalFrameRateIsNotInRange) == 0)
            Behaviour.Do(POIInvokeTime.OnUpdate);
    }

    public virtual void SetDisabled(bool disabled)
    {
        Disabled = disabled;
        // Afterwards it appears like a view that comes within the hide distance.
        IsHidden |= disabled;
        Object.ActiveSelf = !disabled;
        Refresh();
    }

    /// <summary>Permanently disables clicks and range checks.</summary>
    public void LockClicks()
    {
        isClickLocked = true;
        Refresh();
    }

    /// <summary>If it is out of range, the player runs there first. On the way, another view may replace this one.</summary>
    public void Click()
    {
        if (Context.Senses.IsEnabled)
            return;
        if (IsInRange)
            OnClicked();
        else
            Context.Walker.RunTo(
                Transform.Position,
                () => PoiInstance.Controller is { IsInRange: true } view && IsOnScreen(view.Transform.Position),
                () => PoiInstance.Controller?.Click());
    }

    /// <summary>Forwards clicks on another collider, such as that of its icon, to this view.</summary>
    public void ForwardClicksOf(SceneObject target) =>
        target.Add(new OnTriggered(Context.Input, Click)
        {
            IsPreferred = Kind == POIType.Quest,
            IsInRange = () => IsInRange,
            PointedChanged = SetPointed,
        });

    /// <summary>Called when the world's origin has moved.</summary>
    public virtual void Shift(Vector3 offset) => Transform.Position += offset;

    /// <summary>Do not call directly. Use <see cref="PoiInstance.Despawn"/>, which also resets the instance.</summary>
    internal void Despawn()
    {
        if (isDespawned)
            return;
        isDespawned = true;
        if (HasCurrentView)
            Behaviour.Do(POIInvokeTime.OnViewDestroyed);
        OnDespawning();
        DestroyView();
        Behaviour.Cleanup();
        Object.ActiveSelf = false;
        Object.Destroy();
    }

    protected void DestroyView()
    {
        if (IsInRange)
            OnInRangeStateChanged(IsInRange = false);
        fxControllerRunner?.Cleanup();
        Behaviour.Remove(static behaviour => behaviour is MonoPOIControllerBehaviour);
        CurrentView?.ActiveSelf = false;
        CurrentView?.Destroy();
        prefabLink?.ReleaseAsset();
        shadowCasters = [];
        prefabLink = null;
        fxControllerRunner = null;
        CurrentView = null;
        Collider = null;
        shape = InteractionShape.None;
        Renderers = [];
        Refresh();
    }

    /// <summary>Places and scales the controller's object.</summary>
    protected abstract void OnInitializeView();

    /// <summary>Called when the view is complete and its first behaviours have run.</summary>
    protected virtual void OnViewAvailable()
    {
    }

    /// <summary>Only called in range and outside of senses mode.</summary>
    protected abstract void OnClicked();

    protected virtual bool CanBeShown(bool sensesEnabled) => !sensesEnabled;

    protected virtual void OnInRangeStateChanged(bool isInRange)
    {
        if (isInRange)
            SignalBus.SafeFire(new POIInRangeSignal(PoiInstance.Id, Kind));
        else
            SignalBus.SafeFire(new POIOutOfRangeSignal(PoiInstance.Id));
    }

    protected virtual void OnDespawning()
    {
    }

    /// <summary>Excludes the borders, which are covered by buttons. A portrait window shows less than the full distance to both sides.</summary>
    protected bool IsOnScreen(Vector3 spot)
    {
        var position = Context.Cameras.CurrentCamera.WorldToScreen(spot);
        var x = position.X / Host.Current.Screen.Size.X;
        var y = position.Y / Host.Current.Screen.Size.Y;
        return position.Z > 0 && x is > 0.1f and < 0.9f && y is > 0.2f and < 0.85f;
    }

    protected void Place(Vector3 position, float scale)
    {
        Transform.Position = position;
        Transform.LocalScale = new Vector3(scale);
    }

    protected override void OnDestroyed()
    {
        // Only needed when the scene is destroyed together with the view.
        Behaviour.Cleanup();
        prefabLink?.ReleaseAsset();
    }

    private void InitializeView(Template prefab)
    {
        var view = CurrentView = prefab.Copy(Transform, Context.Container);
        OnInitializeView();
        Collider = view.GetComponent<Collider>();
        shape = InteractionShape.Of(Collider);
        if (Collider is not null)
            ForwardClicksOf(view);
        fxControllerRunner = new FxControllerRunner(view, SignalBus);
        Renderers = view.GetComponentsInChildren<Renderer>(includeInactive: true);
        shadowCasters = [.. Renderers.Where(renderer => renderer.CastsShadow)];
        isConcealedBySenses = !CanBeShown(Context.Senses.IsEnabled);
        if (view.GetComponent<RemoveDefaultPOIControllerBehaviour>() is { } removals)
            Behaviour.Remove(behaviour => behaviour.ShouldBeRemoved(removals));
        Behaviour.Add(view.Components.OfType<MonoPOIControllerBehaviour>());
        Behaviour.Do(POIInvokeTime.OnViewCreated);
        OnViewAvailable();
        // The range is set once on every new view, to initialise its outline.
        SetInRange(IsCollidingWithPlayer());
        Refresh();
    }

    private bool IsCollidingWithPlayer() =>
        !Disabled && !isClickLocked && shape.Touches(PlayerPosition, Context.Player.InteractionDistance);

    private void SetInRange(bool isInRange)
    {
        IsInRange = isInRange;
        OnInRangeStateChanged(isInRange);
        Behaviour.Do(isInRange ? POIInvokeTime.OnInRange : POIInvokeTime.OnOutOfRange);
        OnStateChanged();
    }

    /// <summary>Only the view under the pointer has an outline in the colour of its kind.</summary>
    private void SetPointed(bool isPointed)
    {
        foreach (var renderer in Renderers.Where(renderer => renderer.SharedMaterial.HasProperty(ShaderHashes.Pointed)))
            renderer.Material.SetFloat(ShaderHashes.Pointed, isPointed ? 1 : 0);
    }

    private void OnMorvaneSensesToggled(MorvaneSensesToggledSignal senses)
    {
        isConcealedBySenses = !CanBeShown(senses.IsEnabled);
        Refresh();
    }

    /// <summary>The preparation for a fight shows one monster from near. Other views could be in front of it.</summary>
    private void OnPreparationCamera(ToggleCombatPreparationCameraSignal camera)
    {
        var clearance = ScreenMetrics.IsWide ? WideCloseUpClearance : CloseUpClearance;
        isConcealedByCloseUp = camera is { IsEnabled: true, TargetTransform: { } target }
            && target.Object.GetComponentInParents<PoiOnMapController>() != this
            && Vector3.DistanceSquared(target.Position, Transform.Position) < clearance * clearance;
        Refresh();
    }

    private void Refresh()
    {
        foreach (var renderer in Renderers)
            renderer.Enabled = IsVisible;
        Collider?.Enabled = IsVisible && !isClickLocked;
        OnStateChanged();
    }

    private void OnStateChanged()
    {
        // On the lowest quality level, shadows of distant views would double their cost.
        foreach (var renderer in shadowCasters)
            renderer.CastsShadow = IsInRange || Host.Current.RenderScene.QualityLevel > 0;
        // A dying monster is never in range, but the player should see it.
        Context.SightLines.SetClear(this, IsVisible && (IsInRange || isClickLocked));
        StateChanged?.Invoke();
    }
}
