/** The factor by which the game plays a recording; the file itself makes up for it. */
const GAINS: Readonly<Record<string, number>> = {
  amb_birds_morning: 0.899,
  amb_cave: 0.954,
  amb_cicada: 0.823,
  amb_frogs: 1.079,
  amb_insects_autumn: 1.156,
  amb_rain_heavy: 0.911,
  amb_rain_roof: 0.697,
  amb_river: 0.98,
  amb_wind_light: 0.388,
  amb_wind_night: 0.729,
  amb_wind_strong: 0.778,
  bgm_mine_a: 1.781,
  bgm_night_a: 1.422,
  sfx_torch_loop: 1.374,
}
export const gainOf = (key: string): number => GAINS[key] ?? 1

/** Seconds that a loop goes on before its beginning and after its end, so that nobody hears where it closes. */
export const LOOP_LEAD = 0.1
