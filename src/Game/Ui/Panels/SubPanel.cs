namespace MorvaneWorld.Ui;

/// <summary>Events that a full-screen panel forwards to its parts.</summary>
public interface ISubPanel
{
    void OnInitialize();

    void OnHide();

    /// <param name="data">The data that the panel was opened with; may be null.</param>
    void OnShow(object? data);

    void OnClose();
}

/// <summary>A part of a panel, such as a page, a list or a header.</summary>
public abstract class SubPanel : Component, ISubPanel
{
    public virtual void OnInitialize()
    {
    }

    public virtual void OnHide()
    {
    }

    public virtual void OnShow(object? data)
    {
    }

    public virtual void OnClose()
    {
    }

    /// <summary>The panel has finished changing to another page.</summary>
    public virtual void OnSlidesTransitionEnd(int index)
    {
    }
}

/// <summary>A scrollable page of a panel.</summary>
public abstract class SlidingSubPanel : SubPanel, ISlidingPanel
{
    public ScrollView? ScrollRect { get; init; }

    /// <summary>Called each time the page becomes visible.</summary>
    public Action? OnSlideInView { get; set; }

    public bool IsInView { get; private set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public virtual void OnSlide(bool isInView)
    {
        IsInView = isInView;
        if (isInView)
            OnSlideInView?.Invoke();
    }

    public void ResetToTop() => ScrollRect?.ResetToTop();
}
