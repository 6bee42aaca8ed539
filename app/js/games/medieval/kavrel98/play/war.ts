/*
 * Carries the campaign to the player: reports become toasts, mercenaries are paid or let go, and
 * orders from the war table are passed on. The campaign's rules sit behind `later.army`, which may
 * be absent, so the functions that use it have an answer for that case. Orders and assaults share
 * one path: ask the army, hand back its refusal, or else move the player if he goes along and tell
 * him so.
 */
import { farFrom } from '../core.ts';
import { FORT_PTS } from '../land/places.ts';
import { town } from '../land/town.ts';
import { body as movement } from '../move/move.ts';
import type { GameEvent, State } from '../types.ts';
import type { Report, Returned } from '../war/types.ts';
import { dismiss } from './acts.ts';
import * as Econ from './econ.ts';
import { later } from './later.ts';
import type { Play } from './play.ts';

// ── What is heard of the campaign ──

export const reportsOf = ({ world }: State): readonly Report[] => world?.reports ?? [];

/** Tells what has come in since `seen`; answers how many reports there are now. */
export function news(play: Play, seen: number | undefined): number {
  const list = reportsOf(play.S);
  // Old ones are dropped from the front: what was told stays told.
  const dropped = play.S.world?.dropped ?? 0;
  // Counts reports since the beginning, dropped ones included, so the number keeps its meaning
  // when the list is cut. The caller hands it back as `seen` next time.
  const count = dropped + list.length;
  // With 10 dropped and 5 kept, a `seen` of 12 starts at index 2, and a `seen` of 8 starts at 0
  // because the missing ones are gone. Without `seen` nothing old is told; a `seen` above the
  // count tells the whole list.
  const from = seen === undefined ? list.length : seen > count ? 0 : Math.max(0, seen - dropped);
  const { team } = play.S.player;
  for (const { text, side, level } of list.slice(from))
    if (level >= 2 && (side === team || side === 'all'))
      play.toast(`${level >= 3 ? 'Тревога' : 'Донесение'}: ${text}`, 5);
  return count;
}

/** Pays the mercenaries; whoever is not paid goes back to the inn. */
export function payDay(play: Play): void {
  const { S, W } = play;
  for (const wage of Econ.daily(S, S.player.bag)) {
    const { who } = wage;
    if (wage.kind === 'paid') {
      play.toast(`Жалованье: ${who.name}, ${wage.price} сер.`);
      continue;
    }
    dismiss(who);
    // Whoever leaves unpaid joins the town and, if the inn's door is known, stands there.
    who.team = 'town';
    const door = town(W.terrain).doors.koleso;
    if (door) who.act = { kind: 'stand', post: door.at, face: door.face };
    play.toast(`${who.name} ушёл: нечем платить`, 4);
  }
  // The squad's record goes when its last member has gone, so this check waits until all wages are
  // through.
  if (S.squad && !S.people.some(({ squad }) => squad === 'player')) S.squad = null;
}

/** Hours of a guard's order that are only stood through. */
export function guardTick(play: Play): boolean {
  const { S } = play;
  const order = S.guard?.order;
  if (order?.skip && order.state === 'done') {
    // Kept aside because `skip` is zeroed before the toast is written. Without the zero the same
    // hours would pass again on the next tick.
    const hours = order.skip;
    Econ.pass(S, hours, play.context);
    order.skip = 0;
    play.toast(`Наряд отбыт: прошло ${hours} ч`, 3);
  }
  // Each side marks its ending once.
  return [S.guard, S.village, S.army].some((side) => {
    // The flag waits until the world has an ending. `some` stops at the first side that has one,
    // so a second flag is left for a later call.
    if (!side?.endingNew || !S.world?.ending) return false;
    side.endingNew = false;
    return true;
  });
}

// ── The villain's own ──

/** Before the fort's gate, with the road ahead. */
function toGate({ S, W }: Play): void {
  const gate = FORT_PTS.gate ?? [240, 262];
  S.player.mv = movement(W, gate[0] + 3, gate[1] + 2, Math.PI / 2);
}

export function warOrder(
  play: Play,
  squad: number,
  kind: string,
  target: string,
  lead: boolean,
): { ok: boolean; text: string; isLed: boolean } {
  const done = later.army?.order(play.S, squad, kind, target, { W: play.W, lead });
  if (!done) return { ok: false, text: '', isLed: false };
  if (!done.ok) return { ok: false, text: done.why, isLed: false };
  // Leading takes both the wish and a group made by the order; otherwise the player stays where he
  // is.
  const isLed = lead && done.group !== undefined;
  if (isLed) toGate(play);
  play.toast(isLed ? `${done.text}. Вы идёте с отрядом от ворот форта` : done.text, isLed ? 4 : 3);
  return { ok: true, text: done.text, isLed };
}

export function villainAssault(play: Play, way: 'goat' | 'forest'): { ok: boolean; text: string } {
  const events: GameEvent[] = [];
  const done = later.army?.startAssault(play.S, { W: play.W, rnd: play.rnd }, way, events);
  if (!done) return { ok: false, text: '' };
  if (!done.ok) return { ok: false, text: done.why };
  // Events are dealt with before the move to the gate, so any hours they skip pass while the
  // player is still at his old place.
  villainEvents(play, events);
  toGate(play);
  play.toast(
    `${done.text}. ${way === 'goat' ? 'Налегке козьей тропой мимо заставы' : 'Лесной дорогой и трактом с тараном'}`,
    5,
  );
  return { ok: true, text: done.text };
}

export function villainEvents(play: Play, events: readonly GameEvent[]): void {
  const { S } = play;
  for (const event of events) {
    if (event.kind !== 'skip') {
      play.events.push(event);
      continue;
    }
    // Always counts forward to the wanted hour: from 22 to 6 is -16, which becomes 8. The same
    // hour gives 0 and no time passes.
    const hours = (((Number(event.to) - S.hour) % 24) + 24) % 24;
    if (hours > 0.01) Econ.pass(S, hours, play.context);
  }
}

/** Why the war table does not open; nothing when it does. */
export function tableWaits({ S }: Play): string {
  const { army } = later;
  // An empty answer means the table opens. Once `S.army.table` is set, neither the step nor the
  // distance matters.
  if (!army || S.army?.table) return '';
  const step = army.introStep(S);
  const isNear = farFrom(S.player.mv.pos, FORT_PTS.table ?? [229, 190]) <= 4;
  // At the `table` step the player must also stand within 4 of it.
  if (step === 'table' && isNear) return '';
  return step === 'free' || step === 'table'
    ? 'Военный стол стоит в зале форта'
    : `Военный стол ждёт: сначала ${(army.introGoal(S)?.text ?? 'дела во дворе').toLowerCase()}`;
}

/** What a squad tells that has come back: the day, and the rest. */
export function returnLine({ order, target, back, lost, wounded, loot, intel, recruits, stayed }: Returned): string {
  const { army } = later;
  const goal = target && army?.TARGETS[target]?.name;
  // Zero and missing amounts fall out in the filter, so an empty haul leaves no mention of loot.
  const parts = [
    loot.silver && `${loot.silver} сер.`,
    loot.logs && `${loot.logs} брёвен`,
    loot.bread && `${loot.bread} хлеба`,
    loot.iron && `${loot.iron} железа`,
    intel && `сведения +${intel}`,
    recruits && `пришли ${recruits}`,
  ].filter(Boolean);
  // Each piece brings its own comma or full stop, which is why they are joined with nothing
  // between them.
  return [
    `${army?.ORDERS[order]?.name ?? order}${goal ? ` · ${goal}` : ''}: вернулись ${back}`,
    stayed ? `, остались держать ${stayed}` : '',
    lost.length ? `, потеряны ${lost.join(', ')}` : '',
    wounded.length ? `, ранены ${wounded.join(', ')}` : '',
    parts.length ? `. Добыча: ${parts.join(', ')}` : '',
  ].join('');
}
export const returnsOf = ({ army }: State): readonly Returned[] => army?.reports ?? [];
