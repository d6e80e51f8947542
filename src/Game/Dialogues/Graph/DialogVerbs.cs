using MorvaneWorld.Graphs;

namespace MorvaneWorld.Dialogues;

public static class DialogVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Shows the character creation and waits until it has been closed. Fades in, and ends on black.</summary>
        public GraphBuilder CreateCharacter() => g.Then(new PlayerCustomizationNode());

        /// <summary>For event graphs: runs the following steps now and after each level-up. They must end with <c>g.Stop()</c>.</summary>
        /// <returns>The player's level.</returns>
        public GraphValue AtEveryLevel()
        {
            var node = new OnPlayerLevelUpNode();
            g.Then(node);
            return new(node.GetIntValue);
        }
    }
}
