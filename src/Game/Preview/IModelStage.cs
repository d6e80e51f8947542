namespace MorvaneWorld.Preview;

/// <summary>Renders one lit model into an image of the user interface.</summary>
public interface IModelStage
{
    /// <summary>Replaces the model with a copy of the template and returns that copy.</summary>
    SceneObject Show(Template model);

    /// <summary>Keeps the last frame as a still picture and releases the model and the camera.</summary>
    void Freeze();

    /// <summary>Releases everything, and clears the image.</summary>
    void Clear();
}
