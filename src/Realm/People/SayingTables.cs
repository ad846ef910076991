namespace Realm.People;

/// <summary>What an invented lord talks about, or answers to.</summary>
public enum Talk { Idle = 1, Attack, Defence, Greeting, Answer, War, Remark }

public sealed class SayingConfigVo : Release_BaseConfigVo
{
    public int kind;             // a Talk
    public int level, day;       // of the speaker and of the realm, from which on somebody says it
    public string textChinese = ""; // {0}: the town fought for
}
