/*
 * Turns the villagers' plain lines into the dialogue table, where each line has an id and each
 * answer a flag. VOICES holds the voices by villager, `poolsOf` converts one of them, and
 * `conversations` runs it over all. Ids and flags come from positions, so inserting or moving a
 * line or topic hands existing ids to other texts.
 */
import type { CommissionId } from '../quests/commissions'
import { voice as afu } from './afu'
import { voice as liuqing } from './liuqing'
import { voice as xusilang } from './xusilang'
import { voice as linermu } from './linermu'
import { voice as popo } from './popo'
import { voice as shen } from './shen'
import { voice as xiaoman } from './xiaoman'
import { voice as tianshu } from './tianshu'
import { voice as chenshen } from './chenshen'
import { voice as zhoushen } from './zhoushen'
import { voice as qintiejiang } from './qintiejiang'
import { voice as qinxiao } from './qinxiao'
import { voice as qianzhanggui } from './qianzhanggui'
import type { Voice } from './voice'

/** A line with the id by which the chat remembers it. */
export type PoolLine = readonly [id: string, text: string]
export interface BranchTopic {
  q: string
  /** The commission that settles it. */
  about?: CommissionId | undefined
  /**
   * The second answer to afu's first topic has the flag 'afu_b1_c2'; `who` is the villager's name,
   * not the id.
   */
  opts: readonly { label: string; who: string; reply: string; flag: string }[]
}
export interface DialogueDef extends Pick<Voice, 'name' | 'title' | 'profile'> {
  daily: readonly PoolLine[]
  morning: readonly PoolLine[]
  rain: readonly PoolLine[]
  close: readonly PoolLine[]
  season: readonly (readonly PoolLine[])[]
  topics: readonly BranchTopic[]
}
declare module '../../types' {
  interface Tables {
    /** What the villagers talk of, by villager. */
    dialogue: Record<string, DialogueDef>
  }
}

/**
 * These keys become the villager ids and the start of each line id and flag, so renaming one
 * changes them all.
 */
export const VOICES: Record<string, Voice> = {
  afu,
  liuqing,
  xusilang,
  linermu,
  popo,
  shen,
  xiaoman,
  tianshu,
  chenshen,
  zhoushen,
  qintiejiang,
  qinxiao,
  qianzhanggui,
}

const two = (n: number): string => String(n).padStart(2, '0')

function poolsOf(id: string, voice: Voice): DialogueDef {
  const { name, title, profile, daily, morning, rain, close, season, topics } = voice
  // Counts from one: the first morning line of afu becomes 'afu_morning_01'.
  const pool = (kind: string, lines: readonly string[]): PoolLine[] =>
    lines.map((text, i) => [`${id}_${kind}_${two(i + 1)}`, text])
  // Runs on across the seasons, so it has to live outside their callbacks. With five lines each,
  // spring gets 01 to 04 and 17, summer 05 to 08 and 18, winter 13 to 16 and 20. More than 16
  // lines before the last ones would run into 17 to 20.
  let number = 0
  return {
    ...{ name, title, profile },
    daily: pool('daily', daily),
    morning: pool('morning', morning),
    rain: pool('rain', rain),
    close: pool('close', close),
    // numbered through the year, but for each season's last line: saves remember lines by these ids
    season: season.map((lines, s) =>
      lines.map((text, i) => [`${id}_season_${two(i === lines.length - 1 ? 17 + s : ++number)}`, text]),
    ),
    topics: topics.map(({ q, about, opts }, t) => ({
      ...{ q, about },
      opts: opts.map(([label, reply], o) => ({ label, who: name, reply, flag: `${id}_b${t + 1}_c${o + 1}` })),
    })),
  }
}

export const conversations = {
  dialogue: Object.fromEntries(Object.entries(VOICES).map(([id, voice]) => [id, poolsOf(id, voice)])),
}
