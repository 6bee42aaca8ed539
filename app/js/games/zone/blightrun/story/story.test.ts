/*
 * Checks the text story as a graph of scenes rather than by its look. One test follows the flags
 * through the scenes by exhaustive search, another plays the live conditions and actions with
 * seeded random walks, since the search leaves out which scenes were told before. The remaining
 * tests compare names, counts and the two languages, and draw two small frames. The search packs
 * the flags into one number, so a state is a pair of scene and number that a set can remember.
 */
import { expect, test } from 'vitest';
import { mulberry32, pick } from '#lib/random.ts';
import { isCue } from '../blightrun.ts';
import { endings } from './endings.ts';
import { type FlagName, flagValues, freshFlags, freshState } from './flags.ts';
import { chapters, englishChapters, englishNodes, nodes } from './nodes.ts';
import { arts, artTitles, frame, inEnglishLetters } from './pictures.ts';
import type { Choice, Wish } from './scenes.ts';

const scenes = Object.entries(nodes);
const flagNames = Object.keys(freshFlags()) as FlagName[];

/** All that a walker's memory may be, as one number: which value each flag has. */
const flagPlaces = new Map(
  flagNames.map((name, index) => [
    name,
    flagNames.slice(0, index).reduce((size, other) => size * flagValues[other].length, 1),
  ]),
);
/**
 * Reads one digit of a number with mixed bases. With two flags of 2 and 3 values the places are 1
 * and 2, so the number 5 holds 5 % 2 = 1 for the first and floor(5 / 2) % 3 = 2 for the second.
 */
const valueOf = (flags: number, name: FlagName) => Math.floor(flags / flagPlaces.get(name)!) % flagValues[name].length;

test('every scene, line, answer and end is found by somebody, and nobody is ever stuck', () => {
  // Holds the line objects themselves, so two lines with equal text still have to be reached
  // separately.
  const told = new Set<unknown>();
  const read = (needs: readonly Wish[]) =>
    needs.map(([name, value, isWanted]) => ({ name, value: flagValues[name].indexOf(value), isWanted }));
  // A need that is not wanted is met by each other value of the flag. A value missing from
  // flagValues has index -1, which no digit equals, so a wanted one could never be met.
  const fits = (flags: number, needs: ReturnType<typeof read>) =>
    needs.every(({ name, value, isWanted }) => (valueOf(flags, name) === value) === isWanted);
  // Lines without needs are left out, because reaching their scene is enough to tell them.
  const lines = new Map(
    scenes.map(([id, node]) => [
      id,
      node.lines.filter(({ needs }) => needs.length > 0).map(({ needs, text }) => ({ text, needs: read(needs) })),
    ]),
  );
  const ways = new Map(
    scenes.map(([id, { choices }]) => [
      id,
      choices.map(({ needs, after, sets, next, text }) => ({
        id: `${id}: ${text}`,
        next,
        after,
        needs: read(needs),
        sets: sets.map(([name, value]) => ({ name, value: flagValues[name].indexOf(value) })),
      })),
    ]),
  );
  /** What scenes were told before is not followed: there is an answer whatever they were. */
  const leadsOn = (offered: readonly { after: Choice['after'] }[]) => {
    // Answers with two or more conditions on earlier scenes are ignored, which errs towards
    // reporting a scene as stuck. An answer without such a condition becomes undefined here.
    const single = offered.filter(({ after }) => after.length < 2).map(({ after }) => after[0]);
    // One answer is certain if it has no condition, or if two answers ask opposite things about
    // the same scene: one of the two then holds whatever was told.
    return single.some((wish) => !wish || single.some((other) => other?.[0] === wish[0] && other[1] !== wish[1]));
  };
  const seen = new Map(scenes.map(([id]) => [id, new Set<number>()]));
  const given = new Set<string>();
  const stuck: string[] = [];
  // The number 0 gives each flag the first of its listed values.
  const open: [string, number][] = [['gate', 0]];
  seen.get('gate')!.add(0);
  for (let at = open.pop(); at; at = open.pop()) {
    const [id, flags] = at;
    for (const line of lines.get(id)!) if (!told.has(line) && fits(flags, line.needs)) told.add(line);
    const offered = ways.get(id)!.filter(({ needs }) => fits(flags, needs));
    if (!nodes[id]!.ending && !leadsOn(offered)) stuck.push(`${id} with ${flags}`);
    for (const way of offered) {
      given.add(way.id);
      // Replaces digits in place. With places 1 and 2, setting the second flag of the number 1
      // from 0 to 2 gives 1 + (2 - 0) * 2 = 5. It reads from the running sum, so a flag set twice
      // keeps its last value.
      const after = way.sets.reduce(
        (sum, { name, value }) => sum + (value - valueOf(sum, name)) * flagPlaces.get(name)!,
        flags,
      );
      const known = seen.get(way.next);
      if (!known) throw new Error(`${way.id} leads to ${way.next}, which is missing`);
      // Pairs of scene and flags are finite and each is opened once, so the search ends although
      // scenes lead back to each other.
      if (known.has(after)) continue;
      known.add(after);
      open.push([way.next, after]);
    }
  }
  expect(stuck).toEqual([]);
  expect([...seen].filter(([, states]) => states.size === 0).map(([id]) => id)).toEqual([]);
  expect([...lines.values()].flat().filter((line) => !told.has(line))).toEqual([]);
  expect([...ways.values()].flat().filter(({ id }) => !given.has(id))).toEqual([]);
  // Comparing sets catches both an ending that no scene has and a scene whose ending is not in the
  // list.
  expect(new Set(scenes.flatMap(([, { ending }]) => ending ?? []))).toEqual(new Set(endings.map(({ id }) => id)));
});

test('each flag is set, and changes something', () => {
  const set = new Set(scenes.flatMap(([, { choices }]) => choices.flatMap(({ sets }) => sets.map(([name]) => name))));
  const read = new Set(
    scenes.flatMap(([, { lines, choices }]) =>
      [...lines, ...choices].flatMap(({ needs }) => needs.map(([name]) => name)),
    ),
  );
  // Fails for a flag that no answer sets as well as for a set flag that is not declared.
  expect([...set].sort()).toEqual([...flagNames].sort());
  expect([...read].sort()).toEqual([...flagNames].sort());
});

/** Where one may come again: what is told there holds each time. Everything else happens once. */
const places =
  'river crossing marrik post helicopter pelka lift boundary hut kiln builder oven firehouse helmet town square ' +
  'square_after shade canteen canteen_tray canteen_sandwich canteen_no bus roofs tower_door clock clock_leave office ' +
  'choice case43 case43_noon';

test('whoever wanders about for long does no deed twice, and only comes back to places', () => {
  const random = mulberry32(98);
  const again = new Set<string>();
  for (let walk = 0; walk < 3000; walk++) {
    const state = freshState();
    let id = 'gate';
    for (let step = 0; step < 200 && !nodes[id]!.ending; step++) {
      if (state.told.includes(id)) again.add(id);
      const offered = nodes[id]!.choices.filter(({ condition }) => condition(state));
      // Endings are avoided while another answer is offered, so that a walk lasts long enough to
      // come back to scenes.
      const onward = offered.filter(({ next }) => !nodes[next]!.ending);
      const { sets, text, next, action } = pick(random, onward.length > 0 ? onward : offered);
      // An answer whose flags already have the values it sets would be a deed done twice. The
      // length is asked first because every() is true for an empty list.
      if (sets.length > 0 && sets.every(([flag, value]) => state[flag] === value)) again.add(`${id}: ${text}`);
      action(state);
      id = next;
    }
  }
  // Works both ways: a listed place to which no walk returned fails, too.
  expect([...again].sort()).toEqual(places.split(' ').sort());
  const asked = scenes.flatMap(([, { lines, choices }]) => [...lines, ...choices].flatMap(({ after }) => after));
  expect(asked.filter(([scene]) => !nodes[scene])).toEqual([]);
});

test('scenes name pictures, sounds and ways back that exist, and fill an evening', () => {
  const wrong = scenes.flatMap(([id, { art, cues, back }]) => [
    ...(art && !(arts[art.text] && artTitles[art.text]) ? [`${id} has no picture ${art.text}`] : []),
    ...cues.filter(({ text }) => !isCue(text)).map(({ text }) => `${id} has no sound ${text}`),
    ...(back && !nodes[back] ? [`${id} leads back to ${back}`] : []),
  ]);
  expect(wrong).toEqual([]);
  const words = scenes.flatMap(([, { lines, choices }]) => [...lines, ...choices].map(({ text }) => text));
  expect(words.filter((text) => /[{}]|->/.test(text))).toEqual([]); // Signs that were not understood.
  expect(scenes.length).toBeGreaterThanOrEqual(110);
  expect(scenes.filter(([, { isCheckpoint }]) => isCheckpoint)).toHaveLength(8);
  expect(new Set(scenes.flatMap(([, { art }]) => art?.text ?? [])).size).toBe(14);
  expect(chapters.join(' ').match(/[а-яё]+/gi)!.length).toBeGreaterThan(16_000);
});

test('the English story is told row for row, in the same voices, and wholly in English', () => {
  // Takes the head of a scene with its name, but from other rows just the leading sign, so the
  // translated words and speakers may differ.
  const signs = (chapter: string) => chapter.match(/^(:: \w+|[=*<>~!@](?= |[^:\n]+: ))/gm);
  // Conditions in braces are cut from the start of the Russian rows, after the star if there is
  // one, so that the sign comes to the front.
  const others = chapters.map((chapter) => chapter.replace(/^(\* )?\{[^}]+\} /gm, '$1'));
  expect(englishChapters.map(signs)).toEqual(others.map(signs));
  // The placeholder is itself in Cyrillic and would otherwise count as an untranslated word.
  const strip = (text: string) => text.replaceAll('%имя%', '');
  const words = Object.values(englishNodes).flatMap(({ place, goal, lines, choices, backText = '' }) => [
    place,
    goal,
    backText,
    ...[...lines, ...choices].map(({ text }) => strip(text)),
  ]);
  const pictures = Object.values(arts).map(inEnglishLetters);
  expect([...words, ...pictures].filter((text) => /[а-яё]/i.test(text))).toEqual([]);
  expect(Object.keys(englishNodes)).toEqual(Object.keys(nodes));
  for (const [id, { choices }] of scenes)
    expect(englishNodes[id]!.choices.map(({ next, sets, needs }) => [next, sets, needs])).toEqual(
      choices.map(({ next, sets, needs }) => [next, sets, needs]),
    );
});

// The common indent and the blank lines at both ends go, and short lines are filled up to the
// longest: "b" gets the 13 columns of "a longer line". An empty title leaves the upper edge whole.
test.each([
  ['    one\n    two', 'A', ['┌─ A ─┐', '│ one │', '│ two │', '└─────┘']],
  [
    '\n\n  a longer line\n  b\n\n',
    '',
    ['┌───────────────┐', '│ a longer line │', '│ b             │', '└───────────────┘'],
  ],
])('a picture %j is framed', (picture, title, framed) => {
  expect(frame(picture, title).split('\n')).toEqual(framed);
});
