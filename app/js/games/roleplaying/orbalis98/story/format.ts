import type { Game } from '../rules/game.ts';
import type { AreaDef, Dialog, Node, Npc, Quest, Reply, Start } from '../rules/types.ts';

export type StoryScript = (game: Game, context: { obj?: unknown; words?: readonly string[] }) => void;
/** A part of the story: all of it is found by id from everywhere. */
export interface StoryModule {
  areas?: Readonly<Record<string, AreaDef>>;
  people?: Readonly<Record<string, Npc>>;
  quests?: Readonly<Record<string, Quest>>;
  /** Conversations as text; the README of the game tells how they are written. */
  talks?: string;
  scripts?: Readonly<Record<string, StoryScript>>;
  /** What companions say where they come for the first time: area, member, line. */
  remarks?: Readonly<Record<string, Readonly<Record<string, string>>>>;
  /** Two members, and what they say in turn. */
  banter?: readonly (readonly [first: string, second: string, ...lines: string[]])[];
  shops?: Readonly<Record<string, { n: string; stock: Readonly<Record<string, number>> }>>;
}

const list = (text = '', separator = /,/): string[] =>
  text
    .split(separator)
    .map((word) => word.trim())
    .filter(Boolean);

interface Draft extends Omit<Node, 'replies' | 'acts' | 'text'> {
  acts: string[];
  text: string;
  replies: Reply[];
}

/** Reads conversations; a line that is none is an error that names its place. */
export function readTalks(text: string): Record<string, Dialog> {
  const talks: Record<string, Dialog> = {};
  let starts: Start[] = [];
  let nodes: Record<string, Draft> = {};
  let node: Draft | undefined;
  let place = '';
  for (const line of text.split('\n').map((one) => one.trim())) {
    if (!line) continue;
    const fail = () => new Error(`talk ${place}: ${line}`);
    if (line.startsWith('=== ')) {
      place = line.slice(4).trim();
      starts = [];
      nodes = {};
      node = undefined;
      if (talks[place]) throw fail();
      talks[place] = { starts, nodes };
    } else if (line.startsWith('? ') || line.startsWith('-> ')) {
      const [, conds, acts, target] = /^(?:\? (.*?) ?)?(?:\{(.*)\} )?-> (\w+)$/.exec(line) ?? [];
      if (!target) throw fail();
      starts.push({ conds: list(conds), acts: list(acts, /;/), node: target });
    } else if (line.startsWith('# ')) {
      const [id = '', who = 'self'] = line.slice(2).trim().split(/\s+/);
      if (nodes[id]) throw fail();
      node = nodes[id] = { who, text: '', acts: [], replies: [] };
    } else if (!node) throw fail();
    else if (line.startsWith('! ')) node.acts.push(...list(line.slice(2), /;/));
    else if (line.startsWith('> ')) node.cont = line.slice(2).trim();
    else if (line.startsWith('@')) {
      // Somebody else goes on: a page of its own.
      const [, who = '', words = ''] = /^@(\w+) (.*)$/.exec(line) ?? [];
      if (!who) throw fail();
      if (!node.text) {
        Object.assign(node, { who, text: words });
        continue;
      }
      const id = `${Object.keys(nodes).length}_${who}`;
      node.cont = id;
      node = nodes[id] = { who, text: words, acts: [], replies: [] };
    } else if (line.startsWith('* ')) node.replies.push(readReply(line, fail));
    else node.text += `${node.text ? '\n' : ''}${line}`;
  }
  return talks;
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

/** `* Words [conditions] {deeds} ~per 14 failed -> target` */
function readReply(line: string, fail: () => Error): Reply {
  const match = /^\* (.*?)(?: \[([^\]]*)\])?(?: \{(?!\w+:)([^}]*)\})?(?: ~(\w+) (\d+) (\w+))?(?: -> (\w+))?$/.exec(
    line,
  );
  const [, text, conds, acts, skill, dc, failed, target = 'END'] = match ?? [];
  if (!text) throw fail();
  return {
    text,
    target,
    conds: list(conds),
    acts: list(acts, /;/),
    ...(skill && { check: { skill: skill as 'per', dc: Number(dc), fail: failed! } }),
  };
}
