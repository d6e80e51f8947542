namespace MorvaneWorld.Protocol;

/// <summary>Reports the distance walked since the last report, in metres.</summary>
public sealed class DistanceTraveledRequest(int distance = 0) : IntRequest(Method.DistanceTraveled, distance);

/// <summary><see cref="IntResponse.Param"/> is the total distance ever walked.</summary>
public sealed class DistanceTraveledResponse(bool result = false, int total = 0) : IntResponse(Method.DistanceTraveled, result, total);
