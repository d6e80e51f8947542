using System.Globalization;

namespace MorvaneWorld.Audio;

/// <summary>Builds sound ids: the event's name, a star, and the object for which it plays.</summary>
public static class AudioEventUtilities
{
    private const char Separator = '*';

    /// <summary>Returns null without an owner.</summary>
    public static string? GenerateId(object? owner, IPlayableAudio audio) =>
        owner is null ? null : string.Create(CultureInfo.InvariantCulture, $"{audio.BaseId}{Separator}{owner.GetHashCode()}");

    public static string GenerateId(Type type, IPlayableAudio audio) => $"{audio.BaseId}{Separator}{type.FullName}";

    /// <summary>Whether <paramref name="targetId"/> is <paramref name="baseId"/>, with or without an owner.</summary>
    public static bool OfTheSameRoot(string targetId, string baseId) =>
        targetId.StartsWith(baseId, StringComparison.Ordinal)
        && (targetId.Length == baseId.Length || targetId[baseId.Length] == Separator);
}
