public static class TransformUtil
{
    /// <summary>Tries a name or path below the root, then below each child, depth first.</summary>
    public static Node? RecursiveFindTransform(Node root, string name)
    {
        if (root.Find(name) is { } found) return found;
        foreach (var child in root.Children) if (RecursiveFindTransform(child, name) is { } deeper) return deeper;
        return null;
    }

    public static Node? RecursiveFindGameObject(Node root, string name) => RecursiveFindTransform(root, name);
}
