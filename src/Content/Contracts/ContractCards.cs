/*
 * Builds contract cards as trees of interface elements. Daily, Season and Completion each create
 * one Parts with the title, description, progress bar, claim button and glow, arrange it around
 * one or more rewards and wrap it in Frame. Clips are then turned into an animator, and a slot
 * component receives the references it needs to drive the card. The order matters: the clips
 * target elements that must exist already, and the view takes both the finished card and its
 * animator.
 */
using MorvaneWorld.Content.Items;
using MorvaneWorld.Contracts;
using SkiaSharp;

namespace MorvaneWorld.Content.Contracts;

/// <summary>The cards of daily contracts, of season tasks and of the season's final reward.</summary>
public static class ContractCards
{
    /// <summary>Narrower cards continue in the next row of the page.</summary>
    public const float MinWidth = 640;

    /// <summary>Two of these stand side by side on a page that fills two columns.</summary>
    private const float SeasonWidth = 900;

    /// <summary>
    /// Side of a square reward button. Completion reserves 40 more for its row of rewards, so 210
    /// in height.
    /// </summary>
    private const float RewardSize = 170;
    private const float ButtonHeight = 104;

    /// <summary>
    /// Daily builds a background from every pair and hands them to the slot in this order. The icon
    /// is a name for IconBook.
    /// </summary>
    private static readonly (string Icon, Color Tint)[] Backgrounds =
        [("compass", Palette.Frost), ("anvil", Palette.Ember), ("alchemy", Palette.Moss), ("horse", Palette.Gold), ("flag", Palette.Violet)];

    /// <summary>
    /// One shared instance, because Daily compares sprites with it to find the options icon and to
    /// choose the tooltip.
    /// </summary>
    private static readonly Sprite Reroll = new VectorSprite("reroll", new(100), DrawReroll);

    public static SceneObject Daily()
    {
        // The Claim clip below calls the slot, but the slot needs the animator made from that
        // clip. The lambda captures the variable and reads it when it runs, so the slot can be
        // assigned afterwards.
        DailyContractsSlot slot = null!;
        var parts = new Parts(Title(""), Note(""));
        var backgrounds = Backgrounds.Select(background => Background(background.Icon, background.Tint, 330)).ToArray();
        var options = Options(out var question, out var confirm, out var cancel);
        var unread = Badge(Texts.Translate("NOTIFICATIONS/NEW_ITEM"), Palette.EmberDeep).Free().Fit().Pin(Anchor.TopLeft, 12, -8);
        var optionsButton = IconButton(Reroll, 88);
        // The text is chosen when it is asked for, from the sprite shown at that moment: the
        // reroll image gives REROLL_CONFIRM, another one, such as the slot's TrashImage, gives
        // TRASH_CONFIRM.
        optionsButton.Explained(() => Texts.Translate(
            "UI/PANELS/CONTRACTS_PANEL/" + (optionsButton.Picture().Sprite == Reroll ? "REROLL_CONFIRM" : "TRASH_CONFIRM")));
        // The badge and the options are passed as overlays, so they follow the content among the
        // card's children and the opened question covers the card.
        var card = Frame(Plates.Card, backgrounds, parts, TaskRow(parts, Reward().Out(out var reward), optionsButton), unread, options)
            .AtLeast(MinWidth, 0).Grow();

        // Frame puts this group on the card. Fading it fades the card with its contents.
        var group = card.Object.Require<CanvasGroup>();
        // Claim ends with the card transparent, the reward at 1.1 and the glow at 1, and calls the
        // slot at 0.75 seconds, just when the fade is complete. The resting clips undo these
        // values, so a property that a new clip changes must be set in Rest too.
        var animator = ClipTracks.Playing(
            Rest("Idle", glow: 0),
            Rest("IdleClaim", glow: 1),
            new Clip("Claim", 0.75f).Scales(reward, (0, 1), (0.25f, 1.3f), (0.75f, 1.1f)).Fades(group, (0, 1), (0.4f, 1), (0.7f, 0))
                .Fades(parts.Glow, (0, 1), (0.75f, 1)).Call(0.75f, () => slot.ClaimFinished()),
            new Clip("ShowOptions", Motion.Short).Opens(options, [options]).Fades(options, (0, 0), (Motion.Short, 1)),
            new Clip("HideOptions", Motion.Short).Opens(null, [options]));
        // OptionsIcon is found by its sprite, which works while the button still shows Reroll.
        // First throws if no image has it.
        slot = new DailyContractsSlot
        {
            View = parts.View(card, animator),
            Reward = reward,
            Backgrounds = backgrounds,
            Unread = unread,
            OptionsButton = optionsButton,
            OptionsIcon = optionsButton.Object.GetComponentsInChildren<Image>().First(image => image.Sprite == Reroll),
            RerollImage = Reroll,
            TrashImage = IconBook.Get("delete"),
            QuestionText = question,
            ConfirmButton = confirm,
            ConfirmText = confirm.TextLabel(),
            CancelButton = cancel,
        };
        return card.With(animator).With(slot).Object;

        // Extends the resting clip of Parts: it closes the options and holds the reward's scale
        // and the card's opacity at 1, which also resets what Claim left behind.
        Clip Rest(string name, float glow) => parts.Rest(name, glow).Opens(null, [options])
            .Scales(reward, (0, 1), (Motion.Appearing, 1)).Fades(group, (0, 1), (Motion.Appearing, 1));
    }

    /// <summary>
    /// Has neither backgrounds nor overlays, and uses the animator for cards that stay after the
    /// claim. Its Claim clip therefore brings the reward back to 1 and leaves the card visible.
    /// </summary>
    public static SceneObject Season()
    {
        var parts = new Parts(Title(""), Note(""));
        var card = Frame(Plates.Card, [], parts, TaskRow(parts, Reward().Out(out var reward))).AtLeast(SeasonWidth, 0).Grow();
        var animator = parts.Animator(reward);
        return card.With(animator).With(new SeasonContractSlot { View = parts.View(card, animator), Reward = reward }).Object;
    }

    /// <summary>
    /// Returns the slot rather than the scene object, and the countdown separately, because the
    /// season page passes both to its sub-panel.
    /// </summary>
    public static SeasonCompletionSlot Completion(out TimeLeftLabel timer)
    {
        var parts = new Parts(Name(""), Note("").Centered());
        parts.Claimed.Centered();
        var rewards = Row(32).Place(Align.Center);
        // The rays are 440 in size but free of the layout, so the stack keeps its height of 210.
        var prize = Stack(RewardRays(440).Free().Pin(Anchor.Center).Fade(0.55f), rewards).Height(RewardSize + 40);
        var content = Column(
            20,
            parts.Title,
            Row(12, Image(IconBook.Get("timer"), 44), Small("").OneLine().In(Palette.Gold).Out(out var left)).Place(Align.Center, Align.Center),
            Space(4),
            prize,
            parts.Description,
            parts.Footer);
        // The content is alone in this row until the listener moves the prize into it.
        var line = Row(0, content.Grow()).Pad(new Edges(20, 16));
        // On a wide page the rewards stand beside the texts, so that the card is lower.
        line.With(new PageRoomListener(room =>
        {
            var isBeside = room >= PageRoom.Wide;
            prize.Transform.SetParent(isBeside ? line.Transform : content.Transform, keepWorldPose: false);
            prize.AtLeast(isBeside ? 800 : 0, 0);
            content.Spacing = isBeside ? 10 : 20;
            // The prize may have just come back into the column. Moving the description and then
            // the footer to the end restores the order of title, timer, prize, description and
            // footer. Without a move, the order stays as it is.
            parts.Description.Transform.SetAsLast();
            parts.Footer.Transform.SetAsLast();
        }));
        var card = Frame(Plates.Panel, [Background("sky_night", Palette.Violet, 520)], parts, line);
        timer = left.Object.Add(new TimeLeftLabel { Text = left, Format = ContractTexts.SeasonTimer });
        var animator = parts.Animator(rewards);
        // The slot gets a function instead of finished rewards, so it can create as many as it
        // needs under RewardsRoot.
        return card.With(animator).Object.Add(new SeasonCompletionSlot
        {
            View = parts.View(card, animator),
            RewardTemplate = () => Reward().Object,
            RewardsRoot = rewards.Transform,
        });
    }

    /// <summary>
    /// Starts without an icon and with its tick switched off. The references go into
    /// ContractReward, so that the same button serves as the single reward of a task and as the
    /// template for the season's prizes.
    /// </summary>
    public static ContractReward Reward()
    {
        var button = Element<Button>(
            "Reward",
            Image(null, RewardSize * 0.78f).Out(out var icon),
            SlotTemplates.Count(out var count),
            Image(IconBook.Get("check"), 60).Free().Pin(Anchor.TopRight, 10, 10).Off().Out(out var tick));
        button.With(new Stack()).With(new Box { Style = Plates.Slot }).Size(RewardSize, RewardSize).HeardAsSlot();
        SetPlate(button, Plates.Slot, Plates.EmptySlot);
        return button.Object.Add(new ContractReward { Icon = icon, SlotButton = button, Badge = count, Tick = tick }).ExplainsItem();
    }

    /// <summary>The reward stands beside the texts, and above them on a narrow card.</summary>
    private static WrappingRow TaskRow(Parts parts, ContractReward reward, Part option = default)
    {
        // The title shrinks down to 36 to stay on one line beside the option button. Season passes
        // no option.
        var heading = Row(16, parts.Title.OneLine().ShrinkTo(36).Grow(), option).Place(Align.Start, Align.Center);
        // Reward, gap and texts need 170 + 30 + 600 = 800. A card of 640 lacks that room, so the
        // texts wrap below the reward, while a season card of 900 can keep them side by side.
        var texts = Column(10, heading, parts.Description, parts.Footer).AtLeast(600, 0).Grow();
        var row = WrappingRow(30, reward, texts).Place(Align.Center, Align.Center);
        return row.With(new WidthListener(isWide => row.AtLeast(0, isWide ? 0 : 240)));
    }

    private static Button Frame(BoxStyle plate, CanvasGroup[] backgrounds, Parts parts, Part content, params ReadOnlySpan<Part> overlays)
    {
        // The backdrop is cut to the plate's corners, so large backgrounds do not reach over the
        // rounded edge, and it lies outside the layout. As the first child it is behind the glow,
        // the content and the overlays.
        var backdrop = Element<CanvasGroup>("Backdrop").Holds(backgrounds).Cut(plate.Corner).Free().Stretch(new Edges(3));
        // Kept in a variable because the width listener changes its padding later: 14 on a wide
        // layout, 26 otherwise.
        var column = new Column();
        var card = Element<Button>("ContractCard", backdrop, parts.Glow, content).Holds(overlays)
            .With(column).With(new Box { Style = plate }).With(new CanvasGroup())
            .With(new WidthListener(isWide => column.Padding = new Edges(30, isWide ? 14 : 26)));
        // The buttons on it do.
        card.TakesFocus = false;
        return card;
    }

    /// <summary>A colour gradient and an emblem at the card's right end, faint enough for the text before them.</summary>
    private static CanvasGroup Background(string icon, Color tint, float size)
    {
        var emblem = Image(IconBook.Get(icon), size).Pin(Anchor.BottomRight, 30, -size * 0.18f);
        emblem.Alpha = 0.05f;
        // The halo grows with the emblem: a size of 330 gives 1188 by 858.
        var wash = Halo(tint.WithAlpha(0.1f)).Size(size * 3.6f, size * 2.6f).Pin(Anchor.Right, size * 1.4f);
        return Element<CanvasGroup>("Background", wash, emblem).Stretch();
    }

    /// <summary>
    /// The question and the confirm button have no text yet; Daily hands both to the slot. The main
    /// key presses the cancel button, so a hasty key press keeps the contract. The element starts
    /// switched off and is opened by the ShowOptions clip.
    /// </summary>
    private static CanvasGroup Options(out Label question, out Button confirm, out Button cancel)
    {
        question = Text("").Centered().OneLine().ShrinkTo(34);
        confirm = DangerButton("");
        cancel = Button(ContractTexts.Get("KEEP")).With(new PressedByMainKey());
        var content = Column(18, question, Row(Gap, cancel.Height(ButtonHeight).Grow(), confirm.Height(ButtonHeight).Grow()))
            .Pad(new Edges(40, 12)).Place(Align.Center).Stretch();
        return Element<CanvasGroup>("Options", content).With(new Box { Style = Plates.Well }).Free().Stretch().Off();
    }

    /// <summary>
    /// Draws two arrows that chase each other around the centre of a 100 by 100 canvas. Each arc
    /// starts at 198 degrees and sweeps 125 to 323, which is about (78, 29), inside the triangle of
    /// the head. The half turn then places the second arrow opposite, and after two of them the
    /// canvas is back in its first orientation.
    /// </summary>
    private static void DrawReroll(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Bone.ToSkia(), StrokeWidth = 11, StrokeCap = SKStrokeCap.Round };
        using var head = SKPath.ParseSvgPathData("M92 14 L92 47 L59 43 Z");
        for (var half = 0; half < 2; half++)
        {
            paint.Style = SKPaintStyle.Stroke;
            canvas.DrawArc(new SKRect(15, 15, 85, 85), 198, 125, false, paint);
            paint.Style = SKPaintStyle.Fill;
            canvas.DrawPath(head, paint);
            canvas.RotateDegrees(180, 50, 50);
        }
    }

    /// <summary>The elements that every card has.</summary>
    private sealed class Parts
    {
        private readonly Bar bar = Bar(Palette.Ember, height: 28);
        private readonly Label amount = Small("").OneLine().In(Palette.Bone);
        private readonly Button claim = ClaimButton(ContractTexts.Get("CLAIM")).Height(ButtonHeight);
        private readonly Row progress;

        /// <summary>
        /// Claimed and the private elements are set by their initializers before this body runs, so
        /// the footer can already hold them. The elements belong to a single card, so a new card
        /// needs a new Parts.
        /// </summary>
        public Parts(Label title, Label description)
        {
            Title = title;
            Description = description;
            progress = Row(20, bar.Grow(), amount).Place(Align.Start, Align.Center);
            Footer = Column(0, progress, claim, Claimed).Pad(new Edges(0, 6, 0, 0));
            var rim = Plates.Card.Rimmed(Palette.Gold, 4).Filled(Palette.Gold.WithAlpha(0.06f)) with { Shadow = Color.Clear, Grain = 0 };
            // Covers the card without taking the pointer, so that the buttons below it still
            // react. It starts invisible and is raised by the clips.
            Glow = Element<CanvasGroup>("Glow").With(new Box { Style = rim, TakesPointer = false }).Free().Stretch();
            Glow.Alpha = 0;
        }

        public Label Title { get; }

        public Label Description { get; }

        public Label Claimed { get; } = Heading(ContractTexts.Get("CLAIMED")).In(Palette.Moss);

        public Column Footer { get; }

        public CanvasGroup Glow { get; }

        /// <summary>
        /// Both keys have the same value, so the glow is at its resting level from the first moment
        /// instead of fading to it.
        /// </summary>
        public Clip Rest(string name, float glow) => new Clip(name, Motion.Appearing).Fades(Glow, (0, glow), (Motion.Appearing, glow));

        /// <summary>For cards that remain after the claim.</summary>
        public Animator Animator(Component reward) => ClipTracks.Playing(
            Rest("Idle", glow: 0).Scales(reward, (0, 1), (Motion.Appearing, 1)),
            Rest("IdleClaim", glow: 1),
            new Clip("Claim", 0.6f).Scales(reward, (0, 1), (0.2f, 1.25f), (0.6f, 1)).Fades(Glow, (0, 1), (0.6f, 0)));

        /// <summary>
        /// Call it after Frame and with the animator that is attached to the same card.
        /// </summary>
        public ContractCardView View(Button card, Animator animator) => new()
        {
            Title = Title,
            Description = Description,
            Progress = progress,
            Bar = bar,
            Amount = amount,
            Button = card,
            ClaimButton = claim,
            ClaimedMark = Claimed,
            Animator = animator,
            DefaultDescriptionColor = Palette.Ash,
            CompletedDescriptionColor = Palette.Moss.Lighter(0.25f),
        };
    }
}
