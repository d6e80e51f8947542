/*
 * Builds the starting state of a player from the game's tables, working on the turn's player in
 * memory and leaving the saving to its callers. Gifts come before the choice of gear, and the news
 * is emptied at the end.
 */
using MorvaneWorld.Server.Friends;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Story;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Players;

/// <summary>Gives a new player what everybody begins with.</summary>
internal static class Newcomer
{
    public static void Equip(Turn turn, bool skipsPrologue)
    {
        var player = turn.Player;
        var start = turn.Data.Tables.NewPlayer;
        player.Character.Head = start.HeadId;
        foreach (var stat in start.Stats)
            player.Character.Stats[stat.StatId] = stat.Value;
        player.Bag.Size = start.BagSize;
        foreach (var item in start.Items)
            Gifts.Give(turn, item.ItemTypeId, item.ItemId, item.Amount);
        // Takes the first sword in the list, or the default value if the gifts left it empty.
        player.Gear.Sword = player.Gear.Swords.FirstOrDefault();
        player.Gear.Armor = player.Gear.Armors.FirstOrDefault();
        foreach (var skill in turn.Data.Static.StartingSkills)
            player.Progress.Skills.Add(skill.Id);
        // Level 1 counts too, so a start level of 1 still makes one call.
        for (var level = 1; level <= start.Level; level++)
            Levels.Reach(turn, level);
        player.Progress.Level = start.Level;
        if (skipsPrologue)
            Prologue.Skip(turn);
        else
            Prologue.Begin(turn);
        SimulatedFriends.Introduce(player.Friends, turn.Now);
        turn.News.Clear();
    }
}
