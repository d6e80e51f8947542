/*
 * Supplies gallery pages that open the reward windows with sample content. Most pages override
 * Describe and pick records from the catalogues, so they need catalogues with enough entries; the
 * letter has fixed text and overrides Content instead. FullClaimPage also overrides Continue,
 * which operates the open window until its pack is partly unpacked.
 */
using System.Collections;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Content.Rewards;

public sealed class LevelUpPage : ItemWindowPage
{
    public override string Name => "level-up";

    public override string About => "A new level, and what has grown with it";

    /// <summary>
    /// The five statistics get falling values: 12, 10, 8, 6 and 4.
    /// </summary>
    protected override IWindowContent Describe(Catalogues all) =>
        new LevelUpWindowData(14, [.. all.BasicStats.Records.Take(5).Select((stat, i) => (stat, 12 - 2 * i))])
        {
            // Takes the two longest descriptions, which need the most room in the window.
            Skills = [.. all.Skills.Records.OrderByDescending(skill => skill.Description.Length).Take(2).Select(skill => (skill.Name, skill.Description))],
        };
}

public sealed class AchievementPage : ItemWindowPage
{
    public override string Name => "achievement";

    public override string About => "A trophy that has just been won";

    /// <summary>
    /// The window's data is what UnlockTrophy returns, so describing this page also calls the
    /// inventory. The fixed time keeps the sample the same on each run.
    /// </summary>
    protected override IWindowContent Describe(Catalogues all) => new AchievementWindowData(
        Services.Resolve<IPlayerInventory>().UnlockTrophy(all.Trophies.Records.First().Id, DateTimeOffset.UnixEpoch)!);
}

public sealed class ItemClaimPage : ItemWindowPage
{
    public override string Name => "item-claim";

    public override string About => "A pack that opens, with three things in it";

    protected override IWindowContent Describe(Catalogues all) => new ItemClaimWindowData(
        all.Packs.Records.First(pack => pack.Id > 0),
        [(all.Potions.Records.First(), 3), (all.Ingredients.Records.First(), 24), (all.Bombs.Records.First(), 1)], BigOpenSfx: true);
}

public sealed class SingleClaimPage : ItemWindowPage
{
    public override string Name => "item-claim-one";

    public override string About => "A pack with one thing in it, such as a finished brew";

    protected override IWindowContent Describe(Catalogues all) => new ItemClaimWindowData(
        all.Packs.Records.First(pack => pack.Id > 0), all.Oils.Records.First(), 2, bigOpenSfx: false);
}

public sealed class FullClaimPage : ItemWindowPage
{
    public override string Name => "item-claim-many";

    public override string About => "A pack with more things than fit on its shelf, half unpacked";

    /// <summary>
    /// Quantities count up from 1 to 12, so each plate can be told from the others.
    /// </summary>
    protected override IWindowContent Describe(Catalogues all) => new ItemClaimWindowData(
        all.Packs.Records.First(pack => pack.Id > 0), [.. all.Ingredients.Records.Take(12).Select((item, i) => ((Item)item, i + 1))], BigOpenSfx: true);

    protected override IEnumerator Continue(WindowsManager manager)
    {
        // The pack's view is looked up only once the window is shown, since the lookup below
        // relies on its being there.
        yield return Wait.Until(() => manager.Object.GetComponentInChildren<IWindow>() is { } window && window.IsShown());
        var view = manager.Object.GetComponentInChildren<PackClaimView>()!;
        yield return Wait.Seconds(0.1f);
        for (var i = 0; i < 6; i++)
        {
            // The pause of 0.1 seconds is shorter than the clips, 1.4 for the opening and 0.32 for
            // a change of item. Each round therefore finishes the running one before it presses.
            view.TryFinishAppearing();
            view.ContinueButton.Press();
            yield return Wait.Seconds(0.1f);
        }
    }
}

public sealed class LetterPage : WindowPage
{
    public override string Name => "letter";

    public override string About => "A letter";

    protected override IWindowContent Content => new LetterData(
        "To whoever finds this,\n\nthe well behind the mill is <b>not</b> dry. It only pretends. If it calls you by your name, walk on; if it calls you by mine, tell it I have moved.\n\nLeave the bucket where it is.\n\nAldra");
}
