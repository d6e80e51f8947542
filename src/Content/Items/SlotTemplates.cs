/*
 * Builds the object trees of the slots, reward rows and hints that show items. A template method
 * creates its parts, catches the ones that change later through out variables, and hands them to
 * the slot component, which fills them once an item is assigned. Pictures therefore start without
 * a sprite and labels without text. Place, Picture, Count and Mark supply the shared pieces, while
 * Revealing and DrawGlow make the animation and the frame that are drawn in code.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Items;
using SkiaSharp;

namespace MorvaneWorld.Content.Items;

/// <summary>Templates of all slots and entries that show items.</summary>
public static class SlotTemplates
{
    public const float PlateSpacing = 14;

    /// <summary>From one plate of a list to the next.</summary>
    public const float PlateDistance = PlateHeight + PlateSpacing;
    /// <summary>
    /// Together with the spacing this makes a PlateDistance of 150 + 14 = 164.
    /// </summary>
    private const float PlateHeight = 150;
    /// <summary>
    /// The icon's share of the slot's side: a slot of 170 gets an icon of 136.
    /// </summary>
    private const float IconPart = 0.8f;
    /// <summary>
    /// How far the glow extends beyond the slot on each side. The images are stretched by it and
    /// DrawGlow derives its border from it, so both must use this same value.
    /// </summary>
    private const float GlowReach = 20f;
    private static readonly BoxStyle CountPlate = BoxStyle.Empty.Filled(Palette.Night.WithAlpha(0.82f)) with { Corner = 100 };

    /// <summary>A glowing frame around a square slot. White, to be tinted.</summary>
    private static readonly Sprite Glow = new VectorSprite("slot-glow", new(SlotSize, SlotSize), DrawGlow);

    /// <summary>Names and icons of item types.</summary>
    public static AlchemySlotSettings Kinds { get; } = new(
        new AlchemySlotType("", "UI/ITEM_KINDS/OTHER", IconBook.Get("bag"), IconBook.Get("bag")),
        [
            Kind("Potion", "POTION", "potion_second_wind"), Kind("Oil", "OIL", "oil_grave_salt"), Kind("Bomb", "BOMB", "bomb_tar_pot"),
            Kind("Lure", "LURE", "lure_old_bone"), Kind("SensesPotion", "SENSES_POTION", "senses_owl"),
            Kind("Sword", "SWORD", "sword_widows_thread"),
            Kind("Armor", "ARMOR", "armor_road_coat"),
            // Ingredients have their own tab, where a type icon is not needed.
            Kind("Ingredient", "INGREDIENT", "herb_widowmoss") with { SmallIcon = null },
        ]);

    public static SceneObject Item()
    {
        var button = Place(SlotSize, Picture(SlotSize).Out(out var icon), Count(out var count));
        return button.Object.Add(new ItemSlot { Icon = icon, SlotButton = button, Badge = count }).ExplainsItem().Object;
    }

    public static SceneObject Selectable()
    {
        // Made before the button because it is needed twice: as a child and as the SelectionImage
        // that the slot switches.
        var mark = Mark();
        var button = Place(SlotSize, Picture(SlotSize).Out(out var icon), mark, Count(out var count));
        return button.Object.Add(new SelectableSlot { Icon = icon, SlotButton = button, Badge = count, SelectionImage = mark })
            .ExplainsItem().Object;
    }

    /// <summary>An ingredient with the owned and the required amount. Not clickable.</summary>
    public static SceneObject Ingredient()
    {
        const float size = 170;
        // The root is a CanvasGroup and not a Button, so there is no SlotButton to set. The anchor
        // moves the badge from the corner to the bottom edge.
        var slot = Element<CanvasGroup>("ItemSlot", Picture(size).Out(out var icon), Count(out var count, Anchor.Bottom));
        return slot.With(new Stack()).With(new Box { Style = Plates.Slot }).Size(size, size).Object.Add(new SmallItemSlot
        {
            Icon = icon,
            Badge = count,
            EnoughColor = Palette.Moss.Lighter(0.25f),
            NotEnoughColor = Palette.Blood.Lighter(0.3f),
            DefaultColor = Palette.Bone,
        }).ExplainsItem().Object;
    }

    /// <summary>An item that can be selected for a fight.</summary>
    public static SceneObject Preparation()
    {
        const float size = 150;
        var mark = Box(Plates.Card.Chosen()).Named("Chosen").Stretch().Free();
        // The mark covers the whole row, so it would catch the clicks meant for the button if it
        // took the pointer.
        mark.TakesPointer = false;
        mark.Enabled = false;
        // On the left: the tips of the blades are on the right.
        var tip = Image(IconBook.Get("check_disc"), 58).Free().Pin(Anchor.TopLeft, -6, 8);
        // The icon is 150 * 0.94 = 141 wide, larger than the usual share, and the tip and the
        // count lie over it in the same stack.
        var picture = Stack(Image(null, size * 0.94f).Named("Icon").Out(out var icon), tip, Count(out var count)).Size(size, size);
        // The effect label starts switched off and sits in a column of its own. The label's state
        // and the column's state are independent, so a change of width does not reveal an effect
        // that is switched off.
        var row = Element<Button>(
            "PreparationSlot", picture,
            Column(
                2,
                Row(12, Title("").OneLine().ShrinkTo(36).Grow().Out(out var name), Image(null, 48).Fade(0.75f).Out(out var type)),
                Note("").ShrinkTo(32).Out(out var description),
                Column(0, Small("").In(Palette.Moss.Lighter(0.25f)).OneLine().ShrinkTo(28).Off().Out(out var effect)).Out(out var effectArea)).Grow(),
            mark);
        // A wide window has room for words beside the marks.
        row.With(new WidthListener(isWide =>
        {
            // A narrow window keeps three lines of description and hides the effect column; a wide
            // one allows eight lines and shows it.
            description.MaxLines = isWide ? 8 : 3;
            effectArea.Object.ActiveSelf = isWide;
        }));
        // The Box has to be added before the PreparationSlot is created, because Background is
        // read from the row with Require.
        row.With(new Row { Spacing = Gap, Padding = new Edges(20, 16), Across = Align.Center }).With(new Box { Style = Plates.Card });
        SetPlate(row, Plates.Card, Plates.EmptySlot);
        return row.With(new GuiSfxPrepSlotListener { GroupId = SoundGroups.PreparationSlot }).With(new PreparationSlot
        {
            Icon = icon,
            SlotButton = row,
            Badge = count,
            NameLabel = name,
            Description = description,
            Effect = effect,
            SelectionImage = mark,
            TypeImage = type,
            TypeParent = type.Object,
            TipIcon = tip,
            Background = row.Object.Require<Box>(),
        }).Object;
    }

    /// <summary>An equipment slot of the fight preparation.</summary>
    public static SceneObject Combat(CombatSlotType type)
    {
        // Negative edges let the image reach 20 units beyond the slot on each side. It starts
        // transparent and is free of the layout, so it does not move the other parts.
        var outline = Image(Glow).Stretch(new Edges(-GlowReach)).Free();
        outline.Alpha = 0f;
        // A faint picture of the slot's type, listed before the item's icon so that the icon lies
        // over it.
        var kind = Image(null, SlotSize * 0.56f);
        kind.Alpha = 0.35f;
        var weakness = Image(null, 60).Free().Pin(Anchor.TopRight, 10, 10);
        weakness.Enabled = false;
        var thrown = Badge(Texts.Translate("UI/PANELS/COMBAT_PREPARATION/THROWN"), Palette.EmberDeep).Free().Fit().Pin(Anchor.Bottom, 0, -16).Off();
        // The outline comes first and the marks last, because later children are drawn over
        // earlier ones.
        var look = Element<CanvasGroup>("CombatSlot", outline, kind, Picture(SlotSize).Out(out var icon), weakness, thrown);
        var slot = look.With(new Stack()).With(new Box { Style = Plates.Slot }).Size(SlotSize, SlotSize).Object
            .Add(new CombatSlot
            {
                Icon = icon,
                SlotType = type,
                TypeIcon = kind,
                Outline = outline,
                VulnerabilityIcon = weakness,
                ThrownMark = thrown.Object,
                VulnerableColor = Palette.Moss.Lighter(0.2f),
                NotVulnerableColor = Palette.Edge,
            });
        // The name of the sword stands beside it.
        return slot.Explained(() => type == CombatSlotType.Sword ? null : slot.HeldItem?.Name).Object;
    }

    /// <summary>A row of a list of rewards.</summary>
    public static SceneObject Reward()
    {
        var row = Row(Gap, Picture(130).Out(out var icon), Text("").OneLine().ShrinkTo(34).Grow().Out(out var name),
            Title("").OneLine().In(Palette.Gold).Out(out var value));
        row.Named("RewardSlot").Pad(new Edges(24, 12)).Place(Align.Start, Align.Center)
            .With(new Box { Style = Plates.Card, TakesPointer = false }).With(new CanvasGroup());
        // The CanvasGroup must already be on the row, since Require reads it here and the clips
        // change its alpha.
        var animator = Revealing(row.Object.Require<CanvasGroup>());
        // The same animator is added to the row and handed to the slot, which can then set its
        // parameter.
        return row.With(animator).With(new RewardItemSlot { Icon = icon, NameText = name, ValueLabel = value, Animator = animator }).Object;
    }

    /// <summary>A row of a list of rewards whose places are visible before the rewards.</summary>
    public static SceneObject Plate()
    {
        // The stack is 150 - 16 = 134 high, which leaves 8 units above and below it in the plate.
        var picture = Stack(Image(null, 116).Out(out var icon), Count(out var count)).Size(150, PlateHeight - 16);
        var name = Label("", Lettering.Title with { Size = 46 }).OneLine().ShrinkTo(34).Grow();
        // The contents have their own CanvasGroup, separate from the plate, so they can be faded
        // while the empty plate stays visible.
        var contents = Row(Gap, picture, name).Grow().With(new CanvasGroup());
        var plate = new Box { Style = Plates.Card, TakesPointer = false };
        return Row(0, contents).Named("Loot").Pad(new Edges(18, 0)).Height(PlateHeight).With(plate).With(new PlateSlot
        {
            Icon = icon,
            NameText = name,
            Badge = count,
            IsGain = true,
            Plate = plate,
            Contents = contents.Object.Require<CanvasGroup>(),
        }).Object;
    }

    /// <summary>
    /// Hint is passed as a method, so the component can build a new row below HintsRoot whenever it
    /// needs one.
    /// </summary>
    public static ItemHints Hints(string heading) => Column(Gap, Section(heading), Column(10).Out(out var rows)).Object
        .Add(new ItemHints { HintsRoot = rows.Transform, HintRow = Hint });

    public static SceneObject Hint()
    {
        var text = Note("");
        return Row(16, Image(IconBook.Get("bullet"), 34), text.Grow()).Named("Hint").Place(Align.Start, Align.Center)
            .With(new Hint { HintText = text }).Object;
    }

    /// <summary>A number on a dark background at the edge of a slot.</summary>
    public static CountBadge Count(out CountBadge count, Vector2? anchor = null)
    {
        const float height = 48;
        // The label shrinks to no less than 24 to fit long numbers on one line, because the plate
        // has a fixed size here.
        var label = Label("", Lettering.Count).Centered().OneLine().ShrinkTo(24).Stretch();
        label.Place = TextPlace.Midline;
        var plate = Box(CountPlate).Named("Count").Size(80, height).Free().Holds(label);
        // Lets the pointer through to the slot below the badge.
        plate.TakesPointer = false;
        // Without an anchor the badge sits in the bottom right corner, moved inwards by 9. With
        // one it is pinned there and moved down by 10.
        if (anchor is { } place)
            plate.Pin(place, 0, -10);
        else
            plate.Pin(Anchor.BottomRight, -9, 9);
        // The same badge is returned and set as the out value, so a caller can list it among the
        // parts and still keep a reference for the slot.
        count = new CountBadge { Root = plate.Rect, Text = label, BonusPadding = -34 };
        plate.With(count);
        return count;
    }

    /// <summary>
    /// Uses one picture for both icon sizes. The term completes the text key: "OIL" becomes
    /// "UI/ITEM_KINDS/OIL".
    /// </summary>
    private static AlchemySlotType Kind(string type, string term, string icon) =>
        new(type, "UI/ITEM_KINDS/" + term, IconBook.Get(icon), IconBook.Get(icon));

    private static Button Place(float size, params ReadOnlySpan<Part> parts)
    {
        var button = Element<Button>("ItemSlot", parts);
        button.With(new Stack()).With(new Box { Style = Plates.Slot }).Size(size, size).HeardAsSlot();
        SetPlate(button, Plates.Slot, Plates.EmptySlot);
        return button;
    }

    private static Image Picture(float slot) => Image(null, slot * IconPart).Named("Icon");

    private static Image Mark()
    {
        // The glow is drawn in white, so the colour set below becomes its tint. It starts disabled
        // and appears only on selection.
        var mark = Image(Glow).Named("Chosen").Stretch(new Edges(-GlowReach)).Free();
        mark.Color = Palette.Gold;
        mark.Enabled = false;
        return mark;
    }

    /// <summary>
    /// Makes an animator with two states. Setting "Show" leads from any state to "Shown"; no
    /// transition back to "Hidden" is declared.
    /// </summary>
    private static Animator Revealing(CanvasGroup group)
    {
        var plan = new AnimatorPlan().Bool("Show");
        var layer = plan.Layer("Base");
        layer.State("Hidden", new Clip("Hidden", 0.01f).To(() => group.Alpha, value => group.Alpha = value, 0f));
        // Alpha rises to 1 while the scale grows from 0.92 to 1 in a quarter of a second. Halfway,
        // the cubic ease is at 0.875, so the scale is already 0.92 + 0.08 * 0.875 = 0.99.
        layer.State("Shown", new Clip("Shown", 0.25f)
            .To(() => group.Alpha, value => group.Alpha = value, 1f, ease: Ease.OutCubic)
            .Along(() => group.Transform.LocalScale.X, size => group.Transform.LocalScale = new(size, size, 1),
                time => 0.92f + 0.08f * Ease.OutCubic(time / 0.25f), float.Lerp));
        layer.Any("Shown", 0f, "Show");
        // Unscaled time keeps the reveal running while the game time is paused or slowed.
        return new Animator(plan) { IsUnscaled = true };
    }

    private static void DrawGlow(SKCanvas canvas)
    {
        // The picture also covers the area around the slot, so the slot itself is smaller than the picture.
        const float border = GlowReach * SlotSize / (SlotSize + 2 * GlowReach), corner = 22f;
        // The border is 20 units on screen converted to the picture's scale. With a slot of 160
        // the picture is stretched to 200, so the border is 20 * 160 / 200 = 16, and stretching
        // turns it back into 20.
        var frame = SKRect.Create(border, border, SlotSize - 2 * border, SlotSize - 2 * border);
        using var paint =
            new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9f, Color = SKColors.White.WithAlpha(150) };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6f);
        paint.MaskFilter = blur;
        canvas.DrawRoundRect(frame, corner, corner, paint);
        // The first stroke is wide, translucent and blurred. The filter must be removed before the
        // second one, which draws the sharp line over it.
        paint.MaskFilter = null;
        paint.StrokeWidth = 5f;
        paint.Color = SKColors.White;
        canvas.DrawRoundRect(frame, corner, corner, paint);
    }
}
