/*
 * Takes a game without packs through its first start and answers the questions of the popup that
 * precedes play. Progress is read from the disk: PacksOf counts the pack files, and 46 means that
 * nothing is missing. Question has to come before a click on Accept, because a click on a fresh
 * popup could be ignored. A lost server, a slow one and a metered network lead into the other
 * paths.
 */
using MorvaneWorld.Startup;

namespace MorvaneWorld.Tests.Play;

public class PackTests
{
    [Fact]
    public void Missing_packs_are_downloaded_once_after_consent_despite_network_errors()
    {
        using var game = new WholeGame(acceptsPolicy: false, deliversPacks: true);
        Question(game);
        Assert.Contains("22.0 MB", game.Get<PreGamePopup>().Text.Text);
        // Thirty frames without an answer show that the question alone fetches nothing.
        game.Frames(30);
        Assert.Equal(0, PacksOf(game));

        game.Click(game.Get<PreGamePopup>().Accept);
        game.Until(() => PacksOf(game) > 3);
        Assert.InRange(game.Get<Loader>().Download.Alpha, 0.01f, 1f);
        // The connection is lost once more than 3 packs are stored, and the wait for the next
        // question takes place offline. Between 4 and 45 files therefore remain, as 46 would leave
        // nothing to resume.
        game.WithoutServer(() => Question(game));
        var arrived = PacksOf(game);
        Assert.InRange(arrived, 4, 45);

        // Packs that are complete are not downloaded again.
        game.Click(game.Get<PreGamePopup>().Accept);
        Question(game);
        Assert.DoesNotContain("22.0 MB", game.Get<PreGamePopup>().Text.Text);
        game.Click(game.Get<PreGamePopup>().Accept);
        Question(game);
        Assert.Equal(46, PacksOf(game));
        Assert.Equal(Texts.Translate("UI/POPUP/PRIVACY_POLICY/HEADER"), game.Get<PreGamePopup>().Header.Text);
        game.Click(game.Get<PreGamePopup>().Accept);
        game.Play();

        // The damaged file is dropped at the restart and play begins without it, which leaves 46 -
        // 1 = 45.
        File.WriteAllText(Path.Combine(game.Folder, "packs", "vfx_assets_all.pack"), "eaten by mice");
        game.StartAgain();
        game.Play();
        Assert.Equal(45, PacksOf(game));
    }

    [Fact]
    public void Slow_download_can_be_cancelled_and_retried()
    {
        using var game = new WholeGame(acceptsPolicy: false, deliversPacks: true);
        game.Server.PackSpeed = 10_000;
        Question(game);
        var popup = game.Get<PreGamePopup>();
        var loader = game.Get<Loader>();
        game.Click(popup.Accept);
        // The two displays take turns: (0, 1) while packs are loading, and (1, 0) again after the
        // cancellation.
        game.Until(() => (loader.Progress.Alpha, loader.Download.Alpha) == (0f, 1f));

        game.Click(loader.DownloadSpinner.Object.Require<Button>());
        Question(game);
        Assert.Equal(Texts.Translate("UI/PANELS/DOXA/ERROR_CANCELED"), popup.Text.Text);
        game.Until(() => (loader.Progress.Alpha, loader.Download.Alpha) == (1f, 0f));

        game.Server.PackSpeed = 0;
        // The first Accept answers the message about the cancellation, the second the question
        // that follows it.
        game.Click(popup.Accept);
        Question(game);
        game.Click(popup.Accept);
        game.Until(() => PacksOf(game) == 46);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Packs_need_consent_or_Wi_Fi_on_metered_networks(bool consents)
    {
        using var game = new WholeGame(acceptsPolicy: false, deliversPacks: true);
        Question(game);
        var popup = game.Get<PreGamePopup>();
        var network = game.Get<NetworkWatch>();
        // Set before the click, because accepting would otherwise start the download at once.
        network.IsMetered = true;
        game.Click(popup.Accept);

        game.Until(() => popup.IsShowing && popup.Header.Text == Texts.Translate("UI/POPUP/MOBILE_DATA/TITLE"));
        game.Frames(200);
        Assert.Equal((0, "Waiting for Wi-Fi"), (PacksOf(game), game.Get<Loader>().DownloadSize.Text));
        var spinner = game.Get<Loader>().DownloadSpinner;
        Assert.Same(spinner.StopSprite, spinner.Object.Require<Image>().Sprite);

        // Either way out has to start the download. When the network stops being metered, the
        // popup must also close without an answer.
        if (consents)
            game.Click(popup.Accept);
        else
            network.IsMetered = false;
        game.Until(() => PacksOf(game) > 0);
        Assert.False(popup.IsShowing);
    }

    /// <summary>Waits for a question, and long enough that its answer is not taken for a double click.</summary>
    private static void Question(WholeGame game)
    {
        game.Until(() => game.Boot.ProjectScope?.Resolve<PreGamePopup>() is { IsShowing: true });
        game.Frames(20);
    }

    /// <summary>
    /// The folder may not exist before the first download, which counts as 0 packs.
    /// </summary>
    private static int PacksOf(WholeGame game) =>
        Directory.Exists(Path.Combine(game.Folder, "packs")) ? Directory.GetFiles(Path.Combine(game.Folder, "packs"), "*.pack").Length : 0;
}
