/*
 * Sets out size, foot point and ground box for each trade picture and lets `sprites` make the
 * records. A row with `top` also refers to a second picture ending in '_top', so such a key needs
 * two files.
 */
import { type Row, sprites } from './rows'

/**
 * The base [40, 18] becomes the box [-40, -18, 40, 0] around the foot point.
 */
const stall: Row = [88, 76, 73, [40, 18], { top: true }]
/**
 * Four numbers count as a finished box, which may reach below the foot point, here by 2.
 */
const bamboo: Row = [72, 128, 122, [-16, -9, 16, 2], { top: true }]

/** Shop, smithy, fair and the yard's benches. */
export const tradeSprites = sprites('tiles/v110', {
  v_shop_afu: [192, 160, 154, [84, 56], { top: true }],
  v_smithy: [224, 176, 170, [100, 76], { top: true, light: [[1, -55]] }],
  v_smithy_fire: [32, 24, 18, null, { frames: 3 }],
  v_fair_shed: [128, 112, 107, [54, 12], { top: true }],
  f_ferry_shed: [112, 96, 92, [46, 40], { top: true }],
  f_bamboo_bench: [64, 44, 41, [28, 14]],
  f_woodbench: [72, 48, 45, [32, 14]],
  m_stall_veg: stall,
  m_stall_egg: stall,
  m_stall_misc: stall,
  m_steelyard: [40, 56, 53, [14, 8]],
  m_sign_fair: [36, 60, 57, [8, 6]],
  m_bamboo_bundle: [56, 36, 33, [24, 12]],
  s_anvil: [40, 32, 31, [14, 9]],
  s_quench: [36, 32, 30, [14, 10]],
  s_toolrack: [56, 56, 53, [25, 8]],
  s_charcoal: [44, 32, 29, [19, 11]],
  s_ingots: [36, 26, 24, [15, 9]],
  s_bellows: [48, 36, 33, [20, 10], { frames: 3 }],
  n_bamboo0: bamboo,
  n_bamboo1: bamboo,
  n_shoot0: [16, 16, 13],
  n_shoot1: [16, 16, 13],
})
