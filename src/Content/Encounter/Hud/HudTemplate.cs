using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Encounter;
using MorvaneWorld.Ui;
using static MorvaneWorld.Content.Encounter.HudLayers;
using static MorvaneWorld.Content.Look.ClipTracks;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The fight HUD: the monster's bar above it, the player's bars between the two buttons, and what flashes over both.</summary>
public static class HudTemplate
{
    private const float PlayerBarsWidth = 560;

    public static Installer Installer => new EncounterUIInstaller(DamageNumbers.Settings, Build);

    private static SceneObject Build()
    {
        var fade = Fade();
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
            SignsController = ActionButtons.Signs(fade),
            BombButton = ActionButtons.Bomb(),
            TutorialUi = LessonTemplates.Tutorial(),
        };
        return canvas.Holds(
            fade, hud.KnockoutPlane, hud.SwordCut, hud.EnemyHealthBar, hud.PlayerHealthBar, hud.ComboCounter, hud.SignsController, hud.BombButton,
            hud.DamageCanvas, hud.AttackWarning, hud.Finisher, hud.Intro, hud.Help, hud.TutorialUi).With(hud).Object;
    }

    private static FadeImage Fade()
    {
        var black = Layer("Black", HudLayer.Vignettes, HudArt.Vignette(Color.Black.WithAlpha(0.92f), 0.22f));
        var red = Layer("Red", HudLayer.Vignettes, HudArt.Vignette(Color.FromHex("A3140F").WithAlpha(0.9f), 0.38f));
        return Element<CanvasGroup>("Fade", black, red).Stretch().Object.Add(new FadeImage { Black = black.Group(), Red = red.Group() });
    }

    private static ARHealthBar EnemyBar()
    {
        var name = Label("", Lettering.Name with { Size = 50, LetterSpacing = 4, Shadow = Palette.Night }).Centered().OneLine().ShrinkTo(34);
        var groove = HudArt.Groove(36, HudArt.Fill(Color.White).Out(out var trail), HudArt.Fill(Palette.Blood.Lighter(0.08f)).Out(out var fill));
        groove.Style = groove.Style.Rimmed(Palette.EdgeLit, 2.5f);
        var layer = Layer("Enemy bar", HudLayer.Bars, Column(6, name, groove).Stretch(new Edges(20, 12))).At(Anchor.Center, 0, 0, 660, 130);
        return layer.Object.Add(new ARHealthBar
        {
            Canvas = layer,
            Box = new Rect(0.5f, 0.72f, 0, 0.16f),
            NameText = name,
            HealthBar = groove.Object.Add(new GlowingHealthBar { Fill = fill, WhiteBar = trail }),
        });
    }

    private static HealthBar PlayerBar()
    {
        var groove = HudArt.Groove(42, HudArt.Fill(Palette.Bone).Out(out var trail), HudArt.Fill(Palette.Moss).Out(out var fill));
        groove.Style = groove.Style.Rimmed(Palette.EdgeLit, 2.5f);
        var layer = Layer("Player bar", HudLayer.Bars, Row(8, Image(IconBook.Get("heart"), 64), groove.Grow()).Stretch())
            .At(Anchor.Bottom, 0, 262, PlayerBarsWidth, 70);
        return layer.Object.Add(new GlowingHealthBar { Canvas = layer, Fill = fill, WhiteBar = trail });
    }

    private static ComboCounter Adrenaline()
    {
        var bolt = HudArt.Icon("adrenaline", pen => pen.Within(10, 10, 80, () => pen.Solid(Emblems.Get("bolt"), Palette.Gold, contour: 9)));
        var glow = Halo(Palette.EmberLit).Free().Stretch(new Edges(40, 0, 0, 0));
        var groove = HudArt.Groove(28, HudArt.Fill(Palette.Gold).Out(out var fill));
        groove.Style = groove.Style.Rimmed(Palette.Edge, 2.5f);
        var layer = Layer("Adrenaline", HudLayer.Bars, Row(8, glow, Image(bolt, 64), groove.Grow()).Stretch())
            .At(Anchor.Bottom, 0, 184, PlayerBarsWidth, 100);
        var animator = Playing(new Clip("Bump", 0.22f).Scales(layer, (0, 1.07f), (0.22f, 1)));
        return layer.With(animator).Object.Add(new ComboCounter
        {
            Canvas = layer,
            Fill = fill,
            BaseBar = fill.Sprite!,
            FullBar = HudArt.Filling(Palette.EmberLit.Lighter(0.3f)),
            Markers = glow.Object,
            Animator = animator,
        });
    }

    private static EncounterIntro Intro()
    {
        var layer = Layer("Intro", HudLayer.Hints,
            Halo(Palette.Night.WithAlpha(0.85f)).Stretch(),
            Column(10, Name("").Out(out var name), Divider(), Heading("").Centered().In(Palette.Bone).Out(out var level))
                .Place(Align.Center).Stretch(new Edges(130, 0))).At(Anchor.Bottom, 0, 380, Screen.DefaultWidth, 440).Fade(0);
        var animator = Playing(
            new Clip("Hidden", 0.01f).Fades(layer.Group(), (0, 0)),
            new Clip("Show", 2.2f).Fades(layer.Group(), (0, 0), (0.3f, 0), (0.6f, 1), (1.8f, 1), (2.2f, 0)).Scales(layer, (0.3f, 1.12f), (0.7f, 1)));
        return layer.With(animator).Object.Add(new EncounterIntro { MonsterNameText = name, MonsterLevelText = level, Animator = animator });
    }
}
