/*
 * Loads a template, places one copy of it with its effects, and moves on only in the load
 * callback; CleanUp removes both.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Dialogues;

/// <summary>Places an object with its effects at the character's position until the end of the dialogue.</summary>
public sealed class SpawnStaticObject(string prefabName) : StepNode, ICleanableNode
{
    private SceneObject? instance;
    private FxControllerRunner? effects;

    public override void EnterNode() => Waits.Load<Template>(AssetsPaths.GetDialogStaticObjectPath(prefabName), template =>
    {
        // Entering again before CleanUp reuses the copy and its effects. The position is set anew,
        // to the origin if the graph is not a DialogGraph.
        instance ??= template.Copy(container: Graph.Container);
        instance.Transform.Position = (Graph as DialogGraph)?.StartPosition ?? default;
        instance.ActiveSelf = true;
        effects ??= new(instance, Graph.Signals);
        MoveOn();
    });

    public void CleanUp()
    {
        effects?.Cleanup();
        instance?.Destroy();
        effects = null;
        instance = null;
    }
}
