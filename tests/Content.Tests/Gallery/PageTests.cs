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
                ((GalleryEntry)Activator.CreateInstance(GalleryEntry.Find(name)!.GetType())!).Open();
                game.Frames(30);
                faults.AddRange(PageCheck.Faults(game.Host).Select(fault => $"{language} {width} × {height}: {fault}"));
                faults.AddRange(game.Log.Where(entry => entry.Level >= LogLevel.Warning).Select(entry => $"{language}: {entry}"));
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }
}
