namespace Game.World;

/// <summary>One of the foremost in a country war's battle, or the player himself.</summary>
public sealed class Release_ComponentGameWarItem : Release_BaseComponentView
{
    const int Unranked = 172;

    public Release_Label lb_rank_num = null!, lb_rank_name = null!, lb_rank_point = null!;
    public Release_Sprite sp_rank_num = null!;
    public int index { get; private set; }

    public override void GetCom() => panel!.Fill(this);

    public void Init(int index)
    {
        this.index = index;
        var medal = BCountryWarMgr.Ins.GetRankSprName(index);
        sp_rank_num.SetActive(medal != "");
        sp_rank_num.SetSpriteName(medal);
        lb_rank_num.SetActive(medal == "");
        lb_rank_num.Text = (index + 1).ToString();
    }

    public void UpdateItem(string name, int point) => (lb_rank_name.Text, lb_rank_point.Text) = (name, point.ToString());

    public void InitMyRank()
    {
        foreach (var label in (ReadOnlySpan<Release_Label>)[lb_rank_num, lb_rank_name, lb_rank_point]) label.SetColor(new(0, 1, 0));
    }

    public void UpdateMyRank(int myRank, int myPoint)
    {
        lb_rank_num.SetActive(true);
        sp_rank_num.SetActive(false);
        lb_rank_num.Text = myPoint < Release_CountryWarData.Ins.todayRankNeedPoint ? Text(Unranked) : (myRank + 1).ToString();
        UpdateItem(Role?.rolename ?? "", myPoint);
    }
}
