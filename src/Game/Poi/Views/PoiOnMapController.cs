using MorvaneWorld.Encounter;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Poi;

/// <summary>
/// The view of one point of interest: loads its model, shows and hides it, tracks whether the player is in range and runs its
/// behaviours. Subclasses add placement and what a click does.
/// </summary>
public abstract class PoiOnMapController : Component
{
    private const int IntervalFrameRateIsInRange = 2;
    private const int IntervalFrameRateIsNotInRange = 8;

    private UnifiedAddressableLink<Template>? prefabLink;
    private FxControllerRunner? fxControllerRunner;
    private InteractionShape shape = InteractionShape.None;
    private Renderer[] shadowCasters = [];
    private bool isConcealedBySenses;
    private bool isClickLocked;
    private bool isDespawned;

    protected PoiOnMapController(PoiInstance instance, PoiViewContext context)
    {
        (PoiInstance, Context) = (instance, context);
        Behaviour = new POIControllerBehaviour(this);
        context.SignalBus.Subscribe<MorvaneSensesToggledSignal>(OnMorvaneSensesToggled);
    }

    /// <summary><see cref="IsVisible"/> or <see cref="IsInRange"/> may have changed.</summary>
    public event Action? StateChanged;

    public PoiInstance PoiInstance { get; }

    public PoiViewContext Context { get; }

    public POIControllerBehaviour Behaviour { get; }

    public SceneObject? CurrentView { get; private set; }

    public bool HasCurrentView => CurrentView is not null;

    public Collider? Collider { get; private set; }

    public IReadOnlyList<Renderer> Renderers { get; private set; } = [];

    public float ColliderSize => shape.Size;

    /// <summary>Beyond its hide distance.</summary>
    public bool IsHidden { get; private set; }

    /// <summary>Its condition graph has not ended yet.</summary>
    public bool Disabled { get; private set; }

    public bool IsVisible => HasCurrentView && !IsHidden && !isConcealedBySenses && !Disabled;

    public bool IsInRange { get; private set; }

    public abstract string DefaultViewPath { get; }

    protected abstract float HideDistance { get; }

    protected abstract POIType Kind { get; }

    protected PoiSettings Settings => Context.Settings;

    protected SignalBus SignalBus => Context.SignalBus;

    protected Vector3 PlayerPosition => Context.Player.Transform.Position;

    /// <summary>A view exists or is loading.</summary>
    protected bool IsViewRequested => prefabLink is not null;

    public void RestoreDefaultView() => ChangeView(DefaultViewPath);

    public void ChangeView(string path)
    {
        DestroyView();
        prefabLink = Context.Links.Create<Template>(this, path);
        prefabLink.LoadAsset(InitializeView);
    }

    /// <summary>Every frame while the module ticks.</summary>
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
        Object.ActiveSelf = !disabled;
        Refresh();
    }

    /// <summary>It is never in range again, and no click reaches it.</summary>
    public void LockClicks()
    {
        isClickLocked = true;
        Refresh();
    }

    /// <summary>Lets a further collider, such as that of its icon, count as a click on this view.</summary>
    public void ForwardClicksOf(SceneObject target) => target.Add(new OnTriggered(Context.Input, Click));

    /// <summary>Follows a move of the floating origin.</summary>
    public virtual void Shift(Vector3 offset) => Transform.Position += offset;

    /// <summary>Call <see cref="PoiInstance.Despawn"/> instead, which also resets the instance.</summary>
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
        (prefabLink, fxControllerRunner, CurrentView, Collider, shape, Renderers) = (null, null, null, null, InteractionShape.None, []);
        Refresh();
    }

    /// <summary>Places and scales the controller's object.</summary>
    protected abstract void OnInitializeView();

    /// <summary>The view is complete and its first behaviours have run.</summary>
    protected virtual void OnViewAvailable()
    {
    }

    /// <summary>Only in range and outside senses mode.</summary>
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

    protected void Place(Vector3 position, float scale) => (Transform.Position, Transform.LocalScale) = (position, new Vector3(scale));

    protected override void OnDestroyed()
    {
        // Only does something when the scene goes away with the view in it.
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
        // Every new view is told its range once, so that it starts with the right outline.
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

    private void Click()
    {
        if (IsInRange && !Context.Senses.IsEnabled)
            OnClicked();
    }

    private void OnMorvaneSensesToggled(MorvaneSensesToggledSignal senses)
    {
        isConcealedBySenses = !CanBeShown(senses.IsEnabled);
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
        // On the lowest quality level the shadows of distant views would cost as much as everything else about them.
        foreach (var renderer in shadowCasters)
            renderer.CastsShadow = IsInRange || Host.Current.Picture.QualityLevel > 0;
        Context.SightLines.Keep(this, IsVisible && IsInRange);
        StateChanged?.Invoke();
    }
}
