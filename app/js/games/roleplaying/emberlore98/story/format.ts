import { seedOf } from '#lib/music/compose.ts';
import { readTalks } from '../../kit/talks.ts';
import type { Builder } from '../rules/builder.ts';
import type { Script } from '../rules/scripts.ts';
import { parseTokens } from '../rules/tokens.ts';
import type { Dialog, DialogLine, DialogNode, Look, PersonRecord, Quest, Reply } from '../rules/types.ts';

export interface Area {
  name: string;
  /** Colours, light and sky: a record of `THEMES`. */
  theme: string;
  size: readonly [width: number, depth: number];
  music?: string;
  /** A painted scene for the loading screen. */
  art?: string;
  seed?: number;
  wallH?: number;
  build(b: Builder): unknown;
}

export interface Place {
  name: string;
  area: string;
  spot: string;
  /** On the map, in parts of its width and height. */
  x: number;
  y: number;
  if?: string;
  about: string;
}

export interface StoryModule {
  areas?: Readonly<Record<string, Area>>;
  people?: string;
  talks?: string;
  quests?: Readonly<Record<string, Quest>>;
  scripts?: Readonly<Record<string, Script>>;
}

const skins = ['#e8bd98', '#d8a47c', '#f0cdb0', '#b98258', '#8e5c3c', '#caa07c'];

/** `f elf s2 h#aa8844 c4 b3 t#884422 w1.2 z0.9 armor=robe hat=chef`: what somebody looks like. */
export function readLook(text: string): Look {
  const look: Look = { sex: 'm', race: 'human', skin: skins[0]!, hair: '#3a2414', cut: 1 };
  for (const word of text.trim().split(/\s+/)) {
    const [, letter = '', value = ''] = /^([shtcbwze])([#\d.].*)$/.exec(word) ?? [];
    if (word === 'f' || word === 'm') look.sex = word;
    else if (word.includes('=')) Object.assign(look, Object.fromEntries([word.split('=')]));
    else if (letter === 's') look.skin = value.startsWith('#') ? value : skins[Number(value)]!;
    else if (letter === 'h') look.hair = value;
    else if (letter === 't') look.tint = value;
    else if (letter === 'e') look.eyes = value;
    else if (letter === 'c') look.cut = Number(value);
    else if (letter === 'b') look.beard = Number(value);
    else if (letter === 'w') look.wide = Number(value);
    else if (letter === 'z') look.size = Number(value);
    else look.race = word;
  }
  return look;
}

/**
 * A row for each person: `key | name | look | what he has | what he says in passing / or this`. What he has: `talk`
 * (of his own key) or `talk=id`, `if=condition`, `steal=item:2`, `dc=2`, `wander`, `pose=sit`, `main=longsword_iron`.
 */
export function readPeople(text: string): Record<string, PersonRecord> {
  const people: Record<string, PersonRecord> = {};
  for (const line of text.split('\n')) {
    if (!line.trim()) continue;
    const [key = '', name = '', look = '', has = '', says = ''] = line.split('|').map((part) => part.trim());
    if (!name || people[key]) throw new Error(`person ${line}`);
    const person: PersonRecord = { name, look: readLook(look) };
    for (const word of has.split(/\s+/).filter(Boolean)) {
      const [what = '', value = ''] = word.split(/=(.*)/);
      if (what === 'talk') person.dlg = value || key;
      else if (what === 'if') person.dlgCond = value;
      else if (what === 'steal') {
        const [item = '', n = '1'] = value.split(':');
        person.steal = [item, Number(n)];
      } else if (what === 'dc') person.stealDc = Number(value);
      else if (what === 'wander') person.wander = true;
      else if (what === 'pose') person.pose = value;
      else person.equip = { ...person.equip, [what]: value };
    }
    if (says) person.barks = says.split(' / ');
    people[key] = person;
  }
  return people;
}

interface Draft {
  label: string;
  conds: string[];
  acts: string[];
  to?: string;
  bad?: string;
  once?: boolean;
  check?: Reply['check'];
}
/** `* An answer -> page ?condition !deed %persuade:8:failed once`; without a page the talk ends. */
function readReply(words: string): Draft | undefined {
  const [label = '', tokens = ''] = words.split(/\s*->\s*/);
  return label ? parseTokens(tokens, { label, conds: [], acts: [] }) : undefined;
}

const keyOf = (text: string): string => Math.abs(seedOf(text)).toString(36).slice(0, 6);
const isOwnPage = (id: string) => /^\d+_/.test(id);

function readLine(who: string, text: string): DialogLine {
  const [, condition, rest] = /^\[([^\]]+)\] (.*)$/.exec(text) ?? [];
  return condition ? { who, text: rest!, if: condition } : { who, text };
}

/** Whoever cuts in with `@` says that one line; then the page's own speaker goes on. */
function returned(text: string): string {
  let own = 'self';
  let isInterrupted = false;
  return text
    .split('\n')
    .map((raw) => {
      // Who speaks comes first, then under which condition.
      const line = raw.trim().replace(/^(\[[^\]]+\]) (@\w+) /, '$2 $1 ');
      if (line.startsWith('# ')) own = line.split(/\s+/)[2] ?? 'self';
      if (/^[#=*>?!]|^->|^$/.test(line)) {
        if (line.startsWith('#')) isInterrupted = false;
        return line;
      }
      const isOther = line.startsWith('@');
      const said = !isOther && isInterrupted ? `@${own} ${line}` : line;
      isInterrupted = isOther;
      return said;
    })
    .join('\n');
}

/** Conversations as the family's kit reads them; what people say in turns becomes the lines of one page. */
export function readDialogs(text: string): Record<string, Dialog> {
  const dialogs: Record<string, Dialog> = {};
  for (const [id, { starts, nodes }] of Object.entries(readTalks(returned(text), readReply))) {
    const made: Record<string, DialogNode> = {};
    for (const [page, first] of Object.entries(nodes)) {
      if (isOwnPage(page)) continue;
      const lines: DialogLine[] = [];
      const acts = [...first.acts];
      let node = first;
      for (;;) {
        for (const line of node.text.split('\n')) if (line) lines.push(readLine(node.who, line));
        const next = node.cont && isOwnPage(node.cont) ? nodes[node.cont] : undefined;
        if (!next) break;
        node = next;
        acts.push(...node.acts);
      }
      const replies = node.replies.map(({ label, conds, acts: does, to = 'end', bad = '', once, check }, at) => ({
        key: keyOf(`${id} ${page} ${at}`),
        label,
        to,
        bad,
        conds,
        acts: does,
        ...(once && { once }),
        ...(check && { check }),
      }));
      made[page] = { lines, acts, replies, ...(node.cont && { cont: node.cont }) };
    }
    dialogs[id] = { starts, nodes: made };
  }
  return dialogs;
}
