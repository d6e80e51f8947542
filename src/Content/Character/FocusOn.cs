using MorvaneWorld.People;

namespace MorvaneWorld.Content.Character;

/// <summary>Centres a camera's shadows on a moving figure, and makes the figure look at the camera.</summary>
internal sealed class FocusOn(Camera camera, Transform figure, float height) : Component
{
    private PersonFace? face;

    protected override void OnLateUpdate()
    {
        camera.Focus = figure.ToWorld(new(0, height, 0));
        // The light moves with the camera, because figure and camera can have any direction.
        camera.Lighting!.SunDirection = Vector3.Transform(People.PortraitLight.Direction, camera.Transform.Rotation);
        // The head is replaced while the player selects one.
        if (face is not { IsDestroyed: false })
            face = figure.Object.GetComponentInChildren<PersonFace>();
        face?.LookTarget = camera.Transform;
    }
}
