using MorvaneWorld.Hud;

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
        var caption = Texts.Translate(Menu);
        icon = Image(IconBook.Get("menu"));
        var content = CaptionedPicture.Build(icon, 92, 50, caption);
        var toggler = Element<UpDownButton>("Toggler", content);
        toggler.With(new Stack()).With(new CanvasGroup()).With(new Box { Style = Medallion }).Heard(SoundGroups.OnPress)
            .Explained(() => ScreenMetrics.IsWide ? null : caption);
        return toggler.Holds(badge, CaptionedPicture.ButtonKey(BottomMenu.MenuKey)).With(new WidthListener(isWide =>
        {
            if (isWide)
            {
                toggler.Size(330, CaptionedPicture.ButtonHeight).Pin(Anchor.Bottom, 0, CaptionedPicture.ButtonFromBelow);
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
