/*
 * Runs an endless routine from the moment the component starts, on a person that must have a
 * PersonFace on or below it.
 */
using System.Collections;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>Makes a character alternate between speaking and pausing, with one gesture or all in turn.</summary>
internal sealed class GestureDemo(float pause, Gesture? gesture = null) : Component
{
    protected override void OnStarted() => StartRoutine(Perform());

    private IEnumerator Perform()
    {
        var face = Object.GetComponentInChildren<PersonFace>()!;
        var gestures = Enum.GetValues<Gesture>();
        for (var line = 0; ; line++)
        {
            yield return Wait.Seconds(pause);
            face.IsSpeaking = true;
            GetComponent<PersonGestures>()?.Play(gesture ?? gestures[line % gestures.Length]);
            yield return Wait.Seconds(3);
            face.IsSpeaking = false;
        }
    }
}
