using System.Globalization;
using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>
/// Converts the arguments of events in the movement tables.
/// <code>
/// event 1.5 PlaySSFX onslaught                     a full-screen effect, by its name
/// event 1.5 AdvancedMoveTrackingTarget 1 .5 .2     the camera's target (1: the head), its weight, and seconds until it is reached
/// </code>
/// Other events take a word or a number.
/// </summary>
internal static class EventArguments
{
    public static object? Read(string method, string? text) => method switch
    {
        nameof(EnemyAnimationEvents.PlaySSFX) or nameof(EnemyAnimationEvents.StopSSFX) => SSFXPaths.AddressOf(text!),
        nameof(EnemyAnimationEvents.AdvancedMoveTrackingTarget) => ReadCamera(text!.Split(' ')),
        _ => text,
    };

    private static BattleCameraTransitionSettings ReadCamera(string[] words) =>
        new(int.Parse(words[0], CultureInfo.InvariantCulture), Number(words[1]), Number(words[2]));

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
}
