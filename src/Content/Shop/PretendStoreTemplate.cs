/*
 * Builds the dialog that asks how a purchase in the pretend store shall end. Each
 * PretendStoreAnswer gets a button, and the finished dictionary goes to PretendStoreDialog
 * together with the empty labels for product and price. The second group of buttons is always
 * built and merely hidden from players who are not developers.
 */
using MorvaneWorld.Shop;

namespace MorvaneWorld.Content.Shop;

/// <summary>The pretend store's dialog. Developers can also choose the ways in which a purchase goes wrong.</summary>
public static class PretendStoreTemplate
{
    public static SceneObject Build(bool isDeveloper)
    {
        // The buttons exist before the rows, which pick them by answer. A value added to the enum
        // would get a button here, but stand in no row until it is placed below.
        var buttons = Enum.GetValues<PretendStoreAnswer>().ToDictionary(answer => answer, CreateButton);
        var sheet = Panel(
            Title("").Centered().Out(out var product),
            Divider(),
            Label("", Lettering.Number with { Size = 76 }).Centered().Out(out var price),
            Note(Translate("NOTICE")).Centered().In(Palette.Gold),
            Space(8),
            Row(Gap, buttons[PretendStoreAnswer.Cancel].Grow(), buttons[PretendStoreAnswer.Accept].Grow()));
        var outcomes = Column(
            16,
            Note(Translate("OTHER_OUTCOMES")).Centered(),
            Row(16, buttons[PretendStoreAnswer.Decline].Grow(), buttons[PretendStoreAnswer.LeavePending].Grow()),
            Row(16, buttons[PretendStoreAnswer.DoNotAnswer].Grow(), buttons[PretendStoreAnswer.FailNextStart].Grow()));
        // Hidden instead of left out, so that the dictionary has the same buttons in both cases.
        outcomes.Object.ActiveSelf = isDeveloper;
        sheet.Holds(outcomes);

        // The escape key is tied to the Cancel button, so it gives the same answer as a click on
        // it.
        return Canvas("Pretend store", CanvasOrder.OtherPrograms, Dim(), sheet.Fit(width: false).Width(945).Pin(Anchor.Center))
            .With(new OverlayEscapeKey(buttons[PretendStoreAnswer.Cancel]))
            .With(new PretendStoreDialog { ProductLabel = product, PriceLabel = price, Buttons = buttons }).Object;
    }

    /// <summary>
    /// The last case serves FailNextStart and would also catch a value without a case of its own.
    /// </summary>
    private static Button CreateButton(PretendStoreAnswer answer) => answer switch
    {
        PretendStoreAnswer.Accept => PrimaryButton(Translate("ACCEPT")).OnPurpose(),
        PretendStoreAnswer.Cancel => Button(Translate("CANCEL")),
        PretendStoreAnswer.Decline => QuietButton(Translate("DECLINE")),
        PretendStoreAnswer.LeavePending => QuietButton(Translate("LEAVE_PENDING")),
        PretendStoreAnswer.DoNotAnswer => QuietButton(Translate("DO_NOT_ANSWER")),
        _ => QuietButton(Translate("FAIL_NEXT_START")),
    };

    private static string Translate(string term) => Texts.Translate("UI/STORE/" + term);
}
