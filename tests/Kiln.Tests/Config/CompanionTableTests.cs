/*
 * Checks the readers for pets, their steps, the looks that grow and the levels of growth. The rows
 * refer to each other and to data_all_skill, so the tests load the tables that are referred to
 * first. Faulty references and conditions are logged as errors while the rest of the row stays
 * usable, which is why the tests look at both the log and the row.
 */
using zr;

namespace Kiln.Tests.Config;

/// <summary>Pets and everything that grows.</summary>
public class CompanionTableTests
{
    /// <summary>
    /// Skill 2001 belongs to vocation 2, the other two to everyone. 1002 differs from them in type,
    /// which decides the list of a pet that it ends up in.
    /// </summary>
    private const string Skills = """
        data_all_skill(id INT, type INT, require_race INT)
        2001|2|2
        1001|2|0
        1002|1|0
        """;

    [Fact]
    public void Each_pet_of_a_chain_knows_the_first_one()
    {
        // With unlock_type 4, the condition names the pet that comes before, so 10, 11 and 12 form
        // a chain from the pet whose condition is 0. Pet 13 waits for a pet that doesn't exist,
        // and 14 and 15 wait for each other, which makes three errors.
        using var world = new TableWorld("""
            data_pet(id INT, unlock_type INT, unlock_condition TEXT, rank INT)
            12|4|11|1
            11|4|10|2
            10|4|0|3
            13|4|99|0
            14|4|15|0
            15|4|14|0
            """);
        // This world has no skill table, so the errors of loading it are thrown away before the
        // pets are read.
        world.Load<DBDataAllSkill>("data_all_skill");
        world.TakeErrors();
        var pets = world.Load<DBPet>("data_pet");
        Assert.Equal([10u, 11u, 12u], pets.GetEvolutionIds(10)!);
        Assert.All([10u, 11u, 12u], id => Assert.Equal(10u, pets.GetOnePetInfo(id)!.FirstPetIdInEvolution));
        Assert.Equal(3, world.TakeErrors().Count(error => error.Contains("leads to no first pet")));
        // Sorted by rising rank; 13, 14 and 15 share rank 0 and stay in that order.
        Assert.Equal([13u, 14u, 15u, 12u, 11u, 10u], pets.mSortInfos.Select(pet => pet.Id));
    }

    [Fact]
    public void A_pets_row_says_how_it_is_unlocked_and_what_it_teaches()
    {
        // The meaning of the condition depends on unlock_type: 1 is a player level, 2 an earlier
        // pet with its step, 3 a list of goods with counts. {1002} has no count and [5] has no
        // step, so each is logged and left out.
        using var world = new TableWorld(Skills + "\n\n" + """
            data_pet(id INT, unlock_type INT, unlock_condition TEXT, player_skills TEXT, skills TEXT)
            1|3|[{1001,2},{1002}]|[{1001,1},{2001,5}]|[{1002,1},{2001,3}]
            2|2|[5]||
            3|2|[5,3]||[{9,1}]
            4|1|30||
            """);
        world.Load<DBDataAllSkill>("data_all_skill");
        var pets = world.Load<DBPet>("data_pet");
        var errors = world.TakeErrors();
        Assert.Contains("There is error unlock_condition (id = 1) in data_pet", errors);
        Assert.Contains("There is error unlock_condition (id = 2) in data_pet", errors);
        Assert.Contains("[DBPet] can't find the skill! pet_id = 3 skill_id = 9", errors);

        var pet = pets.GetOnePetInfoByGoodsId(1001)!;
        Assert.Single(pet.UnLockGoodsConditionArray!);
        // The skill bound to vocation 2 comes before the common one, although the cell lists it
        // last. Vocation 3 gets only the common one.
        Assert.Equal([2001u, 1001u], pet.GetVocationPlayerSkills(2)!.Select(skill => skill.skill_id));
        Assert.Equal([1001u], pet.GetVocationPlayerSkills(3)!.Select(skill => skill.skill_id));
        // The skill's type in data_all_skill divides the cell into two lists: 1002 of type 1 goes
        // to Skills and 2001 of type 2 to PassivitySkills.
        Assert.Equal((1002u, 2001u), (Assert.Single(pet.Skills).skill_id, Assert.Single(pet.PassivitySkills).skill_id));
        Assert.Null(pets.GetOnePetInfo(2)!.UnLockPrePetConditionData);
        Assert.Equal(3u, pets.GetOnePetInfo(3)!.UnLockPrePetConditionData!.step_level);
        Assert.Equal(30u, pets.GetOnePetInfo(4)!.UnlockPlayerLevel);
    }

    [Fact]
    public void Goods_lead_to_the_pet_whose_first_step_they_pay_for()
    {
        using var world = new TableWorld("""
            data_pet(id INT, max_step INT)
            2|3
            1|1

            data_pet_step(id INT, step INT, cost TEXT)
            1|1|{700,1}
            2|1|{700,5},{701,1}
            2|2|{702,1}
            """);
        world.Load<DBPet>("data_pet");
        var steps = world.Load<DBPetStep>("data_pet_step");
        // Only the first goods in the cost of step 1 lead to a pet. 701 comes second in its cell
        // and 702 pays for step 2, so both give 0.
        Assert.Equal((2u, 0u, 0u), (steps.GetPetIdByCostGoodsId(700), steps.GetPetIdByCostGoodsId(701), steps.GetPetIdByCostGoodsId(702)));
        // The 3 comes from max_step in data_pet, while the step table has only two rows for this
        // pet.
        Assert.Equal(3u, steps.GetMaxStep(2));
        Assert.Null(steps.GetOneInfo(2, 9));
    }

    [Fact]
    public void Looks_are_sorted_for_display_and_by_the_degree_that_unlocks_them()
    {
        using var world = new TableWorld("""
            data_grow_skin(type INT, id INT, sort_id INT, unlock_type INT, unlock_condition TEXT)
            1|4|2|1|
            1|1|1|2|10
            1|2|3|1|
            1|8|1|2|5
            1|9|9|3|[{20001,5},{20002}]
            """);
        var skins = world.Load<DBGrowSkin>("data_grow_skin");
        // Sorted by sort_id; 1 and 8 share the value 1, and 1 comes first.
        Assert.Equal([1u, 8u, 4u, 2u, 9u], skins.GetSortItemArray(1)!.Select(skin => skin.Id));
        Assert.Contains("There is error unlock_condition (id = 9) in data_grow_skin", world.TakeErrors());
        // Finds the lowest degree above the given one. From 0 that is 5 of look 8, from 5 it is 10
        // of look 1, and from 10 there is none, since an equal degree does not count.
        Assert.Equal((8u, 1u), (skins.GetNextDegreeItem(1, 0)!.Id, skins.GetNextDegreeItem(1, 5)!.Id));
        Assert.Null(skins.GetNextDegreeItem(1, 10));
        Assert.Equal(9u, skins.GetOneSkinInfoByGoodsId(20001)!.Id);
        Assert.Null(skins.GetOneSkinInfoByGoodsId(20002));
    }

    [Fact]
    public void Levels_beyond_a_hundred_are_not_mixed_up_with_other_types()
    {
        // A key of type*100+lv would be 201 for both rows, so one would hide the other.
        using var world = new TableWorld("""
            data_grow_lv(type INT, lv INT, exp INT)
            1|101|7
            2|1|8
            """);
        var levels = world.Load<DBGrowLv>("data_grow_lv");
        Assert.Equal((7u, 8u), (levels.GetOneItem(1, 101)!.Exp, levels.GetOneItem(2, 1)!.Exp));
    }
}
