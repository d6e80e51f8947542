using System.Diagnostics;
using System.Globalization;
using MorvaneWorld.Desktop;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Desktop.Window;
using Key = MorvaneWorld.Engine.Key;

namespace MorvaneWorld.Bench;

/// <summary>
/// Saves pictures of the whole game in a real window, with scripted input and a simulated clock: a picture shows each frame that a player with a
/// fast machine sees, however slowly this one draws.
/// </summary>
/// <remarks>
/// The script has one command per line, and each begins when the one before has ended. Positions are fractions of the window, from its upper left corner.
/// A window that loses the focus pauses fights and talks, so films at the same time need a display each.
/// <code>
/// until TEXT        wait until the log contains the text, such as "Playable"
/// wait FRAMES       60 are a second
/// film EVERY        from now on save every Nth frame; 0 ends it
/// hold KEY          keep a key down, such as W, Space or LeftShift
/// release KEY
/// key KEY
/// type TEXT
/// drag X,Y X,Y      press, move and release within three frames, like a swipe in a fight
/// click X,Y
/// turn NOTCHES      the mouse wheel
/// </code>
/// This films a fight, with the options "--data FOLDER --yes --skip-prologue --dev":
/// <code>
/// until Playable
/// key BackQuote
/// type Fight(ditch_hound)
/// key Return
/// key Tab
/// until pre_fight
/// wait 60
/// key Return
/// film 6
/// wait 600
/// </code>
/// </remarks>
internal sealed class Film(Host host, string folder)
{
    private const double Step = 1.0 / 60;

    private readonly List<string> logged = [];
    private int every;
    private int frame;

    /// <param name="options">The command line of the game, such as "--skip-prologue --dev", or "gallery NAME".</param>
    public static void Run(string script, string folder, string[] options)
    {
        var chosen = CommandLine.Parse(options);
        Directory.CreateDirectory(folder);
        Log.ShowsInfo = true;
        NativeHeap.KeepFreedMemory();
        var time = new ManualTime();
        using var host = new Host(time) { Chance = new Chance(chosen.Seed ?? 1) };
        var window = new GameWindow("Film", chosen.Size ?? (960, 540));
        using var shown = new WindowedHost(host, window);
        using IStart start = chosen.Gallery ? new GalleryStart(host, chosen) : new GameStart(host, chosen, shown.Raise);
        var film = new Film(host, folder);
        Log.Written += film.OnLogged;
        start.Prepare();
        host.Start();
        using var commands = film.Play(File.ReadAllLines(script)).GetEnumerator();
        shown.AfterDrawing = () =>
        {
            film.Save();
            return !commands.MoveNext();
        };
        var last = Stopwatch.GetTimestamp();
        shown.Run(_ =>
        {
            // The server and the threads that load assets need real time.
            GameWindow.Wait(TimeSpan.FromSeconds(Step) - Stopwatch.GetElapsedTime(last));
            last = Stopwatch.GetTimestamp();
            time.Advance(Step);
        });
        Log.Written -= film.OnLogged;
    }

    private IEnumerable<int> Play(string[] script)
    {
        foreach (var line in script.Where(line => line.Length > 0))
        {
            var (command, value) = line.Split(' ', 2) is [var first, var rest] ? (first, rest) : (line, "");
            switch (command)
            {
                case "until":
                    while (!HasLogged(value))
                        yield return frame;
                    break;
                case "wait":
                    for (var left = int.Parse(value); left > 0; left--)
                        yield return frame;
                    break;
                case "film":
                    every = int.Parse(value);
                    break;
                case "hold":
                    host.Input.PressKey(Enum.Parse<Key>(value));
                    break;
                case "release":
                    host.Input.ReleaseKey(Enum.Parse<Key>(value));
                    break;
                case "key":
                    host.Input.PressKey(Enum.Parse<Key>(value));
                    yield return frame;
                    yield return frame;
                    host.Input.ReleaseKey(Enum.Parse<Key>(value));
                    break;
                case "type":
                    host.Input.Type(value);
                    break;
                case "turn":
                    host.Input.TurnWheel(int.Parse(value));
                    break;
                case "click" or "drag":
                    var places = Array.ConvertAll(value.Split(' '), ToScreen);
                    host.Input.MovePointer(places[0]);
                    yield return frame;
                    host.Input.PressPointer(places[0]);
                    yield return frame;
                    host.Input.MovePointer(places[^1]);
                    yield return frame;
                    host.Input.ReleasePointer(places[^1]);
                    break;
                default:
                    throw new FormatException($"\"{line}\" is not a command of the script.");
            }
        }
    }

    private Vector2 ToScreen(string place)
    {
        var parts = Array.ConvertAll(place.Split(','), part => float.Parse(part, CultureInfo.InvariantCulture));
        // The screen stands in the middle of the window.
        return new Vector2((parts[0] - 0.5f) * host.Screen.Widening + 0.5f, 1 - parts[1]) * host.Screen.Size;
    }

    private void Save()
    {
        frame++;
        if (every == 0 || frame % every != 0)
            return;
        using var picture = host.RenderScene.ReadBack()!;
        Screenshot.Save(picture, Path.Combine(folder, $"{frame:00000}.png"));
    }

    private void OnLogged(LogEntry entry)
    {
        lock (logged)
            logged.Add(entry.Message);
    }

    /// <summary>Forgets the entries up to the one that was found, so that the same text can be waited for again.</summary>
    private bool HasLogged(string text)
    {
        lock (logged)
        {
            var at = logged.FindIndex(message => message.Contains(text, StringComparison.Ordinal));
            logged.RemoveRange(0, at + 1);
            return at >= 0;
        }
    }
}
