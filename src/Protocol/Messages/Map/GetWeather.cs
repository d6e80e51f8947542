/*
 * Fetches the weather at a position as a single code. Without a success flag, a response that was
 * never filled has the code None and so reads as unknown weather.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Requests the weather at a position.</summary>
public sealed class GetWeatherRequest(float latitude = 0, float longitude = 0) : MethodMessageRequestBase(Method.GetWeather)
{
    public float Latitude { get; private set; } = latitude;
    public float Longitude { get; private set; } = longitude;

    public override void Describe(Wire wire)
    {
        // Latitude goes first; both are floats, so a swap would go unnoticed.
        Latitude = wire.Float(Latitude);
        Longitude = wire.Float(Longitude);
    }
}

/// <summary>Has no success flag. <see cref="WeatherCode.None"/> means that the weather is unknown.</summary>
public sealed class GetWeatherResponse() : MethodMessageResponseBase(Method.GetWeather)
{
    /// <summary>
    /// The numbers are what is transferred, so renumbering a member would change the meaning of
    /// messages.
    /// </summary>
    public enum WeatherCode
    {
        None = 0,
        Thunderstorm = 1,
        Drizzle = 2,
        Rain = 3,
        Snow = 4,
        Atmosphere = 5,
        Clear = 6,
        Clouds = 7,
    }

    public WeatherCode Code { get; set; }

    public override void Describe(Wire wire) => Code = wire.IntEnum(Code);
}
