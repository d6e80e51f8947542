/*
 * Checks what Log.Error writes to the standard error stream. The tests put their own writer in
 * place of Console.Error, which the whole process shares, and restore it in a finally block so
 * that a failure does not affect other tests.
 */
namespace MorvaneWorld.Tests.Engine;

public class LogTests
{
    /// <summary>As for a game that was started by its icon: an exception would end it.</summary>
    [Fact]
    public void Messages_can_be_written_without_a_terminal()
    {
        var terminal = Console.Error;
        Console.SetError(new ClosedTerminal());
        try
        {
            // There is no assertion: the test passes if the IOException of the writer does not get
            // out of the log.
            Log.Error("Nobody reads this.");
        }
        finally
        {
            Console.SetError(terminal);
        }
    }

    /// <summary>
    /// Control and direction characters become U+FFFD. Each kind of line break starts a new line
    /// with "| ", except before the "   at " of a stack trace. The invisible joiner within an emoji
    /// has to stay.
    /// </summary>
    [Theory]
    [InlineData("copy \u001B]52;c;bG9zdA==\a", "copy \uFFFD]52;c;bG9zdA==\uFFFD")]
    [InlineData("clear \u009B2J", "clear \uFFFD2J")]
    [InlineData("hide \u202Etxt.exe\u2069", "hide \uFFFDtxt.exe\uFFFD")]
    [InlineData("two\nError: lines", "two\n| Error: lines")]
    [InlineData("overwrite\rError: this", "overwrite\n| Error: this")]
    [InlineData("separate\u2028Error: this", "separate\n| Error: this")]
    [InlineData("a key\n ssh-ed25519 AAAA", "a key\n|  ssh-ed25519 AAAA")]
    [InlineData("stack\r\n   at a tower", "stack\n   at a tower")]
    [InlineData("a\tZürich 家 👩‍🌾", "a\tZürich 家 👩‍🌾")]
    public void Texts_can_neither_control_the_terminal_nor_look_like_other_entries(string message, string printed)
    {
        var terminal = Console.Error;
        using var shown = new StringWriter();
        Console.SetError(shown);
        try
        {
            Log.Error(message);
        }
        finally
        {
            Console.SetError(terminal);
        }

        Assert.Contains($"Error: {printed}\n".ReplaceLineEndings(), shown.ToString());
    }

    /// <summary>
    /// Fails like a stream that nobody holds open, for whole lines written as strings.
    /// </summary>
    private sealed class ClosedTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException();
    }
}
