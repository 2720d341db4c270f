-- Shows newly learned skills one after the other, and opens the button of each when its picture has arrived there.

local Events = require("System.Events")

local WINDOW = "UINewSkillWindow"
local READING, FLIGHT = 2400, 600 -- milliseconds

local UIManager = zr.ui.wui.UIManager

local waiting, timer = {}, nil
local NewSkills = {}

function NewSkills.Start()
  Events.Listener():On("CE_SKILL_OPENNEW", function(skill) waiting[#waiting + 1] = skill end)
end

-- The time is kept here, so that the button opens also when something closes the window.
function NewSkills.Update()
  if not waiting[1] then return end

  if not timer then
    timer = Utils.Timer(READING + FLIGHT, false)
    UIManager.Instance:ShowWindow(WINDOW, waiting[1])
  elseif timer.IsDead then
    timer = nil
    UIManager.Instance:CloseWindow(WINDOW)
    zr.SkillHoleManager.Instance:OpenNewHoleFinish(table.remove(waiting, 1))
  elseif timer.Remain < FLIGHT then
    local window = UIManager.Instance:GetWindow(WINDOW)
    if window then window.mLuaTable.Fly(1 - timer.Remain / FLIGHT) end
  end
end

function NewSkills.Reset()
  waiting, timer = {}, nil
end

return NewSkills
