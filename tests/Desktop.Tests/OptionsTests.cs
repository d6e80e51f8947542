/*
 * Checks how the command line becomes options, and that mistakes are refused with a
 * FormatException instead of being ignored. Options are compared by value, so anything not listed
 * must have kept its default.
 */
using MorvaneWorld.Desktop;

namespace MorvaneWorld.Tests.Desktop;

public class OptionsTests
{
    [Fact]
    public void Options_are_parsed()
    {
        // The minus in -4 must be read as a value and not as an option. Yes is expected although
        // the line does not ask for it.
        var options = CommandLine.Parse("gallery meadow --shot a.png --at-frame 3 --size 600x1300 --seed -4 --data x --mute --dev --language de".Split(' '));
        Assert.Equal(new()
        {
            Gallery = true,
            Entry = "meadow",
            Shot = "a.png",
            AtFrame = 3,
            Yes = true,
            Size = (600, 1300),
            Seed = -4,
            Data = "x",
            Mute = true,
            Dev = true,
            Language = "de",
        }, options);
    }

    [Fact]
    public void Link_is_recognized_among_options() =>
        Assert.Equal(new() { Link = "qvrn://x?panel=10", Mute = true }, CommandLine.Parse(["--mute", "qvrn://x?panel=10"]));

    /// <summary>
    /// Among these are a link of another scheme, a missing value, a size without height or with
    /// width 0, and an entry without the gallery.
    /// </summary>
    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("--shoot a.png")]
    [InlineData("--shot")]
    [InlineData("--size 600")]
    [InlineData("--size 0x100")]
    [InlineData("--at-frame soon")]
    [InlineData("--at lunch")]
    [InlineData("meadow")]
    [InlineData("--test localhost:4253")]
    public void Invalid_options_are_refused(string line) => Assert.Throws<FormatException>(() => CommandLine.Parse(line.Split(' ')));
}
