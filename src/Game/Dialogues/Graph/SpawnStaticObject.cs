using MorvaneWorld.Graphs;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Dialogues;

/// <summary>Places an object at the character's position until the end of the dialogue.</summary>
public sealed class SpawnStaticObject(string prefabName) : StepNode, ICleanableNode
{
    private SceneObject? instance;

    public override void EnterNode() => Waits.Load<Template>(AssetsPaths.GetDialogStaticObjectPath(prefabName), template =>
    {
        instance ??= template.Copy(container: Graph.Container);
        instance.Transform.Position = (Graph as DialogGraph)?.StartPosition ?? default;
        instance.ActiveSelf = true;
        MoveOn();
    });

    public void CleanUp()
    {
        instance?.Destroy();
        instance = null;
    }
}
