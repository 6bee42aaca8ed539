/*
 * Builds the areas once, flattens the dialogue tables, and then checks that the story data holds
 * together. The two flattened lists, pages and deeds, pair talk data with the place it comes from,
 * so a failure can say where it arose. Most tests gather faults into an array and compare it with
 * an empty one, which shows every fault in one run instead of stopping at the first. Scripts are
 * searched as text, so a word found in their source counts as a use.
 */
import { expect, test } from 'vitest';
import { scenes } from '../front/scenes.ts';
import { Builder } from '../rules/builder.ts';
import { bringWeapon, isCheck } from '../rules/character.ts';
import { findPath } from '../rules/nav.ts';
import { DEEDS } from '../rules/talk.ts';
import { parseCond } from '../rules/tokens.ts';
import { COMPANIONS } from '../tables/companions.ts';
import { TEMPLATES } from '../tables/foes.ts';
import { ITEMS, LOOT, LOOT_POOLS, RECIPES } from '../tables/items.ts';
import { SHOPS } from '../tables/shops.ts';
import { ACHIEVEMENTS, ENDINGS } from '../tables/texts.ts';
import {
  AREAS,
  CODEX,
  DIALOGS,
  ENCOUNTERS,
  FOLLOWERS,
  GIVEN_NAMES,
  ORIGIN_SETUP,
  ORIGINS,
  PEOPLE,
  QUESTS,
  SCRIPTS,
  WORLD,
} from './index.ts';

/**
 * Runs at import, before any test, so a build that throws fails the whole suite. An area without a
 * seed gets a fixed one from its id: 'fade' would get 4 * 31 + 102 = 226, which keeps layouts the
 * same from run to run.
 */
const laid = Object.fromEntries(
  Object.entries(AREAS).map(([id, { size, seed = id.length * 31 + id.charCodeAt(0), wallH = 4, build }]) => {
    const b = new Builder(...size, { seed, wallH });
    build(b);
    return [id, b.finish()];
  }),
);
/**
 * The node is spread last, so an at or id of its own would replace the ones given here.
 */
const pages = Object.entries(DIALOGS).flatMap(([id, { nodes }]) =>
  Object.entries(nodes).map(([page, node]) => ({ at: `${id} ${page}`, id, ...node })),
);
/**
 * Deeds hang in three places: on a page, on a reply and on a dialogue's start. The first two are
 * labelled with dialogue and page, the third with the dialogue alone.
 */
const deeds = [
  ...pages.flatMap(({ at, acts, replies }) =>
    [...acts, ...replies.flatMap((reply) => reply.acts)].map((deed) => [at, deed] as const),
  ),
  ...Object.entries(DIALOGS).flatMap(([id, { starts }]) =>
    starts.flatMap(({ acts }) => acts.map((d) => [id, d] as const)),
  ),
];

test('from each way in one can walk to every exit, chest and person', () => {
  const far: unknown[] = [];
  const forMice: unknown[] = [];
  for (const [id, { nav, spots, objects }] of Object.entries(laid)) {
    // Walks begin at this spot, so an area holding something to reach but no start throws here
    // instead of being listed.
    const { start } = spots;
    for (const { t, x, z, key = '', id: name = '' } of objects) {
      if (!'exit box npc foe use spot door'.split(' ').includes(t)) continue;
      // A partial path may stop short, so what counts is where it ends. With no path the end is
      // the start itself. Ending at 10,10 reaches a thing at 11,11 (1.41 away) but not one at
      // 11.2,11.2 (1.70).
      const isFar = (small: boolean) => {
        const way = findPath(nav, start!.x, start!.z, x, z, { reach: 1, partial: true, small });
        const [lastX, lastZ] = way?.at(-1) ?? [start!.x, start!.z];
        return Math.hypot(lastX - x, lastZ - z) > 1.6;
      };
      // The small walker is tried only after the ordinary one fails; what neither reaches goes to
      // far.
      if (isFar(false)) (isFar(true) ? far : forMice).push([id, t, key || name]);
    }
  }
  expect(far).toEqual([]);
  // These places are meant for small walkers only. The list is compared exactly and in order, so
  // widening such a gap fails the test just as a new one does.
  expect(forMice).toEqual([
    ['fade', 'box', '13_48'],
    ['fade', 'use', 'f_crack'],
  ]);
});

test('whatever areas, quests and conversations name is there', () => {
  const missing: unknown[] = [];
  // An absent or empty name passes, which lets callers hand over optional fields unchecked. Only
  // own keys count, so a name like 'constructor' is not found by inheritance.
  const need = (where: string, table: object, name: string | undefined) => {
    if (name && !Object.hasOwn(table, name)) missing.push([where, name]);
  };
  for (const [id, { objects }] of Object.entries(laid))
    for (const { t, key, dlg, chat, run, to, spot, items = [] } of objects) {
      if (t === 'npc') need(id, PEOPLE, key);
      if (t === 'foe') need(id, TEMPLATES, key);
      for (const talk of [dlg, chat]) need(id, DIALOGS, talk);
      need(id, SCRIPTS, run);
      // An unknown area becomes an empty table, so a spot named in it is reported rather than
      // throwing.
      if (to && to !== 'map') need(`${id} to ${to}`, laid[to]?.spots ?? {}, spot);
      for (const [item] of items) need(id, ITEMS, item);
    }
  for (const { id, area, spot } of [...ENCOUNTERS, ...Object.entries(WORLD).map(([id, place]) => ({ id, ...place }))])
    need(id, laid[area]?.spots ?? {}, spot);
  // A stage is either plain text or a tuple whose second item begins with an area id, up to the
  // first space.
  for (const [id, { stages }] of Object.entries(QUESTS))
    for (const stage of Object.values(stages)) if (typeof stage !== 'string') need(id, AREAS, stage[1].split(' ')[0]);
  for (const table of [PEOPLE, COMPANIONS])
    for (const [id, { dlg, equip = {} }] of Object.entries(table)) {
      need(id, DIALOGS, dlg);
      for (const item of Object.values(equip)) need(id, ITEMS, String(item));
    }
  for (const { at, lines } of pages)
    for (const { who } of lines) need(at, { self: 1, pc: 1, narr: 1, ...PEOPLE, ...COMPANIONS }, who);
  // Maps a deed's name to the table that must hold its first argument. Deeds without a row here
  // need only be listed in DEEDS.
  const tables: Record<string, object> = {
    give: ITEMS,
    take: ITEMS,
    steal: ITEMS,
    quest: QUESTS,
    join: COMPANIONS,
    like: COMPANIONS,
    run: SCRIPTS,
    shop: SHOPS,
    achieve: ACHIEVEMENTS,
    go: AREAS,
    talk: DIALOGS,
    ending: ENDINGS,
  };
  for (const [at, deed] of deeds) {
    const [name = '', first, second] = deed.split(':');
    if (!DEEDS.includes(name)) missing.push([at, deed]);
    if (tables[name]) need(at, tables[name], first);
    // A quest deed names a stage too. If the quest itself is unknown, both it and the stage are
    // reported.
    if (name === 'quest') need(`${at} ${first}`, QUESTS[first!]?.stages ?? {}, second);
  }
  // Joining turns functions into their source text. Only an img written with one space and plain
  // quotes is found, not one in backticks.
  const told = Object.values(SCRIPTS)
    .join('\n')
    .matchAll(/img: ["'](\w+)["']/g);
  const pictures = [...told].map(([, img]) => img!);
  pictures.push(...Object.values(ENDINGS).flatMap((ending) => ending.pages.map(({ img }) => img)));
  pictures.push(...Object.values(AREAS).flatMap(({ art = [] }) => art));
  for (const picture of pictures) need('picture', scenes, picture);
  expect(missing).toEqual([]);
});

test('every page is reached and every answer can be given', () => {
  const faults: unknown[] = [];
  for (const [id, { starts, nodes }] of Object.entries(DIALOGS)) {
    const reached = new Set(starts.length > 0 ? starts.map(({ node }) => node) : [Object.keys(nodes)[0]!]);
    // A Set being iterated also visits what is added meanwhile, so this one loop follows the whole
    // dialogue and still ends on circular talk.
    for (const page of reached) {
      const node = nodes[page];
      // 'end' closes a talk and needs no page.
      if (!node && page !== 'end') faults.push([id, page]);
      if (node?.cont) reached.add(node.cont);
      for (const { to, bad, check } of node?.replies ?? []) {
        reached.add(to);
        if (check) reached.add(check.fail);
        if (bad || (check && !isCheck(check.kind))) faults.push([id, page, bad]);
      }
    }
    for (const page of Object.keys(nodes)) if (!reached.has(page)) faults.push([id, `nothing leads to ${page}`]);
  }
  // A flag that is asked for must be set by somebody.
  const source = Object.values(SCRIPTS).join('\n');
  // Generous on purpose of matching: any single quoted word in a script counts as set, as does any
  // flags.name, even one that is only read.
  const set = new Set([...source.matchAll(/["'`](\w+)["'`]|flags\.(\w+)/g)].map(([, one, other]) => one ?? other!));
  for (const [, deed] of deeds) if (/^(set|add):/.test(deed)) set.add(deed.split(':')[1]!);
  // Names with these prefixes, with a dot, or in the fixed list pass without a deed or script that
  // sets them.
  const isKnown = (name: string) =>
    set.has(name) ||
    /^(t|cleared|visited|met|got)_/.test(name) ||
    /[.]|^(never|gold|lvl|cls|race|sex|origin|area|size|all|first_ever|origin_done|dog_owned|dog_kennel|soroka_gone|roads)$/.test(
      name,
    );
  const asked = pages.flatMap(({ at, lines, replies }) =>
    [...lines.flatMap((line) => line.if ?? []), ...replies.flatMap(({ conds }) => conds)].map(
      (cond) => [at, cond] as const,
    ),
  );
  asked.push(
    ...Object.entries(DIALOGS).flatMap(([id, { starts }]) =>
      starts.flatMap(({ conds }) => conds.map((c) => [id, c] as const)),
    ),
  );
  asked.push(
    ...Object.entries(laid).flatMap(([id, { objects }]) =>
      objects.flatMap((o) => [o.if, o.unless, o.req].flatMap((c) => (c ? [[id, c] as const] : []))),
    ),
  );
  for (const [at, text] of asked)
    for (const one of text.split('&')) if (!isKnown(parseCond(one).name)) faults.push([at, `nobody sets ${one}`]);
  // And what somebody has said or done is remembered: each mark of a talk is asked for.
  const remembered = new Set(asked.flatMap(([, text]) => text.split('&').map((one) => parseCond(one).name)));
  // Any word in a script counts as remembering, so a mark named only there passes.
  for (const word of source.matchAll(/\w+/g)) remembered.add(word[0]);
  for (const { if: condition = '' } of Object.values(ENDINGS).flatMap((ending) => ending.pages))
    for (const one of condition.split('&')) remembered.add(parseCond(one).name);
  for (const { if: condition = '' } of Object.values(WORLD)) remembered.add(parseCond(condition).name);
  for (const [, mark] of [...FOLLOWERS, ...GIVEN_NAMES]) remembered.add(mark);
  for (const [at, deed] of deeds) {
    const [name, mark = ''] = deed.split(':');
    // Only set deeds are held to this; add deeds are not.
    if (name === 'set' && !remembered.has(mark)) faults.push([at, `nobody remembers ${mark}`]);
  }
  expect(faults).toEqual([]);
});

test('whatever has a name can be had, or is seen on somebody', () => {
  const scripts = [...Object.values(SCRIPTS), ...Object.values(ORIGIN_SETUP), bringWeapon].join('\n');
  // Every word of the script text counts as an item had, so ids handed out by code need no
  // parsing.
  const had = new Set([...scripts.matchAll(/\w+/g)].map(([word]) => word));
  for (const [, deed] of deeds) if (/^(give|steal):/.test(deed)) had.add(deed.split(':')[1]!);
  for (const { objects } of Object.values(laid))
    for (const { items = [] } of objects) for (const [item] of items) had.add(item);
  for (const { stock } of Object.values(SHOPS)) for (const [item] of stock) had.add(item);
  for (const { out } of RECIPES) had.add(out);
  for (const id of [
    ...Object.values(LOOT_POOLS).flat(),
    ...Object.values(LOOT).flatMap((rows) => rows.map((r) => r[1])),
  ])
    had.add(id);
  for (const { equip = {} } of [...Object.values(PEOPLE), ...Object.values(COMPANIONS)])
    for (const id of Object.values(equip)) had.add(String(id));
  for (const { steal } of Object.values(PEOPLE)) if (steal) had.add(String(steal[0]));
  expect(Object.keys(ITEMS).filter((id) => !had.has(id))).toEqual([]);
});

test('whatever has a name is opened, earned, noted or asked for somewhere', () => {
  // The colon keeps one deed name from matching a longer one. From 'quest:a:b' this takes 'a'.
  const done = (deed: string) =>
    deeds.filter(([, one]) => one.startsWith(`${deed}:`)).map(([, one]) => one.split(':')[1]!);
  const asked = pages.flatMap(({ lines, replies }) => [
    ...lines.flatMap((line) => line.if ?? []),
    ...replies.flatMap(({ conds }) => conds),
  ]);
  asked.push(...Object.values(DIALOGS).flatMap(({ starts }) => starts.flatMap(({ conds }) => conds)));
  // Achievement ids accepted without an achieve deed; a new origin or ending brings its own id
  // along.
  const byRules = [
    ...Object.keys(ORIGINS).map((id) => `origin_${id}`),
    ...Object.keys(ENDINGS).map((id) => `end_${id}`),
    ...['fingers', 'weshallsee'],
  ];
  // Each row pairs ids with the places that may use them. Quest items must be taken or stand as a
  // word in a condition.
  const met: readonly (readonly [names: readonly string[], by: readonly string[]])[] = [
    [Object.keys(SHOPS), done('shop')],
    [Object.keys(ACHIEVEMENTS), [...done('achieve'), ...byRules]],
    [Object.keys(CODEX), done('codex')],
    [Object.keys(QUESTS), done('quest')],
    [
      Object.keys(ITEMS).filter((id) => ITEMS[id]!.quest),
      [...done('take'), ...asked.flatMap((one) => one.match(/\w+/g)!)],
    ],
  ];
  const inScripts = new Set(Object.values(SCRIPTS).join('\n').match(/\w+/g));
  const isMet = (id: string, by: readonly string[]) => by.includes(id) || inScripts.has(id);
  expect(met.flatMap(([names, by]) => names.filter((id) => !isMet(id, by)))).toEqual([]);
});

test('answers keep short keys of their own', () => {
  const keys = pages.flatMap(({ replies }) => replies.map(({ key }) => key));
  // Keys must differ across all dialogues, not just within a page. Keys a, a, b give 3 - 2 = 1 and
  // fail.
  expect(keys.length - new Set(keys).size).toBe(0);
});
