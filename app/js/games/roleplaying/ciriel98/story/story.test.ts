/*
 * Holds the compiled script against the tables, pictures, sounds and tunes, in both directions:
 * what the script names must exist, and what the tables offer must be used. Two small readers, one
 * for names and one for exits, turn statements into plain lists, and checkTales walks the passages
 * built from them. The checks collect offenders and expect an empty list, so a failure shows the
 * offending ids themselves.
 */
import { expect, test } from 'vitest';
import { checkTales, type Passage, type Tale } from '#kits/games/tales.ts';
import { labels } from '../rules/respite.ts';
import { type Statement, thinker } from '../rules/script.ts';
import { CAST, FACE_NAMES, VESSIL } from '../tables/cast.ts';
import { CHAPTERS } from '../tables/chapters.ts';
import { OPPONENTS } from '../tables/draughts.ts';
import { ENEMIES } from '../tables/enemies.ts';
import { FLIGHTS } from '../tables/flights.ts';
import { GROUPS } from '../tables/groups.ts';
import { HEROES } from '../tables/heroes.ts';
import { MAPS } from '../tables/maps.ts';
import { MEMORIES } from '../tables/memories.ts';
import { ARCHIVE, BONDS, PASTIMES, RESPITES, ROOMS, SHOP, TRAININGS } from '../tables/respites.ts';
import { ITEMS, SKILLS } from '../tables/skills.ts';
import { program } from '../test-player.ts';
import { BACKGROUNDS } from '../view/art/backgrounds.ts';
import { PEOPLE } from '../view/art/people.ts';
import { STILLS } from '../view/art/stills.ts';
import { isSound } from '../view/audio.ts';
import { ENDINGS } from '../view/screens/ending.ts';
import { tunes } from '../view/tunes.ts';

const keys = (record: object) => new Set(Object.keys(record));
/**
 * For each kind of name, something with a has method. Sounds have no key set here, so isSound
 * itself stands in as has. A place is a background and a time joined by a space, such as "garden
 * evening", which is how a bg command spells it.
 */
const names = {
  person: new Set([...Object.keys(CAST), '-', 'mem', 'someone']),
  painted: keys(PEOPLE),
  face: keys(FACE_NAMES),
  gesture: keys(VESSIL),
  fight: keys(GROUPS),
  flight: keys(FLIGHTS),
  opponent: keys(OPPONENTS),
  map: keys(MAPS),
  hub: keys(RESPITES),
  chapter: keys(CHAPTERS),
  ending: keys(ENDINGS),
  member: keys(HEROES),
  item: keys(ITEMS),
  music: keys(tunes),
  sound: { has: isSound },
  still: keys(STILLS),
  place: new Set(Object.entries(BACKGROUNDS).flatMap(([id, { times }]) => times.map((time) => `${id} ${time}`))),
};

/** What a word of a command names. */
const kinds: Readonly<Partial<Record<Statement['op'], string>>> = {
  battle: 'fight',
  flight: 'flight',
  draughts: 'opponent',
  field: 'map',
  respite: 'hub',
  chapter: 'chapter',
  ending: 'ending',
  join: 'member',
  item: 'item',
  music: 'music',
  sound: 'sound',
  still: 'still',
  show: 'painted',
};

/**
 * Lists what one statement refers to, as pairs of kind and name; the kinds are the keys of names
 * above. Only the first word of a command counts, except for bg, where all words together make the
 * place. A command without words, such as a bare still, falls through and names nothing.
 */
function named(statement: Statement): (readonly [string, string])[] {
  const kind = kinds[statement.op];
  const words = 'words' in statement ? statement.words : [];
  if (statement.op === 'bg') return [['place', words.join(' ')]];
  if (kind && words[0]) return [[kind, words[0]]];
  if (statement.op === 'choice') return (statement.vessil?.gestures ?? []).map((id) => ['gesture', id] as const);
  if (statement.op !== 'say') return [];
  const { who, face, pose } = statement;
  // If thinker finds a person behind the speaker, that person is looked up; otherwise the speaker
  // as written.
  const one = thinker(who) ?? who;
  // A picture is asked for only when the speaker is in CAST and is not a voice. So mem, someone
  // and kvarn need none, and a misspelt speaker is reported once, as a person.
  return [
    ['person', one],
    ...(CAST[one] && !CAST[one].isVoice ? ([['painted', one]] as const) : []),
    ...(face ? ([['face', face]] as const) : []),
    ...(pose ? ([['gesture', pose]] as const) : []),
  ];
}

/**
 * Labels a statement can lead to. Anything but go, call and choice has no exit.
 */
const waysOf = (statement: Statement): string[] => {
  if (statement.op === 'go' || statement.op === 'call') return [statement.to];
  return statement.op === 'choice' ? statement.options.map(({ to }) => to) : [];
};

test('every label is there and somebody comes to it; whoever and whatever is named exists and is painted', () => {
  const objects = Object.values(MAPS).flatMap(({ at }) => Object.values(at));
  // Labels entered from tables and not only by a jump in the script; without them such passages
  // would count as unreachable. Some are built from ids: ch4 in ARCHIVE gives rs_archive_ch4. A
  // new way into the script from a table needs its labels added here.
  const starts = [
    'pro_garden',
    ...objects.flatMap(({ label, watch }) => [label, watch].filter((one) => one !== undefined)),
    ...Object.values(BONDS).flatMap((scenes) => scenes.map(({ label }) => label)),
    ...Object.keys(RESPITES).flatMap((id) => [...labels(id), RESPITES[id]!.leave]),
    ...Object.values(RESPITES).flatMap(({ near }) => Object.keys(near).map((who) => `rs_talk_${who}`)),
    ...Object.values(BONDS).flatMap((_, at) => `rs_talk_${Object.keys(BONDS)[at]}`),
    ...Object.keys(ARCHIVE).map((id) => `rs_archive_${id}`),
    ...Object.keys(PASTIMES),
  ];
  const passages = Object.entries(program.labels).map(
    ([id, list]): Passage => ({
      id,
      ways: list.flatMap(waysOf).map((to) => ({ to })),
      names: list.flatMap(named),
    }),
  );
  // The lists above may give the same label twice, for example a talk found through both near and
  // BONDS, so the Set keeps one of each.
  const tale: Tale = { id: 'ciriel98', starts: [...new Set(starts)], passages };
  expect(checkTales([tale], { names })).toEqual([]);
});

test('what one has answered is remembered: somebody asks for each mark', () => {
  const statements = Object.values(program.labels).flat();
  const options = statements.flatMap((one) => (one.op === 'choice' ? one.options : []));
  // A when is a list of lists of conditions, hence the flat before the names are taken. Statements
  // and options without one count as asking nothing.
  const asked = new Set([...statements, ...options].flatMap(({ when = [] }) => when.flat().map(({ name }) => name)));
  const objects = Object.values(MAPS).flatMap(({ at }) => Object.values(at));
  // Conditions in the tables are turned into text and cut into words, so their shape need not be
  // known here. Every word of that text counts as asked, property names included.
  const tables = JSON.stringify([
    objects.map(({ cond, key }) => [cond, key]),
    Object.values(MAPS).map(({ goals, follower, followers }) => [goals, follower, followers]),
    Object.values(RESPITES).map(({ away }) => away),
  ]);
  for (const [name] of tables.matchAll(/\w+/g)) asked.add(name);
  // Marks that pass without a reader in the script or the tables. Most are made from table ids: an
  // id x in TRAININGS covers tr_x.
  const byRules = [
    ...Object.keys(PASTIMES),
    ...Object.keys(MEMORIES).map((id) => `mem_${id}`),
    ...Object.keys(GROUPS).map((id) => `reason_${id}`),
    ...Object.keys(TRAININGS).map((id) => `tr_${id}`),
    ...Object.keys(PEOPLE).map((id) => `${id}_gone`),
    ...['has_chip', 'uncapped', 'capped'],
  ];
  const effects = [...options, ...statements].flatMap((one) => ('effects' in one ? one.effects : []));
  // Only setting a mark counts. Clearing it to false does not, nor does adding to a number, so a
  // counter needs no reader.
  const marks = new Set(effects.filter(({ sign, value }) => sign === '=' && value !== false).map(({ name }) => name));
  for (const { flag } of objects) if (flag) marks.add(flag);
  const isForgotten = (name: string) => !asked.has(name) && !byRules.includes(name);
  expect([...marks].filter(isForgotten)).toEqual([]);
});

// The reverse of the first test: finds table rows that nothing uses.
test('whoever and whatever has a name is met somewhere', () => {
  const statements = Object.values(program.labels).flat();
  const wordsOf = (op: Statement['op']) =>
    statements.flatMap((one) => (one.op === op && 'words' in one ? one.words : []));
  const objects = Object.values(MAPS).flatMap(({ at }) => Object.values(at));
  const foes = Object.values(GROUPS).flatMap((group) => group.foes.map(([key]) => key));
  const skills = [
    ...Object.values(HEROES).map((hero) => Object.keys(hero.skills)),
    ...Object.values(ENEMIES).map(({ acts }) => acts),
    ['mend'], // By medics, without being told.
  ];
  // Each table beside the ids in use. Foes are taken from all groups, which is enough because the
  // first row already demands that each group is fought. An item may come from the script or the
  // shop, but a hero only through a join.
  const met: readonly (readonly [table: object, names: readonly string[]])[] = [
    [GROUPS, [...wordsOf('battle'), ...objects.flatMap(({ group = [] }) => group)]],
    [ENEMIES, foes],
    [SKILLS, skills.flat()],
    [ITEMS, [...wordsOf('item'), ...SHOP.items.map(([item]) => item)]],
    [FLIGHTS, wordsOf('flight')],
    [MAPS, wordsOf('field')],
    [RESPITES, wordsOf('respite')],
    [ROOMS, Object.values(RESPITES).flatMap(({ rooms }) => rooms)],
    [OPPONENTS, wordsOf('draughts')],
    [ENDINGS, wordsOf('ending')],
    [HEROES, wordsOf('join')],
  ];
  expect(met.flatMap(([table, named]) => Object.keys(table).filter((id) => !named.includes(id)))).toEqual([]);
});

test('every room of a hub looks out on a place that is painted', () => {
  const views = Object.values(RESPITES).flatMap(({ views = {} }) => Object.values(views).map((view) => view.join(' ')));
  expect(views.filter((view) => !names.place.has(view))).toEqual([]);
});

test('each memory has a picture, and each bar of the music is full', () => {
  expect(Object.keys(MEMORIES).filter((id) => !(id in STILLS))).toEqual([]);
  // Parts without a tune are skipped. The id stays with each bar so that a failure tells which
  // tune it is from.
  const bars = Object.entries(tunes).flatMap(([id, { parts }]) =>
    parts.flatMap((part) => ('tune' in part ? part.tune.split('|').map((bar) => [id, bar.trim()] as const) : [])),
  );
  // A note's length stands after its colon and is 4 if left out: "a:8 b c" gives 8 + 4 + 4 = 16, a
  // full bar. An empty bar still splits into one empty note and counts 4, so a tune may not begin
  // or end with a bar line.
  const lengthOf = (bar: string) => bar.split(/\s+/).reduce((sum, note) => sum + Number(note.split(':')[1] ?? 4), 0);
  expect(bars.filter(([, bar]) => lengthOf(bar) !== 16)).toEqual([]);
});
