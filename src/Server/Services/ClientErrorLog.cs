namespace MorvaneWorld.Server.Services;

/// <summary>Logs errors that clients cause, but only so many an hour, because a client could fill the disk with them.</summary>
internal sealed class ClientErrorLog(Action<string> log)
{
    public const int MaxLines = 60;

    private const int Hour = 3_600_000;

    private readonly Lock gate = new();
    private long hourStart = Environment.TickCount64;
    private int lines;

    public void Write(string line)
    {
        int number;
        lock (gate)
        {
            if (Environment.TickCount64 - hourStart > Hour)
            {
                hourStart = Environment.TickCount64;
                lines = 0;
            }

            number = ++lines;
        }

        if (number <= MaxLines)
            log(line);
        if (number == MaxLines)
            log("Further errors of this hour are not logged.");
    }
}
