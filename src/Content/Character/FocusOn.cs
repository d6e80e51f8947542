namespace MorvaneWorld.Content.Character;

/// <summary>Centres a camera's shadows on a moving figure, and makes the figure look at the camera.</summary>
internal sealed class FocusOn(Camera camera, Transform figure, float height) : Component
{
    private MorvaneWorld.People.PersonFace? face;

    protected override void OnLateUpdate()
    {
        camera.Focus = figure.ToWorld(new(0, height, 0));
        // The figure faces wherever it last walked, and the camera circles it.
        camera.Lighting!.SunDirection = Vector3.Transform(People.PortraitLight.Direction, camera.Transform.Rotation);
        // Heads come and go while the player chooses one.
        if (face is not { IsDestroyed: false })
            face = figure.Object.GetComponentInChildren<MorvaneWorld.People.PersonFace>();
        face?.LookTarget = camera.Transform;
    }
}
