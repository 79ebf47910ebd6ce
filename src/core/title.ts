/*
 * Runs the title scene: it offers saved games, moves the particles over the title and leads from
 * two buttons to the choice of a slot. The installer builds one TitleParticles and shares it
 * between G.titleFx.setSeason, which fills it anew, and animate, which moves and draws it. animate
 * has to come before the first setSeason, because particles are placed within the width and height
 * it measures. Without a document only G.titleFx is set up.
 */
import { G } from '../game'
import { pickSlot } from './creation.panel'
import { readSlot, SLOTS, DEFAULT_NAME } from './creation'
import { TitleParticles } from './title-particles'
import { installer } from './units'

const TERMS = ['东风解冻', '荷风送香', '金风玉露', '岁暮天寒']

/** Phones show the page's bars until someone asks for the whole screen, which only a touch may do. */
function fillScreen(): void {
  if (!matchMedia('(pointer: coarse)').matches || document.fullscreenElement) return
  const turn = screen.orientation as ScreenOrientation & { lock?: (to: string) => Promise<void> }
  // The lock waits for the full screen, since browsers commonly refuse it outside. Either call may
  // be missing or refused; the empty catch leaves the page as it is then.
  void document.documentElement
    .requestFullscreen?.({ navigationUI: 'hide' })
    .then(() => turn.lock?.('landscape'))
    .catch(() => {})
}

/** Offers 继续 when a slot holds a save, with the names of the cats that wait there. */
export function offerSaves(): void {
  const names = SLOTS.flatMap((slot) => {
    const save = readSlot(G, slot)
    return save ? [save.S.cat?.name ?? DEFAULT_NAME] : []
  })
  const button = document.getElementById('btn-continue') as HTMLButtonElement
  button.disabled = !names.length
  if (names.length) button.querySelector('small')!.textContent = names.join(' · ')
}

function animate(title: HTMLElement, particles: TitleParticles): void {
  const canvas = document.getElementById('title-fx') as HTMLCanvasElement
  const ctx = canvas.getContext('2d')!
  const ratio = (): number => Math.min(devicePixelRatio || 1, 2)
  const measure = (): void => {
    const { clientWidth, clientHeight } = canvas
    // Positions are stretched with the canvas: when it goes from 800 to 400 wide, an x of 600
    // becomes 300. On the first call the old size is 0 and the factor is 1.
    const [sx, sy] = [
      clientWidth / (particles.width || clientWidth),
      clientHeight / (particles.height || clientHeight),
    ]
    for (const p of particles.particles) {
      p.x *= sx
      p.y *= sy
    }
    particles.width = clientWidth
    particles.height = clientHeight
    canvas.width = clientWidth * ratio()
    canvas.height = clientHeight * ratio()
  }
  measure()
  addEventListener('resize', measure)
  const still = matchMedia('(prefers-reduced-motion: reduce)')
  let last = 0
  const frame = (now: number): void => {
    // Returning before the next request ends the loop for good, so the resize listener goes too.
    if (title.classList.contains('off')) {
      removeEventListener('resize', measure)
      return
    }
    requestAnimationFrame(frame)
    // After a pause of two seconds the particles move on by 0.05 s, not by a jump.
    const dt = last ? Math.min(0.05, (now - last) / 1000) : 0.016
    last = now
    if (document.hidden) return
    if (!still.matches) particles.step(dt)
    ctx.setTransform(ratio(), 0, 0, ratio(), 0, 0)
    ctx.clearRect(0, 0, particles.width, particles.height)
    particles.draw(ctx)
  }
  requestAnimationFrame(frame)
}

export const installers = [
  installer('title', () => {
    const particles = new TitleParticles()
    const title = typeof document === 'undefined' ? null : document.getElementById('title')
    G.titleFx = {
      setSeason(season) {
        particles.setSeason(season)
        if (!title) return
        // Takes off only a whole word such as s2, so the title's other classes stay.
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
        G.audio?.unlock()
        pickSlot(mode)
      })
  }),
]
