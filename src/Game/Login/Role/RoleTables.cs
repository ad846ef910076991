namespace Game.Login;

/// <summary>A level of the role.</summary>
public sealed class Release_PlayersLevelConfigVo : Release_BaseConfigVo
{
    public long exp;               // from the level below to this one
    public long totalExp;
    public int atk, def;           // added to every general
    public string reward = "", num = "";
    public float exp_people;       // for an enemy felled in a siege
    public float exp_vehicle;
    public int exp_flag, reward_bonus;
    public int military;           // factor of the merit that a merit level needs
    public float exp_guarp;        // experience factor for an hour of guarding

    public List<int> rewardIdList = [], numList = [];

    public override void Init()
    {
        rewardIdList = Cells.Ints(reward);
        numList = Cells.Ints(num);
    }
}
