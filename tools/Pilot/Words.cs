namespace Pilot;

/// <summary>The words of a script line, read one after another. A quoted word may hold blanks and is known as such.</summary>
public sealed class Words
{
    readonly List<(string Text, bool Quoted)> _words = [];
    int _next;

    public Words(string line)
    {
        for (var i = 0; i < line.Length;)
        {
            if (char.IsWhiteSpace(line[i])) { i++; continue; }
            if (line[i] == '#' && (_words.Count == 0 || i + 1 == line.Length || !char.IsAsciiDigit(line[i + 1]))) break; // "#2" is a number
            var quoted = line[i] == '"';
            var end = quoted ? line.IndexOf('"', i + 1) : i;
            if (quoted && end < 0) throw new ScriptException("a quote is not closed");
            if (!quoted) while (end < line.Length && !char.IsWhiteSpace(line[end])) end++;
            _words.Add((quoted ? line[(i + 1)..end].Replace("\\n", "\n") : line[i..end], quoted));
            i = quoted ? end + 1 : end;
        }
    }

    public bool End => _next == _words.Count;
    /// <summary>What follows, with its quotes: lines to play later.</summary>
    public string Lines { get { var lines = string.Join(' ', _words.Skip(_next).Select(static w => w.Quoted ? $"\"{w.Text}\"" : w.Text)); _next = _words.Count; return lines; } }
    public string Rest { get { var rest = string.Join(' ', _words.Skip(_next).Select(w => w.Text)); _next = _words.Count; return rest; } }

    public bool Try(string word)
    {
        if (End || _words[_next].Quoted || _words[_next].Text != word) return false;
        _next++;
        return true;
    }

    public string Next(string what) => End ? throw new ScriptException($"{what} is missing") : _words[_next++].Text;

    public float Number(string what)
    {
        var word = Next(what);
        if (float.TryParse(word, System.Globalization.CultureInfo.InvariantCulture, out var number)) return number;
        throw new ScriptException($"{what}: {word} is no number");
    }

    public string? Quoted() => !End && _words[_next].Quoted ? _words[_next++].Text : null;
    public string? Numbered() => !End && _words[_next] is { Quoted: false, Text: ['#', ..] } ? _words[_next++].Text[1..] : null;

    public void Done()
    {
        if (!End) throw new ScriptException($"too much: {Rest}");
    }
}

/// <summary>A script line that can't be carried out; the message says why.</summary>
public sealed class ScriptException(string message) : Exception(message);
