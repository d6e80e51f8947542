/*
 * Turns the program's arguments into one immutable record of options. Parse starts from the
 * defaults and goes through the words from left to right, replacing the record with a changed copy
 * for each option; the local functions in it fetch the values, and ParseCoordinates and ParseSize
 * read the compound ones. Any word or value it can't use ends in a FormatException whose message
 * is meant for the user. Nothing is opened or started here, so acting on the options is left to
 * the caller.
 */
using System.Globalization;
using MorvaneWorld.Geo;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Desktop;

/// <summary>Parses the command line.</summary>
internal sealed record CommandLine
{
    /// <summary>
    /// Nothing ties this text to the switch in Parse, so a new or changed option has to be edited
    /// in both places, as do defaults such as frame 60. The indentation of the closing quotes is
    /// removed from each line.
    /// </summary>
    public const string Help = """
        Morvane World

          MorvaneWorld.Desktop                    play
          MorvaneWorld.Desktop gallery            list the gallery
          MorvaneWorld.Desktop gallery NAME       open one entry of it
          MorvaneWorld.Desktop qvrn://x?panel=10  open a link, in the running game if there is one

          --shot FILE.png    save a screenshot and exit
          --at-frame N       take the screenshot in this frame (default: 60)
          --at playing       take the screenshot when the map is visible
          --yes              accept the terms, and skip the news and the safety reminder, through which the settings
                             can be reached during the prologue
          --skip-prologue    new players start after the prologue (with --join, the server decides)
          --data DIR         folder of the player's data
          --join HOST:PORT   connect to another player's server
          --test HOST:PORT   with --join: a server with a copy of the same world, used if the other one is older
                             than this game
          --size WxH         window size
          --language CODE    language of the gallery's entry: en, de
          --mute             no sound
          --place LAT,LNG    start position (default: the last one; at first, a place where it is evening)
          --map FILE         use real streets, from an OpenStreetMap extract (.osm, .osm.gz, .osm.pbf). Later starts
                             do the same, until "--map none". With --join, those of the server count
          --track FILE       replay a recorded walk (RecordTrack and SaveTrack in the console record one)
          --seed N           seed of the random numbers, for repeatable runs, and of the invented town, which later
                             starts keep
          --deliver KB       download the asset packs first, at this many kilobytes per second
          --metered          simulate a metered network: ask before downloading them
          --ar               simulate a device with augmented reality: A, D turn and W, S tilt it
          --dev              developer console, debug panels and a detailed log
          --help             show this text
        """;

    /// <summary>
    /// Only records the wish. Parsing goes on after it, so a wrong word later on the line still
    /// throws instead of leading to the help text.
    /// </summary>
    public bool WantsHelp { get; init; }
    public bool Gallery { get; init; }
    public string? Entry { get; init; }
    public string? Link { get; init; }
    public string? Shot { get; init; }
    /// <summary>
    /// At least 1 after parsing: "--at-frame 0" gives 1.
    /// </summary>
    public int AtFrame { get; init; } = 60;
    public bool AtPlaying { get; init; }
    public bool Yes { get; init; }
    public bool SkipPrologue { get; init; }
    /// <summary>
    /// Null means that the option was not given. The same holds for the other nullable properties,
    /// so a caller can tell a missing seed from a seed of 0.
    /// </summary>
    public string? Data { get; init; }
    public ServerPlace? Join { get; init; }

    /// <summary>Used if this game is newer than the joined server.</summary>
    public ServerPlace? Testing { get; init; }

    public (int Width, int Height)? Size { get; init; }
    public string? Language { get; init; }
    public bool Mute { get; init; }
    public int? Seed { get; init; }
    public string? Map { get; init; }
    public S2LatLng? Place { get; init; }

    public string? Track { get; init; }
    public bool Dev { get; init; }

    /// <summary>In kilobytes per second.</summary>
    public int? Deliver { get; init; }

    public bool Metered { get; init; }

    /// <summary>Simulates a device with augmented reality.</summary>
    public bool Ar { get; init; }

    /// <summary>Throws a <see cref="FormatException"/> with a message for the user.</summary>
    public static CommandLine Parse(IReadOnlyList<string> arguments)
    {
        // Later options win if one is repeated, because each copy overwrites the earlier value.
        // The check of --test comes after the loop, so it may stand before or after --join.
        var options = new CommandLine();
        for (int i = 0; i < arguments.Count; i++)
        {
            // Kept in a variable because Next moves the index on; the error messages must still
            // name the option and not its value.
            string word = arguments[i];
            // Advances the loop's own index, so the loop does not read the value again as an
            // option. Call it exactly once per value. It throws if the line ends here or the value
            // is empty, as a script with an unset variable may pass it.
            string Next() =>
                ++i < arguments.Count && arguments[i].Length > 0 ? arguments[i] : throw new FormatException($"{word} needs a value.");
            // Accepts whole numbers with an optional sign, so a seed of -5 works. Decimals,
            // spaces, thousands separators and numbers beyond the range of int are refused with
            // the same message.
            int Number() => int.TryParse(Next(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)
                ? number
                : throw new FormatException($"{word} needs a number.");
            // The arms are tried from top to bottom, and those for free words must stay below the
            // named options. The first "gallery" switches the mode and a second one falls through
            // to become the entry's name. A link counts only outside the gallery and only once; a
            // second one ends as an unknown option. --shot also sets Yes, so that no question
            // holds up the picture. --deliver refuses 0 and less and is capped: 5000000 becomes
            // 1000000.
            options = word switch
            {
                "--help" or "-h" => options with { WantsHelp = true },
                "gallery" when !options.Gallery => options with { Gallery = true },
                "--shot" => options with { Shot = Next(), Yes = true },
                "--at-frame" => options with { AtFrame = Math.Max(1, Number()) },
                "--at" => Next() == "playing" ? options with { AtPlaying = true } : throw new FormatException("--at accepts only \"playing\"."),
                "--yes" => options with { Yes = true },
                "--skip-prologue" => options with { SkipPrologue = true },
                "--data" => options with { Data = Next() },
                "--join" => options with { Join = ServerPlace.Parse(Next()) },
                "--test" => options with { Testing = ServerPlace.Parse(Next()) },
                "--size" => options with { Size = ParseSize(Next()) },
                "--language" => options with { Language = Next() },
                "--mute" => options with { Mute = true },
                "--map" => options with { Map = Next() },
                "--place" => options with { Place = ParseCoordinates(Next()) },
                "--track" => options with { Track = Next() },
                "--seed" => options with { Seed = Number() },
                "--deliver" => Number() is > 0 and var speed
                    ? options with { Deliver = Math.Min(speed, 1_000_000) }
                    : throw new FormatException($"{word} needs a number above 0."),
                "--metered" => options with { Metered = true },
                "--ar" => options with { Ar = true },
                "--dev" => options with { Dev = true },
                _ when options is { Gallery: false, Link: null } && new DeeplinkData(word).Type != DeeplinkType.Invalid =>
                    options with { Link = word },
                _ when options is { Gallery: true, Entry: null } && !word.StartsWith('-') => options with { Entry = word },
                _ => throw new FormatException($"\"{word}\" is not a known option. See --help."),
            };
        }

        // A link may lead to a joined world.
        return options is { Testing: not null, Join: null, Link: null } ? throw new FormatException("--test needs --join.") : options;
    }

    /// <summary>
    /// Needs exactly one comma, and a point as the decimal sign whatever the system's language is.
    /// So "48,2,16,3" has four parts and fails. Numbers that can be read but lie off the globe,
    /// such as a latitude of 91, are refused by IsValid.
    /// </summary>
    private static S2LatLng ParseCoordinates(string text) =>
        text.Split(',') is [var lat, var lng]
        && double.TryParse(lat, NumberStyles.Float, CultureInfo.InvariantCulture, out double latitude)
        && double.TryParse(lng, NumberStyles.Float, CultureInfo.InvariantCulture, out double longitude)
        && S2LatLng.FromDegrees(latitude, longitude) is { IsValid: true } place
            ? place
            : throw new FormatException($"\"{text}\" is not a position, such as 48.2082,16.3738.");

    /// <summary>
    /// The limits keep zero and huge sizes away from the window: 1 and 16384 pass, 0 and 16385 do
    /// not.
    /// </summary>
    private static (int, int) ParseSize(string text)
    {
        // Splits at a small x only, so "600X1300" stays one part and is refused.
        var parts = text.Split('x');
        // The count is tested first, because parts[1] would throw another exception if there were
        // no x. NumberStyles.None allows digits only, which rules out signs and spaces.
        return parts.Length == 2
            && int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out int width)
            && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out int height)
            && width is >= 1 and <= 16384 && height is >= 1 and <= 16384
            ? (width, height)
            : throw new FormatException($"\"{text}\" is not a size, such as 600x1300.");
    }
}
