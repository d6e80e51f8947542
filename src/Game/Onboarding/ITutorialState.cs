/*
 * Lets other code ask whether the tutorial is over.
 */
namespace MorvaneWorld.Onboarding;

public interface ITutorialState
{
    bool IsTutorialFinished { get; }
}
