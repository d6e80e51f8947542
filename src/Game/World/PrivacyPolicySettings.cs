namespace MorvaneWorld.World;

/// <summary>Where the small print is to be read, in the player's language.</summary>
/// <param name="SupportUrl">May hold "#0" for the code of the language.</param>
public sealed record PrivacyPolicySettings(string TermOfServiceUrl, string PrivacyPolicyUrl, string SupportUrl);
