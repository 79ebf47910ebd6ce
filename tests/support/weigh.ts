import type { GamePage } from './browser'

/** What the page holds at this moment, after its rubbish is gone. */
export interface Weight {
  megabytes: number
  nodes: number
  listeners: number
  timers: number
  /** Millions of pixels on all canvases; their number still grows by a label for each new word. */
  canvases: number
  /** Characters of the save. */
  save: number
}

/** A scale for one page: each call weighs it. */
export async function scale(game: GamePage): Promise<() => Promise<Weight>> {
  const inspector = await game.context.newCDPSession(game.page)
  await inspector.send('Performance.enable')
  await inspector.send('HeapProfiler.enable')
  const canvases = async (kind: 'HTMLCanvasElement' | 'OffscreenCanvas'): Promise<number> => {
    const objectGroup = 'scale'
    const { result } = await inspector.send('Runtime.evaluate', {
      expression: `${kind}.prototype`,
      objectGroup,
    })
    const { objects } = await inspector.send('Runtime.queryObjects', {
      prototypeObjectId: result.objectId!,
      objectGroup,
    })
    const count = await inspector.send('Runtime.callFunctionOn', {
      objectId: objects.objectId!,
      functionDeclaration:
        'function () { return this.reduce((sum, one) => sum + one.width * one.height, 0) }',
      returnByValue: true,
    })
    await inspector.send('Runtime.releaseObjectGroup', { objectGroup })
    return count.result.value
  }
  return async () => {
    await inspector.send('HeapProfiler.collectGarbage')
    const { metrics } = await inspector.send('Performance.getMetrics')
    const of = (name: string): number => metrics.find((metric) => metric.name === name)!.value
    const pixels = (await canvases('HTMLCanvasElement')) + (await canvases('OffscreenCanvas'))
    return {
      megabytes: of('JSHeapUsedSize') / 1e6,
      nodes: of('Nodes'),
      listeners: of('JSEventListeners'),
      timers: await game.run(({ G }) => G.lifecycle.stat().intervals),
      canvases: pixels / 1e6,
      save: await game.run(({ G }) => localStorage.getItem(G.save.KEY)!.length),
    }
  }
}
