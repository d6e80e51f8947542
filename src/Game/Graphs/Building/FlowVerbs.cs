namespace MorvaneWorld.Graphs;

/// <summary>Builder methods for sub-graphs, facts and the end of quest steps.</summary>
public static class FlowVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Runs another script as one step. Continue from each of its exits with <c>g.From(step.Exit("…"), …)</c>.</summary>
        public GraphRunnerNode Run<TInputs>(Script<TInputs> script, TInputs inputs) =>
            g.Fork(new GraphRunnerNode(script.Copy(inputs, g.RecordsSources)));

        /// <summary>Provides a value to the outer graph.</summary>
        public void Output<T>(string name, Out<T> value) => g.Add(new DataOutputNode<T>(value) { Name = name });

        /// <summary>The change is saved when the end of the quest step has been accepted.</summary>
        public GraphBuilder SetFact(int factId, GraphValue value) =>
            g.Do(() => ((IFactBasedGraph)g.Graph).FactSink.SetFact(factId, value.GetIntValue(g.Graph)));

        /// <summary><c>g.ModifyFact(Clues, clues => clues + 1)</c>.</summary>
        public GraphBuilder ModifyFact(int factId, Func<GraphValue, GraphValue> operation) =>
            g.SetFact(factId, operation(GraphQueries.Fact(factId)));

        /// <summary>The change is saved immediately, even if the graph is interrupted later.</summary>
        public GraphBuilder SetFactImmediately(int factId, GraphValue value) => g.Then(new ImmediatelySetFactNode(factId, value));

        /// <summary>Reports this exit of the quest node and the graph's facts to the server, and receives the rewards.</summary>
        public GraphBuilder EndQuestStep(string questEndName) =>
            g.Then(new QuestEndRequestNode(g.Needs(ReferenceKind.QuestExit, questEndName)));
    }
}
