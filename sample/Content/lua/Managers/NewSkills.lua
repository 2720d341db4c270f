-- Shows newly learned skills one after the other, and opens the button of each when its picture has arrived there.
-- Newly opened systems are announced before them, and guides come after them.

local Events = require("System.Events")

local WINDOW = "UINewSkillWindow"
local READING, FLIGHT = 2400, 600 -- milliseconds

local UIManager = zr.ui.wui.UIManager

local waiting, timer = {}, nil
local NewSkills = {}

function NewSkills.Start()
  Events.Listener():On("CE_SKILL_OPENNEW", function(skill)
    if not waiting[1] then zr.GuideManager.Instance:Pause() end
    waiting[#waiting + 1] = skill
  end)
end

-- The time is kept here, so that the button opens also when something closes the window.
function NewSkills.Update()
  if not waiting[1] then return end

  if not timer then
    if zr.SysConfigManager.Instance:IsWaiting() then return end
    timer = Utils.Timer(READING + FLIGHT, false)
    UIManager.Instance:ShowWindow(WINDOW, waiting[1])
  elseif timer.IsDead then
    timer = nil
    UIManager.Instance:CloseWindow(WINDOW)
    zr.SkillHoleManager.Instance:OpenNewHoleFinish(table.remove(waiting, 1))
    if not waiting[1] then zr.GuideManager.Instance:Resume() end
  elseif timer.Remain < FLIGHT then
    local window = UIManager.Instance:GetWindow(WINDOW)
    if window then window.mLuaTable.Fly(1 - timer.Remain / FLIGHT) end
  end
end

function NewSkills.Reset()
  if waiting[1] then zr.GuideManager.Instance:Resume() end
  waiting, timer = {}, nil
end

return NewSkills
