/*
 * Checks that RecordFiles writes a record to a file and reads it back, and that a file it cannot
 * use gives null while its content stays in the folder.
 */
namespace MorvaneWorld.Tests.Game.Core;

public sealed class RecordFilesTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly RecordFiles files = new();

    private sealed record Purchase(string Id, int[] Items);

    [Fact]
    public void Record_is_restored_unchanged()
    {
        files.Serialize(new Purchase("a", [1, 2]), folder.File("backup"));
        var read = files.Deserialize<Purchase>(folder.File("backup"))!;
        // Records compare array members by reference, so the whole purchase would not be equal to
        // the one read.
        Assert.Equal("a", read.Id);
        Assert.Equal([1, 2], read.Items);
    }

    /// <summary>
    /// The contents are an empty file, JSON that breaks off, and closed JSON of version 2 instead
    /// of 1.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"Version\":1,\"Record\":{\"Id\":")]
    [InlineData("{\"Version\":2,\"Record\":{\"Id\":\"a\"}}")]
    public void Damaged_record_is_ignored_and_renamed(string content)
    {
        using var silence = MorvaneWorld.Engine.Log.Listen(_ => { });
        File.WriteAllText(folder.File("backup"), content);

        Assert.Null(files.Deserialize<Purchase>(folder.File("backup")));
        Assert.Contains(Directory.GetFiles(folder.Path), path => File.ReadAllText(path) == content);
    }

    [Fact]
    public void Missing_file_returns_no_record() => Assert.Null(files.Deserialize<Purchase>(folder.File("nothing")));

    public void Dispose() => folder.Dispose();
}
