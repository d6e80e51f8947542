using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>A notification banner. It slides in from above and disappears after some time, by a tap or by a swipe up.</summary>
public sealed class HeadsUpNotification : Component, IMonoPoolable, IBeginDrag, IDrag, IEndDrag
{
    private const float SlideSeconds = 0.28f;

    /// <summary>Space between two banners.</summary>
    private const float Gap = 14f;

    /// <summary>Maximum length of a frame that counts as display time, in seconds. The player sees nothing while the game loads.</summary>
    private const double MaxFrameTime = 0.5;

    private HeadsUpNotificationSettings settings = null!;
    private Routine? hideCoroutine;
    private Tween? sliding;
    private Action? click;
    private float showTime;
    private float timeLeft;
    private bool isReusable = true;
    private bool isLeaving;
    private float startDragPosition;

    public required UiCanvas Canvas { get; init; }

    public required CanvasGroup Group { get; init; }

    /// <summary>The part that moves. Its canvas keeps its place in the stack.</summary>
    public required RectTransform Banner { get; init; }

    public required Button Button { get; init; }

    public required Image Icon { get; init; }

    public required Label Message { get; init; }

    /// <summary>Visible if a click on the banner opens something.</summary>
    public required SceneObject ClickMark { get; init; }

    /// <summary>What it shows, or has shown last.</summary>
    public HeadsUpNotificationData Data { get; private set; } = new("");

    /// <summary>To show it again later, for the rest of its time.</summary>
    public HeadsUpNotificationData Rest => Data with { TimeLeft = timeLeft };

    /// <summary>Also true if the player has just swiped it away.</summary>
    public bool WasRead => isLeaving || timeLeft < showTime / 2;

    /// <summary>Called when the banner disappears for any reason.</summary>
    public Action? OnHide { get; set; }

    /// <summary>Its height in the stack of banners. Shadows may overlap.</summary>
    public float Height => Button.Rect.Size.Y + Gap;

    public bool IsReusable() => isReusable;

    public void Set(object? data) => settings = (HeadsUpNotificationSettings)data!;

    void IMonoPoolable.OnCreated() => Hide();

    public void SetCredentials(HeadsUpNotificationData data, bool single)
    {
        Data = data;
        Message.Text = data.Message;
        click = data.ClickedAction;
        ClickMark.ActiveSelf = click is not null;
        showTime = data.IsFirst ? settings.FirstShowTime : single ? settings.ShowTime : settings.QueuedShowTime;
        if (settings.Icon(data.Type) is { } icon)
            Icon.Sprite = icon;
    }

    /// <summary>Makes the banner as high as its text needs. Where it must not grow, the text shrinks.</summary>
    public void Fit(bool canGrow)
    {
        var row = Button.Rect;
        this.Rect.Height += (canGrow ? row.HeightFor(row.Size.X) : row.MinSize.Y) - row.Size.Y;
    }

    public void Show()
    {
        isReusable = false;
        isLeaving = false;
        Canvas.Enabled = true;
        Button.Clicked.RemoveAll();
        Button.OnClick(OnClicked);
        hideCoroutine?.Stop();
        timeLeft = Data.TimeLeft ?? showTime;
        hideCoroutine = StartRoutine(WaitAndRemove());
        Group.Alpha = 0f;
        Banner.AnchoredPosition = Above();
        Slide(Vector2.Zero, 1f, Ease.OutCubic);
    }

    public void Hide()
    {
        click = null;
        Button.Clicked.RemoveAll();
        hideCoroutine?.Stop();
        sliding?.Kill();
        Canvas.Enabled = false;
        isReusable = true;
        OnHide?.Invoke();
    }

    public void ReturnToPool() => Hide();

    public void Remove()
    {
        if (isReusable || isLeaving)
            return;
        isLeaving = true;
        hideCoroutine?.Stop();
        Slide(Above(), 0f, Ease.InQuad).OnComplete(Hide);
    }

    public void OnBeginDrag(PointerEvent pointer) => startDragPosition = pointer.Position.Y;

    /// <summary>The banner follows the pointer, but only upwards.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        if (isLeaving)
            return;
        sliding?.Kill();
        Group.Alpha = 1f;
        Banner.AnchoredPosition = new Vector2(0, Math.Max(0f, pointer.Position.Y - startDragPosition) / Host.Current.Ui.UnitSize);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (isLeaving)
            return;
        if (!pointer.IsCanceled && pointer.Position.Y - startDragPosition >= settings.SwipeDistance * Host.Current.Screen.DotsPerInch)
            Remove();
        else
            Slide(Vector2.Zero, 1f, Ease.OutCubic);
    }

    private Vector2 Above() => new(0, this.Rect.Size.Y);

    private Tween Slide(Vector2 to, float alpha, Func<float, float> ease)
    {
        sliding?.Kill();
        var from = Banner.AnchoredPosition;
        var fromAlpha = Group.Alpha;
        var part = 0f;
        return sliding = Tween.To(() => part, t =>
        {
            part = t;
            Banner.AnchoredPosition = Vector2.Lerp(from, to, t);
            Group.Alpha = float.Lerp(fromAlpha, alpha, t);
        }, 1f, SlideSeconds).Ease(ease).Unscaled().Of(this);
    }

    private void OnClicked()
    {
        if (click is not { } action)
            return;
        // First, so that the banner is not put back into the queue if the action hides all banners.
        Hide();
        action();
    }

    private IEnumerator WaitAndRemove()
    {
        var host = Host.Current;
        if (Data is { IsFirst: true, TimeLeft: null })
            yield return Wait.Until(() => host.Input.Touches.Count + host.Input.TypedKeys.Count > 0);
        // A player who is in another program has not seen it yet.
        while (timeLeft > 0)
        {
            yield return null;
            if (host.HasWindowFocus)
                timeLeft -= (float)Math.Min(host.Clock.Elapsed, MaxFrameTime);
        }

        Remove();
    }
}
