/*
 * Checks the tables against each other, against the pictures and sounds, and against the source
 * text of the rules. Each test gathers all its failures in a list and compares that with an empty
 * one, so a single run names every gap.
 */
import { expect, test } from 'vitest';
import { hasVoice, SOUNDS } from '../sound/sounds.ts';
import { THEMES } from '../sound/themes.ts';
import { image } from '../view/art.ts';
import { spellEffects } from '../view/effects.ts';
import { hasFigure } from '../view/figures.ts';
import { ART_SETS, ARTIFACTS } from './artifacts.ts';
import { BUILDINGS } from './buildings.ts';
import { CLASSES, FACTIONS } from './factions.ts';
import { HEROES } from './heroes.ts';
import { MOONS } from './moons.ts';
import { OBJ } from './objects.ts';
import { PERKS, SKILLS, TALENTS } from './skills.ts';
import { SPELLS } from './spells.ts';
import { TRIALS } from './trials.ts';
import { UNITS } from './units.ts';

test('behind every key stand a text, a picture and a sound', () => {
  const missing: string[] = [];
  // Any falsy part counts as missing, so an empty text, a length of 0 and an undefined picture are
  // all reported alike.
  const need = (table: string, id: string, parts: Record<string, unknown>) => {
    for (const [part, there] of Object.entries(parts)) if (!there) missing.push(`${table} ${id}: ${part}`);
  };
  // Machines are let off the voice: a filled `machine` is truthy and ends the `||` before
  // `hasVoice` is asked.
  for (const [id, { name, many, about, machine }] of Object.entries(UNITS))
    need('unit', id, { name, many, about, figure: hasFigure(id), voice: machine || hasVoice(id) });
  // Spells of the `road` school need no battle effect; for the others an empty list of effects
  // fails as well as an absent one.
  for (const [id, { name, about, school }] of Object.entries(SPELLS))
    need('spell', id, {
      name,
      about,
      icon: image(`spell/${id}`),
      effect: school === 'road' || spellEffects[id]?.length,
      sound: id in SOUNDS,
    });
  // The key, such as `perk`, serves both as the label in a failure and as the folder of the
  // picture, as in `perk/lightpack`.
  for (const [kind, table] of Object.entries({ skill: SKILLS, perk: PERKS, talent: TALENTS, art: ARTIFACTS }))
    for (const [id, { name, about }] of Object.entries(table))
      need(kind, id, { name, about, icon: image(`${kind}/${id}`) });
  for (const [id, { name, life }] of Object.entries(HEROES))
    need('hero', id, { name, life, portrait: image(`hero/${id}`) });
  // The picture goes by `icon`, not by `id`.
  for (const { id, name, icon } of MOONS) need('moon', id, { name, icon: image(`moon/${icon}`) });
  for (const [id, { name, about, kind }] of Object.entries(OBJ))
    need('place', id, { name, about: about || kind === 'scenery' });
  for (const [id, { name, about }] of Object.entries(FACTIONS))
    need('people', id, { name, about, theme: `town_${id}` in THEMES });
  for (const [people, buildings] of Object.entries(BUILDINGS))
    for (const [id, { name, about }] of Object.entries(buildings)) need(people, id, { name, about });
  // A set needs at least two items, or its bonus for two could not be reached.
  for (const [id, { items, twoAbout, fullAbout }] of Object.entries(ART_SETS))
    need('set', id, { items: items.length > 1, twoAbout, fullAbout });
  expect(missing).toEqual([]);
});

test('tables name only what exists', () => {
  const wrong: string[] = [];
  // Empty ids are skipped and a list left undefined counts as empty, so optional fields can be
  // passed in unguarded.
  const check = (where: string, table: object, ids: readonly (string | undefined | null)[] = []) => {
    for (const id of ids) if (id && !(id in table)) wrong.push(`${where}: ${id}`);
  };
  for (const { id, cls, army, skills } of Object.values(HEROES)) {
    check(`class of ${id}`, CLASSES, [cls]);
    check(`skills of ${id}`, SKILLS, Object.keys(skills));
    check(
      `army of ${id}`,
      UNITS,
      army.map(([unit]) => unit),
    );
  }
  // A side may lack a hero; then `hero?.` yields undefined and `check` passes over it.
  for (const { id, setup } of TRIALS)
    for (const { hero, stacks } of setup.sides) {
      check(
        `army of ${id}`,
        UNITS,
        stacks.map(({ unit }) => unit),
      );
      check(`spells of ${id}`, SPELLS, hero?.spells);
      check(`hero of ${id}`, HEROES, [hero?.hid]);
    }
  expect(wrong).toEqual([]);
});

test('whatever a perk, a thing, a creature or a spell promises is asked for by a rule', () => {
  // Reads the rules as raw text. `types.ts` and the tests are shut out because they name keys
  // without applying them, which would satisfy the search for nothing.
  const sources = import.meta.glob<string>(
    ['../rules/**/*.ts', '../battle/*.ts', '!../**/*.test.ts', '!../rules/types.ts'],
    {
      query: '?raw',
      import: 'default',
      eager: true,
    },
  );
  const rules = Object.values(sources).join();
  // Word borders keep `luck` from being found inside `luckydeal`.
  const isAsked = (id: string) => new RegExp(`\\b${id}\\b`).test(rules);
  const keysOf = (records: readonly (object | undefined)[]) => records.flatMap((record) => Object.keys(record ?? {}));
  const talents = [...Object.values(PERKS), ...Object.values(TALENTS)];
  const spells = Object.values(SPELLS);
  const sets = Object.values(ART_SETS);
  // `lightpack` has bonuses and so adds `steps`, while `earlystart` has none and adds its own id.
  // For units, spells and buildings every field name counts, so a new field fails until a rule
  // mentions it.
  const promised = new Set([
    ...Object.keys(SKILLS),
    // What has no bonuses has a rule of its own; the third talent of each people is its high order.
    ...talents.flatMap(({ id, fx }) => (fx || id.endsWith('-3') ? [] : id)),
    ...keysOf([...talents, ...Object.values(ARTIFACTS), ...spells].map(({ fx }) => fx)),
    ...keysOf(sets.flatMap(({ two, full }) => [two, full])),
    ...keysOf([...Object.values(UNITS), ...spells, ...Object.values(BUILDINGS).flatMap((all) => Object.values(all))]),
  ]);
  expect([...promised].filter((id) => !isAsked(id))).toEqual([]);
});
