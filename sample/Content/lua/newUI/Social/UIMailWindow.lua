-- The letters on the left; the chosen one with its gifts on the right.

local Events = require("System.Events")
local Goods = require("Goods.Goods")
local Slots = require("Goods.Slots")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local CHANGES = { "CE_MAIL_UPDATE", "CE_MAIL_DETAIL", "CE_MAIL_NEW", "CE_MAIL_READ", "CE_MAIL_GET", "CE_MAIL_DEL" }
local FADED = 0.4

local window, listener, rows, gifts
local letters, chosen -- the letters as they are listed, and the id of the open one
local MailWindow = {}

local function mailbox() return zr.MailManager2.Instance end

local function net() return zr.MailNet.Instance end

-- The server writes English.
local function translated(text) return (Texts.Translate(text):gsub("\\n", "\n")) end

local function signature(letter) return translated(letter.From) .. "  ·  " .. letter:GetStringTime() end

local function open(letter)
  chosen = letter and letter.MailId
  if not letter then return end
  net():MailDetail(chosen)
  if not letter.IsRead then net():ReadMail(chosen) end
end

local function fill_row(row, place)
  local letter = letters[place - 1]
  Widgets.Text(row.Transform, "Subject", translated(letter.Title))
  Widgets.Text(row.Transform, "Sender", signature(letter))
  window:FindChild(row, "On"):SetActive(letter.MailId == chosen)
  window:FindChild(row, "Unread"):SetActive(not letter.IsRead)
  window:FindChild(row, "Parcel"):SetActive(letter:IsHaveAccessoriesToGet())
end

local function fill_page(letter)
  Widgets.Text(window, "Heading", translated(letter.Title))
  Widgets.Text(window, "Signature", signature(letter))
  Widgets.Text(window, "Body", translated(letter.Content))
  gifts:Show(letter.Accessories.Count, function(slot, place)
    local gift = letter.Accessories[place - 1].goods
    local goods = Goods.Of(gift.gid)
    goods.num = gift.num
    Slots.Fill(zr.ui.UIItemNewSlot.Bind(slot), goods, true)
  end)
  Widgets.Get(window, "Gifts", "CanvasGroup").Alpha = letter.IsGet and FADED or 1
  window:FindChild("CollectButton"):SetActive(letter:IsHaveAccessoriesToGet())
  window:FindChild("DeleteButton"):SetActive(not letter:IsHaveAccessoriesToGet())
end

local function refresh()
  letters = mailbox():GetMailsBySorted()
  if not (chosen and mailbox():GetMail(chosen)) then open(letters.Count > 0 and letters[0] or nil) end
  rows:Show(letters.Count, fill_row)
  window:FindChild("Letters"):SetActive(chosen ~= nil)
  window:FindChild("Nothing"):SetActive(chosen == nil)
  window:FindChild("CollectAllButton"):SetActive(mailbox():GetUnCollectMailCount() > 1)
  if chosen then fill_page(mailbox():GetMail(chosen)) end
end

function MailWindow.ctor(owner)
  window = owner
  listener = Events.Listener()
end

function MailWindow.InitUI()
  Widgets.Closes(window)
  gifts = Widgets.Copies(window, "Gift")
  rows = Widgets.Copies(window, "Letter", function(row, place)
    row:GetComponent("Button").Clicked:Add(function()
      open(letters[place - 1])
      refresh()
    end)
  end)
  Widgets.OnClick(window, "CollectButton", function() net():GetMailPlugs(chosen) end)
  Widgets.OnClick(window, "CollectAllButton", function() net():GetAllMailPlugs() end)
  Widgets.OnClick(window, "DeleteButton", function() net():DeleteMail(chosen) end)
end

function MailWindow.ResetUI()
  listener:Off()
  listener:OnAny(CHANGES, refresh)
  chosen = nil
  refresh()
end

function MailWindow.HideUI() listener:Off() end

MailWindow.Destroy = MailWindow.HideUI

return MailWindow
