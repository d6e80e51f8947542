using System.Runtime;
using MorvaneWorld.Core;
using MorvaneWorld.Protocol;
using MorvaneWorld.Startup;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Compiles the methods of the start-up on another thread, shortly before the main thread calls them. The runtime records them in the
/// data folder at each start, for the next one. It ignores a damaged record and one of another build.
/// </summary>
internal sealed class JitProfile(GameBoot boot)
{
    private const string Project = "project";
    private const string Game = "game";

    private bool hasGameScope;
    private bool isDone;

    public static void Start(DataFolder data)
    {
        var folder = data.File("methods");
        try
        {
            PrivateFolder.Create(data.Path);
            Directory.CreateDirectory(folder);
            foreach (var record in (string[])[Project, Game])
                PrivateFolder.Detach(Path.Combine(folder, record));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return;
        }

        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile(Project);
    }

    /// <summary>One record holds 16,384 methods, which is too few for the whole start: the modules of the game scope have their own.</summary>
    public void Update()
    {
        if (!hasGameScope && boot.GameScope is not null)
        {
            hasGameScope = true;
            ProfileOptimization.StartProfile(Game);
        }

        if (isDone || !boot.IsPlaying)
            return;
        isDone = true;
        ProfileOptimization.StartProfile(null);
    }
}
