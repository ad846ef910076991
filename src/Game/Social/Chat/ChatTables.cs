namespace Game.Chat;

public sealed class Release_EmojiConfigVo : Release_BaseConfigVo
{
    public string nameChinese = ""; // as typed: "/" and two characters
    public string icon = "";

    public string name => nameChinese;
}

/// <summary>A line that the game itself writes into the chat.</summary>
public sealed class Release_ChatTipConfigVo : Release_BaseConfigVo
{
    public string events = "", details = "", textc = "";
    public int view;            // 1 hearsay, 2 event of the country, else system
    public string linktextc = "", linktips = "";
    public int ontips;          // 1: also on the news ticker
    public string desc = "";

    public bool isMarquee;

    public string text => textc;
    public string linktext => linktextc;

    public override void Init() => isMarquee = ontips == 1;
}
