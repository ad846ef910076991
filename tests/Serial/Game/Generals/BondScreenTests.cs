using Game.General;
using Xunit;

public sealed class BondScreenTests : IDisposable
{
    readonly Player _player = new();
    readonly Rehearsal _rehearsal = new();

    public void Dispose()
    {
        _rehearsal.Dispose();
        _player.Dispose();
    }

    [Fact]
    public void A_bond_begins_with_whose_card_it_is_on_and_else_keeps_its_order()
    {
        var bond = Release_ConfigManager.g_Ins.GetList<Release_FetterConfigVo>()!.Find(static row => row.leaderArr.Length == 3)!;
        var (first, second, third) = (bond.leaderArr[0], bond.leaderArr[1], bond.leaderArr[2]);
        Assert.Equal([second, first, third], Shown(second));
        Assert.Equal([third, second, first], Shown(third));
        Assert.Equal([first, second, third], Shown(first));

        IEnumerable<int> Shown(int general)
        {
            var card = MediatorMgr.g_Ins.GetBaseMediator<Release_GeneralIntroMediator>()!;
            card.OpenUI(general * 100);
            card.ShowGeneralFetterInfo(true);
            var bonds = ((Release_Grid)card.GetCom("(Grid)grid_fetter")!).viewList.Cast<Release_ComponentFetterView>();
            return bonds.Select(static view => view.spl_icon.viewList.Cast<Release_ComponentGeneralHeadView>())
                .Select(static heads => heads.Select(static head => head.leaderConfigVo!.id / 100))
                .First(members => members.Order().SequenceEqual(bond.leaderArr.Order()));
        }
    }
}
