using MorvaneWorld.Geo;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Server.Story;

/// <summary>The first quest of every player. It has no quest giver on the map: its first points are placed near the player.</summary>
internal static class Prologue
{
    private const int QuestId = 104, FirstNode = 1, ForcedEndNode = 231;

    /// <summary>
    /// Facts that the forced end of the prologue sets to 1: medallion, tutorial finished, Orvik's news in the shop, Orvik has joined.
    /// </summary>
    private static readonly int[] FactsAfterwards = [2, 3, 70, 1005];

    public static void Begin(RequestContext context)
    {
        var journal = context.Player.Journal;
        journal.Active.Add(QuestId);
        journal.Tracked = QuestId;
        // The position of a new player is unknown, but the player does not have to walk to either point.
        QuestPoints.Place(context, FirstNode, S2LatLng.FromDegrees(0, 0));
        QuestPoints.Place(context, ForcedEndNode, S2LatLng.FromDegrees(0, 0));
    }

    /// <summary>
    /// Puts a new player into the state after the forced end of the prologue, with its sword equipped and its scroll used.
    /// </summary>
    public static void Skip(RequestContext context)
    {
        var journal = context.Player.Journal;
        var gear = context.Player.Gear;
        foreach (var fact in FactsAfterwards)
            journal.Facts[fact] = 1;
        journal.Finished.Add(QuestId);
        var exits = context.Data.Static.QuestNodeOutputs.Where(output => output.QuestNodeId == ForcedEndNode).Select(output => output.Id);
        foreach (var sword in context.Data.Tables.Quests.Rewards.Where(row =>
            row.ItemTypeId == ItemTypeIds.Swords && exits.Contains(row.QuestNodeOutputId)))
        {
            ItemGrants.Give(context, sword.ItemTypeId, sword.ItemId, sword.Amount);
            gear.Sword = sword.ItemId;
        }
    }

    /// <summary>
    /// Called at each start of the game. Finishes the prologue for players whose tutorial ended in another way, for example before the prologue
    /// existed.
    /// </summary>
    public static void CatchUp(RequestContext context)
    {
        var journal = context.Player.Journal;
        if (!journal.IsTutorialFinished)
            context.Player.Surroundings.PrologueStart = context.Now;
        else if (!journal.Finished.Contains(QuestId))
            StoryRules.Finish(context, QuestId);
    }
}
