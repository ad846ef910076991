namespace Realm.Email;

/// <summary>A letter that the realm writes: {0} and so on are words of the moment.</summary>
public sealed class LetterConfigVo : Release_BaseConfigVo
{
    public string titleChinese = "", contentChinese = "";
    public string gifts = ""; // "item|count" joined by ";"
    public int days;          // until it is gone, 0 for one that stays
}
