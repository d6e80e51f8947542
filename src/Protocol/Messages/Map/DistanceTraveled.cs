namespace MorvaneWorld.Protocol;

/// <summary>Reports the metres walked since the last report.</summary>
public sealed class DistanceTraveledRequest(int distance = 0) : IntRequest(Method.DistanceTraveled, distance);

/// <summary><see cref="IntResponse.Param"/> is all that the player ever walked.</summary>
public sealed class DistanceTraveledResponse(bool result = false, int total = 0) : IntResponse(Method.DistanceTraveled, result, total);
