-- Options that hold for the device: sound of the interface, size of the window, language.

local Widgets = require("System.Widgets")

local Options = zr.PlayerOptions
local Sound = WUITools

local SIZES = { "1280x720", "1600x900", "1920x1080", "2560x1080", Options.FullScreen }
local LANGUAGES = { "ENGLISH", "KOREAN" }
local LANGUAGE_NAMES = { "English", "한국어" }

local window, volume, mute, size, language
local Setting = {}

local function index_of(list, value)
  for i, item in ipairs(list) do
    if item == value then return i end
  end
  return 1
end

local function name_sizes()
  local names = {}
  for i, item in ipairs(SIZES) do names[i] = item:gsub("x", " × ") end
  names[#names] = zr.TextHelper.GetConstText("SETTINGS_FULL_SCREEN")
  size:SetOptions(names)
end

function Setting.ctor(owner)
  window = owner
end

function Setting.InitUI()
  volume = Widgets.Get(window, "VolumeSlider", "Slider")
  mute = Widgets.Get(window, "MuteCheck", "Toggle")
  size = Widgets.Get(window, "SizeChoice", "Dropdown")
  language = Widgets.Get(window, "LanguageChoice", "Dropdown")
  Widgets.Closes(window)
  name_sizes()
  language:SetOptions(LANGUAGE_NAMES)

  volume.Value = Sound.soundVolume
  mute.IsOn = Sound.Mute
  size.Value = index_of(SIZES, Options.WindowSize) - 1
  language.Value = index_of(LANGUAGES, zr.Const.LanguageName()) - 1

  volume.Changed:Add(function(value) Sound.soundVolume = value end)
  mute.Changed:Add(function(is_on) Sound.Mute = is_on end)
  size.Changed:Add(function(index) Options.WindowSize = SIZES[index + 1] end)
  language.Changed:Add(function(index)
    Options.Language = LANGUAGES[index + 1]
    name_sizes()
  end)
end

return Setting
