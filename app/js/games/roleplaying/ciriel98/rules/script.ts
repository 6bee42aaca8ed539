/*
 * Compiles the chapters' script text into lists of statements under labels, which jump to each
 * other by name. `build` gives each chapter a `Reader`, which cuts the text into sections, and
 * `block` turns the lines of a section into statements. Choices, and statements a saved game can
 * begin again with, split a section into further labels such as `intro.1`. Conditions and effects
 * are left to their own parser, and mistakes such as double labels or unknown commands throw while
 * building.
 */
import { type Condition, type Effect, parseCond, parseEffects } from './conditions.ts';

/** How those who can read head-tails see an answer. */
export interface Reading {
  gestures: string[];
  /** How much restraint it takes to hide this feeling. */
  hard: number;
}

export interface Option {
  text: string;
  to: string;
  effects: Effect[];
  /** The gesture that is true for these words. */
  means?: string;
  when?: Condition;
}

type Words = Readonly<Record<string, string>>;
interface Kinds {
  say: { who: string; text: string; id: string; name?: string; face?: string; pose?: string };
  choice: { title: string; options: Option[]; vessil?: Reading; timer?: number };
  do: { effects: Effect[] };
  bg: { words: string[] };
  cg: { words: string[] };
  still: { words: string[] };
  music: { words: string[] };
  sound: { words: string[] };
  show: { words: string[]; out: Words };
  hide: { words: string[] };
  go: { to: string };
  call: { to: string };
  back: object;
  bond: { words: string[] };
  join: { words: string[] };
  leave: { words: string[] };
  item: { words: string[] };
  rest: object;
  battle: { words: string[]; out: Words };
  flight: { words: string[] };
  field: { words: string[] };
  nofield: object;
  respite: { words: string[] };
  palace: object;
  draughts: { words: string[] };
  forget: object;
  cover: { words: string[] };
  chapter: { words: string[] };
  card: { words: string[] };
  crossroads: object;
  ending: { words: string[] };
}
/**
 * A union with one member per key of `Kinds`, told apart by `op`. A new kind added there joins the
 * union, `Op` and `StatementOf` by itself.
 */
export type Statement = { [Kind in keyof Kinds]: { op: Kind; when?: Condition } & Kinds[Kind] }[keyof Kinds];
export type Op = Statement['op'];
export type StatementOf<Kind extends Op> = Extract<Statement, { op: Kind }>;

export interface Program {
  labels: Record<string, Statement[]>;
}

/** The words of a statement, and its options: `slot=left` is one if it may stand there. */
export function parseOptions(
  rest: string,
  allowed: readonly string[],
): { out: Record<string, string>; words: string[] } {
  const out: Record<string, string> = {};
  const words: string[] = [];
  for (const piece of rest.split(/\s+/).filter(Boolean)) {
    // Only lowercase letters before `=` and at least one character after it make an option;
    // `slot=` alone stays a word.
    const [, name, value] = /^([a-z]+)=(.+)$/.exec(piece) ?? [];
    if (name === undefined) words.push(piece);
    else if (allowed.includes(name)) out[name] = value!;
    else throw new Error(`unknown option ${name}`);
  }
  return { out, words };
}

/** Which options a command knows. */
const commands: Readonly<Partial<Record<Op, readonly string[]>>> = {
  bg: [],
  cg: [],
  still: [],
  music: [],
  sound: [],
  show: ['slot', 'outfit', 'face', 'vessil'],
  hide: [],
  back: [],
  bond: [],
  join: [],
  leave: [],
  item: [],
  rest: [],
  battle: ['adv'],
  flight: [],
  field: [],
  nofield: [],
  respite: [],
  palace: [],
  draughts: [],
  forget: [],
  cover: [],
  chapter: [],
  card: [],
  crossroads: [],
  ending: [],
};
/** A saved game begins again with these, so each has a label of its own. */
const begins: readonly string[] = ['battle', 'flight', 'respite', 'palace', 'draughts', 'ending'];

const indentOf = (line: string) => line.length - line.trimStart().length;

class Reader {
  /**
   * Holds the written labels and the generated ones alike, so both kinds share the test for
   * doubles.
   */
  readonly labels: Record<string, Statement[]> = {};
  /**
   * Set before each line's id, to keep the ids of different chapters apart.
   */
  private readonly mark: string;
  private base = '';
  /**
   * Starts anew with each section, since the section's name is part of the generated label.
   */
  private parts = 0;
  /**
   * Runs on through all sections of the chapter, so no two spoken lines in it get the same id.
   */
  private lines = 0;

  constructor(mark: string) {
    this.mark = mark;
  }

  read(text: string): void {
    const sections = text.split(/^# /m);
    // What stands before the first heading is dropped.
    for (const section of sections.slice(1)) {
      const [name = '', ...lines] = section.split('\n');
      this.base = name.trim();
      this.parts = 0;
      // Blank lines and comments are taken out first; their indentation would otherwise end a
      // choice or an answer too early.
      this.block(
        this.base,
        lines.filter((line) => line.trim() && !line.trimStart().startsWith('//')),
      );
    }
  }

  private open(name: string): Statement[] {
    if (this.labels[name]) throw new Error(`${name} is there twice`);
    this.labels[name] = [];
    return this.labels[name];
  }

  private part(): string {
    this.parts++;
    return `${this.base}.${this.parts}`;
  }

  /** `then` is where the story goes on after the last line; nothing is the end of a scene. */
  private block(name: string, lines: readonly string[], then?: string): void {
    // Replaced further down when a part begins, so later statements go to the newest label.
    let list = this.open(name);
    for (let at = 0; at < lines.length; at++) {
      const line = lines[at]!.trim();
      if (line.startsWith('? ')) {
        const end = this.endOfChoice(lines, at + 1);
        // The label for what follows has to be fixed before the choice is read, because its
        // answers need it as their target. In a section `intro` with a choice and a line after it,
        // answers without an arrow go to `intro.1`, and that line stands there.
        const next = end < lines.length ? this.part() : then;
        list.push(this.choice(line, lines.slice(at + 1, end), next));
        if (end < lines.length) this.block(next!, lines.slice(end), then);
        // The rest of the lines has been handled by the call above, with the same `then`.
        return;
      }
      const statement = this.statement(line);
      if (begins.includes(statement.op) && list.length > 0) {
        const next = this.part();
        list.push({ op: 'go', to: next });
        list = this.open(next);
      }
      list.push(statement);
    }
    if (then) list.push({ op: 'go', to: then });
  }

  /** Its answers, with all that is set in below them. */
  private endOfChoice(lines: readonly string[], from: number): number {
    // The first answer sets the depth. Answers at that depth and anything deeper belong to the
    // choice; the first other line ends it.
    const indent = indentOf(lines[from] ?? '');
    let end = from;
    while (end < lines.length) {
      const line = lines[end]!;
      const isAnswer = indentOf(line) === indent && line.trimStart().startsWith('* ');
      if (!isAnswer && indentOf(line) <= indent) break;
      end++;
    }
    return end;
  }

  private choice(head: string, lines: readonly string[], next: string | undefined): Statement {
    const [, title = '', rest = ''] = /^\? ([^|]*)(?:\|(.*))?$/.exec(head) ?? [];
    const { out } = parseOptions(rest, ['gestures', 'hard', 'timer']);
    const options: Option[] = [];
    const indent = indentOf(lines[0] ?? '');
    for (let at = 0; at < lines.length; ) {
      let end = at + 1;
      // Deeper lines are the body of the answer above them. They may hold choices of their own,
      // which `block` reads in turn.
      while (end < lines.length && indentOf(lines[end]!) > indent) end++;
      options.push(this.option(lines[at]!.trim().slice(2), lines.slice(at + 1, end), next));
      at = end;
    }
    if (options.length === 0) throw new Error(`${this.base}: nothing to choose from`);
    // `gestures=none` gives a reading with an empty list, which differs from no reading at all.
    // Without `hard` it is 1.
    return {
      op: 'choice',
      title: title.trim(),
      options,
      ...(out.gestures !== undefined && {
        vessil: { gestures: out.gestures.split(',').filter((one) => one !== 'none'), hard: Number(out.hard ?? 1) },
      }),
      ...(out.timer !== undefined && { timer: Number(out.timer) }),
    };
  }

  private option(line: string, body: readonly string[], next: string | undefined): Option {
    // The parts have a fixed order: `[condition] text ~gesture {effects} -> label`, each but the
    // text optional. The text matches as little as it can, so the endings are not swallowed by it.
    // A written target has no dot, so generated labels cannot be named here.
    const [, cond, text = '', means, effects, target] =
      /^(?:\[([^\]]+)\] )?(.*?)(?: ~(\w+))?(?: \{([^}]*)\})?(?: -> (\w+))?$/.exec(line) ?? [];
    // An arrow of its own outranks the place where the story would go on.
    let to = target ?? next;
    // The answer leads into its body first, and the body leads on to the old target when it ends.
    if (body.length > 0) {
      const own = this.part();
      this.block(own, body, to);
      to = own;
    }
    // Each answer needs a label to jump to, so the end of a scene gets an empty one.
    if (!to) to = this.empty();
    return {
      text,
      to,
      effects: parseEffects(effects ?? ''),
      ...(means && { means }),
      ...(cond && { when: parseCond(cond) }),
    };
  }

  /** Where a choice is the last word of a scene. */
  private empty(): string {
    const name = this.part();
    this.open(name);
    return name;
  }

  private statement(line: string): Statement {
    // Without a leading condition the pattern fails and `rest` falls back to the whole line.
    const [, cond, rest = line] = /^\[([^\]]+)\] (.*)$/.exec(line) ?? [];
    return { ...this.plain(rest), ...(cond && { when: parseCond(cond) }) };
  }

  private plain(line: string): Statement {
    if (line.startsWith('-> ')) return { op: 'go', to: line.slice(3).trim() };
    if (line.startsWith('! ')) return { op: 'do', effects: parseEffects(line.slice(2)) };
    // Must come before the general `@` case, as `call` is not in the table of commands and would
    // be refused there.
    if (line.startsWith('@call ')) return { op: 'call', to: line.slice(6).trim() };
    if (line.startsWith('@')) {
      const [, op = '', rest = ''] = /^@(\w+)\s*(.*)$/.exec(line) ?? [];
      const allowed = commands[op as Op];
      if (!allowed) throw new Error(`${this.base}: unknown statement ${op}`);
      return { op, ...parseOptions(rest, allowed) } as unknown as Statement;
    }
    return this.speech(line);
  }

  private speech(line: string): Statement {
    // Chapter and running number, both in base 36: the eleventh spoken line of the second chapter
    // is `1a`. A line put in between shifts the ids of all later ones in that chapter.
    const id = `${this.mark}${(this.lines++).toString(36)}`;
    const [, stranger, called] = /^=([^:]+): (.*)$/.exec(line) ?? [];
    if (stranger) return { op: 'say', who: 'someone', name: stranger, text: called!, id };
    // Reads `name.face/pose: words`, with an optional star after the name. Narration that begins
    // with a lowercase Latin word and a colon would be taken for speech.
    const [, who, face, pose, text] = /^([a-z_]+\*?)(?:\.(\w+))?(?:\/(\w+))?: (.*)$/.exec(line) ?? [];
    // Whatever has no speaker is narration, kept whole under `-`.
    if (!who) return { op: 'say', who: '-', text: line, id };
    return { op: 'say', who, text: text!, id, ...(face && { face }), ...(pose && { pose }) };
  }
}

/** One program out of the texts of all chapters. */
export function build(chapters: Readonly<Record<string, { text: string }>>): Program {
  const labels: Record<string, Statement[]> = {};
  for (const [at, { text }] of Object.values(chapters).entries()) {
    const reader = new Reader(at.toString(36));
    reader.read(text);
    for (const [name, list] of Object.entries(reader.labels)) {
      // A reader knows its own chapter only, so doubles between chapters are caught here.
      if (labels[name]) throw new Error(`${name} is there twice`);
      labels[name] = list;
    }
  }
  return { labels };
}

/** `ciriel*` is what she says to herself. */
export const thinker = (who: string): string | undefined => (who.endsWith('*') ? who.slice(0, -1) : undefined);
