import type { FlagName, Flags, State } from './flags.ts';
import { flagValues } from './flags.ts';
import { alarm, heroName, note, paragraphs, say, voice } from './markup.ts';

type Value = string | boolean;
export type Wish = readonly [flag: FlagName, value: Value, isWanted: boolean];

interface Line {
  /** All of it must be so, or the line is left out. */
  needs: readonly Wish[];
  text: string;
}

export interface Choice {
  text: string;
  tag?: string | undefined;
  /** What `condition` asks for, all of it: a test walks the story by it. */
  needs: readonly Wish[];
  /** What `action` sets. */
  sets: readonly (readonly [flag: FlagName, value: Value])[];
  condition(state: Flags): boolean;
  action(state: Flags): void;
  next: string;
}

export interface StoryNode {
  place: string;
  goal: string;
  radiation: number;
  danger: boolean;
  text(state: State): string;
  /** What its text is put together from. */
  lines: readonly Line[];
  choices: readonly Choice[];
  art?: string;
  cues: readonly string[];
  isCheckpoint: boolean;
  ending?: string;
  back?: string;
  backText?: string;
}

const fits = (needs: readonly Wish[], state: Flags) =>
  needs.every(([flag, value, isWanted]) => (state[flag] === value) === isWanted);

function flagNamed(word: string): [FlagName, Value] {
  const [name = '', value] = word.split('=');
  const flag = name as FlagName;
  if (!flagValues[flag]?.includes(value ?? true)) throw new Error(`No flag is called ${word}`);
  return [flag, value ?? true];
}

/** `{hasDecoder !metGuide bridgePass=run} text`: the text, and when it is there. */
function readLine(line: string): Line {
  const [, wishes = '', text = ''] = /^(?:\{([^}]+)\} )?(.*)$/.exec(line) ?? [];
  const needs = wishes
    .split(' ')
    .filter(Boolean)
    .map((word): Wish => {
      const isWanted = !word.startsWith('!');
      return [...flagNamed(isWanted ? word : word.slice(1)), isWanted];
    });
  return { needs, text };
}

/** `Ask the cook. [soup] -> kitchen metDoctor bridgePass=run` */
function readChoice({ needs, text: line }: Line): Choice {
  const [, text = '', tag, next = '', deeds = ''] = /^(.*?)(?: \[(.+)\])? -> (\S+)(.*)$/.exec(line) ?? [];
  if (!next) throw new Error(`Leads nowhere: ${line}`);
  const sets = deeds.split(' ').filter(Boolean).map(flagNamed);
  return {
    text,
    tag,
    needs,
    sets,
    next,
    condition: (state) => fits(needs, state),
    action: (state) => void Object.assign(state, Object.fromEntries(sets)),
  };
}

/** Neighbouring lines of one kind belong together: a speech, a note. */
function markUp(lines: readonly string[]): string {
  const parts: string[] = [];
  for (let at = 0; at < lines.length; ) {
    const kind = lines[at]!.charAt(0);
    const goesOn = kind === '@' ? '@ ' : `${kind} `;
    let end = at + 1;
    if ('@>'.includes(kind)) while (lines[end]?.startsWith(goesOn)) end++;
    const run = lines.slice(at, end).map((line) => line.slice(2));
    if (kind === '@') {
      const [, who = '', first = ''] = /^@([^:]+): (.*)$/.exec(lines[at]!) ?? [];
      parts.push(say(who, [first, ...run.slice(1)]));
    } else if (kind === '>') parts.push(note(run));
    else if (kind === '~') parts.push(voice(run[0]!));
    else if (kind === '!') parts.push(alarm(run[0]!));
    else parts.push(paragraphs([lines[at]!]));
    at = end;
  }
  return parts.join('');
}

function readScene(source: string): [id: string, node: StoryNode] {
  const [id = '', ...rows] = source.trim().split('\n');
  const lines: Line[] = [];
  const choices: Choice[] = [];
  const cues: string[] = [];
  const node: Partial<StoryNode> = {};
  for (const row of rows.map((text) => text.trim()).filter(Boolean)) {
    const line = readLine(row);
    const rest = line.text.slice(2);
    if (row.startsWith('= ')) {
      const [place = '', goal = '', dose = ''] = rest.split(' | ');
      Object.assign(node, { place, goal, radiation: Number.parseInt(dose, 10), danger: dose.endsWith('!') });
    } else if (row.startsWith('% ')) node.art = rest;
    else if (row.startsWith('& ')) cues.push(rest);
    else if (row.startsWith('# ')) node.ending = rest;
    else if (row.startsWith('< ')) [node.back, node.backText] = rest.split(' | ');
    else if (row === '+') node.isCheckpoint = true;
    else if (row.startsWith('* ')) choices.push(readChoice(readLine(rest)));
    else lines.push(line);
  }
  if (!node.place) throw new Error(`The scene ${id} has no place`);
  const text = (state: State) => {
    const shown = lines.filter(({ needs }) => fits(needs, state));
    return markUp(shown.map((line) => line.text.replaceAll('%имя%', heroName(state))));
  };
  return [id, { isCheckpoint: false, ...node, text, lines, choices, cues } as StoryNode];
}

/**
 * Reads a chapter. Its signs stand at the beginning of a line:
 *
 *     :: scene                    =  place | goal | radiation, with ! where it is dangerous
 *     %  picture                  &  sound                      +  a checkpoint
 *     @Name: words, @ more        >  a note                     ~  a voice    !  an alarm
 *     *  answer [tag] -> scene flags
 *     #  ending                   <  scene | the way back from it
 *
 * `{flag !flag flag=value}` before a line, or after the sign of an answer, tells when it is there.
 * All else is told. `%имя%` is the walker's name.
 */
export const readChapter = (source: string): [id: string, node: StoryNode][] =>
  source.split(/^:: /m).slice(1).map(readScene);
