using System.Net.Http.Json;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Core;
using MorvaneWorld.Desktop;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Geo;
using MorvaneWorld.Server;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Desktop;

public sealed class RunningGameTests : IDisposable
{
    private const string Device = "0123456789abcdef0123456789abcdef";
    private const string OtherDevice = "fedcba9876543210fedcba9876543210";

    private readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <param name="device">Null on a computer where the game was never started.</param>
    /// <param name="preferences">The keys in its preferences. All have the date of the first start.</param>
    [Theory]
    [InlineData(true, null, null, true)]
    [InlineData(true, OtherDevice, "", true)]
    [InlineData(true, OtherDevice, SettingsProperty.LOGIN_COUNT, true)]
    // They had signed out and begun anew, and have put back a copy from before.
    [InlineData(true, Device, SettingsProperty.LOGIN_COUNT, true)]
    // They have lost their preferences.
    [InlineData(true, Device, null, true)]
    [InlineData(true, Device, SettingsProperty.ACCOUNT_ID, false)]
    // They have just signed out.
    [InlineData(true, Device, "", false)]
    [InlineData(false, null, null, false)]
    public async Task Players_learn_that_their_hunter_waits_for_them_to_sign_in(bool hadSignedIn, string? device, string? preferences, bool isTold)
    {
        if (hadSignedIn)
            await SignIn();
        if (device is not null)
            File.WriteAllText(folder.File("device-id"), device);
        if (preferences is not null)
        {
            var file = new Preferences(folder.File("preferences.json"));
            file.Set(SettingsProperty.FIRST_TIME_APP_STARTUP_DATE, "2027-01-01");
            if (preferences != "")
                file.Set(preferences, 1);
            file.Save();
        }

        using var host = new Host();
        using var game = Start(host);
        host.Start();
        PreGamePopup? popup = null;
        TestWait.Until(() => (popup = host.Scenes.Find<PreGamePopup>(includeInactive: true)) is not null, host.Frame);
        host.Frame();
        host.Frame();

        Assert.Equal(isTold ? Texts.Translate("UI/STORAGE/NEEDS_SIGN_IN/TITLE") : "", popup!.Header.Text);
    }

    [Fact]
    public async Task Start_without_access_to_the_preferences_fails_and_the_next_one_can_play()
    {
        await SignIn();
        using var host = new Host();
        using (File.Open(folder.File("preferences.json"), FileMode.Create, FileAccess.Write, FileShare.None))
            Assert.Throws<IOException>(() => Start(host));
        Start(host).Dispose();
    }

    private async Task SignIn()
    {
        using var server = GameServer.Start(new() { PlayersFolder = folder.File("players"), OnlyDevice = Device });
        using var http = new HttpClient();
        (await http.PostAsJsonAsync(server.SignInUrl, new { Email = "ada@example.org", DeviceId = Device })).EnsureSuccessStatusCode();
    }

    private RunningGame Start(Host host)
    {
        try
        {
            return new(host, CommandLine.Parse(["--data", folder.Path, "--yes"]), WorldMap.Open(seed: 1), raise: () => { }, fail: _ => { });
        }
        finally
        {
            // It has set them for all games of the program. Other threads would still write there when the folder is deleted.
            CreatureLibrary.Cache = null;
            SoundClip.Cache = null;
        }
    }
}
