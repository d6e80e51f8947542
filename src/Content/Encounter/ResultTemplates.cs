/*
 * Builds the windows shown after a victory: a regular win, a nest win with a bounty, and a trophy
 * alone. Both win windows come from Win, which makes the trophy page and the card, joins them in a
 * ResultPages and drives them by an animator with the states Empty, Trophy, Score and Loot. Each
 * state's clip tells ResultPages at its start which step to show, so the animator decides the step
 * and ResultPages what is visible. The flags ShowTrophy, ShowScore and ShowLoot move it on, and
 * Score can also be reached straight from Empty, without the trophy.
 */
using MorvaneWorld.Bestiary;
using MorvaneWorld.Content.Items;
using MorvaneWorld.Encounter;
using static MorvaneWorld.Content.Look.ClipTracks;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The windows after a won fight, with pages for trophy, score and loot.</summary>
internal static class ResultTemplates
{
    /// <summary>
    /// Sets the height of the experience rows and is also passed on in WinWindowParts, so both must
    /// come from this one value.
    /// </summary>
    private const float RowHeight = 84;
    private const float AroundLoot = 640;
    /// <summary>
    /// On a wide card, ResultPages scales the crest to its monster column: 600 / 440 is about 1.36.
    /// </summary>
    private const float CrestSize = 440;

    /// <summary>
    /// The order here is the order of the rows on the page. A new entry needs a term under
    /// UI/PANELS/COMBAT_END/, an icon and a function that picks its value from the rewards.
    /// </summary>
    private static readonly (string Term, string Icon, Func<SummaryRewardInfo, int> Value)[] ExperienceRows =
    [
        ("ENEMIES_SLAIN", "stat_attack", rewards => rewards.SlainEnemiesExp),
        ("FIRST_TIME", "star", rewards => rewards.FirstTimeExp),
        ("PERFECT_PARRY", "stat_defense", rewards => rewards.PerfectParryExp),
        ("CRITICAL_HIT", "stat_adrenaline", rewards => rewards.CritExp),
        ("USED_OIL", "oil_grave_salt", rewards => rewards.OilExp),
        ("ENCOUNTER_TIME", "timer", rewards => rewards.TimeExp),
        ("NEST_BONUS", "monster_gravegnaw", rewards => rewards.NestBonusExp),
        ("BOOSTERS", "upgrade", rewards => rewards.BoostsExp),
    ];

    public static SceneObject RegularWin()
    {
        var win = Win("Win", bounty: default, namesMonster: true);
        return win.Canvas.With(new RegularWinWindow
        {
            Canvas = win.Canvas,
            BackButton = win.Close,
            Pages = win.Pages,
            Trophy = win.Trophy,
            TrophyName = win.TrophyName,
            Parts = win.Parts,
        }).Object;
    }

    public static SceneObject NestWin()
    {
        var gold = Label("", Lettering.Number with { Size = 64 }).OneLine();
        // Win puts this row below the total on the score page; the regular win passes default
        // there.
        var bounty = Row(Gap, Heading(Texts.Translate("UI/PANELS/NEST/BOUNTY")).Grow(), gold).Pad(new Edges(24, 0));
        var win = Win("NestWin", bounty, namesMonster: false);
        return win.Canvas.With(new NestWinWindow
        {
            Canvas = win.Canvas,
            BackButton = win.Close,
            Pages = win.Pages,
            Trophy = win.Trophy,
            TrophyName = win.TrophyName,
            Parts = win.Parts,
            GoldText = gold,
        }).Object;
    }

    public static SceneObject TrophyOnly()
    {
        var page = TrophyPage(out var image, out var name, out var reveal);
        var canvas = WindowFrames.Moving("Trophy", page);
        var plan = new AnimatorPlan().Bool("ShowTrophy");
        var layer = plan.Layer("Pages");
        // Without a ResultPages, the clips themselves switch the page: this one hides it, and the
        // next state opens it once ShowTrophy is set. No transition leads back.
        layer.State("Empty", new Clip("Empty", 0.01f).Opens(null, [page])).To("Trophy", 0, "ShowTrophy");
        layer.State("Trophy", reveal.Opens(page, [page]));
        return canvas.With(new Animator(plan) { IsUnscaled = true }.Out(out var pages)).With(new TrophyOnlyWindow
        {
            Canvas = canvas,
            BackButton = page,
            Pages = pages,
            Trophy = canvas.Object.Add(new TrophyPicture { Images = [image] }),
            TrophyName = name,
        }).Object;
    }

    private static string Term(string name) => Texts.Translate("UI/PANELS/COMBAT_END/" + name);

    /// <param name="namesMonster">Whether the title changes to the monster's name.</param>
    private static WinTemplate Win(string name, Part bounty, bool namesMonster)
    {
        var trophyPage = TrophyPage(out var largeTrophy, out var trophyName, out var reveal);
        // ToArray builds each row once, so the rows in the list are the ones that WinWindowParts
        // gets together with their value functions.
        var rows = ExperienceRows.Select(row => (Row: ExperienceRow(row.Icon, Term(row.Term)), row.Value)).ToArray();
        var list = Scroll(0);
        list.Content!.Object.Require<Column>().Holds(rows.Select(row => row.Row));
        var total = TotalRow();
        var ledger = Shelf(list);
        // The list and the note for empty loot share one shelf. It must stay last in Shelves,
        // because ResultPages centres the content of the last shelf when the note is active.
        var shelf = Shelf(Scroll(SlotTemplates.PlateSpacing).Out(out var lootList), Note("").Centered().Out(out var nothing));
        var crest = Stack(RewardRays(900), Image(null, CrestSize).Out(out var smallTrophy)).Size(CrestSize, CrestSize);
        var mount = Element<CanvasGroup>("Mount", crest);
        // Without the monster's name in the title, the trophy has a name of its own.
        var trophyOf = namesMonster ? null : Title("").Centered().OneLine().ShrinkTo(36);
        var pages = new ResultPages
        {
            TrophyPage = trophyPage,
            Panel = Panel().Appears(),
            Crest = crest,
            Mount = mount,
            Monster = Column(Gap, mount, Name("").Out(out var title)),
            TrophyCaption = Column(8, Heading(Term("NEW_TROPHY")).Centered().In(Palette.Gold), trophyOf),
            Score = Column(Gap, Section(Term("EXPERIENCE")), ledger, total, bounty).Appears(),
            Loot = Column(Gap, Section(Term("LOOT")), shelf).Appears(),
            Shelves = [ledger, shelf],
            Total = total.Value,
            LootList = lootList,
            NoLoot = nothing,
            ToScore = PrimaryButton(Texts.Translate("COMMON/CONTINUE")),
            ToLoot = PrimaryButton(Texts.Translate("COMMON/CONTINUE")),
            Collect = PrimaryButton(Term("COLLECT")),
        };
        // Added to the clip that the Trophy state plays below. The names are copied at time 0, so
        // the trophy's name has to be set before that state starts. With namesMonster, trophyOf is
        // null and its assignment does nothing; the title then takes the trophy's name on a wide
        // card.
        reveal.Call(0, () =>
        {
            pages.Show(ResultStep.Trophy);
            trophyOf?.Text = trophyName.Text;
            if (namesMonster && ScreenMetrics.IsWide)
                title.Text = trophyName.Text;
        });

        var plan = new AnimatorPlan().Bool("ShowTrophy", "ShowScore", "ShowLoot");
        var layer = plan.Layer("Pages");
        // Showing None makes ResultPages forget an earlier trophy, so the next score animates its
        // crest again.
        layer.State("Empty", new Clip("Empty", 0.01f).Call(0, () => pages.Show(ResultStep.None)))
            .To("Score", 0, "ShowScore").To("Trophy", 0, "ShowTrophy");
        layer.State("Trophy", reveal.Scales(crest, (0, 1.6f), (0.26f, 0.94f), (0.42f, 1))).To("Score", 0, "ShowScore");
        // The crest goes through ScaleCrest instead of Scales, so that a trophy already on a wide
        // card keeps its size. The title shrinks to 0.85 at 0.8 s, exactly when the monster's name
        // replaces its text. The method names come from RegularWinWindow, but this clip also runs
        // in the nest window, which needs methods of the same names for the calls to land.
        layer.State("Score", NamingMonster(0.8f, new Clip("Score", 1).Call(0, () => pages.Show(ResultStep.Score))
            .Along(() => crest.Transform.LocalScale.X, pages.ScaleCrest, Curve.Smooth((0, 0.5f), (0.22f, 1.08f), (0.36f, 1)))
            .Scales(title, (0, 1), (0.7f, 1), (0.8f, 0.85f), (1, 1))
            .Call(0, nameof(RegularWinWindow.PlayWinSfx))
            .Call(0.12f, nameof(RegularWinWindow.PlayOpenSummarySFX))
            .Call(0.12f, nameof(RegularWinWindow.UpdateTotalExp)))).To("Loot", 0, "ShowLoot");
        // Sets name and scales to their final values at once, in case the score's clip was left
        // before its end at 1 s.
        layer.State("Loot", NamingMonster(0, new Clip("Loot", 0.01f).Call(0, () => pages.Show(ResultStep.Loot))
            .Scales(crest, (0, 1)).Scales(title, (0, 1))));

        var animator = new Animator(plan) { IsUnscaled = true };
        var trophy = new TrophyPicture { Images = [largeTrophy, smallTrophy] };
        // A longer row delay stretches the counting, which has to fit into the ScoreTime of 1.1 s
        // in ResultPages.
        var rewards = new RewardsAnimatedList { Scroll = list, ScrollThreshold = int.MaxValue, RowAnimationDelay = 0.06f };
        var lootHeight = new ListHeight { List = lootList, Around = AroundLoot };
        // Build has to run before the first clip plays: it sets Summary, which every Show switches
        // on or off.
        var canvas = WindowFrames.Moving(name, trophyPage, pages.Build()).With(animator).With(trophy).With(rewards).With(lootHeight).With(pages);
        canvas.Area = CanvasArea.Window;
        // Only this button is connected here. It sets the flag whether the player presses it or
        // ResultPages does so after its waiting time; the other buttons are handed to the window.
        pages.ToScore.OnClick(() => animator.SetBool(AnimatorHashes.ShowScore, true));
        return new(canvas, animator, trophy, trophyName, pages.Collect, new WinWindowParts(
            TrophyBackgroundButton: trophyPage, Title: title, rows, total, rewards, RowHeight: RowHeight, ContinueButton: pages.ToLoot,
            lootList, lootHeight, SlotTemplates.Plate, LootRowHeight: SlotTemplates.PlateDistance, NoItemsText: nothing));

        // Returns the clip unchanged when the title does not carry the monster's name, so the nest
        // win never calls SetMonsterName.
        Clip NamingMonster(float time, Clip clip) => namesMonster ? clip.Call(time, nameof(RegularWinWindow.SetMonsterName)) : clip;
    }

    /// <summary>
    /// The Box has no style yet, but ResultPages requires it on each shelf to switch the background
    /// between wide and narrow.
    /// </summary>
    private static Column Shelf(params ReadOnlySpan<Part> parts) => Column(Gap, parts).Grow().With(new Box { TakesPointer = false });

    /// <summary>The whole page is a button.</summary>
    private static Button TrophyPage(out Image trophy, out Label name, out Clip reveal)
    {
        var light = Element<CanvasGroup>("Light", RewardRays(1500).Pin(Anchor.Center)).Pin(Anchor.Center, 0, 200);
        var mount = Element<CanvasGroup>("Mount", Image(null, 820).Pin(Anchor.Center).Out(out trophy)).Pin(Anchor.Center, 0, 200);
        var words = Element<CanvasGroup>("Words", Column(18,
            Heading(Term("NEW_TROPHY")).Centered().In(Palette.Gold),
            Label("", Lettering.Name with { Size = 110 }).Centered().OneLine().ShrinkTo(56).Out(out name),
            Divider()).Stretch()).Size(985, 240).Pin(Anchor.Center, 0, -420);
        var hint = Element<CanvasGroup>("Hint", Note(Term("TAP_TO_CONTINUE")).Centered().Stretch()).Size(985, 60);
        // In a wide window the hint stays 640 below the centre, in a narrow one 170 above the
        // lower edge.
        hint.With(new WidthListener(isWide => hint.Pin(isWide ? Anchor.Center : Anchor.Bottom, 0, isWide ? -640 : 170)));
        // The parts follow one another: the trophy lands at 0.42 s, words and light are in by 0.5
        // s, and only then does the hint fade in, until 0.8 s.
        reveal = new Clip("Trophy", 1.4f)
            .Fades(mount, (0, 0), (0.15f, 1))
            .Scales(mount, (0, 1.9f), (0.26f, 0.94f), (0.42f, 1))
            .Fades(light, (0, 0), (0.22f, 0), (0.5f, 1))
            .Fades(words, (0, 0), (0.2f, 0), (0.4f, 1))
            .Shifts(words, new(0, -40), (0.2f, 1), (0.45f, 0))
            .Fades(hint, (0, 0), (0.5f, 0), (0.8f, 1))
            .Call(0.2f, nameof(TrophyOnlyWindow.PlayWinSfx));
        // The page starts switched off. ResultPages or the clip of the trophy window turns it on.
        return InvisibleButton("Trophy", Dim().Fade(0.7f), light, mount, words, hint).With(new PressedByMainKey()).OnPurpose(VisibleTime.Reading)
            .Stretch().Off();
    }

    private static XPRewardText ExperienceRow(string icon, string text)
    {
        var value = Label("", Lettering.Title with { Size = 44, Color = Palette.Gold }).OneLine();
        var row = Row(20, Image(IconBook.Get(icon), 60), Text(text).OneLine().ShrinkTo(34).Grow(), value).Pad(new Edges(24, 0))
            .Height(RowHeight);
        var group = row.Object.Add<CanvasGroup>();
        // The row fades in while it slides 50 units to its place, so the fade needs the
        // CanvasGroup added above.
        var animator = Playing(new Clip("Show", 0.22f).Fades(group, (0, 0), (0.2f, 1)).Shifts(row, new(-50, 0), (0, 1), (0.22f, 0)));
        return row.With(animator).Object.Add(new XPRewardText { Value = value, Animator = animator });
    }

    private static XPRewardText TotalRow()
    {
        var value = Label("", Lettering.Number with { Size = 80 }).OneLine();
        var row = Row(20, Image(IconBook.Get("experience"), 76), Title(Term("TOTAL")).Grow(), value)
            .Pad(new Edges(24, 0, 30, 0)).Height(128).With(new Box { Style = Plates.Well });
        // Only the number bounces, up to 1.16 at 0.06 s and back to 1 at 0.2 s; icon and title
        // keep still.
        var animator = Playing(new Clip("Bounce", 0.2f).Scales(value, (0, 1), (0.06f, 1.16f), (0.2f, 1)));
        return row.With(animator).Object.Add(new XPRewardText { Value = value, Animator = animator });
    }

    /// <summary>
    /// Carries what both win windows need from Win. Close is the collect button of the loot step,
    /// which they use as BackButton.
    /// </summary>
    private sealed record WinTemplate(
        UiCanvas Canvas, Animator Pages, TrophyPicture Trophy, Label TrophyName, Button Close, WinWindowParts Parts);
}
