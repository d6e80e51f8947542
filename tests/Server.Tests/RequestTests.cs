using MorvaneWorld.Protocol;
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
}
