/*
 * Checks that a link handed over for a folder reaches the open door of that folder only, and none
 * once it is disposed.
 */
using System.Collections.Concurrent;
using MorvaneWorld.Desktop;

namespace MorvaneWorld.Tests.Desktop;

public class LinkDoorTests
{
    [Fact]
    public void Links_reach_the_game_of_the_same_folder_and_no_other()
    {
        var folder = Path.Combine(Path.GetTempPath(), $"morvane-{Guid.NewGuid():N}");
        var received = new ConcurrentQueue<string>();
        using (new LinkDoor(folder, received.Enqueue))
        {
            // Tries until the door answers and stops at the first success, so this link arrives
            // once. The added slash must still mean the same folder.
            SpinWait.SpinUntil(() => LinkDoor.TryHandOver(folder + "/", "qvrn://x?panel=10"), TimeSpan.FromSeconds(20));
            Assert.True(LinkDoor.TryHandOver(folder, "qvrn://x?id=ü"));
            Assert.False(LinkDoor.TryHandOver(folder + "2", "qvrn://x?panel=11"));
            Assert.False(LinkDoor.TryHandOver(folder, new string('x', 5000)));
        }

        Assert.Equal(["qvrn://x?panel=10", "qvrn://x?id=ü"], received);
        Assert.False(LinkDoor.TryHandOver(folder, "qvrn://x?panel=12"));
    }
}
