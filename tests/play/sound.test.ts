/*
 * Follows the recordings from the files on disk to what leaves the audio graph. The first test
 * needs no browser and compares the stored reports with the tables of names; the others open the
 * game and listen through an analyser or an offline context, or wrap methods of the audio object
 * to count and log calls. Where the course of time matters, update is silenced and the clock of
 * the context replaced, so that the test's own calls of listen move the music on. Such
 * replacements have to stand before the sound they are to catch is asked for.
 */
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { LOOP_LEAD } from '../../src/data/sound/levels'
import { soundNames } from '../../src/data/sound/names'
import * as tables from '../../src/data/sound/recordings'
import { FAMILIES } from '../../tools/sound/kit/recording'
import { MEMORY, type Memory, OUT } from '../../tools/sound/sources'
import { expect, test } from '../support/test'

test('every recording stands, as loud as its family, below the peak, and closed where it is a loop', () => {
  const memory: Memory = JSON.parse(readFileSync(MEMORY, 'utf8')),
    { groups, singles, firstBeds, beds, tracks, scenes } = tables
  const named = [
    ...Object.entries(groups).flatMap(([name, n]) =>
      Array.from({ length: n }, (_, i) => `${name}_0${i + 1}`),
    ),
    ...singles,
    ...Object.keys(tables.noteKeys),
    ...firstBeds,
    ...beds,
    ...tracks,
    ...scenes,
  ]
  // Both lists are sorted and compared whole, so a recording without a name, a name without a
  // recording and a name listed twice all fail.
  expect(Object.keys(memory).sort()).toEqual(named.sort())
  const faults = Object.entries(memory).flatMap(([key, { family, goal, report }]) => {
    // The family decides which figure of the report is its loudness. With a goal of −20, a peak of
    // −6 allows −21 to −19, while a peak of −3 allows −25 to −19.
    const level = report[FAMILIES[family].measure],
      // a sound of nothing but peaks may stay softer
      low = report.peak > -3.3 ? goal - 5 : goal - 1
    // Each check yields its message or false, and the filter drops the false ones, so one
    // recording can report several faults.
    return [
      !existsSync(join(OUT, `${key}.ogg`)) && `${key} is missing`,
      (level < low || level > goal + 1) &&
        `${key} has ${level.toFixed(1)} LUFS instead of ${goal.toFixed(1)}`,
      report.peak > -2 && `${key} peaks at ${report.peak.toFixed(1)} dBFS`,
      (report.seam ?? 0) > 4 && `${key} clicks where it closes`,
    ].filter(Boolean)
  })
  expect(faults).toEqual([])
})

test('the browser opens every file, without clipping, and hears no seam in a loop', async ({ open }) => {
  const { firstBeds, beds, scenes, tracks, singles } = tables
  const loops = [...firstBeds, ...beds, ...scenes]
  const game = await open({ live: true })
  await game.title()
  await game.tap('#btn-new')
  await game.until(({ G }) => G.audio.ctx?.state === 'running')
  // The function runs inside the page and can't see the variables of the test, so the lists and
  // the lead are handed over as an argument.
  const faults = await game.run(
    async ({ G }, { loops, keys, lead }) => {
      const faults: string[] = []
      for (const key of keys) {
        const recording = await G.audio.decode(key)
        const x = recording!.getChannelData(0)
        let peak = 0
        for (const one of x) peak = Math.max(peak, Math.abs(one))
        // Above 1 the samples would clip, and below 0.05 the file is as good as silent. The first
        // channel stands for the whole recording.
        if (peak > 1 || peak < 0.05) faults.push(`${key} peaks at ${peak.toFixed(2)}`)
        G.audio.release(key)
        if (!loops.some((loop) => loop === key)) continue
        // where the game turns back, the bend must be no sharper than around it
        const from = Math.round(lead * recording!.sampleRate)
        // Joins the end of the loop to its start, leaving out the lead on both sides. With 480,000
        // samples and a lead of 4,800, index −1 is sample 475,199 and index 0 is sample 4,800.
        const turned = (i: number) => x[i < 0 ? x.length - from + i : from + i]!
        // The third difference of four neighbours is zero on a straight line or a parabola, so a
        // smooth wave gives little and a jump much. A jump of 0.1 in a flat signal gives 0.2 at
        // its steepest.
        const bend = (i: number) =>
          Math.abs(turned(i - 2) - 3 * turned(i - 1) + 3 * turned(i) - turned(i + 1))
        let usual = 0
        // The mean square of 4,000 bends around the join, half on either side, is the measure of
        // what is normal for this recording.
        for (let i = -2000; i < 2000; i++) usual += bend(i) ** 2 / 4000
        // The join between −1 and 0 lies within the bends at −1, 0 and 1. The tiny addend keeps
        // the divisor above zero, so pure silence gives 0 and not NaN.
        const seam = Math.max(bend(-1), bend(0), bend(1), bend(2)) / Math.sqrt(usual + 1e-14)
        if (seam > 4) faults.push(`${key} clicks: ${seam.toFixed(1)}`)
      }
      return faults
    },
    { loops, keys: [...loops, ...tracks, ...singles], lead: LOOP_LEAD },
  )
  expect(faults).toEqual([])
})

test('sound begins with the first tap, and every sound the game asks for is heard', async ({ open }) => {
  const game = await open({ live: true })
  await game.title()
  // Browsers hold sound back until the player acts, so no context may be made before the tap.
  expect(await game.run(({ G }) => !!G.audio.ctx)).toBe(false)
  await game.tap('#btn-new')
  await game.until(({ G }) => G.audio.ctx?.state === 'running')
  await game.until(({ G }) => G.audio.opened('duck'))

  const silent = await game.run(async ({ G }, names) => {
    const audio = G.audio
    const ctx = audio.ctx!
    const wait = (ms: number) => new Promise((done) => setTimeout(done, ms))
    const samples = new Float32Array(32768)
    const missing: string[] = []
    for (const name of names) {
      // each has a way of its own, so that the ones before may fade
      const ear = new AnalyserNode(ctx, { fftSize: 32768 })
      audio.sfxBus = new GainNode(ctx)
      audio.sfxBus.connect(ear).connect(ctx.destination)
      audio.sfx(name)
      let loud = false
      // Looks up to 40 times, 15 ms apart. The analyser holds the last 32,768 samples, about 0.68
      // s at 48,000 a second, so a short sound between two looks is still found.
      for (let i = 0; i < 40 && !loud; i++) {
        await wait(15)
        ear.getFloatTimeDomainData(samples)
        loud = samples.some((x) => Math.abs(x) > 0.002)
      }
      if (!loud) missing.push(name)
      await wait(400) // more at once would be left out
    }
    return missing
  }, soundNames)
  expect(silent).toEqual([])
})

test('a blow holds back only itself: the rain goes on beside it, and nothing clips', async ({ open }) => {
  const game = await open()
  await game.title()
  const [bed, before, blow, soft] = await game.run(async ({ G }) => {
    const { audio } = G
    // The running game must not alter the buses while the test measures them.
    audio.update = () => {}
    // Two channels of 96,000 samples at 48,000 a second make two seconds, rendered without being
    // played aloud.
    const ctx = new OfflineAudioContext(2, 96_000, 48_000)
    const { AudioContext } = globalThis
    // start builds its graph on whatever new AudioContext returns. The proxy hands it the offline
    // context, and the real constructor is put back directly afterwards.
    globalThis.AudioContext = new Proxy(AudioContext, { construct: () => ctx })
    audio.start()
    globalThis.AudioContext = AudioContext
    // each has an ear of its own
    const play = (bus: GainNode, ear: number, level: number, from: number, to: number) => {
      const source = new OscillatorNode(ctx, { frequency: 1000 })
      const merger = new ChannelMergerNode(ctx, { numberOfInputs: 2 })
      source.connect(new GainNode(ctx, { gain: level / bus.gain.value })).connect(merger, 0, ear)
      merger.connect(bus)
      source.start(from)
      source.stop(to)
    }
    // The bed sounds for the whole two seconds in channel 0. Channel 1 has a soft tone from 0.2 to
    // 0.6 s and a blow ten times as strong from 1 to 1.1 s.
    play(audio.ambBus, 0, 0.1, 0, 2)
    play(audio.sfxBus, 1, 0.1, 0.2, 0.6)
    play(audio.sfxBus, 1, 1, 1, 1.1)
    const heard = await ctx.startRendering()
    const peak = (ear: number, from: number, to: number) =>
      heard
        .getChannelData(ear)
        .subarray(from * 48_000, to * 48_000)
        .reduce((most, x) => Math.max(most, Math.abs(x)), 0)
    // In order: the bed during the blow, the bed before it, the blow with its tail, and the soft
    // tone.
    return [peak(0, 1.05, 1.09), peak(0, 0.8, 0.9), peak(1, 1, 1.2), peak(1, 0.4, 0.5)] as const
  })
  // One decimal place allows a difference of less than 0.05, so the bed may hardly move under the
  // blow.
  expect(bed / before).toBeCloseTo(1, 1)
  // A tone of 0.1 must come out above 0.2, more than doubled. The same gain would carry the blow
  // above 2, yet it has to stay below 1.
  expect(before).toBeGreaterThan(0.2)
  expect(soft / before).toBeCloseTo(1, 1)
  expect(blow).toBeLessThan(1)
})

test('where the browser cannot read the recordings, the game does, to the same sample', async ({ open }) => {
  const game = await open({ live: true })
  await game.title()
  await game.tap('#btn-new')
  await game.until(({ G }) => G.audio.ctx?.state === 'running' && G.audio.opened('duck'))
  const off = await game.run(async ({ G }) => {
    const audio = G.audio
    const keys = ['river', 'bell', 'sfx_meow_01'] as const
    const native = await Promise.all(keys.map((key) => audio.decode(key)))
    // Let go before the second round, so that decode has to do its work anew. The first buffers
    // live on in native.
    for (const key of keys) audio.release(key)
    // With the browser's decoder refusing everything, decode must fall back on the game's own.
    audio.ctx!.decodeAudioData = () => Promise.reject(new Error('unknown format'))
    const own = await Promise.all(keys.map((key) => audio.decode(key)))
    return own.map((buffer, i) => {
      const [a, b] = [buffer!, native[i]!]
      // the browser's is in the rate of the sound output
      const length = Math.abs(a.duration - b.duration)
      // At different rates the samples don't lie at the same moments, so the durations alone are
      // compared.
      if (a.sampleRate !== b.sampleRate) return length
      const [x, y] = [a.getChannelData(0), b.getChannelData(0)]
      // Adds the greatest gap between two samples to the gap in length. Samples beyond the end of
      // the browser's buffer count as 0.
      return length + x.reduce((most, one, n) => Math.max(most, Math.abs(one - (y[n] ?? 0))), 0)
    })
  })
  expect(Math.max(...off)).toBeLessThan(0.001)
})

test('a recording that cannot be had is left alone for a minute, and something else sounds', async ({
  open,
  expected,
}) => {
  expected.push(/recording/)
  const game = await open()
  const asked: string[] = []
  await game.page.route(/\/sound\/(step_stone|bell)/, (route) => {
    asked.push(route.request().url().replace(/.*\//, ''))
    // The answer arrives as a success with a body that is no sound, so the failure comes from
    // decoding and not from the line.
    return route.fulfill({ body: 'no sound' })
  })
  await game.title()
  await game.tap('#btn-new')
  await game.until(({ G }) => G.audio.opened('duck'))
  const ask = () => game.run(({ G }) => G.audio.decode('bell').then((found) => !!found))
  // The elements are worked out in order, so the requests are counted after both questions: the
  // second one must not have gone to the line again.
  expect([await ask(), await ask(), asked.filter((name) => name === 'bell.ogg').length]).toEqual([
    false,
    false,
    1,
  ])
  // One second more than the minute, after which the next question makes a second request.
  await game.page.clock.fastForward(61_000)
  expect([await ask(), asked.filter((name) => name === 'bell.ogg').length]).toEqual([false, 2])

  const bursts = await game.run(({ G }) => {
    const { burst } = G.audio
    let count = 0
    G.audio.burst = (...how) => {
      count++
      burst(...how)
    }
    // The recordings for a step on stone are spoilt by the route above too, so exactly one burst
    // has to sound instead.
    G.audio.sfx('step', 'stone')
    return count
  })
  expect(bursts).toBe(1)
})

test('too many sounds at once leave some out, and nothing takes their place', async ({ open }) => {
  const game = await open()
  await game.title()
  await game.tap('#btn-new')
  await game.until(({ G }) => G.audio.opened('duck'))
  await game.run(({ G }) => void (G.audio.update = () => {}))
  await game.pass(2500) // what still sounds comes to its end
  const [twice, crowd] = await game.run(({ G }) => {
    const audio = G.audio
    const { playKey } = audio
    let started = 0
    // play answers true even for a sound that is left out, so what really starts is counted here.
    audio.playKey = (...how) => {
      started++
      return playKey(...how)
    }
    // The same sound twice at one moment: both calls answer true, but one starts.
    const both = [audio.play('pickup'), audio.play('pickup'), started]
    const all = [
      'eat',
      'bag',
      'place',
      'door',
      'bell',
      'hoe',
      'plant',
      'twig',
      'well',
      'craft',
      'cast',
    ] as const
    const more = ['bite', 'reel', 'catch', 'splash', 'harvest', 'pounce'] as const
    // The count goes on from the one pickup to 14, so 13 of these 17 sounds start and four are
    // left out, though play answers true for each.
    return [both, [[...all, ...more].every((key) => audio.play(key)), started]]
  })
  expect([twice, crowd]).toEqual([
    [true, true, 1],
    [true, 14],
  ])
})

test('a piece of music waits, ends where another begins, and the strings keep silent meanwhile', async ({
  open,
}) => {
  const game = await open()
  await game.title()
  // begun at noon, so that no piece is due before the test's own time counts
  await game.play(await game.run(({ G }) => Object.assign(G.newState(), { minutes: 720 })))
  await game.until(({ G }) => G.audio.ctx && G.audio.opened('duck'))
  const heard = await game.run(async ({ G }) => {
    const audio = G.audio
    let now = 100
    // The property on the object itself hides the real clock, so time stands still until go adds
    // to it.
    Object.defineProperty(audio.ctx!, 'currentTime', { get: () => now })
    audio.update = () => {} // only the test's own time counts
    const around = { outdoor: false, night: true, weather: 'sun', water: 0 }
    const asked: string[] = []
    let strings = 0
    // Counts the buffer sources that are built, which shows whether a pluck made a string.
    globalThis.AudioBufferSourceNode = new Proxy(AudioBufferSourceNode, {
      construct: (Made, how) => {
        strings++
        return new Made(...(how as [AudioContext]))
      },
    })
    audio.pluck(262)
    asked.push(`${strings} string`)
    const { decode } = audio
    // Logs the pieces of music that are asked for, with the seconds since the start at 100. go
    // calls the original decode, so its own waiting leaves no entry.
    audio.decode = (key) => {
      if (key.startsWith('bgm')) asked.push(`${key} after ${Math.round(now - 100)} s`)
      return decode(key)
    }
    const go = async (seconds: number) => {
      now += seconds
      audio.listen(0.1, around)
      // Both pieces are decoded before the next step, so a piece asked for just now is ready when
      // listen runs again.
      await decode('bgm_night_a')
      await decode('bgm_mine_a')
    }
    // The clock stands at 0, 11 and 13 s after the start: at 11 the night piece is not yet due, at
    // 13 it is asked for.
    await go(0)
    await go(11)
    await go(2)
    // Set back to zero, so that sources built for the music don't count as strings.
    strings = 0
    audio.pluck(262)
    asked.push(`${strings} strings`)
    // From here the clock stands at 33, 38 and 50 s, and the piece for the cave is asked for at
    // 50, not at once.
    G.world.map = { ...G.world.map!, ambient: 'cave' }
    await go(20)
    await go(5)
    await go(12)
    // Music off at 51 s and on again at 91 s: neither step may ask for another piece.
    audio.vol.music = 0
    await go(1)
    audio.vol.music = 0.5
    await go(40)
    return asked
  })
  expect(heard).toEqual(['1 string', 'bgm_night_a after 13 s', '0 strings', 'bgm_mine_a after 50 s'])
})

test('the musicians of the street take turns, and rest between two tunes', async ({ open }) => {
  const game = await open()
  await game.title()
  await game.play(await game.run(({ G }) => Object.assign(G.newState(), { minutes: 720 })))
  await game.until(({ G }) => G.audio.ctx && G.audio.opened('duck'))
  const played = await game.run(async ({ G }) => {
    const audio = G.audio
    let now = 0
    Object.defineProperty(audio.ctx!, 'currentTime', { get: () => now })
    audio.update = () => {} // only the test's own time counts
    G.world.map = { ...G.world.map!, town: { river: 45, market: [36, 18] } }
    const tunes: string[] = []
    const { decode } = audio
    // Holds the latest decoding of a street tune, so the loop can wait for it and call listen
    // again at the same moment with the recording ready.
    let opening: Promise<unknown> = Promise.resolve()
    audio.decode = (key) => {
      const work = decode(key)
      if (!key.startsWith('street')) return work
      tunes.push(`${key} at ${now}`)
      opening = work
      return work
    }
    const around = { outdoor: true, night: false, weather: 'sun', water: 0 }
    // The first tune runs from 10 to 94. The street is quiet at 95 and still at 102, and the next
    // tune starts at 120 and runs to 207. It rests at 210, and at 235 the evening tune follows, as
    // the day stands at 1200 minutes, eight in the evening.
    for (const [minutes, seconds] of [
      [720, 10],
      [720, 90],
      [720, 95], // 84 seconds are over
      [720, 102],
      [720, 120],
      [1200, 200],
      [1200, 210], // and 87 more
      [1200, 235],
    ] as const) {
      G.S.minutes = minutes
      now = seconds
      audio.listen(0.1, around)
      await opening
      audio.listen(0.1, around)
    }
    return tunes
  })
  expect(played).toEqual(['street at 10', 'street_noon at 120', 'street_evening at 235'])
})
