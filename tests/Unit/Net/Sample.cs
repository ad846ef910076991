using System.Reflection;

namespace Net;

/// <summary>Fills a message of any class with believable values.</summary>
static class Sample
{
    public static object Make(Type type, Random random, int depth = 0)
    {
        var message = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields().Where(f => f.IsDefined(typeof(AMessageMemberAttribute)) && f.DeclaringType == type))
            field.SetValue(message, Value(field.FieldType, random, depth));
        return message;
    }

    static object? Value(Type type, Random random, int depth)
    {
        if (type == typeof(int)) return random.Next(8) == 0 ? 0 : random.Next(1 << random.Next(1, 31));
        if (type == typeof(long)) return random.NextInt64(1L << random.Next(1, 62));
        if (type == typeof(float)) return random.NextSingle();
        if (type == typeof(bool)) return random.Next(2) == 0;
        if (type == typeof(string)) return new string('曹', random.Next(9)) + random.Next(100);
        if (type == typeof(DateTime)) return new DateTime(2026, 1, 1).AddSeconds(random.Next(30_000_000));
        if (type == typeof(int[])) return new int[random.Next(5)];
        if (type == typeof(long[])) return new long[random.Next(5)];
        if (type.IsSubclassOf(typeof(Release_BaseMessageVo))) return depth < 3 ? Make(type, random, depth + 1) : null;
        var list = (System.Collections.IList)Activator.CreateInstance(type)!;
        if (depth < 2)
            for (var count = random.Next(4); count > 0; count--) list.Add(Value(type.GenericTypeArguments[0], random, depth + 1));
        return list;
    }
}
