namespace MorvaneWorld.Protocol;

public sealed class GetCurrentObjectiveRequest() : MethodMessageRequestBase(Method.GetCurrentObjective);

/// <summary>Ends after a failed flag.</summary>
public sealed class GetCurrentObjectiveResponse() : MethodMessageResponseBase(Method.GetCurrentObjective)
{
    public bool Success { get; set; }
    public string CurrentObjective { get; set; } = "";

    public override void Describe(Wire wire)
    {
        if (!(Success = wire.Bool(Success)))
            return;
        CurrentObjective = wire.String(CurrentObjective);
    }
}

/// <summary>Stores the term under which the player reads what to do next.</summary>
public sealed class SetCurrentObjectiveRequest(string currentObjective = "") : MethodMessageRequestBase(Method.SetCurrentObjective)
{
    public string CurrentObjective { get; private set; } = currentObjective;

    public override void Describe(Wire wire) => CurrentObjective = wire.String(CurrentObjective);
}

/// <summary>Ends after a failed flag.</summary>
public sealed class SetCurrentObjectiveResponse() : MethodMessageResponseBase(Method.SetCurrentObjective)
{
    public bool Success { get; set; }
    public string CurrentObjective { get; set; } = "";

    public override void Describe(Wire wire)
    {
        if (!(Success = wire.Bool(Success)))
            return;
        CurrentObjective = wire.String(CurrentObjective);
    }
}
