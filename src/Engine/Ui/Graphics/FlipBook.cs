namespace MorvaneWorld.Engine.Ui;

/// <summary>Shows one picture after the other on the image beside it.</summary>
public sealed class FlipBook : Component
{
    private float time;

    public IReadOnlyList<Sprite> Pages { get; set; } = [];

    public float PagesPerSecond { get; set; } = 12f;

    protected internal override void OnUpdate()
    {
        if (Pages.Count == 0 || GetComponent<Image>() is not { } image)
            return;
        time += Host.Current.Clock.UnscaledFrameTime;
        image.Sprite = Pages[(int)(time * PagesPerSecond) % Pages.Count];
    }
}
