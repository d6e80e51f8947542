using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Items;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.Data;
using MorvaneWorld.Items;
using MorvaneWorld.Rewards;
using MorvaneWorld.Ui;
using SkiaSharp;

namespace MorvaneWorld.Content.Rewards;

/// <summary>Windows for level-ups, trophies, claimed packs and letters.</summary>
public static class RewardWindows
{
    private const float Width = 945f;

    private static readonly BoxStyle BookCover = Plates.Paper("DCCCA6", "BFA679") with
    {
        Corner = 30,
        RimWidth = 12,
        RimTop = Color.FromHex("5A3A26"),
        RimBottom = Color.FromHex("3A2418"),
    };

    public static IReadOnlyList<WindowKind> All { get; } =
    [
        WindowKind.Of<LevelUpWindowData>(LevelUp),
        WindowKind.Of<AchievementWindowData>(Achievement),
        WindowKind.Of<ItemClaimWindowData>(ItemClaim),
        WindowKind.Of<NestAvailableData>(NestAvailable),
        WindowKind.Of<LetterData>(Letter),
    ];

    public static void AddTo(AssetTable table) => table.AddTemplate(Pack.DefaultPrefabPath, OpeningPack);

    private static Button Centred(Column panel, Button next) =>
        WindowFrames.Anywhere(panel.Fit(width: false).Width(Width).Pin(Anchor.Center), next);

    private static SceneObject LevelUp()
    {
        var list = Scroll(14).FadesBelow();
        var area = Column(Gap, Section(Texts.Translate("UI/LEVEL_UP/GROWN")), list);
        var panel = Panel(
            Stack(
                RewardRays(760, Palette.Ember),
                Sketch("Shield", DrawShield).Size(360, 400),
                Label("", Lettering.Number with { Size = 170, Color = Palette.Bone }).Centered().Out(out var level)).Height(430),
            Name(Texts.Translate("UI/LEVEL_UP/TITLE")),
            Text(Texts.Translate("UI/LEVEL_UP/MESSAGE")).Centered().In(Palette.Ash),
            Text("").Centered().In(Palette.EmberLit).Out(out var skills),
            area,
            Space(0),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Out(out var next));
        var canvas = WindowFrames.Moving("LevelUp", nameof(LevelUpWindow.ShowRewards), Centred(panel, next));
        var rewards = new RewardsAnimatedList { Scroll = list };
        return canvas.With(rewards).With(new LevelUpWindow
        {
            Canvas = canvas,
            BackButton = next,
            ItemsArea = area.Object,
            ItemsRoot = list.Content!,
            LevelText = level,
            SkillsText = skills,
            Rewards = rewards,
            Row = SlotTemplates.Reward,
            OnOpenAudioTags = [AudioEventTag.LevelUp],
            PlayOnlyOnce = true,
        }).Object;
    }

    /// <summary>The background of the level's number, like hot iron.</summary>
    private static void DrawShield(SKCanvas canvas, Vector2 size)
    {
        var width = size.X;
        var height = size.Y;
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(width / 2, 6), new(width - 12, height * 0.25f), new(width - 12, height * 0.75f), new(width / 2, height - 6),
            new(12, height * 0.75f), new(12, height * 0.25f)], true);
        using var plate = builder.Detach();
        using var rounding = SKPathEffect.CreateCorner(18);
        using var heat = SKShader.CreateLinearGradient(
            new(0, 0), new(0, height), [Palette.EmberLit.ToSkia(), Palette.EmberDeep.ToSkia(), Palette.EmberDeep.Darker(0.6f).ToSkia()],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, PathEffect = rounding, Shader = heat };
        canvas.DrawPath(plate, paint);
        paint.Shader = null;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 12;
        paint.Color = Palette.Night.ToSkia();
        canvas.DrawPath(plate, paint);
        paint.StrokeWidth = 5;
        paint.Color = Palette.Gold.ToSkia();
        canvas.DrawPath(plate, paint);
        canvas.Translate(width * 0.06f, height * 0.06f);
        canvas.Scale(0.88f);
        paint.StrokeWidth = 3;
        paint.Color = Palette.Gold.WithAlpha(0.5f).ToSkia();
        canvas.DrawPath(plate, paint);
    }

    private static SceneObject Achievement()
    {
        var panel = Panel(
            Stack(RewardRays(820), Image(null, 420).Out(out var icon)).Height(560),
            Heading(Texts.Translate("UI/ACHIEVEMENT/TITLE")).Centered(),
            Name("").Out(out var name),
            Text("").Centered().Out(out var description),
            Space(8),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Out(out var next));
        var canvas = WindowFrames.Moving("Achievement", nameof(AchievementWindow.PlayUnlockSfx), Centred(panel, next));
        return canvas.With(
            new AchievementWindow { Canvas = canvas, BackButton = next, Icon = icon, NameText = name, DescriptionText = description }).Object;
    }

    private static SceneObject NestAvailable()
    {
        var panel = Panel(
            Stack(RewardRays(820, Palette.Blood.Lighter(0.1f)), Image(IconBook.Get("monster_gravegnaw"), 420)).Height(520),
            Name(Texts.Translate("UI/NEST_AVAILABLE/TITLE")),
            Text(Texts.Translate("UI/NEST_AVAILABLE/MESSAGE")).Centered(),
            Space(8),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Out(out var next));
        var canvas = WindowFrames.Moving("NestAvailable", Centred(panel, next));
        return canvas.With(new NestAvailableWindow
        {
            Canvas = canvas,
            BackButton = next,
            IsFullscreen = true,
            OnOpenAudioTags = [AudioEventTag.NestOpen],
        }).Object;
    }

    private static SceneObject ItemClaim()
    {
        var canvas = WindowFrames.Moving("ItemClaim", WindowFrames.Backdrop());
        return canvas.With(new ItemClaimWindow { Canvas = canvas }).Object;
    }

    /// <summary>The pack drops in, shakes and opens. Then its items appear, one per click.</summary>
    private static SceneObject OpeningPack()
    {
        var glory = RewardRays(1100).Pin(Anchor.Center, 0, 260);
        var closed = Image(null, 520).Pin(Anchor.Center, 0, -260);
        var open = Image(null, 520).Pin(Anchor.Center, 0, -260);
        var item = Image(null, 400);
        var plate = Box(Plates.Pill).Named("Count").Size(120, 72).Free().Pin(Anchor.BottomRight, 20, 10)
            .Holds(Label("", Lettering.Title).Centered().OneLine().Stretch().Out(out var count));
        count.Place = TextPlace.Midline;
        var thing = Element<CanvasGroup>("Thing", item.Pin(Anchor.Top), plate, Name("").Out(out var name)).Size(1000, 560)
            .Pin(Anchor.Center, 0, 330);
        plate.Pin(Anchor.Center, 190, 0);
        name.Stretch(new Edges(0, 440, 0, 0));
        var next = PrimaryButton(Texts.Translate("COMMON/CONTINUE")).With(new PressedByEnter()).Width(600).Pin(Anchor.Bottom, 0, 260);
        var root = Element<CanvasGroup>("OpeningPack", glory, closed, open, thing, next);

        var view = new DynamicPackClaimView
        {
            Animator = new Animator(AnimatorPlan.ByTriggers(Open(), Next(), Leave("Hide"), Leave("Close"))) { IsUnscaled = true },
            ItemIcon = item,
            ItemName = name,
            Quantity = new CountBadge { Root = plate.Rect, Text = count },
            ContinueButton = next,
            PackIcon = closed,
            OpenPackIcon = open,
            SmallReward = AudioEventTag.PathRewardMinorDelayed,
            BigRewardOf = new Dictionary<string, AudioEventTag>
            {
                ["pack_default"] = AudioEventTag.ContractsChestOpen,
                ["pack_iron_strongbox"] = AudioEventTag.PathChestOpenGigantic,
                ["pack_black_casket"] = AudioEventTag.PathChestOpenGigantic,
            },
            SecondaryBigReward = AudioEventTag.PathRewardMainDelayed,
        };
        return root.With(view.Animator).With(view.Quantity).With(view).Object;

        Clip Open()
        {
            const float opens = 0.85f, length = 1.4f;
            return new Clip("Show", length)
                .Along(() => closed.Rect.Shift, at => closed.Rect.Shift = at,
                    t => t < 0.3f ? new Vector2(0, 900 * (1 - Ease.OutBounce(t / 0.3f))) : Shake(t, opens), Vector2.Lerp)
                .Along(() => closed.Alpha, alpha => closed.Alpha = alpha, t => t < opens ? 1 : 0, float.Lerp)
                .Along(() => open.Alpha, alpha => open.Alpha = alpha, t => t < opens ? 0 : 1, float.Lerp)
                .Along(() => glory.Alpha, alpha => glory.Alpha = alpha, t => Part(t, opens, 0.3f) * 0.9f, float.Lerp)
                .Along(() => thing.Alpha, alpha => thing.Alpha = alpha, t => Part(t, opens, 0.25f), float.Lerp)
                .Along(() => thing.Rect.Shift, at => thing.Rect.Shift = at,
                    t => new Vector2(0, -420 * (1 - Ease.OutCubic(Part(t, opens, 0.5f)))), Vector2.Lerp)
                .Along(() => thing.Transform.LocalScale.X, size => thing.Transform.LocalScale = new(size, size, 1),
                    t => 0.3f + 0.7f * Ease.OutCubic(Part(t, opens, 0.5f)), float.Lerp)
                .Call(opens, nameof(PackClaimView.PlayClaimSfx));
        }

        Clip Next()
        {
            const float half = 0.16f;
            return new Clip("NextReward", 2 * half)
                .Along(() => thing.Alpha, alpha => thing.Alpha = alpha, t => t < half ? 1 - t / half : t / half - 1, float.Lerp)
                .Along(() => thing.Rect.Shift, at => thing.Rect.Shift = at,
                    t => new Vector2(0, t < half ? 160 * t / half : -200 * (2 - t / half)), Vector2.Lerp)
                .Call(half, nameof(PackClaimView.SetNextReward))
                .Call(half, nameof(PackClaimView.PlaySmallRewardSfx));
        }

        Clip Leave(string trigger) => new Clip(trigger, 0.14f).To(() => glory.Alpha, alpha => glory.Alpha = alpha, 0f);

        static float Part(float time, float from, float length) => Math.Clamp((time - from) / length, 0f, 1f);

        static Vector2 Shake(float time, float until) =>
            time < until ? new Vector2(14 * MathF.Sin(time * 60) * (time - 0.3f) / (until - 0.3f), 0) : Vector2.Zero;
    }

    private static SceneObject Letter()
    {
        var text = Label("", Lettering.Text with { Color = Paper.Ink, Size = 44, LineHeight = 1.15f });
        var scroll = Scroll(Gap, text);
        var sheet = Column(Gap, scroll).Named("Letter").Pad(new Edges(90, 100)).With(new Box { Style = Plates.Paper() });
        var canvas = WindowFrames.Plain(
            "Letter", Column(GroupGap, sheet, PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Out(out var close)).Fit(width: false).Width(Width)
                .Pin(Anchor.Center));
        return canvas.With(new LetterWindow
        {
            Canvas = canvas,
            BackButton = close,
            Background = sheet.Object.Require<Box>(),
            ContentText = text,
            Scroll = scroll,
            OnOpenAudioTags = [AudioEventTag.GlobalPaperAppear],
            Settings = new LetterSettings(
                Plates.Paper(),
                [
                    new LetterBackground(LetterBackgroundType.BOOK, BookCover),
                    new LetterBackground(LetterBackgroundType.JOURNAL, Plates.Paper("D3CBB4", "B3A888")),
                ]),
        }).Object;
    }
}
