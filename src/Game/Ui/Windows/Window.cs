using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>
/// A window over the map or a panel. It is created hidden and reused for further content. The <see cref="WindowsManager"/> shows, hides and
/// closes it. Its canvas is enabled exactly while it is visible.
/// </summary>
/// <remarks>
/// A window class overrides <see cref="OnInitialized"/> to connect its controls, <see cref="LoadData"/> to fill them, and
/// <see cref="CleanUp"/> to release resources. It closes itself with <see cref="Close"/>; other code fires <see cref="CloseWindow"/>.
/// </remarks>
public abstract class Window<T> : Component, IWindow
    where T : class, IWindowContent
{
    /// <summary>Timeout in seconds after which a window is shown even if its content is not ready, so that the queue continues.</summary>
    private const float LoadTimeout = 20;

    private Routine? dataWait;
    private ScreenEntrance? entrance;
    private bool isCovered;

    /// <summary>True while content is set but not ready yet.</summary>
    private bool isWaitingForData;

    public required UiCanvas Canvas { get; init; }

    public Button? BackButton { get; init; }

    public IReadOnlyList<AudioEventTag> OnOpenAudioTags { get; init; } = [];

    public IReadOnlyList<AudioEventTag> OnCloseAudioTags { get; init; } = [AudioEventTag.GlobalPaperAppear];

    /// <summary>Whether the opening sound is played only once per content, not each time the window is shown again.</summary>
    public bool PlayOnlyOnce { get; init; }

    public bool IsFullscreen { get; init; }

    public bool HidesPanel { get; init; }

    public T? Data { get; private set; }

    /// <summary>Whether the content is ready. Set by <see cref="LoadData"/> or later.</summary>
    protected bool IsInitialized { get; set; }

    protected bool IsShownNow { get; set; }

    protected bool IsClosingNow { get; set; }

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    public object? GetData() => Data;

    public bool IsShown() => IsShownNow;

    public bool IsClosing() => IsClosingNow;

    public void SetAsLastSibling() => Transform.SetAsLast();

    public virtual bool HasRemainingGUIToClose() => false;

    public virtual bool CloseRemainingGUIElement() => false;

    public void Show(object data)
    {
        IsClosingNow = false;
        isCovered = false;
        isWaitingForData = true;
        if (!Canvas.Enabled)
        {
            IsInitialized = false;
            Data = (T)data;
            LoadData(Data);
        }

        dataWait?.Stop();
        // LoadData may have closed the window.
        if (isWaitingForData)
            dataWait = StartRoutine(WaitForDataLoad());
    }

    public virtual void Show()
    {
        isCovered = false;
        // It is shown as soon as the content is ready.
        if (isWaitingForData)
            return;
        if (!Canvas.Enabled)
        {
            Canvas.Enabled = true;
            entrance?.Play();
        }

        IsShownNow = true;
        Canvas.TakesPointer = true;
        if (!PlayOnlyOnce)
            PlayOnOpenSfx();
        SignalBus.SafeFire(new WindowShownSignal(this));
    }

    public virtual void Hide()
    {
        isCovered = true;
        FinishHiding();
    }

    public virtual bool Close()
    {
        if (CloseWhileWaiting())
            return true;
        if (IsClosingNow || !IsShownNow)
            return false;
        BeginClosing();
        End(isForced: false);
        return true;
    }

    public virtual void ForceClose()
    {
        IsClosingNow = false;
        End(isForced: true);
    }

    protected sealed override void OnCreated()
    {
        Canvas.Enabled = false;
        BackButton?.OnClick(() => Close());
        entrance = GetComponent<ScreenEntrance>();
        OnInitialized();
    }

    /// <summary>Called once after the window was created.</summary>
    protected abstract void OnInitialized();

    /// <summary>
    /// Fills the window with content. A window that waits for something else must override this and set <see cref="IsInitialized"/> later.
    /// </summary>
    protected virtual void LoadData(T data) => IsInitialized = true;

    /// <summary>Called when the window has ended in any way.</summary>
    protected virtual void CleanUp()
    {
    }

    protected virtual void PlayOnOpenSfx() => PlaySFX(OnOpenAudioTags);

    protected virtual void PlayOnCloseSfx() => PlaySFX(OnCloseAudioTags);

    protected void PlaySFX(IReadOnlyList<AudioEventTag> tags)
    {
        foreach (var tag in tags)
            SignalBus.Fire(new PlayAudioFromTagSignal(this, tag));
    }

    /// <summary>Closes a window that is not visible yet without an animation.</summary>
    protected bool CloseWhileWaiting()
    {
        if (!isWaitingForData || IsShownNow)
            return false;
        ForceClose();
        return true;
    }

    /// <summary>During the hiding animation the window accepts no clicks: the second one of a double click would open something twice.</summary>
    protected void BeginHiding() => Canvas.TakesPointer = false;

    /// <summary>Called when the window is completely hidden, so that the next one can be shown.</summary>
    protected void FinishHiding()
    {
        Canvas.Enabled = false;
        if (!IsShownNow)
            return;
        if (IsClosingNow)
        {
            // If the window was closed at the end of its hide animation, the close animation will not end it.
            IsClosingNow = false;
            End(isForced: false);
            return;
        }

        IsShownNow = false;
        SignalBus.Fire(new HideFinishedSignal());
    }

    /// <summary>During the closing animation the window accepts no input.</summary>
    protected void BeginClosing()
    {
        IsClosingNow = true;
        Canvas.TakesPointer = false;
        PlayOnCloseSfx();
    }

    /// <summary>Every way of closing a window ends here.</summary>
    protected void End(bool isForced)
    {
        isWaitingForData = false;
        dataWait?.Stop();
        Canvas.Enabled = false;
        IsShownNow = false;
        Guard.Run(CleanUp, $"clean-up of {this}");
        if (Data is { } data)
            SignalBus.SafeFire(new WindowClosed(this, data, isForced));
    }

    private IEnumerator WaitForDataLoad()
    {
        // Another window that is requested in the same frame can cover this one, which must not appear before that.
        yield return Wait.EndOfFrame;
        var waited = 0f;
        yield return Wait.Until(() => !isCovered && (IsInitialized || (waited += Host.Current.Clock.UnscaledFrameTime) > LoadTimeout));
        if (!IsInitialized)
            Log.Warning($"{this} is shown before it finished loading.");
        IsInitialized = true;
        SignalBus.SafeFire(new WindowLoadedSignal(Data!));
        if (!isWaitingForData)
            yield break;
        isWaitingForData = false;
        Show();
        if (PlayOnlyOnce)
            PlayOnOpenSfx();
    }
}
