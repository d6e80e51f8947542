namespace MorvaneWorld.Combat;

/// <summary>Detects at most one swipe per gesture. A press enables detection, a detected swipe disables it.</summary>
public interface ISwipeChecker
{
    IInputController GetInputController();

    Vector3 GetPointerPosition();

    void Update();

    /// <summary>Enables detection again while the pointer is still held.</summary>
    void ResumeDetection();

    void PauseDetection();

    bool IsDetecting();
}
