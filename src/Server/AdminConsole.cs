using System.Globalization;
using MorvaneWorld.Server.Players;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Server;

/// <summary>Commands for the server's operator, entered in its terminal.</summary>
internal static class AdminConsole
{
    public const string Help = """
        close MINUTES   closes the game for maintenance
        open            opens it again
        skip HOURS      moves the clock of the game forward, also for later starts; 0 sets it back to the real time
        weather 1 … 7   thunderstorm, drizzle, rain, snow, fog, clear, clouds
        """;

    /// <summary>Executes a command and returns the text to print.</summary>
    public static string Do(GameServer server, string line)
    {
        switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            case ["close", var word] when Read(word) is { } minutes:
                var end = DateTimeOffset.Now.AddMinutes(minutes + 1);
                // Everybody is told the minute, so it opens when that begins.
                end = end.AddTicks(-(end.Ticks % TimeSpan.TicksPerMinute));
                server.Maintenance = new Maintenance(MaintenanceMessage.TechnicalProblem, end);
                return $"Closed until {Write(end)}, or until you open it.";
            case ["open"]:
                server.Maintenance = null;
                return "Open.";
            case ["skip", "0"]:
                return MoveClock(server, TimeSpan.Zero);
            case ["skip", var word] when Read(word) is { } hours:
                return MoveClock(server, server.ClockOffset + TimeSpan.FromHours(hours));
            case ["weather", var word] when Enum.TryParse(word, out WeatherCode code) && code != WeatherCode.None && Enum.IsDefined(code):
                server.Weather = code;
                return $"{code}.";
            default:
                return Help;
        }
    }

    private static string MoveClock(GameServer server, TimeSpan offset)
    {
        try
        {
            server.ClockOffset = offset;
        }
        catch (StorageException refused)
        {
            return refused.Message;
        }
        catch (ObjectDisposedException)
        {
            return "The server is stopping.";
        }

        return $"It is {Write(server.RequestProcessor.Clock.Now)} in the world.";
    }

    /// <summary>The order of day and month depends on the country, but not after the year.</summary>
    private static string Write(DateTimeOffset time) => time.ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>Parses a number from 1 to 8766, the hours of a year.</summary>
    private static int? Read(string word) =>
        int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number is > 0 and <= 8766 ? number : null;
}
