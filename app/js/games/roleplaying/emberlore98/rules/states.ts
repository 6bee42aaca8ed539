/*
 * Decides whether a creature can act and turns creatures towards a point. Statuses named in
 * ST_NAME but absent from INCAP, 'pin' and 'mute', do not count as incapacitating.
 */
import { angleTo } from './nav.ts';
import type { Creature } from './types.ts';

export const INCAP: ReadonlySet<string> = new Set(['knock', 'stun', 'grab', 'freeze', 'para', 'sleep']);
export const ST_NAME: Readonly<Record<string, string>> = {
  knock: 'Упал!',
  stun: 'Оглушён',
  grab: 'Схвачен',
  freeze: 'Заморожен',
  para: 'Не шевелится',
  sleep: 'Спит',
  pin: 'Пришпилен',
  mute: 'Забыл слова',
};
/** What those who cannot be moved shrug off. */
export const hardStates: readonly string[] = ['knock', 'stun', 'grab', 'freeze', 'para'];

export const incap = (c: Creature): boolean =>
  c.dead || c.gone || c.down || c.effects.some(({ st }) => st !== undefined && INCAP.has(st));
/**
 * Ignores statuses, so a stunned creature is alive and incapacitated at once.
 */
export const isAlive = (c: Creature): boolean => !c.dead && !c.gone && !c.down;

export function faceTo(c: Creature, { x, z }: { x: number; z: number }): void {
  c.face = angleTo(c.x, c.z, x, z);
}
