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
            Log.Error("Nobody reads this.");
        }
        finally
        {
            Console.SetError(terminal);
        }
    }

    private sealed class ClosedTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException();
    }
}
