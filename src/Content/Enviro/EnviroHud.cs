using MorvaneWorld.Enviro;

namespace MorvaneWorld.Content.Enviro;

/// <summary>The surrender button in the window's upper left corner and the AR toggle in the upper right one.</summary>
public static class EnviroHud
{
    private const float Margin = 40;
    private const float Size = 112;

    public static SceneObject Build()
    {
        var flag = IconButton(IconBook.Get("flag"), Size).SquareWhenWide(Size).Named("Surrender").Explained("UI/TOOLTIPS/RUN")
            .Holds(EscapeKey()).Pin(Anchor.TopLeft, Margin, -Margin);
        // In a fight Space parries, so it must not press what Tab has selected.
        flag.TakesFocus = false;
        var surrender = new SurrenderButton { FleeButton = flag, Content = flag.Object };

        var toggleGroup = new CanvasGroup();
        var toggle = new ARToggle { Toggle = Switch().Named("AR switch"), Group = toggleGroup };
        toggle.Toggle.TakesFocus = false;
        var arPill = Pill(Label("AR", Lettering.Button), toggle.Toggle).Pad(new Edges(36, 18, 18, 18)).Fit()
            .Pin(Anchor.TopRight, -Margin, -Margin).With(toggleGroup).With(toggle);

        var group = Element<CanvasGroup>("Buttons", flag, arPill).Stretch();
        var canvas = Canvas("Enviro HUD", CanvasOrder.EnviroHud, group);
        canvas.Area = CanvasArea.Landscape;
        return canvas
            .With(surrender)
            .With(new EnviroUI { Group = group, ArToggle = toggle, SurrenderButton = surrender }).Object;
    }
}
