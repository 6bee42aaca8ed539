/*
 * Lists which creatures and people live where, and how many of them. `lair` builds each record and
 * its id from a short row; the list itself spawns nobody. Positions are offsets from a named
 * place, as with the fields.
 */
import type { ActorType } from '../rules/actors.ts';

export interface Lair {
  id: string;
  place: string;
  dx: number;
  dy: number;
  type: ActorType;
  n: number;
  /** Comes only when it is dark. */
  night?: boolean;
}
/**
 * The id is put together from place, type, night and `dx`, such as `chapel_boar30` or
 * `mast_chimera_night-30`. `dy` is not in it, so two lairs alike in all the rest would share one
 * id. Changing `dx` changes the id too, and whatever was kept under the old one no longer matches.
 */
const lair = (place: string, dx: number, dy: number, type: ActorType, n: number, night = false): Lair => ({
  id: `${place}_${type}${night ? '_night' : ''}${dx}`,
  place,
  dx,
  dy,
  type,
  n,
  night,
});

/**
 * A place may have several rows, even a day and a night one. Rows without the last argument get
 * `night` as false, not undefined.
 */
export const LAIRS: readonly Lair[] = [
  lair('pumphouse', -14, 26, 'dog', 1), // The first dog. One is enough to begin with.
  lair('pumphouse', 2, -8, 'rat', 5),
  lair('lighthouse', -30, -22, 'toad', 2),
  lair('stoyanka', -40, -26, 'flesh', 2),
  lair('kitehawk2', 26, -16, 'dog', 3),
  lair('chapel', 30, -18, 'boar', 2),
  lair('chapel', -8, 18, 'zombie', 3),
  lair('oakpine', -30, 8, 'boar', 2),
  lair('substation', 26, 16, 'rat', 6),
  lair('kiln', -10, -22, 'dog', 5),
  lair('kiln', 14, 6, 'zombie', 3),
  lair('petrol', 6, 4, 'bandit', 4),
  lair('watertower', -18, -18, 'chimera', 1),
  lair('farm', 16, -10, 'flesh', 4),
  lair('farm', -6, 4, 'bandit', 4),
  lair('pond', -20, 10, 'heron', 2),
  lair('halt', 38, 8, 'dog', 4),
  lair('sawmill', -34, 20, 'boar', 3),
  lair('quarry', 4, -12, 'zombie', 5),
  lair('quarry', -24, 18, 'bloodsucker', 1),
  lair('bunker', 12, -12, 'bloodsucker', 1),
  lair('forester', 34, -22, 'boar', 2),
  lair('hide', 16, 18, 'toad', 3),
  lair('hide', -24, -14, 'wader', 1),
  lair('kitehawk5', 20, 16, 'wader', 2),
  lair('kitehawk5', -18, -14, 'toad', 3),
  lair('raft', 40, -10, 'heron', 2),
  lair('lab', -38, 26, 'toad', 2),
  lair('windmill', 26, 14, 'dog', 4),
  lair('pioneers', 0, 6, 'zombie', 7),
  lair('kitehawk3', 22, 18, 'dog', 4),
  lair('mast', -30, -14, 'chimera', 1, true),
  lair('dachas', -14, 10, 'bloodsucker', 1),
  lair('dachas', 26, 6, 'flesh', 3),
  lair('graveyard', -16, 0, 'bandit', 4),
  lair('graveyard', 24, 20, 'rat', 6),
  lair('tanks', 6, -8, 'bandit', 3),
  lair('tanks', -26, 16, 'flesh', 2),
  lair('bell', 14, -16, 'heron', 2),
  lair('village', 60, -34, 'dog', 3, true),
  lair('tavrovsk', -10, -52, 'dog', 3, true),
  lair('granny', 20, -40, 'bloodsucker', 1, true),
];
