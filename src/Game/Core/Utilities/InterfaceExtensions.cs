using System.Globalization;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Ui;

namespace MorvaneWorld.Core;

public static class InterfaceExtensions
{
    /// <summary>Shows the picture, or hides the image when there is none.</summary>
    public static void SetAndEnable(this Image image, Sprite? sprite) => (image.Sprite, image.Enabled) = (sprite, sprite is not null);

    /// <summary>"3/10".</summary>
    public static void SetFormattedProgress(this Label label, int progress, int targetValue) =>
        label.Text = string.Create(CultureInfo.InvariantCulture, $"{progress}/{targetValue}");
}
