-- Lets the player choose a game server. The choice goes out as an event, which the login window hears.

local Events = require("System.Events")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local State, Type = zr.EServerState, zr.EServerType
local REGION, SERVER = "RegionTab", "ServerRow"
local MINE = -1 -- the tab before all regions, for the servers on which the player has roles

-- Sprites by state; all other states have OTHER_ICON.
local STATE_ICONS = { [State.Smooth] = "Login@Icon_A", [State.Full] = "Login@Icon_B" }
local OTHER_ICON = "Login@Icon_C"

local window, region_list, server_list, nothing, servers
local List = {}

local function close() Widgets.Close(window) end

local function describe(server)
  local roles = {}
  for _, role in pairs(server.RoleList or {}) do
    roles[#roles + 1] = Texts.Get("SERVER_ROLE", role.Name, role.Level)
  end
  return #roles > 0 and table.concat(roles, " · ") or Texts.Get("SERVER_NO_ROLE")
end

local function choose(server)
  Events.Fire("CE_SELECT_SERVER", server)
  close()
end

local function add_server(server)
  local row = window:GetTemplateInstance(SERVER, server_list, true)
  Widgets.Text(row, "Name", server.Name)
  Widgets.Text(row, "Roles", describe(server))
  Widgets.Const(row, "Mood", "SERVER_MOOD_" .. server.State)
  Widgets.Get(row, "State", "Image").Sprite = window:LoadSprite(STATE_ICONS[server.State] or OTHER_ICON)
  window:FindChild(row, "New"):SetActive(server.Type == Type.New or server.Type == Type.RecommendAndNew)

  local clicked = row:GetComponent("Button").Clicked
  clicked:RemoveAll()
  clicked:Add(function() choose(server) end)
end

local function show_region(region)
  window:FreeTemplateInstance(SERVER)
  local count = 0
  for _, server in pairs(region == MINE and zr.ServerListHelper.GetHaveRoleServerList(servers) or servers) do
    if region == MINE or server.RegionId == region then
      add_server(server)
      count = count + 1
    end
  end
  nothing:SetActive(count == 0)
end

local function add_region(id, name, is_first)
  local tab = window:GetTemplateInstance(REGION, region_list, true)
  Widgets.Text(tab, "Text", name)
  local toggle = tab:GetComponent("Toggle")
  toggle.Changed:RemoveAll()
  toggle.IsOn = is_first
  toggle.Changed:Add(function(is_on)
    if is_on then show_region(id) end
  end)
  if is_first then show_region(id) end
end

local function clear()
  window:FreeTemplateInstance(REGION)
  window:FreeTemplateInstance(SERVER)
end

-- The answer may come when the window is closed again, or shown a second time.
local function fill(regions, found)
  if not window.IsShow then return end
  clear()
  nothing:SetActive(not found or found.Count == 0)
  if not found then return end

  servers = found
  local has_roles = zr.ServerListHelper.GetHaveRoleServerList(servers).Count > 0
  if has_roles then add_region(MINE, Texts.Get("SERVER_LIST_MINE"), true) end
  for place, region in pairs(regions) do
    add_region(region.Id, region.Name, place == 0 and not has_roles)
  end
end

function List.ctor(owner)
  window = owner
end

function List.InitUI()
  local region, server = window:FindChild("Region"), window:FindChild("Server")
  region_list, server_list = region.Transform.Parent, server.Transform.Parent
  window:AddTemplate(REGION, region, 10)
  window:AddTemplate(SERVER, server, 10)
  nothing = window:FindChild("Nothing")
  Widgets.OnClick(window, "CloseButton", close)
end

function List.ResetUI()
  nothing:SetActive(false)
  clear()
  zr.ServerListHelper.Instance:GetServerData(fill)
end

return List
