/*
 * Makes actors speak short lines and draws them into combat. enterCombat barks and reports the
 * start only on the change into the combat state, while later calls just renew the target.
 */
import { BARKS } from '../tables/kinds.ts';
import type { Actor } from './actor.ts';
import { DRAW_COOL } from './core.ts';
import type { Game } from './game.ts';

function speakerSet(actor: Actor): string | undefined {
  // Whoever has no creature definition speaks for his faction; a creature that is no robot and
  // matches neither prefix has no lines.
  if (!actor.cdef) return actor.faction;
  for (const name of ['udarnik', 'hobot']) if (actor.def.startsWith(name)) return name;
  return actor.robot ? 'robots' : undefined;
}

/** A short line of somebody's kind, at most one in six seconds. */
export function bark(game: Game, actor: Actor, kind: string): void {
  const set = speakerSet(actor) ?? '';
  const lines = (BARKS[set]?.[kind] ?? []).filter((text) => !text.startsWith(`${actor.name},`)); // Nobody calls himself.
  if (!lines.length || game.realT - actor.barkT < 6) return;
  actor.barkT = game.realT;
  // One after the other, so that two neighbours never say the same.
  const turn = `bark_${set}_${kind}`;
  const told = Number(game.flags[turn] ?? game.rng.int(0, lines.length - 1));
  game.flags[turn] = (told + 1) % lines.length;
  game.ev.emit('bark', { a: actor, text: lines[told % lines.length]! });
}

export function enterCombat(game: Game, actor: Actor, target: Actor): void {
  const { ai } = actor;
  if (!ai) return;
  if (ai.state !== 'combat') {
    ai.state = 'combat';
    bark(game, actor, 'spot');
    game.ev.emit('combatStart', { a: actor, tgt: target });
  }
  ai.target = target;
  if (!actor.combat && !actor.drawn && actor.equip.weapon) {
    // Drawing costs time once, so this must be decided before combat is set below.
    actor.cool = Math.max(actor.cool, DRAW_COOL);
    actor.drawn = true;
  }
  actor.combat = true;
}
