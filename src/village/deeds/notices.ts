/*
 * Opens the notice board as a choice between the day's notices and a list of where villagers are
 * found and what they can do.
 */
import { DATA } from '../../data'
import { G } from '../../game'
import type { Line } from '../../interface/interface.types'
import { nameOf } from '../talk/words'

/**
 * Ids rather than names; nameOf is asked when the list opens.
 */
const WHO: readonly (readonly [villager: string, where: string])[] = [
  ['tianshu', '村子东南的水磨屋。种田的老把式，教开渠。'],
  ['qintiejiang', '磨坊北边的铁匠铺。教打铁锹，也接柴刀、镐的订单。'],
  ['linermu', '村西南的木匠院。教木工，云溪桥要修就找他。'],
  ['popo', '村东南药草圃旁。认草药，教养地沤肥。'],
  ['zhoushen', '竹编铺。教编竹、做蓑衣。'],
  ['xiaoman', '竹编铺里的孩子。爱玩，也爱听新鲜事。'],
  ['liuqing', '村口主街的茶棚。歇脚买粗茶，常托人捎东西。'],
  ['xusilang', '茶棚旁的酒铺。自酿米酒，爱写酒签。'],
  ['afu', '东北口的杂货铺。天天收菜、鱼、蛋和野货，卖种子。'],
  ['chenshen', '村西织补屋。缝补织布，也养鸡。'],
  ['shen', '北巷私塾。识字读书，也讲村里旧事。'],
]

function news(): void {
  // Worked out at each reading: 0 days means a fair today, while 3 gives "还有 3 天".
  const { day, days } = G.market.nextFair()
  const fair = days === 0 ? '今天逢集。' : `下一回逢集在 ${day} 日（还有 ${days} 天）。`
  const levy = `秋末（秋 ${DATA.v110.tax.due} 日前）各户交秋粮，可交实物，也可折钱。`
  G.ui.dialog([
    ['', '告示', fair + levy],
    ['', '告示', '山上旧矿道年久失修，无镐无灯者莫入。'],
  ])
}

export const notices = (): void =>
  G.ui.choice('村口木牌钉着几张告示。', [
    ['看今日告示', news],
    [
      '打听人：谁在哪、会什么',
      () => G.ui.dialog(WHO.map(([id, where]): Line => ['', nameOf({ id }), where])),
    ],
    ['走开', null],
  ])
