namespace MorvaneWorld.Ui;

/// <summary>A page of a <see cref="SlidesPanel"/>.</summary>
public interface ISlidingPanel
{
    bool IsInView { get; }

    RectTransform RectTransform { get; }

    /// <summary>Called after every change of page, with whether this page is now visible.</summary>
    void OnSlide(bool isInView);

    void ResetToTop();
}

/// <summary>A page without behaviour of its own.</summary>
public class SlidingPanel : Component, ISlidingPanel
{
    public ScrollView? ScrollRect { get; init; }

    public bool IsInView { get; private set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public virtual void OnSlide(bool isInView) => IsInView = isInView;

    public virtual void ResetToTop() => ScrollRect?.ResetToTop();
}
