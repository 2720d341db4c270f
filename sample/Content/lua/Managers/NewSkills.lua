-- Shows newly learned skills one after the other, and opens the button of each when its picture has arrived there.

local WINDOW = "UINewSkillWindow"
local READING, FLIGHT = 2400, 600 -- milliseconds

local UIManager = zr.ui.wui.UIManager

local waiting, timer = {}, nil
local NewSkills = {}

function NewSkills.Start()
  ClientEventMgr.Instance:SubscribeClientEvent(zr.ClientEvent.CE_SKILL_OPENNEW, function(event)
    waiting[#waiting + 1] = event.arg
  end)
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
