import { expect, test } from 'vitest';
import { type Condition, checkTales, type Tale } from '#kits/games/tales.ts';
import { flood } from '#lib/cells.ts';
import { ITEMS } from '../data/items.ts';
import { TEMPLATES } from '../data/models.ts';
import { findMark, loadArea } from '../rules/area.ts';
import { cond } from '../rules/conditions.ts';
import { Game, makeHero } from '../rules/game.ts';
import { baseWalk } from '../rules/ground.ts';
import { ACTS } from '../rules/story.ts';
import { TWENTIC_OPP } from '../rules/twentic.ts';
import type { Dialog } from '../rules/types.ts';
import { epilogue } from './epilogue.ts';
import { AREAS, DIALOGS, NPCS, QUESTS, SHOPS } from './index.ts';
import { SCRIPTS } from './scripts.ts';

const keys = (record: object) => new Set(Object.keys(record));
const names = {
  item: keys(ITEMS),
  quest: keys(QUESTS),
  area: keys(AREAS),
  person: keys(NPCS),
  member: keys(TEMPLATES),
  shop: keys(SHOPS),
  script: keys(SCRIPTS),
  player: keys(TWENTIC_OPP),
  act: keys(ACTS),
  talk: keys(DIALOGS),
  group: new Set([...Object.keys(NPCS), ...Object.values(NPCS).flatMap(({ g }) => g ?? [])]),
  stage: new Set(Object.entries(QUESTS).flatMap(([id, { s }]) => Object.keys(s).map((stage) => `${id} ${stage}`))),
};
const spec = {
  cls: 'broker',
  fem: false,
  name: 'Т',
  attrs: { str: 8, dex: 8, con: 8, int: 8, wis: 8, cha: 8 },
  skin: 1,
  hair: 1,
  skills: {},
  feat: 'conditioning',
};
type Named = readonly (readonly [string, string])[];

const kinds: Readonly<Record<string, string>> = {
  give: 'item',
  take: 'item',
  quest: 'quest',
  join: 'member',
  shop: 'shop',
  run: 'script',
  cards: 'player',
  duel: 'member',
  go: 'area',
  hostile: 'group',
  peace: 'group',
  gone: 'group',
};
const namedBy = (acts: readonly string[]): Named =>
  acts.flatMap((act) => {
    const [verb = '', first = '', second = ''] = act.split(/\s+/);
    const kind = kinds[verb];
    return [
      ['act', verb] as const,
      ...(kind ? [[kind, first] as const] : []),
      ...(verb === 'quest' ? [['stage', `${first} ${second}`] as const] : []),
    ];
  });
const askedBy = (conds: readonly string[]): Named =>
  conds.flatMap((cond) => {
    const [, kind, name = ''] = /^!?(has|q|with|know)\.(\w+)/.exec(cond) ?? [];
    return kind ? [[({ has: 'item', q: 'quest' } as Record<string, string>)[kind] ?? 'member', name] as const] : [];
  });
/** Each condition as something that may be so or not. */
const whenOf = (conds: readonly string[]): Condition | undefined =>
  conds.length === 0
    ? undefined
    : {
        reads: Object.fromEntries(conds.map((cond) => [cond.replace(/^!/, ''), [true, false]])),
        test: (is) => conds.every((cond) => is[cond.replace(/^!/, '')] === !cond.startsWith('!')),
      };

const taleOf = ([id, { starts, nodes }]: [string, Dialog]): Tale => ({
  id,
  starts: starts.map(({ node }) => node),
  passages: Object.entries(nodes).map(([name, { text, who, acts, cont, replies }]) => ({
    id: name,
    isEmpty: !text,
    names: [
      ...namedBy([...acts, ...replies.flatMap((reply) => reply.acts)]),
      ...askedBy(replies.flatMap(({ conds }) => conds)),
      ...(['self', 'narr', 'player'].includes(who) || who in TEMPLATES ? [] : [['person', who] as const]),
    ],
    ways: cont
      ? [{ to: cont }]
      : [
          ...replies.flatMap(({ target, conds, text: label, check }) => {
            const when = whenOf(conds);
            const way = { to: target, label, ...(when && { when }) };
            return check ? [way, { ...way, to: check.fail }] : [way];
          }),
          // Where nothing can be said, the game itself offers the end.
          ...(replies.every(({ conds }) => conds.length > 0) ? [{ to: 'END' }] : []),
        ],
  })),
});

test('every conversation leads on, and everything it names is there', () => {
  expect(checkTales(Object.entries(DIALOGS).map(taleOf), { names })).toEqual([]);
  const starts = Object.values(DIALOGS).flatMap((dialog) => dialog.starts);
  const wrong = [...namedBy(starts.flatMap(({ acts }) => acts)), ...askedBy(starts.flatMap(({ conds }) => conds))];
  expect(wrong.filter(([kind, name]) => !names[kind as 'item'].has(name))).toEqual([]);
});

test('people, things and exits of every area exist, and everything can be reached from each arrival', () => {
  const troubles: string[] = [];
  const known = (kind: keyof typeof names, id: string | undefined, where: string) => {
    if (id !== undefined && !names[kind].has(id)) troubles.push(`${where}: the ${kind} ${id} is missing`);
  };
  for (const [id, { marks, n }] of Object.entries(AREAS)) {
    const game = new Game({ seed: 1, headless: true });
    game.newGame(spec);
    loadArea(game, id, 'a');
    const arrivals = new Set(['a']);
    for (const area of Object.values(AREAS))
      for (const { obj } of Object.values(area.marks)) if (obj?.to === id) arrivals.add(obj.at ?? 'a');
    for (const sign of arrivals) if (!findMark(game, sign)) troubles.push(`${id}: nobody can arrive at ${sign}`);
    for (const [sign, { npc, obj }] of Object.entries(marks)) {
      const where = `${id} ${sign}`;
      if (!findMark(game, sign)) troubles.push(`${where} is not on the map`);
      known('person', npc, where);
      known('talk', obj?.dlg, where);
      known('area', obj?.to, where);
      known('script', obj?.script, where);
      known('script', obj?.onBlocked, where);
      for (const [item] of obj?.loot ?? []) known('item', item, where);
    }
    const [x, y] = findMark(game, 'a') ?? [0, 0];
    const { w, h } = game.area!;
    const steps = flood([{ x, y }], (cx, cz) => baseWalk(game, cx, cz), { width: w, height: h });
    const isNear = (cx: number, cz: number) =>
      [-1, 0, 1].some((dx) => [-1, 0, 1].some((dz) => (steps[(cz + dz) * w + cx + dx] ?? -1) >= 0));
    for (const one of [...game.objects, ...game.creatures])
      if (!isNear(Math.floor(one.x), Math.floor(one.z)))
        troubles.push(`${id} (${n}): nobody comes to ${'n' in one ? one.n || one.key : one.name}`);
  }
  for (const [id, { dlg, tpl, model }] of Object.entries(NPCS)) {
    known('talk', dlg, id);
    known('member', tpl, id);
    if (!tpl && !model) troubles.push(`${id} looks like nobody`);
  }
  expect(troubles).toEqual([]);
});

test('whatever the tables promise can be had, met, begun and ended, and every mark is asked for', () => {
  const pages = Object.values(DIALOGS).flatMap(({ nodes }) => Object.values(nodes));
  const starts = Object.values(DIALOGS).flatMap((dialog) => dialog.starts);
  const replies = pages.flatMap((page) => page.replies);
  const marks = Object.values(AREAS).flatMap((area) => Object.values(area.marks));
  const people = Object.values(NPCS);
  const templates = Object.values(TEMPLATES);
  const deeds = [...pages, ...replies, ...starts]
    .flatMap(({ acts }) => acts)
    .concat(pages.flatMap(({ contActs }) => contActs ?? []))
    .map((act) => act.split(/\s+/));
  const done = (verb: string) => deeds.filter(([first]) => first === verb).map((words) => words.slice(1));
  const conds = [
    ...[...replies, ...starts].flatMap((one) => one.conds),
    ...[...marks.flatMap(({ door, obj }) => [door?.req, obj?.req]), ...people.map((one) => one.if)]
      .concat(epilogue.flatMap((row) => row.map(([all]) => all)))
      .flatMap((all) => all?.split(',') ?? []),
  ];
  const hero = (cls: string) => Object.values(makeHero({ ...spec, cls }).equip);
  const inScripts = [
    ...Object.values(SCRIPTS)
      .join()
      .matchAll(/setQuest\)?\(game, \W(\w+)\W, (\d+)/g),
  ];
  const there: Record<string, readonly (string | undefined)[]> = {
    item: [
      ...Object.values(SHOPS).flatMap(({ stock }) => Object.keys(stock)),
      ...marks.flatMap(({ obj }) => obj?.loot?.map(([id]) => id)),
      ...templates.flatMap(({ loot = [], equip = {} }) => [...loot.map(([id]) => id), ...Object.values(equip)]),
      ...done('give').map(([id]) => id),
      ...['sentinel', 'wayfarer', 'broker'].flatMap(hero),
    ],
    shop: done('shop').map(([id]) => id),
    player: done('cards').map(([id]) => id),
    person: marks.map(({ npc }) => npc),
    member: [
      ...people.map(({ tpl }) => tpl),
      ...['join', 'duel'].flatMap((verb) => done(verb).map(([id]) => id)),
      ...['player', 'npc_human'], // The hero, and whoever has no template of his own.
    ],
    stage: [...done('quest'), ...inScripts.map((found) => found.slice(1))].map((words) => words.join(' ')),
  };
  const missing = Object.entries(there).flatMap(([kind, ids]) =>
    [...names[kind as 'item']].filter((id) => !ids.includes(id)).map((id) => `${kind} ${id}`),
  );
  const asked = new Set(conds.map((cond) => /^\s*!?([\p{L}\d_]+)/u.exec(cond)?.[1]));
  const forgotten = [...done('set'), ...done('add')].flatMap(([mark]) => (asked.has(mark) ? [] : `mark ${mark}`));
  expect([...missing, ...forgotten]).toEqual([]);
});

test('what became of everybody can be told of any game', () => {
  const game = new Game({ seed: 1, headless: true });
  const conds = epilogue.flatMap((row) => row.flatMap(([all]) => all.split(',')));
  expect(askedBy(conds).filter(([kind, name]) => !names[kind as 'item'].has(name))).toEqual([]);
  for (const one of conds) expect(typeof cond(game, one)).toBe('boolean');
});
