using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class RequestStorageTests
{
    private readonly List<string> heard = [];
    private readonly RequestStorage<RequestData> storage;

    public RequestStorageTests() => storage = new(data => heard.Add($"{data.Requester} wins"), data => heard.Add($"free after {data.Requester}"));

    private void Add(string requester, int priority = 0) => storage.Add(priority, new RequestData(requester));

    [Fact]
    public void Only_a_higher_request_wins_and_the_last_one_frees()
    {
        Add("a", -1);
        Add("b", 2);
        Add("c", 2);
        Add("d", 3);
        Add("a", 5);
        Assert.Equal(["a wins", "b wins", "d wins", "a wins"], heard);
        Assert.Equal((4, "a"), (storage.Count, storage.Highest!.Requester));
    }

    /// <summary>The hit effect relies on the first of these.</summary>
    [Fact]
    public void The_end_of_the_winner_tells_nobody_that_of_the_next_one_repeats_the_winner()
    {
        Add("low");
        Add("middle", 1);
        Add("high", 2);
        heard.Clear();
        storage.Remove("middle");
        storage.Remove("nobody");
        Assert.Equal(["high wins"], heard);
        storage.Remove("high");
        storage.Remove("low");
        Assert.Equal(["high wins", "free after low"], heard);
        Add("low");
        storage.Clear();
        Assert.Equal(["high wins", "free after low", "low wins"], heard);
    }
}
