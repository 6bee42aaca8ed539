import type { FlagName, Memory, State } from './flags.ts';
import { flagValues } from './flags.ts';
import { alarm, heroName, note, paragraphs, say, voice } from './markup.ts';

type Value = string | boolean;
export type Wish = readonly [flag: FlagName, value: Value, isWanted: boolean];

/** All of it must be so, or what asks for it is left out. */
interface Condition {
  needs: readonly Wish[];
  /** Scenes that must have been told before, or must not. */
  after: readonly (readonly [scene: string, isWanted: boolean])[];
}

interface Line extends Condition {
  text: string;
}

export interface Choice extends Line {
  tag?: string | undefined;
  /** What `action` sets, besides leaving the scene behind. */
  sets: readonly (readonly [flag: FlagName, value: Value])[];
  condition(state: Memory): boolean;
  action(state: Memory): void;
  next: string;
}

export interface StoryNode {
  place: string;
  goal: string;
  dose(state: Memory): { radiation: number; danger: boolean };
  text(state: State): string;
  /** What its text is put together from. */
  lines: readonly Line[];
  choices: readonly Choice[];
  art?: Line;
  cues: readonly Line[];
  isCheckpoint: boolean;
  ending?: string;
  back?: string;
  backText?: string;
}

export const fits = ({ needs, after }: Condition, state: Memory) =>
  needs.every(([flag, value, isWanted]) => (state[flag] === value) === isWanted) &&
  after.every(([scene, isWanted]) => state.told.includes(scene) === isWanted);

function flagNamed(word: string): [FlagName, Value] {
  const [name = '', value] = word.split('=');
  const flag = name as FlagName;
  if (!flagValues[flag]?.includes(value ?? true)) throw new Error(`No flag is called ${word}`);
  return [flag, value ?? true];
}

/** `{hasDecoder !metGuide bridgePass=run !@lom} text`: the text, and when it is there. */
function readLine(line: string): Line {
  const [, wishes = '', text = ''] = /^(?:\{([^}]+)\} )?(.*)$/.exec(line) ?? [];
  const needs: Wish[] = [];
  const after: [scene: string, isWanted: boolean][] = [];
  for (const wish of wishes.split(' ').filter(Boolean)) {
    const isWanted = !wish.startsWith('!');
    const word = isWanted ? wish : wish.slice(1);
    if (word.startsWith('@')) after.push([word.slice(1), isWanted]);
    else needs.push([...flagNamed(word), isWanted]);
  }
  return { needs, after, text };
}

/** `Ask the cook. [soup] -> kitchen metDoctor bridgePass=run` */
function readChoice(scene: string, { needs, after, text: line }: Line): Choice {
  const [, text = '', tag, next = '', deeds = ''] = /^(.*?)(?: \[(.+)\])? -> (\S+)(.*)$/.exec(line) ?? [];
  if (!next) throw new Error(`Leads nowhere: ${line}`);
  const sets = deeds.split(' ').filter(Boolean).map(flagNamed);
  return {
    text,
    tag,
    needs,
    after,
    sets,
    next,
    condition: (state) => fits({ needs, after }, state),
    action: (state) => {
      Object.assign(state, Object.fromEntries(sets));
      state.told = [...new Set([...state.told, scene])];
    },
  };
}

/** `14! {scorcherDisabled} 9`: the radiation, with ! where it is dangerous, and what it is later. */
function readDose(source: string): StoryNode['dose'] {
  const doses = source.split(/ (?=\{)/).map(readLine);
  return (state) => {
    const { text } = doses.findLast((dose) => fits(dose, state))!;
    return { radiation: Number.parseInt(text, 10), danger: text.endsWith('!') };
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
  const cues: Line[] = [];
  const node: Partial<StoryNode> = {};
  for (const row of rows.map((text) => text.trim()).filter(Boolean)) {
    const line = readLine(row);
    const rest = line.text.slice(2);
    if (row.startsWith('= ')) {
      const [place = '', goal = '', dose = ''] = rest.split(' | ');
      Object.assign(node, { place, goal, dose: readDose(dose) });
    } else if (row.startsWith('% ')) node.art = readLine(rest);
    else if (row.startsWith('& ')) cues.push(readLine(rest));
    else if (row.startsWith('# ')) node.ending = rest;
    else if (row.startsWith('< ')) [node.back, node.backText] = rest.split(' | ');
    else if (row === '+') node.isCheckpoint = true;
    else if (row.startsWith('* ')) choices.push(readChoice(id, readLine(rest)));
    else lines.push(line);
  }
  if (!node.place) throw new Error(`The scene ${id} has no place`);
  const text = (state: State) => {
    const shown = lines.filter((line) => fits(line, state));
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
 * `{flag !flag flag=value @scene !@scene}` before a line, or after the sign of an answer, a picture or a sound,
 * tells when it is there; `@scene` is a scene that the walker has left behind. `14! {flag} 9` is a dose that changes.
 * All else is told. `%имя%` is the walker's name.
 */
export const readChapter = (source: string): [id: string, node: StoryNode][] =>
  source.split(/^:: /m).slice(1).map(readScene);
