using MorvaneWorld.Content.Icons;
using MorvaneWorld.Hud;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Hud;

/// <summary>Opens the menu, at the lower edge of the map: a medallion in a narrow window, and a button with a caption in a wide one.</summary>
internal static class MenuToggler
{
    /// <summary>Diameter of the medallion.</summary>
    public const float Size = 176;

    /// <summary>From the lower edge of a narrow window.</summary>
    public const float FromBelow = 56;

    private const string Menu = "UI/TOOLTIPS/MENU";

    private static readonly BoxStyle Medallion = Plates.Button with
    {
        Corner = Size / 2,
        RimWidth = 5,
        RimTop = Palette.EdgeLit.Lighter(0.15f),
        RimBottom = Palette.Edge,
        ShadowBlur = 30,
    };

    public static UpDownButton Build(CanvasGroup badge, out Image icon)
    {
        var caption = Title(Texts.Translate(Menu)).OneLine();
        var content = Row(18, Image(IconBook.Get("menu"), 92).Out(out var picture), caption).Place(Align.Center);
        icon = picture;
        // Visible in wide windows only.
        var key = KeyCap(BottomMenu.MenuKey).Pin(Anchor.Right, -26, 0);
        var toggler = Element<UpDownButton>("Toggler", content);
        toggler.With(new Stack()).With(new CanvasGroup()).With(new Box { Style = Medallion }).Heard()
            .Explained(() => ScreenMetrics.IsWide ? null : caption.Text);
        return toggler.Holds(badge, key).With(new WidthListener(isWide =>
        {
            caption.Object.ActiveSelf = isWide;
            picture.Size(isWide ? 50 : 92, isWide ? 50 : 92);
            content.Pad(isWide ? new Edges(0, 0, 62, 0) : new Edges(0));
            if (isWide)
            {
                toggler.Size(330, 100).Pin(Anchor.Bottom, 0, 36);
                badge.Pin(Anchor.TopRight, 20, 20);
            }
            else
            {
                toggler.Size(Size, Size).Pin(Anchor.Bottom, 0, FromBelow);
                badge.Pin(Anchor.Bottom, 70, 132);
            }

            var plate = isWide ? Plates.Button : Medallion;
            toggler.Object.Require<Box>().Style = plate;
            SetPlate(toggler, plate, Plates.DisabledButton with { Corner = plate.Corner });
        }));
    }
}
