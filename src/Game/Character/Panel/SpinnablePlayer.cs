/*
 * Connects a screen to the avatar's render camera through signals. ToggleRender requests or ends
 * the rendering and blocks walking meanwhile; the texture comes back in
 * RenderCameraTextureSetSignal, and the camera methods choose the shot. The isRendering flag
 * records that this screen made the request, so a hidden screen ignores textures.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>Shows the rendered avatar on a screen. Dragging rotates the camera around it.</summary>
public sealed class SpinnablePlayer : SpinnableArea, IPointerClick
{
    private const string Mode = PlayerRenderCamera.CHARACTER_MODE_NAME;

    [Inject] private IPlayerData playerData = null!;
    [Inject] private SignalBus signalBus = null!;
    private bool isRendering;

    public required RawImage RenTex { get; init; }

    /// <summary>A tap that is not part of a spin.</summary>
    public Action? OnClick { get; set; }

    public void ToggleRender(bool isVisible)
    {
        // A hidden screen must not switch off the camera of another one.
        if (!isVisible && !isRendering)
            return;
        // Set before the camera signal is fired, so that a texture sent during that call is
        // already accepted.
        isRendering = isVisible;
        signalBus.SafeFire(new PreventWalkingSignal(isVisible));
        signalBus.SafeFire(new SetRenderCameraSignal(Mode, isVisible, ShowShadow: true, playerData.Gender));
        ResetRotation();
        if (!isVisible)
        {
            // Without this the last picture would remain until the next texture arrives.
            RenTex.Enabled = false;
            RenTex.Texture = null;
        }

        Toggle(isVisible);
    }

    public void DefaultCamera() => Blend(PlayerRenderCamera.SHOT_WIDE_1);

    public void FullscreenCamera(Curve? overrideBlend = null) => Blend(PlayerRenderCamera.SHOT_WIDE_2, overrideBlend);

    public void CloseupCamera() =>
        Blend(playerData.Gender == Gender.Female ? PlayerRenderCamera.SHOT_MEDIUM_FEMALE : PlayerRenderCamera.SHOT_MEDIUM_MALE);

    public void OnPointerClick(PointerEvent pointer)
    {
        // A click that arrives during a spin is dropped, so a drag doesn't count as a tap.
        if (!IsSpinning)
            OnClick?.Invoke();
    }

    private void Construct()
    {
        signalBus.Subscribe<SetCustomizationSpinnableTransformSignal>(signal => SetTransformToSpin(signal.TransformToSpin));
        signalBus.Subscribe<RenderCameraTextureSetSignal>(signal =>
        {
            if (isRendering)
            {
                RenTex.Texture = signal.RenTex;
                RenTex.Enabled = true;
            }
        });
    }

    private void Blend(int shot, Curve? curve = null) => signalBus.SafeFire(new SetBlendSignal(Mode, shot, curve));
}
