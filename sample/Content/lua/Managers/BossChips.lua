-- Draws a boss's chip when its owner stands near it, and shows how far that is on the bar for things in use.

local Events = require("System.Events")

local BossChips = {}

-- Seconds of standing still before it begins: a player who only passes by is not held, and a late answer can come.
local PATIENCE = 0.8

local offer, is_drawing
local seconds_still = 0

local function fire(name, args) ClientEventMgr.Instance:FireEvent(zr.ClientEvent[name], args) end

local function on_progress(_, args)
  is_drawing, seconds_still = args.Value[0], 0
  fire("CONTROL_COMMON_SLIDER", zr.CEventObjectArgs { is_drawing, args.Value[1], zr.TextHelper.GetConstText("CHIP_DRAWING"), "Main@Hand" })
end

function BossChips.Start()
  local listener = Events.Listener()
  listener:On("CE_PICK_DROP_SHOW_BOSS_CHIP", function(_, args) offer = args end)
  listener:On("CE_PICK_DROP_CONTROL_SLIDER", on_progress)
end

-- A chip offers itself anew in each frame in which it can be drawn.
function BossChips.Update()
  local chip = offer
  offer = nil
  local player = chip and not is_drawing and zr.Game.Instance:GetLocalPlayer()
  seconds_still = player and player:IsIdle() and seconds_still + zr.CommonTool.DeltaTime or 0
  if seconds_still > PATIENCE then
    fire("CE_PICK_DROP_START_PICK_UP_LOCALPLAYER", CEventEventParamArgs { chip.Value[0], ("%d"):format(chip.Value[1]) })
  end
end

function BossChips.Reset() offer, is_drawing = nil, false end

return BossChips
