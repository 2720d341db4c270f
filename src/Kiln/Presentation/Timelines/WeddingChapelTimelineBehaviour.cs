using System.Collections;
using Hearth;
using KilnEngine;
using zr;

/// <summary>Replaces the two stand-ins of the wedding cut-scene with the real couple, and connects its skip button.</summary>
public class WeddingChapelTimelineBehaviour : Behaviour
{
    /// <summary>Model ids by vocation and gender, which are both numbered from 1.</summary>
    private List<List<uint>> _modelIds = [];

    protected override void OnCreated()
    {
        _modelIds = DBTextResource.ParseArrayUintUint(SceneHelp.Instance.IsInWeddingInstance
            ? GameConstHelper.GetString("GAME_WEDDING_DRAMA_TIMELINE_COUPLE_MODEL_IDS")
            : GameConstHelper.GetString("GAME_WEDDING_DRAMA_TIMELINE_COUPLE_MODEL_IDS_2"));
        if (GetComponent<TimelineDirector>() is { } director)
            CastCouple(director);

        if (Transform.Find("UI/Canvas/SkipButton")?.GetComponent<Button>() is not { } skip)
            return;
        // Handlers already on the button are dropped, so that a click does only what is added
        // here.
        skip.Clicked.RemoveAll();
        skip.Clicked.Add(() => TimelineManager.Instance.StopAll(true));
    }

    /// <summary>If a partner's vocation is unknown, the stand-in stays.</summary>
    private void CastCouple(TimelineDirector director)
    {
        MarryHelper.GetWeddingCoupleJobs(out var leftJob, out var rightJob);
        MarryHelper.GetWeddingCoupleGender(out var leftGender, out var rightGender);
        // Tracks without an object form a group with a null key, which is reported below. The
        // groups are complete before the loop starts, so later changes of binding do not alter
        // them.
        foreach (var tracks in director.Tracks.Where(track => track.Group == "Mate").GroupBy(director.GetBinding))
        {
            if (tracks.Key is not { } standIn)
            {
                foreach (var track in tracks)
                    GameDebug.LogError($"Player wedding chapel timeline {Name} error!!! {track.Name} 's binding object is null!!!");
                continue;
            }

            // Any other name yields job 0, and is passed over like an unknown vocation.
            var (job, gender) = standIn.Name switch { "Mate_L" => (leftJob, leftGender), "Mate_R" => (rightJob, rightGender), _ => default };
            if (job == 0)
                continue;
            standIn.SetActive(false);
            ResourceLoader.Instance?.StartRoutine(LoadActorTemplateCoroutine(standIn, director, tracks, job, gender));
        }
    }

    private IEnumerator LoadActorTemplateCoroutine(
        SceneObject standIn, TimelineDirector director, IEnumerable<TimelineTrack> tracks, uint job, byte gender)
    {
        // Vocation 2 and gender 1 pick _modelIds[1][0]. A vocation beyond the table gives null,
        // and a gender outside its row ends the routine before the index is used.
        if (_modelIds.ElementAtOrDefault((int)job - 1) is not { } ids || gender < 1 || gender > ids.Count)
            yield break;
        if (ModelHelper.GetModel(ids[gender - 1]) is not { } model)
        {
            GameDebug.LogError("Load actor template error, can not find model:" + ids[gender - 1]);
            yield break;
        }

        var (path, loaded) = ($"Assets/Res/{model.Model}.template", new TemplateResource());
        yield return ResourceLoader.Instance!.load_template(path, loaded);
        if (loaded.obj_ is null)
        {
            GameDebug.LogError($"Load actor template {path} error, can not load template!");
            yield break;
        }

        // The cut-scene went away during the load; the new object has no parent yet and would be
        // left in the scene.
        if (!standIn.IsAlive())
        {
            DestroyNow(loaded.obj_);
            yield break;
        }

        var partner = OnActorTemplateLoadSuccess(loaded.obj_, standIn, model.Scale);
        foreach (var track in tracks)
            director.SetBinding(track, partner);
    }

    private static SceneObject OnActorTemplateLoadSuccess(SceneObject partner, SceneObject standIn, float scale)
    {
        partner.Name = standIn.Name;
        partner.StandBelow(standIn.Transform.Parent, scale);
        partner.AnimateAlways();
        DestroyNow(standIn);
        return partner;
    }
}
