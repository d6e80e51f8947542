using MorvaneWorld.Encounter;
using MorvaneWorld.Items;

namespace MorvaneWorld.Tests.Play.Encounter;

public sealed class ResultTests : EncounterGame
{
    [Fact]
    public void Result_pages_follow_each_other_and_are_reset_for_the_next_win()
    {
        var a = All.Ingredients.Records.First();
        var b = All.Ingredients.Records.Last();
        var rewards = new SummaryRewardInfo { SlainEnemiesExp = 100, FirstTimeExp = 250, BoostsExp = 7, Loot = [a, b, a] };
        var first = new CombatWinData(new("Gravegnaw", "icon_lost"), rewards, showTrophy: true, playSfx: true, priority: 0);
        var window = Show<RegularWinWindow>(first);
        var parts = window.Parts;
        Assert.False(first.PlaySfx || parts.ContinueButton.Object.ActiveInHierarchy);

        Press(parts.TrophyBackgroundButton);
        Game.Frames(Settle);
        Assert.Equal([100, 250, 7], parts.Rows.Where(row => row.Row.Object.ActiveInHierarchy).Select(row => row.Row.Experience));
        Assert.Equal("357 XP", parts.Total.Value.Text);

        Press(parts.ContinueButton);
        var loot = window.Object.GetComponentsInChildren<NamedItemSlot>();
        Assert.Equal([a.Name, b.Name], loot.Select(slot => slot.NameText!.Text));
        Assert.Equal("2", loot[0].Badge!.Text.Text);
        Press(window.BackButton!);
        Assert.True(IsOnMap);

        parts = Show<RegularWinWindow>(new CombatWinData(SummaryMonsterInfo.Of(Monster("kilnback")), new(), false, true, 0)).Parts;
        Assert.Equal(0, parts.Total.Experience);
        Press(parts.ContinueButton);
        Assert.True(parts.NoItemsText.ActiveInHierarchy);
    }
}
