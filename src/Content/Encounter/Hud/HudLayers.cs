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
    /// A separate canvas with a <see cref="CanvasGroup"/>. It can be moved, scaled and faded without repainting. It ignores the pointer,
    /// because swipes use the whole screen.
    /// </summary>
    public static UiCanvas Layer(string name, HudLayer layer, params ReadOnlySpan<Part> parts)
    {
        var canvas = Canvas(name, CanvasOrder.FightHud + (int)layer, parts).With(new CanvasGroup());
        canvas.TakesPointer = false;
        return canvas;
    }

    /// <summary>Sets a layer's size and position. The default is the whole screen.</summary>
    public static UiCanvas At(this UiCanvas canvas, Vector2 anchor, float x, float y, float width, float height) =>
        canvas.Pin(anchor, x, y).Size(width, height);

    public static CanvasGroup Group(this Component layer) => layer.Object.Require<CanvasGroup>();
}
