import { farFrom } from '../core.ts';
import { anchorOf } from '../flesh/body.ts';
import { FORT_PTS } from '../land/places.ts';
import { captive, isAlive, jail, release, revive } from '../minds/ai.ts';
import * as Econ from '../play/econ.ts';
import { folkOf } from '../play/folk.ts';
import type { Play } from '../play/play.ts';
import type { Body, GameEvent, Spot, State, Team } from '../types.ts';
import { PALACE, note as serve } from './guard.ts';
import { stashRow } from './roster.ts';
import { respect } from './store.ts';
import { note as army } from './villain.ts';

/** Where each side keeps those whom it has tied. */
const PRISONS: Readonly<Record<Team, { id: string; at: Spot; face: number }>> = {
  elf: { id: 'korni', at: [428, 858], face: 1.2 },
  guard: { id: 'palace', at: PALACE.cell, face: -Math.PI / 2 },
  villain: { id: 'fort', at: FORT_PTS.pit!, face: 0 },
};
const REACH = 8;

/** Who takes prisoners, and is taken. The town has nobody to exchange. */
const warring: ReadonlySet<string | undefined> = new Set(['elf', 'guard', 'villain', 'robber']);

/** Of the other side, and with enough breath in him to walk. */
export function canTie({ player }: State, body: Body): boolean {
  const side = body.who.team ?? body.kit.side;
  return isAlive(body) && warring.has(side) && side !== player.team && Econ.amount(player.bag, 'rope') > 0;
}

/** Whoever lay there gets up on a rope, and follows it. */
export function tieUp({ S, W }: Play, body: Body): void {
  Econ.drop(S.player.bag, 'rope', 1);
  const [x, , z] = anchorOf(body);
  Object.assign(revive(S, body, W, [x, z], 30), { state: 'led', leader: 0, captor: 0, act: null });
}

/** Hands over whom one has led home. */
export function captivesStep(S: State, events: GameEvent[]): void {
  const { team, mv } = S.player;
  const prison = PRISONS[team];
  if (farFrom(mv.pos, prison.at) > REACH) return;
  for (const p of S.people) {
    if (p.state !== 'led' || p.captor !== 0 || farFrom(p.mv.pos, prison.at) > REACH) continue;
    jail(p, S, prison, events);
    if (team === 'elf') respect(S, 3, 'привёл живого');
    else if (team === 'guard') serve(S, 2, 'привёл живого', events);
    else army(S, 'all', 1, 1, 'хозяин привёл живого', events);
    events.push({ kind: 'toast', text: `${p.name ?? 'Пленный'}: под замком. Утром обменяют`, seconds: 4 });
  }
}

/** In the morning they are exchanged, and are at home again. */
export function exchange(S: State): void {
  const jailed = S.people.filter(({ state }) => state === 'jailed');
  // Whoever has a name and a house of his own is back in it: nobody else keeps his shop.
  for (const p of jailed.filter(folkOf)) release(p, S);
  const gone = jailed.filter((p) => !folkOf(p));
  for (const p of gone) {
    const row =
      S.village?.people[p.villager ?? -1] ?? S.guard?.people[p.guardman ?? -1] ?? S.army?.people[p.soldier ?? -1];
    if (row) stashRow(row, p, p.fight.life);
  }
  S.people = S.people.filter((p) => !captive(p) || !gone.includes(p));
}
