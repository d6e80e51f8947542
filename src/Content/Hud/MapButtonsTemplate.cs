/*
 * Builds the column of three buttons on the map and returns the references its controller needs
 * through the out parameter. The key caps ask BottomMenuTemplate for their keys, so they agree
 * with the menu. The pulse and the tutorial arrows are built switched off, and the MapButtons
 * component receives them.
 */
using MorvaneWorld.Content.Story;
using MorvaneWorld.Hud;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Hud;

/// <summary>Friends, contracts and shop, above each other at the map's lower left.</summary>
internal static class MapButtonsTemplate
{
    private const float Size = 132, WideSize = 112;

    public static Column Build(out MapButtons view)
    {
        var shop = IconButton(IconBook.Get("shop"), Size).SquareWhenWide(WideSize).Explained(MenuTexts.Of(GUIPanelIdentifier.Shop));
        // The controller gets the picture along with two sprites, so it can exchange the icon
        // without touching the button.
        var shopIcon = shop.Picture();
        var pulse = Pulse().Off();
        shop.Holds(pulse, KeyCapOf(GUIPanelIdentifier.Shop));
        var contracts = Marked("tasks", Keys.CONTRACT).Explained(MenuTexts.Of(GUIPanelIdentifier.Tasks))
            .Holds(KeyCapOf(GUIPanelIdentifier.Tasks));
        var friends = Marked("social", Keys.MAIN, Keys.SOCIAL).Explained(MenuTexts.Of(GUIPanelIdentifier.Social))
            .Holds(KeyCapOf(GUIPanelIdentifier.Social));
        // Both arrows are pinned to the same spot beside the contracts button and differ in their
        // tag and feature.
        TutorialArrow[] arrows = [Arrow("TasksArrow", FeatureType.Empty), Arrow("TimedTasksArrow", FeatureType.TimedTasks)];
        contracts.Holds(arrows);

        var column = Column(Gap, friends, contracts, shop).Named("Bottom buttons").Fit();
        view = new MapButtons
        {
            BottomButtons = column.Object,
            ShopButton = shop,
            ShopIcon = shopIcon,
            NormalShopSprite = IconBook.Get("shop"),
            OrvikShopIcon = StoryIcons.OrvikCalls,
            ShopPulse = pulse.Object,
            ContractsButton = contracts,
            FriendsButton = friends,
            TasksArrows = arrows,
        };
        return column;
    }

    private static Button Marked(string icon, params IReadOnlyList<string> path) =>
        IconButton(IconBook.Get(icon), Size).SquareWhenWide(WideSize).Holds(Marks(path).Free().Pin(Anchor.TopRight, 10, 10));

    /// <summary>
    /// KeyOf throws for a panel that is missing from the table of the menu, so only panels listed
    /// there can have a cap.
    /// </summary>
    private static CanvasGroup KeyCapOf(GUIPanelIdentifier panel) => KeyCap(BottomMenuTemplate.KeyOf(panel)).Pin(Anchor.BottomRight, 8, -4);

    /// <summary>An expanding ring around the button. On its own canvas, so that it does not redraw the HUD.</summary>
    private static UiCanvas Pulse()
    {
        var ring = Box(BoxStyle.Empty).Stretch();
        // The ring follows the shape of the button. Half of 132 is a corner of 66, which makes a
        // circle, while a wide window takes the corner of the square buttons.
        ring.With(new WidthListener(isWide =>
            ring.Style = BoxStyle.Empty.Rimmed(Palette.Gold, 5) with { Corner = isWide ? Plates.Button.Corner : Size / 2 }));
        // The ring grows beyond its button, so it must not block the pointer for the neighbours.
        var canvas = Canvas("Pulse", null, ring).With(new CanvasGroup { BlocksPointer = false }.Out(out var group)).Free().Stretch();
        // The ring fades in until 0.2 and is gone at 1.3, while it keeps growing to 1.35 times its
        // size until 1.6. The jump back to the normal size at the start of the next round is
        // therefore invisible.
        var clip = new Clip("Pulse", 1.6f, loops: true).Fades(group, (0, 0), (0.2f, 1), (1.3f, 0)).Scales(canvas, (0, 1), (1.6f, 1.35f));
        return canvas.With(new Animator(ClipTracks.Looping(clip)));
    }

    /// <param name="tag">The preference that stores that the arrow is no longer needed.</param>
    private static TutorialArrow Arrow(string tag, FeatureType feature)
    {
        var arrow = Image(IconBook.Get("back"), 76).Stretch();
        arrow.Color = Palette.Gold;
        // The tag serves as the name of the element and as the key of the stored preference, so
        // renaming it would make the arrow forget that it was dismissed.
        return Element<CanvasGroup>(tag, Bouncing(arrow, 76)).Free().Size(76, 76).Pin(Anchor.Right, 92).Off().Object
            .Add(new TutorialArrow { TutorialTag = tag, FeatureType = feature });
    }
}
