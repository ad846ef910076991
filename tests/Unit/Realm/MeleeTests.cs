using Game.Fight;
using Realm.Battle;
using Xunit;

/// <summary>Blows that are struck on open ground.</summary>
public sealed class MeleeTests
{
    const int Dodged = 0, Struck = 9, Encouragement = 2005, PoisonedArrows = 3015, Poison = 30404, Militia = 5000101;

    /// <summary>Every throw of the dice ends alike.</summary>
    sealed class Fate(int roll) : Random
    {
        public override int Next(int maxValue) => roll;
    }

    sealed class Yard(Release_MapJsonData ground, int roll) : Melee(ContentTables.Store, ground, new Fate(roll))
    {
        public Fighter Add(EGroupCamp side, PosPoint at) =>
            Join(ContentTables.Store.Get<Release_MonsterConfigVo>(Militia)!, EBattleCamp.monster_help_atk, side, at)!;

        public void Use(Fighter general, int art) => Use(general, ContentTables.Store.Get<Release_SkillConfigVo>(art)!);
        public void Fell(Fighter fighter) => Harm(fighter, null, fighter.Hp);

        protected override void Command(float seconds) { }
    }

    static (Yard, Fighter Archer, Fighter Target) Begin(int roll)
    {
        var ground = new Release_MapJsonData();
        ground.Init($$"""{"mapId":"1","cellWidth":40,"cellHeight":20,"cellWidthCount":9,"cellHeightCount":9,"cellArray":"{{new string('1', 81)}}"}""", 2000);
        var yard = new Yard(ground, roll);
        var (archer, target) = (yard.Add(EGroupCamp.attack, new(5, 5)), yard.Add(EGroupCamp.def, new(7, 5)));
        (target.Blow, target.Hp, target.MaxHp) = (null, 1000000, 1000000);
        return (yard, archer, target);
    }

    [Theory]
    [InlineData(Dodged, false)]
    [InlineData(Struck, true)]
    public void Who_dodges_a_poisoned_arrow_is_not_poisoned(int roll, bool poisoned)
    {
        var (yard, archer, target) = Begin(roll);
        archer.Blow = ContentTables.Store.Get<Release_SkillConfigVo>(PoisonedArrows);
        var landed = false;
        for (var i = 0; i < 20 && !landed; i++) landed = yard.Step(0.2f).endAttackList.Count > 0;
        Assert.True(landed);
        Assert.Equal(poisoned, target.Has(Poison));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_second_art_lands_when_the_first_is_over_unless_the_general_has_fallen(bool falls, bool poisoned)
    {
        var (yard, general, target) = Begin(Struck);
        general.Blow = null;
        yard.Use(general, Encouragement);
        yard.Use(general, PoisonedArrows);
        for (var i = 0; i < 5; i++) yard.Step(0.2f);
        Assert.False(target.Has(Poison));
        if (falls) yard.Fell(general);
        for (var i = 0; i < 8; i++) yard.Step(0.2f);
        Assert.Equal(poisoned, target.Has(Poison));
    }
}
