namespace MorvaneWorld.World;

public readonly record struct HeadingUpdatedSignal(float Heading);
