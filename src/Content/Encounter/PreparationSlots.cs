/*
 * Builds the slot controls that the preparation screen is made of, each returned as a component
 * already wired to its icons and labels. Equipment slots start from a shared combat template,
 * while vulnerability chips and recommended items are put together here from boxes, images and
 * texts. The builders only fix structure and looks: which item, weakness or state a slot has is
 * read later, through the references and callbacks handed over here. The white frame sprite is
 * shared and tinted for each use.
 */
using MorvaneWorld.Content.Items;
using MorvaneWorld.Encounter;
using MorvaneWorld.Items;
using static MorvaneWorld.Content.Look.ClipTracks;
using ItemState = MorvaneWorld.Encounter.RecommendedConsumableSlot.ItemState;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The slots of the preparation screen.</summary>
internal static class PreparationSlots
{
    private const int VulnerabilitySlots = 4;
    private const float RecommendedSize = 150;

    /// <summary>
    /// The stroke is 5 wide and runs 2.5 from the edge, so it fills a 100-unit square exactly (2.5
    /// - 2.5 = 0 and 97.5 + 2.5 = 100). It is white so that Frame can tint it.
    /// </summary>
    private static readonly Sprite DurationFrame = HudArt.Icon("duration-frame", pen => pen.Flat(
        IconPen.Stroke("M17 2.5 H83 Q97.5 2.5 97.5 17 V83 Q97.5 97.5 83 97.5 H17 Q2.5 97.5 2.5 83 V17 Q2.5 2.5 17 2.5 Z", 5), Color.White));

    /// <param name="takesFocus">Whether Tab reaches the slot.</param>
    public static CombatSlot Equipment(CombatSlotType type, bool takesFocus = true)
    {
        // Only Sword gets the sword icon. Any other type falls through to the bomb, so a new slot
        // type needs its own case here.
        var slot = Equipment(type, type == CombatSlotType.Sword ? "sword_widows_thread" : "bomb_tar_pot");
        if (takesFocus)
            AddFocusFrame(slot.Object.Add(new FocusTarget()));
        return slot;
    }

    /// <param name="emptyIcon">Displayed faintly while the slot is empty.</param>
    public static CombatSlot Equipment(CombatSlotType type, string emptyIcon)
    {
        var slot = SlotTemplates.Combat(type).Require<CombatSlot>();
        slot.AssignType(IconBook.Get(emptyIcon), IconBook.Get("lock"), isLocked: false);
        slot.TypeIcon.IsGrey = true;
        return slot;
    }

    public static MonsterVulnerabilities Vulnerabilities()
    {
        // The spread runs the query once. Row, view and explanations must share these very
        // objects, and a lazy sequence would build new slots on each pass.
        PreparationVulnerabilitySlot[] slots = [.. Enumerable.Range(0, VulnerabilitySlots).Select(_ => Vulnerability())];
        var row = Row(12).Holds(slots).Holds(Note(PreparationTemplates.Term("NO_WEAKNESS")).Off().Out(out var none)).Place(Align.Center);
        // Each enum value needs an icon named "damage_" plus its name. Two names with the same
        // number would make ToDictionary throw on the duplicate key.
        var view = row.Object.Add(new MonsterVulnerabilities
        {
            Icons = Enum.GetValues<Vulnerability.Type>().ToDictionary(type => type, type => IconBook.Get($"damage_{type}")),
            Slots = slots,
            NoVulnerabilities = none.Object,
        });
        // Comes after the view, because the callback asks it for the text. The weakness is read
        // when the callback runs, and a slot without one yields null.
        foreach (var slot in slots)
            slot.Explained(() => slot.Vulnerability is { } weakness ? view.Explain(weakness) : null);
        return view;
    }

    public static RecommendedConsumableSlot Recommended()
    {
        var ready = Frame(Palette.Ember);
        var duration = Frame(Palette.Moss.Lighter(0.15f));
        duration.Fill = ImageFill.Radial;
        // The duration frame is a child of this group, so hiding the in-use mark hides the frame
        // too.
        var inUse = Element<CanvasGroup>("In use", duration, Image(IconBook.Get("check_disc"), 52).Pin(Anchor.TopRight, 12, 12)).Free().Stretch();
        var buy = Image(IconBook.Get("plus"), 52).Free().Pin(Anchor.TopRight, 12, 12);
        var arrow = Image(IconBook.Get("down"), 56).Free().Pin(Anchor.Top, 0, 20);
        arrow.Color = Palette.Gold;
        // The arrow is 18 units off its place at 0.45 s and back at 0.9 s. Equal first and last
        // keys keep the loop from jumping.
        arrow.With(new Animator(Looping(new Clip("Point", 0.9f, loops: true).Shifts(arrow, new(0, 18), (0, 0), (0.45f, 1), (0.9f, 0)))));
        var picture = Image(null, RecommendedSize * 0.8f).Out(out var icon);
        var slot = Stack(picture, ready, inUse, buy, SlotTemplates.Count(out var count), arrow, RequiredOutline().Out(out var required))
            .With(new Box { Style = Plates.Slot }).Size(RecommendedSize, RecommendedSize);
        var description = Label("", Lettering.Small with { Size = 36 }).OneLine().ShrinkTo(26);
        var isReady = Small(PreparationTemplates.Term("READY")).In(Palette.EmberLit).OneLine().ShrinkTo(24);
        var price = Column(0, Small("").In(Palette.Gold).OneLine().ShrinkTo(24).Out(out var amount)).Named("Price");
        // 304 - 150 for the slot - 14 spacing leaves 140 units for the texts, hence the shrinking
        // labels. A narrow window switches off the whole price column, while the slot keeps its
        // label as PriceText.
        var button = Element<Button>("Recommended", slot, Column(-4, isReady, description, price).Grow())
            .With(new Row { Spacing = 14 }).With(new Image()).Width(304).With(new WidthListener(isWide => price.Object.ActiveSelf = isWide));
        ShrinkWhenPressed(button);
        AddFocusFrame(button);
        var view = button.OnPurpose().Heard().Object.Add(new RecommendedConsumableSlot
        {
            Icon = icon,
            SlotButton = button,
            Count = count,
            Description = description,
            PriceText = amount,
            ReadyText = isReady.Object,
            DurationFrame = duration,
            StateMarks = new Dictionary<ItemState, SceneObject>
            {
                [ItemState.UseFromInventory] = ready.Object,
                [ItemState.BeingUsed] = inUse.Object,
                [ItemState.Buy] = buy.Object,
            },
            TutorialArrow = arrow.Object,
            RequiredOutline = required,
            InUseColor = Palette.Moss.Lighter(0.25f),
            UseOrBuyColor = Palette.Bone,
        });
        // The item is looked up when the description is asked for, so it may be set or replaced
        // after this.
        return view.DescribesItem(() => view.Item);
    }

    /// <summary>A pulsing outline for slots that must be filled for a scripted fight.</summary>
    public static Animator RequiredOutline()
    {
        var frame = Box(BoxStyle.Empty.Rimmed(Palette.Ember, 6) with { Corner = 30 }).Free().Stretch(new Edges(-10)).Fade(0);
        frame.TakesPointer = false;
        // Nine values 0.25 s apart give keys from 0 to 8 * 0.25 = 2 s, the length of the clip,
        // with peaks at 0.25, 0.75, 1.25 and 1.75 s. Another step needs a longer clip as well.
        float[] steps = [0, 1, 0.2f, 1, 0.2f, 1, 0.2f, 1, 0];
        var keys = steps.Select((alpha, step) => (step * 0.25f, alpha)).ToArray();
        return frame.Object.Add(Playing(new Clip("Pulse", 2).Fades(frame.Object.Require<CanvasGroup>(), keys)));
    }

    /// <summary>Shows that Tab has reached a control whose slot has a frame already.</summary>
    private static void AddFocusFrame(Control control)
    {
        var frame = Box(BoxStyle.Empty with { Corner = 30 }).Free().Stretch(new Edges(-10));
        frame.TakesPointer = false;
        frame.ShowsFocus(control.Holds(frame));
    }

    private static PreparationVulnerabilitySlot Vulnerability()
    {
        // With no shadow offset, the coloured shadow spreads evenly to all sides and reads as a
        // glow.
        var lit = Plates.Card.In(Palette.Moss.Lighter(0.2f)) with
        {
            RimWidth = 3,
            Light = Palette.Moss.WithAlpha(0.45f),
            Shadow = Palette.Moss.WithAlpha(0.5f),
            ShadowBlur = 22,
            ShadowOffset = Vector2.Zero,
        };
        // A group of its own lets the slot change the glow without touching icon or name.
        var glow = Element<CanvasGroup>("Glow", Box(lit).Stretch()).Free().Stretch();
        var name = Small("").In(Palette.Bone).Centered().OneLine().ShrinkTo(26);
        var chip = Column(0, glow, Image(null, 80).Across(Align.Center).Out(out var icon), name)
            .Pad(new Edges(18, 10)).Width(231).With(new Box { Style = Plates.Well });
        return chip.Object.Add(new PreparationVulnerabilitySlot { Icon = icon, Glow = glow, NameText = name });
    }

    private static Image Frame(Color color)
    {
        var frame = Image(DurationFrame).Free().Stretch();
        frame.Color = color;
        return frame;
    }
}
