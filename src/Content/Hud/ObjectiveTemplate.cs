/*
 * Builds the plate with the tracked quest's icon and objective text. The row holds a hidden glow,
 * the icon with a hidden check mark, and the label, which QuestObjectivesHub receives. A
 * WidthListener changes the limits of the size fitter and the plate's height on the screen.
 */
using MorvaneWorld.Hud;

namespace MorvaneWorld.Content.Hud;

/// <summary>The tracked quest's objective, at the upper edge of the map.</summary>
internal static class ObjectiveTemplate
{
    private const float Width = 690;
    private const float WideWidth = 1500;

    public static Row Build(out QuestObjectivesHub hub)
    {
        var plate = Plates.Pill with { Corner = 36 };
        var lit = plate.Filled(Palette.Ember.WithAlpha(0.16f)).Rimmed(Palette.Gold, 4) with
        {
            Shadow = Palette.Gold.WithAlpha(0.7f),
            ShadowBlur = 40,
            ShadowOffset = Vector2.Zero,
        };
        var glow = Element<CanvasGroup>("Glow", Box(lit).Stretch()).Free().Stretch().Fade(0);
        var check = Image(IconBook.Get("check"), 64).Pin(Anchor.Center).Off();
        var label = Label("", Lettering.Text with { Font = Lettering.Semi, Size = 38, LineHeight = 0.92f }).Grow();
        // Starts invisible and lets the pointer through. The hub and ObjectivePlate share this one
        // group, so both see the same state.
        var group = new CanvasGroup { BlocksPointer = false, Alpha = 0 };
        hub = new QuestObjectivesHub { Group = group, Glow = glow, CheckMark = check.Object, ObjectiveLabel = label };
        var fitter = new BoundedContentSizeFitter { FitsWidth = true, FitsHeight = true };
        var row = Row(18, glow, Image(IconBook.Get("tmp_quest_poi"), 60).Holds(check), label).Named("Objective").Place(Align.Start, Align.Center)
            .Pad(new Edges(26, 22)).With(new Box { Style = plate }).With(group).With(hub).With(fitter);
        var button = new Button();
        row.With(button);
        SetPlate(button.Heard(), plate, plate);
        return row.With(new ObjectivePlate { Button = button, Group = group }).With(new WidthListener(isWide =>
        {
            // Equal limits fix the plate at 690 in a narrow window, and the label grows to fill
            // it. In a wide one the plate follows its text up to 1500.
            fitter.MinX = isWide ? 0 : Width;
            fitter.MaxX = isWide ? WideWidth : Width;
            label.Grow(isWide ? 0 : 1);
            // In the row of the player and their money, if there is room between them.
            row.Pin(Anchor.Top, 0, ScreenMetrics.FitsOneRow ? -72 : -216);
        }));
    }
}
