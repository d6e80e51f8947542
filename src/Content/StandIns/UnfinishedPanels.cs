/*
 * Makes a placeholder room for a panel. Of returns a PanelKind that holds a delegate, so Build
 * runs only when the kind calls it, and then lays out icon, title and message in a room frame.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Content.Hud;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.StandIns;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.StandIns;

/// <summary>Rooms in which somebody is still at work. Each goes away with the panel that takes its place.</summary>
public static class UnfinishedPanels
{
    public static PanelKind Of(GUIPanelIdentifier identifier, string icon, MapState mapState) =>
        new(identifier, () => Build(identifier, icon, mapState));

    private static SceneObject Build(GUIPanelIdentifier identifier, string icon, MapState mapState)
    {
        var canvas = PanelFrames.Room(
            Texts.Translate(MenuTexts.Of(identifier)),
            icon,
            out var close,
            Element<CanvasGroup>(
                "Middle",
                Column(
                    Gap,
                    Image(IconBook.Get(icon), 320).Across(Align.Center),
                    Space(GroupGap),
                    Title(Texts.Translate("UI/UNFINISHED/TITLE")).Centered(),
                    Note(Texts.Translate("UI/UNFINISHED/MESSAGE")).Centered()).Fit(width: false).Width(800).Pin(Anchor.Center, 0, 80)).Grow());
        // The component needs the canvas and the close button, which Room returns through its out
        // parameter, so it can be attached only after the frame exists.
        return canvas.With(new UnfinishedPanel(identifier, mapState) { Canvas = canvas, CloseButton = close }).Object;
    }
}
