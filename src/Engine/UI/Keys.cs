namespace Engine;

/// <summary>Gets what is typed while its node has the focus.</summary>
public interface IKeyTarget
{
    void OnFocus(bool focused);
}
