import { list } from '../../kit/talks.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Dialog, Node, Npc, Quest, Reply } from '../rules/types.ts';

export type StoryScript = (game: Game, context: { obj?: unknown; words?: readonly string[] }) => void;
/** A part of the story: all of it is found by id from everywhere. */
export interface StoryModule {
  areas?: Readonly<Record<string, AreaDef>>;
  people?: Readonly<Record<string, Npc>>;
  quests?: Readonly<Record<string, Quest>>;
  /** Conversations as text; the README of the game tells how they are written. */
  talks?: string;
  /** What companions say where they come for the first time: area, member, line. */
  remarks?: Readonly<Record<string, Readonly<Record<string, string>>>>;
  /** Two members, and what they say in turn. */
  banter?: readonly (readonly [first: string, second: string, ...lines: string[]])[];
  shops?: Readonly<Record<string, { n: string; stock: Readonly<Record<string, number>> }>>;
}

/** All of it together, found by id. */
export function collected<Value>(
  parts: readonly (Readonly<Record<string, Value>> | undefined)[],
): Record<string, Value> {
  const all: Record<string, Value> = {};
  for (const part of parts) {
    for (const [id, value] of Object.entries(part ?? {})) {
      if (id in all) throw new Error(`${id} is there twice`);
      all[id] = value;
    }
  }
  return all;
}

/**
 * `=== vorr + ship` adds to the talk `vorr` what another file tells of him: new beginnings and pages, and answers to pages
 * that are there, before the last one, which takes its leave.
 */
export function extended(talks: Readonly<Record<string, Dialog>>): Record<string, Dialog> {
  const whole = Object.fromEntries(Object.entries(talks).filter(([id]) => !id.includes('+')));
  for (const [name, { starts, nodes }] of Object.entries(talks)) {
    const [id = '', more] = name.split(' + ');
    if (more === undefined) continue;
    const base = whole[id];
    if (!base) throw new Error(`talk ${name}`);
    const merged: Record<string, Node> = { ...base.nodes };
    for (const [page, node] of Object.entries(nodes)) {
      const before = merged[page];
      if (before && node.text) throw new Error(`talk ${name}: ${page} is there twice`);
      const replies = before && [...before.replies.slice(0, -1), ...node.replies, ...before.replies.slice(-1)];
      merged[page] = before && replies ? { ...before, replies } : node;
    }
    whole[id] = { starts: [...starts, ...base.starts], nodes: merged };
  }
  return whole;
}

/** `Words [conditions] {deeds} ~per 14 failed -> target` */
export function readReply(words: string): Reply | undefined {
  const match = /^(.*?)(?: \[([^\]]*)\])?(?: \{(?!\w+:)([^}]*)\})?(?: ~(\w+) (\d+) (\w+))?(?: -> (\w+))?$/.exec(words);
  const [, text, conds, acts, skill, dc, failed, target = 'END'] = match ?? [];
  if (!text) return undefined;
  return {
    text,
    target,
    conds: list(conds),
    acts: list(acts, /;/),
    ...(skill && { check: { skill: skill as 'per', dc: Number(dc), fail: failed! } }),
  };
}
