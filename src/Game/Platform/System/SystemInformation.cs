/*
 * Reports Android whatever device the game runs on.
 */
namespace MorvaneWorld.Platform;

public sealed class SystemInformation : ISystemInformation
{
    public OperatingSystem System => OperatingSystem.Android;
}
