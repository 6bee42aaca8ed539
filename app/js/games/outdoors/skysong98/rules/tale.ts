import { type Answer, Talk, type Tree } from '#kits/games/talk.ts';
import { type Chapter, chapters, type Foe, foes, maps, type PageData, quests, type Thing, talks } from './data.ts';
import { Hearing } from './hearing.ts';

/** All that a saved tale keeps. */
export interface TaleState {
  chapter: number;
  map: string;
  x: number;
  y: number;
  flags: string[];
  items: string[];
  motifs: string[];
  /** Whom one has heard out, and how often one listened to each. */
  done: string[];
  listened: Record<string, number>;
  /** Lines that were sung to somebody, in their order. */
  woven: string[];
  /** Lines of the last song. */
  lately: string[];
  /** The refrain that holds up the sky. */
  refrain: string[];
  quests: Record<string, number>;
  used: Record<string, number>;
  isOver: boolean;
  /** Scenes that were still to be shown when this was saved. */
  unseen?: string[];
}

/** What the interface shows next, one after the other. */
export type Coming =
  | { kind: 'scene'; id: string }
  | { kind: 'hearing'; foe: string }
  | { kind: 'chapter'; number: number }
  | { kind: 'found'; text: string }
  | { kind: 'place' };

const newState = (chapter: Chapter): TaleState => ({
  chapter: chapter.number,
  map: chapter.map,
  x: chapter.x,
  y: 0.5,
  isOver: false,
  flags: [...chapter.flags],
  items: [...(chapter.items ?? [])],
  motifs: [...chapter.motifs],
  done: [...chapter.done],
  listened: {},
  woven: [...chapter.motifs],
  lately: [],
  refrain: [],
  quests: { ...chapter.quests },
  used: {},
});

export const chapterOf = (name: string | number): Chapter | undefined =>
  chapters.find(({ id, number }) => id === name || number === Number(name));

/** Where a step ends at the left and right of a map. */
const edge = 46;
const pace = 235;

/** Skysong: whom one has met, what one was given, and what happens when one asks a third time. */
export class Tale {
  state: TaleState;
  coming: Coming[] = [];
  /** Who speaks on the page that is open, and how he feels. */
  speaker = 'tale';
  mood = 'calm';

  constructor(start: Chapter | TaleState = chapters[0]!) {
    this.state = 'title' in start ? newState(start) : structuredClone(start);
    const { unseen = [] } = this.state;
    delete this.state.unseen;
    for (const id of 'title' in start ? [start.open] : unseen) this.coming.push({ kind: 'scene', id });
  }

  // ── What is so ──

  private isSo(token: string): boolean {
    const { state } = this;
    const [kind, name = '', count] = token.split(':');
    switch (kind) {
      case 'done':
        return state.done.includes(name);
      case 'item':
        return state.items.includes(name);
      case 'motif':
        return state.motifs.includes(name);
      case 'quest':
        return (state.quests[name] ?? 0) >= Number(count);
      case 'chapter':
        return state.chapter === Number(name);
      default:
        return state.flags.includes(token);
    }
  }

  /** All words of a condition hold; one that begins with `!` must not. */
  holds(condition = ''): boolean {
    return condition
      .split(' ')
      .filter(Boolean)
      .every((token) => (token.startsWith('!') ? !this.isSo(token.slice(1)) : this.isSo(token)));
  }

  get map() {
    return maps[this.state.map]!;
  }

  get isMute(): boolean {
    return this.map.mute !== undefined && this.holds(this.map.mute);
  }

  /** Who and what is here now. */
  get things(): Thing[] {
    const things = this.map.things.filter((thing) => this.holds(thing.when));
    if (this.state.map !== 'dvor' || !this.holds('home')) return things;
    // Whoever was listened to until the end has come to the wedding, and has a word for his host.
    const guests = this.guests.map(
      (foe, at): Thing => ({
        id: `guest-${foe}`,
        kind: 'guest',
        foe,
        label: foes[foe]!.name,
        talk: [{ when: '', id: `guest.${foe}` }],
        x: 150 + at * 112,
        y: [0.02, 0.92, 0.7][at % 3]!,
      }),
    );
    return [...things, ...guests];
  }

  /** Whoever can speak comes before whatever can be looked at. */
  get near(): Thing | undefined {
    const { x, y } = this.state;
    const far = ({ kind, ...thing }: Thing) =>
      Math.hypot(thing.x - x, (thing.y - y) * 70) + (kind === 'look' || kind === 'guest' ? 60 : 0);
    return this.things
      .filter((thing) => thing.kind !== 'prop' && far(thing) < (thing.kind === 'person' ? 115 : 170))
      .sort((a, b) => far(a) - far(b))[0];
  }

  // ── Walking ──

  /** Goes on by a step; answers whether somebody came to an edge that leads on. */
  walk(seconds: number, dx: number, dy: number): boolean {
    const { state, map } = this;
    state.y = Math.max(0, Math.min(1, state.y + dy * seconds * 1.5));
    if (!dx) return false;
    let x = state.x + dx * seconds * pace;
    for (const thing of this.things) {
      if (!thing.blocks) continue;
      const limit = thing.x - 96;
      if (state.x <= limit + 1 && x > limit) x = limit;
    }
    state.x = Math.max(edge, Math.min(map.width - edge, x));
    const door = this.things.find(
      (thing) =>
        thing.kind === 'exit' &&
        Math.abs(thing.x - state.x) < 34 &&
        Math.sign(dx) === Math.sign(thing.x - map.width / 2),
    );
    if (!door) return false;
    this.go(door.to!, door.at!);
    return true;
  }

  go(map: string, x: number): void {
    Object.assign(this.state, { map, x });
    this.coming.push({ kind: 'place' });
  }

  // ── Talking ──

  /** What somebody has to say now: a talk, or nothing. */
  talkOf({ talk = [] }: Thing): string | undefined {
    return talk.find(({ when }) => this.holds(when))?.id;
  }

  talk(id: string): Talk<Tale> {
    return new Talk<Tale, Reply>(treeOf(id), this, { start: 'start', used: this.state.used });
  }

  /** Does what stands on a page. */
  act(deeds: readonly string[] = []): void {
    for (const deed of deeds) {
      const [verb, name = '', value = ''] = deed.split(' ');
      this.doOne(verb!, name, value);
    }
  }

  private doOne(verb: string, name: string, value: string): void {
    const { state, coming } = this;
    const add = (list: string[]) => {
      if (!list.includes(name)) list.push(name);
    };
    switch (verb) {
      case 'set':
        add(state.flags);
        break;
      case 'give':
        add(state.items);
        break;
      case 'take':
        state.items = state.items.filter((item) => item !== name);
        break;
      case 'motif':
        this.learn(name);
        break;
      case 'quest':
        if ((state.quests[name] ?? 0) < Number(value)) state.quests[name] = Number(value);
        break;
      case 'fight':
        coming.push({ kind: 'hearing', foe: name });
        break;
      case 'scene':
        coming.push({ kind: 'scene', id: name });
        break;
      case 'go':
        this.go(name, Number(value));
        break;
      case 'chapter':
        coming.push({ kind: 'chapter', number: Number(name) });
        break;
      default:
        throw new Error(`Nobody can ${verb} ${name}`);
    }
  }

  private learn(id: string): void {
    if (this.state.motifs.includes(id)) return;
    this.state.motifs.push(id);
    this.coming.push({ kind: 'found', text: id });
  }

  /** The next chapter; what one carries comes along. */
  turnPage(number: number): void {
    const next = chapterOf(number)!;
    const { state } = this;
    Object.assign(state, { chapter: number, map: next.map, x: next.x, y: 0.5 });
    Object.assign(state.quests, next.quests);
    this.coming.unshift({ kind: 'scene', id: `c${number - 1}.next` }, { kind: 'scene', id: next.open });
  }

  // ── Listening ──

  hear(id: string): Hearing {
    return new Hearing(id, this.state);
  }

  /** He has been heard out: nobody was beaten. */
  thank(hearing: Hearing): void {
    const { state } = this;
    const foe: Foe = foes[hearing.id]!;
    if (!state.done.includes(hearing.id)) state.done.push(hearing.id);
    state.listened[hearing.id] = hearing.listened;
    state.lately = hearing.sung;
    for (const motif of hearing.sung) if (!state.woven.includes(motif)) state.woven.push(motif);
    if (foe.gift) this.learn(foe.gift);
    if (foe.item) state.items.push(foe.item);
    this.act(foe.act);
    if (hearing.id === 'nebo') {
      state.refrain = hearing.sung;
      state.isOver = true;
    }
  }

  /** Whoever was listened to until the end comes to the wedding. */
  get guests(): string[] {
    return this.state.done.filter((id) => (this.state.listened[id] ?? 0) >= 3 && id !== 'nebo');
  }

  /** People who sing at the wedding: those at home, and those who were asked. */
  get choir(): string[] {
    const asked = { odin: 'guest.odin', takt: 'guest.takt', frosya: 'guest.takt', tihon: 'guest.tihon' };
    const came = Object.entries(asked).flatMap(([who, flag]) => (this.holds(flag) ? [who] : []));
    return ['usta', 'nenila', 'miron', 'savva', ...came, 'kuznets', 'glasha'];
  }

  private get mainErrand(): string | undefined {
    return this.holds('home') ? 'song' : mainErrands[this.state.chapter - 1];
  }

  /** What is to be done, the newest first. What led through earlier episodes is behind one. */
  get errands(): { id: string; title: string; step: string }[] {
    return Object.entries(this.state.quests)
      .filter(([id]) => !mainErrands.includes(id) || id === this.mainErrand)
      .map(([id, step]) => ({ id, title: quests[id]!.title, step: quests[id]!.steps[step - 1]! }))
      .reverse();
  }

  /** The one thing without which the tale does not go on. */
  get errand(): string {
    return this.errands.find((one) => one.id === this.mainErrand)?.step ?? '';
  }
}

/** One for each episode. */
const mainErrands: readonly string[] = ['song', 'hum', 'lake', 'keep'];

type Reply = Answer<Tale>;
const trees = new Map<string, Tree<Tale, Reply>>();

/** A talk of the content as the kit's own kind. */
export function treeOf(id: string): Tree<Tale, Reply> {
  let tree = trees.get(id);
  if (!tree) {
    const pages = talks[id];
    if (!pages) throw new Error(`No talk is called ${id}`);
    tree = Object.fromEntries(Object.entries(pages).map(([name, page]) => [name, pageOf(page)]));
    trees.set(id, tree);
  }
  return tree;
}

const pageOf = ({ who, says, mood = 'calm', answers, next, act }: PageData) => ({
  says,
  ...(answers && {
    answers: answers.map(({ text, to, when }) => ({
      text,
      to,
      ...(when && { when: (tale: Tale) => tale.holds(when) }),
    })),
  }),
  ...(next && { next }),
  act: (tale: Tale) => {
    tale.speaker = who;
    tale.mood = mood;
    tale.act(act);
  },
});
