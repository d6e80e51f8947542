namespace MorvaneWorld.Ui;

/// <summary>What a full-screen panel tells each of its parts.</summary>
public interface ISubPanel
{
    void OnInitialize();

    void OnHide();

    /// <param name="data">What the panel was opened with; often nothing.</param>
    void OnShow(object? data);

    void OnClose();
}

/// <summary>A part that lives and dies with its panel: a tab, a list, a header.</summary>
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

    /// <summary>The panel's pages have come to rest on another one.</summary>
    public virtual void OnSlidesTransitionEnd(int index)
    {
    }
}

/// <summary>A part that is one of the panel's swiped pages, and scrolls by itself.</summary>
public abstract class SlidingSubPanel : SubPanel, ISlidingPanel
{
    public ScrollView? ScrollRect { get; init; }

    /// <summary>Each time the page comes into view.</summary>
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
