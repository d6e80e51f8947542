/*
 * Checks which links are followed and that each is followed once. Links are put into the list of
 * the game host, a module started by Start picks them up in a frame, and the signals it fires are
 * written to followed as text.
 */
namespace MorvaneWorld.Tests.Game.Platform;

public sealed class DeeplinkTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly SignalBus signalBus = new();
    private readonly List<string> followed = [];

    public DeeplinkTests()
    {
        signalBus.Subscribe<DeeplinkFriendInviteSignal>(signal => followed.Add($"friend {signal.Value}"));
        signalBus.Subscribe<DeeplinkOpenPanelSignal>(signal => followed.Add($"panel {signal.Value}"));
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Of repeated keys the last valid use counts, and the friend comes before the panel whatever
    /// their order in the link. Scheme and host must match exactly: capitals or a port lead to
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("qvrn://x?panel=10", "panel 10")]
    [InlineData(" https://morvane.example/l?id=77. ", "friend 77")]
    [InlineData("qvrn://x?id=1&panel=abc&id=2", "friend 2")]
    [InlineData("qvrn://x?panel=3&id=1&a=b=c", "friend 1,panel 3")]
    [InlineData("https://morvane.example:443/l?id=77", "")]
    [InlineData("QVRN://x?panel=10", "")]
    [InlineData("file:///x?panel=10", "")]
    [InlineData("panel=10", "")]
    [InlineData("", "")]
    public void Link_determines_the_action(string link, string expected)
    {
        ReceivedLinks.Of(game.Host).Add(link);
        Start();
        Assert.Equal(expected, string.Join(',', followed));
    }

    [Fact]
    public void Link_is_opened_once_after_the_start_of_the_game()
    {
        ReceivedLinks.Of(game.Host).Add("qvrn://x?panel=10");
        Start();
        // A second module finds the link already taken. Both tick from here on, yet the next link
        // is followed once.
        Start();
        ReceivedLinks.Of(game.Host).Add("qvrn://x?panel=11");
        game.Frame();
        Assert.Equal(["panel 10", "panel 11"], followed);
    }

    private void Start()
    {
        var module = new DeepLinkingModule(signalBus);
        game.Host.Ticks.Add(module);
        module.InitializeModule();
        game.Frame();
    }
}
