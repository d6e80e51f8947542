/*
 * Shows the real bestiary panel and its filter with invented progress, as gallery pages.
 * BestiaryPage fills BestiaryKnowledge first, then copies the panel, and shows it and turns to a
 * tab once it is prepared. The derived pages change only the progress or the tab, through Progress
 * and Tab.
 */
using MorvaneWorld.Bestiary;
using MorvaneWorld.Character;
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Bestiary;

public class BestiaryPage : ItemsPage
{
    public override string Name => "bestiary";

    public override string About => "The bestiary, half filled";

    /// <summary>
    /// Index of the pager's slide: 0 is common, 1 rare, 2 legendary.
    /// </summary>
    protected virtual int Tab => 0;

    /// <summary>
    /// Nothing to build here, as Fill creates the panel on a canvas of its own.
    /// </summary>
    protected override Part Build() => default;

    /// <summary>
    /// The index is the monster's position in the catalogue, so the five cases repeat: monsters 0,
    /// 5 and 10 have 400 kills and tier 1. Null leaves a monster out of the data, while (0, 0)
    /// lists it with no kills.
    /// </summary>
    protected virtual (int Kills, int ClaimedTier)? Progress(int index) => (index % 5) switch
    {
        0 => (400, 1),
        1 => (2, 0),
        2 => (0, 0),
        3 => (900, 3),
        _ => null,
    };

    protected override void Fill(Catalogues all)
    {
        // This query is lazy and runs once for each dictionary below, so Progress must give the
        // same answer for the same index.
        var known = all.Monsters.Records.Select((monster, index) => (monster.Id, Progress: Progress(index)))
            .Where(row => row.Progress is not null);
        Services.Resolve<BestiaryKnowledge>().FillInitialData(new GetKilledMonstersResponse
        {
            KilledMonsters = known.ToDictionary(row => row.Id, row => row.Progress!.Value.Kills),
            ClaimedMonsterKnowledgeTiers = known.ToDictionary(row => row.Id, row => row.Progress!.Value.ClaimedTier),
        });
        var panel = new Template(BestiaryTemplate.Panel).Copy(Canvas("Main", null).Transform, Services).Require<BestiaryPanel>();
        panel.Prepare(() =>
        {
            // The panel is shown before the turn to the tab.
            panel.Show(null);
            panel.Slides!.TransitionToByIndex(Tab);
        });
    }
}

public sealed class EmptyBestiaryPage : BestiaryPage
{
    public override string Name => "bestiary-empty";

    public override string About => "The bestiary of a player who has met no monsters";

    protected override (int Kills, int ClaimedTier)? Progress(int index) => null;
}

public class FullBestiaryPage : BestiaryPage
{
    public override string Name => "bestiary-full";

    public override string About => "The bestiary of a player who has killed all monsters";

    protected override (int Kills, int ClaimedTier)? Progress(int index) => (900, 3);
}

public sealed class RareBestiaryPage : FullBestiaryPage
{
    public override string Name => "bestiary-rare";

    public override string About => "The page of the rare monsters";

    protected override int Tab => 1;
}

public sealed class LegendaryBestiaryPage : FullBestiaryPage
{
    public override string Name => "bestiary-legendary";

    public override string About => "The page of the legendary monsters";

    protected override int Tab => 2;
}

public sealed class BestiaryFilterPage : ItemsPage
{
    private BeastDefaultFilter off = null!;
    private BeastDefaultFilter on = null!;

    public override string Name => "bestiary-filter";

    public override string About => "The filter for all monsters, off and on";

    protected override Part Build() => Row(Gap, off = BestiaryWidgets.DefaultFilter(), on = BestiaryWidgets.DefaultFilter());

    /// <summary>
    /// Both filters are initialized before one is switched on, so that the page shows the two
    /// states side by side.
    /// </summary>
    protected override void Fill(Catalogues all)
    {
        off.Initialize();
        on.Initialize();
        on.SwitchOn();
    }
}
