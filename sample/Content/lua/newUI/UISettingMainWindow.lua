-- The settings: options of the device, a page about fighting alone, and the buttons that leave the world.

local AutoFightPage = require("Fight.AutoFightPage")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local Options = zr.PlayerOptions

local SIZES = { "1280x720", "1600x900", "1920x1080", "2560x1080", Options.FullScreen }
local LANGUAGES = { "ENGLISH", "KOREAN" }
local LANGUAGE_NAMES = { "English", "한국어" }

local window, music, volume, mute, graphics, size, language
local sizes -- the entries of the list of window sizes
local Setting = {}

local function index_of(list, value)
  for i, item in ipairs(list) do
    if item == value then return i end
  end
end

-- A window that the player has pulled to a size of its own is one more entry.
local function list_sizes()
  local now = Options.PresentSize
  sizes = {}
  for _, item in ipairs(SIZES) do
    if item == now or Options.Fits(item) then table.insert(sizes, item) end
  end
  if index_of(sizes, now) == nil then table.insert(sizes, 1, now) end

  local names = {}
  for i, item in ipairs(sizes) do names[i] = item:gsub("x", " × ") end
  names[#names] = Texts.Get("SETTINGS_FULL_SCREEN")
  size:SetOptions(names)
  size.Value = index_of(sizes, now) - 1
end

local function name_levels()
  local names = {}
  for level = 1, zr.QualitySetting.GetDeviceMaxGraphLevel() do names[level] = Texts.Get("SETTINGS_GRAPHICS_" .. level) end
  graphics:SetOptions(names)
end

local function choose_level(level)
  zr.QualitySetting.GraphicLevel = level
  zr.QualitySetting.MaxPlayerCount = zr.QualitySetting.AdviceMaxPlayerCount
  zr.GlobalSettings.Instance:Save()
  if zr.SceneHelp.Instance.IsPlayingInstance then zr.SceneHelp.ReenterScene() end
end

-- Many texts come from tables that are read once, and some are written already. So a new language takes a restart.
local function choose_language(index)
  local name = LANGUAGES[index + 1]
  if name == zr.Const.LanguageName() then return end
  local question = Texts.Get("SETTINGS_LANGUAGE_RESTART", LANGUAGE_NAMES[index + 1])
  zr.ui.UIWidgetHelp.Instance:ShowNoticeDlg(zr.ui.wui.UINoticeWindow.EWindowType.WT_OK_Cancel, question, function()
    Options.Language = name
    PQOSManager.getOSBridge():reboot()
  end, nil)
  language.Value = (index_of(LANGUAGES, zr.Const.LanguageName()) or 1) - 1
end

local function bind_filter(name, filter)
  local check = Widgets.Get(window, name, "Toggle")
  check.IsOn = zr.ShieldManager.Instance[filter]
  check.Changed:Add(function(is_on)
    zr.ShieldManager.Instance[filter] = is_on
    zr.GlobalSettings.Instance:Save()
  end)
end

local function bind_pages()
  local general, fight = window:FindChild("Lines"), window:FindChild("FightPage")
  AutoFightPage.Init(fight)
  Widgets.Get(window, "FightTab", "Toggle").Changed:Add(function(is_on)
    general:SetActive(not is_on)
    fight:SetActive(is_on)
    if is_on then AutoFightPage.Fill(fight) end
  end)
end

function Setting.ctor(owner)
  window = owner
end

function Setting.InitUI()
  local settings, audio = zr.GlobalSettings.Instance, zr.AudioManager.Instance
  music = Widgets.Get(window, "MusicSlider", "Slider")
  volume = Widgets.Get(window, "VolumeSlider", "Slider")
  mute = Widgets.Get(window, "MuteCheck", "Toggle")
  graphics = Widgets.Get(window, "GraphicsChoice", "Dropdown")
  size = Widgets.Get(window, "SizeChoice", "Dropdown")
  language = Widgets.Get(window, "LanguageChoice", "Dropdown")
  Widgets.Closes(window)
  bind_pages()
  Widgets.OnClick(window, "ChangeRoleButton", function() zr.Game.Instance:ChangeRole() end)
  Widgets.OnClick(window, "LogOutButton", function() PQOSManager.getOSBridge():logout() end)
  name_levels()
  language:SetOptions(LANGUAGE_NAMES)
  bind_filter("BeastsCheck", "NomralMonsterVisible")
  bind_filter("SummonsCheck", "SummonMonsterVisible")

  music.Value = settings.MusicVolume
  volume.Value = settings.SFXVolume
  mute.IsOn = settings.SFXMute
  graphics.Value = zr.QualitySetting.GraphicLevel - 1
  language.Value = (index_of(LANGUAGES, zr.Const.LanguageName()) or 1) - 1

  music.Changed:Add(function(value)
    settings.MusicVolume = value
    audio:SetMusicVolume(value)
  end)
  volume.Changed:Add(function(value)
    settings.SFXVolume = value
    audio:SetSFXVolume(value)
  end)
  mute.Changed:Add(function(is_on)
    settings.SFXMute, settings.MusicMute = is_on, is_on
    audio:PauseMusic(is_on)
  end)
  graphics.Changed:Add(function(index) choose_level(index + 1) end)
  size.Changed:Add(function(index)
    if sizes[index + 1] ~= Options.PresentSize then Options.WindowSize = sizes[index + 1] end
  end)
  language.Changed:Add(choose_language)
end

function Setting.ResetUI()
  local is_in_world = zr.Game.Instance:GetLocalPlayer() ~= nil
  Widgets.Get(window, "GeneralTab", "Toggle").IsOn = true
  window:FindChild("FightTab"):SetActive(is_in_world)
  window:FindChild("WaysOut"):SetActive(is_in_world)
  list_sizes()
end

function Setting.HideUI()
  zr.GlobalSettings.Instance:Save()
end

return Setting
