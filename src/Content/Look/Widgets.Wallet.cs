using MorvaneWorld.Shop;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    public const string GoldTerm = "ITEMS/DESCRIPTIONS/GOLD_COINS";
    public const string DiamondsTerm = "ITEMS/DESCRIPTIONS/DIAMOND_ORE";

    private static readonly Edges VerticalWalletPadding = new(28, 10);

    /// <summary>The player's gold and diamonds, horizontally or vertically.</summary>
    public static WalletDisplayer Wallet(bool isVertical = false)
    {
        var gold = Amount(Palette.Gold).Explained(GoldTerm);
        var diamonds = Amount(Palette.Frost).Explained(DiamondsTerm);
        LayoutGroup plate = isVertical
            ? new SceneObject("Wallet", new RectTransform()).Add(new SplitColumn { Gutter = 40 }).Holds(gold, diamonds)
                .Pad(VerticalWalletPadding).With(new Box { Style = Plates.Pill with { Corner = 28 }, TakesPointer = false })
            : Row(40, gold, diamonds).Pad(new Edges(40, 18)).With(new Box { Style = Plates.Pill, TakesPointer = false });
        var group = new CanvasGroup();
        var plan = new AnimatorPlan();
        var layer = plan.Layer("Base");
        (string State, float Seconds, float Alpha)[] fades =
            [("Shown", 0.01f, 1), ("Show", Motion.Appearing, 1), ("Hide", Motion.Leaving, 0), ("Hidden", 0.01f, 0)];
        foreach (var (state, seconds, alpha) in fades)
            layer.State(state, new Clip(state, seconds).To(() => group.Alpha, value => group.Alpha = value, alpha));

        var animator = new Animator(plan) { IsUnscaled = true };
        return plate.Named("Wallet").With(group).With(animator).Object
            .Add(new WalletDisplayer { SoftCurrencyLabel = gold, HardCurrencyLabel = diamonds, Animator = animator });

        static Label Amount(Color color) => Label("0", Lettering.Count).In(color).RightAligned().OneLine();
    }

    /// <summary>
    /// The wallet for the upper left corner of a window's own panel. Outside the window, it would cover the heading of the panel behind it.
    /// In a wide window it is a line of text: above the content of a sheet, or part of the column that contains it.
    /// </summary>
    public static WalletDisplayer CornerWallet(int inset = 24)
    {
        const float wideTop = 32;
        var wallet = Wallet(isVertical: true).Fit().Across(Align.Center).Free().Pin(Anchor.TopLeft, inset, -inset);
        var amounts = wallet.Object.Require<SplitColumn>();
        return wallet.With(new WidthListener(isWide =>
        {
            if (wallet.Rect.IgnoresLayout == !isWide)
                return;
            amounts.IsSplit = isWide;
            amounts.Padding = isWide ? default : VerticalWalletPadding;
            amounts.Object.Require<Box>().Enabled = !isWide;
            wallet.HardCurrencyLabel.Align = isWide ? TextAlign.Left : TextAlign.Right;
            wallet.Pin(Anchor.TopLeft, isWide ? ScreenSide : inset, isWide ? -wideTop : -inset);
            wallet.Rect.IgnoresLayout = !isWide;
        }));
    }
}
