/*
 * Checks that a window state is saved only when it changes within one start; the first note is
 * just the starting point. Start plays the frames of one start, and a new instance then reads the
 * file.
 */
using MorvaneWorld.Desktop.Window;

namespace MorvaneWorld.Tests.Desktop;

public class FullScreenMemoryTests
{
    [Fact]
    public void Only_a_change_is_remembered()
    {
        using var folder = new TestFolder();
        var file = folder.File("full-screen");
        Start(false, true);
        Assert.True(new FullScreenMemory(file).IsFull);

        // A start with another size.
        Start(false, false);
        Assert.True(new FullScreenMemory(file).IsFull);

        Start(true, false);
        Assert.False(new FullScreenMemory(file).IsFull);

        void Start(params bool[] frames)
        {
            var memory = new FullScreenMemory(file);
            Array.ForEach(frames, memory.Note);
        }
    }
}
