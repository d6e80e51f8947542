using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The HUD's layers, from back to front.</summary>
internal enum HudLayer
{
    Vignettes,
    Effects,
    Bars,
    Numbers,
    Hints,
}

internal static class HudLayers
{
    /// <summary>
    /// A canvas of its own with a <see cref="CanvasGroup"/>: it moves, grows and fades without anything being painted again.
    /// It takes no pointer, because the whole screen is for swiping.
    /// </summary>
    public static UiCanvas Layer(string name, HudLayer layer, params ReadOnlySpan<Part> parts)
    {
        var canvas = Canvas(name, CanvasOrder.FightHud + (int)layer, parts).With(new CanvasGroup());
        canvas.TakesPointer = false;
        return canvas;
    }

    /// <summary>Gives a layer a size and a place on the screen, instead of all of it.</summary>
    public static UiCanvas At(this UiCanvas canvas, Vector2 anchor, float x, float y, float width, float height) =>
        canvas.Pin(anchor, x, y).Size(width, height);

    public static CanvasGroup Group(this Component layer) => layer.Object.Require<CanvasGroup>();
}
