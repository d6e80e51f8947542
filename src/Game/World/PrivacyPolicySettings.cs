namespace MorvaneWorld.World;

/// <summary>Addresses of the legal texts in the player's language.</summary>
/// <param name="SupportUrl">Can contain "#0" for the language code.</param>
public sealed record PrivacyPolicySettings(string TermOfServiceUrl, string PrivacyPolicyUrl, string SupportUrl);
