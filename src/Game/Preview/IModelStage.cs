namespace MorvaneWorld.Preview;

/// <summary>Lights and films one model into a picture of the UI.</summary>
public interface IModelStage
{
    /// <summary>Replaces the model with a copy of the template and returns that copy.</summary>
    SceneObject Show(Template model);

    /// <summary>Keeps the last frame as a still picture and releases the model and the camera.</summary>
    void Freeze();

    /// <summary>Releases everything; the picture is empty afterwards.</summary>
    void Clear();
}
