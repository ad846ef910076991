/// <summary>Names of files below the resource folder, as lists and archives from elsewhere give them.</summary>
static class ResourceName
{
    /// <summary>False for a name that is absolute or climbs out of its folder.</summary>
    public static bool IsInside(string name) =>
        name.Length > 0 && name[0] is not ('/' or '\\') && !name.Contains(':') && !name.Contains('\0') && !name.Split('/', '\\').Contains("..");
}
