namespace MorvaneWorld.Graphs;

/// <summary>Verbs for sub-graphs, facts and the end of a quest step.</summary>
public static class FlowVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Runs another script as one step. Go on from each of its exits with <c>g.From(step.Exit("…"), …)</c>.</summary>
        public GraphRunnerNode Run<TInputs>(Script<TInputs> script, TInputs inputs) =>
            g.Fork(new GraphRunnerNode(script.Copy(inputs, g.RecordsSources)));

        /// <summary>Offers a value to the graph that runs this one.</summary>
        public void Output<T>(string name, Out<T> value) => g.Add(new DataOutputNode<T>(value) { Name = name });

        /// <summary>Counts only once a quest end has been accepted.</summary>
        public GraphBuilder SetFact(int factId, GraphValue value) =>
            g.Do(() => ((IFactBasedGraph)g.Graph).FactSink.SetFact(factId, value.GetIntValue(g.Graph)));

        /// <summary><c>g.ModifyFact(Clues, clues => clues + 1)</c>.</summary>
        public GraphBuilder ModifyFact(int factId, Func<GraphValue, GraphValue> operation) =>
            g.SetFact(factId, operation(GraphQueries.Fact(factId)));

        /// <summary>Counts at once, also when the graph is given up later.</summary>
        public GraphBuilder SetFactImmediately(int factId, GraphValue value) => g.Then(new ImmediatelySetFactNode(factId, value));

        /// <summary>Reports this exit of the quest node to the server, with the graph's facts, and takes the rewards.</summary>
        public GraphBuilder EndQuestStep(string questEndName) =>
            g.Then(new QuestEndRequestNode(g.Needs(ReferenceKind.QuestExit, questEndName)));
    }
}
