/*
 * Checks which requests RequestStorage reports as winning and when it reports being free. Both
 * callbacks write to heard, so the tests compare the reports in order.
 */
namespace MorvaneWorld.Tests.Game.Ui;

public sealed class RequestStorageTests
{
    private readonly List<string> heard = [];
    private readonly RequestStorage<RequestData> storage;

    public RequestStorageTests() => storage = new(data => heard.Add($"{data.Requester} wins"), data => heard.Add($"free after {data.Requester}"));

    private void Add(string requester, int priority = 0) => storage.Add(priority, new RequestData(requester));

    [Fact]
    public void Request_with_the_highest_priority_applies()
    {
        Add("a", -1);
        Add("b", 2);
        // An equal priority does not displace the earlier request, so c is stored without a
        // report.
        Add("c", 2);
        Add("d", 3);
        // A second request from a replaces its first one, which is why the count is 4 and not 5.
        Add("a", 5);
        Assert.Equal(["a wins", "b wins", "d wins", "a wins"], heard);
        Assert.Equal((4, "a"), (storage.Count, storage.Highest!.Requester));
    }

    /// <summary>The hit effect relies on the missing report.</summary>
    [Fact]
    public void Removing_the_highest_request_reports_nothing_but_removing_another_repeats_the_highest()
    {
        Add("low");
        Add("middle", 1);
        Add("high", 2);
        heard.Clear();
        storage.Remove("middle");
        storage.Remove("nobody");
        Assert.Equal(["high wins"], heard);
        // Low is now the highest, yet nothing is reported until the storage is empty.
        storage.Remove("high");
        storage.Remove("low");
        Assert.Equal(["high wins", "free after low"], heard);
        Add("low");
        // Clear is silent too, unlike removing the last request.
        storage.Clear();
        Assert.Equal(["high wins", "free after low", "low wins"], heard);
    }
}
