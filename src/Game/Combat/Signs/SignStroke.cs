namespace MorvaneWorld.Combat;

/// <summary>The line that the player draws, in screen pixels. The template redraws it when it changes.</summary>
public sealed class SignStroke : Component
{
    public const string Normal = "Normal";
    public const string Success = "Success";
    public const string Fail = "Fail";

    private readonly List<Vector2> points = [];

    public event Action? Changed;

    /// <summary>Needs the states <see cref="Normal"/>, <see cref="Success"/> and <see cref="Fail"/>.</summary>
    public required Animator Animator { get; init; }

    public IReadOnlyList<Vector2> Points => points;

    /// <summary>Starts a new stroke that replaces the last one.</summary>
    public void Begin()
    {
        Clear();
        Animator.Play(Normal);
    }

    public void Add(IReadOnlyList<Vector2> path)
    {
        var before = points.Count;
        for (var i = 0; i < path.Count; i++)
        {
            if (points.Count == 0 || points[^1] != path[i])
                points.Add(path[i]);
        }

        if (points.Count > before)
            Changed?.Invoke();
    }

    public void End(bool isSign) => Animator.Play(isSign ? Success : Fail);

    public void Clear()
    {
        points.Clear();
        Changed?.Invoke();
    }
}
