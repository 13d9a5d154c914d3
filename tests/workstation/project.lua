-- Does one step with a project in Ardour, saves it, and prints every parameter as Ardour lists it.
--   ardour7-lua project.lua create|change|open FOLDER [TRACK PLUG-IN FORMAT AWAITED FIRST LAST]...
-- Each plug-in has a track of its own. It is ready when its parameter number AWAITED is not 0; -1 stands for none. The
-- step "change" moves its parameters from FIRST to LAST.

local api = ARDOUR.LuaAPI
local step, folder = arg[1], arg[2]
local tracks = {}

for i = 3, #arg, 6 do
  table.insert (tracks, { name = arg[i], plugin = arg[i + 1], format = arg[i + 2],
                          awaited = tonumber (arg[i + 3]), first = tonumber (arg[i + 4]), last = tonumber (arg[i + 5]) })
end

AudioEngine:set_backend ("None (Dummy)", "", "")
local session = step == "create" and create_session (folder, "project", 48000) or load_session (folder, "project")
assert (session, "there is no project")

local function insert_of (track)
  local insert = session:route_by_name (track.name):nth_plugin (0)
  assert (not insert:isnil (), track.name .. " has lost its plug-in")
  return insert
end

local function plugin_of (track) return insert_of (track):to_insert ():plugin (0) end
local function value_of (track, index) return (api.get_processor_param (insert_of (track), index)) end

local function create (track)
  local route = session:new_audio_track (2, 2, nil, 1, track.name, ARDOUR.PresentationInfo.max_order, ARDOUR.TrackMode.Normal, true):front ()
  local plugin = api.new_plugin (session, track.plugin, ARDOUR.PluginType[track.format], "")
  assert (not plugin:isnil (), track.name .. ": Ardour doesn't find the plug-in")
  route:set_name (track.name)
  route:add_processor_by_index (plugin, 0, nil, true)
end

local function await (track)
  for _ = 1, 600 do
    if track.awaited < 0 or value_of (track, track.awaited) ~= 0 then return end
    api.usleep (100000)
  end

  error (track.name .. " has never told the value of its parameter " .. track.awaited)
end

-- Switches flip. Other controls go halfway to their far end. Private parameters are no settings.
local function change (track)
  for index = track.first, math.min (track.last, plugin_of (track):parameter_count () - 1) do
    local value = value_of (track, index)
    local far_end = value < 0.5 and 1 or 0

    if not plugin_of (track):parameter_label (index):find ("^private") then
      api.set_processor_param (insert_of (track), index, value % 1 == 0 and far_end or (value + far_end) / 2)
    end
  end
end

local function list (track)
  for index = 0, plugin_of (track):parameter_count () - 1 do
    local name = plugin_of (track):parameter_label (index)
    print (string.format ("parameter\t%s\t%d\t%s\t%.7f", track.name, index, name, value_of (track, index)))
  end
end

local function for_each_track (action)
  for _, track in ipairs (tracks) do action (track) end
end

if step == "create" then
  for_each_track (create)
else
  for_each_track (await)
  sleep (3) -- effects load, Ardour sends its values to a VST3, and plug-ins report theirs
end

if step == "change" then
  for_each_track (change)
  sleep (1)
end

session:save_state ("", false, false, false, false, false)
for_each_track (list)
io.stdout:flush ()
close_session ()
