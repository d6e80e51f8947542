using System.Net.Sockets;
using MorvaneWorld.Backend;
using MorvaneWorld.Content;
using MorvaneWorld.Content.Startup;
using MorvaneWorld.Core;
using MorvaneWorld.Desktop.Window;
using MorvaneWorld.Geo;
using MorvaneWorld.Server;
using MorvaneWorld.Startup;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Starts the game in its window. A new map file is read first. Errors are shown in the window too, because a game that was started by its
/// icon has no terminal.
/// </summary>
/// <param name="raise">Brings the window to the front.</param>
internal sealed class GameStart(Host host, CommandLine options, Action raise) : IStart
{
    private static readonly TimeSpan MaxWait = TimeSpan.FromSeconds(5);

    private readonly MapChoice choice = RunningGame.MapOf(options);
    private readonly MapLibrary maps = new(RunningGame.FolderOf(options).File("maps"), MapLibrary.SharedFolder);
    private readonly MapImportProgress reading = new();
    private Task<IMapSource>? map;
    private string? missing;
    private RunningGame? game;

    public int ExitCode { get; private set; }

    public bool IsReady => !options.AtPlaying || game is { IsPlaying: true };

    public void Prepare()
    {
        LoadTexts();
        if (options.Join is { } server)
            host.Boot = () => Join(server);
        else if (choice.File is { } file && !maps.Contains(file))
            host.Boot = () => ReadMap(file);
        else
            Play(OpenMap);
    }

    public void Dispose()
    {
        // If the window is closed while a map is read, its temporary files have to go.
        reading.Cancel();
        if (map is not null)
            Task.WaitAny([map], MaxWait);
        game?.Dispose();
    }

    public static bool IsExpected(Exception exception) =>
        exception is WindowException or IOException or UnauthorizedAccessException or SocketException;

    /// <summary>In the player's language, or that of the operating system until they have chosen one.</summary>
    private void LoadTexts()
    {
        var chosen = Preferences.Peek(RunningGame.FolderOf(options).File(ProjectInstaller.SettingsFile), SettingsProperty.LANGUAGE);
        GameTexts.Load(GameTexts.LanguageCodes.ElementAtOrDefault(chosen ?? -1) ?? SystemLanguage.Code);
    }

    private IMapSource OpenMap() => WorldMap.Open(choice.File, choice.Seed, NoteMissing, maps, reading);

    private IMapSource GenerateMap() => WorldMap.Open(seed: choice.Seed);

    private void NoteMissing(string warning)
    {
        Log.Print(warning);
        missing = warning;
    }

    /// <summary>The window must react while a server is slow or away.</summary>
    private async void Join(ServerPlace server)
    {
        if (await Task.Run(() => new JoinedWorlds(RunningGame.FolderOf(options)).Find(server)) is { } world)
            host.KeptOnRestart[typeof(JoinedWorld)] = world;
        Restart(GenerateMap);
    }

    private async void ReadMap(string file)
    {
        if (SecondStart.TryHandOver(options))
        {
            host.Quit();
            return;
        }

        try
        {
            MapReadingScreen.Show(file, () => reading.State, onSkip: reading.Cancel);
            map = Task.Run(OpenMap);
            var streets = await map;
            if (missing is not null && !options.Yes)
                StartFailureScreen.Show(missing, "UI/MAP_FILE/INCOMPLETE", onPlay: () => Restart(() => streets));
            else
                Restart(() => streets);
        }
        catch (OperationCanceledException)
        {
            Restart(GenerateMap);
        }
        catch (UnsupportedExtractException unsupported) when (!options.Yes)
        {
            // The game tells the player when its map is loaded.
            Log.Failure(unsupported);
            Restart(() => WorldMap.OpenSubstitute(choice.Seed));
        }
        catch (Exception exception)
        {
            if (options.Yes)
            {
                ShowFailure(exception);
                return;
            }

            Log.Failure(exception);
            var reason = IsExpected(exception)
                ? exception.Message
                : $"The game made a mistake while it read {file}, which may be undamaged. The log says more: {exception.Message}";
            StartFailureScreen.Show(reason, "UI/MAP_FILE/UNREADABLE", onPlay: () => Restart(GenerateMap));
        }
    }

    private void Restart(Func<IMapSource> open)
    {
        Play(open);
        host.RequestRestart();
    }

    private void Play(Func<IMapSource> open)
    {
        try
        {
            game = new RunningGame(host, options, open(), raise, ShowFailure);
            _ = Task.Run(maps.CleanUp);
        }
        catch (Exception exception)
        {
            if (exception is MissingMapException && !options.Yes)
            {
                host.Boot = () => StartFailureScreen.Show(exception.Message, "UI/MAP_FILE/UNREADABLE", onPlay: PlayWithoutMap);
                return;
            }

            // Of two games started at the same moment, only one can use the folder. The other one ends.
            host.Boot = exception is FolderInUseException { Folder: var folder } && !options.Yes && SecondStart.TryHandOver(options, folder)
                ? host.Quit
                : () => ShowFailure(exception);
        }
    }

    private void PlayWithoutMap()
    {
        options = options with { Map = MapChoice.None };
        Restart(GenerateMap);
    }

    private void ShowFailure(Exception exception)
    {
        ExitCode = 1;
        if (IsExpected(exception))
            Log.Failure(exception);
        else
            Log.Exception(exception, "the start of the game");
        // With --yes, nobody could close the message.
        if (options.Yes)
            host.Quit();
        else
            StartFailureScreen.Show(exception.Message);
    }
}
