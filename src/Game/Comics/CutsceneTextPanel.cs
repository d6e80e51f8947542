namespace MorvaneWorld.Comics;

/// <summary>A caption box. Its object is inactive after it has been faded out.</summary>
public sealed class CutsceneTextPanel : Component
{
    private const float FadeInDuration = 0.45f, FadeOutDuration = 0.25f;

    private Tween? fade;

    public required CanvasGroup Group { get; init; }

    public required Label TextLabel { get; init; }

    public void Show(string text)
    {
        fade?.Kill();
        TextLabel.Text = text;
        Group.Alpha = 0;
        Object.ActiveSelf = true;
        fade = Group.FadeTo(1, FadeInDuration);
    }

    public void Hide()
    {
        fade?.Kill();
        fade = Group.FadeTo(0, FadeOutDuration).OnComplete(() => Object.ActiveSelf = false);
    }
}
