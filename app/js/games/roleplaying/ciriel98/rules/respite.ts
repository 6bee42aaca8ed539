/*
 * Works out what a hub offers at the present point of the story: who is there and ready to talk,
 * what can be bought, which lessons are open and which story labels belong to it. Almost all of it
 * is derived afresh from the state and the tables on each call; `meet` and `buy` are the two that
 * change the state. The order of chapters decides what is already reached. Refusals come back as
 * text for the player, while an item the shop does not have throws.
 */
import { CHAPTERS } from '../tables/chapters.ts';
import { ARCHIVE, BONDS, type BondScene, RESPITES, ROOMS, SHOP, TRAININGS } from '../tables/respites.ts';
import { SKILLS } from '../tables/skills.ts';
import { parseCond, test } from './conditions.ts';
import { isKnown } from './memory.ts';
import type { State } from './state.ts';

/**
 * The order of the keys in the table is the order of the story, so moving an entry there changes
 * what counts as reached.
 */
const order = Object.keys(CHAPTERS);
/**
 * An unknown id gives -1, which compares as earlier than the first chapter.
 */
export const chapterIndex = (id: string): number => order.indexOf(id);
export const reached = (state: State, id: string): boolean => chapterIndex(state.chapter) >= chapterIndex(id);

// ── Bonds ──

export const hasBond = (who: string): boolean => who in BONDS;
export const rankOf = (state: State, who: string): number => state.bonds[who]?.rank ?? 0;
export const hasRank = (state: State, who: string, rank: number): boolean => rankOf(state, who) >= rank;
/**
 * The rank doubles as the index of the next scene: at rank 0 it is the first in the list, and once
 * the rank equals the length of the list there is none left.
 */
export const nextScene = (state: State, who: string): BondScene | undefined => BONDS[who]?.[rankOf(state, who)];
/** Each hub has room for one talk of that kind with everybody, unless the next one follows on the same night. */
const metIn = (who: string, respite: string) => `met_${who}_${respite}`;
export const lastTime = (state: State, who: string, respite: string): boolean =>
  state.flags[metIn(who, respite)] === true;
export const meet = (state: State, who: string, respite: string): void => {
  state.flags[metIn(who, respite)] = true;
};
/**
 * Looks at place and occasion, not at points. The points are tested apart, so that a talk that is
 * merely too early can be told from one that is not on offer here.
 */
const couldMeet = (state: State, who: string, respite: string): boolean => {
  const scene = nextScene(state, who);
  return scene?.at.includes(respite) === true && (scene.isSameNight === true || !lastTime(state, who, respite));
};
/**
 * With no scene left the threshold falls to 0 and this is true; `couldMeet` is what says no in
 * that case.
 */
const isClose = (state: State, who: string): boolean =>
  (state.bonds[who]?.pts ?? 0) >= (nextScene(state, who)?.pts ?? 0);
export const isOpen = (state: State, who: string, respite: string): boolean =>
  couldMeet(state, who, respite) && isClose(state, who);
/** There would be more to tell, but not yet to her. */
export const isDistant = (state: State, who: string, respite: string): boolean =>
  couldMeet(state, who, respite) && !isClose(state, who);

// ── The shop ──

export function buy(state: State, id: string): { ok: true; price: number } | { ok: false; why: string } {
  const row = SHOP.items.find(([item]) => item === id);
  if (!row) throw new Error(`not in the shop: ${id}`);
  const [, price] = row;
  // Both refusals return before anything is written, so a failed purchase leaves credits and items
  // untouched. With 20 credits and a price of 15, 5 remain and the item's count grows by one.
  if (!hasRank(state, 'pimmo', 2)) return { ok: false, why: 'лавка закрыта' };
  if ((state.credits ?? 0) < price) return { ok: false, why: 'не хватает кредитов' };
  state.credits -= price;
  state.items[id] = (state.items[id] ?? 0) + 1;
  return { ok: true, price };
}

// ── The hub ──

export interface Person {
  who: string;
  room: string;
  bond: boolean;
  rank: number | null;
  open: boolean;
  last: boolean;
  via?: string;
  viaName?: string;
}

/** Whom one let go for good is not there. */
const isAway = (state: State, who: string, id: string): boolean => {
  // A hub may name a condition for each person under which that person is elsewhere; without one,
  // just the `_gone` flag keeps somebody away.
  const cond = RESPITES[id]!.away?.[who];
  return state.flags[`${who}_gone`] === true || (cond !== undefined && test(state, parseCond(cond)));
};

export function people(state: State, id: string): Person[] {
  const { near } = RESPITES[id]!;
  const entry = (who: string, room: string): Person => {
    const bond = hasBond(who);
    // Somebody without a bond is still listed, with a rank of null and nothing to open.
    return {
      who,
      room,
      bond,
      rank: bond ? rankOf(state, who) : null,
      open: bond && isOpen(state, who, id),
      last: lastTime(state, who, id),
    };
  };
  const there = Object.entries(near)
    .filter(([who]) => !isAway(state, who, id))
    .map(([who, room]) => entry(who, room));
  // Adds those whose next scene is reached through somebody who is near. They are shown in that
  // person's room. Whoever is near already is skipped, so nobody appears twice.
  const through = Object.keys(BONDS).flatMap((who): Person[] => {
    const scene = nextScene(state, who);
    if (near[who] || !scene?.via || !near[scene.via] || !scene.at.includes(id) || isAway(state, who, id)) return [];
    return [{ ...entry(who, near[scene.via]!), via: scene.via, ...(scene.viaName && { viaName: scene.viaName }) }];
  });
  return [...there, ...through];
}

export interface TrainingEntry {
  id: string;
  name: string;
  about: string;
  enabled: boolean;
  why: string | null;
}

/** Whether the lesson is about something that has faded in the palace. */
const bringsBack = (state: State, id: string): boolean => {
  const { needs } = TRAININGS[id]!;
  return state.flags.remembers === true && needs !== undefined && !isKnown(state, needs);
};

/**
 * Gives the reason against a lesson, or null if it may be taken. The first reason that applies is
 * the one shown, so the order of the tests matters.
 */
function refusal(state: State, id: string): string | null {
  const { restraint, after, needs } = TRAININGS[id]!;
  const isThere = state.party.some((one) => one.id === 'ciriel');
  // Stands before the test for finished lessons, because a lesson that brings back a faded skill
  // may be taken again although its flag is set.
  if (isThere && bringsBack(state, id)) return null;
  // Lessons in restraint end here in either case: they can be repeated until restraint reaches 3,
  // and neither their own flag nor the party is asked.
  if (restraint) return state.restraint >= 3 ? 'вессил уже не выдают' : null;
  if (state.flags[`tr_${id}`]) return 'уже освоено';
  if (after && !state.flags[`tr_${after}`]) return `сначала ${TRAININGS[after]!.name}`;
  if (needs && !isKnown(state, needs)) return 'приём ещё не вернулся';
  return isThere ? null : 'Сириэли нет в отряде';
}

export const trainings = (state: State): TrainingEntry[] =>
  Object.entries(TRAININGS)
    .filter(([, { from }]) => reached(state, from))
    .map(([id, { name, about }]) => {
      const why = refusal(state, id);
      // `bringsBack` is true only if `needs` is set, which is what the assertion on it relies on.
      const lost = bringsBack(state, id) && SKILLS[TRAININGS[id]!.needs!]!.name;
      return { id, name, about: lost ? `Вернётся приём: ${lost}.` : about, enabled: !why, why };
    });

/**
 * Past the last chapter the index runs off the list and the result is undefined.
 */
export const nextChapter = (respite: string): string | undefined => order[chapterIndex(RESPITES[respite]!.chapter) + 1];

function archiveOf(respite: string): string | undefined {
  const next = nextChapter(respite);
  const record = next ? ARCHIVE[next] : undefined;
  // A record that lists no hubs is open in each hub of the chapter before it; otherwise the hub
  // must be named.
  return record && (!record.respites || record.respites.includes(respite)) ? next : undefined;
}

export { archiveOf };

/** All that a hub asks of the story. */
export function labels(respite: string): string[] {
  const archive = archiveOf(respite);
  // The hub's own chapter sets the limit here, not the state as in `trainings`, so the labels can
  // be listed without a game being played.
  const { chapter } = RESPITES[respite]!;
  return [
    `rs_meditate_${respite}`,
    ...(archive ? [`rs_archive_${archive}`] : []),
    ...Object.entries(TRAININGS)
      .filter(([, { from }]) => chapterIndex(from) <= chapterIndex(chapter))
      .map(([id]) => `tr_${id}`),
  ];
}

export const place = (respite: string): { name: string; rooms: readonly { id: string; name: string }[] } => {
  const { name, rooms } = RESPITES[respite]!;
  return { name, rooms: rooms.map((id) => ({ id, name: ROOMS[id]! })) };
};
