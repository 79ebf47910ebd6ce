/*
 * Brings up the screens of the interface one by one and measures what is wrong with the one in
 * front. An entry of `SCREENS` first shapes the state it needs, then opens its panel; it uses
 * nothing but its argument and the page's globals, which is why the settings entries have their
 * pane number written into the source of a `new Function`. `faultsOnScreen` works on the resulting
 * document alone, with its helpers declared inside it, and returns one line of text for each
 * distinct fault.
 */
import type { Inside } from './browser'

/**
 * Every screen of the interface, by what brings it up in a running game. Add a line for each new panel: the test of
 * the screens then opens it at every size and looks for cut, overlapping, tiny or pale parts.
 */
export const SCREENS: Record<string, (game: Inside) => unknown> = {
  'head-up display': () => {},
  'a full head-up display': ({ G }) => {
    Object.assign(G.S, { copper: 128950, energy: 12 })
    G.S.cat.name = '云溪小橘子'
    G.S.flags['deedSigned'] = true
    G.ui.hud()
    G.ui.toast('行囊满了，放不下的东西先替你收着，点左边的「暂存物品」领回。')
  },
  'a head-up display beside a vehicle': ({ G }) => {
    const veh = G.vehicles!.state()
    veh.own.cart = 1
    // Parked on the cat's own map and spot, so that the vehicle is within reach wherever the cat
    // stands.
    veh.park.cart = { map: G.world.id!, x: G.player.x, y: G.player.y, dir: 'right' }
  },
  bag: ({ G }) => G.ui.menu('bag'),
  'a thing in the bag': ({ G }) => {
    G.ui.menu('bag')
    G.bagPanels.inv.sel = 0
    G.bagPanels.bag('bag', true)
  },
  journal: ({ G }) => G.ui.menu('quest'),
  ...Object.fromEntries(
    ['sound and picture', 'controls', 'display', 'hints', 'other'].map((pane, i) => [
      `settings, ${pane}`,
      new Function('game', `game.G.ui.setPane191 = ${i}; game.G.ui.menu('set')`) as (game: Inside) => void,
    ]),
  ),
  'settings, fixed stick': ({ G }) => {
    G.stickSettings.mode = 'fixed'
    // Pane 1 is "controls" in the list above, which counts from 0. It is chosen before the menu
    // opens.
    G.ui.setPane191 = 1
    G.ui.menu('set')
  },
  'the town on a scroll': ({ G }) => G.outskirts.unroll(),
  'the first letter': ({ G }) => G.deed.letter(),
  mailbox: ({ G }) => {
    G.S.flags['deedReceived'] = true
    G.deed.mailbox()
  },
  deed: ({ G }) => G.deed.sign(),
  'the construction book': ({ G }) => {
    G.S.flags['deedSigned'] = true
    Object.assign(G.S.farm, { compost1: true, compost2: true, jiegao: true, wells: [{ x: 500, y: 900 }] })
    G.deed.catalog()
  },
  'two pits to choose from': ({ G }) => G.deed.catalog('compost2'),
  'three wells': ({ G }) => G.deed.catalog('jiegao'),
  'a bench': ({ G }) => {
    G.S.recipes = ['mie']
    G.benches.bench('bamboo', 'c:basket', 3)
  },
  'a craft to learn': ({ G }) => G.benches.bench('forge', 'c:spade'),
  'the cat': ({ G }) => G.ui.menu('profile'),
  crafts: ({ G }) => G.ui.menu('craft'),
  'the hunter’s trade': ({ G }) => {
    G.inv.add('resin', 3)
    G.mountain.trade('yuelaosan')
  },
  neighbours: ({ G }) => G.ui.menu('neighbours'),
  'neighbours well known': ({ G }) => {
    for (const id of ['popo', 'shen', 'afu']) G.people.meet(id)
    G.errands.addRel('popo', 600)
    G.ui.menu('neighbours')
  },
  'book of people': ({ G }) => {
    for (const id of ['popo', 'shen', 'afu']) G.people.meet(id)
    G.ui.menu('rel')
  },
  'a person in the book': ({ G }) => {
    G.people.meet('popo')
    G.ui.menu('rel')
    // The entry has to be in the document as soon as the menu call returns; if it is missing, this
    // throws and the screen fails loudly.
    document.querySelector<HTMLElement>('[data-id="popo"]')!.click()
  },
  'book of the village': ({ G }) => {
    G.books.village()
    // The button is looked up anew for each turn, so a redraw that replaces it between clicks does
    // no harm.
    for (let i = 0; i < 3; i++) document.querySelector<HTMLElement>('.vb-turn :last-child')!.click()
  },
  'what was said': ({ G }) => {
    G.talkLog.LOG.push(['秦小锤', '叔说一百锤里有一锤算数。我问哪一锤，他说刚才那锤过了……', '（他数了数。）'])
    G.talkLog.showLog()
  },
  codex: ({ G }) => {
    G.inv.hold182('fish_crucian', 1, true)
    G.codex.open()
    document.querySelector<HTMLElement>('[data-id="fish_crucian"]')!.click()
  },
  handbook: ({ G }) => G.handbook.open('home'),
  'handbook, a list': ({ G }) => G.handbook.open('items'),
  'handbook, a page': ({ G }) => {
    G.handbook.open('start')
    document.querySelector<HTMLElement>('[data-entry="energy"]')!.click()
  },
  'the morning note': ({ G }) => {
    G.fieldCare.st().remind = -1
    // Replaces the method on the shared object, so the note has six long lines whatever the farm
    // looks like. It stays replaced in this page afterwards.
    G.fieldCare.dayLines = () =>
      Array.from({ length: 6 }, () => [
        'shui',
        '单',
        '货运委托今天内要送到柳家茶铺（一筐青菜×3），过了今天货就被收回。',
      ])
    G.fieldCare.showRemind()
  },
  'a counter of the town': ({ G }) => {
    G.inv.add('fiber', 9)
    G.inv.add('iron_ingot', 3)
    G.outskirts.trade('stall:P12d')
  },
  'the board of loads': ({ G }) => G.outskirts.hooks.board!(),
  'the illustrated book': ({ G }) => {
    for (const key of ['huahua', 'huzi', 'mingming', 'naitu', 'huidian'])
      G.outskirtsBook.tj().got.maoyou[key] = 1
    G.outskirtsBook.tj().stamp.maoyou = 4
    G.outskirtsBook.open()
  },
  'its hidden places': ({ G }) => {
    Object.assign(G.outskirtsBook.tj().got.mijing, { roof_deck: 1, roof_hut: 1, garden_cellar: 1 })
    G.outskirtsBook.open('mijing')
  },
  'its people': ({ G }) => G.outskirtsBook.open('renwu'),
  'a nest': ({ G }) => G.outskirts.hooks.nest!(0),
  pause: ({ G }) => G.pauseButtons.pause(),
  'layout editor': ({ G }) => G.layout.edit(),
  map: ({ G }) => G.bigmap.show(),
  talk: ({ G }) => {
    G.ui.say(
      '秦铁匠',
      '铁要趁热打，话要慢慢说。你那把小锄头的刃口已经卷了，拿来给我看看，修一修还能用上好几个月；要是急着用，先拿我这把旧的去，记得还。',
      '（炉火把他的脸映得通红。）',
    )
    G.ui.advance()
  },
  meow: ({ G }) => {
    G.ui.say('cat', '喵——喵呜？', '（这条鱼闻起来真不错……）')
    G.ui.advance()
  },
  'a short choice': ({ G }) => G.ui.choice('要歇一歇吗？', [['歇一会儿'], ['睡到天亮'], ['算了']]),
  'a long choice': ({ G }) =>
    G.ui.choice(
      '今天想聊点什么？溪边的磨坊停了，田叔正在等人帮忙清理水槽。',
      Array.from({ length: 9 }, (_, i) => [`问问第 ${i + 1} 件要紧的事，越详细越好`] as const),
    ),
  confirm: ({ G }) =>
    G.inkConfirm('「小橘」，橘虎斑。名字与毛色定下后不能再改。', undefined, { title: '定下了吗' }),
  calendar: ({ G }) => G.ui.menu('calendar'),
  'a day full of marks': ({ G }) => {
    Object.assign(G.S, { year: 2, season: 2, day: 24, weather: 'rain', tomorrow: 'rain' })
    G.S.flags['deedReceived'] = true
    G.S.vrel['qianzhanggui'] = { met: true }
    G.S.v115.hz[2] = { cold: 0, frost: 25 }
    G.S.farm.soil['9,9'] = { wet: true, crop: { id: 'napa', days: 7, stage: 2, ls: 2, sn: 0 }, fert: 50 }
    G.calendar.calendar(2, 25)
  },
  'a winter page': ({ G }) => G.calendar.calendar(3, 15),
  'finds from the mine': ({ G }) => {
    for (const id of ['tile_shard', 'coin_b', 'celadon_shard', 'wood_deity']) G.mine.Q().album[id] = 1
    G.ui.menu('craft')
  },
  'the smith’s orders': ({ G }) => {
    Object.assign(G.S, { copper: 190 })
    for (const id of ['timber', 'iron_ingot', 'copper_pick'] as const) G.inv.add(id, 2)
    G.serviceDesk.smith('秦铁匠', { id: 'qintiejiang', x: 0, y: 0 }, 'order')
  },
  'the miners’ crate': ({ G }) => {
    G.mine.Q().stash = { iron_ore: 31, coal: 12, copper_ore: 12, gold_dust: 3, stone: 40, charcoal: 5 }
    for (const id of ['coal', 'jade', 'silver_ingot', 'stone'] as const) G.inv.add(id, 7)
    G.mine.stashUI('歇脚台矿料箱')
  },
  hearth: ({ G }) => {
    G.S.inv[20] = { id: 'wood', n: 30 }
    G.S.feedback225.hearth = { built: true, wood: 14, lit: true }
    G.heating.panel()
  },
  'the kitchen': ({ G }) => {
    for (const id of ['fish_carp', 'fish_catfish', 'rice_ball', 'wood'] as const) G.inv.add(id, 1)
    G.creation.cook.open('fish')
  },
  'a meal on the fire': ({ G }) => {
    for (const id of ['fish_carp', 'rice_ball', 'wood'] as const) G.inv.add(id, 1)
    G.creation.cook.open('fish')
    document.querySelector<HTMLElement>('[data-dish]')!.click()
    const go = document.querySelector('.cook-go')!
    // Sent by hand, because `click()` fires no `pointerdown`.
    for (let i = 0; i < 2; i++) go.dispatchEvent(new PointerEvent('pointerdown'))
  },
  'tea hut': ({ G }) => G.bagPanels.teaPanel(),
  store: ({ G }) => {
    Object.assign(G.S, { copper: 27, day: 24 })
    G.store.shop('buy', 'seed_cucumber')
  },
  'store, selling': ({ G }) => {
    G.inv.add('strawberry_q', 40, true)
    G.store.shop('sell', 'strawberry_q', 30)
  },
  fair: ({ G }) => {
    for (const id of ['radish', 'radish_q', 'fish_carp', 'tea_egg']) G.inv.add(id, 44, true)
    G.scrolls.fair()
  },
  'grain merchant': ({ G }) => {
    Object.assign(G.S, { season: 2, day: 12 })
    G.market.ensureOrder()
    G.inv.add('soybean_q_damp', 44, true)
    G.scrolls.merchant()
  },
  'consigned goods': ({ G }) => {
    G.S.vrel['zhoushen'] = { pts: 200, met: true }
    G.S.farm.granary = { strawberry_q: 44, radish: 9 }
    G.S.shipped = [{ id: 'strawberry_q', n: 39, p: 158 }]
    G.scrolls.granary('consign')
  },
  'letters of winter': ({ G }) => {
    G.S.season = 3
    // The keys carry the year of the record: in year 1 they are "1:qin_wood" and "1:lin_timber".
    for (const id of ['qin_wood', 'lin_timber'])
      G.S.v114.orders[`${G.S.year}:${id}`] = { got: true, done: false }
    G.deed.mailbox()
  },
  'the levy': ({ G }) => {
    G.S.season = 2
    G.deed.mailbox()
  },
  smith: ({ G }) => {
    // Wears down each hoe in the bag to 1 before the smith opens; empty slots are passed over.
    for (const slot of G.S.inv) if (slot?.id === 'hoe') slot.dur = 1
    G.serviceDesk.smith('秦铁匠', { id: 'qintiejiang', x: 0, y: 0 }, 'fix')
  },
  'the carpenter’s vehicles': ({ G }) => G.vehicles.shop(),
  'a loaded cart': ({ G }) => {
    G.vehicles.addCargo('radish', 40)
    G.vehicles.openBox('cart')
    document.querySelector<HTMLElement>('[data-tab="box"]')!.click()
  },
  'basket weaver': ({ G }) => G.serviceDesk.zhou({ id: 'zhoushen', x: 0, y: 0 }),
  'end of the day': ({ G }) =>
    G.ui.summary(
      {
        lines: Array.from({ length: 9 }, (_, i) => ({ name: `上等萝卜${i}`, n: 12, p: 4200 })),
        total: 37800,
        lost: 1000,
        passedOut: true,
        atHome: false,
        saved: false,
      },
      () => {},
    ),
}

/** Runs in the page: what a player would see as broken on the screen in front. */
export function faultsOnScreen(): string[] {
  // A set, so that equal messages, such as those from repeated slots with the same class and text,
  // are reported once.
  const found = new Set<string>()
  const shown = (e: Element): boolean => {
    const r = e.getBoundingClientRect()
    if (r.width < 1 || r.height < 1) return false
    // Opacity isn't inherited: a button in a faded panel still reports 1 for itself, so the
    // ancestors have to be asked too.
    for (let p: Element | null = e; p; p = p.parentElement) {
      const s = getComputedStyle(p)
      if (s.visibility === 'hidden' || Number(s.opacity) < 0.1) return false
    }
    return true
  }
  // Names an element for the report, for instance `#close "Back"` or, without an id, `button.tab
  // "Back"`. The class is read as an attribute because `className` is an object on SVG elements.
  const word = (e: Element): string =>
    `${e.id ? `#${e.id}` : `${e.tagName.toLowerCase()}.${e.getAttribute('class') ?? ''}`} "${(e.textContent ?? '').trim().slice(0, 12)}"`
  /** The part of a box that its scrolling ancestors leave in sight. */
  const visible = (e: Element): { l: number; t: number; r: number; b: number; scrolled: boolean } => {
    const r = e.getBoundingClientRect()
    const box = { l: r.left, t: r.top, r: r.right, b: r.bottom, scrolled: false }
    for (let p = e.parentElement; p; p = p.parentElement) {
      // `contains` is also true for the node itself, so this passes over both body and html;
      // otherwise the page as a whole could count as a scrolling frame.
      if (!/auto|scroll|hidden/.test(getComputedStyle(p).overflowY) || p.contains(document.body)) continue
      const c = p.getBoundingClientRect()
      box.scrolled = true
      // Each frame can only shrink the box. An element scrolled out of sight ends up inside out: a
      // button from 500 to 540 in a list that ends at 480 gets t = 500 and b = 480, a height of
      // -20, which the filter for `boxes` drops.
      box.t = Math.max(box.t, c.top)
      box.b = Math.min(box.b, c.bottom)
      box.l = Math.max(box.l, c.left)
      box.r = Math.min(box.r, c.right)
    }
    return box
  }

  // A root that isn't shown takes everything below it out of the checks, since `parts` is gathered
  // from these roots only.
  const roots = [
    ...document.querySelectorAll('body > *:not(#title, #loading, #game, #fade, #fps, script)'),
  ].filter(shown)
  const parts = roots.flatMap((root) => [root, ...root.querySelectorAll('*')]).filter(shown)

  for (const e of parts) {
    const r = e.getBoundingClientRect()
    const style = getComputedStyle(e)
    const box = visible(e)
    // Elements within a clipping frame may lie beyond the window, as they can be scrolled or are
    // cut anyway; the frame itself is still checked. One pixel is allowed for rounding.
    if (
      !box.scrolled &&
      (r.left < -1 || r.top < -1 || r.right > innerWidth + 1 || r.bottom > innerHeight + 1)
    )
      found.add(`off the screen: ${word(e)}`)
    // How far the content is wider than the inside of the box: 340 of content in 300 of room gives
    // 40. Inline elements have a `clientWidth` of 0 and are left out below.
    const sideways = e.scrollWidth - e.clientWidth
    // Node type 3 is text. Only text directly in the element counts, so a fault is laid to the
    // innermost element and not to all its ancestors.
    const ownText = [...e.childNodes].some((n) => n.nodeType === 3 && n.textContent!.trim())
    if (
      sideways > 1 &&
      e.clientWidth > 0 &&
      style.overflowX !== 'visible' &&
      style.textOverflow !== 'ellipsis'
    )
      found.add(`wider than its frame by ${sideways}px: ${word(e)}`)
    if (ownText && sideways > 1 && style.display !== 'inline' && style.overflowX === 'visible') {
      // ink strokes and badges may hang over the edge; the word itself may not
      const edge = e.getBoundingClientRect().right + 1
      // A range measures the text node by itself, which has no box of its own to ask for.
      const text = document.createRange()
      const outside = [...e.childNodes].some((n) => {
        if (n.nodeType !== 3) return false
        text.selectNode(n)
        return text.getBoundingClientRect().right > edge
      })
      if (outside) found.add(`text runs out of: ${word(e)}`)
    }
  }

  const controls = parts.filter((e) => e.matches('button, input, select, textarea, [role="button"], .slot'))
  // Overlaps are judged by the part in sight, so that buttons scrolled beneath a frame's edge
  // don't collide with those outside it. The size check below takes the full rectangle instead; a
  // half-scrolled button isn't too small.
  const boxes = controls.map((e) => ({ e, ...visible(e) })).filter((b) => b.r - b.l > 1 && b.b - b.t > 1)
  for (const e of controls) {
    const r = e.getBoundingClientRect()
    // Half a pixel below 40 passes: 39.6 is accepted, 39.4 is reported and shown as 39, as `| 0`
    // cuts the fraction.
    if (r.width < 39.5 || r.height < 39.5)
      found.add(`too small to touch (${r.width | 0}×${r.height | 0}): ${word(e)}`)
  }
  // what lies behind a panel or a dark layer can't be pressed, and doesn't count; what its own layer covers does
  const layer = (e: Element): Element | undefined => roots.find((root) => root.contains(e))
  const inFront = boxes.filter((b) => {
    // Asks what lies at the middle of the visible part. A hit outside the roots, such as `#game`,
    // has no layer and matches no control. A hit on another control of the same layer keeps this
    // one in, or the overlap of the two would go unseen.
    const hit = document.elementFromPoint((b.l + b.r) / 2, (b.t + b.b) / 2)
    return hit && (layer(hit) === layer(b.e) || hit.closest('label')?.contains(b.e))
  })
  inFront.forEach((a, i) => {
    // Starting after `a` compares each pair once.
    for (const b of inFront.slice(i + 1)) {
      if (a.e.contains(b.e) || b.e.contains(a.e)) continue
      // Width and height of the shared area, negative when the two are apart. Boxes from 10 to 50
      // and from 45 to 90 share 50 - 45 = 5 across; it counts only if they share more than 2 both
      // ways.
      const [w, h] = [Math.min(a.r, b.r) - Math.max(a.l, b.l), Math.min(a.b, b.b) - Math.max(a.t, b.t)]
      if (w > 2 && h > 2) found.add(`overlap: ${word(a.e)} and ${word(b.e)}`)
    }
  })

  // contrast: the nearest opaque ground behind a text, pictures counted by their tone
  const tones: [RegExp, string][] = [
    [/paper|frame/, 'rgb(244, 234, 211)'],
    [/stroke-(ink|toast)/, 'rgb(43, 36, 37)'],
    [/stroke-seal/, 'rgb(168, 50, 42)'],
    [/stroke-cat/, 'rgb(150, 72, 26)'],
  ]
  const colour = (text: string): number[] | null => {
    // A colour without an alpha part counts as opaque. `rgba(0, 0, 0, 0)`, the usual empty
    // background, gives null, as does a text without numbers.
    const [r, g, b, a = 1] = (text.match(/[\d.]+/g) ?? []).map(Number)
    return b === undefined || a < 0.85 ? null : [r!, g!, b]
  }
  const ground = (e: Element): number[] | null => {
    for (let p: Element | null = e; p; p = p.parentElement) {
      for (const pseudo of [undefined, '::before', '::after']) {
        const s = getComputedStyle(p, pseudo)
        // A pseudo-element counts as ground only if it is drawn, placed absolutely and has a
        // z-index other than 0; `auto` becomes NaN and is passed over as well.
        if (pseudo && (s.content === 'none' || s.position !== 'absolute' || !Number(s.zIndex))) continue
        const picture = `${s.backgroundImage} ${s.borderImageSource}`
        const tone = tones.find(([name]) => name.test(picture))
        // A known picture goes before the background colour, since it is painted over it. With
        // neither opaque, the search moves on to the next pseudo-element or the parent.
        const plain = (tone && colour(tone[1])) ?? colour(s.backgroundColor)
        if (plain) return plain
      }
    }
    return null
  }
  // Relative luminance, from 0 for black to 1 for white. The channels are made linear first,
  // because the stored values don't grow evenly with light.
  const light = (c: number[]): number => {
    const [r, g, b] = c.map((v) =>
      v / 255 <= 0.03928 ? v / 255 / 12.92 : ((v / 255 + 0.055) / 1.055) ** 2.4,
    )
    return 0.2126 * r! + 0.7152 * g! + 0.0722 * b!
  }
  for (const e of parts) {
    if (![...e.childNodes].some((n) => n.nodeType === 3 && n.textContent!.trim())) continue
    if (getComputedStyle(e).textShadow !== 'none') continue
    const [front, back] = [colour(getComputedStyle(e).color), ground(e)]
    // Text is skipped if it is see-through itself, if no opaque ground was found, or if the ground
    // is exactly this one colour.
    if (!front || !back || back.join() === '38,48,45') continue
    // The lighter one goes on top, so dark on light and light on dark are treated alike: black and
    // white give 1.05 / 0.05 = 21 either way.
    const [a, b] = [light(front), light(back)].sort((x, y) => y - x)
    const ratio = (a! + 0.05) / (b! + 0.05)
    // The unrounded ratio decides, so 4.46 is reported although the message reads 4.5:1.
    if (ratio < 4.5) found.add(`pale (${ratio.toFixed(1)}:1): ${word(e)}`)
  }
  // In the order of the checks: edges and widths, touch sizes, overlaps, contrast. An empty list
  // means that none of them found anything.
  return [...found]
}
