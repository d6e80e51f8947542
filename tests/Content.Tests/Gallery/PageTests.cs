using System.Diagnostics;
using MorvaneWorld.Content;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Engine;
using MorvaneWorld.Tests.Engine;

namespace MorvaneWorld.Tests.Content.Gallery;

public sealed class PageTests
{
    public static TheoryData<string> Pages => [.. GalleryEntry.All.OfType<InterfacePage>().Select(page => page.Name)];

    /// <summary>On the usual screen and on a wider one, in both languages.</summary>
    [Theory]
    [MemberData(nameof(Pages))]
    public void Every_page_opens_fits_and_can_be_used(string name)
    {
        var faults = new List<string>();
        foreach (var language in (string[])["en", "de"])
        {
            foreach (var (width, height) in ((int, int)[])[(1125, 2436), (1080, 1920)])
            {
                using var game = new TestGame();
                game.Host.Screen.Resize(width, height);
                var texts = GameTexts.Load();
                texts.Choose(texts.Languages.Single(known => known.Code == language));
                // Anew each time, as the program does it.
                var page = (GalleryEntry)Activator.CreateInstance(GalleryEntry.Find(name)!.GetType())!;
                page.Open();
                // What it shows may still be read from the disk.
                for (var waited = Stopwatch.StartNew(); !page.IsReady && waited.Elapsed < Patience.Limit; Thread.Yield())
                    game.Frame();
                game.Frames(30);
                if (!page.IsReady)
                    faults.Add($"{language}: it is never ready");
                faults.AddRange(PageCheck.Faults(game.Host).Select(fault => $"{language} {width} × {height}: {fault}"));
                faults.AddRange(game.Log.Where(entry => entry.Level >= LogLevel.Warning).Select(entry => $"{language}: {entry}"));
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }
}
