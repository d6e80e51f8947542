namespace MorvaneWorld.Combat;

/// <summary>Requests slow motion until the request is withdrawn. The request with the highest priority applies.</summary>
/// <param name="Priority">One of the constants of <see cref="TimeScaleController"/>.</param>
public sealed record ChangeTimeScale(int Priority, TimeScaleRequestData RequestData);

public sealed record RemoveTimeScaleEffect(object Requester);

/// <summary>Repeated requests by the same requester keep the target of the first.</summary>
public sealed class TimeScaleRequestData(object requester, float targetValue, float changeTime) : RequestData(requester)
{
    public float TargetValue { get; } = targetValue;

    /// <summary>Duration of the transition, in real seconds.</summary>
    public float ChangeTime { get; } = changeTime;

    public override string ToString() => $"Target value: {TargetValue}. change time: {ChangeTime}";
}
