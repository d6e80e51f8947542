/*
 * Fills a new player's state in memory from the game's tables, then begins or skips the prologue
 * and adds simulated friends. Nothing is saved here: Player finds the changes later by comparing
 * its parts with their saved form.
 */
using MorvaneWorld.Server.Friends;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Story;

namespace MorvaneWorld.Server.Players;

/// <summary>Initializes a new player: appearance, items, skills, level and first quest.</summary>
internal static class NewPlayerSetup
{
    public static void Apply(RequestContext context, bool skipsPrologue)
    {
        var player = context.Player;
        var start = context.Data.Tables.NewPlayer;
        player.Character.Head = start.HeadId;
        foreach (var stat in start.Stats)
            player.Character.Stats[stat.StatId] = stat.Value;
        player.Bag.Size = start.BagSize;
        foreach (var item in start.Items)
            ItemGrants.Give(context, item.ItemTypeId, item.ItemId, item.Amount);
        // Chosen after the items are given, so that gear among them can be found.
        player.Gear.Sword = player.Gear.Swords.FirstOrDefault();
        player.Gear.Armor = player.Gear.Armors.FirstOrDefault();
        foreach (var skill in context.Data.Static.StartingSkills)
            player.Progress.Skills.Add(skill.Id);
        // Goes through each level in turn: a start level of 3 reaches 1, 2 and 3.
        for (var level = 1; level <= start.Level; level++)
            Levels.Reach(context, level);
        player.Progress.Level = start.Level;
        if (skipsPrologue)
            Prologue.Skip(context);
        else
            Prologue.Begin(context);
        player.Friends.AwaitsInvitations = true;
        SimulatedFriends.Simulate(context);
        // Comes last, to drop whatever the steps above have added.
        context.Notifications.Clear();
    }
}
