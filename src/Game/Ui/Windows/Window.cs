using System.Collections;
using MorvaneWorld.Audio;

namespace MorvaneWorld.Ui;

/// <summary>
/// A window over the map or a panel. It is made hidden, shows one content after the other, and is told by the manager when to
/// come, make room and go. Its canvas is on exactly while it can be seen.
/// </summary>
/// <remarks>
/// A kind of window overrides <see cref="OnInitialized"/> to wire its controls, <see cref="LoadData"/> to fill them, and
/// <see cref="CleanUp"/> to let go of what that took. It closes itself with <see cref="Close"/>; others fire <see cref="CloseWindow"/>.
/// </remarks>
public abstract class Window<T> : Component, IWindow
    where T : class, IWindowContent
{
    /// <summary>Seconds after which a window shows with whatever it has, so that the queue behind it goes on.</summary>
    private const float LoadTimeout = 20;

    private Routine? dataWait;
    private ScreenEntrance? entrance;
    private bool isCovered;

    /// <summary>It has a content but cannot show it yet.</summary>
    private bool isWaitingForData;

    public required UiCanvas Canvas { get; init; }

    public Button? BackButton { get; init; }

    public IReadOnlyList<AudioEventTag> OnOpenAudioTags { get; init; } = [];

    public IReadOnlyList<AudioEventTag> OnCloseAudioTags { get; init; } = [];

    /// <summary>Heard once for each content, not whenever the window comes back to the front.</summary>
    public bool PlayOnlyOnce { get; init; }

    public bool IsFullscreen { get; init; }

    public T? Data { get; private set; }

    /// <summary>The content has been put in its place. <see cref="LoadData"/> sees to it, now or later.</summary>
    protected bool IsInitialized { get; set; }

    protected bool IsShownNow { get; set; }

    protected bool IsClosingNow { get; set; }

    protected SignalBus SignalBus { get; private set; } = null!;

    public object? GetData() => Data;

    public bool IsShown() => IsShownNow;

    public bool IsClosing() => IsClosingNow;

    public void SetAsLastSibling() => Transform.SetAsLast();

    public virtual bool HasRemainingGUIToClose() => false;

    public virtual void CloseRemainingGUIElement()
    {
    }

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
        // It may have found that there is nothing to show.
        if (isWaitingForData)
            dataWait = StartRoutine(WaitForDataLoad());
    }

    public virtual void Show()
    {
        isCovered = false;
        // It comes as soon as it is ready.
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

    /// <summary>Once, when the window has been made.</summary>
    protected abstract void OnInitialized();

    /// <summary>Fills the window. One that must wait for more sets <see cref="IsInitialized"/> itself when it is ready.</summary>
    protected virtual void LoadData(T data) => IsInitialized = true;

    /// <summary>However it ended.</summary>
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

    /// <summary>What has not been seen yet needs no way out: it is gone at once.</summary>
    protected bool CloseWhileWaiting()
    {
        if (!isWaitingForData || IsShownNow)
            return false;
        ForceClose();
        return true;
    }

    /// <summary>Nothing of it is to be seen any more; the window before it may come.</summary>
    protected void FinishHiding()
    {
        Canvas.Enabled = false;
        if (!IsShownNow)
            return;
        if (IsClosingNow)
        {
            // Closed in the last frames of the hide animation: the close animation will not end it any more.
            IsClosingNow = false;
            End(isForced: false);
            return;
        }

        IsShownNow = false;
        SignalBus.Fire(new HideFinishedSignal());
    }

    /// <summary>On its way out it can be seen, but not pressed any more.</summary>
    protected void BeginClosing()
    {
        IsClosingNow = true;
        Canvas.TakesPointer = false;
        PlayOnCloseSfx();
    }

    /// <summary>The one way out: whatever ends a window comes here.</summary>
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

    private void Construct(SignalBus bus) => SignalBus = bus;

    private IEnumerator WaitForDataLoad()
    {
        var waited = 0f;
        yield return Wait.Until(() => !isCovered && (IsInitialized || (waited += Host.Current.Clock.UnscaledFrameTime) > LoadTimeout));
        if (!IsInitialized)
            Log.Warning($"{this} has not finished loading and is shown as it is.");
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
