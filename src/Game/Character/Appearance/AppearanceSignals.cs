using MorvaneWorld.Data;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Character;

public sealed record ChangeArmorSignal(Armor Armor, Gender Gender);

public sealed record ChangeHeadSignal(Head Head);

public sealed record ChangeSwordSignal(Sword Sword);

/// <summary>One avatar begins to load parts, or has them all.</summary>
public sealed record AvatarUpdatingAppearanceSignal(bool Status, PlayerAvatar Avatar);

/// <summary>Whether any avatar loads parts.</summary>
public sealed record PlayerUpdatingAppearanceSignal(bool Status);

public sealed record InitializePlayerCustomizationSignal;

/// <summary>What screens turn to show the player from all sides.</summary>
public sealed record SetCustomizationSpinnableTransformSignal(Transform TransformToSpin);

/// <summary>The picture that shows the player from now on.</summary>
public sealed record RenderCameraTextureSetSignal(RenderTexture RenTex);

/// <summary>Lets the camera glide to one of the shots of a mode.</summary>
public sealed record SetBlendSignal(string Name, int ID, Curve? OverrideBlend = null);

/// <summary>Begins or ends to film the player for a screen.</summary>
public sealed record SetRenderCameraSignal(string RenderMode, bool ShouldEnable, bool ShowShadow = false, Gender Gender = Gender.Male);

/// <summary>The story has taken the player's cloak.</summary>
public sealed record HidePlayerCloak;
