/*
 * Plays a story as written lines and choices over a stage of pictures and people. `advance` takes
 * the next statement from the `Story` and makes it a line, a choice or a task for the host; the
 * host calls `advance` again when its task is over. Keys, clicks and `update` end in `proceed` or
 * `pick`, which lead back to `advance`. Lines given to `showLines` use the same `line` field but
 * run beside the story, and while `extra` is set `proceed` follows them instead. The log and
 * hidden words lie over all this and stop its clock.
 */
import { clamp } from '#lib/numbers.ts';
import { Work } from '#lib/slices.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { build, type Option, type Program, type Reading, type Statement, thinker } from '../rules/script.ts';
import { type Bust, newState, type Place, type State } from '../rules/state.ts';
import { Story } from '../rules/story.ts';
import { CHAPTER_TEXTS } from '../story/index.ts';
import { CAST, GESTURES, NARRATOR, VESSIL } from '../tables/cast.ts';
import { bgFile, drawBg, drawBust, drawStill, isReady, prepare, stillFile } from './art/art.ts';
import { stranger } from './art/strangers.ts';
import type { Audio } from './audio.ts';
import { draw, measure, wrap } from './font.ts';
import { Input } from './input.ts';
import { BOX, bevel, cover, DIM, GOLD, INK, type Pen, row, SHADOW } from './kit.ts';

/** What the layer asks of whoever holds it. */
export interface Host {
  /** Everything that is no word: a fight, a field, a card. It calls `advance` when it is over. */
  perform(statement: Statement): void;
  /** Nobody speaks any more. */
  idle(): void;
  /**
   * Codes of the keys that are down at this moment; `update` asks for the arrows and the left
   * Ctrl.
   */
  held(): ReadonlySet<string>;
  readonly device?: string;
}

/**
 * `shown` grows by fractions of a character. `total` counts the characters of the wrapped `lines`,
 * not of `text`, because `drawLine` takes them off line by line.
 */
interface Line {
  who: string;
  name: string;
  pitch: number;
  plate: string;
  thought: boolean;
  text: string;
  id: string;
  lines: string[];
  shown: number;
  total: number;
}
/**
 * `index` is the lit row of the present stage, `picked` the words chosen in the first one, kept
 * while the second is open. `timer` and `left` are seconds, and a `timer` of 0 means no limit.
 */
interface Choice {
  title: string;
  options: readonly Option[];
  /** Their places in the statement. */
  at: readonly number[];
  /**
   * Without it the choice ends with the words and has no second stage.
   */
  vessil: Reading | undefined;
  stage: 'words' | 'vessil';
  index: number;
  picked: number;
  timer: number;
  left: number;
}
type Pair = readonly [who: string, text: string];
/**
 * `i` points at the pair to be shown next, so it is already one ahead of the line on screen.
 */
interface Extra {
  list: readonly Pair[];
  opts: { id?: string; name?: string };
  i: number;
  done: () => void;
}

export const TEXT = { x: 44, y: 396, width: 552, step: 19 };
const readKey = 'orvane_ciriel98_read';
/** Lines that somebody has read once may be skipped. */
const readLines = (): string[] => readStored<string[]>(readKey, [], (_, stored) => asList(stored));
/**
 * `rows` counts wrapped lines on one page, `most` whole entries, beyond which `setLine` drops the
 * oldest.
 */
const LOG = { rows: 20, most: 200 };
/**
 * Takes whatever was stored: `Object(null)` is an empty object, so nothing stored gives an empty
 * list, and entries that are no strings fall out.
 */
const asList = (stored: unknown): string[] => {
  const { read } = Object(stored) as { read?: unknown };
  return Array.isArray(read) ? read.filter((id) => typeof id === 'string') : [];
};

export class VN {
  readonly ui: Host;
  readonly sound: Audio;
  /**
   * Characters written per second.
   */
  readonly cps = 45;
  readonly cache = new Map<string, unknown>();
  readonly read: Set<string>;
  readonly program: Program;
  readonly startLabel: string;
  state!: State;
  story!: Story;
  log: { name: string; text: string }[] = [];
  line: Line | null = null;
  choice: Choice | null = null;
  extra: Extra | null = null;
  ended = false;
  backlog: { off: number } | null = null;
  hidden = false;
  auto = false;
  autoWait = 0;
  t = 0;
  /**
   * The statement taken from the story and not finished yet. `advance` passes it, so whoever moves
   * the story by another way must clear it first.
   */
  private pending: Statement | undefined;
  /**
   * The count of shown characters at which the next blip is due.
   */
  private blipAt = 0;
  /** Seconds for which somebody has held a key to leaf through the log. */
  private leaf = 0;
  /**
   * Pictures waiting to be prepared; `lookAhead` fills it and `update` works it off.
   */
  private readonly ahead = new Work();
  /** Who has no part of his own in the story, and where he was met: he is seen as long as one stays there. */
  private guest: { name: string; place: string } | undefined;
  /** What was said last stays to be read while one chooses. */
  private said: Line | null = null;

  constructor(ui: Host, sound: Audio) {
    this.ui = ui;
    this.sound = sound;
    this.read = new Set(readLines());
    // `load` looks up labels in the program and may fall back on `startLabel`, so both must be set
    // before it.
    this.program = build(CHAPTER_TEXTS);
    this.startLabel = CHAPTER_TEXTS.pro!.start!;
    this.load(newState());
  }

  /**
   * Puts a state in place and clears what belonged to the last one, but plays nothing until
   * `advance` or `runLabel` is called. The lines read are kept, since they do not belong to one
   * state.
   */
  load(state: State): void {
    this.state = state;
    const { scene } = state;
    // A scene that is told otherwise by now begins its chapter again: nobody loses more than that.
    const isTold = scene && [scene.pc, ...(scene.stack ?? [])].every((place) => this.isThere(place));
    this.story = new Story(this.program, state, isTold ? scene.pc.label : this.startOf(state.chapter));
    if (isTold) this.story.restore(scene);
    Object.assign(this, {
      log: [],
      line: null,
      choice: null,
      extra: null,
      backlog: null,
      ended: false,
      hidden: false,
      auto: false,
      autoWait: 0,
      t: 0,
      pending: undefined,
      guest: undefined,
    });
  }

  /**
   * A place just behind the last statement is still valid: with five statements 5 passes and 6
   * does not. An unknown label counts as -1, so even 0 fails there.
   */
  private isThere({ label, i }: Place): boolean {
    return i <= (this.program.labels[label]?.length ?? -1);
  }

  /**
   * The first label that holds the `chapter` statement of this name, or the start of the whole
   * story if none does.
   */
  private startOf(chapter: string): string {
    const { labels } = this.program;
    const begins = (label: string) => labels[label]!.some((one) => one.op === 'chapter' && one.words[0] === chapter);
    return Object.keys(labels).find(begins) ?? this.startLabel;
  }

  /**
   * `pending` counts too, so the layer stays active while the host performs something and no words
   * are shown.
   */
  get active(): boolean {
    return Boolean(this.line || this.choice || this.extra || this.pending);
  }

  /** Whether B of a pad takes something back: the log, hidden words, or the words that were chosen. */
  get wantsBack(): boolean {
    return Boolean(this.backlog || this.hidden || this.choice?.stage === 'vessil');
  }

  /** The lines read are written at quiet moments. */
  keepRead(): void {
    for (const id of readLines()) this.read.add(id); // Another window may have read on.
    writeStored(readKey, { read: [...this.read] });
  }

  // ── The way of the story ──

  advance(): void {
    // A choice is not passed here, because `answer` has already moved the story on with `choose`.
    if (this.pending && this.pending.op !== 'choice') this.story.pass();
    this.pending = undefined;
    // Must come before `line` is cleared: a choice that follows shows this line beneath it.
    this.said = this.line;
    this.line = null;
    this.choice = null;
    const statement = this.story.next();
    // `splice(0)` empties the list as it reads it, so no sound is played again at the next step.
    for (const sound of this.story.sounds.splice(0)) this.sound.sfx(sound);
    if (!statement) {
      this.ended = true;
      this.guest = undefined;
      this.keepRead();
      this.ui.idle();
      return;
    }
    this.ended = false;
    // Set before the host is called, since it may call `advance` from within `perform`, which must
    // find the statement to pass it.
    this.pending = statement;
    if (statement.op === 'say') {
      const { who, text, id, name } = statement;
      // Only who tells the story speaks of keys.
      this.setLine(who, who === '-' ? Input.told(text, this.ui.device) : text, id, name);
      this.lookAhead();
    } else if (statement.op === 'choice') this.ask(statement);
    else this.ui.perform(statement);
  }

  /** The hub takes over: what comes after this statement begins with a label of its own. */
  hold(): void {
    // Passes the statement itself and clears `pending`, so that a later `advance` does not pass it
    // twice. Unlike the end in `advance`, this does not call `idle`.
    this.pending = undefined;
    this.line = null;
    this.story.pass();
    this.story.end();
    this.ended = true;
  }

  runLabel(label: string): void {
    // Dropped, not passed: otherwise `advance` would pass a statement in the new label before
    // showing anything.
    this.pending = undefined;
    this.story.begin(label);
    this.advance();
  }

  /**
   * Shows lines that are not in the story and calls `done` after the last has been read, or at
   * once if the list is empty.
   */
  showLines(list: readonly Pair[], opts: Extra['opts'], done: () => void): void {
    this.extra = { list, opts, i: 0, done };
    this.nextExtra();
  }

  nextExtra(): void {
    const { extra } = this;
    if (!extra) return;
    const pair = extra.list[extra.i];
    if (!pair) {
      // Cleared before `done` runs, so that it may start another list or advance the story.
      this.extra = null;
      this.line = null;
      extra.done();
      return;
    }
    // Raised before the id is made, so ids count from 1: `field.1`, `field.2`.
    extra.i++;
    this.setLine(pair[0], pair[1], `${extra.opts.id ?? 'field'}.${extra.i}`, extra.opts.name);
  }

  person(who: string, name = ''): { name: string; pitch: number; plate: string; thought: boolean } {
    if (who === '-') return { ...NARRATOR, thought: false };
    if (who === 'mem') return { name: 'Память', plate: '#8a6a2a', pitch: 520, thought: false };
    // For a thought this is the one who thinks it, whose name and plate are then used; otherwise
    // `who` is looked up as it stands.
    const inner = thinker(who);
    const cast = CAST[inner ?? who];
    // Whoever is not in the cast goes by the name given with the line, on a grey plate.
    if (!cast) return { name, plate: '#6a6a7a', pitch: 420, thought: false };
    return {
      name: inner ? `${cast.name}, про себя` : cast.name,
      plate: cast.plate,
      pitch: cast.pitch,
      thought: Boolean(inner),
    };
  }

  /**
   * Wraps the text once, here, so that typing and drawing work on the same lines. The entry goes
   * into the log at once, before the words are written out.
   */
  setLine(who: string, text: string, id: string, called?: string): void {
    const about = this.person(who, called);
    const lines = wrap('text', text, TEXT.width);
    // Kept after his line is over, until another stranger speaks; `standing` stops showing him
    // when the place changes.
    if (stranger(about.name)) this.guest = { name: about.name, place: this.place };
    this.line = { who, ...about, text, id, lines, shown: 0, total: lines.join('').length };
    this.log.push({ name: about.name, text });
    if (this.log.length > LOG.most) this.log.shift();
    this.autoWait = 0;
    this.blipAt = 0;
  }

  private ask({ title, vessil, timer = 0 }: Extract<Statement, { op: 'choice' }>): void {
    // Holds just the options that are open, so a row is not its place in the statement. If the
    // second of three is closed, `at` is [0, 2] and row 1 answers with 2.
    const open = this.story.options();
    this.choice = {
      title: title || 'Что сказать?',
      options: open.map(({ option }) => option),
      at: open.map(({ index }) => index),
      vessil,
      stage: 'words',
      index: 0,
      picked: 0,
      timer,
      left: timer,
    };
  }

  // ── Answers ──

  get choiceTitle(): string {
    return this.choice?.stage === 'vessil' ? 'А вессил?' : (this.choice?.title ?? '');
  }

  /**
   * In the second stage the order must match `poseOf`: calm, show, then the gestures.
   */
  get rows(): string[] {
    const { choice } = this;
    if (!choice) return [];
    if (choice.stage === 'words') return choice.options.map(({ text }) => text);
    const gestures = choice.vessil!.gestures.map((id) => `Жест ${(VESSIL[id] ?? id).replace(/^жест /, '')}`);
    return ['Спокойно: спрятать чувство', 'Показать чувство', ...gestures];
  }

  /** What the head-tails would do in a row of the second stage. */
  private poseOf(row: number): string {
    // Row 2 is the first gesture; a row beyond the end counts as calm.
    return ['calm', 'show', ...(this.choice?.vessil?.gestures ?? [])][row] ?? 'calm';
  }

  pick(i: number): void {
    const { choice } = this;
    // Digits come here unchecked, so a 9 in a choice of three rows ends at this line.
    if (!choice || i < 0 || i >= this.rows.length) return;
    this.sound.click();
    if (choice.stage === 'words') {
      choice.picked = i;
      // The story hears nothing yet: the words are just noted, and the second stage starts on its
      // first row, which is calm.
      if (choice.vessil) {
        Object.assign(choice, { stage: 'vessil', index: 0 });
        this.story.enter('ciriel');
        return;
      }
      this.answer(i, undefined);
      return;
    }
    this.answer(choice.picked, this.poseOf(i));
  }

  private answer(picked: number, pose: string | undefined): void {
    const { options, at } = this.choice!;
    // `logPanel` knows answers by the leading `> ` and gives them their own colour.
    this.log.push({ name: '', text: `> ${options[picked]!.text}` });
    this.choice = null;
    this.story.choose(at[picked]!, pose);
    this.advance();
  }

  /** Nobody has answered: the last row is what silence says, and the head-tails speak for themselves. */
  private runOut(): void {
    const { choice } = this;
    // The clock runs in the first stage alone, so no pose has been chosen and `twitch`, which is
    // not among the fixed rows, stands in for one.
    if (choice) this.answer(choice.options.length - 1, choice.vessil ? 'twitch' : undefined);
  }

  /** The places to come are painted while somebody reads. */
  private lookAhead(): void {
    const { labels } = this.program;
    const { label, i } = this.story.pc;
    const here = labels[label]?.slice(i) ?? [];
    // Looks one jump ahead and no further. Conditions are not weighed, so a picture may be
    // prepared that is never reached.
    const onwards = here.flatMap((one) => (one.op === 'go' || one.op === 'call' ? (labels[one.to] ?? []) : []));
    for (const statement of [...here, ...onwards]) {
      if (statement.op !== 'bg' && statement.op !== 'still') continue;
      const [id, time = null] = statement.words;
      const file = statement.op === 'bg' ? bgFile(id ?? '', time) : stillFile(id ?? '');
      if (!isReady(file)) this.ahead.add(file, () => prepare(file));
    }
  }

  // ── Under the hand ──

  proceed(): void {
    const { line } = this;
    if (!line) return;
    // The first press writes the line out, the next one leaves it.
    if (line.shown < line.total) {
      line.shown = line.total;
      return;
    }
    // A line counts as read when it is left, not when it appears, so it cannot be skipped on first
    // sight.
    this.read.add(line.id);
    if (this.extra) this.nextExtra();
    else this.advance();
  }

  openLog(): void {
    this.backlog = { off: 0 };
  }

  /**
   * Wraps the whole log anew at each call; `logPanel` therefore takes it once per drawing.
   */
  get logLines(): string[] {
    return this.log.flatMap(({ name, text }) => wrap('text', name ? `${name}: ${text}` : text, 560));
  }

  scroll(by: number): void {
    // `off` counts wrapped lines up from the newest, so a positive step goes back in time. With 50
    // lines it stops at 30, where the oldest page is full.
    if (this.backlog) this.backlog.off = clamp(this.backlog.off + by, 0, Math.max(0, this.logLines.length - LOG.rows));
  }

  key(code: string): boolean {
    // The order is that of the layers: an open log takes every key, hidden words take any key to
    // come back, and what is left goes to the line or the choice. False means the key was not used
    // here.
    if (this.backlog) {
      if (code === 'ArrowUp' || code === 'PageUp') this.scroll(code === 'PageUp' ? 10 : 1);
      else if (code === 'ArrowDown' || code === 'PageDown') this.scroll(code === 'PageDown' ? -10 : -1);
      else if (['Backspace', 'Escape', 'Enter', 'Space'].includes(code)) this.backlog = null;
      return true;
    }
    if (this.hidden) {
      this.hidden = false;
      return true;
    }
    if (!this.line && !this.choice) return false;
    if (code === 'Backspace' || code === 'PageUp') {
      // From the second stage one step back, to the words that were picked; anywhere else the same
      // keys open the log.
      if (this.choice?.stage === 'vessil') Object.assign(this.choice, { stage: 'words', index: this.choice.picked });
      else this.openLog();
      return true;
    }
    if (code === 'KeyH') {
      this.hidden = true;
      return true;
    }
    if (this.choice) return this.choiceKey(code);
    if (code === 'Enter' || code === 'Space') this.proceed();
    else if (code === 'KeyA') this.auto = !this.auto;
    else return false;
    return true;
  }

  private choiceKey(code: string): boolean {
    const choice = this.choice!;
    const count = this.rows.length;
    const [, digit] = /^(?:Digit|Numpad)([1-9])$/.exec(code) ?? [];
    if (digit) this.pick(Number(digit) - 1);
    else if (code === 'ArrowUp' || code === 'KeyW') choice.index = (choice.index + count - 1) % count;
    else if (code === 'ArrowDown' || code === 'KeyS') choice.index = (choice.index + 1) % count;
    else if (code === 'Enter' || code === 'Space') this.pick(choice.index);
    else if (code === 'Escape' && choice.stage === 'vessil')
      Object.assign(choice, { stage: 'words', index: choice.picked });
    else return false;
    if (code.startsWith('Arrow')) this.sound.blip(700);
    return true;
  }

  click(x: number, y: number, button: number): void {
    if (this.backlog) this.backlog = null;
    else if (this.hidden) this.hidden = false;
    else if (button === 2) this.openLog();
    else if (this.choice) {
      const at = this.optionAt(x, y);
      // A click beside the rows does nothing, so a choice is not answered by mistake.
      if (at >= 0) this.pick(at);
    } else this.proceed();
  }

  hover(x: number, y: number): void {
    const at = this.optionAt(x, y);
    // In the second stage this also changes the pose that `drawBusts` tries on.
    if (this.choice && at >= 0) this.choice.index = at;
  }

  /** Between the faces: a long question takes a second line before it hides one. */
  get choiceBox(): { x: number; y: number; w: number; h: number; title: readonly string[]; head: number } {
    // Grows upwards from 336, above the words, and its top stops at 40. One title line and two
    // rows give a head of 30, a height of 82 and a top of 254.
    const { rows } = this;
    const w = Math.max(320, ...rows.map((text) => measure('text', text) + 48));
    const title = wrap('bold', this.choiceTitle, w - 28);
    const head = 13 + 17 * title.length;
    const h = head + 8 + 22 * rows.length;
    return { x: Math.round(320 - w / 2), y: Math.max(40, 336 - h), w, h, title, head };
  }

  optionAt(x: number, y: number): number {
    if (!this.choice) return -1;
    const box = this.choiceBox;
    // The 22 and the head must agree with `choicePanel`. With the top at 254 and a head of 30, a
    // pointer at 310 gives 26 / 22, which is row 1.
    const at = Math.floor((y - box.y - box.head) / 22);
    return x >= box.x && x < box.x + box.w && at >= 0 && at < this.rows.length ? at : -1;
  }

  // ── Time ──

  update(seconds: number): void {
    this.t += seconds;
    if (this.backlog) {
      const held = this.ui.held();
      // Both arrows together cancel out and start the wait again.
      this.leaf = Number(held.has('ArrowUp')) - Number(held.has('ArrowDown')) ? this.leaf + seconds : 0;
      if (this.leaf < 0.4) return;
      // After the first 0.4 seconds this leaves 0.05 to wait for the next line, about twenty lines
      // a second.
      this.leaf -= 0.05;
      this.scroll(held.has('ArrowUp') ? 1 : -1);
      return;
    }
    if (this.hidden) return;
    const { line, choice } = this;
    // The clock stands still while a gesture is chosen, and `left` goes on from where it was if
    // one steps back to the words.
    if (choice?.timer && choice.stage === 'words') {
      choice.left -= seconds;
      if (choice.left <= 0) this.runOut();
      return;
    }
    if (!line) return;
    // Holding Ctrl hurries through lines read before and has no effect on new ones.
    const isSkipping = this.ui.held().has('ControlLeft') && this.read.has(line.id);
    if (line.shown < line.total) {
      line.shown = isSkipping ? line.total : Math.min(line.total, line.shown + this.cps * seconds);
      // A pitch of 0 is silent, and so are thoughts.
      if (line.pitch && !line.thought && line.shown >= this.blipAt) {
        this.blipAt = line.shown + 3;
        // Varies the pitch by up to six percent either way: 520 sounds between about 489 and 551.
        this.sound.blip(line.pitch * (0.94 + 0.12 * ((line.shown * 7) % 1)));
      }
      return;
    }
    // Reached when the line is fully written, so preparing pictures does not disturb the typing;
    // one at most is done per update.
    this.ahead.run({ most: 1 });
    this.autoWait += seconds;
    // Left alone, a line of 100 characters stays 0.9 + 3.2 = 4.1 seconds after it is complete.
    if ((isSkipping && this.autoWait > 0.04) || (this.auto && this.autoWait > 0.9 + line.total * 0.032)) this.proceed();
  }

  // ── Drawing ──

  /** False while a field or a hub lies behind the words. */
  get hasStage(): boolean {
    const { bg, still, cg } = this.story.vn;
    return Boolean(bg || still || cg);
  }

  drawStage(pen: Pen): void {
    const { vn } = this.story;
    // A still comes before a `cg`, and either one hides the background.
    const picture = vn.still ?? vn.cg;
    if (picture) drawStill(pen, picture);
    else if (vn.bg) drawBg(pen, vn.bg, vn.time, this.t);
  }

  /**
   * The hour is part of it, so the same room at another time counts as another place and the guest
   * is gone.
   */
  private get place(): string {
    const { bg, time } = this.story.vn;
    return `${bg}:${time}`;
  }

  /** Everybody who is seen; a stranger stands where there is room. */
  private get standing(): [who: string, bust: Bust][] {
    const busts = Object.entries(this.story.vn.busts);
    const { guest } = this;
    // Takes the first slot that nobody holds, in this order; if all four are taken, the stranger
    // is not shown.
    const slot = ['right', 'farright', 'middle', 'left'].find((one) => busts.every(([, bust]) => bust.slot !== one));
    return guest?.place === this.place && slot ? [...busts, [guest.name, { slot }]] : busts;
  }

  drawBusts(pen: Pen): void {
    const { vn } = this.story;
    if (vn.still || vn.cg || this.hidden) return;
    const { who: talker = '-', name = '' } = this.line ?? {};
    // A thought belongs to whoever thinks it, a stranger goes by his name, and without a line
    // nobody speaks.
    const speaker = stranger(name) ? name : this.line ? (thinker(talker) ?? talker) : undefined;
    // Whoever speaks stands in front.
    const order = this.standing.sort(([one], [other]) => Number(one === speaker) - Number(other === speaker));
    const isTrying = this.choice?.stage === 'vessil';
    for (const [who, standing] of order) {
      // A copy, so that a pose being tried on does not reach the state of the story.
      const bust = isTrying && who === 'ciriel' ? { ...standing, vessil: this.poseOf(this.choice!.index) } : standing;
      // The others are dimmed when the speaker can be one of the figures, from the cast or a
      // stranger, and not while the narrator speaks.
      const isDim =
        speaker !== undefined && speaker !== '-' && speaker !== who && (speaker in CAST || speaker === name);
      // Stops as soon as the text is complete, though the line still stands.
      const isSpeaking = who === speaker && !this.line?.thought && (this.line?.shown ?? 0) < (this.line?.total ?? 0);
      drawBust(pen, who, bust, isDim, this.t, isSpeaking);
    }
  }

  /** The box with its plate, over whatever is shown. */
  drawWords(pen: Pen): void {
    if (!this.hidden && !this.backlog) {
      // A choice has no line of its own, so the one before it stays in the box until the second
      // stage puts the trial there.
      const line = this.line ?? (this.choice ? this.said : null);
      if (this.choice?.stage === 'vessil') this.drawTrial(pen, this.choice);
      else if (line) this.drawLine(pen, line);
      if (this.choice) this.choicePanel(pen);
    }
    if (this.backlog) this.logPanel(pen);
  }

  private drawBox(pen: Pen, name: string, plate: string): void {
    bevel(pen, 24, 384, 592, 82, ...BOX);
    if (!name) return;
    bevel(pen, 36, 370, measure('bold', name) + 24, 22, plate, '#ffffff66', '#00000066');
    draw(pen, 'bold', name, 48, 373, '#fff8e8', SHADOW);
  }

  /** The words that are chosen, and what is known of the gesture that is tried on. */
  private drawTrial(pen: Pen, { options, picked, index, vessil }: Choice): void {
    const { name, plate } = CAST.ciriel!;
    this.drawBox(pen, name, plate);
    const pose = this.poseOf(index);
    // A missing value counts as 0 on both sides, so a reading without `hard` is always held.
    const isSteady = (this.state.restraint ?? 0) >= (vessil?.hard ?? 0);
    const plain: Readonly<Record<string, string>> = {
      calm: isSteady
        ? 'Концы лягут на плечи и промолчат. На это выдержки хватит.'
        : 'Попробовать можно. Но выдержки пока мало, и левый болтун.',
      show: 'Пусть видят всё как есть.',
    };
    const words = wrap('text', options[picked]!.text, TEXT.width);
    const hint = wrap('text', plain[pose] ?? `Старики говорят так: ${GESTURES[pose]}.`, TEXT.width);
    // Words and hint share one count of lines, so the hint moves down when the words take two.
    for (const [at, text] of [...words, ...hint].entries())
      draw(pen, 'text', text, TEXT.x, TEXT.y + 2 + at * TEXT.step, at < words.length ? INK : '#c8b48c', SHADOW);
    const back = Input.told('Backspace: другие слова', this.ui.device);
    draw(pen, 'text', back, 604 - measure('text', back), 446, DIM, SHADOW);
  }

  private drawLine(pen: Pen, line: Line): void {
    this.drawBox(pen, line.name, line.plate);
    // The characters still to be given out: with lines of 40 and 30 and 55 shown, the first is
    // drawn whole and 15 of the second.
    let left = Math.floor(line.shown);
    const top = TEXT.y + (line.name ? 2 : -2);
    for (const [at, text] of line.lines.entries()) {
      if (left <= 0) break;
      const ink = line.thought ? '#b8d8dc' : line.who === '-' ? '#d8ccb4' : INK;
      draw(pen, 'text', text.slice(0, left), TEXT.x, top + at * TEXT.step, ink, SHADOW);
      left -= text.length;
    }
    // Asks for `this.line`, because the old line beneath a choice waits for nobody and gets no
    // mark. The mark is lit for 0.6 of every 0.9 seconds.
    if (this.line && line.shown >= line.total && this.t % 0.9 < 0.6) draw(pen, 'bold', '»', 594, 446, GOLD, SHADOW);
    if (this.auto) draw(pen, 'text', 'само', 570, 388, DIM, SHADOW);
  }

  choicePanel(pen: Pen): void {
    const { choice, rows } = this;
    if (!choice) return;
    const { x, y, w, h, title, head } = this.choiceBox;
    bevel(pen, x, y, w, h, 'rgba(20,14,32,0.95)', '#d8b884', '#4a3020');
    for (const [at, text] of title.entries()) draw(pen, 'bold', text, x + 14, y + 8 + 17 * at, GOLD, SHADOW);
    if (choice.timer && choice.stage === 'words') {
      // Of ten seconds, the bar changes colour when fewer than four are left.
      const share = clamp(choice.left / choice.timer, 0, 1);
      pen.fillStyle = '#2a1a1a';
      pen.fillRect(x + 14, y + head - 6, w - 28, 3);
      pen.fillStyle = share < 0.4 ? '#ff6a4a' : '#f4bf6a';
      pen.fillRect(x + 14, y + head - 6, (w - 28) * share, 3);
    }
    for (const [at, text] of rows.entries())
      row(pen, text, x + 8, y + head + 22 * at, w - 16, { isLit: at === choice.index, indent: 16 });
  }

  logPanel(pen: Pen): void {
    cover(pen, 'rgba(6,4,12,0.92)');
    draw(pen, 'bold', 'Журнал реплик', 40, 20, GOLD, SHADOW);
    const { logLines } = this;
    const end = logLines.length - (this.backlog?.off ?? 0);
    for (const [at, text] of logLines.slice(Math.max(0, end - LOG.rows), end).entries())
      draw(pen, 'text', text, 40, 50 + 19 * at, text.startsWith('> ') ? '#a0c8f0' : INK, SHADOW);
    const hint = Input.told('Стрелки и колесо: листать. Backspace, Esc или Enter: назад', this.ui.device);
    draw(pen, 'text', hint, 40, 450, '#9a8a70');
  }
}
