using MorvaneWorld.Server;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Tests.Server;

public class RequestTests
{
    [Theory]
    [InlineData("refuses")]
    [InlineData("fails")]
    public void Rollback_includes_all_changed_players(string outcome)
    {
        Player? friend = null;
        var methods = new MethodTable();
        methods.Command<AddGoldRequest>((context, request) =>
        {
            context.Player.Wallet.Soft -= request.Param;
            context.Find(friend!.Id)!.Wallet.Soft += request.Param;
            return outcome == "fails" ? throw new InvalidOperationException($"a fault in a rule about {request.Param}") : null;
        });
        using var bench = new RuleBench(methods);
        friend = bench.Enter("device-of-a-friend");
        bench.Player.Wallet.Soft = 100;
        friend.Wallet.Soft = 5;

        Assert.False(bench.Do<AddGoldResponse>(new AddGoldRequest(30)).Result);
        Assert.False(bench.Do<AddGoldResponse>(new AddGoldRequest(31)).Result);

        Assert.Equal((100, 5), (bench.Player.Wallet.Soft, friend.Wallet.Soft));
        // A fault is logged only once.
        Assert.Equal(outcome == "fails" ? 1 : 0, bench.Log.Count);
    }

    [Fact]
    public void Response_is_kept_for_repeats_until_it_is_acknowledged()
    {
        var executions = 0;
        var methods = new MethodTable();
        methods.Command<AddGoldRequest>((_, _) => new AddGoldResponse(true, ++executions));
        using var bench = new RuleBench(methods);

        Assert.Equal(1, Add(id: 1));
        bench.Clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal(2, Add(id: 2));
        Assert.Equal(1, Add(id: 1));
        Assert.Equal(3, Add(id: 3, received: 1));
        bench.Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(4, Add(id: 4));
        Assert.Equal(5, Add(id: 1));

        int Add(long id, params long[] received) => bench.Do<AddGoldResponse>(new AddGoldRequest(1), id, received).Param;
    }

    /// <summary>A device can repeat a purchase after weeks, while its player plays on another one.</summary>
    [Fact]
    public void Nothing_is_executed_twice_within_a_month_however_many_responses_are_not_acknowledged()
    {
        var executions = 0;
        var methods = new MethodTable();
        methods.Command<AddGoldRequest>((_, _) => new AddGoldResponse(true, ++executions));
        methods.Query<PingRequest>((_, _) => new PingResponse(true));
        using var bench = new RuleBench(methods);
        for (var id = 1; id <= 5000; id++)
            bench.Do<AddGoldResponse>(new AddGoldRequest(1), id);
        var limit = executions;

        Assert.InRange(limit, 800, 1500);
        Assert.Single(bench.Log);
        Assert.True(bench.Do<PingResponse>(new PingRequest()).Result);
        bench.Clock.Advance(TimeSpan.FromDays(29));
        bench.Reconnect();
        Assert.Equal(1, bench.Do<AddGoldResponse>(new AddGoldRequest(1), id: 1).Param);
        Assert.False(bench.Do<AddGoldResponse>(new AddGoldRequest(1), id: 10_000).Result);
        Assert.Equal(limit + 1, bench.Do<AddGoldResponse>(new AddGoldRequest(1), id: 10_000, received: [2, 3, 4]).Param);

        bench.Clock.Advance(TimeSpan.FromDays(2));
        bench.Reconnect();
        Assert.Equal(limit + 2, bench.Do<AddGoldResponse>(new AddGoldRequest(1), id: 1).Param);
    }

    [Fact]
    public void Player_cannot_take_more_than_their_space()
    {
        var methods = new MethodTable();
        methods.Command<SetCurrentObjectiveRequest>((context, request) =>
        {
            context.Player.Journal.Objective = request.CurrentObjective;
            return new SetCurrentObjectiveResponse { Success = true };
        });
        using var bench = new RuleBench(methods);

        Assert.True(Set(Limits.Player - 10_000));
        Assert.False(Set(Limits.Player));
        Assert.Equal(Limits.Player - 10_000, bench.Player.Journal.Objective.Length);
        Assert.True(Set(10));

        bool Set(int length) => bench.Do<SetCurrentObjectiveResponse>(new SetCurrentObjectiveRequest(new string('x', length))).Success;
    }
}
