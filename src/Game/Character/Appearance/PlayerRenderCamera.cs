using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>Camera settings for one screen that shows the player.</summary>
/// <param name="RenTexSize">Size of the texture in pixels, at full quality.</param>
/// <param name="CameraRotationEuler">Degrees.</param>
public sealed record PlayerCameraRenderMode(
    string ModeName, Vector2 RenTexSize, Vector3 CameraPosition, Vector3 CameraRotationEuler, float CameraFov,
    params CameraBlendSettings[] Blends);

/// <summary>A shot that the camera can blend to.</summary>
/// <param name="Blend">Progress of the transition over time. It ends at the last key.</param>
public sealed record CameraBlendSettings(int ID, Vector3 Position, Vector3 Rotation, float CameraFov, Curve Blend);

/// <summary>Renders the high-quality copy of the player into a texture for screens.</summary>
public sealed class PlayerRenderCamera : Component
{
    public const string CHARACTER_MODE_NAME = "Character";
    public const int SHOT_WIDE_1 = 0;
    public const int SHOT_WIDE_2 = 1;
    public const int SHOT_MEDIUM_MALE = 2;
    public const int SHOT_MEDIUM_FEMALE = 3;

    private readonly List<Tween> gliding = [];
    [Inject] private IGameSettingsProvider gameSettings = null!;
    [Inject] private SignalBus signalBus = null!;
    [Inject] private ICameraCreator cameras = null!;
    private bool showShadow;

    public required Camera Camera { get; init; }

    public SceneObject? MaleShadow { get; init; }

    public SceneObject? FemaleShadow { get; init; }

    public required IReadOnlyList<PlayerCameraRenderMode> RenderModes { get; init; }

    /// <summary>The camera is positioned relative to this transform.</summary>
    public Transform? AttachToTransform { get; init; }

    public RenderTexture? CurrentRenTex { get; private set; }

    public PlayerCameraRenderMode? CurrentRenderMode { get; private set; }

    private void Construct()
    {
        cameras.Install(Camera);
        if (AttachToTransform is { } place)
        {
            Transform.SetParent(place);
            Transform.LocalPosition = Vector3.Zero;
        }

        signalBus.Subscribe<SetRenderCameraSignal>(OnSet);
        signalBus.Subscribe<SetBlendSignal>(blend => Blend(blend.Name, blend.ID, blend.OverrideBlend));
        signalBus.Subscribe<PlayerGenderChangedSignal>(change => SetShadow(change.Gender));
        TurnOff();
    }

    public void SwitchRenderMode(string modeName)
    {
        if (RenderModes.FirstOrDefault(known => known.ModeName == modeName) is not { } mode)
        {
            Log.Error("Couldn't find given render mode!");
            return;
        }

        ReleaseTexture();
        var scale = gameSettings.QualityTier().RenderScale;
        var size = mode.RenTexSize * scale;
        CurrentRenTex = Host.Current.RenderScene.Textures.Rent(
            RenderTextureNames.PLAYER_RENDER_CAMERA, (int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        // The figure stands in the middle of a sharp screen, so it is drawn in full on every tier.
        CurrentRenTex.Density = 1 / scale;
        signalBus.SafeFire(new RenderCameraTextureSetSignal(CurrentRenTex));
        StopGliding();
        Camera.Target = CurrentRenTex;
        Camera.Transform.LocalPosition = mode.CameraPosition;
        Camera.Transform.LocalEulerAngles = mode.CameraRotationEuler;
        Camera.FieldOfView = mode.CameraFov;
        CurrentRenderMode = mode;
        Camera.Object.ActiveSelf = true;
    }

    public void TurnOff()
    {
        StopGliding();
        ReleaseTexture();
        HideShadows();
        Camera.Object.ActiveSelf = false;
    }

    /// <summary>Moves the camera smoothly to a shot of a mode. Does nothing if the mode has no such shot.</summary>
    public void Blend(string modeName, int id, Curve? curve = null)
    {
        var shot = RenderModes.Where(mode => mode.ModeName == modeName).SelectMany(mode => mode.Blends).FirstOrDefault(blend => blend.ID == id);
        if (shot is null)
            return;
        curve ??= shot.Blend;
        StopGliding();
        gliding.Add(Camera.Transform.MoveLocallyTo(shot.Position, curve.Length).Along(curve));
        gliding.Add(Camera.Transform.TurnLocallyTo(Rotation.Euler(shot.Rotation), curve.Length).Along(curve));
        gliding.Add(Camera.FieldOfViewTo(shot.CameraFov, curve.Length).Along(curve));
    }

    public void SetShadow(Gender gender)
    {
        MaleShadow?.ActiveSelf = showShadow && gender == Gender.Male;
        FemaleShadow?.ActiveSelf = showShadow && gender == Gender.Female;
    }

    protected override void OnDestroyed()
    {
        cameras.Uninstall(Camera);
        ReleaseTexture();
    }

    private void OnSet(SetRenderCameraSignal signal)
    {
        if (!signal.ShouldEnable)
        {
            TurnOff();
            return;
        }

        showShadow = signal.ShowShadow;
        SwitchRenderMode(signal.RenderMode);
        SetShadow(signal.Gender);
    }

    private void HideShadows()
    {
        showShadow = false;
        SetShadow(default);
    }

    private void StopGliding()
    {
        foreach (var tween in gliding)
            tween.Kill();
        gliding.Clear();
    }

    private void ReleaseTexture()
    {
        Camera.Target = null;
        if (CurrentRenTex is { } texture)
            Host.Current.RenderScene.Textures.Return(texture);
        CurrentRenTex = null;
    }
}
