/*
 * Reads and stores the player's current objective as a string. Both responses put a success flag
 * first and the string after it, and the one for storing also carries an objective back.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetCurrentObjectiveRequest() : MethodMessageRequestBase(Method.GetCurrentObjective);

/// <summary>If it failed, only the flag is sent.</summary>
public sealed class GetCurrentObjectiveResponse() : MethodMessageResponseBase(Method.GetCurrentObjective)
{
    public bool Success { get; set; }
    public string CurrentObjective { get; set; } = "";

    public override void Describe(Wire wire)
    {
        // The flag is assigned and tested in one step. After a failure CurrentObjective keeps its
        // value, "" by default, so check Success before using it.
        if (!(Success = wire.Bool(Success)))
            return;
        CurrentObjective = wire.String(CurrentObjective);
    }
}

/// <summary>Stores the localization term of the player's current objective.</summary>
public sealed class SetCurrentObjectiveRequest(string currentObjective = "") : MethodMessageRequestBase(Method.SetCurrentObjective)
{
    public string CurrentObjective { get; private set; } = currentObjective;

    public override void Describe(Wire wire) => CurrentObjective = wire.String(CurrentObjective);
}

/// <summary>If it failed, only the flag is sent.</summary>
public sealed class SetCurrentObjectiveResponse() : MethodMessageResponseBase(Method.SetCurrentObjective)
{
    public bool Success { get; set; }
    public string CurrentObjective { get; set; } = "";

    public override void Describe(Wire wire)
    {
        // The same order as in the query's response: flag first, and the string is only touched if
        // it is true.
        if (!(Success = wire.Bool(Success)))
            return;
        CurrentObjective = wire.String(CurrentObjective);
    }
}
