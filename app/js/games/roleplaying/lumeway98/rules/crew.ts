import type { Slot } from '../data/relics.ts';
import { OUTFITS, PETS } from '../data/wardrobe.ts';
import type { Game } from './game.ts';

/** What the passenger decides between fights: who comes along, and what they have on. */
const mostInCrew = 4;

/** Whoever is called takes the place of the last, if there is none left. */
export function callIntoCrew(game: Game, id: string): void {
  const { party } = game.state;
  if (party.includes(id) || !game.has(id)) return;
  game.state.party = [...party.slice(0, mostInCrew - 1), id];
}
export function sendToRest(game: Game, id: string): void {
  const left = game.state.party.filter((one) => one !== id);
  if (left.length) game.state.party = left;
}
export function letLead(game: Game, id: string): void {
  const { party } = game.state;
  if (party.includes(id)) game.state.party = [id, ...party.filter((one) => one !== id)];
}
/** The passenger holds the handle, or the suitcase. */
export function changeHold({ state }: Game): void {
  state.mcPath = state.mcPath === 'trail' ? 'trail_p' : 'trail';
}

export function takeOffRelic({ state }: Game, who: string, slot: Slot): void {
  delete state.roster[who]?.relics[slot];
}
/** What is locked is neither taken apart nor given away. */
export function turnLock(thing: { lock?: boolean }): void {
  thing.lock = !thing.lock;
}

function payJade({ state }: Game, jade: number): boolean {
  if (state.jade < jade) return false;
  state.jade -= jade;
  return true;
}
export function buyOutfit(game: Game, id: string): boolean {
  const { outfits } = game.state;
  if (outfits.includes(id) || !payJade(game, OUTFITS[id]!.jade ?? 0)) return false;
  outfits.push(id);
  return true;
}
/** On, or off again. */
export function changeOutfit({ state }: Game, id: string): void {
  const entry = state.roster[OUTFITS[id]!.who];
  if (!entry) return;
  if (entry.outfit === id) delete entry.outfit;
  else entry.outfit = id;
}
export function buyPet(game: Game, id: string): boolean {
  const { pets } = game.state;
  const { jade } = PETS[id]!;
  if (!jade || pets.includes(id) || !payJade(game, jade)) return false;
  pets.push(id);
  return true;
}
/** It comes along, or goes for a walk of its own. */
export function callPet({ state }: Game, id: string): void {
  if (state.pet === id) delete state.pet;
  else if (state.pets.includes(id)) state.pet = id;
}
