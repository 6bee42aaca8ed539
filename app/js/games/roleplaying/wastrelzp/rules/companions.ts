/*
 * Takes actors into the player's company and lets them go again, keeping the actor's own marks,
 * the story flag and the perk in step. recruit and dismiss mirror each other, so a change to one
 * usually needs its counterpart in the other. Finding an actor by name may load a cell as a side
 * effect.
 */
import { INTERIORS } from '../story/interiors.ts';
import type { Actor } from './actor.ts';
import type { Game } from './game.ts';

/**
 * Both the flag and the perk hang on this name, so it has to stay the same between recruit and
 * dismiss.
 */
const nameOf = (actor: Actor): string => actor.cid ?? actor.npcId ?? actor.id;

const perks: Readonly<Record<string, string>> = {
  timofey: 'timofeyTech',
  galya: 'galyaCook',
  zorka: 'zorkaEye',
  vosmoj: 'vosmojLuck',
};

export function recruit(game: Game, actor: Actor): boolean {
  const { player, flags } = game;
  // The limit is checked before anything is changed, so a refusal leaves the actor as he was.
  const limit = player.sheet.has('crowdLeader') ? 3 : 2;
  const { length } = game.companions();
  if (length >= limit) {
    game.msg(`С вами уже идут ${length} спутника. Больше не прокормить.`, 'warn');
    return false;
  }
  actor.companion = true;
  actor.hostile = false;
  // An earlier mode is kept; only an actor without one becomes active.
  if (actor.ai) Object.assign(actor.ai, { wait: false, state: 'idle', mode: actor.ai.mode ?? 'active' });
  flags[`comp_${nameOf(actor)}`] = true;
  const perk = perks[nameOf(actor)];
  if (perk) player.sheet.perks[perk] = 1;
  game.msg(`${actor.name} присоединяется к вам.`, 'level');
  game.ev.emit('recruit', { a: actor });
  return true;
}

export function dismiss(game: Game, actor: Actor): void {
  actor.companion = false;
  if (actor.ai) {
    Object.assign(actor.ai, { wait: false });
    if (actor.homeAt) actor.ai.home = [actor.homeAt[0]!, actor.homeAt[1]!];
  }
  game.flags[`comp_${nameOf(actor)}`] = false;
  const perk = perks[nameOf(actor)];
  // The key is removed rather than set to 0, so no trace of the perk stays on the sheet.
  if (perk) delete game.player.sheet.perks[perk];
  game.msg(`${actor.name} уходит домой.`);
  game.ev.emit('dismiss', { a: actor });
}

/** Somebody by his name; his house is looked into when nobody has been there yet. */
export function findActor(game: Game, id: string): Actor | undefined {
  const look = () => game.everybody().find((one) => one.id === id || one.npcId === id || one.cid === id);
  const known = id ? look() : undefined;
  if (known || !id) return known;
  // Only interiors that are not loaded yet are considered, since those already loaded were covered
  // by the first look.
  const home = Object.values(INTERIORS).find(
    (one) => !game.cells.has(one.id) && one.npcs?.some((npc) => npc.id === id),
  );
  if (!home) return undefined;
  game.loadCell(home.id);
  return look();
}
