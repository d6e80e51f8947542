using MorvaneWorld.Core;

namespace MorvaneWorld.Graphs;

public sealed class BehaviourGraphInstaller(BehaviurGraphSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindModule<BehaviourGraphModule>().As<IBehaviourGraphModule>();
        container.Bind<INodeSwitcher, NodeSwitcher>();
        container.Bind<Armoury>();
        container.Bind<RewardGiver>();
        container.Bind<FightRewards>();
        container.Bind<FightReports>();
        container.Bind<QuestRewards>();
    }
}
