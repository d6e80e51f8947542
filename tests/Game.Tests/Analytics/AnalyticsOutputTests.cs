/*
 * Checks what the analytics systems leave on disk as JSON lines. Events go through an
 * AnalyticsFile, directly or by way of a system, and the tests flush before they read the file
 * back, mostly by the name property of each line. Each test instance has its own temporary folder,
 * so the files of one test don't reach another.
 */
using System.Text.Json;
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Tests.Game.Analytics;

public sealed class AnalyticsOutputTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();

    /// <summary>
    /// The analytics folder doesn't exist at first. Tests that write through AnalyticsFile rely on
    /// it to create the folder.
    /// </summary>
    private string FilePath => Path.Combine(folder.Path, "analytics", "events.jsonl");

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Full_file_replaces_the_older_one_and_both_can_be_deleted()
    {
        var file = new AnalyticsFile(FilePath, game.Host.Clock, maxBytes: 500);
        for (var i = 0; i < 100; i++)
            file.Add($"event_{i}");
        file.Flush();

        var files = new DirectoryInfo(Path.GetDirectoryName(FilePath)!);
        // Comparing with two values also proves that there are exactly two files. The bound of 600
        // leaves room for a file to pass its limit of 500 slightly. A hundred events don't fit
        // into both, so the earliest are gone.
        Assert.Equal([true, true], files.GetFiles().Select(written => written.Length < 600));
        Assert.Equal("event_99", Names()[^1]);
        file.Delete();
        Assert.Empty(files.GetFiles());
    }

    [Fact]
    public void Truncated_line_does_not_affect_the_next_one()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(FilePath)!);
        // The text has no line break at its end. The next event must therefore start a line of its
        // own, at index 1, or it would be unreadable too.
        File.WriteAllText(FilePath, "{\"time\":");
        var file = new AnalyticsFile(FilePath, game.Host.Clock);
        file.Add("next");
        file.Flush();

        Assert.Equal("next", NameIn(File.ReadAllLines(FilePath)[1]));
    }

    [Fact]
    public void Lines_that_cannot_be_written_are_dropped()
    {
        // A file with the folder's name makes the first flush fail. It must not throw, and "lost"
        // must not be retried once the path is free.
        File.WriteAllText(Path.GetDirectoryName(FilePath)!, "a file where the folder should be");
        var file = new AnalyticsFile(FilePath, game.Host.Clock);
        file.Add("lost");
        file.Flush();
        File.Delete(Path.GetDirectoryName(FilePath)!);
        file.Add("kept");
        file.Flush();

        Assert.Equal(["kept"], Names());
    }

    [Fact]
    public void Event_chain_is_written_at_its_end_with_one_unique_event()
    {
        var system = new EventAnalyticsSystem(new AnalyticsFile(FilePath, game.Host.Clock));
        var chain = Guid.NewGuid();
        system.HandleEvent(new UniversalChainedEvent(chain, ChainElementProperty.Default, "e1"));
        system.HandleEvent(new UniversalChainedEvent(chain, ChainElementProperty.Unique, "u1"));
        system.HandleEvent(new UniversalChainedEvent(chain, ChainElementProperty.Unique, "u2"));
        system.HandleEvent(new UniversalChainedEvent(Guid.NewGuid(), ChainElementProperty.Default, "never ended"));
        system.HandleEvent(new UniversalEvent("plain"));
        system.HandleEvent(new UniversalChainedEvent(chain, ChainElementProperty.EndSignal));
        system.HandleEvent(new UniversalChainedEvent(chain, ChainElementProperty.EndSignal));
        system.Flush();

        // "plain" comes first because chained events wait for their end signal. Of the unique
        // events only the first, u1, is kept. The chain without an end is not written by the
        // flush, and the second end signal adds nothing.
        Assert.Equal(["plain", "e1", "u1"], Names());
    }

    [Fact]
    public void A_purchase_is_written_without_its_receipt()
    {
        var system = new AttributionAnalyticsSystem(new AnalyticsFile(FilePath, game.Host.Clock));
        system.HandleEvent(new BusinessEvent
        {
            ProductId = "product",
            Amount = 4.99f,
            Currency = "EUR",
            ItemType = "pack",
            ItemId = "7",
            CartType = "shop",
            TransactionId = "secret 1",
            ReceiptPayload = "secret 2",
            Signature = "secret 3",
        });
        system.Flush();

        // The price is text with a decimal point. All three confidential fields contain "secret",
        // so one search covers them.
        Assert.Contains("\"price\":\"4.99\"", File.ReadAllText(FilePath));
        Assert.DoesNotContain("secret", File.ReadAllText(FilePath));
    }

    private List<string?> Names() => [.. File.ReadLines(FilePath).Select(NameIn)];

    private static string? NameIn(string line) => JsonSerializer.Deserialize<JsonElement>(line).GetProperty("name").GetString();
}
