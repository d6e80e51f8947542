/*
 * Checks that the claim mark of a quest item is withdrawn when the story graph belonging to it
 * ends. The graph module is a generated proxy that captures the end handler registered by
 * QuestItemGraphs. The test calls this handler directly and collects the withdrawals fired on the
 * signal bus.
 */
using System.Reflection;
using MorvaneWorld.Graphs;
using MorvaneWorld.Journal;
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Game.Journal;

public sealed class QuestItemGraphsTests
{
    [Fact]
    public void Claim_mark_is_removed_once_when_its_graph_completes()
    {
        var signalBus = new SignalBus();
        var module = DispatchProxy.Create<IBehaviourGraphModule, FakeGraphs>();
        var withdrawn = new List<string>();
        signalBus.Subscribe<UnregisterClaimNotificationEvent<string>>(mark => withdrawn.Add($"{string.Join('.', mark.ContainerIDs)}:{mark.ID}"));
        using var graphs = new QuestItemGraphs(module, new EmptyStoryModule(), signalBus);
        var end = ((FakeGraphs)module).Ended!;
        // The same mark is registered twice, and "no path" cannot be split into containers and an
        // id. Neither may lead to an additional withdrawal.
        foreach (var id in (string[])["page/1/read", "page/1/read", "no path", ""])
            graphs.ClearMarkWhenEnded("story/Letter.asset", id);

        end("Done", "key");
        end("", "letter");
        // Neither call may use up the mark, since the next one still has to withdraw it.
        Assert.Empty(withdrawn);

        end("Done", "letter");
        end("Done", "letter");
        // The last part of the path becomes the id and the parts before it extend the container
        // path. The second end finds nothing left to withdraw.
        Assert.Equal(["Main.Journal.Quest.Panel.page.1:read"], withdrawn);
    }

    /// <summary>
    /// DispatchProxy derives the proxy from this class, so it cannot be sealed, and the module can
    /// be cast back to it.
    /// </summary>
    public class FakeGraphs : DispatchProxy
    {
        public Action<string, string>? Ended { get; private set; }

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            // Keeps the argument of a call that passes exactly one handler of this type; other
            // calls leave the captured one untouched.
            Ended = args is [Action<string, string> handler] ? handler : Ended;
            return null;
        }
    }
}
