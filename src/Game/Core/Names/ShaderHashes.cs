/*
 * Looks up each property id once, when the class is initialised, so that code can address shader
 * properties by int. The strings must match the property names in the shaders, including their
 * irregular upper and lower case. These ids come from ShaderProperty.Id and cannot be exchanged
 * with the hashes in AnimatorHashes, although both are plain ints and the compiler accepts either.
 */
namespace MorvaneWorld.Core;

/// <summary>Ids of the shader properties that code and shaders agree on. Not all have a caller.</summary>
public static class ShaderHashes
{
    // Any surface
    public static readonly int MainTex = ShaderProperty.Id("_MainTex");
    public static readonly int Color = ShaderProperty.Id("_Color");
    public static readonly int TintColor = ShaderProperty.Id("_TintColor");
    public static readonly int FadeColor = ShaderProperty.Id("_FadeColor");
    public static readonly int Alpha = ShaderProperty.Id("_Alpha");
    public static readonly int Diffuse = ShaderProperty.Id("_Diffuse");
    public static readonly int Normal = ShaderProperty.Id("_Normal");
    public static readonly int Mask = ShaderProperty.Id("_Mask");
    /// <summary>
    /// Begins with a small letter after the underscore, unlike the other names of this group.
    /// </summary>
    public static readonly int DiffuseBlendAmount = ShaderProperty.Id("_diffuseBlendAmount");

    // Creatures and effects
    public static readonly int Outline = ShaderProperty.Id("_Outline");
    public static readonly int OutlineColor = ShaderProperty.Id("_OutlineColor");
    public static readonly int Pointed = ShaderProperty.Id("_Pointed");
    /// <summary>
    /// The string ends in "Amount", which the constant's name leaves out.
    /// </summary>
    public static readonly int OutlineHeightColor = ShaderProperty.Id("_OutlineHeightColorAmount");
    public static readonly int EmissiveBlink = ShaderProperty.Id("_EmissiveBlink");
    public static readonly int Amount = ShaderProperty.Id("_Amount");
    public static readonly int DissolveTexture = ShaderProperty.Id("_DissolveTexture");
    public static readonly int Level = ShaderProperty.Id("_Level");
    public static readonly int Radius = ShaderProperty.Id("_Radius");
    public static readonly int Density = ShaderProperty.Id("_Density");
    public static readonly int Increment = ShaderProperty.Id("_Increment");

    // Global properties of encounters
    public static readonly int CameraFeed = ShaderProperty.Id("_CameraFeed");
    public static readonly int EstimatedBrightness = ShaderProperty.Id("_EstimatedBrightness");
    public static readonly int IsAR = ShaderProperty.Id("_isAR");

    // The map
    public static readonly int WindStrength = ShaderProperty.Id("_WindStrength");
    /// <summary>
    /// The position is split into one property for X and one for Z, so both must be set to move it.
    /// </summary>
    public static readonly int PlayerPosX = ShaderProperty.Id("_playerPosX");
    public static readonly int PlayerPosZ = ShaderProperty.Id("_playerPosZ");
    public static readonly int MapPosX = ShaderProperty.Id("_mapPosX");
    public static readonly int MapPosZ = ShaderProperty.Id("_mapPosZ");
    /// <summary>
    /// The first mask has no number in its string, while the second is "_GlobalMask2". Adding a 1
    /// here would address a different property.
    /// </summary>
    public static readonly int GlobalMask1 = ShaderProperty.Id("_GlobalMask");
    public static readonly int GlobalMask2 = ShaderProperty.Id("_GlobalMask2");
    public static readonly int FogFinalEndStrength = ShaderProperty.Id("_str");
    /// <summary>
    /// In the four distances, l and h stand for low and high, 0 and 1 for start and end; "_h_dist1"
    /// is thus the end of the high fog.
    /// </summary>
    public static readonly int FogLowStartDistance = ShaderProperty.Id("_l_dist0");
    public static readonly int FogLowEndDistance = ShaderProperty.Id("_l_dist1");
    public static readonly int FogHighStartDistance = ShaderProperty.Id("_h_dist0");
    public static readonly int FogHighEndDistance = ShaderProperty.Id("_h_dist1");
}
