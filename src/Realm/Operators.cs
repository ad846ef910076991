using System.Globalization;
using System.Reflection;
using System.Text;

namespace Realm;

/// <summary>An operator command that can't be carried out; the message says why.</summary>
public sealed class OperatorException(string message) : Exception(message);

/// <summary>
/// The commands for the realm's operator. A command's words become the arguments of its method: numbers, words, dates and roles.
/// A role is named with "@name" or "@id"; without one, the player who came last is meant. The last text takes the rest of the line.
/// </summary>
sealed class Operators
{
    readonly SortedDictionary<string, (OperatorAttribute Command, Feature Feature, MethodInfo Method)> _commands = new(StringComparer.Ordinal);

    public void Add(OperatorAttribute command, Feature feature, MethodInfo method) => _commands.Add(command.Name, (command, feature, method));

    public string Run(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        if (words is ["help"]) return Help();
        for (var length = Math.Min(2, words.Count); length > 0; length--)
            if (_commands.TryGetValue(string.Join(' ', words[..length]), out var found))
                return Call(found.Feature, found.Method, words[length..]);
        throw new OperatorException($"no such command: {line} (try help)");
    }

    static string Call(Feature feature, MethodInfo method, List<string> words)
    {
        var parameters = method.GetParameters();
        var arguments = new object?[parameters.Length];
        for (var i = 0; i < parameters.Length; i++)
            arguments[i] = Argument(feature.Realm, parameters[i], words, i == parameters.Length - 1);
        if (words.Count > 0) throw new OperatorException($"too much: {string.Join(' ', words)}");
        try { return method.Invoke(feature, BindingFlags.DoNotWrapExceptions, null, arguments, null) as string ?? ""; }
        catch (Refused refused) { throw new OperatorException(refused.Message); }
    }

    static object? Argument(Server realm, ParameterInfo parameter, List<string> words, bool last)
    {
        var type = parameter.ParameterType;
        if (type == typeof(Role)) return RoleOf(realm, words);
        if (words.Count == 0) return parameter.HasDefaultValue ? parameter.DefaultValue : throw new OperatorException($"{parameter.Name} is missing");
        var word = type == typeof(string) && last ? string.Join(' ', words) : words[0];
        if (type == typeof(string) && last) words.Clear();
        else words.RemoveAt(0);
        try
        {
            return type.IsEnum ? Enum.Parse(type, word, ignoreCase: true) : Convert.ChangeType(word, type, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            throw new OperatorException($"{parameter.Name}: {word} is no {type.Name}");
        }
    }

    static Role RoleOf(Server realm, List<string> words)
    {
        if (words is [['@', .. var name], ..])
        {
            words.RemoveAt(0);
            return realm.Find(name) ?? (long.TryParse(name, out var id) ? realm.Find(id) : null) ?? throw new OperatorException($"nobody is called {name}");
        }
        return realm.Roles.Where(r => !r.Invented).MaxBy(r => (r.Online, r.Life.LastSeen, r.Id)) ?? throw new OperatorException("there is no player yet");
    }

    string Help()
    {
        var text = new StringBuilder();
        foreach (var (name, (command, _, method)) in _commands)
        {
            text.Append(name);
            foreach (var p in method.GetParameters())
                text.Append(p.ParameterType == typeof(Role) ? " [@role]" : p.HasDefaultValue ? $" [{p.Name}]" : $" {p.Name}");
            text.Append(command.Help == "" ? "" : $"   {command.Help}").Append('\n');
        }
        return text.Append("stop   closes the realm: every connection ends, new ones are refused\nstart   opens it again").ToString();
    }
}
