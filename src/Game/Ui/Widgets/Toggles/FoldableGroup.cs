/*
 * Animates the height of a section between its header and its full content, and remembers the
 * choice in the persistent data. OnCreated finds the optional toggle, fitter and mask and
 * subscribes to the toggle, so that OnStarted can restore the saved value through it. OnToggle
 * only sets the start, target and time of a transition; OnUpdate then moves the height until the
 * time is over.
 */
namespace MorvaneWorld.Ui;

/// <summary>A section that can be collapsed to its header. Its state is saved. The toggle is on while it is collapsed.</summary>
public sealed class FoldableGroup : Component
{
    private const string KeyStart = "TAB_";
    [Inject] private IPersistentDataController dataController = null!;
    private SizeFitter? fitter;
    private Toggle? toggle;
    private Mask? mask;
    private float originalArrowScale;
    private float startHeight;
    private float targetHeight;
    private double startTime;
    private bool isTransitioning;

    public required RectTransform ToggleArrow { get; init; }

    /// <summary>Height while it is collapsed, usually that of the header.</summary>
    public required float FoldedHeight { get; init; }

    public float TransitionTime { get; init; } = 0.25f;

    /// <summary>Key for saving the state.</summary>
    public string TabIdentifier { get; init; } = "Unnamed Tab";

    protected override void OnCreated()
    {
        fitter = GetComponent<SizeFitter>();
        toggle = Object.GetComponentInChildren<Toggle>(includeInactive: true);
        mask = GetComponent<Mask>();
        // OnToggle derives the sign from this value instead of flipping the current one, so
        // repeated calls with the same state leave the arrow unchanged.
        originalArrowScale = ToggleArrow.LocalScale.Y;
        toggle?.Changed.Add(OnToggle);
    }

    protected override void OnStarted()
    {
        if (toggle is not null)
            toggle.IsOn = dataController.GetInt(KeyStart + TabIdentifier) == 1;
    }

    public void OnToggle(bool isOn)
    {
        SetFitting(false);
        // Starting from the current height lets a click during a transition reverse it without a
        // jump.
        startHeight = this.Rect.Size.Y;
        ToggleArrow.LocalScale = ToggleArrow.LocalScale with { Y = isOn ? -originalArrowScale : originalArrowScale };
        targetHeight = isOn ? FoldedHeight : MeasureUnfolded();
        startTime = Host.Current.Clock.ScreenTime;
        isTransitioning = true;
        if (mask is not null)
            mask.Enabled = true;
        dataController.SaveKey(KeyStart + TabIdentifier, isOn ? 1 : 0);
    }

    protected override void OnUpdate()
    {
        if (!isTransitioning)
            return;
        // With 0.25 seconds, 0.1 seconds after the start give 0.4, so a way from 300 to 100 has
        // reached 220. A time of zero ends at once and avoids the division.
        var part = TransitionTime > 0f ? (float)((Host.Current.Clock.ScreenTime - startTime) / TransitionTime) : 1f;
        this.Rect.Height = float.Lerp(startHeight, targetHeight, Math.Clamp(part, 0f, 1f));
        isTransitioning = part < 1f;
        if (isTransitioning || toggle is not { IsOn: false } || Transform.Parent?.Object.GetComponent<LayoutGroup>() is null)
            return;
        // Entries that are added later must enlarge it, and their shadows must not be clipped.
        this.Rect.ForgetSize();
        if (mask is not null)
            mask.Enabled = false;
    }

    private float MeasureUnfolded()
    {
        var height = this.Rect.Size.Y;
        var width = this.Rect.Size.X;
        // The fixed height is dropped for measuring and then put back, because the transition has
        // to start from it.
        this.Rect.ForgetSize();
        var natural = this.Rect.HeightFor(width);
        this.Rect.Height = height;
        return natural;
    }

    private void SetFitting(bool fits)
    {
        if (fitter is not null)
            fitter.Enabled = fits;
    }
}
