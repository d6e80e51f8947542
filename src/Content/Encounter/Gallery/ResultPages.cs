/*
 * Gallery pages that show the window after a won fight, filled with sample data. Each page gets
 * its data from Content, and a page that has to show a later step of the window sets the window's
 * flags in Operate. WinPage holds the helpers for the monster and the rewards, and the other pages
 * derive from it directly or through one another. A change to one page can therefore reach
 * another: win-loot keeps the content of win-score, and win-nothing keeps the operation of
 * win-loot.
 */
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Content.Encounter;

public class WinPage : EncounterPage
{
    public override string Name => "win";

    public override string About => "A first kill: trophy, then score, then loot";

    protected static SummaryMonsterInfo KilledMonster(Catalogues all, string slug) => SummaryMonsterInfo.Of(Monster(all, slug));

    /// <summary>
    /// The loot has up to eight entries from six ingredients, because the first two are added again
    /// at the end. First throws if no pack has a positive Id.
    /// </summary>
    protected static SummaryRewardInfo Rewards(Catalogues all) => new()
    {
        SlainEnemiesExp = 100,
        FirstTimeExp = 250,
        PerfectParryExp = 30,
        CritExp = 20,
        TimeExp = 25,
        Loot = [.. all.Ingredients.Records.Take(6), .. all.Ingredients.Records.Take(2)],
        FriendPack = all.Packs.Records.First(pack => pack.Id > 0),
    };

    protected override IWindowContent Content(Catalogues all) =>
        new CombatWinData(KilledMonster(all, "gravegnaw"), Rewards(all), true, true, 0);
}

public class WinScorePage : WinPage
{
    public override string Name => "win-score";

    public override string About => "The experience of a won fight";

    protected override IWindowContent Content(Catalogues all) =>
        new CombatWinData(KilledMonster(all, "kilnback"), Rewards(all), false, true, 0);
}

public class WinLootPage : WinScorePage
{
    public override string Name => "win-loot";

    public override string About => "More loot than fits";

    protected override void Operate(SceneObject windows) => windows.GetComponentInChildren<RegularWinWindow>()!.Pages.SetBool("ShowLoot", true);
}

public sealed class WinTrophyLootPage : WinPage
{
    public override string Name => "win-trophy-loot";

    public override string About => "The last step of a first kill";

    /// <summary>
    /// Both flags are needed, because the inherited content starts at the trophy. Win-loot starts
    /// at the score and sets only ShowLoot.
    /// </summary>
    protected override void Operate(SceneObject windows)
    {
        var window = windows.GetComponentInChildren<RegularWinWindow>()!;
        window.Pages.SetBool("ShowScore", true);
        window.Pages.SetBool("ShowLoot", true);
        // The score's step is over before it has counted anything.
        window.UpdateTotalExp();
    }
}

public sealed class WinNothingPage : WinLootPage
{
    public override string Name => "win-nothing";

    public override string About => "A won fight without loot";

    /// <summary>
    /// The rewards are empty, yet the inherited operation still moves on to the loot.
    /// </summary>
    protected override IWindowContent Content(Catalogues all) =>
        new CombatWinData(KilledMonster(all, "pale_tenant"), new(), false, true, 0);
}

public sealed class NestWinPage : WinPage
{
    public override string Name => "win-nest";

    public override string About => "A cleared nest, with every row of experience";

    /// <summary>
    /// The boosts are a fifth of the other experience: 100 + 250 + 30 + 20 + 25 + 45 + 500 = 970,
    /// and 970 / 5 = 194.
    /// </summary>
    protected override IWindowContent Content(Catalogues all) => new NestWinData(
        KilledMonster(all, "sexton_maw"), Rewards(all) with { Gold = 140, OilExp = 45, NestBonusExp = 500, BoostsExp = 194 }, false, true, 0);
}

public sealed class TrophyPage : WinPage
{
    public override string Name => "win-trophy";

    public override string About => "A trophy without a reward of its own";

    protected override IWindowContent Content(Catalogues all) => new TrophyOnlyWindowData(KilledMonster(all, "grandfather_hill"), true, 0);
}
