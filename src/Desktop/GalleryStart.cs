using MorvaneWorld.Content;
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Desktop;

/// <summary>Opens a page of the gallery, and opens it again after each hot reload.</summary>
internal sealed class GalleryStart(Host host, CommandLine options) : IStart
{
    private GalleryEntry? page;
    private bool hasFailed;

    public bool IsReady => page is { IsReady: true };

    /// <summary>Only screenshots report a failure. In a window the developer sees it, and can mend the page while it is open.</summary>
    public int ExitCode => hasFailed && options.Shot is not null ? 1 : 0;

    public void Prepare()
    {
        Log.Written += OnLogged;
        HotReload.Applied += host.RequestRestart;
        host.Boot = Open;
    }

    public void Dispose()
    {
        Log.Written -= OnLogged;
        HotReload.Applied -= host.RequestRestart;
    }

    private void Open()
    {
        if (options.Language is { } code)
            GameTexts.Load(code);
        page = GalleryEntry.Find(options.Entry!)!;
        Guard.Run(page.Open, $"opening \"{page.Name}\"");
    }

    private void OnLogged(LogEntry logged) => hasFailed |= logged.Level == LogLevel.Exception;
}
