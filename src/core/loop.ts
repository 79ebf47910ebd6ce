import { heldUpright } from './screen/upright'
import { guard } from './guard'
import { G } from '../game'
import { resetSurface } from './errors'
import { clock } from './time/now'
import { Pace } from './time/pace'
import { installer } from './units'

/** Where the run stands. */
export interface Run {
  /** The record in memory is the player's own game, not the title's: only then may a save be written. */
  underWay: boolean
  /** The loop plays instead of animating the title. */
  playing: boolean
}

const PAUSE_PANEL = 'pause220'
const QUALITY = { high: '高', mid: '中', low: '低' }

/** Frames measured over half a second. */
class Meter {
  private time = 0
  private frames = 0
  private work = 0
  private worst = 0

  frame(raw: number): void {
    this.time += raw
    this.frames++
    if (this.time < 0.5) return
    G.fps = Math.round(this.frames / this.time)
    G.frameMs = this.work / this.frames
    this.show()
    this.time = this.frames = this.work = this.worst = 0
  }
  drawn(work: number, raw: number): void {
    this.work += work
    this.worst = Math.max(this.worst, raw * 1000)
  }
  private show(): void {
    const { fps, frameMs, run, layout, fx } = G
    const box = document.getElementById('fps')
    if (!box) return
    const on = run.playing && layout.cfg.showFps
    box.hidden = !on
    if (!on) return
    const quality = QUALITY[fx.level()]
    box.textContent = `${fps} FPS · ${frameMs.toFixed(1)}ms · 最慢 ${Math.round(this.worst)}ms · 画质${quality}`
    box.className = fps >= 55 ? 'ok' : fps >= 40 ? 'mid' : 'bad'
  }
}

/** The one frame callback: fixed steps of the simulation, then a drawing unless there is nothing new to show. */
export function makeLoop(): (now: number) => void {
  const { run } = G
  const pace = new Pace()
  const meter = new Meter()
  const guardDraw = (name: string, call: () => void): void => {
    if (!guard(name, call)) resetSurface(G.view.ctx!)
  }
  let last = -1
  let titleT = 0
  /** Width and height of the surface when the world was last drawn on it; a new size empties it. */
  let drawnW = 0
  let drawnH = 0
  const cam = { x: 0, y: 0 }
  const sound = { outdoor: false, night: false, weather: 'sun', water: 0 }

  const rate = (): number => {
    const settings = G.S?.settings
    return settings ? settings.fps || (settings.lowPerf ? 30 : 60) : 60
  }
  const gliding = (): boolean => !!G.occupation.now?.glide

  // Made once, so that a step leaves nothing behind for the collector.
  let dt = 0
  const keys = (): void => G.ui.keys()
  const time = (): void => G.time.update(dt)
  const player = (): void => G.player.update(dt)
  const world = (): void => G.world.update(dt)
  const camera = (): void => G.camera.update(dt)
  const floats = (): void => G.ui.updateFloats()
  const hint = (): void => G.ui.updateHint()
  const minimap = (): void => G.ui.minimap()
  const guide = (): void => G.deed.updateGuide()
  const glide = (): void => G.occupation.now!.glide!(dt)
  const drawDeed = (): void => G.deed.draw(G.view.ctx!)
  const drawWorld = (): void => G.world.draw(G.view.ctx!, cam, G.view.w, G.view.h)

  const step = (): void => {
    G.input.update()
    if (!run.playing) {
      titleT += dt
      guard('world.update', world)
      G.camera.x = 300 + 260 * Math.sin(0.05 * titleT)
      G.camera.y = 180 + 60 * Math.sin(0.035 * titleT)
    } else {
      guard('ui.keys', keys)
      if (G.ui.panelName !== PAUSE_PANEL) {
        guard('time.update', time)
        guard('player.update', player)
        guard('world.update', world)
        if (!gliding()) guard('camera.update', camera)
      }
    }
    G.input.endFrame()
  }
  const hear = (elapsed: number): void => {
    const outdoor = !!G.world.map?.outdoor
    sound.outdoor = outdoor
    sound.night = G.time.nightness() > 0.6
    sound.weather = G.S.weather
    sound.water = outdoor ? G.util.clamp(4 * G.world.waterNear(G.player.x, G.player.y, 180), 0, 1) : 0
    G.audio.update(elapsed, sound)
  }
  const emptied = (): boolean => drawnW !== G.view.w || drawnH !== G.view.h
  /** Behind the title's landscape, and in the dark until the new scene is ready. */
  const hidden = (): boolean => !run.playing || G.scene.dark
  const drawScene = (): void => {
    const { view } = G
    view.ctx!.imageSmoothingEnabled = false
    if (G.deed.placing) return guardDraw('deed.draw', drawDeed)
    // Behind an open panel the world needs few pictures; the time belongs to the panel.
    if ((run.playing && G.ui.panelName && G.frameNo % 6 && !emptied()) || hidden()) return
    drawnW = view.w
    drawnH = view.h
    cam.x = G.camera.x + G.camera.ox
    cam.y = G.camera.y + G.camera.oy
    guardDraw('world.draw', drawWorld)
  }

  return function frame(now) {
    // First of all, so that nothing that fails below can stop the loop.
    requestAnimationFrame(frame)
    const raw = last < 0 ? 0 : Math.max(0, now - last) / 1000
    const elapsed = Math.min(raw, 0.05)
    last = now
    if (document.hidden || G.FennoAndroid?.paused || heldUpright()) {
      pace.owed = 0
      return
    }
    const began = clock.tick()
    G.frameNo++
    meter.frame(raw)
    const steps = pace.steps(raw, rate(), run.playing)
    dt = pace.step
    for (let i = 0; i < steps; i++) step()
    const smooth = run.playing && gliding()
    if (smooth) {
      dt = elapsed
      guard('occupation.glide', glide)
      guard('camera.update', camera)
    }
    // With a panel open the frame's number alone decides: on a fast display the steps may all fall on odd frames.
    const still = run.playing && G.ui.panelName ? G.frameNo % 2 === 1 : !steps && !smooth
    if (G.frameNo > 5 && !G.deed.placing && still && !emptied()) return hear(elapsed)

    G.dtFrame = Math.max(elapsed, 1 / rate())
    drawScene()
    guard('ui.updateFloats', floats)
    if (run.playing) {
      guard('ui.updateHint', hint)
      // a new scene's first one takes long, and nobody would see it
      if (!G.scene.dark) guard('ui.minimap', minimap)
      guard('deed.updateGuide', guide)
    }
    const work = clock.tick() - began
    meter.drawn(work, raw)
    if (run.playing && raw < 0.25) G.fx.autoTune(raw * 1000, work)
    hear(elapsed)
  }
}

export const installers = [
  installer('core', () => {
    G.run = { underWay: false, playing: false }
    G.debug = { active: false }
    G.frameNo = 0
    G.fps = 60
    G.frameMs = 0
    G.dtFrame = 1 / 60
  }),
]
