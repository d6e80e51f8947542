namespace MorvaneWorld.Engine.Ui;

/// <summary>Something that goes into an element: an object, or any component of it. Nothing is fine too.</summary>
public readonly record struct Part(SceneObject? Object)
{
    public static implicit operator Part(Component? component) => new(component?.Object);

    public static implicit operator Part(SceneObject? sceneObject) => new(sceneObject);
}
