using MorvaneWorld.Account;
using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Play;

public class DamagedFilesTests
{
    [Fact]
    public void A_damaged_device_secret_is_restored_and_its_loss_is_never_silent()
    {
        using var game = new WholeGame();
        game.Play();
        var player = game.Get<AuthenticationModule>().GetMorvaneId();

        Assert.Equal("Mended from a copy", RestartWithEmptied("device-id"));
        Assert.Equal(player, game.Get<AuthenticationModule>().GetMorvaneId());
        Assert.Equal("Your trail has gone cold", RestartWithEmptied("device-id", "device-id.backup"));

        string RestartWithEmptied(params string[] files)
        {
            foreach (var file in files)
                File.WriteAllBytes(Path.Combine(game.Folder, file), []);
            game.StartAgain();
            game.Until(() => game.Boot.IsPlaying);
            var popup = game.Get<PreGamePopup>();
            Assert.True(popup.IsShowing);
            game.Frames(30);
            game.Click(popup.Accept);
            Assert.False(popup.IsShowing);
            return popup.Header.Text;
        }
    }

    [Fact]
    public void An_account_that_the_server_does_not_know_can_be_signed_out()
    {
        using var game = new WholeGame();
        game.Play();
        game.Get<IGameSettingsProvider>().Music().Set(false);
        game.Get<IGameSettingsProvider>().Analytics().Set(false);
        game.Get<IPersistentDataController>().SaveKey("SignMethod", AccountAuthenticator.Name);
        game.Get<IPersistentDataController>().SaveKey("AccountID", "acc_unknown");
        game.StartAgain();

        Accept("Something ate your account");
        Accept(Texts.Translate("UI/POPUP/PRIVACY_POLICY/HEADER"));
        game.Play();

        var settings = game.Get<IGameSettingsProvider>();
        Assert.Equal((false, false), (settings.Music().IsEnabled, settings.Analytics().IsEnabled));

        void Accept(string header)
        {
            game.Until(() => game.Host.Scenes.Find<PreGamePopup>() is { IsShowing: true } popup && popup.Header.Text == header);
            game.Frames(30);
            game.Click(game.Get<PreGamePopup>().Accept);
        }
    }
}
