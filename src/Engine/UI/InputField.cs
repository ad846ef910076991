namespace Engine;

/// <summary>One line of text that the player types.</summary>
public sealed class InputField : Component, ITouchable, IKeyTarget
{
    string _value = "", _placeholder = "";

    public string Value
    {
        get => _value;
        set
        {
            value = Accept(value ?? "");
            if (_value == value) return;
            _value = value;
            Changed?.Invoke();
        }
    }

    public string Placeholder { get => _placeholder; set => _placeholder = value ?? ""; }
    public bool Password { get; set; }
    /// <summary>The most characters it takes; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>Gets the text so far, the place and the new character; gives the character to take, or '\0' for none.</summary>
    public Func<string, int, char, char>? Validator { get; set; }
    public Action? Changed { get; set; }
    public Action? Submitted { get; set; }

    string Accept(string text) => Limit > 0 && text.Length > Limit ? text[..Limit] : text;

    void IKeyTarget.OnFocus(bool focused) { }
}
