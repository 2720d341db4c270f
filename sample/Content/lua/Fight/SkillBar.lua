-- The skill bar's own script. The buttons of the skills work by themselves; only the change of target needs it.

local Widgets = require("System.Widgets")

local SkillBar = class()

function SkillBar:Init(object)
  Widgets.OnClick(object.Transform, "TargetButton", function()
    ClientEventMgr.Instance:FireEvent(zr.ClientEvent.CE_CHANGE_LOCKTARGET)
  end)
end

return SkillBar
