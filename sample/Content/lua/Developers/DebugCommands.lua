-- Console commands that the client leaves to the scripts, and functions that its developer tools call.

local TestLevel = require("Developers.TestLevel")

local DebugCommands = {}

local CLODLING = 2001

local function say(line)
  local console = DebugUI.Instance
  if console then console:PushLog(line) end
end

local words = { localplayer = TestLevel.AddPlayer }

function words.monster(actor, count)
  actor, count = actor or CLODLING, count or 1
  if TestLevel.IsPlaying() then return TestLevel.AddBeasts(actor, count) end
  local command = DebugUI.Command.NewCommand(("c:#beast&%d&%d"):format(actor, count))
  zr.DebugCommand.OnProcessCmd(command)
end

function words.testplay()
  if not TestLevel.Enter() then say("The test level is entered from the login screen.") end
end

-- Switches the console's status lines, its cards and its buttons for the memory.
function words.status()
  local console = DebugUI.Instance
  local on = not console.DrawPing
  console.DrawPing, console.DrawTouchCount, console.DrawSnapshotUI = on, on, on
  console.DrawSelectActorInfo, console.DrawGuideInfo = on, on
end

-- The parameters are a list of texts, but these commands take only numbers.
function LuaProcessDebugCommand(word, parameters)
  local run = words[word:lower()]
  if not run then return end
  local numbers = {}
  for _, text in pairs(parameters) do
    local number = tonumber(text)
    if not number then return say(("%s: \"%s\" is no number"):format(word, text)) end
    numbers[#numbers + 1] = math.floor(number)
  end
  run(table.unpack(numbers))
end

local kilobytes_before = 0

local function kilobytes_in_use()
  collectgarbage()
  return collectgarbage("count")
end

function MemorySnapShotStart()
  kilobytes_before = kilobytes_in_use()
  say(("Scripts hold %.0f Kb"):format(kilobytes_before))
end

function MemorySnapShotEnd()
  say(("Scripts hold %+.0f Kb since point A"):format(kilobytes_in_use() - kilobytes_before))
end

-- The least attack, the most attack, the defence and the life of a race and level, which an actor's row scales in ten-thousandths.
-- Beasts of this world have their whole defence and life in their rows; the attack is what is usual at the level.
function DBFairyMausoleum_GetRoleBaseAttr(_, level)
  local attack = 36 + 6 * level
  return attack * 9 // 10, attack * 11 // 10, 10000, 10000
end

return DebugCommands
