/*
 * Plays the scenes written in a map's text and starts them when their events come due. Happenings
 * arrive through `on` and standing conditions through `poll`; both put a label on
 * `state.script.queue` and call `proceed`, which works through that label's lines until a page for
 * a human is open as `state.scene`. `advance` closes the page, takes the answer and goes on from
 * there. `init` has to run before these, because they share `state.script`, whose `done` list
 * holds indexes into what `eventsOf` returns; the order of events must therefore stay the same
 * while a game lasts.
 */
import { XP_TABLE } from '../tables/constants.ts';
import { HEROES } from '../tables/heroes.ts';
import { UNITS } from '../tables/units.ts';
import { filled } from './armies.ts';
import * as Contracts from './contracts.ts';
import { conclude } from './goals.ts';
import { addHero, grid, heroAt, isFree } from './ground.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import { find } from './path.ts';
import { byTag, isFoe, remove } from './realm.ts';
import { reveal } from './sight.ts';
import type {
  GameEvent,
  GameState,
  Hero,
  MapEvent,
  Player,
  ResourceId,
  Scene,
  ScriptRun,
  ScriptState,
  TriggerKind,
} from './types.ts';
import { welcome } from './welcome.ts';

// Stories of maps. How they are written stands in SCENES.md.

const mostSteps = 500;
/**
 * A fired scene can make further conditions true, so `poll` goes over the events again; this
 * bounds how often it does so in one call.
 */
const mostPasses = 50;

// ── The text ──

const isLabel = (line: string) => line.startsWith('@');
/**
 * The space is part of the test, and the line is not trimmed first: an indented event line is not
 * read as an event and does not end a block.
 */
const isEvent = (line: string) => line.startsWith('event ');
const labelOf = (line: string) => line.slice(1).trim();

function bounds(lines: readonly string[], label: string): [from: number, to: number] | null {
  const at = lines.findIndex((line) => isLabel(line) && labelOf(line) === label);
  if (at < 0) return null;
  // A block has no end mark of its own: the next label or event line closes it, or else the end of
  // the text.
  const end = lines.findIndex((line, index) => index > at && (isLabel(line) || isEvent(line)));
  return [at, end < 0 ? lines.length : end];
}
/** The lines under a label, or nothing. */
export function block(text: string, label: string): string | null {
  const lines = text.split('\n');
  const found = bounds(lines, label);
  // An empty block gives an empty string and an absent label gives null, so callers can tell the
  // two apart.
  return found
    ? lines
        .slice(found[0] + 1, found[1])
        .join('\n')
        .replace(/\s+$/, '')
    : null;
}
/**
 * Replaces the block together with its label line, or appends it when the label is new. Blank
 * lines of the body are left out, and an empty body leaves just the label.
 */
export function setBlock(text: string, label: string, body: string): string {
  const lines = text.split('\n');
  const made = [`@${label}`, ...body.split('\n').filter((line) => line.trim() !== '')];
  const found = bounds(lines, label);
  if (found) lines.splice(found[0], found[1] - found[0], ...made);
  else {
    // A text that ends in a newline splits into a last empty string, and so does an empty text. It
    // is taken off so that no blank line comes before the new label.
    if (lines.at(-1) === '') lines.pop();
    lines.push(...made);
  }
  return lines.join('\n');
}

// ── Events ──

/** Reads what stands between the trigger and the arrow; false for a word that it does not know. */
export function parseWho(words: readonly string[], event: Pick<MapEvent, 'who' | 'repeat'>): boolean {
  // The words may come in any order, and a later audience replaces an earlier one. The event is
  // changed as the words are read, so after a false answer it may be half filled and should be
  // dropped, as `parseEvent` does.
  for (let at = 0; at < words.length; at++) {
    const word = words[at]!;
    if (word === 'repeat') event.repeat = true;
    else if (word === 'human' || word === 'any') event.who = word;
    else if (word === 'player' && /^\d+$/.test(words[at + 1] ?? '')) event.who = Number(words[++at]);
    else return false;
  }
  return true;
}

/**
 * These names are also keys of `MapEvent`: `parseEvent` assigns by them and `eventText` reads by
 * them, so a new field must have the same name in both.
 */
type Field = 'day' | 'c' | 'r' | 'l' | 'res' | 'amount' | 'flag' | 'built' | 'unit' | 'tag';
/** What follows each trigger. */
const fields: Readonly<Record<TriggerKind, readonly Field[]>> = {
  day: ['day'],
  cell: ['c', 'r', 'l'],
  res: ['res', 'amount'],
  flag: ['flag'],
  built: ['built'],
  heroes: ['amount'],
  risen: ['amount'],
  army: ['unit', 'amount'],
  visit: ['tag'],
  caravan: ['tag'],
  capture: ['tag'],
  defeat: ['tag'],
  arrive: ['tag'],
  lost: ['tag'],
};
/**
 * Words for these fields become numbers; the others stay strings. `eventText` also writes 0 for
 * one of these that is missing.
 */
const numbers: readonly Field[] = ['day', 'c', 'r', 'l', 'amount'];

/**
 * Reads one line: `event res gold 5000 any -> rich` gives `on` 'res', `res` 'gold', `amount` 5000,
 * `who` 'any' and `go` 'rich'. Without a word for the audience, humans are meant. The answer is
 * null for an unknown trigger, too few words, no arrow or a leftover word that `parseWho` does not
 * know.
 */
export function parseEvent(line: string): MapEvent | null {
  // A line that does not match leaves `head` and `go` empty, and the check on `wanted` below then
  // turns it away.
  const [, head = '', go = ''] = /^event\s+(.*?)\s*->\s*(\S+)\s*$/.exec(line.trim()) ?? [];
  const [on, ...words] = head.split(/\s+/) as [TriggerKind, ...string[]];
  const wanted = fields[on];
  if (!wanted || !go || words.length < wanted.length) return null;
  const event: MapEvent = { on, who: 'human', repeat: false, go };
  wanted.forEach((field, at) => {
    Object.assign(event, { [field]: numbers.includes(field) ? Number(words[at]) : words[at] });
  });
  return parseWho(words.slice(wanted.length), event) ? event : null;
}
/**
 * The reverse of `parseEvent`: the fields come in the order of the table, and the default audience
 * is left out. Day 7 for anyone, repeated, with the label `tax`, becomes `event day 7 any repeat
 * -> tax`.
 */
export function eventText(event: MapEvent): string {
  const { who } = event;
  const words = [
    'event',
    event.on,
    ...fields[event.on].map((field) => String(event[field] ?? (numbers.includes(field) ? 0 : ''))),
    ...(who === 'human' ? [] : who === 'any' ? ['any'] : ['player', String(who)]),
    ...(event.repeat ? ['repeat'] : []),
    '->',
    event.go,
  ];
  return words.join(' ');
}
/** They are asked for at every step, and change only in the editor. */
const told = new WeakMap<MapEvent[], { scenes: string; count: number; events: MapEvent[] }>();

/** Those of the map, and those that stand in its text. */
export function eventsOf({ map }: Pick<GameState, 'map'>): MapEvent[] {
  // A map without events gets an empty array that stays on it, because the array itself is the key
  // of the cache and must be the same object at the next call.
  const own = (map.events ??= []);
  const { scenes = '' } = map;
  const known = told.get(own);
  // The list is built anew when the text differs or the number of own events has changed. An own
  // event that is edited in place shows through anyway, since the list holds the same objects.
  if (known?.scenes === scenes && known.count === own.length) return known.events;
  const inText = scenes
    .split('\n')
    .filter(isEvent)
    .flatMap((line) => parseEvent(line) ?? []);
  // The map's own events come first, then those of the text in the order of its lines. Lines that
  // cannot be read take no index. `script.done` stores these positions.
  const events = [...own, ...inText];
  told.set(own, { scenes, count: own.length, events });
  return events;
}

/**
 * Each call makes new objects, so that two games do not share flags or queues. The slots are
 * copied into an array of their own for the same reason.
 */
export const emptyScript = (slots: readonly unknown[] = []): ScriptState => ({
  flags: {},
  done: [],
  goals: [],
  read: [],
  queue: [],
  run: null,
  slots: [...slots],
  hero: null,
  owners: {},
  aims: [],
});
/**
 * Starts the script afresh. For each tag that a capture event names, the owner at the start is
 * noted, with -1 if the tag is not found; `poll` needs this to tell a conquest from a place that
 * was held from the beginning.
 */
export function init(state: GameState, slots: readonly unknown[] = []): void {
  state.scene = null;
  state.script = emptyScript(slots);
  for (const { on, tag } of eventsOf(state))
    if (on === 'capture' && tag) state.script.owners[tag] = byTag(state, tag)?.owner ?? -1;
  state.script.aims = eventsOf(state).flatMap(({ on, tag }) => (on === 'caravan' && tag ? [tag] : []));
}

/**
 * A number means exactly that player, `human` any player whose flag says so, and `any` everybody.
 * An index with no player behind it does not count as human.
 */
const isMeant = (state: GameState, { who }: MapEvent, player: number) =>
  who === 'any' || (who === 'human' ? state.players[player]?.human === true : who === player);

/**
 * Queues the scene for the player and hero who caused the event. If a page is open at that moment,
 * `proceed` returns at once and the scene waits its turn.
 */
function fire(
  state: GameState,
  index: number,
  event: MapEvent,
  player: number,
  hero: number | null,
  events: GameEvent[],
): void {
  // Marked before the scene runs, so that nothing the scene does can start the same event a second
  // time.
  if (!event.repeat) state.script.done.push(index);
  state.script.queue.push({ label: event.go, pc: 0, player, hero });
  proceed(state, events);
}

/**
 * Who did it and where. `hero` is an index into `state.heroes`; `place` matters to `cell` events,
 * and a missing `tag` matches just the events that name none.
 */
export interface Happening {
  player: number;
  hero?: number | null;
  tag?: string | undefined;
  place?: { c: number; r: number; l: number };
}
/** Something has happened that events may wait for. */
export function on(
  state: GameState,
  kind: TriggerKind,
  { player, hero = null, tag, place }: Happening,
  events: GameEvent[],
): void {
  eventsOf(state).forEach((event, index) => {
    if (event.on !== kind || state.script.done.includes(index) || !isMeant(state, event, player)) return;
    // An event without a level means level 0.
    if (kind === 'cell' && !(place && event.c === place.c && event.r === place.r && (event.l ?? 0) === place.l)) return;
    // An event that names no tag takes a happening with any tag.
    if (event.tag !== undefined && event.tag !== tag) return;
    // With `repeat`, day 7 fires on days 7, 14 and 21. Without it, the event fires at the first
    // check on or after its day, so a day that was passed over is caught up. `|| 1` keeps the
    // remainder from being taken by 0.
    if (kind === 'day' && !(event.repeat ? state.day % (event.day || 1) === 0 : state.day >= (event.day ?? 1))) return;
    fire(state, index, event, player, hero, events);
  });
}

/**
 * Asked for one player at a time, so a test can speak of his own goods, towns and heroes. Some
 * tests look at the whole game and ignore him.
 */
type Test = (state: GameState, event: MapEvent, player: Player) => boolean;
const isMine = (state: GameState, player: Player, tag: string | undefined) =>
  byTag(state, tag ?? '')?.owner === player.id;
/** What is looked at again and again. */
const polled: Partial<Record<TriggerKind, Test>> = {
  res: (_state, { res, amount = 0 }, player) => res !== undefined && player.res[res] >= amount,
  flag: (state, { flag = '' }) => (state.script.flags[flag] ?? 0) !== 0,
  built: (state, { built = '' }, player) => Holdings.list(state, player.id).some((town) => Holdings.has(town, built)),
  heroes: (state, { amount = 0 }, player) => Heroes.heroesOf(state, player.id).length >= amount,
  risen: (_state, { amount = 0 }, player) => player.risen >= amount,
  // One hero alone must lead the amount; the armies of several are not added up. Better forms
  // count with their base unit: 12 of the base and 8 of a better form satisfy 20.
  army: (state, { unit, amount = 0 }, player) =>
    Heroes.heroesOf(state, player.id).some(
      (hero) =>
        filled(hero.army).reduce(
          (sum, stack) => sum + (UNITS[stack.unit]!.base === unit || stack.unit === unit ? stack.count : 0),
          0,
        ) >= amount,
    ),
  // Owning the place is not enough: it must have had another owner when `init` ran. A place held
  // from the start, lost and retaken does not fire this.
  capture: (state, { tag = '' }, player) => isMine(state, player, tag) && state.script.owners[tag] !== player.id,
  defeat: (state, { tag }) =>
    state.map.objs.some((object) => object.tag === tag && object.gone) ||
    state.heroes.some((hero) => hero.tag === tag && !hero.alive), // Whoever has fled is beaten, too.
  // `marchOn` sets this mark on the day the monster reaches the end of its route.
  arrive: (state, { tag = '' }) => byTag(state, tag)?.routeDone === true,
  // True whenever the place is not the player's, thus also when he never held it or when the tag
  // is not found.
  lost: (state, { tag }, player) => !isMine(state, player, tag),
};

/**
 * Tests the waiting conditions pass after pass until one pass fires nothing. A scene that sets a
 * flag can in this way start the event that waits for the flag within the same call.
 */
export function poll(state: GameState, events: GameEvent[]): void {
  for (let pass = 0; pass < mostPasses && !state.over; pass++) {
    let hasFired = false;
    eventsOf(state).forEach((event, index) => {
      const test = polled[event.on];
      if (!test || state.over || state.script.done.includes(index)) return;
      // The first fitting player in the order of the list gets the scene; the others do not see
      // it, because the event is then done.
      const player = state.players.find((one) => !one.out && isMeant(state, event, one.id) && test(state, event, one));
      if (!player) return;
      // What is looked at cannot repeat: it would go on being true.
      state.script.done.push(index);
      // No hero caused this, so commands that need one take the first hero of the player, as
      // `heroFor` shows.
      state.script.queue.push({ label: event.go, pc: 0, player: player.id, hero: null });
      proceed(state, events);
      hasFired = true;
    });
    if (!hasFired) return;
  }
}

// ── Running ──

/** Goes on with what waits, until a scene wants to be read. */
export function proceed(state: GameState, events: GameEvent[]): void {
  const { script } = state;
  // An open page or a finished game stops the loop. The run stays in `script.run`, with `pc`
  // already behind the page, so the next call goes on from there.
  for (let steps = 0; !state.scene && !state.over; steps++) {
    // A scene that has begun is finished before the next is taken from the front of the queue.
    script.run ??= script.queue.shift() ?? null;
    const { run } = script;
    if (!run) return;
    // Labels can jump in a ring with no page between them. The count covers all scenes of one
    // call, and when it is used up the whole queue is thrown away, not just the scene at fault.
    if (steps >= mostSteps) {
      events.push({ t: 'note', text: `Сцена «${run.label}» ходит по кругу и остановлена`, color: '#ff9080' });
      script.run = null;
      script.queue = [];
      return;
    }
    script.hero = run.hero;
    // False means that the block has ended; the next turn of the loop then takes the next scene.
    if (!step(state, run, events)) script.run = null;
  }
}

/**
 * The nearest `#` line at or above the page gives the title, so one title holds for all the pages
 * below it until another follows. Without one the title is empty.
 */
const titleOf = (lines: readonly string[], pc: number): string =>
  lines
    .slice(0, pc + 1)
    .findLast((line) => line.startsWith('#'))
    ?.slice(1)
    .trim() ?? '';

/**
 * `agata: text` speaks for a known hero and «Name»: text for anybody else. Other words before a
 * colon are no speaker, and the whole line stays as narration.
 */
const speech = (line: string): Scene['lines'][number] => {
  const [, who, name, text] = /^(?:(\w+)|«([^»]+)»):\s*(.*)$/.exec(line) ?? [];
  if (who && Object.hasOwn(HEROES, who)) return { who, text: text! };
  return name ? { who: name, text: text! } : { who: null, text: line };
};
/**
 * `* Yes -> agree` gives the label `Yes` and the target `agree`. A line without an arrow or a
 * label is left out of the answers.
 */
const answers = (lines: readonly string[]): Scene['choice'] =>
  lines.flatMap((line) => {
    const [, label, go] = /^\*\s*(.*?)\s*->\s*(\S+)\s*$/.exec(line) ?? [];
    return label && go ? [{ label, go }] : [];
  });
/**
 * Blank lines and lines that begin with `!`, `#`, `?` or `*` end a page.
 */
const isText = (line: string | undefined): line is string =>
  line !== undefined && line.trim() !== '' && !/^[!#?*]/.test(line);

/** One command, or one page; false at the end of the block. */
function step(state: GameState, run: ScriptRun, events: GameEvent[]): boolean {
  // The block is cut from the text at every step, so a run needs no more than a label and an
  // index. A label that does not exist reads as one empty line, and the scene ends quietly after
  // it.
  const lines = (block(state.map.scenes ?? '', run.label) ?? '').split('\n').map((line) => line.trim());
  const line = lines[run.pc];
  if (line === undefined) return false;
  if (line === '' || line.startsWith('#')) {
    run.pc++;
    return true;
  }
  if (line.startsWith('!')) {
    // Moved on before the command is carried out: a jump sets `pc` to 0, and moving on afterwards
    // would skip the first line of the new block.
    run.pc++;
    command(state, run, line.slice(1).trim(), events);
    return true;
  }
  // Kept because `pc` runs on below, while the title and the id belong to the place where the page
  // began.
  const from = run.pc;
  const page: string[] = [];
  while (isText(lines[run.pc])) page.push(lines[run.pc++]!);
  // One blank line between the text and its question does not part them; with two, the question
  // becomes a page of its own.
  while (lines[run.pc] === '' && lines[run.pc + 1]?.startsWith('?')) run.pc++;
  let choice: Scene['choice'] = null;
  if (lines[run.pc]?.startsWith('?')) {
    // The question itself is shown as the last line of the page.
    page.push(lines[run.pc]!.slice(1).trim());
    run.pc++;
    const start = run.pc;
    while (lines[run.pc]?.startsWith('*')) run.pc++;
    choice = answers(lines.slice(start, run.pc));
  }
  if (page.length === 0) {
    run.pc++; // A stray answer.
    return true;
  }
  // A computer player reads nothing, and takes the first answer.
  if (!state.players[run.player]?.human) {
    if (choice?.[0]) Object.assign(run, { label: choice[0].go, pc: 0 });
    return true;
  }
  // A title may begin with the name of a picture: `# [ford] Брод`.
  const [, picture, title] = /^(?:\[(\w+)\]\s*)?(.*)$/.exec(titleOf(lines, from))!;
  // The id is made of the label and the first line's index, as in `ford:3`, so the same page has
  // the same id whenever it is shown.
  const scene: Scene = { id: `${run.label}:${from}`, title: title!, lines: page.map(speech), choice };
  state.scene = picture ? { ...scene, picture } : scene;
  state.ver++;
  return true;
}

/** The player has read the page, and answered. */
export function advance(state: GameState, answer = 0): GameEvent[] {
  const events: GameEvent[] = [];
  // With no page open nothing happens, so a second click on the same page does no harm.
  const { scene, script } = state;
  if (!scene) return events;
  script.read.push(scene.id);
  // Cleared before `proceed`, whose loop does not start while a page is open.
  state.scene = null;
  // An answer out of range counts as the first one. A page without a choice gives nothing here,
  // and the run goes on with the line after it.
  const picked = scene.choice?.[answer] ?? scene.choice?.[0];
  if (picked && script.run) Object.assign(script.run, { label: picked.go, pc: 0 });
  state.ver++;
  proceed(state, events);
  // Whether the game is decided is looked at when no further page waits, so the story is read to
  // its end first.
  if (!state.scene) conclude(state, events);
  return events;
}

// ── Commands ──

interface Call {
  state: GameState;
  run: ScriptRun;
  words: string[];
  events: GameEvent[];
}
/**
 * `me` or no word means the player of the run, a number is an index into the players, and an index
 * that nobody has gives an empty list, so the command does nothing.
 */
const playersOf = ({ state, run }: Call, who: string | undefined): Player[] =>
  who === 'all'
    ? state.players
    : [state.players[who === 'me' || who === undefined ? run.player : Number(who)]].filter((one) => one !== undefined);
/**
 * The hero who caused the event comes first, provided he lives and belongs to this player.
 * Otherwise it is the player's first hero, which matters for `give all`, and there may be none.
 */
const heroFor = ({ state, run }: Call, player: Player): Hero | undefined => {
  const own = run.hero === null ? undefined : state.heroes[run.hero];
  return own?.alive && own.owner === player.id ? own : Heroes.heroesOf(state, player.id)[0];
};
const isResource = (player: Player, key: string): key is ResourceId => Object.hasOwn(player.res, key);

export const compare: Readonly<Record<string, (a: number, b: number) => boolean>> = {
  '>=': (a, b) => a >= b,
  '<=': (a, b) => a <= b,
  '>': (a, b) => a > b,
  '<': (a, b) => a < b,
  '=': (a, b) => a === b,
};

/**
 * The verbs that may stand after `!`. Those that jump overwrite `label` and `pc` of the run, and
 * nothing brings it back to the lines it left.
 */
const commands: Readonly<Record<string, (call: Call) => void>> = {
  set: ({ state, words: [flag = '', value = '1'] }) => void (state.script.flags[flag] = Number(value)),
  // An unset flag counts as 0, so `add seals 2` done twice gives 4, and a negative value takes
  // away.
  add: ({ state, words: [flag = '', value = '1'] }) =>
    void (state.script.flags[flag] = (state.script.flags[flag] ?? 0) + Number(value)),
  // In `if seals >= 3 -> open` the arrow is a word too and is skipped. If the test fails or the
  // sign is unknown, the scene goes on with the next line.
  if: ({ state, run, words: [flag = '', sign = '=', value = '0', , go] }) => {
    if (go && compare[sign]?.(state.script.flags[flag] ?? 0, Number(value))) Object.assign(run, { label: go, pc: 0 });
  },
  mine: ({ state, run, words: [tag = '', , go] }) => {
    if (go && byTag(state, tag)?.owner === run.player) Object.assign(run, { label: go, pc: 0 });
  },
  go: ({ run, words: [label = ''] }) => void Object.assign(run, { label, pc: 0 }),
  // An open goal is not entered twice under one id, but an id that is done may be set again and
  // then gets a new entry.
  goal: ({ state, words: [id = '', ...text], events }) => {
    const { goals } = state.script;
    if (goals.some((one) => one.id === id && !one.done)) return;
    goals.push({ id, text: text.join(' '), done: false });
    events.push({ t: 'note', text: 'Новое в списке дел: клавиша L', color: '#ffe08a' });
  },
  done: ({ state, words: [id] }) => {
    for (const goal of state.script.goals) if (goal.id === id) goal.done = true;
  },
  // The meaning of the third word depends on the kind: `give me gold 500` has a number there,
  // while `give me unit wolf 10` names the unit and puts the number fourth.
  give: (call) => {
    const [who, kind = '', amount = '1', count = '1'] = call.words;
    for (const player of playersOf(call, who)) give(call, player, kind, amount, Number(count));
  },
  // Here the default count is 0, which for a unit means the whole stack.
  take: (call) => {
    const [who, kind = '', amount = '1', count = '0'] = call.words;
    for (const player of playersOf(call, who)) takeAway(call, player, kind, amount, Number(count));
  },
  march,
  come,
  recall,
  moveHero,
  // The words are the terrain, column, row, width, height and level. Far edges are left out:
  // column 2 with width 3 covers 2, 3 and 4. A seventh word limits the change to cells that now
  // have that terrain.
  terrain: ({ state, words, events }) => {
    const [key = 'meadow', c = 0, r = 0, w = 1, h = 1, l = 0] = [words[0], ...words.slice(1, 6).map(Number)] as [
      string,
      ...number[],
    ];
    const only = words[6];
    MapData.paint(
      state.map,
      l,
      key,
      (x, y) =>
        x >= c && y >= r && x < c + w && y < r + h && (!only || MapData.terrainAt(state.map, l, x, y).id === only),
    );
    state.ver++;
    events.push({ t: 'terrain' });
  },
  road: ({ state, words, events }) => {
    const [kind = 1, c = 0, r = 0, w = 1, h = 1, l = 0] = words.map(Number);
    for (let y = r; y < r + h; y++)
      for (let x = c; x < c + w; x++)
        if (MapData.inside(state.map, x, y)) state.map.road[l]![MapData.idx(state.map, x, y)] = kind;
    state.ver++;
    events.push({ t: 'terrain' });
  },
  open: ({ state, words: [tag = ''] }) => {
    const object = byTag(state, tag);
    // The slots are emptied but their number stays.
    if (object?.garrison) object.garrison = object.garrison.map(() => null);
  },
  drop: ({ state, words: [tag = ''] }) => {
    const object = byTag(state, tag);
    if (!object) return;
    remove(state, object);
    // Whoever leaves by himself has not been beaten.
    eventsOf(state).forEach((event, index) => {
      if (event.on === 'defeat' && event.tag === tag && !state.script.done.includes(index))
        state.script.done.push(index);
    });
  },
  show: ({ state, words: [tag = '', reach = '4'] }) => {
    const place = byTag(state, tag);
    if (place) for (const { id } of state.players) reveal(state, id, place.l, place.c, place.r, Number(reach));
  },
  contract: ({ state, run, words }) => void Contracts.grant(state, run.player, words),
  finishGame,
};

function command(state: GameState, run: ScriptRun, text: string, events: GameEvent[]): void {
  const [name = '', ...words] = text.split(/\s+/);
  // Looks at own keys alone, so that a word such as `toString` counts as unknown. An unknown
  // command leaves a note and the scene goes on.
  const deed = Object.hasOwn(commands, name) ? commands[name] : undefined;
  if (deed) deed({ state, run, words, events });
  else events.push({ t: 'note', text: `Сцена «${run.label}»: команды «${name}» нет`, color: '#ff9080' });
}

function give(call: Call, player: Player, kind: string, amount: string, count: number): void {
  const { state, events } = call;
  state.ver++;
  // Resources go to the player and need no hero. The other kinds need one, and without one nothing
  // is given.
  if (isResource(player, kind)) {
    player.res[kind] += Number(amount);
    return void events.push({ t: 'gain', player: player.id, res: kind, n: Number(amount) });
  }
  const hero = heroFor(call, player);
  if (!hero) return;
  if (kind === 'art')
    events.push(
      Heroes.giveArt(hero, amount)
        ? { t: 'artifact', hero: hero.id, art: amount }
        : { t: 'bagfull', hero: hero.id, art: amount },
    );
  if (kind === 'xp')
    events.push({ t: 'gain', player: player.id, hero: hero.id, xp: Heroes.addXp(hero, Number(amount)) });
  if (kind === 'spell' && Heroes.learn(hero, amount)) events.push({ t: 'learned', hero: hero.id, spells: [amount] });
  if (kind === 'unit' && UNITS[amount]) welcome(state, hero, { unit: amount, count }, events);
}

function takeAway(call: Call, player: Player, kind: string, amount: string, count: number): void {
  call.state.ver++;
  if (isResource(player, kind)) {
    // Taking more than there is leaves 0, not a debt.
    player.res[kind] = Math.max(0, player.res[kind] - Number(amount));
    return;
  }
  const hero = heroFor(call, player);
  if (!hero) return;
  if (kind === 'spell') hero.spells = hero.spells.filter((spell) => spell !== amount);
  if (kind === 'art') {
    // The artifact may lie in the bag or be worn, so both are searched, and every copy goes.
    hero.bag = hero.bag.filter((art) => art !== amount);
    for (const [slot, art] of Object.entries(hero.arts)) if (art === amount) hero.arts[slot] = null;
  }
  if (kind === 'unit') {
    hero.army = hero.army.map((stack) => {
      if (stack?.unit !== amount) return stack;
      // Taking 5 of 12 leaves 7; a count of 0, or one as large as the stack, empties the slot.
      // Every stack of that unit is treated so.
      return count > 0 && count < stack.count ? { ...stack, count: stack.count - count } : null;
    });
  }
}

function march({ state, words: [tag = '', aim = '', pace = '6'], events }: Call): void {
  // Both ends are found by tag, and the aim must have an entry on the monster's own level;
  // otherwise nobody sets out.
  const [monster, goal] = [byTag(state, tag), byTag(state, aim)];
  const end = goal && MapData.entry(goal);
  if (!monster || !end || monster.l !== goal.l) return;
  const { map } = state;
  const { block: closed, entry } = grid(state, monster.l);
  const target = MapData.idx(map, end.c, end.r);
  // Entries of other places bar the way, but those of monsters do not, so one marcher does not
  // block another.
  const isOther = (cell: number) => {
    const id = entry[cell];
    return id !== 0 && id !== monster.id && !state.map.objs.some((one) => one.id === id && one.t === 'monster');
  };
  // A cost of 0 closes a cell. The target is spared from that test, since as an entry it would
  // count as closed and no way could end there.
  const cost = (cell: number) =>
    cell !== target && (closed[cell] || isOther(cell))
      ? 0
      : MapData.groundCost(map, monster.l, cell % map.w, Math.floor(cell / map.w));
  const way = find(map.w, map.h, MapData.idx(map, monster.c, monster.r), new Set([target]), cost);
  if (!way) return;
  // The last cell is cut off, so the monster stops short of the entry. `marchOn` reads these
  // fields day by day, and a new order begins again at 0.
  Object.assign(monster, { route: way.cells.slice(0, -1), routeAt: 0, routeDone: false, pace: Number(pace) });
  state.ver++;
  events.push({ t: 'routes' });
}

/** Somebody new appears beside a place, and travels under its owner's flag if that is an enemy. */
function come({ state, run, words: [tag = '', unit = '', amount = '1', place = '', ...name] }: Call): void {
  const from = byTag(state, place);
  const gate = from && MapData.entry(from);
  // A tag that is already found on the map brings nobody, so repeating the command does not double
  // the monster.
  if (!gate || !UNITS[unit] || byTag(state, tag)) return;
  const count = Number(amount);
  MapData.add(state.map, {
    t: 'monster',
    ...roomNear(state, { c: gate.c, r: gate.r + 2, l: from.l }),
    owner: from.owner >= 0 && isFoe(state, run.player, from.owner) ? from.owner : -1,
    tag,
    unit,
    count,
    max: count,
    mood: 'hostile',
    ...(name.length > 0 && { name: name.join(' ') }),
  });
  state.ver++;
}

/** Each day, whoever marches comes nearer. */
export function marchOn(state: GameState): void {
  for (const monster of state.map.objs) {
    const { route, routeAt = 0, pace = 6 } = monster;
    if (monster.gone || !route || monster.routeDone) continue;
    // With 10 cells and a pace of 6, the first day ends on `route[5]`; the second is cut to 10,
    // ends on `route[9]` and finishes the march.
    const next = Math.min(route.length, routeAt + pace);
    const cell = route[next - 1];
    monster.routeAt = next;
    if (cell !== undefined) {
      const [c, r] = [cell % state.map.w, Math.floor(cell / state.map.w)];
      // A hero on that cell holds the monster where it is, though `routeAt` has moved on. On the
      // last cell it tries again each day and has not arrived until the cell is free.
      if (heroAt(state, monster.l, c, r)) continue;
      Object.assign(monster, { c, r });
    }
    if (next >= route.length) monster.routeDone = true;
    state.ver++;
  }
}

/** The free ground nearest to a cell. */
function roomNear(state: GameState, { c, r, l }: { c: number; r: number; l: number }) {
  // Looks at the cell itself, then at square rings up to 7 cells away. The test on the larger
  // distance keeps each round to its ring, so nearer cells win.
  for (let reach = 0; reach < 8; reach++)
    for (let y = r - reach; y <= r + reach; y++)
      for (let x = c - reach; x <= c + reach; x++)
        if (Math.max(Math.abs(x - c), Math.abs(y - r)) === reach && isFree(state, l, x, y))
          if (MapData.groundCost(state.map, l, x, y) > 0) return { c: x, r: y, l };
  // With no room in reach the asked cell is returned as it is, free or not.
  return { c, r, l };
}

/** Somebody joins, beside the player's town if no place is named. */
function recall(call: Call): void {
  const { state, run, words, events } = call;
  const [hid = '', c, r, l = '0', tag] = words;
  const entry = HEROES[hid];
  if (!entry || state.heroes.some((hero) => hero.hid === hid && hero.alive)) return;
  const [home] = Holdings.list(state, run.player);
  const gate = home && MapData.entry(home);
  // Without coordinates he appears by the entry of the player's first town, one row below it;
  // `roomNear` then shifts this to open ground.
  const aim =
    c === undefined && gate ? { c: gate.c, r: gate.r + 1, l: home.l } : { c: Number(c), r: Number(r), l: Number(l) };
  const place = roomNear(state, aim);
  // The roster gives a range for each unit, and a recalled friend comes with its upper end.
  const army = entry.army.map(([unit, , high]) => ({ unit, count: high }));
  const hero = addHero(state, { owner: run.player, hid, cls: entry.cls, ...place, army, ...(tag && { tag }) });
  // What he carried from earlier chapters comes first; the members of the ring who carried nothing
  // are raised to the leader's level instead.
  const carried = state.campaign?.allies[hid];
  if (carried) Heroes.carryInto(hero, carried);
  else if (state.campaign?.ring?.includes(hid)) catchUp(state, hero, state.campaign.hero);
  // Worked out last, because it depends on the hero as he is after his things and levels have been
  // added.
  hero.steps = Heroes.daySteps(state, hero);
  events.push({ t: 'freed', hero: hero.id });
}

/** A friend who comes late has seen as much as the others. */
function catchUp(state: GameState, hero: Hero, leader: string): void {
  // The 1 at the end is the answer when the leader is not in the game; without it the maximum of
  // nothing would be minus infinity.
  const level = Math.max(...state.heroes.filter(({ hid }) => hid === leader).map((one) => one.level), 1);
  // A leader of level 5 gives the table's entry 4. Level 1 still takes entry 1, and a level beyond
  // the table adds nothing.
  Heroes.addXp(hero, XP_TABLE[Math.max(1, level - 1)] ?? 0);
  Heroes.autoUp(state, hero);
}

function moveHero({ state, words: [tag, c = '0', r = '0', l = '0'], events }: Call): void {
  const hero = state.heroes.find((one) => one.alive && one.tag === tag);
  const place = { c: Number(c), r: Number(r), l: Number(l) };
  // If the cell is taken the hero stays where he was, and the scene goes on.
  if (!hero || !tag || !isFree(state, place.l, place.c, place.r)) return;
  Object.assign(hero, place);
  // The patrol gets the new place as well, or it would still be tied to the old one; its other
  // values stay.
  if (hero.patrol) hero.patrol = { ...hero.patrol, ...place };
  state.ver++;
  events.push({ t: 'teleport', hero: hero.id });
}

function finishGame({ state, run, words: [how, , player], events }: Call): void {
  const humans = state.players.filter(({ human }) => human);
  // -1 means that nobody wins. For a win, a player named as the third word comes first, then the
  // run's player if he is human, then the first human, so a win set off by a computer goes to a
  // human where there is one.
  const winner =
    how !== 'win'
      ? -1
      : player !== undefined
        ? Number(player)
        : state.players[run.player]?.human
          ? run.player
          : (humans[0]?.id ?? run.player);
  // Once this is set, `proceed` and `poll` stop, and lines after the command are not played.
  state.over = { winner, why: how === 'win' ? 'script' : 'lost' };
  state.ver++;
  events.push({ t: 'over', ...state.over });
}
