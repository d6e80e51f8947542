namespace MorvaneWorld.Engine.Ui;

/// <summary>A child of an element: an object, any component of it, or null for none.</summary>
public readonly record struct Part(SceneObject? Object)
{
    public static implicit operator Part(Component? component) => new(component?.Object);

    public static implicit operator Part(SceneObject? sceneObject) => new(sceneObject);
}
