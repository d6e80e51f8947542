using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Tests.Server;

public class StoryTests
{
    [Fact]
    public void A_quest_leads_from_step_to_step_pays_at_its_end_and_opens_the_next()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        Leave(Giver(1), "Success");
        Assert.Equal([104], Quests().FinishedQuests);

        var step = Leave(Giver(10), "Success", new() { [42] = 7 });
        Assert.Equal([110], Quests().ActiveQuestIdList);
        Assert.Equal(7, client.Ask<GetAllFactsResponse>(new GetAllFactsRequest()).Facts[42]);
        var next = Assert.Single(step.QuestNodeInstances);
        Assert.Equal(11, next.QuestNodeId);
        Assert.Contains(step.Locations, place => place.PlaceId == next.PlaceId);

        var end = Leave(next.InstanceId, "Success");
        Assert.True(end.Exp > 0 && end.SoftCurrency > 0 && end.QuestNodeInstances.Count == 0);
        Assert.Equal([104, 110], Quests().FinishedQuests.Order());

        GetFinishedSeasonQuestsResponse Quests() => client.Ask<GetFinishedSeasonQuestsResponse>(new GetFinishedSeasonQuestsRequest());

        long Giver(int node) => GiverOf(client, node);

        EndBehaviourGraphResponse Leave(long instance, string exit, Dictionary<int, int>? facts = null) =>
            client.Ask<EndBehaviourGraphResponse>(new EndBGRequest(instance, exit, facts));
    }

    [Fact]
    public void Nobody_is_paid_twice_or_for_a_quest_that_cannot_begin()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var givers = MapTests.Look(client).QuestNodeInstancePlacements.ToDictionary(placement => placement.Entity!.QuestNodeId, placement => placement.Entity!.InstanceId);
        Assert.False(End(givers[20]).Success);
        Assert.True(End(givers[1]).Exp > 0);
        Assert.False(End(givers[1]).Success);
        Assert.True(End(-1) is { Success: true, Exp: 0 });

        EndBehaviourGraphResponse End(long instance) => client.Ask<EndBehaviourGraphResponse>(new EndBGRequest(instance, "Success"));
    }

    [Fact]
    public void An_unknown_exit_is_refused_and_stores_no_facts()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var request = new EndBGRequest(GiverOf(client, 1), "Sideways", new Dictionary<int, int> { [42] = 7 });

        Assert.False(client.Ask<EndBehaviourGraphResponse>(request).Success);
        Assert.DoesNotContain(42, client.Ask<GetAllFactsResponse>(new GetAllFactsRequest()).Facts);
    }

    [Fact]
    public void A_step_that_was_given_counts_from_far_away_but_a_giver_does_not()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var (first, second, third) = (GiverOf(client, 1), GiverOf(client, 10), GiverOf(client, 20));
        End(first);
        var step = Assert.Single(End(second).QuestNodeInstances);

        var elsewhere = S2CellId.FromLatLng(S2LatLng.FromDegrees(10, 10)).ParentForLevel(MapTile.Level);
        client.Ask<LoadCellsResponse>(new LoadCellsRequest([elsewhere.Id]));

        Assert.True(End(step.InstanceId).Exp > 0);
        Assert.False(End(third).Success);

        EndBehaviourGraphResponse End(long instance) => client.Ask<EndBehaviourGraphResponse>(new EndBGRequest(instance, "Success"));
    }

    private static long GiverOf(TestClient client, int node) =>
        MapTests.Look(client).QuestNodeInstancePlacements.Single(placement => placement.Entity!.QuestNodeId == node).Entity!.InstanceId;
}
