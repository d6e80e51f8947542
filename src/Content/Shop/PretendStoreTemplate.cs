using MorvaneWorld.Shop;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Shop;

/// <summary>The store's dialog. It represents another program, so it has a flat light style and uses none of the game's widgets.</summary>
public static class PretendStoreTemplate
{
    private static readonly Color Paper = Color.FromHex("F4F5F7"), Ink = Color.FromHex("22262E"), Grey = Color.FromHex("5C6470");
    private static readonly Color Plate = Color.FromHex("DFE3E8"), Accent = Color.FromHex("5B4BB5"), Notice = Color.FromHex("FFE98A");

    public static SceneObject Build(bool isDeveloper)
    {
        var buttons = new Dictionary<PretendStoreAnswer, Button>();
        var sheet = Column(
            Gap,
            Column(0, Words(Translate("NOTICE"), 44, Ink, Lettering.SemiBold)).Pad(new Edges(32, 28)).With(new Box { Style = Flat(Notice) }),
            Space(8),
            Words("", 56, Ink, Lettering.Semi).Out(out var product),
            Words("", 48, Accent, Lettering.Semi).Out(out var price),
            Space(8),
            Row(Gap, Answer(PretendStoreAnswer.Cancel, "CANCEL"), Answer(PretendStoreAnswer.Accept, "ACCEPT")),
            Space(8),
            Words(Translate("OTHER_OUTCOMES"), 34, Grey, Lettering.Body),
            Row(16, Answer(PretendStoreAnswer.Decline, "DECLINE"), Answer(PretendStoreAnswer.LeavePending, "LEAVE_PENDING")),
            Row(
                16,
                Answer(PretendStoreAnswer.DoNotAnswer, "DO_NOT_ANSWER"),
                isDeveloper ? Answer(PretendStoreAnswer.FailNextStart, "FAIL_NEXT_START") : null))
            .Pad(new Edges(48)).With(new Box { Style = Flat(Paper) }).Fit(width: false).Width(985).Pin(Anchor.Center);

        return Canvas("Pretend store", CanvasOrder.OtherPrograms, Dim(), sheet)
            .With(new OverlayEscapeKey(buttons[PretendStoreAnswer.Cancel]))
            .With(new PretendStoreDialog { ProductLabel = product, PriceLabel = price, Buttons = buttons }).Object;

        Button Answer(PretendStoreAnswer answer, string term)
        {
            var isMain = answer <= PretendStoreAnswer.Cancel;
            var isAccept = answer == PretendStoreAnswer.Accept;
            var plate = Flat(isAccept ? Accent : Plate);
            var button = Element<Button>(term, Words(Translate(term), isMain ? 46 : 36, isAccept ? Paper : Ink, Lettering.Semi))
                .With(new Stack()).With(new Box { Style = plate }).Size(300, isMain ? 130 : 104).Grow();
            SetPlate(button, plate, plate);
            return buttons[answer] = button;
        }
    }

    private static BoxStyle Flat(Color color) => BoxStyle.Empty.Filled(color) with { Corner = 8 };

    private static Label Words(string text, float size, Color color, string font) =>
        Label(text, new TextStyle { Font = font, Size = size, Color = color }).Centered();

    private static string Translate(string term) => Texts.Translate("UI/STORE/" + term);
}
