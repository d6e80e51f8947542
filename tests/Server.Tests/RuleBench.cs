using System.Net;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Tests.Server;

/// <summary>
/// Executes single requests of players whose state the test sets directly. There is no network, so a test takes milliseconds:
/// <code>
/// bench.Player.Wallet.Soft = 100;
/// var answer = bench.Do&lt;BuyShopBundleResponse&gt;(new BuyShopBundleRequest(offer.Id, 1));
/// </code>
/// </summary>
internal sealed class RuleBench : IDisposable
{
    private static readonly Rulebook Rules = new(TestServer.Data);
    private static readonly World World = new(Rules, TestServer.Town, seed: 0);

    private readonly TestFolder folder = new();
    private readonly RequestProcessor processor;
    private readonly List<Player> players = [];
    private long lastRequest;

    /// <param name="methods">The rules of the game, unless the test is about the execution of requests.</param>
    public RuleBench(MethodTable? methods = null)
    {
        var options = new ServerOptions { PlayersFolder = folder.Path, Clock = Clock, Random = new Random(7), Log = Log.Add };
        processor = new RequestProcessor(options, Rules, World, new ServerClock(Clock), methods ?? GameServer.Methods());
        Player = Enter("device-of-a-test");
    }

    public ManualTimeProvider Clock { get; } = new();

    /// <summary>Unix seconds.</summary>
    public int Now => (int)Clock.GetUtcNow().ToUnixTimeSeconds();

    public List<string> Log { get; } = [];

    /// <summary>A new player after the prologue. Its parts are loaded again after a refused request, so do not keep them in variables.</summary>
    public Player Player { get; }

    public Player Enter(string deviceId)
    {
        var entered = Wait(processor.Connect(deviceId, "", IPAddress.Loopback));
        players.Add(processor.Find(entered!.Value.Player)!);
        return players[^1];
    }

    /// <summary>The last connection of <see cref="Player"/> ends, and another one begins.</summary>
    public void Reconnect()
    {
        processor.Disconnect(Player.Id).Wait(TestWait.Limit);
        Wait(processor.Connect("device-of-a-test", "", IPAddress.Loopback));
    }

    /// <summary>Executes a request of <see cref="Player"/>.</summary>
    /// <param name="id">The id of an earlier request repeats it. By default a new one.</param>
    /// <param name="received">The ids of acknowledged responses.</param>
    public T Do<T>(MethodMessageRequestBase request, long? id = null, params IReadOnlyList<long> received) where T : MethodMessageResponseBase
    {
        var payload = new Frame(Channel.API, Execute(request, id, received)[Frame.HEADER_SIZE..]).Payload;
        Wire.Read(payload, new ApiMessage());
        return Assert.IsType<T>(MethodCatalogue.Find((int)request.GetMethodId())!.ReadResponse(payload));
    }

    /// <summary>Returns the encoded frames.</summary>
    public byte[] Execute(MethodMessageRequestBase request, long? id = null, params IReadOnlyList<long> received)
    {
        // What the test has set counts as saved, so that a refusal returns to it.
        players.ForEach(player => player.MarkSaved(player.FindChanges()));
        var envelope = new ApiMessage
        {
            Type = ApiMessageType.REQUEST,
            Received = received,
            Id = id ?? ++lastRequest,
            MethodId = (int)request.GetMethodId(),
        };
        return Wait(processor.Execute(new(IPAddress.Loopback, Player.Id), envelope, Wire.Serialize(request))).Frames;
    }

    public void Dispose()
    {
        processor.Dispose();
        folder.Dispose();
    }

    private static T Wait<T>(Task<T> work) => work.WaitAsync(TestWait.Limit).GetAwaiter().GetResult();
}
