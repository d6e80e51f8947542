/*
 * Turns the arguments of the standalone server into ServerOptions. Read starts from defaults and
 * goes through the arguments from left to right, replacing the options with a changed copy for
 * each one, so a repeated option takes its last value. Its local functions Value and At fetch the
 * value that follows an option and derive the three ports from one. Print is the log that the
 * options carry.
 */
using System.Globalization;
using System.Net;

namespace MorvaneWorld.Server;

/// <summary>The command line of the standalone server.</summary>
internal static class CommandLine
{
    /// <summary>
    /// The default port is written out in this text, but Read takes it from
    /// ServerOptions.DefaultGamePort, so the two must be changed together.
    /// </summary>
    public const string Help = """
        Morvane World server: lets several players share one world.

          dotnet run --project src/Server -- [options]

          --players FOLDER     folder of the player database (default: one in your user folder, shown at the start)
          --port PORT          TCP port of the game (default: 4253). The next port serves HTTP, the one after
                               it the clock, over UDP
          --interface ADDRESS  network interface to listen on: 127.0.0.1 for this machine only (default), 0.0.0.0
                               for all, :: for all with IPv6 too
          --map FILE           use real streets, from an OpenStreetMap extract (.osm, .osm.gz, .osm.pbf). Later
                               starts do the same, until "--map none"
          --seed NUMBER        seed of the generated world, also for later starts
          --developer          allow developer requests, which create monsters and gold
          --skip-prologue      new players start after the prologue
          --help               show this text

        Players join with: dotnet run --project src/Desktop -- --join HOST:PORT
        """;

    /// <summary>Does not depend on the folder in which the server is started, because another database is another world.</summary>
    private static string DefaultFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
        "MorvaneWorld",
        "server");

    /// <summary>Throws a <see cref="FormatException"/> with a message for the user.</summary>
    public static ServerOptions Read(string[] arguments)
    {
        var options = new ServerOptions
        {
            PlayersFolder = DefaultFolder,
            SkipsPrologue = false,
            SimulatesInvitations = false,
            Log = Print,
        };
        // A separate step, because At copies the options and they must exist first. It sets the
        // ports that apply without "--port".
        options = At(ServerOptions.DefaultGamePort);
        for (var i = 0; i < arguments.Length; i++)
        {
            // Kept in a variable because Value moves i on, and the error messages must still name
            // the option.
            var name = arguments[i];
            // Value moves i to the option's value, so the loop continues behind it. The folder is
            // made absolute here, while the map is passed on as entered, including "none". The
            // highest port is 65533, because the two after it must not exceed 65535.
            options = name switch
            {
                "--players" => options with { PlayersFolder = Path.GetFullPath(Value()) },
                "--port" => At(int.TryParse(Value(), CultureInfo.InvariantCulture, out var port) && port is > 0 and < IPEndPoint.MaxPort - 1
                    ? port
                    : throw new FormatException($"{name} needs a number from 1 to {IPEndPoint.MaxPort - 2}.")),
                "--interface" => options with
                {
                    Interface =
                        IPAddress.TryParse(Value(), out var address) ? address : throw new FormatException($"{name} needs an IP address."),
                },
                "--map" => options with { MapFile = Value() },
                "--seed" => options with
                {
                    Seed = long.TryParse(Value(), CultureInfo.InvariantCulture, out var seed)
                        ? seed
                        : throw new FormatException($"{name} needs a number."),
                },
                "--skip-prologue" => options with { SkipsPrologue = true },
                "--developer" => options with { Developer = true },
                _ => throw new FormatException($"There is no option {name}. See --help."),
            };

            // An option at the end of the line and an empty value both end in the same error.
            string Value() =>
                ++i < arguments.Length && arguments[i].Length > 0 ? arguments[i] : throw new FormatException($"{name} needs a value.");
        }

        return options;

        // Keeps what earlier arguments have set and changes only the ports: 4253 gives 4254 for
        // HTTP and 4255 for the clock.
        ServerOptions At(int port) => options with { GamePort = port, HttpPort = port + 1, TimePort = port + 2 };
    }

    /// <summary>The server goes on if its terminal was closed, or the log is a file on a full disk.</summary>
    private static void Print(string line)
    {
        // Only the line is lost if writing fails; the code that logged it continues. Exceptions
        // other than IOException still reach the caller.
        try
        {
            Console.WriteLine($"{DateTime.Now:HH:mm:ss}  {line}");
        }
        catch (IOException)
        {
        }
    }
}
