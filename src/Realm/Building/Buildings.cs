using Game.Building;
using Game.Login;

namespace Realm.Building;

public sealed class City
{
    public List<Release_BuildingMessageVo> Buildings = [];
    public Release_BuildEventInfo Events = new();
}

public sealed class Buildings : Feature
{
    /// <summary>A young city: every building has its place, and those that ask for nothing stand already.</summary>
    public override void Created(Role role)
    {
        if (role.Invented) return;
        foreach (var row in Realm.Tables.GetList<Release_BuildingConfigVo>() ?? [])
            role.State<City>().Buildings.Add(new Release_BuildingMessageVo
            {
                buildingid = row.id, roleid = role.Id, level = row.level_demand <= 1 && row.dicBuildingId_Level.Count == 0 ? 1 : 0,
                startProduceTime = Now,
            });
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        snapshot.builds = role.State<City>().Buildings;
        snapshot.buildEventInfo = role.State<City>().Events;
    }

    [Operator("building", "a building's level, for example: building 12 1 for an inn")]
    void SetLevel(Role role, int building, int level)
    {
        var record = role.State<City>().Buildings.Find(b => b.buildingid == building) ?? throw new OperatorException($"there is no building {building}");
        record.level = level;
    }
}
