public static class NumberUtil
{
    /// <summary>A number of bytes in the largest fitting unit, rounded down.</summary>
    public static string NumToRam(int bytes) => bytes switch
    {
        >= 1 << 30 => (bytes >> 30) + "GB",
        >= 1 << 20 => (bytes >> 20) + "MB",
        _ => bytes / 1024 + "KB",
    };
}
