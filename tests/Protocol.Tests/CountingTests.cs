/*
 * Feeds finished fights into Counting and checks the progress array that it changes in place. A
 * test builds a goal, an array and a fight, calls Count once per fight in order of time, and then
 * looks at the array or at IsDone. For slaying goals the array holds the times of the kills, so a
 * slot equal to the passed time means that the fight counted, and 0 means an empty slot.
 */
using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Tests.Protocol;

public class CountingTests
{
    /// <summary>
    /// Shared base for the fights; tests derive variants through "with", which leaves this instance
    /// unchanged.
    /// </summary>
    private static readonly FightItems NoItems = new([], [], [], []);

    /// <summary>
    /// Three kills are needed within 600. Times 1000, 1100 and 1900 span 900, so the goal is not
    /// done. After 2000 and 2100 the latest three span only 200, which shows that old kills must
    /// give way to new ones.
    /// </summary>
    [Fact]
    public void Kills_with_a_time_limit_must_lie_within_it()
    {
        var goal = new Goal(GoalKind.MonsterSlayingType, 3, 600, 0, -1, [], []);
        var kills = new int[goal.GetContractProgressArraySize()];
        foreach (var time in (int[])[1000, 1100, 1900])
            Counting.Count(goal, [], kills, Fight(won: true), time);
        Assert.False(Counting.IsDone(goal, kills, 1));
        Counting.Count(goal, [], kills, Fight(won: true), 2000);
        Counting.Count(goal, [], kills, Fight(won: true), 2100);
        Assert.True(Counting.IsDone(goal, kills, 1));
    }

    /// <summary>
    /// The fight with 0 parries takes no slot, so the window of two keeps 3 and 2, and their sum
    /// reaches the required 5. The fights are lost ones, so this kind of goal does not need a
    /// victory.
    /// </summary>
    [Fact]
    public void Combat_actions_are_counted_over_the_last_fights_with_such_actions()
    {
        var goal = new Goal(GoalKind.CombatActions, 2, 0, 5, -1, [3], []);
        var window = new int[goal.GetContractProgressArraySize()];
        foreach (var parries in (int[])[3, 0, 2])
            Counting.Count(goal, [], window, Fight(won: false, parries: parries), 1);
        Assert.Equal([3, 2], window);
        Assert.True(Counting.IsDone(goal, window, 1));
    }

    /// <summary>
    /// Each linked array holds the kind and the next four arguments of a Goal. For kind 4 the third
    /// number is how many bombs must be thrown, where 0 forbids them. For kind 11 the fourth number
    /// is a time limit: the fight from the helper lasts 45, which fails 30 and passes 60.
    /// </summary>
    public static TheoryData<string, int[], int[], bool> Conditions => new()
    {
        { "no bomb was to be thrown, and none was", [4, 0, 0, 0, 0], [], true },
        { "no bomb was to be thrown", [4, 0, 0, 0, 0], [1001], false },
        { "two bombs were to be thrown", [4, 0, 2, 0, 0], [1001], false },
        { "two bombs were thrown", [4, 0, 2, 0, 0], [1001, 1002], true },
        { "the fight was to be shorter than 30 seconds", [11, 1, 0, 30, -1], [], false },
        { "the fight was shorter than 60 seconds", [11, 1, 0, 60, -1], [], true },
    };

    /// <summary>
    /// The main goal accepts any won fight here, so the linked condition alone decides whether the
    /// time 9 is stored. The text in why is shown when the assertion fails.
    /// </summary>
    [Theory, MemberData(nameof(Conditions))]
    public void Linked_contracts_restrict_which_kills_count(string why, int[] linked, int[] thrown, bool counts)
    {
        var goal = new Goal(GoalKind.MonsterSlayingType, 1, 0, 0, -1, [], []);
        var condition = new Goal((GoalKind)linked[0], linked[1], linked[2], linked[3], linked[4], linked[0] == 11 ? [1] : [], []);
        var kills = new int[1];
        Counting.Count(goal, [condition], kills, Fight(won: true) with { Items = NoItems with { Thrown = thrown } }, 9);
        Assert.True(counts == (kills[0] == 9), why);
    }

    /// <summary>
    /// The goal lists monster 7, the one in the helper's fight, so only the daylight differs
    /// between the rows.
    /// </summary>
    [Theory]
    [InlineData((int)Daylight.Night, true)]
    [InlineData((int)Daylight.Day, false)]
    public void Some_monsters_count_only_at_night(int light, bool counts)
    {
        var goal = new Goal(GoalKind.MonsterSlayingType, 1, 0, 0, (int)Daylight.Night, [7], []);
        var kills = new int[1];
        Counting.Count(goal, [], kills, Fight(won: true) with { Light = (Daylight)light }, 9);
        Assert.Equal(counts, kills[0] == 9);
    }

    /// <summary>
    /// The fight always has oil 3001 and differs only in its senses potion. An oil condition
    /// ignores that potion, and a potion condition ignores the oil; a missing potion fails a
    /// condition that asks for one.
    /// </summary>
    [Theory]
    [InlineData(ItemTypeIds.Oils, 3001, 5001, true)]
    [InlineData(ItemTypeIds.Oils, 3002, null, false)]
    [InlineData(ItemTypeIds.SensesPotions, 5001, 5001, true)]
    [InlineData(ItemTypeIds.SensesPotions, 5002, 5001, false)]
    [InlineData(ItemTypeIds.SensesPotions, 5001, null, false)]
    [InlineData(ItemTypeIds.Swords, 1, null, true)]
    [InlineData(ItemTypeIds.Potions, 1, null, false)]
    public void Preparation_condition_checks_only_its_own_item_type(ItemTypeIds kind, int item, int? sensesPotion, bool counts)
    {
        var condition = new Goal(GoalKind.CombatPreparing, (int)kind, 1, 0, 0, [item], []);
        var fight = Fight(won: true) with { Items = NoItems with { Oils = [3001], SensesPotion = sensesPotion } };
        var kills = new int[1];
        Counting.Count(new Goal(GoalKind.MonsterSlayingType, 1, 0, 0, -1, [], []), [condition], kills, fight, 9);
        Assert.Equal(counts, kills[0] == 9);
    }

    /// <summary>
    /// A kill expires when its age reaches the limit of 600. At 1599 the kill of 1000 is 599 old
    /// and still shown; at 1600 it is gone, and at 1700 so is the one of 1100. The 0 is an empty
    /// slot and is not counted.
    /// </summary>
    [Theory]
    [InlineData(1599, 2)]
    [InlineData(1600, 1)]
    [InlineData(1700, 0)]
    public void Displayed_count_of_timed_kills_decreases_as_they_expire(int now, int shown) =>
        Assert.Equal(shown, Counting.Current(new Goal(GoalKind.MonsterSlayingType, 3, 600, 0, -1, [], []), [1000, 1100, 0], 1, now));

    /// <summary>
    /// A fight by day against monster 7, without items. The first number of the foe's list is the
    /// duration of 45, and the third is the number of parries.
    /// </summary>
    private static FightFinished Fight(bool won, int parries = 0) =>
        new(won, [new Foe(7, [45, 0, parries, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0])], [], 1, SwordType.Steel, Daylight.Day, NoItems);
}
