/**
 * The one list that decides who runs first: units are installed from top to bottom, and of all layers around
 * an operation the one installed last answers first.
 */
export const UNIT_ORDER = [
  'boot_guard', // first, so that it sees the errors of every later unit
  'v191_life0', // before every unit that starts a repeating timer
  // the modules everything else builds on
  'core', 'audio', 'systems', 'world', 'village', 'fx', 'player', 'fishing', 'v110', 'ui', 'ui110', 'layout',
  'v111', 'v112', 'v113', 'v114', 'dialogue', 'v115',
  'v116', 'v116_fix', 'v116_mtn', 'v117', 'v118_fx', 'v117_gen', 'v117_mine', 'v117_dig', 'v117_hazard',
  'v117_base', 'v117_econ', 'v117u', 'v117v', 'v118_ads', 'v119_tools', 'v119_econ', 'v119_home', 'v119_audio',
  'v120_guide', 'v120_feel', 'v120_perf', 'v120_story', 'v120_village',
  'v180_boot', 'v180_story', 'v180_people', 'v180_cook', 'v180_orchard', 'v180_menu', 'v180_feel',
  'v180_create', 'release1179', 'title',
  'android-platform', 'menu-scroll', 'release0180',
  'v181_core', 'v181_ui', 'v181_farm', 'v181_build', 'v182_farm', 'v182_people', 'v182_ctrl', 'v182_safe',
  'v182_mark', 'v182_rules', 'v182_cab', 'v182_wells',
  'v190_core', 'v190_debris', 'v190_veh', 'v190_data', 'v190_jw', 'v190_npc', 'v190_book', 'v190_space',
  'v190_space2', 'v190_space3', 'v190_cats',
  'v190_guard',
  'v191_feel', 'v191_eco', 'v191_home', 'v191_codex', 'v191_cook', 'v191_hub', 'v191_perf', 'v191_roofdoor',
  'v192_data', 'v192_land', 'v192_rice', 'v192_water', 'v192_build', 'v192_hold', 'v192_put', 'v192_canal2',
  'v193_build', 'v192_jump', 'v192_shed', 'v193_legacy', 'v193_shed', 'v192_fast', 'v192_cam', 'v192_time',
  'v192_mem', 'v191_life', 'v191_settings', 'v193_perf', 'v193_guide', 'v194_ui', 'v194_shed', 'v194_audio',
  'v194_load', 'v220_update',
  'main', // creates view, camera and loop and begins to load; pictures take their time, so the rest is in place first
  'v200_fix', 'v207_tap', 'v207_map', 'v200_cloud', 'v220_finalize', 'v222_town', 'v225_feedback', 'v226_catalog',
] as const
export type UnitName = (typeof UNIT_ORDER)[number]
