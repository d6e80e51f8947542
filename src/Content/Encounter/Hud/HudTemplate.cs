/*
 * Assembles the fight HUD and offers it as an installer, which receives Build as a method. Build
 * creates the parts that others depend on, then an EncounterUI that refers to all parts, puts them
 * under one canvas and attaches HudLayout, which sets the final places and widths of the bars. The
 * private builders for the bars and the intro follow one pattern: they create a layer with its
 * labels or fillings, then add the component that receives references to them. Sizes and boxes
 * given there are starting values where HudLayout sets them again.
 */
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Items;
using static MorvaneWorld.Content.Encounter.HudLayers;
using static MorvaneWorld.Content.Look.ClipTracks;

namespace MorvaneWorld.Content.Encounter;

/// <summary>
/// The fight HUD: the monster's health bar above it, the player's bars next to the two buttons, and effects above both. See
/// <see cref="HudLayout"/> for their places.
/// </summary>
public static class HudTemplate
{
    /// <summary>
    /// HudLayout sets the widths of the player's bars again. In a narrow window they are the same
    /// as here: 560, and 560 - 80 = 480 for the adrenaline.
    /// </summary>
    private const float PlayerBarsWidth = 560, EnemyBarHeight = 36;

    /// <summary>
    /// A changed copy, so other users of the pill plate keep its shadow and grain.
    /// </summary>
    private static readonly BoxStyle BarPlate = Plates.Pill with { Shadow = Color.Clear, Grain = 0 };

    // More saturated than the palette, to be visible in front of the background scenes.
    private static readonly Color EnemyHealth = Color.FromHex("E0281E");
    private static readonly Color PlayerHealth = Color.FromHex("6FD03C");
    private static readonly Color AdrenalineColor = Color.FromHex("FFB81F");

    /// <summary>
    /// Each access creates a new installer. Nothing of the HUD is built until Build is called.
    /// </summary>
    public static Installer Installer => new EncounterUIInstaller(DamageNumbers.Settings, Build);

    private static SceneObject Build()
    {
        // The order matters: the signs need the fade, the tutorial needs both buttons, and the
        // finisher hint further down needs the tutorial.
        var fade = Element<CanvasGroup>("Fade").Object.Add<FadeImage>();
        var signs = ActionButtons.Signs(fade);
        var bomb = ActionButtons.Bomb();
        var tutorial = LessonTemplates.Tutorial(signs.Button, bomb.Button);
        // Canvas must stay the first assignment: they run in order, and Group uses the variable
        // declared there.
        var hud = new EncounterUI
        {
            Canvas = Canvas("Fight HUD", CanvasOrder.FightHud + (int)HudLayer.Bars).Out(out var canvas),
            Group = canvas.Object.Add<CanvasGroup>(),
            EnemyHealthBar = EnemyBar(),
            PlayerHealthBar = PlayerBar(),
            ComboCounter = Adrenaline(),
            DamageCanvas = DamageNumbers.Field(),
            SwordCut = HudEffects.SwordCut(),
            FadeImage = fade,
            Finisher = HudEffects.Finisher(),
            Help = LessonTemplates.Help(),
            KnockoutPlane = HudEffects.Knockout(),
            AttackWarning = HudEffects.Warning(),
            Intro = Intro(),
            SignsController = signs,
            BombButton = bomb,
            TutorialUi = tutorial,
            FinisherHint = LessonTemplates.Finisher(tutorial),
        };
        canvas.Area = CanvasArea.Landscape;
        // A part that is only assigned above would not be under this canvas, so a new one must be
        // listed here too. The layout is attached last, with a hud whose bars and buttons are all
        // set.
        return canvas.Holds(Tagged(
            UITagsManager.Fight,
            fade, hud.KnockoutPlane, hud.SwordCut, hud.EnemyHealthBar, hud.PlayerHealthBar, hud.ComboCounter, hud.SignsController,
            hud.BombButton,
            hud.DamageCanvas, hud.AttackWarning, hud.Finisher, hud.Intro, hud.Help, hud.TutorialUi,
            hud.FinisherHint)).With(hud).With(new HudLayout(hud)).Object;
    }

    private static ARHealthBar EnemyBar()
    {
        var name = Label("", Lettering.Name.Inked() with { Size = 50, LetterSpacing = 4, OutlineWidth = 0.1f }).Centered().OneLine()
            .ShrinkTo(34);
        // The white trail lies under the red fill, so it is seen only where it is longer.
        var groove = HudArt.Groove(EnemyBarHeight, HudArt.Fill(Color.White).Out(out var trail), HudArt.Fill(EnemyHealth).Out(out var fill));
        groove.Style = groove.Style.Rimmed(Palette.EdgeLit, 2.5f);
        // The width includes the glow. The reach insets the bar on both sides, which leaves 660 -
        // 2 * 20 = 620, and the glow's negative edges take that space back.
        const float width = 660, reachX = 20, reachY = 12;
        var glow = HudArt.BarGlow(EnemyHealth, new(width, EnemyBarHeight + 2 * reachY), new(reachX, reachY));
        var bar = Row(0, glow.Free().Stretch(new Edges(-reachX, -reachY)), groove.Grow());
        var layer = Layer("Enemy bar", HudLayer.Bars, Column(6, name, bar).Stretch(new Edges(reachX, reachY)))
            .At(Anchor.Center, 0, 0, width, 130);
        // Box spans 0.72 to 0.88 of the height until HudLayout replaces it. MinValue is the part
        // of the glow that lies left of the bar, 20 / 660 or about 0.03, because the glow is
        // clipped over its whole width and not over the bar's.
        return layer.Object.Add(new ARHealthBar
        {
            Canvas = layer,
            Box = new Rect(0.5f, 0.72f, 0, 0.16f),
            NameText = name,
            Group = layer.Object.Add(new CanvasGroup()),
            HealthBar = groove.Object.Add(new GlowingHealthBar
            {
                Fill = fill,
                WhiteBar = trail,
                Glow = glow,
                MinValue = reachX / width,
            }),
        });
    }

    /// <summary>
    /// The component sits on the layer itself, whereas the enemy's is on the groove inside its
    /// layer. This bar gets no glow.
    /// </summary>
    private static HealthBar PlayerBar()
    {
        var groove = HudArt.Groove(42, HudArt.Fill(Palette.Bone).Out(out var trail), HudArt.Fill(PlayerHealth).Out(out var fill));
        var plate = Row(8, Image(IconBook.Get("heart"), 60), groove.Grow()).Pad(new Edges(20, 8, 30, 8)).With(new Box { Style = BarPlate });
        var layer = Layer("Player bar", HudLayer.Bars, plate.Stretch()).Size(PlayerBarsWidth, 84);
        return layer.Object.Add(new GlowingHealthBar { Canvas = layer, Fill = fill, WhiteBar = trail });
    }

    private static ComboCounter Adrenaline()
    {
        var bolt = HudArt.Icon("adrenaline", pen => pen.Within(10, 10, 80, () => pen.Solid(Emblems.Get("bolt"), Palette.Gold, contour: 9)));
        // Free of the row's layout and first in it, so it lies behind the icon and the groove
        // without taking space from them.
        var glow = Box(BarPlate.Filled(Palette.EmberDeep, Palette.EmberDeep.Darker(0.6f)).Rimmed(AdrenalineColor, 5)).Free().Stretch();
        var groove = HudArt.Groove(28, HudArt.Fill(AdrenalineColor).Out(out var fill));
        var plate = Row(8, glow, Image(bolt, 52), groove.Grow()).Pad(new Edges(16, 4, 24, 4)).With(new Box { Style = BarPlate });
        var layer = Layer("Adrenaline", HudLayer.Bars, plate.Stretch()).Size(PlayerBarsWidth - 80, 62);
        var animator = Playing(new Clip("Bump", 0.22f).Scales(layer, (0, 1.07f), (0.22f, 1)));
        // BaseBar is the sprite that the fill starts with. FullBar is a lighter filling of the
        // same size, so exchanging the two leaves the bar's shape alone.
        return layer.With(animator).Object.Add(new ComboCounter
        {
            Canvas = layer,
            Fill = fill,
            BaseBar = fill.Sprite!,
            FullBar = HudArt.Filling(AdrenalineColor.Lighter(0.55f)),
            Markers = glow.Object,
            Animator = animator,
        });
    }

    private static EncounterIntro Intro()
    {
        // Both labels are empty here and are handed to EncounterIntro. A long name shrinks from
        // 104 down to 56 to stay on one line.
        var layer = Layer("Intro", HudLayer.Hints,
            Halo(Palette.Night.WithAlpha(0.85f)).Stretch(),
            Column(10,
                Label("", Lettering.Name.Inked() with { Size = 104 }).Centered().OneLine().ShrinkTo(56).Out(out var name),
                Divider(),
                Label("", Lettering.Heading.Inked() with { Size = 44, Color = Palette.Gold, OutlineWidth = 0.11f }).Centered()
                    .Out(out var level))
                .Place(Align.Center).Stretch(new Edges(130, 0))).At(Anchor.Bottom, 0, 380, Screen.DefaultWidth, 440).Fade(0);
        // Nothing is visible for the first 0.3 seconds of Show. The layer then fades in while it
        // shrinks from 1.12 to 1, stays until 1.8 and is gone at 2.2.
        var animator = Playing(
            new Clip("Hidden", 0.01f).Fades(layer.Group(), (0, 0)),
            new Clip("Show", 2.2f).Fades(layer.Group(), (0, 0), (0.3f, 0), (0.6f, 1), (1.8f, 1), (2.2f, 0))
                .Scales(layer, (0.3f, 1.12f), (0.7f, 1)));
        return layer.With(animator).Object.Add(new EncounterIntro { MonsterNameText = name, MonsterLevelText = level, Animator = animator });
    }
}
