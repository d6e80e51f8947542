using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>A still picture of a person's face, for the journal.</summary>
internal static class FacePicture
{
    /// <summary>In units of the interface.</summary>
    public const int Width = 296, Height = 292;

    private const float Lens = 18;

    /// <summary>The visible height, in metres.</summary>
    private const float Span = 0.47f;

    /// <summary>Degrees by which the body is turned away from the viewer.</summary>
    private const float Turn = 14;

    /// <summary>Generates the model on another thread, and renders it once.</summary>
    public static async Task<Texture> Draw(CastMember member)
    {
        var model = await Task.Run(() => PersonTemplate.Of(member));
        // Twice the pixels smooth the edges where a pixel has only one sample.
        var texture = new RenderTexture($"Face of {member.Slug}", Width, Height) { Density = 2 };
        await Host.Current.RenderScene.RenderToTexture(stage =>
        {
            var span = Span * member.Scale * member.HeadScale;
            var middle = new Vector3(0, member.EyeHeight - span * 0.035f, 0);
            var camera = new SceneObject("Camera", stage).Add(new Camera
            {
                FieldOfView = Lens,
                Far = 16,
                Clear = ClearMode.Color,
                ClearColor = Color.FromHex("4C5668"),
                Lighting = PortraitLight.For(0, span * 1.2f),
                Target = texture,
                Focus = middle,
            });
            camera.Transform.Position = middle - Vector3.UnitZ * (span / 2 / MathF.Tan(Lens / 2 * Rotation.Radians));

            var person = model.Copy(stage.Transform);
            person.Transform.LocalEulerAngles = new(0, 180 - Turn, 0);
            person.Require<Animator>().Advance(0);
            var face = person.GetComponentInChildren<PersonFace>()!;
            face.LookTarget = camera.Transform;
            face.Snap();
            return camera;
        });
        return texture;
    }
}
