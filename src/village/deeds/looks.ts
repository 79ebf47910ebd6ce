/*
 * Gives the cat a passing thought at a prop and, at a few kinds, a chance of one to three coins.
 * look says a random line at once, then search marks the prop for the day and settles the find a
 * moment later.
 */
import { random } from '../../core/random'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { clothHangs } from '../people/day/scene'
import { coins, placeKey, today } from './today'

const THOUGHTS = {
  jar: [
    '【坛口封着泥。凑近闻，一点酸，一点甜。】',
    '【拍一下，咚。里头是满的。】',
    '【水面上也有一只猫。它先眨的眼。】',
    '【盖子上压着石头。闻得到，够不着。】',
  ],
  tub: ['【盆里泡着衣裳，一只袖子伸出来，像要拉住谁。】', '【爪子伸进去，凉，又缩回来。】'],
  scare: ['【帽子歪了。麻雀站在上头，也歪着。】', '【它站了一天，草腿都没弯。】'],
  boat: ['【缆绳绕了三圈，打的是活结。】', '【船板晃一下，岸也晃一下。】'],
  fish: ['【空的。闻着可一点也不空。】', '【竹缝里卡着一片鱼鳞。】'],
  lotus: ['【水底有影子，爪子一碰，散了。】', '【塘边的泥很软，留住了一只爪印。】'],
  trough: ['【槽里剩着半截萝卜，牙印比我的脸大。】'],
  cloth: ['【布后面藏得下一只猫，就是尾巴露在外头。】'],
  rack: ['【架子空着，只有风在竿子上荡来荡去。】'],
  saw: ['【木马没有头，也没有尾巴。四条腿倒站得稳。】'],
  chili: ['【闻一下……阿嚏！】'],
  hay: ['【草里有个洞，有人钻过，比我宽一点。】'],
  mill: ['【石磨沉得很，磨盘上还留着一圈白粉。】'],
} satisfies Record<string, readonly string[]>

/** Where somebody may have lost a coin. */
const HIDES: readonly string[] = ['jar', 'hay', 'boat', 'fish']
const LUCK = 0.3

function search(kind: string, e: Entity): void {
  const { S } = G
  const key = placeKey(kind, e)
  if (today().done[key]) return
  // Marked before the wait, so a second use meanwhile finds nothing more, and an unlucky search
  // counts too.
  today().done[key] = 1
  setTimeout(() => {
    // Another game may have begun during the wait; its purse must not get the coins.
    if (G.S !== S || random() >= LUCK) return
    const n = 1 + Math.floor(3 * random())
    coins(n)
    G.ui.floatText(e.x, e.y - 30, `+${n} 文`)
    G.ui.toast(`缝里落着 ${n} 文钱，不知是谁掉的。`, 2)
  }, 400)
}

export const look =
  (kind: keyof typeof THOUGHTS) =>
  (e: Entity): void => {
    const seen = kind === 'cloth' && !clothHangs() ? 'rack' : kind
    G.ui.say('cat', '喵。', G.util.pick<string>(THOUGHTS[seen]))
    if (HIDES.includes(kind)) search(kind, e)
  }
