using MorvaneWorld.Graphs;

namespace MorvaneWorld.Dialogues;

public static class DialogVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Opens the character creation, fades in, and waits until it is closed.</summary>
        public GraphBuilder CreateCharacter() => g.Then(new PlayerCustomizationNode());

        /// <summary>For event graphs: the following steps run now and after each level-up. End them with <c>g.Stop()</c>.</summary>
        /// <returns>The player's level.</returns>
        public GraphValue AtEveryLevel()
        {
            var node = new OnPlayerLevelUpNode();
            g.Then(node);
            return new(node.GetIntValue);
        }
    }
}
