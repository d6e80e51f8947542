/*
 * Starts whole games, restarts them and checks what carries over, such as settings, language, the
 * player's identity and the accepted policy. Each test owns one WholeGame and disposes of it.
 * PlayAnew wraps an action that makes the running game start over, whereas after StartAgain a test
 * calls Play itself or first waits for a popup. Services are fetched again after a restart instead
 * of being kept across it. SignIn, OpenSettings and Press work the settings window with clicks and
 * typed text, as a player would.
 */
using MorvaneWorld.Account;
using MorvaneWorld.Content.World;
using MorvaneWorld.Hud;
using MorvaneWorld.Options;
using MorvaneWorld.Player;
using MorvaneWorld.Server;

namespace MorvaneWorld.Tests.Play;

public sealed class StartTests
{
    [Fact]
    public void Repeated_starts_complete_without_warnings()
    {
        using var game = new WholeGame();
        game.Play();
        for (var run = 0; run < 5; run++)
        {
            // The count must match the content in each run, so a reset may neither lose stored
            // monsters nor leave extra ones behind.
            Assert.Equal(MonsterBook.Settings.Count, game.Get<IIntStorage<Monster>>().GetKeys().Count);
            game.PlayAnew(() => game.Signals.Fire(new ResetGame()));
        }

        game.Until(() => !game.Host.RenderScene.IsCovered);
        // One session from the first start and one from each of the five resets.
        Assert.Equal(6, game.Get<GameSession>().Sessions);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Input_is_blocked_while_disconnected_and_play_continues_afterwards()
    {
        using var game = new WholeGame();
        game.Play();
        // Fetched while the server is still there, and first seen inactive, so that its later
        // appearance is due to the lost connection.
        var blocker = game.Get<PendingIndicatorPanel>().Blocker;
        game.Until(() => !blocker.Object.ActiveInHierarchy);
        game.WithoutServer(() =>
        {
            game.Until(() => blocker.Alpha == 1f);
            Assert.True(IsInFront(blocker));
            // The reason must remain visible.
            var closed = game.Get<MaintenanceBlocker>();
            game.Signals.Fire(new ShowMaintenanceBlockerSignal(1, "", ""));
            game.Frames(2);
            Assert.True(IsInFront(closed));
            // Takes the maintenance notice out of the way before the connection returns and play
            // goes on.
            closed.Canvas.Enabled = false;
        });
        game.Until(() => !blocker.Object.ActiveInHierarchy);
        Assert.True(game.Boot.IsPlaying);

        bool IsInFront(Component part)
        {
            // The first hit at the centre of the screen counts as the frontmost. Canvases are
            // compared rather than objects, because the hit may be any child of the part's canvas.
            var hits = new List<RectTransform>();
            game.Host.Ui.HitTest(game.Host.Screen.Size / 2, hits);
            return hits[0].Object.GetComponentInParents<UiCanvas>() == part.Object.GetComponentInParents<UiCanvas>();
        }
    }

    [Fact]
    public void Only_the_first_start_asks_for_the_policy()
    {
        using var game = new WholeGame(acceptsPolicy: false);
        // The scope can still be null this early in the start, hence the conditional access.
        game.Until(() => game.Boot.ProjectScope?.Resolve<PreGamePopup>() is { IsShowing: true });
        var popup = game.Get<PreGamePopup>();
        // The popup must still be there after these frames, so it does not close without an
        // answer.
        game.Frames(60);
        Assert.True(popup.IsShowing);

        var opened = new List<Uri>();
        game.Host.OpenPage = page =>
        {
            opened.Add(page);
            return true;
        };
        game.Press(Key.Return);
        game.Play();
        Assert.True(game.Get<SettingsModule>().Analytics().IsEnabled);

        game.StartAgain();
        // Gathered on each poll, because a popup that came and went before play began would be
        // missed by a single check at the end.
        var wasAsked = false;
        game.Until(() =>
        {
            wasAsked |= game.Boot.ProjectScope?.Resolve<PreGamePopup>() is { IsShowing: true };
            return game.Boot.IsPlaying;
        });
        Assert.False(wasAsked);
    }

    [Fact]
    public void Account_replaces_the_guest_until_sign_out()
    {
        using var game = new WholeGame();
        game.Play();
        // Kept to prove at the end that signing out brings back this same guest and not a new one.
        var guest = game.Get<AuthenticationModule>().GetPlayerId();

        game.PlayAnew(() => SignIn(game, "anna@morvane.example"));
        var module = game.Get<AuthenticationModule>();
        Assert.True(module.IsSignedIn());
        Assert.Equal("anna@morvane.example", module.GetUserEmail());
        var account = module.GetPlayerId();

        // A plain restart must keep the account without another sign-in.
        game.StartAgain(acceptsPolicy: true);
        game.Play();
        Assert.Equal(account, game.Get<AuthenticationModule>().GetPlayerId());

        Press(game, OpenSettings(game).SignOut);
        game.Until(() => game.Host.Scenes.Find<SimplePopupTemplate>()?.IsShown() == true);
        game.Frames(30);
        Assert.Contains("anna@morvane.example", game.Host.Scenes.Find<SimplePopupTemplate>()!.Core.Text01!.Text);
        game.PlayAnew(() => game.Press(Key.Return));
        Assert.Equal(guest, game.Get<AuthenticationModule>().GetPlayerId());
    }

    [Fact]
    public void Player_who_has_signed_out_can_sign_in_again_when_the_server_is_full()
    {
        using var game = new WholeGame();
        game.Play();
        game.PlayAnew(() => SignIn(game, "anna@morvane.example"));
        // What a full server tells new players.
        game.Server.Maintenance = new Maintenance(MaintenanceMessage.Full);
        game.Signals.Fire(new UserLogoutOutSignal());
        PressSignIn();
        // Cancelling must lead back to the popup, which the next call of PressSignIn waits for.
        game.Click(game.Get<AccountBox>().Cancel);

        PressSignIn();
        game.Host.Input.Type("anna@morvane.example");
        // Lifted only after the account box has opened and taken the address, which shows that the
        // box can be reached while the server is full.
        game.Server.Maintenance = null;
        game.PlayAnew(() => game.Click(game.Get<AccountBox>().Accept));
        Assert.Equal("anna@morvane.example", game.Get<AuthenticationModule>().GetUserEmail());

        void PressSignIn()
        {
            game.Until(() => game.Boot.ProjectScope?.Resolve<PreGamePopup>() is { IsShowing: true });
            game.Frames(30);
            game.Click(game.Get<PreGamePopup>().Accept);
            game.Frames(30);
        }
    }

    [Fact]
    public void Player_can_continue_as_a_guest_after_a_failed_sign_in()
    {
        using var game = new WholeGame();
        game.Play();
        var store = game.Get<IPersistentDataController>();
        // The store now names the account as sign-in method but holds no account id, so the next
        // start cannot resume it and shows the login view.
        store.SaveKey("SignMethod", AccountAuthenticator.AccountLoginMethodName);
        store.ClearKey("AccountID");

        game.StartAgain(acceptsPolicy: true);
        game.Until(() => game.Boot.ProjectScope?.Resolve<PreGameLoginView>() is { IsShowing: true });
        game.Frames(30);
        game.Click(game.Get<PreGameLoginView>().Guest);

        // This could be another player on the same device, so the policy must be accepted again.
        game.Until(() => game.Get<PreGamePopup>().IsShowing);
        game.Frames(30);
        game.Click(game.Get<PreGamePopup>().Accept);
        game.Play();
        Assert.False(game.Get<AuthenticationModule>().IsSignedIn());
        Assert.False(game.Get<PreGameLoginView>().IsShowing);
    }

    [Fact]
    public void Language_change_applies_immediately_and_is_stored()
    {
        using var game = new WholeGame();
        game.Play();
        game.PlayAnew(() =>
        {
            var selector = OpenSettings(game).Object.GetComponentInChildren<LanguageSelector>()!;
            // One step to the right selects German here, and nothing changes until the choice is
            // confirmed.
            Press(game, selector.RightButton);
            Press(game, selector.ConfirmButton!);
        });
        Assert.Equal("Annehmen", Texts.Translate("COMMON/ACCEPT"));

        game.StartAgain();
        game.Play();
        Assert.Equal("de", game.Get<LanguageModule>().CurrentLanguageCode);
    }

    [Fact]
    public void Settings_apply_immediately_and_survive_a_kill_after_the_window_has_closed()
    {
        using var game = new WholeGame();
        game.Play();
        var window = OpenSettings(game);
        Press(game, window.Music);
        // A click near the far end of the control picks the highest quality, which Check expects
        // as 2.
        Press(game, window.Quality, at: 0.99f);
        Press(game, window.KeepMenuOpen);
        Check();
        Assert.Equal(Texts.Translate("UI/PANELS/SETTINGS/QUALITY_HIGH"), window.QualityName.Text);

        game.Press(Key.Escape);
        game.Until(() => !window.IsShown());
        // The new run gets just the files as they are at this moment, so the settings must have
        // been written by the time the window has closed.
        game.StartAgainFrom(game.SnapshotFiles());
        game.Play();
        Check();
        Assert.True(OpenSettings(game).KeepMenuOpen.IsOn);

        void Check()
        {
            // Fetched inside the function, so that the second call reads the settings of the
            // restarted game. Sound was not touched and must still be on.
            var settings = game.Get<IGameSettingsProvider>();
            Assert.Equal((false, true, 2), (settings.Music().Get(), settings.Sound().Get(), settings.Quality().Get()));
            Assert.Equal((1f, true), (game.Host.RenderScene.RenderScale, game.Host.RenderScene.HasShadows));
        }
    }

    [Fact]
    public void Confirmed_account_deletion_restarts_with_a_new_player()
    {
        using var game = new WholeGame();
        game.Play();
        // Makes the game write an events file, since the check that deletion removes it would
        // otherwise prove nothing.
        game.Get<SettingsModule>().Analytics().Set(true);
        var events = Path.Combine(game.Folder, "analytics", "events.jsonl");
        game.Until(() => File.Exists(events));
        Press(game, OpenSettings(game).DeleteAccount);
        var question = Shown<CrucialDecisionPopupTemplateWindow>();
        game.Click(question.Core.Accept!.Button);
        game.Frames(30);
        // Without the toggle, accepting must have no effect and the question stays open.
        Assert.True(question.IsShown());

        // The server closes the connection of a deleted player, and input is blocked until the game has connected again.
        var hasReconnected = false;
        // Subscribed before the deletion is confirmed, so that no change is missed. The variable
        // follows the latest status and goes back to false when the connection drops.
        game.Signals.Subscribe<ClientWorkerConnectionStatusChangedSignal>(signal => hasReconnected = signal.Connected);
        game.Click(question.Core.Toggle!);
        game.Click(question.Core.Accept.Button);
        var message = Shown<ImageDescriptionOneButtonPopupTemplateWindow>();
        var stored = game.Get<IPersistentDataController>();
        // The consent goes with the player, while the quality belongs to the device and stays.
        Assert.Equal((false, true), (stored.HasKey("AcceptedPolicy"), stored.HasKey("Quality")));
        game.Until(() => hasReconnected && game.IsListening);
        game.PlayAnew(() => game.Click(message.Core.Accept!.Button));
        Assert.False(File.Exists(events));

        T Shown<T>()
            where T : Component, IWindow
        {
            game.Until(() => game.Host.Scenes.Find<T>()?.IsShown() == true);
            game.Frames(30);
            return game.Host.Scenes.Find<T>()!;
        }
    }

    /// <summary>
    /// Signs in on the second attempt. The first uses a name that is refused and is cancelled, to
    /// check that the problem is shown and that the box is empty when it opens again. It returns
    /// right after the last click without waiting for the restart, so callers wrap it in PlayAnew.
    /// </summary>
    private static void SignIn(WholeGame game, string mail)
    {
        Press(game, OpenSettings(game).SignIn);
        var box = game.Get<AccountBox>();
        game.Frames(20);
        game.Host.Input.Type("nobody");
        game.Frames(2);
        Assert.Equal("nobody", box.Mail.Text);
        game.Click(box.Accept);
        game.Until(() => box.Problem.Text.Length > 0);
        game.Click(box.Cancel);
        game.Frames(20);
        // Cancelling has closed just the account box, so the settings window is still open and
        // need not be opened again.
        Press(game, game.Host.Scenes.Find<SettingsWindow>()!.SignIn);
        game.Frames(20);
        Assert.Equal("", box.Mail.Text);
        Assert.Contains(game.Get<IPlayerData>().PlayerName, box.Consequence.Text);
        game.Host.Input.Type(mail);
        game.Click(box.Accept);
    }

    private static SettingsWindow OpenSettings(WholeGame game)
    {
        // Gives the map time to settle after a start. The map panel must exist, as its button is
        // what opens the window.
        game.Frames(60);
        game.Click(game.Host.Scenes.Find<MapPanel>()!.Settings);
        game.Until(() => game.Host.Scenes.Find<SettingsWindow>() is { } window && window.IsShown());
        game.Frames(30);
        return game.Host.Scenes.Find<SettingsWindow>()!;
    }

    /// <summary>Scrolls there first.</summary>
    private static void Press(WholeGame game, Control control, float at = 0.5f)
    {
        // Works only while the settings window is open. A control outside the visible part could
        // not be clicked, and the two frames let the scrolling take effect.
        game.Host.Scenes.Find<SettingsWindow>()!.Scroll.Reveal(control.Rect);
        game.Frames(2);
        game.Click(control, at);
    }
}
