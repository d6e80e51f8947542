/*
 * Tests how requests are executed, stored and repeated, apart from the rules of the game. Most
 * tests give a RuleBench a MethodTable with a single small rule, whose result shows whether it
 * ran. Counting makes a rule that returns the number of its executions, and Add sends it a
 * request: a repeat that is answered from the store returns the old number, while a real execution
 * returns a new one.
 */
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
        // Assigned only after the bench exists, as the bench needs the rule first. The rule reads
        // the variable when it runs, and by then it is set.
        Player? friend = null;
        var methods = new MethodTable();
        // Both wallets are changed before the rule refuses with null or throws, so there is
        // something to roll back for each player.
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
        // Another amount gives the exception another message, so the single log entry expected
        // below does not depend on equal texts. Without a rollback, the wallets would hold 39 and
        // 66 after both requests.
        Assert.False(bench.Do<AddGoldResponse>(new AddGoldRequest(31)).Result);

        Assert.Equal((100, 5), (bench.Player.Wallet.Soft, friend.Wallet.Soft));
        // A fault is logged only once.
        Assert.Equal(outcome == "fails" ? 1 : 0, bench.Log.Count);
    }

    /// <summary>A device can repeat a purchase after weeks, while its player plays on another one.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    [InlineData(-40)]
    public void Repeated_request_is_executed_once_however_the_clock_is_moved(int days)
    {
        using var bench = Counting(out var executions);
        Assert.Equal(1, Add(bench, id: 1));
        bench.Clock.Advance(TimeSpan.FromDays(days));
        bench.Reconnect();
        Assert.Equal(2, Add(bench, id: 2));
        bench.Clock.Advance(TimeSpan.FromDays(-days));
        bench.Reconnect();

        // The elements run from left to right, so response 1 is acknowledged only after it was
        // repeated. The repeats return their old numbers, and request 3 is the third execution.
        Assert.Equal((1, 2, 3), (Add(bench, id: 1), Add(bench, id: 2), Add(bench, id: 3, received: [1])));
        Assert.Equal(3, executions());
    }

    /// <summary>A repeat may still be in the buffer of a broken connection.</summary>
    [Fact]
    public void Request_is_not_executed_again_after_its_response_was_acknowledged()
    {
        using var bench = Counting(out var executions);
        Add(bench, id: 1);
        Add(bench, id: 2, received: [1]);

        // Execute returns the raw frames without reading a response from them. Only the number of
        // executions matters here: requests 1 and 2, and no third.
        bench.Execute(new AddGoldRequest(1), id: 1);
        Assert.Equal(2, executions());
    }

    [Fact]
    public void Client_that_acknowledges_nothing_goes_on_and_only_its_oldest_responses_are_dropped()
    {
        using var bench = Counting(out var executions);
        for (var id = 1; id <= 3000; id++)
            Assert.Equal(id, Add(bench, id));
        bench.Reconnect();

        // The last 801 responses are still there, even after a new connection. Request 1500 has
        // lost its response, so it is executed again as number 3001.
        for (var id = 2200; id <= 3000; id++)
            Assert.Equal(id, Add(bench, id));
        Assert.Equal(3001, Add(bench, id: 1500));
        Assert.Equal(3001, executions());
    }

    [Fact]
    public void Change_by_a_fetch_is_saved()
    {
        var gold = 0;
        var methods = new MethodTable();
        methods.Command<GetFriendsNotificationsRequest>((context, _) =>
        {
            // The rule changes the player although its method is one that only fetches data, so
            // the server may not conclude from the method that there is nothing to save.
            gold = ++context.Player.Wallet.Soft;
            return new GetFriendsNotificationsResponse { Result = true };
        });
        using var bench = new RuleBench(methods);
        bench.Execute(new GetFriendsNotificationsRequest());
        var before = gold;
        bench.Reconnect();
        bench.Execute(new GetFriendsNotificationsRequest());

        // If the first change had been lost with the connection, the second execution would reach
        // the same amount as the first.
        Assert.Equal(before + 1, gold);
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

        // The 10,000 characters less leave room for the other parts of the player. In the next
        // request the text alone fills the whole limit. After that refusal the old text is still
        // there, and a shorter one is accepted.
        Assert.True(Set(Limits.Player - 10_000));
        Assert.False(Set(Limits.Player));
        Assert.Equal(Limits.Player - 10_000, bench.Player.Journal.Objective.Length);
        Assert.True(Set(10));

        bool Set(int length) => bench.Do<SetCurrentObjectiveResponse>(new SetCurrentObjectiveRequest(new string('x', length))).Success;
    }

    /// <summary>Its rule returns how often it was executed.</summary>
    private static RuleBench Counting(out Func<int> executions)
    {
        // Shared by the rule and the returned function, so a call of executions gives the count at
        // that moment.
        var count = 0;
        executions = () => count;
        var methods = new MethodTable();
        methods.Command<AddGoldRequest>((_, _) => new AddGoldResponse(true, ++count));
        return new RuleBench(methods);
    }

    private static int Add(RuleBench bench, long id, params long[] received) =>
        bench.Do<AddGoldResponse>(new AddGoldRequest(1), id, received).Param;
}
