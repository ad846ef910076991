using Game.Login;
using Game.World;

namespace Realm.World;

public sealed class Map
{
    public Dictionary<int, Release_TownMessageVo> Towns = [];
}

public sealed class Towns : Feature
{
    const int Peace = 1;

    /// <summary>Every town of the table is on the map, also one that an author added since.</summary>
    public override void Start()
    {
        var towns = Realm.Store.Get<Map>(0).Towns;
        foreach (var row in Realm.Tables.GetList<Release_TownConfigVo>() ?? [])
            towns.TryAdd(row.id, new Release_TownMessageVo
            {
                cityid = row.id, camp = row.camp, status = Peace, star = row.star, towntap = row.towntap, guardNum = row.guard_num,
            });
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) =>
        snapshot.citys = [.. Realm.Store.Get<Map>(0).Towns.Values];
}
