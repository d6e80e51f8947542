using MorvaneWorld.Core;

namespace MorvaneWorld.Combat;

/// <summary>Reports one swipe a gesture. A press arms it, a reported swipe disarms it.</summary>
public interface ISwipeChecker
{
    IInputController GetInputController();

    Vector3 GetPointerPosition();

    void Update();

    /// <summary>Lets a pointer that is still held swipe again.</summary>
    void ResumeDetection();

    void PauseDetection();

    bool IsDetecting();
}
