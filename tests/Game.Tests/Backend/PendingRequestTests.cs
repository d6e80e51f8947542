/*
 * Tests the Send extension that links a request to its response callback and to the blocking of
 * input. The test class is itself the client worker: it only notes the ids of sent requests, and
 * Respond later fires the matching response on the signal bus. BlockInput and UnblockInput signals
 * keep a set of the blocks still held.
 */
namespace MorvaneWorld.Tests.Game.Backend;

public sealed class PendingRequestTests : IClientWorker, IDisposable
{
    private readonly TestGame game = new();
    private readonly Container scope = new();
    private readonly List<long> sent = [];
    /// <summary>
    /// Holds the value of each block until it is released. Two requests must use different values,
    /// or releasing one would seem to release both.
    /// </summary>
    private readonly HashSet<object> blocks = [];

    public PendingRequestTests()
    {
        scope.Signals.Subscribe<BlockInput>(block => blocks.Add(block.Value));
        scope.Signals.Subscribe<UnblockInput>(block => blocks.Remove(block.Value));
    }

    [Fact]
    public void Each_caller_gets_its_own_response_once()
    {
        var received = new List<string>();
        this.Send<GetBrewersResponse>(new GetBrewersRequest(), scope.Signals, _ => received.Add("first"), blockInput: true);
        this.Send<GetBrewersResponse>(new GetBrewersRequest(), scope.Signals, _ => received.Add("second"), blockInput: true);

        Respond(1);
        // The second response to the same request must find no callback any more. The block that
        // remains belongs to the first request, which is still waiting.
        Respond(1);
        Assert.Equal(["second"], received);
        Assert.Single(blocks);

        Respond(0);
        Assert.Equal(["second", "first"], received);
        Assert.Empty(blocks);
    }

    [Fact]
    public void Input_is_unblocked_if_the_callback_throws()
    {
        this.Send<GetBrewersResponse>(new GetBrewersRequest(), scope.Signals, _ => throw new InvalidOperationException(), blockInput: true);

        // The exception must reach whoever fires the signal, yet the block has to be gone
        // afterwards, or the player could no longer use the game.
        Assert.Throws<InvalidOperationException>(() => Respond(0));
        Assert.Empty(blocks);
    }

    [Fact]
    public void Destroyed_component_gets_no_response_or_signal_and_unblocks_input()
    {
        var heard = new List<string>();
        var view = scope.AddComponent<View>(new SceneObject("View"), this, heard);
        Assert.Single(blocks);
        scope.Signals.Fire("before");

        view.Object.Destroy();
        // Lets a frame pass after the destruction before the result is checked.
        game.Frame();
        Assert.Empty(blocks);
        scope.Signals.Fire("after");
        // The response still arrives for the destroyed view. Neither it nor the "after" signal may
        // add to the list.
        Respond(0);

        Assert.Equal(["before"], heard);
    }

    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true) => sent.Add(requestId);

    public void Dispose()
    {
        scope.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// Takes the position in the order of sending, not the request id, which Send chooses itself.
    /// </summary>
    private void Respond(int request) =>
        scope.Signals.Fire(new MethodMessage<GetBrewersResponse>(sent[request], 0, new GetBrewersResponse()));

    private sealed class View : Component
    {
        // The lambdas capture a parameter, so their target is a closure and not the component.
        private void Construct(SignalBus signalBus, IClientWorker client, List<string> heard)
        {
            signalBus.Subscribe<string>(text => heard.Add(text));
            client.Send<GetBrewersResponse>(new GetBrewersRequest(), signalBus, _ => heard.Add("response"), blockInput: true);
        }
    }
}
