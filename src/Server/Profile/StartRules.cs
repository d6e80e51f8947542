/*
 * Serves the ping, the start of a game and the deletion of an account. At the start, Everything
 * first brings the stored player up to date and then joins sections built by the rule classes of
 * several areas into one answer. Those sections read the same player, so the updates have to come
 * first.
 */
using MorvaneWorld.Server.Alchemy;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Shop;
using MorvaneWorld.Server.Story;

namespace MorvaneWorld.Server.Profile;

/// <summary>Ping, initial player data and account deletion.</summary>
internal static class StartRules
{
    public static void AddTo(MethodTable methods)
    {
        methods.Query<PingRequest>((context, _) =>
        {
            Weather.ReportChange(context);
            return new PingResponse(true);
        });
        // Not a query, since Everything changes the player, and not a command, since a second run
        // may repeat these updates: Levels.CatchUp, for instance, only adds to a set.
        methods.Repeatable<GetInitialPlayerDataRequest>((context, _) => Everything(context));
        methods.Command<AccountDeleteRequest>((context, _) =>
        {
            // Only sets a mark; the handler itself deletes nothing and still returns an answer.
            context.DeletesPlayer = true;
            return new AccountDeleteResponse(true);
        });
    }

    /// <summary>
    /// Sends exactly the sections that the client knows, each once. They have no length, so an unknown one would make the rest unreadable.
    /// </summary>
    private static GetInitialPlayerDataResponse Everything(RequestContext context)
    {
        // The client forgets it too. Contracts must be counted the same on both sides.
        if (context.Player.Fights.SensesPotionOn != context.Today)
            context.Player.Fights.SensesPotion = null;
        GoalChanges.CatchUp(context);
        MonsterEvents.Renew(context);
        Prologue.CatchUp(context);
        // Has to run before ProfileRules.Skills, which copies the set of skills into the answer: a
        // skill added later would be missing there.
        Levels.CatchUp(context);
        return new GetInitialPlayerDataResponse()
            .Add(ProfileRules.Info(context))
            .Add(InventoryRules.Inventory(context))
            .Add(AlchemyRules.Recipes(context))
            .Add(ProfileRules.Kills(context))
            .Add(InventoryRules.Equipment(context))
            .Add(DailyContracts.Show(context))
            .Add(ProfileRules.Trophies(context))
            .Add(MapRules.Distance(context))
            .Add(GatheringRules.Sensed(context))
            .Add(MapRules.Killed(context))
            .Add(StoryRules.Facts(context))
            .Add(StoryRules.Points(context))
            .Add(ProfileRules.Skills(context))
            .Add(AlchemyRules.Stations(context))
            .Add(StoryRules.Quests(context))
            .Add(ShopRules.Daily(context))
            .Add(ShopRules.OneTime(context))
            .Add(InventoryRules.Modifiers(context))
            .Add(StampCard.Show(context))
            .Add(GatheringRules.Summoned(context))
            .Add(GatheringRules.LastSkillUse(context))
            .Add(MonsterEvents.Show(context))
            .Add(ProfileRules.Path(context));
    }
}
