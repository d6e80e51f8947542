using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Alchemy;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Shop;
using MorvaneWorld.Server.Story;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Profile;

/// <summary>Ping, initial player data and account deletion.</summary>
internal static class StartRules
{
    public static void AddTo(MethodTable methods)
    {
        methods.Tell<PingRequest>((_, _) => new PingResponse(true));
        methods.Do<GetInitialPlayerDataRequest>((turn, _) => Everything(turn));
        methods.Do<AccountDeleteRequest>((turn, _) =>
        {
            turn.IsFarewell = true;
            return new AccountDeleteResponse(true);
        });
    }

    /// <summary>Just these sections, each once: they carry no length, so one that the game does not know spoils the rest.</summary>
    private static GetInitialPlayerDataResponse Everything(Turn turn)
    {
        turn.Player.Surroundings.DropExpired(turn.Now);
        turn.Player.Gear.DropExpired(turn.Now);
        // A game that starts knows of no senses potion, and both sides must count alike.
        turn.Player.Fights.SensesPotion = null;
        MonsterEvents.Renew(turn);
        Prologue.CatchUp(turn);
        return new GetInitialPlayerDataResponse()
            .Add(ProfileRules.Info(turn))
            .Add(ThingRules.Inventory(turn))
            .Add(AlchemyRules.Recipes(turn))
            .Add(ProfileRules.Kills(turn))
            .Add(ThingRules.Equipment(turn))
            .Add(DailyContracts.Show(turn))
            .Add(ProfileRules.Trophies(turn))
            .Add(MapRules.Distance(turn))
            .Add(GatheringRules.Sensed(turn))
            .Add(MapRules.Killed(turn))
            .Add(StoryRules.Facts(turn))
            .Add(StoryRules.Points(turn))
            .Add(ProfileRules.Skills(turn))
            .Add(AlchemyRules.Stations(turn))
            .Add(StoryRules.Quests(turn))
            .Add(ShopRules.Daily(turn))
            .Add(ShopRules.OneTime(turn))
            .Add(ThingRules.Modifiers(turn))
            .Add(StampCard.Show(turn))
            .Add(GatheringRules.Summoned(turn))
            .Add(GatheringRules.LastSkillUse(turn))
            .Add(MonsterEvents.Show(turn))
            .Add(ProfileRules.Path(turn));
    }
}
