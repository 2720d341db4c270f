-- The notice board of the village: everything that hangs there, or one kind of it.

local Texts = require("System.Texts")
local Widgets = require("System.Widgets")
local all = require("LuaDB.Notices")

local ICONS = { talk = "Notice", work = "Bag", lost = "Search", warning = "Warning" }
local TABS = { { "AllTab", nil }, { "LostTab", "lost" }, { "WorkTab", "work" }, { "WarningTab", "warning" } }

local window, list
local notices, chosen = {}, nil
local Board = {}

local function choose(notice)
  chosen = notice
  Widgets.Text(window, "Subject", Texts.Translate(notice.title))
  Widgets.Text(window, "Body", Texts.Translate(notice.text))
  Widgets.Text(window, "Signature", Texts.Translate(notice.from))
end

-- Cells count from 0. The same object shows another notice whenever the list scrolls.
local function fill(cell, index)
  local notice = notices[index + 1]
  if not notice then return false end
  Widgets.Text(cell, "Headline", Texts.Translate(notice.title))
  Widgets.Text(cell, "Author", Texts.Translate(notice.from))
  Widgets.Get(cell, "Icon", "Image").Sprite = window:LoadSprite("Common@Icons@" .. ICONS[notice.kind])
  Widgets.Find(cell, "On"):SetActive(notice == chosen)

  local clicked = cell:GetComponent("Button").Clicked
  clicked:RemoveAll()
  clicked:Add(function()
    choose(notice)
    list:ReloadData()
  end)
  return true
end

local function show(kind)
  notices = {}
  for _, notice in ipairs(all) do
    if not kind or notice.kind == kind then notices[#notices + 1] = notice end
  end
  choose(notices[1])
  list.dataCount = #notices
end

function Board.ctor(owner)
  window = owner
end

function Board.InitUI()
  list = Widgets.Get(window, "List", "ScrollViewEx")
  list.LoopItemRefreshData = fill
  Widgets.Closes(window)
  for _, tab in ipairs(TABS) do
    local name, kind = tab[1], tab[2]
    Widgets.Get(window, name, "Toggle").Changed:Add(function(is_on)
      if is_on then show(kind) end
    end)
  end
end

function Board.ResetUI()
  Widgets.Get(window, "AllTab", "Toggle").IsOn = true
  show()
end

return Board
