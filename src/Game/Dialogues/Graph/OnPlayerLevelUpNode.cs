/*
 * Subscribes to level-ups on the first entry and continues at once; a level-up then stores the new
 * level and makes this node current again, so that the following steps rerun.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;

namespace MorvaneWorld.Dialogues;

/// <summary>For event graphs: runs the following nodes immediately and after each level-up.</summary>
public sealed class OnPlayerLevelUpNode : StepNode, IIntValueProvider
{
    private bool isSubscribed;

    public int PlayerLevel { get; private set; }

    public int GetIntValue(TraversableGraph graph) => PlayerLevel;

    public override void EnterNode()
    {
        // Skipped when a level-up leads back here, which keeps a single subscription and the level
        // stored by OnLevelUp.
        if (!isSubscribed)
        {
            var player = Graph.Resolve<IPlayerData>();
            PlayerLevel = player.GetLevel();
            isSubscribed = true;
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
