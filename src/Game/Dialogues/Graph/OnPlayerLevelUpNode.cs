using MorvaneWorld.Graphs;
using MorvaneWorld.Player;

namespace MorvaneWorld.Dialogues;

/// <summary>A step of an event graph: what follows it runs at once, and again at every level-up.</summary>
public sealed class OnPlayerLevelUpNode : StepNode, IIntValueProvider
{
    private bool isSubscribed;

    public int PlayerLevel { get; private set; }

    public int GetIntValue(TraversableGraph graph) => PlayerLevel;

    public override void EnterNode()
    {
        if (!isSubscribed)
        {
            var player = Graph.Resolve<IPlayerData>();
            (PlayerLevel, isSubscribed) = (player.GetLevel(), true);
            player.PlayerLevelUp += OnLevelUp;
            Lasting.OnEnd(() =>
            {
                player.PlayerLevelUp -= OnLevelUp;
                isSubscribed = false;
            });
        }

        MoveOn();
    }

    private void OnLevelUp(int level)
    {
        PlayerLevel = level;
        Graph.Guard(() => Graph.SetCurrentNode(this));
    }
}
