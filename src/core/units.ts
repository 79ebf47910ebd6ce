import { UNIT_ORDER, type UnitName } from '../unit-order'
import { G, type Modules } from '../game'
import { called, onJoin } from './join'

type AnyOp = (...args: never[]) => unknown
type Module<M extends keyof Modules> = NonNullable<Modules[M]>
type OpName<T> = { [K in keyof T]-?: NonNullable<T[K]> extends AnyOp ? K : never }[keyof T]
/** Where callers get help with names, layers see the plain parameters. */
type Op<T, K extends keyof T> =
  NonNullable<T[K]> extends (...args: infer A) => infer R ? (...args: A) => R : never

/** Of `G` itself: what is an operation and no module. */
type PlainOp = OpName<Modules>

/** What an installer receives: the two ways to change what earlier units installed. */
export interface Unit {
  /**
   * Puts `wrap(previous)` in front of a module's operation, or of one that `G` has without a module: `extend('warp',
   * prev => …)`. Returns false when the module or operation is missing.
   */
  extend: {
    <M extends keyof Modules, K extends OpName<Module<M>>>(
      module: M,
      op: K,
      wrap: (prev: Op<Module<M>, K>) => Op<Module<M>, K>,
    ): boolean
    <K extends PlainOp>(op: K, wrap: (prev: Op<Modules, K>) => Op<Modules, K>): boolean
  }
  /** Takes the operation over: earlier layers no longer run. */
  replace: <M extends keyof Modules, K extends OpName<Module<M>>>(
    module: M,
    op: K,
    next: Op<Module<M>, K>,
  ) => boolean
}
export interface Installer {
  readonly unit: UnitName
  readonly step: number
  readonly install: (u: Unit) => void
  /** Where it stands, for the report. */
  readonly file?: string
}

/** One feature file's share of a unit; `step` orders the shares of one unit. */
export const installer = (unit: UnitName, install: Installer['install'], step = 0): Installer => ({
  unit,
  step,
  install,
})

/** All that feature files hand over, each with its file's name; takes what `import.meta.glob` gives. */
export const installersOf = (files: Record<string, { installers?: readonly Installer[] }>): Installer[] =>
  Object.entries(files).flatMap(([path, { installers = [] }]) =>
    installers.map((one) => ({ ...one, file: path.replace(/^.*src\/|^\.\//, '') })),
  )

interface Report {
  /** By operation, the first to run on top: "farm/crops.ts v114#1". */
  readonly layers: Map<string, string[]>
  readonly skipped: string[]
}

export function installAll(installers: readonly Installer[]): Report {
  const report: Report = { layers: new Map(), skipped: [] }
  const at = (i: Installer): number => UNIT_ORDER.indexOf(i.unit)
  /** Who laid the newest layer of an operation; two of one share would have no order between them. */
  const last = new Map<string, string>()
  for (const { unit, step, install, file } of [...installers].sort(
    (a, b) => at(a) - at(b) || a.step - b.step,
  )) {
    const share = `${unit}#${step}`
    const label = file ? `${file} ${share}` : share
    const own = new Set<string>()
    const put = (
      module: keyof Modules | null,
      op: PropertyKey,
      make: (prev: AnyOp) => AnyOp,
      fresh: boolean,
    ): boolean => {
      const key = module ? called(module, op) : String(op)
      const target = (module ? G[module] : G) as Record<PropertyKey, AnyOp> | undefined
      const prev = target?.[op]
      if (!target || !prev) {
        report.skipped.push(`${label} ${key}`)
        return false
      }
      const below = report.layers.get(key) ?? []
      if (last.get(key) === share && !own.has(key))
        throw new Error(`${key}: two layers of ${share} (${below[0]}, ${label}); give one a later step`)
      last.set(key, share)
      own.add(key)
      target[op] = make(prev)
      report.layers.set(key, fresh ? [label] : [label, ...below])
      return true
    }
    onJoin((key) => {
      last.set(key, share)
      own.add(key)
      report.layers.set(key, [label])
    })
    install({
      extend: (first: keyof Modules, second: unknown, wrap?: unknown) => {
        type Wrap = (prev: AnyOp) => AnyOp
        return wrap
          ? put(first, second as PropertyKey, wrap as Wrap, false)
          : put(null, first, second as Wrap, false)
      },
      replace: (m, op, next) => put(m, op, () => next as unknown as AnyOp, true),
    })
  }
  onJoin(() => {})
  return report
}
