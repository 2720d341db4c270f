-- The lines of the current map, which are its parallel copies: how many play on each, and the way to another one.

local Server = require("System.Server")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local Lines = {}

local scene = zr.SceneHelp.Instance
local listed, shown_wait = {}, nil

-- The text of a line's button. After a change of lines, the other lines show the seconds until the next change is allowed.
local function caption(line, is_here)
  if shown_wait > 0 and not is_here then return Texts.Get("MAP_LINE_WAIT", line.number, math.ceil(shown_wait)) end
  return Texts.Get("MAP_LINE", line.number, line.players)
end

-- Shows the lines on copies of a button, until the listener is switched off. Only field maps have lines.
function Lines.Show(window, buttons, listener)
  buttons:Show(0)
  shown_wait = nil
  if not scene:IsInWildInstance() then return end

  local function show()
    listed, shown_wait = {}, scene.mDelyLineCdTime
    for number, players in pairs(scene.mLineInfos) do listed[#listed + 1] = { number = number, players = players } end
    buttons:Show(#listed, function(button, place)
      local is_here = listed[place].number == scene.CurLine
      button:GetComponent("Image").Sprite = window:LoadSprite(is_here and "Common@TabOn" or "Common@Tab")
      button:GetComponent("Button").Interactable = not is_here and shown_wait == 0
      Widgets.Text(button, "Text", caption(listed[place], is_here))
    end)
  end

  listener:On("CE_LINE_INFO", show)
  listener:EachFrame(function() if shown_wait and shown_wait ~= scene.mDelyLineCdTime then show() end end)
  Server.Send("C2SMapLineState", { dungeon_id = scene.CurSceneID })
end

function Lines.ChangeTo(place) zr.SceneHelp.JumpToScene(scene.CurSceneID, listed[place].number, 0, true) end

return Lines
