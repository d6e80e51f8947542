/*
 * Checks that the device's id survives locked, damaged and missing files, and that the player is
 * told only when it matters. Open stands for a start of the game: it reads the folder anew and
 * reports to the shared events, from which Take fetches what was told.
 */
using MorvaneWorld.Account;

namespace MorvaneWorld.Tests.Game.Account;

public sealed class DeviceIdTests : IDisposable
{
    private const string Known = "0123456789abcdef0123456789abcdef";

    private readonly TestFolder folder = new();
    private readonly StorageEvents events = new();
    private readonly IDisposable listening = Log.Listen(_ => { });

    private string Place => folder.File("device-id");

    public void Dispose()
    {
        listening.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void File_in_use_by_another_program_ends_the_start_and_stays()
    {
        var id = Open().Value;
        // A locked file is not a damaged one. The start must fail and name the path instead of
        // creating a new id, which would replace the player's.
        using (new FileStream(Place, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Contains(Place, Assert.Throws<IOException>(Open).Message);

        Assert.Equal(id, Open().Value);
        Assert.Equal([Place, Place + ".backup"], Directory.GetFiles(folder.Path).Order());
        Assert.Null(events.Take());
    }

    /// <summary>
    /// Both copies are missing, damaged or hold another valid id. Save overwrites them in each
    /// case, and only damage is reported.
    /// </summary>
    [Theory]
    [InlineData(null, null)]
    [InlineData("damaged", StorageEventKind.Restored)]
    [InlineData("fedcba9876543210fedcba9876543210", null)]
    public void Own_world_replaces_the_file(string? file, StorageEventKind? told)
    {
        Open();
        foreach (var path in (string[])[Place, Place + ".backup"])
        {
            File.Delete(path);
            if (file is not null)
                File.WriteAllText(path, file);
        }

        new DeviceId(new DataFolder(folder.Path)).Save(events, Known);
        Assert.Equal(Known, Open().Value);
        Assert.Equal(told, events.Take()?.Kind);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Missing_file_is_told_to_who_has_played_here(bool hasPlayed)
    {
        // Its mere existence, even empty, marks a folder that has been played in, so a missing id
        // counts as lost there.
        if (hasPlayed)
            File.WriteAllText(folder.File("preferences.json"), "");
        Open();

        Assert.Equal(hasPlayed ? StorageEventKind.Lost : null, events.Take()?.Kind);
    }

    private DeviceId Open() => new(new(folder.Path), events);
}
