declare module '../types' {
  interface Tables {
    v116?: {
      thicket?: { days: number }
      status?: { poisonEvery: number; poisonDrain: number; swellMul: number; sprainMul: number }
      goods?: readonly string[]
      /** Whoever lives up there. */
      npcs?: Record<string, { name: string; title: string; home: string }>
    }
  }
}
export {}
