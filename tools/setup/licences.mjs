import { existsSync, readFileSync } from 'node:fs'
import { root } from './run.mjs'

/** The packages whose own files players receive; the others only help to build. */
const SHIPPED = /^@fontsource\/|^@wasm-audio-decoders\//

/** The decoder holds these libraries too, and its packages don't bring their text. */
const VORBIS = `libogg, libvorbis

Copyright (c) 2002-2020 Xiph.org Foundation

Redistribution and use in source and binary forms, with or without
modification, are permitted provided that the following conditions
are met:

- Redistributions of source code must retain the above copyright
notice, this list of conditions and the following disclaimer.

- Redistributions in binary form must reproduce the above copyright
notice, this list of conditions and the following disclaimer in the
documentation and/or other materials provided with the distribution.

- Neither the name of the Xiph.org Foundation nor the names of its
contributors may be used to endorse or promote products derived from
this software without specific prior written permission.

THIS SOFTWARE IS PROVIDED BY THE COPYRIGHT HOLDERS AND CONTRIBUTORS
\`\`AS IS'' AND ANY EXPRESS OR IMPLIED WARRANTIES, INCLUDING, BUT NOT
LIMITED TO, THE IMPLIED WARRANTIES OF MERCHANTABILITY AND FITNESS FOR
A PARTICULAR PURPOSE ARE DISCLAIMED. IN NO EVENT SHALL THE FOUNDATION
OR CONTRIBUTORS BE LIABLE FOR ANY DIRECT, INDIRECT, INCIDENTAL,
SPECIAL, EXEMPLARY, OR CONSEQUENTIAL DAMAGES (INCLUDING, BUT NOT
LIMITED TO, PROCUREMENT OF SUBSTITUTE GOODS OR SERVICES; LOSS OF USE,
DATA, OR PROFITS; OR BUSINESS INTERRUPTION) HOWEVER CAUSED AND ON ANY
THEORY OF LIABILITY, WHETHER IN CONTRACT, STRICT LIABILITY, OR TORT
(INCLUDING NEGLIGENCE OR OTHERWISE) ARISING IN ANY WAY OUT OF THE USE
OF THIS SOFTWARE, EVEN IF ADVISED OF THE POSSIBILITY OF SUCH DAMAGE.`

/**
 * @typedef {{ name: string, license: string, author?: string | { name: string }, dependencies?: Record<string, string> }} Package
 * @param {string} folder
 * @returns {Package}
 */
const packageIn = (folder) => JSON.parse(readFileSync(`${folder}/package.json`, 'utf8'))

/** The licences of all that is shipped, each text once under the names that it holds for. */
function licences() {
  /** @type {{ devDependencies: Record<string, string> }} */
  const own = JSON.parse(readFileSync(`${root}package.json`, 'utf8'))
  const names = new Set(Object.keys(own.devDependencies).filter((name) => SHIPPED.test(name)))
  /** @type {Map<string, string[]>} */
  const texts = new Map()
  /** @type {Map<string, string>} */
  const byAuthor = new Map()
  /** @type {[title: string, kind: string][]} */
  const without = []
  // a set goes on to what is added on the way
  for (const name of names) {
    const folder = `${root}node_modules/${name}`
    const { license, author, dependencies = {} } = packageIn(folder)
    for (const inner of Object.keys(dependencies)) names.add(inner)
    const title = `${name} (${license})`
    const kind = `${license} ${typeof author === 'object' ? author.name : author}`
    if (existsSync(`${folder}/LICENSE`)) {
      const text = readFileSync(`${folder}/LICENSE`, 'utf8').trim()
      texts.set(text, [...(texts.get(text) ?? []), title])
      byAuthor.set(kind, text)
    } else without.push([title, kind])
  }
  // an author puts the text into one package and only its name into the others
  for (const [title, kind] of without) {
    const text = byAuthor.get(kind)
    if (!text) throw new Error(`No licence text for ${title}.`)
    texts.get(text)?.push(title)
  }
  const parts = [...texts].map(([text, titles]) => `${titles.join('\n')}\n\n${text}`)
  // the decoder's LGPL builds upon the GPL and asks for its text too
  const gpl = readFileSync(`${root}tools/setup/gpl-3.0.txt`, 'utf8').trim()
  return `${[...parts, gpl, VORBIS].join(`\n\n${'='.repeat(78)}\n\n`)}\n`
}

/**
 * Puts the licences of the fonts and the sound decoder beside the game.
 * @returns {import('vite').Plugin}
 */
export const shippedLicences = () => ({
  name: 'shipped-licences',
  apply: 'build',
  buildStart() {
    this.emitFile({ type: 'asset', fileName: 'licences.txt', source: licences() })
  },
})
