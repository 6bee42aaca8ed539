import { CAST } from '../tables/cast.ts';
import { apply, test } from './conditions.ts';
import { addMember, rest } from './party.ts';
import type { Option, Program, Reading, Statement, StatementOf } from './script.ts';
import { thinker } from './script.ts';
import type { Bust, Place, Scene, Stage, State } from './state.ts';
import { bondOf } from './variables.ts';

export const emptyStage = (): Stage => ({ bg: null, time: null, cg: null, still: null, music: null, busts: {} });

export interface VessilResult {
  /** What somebody saw who can read them: a gesture, `hidden`, `open`, `slip` or `crooked`. */
  read: string;
  /** Whether they told the truth. */
  tell: boolean;
  pose: string;
}

/** Head-tails cannot lie: what is hidden beyond one's restraint slips out, and a gesture that is not meant comes out crooked. */
export function vessilResult(state: State, reading: Reading, option: Option, pose: string): VessilResult {
  if (pose === 'show') return { read: 'open', tell: true, pose: 'show' };
  if (pose === 'calm') {
    const isHidden = (state.restraint ?? 0) >= reading.hard;
    return isHidden ? { read: 'hidden', tell: false, pose: 'calm' } : { read: 'slip', tell: true, pose: 'twitch' };
  }
  if (pose === 'twitch') return { read: 'slip', tell: true, pose };
  const isMeant = !option.means || option.means === pose;
  return { read: isMeant ? pose : 'crooked', tell: isMeant, pose: isMeant ? pose : 'twitch' };
}

/** Where others stand: across the stage, and closer together once the heroine is there. */
const slots = { alone: ['right', 'farleft', 'farright'], withHer: ['right', 'middle', 'farright'] };

type Quiet = { [Kind in Statement['op']]?: (story: Story, statement: StatementOf<Kind>) => void };
/** What happens without anybody waiting for a key. */
const quiet: Quiet = {
  do: ({ S }, { effects }) => apply(S, effects),
  bg: ({ vn }, { words: [bg, time] }) =>
    Object.assign(vn, { bg, time: time ?? vn.time, cg: null, still: null, busts: {} }),
  cg: ({ vn }, { words: [cg] }) => Object.assign(vn, { cg: cg ?? null }),
  still: ({ vn, sounds }, { words: [still] }) => {
    vn.still = still ?? null;
    if (still) sounds.push('memory');
  },
  music: ({ vn }, { words: [music] }) => Object.assign(vn, { music: music ?? null }),
  sound: ({ sounds }, { words }) => void sounds.push(...words),
  show: (story, { words: [who = ''], out }) => {
    const { slot, ...more } = out;
    Object.assign(story.enter(who, slot), more);
  },
  hide: ({ vn }, { words }) => {
    if (words.length === 0) vn.busts = {};
    for (const who of words) delete vn.busts[who];
  },
  go: (story, { to }) => story.jump(to),
  call: (story, { to }) => {
    story.stack.push({ ...story.pc });
    story.jump(to);
  },
  bond: ({ S }, { words: [who = '', rank] }) => {
    const bond = bondOf(S, who);
    bond.rank = Math.max(bond.rank, Number(rank ?? bond.rank + 1));
  },
  join: ({ S }, { words }) => {
    for (const who of words) addMember(S, who);
  },
  leave: ({ S }, { words }) => {
    S.party = S.party.filter(({ id }) => !words.includes(id));
  },
  item: ({ S }, { words: [item = '', count = '1'] }) => {
    S.items[item] = Math.max(0, (S.items[item] ?? 0) + Number(count));
  },
  rest: ({ S }) => rest(S),
  nofield: ({ S }) => {
    S.field = null;
  },
  cover: ({ S }, { words: [id] }) => {
    S.cover = id && id !== 'off' ? { id, sus: Number(S.flags.suspicion ?? 0) } : null;
  },
};

/** What somebody has on where it is not the usual. */
export function wornBy({ chapter, cover, flags }: State, who: string): string | undefined {
  if (who === 'vorrak' && flags.uncapped) return 'bare';
  if (who !== 'ciriel') return undefined;
  if (chapter === 'pro' && flags.capped) return 'cap';
  if (cover) return 'lisse';
  return chapter === 'ch5' ? 'shore' : undefined;
}

/** Walks the labels of a program. Whatever somebody must see, answer or play is handed out by `next`. */
export class Story {
  readonly program: Program;
  readonly S: State;
  pc: Place;
  vn: Stage = emptyStage();
  sounds: string[] = [];
  stack: Place[] = [];
  done = false;

  constructor(program: Program, state: State, start: string) {
    this.program = program;
    this.S = state;
    this.pc = { label: start, i: 0 };
    this.listOf(start);
  }

  private listOf(label: string): Statement[] {
    const list = this.program.labels[label];
    if (!list) throw new Error(`no label ${label}`);
    return list;
  }

  jump(label: string): void {
    this.listOf(label);
    this.pc = { label, i: 0 };
    this.done = false;
  }

  /** A scene of its own: whatever was being told is not gone back to. */
  begin(label: string): void {
    this.stack = [];
    this.jump(label);
  }

  /** Something else goes on from here. */
  end(): void {
    this.done = true;
  }

  /** Nobody and nothing stands there any more; the music goes on. */
  clearStage(): void {
    Object.assign(this.vn, { bg: null, still: null, cg: null, busts: {} });
  }

  /** Whether somebody still has something of his own to say: then the talk leads on at once. */
  leadsOn(label: string): boolean {
    return this.listOf(label).find(({ when }) => !when || test(this.S, when))?.op === 'go';
  }

  step(): Statement | undefined {
    return this.done ? undefined : this.listOf(this.pc.label)[this.pc.i];
  }

  /** Runs up to a statement that somebody must see; the place stays on it until `pass`. Nothing when the scene is over. */
  next(): Statement | undefined {
    for (let count = 0; count < 10_000; count++) {
      const statement = this.step();
      if (statement?.when && !test(this.S, statement.when)) {
        this.pass();
        continue;
      }
      if (!statement || statement.op === 'back') {
        if (!this.return()) return undefined;
        continue;
      }
      if (statement.op === 'say') this.stageSpeaker(statement);
      const act = quiet[statement.op] as ((story: Story, one: Statement) => void) | undefined;
      if (!act) return statement;
      this.pass();
      act(this, statement);
    }
    throw new Error(`${this.pc.label} goes round in circles`);
  }

  pass(): void {
    this.pc = { ...this.pc, i: this.pc.i + 1 };
  }

  private return(): boolean {
    const back = this.stack.pop();
    if (back) this.pc = back;
    else this.done = true;
    return back !== undefined;
  }

  /** Somebody comes on the stage: the heroine on the left, others where there is room, or where one has been silent longest. */
  enter(who: string, slot?: string): Bust {
    const { busts } = this.vn;
    const there = busts[who];
    const bust = there ?? { slot: slot ?? this.room(who) };
    if (slot) bust.slot = slot;
    const outfit = wornBy(this.S, who);
    if (!there && outfit) bust.outfit = outfit;
    delete busts[who]; // Whoever spoke last stands last in the list.
    busts[who] = bust;
    if (!there && who === 'ciriel') this.makeRoom();
    return bust;
  }

  private makeRoom(): void {
    const others = Object.values(this.vn.busts);
    const tooClose = others.find(({ slot }) => slot === 'farleft');
    if (tooClose) tooClose.slot = slots.withHer.find((slot) => !others.some((one) => one.slot === slot)) ?? 'middle';
  }

  private room(who: string): string {
    if (who === 'ciriel') return 'left';
    const { busts } = this.vn;
    const others = Object.entries(busts).filter(([id]) => id !== 'ciriel');
    const free = slots[busts.ciriel ? 'withHer' : 'alone'].find(
      (slot) => !others.some(([, bust]) => bust.slot === slot),
    );
    if (free) return free;
    const [silent, { slot }] = others[0]!;
    delete busts[silent];
    return slot;
  }

  private stageSpeaker({ who, face, pose }: StatementOf<'say'>): void {
    const cast = CAST[thinker(who) ?? who];
    if (!cast || cast.isVoice) return;
    const bust = this.enter(thinker(who) ?? who);
    bust.face = face ?? 'calm';
    if (cast.vessil) bust.vessil = pose ?? cast.shows?.[bust.face] ?? 'still';
  }

  /** The answers that may be given now, with their places in the statement. */
  options(): { option: Option; index: number }[] {
    const statement = this.step();
    if (statement?.op !== 'choice') return [];
    return statement.options
      .map((option, index) => ({ option, index }))
      .filter(({ option }) => !option.when || test(this.S, option.when));
  }

  choose(k: number, pose = 'calm'): Option {
    const statement = this.step();
    if (statement?.op !== 'choice') throw new Error('no choice here');
    const option = statement.options[k];
    if (!option) throw new Error(`no option ${k}`);
    if (statement.vessil) {
      const result = vessilResult(this.S, statement.vessil, option, pose);
      Object.assign(this.S.flags, { vessil_read: result.read, vessil_tell: result.tell, vessil_pose: result.pose });
      const bust = this.vn.busts.ciriel;
      if (bust) bust.vessil = result.pose;
    }
    apply(this.S, option.effects);
    this.jump(option.to);
    return option;
  }

  snapshot(): Scene {
    return structuredClone({ pc: this.pc, vn: this.vn, done: this.done, stack: this.stack });
  }

  restore({ pc, vn, done, stack = [] }: Scene): void {
    this.listOf(pc.label);
    this.pc = { ...pc };
    this.vn = structuredClone({ ...emptyStage(), ...vn });
    this.done = done;
    this.stack = structuredClone(stack);
    this.sounds = [];
  }
}
