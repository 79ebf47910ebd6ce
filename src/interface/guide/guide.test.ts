import type { MapId } from '../../data/maps'
import { beforeEach, expect, test, vi } from 'vitest'
import { clean } from '../../../tests/support/clean'
import { installAll } from '../../core/units'
import { util } from '../../core/util'
import { G } from '../../game'
import { installers as story, roadClue } from './arrival-story'
import { installers as guide } from './guide'
import { installers as help } from './guide-help'

const bag: Record<string, number> = {}
const said: string[] = []
let closed = 0
const soil = (more = {}) => ({ wet: false, crop: null, ...more })
const crop = { id: 'radish', days: 0, stage: 0 }

beforeEach(() => {
  clean()
  for (const key of Object.keys(bag)) delete bag[key]
  said.length = closed = 0
  const S = {
    year: 1,
    season: 0,
    day: 1,
    minutes: 480,
    inv: [],
    flags: {},
    stats: { fish: 0 },
    farm: { soil: {} },
  }
  Object.assign(G, {
    util,
    S,
    dtFrame: 0.1,
    frameNo: 100,
    run: { playing: true },
    transition: {
      busy: false,
      run: (task: () => void, { done }: { done: () => void }) => {
        task()
        done()
      },
    },
    camera: { x: 0, y: 0, snap: () => {} },
    view: { w: 780, h: 360 },
    bigmap: { open: false },
    world: { id: 'farm', time: 0 },
    player: { x: 0, y: 0, place: vi.fn(), unstick: () => {} },
    save: { write: vi.fn() },
    warp: () => {},
    fishing: {},
    mine: {},
    v110: { knows: () => false, migrate: () => G.S },
    v115: { life: {} },
    inv: {
      count: (id: string) => bag[id] ?? 0,
      has: (...ids: string[]) => ids.some((id) => bag[id]),
      hold182: (id: string, n = 1) => (bag[id] = (bag[id] ?? 0) + n),
    },
    safe182: { pend: () => ({}) },
    people: { meet: () => {} },
    ui: {
      ...{ blocking: () => false, hud: () => {}, hotbar: () => {}, closePanel: () => closed++ },
      toast: (text: string) => void said.push(text),
      dialog: (lines: string[][], done?: () => void) => {
        said.push(lines[0]!.join())
        done?.()
      },
    },
    farm: {
      till: () => {},
      water: () => true,
      soilAt: () => null,
      plant: (tx: number, ty: number) => {
        G.S.farm.soil[`${tx},${ty}`]!.crop = { ...crop }
        return 'ok'
      },
    },
    village: {
      people: [],
      q: () => null,
      start: (id: string) => void said.push(id),
      talk: (p: { id: string }) => void said.push(`talk ${p.id}`),
      questRows: () => [],
    },
  })
  installAll([...guide, ...help, ...story])
})
const play = (seconds: number): void => {
  for (let i = 0; i < seconds * 10; i++) G.deed!.updateGuide()
}

test('the next step follows from what the game shows as done, in any order', () => {
  const cases: [flags: object, soil: object, stats: object, step: string | null][] = [
    [{}, {}, {}, 'chest'],
    [{ gift: true }, {}, {}, 'mail'],
    [{ deedReceived: true }, {}, {}, 'deed'],
    [{ deedSigned: true }, {}, {}, 'till'],
    [{ g_till: true }, {}, {}, 'plant'],
    [{}, { '3,4': soil({ crop }) }, {}, 'water'],
    [{}, { '3,4': soil({ crop, wet: true }) }, {}, 'fish'],
    [{}, {}, { harvest: 1 }, 'fish'],
    [{ g_water: true, gdSkip: { fish: true } }, {}, {}, 'village'],
    [{ g_water: true, visitedVillage: true }, {}, { fish: 1 }, null],
  ]
  for (const [flags, tiles, stats, step] of cases) {
    Object.assign(G.S, { flags, stats: { fish: 0, ...stats }, farm: { soil: tiles } })
    expect(G.guide.current()?.id ?? null, JSON.stringify([flags, tiles, stats])).toBe(step)
  }
  play(0.1)
  expect([G.S.flags['guideDone'], G.guide.active()]).toEqual([true, false])
})

test('the ripple shows the way only where it leads somewhere on the screen', () => {
  const target = (map: MapId, flags: object) => {
    Object.assign(G.S, { flags })
    G.world.id = map
    play(0.1)
    return G.guide.target
  }
  expect(target('house', {})).toEqual([208, 104])
  expect(target('house', { gift: true })).toEqual([160, 244])
  expect(target('farm', { deedReceived: true })).toBe(null)
  G.S.farm.soil = { '5,6': soil({ crop }), '7,8': soil() }
  expect(target('farm', {})).toEqual([176, 210])
  G.camera.y = 211
  expect(target('farm', {})).toBe(null)
})

test('a stalled step brings its tools, then does itself; time in a panel does not count', () => {
  G.S.flags = { deedSigned: true, g_till: true }
  G.S.farm.soil = { '3,4': soil() }
  G.ui.blocking = () => true
  play(200)
  expect([bag, said]).toEqual([{}, []])
  G.ui.blocking = () => false
  play(7)
  expect(bag).toEqual({ hoe: 1, seed_radish: 3 })
  play(144)
  expect(said).toEqual(['替你在菜圃里播下了一颗种子。'])
  expect(G.guide.current()?.id).toBe('water')
})

test('on the fourth day the guide ends, but never over something unread; nothing is lost', () => {
  G.S.day = 4
  G.ui.blocking = () => true
  play(1)
  expect([closed, G.guide.active()]).toEqual([0, true])
  G.ui.blocking = () => false
  play(0.1)
  expect(G.guide.active()).toBe(false)
  expect(bag).toEqual({ seed_radish: 10, rice_ball: 1, deed: 1 })
  expect(said).not.toContain('菜圃里的种子已经浇过水了。')
  expect(G.save.write).toHaveBeenCalledTimes(1)
})

test('the miller meets the cat once, on its first day in the village with a signed deed', () => {
  G.world.id = 'yunxi'
  Object.assign(G.S, { v116: { heard: {} } })
  play(0.1)
  expect(said).toEqual([])
  G.S.flags['deedSigned'] = true
  G.S.minutes = 389
  play(0.1)
  expect(said).toEqual([])
  G.S.minutes = 390
  play(1)
  expect([said.length, said[1], G.S.v116]).toEqual([2, 'mill', { saw: true, heard: { tianshu: true } }])
  expect(G.village!.questRows!()[0]!.desc).toBe(
    '秋 24 日前交 6 斛黄豆（或折 156 文）。种下豆子，收成后到小院信箱办理。',
  )
  G.village!.q = () => ({ step: 1 })
  G.village!.people = [{ id: 'tianshu', x: 9, y: 0 }] as never
  G.frameNo = 200
  play(0.1)
  expect(said[2]).toBe('talk tianshu')
  G.S.year = 2
  expect(G.village!.questRows!()[0]).toMatchObject({ done: true, desc: '已交清。' })
})

test('the road to the mountain always tells the next thing to do', () => {
  const cases: [mountain: object, things: string[], begin: string][] = [
    [{}, [], '要订柴刀得先有 1 块木料。先学木工'],
    [{}, ['timber'], '带 1 块木料'],
    [{ order: { machete: 1001 } }, [], '柴刀已在'],
    [{ order: { machete: 'done' } }, ['timber'], '柴刀没带在身上'],
    [{ thicket: 2 }, ['iron_machete'], '带着柴刀'],
    [{ thicket: 3 }, [], '洞口木板'],
    [{ thicket: 3 }, ['timber'], '去秦铁匠铺订一把镐'],
    [{ thicket: 3 }, ['steel_pick'], '带着镐'],
  ]
  for (const [mountain, things, begin] of cases) {
    Object.assign(G.S, { v116: { thicket: 0, order: {}, ...mountain } })
    G.inv.has = (...ids) => ids.some((id) => things.includes(id))
    expect(roadClue().slice(0, begin.length)).toBe(begin)
  }
  Object.assign(G.S, { v117: { gateOpen: true } })
  expect(roadClue()).toBe('')
})
