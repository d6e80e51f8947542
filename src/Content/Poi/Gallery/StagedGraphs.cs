/*
 * Stands in for the graph module by looking at the arguments of a call instead of its method.
 * Create passes the container in after construction, as Invoke needs it to report a won fight.
 */
using System.Reflection;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Poi;

/// <summary>
/// An <see cref="IBehaviourGraphModule"/> without graphs. Fights are won immediately, and everything else ends immediately.
/// </summary>
internal class StagedGraphs : Stub
{
    private Container scope = null!;

    public static IBehaviourGraphModule Create(Container scope)
    {
        var graphs = Create<IBehaviourGraphModule, StagedGraphs>();
        ((StagedGraphs)graphs).scope = scope;
        return graphs;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        switch (args)
        {
            // Tested first, so a call that starts with a monster counts as a fight even if it ends
            // with a callback. The encountered instance is set before the signal tells listeners
            // that the fight is over.
            case [MonsterInstance monster, ..]:
                scope.Resolve<IPoiModule>().SetEncounteredInstance(monster.Id);
                scope.Signals.SafeFire(new MapFightFinished(null, IsWin: true, new CombatDetails(), []));
                return null;
            case [.., Action<string, IResult?> onGraphEnded]:
                onGraphEnded("", null);
                return true;
            default:
                return base.Invoke(targetMethod, args);
        }
    }
}
