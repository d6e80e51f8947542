/*
 * Declares a record without data, so two instances always compare equal.
 */
namespace MorvaneWorld.World;

public sealed record WeatherConditionsUpdated;
