namespace MorvaneWorld.Ui;

/// <summary>
/// A drawer that slides up from the bottom of the screen. In a wide window it is a card, which fades in at its place. Its content accepts
/// input only while it is not moving.
/// </summary>
public class BottomList : SubPanel
{
    private const float CardRise = 24;

    [Inject] private SignalBus signalBus = null!;

    /// <summary>The control with the keyboard focus when the drawer opened. Null after a click.</summary>
    private SceneObject? opener;

    public IReadOnlyList<AudioEventTag> OnOpenAudioTags { get; init; } = [AudioEventTag.GlobalPaperAppear];

    public required CanvasGroup Group { get; init; }

    public required RectTransform Panel { get; init; }

    /// <summary>The elements behind it, which accept input only while the drawer is closed.</summary>
    public CanvasGroup? Covered
    {
        get;
        set
        {
            field?.BlocksPointer = true;
            field = value;
            field?.BlocksPointer = !Group.BlocksPointer;
        }
    }

    /// <summary>Free space above the open drawer.</summary>
    public float TopListOffset
    {
        get;
        set
        {
            field = value;
            if (IsVisible)
                Panel.OffsetMax = Panel.OffsetMax with { Y = -value };
        }
    }

    /// <summary>Free space below the open drawer in a wide window, where it looks like a card.</summary>
    public float WideBottomOffset { get; init; }

    /// <summary>Shows the drawer beside its panel in a wide window.</summary>
    public DrawerCard? Card { get; init; }

    /// <summary>Free space above and below the open drawer.</summary>
    protected virtual (float Top, float Bottom) OpenMargins => !ScreenMetrics.IsWide ? (TopListOffset, 0)
        : Card?.Margins ?? (TopListOffset, WideBottomOffset);

    public float TransitionDuration { get; init; } = 0.3f;

    /// <summary>The position while it is closed.</summary>
    public Vector2 IdleOffsetMax { get; set; }

    public Vector2 IdleOffsetMin { get; set; }

    public Action? OnToggleHide { get; set; }

    public Action? OnToggleShow { get; set; }

    public bool IsVisible { get; private set; }

    public void Toggle(bool isVisible) => Toggle(isVisible, TransitionDuration);

    /// <summary>Opens the drawer, or closes one that is still opening. An open one is always closed.</summary>
    public virtual void Toggle(bool isVisible, float duration)
    {
        // It blocks the pointer as soon as it begins to open.
        if (IsVisible || !isVisible && Group.BlocksPointer)
            Close(duration);
        else if (isVisible)
            Open(duration);
        OnStartToggle(IsVisible);
    }

    /// <summary>Closes the drawer without an animation and without <see cref="OnToggleHide"/>.</summary>
    public void CloseAtOnce()
    {
        Host.Current.Tweens.Kill(this);
        SetClosed();
        ReturnFocus();
    }

    protected virtual void OnStartToggle(bool isVisible)
    {
    }

    protected void PlaySFX(IReadOnlyList<AudioEventTag> audioTags)
    {
        foreach (var tag in audioTags)
            signalBus.Fire(new PlayAudioFromTagSignal(this, tag));
    }

    protected override void OnCreated() => SetClosed();

    /// <summary>Follows the window while the drawer is open and does not move.</summary>
    protected override void OnLateUpdate()
    {
        // The player goes on with the mouse.
        if (Host.Current.Input.Touches.Count > 0)
            opener = null;
        if (!IsVisible || !Group.TakesInput)
            return;
        Card?.Follow();
        var (top, bottom) = OpenMargins;
        if ((-Panel.OffsetMax.Y, Panel.OffsetMin.Y) == (top, bottom))
            return;
        Panel.SetMargins(top, bottom);
    }

    private void Close(float duration)
    {
        Set(takesInput: false, blocks: true);
        Move(Away(), 0f, duration).OnComplete(() =>
        {
            SetClosed();
            OnToggleHide?.Invoke();
            ReturnFocus();
        });
    }

    private void Open(float duration)
    {
        opener = Host.Current.Ui.Focus is { IsKeyboardFocus: true } focus ? focus.Selected : null;
        PlaySFX(OnOpenAudioTags);
        Card?.Fit();
        Set(takesInput: false, blocks: true);
        // Must be read before the panel moves, because a card measures its parts, which follow only in the next layout.
        var (top, bottom) = OpenMargins;
        (Panel.OffsetMin, Panel.OffsetMax) = Away();
        var open = (new Vector2(Panel.OffsetMin.X, bottom), new Vector2(Panel.OffsetMax.X, -top));
        Move(open, 1f, duration).OnComplete(() =>
        {
            Set(takesInput: true, blocks: true);
            IsVisible = true;
            OnToggleShow?.Invoke();
        });
    }

    /// <summary>
    /// The next key then acts on the control that had the focus before. Not if the player has gone on to a control beside the drawer.
    /// </summary>
    private void ReturnFocus()
    {
        var focus = Host.Current.Ui.Focus;
        if (opener?.GetComponent<Control>() is { IsInteractable: true }
            && (focus.Selected is not { } selected || selected.GetComponentInParents<BottomList>() == this))
            focus.Select(opener, byKey: true);
        opener = null;
    }

    /// <summary>Where it comes from and goes to: below the screen, or slightly below its place.</summary>
    private (Vector2 Min, Vector2 Max) Away()
    {
        if (ScreenMetrics.IsWide)
        {
            var (top, bottom) = OpenMargins;
            return (new Vector2(Panel.OffsetMin.X, bottom - CardRise), new Vector2(Panel.OffsetMax.X, -top - CardRise));
        }

        var height = Panel.ParentRect?.Size.Y ?? Screen.DefaultHeight;
        return (new Vector2(Panel.OffsetMin.X, -height), new Vector2(Panel.OffsetMax.X, -height - TopListOffset));
    }

    private Tween Move((Vector2 Min, Vector2 Max) to, float alpha, float duration)
    {
        Host.Current.Tweens.Kill(this);
        var fromMin = Panel.OffsetMin;
        var fromMax = Panel.OffsetMax;
        var fromAlpha = Group.Alpha;
        var part = 0f;
        return Tween.To(() => part, t =>
        {
            part = t;
            Panel.OffsetMin = Vector2.Lerp(fromMin, to.Min, t);
            Panel.OffsetMax = Vector2.Lerp(fromMax, to.Max, t);
            Group.Alpha = float.Lerp(fromAlpha, alpha, t);
        }, 1f, duration).Unscaled().Of(this);
    }

    private void SetClosed()
    {
        Panel.OffsetMin = IdleOffsetMin;
        Panel.OffsetMax = IdleOffsetMax;
        Group.Alpha = 0f;
        Set(takesInput: false, blocks: false);
        IsVisible = false;
    }

    private void Set(bool takesInput, bool blocks)
    {
        Group.TakesInput = takesInput;
        Group.BlocksPointer = blocks;
        Covered?.BlocksPointer = !blocks;
    }
}
