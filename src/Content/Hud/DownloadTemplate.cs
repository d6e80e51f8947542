/*
 * Builds the download window and the spinner of a download. Build collects the labels, bar and
 * buttons through out variables and passes them to a DownloadController, which the window
 * component then refers to.
 */
using MorvaneWorld.Hud;

namespace MorvaneWorld.Content.Hud;

public static class DownloadTemplate
{
    public static SceneObject Build()
    {
        var canvas = WindowFrames.Moving("Download", Panel(
            Image(IconBook.Get("download"), 220).Across(Align.Center),
            Number("").Centered().Out(out var percentage),
            Bar(Palette.Ember).Out(out var bar),
            Note("").Centered().Out(out var text),
            Row(Gap,
                Button("").Grow().Out(out var toggle),
                Button(Texts.Translate("COMMON/OK")).With(new PressedByMainKey()).Grow().Out(out var back)))
            .Fit(width: false).Width(945).Pin(Anchor.Center));
        // One component serves twice: it is added to the canvas and given to the controller as its
        // toggle button.
        var toggler = new TwoStateButton { Button = toggle, Text = toggle.TextLabel() };
        var progress = new DownloadController
        {
            DownloadProgressText = text,
            Percentage = percentage,
            Bar = bar,
            SetBarColor = bar.SetColor,
            RunningColor = Palette.EmberLit,
            StoppedColor = Palette.Ash,
            ToggleButton = toggler,
        };
        return canvas.With(toggler).With(progress)
            .With(new DownloadWindow { Canvas = canvas, BackButton = back, DownloadController = progress }).Object;
    }

    /// <summary>
    /// The caller receives the ring to place it, and the spinner component to control it.
    /// </summary>
    public static Image Spinner(float size, Sprite stopSprite, out DownloadSpinner spinner, bool canBePressed = false)
    {
        var ring = LoadingSpinner.Make(size);
        // Unless it can be pressed, the ring lets the pointer through to what lies behind it.
        ring.TakesPointer = canBePressed;
        if (canBePressed)
            ring.With(new Button());
        spinner = new DownloadSpinner { Animation = ring.Object.Require<ImageFlipbookAnimation>(), StopSprite = stopSprite };
        return ring.With(spinner);
    }
}
