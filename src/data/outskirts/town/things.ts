import { type Placement, scatter, stand } from './place'

/** Trees, lamps, and all that people leave before their doors. */
export const small: readonly Placement[] = [
  ...scatter(`
    willow 40.9,27.4 49.1,26.2 40.6,37.4 48.5,40 41,50 48,54.4 37.4,15.4 49.4,13.6
    tree_big 16.6,41.1 31.2,38 32.6,13.8 75.6,53.6 10.6,49.4 17.6,61.7 48.8,61.9 67,13.2
    tree_osm 28.4,10.8 92.6,53 27.6,48.4 33.2,61.6 74.4,61.6 54,13 84.6,12.2 81.2,27.4 9.4,38.4 60.2,38.2
    tree_osm 28.8,38.4 5.4,48.4 94.5,31.4 94.5,36.4 91,42.4
    tree_peach 31.4,18.6 72.8,50 34.6,48 72.3,18.4 10,12.6 88,27.5 4,38.6 64.4,38.4 76.4,40.6
    bamboo0 75.4,60 94,50.6 1.8,61.6 72.2,13.2
    bamboo2 89.4,52 93.8,58 20.4,12
    lanternpole 57.3,24.6 61.9,24.6 57.3,15.4 62,16.6 50.2,47.8 73.4,47.9 57.4,53.4 66.3,53.4 24.6,35.8
    lanternpole 74,35.7 83,35.8 92,35.8 5,35.8 34,35.8 65.8,35.8 12.6,30.6 27.7,30.6 69,30.4 80.2,30.7 88.6,30.7
    lanternpole 16,20.7 24.2,20.8 74.2,20.9 81,20.7 92,20.8 10.6,42.7 21.4,42.4 32,42.4 65.2,43.6`),
  // fronts of the main street
  ...scatter(`
    pot_pink 12.7,30.3 33.1,30.4 56.7,30.4 66.7,29.3
    pot_green 28.5,30.2 50.1,30.4 62.6,29.2
    pot_red 67.7,29.2 74.8,30.5
    crates 25.4,30.3
    v_jar 39.3,30.1
    v_bench 64,29.6
    bush_flower 79,30.6 90,30.6`),
  // its south side: wares and places to sit
  ...scatter(`
    v_baskets 11.4,36.4
    v_bench 17.2,37 21.6,39.8 38,36.3
    pot_green 15.4,36 59.5,36
    pot_pink 73.4,36.4
    crates 24,36.8 69,36.6
    barrel 31.2,36.4
    bush_flower 33,36.2 94.4,33.2
    bush 35,36.3 94.3,32.4 94.3,34.1`),
  // back street
  ...scatter(`
    v_baskets 9.2,20.4 56,20.4
    bush_flower 14,20
    bush 19.6,19.8
    pot_green 21.2,20.2 82,20
    pot_pink 86.8,20
    pot_red 93.6,20.1
    crates 23.2,20.4
    firewood 31.8,20.3
    v_jar 50.1,20.3 62.1,20.3`),
  // south street, yards and the landing
  ...scatter(`
    pot_pink 9.3,42.2 63.3,42.3 13.4,41.6
    pot_green 14.6,42.1 55.7,43
    pot_red 49.5,43
    v_jar 23.4,42.2
    v_fishbasket 40.6,41.4
    washtub 41.6,39.8
    firewood 64.9,43
    bush_flower 60,42.6 10.4,41.8 26.2,46.6 81,54.2 1.8,58.6 34.4,58.9 50.4,47.4 69.6,47.4
    bush 72.8,47.4 53,47.4
    chilirack 7,47.2
    v_cloth 31,47.6
    v_coop 15,46.8
    v_trough 2.4,54
    v_hay 10.6,53.6
    v_logs 17.4,53.4
    crates 31.8,54.1 36.6,51.8
    barrel 33.2,53.8 37.6,53
    fishrack 39.6,52.6
    rock 78,53.8 88.6,54.4 48.7,47.6
    v_table 56.2,49.8
    v_stool 55.2,50 57.2,50`),
  // behind the houses and in their courtyards
  ...scatter(`
    firewood 15.4,14.6 86.6,13.1 26.4,37.7
    chilirack 6,14.4
    v_coop 77.2,13
    v_cloth 92.6,13.2 6.8,38.2
    bush_flower 24.4,9.9
    bush 69.4,11.2
    rock 39.8,11
    v_jar 67.6,37.6
    barrel 62.4,37.5`),
  stand('P05a', 18.1, 53.9, 0.9, 0.5),
  stand('P05a', 13.6, 30.7, 0.9, 0.4),
  stand('P08', 14.6, 53.2, 1.3, 0.6),
  stand('P14', 13.4, 36.2, 0.3, 0.3, { act: 'jw_signpost' }),
  stand('P14', 55.2, 35.8, 0.3, 0.3, { act: 'jw_signpost' }),
]
