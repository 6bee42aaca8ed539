/*
 * Tells whether a profile has a perk and sells it one for sp, keeping the id in profile.perks.
 */
import type { Profile } from '../drive/profile.ts';
import { PERKS } from './growth.ts';

export const hasPerk = ({ perks }: Pick<Profile, 'perks'>, id: string): boolean => perks.includes(id);

/** Bought with what long chains leave behind. */
export function learn(profile: Profile, id: string): boolean {
  const perk = PERKS.find((one) => one.id === id);
  // Unknown, owned and too dear are refused before anything is taken.
  if (!perk || hasPerk(profile, id) || profile.sp < perk.cost) return false;
  profile.sp -= perk.cost;
  profile.perks.push(id);
  return true;
}
