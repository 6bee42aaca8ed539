/*
 * Checks that the story's texts and places fit the tables they draw on. It first lets the talks
 * prove their own links, then goes through conditions and deeds, the stages of errands, the pages
 * a talk can reach, the interiors, the outdoors and the people. From then on a miss does not stop
 * the test: it is put as a message into one set, which is compared with an empty list near the
 * end. So one run shows the misses together, and a repeated one shows once.
 */
import { expect, test } from 'vitest';
import { ACTIONS } from '../story/actions.ts';
import { INTERIORS } from '../story/interiors.ts';
import { NEWS } from '../story/news.ts';
import { NOTES } from '../story/notes.ts';
import { OUTDOORS } from '../story/outdoors.ts';
import { PEOPLE } from '../story/people.ts';
import { QUESTS } from '../story/quests.ts';
import { further } from '../story/talks/further.ts';
import { TALKS } from '../story/talks.ts';
import { item } from '../tables/items.ts';
import { CREATURES, HUMANS } from '../tables/kinds.ts';
import { DIALOGUES, holdsKnown, isDeed, validateDialogues } from './talk.ts';

test('the tale names nothing that is not there', () => {
  expect(validateDialogues()).toEqual([]);
  const missing = new Set<string>();
  // Whatever is falsy counts as a miss, so a table lookup can be handed in as it is.
  const need = (is: unknown, what: string) => is || missing.add(what);
  for (const { nodes } of Object.values(DIALOGUES))
    for (const { acts, opts, redirects, instead } of Object.values(nodes)) {
      const conds = [...opts, ...redirects, ...instead].flatMap((one) => one.conds);
      for (const cond of conds) {
        // The `!` goes first, since a denied condition needs its name to exist just as well: `!has
        // rope 2` gives `has` and `rope`.
        const [name = '', id = ''] = cond.replace('!', '').split(/\s+/);
        need(
          holdsKnown(name) ||
            /^after_/.test(name) ||
            `${TALKS}${further}`.includes(`flag ${name}`) ||
            name in ACTIONS ||
            ['doorBroken', 'arenaRound', 'firmaGone'].includes(name) ||
            name === 'chargenDone' ||
            name === 'bridgeWar',
          `flag ${name}`,
        );
        if (name === 'q') need(QUESTS[id], `quest ${id}`);
        if (name === 'has') need(item(id), `item ${id}`);
      }
      for (const deed of [...acts, ...[...opts, ...redirects, ...instead].flatMap((one) => one.acts)]) {
        const [name = '', id = '', n = ''] = deed.split(/\s+/);
        need(isDeed(name), `deed ${deed}`);
        if (name === 'give' || name === 'take') need(item(id), `item ${id}`);
        // An unknown errand ends in undefined here and becomes a miss too, instead of throwing.
        if (name === 'stage') need(QUESTS[id]?.stages[Number(n)], `stage ${id} ${n}`);
        if (name === 'tell') need(NEWS[id], `news ${id}`);
        if (name === 'note') need(NOTES[id], `note ${id}`);
      }
    }
  // Each step of each errand is reached by somebody's words, or by a deed of the story.
  const deeds = ['mq01 10', 'mq01 20', 'mq02 15', 'mq04 40', 'mq04 50', 'mq06s 20', 'mq06c 20'];
  // Stages from 100 upward are let through without a way to them.
  for (const [id, { stages }] of Object.entries(QUESTS))
    for (const at of Object.keys(stages))
      need(
        TALKS.includes(`stage ${id} ${at}`) || deeds.includes(`${id} ${at}`) || Number(at) >= 100,
        `way to ${id} ${at}`,
      );
  for (const { nodes } of Object.values(DIALOGUES)) {
    // Walks the pages from `start` with a stack. Conditions are not asked, so a way counts even if
    // it is seldom open. `reached` stops pages that lead back to each other, and END or TRADE drop
    // out as they have no node.
    const reached = new Set<string>();
    const open = ['start'];
    for (let page = open.pop(); page; page = open.pop()) {
      const node = nodes[page];
      if (reached.has(page) || !node) continue;
      reached.add(page);
      const { opts, redirects, instead } = node;
      // The page for a failed check is a way as well, though no `to` names it.
      open.push(
        ...[...opts, ...redirects, ...instead].map(({ to }) => to),
        ...opts.flatMap(({ check }) => check?.fail ?? []),
      );
    }
    for (const page of Object.keys(nodes))
      need(reached.has(page), `unheard ${Object.keys(DIALOGUES).find((id) => DIALOGUES[id]!.nodes === nodes)}:${page}`);
  }
  for (const { id, npcs = [], notes = {}, loot = {}, things = {}, spawns = [] } of Object.values(INTERIORS)) {
    for (const npc of npcs) need(PEOPLE[npc.id], `${id} ${npc.id}`);
    for (const note of Object.values(notes)) need(NOTES[note], `note ${note}`);
    for (const [thing] of [...Object.values(loot).flat(), ...Object.values(things)])
      need(item(thing), `${id} ${thing}`);
    for (const [kind] of spawns) need(CREATURES[kind] ?? HUMANS[kind], `${id} ${kind}`);
  }
  for (const one of OUTDOORS) {
    if ('person' in one) need(PEOPLE[one.person], one.person);
    else if ('kind' in one) need(CREATURES[one.kind] ?? HUMANS[one.kind], one.kind);
    else {
      if (one.item) need(item(one.item), one.item);
      if (one.note) need(NOTES[one.note], `note ${one.note}`);
    }
  }
  // Outdoor entries without a person give an empty list, which flatMap drops.
  const placed = new Set([
    ...Object.values(INTERIORS).flatMap(({ npcs = [] }) => npcs.map(({ id }) => id)),
    ...OUTDOORS.flatMap((one) => ('person' in one ? one.person : [])),
  ]);
  for (const id of Object.keys(PEOPLE)) {
    need(placed.has(id), `nobody meets ${id}`);
    need(DIALOGUES[id], `${id} is dumb`);
  }
  expect([...missing]).toEqual([]);
  // Loops over an empty table find nothing amiss, so the sizes are held to a lower bound.
  expect(Object.keys(PEOPLE).length).toBeGreaterThanOrEqual(120);
  expect(Object.keys(NOTES).length).toBeGreaterThanOrEqual(60);
});
