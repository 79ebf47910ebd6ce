/*
 * Supplies random input for long runs: taps, drags, presses on visible controls, walking and keys,
 * by touch or by mouse and keyboard as the page demands. Every choice is drawn from one seeded
 * stream, so the same seed gives the same draws. Each action adds its details to the newest entry
 * in moves, which leaves a trail to read after a failure. A subclass has to supply the game and
 * start those entries, since the methods here do neither.
 */
import { stream } from '../../src/core/random'
import type { GamePage } from '../support/browser'

/** What a player without a plan does with fingers, mouse and keys, wherever it is. */
export class Hands {
  /** What it did, newest last. */
  readonly moves: string[] = []
  /** Keeps it from reloading the page, so that the page's weight can be followed. */
  stays = false
  protected readonly chance: () => number
  /**
   * The constructor doesn't set this, so it must be assigned before any action is called.
   */
  protected game!: GamePage

  constructor(readonly seed: number) {
    this.chance = stream(seed)
  }

  /**
   * Gives a whole number from 0 to n - 1. These fields are set up before the constructor's body
   * fills chance, which works because they read it when called and not before.
   */
  protected below = (n: number): number => Math.floor(this.chance() * n)
  protected pick = <T>(list: readonly T[]): T => list[this.below(list.length)]!
  protected pass = (ms: number): Promise<void> => this.game.pass(ms)

  protected note(what: string): void {
    // Extends the newest entry instead of adding one, so an entry must have been pushed
    // beforehand.
    this.moves[this.moves.length - 1] += ` ${what}`
  }

  protected anywhere(): [x: number, y: number] {
    const { width, height } = this.game.page.viewportSize()!
    return [this.below(width), this.below(height)]
  }

  protected async tap(x: number, y: number): Promise<void> {
    this.note(`${x},${y}`)
    await this.game.tap({ x, y })
  }

  protected async drag([x0, y0]: [number, number], [x1, y1]: [number, number]): Promise<void> {
    this.note(`${x0},${y0} to ${x1},${y1}`)
    const { mouse } = this.game.page
    const { touch } = this.game
    if (touch) await this.game.finger('touchStart', [x0, y0])
    else {
      await mouse.move(x0, y0)
      await mouse.down({ button: this.pick(['left', 'left', 'right']) })
    }
    // The short wait makes a plain drag, the long one a press that is held before it moves.
    await this.pass(this.pick([20, 600]))
    // Four equal steps, the last exactly on the target: from 0 to 100 they are 25, 50, 75 and 100.
    for (let i = 1; i <= 4; i++) {
      const [x, y] = [x0 + ((x1 - x0) * i) / 4, y0 + ((y1 - y0) * i) / 4]
      await (touch ? this.game.finger('touchMove', [x, y]) : mouse.move(x, y))
      await this.pass(30)
    }
    if (touch) return this.game.finger('touchEnd')
    // The button was picked at random and not kept, so both are released; one left down would
    // spoil the moves that follow.
    await mouse.up()
    await mouse.up({ button: 'right' })
  }

  /** Presses one of the controls that can be seen, whatever is open. */
  protected async control(): Promise<void> {
    // A control counts if it has a size and the element at its middle is the control itself or
    // lies inside it, which rules out what is covered or off the screen. While stays is set, the
    // button back to the title is left out.
    const controls = await this.game.run(
      (_, stays) =>
        [
          ...document.querySelectorAll(
            'button, input, select, .slot, [data-act], [role="button"], #dialog.on',
          ),
        ]
          .map((e) => ({ e, box: e.getBoundingClientRect() }))
          .filter(({ box }) => box.width && box.height)
          .map(({ e, box }) => {
            const [x, y] = [Math.round(box.x + box.width / 2), Math.round(box.y + box.height / 2)]
            return {
              x,
              y,
              top: e.contains(document.elementFromPoint(x, y)),
              word: e.id || e.textContent!.trim(),
            }
          })
          .filter(({ top, word }) => top && !(stays && /回到标题/.test(word))),
      this.stays,
    )
    if (!controls.length) return
    const { x, y, word } = this.pick(controls)
    this.note(word.slice(0, 16))
    await this.tap(x, y)
    // If the tap has put the cursor into a text field, something is typed: nothing, plain words,
    // markup or a lone space, since such fields must bear them all.
    const typing = await this.game.run(() => document.activeElement?.matches('input:not([type=range])'))
    if (typing) await this.game.page.keyboard.type(this.pick(['', '萝卜', 'b<i>', ' ']))
  }

  /** Walks, now and then with the other thumb on the buttons. */
  protected async steer(): Promise<void> {
    const ms = this.pick([200, 600, 2000])
    // Eighths of a turn, clockwise from the right because y grows downwards. Way 2 is straight
    // down for both kinds of input: the key s, or a stick moved by 0 and far.
    const way = this.below(8)
    const press = this.below(3)
    this.note(`${way} ${ms} ms${['', ' and acts', ' and pounces'][press]}`)
    if (!this.game.touch) {
      const keys = [['d'], ['d', 's'], ['s'], ['s', 'a'], ['a'], ['a', 'w'], ['w'], ['w', 'd']][way]!
      // The list of keys is made anew on each call, so adding Shift doesn't carry over to the next
      // walk.
      if (this.chance() < 0.5) keys.push('Shift')
      for (const key of keys) await this.game.page.keyboard.down(key)
      await this.pass(ms)
      if (press) await this.press(press === 1 ? 'e' : 'k')
      for (const key of keys) await this.game.page.keyboard.up(key)
      return
    }
    const from = await this.game.run(({ G }) => G.stick.center())
    // The stick is pushed a little or a long way. With way 1 and 70, each axis moves by about 49.5
    // pixels.
    const far = this.pick([20, 70])
    const to: [number, number] = [
      from[0] + far * Math.cos((way * Math.PI) / 4),
      from[1] + far * Math.sin((way * Math.PI) / 4),
    ]
    await this.game.finger('touchStart', from)
    await this.game.finger('touchMove', to)
    await this.pass(ms)
    if (press) {
      const button = await this.game.page.locator(press === 1 ? '#btn-act' : '#btn-pounce').boundingBox()
      // There is no box while the button is hidden, and then the walk goes on without a press.
      if (button) {
        // The finger on the stick is listed again beside the new one, so that it stays down while
        // the button is pressed.
        await this.game.finger('touchStart', to, [button.x + button.width / 2, button.y + button.height / 2])
        await this.pass(this.pick([50, 500]))
        await this.game.finger('touchEnd', to)
        await this.pass(200)
      }
    }
    await this.game.finger('touchEnd')
  }

  protected async press(key: string): Promise<void> {
    await this.game.page.keyboard.down(key)
    await this.pass(this.pick([40, 300]))
    await this.game.page.keyboard.up(key)
  }
  protected async key(): Promise<void> {
    // The string is spread into single keys, the space at its end included. Escape stands twice
    // and so comes up twice as often, which helps to get out of open panels. The walking keys are
    // left to steer.
    const key = this.pick([...'bcehijklmnqr[]12345678 ', 'Escape', 'Escape', 'Tab', 'Enter'])
    this.note(key)
    await this.press(key)
  }
  protected async act(): Promise<void> {
    // Without touch this is false, and with a hidden button it is null; both lead to the key
    // instead.
    const button = this.game.touch && (await this.game.page.locator('#btn-act').boundingBox())
    if (button) await this.game.tap({ x: button.x + button.width / 2, y: button.y + button.height / 2 })
    else await this.press('e')
  }
}
