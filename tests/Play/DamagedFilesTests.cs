/*
 * Starts whole games on damaged or missing files and checks what survives and what the player is
 * told. Each test plays once to create real files, damages them on disk or in a snapshot, starts
 * the game again and accepts the PreGamePopup messages that come up on the way. The player id and
 * the settings are read anew after the restart.
 */
using MorvaneWorld.Account;

namespace MorvaneWorld.Tests.Play;

public class DamagedFilesTests
{
    [Fact]
    public void Damaged_device_id_is_restored_and_its_loss_is_reported()
    {
        using var game = new WholeGame();
        game.Play();
        var player = game.Get<AuthenticationModule>().GetMorvaneId();

        // Only the main file is emptied here, so the id comes back from its backup. Below, both
        // files are emptied and nothing is left to restore from.
        Assert.Equal("Mended from a copy", RestartWithEmptied("device-id"));
        Assert.Equal(player, game.Get<AuthenticationModule>().GetMorvaneId());
        Assert.Equal("Your trail has gone cold", RestartWithEmptied("device-id", "device-id.backup"));

        string RestartWithEmptied(params string[] files)
        {
            // An emptied file still exists, so this is the case of a damaged file and not that of
            // a first start.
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
    public void Loss_of_settings_is_reported()
    {
        using var game = new WholeGame();
        game.Play();
        // The prefix also matches copies of the preferences, so no older version of the settings
        // can stand in for the lost ones. Other files keep their content.
        game.StartAgainFrom(game.SnapshotFiles().ToDictionary(
            file => file.Key, file => Path.GetFileName(file.Key).StartsWith("preferences", StringComparison.Ordinal) ? [] : file.Value));
        var told = new List<string>();
        // Messages can come up before the game is playing, so they are noted and accepted within
        // the condition itself. Waiting for IsPlaying alone could wait forever on an unanswered
        // popup.
        game.Until(() =>
        {
            if (game.Host.Scenes.Find<PreGamePopup>() is { IsShowing: true } popup)
            {
                told.Add(popup.Header.Text);
                popup.Accept.Press();
            }

            return game.Boot.IsPlaying;
        });
        Assert.Contains("Your settings are gone", told);
    }

    [Theory]
    [InlineData("emptied")]
    [InlineData("cut short")]
    [InlineData("overwritten")]
    public void Game_continues_with_the_same_player_after_all_files_are_damaged(string damage)
    {
        using var game = new WholeGame();
        game.Play();
        var player = game.Get<AuthenticationModule>().GetMorvaneId();
        game.Get<IGameSettingsProvider>().Music().Set(false);
        // The backup contains the second to last version.
        var preferences = game.Get<IPersistentDataController>();
        preferences.SaveData(force: true);
        // The second save moves the version with the music switched off into the backup. The sound
        // is changed after that version, so only the music can be checked at the end.
        preferences.SaveKey("Later", 1);
        game.Get<IGameSettingsProvider>().Sound().Set(false);
        preferences.SaveData(force: true);
        var files = game.SnapshotFiles();
        Assert.Contains(files.Keys, path => Path.GetFileName(path) == "preferences.json");
        // These files are created later in the game.
        foreach (var name in (string[])["claims.txt", "notifications.bin", "transaction_backup.dat", RequestStatusTracker.SAVE_FILE_NAME])
            files.TryAdd(Path.Combine(game.Folder, name), "[{}]"u8.ToArray());

        game.StartAgainFrom(files.ToDictionary(file => file.Key, file => IsCopy(file.Key) ? file.Value : Damaged(file.Value)));
        game.Until(() => game.Boot.IsPlaying && game.Get<PreGamePopup>().IsShowing);
        game.Frames(30);
        game.Click(game.Get<PreGamePopup>().Accept);
        game.Play();

        Assert.Equal(player, game.Get<AuthenticationModule>().GetMorvaneId());
        Assert.False(game.Get<IGameSettingsProvider>().Music().IsEnabled);
        Assert.DoesNotContain(game.Problems, problem => problem.Contains("Exception"));

        static bool IsCopy(string path) => Path.GetExtension(path) is ".previous" or ".backup";

        // The overwritten variant keeps the length but replaces each byte by its index times 151
        // plus 7, reduced to a byte, so a file begins with 7, 158, 53.
        byte[] Damaged(byte[] content) => damage switch
        {
            "emptied" => [],
            "cut short" => content[..(content.Length / 2)],
            _ => [.. content.Select((_, i) => (byte)(i * 151 + 7))],
        };
    }

    [Fact]
    public void An_account_that_the_server_does_not_know_can_be_signed_out()
    {
        using var game = new WholeGame();
        game.Play();
        game.Get<IGameSettingsProvider>().Music().Set(false);
        game.Get<IGameSettingsProvider>().Analytics().Set(false);
        game.Get<IPersistentDataController>().SaveKey("SignMethod", AccountAuthenticator.AccountLoginMethodName);
        game.Get<IPersistentDataController>().SaveKey("AccountID", "acc_unknown");
        // With both copies of the device id gone as well, the account cannot be reached through
        // the device either.
        Array.ForEach(["device-id", "device-id.backup"], file => File.WriteAllBytes(Path.Combine(game.Folder, file), []));
        game.StartAgain();

        // It covers the message about the device id, which is shown again.
        Accept("Something ate your account");
        Accept(Texts.Translate("UI/POPUP/PRIVACY_POLICY/HEADER"));
        Accept("Your trail has gone cold");
        game.Play();

        var settings = game.Get<IGameSettingsProvider>();
        // Signing out must not reset the settings, even though the privacy policy has been
        // accepted anew.
        Assert.Equal((false, false), (settings.Music().IsEnabled, settings.Analytics().IsEnabled));

        void Accept(string header)
        {
            // The header is compared too, because several messages follow each other in the same
            // kind of popup and a click must not hit the previous one.
            game.Until(() => game.Host.Scenes.Find<PreGamePopup>() is { IsShowing: true } popup && popup.Header.Text == header);
            game.Frames(30);
            game.Click(game.Get<PreGamePopup>().Accept);
        }
    }
}
