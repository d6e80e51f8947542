using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace MorvaneWorld.Platform;

/// <summary>
/// Caches downloaded files on this device for four weeks, by a name that the caller chooses. Errors are only logged, because files can be
/// downloaded again.
/// </summary>
public sealed partial class CachingManager(DataFolder dataFolder)
{
    private const string CacheFileExtension = ".kxt";
    private const string Unfinished = ".part";
    private const int MaxFileSize = 50_000_000;
    private static readonly TimeSpan ExpirationTime = TimeSpan.FromHours(672);
    private readonly string cacheDirectoryPath = dataFolder.File("cache");

    /// <summary>Creates the folder and deletes old files.</summary>
    public void Initialize()
    {
        try
        {
            Directory.CreateDirectory(cacheDirectoryPath);
            foreach (var file in Directory.EnumerateFiles(cacheDirectoryPath))
            {
                // Unfinished files are left over from an interrupted run. The folder may be a link to one with files of other programs.
                if (OwnNames().Match(Path.GetFileName(file)) is { Success: true } name && (name.Groups[1].Success || IsOld(file)))
                    File.Delete(file);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cache of pictures cannot be cleared: {exception.Message}");
        }
    }

    /// <summary>Returns whether the file is now in the cache. Large files are not cached.</summary>
    public bool AddFile(byte[] bytes, string fileName)
    {
        if (bytes.Length > MaxFileSize)
            return false;
        try
        {
            Directory.CreateDirectory(cacheDirectoryPath);
            // Written to a temporary file first, so that an incomplete file is never used.
            var temporary = $"{PathOf(fileName)}.{Guid.NewGuid():n}{Unfinished}";
            File.WriteAllBytes(temporary, bytes);
            File.Move(temporary, PathOf(fileName), overwrite: true);
            MWLogger.Log(MWLoggerGroup.Cache, $"Cached {fileName}, {bytes.Length} bytes");
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{fileName}\" cannot be cached: {exception.Message}");
            return false;
        }
    }

    public byte[]? GetFile(string fileName)
    {
        try
        {
            return HasFile(fileName) ? File.ReadAllBytes(PathOf(fileName)) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{fileName}\" cannot be read from the cache: {exception.Message}");
            return null;
        }
    }

    public void DeleteFile(string fileName)
    {
        try
        {
            File.Delete(PathOf(fileName));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{fileName}\" cannot be deleted from the cache: {exception.Message}");
        }
    }

    public bool HasFile(string fileName) => File.Exists(PathOf(fileName));

    /// <summary>Converts any name to a valid file name.</summary>
    public static string GetHashedNamed(string fileName) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(fileName)).AsSpan(0, 16));

    [GeneratedRegex(@"^[\da-f]{32}\.kxt(\..+\.part)?$")]
    private static partial Regex OwnNames();

    private static bool IsOld(string file) => DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > ExpirationTime;

    private string PathOf(string fileName) => Path.Combine(cacheDirectoryPath, GetHashedNamed(fileName) + CacheFileExtension);
}
