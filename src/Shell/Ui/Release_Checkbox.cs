using Engine;

public delegate void OnCheckBoxStateChange(Release_Checkbox checkbox, bool state);
public delegate void OnCheckBoxClick(Release_Checkbox checkbox);

/// <summary>A box to tick, or one of a group of which one is ticked at most.</summary>
public sealed class Release_Checkbox : Release_GameObject
{
    Button uiButton = null!;
    Node? checkmark;
    OnCheckBoxClick? onClick;
    OnCheckBoxStateChange? onStateChange;
    List<Release_Checkbox> checkboxGroup = [];
    Release_Label? selectedLab, uncheckLab;
    bool isChecked, enabled = true;

    /// <summary>A click takes the tick away again.</summary>
    public bool canEmpty;

    public Release_Checkbox() : base(eComponentType.Checkbox) { }

    public override void Init()
    {
        uiButton = Go.GetOrAddComponent<Button>();
        uiButton.Hover = uiButton.Pressed = Color.White;
        uiButton.Clicked = Click;
        checkmark = Go.Find("checkmark");
        if (checkmark == null)
        {
            Log.Error($"BCCheckbox checkmark not found : {Place}");
            return;
        }
        checkmark.SetActive(false);
        selectedLab = Wrap("selected");
        uncheckLab = Wrap("uncheck");
        ShowState(false);

        Release_Label? Wrap(string name)
        {
            if (Go.Find(name) is not { } node) return null;
            var label = new Release_Label { Go = node, Panel = Panel };
            label.Init();
            return label;
        }
    }

    public void SetStateChange(OnCheckBoxStateChange? changed) => onStateChange = changed;
    public void SetOnClick(OnCheckBoxClick? click) => onClick = click;

    public void SetGroup(List<Release_Checkbox> group)
    {
        checkboxGroup = group;
        if (!group.Contains(this)) group.Add(this);
    }

    void Click()
    {
        onClick?.Invoke(this);
        if (enabled) SetValue(!canEmpty || !isChecked);
    }

    public bool IsChecked
    {
        get => isChecked;
        set { if (enabled) SetValue(value); }
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (!value)
            {
                SetValue(false);
                checkboxGroup.Remove(this);
            }
            else if (!checkboxGroup.Contains(this)) checkboxGroup.Add(this);
            enabled = value;
        }
    }

    /// <summary>Ticks or clears the box, clears the one of its group that was ticked, and tells both; this one also when nothing changed.</summary>
    public void SetValue(bool value)
    {
        if (value && checkboxGroup.Find(c => c != this && c.isChecked) is { } other)
        {
            other.isChecked = false;
            other.ShowState(false);
            other.onStateChange?.Invoke(other, false);
        }
        isChecked = value;
        ShowState(value);
        onStateChange?.Invoke(this, value);
    }

    /// <summary>Takes over what is so already, without telling anybody.</summary>
    public void Follow(bool value)
    {
        isChecked = value;
        ShowState(value);
    }

    /// <summary>Changes only what is seen.</summary>
    public void SetCheckmark(bool value) => ShowState(value);

    void ShowState(bool value)
    {
        checkmark?.SetActive(value);
        selectedLab?.SetActive(value);
        uncheckLab?.SetActive(!value);
    }

    public string TabLab
    {
        set
        {
            if (selectedLab != null) selectedLab.Text = value;
            if (uncheckLab != null) uncheckLab.Text = value;
        }
    }
}
