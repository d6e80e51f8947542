/*
 * Plays the walking and riding animations on a copy of the avatar and counts the step sounds
 * signalled at a given speed.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Character;
using Container = MorvaneWorld.Engine.Container;

namespace MorvaneWorld.Tests.Content.Character;

public sealed class StepTests
{
    [Theory]
    [InlineData(0, false, "footstep", 0)]
    [InlineData(1.4f, false, "footstep", 2)]
    [InlineData(5, true, "hoof", 6)]
    public void Steps_of_the_avatar_and_its_horse_are_audible(float speed, bool rides, string sound, int perSecond)
    {
        using var game = new TestGame();
        using var scope = new Container();
        var heard = new List<string>();
        scope.Signals.Subscribe<PlayAudioSignal>(signal => heard.Add(signal.PlayableAudio.BaseId));
        var avatar = ((Template)PlayerTemplates.Avatar).Copy();
        // Injected before the first frame, because the sounds are heard only through the signals
        // of this scope. Inactive parts are included, as the horse may still be switched off here.
        foreach (var steps in avatar.GetComponentsInChildren<StepSound>(includeInactive: true))
            scope.Inject(steps);
        var parts = avatar.Require<PlayerParts>();
        parts.Animator.Play(rides ? "LocomotionHorse" : "LocomotionHuman");
        parts.Animator.SetFloat("Speed", speed);
        parts.HorseController.SetHorseActive(rides);
        game.Frames(60);
        // Sounds from the first 60 frames, while the animation settles, are not counted.
        heard.Clear();
        game.Frames(60);
        Assert.Equal(Enumerable.Repeat(sound, perSecond), heard);
    }
}
