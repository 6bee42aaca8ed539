import type { Game } from './game.ts';
import type { Place, Unit } from './types.ts';
import { baseStats, inside, mkUnit } from './units.ts';

interface PetKind {
  mtype: string;
  /** Seconds for which it stays. */
  life: number;
  hp: number;
  ad: number;
  range: number;
  ms: number;
  as: number;
  r: number;
}

/** Somebody who fights for a champion, for a while. */
export function callPet(game: Game, owner: Unit, place: Place, pet: PetKind): Unit {
  const [x, y] = game.map.nearestWalkable(inside(place.x), inside(place.y));
  const { mtype, life, hp, ad, range, ms, as, r } = pet;
  return mkUnit(game, 'pet', owner.team, x, y, {
    owner,
    mtype,
    life,
    hp,
    maxHp: hp,
    r,
    skinId: owner.skinId,
    baseAd: ad,
    baseAs: as,
    baseMs: ms,
    st: { ...baseStats, ad, range, ms, as, armor: 30, mr: 30 },
  });
}

/** `armT`: seconds until it is awake; `trigger`: how near somebody comes. */
type TrapKind = Pick<Unit, 'mtype' | 'life' | 'armT' | 'trigger' | 'onTrigger'>;

/** Waits for champions of the other team. */
export function layTrap(game: Game, owner: Unit, place: Place, trap: TrapKind): Unit {
  const [x, y] = game.map.nearestWalkable(place.x, place.y);
  return mkUnit(game, 'trap', owner.team, x, y, { ownerRef: owner, champsOnly: true, r: 25, ...trap });
}
