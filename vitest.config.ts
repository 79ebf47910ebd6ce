import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    reporters: ['default', './tools/setup/totals.ts'],
    projects: [
      {
        test: { name: 'unit', include: ['src/**/*.test.ts', 'tools/**/*.test.ts'], testTimeout: 60_000 },
      },
      {
        test: {
          // A real browser on the production build: a few at a time, after the quick ones.
          name: 'browser',
          include: ['tests/**/*.test.ts'],
          sequence: { groupOrder: 1 },
          maxWorkers: 4,
          // A busy machine takes its time; what never comes is given up by the waiting itself.
          testTimeout: 600_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
})
