import { farFrom } from '../core.ts';
import { FORT_PTS } from '../land/places.ts';
import { town } from '../land/town.ts';
import { SPECIES } from '../tables/beasts.ts';
import { ERRANDS } from '../tables/errands.ts';
import { FOLK } from '../tables/folk.ts';
import { nameOfItem } from '../tables/items.ts';
import type { GameEvent, Place, Spot, State } from '../types.ts';
import * as Econ from './econ.ts';
import { introGoal, introStep, introWatch, isPressing } from './intro.ts';
import { later } from './later.ts';
import type { Play } from './play.ts';

const withWay = ({ text, at, near = 3 }: Goal, { S, W, guide }: Play): string => {
  if (!at) return text;
  const way = guide.lead(S, W, at);
  const far = Math.round(way.far);
  return far > near ? `${text} ·\u00a0${far}\u00a0м\u00a0${arrow(S, way.at)}` : text;
};
const arrows = ['↑', '↗', '→', '↘', '↓', '↙', '←', '↖'];
const arrow = ({ player }: State, at: Spot): string => {
  const turn = Math.atan2(at[0] - player.mv.pos[0], player.mv.pos[2] - at[1]) - player.fight.aim.yaw;
  return arrows[((Math.round(turn / (Math.PI / 4)) % 8) + 8) % 8]!;
};

/** Until then the first day asks for nothing but breakfast. */
export const MORNING = 14;

interface Goal {
  text: string;
  at?: Spot | undefined;
  /** Whoever is so many metres off is there. */
  near?: number;
  /** So far above the ground it is pointed at. */
  high?: number;
}

/** What one is about: one's side comes first, then the morning, then what one has promised. */
function current(play: Play): Goal {
  const { S } = play;
  const morning = introGoal(play);
  if (morning && (isPressing(S) || (S.day === 1 && S.hour < MORNING))) return morning;
  const own = later.goal?.(S);
  if (own) return own;
  const task = S.player.team === 'elf' && later.village ? S.village?.task : null;
  if (task) return { text: `Задание: ${task.text}`, at: task.at };
  // At night hares are left alone.
  if (S.hour >= 21.5 || S.hour < 5) return freeHours(play);
  return morning ?? openErrands(S)[0] ?? freeHours(play);
}

/** What one is about, as long as it is near enough to be looked for with the eyes. */
export function goalInView(play: Play): Place | null {
  const { S, W } = play;
  const { at, high = 2.3 } = current(play);
  const far = at ? farFrom(S.player.mv.pos, at) : 0;
  return at && far > 2.5 && far < 70
    ? [at[0], W.groundAt(...at, W.terrain.meshHeightAt(...at) + 0.7) + high, at[1]]
    : null;
}

/** Where one is wanted now, for the map. */
export const goalSpot = (play: Play): Spot | undefined => current(play).at;

export function goalLine(play: Play): string | null {
  const { S } = play;
  const task = S.village?.task;
  const goal = current(play);
  if (!task || goal.at !== task.at || farFrom(S.player.mv.pos, task.at) > 11.5) return withWay(goal, play);
  S.village!.task = null;
  play.toast(`На месте: ${task.text.toLowerCase()}`, 3);
  return null;
}

/** Whoever has nothing to do is told where there is always something, and in the evening where his bed stands. */
function freeHours({ S, W }: Play): Goal {
  const layout = town(W.terrain);
  const isDay = S.hour >= 6 && S.hour < 20;
  if (isDay && S.player.team === 'villain' && later.army)
    return { text: 'Стол ждёт приказов, двор ждёт хозяина', at: FORT_PTS.table! };
  if (isDay) {
    const next = later.nextHour?.(S) ?? 24;
    const text = `${next < 17 ? `До ${next}:00` : 'До вечера'} вы свободны`;
    // Nobody walks to town for an hour. Whoever is inside needs no arrow to the door.
    return next - S.hour < 1.5
      ? { text }
      : { text: `${text}. В «Колесе» всем что-нибудь надо`, at: layout.doors.koleso!.at, near: 12 };
  }
  // A bed up in a tree is nearer only for who stands up there.
  const { pos } = S.player.mv;
  const far = ({ stand, y }: (typeof layout.beds)[number]) => farFrom(pos, stand) + 8 * Math.abs(y - pos[1]);
  const bed = layout.beds
    .filter((one) => Econ.bedOf(S, S.player, one) === '')
    .reduce<(typeof layout.beds)[number] | null>((best, one) => (best && far(best) <= far(one) ? best : one), null);
  return { text: 'На сегодня всё. Лечь спать', ...(bed && { at: bed.stand }) };
}

/** What has been promised, how far it is, and where to go. */
export function openErrands(S: State): { id: string; title: string; text: string; at?: Spot; isReady: boolean }[] {
  return Object.entries(S.tale.errands).flatMap(([id, { state, n }]) => {
    const errand = ERRANDS[id];
    if (state !== 'open' || !errand) return [];
    const { want, title } = errand;
    const have = want.kind === 'bring' ? Econ.amount(S.player.bag, want.id) : n;
    const need = want.kind === 'bring' || want.kind === 'kill' || want.kind === 'beat' ? want.n : 1;
    const isReady = have >= need;
    const giver = FOLK.find(({ key }) => key === errand.giver)!;
    const what =
      want.kind === 'bring'
        ? `${nameOfItem(want.id).toLowerCase()} ${Math.min(have, need)} из ${need}`
        : want.kind === 'kill'
          ? `${SPECIES[want.species]!.name.toLowerCase()} ${Math.min(have, need)} из ${need}`
          : want.kind === 'beat'
            ? `повержено ${Math.min(have, need)} из ${need}`
            : want.kind === 'carry'
              ? `отдать: ${nameOfItem(want.id).toLowerCase()}`
              : 'дойти и посмотреть';
    const person = S.people.find(({ role }) => role === errand.giver);
    const home: Spot | undefined = person ? [person.mv.pos[0], person.mv.pos[2]] : undefined;
    const at = isReady ? home : errand.at;
    return [
      {
        id,
        title,
        text: isReady ? `${title}: вернуться, ${giver.name}` : `${title}: ${what}`,
        isReady,
        ...(at && { at }),
      },
    ];
  });
}

/** What begins by where one stands: the lesson, what an errand wanted to be seen, and those who have to be beaten. */
export function watchGoals(play: Play): void {
  const { S } = play;
  introWatch(play);
  for (const [id, open] of Object.entries(S.tale.errands)) {
    if (open.state !== 'open') continue;
    const { want } = ERRANDS[id]!;
    if (want.kind === 'visit' && open.n === 0 && S.visited.includes(want.spot)) {
      open.n = 1;
      play.events.push({ kind: 'goal', errand: id });
    }
    if (want.kind !== 'beat' || S.tale.marks[`came:${id}`] || farFrom(S.player.mv.pos, want.at) > 90) continue;
    S.tale.marks[`came:${id}`] = 1;
    for (let k = 0; k < want.n; k++) {
      const one = play.newcomer(want.side, play.freeNear([want.at[0] + (k - 1) * 3, want.at[1] + 9 + (k % 2) * 2]));
      one.role = id;
      one.fight.exp = k === 0 ? 'soldier' : 'recruit';
    }
  }
}

/** Counts what was killed and beaten. */
export function nextGoal(play: Play, event: GameEvent): void {
  const { S } = play;
  introStep(play, event);
  for (const [id, open] of Object.entries(S.tale.errands)) {
    if (open.state !== 'open') continue;
    const { want } = ERRANDS[id]!;
    const before = open.n;
    if (want.kind === 'kill' && event.kind === 'kill' && event.species === want.species && event.who === 0) open.n++;
    if (want.kind === 'beat' && event.kind === 'down' && event.team === want.side && event.role === id) open.n++;
    if (open.n > before) play.events.push({ kind: 'goal', errand: id });
  }
}
