/*
 * Runs the title: it names the cats whose games can go on, animates the season's particles and
 * opens the slot choice from two buttons. animate follows the title's class: 'off' ends the frame
 * loop and hides the element after a delay, losing 'off' shows it again, and 'wait' holds back the
 * start. The first setSeason comes after animate, because particles are placed within the size
 * measured there, and because its change of class is what wakes the observer and starts the loop.
 * Without a document only G.titleFx is set up.
 */
import { G } from '../../game'
import { pickSlot } from './creation.panel'
import { asideOf, newerSlot, readSlot, SLOTS, DEFAULT_NAME } from './creation'
import { TitleParticles } from './title-particles'
import { fillScreen } from '../screen/upright'
import { installer } from '../units'

export interface TitleFx {
  setSeason: (season: number) => void
}

const TERMS = ['东风解冻', '荷风送香', '金风玉露', '岁暮天寒']

/** Offers 继续 when a slot holds a save, with the names of the cats that wait there. */
export function offerSaves(): void {
  const names = SLOTS.flatMap((slot) => {
    // The slot's own save comes first, then the first one kept aside, so a slot adds one name at
    // most.
    const save = readSlot(slot) ?? asideOf(slot)[0]?.save
    return save ? [save.S.cat?.name ?? DEFAULT_NAME] : []
  })
  const button = document.getElementById('btn-continue') as HTMLButtonElement
  button.disabled = !names.length
  const small = button.querySelector('small')!
  if (names.length) small.textContent = names.join(' · ')
  else if (SLOTS.some(newerSlot)) small.textContent = '存档来自新版本'
}

const FADE = 700

/** Runs the particles while the title can be seen, and takes the whole scene out of the page's work afterwards. */
function animate(title: HTMLElement, particles: TitleParticles): void {
  const canvas = document.getElementById('title-fx') as HTMLCanvasElement
  const ctx = canvas.getContext('2d')!
  const still = matchMedia('(prefers-reduced-motion: reduce)')
  let ratio = 1
  let last = 0
  // Kept by frame and read by follow, so that a class change during a running loop, such as a new
  // season, doesn't start another.
  let running = false

  const measure = (): void => {
    const { clientWidth: width, clientHeight: height } = canvas
    // A hidden title measures 0. Scaling by that would put every particle at 0, and no later
    // factor could spread them again.
    if (!width || !height) return
    for (const p of particles.particles) {
      p.x *= width / (particles.width || width)
      p.y *= height / (particles.height || height)
    }
    Object.assign(particles, { width, height })
    ratio = Math.min(devicePixelRatio || 1, 2)
    canvas.width = width * ratio
    canvas.height = height * ratio
  }
  const frame = (now: number): void => {
    running = !title.classList.contains('off')
    if (!running) return
    requestAnimationFrame(frame)
    // The first frame counts as 0.016 s; a longer gap, as after a stay in the background, counts
    // as 0.05 at most.
    const dt = last ? Math.min(0.05, (now - last) / 1000) : 0.016
    last = now
    if (!still.matches) particles.step(dt)
    ctx.setTransform(ratio, 0, 0, ratio, 0, 0)
    ctx.clearRect(0, 0, particles.width, particles.height)
    particles.draw(ctx)
  }
  const follow = (): void => {
    if (title.classList.contains('off'))
      setTimeout(() => {
        // Looks at the class again after the delay, since the title may have come back in the
        // meantime.
        title.hidden = title.classList.contains('off')
      }, FADE)
    else {
      title.hidden = false
      if (!running && !title.classList.contains('wait')) requestAnimationFrame(frame)
    }
  }
  measure()
  addEventListener('resize', measure)
  // Only the class is watched, so setting `hidden` in follow doesn't call it again.
  new MutationObserver(follow).observe(title, { attributeFilter: ['class'] })
}

export const installers = [
  installer('title', () => {
    const particles = new TitleParticles()
    const title = typeof document === 'undefined' ? null : document.getElementById('title')
    G.titleFx = {
      setSeason(season) {
        particles.setSeason(season)
        if (!title) return
        // Removes the earlier season's class, such as s2, as a whole word and keeps the others.
        title.className = title.className.replace(/\bs\d\b/, '').trim()
        title.classList.add(`s${season}`)
        document.getElementById('t-term')!.textContent = TERMS[season]!
      },
    }
    if (!title) return
    animate(title, particles)
    G.titleFx.setSeason(0)
    for (const [id, mode] of [
      ['btn-new', 'new'],
      ['btn-continue', 'load'],
    ] as const) // prettier-ignore
      document.getElementById(id)!.addEventListener('click', () => {
        fillScreen()
        G.audio.unlock()
        // a game that began now would stand still
        if (G.FennoAndroid?.paused) G.ui.toast('稍等一下，还在确认隐私政策。', 2)
        else pickSlot(mode)
      })
  }),
]
