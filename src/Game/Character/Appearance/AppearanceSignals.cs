namespace MorvaneWorld.Character;

public sealed record ChangeArmorSignal(Armor Armor, Gender Gender);

public sealed record ChangeHeadSignal(Head Head);

public sealed record ChangeSwordSignal(Sword Sword);

/// <summary>An avatar has started or finished loading parts.</summary>
public sealed record AvatarUpdatingAppearanceSignal(bool Status, PlayerAvatar Avatar);

/// <summary>Whether any avatar is loading parts.</summary>
public sealed record PlayerUpdatingAppearanceSignal(bool Status);

public sealed record InitializePlayerCustomizationSignal;

/// <summary>Sets the transform that screens rotate to show the player from all sides.</summary>
public sealed record SetCustomizationSpinnableTransformSignal(Transform TransformToSpin);

/// <summary>The texture that the avatar is rendered into has changed.</summary>
public sealed record RenderCameraTextureSetSignal(RenderTexture RenTex);

/// <summary>Moves the render camera smoothly to one of the shots of its mode.</summary>
public sealed record SetBlendSignal(string Name, int ID, Curve? OverrideBlend = null);

/// <summary>Starts or stops rendering the player for a screen.</summary>
public sealed record SetRenderCameraSignal(string RenderMode, bool ShouldEnable, bool ShowShadow = false, Gender Gender = Gender.Male);

/// <summary>Hides the player's cloak, for the story.</summary>
public sealed record HidePlayerCloak;
