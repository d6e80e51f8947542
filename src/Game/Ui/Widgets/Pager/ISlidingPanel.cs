namespace MorvaneWorld.Ui;

/// <summary>A page of a <see cref="SlidesPanel"/>.</summary>
public interface ISlidingPanel
{
    bool IsInView { get; }

    RectTransform RectTransform { get; }

    /// <summary>After every change of page: whether this is the one that shows.</summary>
    void OnSlide(bool isInView);

    void ResetToTop();
}

/// <summary>A page that does nothing of its own.</summary>
public class SlidingPanel : Component, ISlidingPanel
{
    public ScrollView? ScrollRect { get; init; }

    public bool IsInView { get; private set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public virtual void OnSlide(bool isInView) => IsInView = isInView;

    public virtual void ResetToTop() => ScrollRect?.ResetToTop();
}
