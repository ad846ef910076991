namespace Pilot;

/// <summary>The errors that were logged, and which of them the script wanted.</summary>
sealed class ErrorLines(bool print)
{
    const int TailLength = 25;

    readonly Queue<string> _tail = new();
    readonly Queue<string> _errors = new();

    /// <summary>An error that is to come next.</summary>
    public string? Wanted { get; private set; }

    public void Take(string text, bool error)
    {
        if (print) Console.WriteLine((error ? "! " : "  ") + text);
        lock (_tail)
        {
            if (_tail.LastOrDefault() != text) _tail.Enqueue(text); // what is said over and over tells nothing more
            if (_tail.Count > TailLength) _tail.Dequeue();
            if (!error) return;
            if (Wanted != null && text.Contains(Wanted)) Wanted = null;
            else _errors.Enqueue(text);
        }
    }

    public void Want(string text)
    {
        lock (_tail)
        {
            if (_errors.TryPeek(out var next))
            {
                if (!next.Contains(text)) throw new ScriptException($"the next error is: {next}");
                _errors.Dequeue();
            }
            else Wanted = text;
        }
    }

    public void Check()
    {
        lock (_tail)
            if (_errors.Count > 0) throw new ScriptException($"{_errors.Count} errors were logged:\n  " + string.Join("\n  ", _errors.Take(10)));
    }

    /// <summary>What went wrong since somebody asked.</summary>
    public string[] Flush()
    {
        lock (_tail)
        {
            string[] all = [.. _errors];
            _errors.Clear();
            return all;
        }
    }

    public string Tail()
    {
        lock (_tail) return "\n  the log ends with\n    " + string.Join("\n    ", _tail);
    }
}
