namespace MorvaneWorld.Core;

public static class InterfaceExtensions
{
    /// <summary>Shows the sprite, or hides the image if it is null.</summary>
    public static void SetAndEnable(this Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.Enabled = sprite is not null;
    }

    /// <summary>Formats progress as "3/10".</summary>
    public static void SetFormattedProgress(this Label label, int progress, int targetValue) =>
        label.Text = $"{Texts.Number(progress)}/{Texts.Number(targetValue)}";
}
