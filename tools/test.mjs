// Checks everything, from a fresh copy too. Arguments go to the test runner: `npm test -- tests/play/farm`.
import { build } from './setup/build.mjs'
import { ensureChromium } from './setup/chromium.mjs'
import { ensurePackages } from './setup/packages.mjs'
import { runTool } from './setup/run.mjs'

/** @type {string[]} */
const failed = []
/**
 * @param {string} name
 * @param {() => Promise<unknown>} step
 */
async function check(name, step) {
  // A failure is noted and answered with false, not thrown on, so checks that run side by side all
  // finish and report.
  const start = performance.now()
  try {
    await step()
    console.log(`✓ ${name} (${((performance.now() - start) / 1000).toFixed(1)} s)`)
    return true
  } catch (error) {
    console.error(`✗ ${name}: ${error instanceof Error ? error.message : error}`)
    failed.push(name)
    return false
  }
}

if (await check('packages', ensurePackages)) {
  // Only two results are needed below; types and style still count through `failed`.
  const [built, browser] = await Promise.all([
    check('build', build),
    check('browser', ensureChromium),
    check('types', () => runTool('typescript/bin/tsc', [], { quiet: true })),
    check('style', () =>
      runTool('@biomejs/biome/bin/biome', ['check', '--error-on-warnings', '--reporter=summary'], {
        quiet: true,
      }),
    ),
  ])
  // The browser tests need both the build and Chromium. Without either, the unit tests still run,
  // and the exit code is 1 all the same because the failed check is in the list.
  const unitOnly = built && browser ? [] : ['--project', 'unit']
  await check('tests', () => runTool('vitest/vitest.mjs', ['run', ...unitOnly, ...process.argv.slice(2)]))
}
if (failed.length) console.error(`Failed: ${failed.join(', ')}`)
process.exit(failed.length ? 1 : 0)
