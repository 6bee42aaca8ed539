/*
 * Keeps one fault score on the state for the player's violence in town. Play.tell hands each new
 * event to judge, which charges hits and downings through blame if another townsman or watchman
 * saw them. Play.step calls forget about once a second, and the score sinks as days pass.
 */
import { apart } from '../core.ts';
import { soulOf } from '../flesh/souls.ts';
import * as Senses from '../move/senses.ts';
import type { GameEvent, Law, Person, State } from '../types.ts';
import type { Play } from './play.ts';

export const law = (S: State): Law => (S.law ??= { fault: 0, day: S.day });

const isTown = (team: unknown) => team === 'town' || team === 'watch';

/** Whoever sees it remembers; the watch comes. */
function blame(play: Play, victim: { at?: readonly number[] | undefined; id: number }, weight: number): void {
  const { S, W } = play;
  // The victim is no witness to his own case; the others must be awake and have a clear line to
  // the player's chest.
  const seen = play.near.filter(
    (p) =>
      p.id !== victim.id &&
      isTown(p.team) &&
      apart(p.mv.pos, S.player.mv.pos) < 40 &&
      Senses.clear(W, Senses.eyeOf(p), Senses.chest(S.player)),
  );
  if (seen.length === 0) return;
  const record = law(S);
  const before = record.fault;
  record.fault = Math.min(40, record.fault + weight);
  for (const p of seen) if (p.team === 'watch') p.fight.hostile = 0;
  if (before < 10 && record.fault >= 10) play.toast('Город этого не забудет: лавки для вас закрыты', 5);
}

/** In a fight a blow goes astray; otherwise nobody walks on behind the blade that struck him. */
function strikeOwn(play: Play, victim: Person): void {
  const name = victim.name ?? 'Свой';
  if (victim.squad !== 'player' || victim.brain?.plan === 'fight') {
    play.toast(`${name}: «Свой я! Свой!»`, 3);
    return;
  }
  delete victim.squad;
  play.toast(`${name}: «Ты меня рубишь. Меня! Дальше без меня.»`, 4);
}

/** What the town holds against the player. */
export function judge(play: Play, event: GameEvent): void {
  const { S } = play;
  if (event.kind === 'hit' && event.who === 0) {
    const victim = soulOf(S, event.to as number) as Person | undefined;
    // Setting hostile to 0 charges a victim's first blow and not the next ones, until something
    // clears it.
    if (victim && isTown(victim.team) && victim.fight.hostile !== 0) {
      victim.fight.hostile = 0;
      blame(play, { id: victim.id }, 3);
    }
    if (victim && victim.team === S.player.team && !victim.state) strikeOwn(play, victim);
  }
  // A seen blow and knock-out make 3 + 6 = 9, just under the 10 in blame; with a kill, 3 + 12 =
  // 15.
  if (event.kind === 'down' && event.by === 0 && isTown(event.team))
    blame(play, { id: event.who as number }, event.cause === 'ko' ? 6 : 12);
}

/** Day by day the town forgets a little. */
export function forget({ law: record, day }: State): void {
  if (!record || record.day >= day) return;
  // Moving the day along keeps repeated calls from deducting twice: 12 from day 4 is 6 on day 6.
  record.fault = Math.max(0, record.fault - 3 * (day - record.day));
  record.day = day;
}
