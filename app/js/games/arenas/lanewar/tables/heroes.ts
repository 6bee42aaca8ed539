/*
 * Gathers the hero definitions into one list and derives from it a lookup by id and an order of
 * ids.
 */
import type { HeroDef } from '../rules/types.ts';
import { bomgar } from './heroes/bomgar.ts';
import { farsel } from './heroes/farsel.ts';
import { frostLady } from './heroes/frost-lady.ts';
import { gorehook } from './heroes/gorehook.ts';
import { kordan } from './heroes/kordan.ts';
import { malgrin } from './heroes/malgrin.ts';
import { minewright } from './heroes/minewright.ts';
import { pyrelle } from './heroes/pyrelle.ts';
import { saivor } from './heroes/saivor.ts';
import { tharok } from './heroes/tharok.ts';
import { twinnow } from './heroes/twinnow.ts';
import { voidcaller } from './heroes/voidcaller.ts';

const list = [
  tharok,
  kordan,
  gorehook,
  bomgar,
  saivor,
  twinnow,
  farsel,
  pyrelle,
  malgrin,
  frostLady,
  voidcaller,
  minewright,
];
/**
 * Keyed by each hero's own id, not by the constant's name: frostLady is found under frost_lady. Of
 * two equal ids the later hero would win.
 */
export const HEROES: Readonly<Record<string, HeroDef>> = Object.fromEntries(list.map((hero) => [hero.id, hero]));
export const HERO_ORDER: readonly string[] = list.map(({ id }) => id);
