/*
 * Reports the player's position, moves the player and records their track by passing console
 * commands on to the location module, the walker controls and the tracking. RecordTrack has to
 * come before SaveTrack, which otherwise only returns a hint.
 */
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>Console commands for the player's position.</summary>
public sealed class LocationCommands(LocationModule location, WalkerControls controls, GpsDataTracking tracking)
{
    private bool isRecording;

    [Command("Where", "Place, cell and heading of the player.")]
    public string Where()
    {
        var place = location.PlayerLocation;
        var cell = location.GetPlayerS2CellId(MapTile.Level);
        return FormattableString.Invariant(
            $"{place.LatDegrees:0.000000},{place.LngDegrees:0.000000} in cell {cell:x}, heading {location.PlayerHeading:0}");
    }

    [Command("JumpTo", "Puts the player at a latitude and longitude.")]
    public void JumpTo(float latitude, float longitude) => controls.JumpTo(S2LatLng.FromDegrees(latitude, longitude));

    [Command("RecordTrack", "Writes the player's way down from now on.")]
    public void RecordTrack()
    {
        // Initialize subscribes to the provider on each call, so a second call would record every
        // reading twice.
        if (!isRecording)
            tracking.Initialize();
        isRecording = true;
    }

    /// <summary>
    /// Saving neither ends nor empties the recording, so a later file repeats the earlier readings
    /// that are still kept.
    /// </summary>
    [Command("SaveTrack", "Saves the recorded way; --track walks it again.")]
    public string SaveTrack() => isRecording ? tracking.SaveGpsDataRecordsToFileAsJson() : "Nothing was recorded: RecordTrack begins.";
}
