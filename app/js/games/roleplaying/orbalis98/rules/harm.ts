import { hasFeat, rollSave } from './character.ts';
import type { Game } from './game.ts';
import type { AreaState, Creature, Thing } from './types.ts';
import { dist } from './ways.ts';

export const isHostile = (a: Creature, b: Creature): boolean =>
  a !== b && ((a.faction === 'hostile' && b.faction === 'party') || (a.faction === 'party' && b.faction === 'hostile'));

export interface Harm {
  amount: number;
  by?: Creature | null;
  /** As the plague's, which makes nobody look round. */
  isQuiet?: boolean;
}
export function applyDamage(game: Game, c: Creature, { amount, by = null, isQuiet = false }: Harm): void {
  if (c.dead || amount <= 0) return;
  if (by?.faction === 'party' && c.faction !== 'party') game.stats.hurt++;
  c.hp -= amount;
  game.emit({ kind: 'float', uid: c.uid, text: `${amount}`, col: c.faction === 'party' ? '#ff8070' : '#ffffff' });
  if (!isQuiet) {
    if (c.anim.a === 'idle' || c.anim.a === 'hurt') c.anim = { a: 'hurt', t: 0 };
    if (c.faction === 'hostile' && !c.aggro) alertGroup(game, c);
  }
  if (c.hp > 0) return;
  // Whoever only stood by has a story to go on with.
  if (c.immortal || (c.faction === 'neutral' && c.dlg)) c.hp = 1;
  else kill(game, c, by);
}

export function kill(game: Game, c: Creature, killer: Creature | null): void {
  if (c.dead) return;
  Object.assign(c, { dead: true, deadT: 0, hp: 0, path: null, queue: [], target: null, attacking: false, effects: [] });
  Object.assign(c, { anim: { a: 'die', t: 0 }, interact: null, moving: false });
  if (game.duel) return; // The ring counts by itself.
  if (c.faction === 'party') {
    game.stats.deaths++;
    game.addLog(`${c.name} падает!`, '#ff8080');
    const standing = game.partyCreatures().find(({ dead }) => !dead);
    if (!standing) game.setMode('gameover');
    else if (c === game.leader) {
      game.ledBefore ??= game.leaderId;
      game.leaderId = standing.pid!;
    }
    return;
  }
  if (c.spawn && game.area) game.areaState(game.area.id).gone[c.spawn] = true;
  if (killer?.faction === 'party') {
    game.stats.kills++;
    game.gainXp(20 + c.level * 20);
  }
  if (c.npcId) game.flags[`dead_${c.npcId}`] = true;
  dropLoot(game, c);
}

export const corpseObject = ({ key, x, z, n, items, cr, model }: AreaState['corpses'][number]): Thing => ({
  type: 'corpse',
  key,
  x,
  z,
  tx: Math.floor(x),
  tz: Math.floor(z),
  def: { t: 'box' },
  n,
  items: items.map((one) => ({ ...one })),
  cr,
  model,
});

export function dropLoot(game: Game, c: Creature): void {
  const { rng } = game;
  const items = c.loot.filter(([, chance]) => rng.next() < chance).map(([id]) => ({ id, n: 1 }));
  const cr = c.credits ? rng.int(...c.credits) : 0;
  if (items.length === 0 && !cr) return;
  const key = `corpse_${c.uid}_${Math.floor(game.time * 10)}`;
  const corpse = { key, x: c.x, z: c.z, n: `Останки: ${c.name}`, items, cr, model: 'remains' };
  game.objects.push(corpseObject(corpse));
  game.areaState(game.area!.id).corpses.push({ ...corpse, items: items.map((one) => ({ ...one })) });
}

export function alertGroup(game: Game, c: Creature): void {
  const { rng } = game;
  for (const one of game.creatures) {
    if (one.faction !== 'hostile' || one.dead || one.aggro) continue;
    const isMeant = one === c || (c.group !== null && one.group === c.group) || dist(one.x, one.z, c.x, c.z) < 7;
    if (!isMeant) continue;
    Object.assign(one, { aggro: true, thinkT: 0, roundT: Math.max(one.roundT, 0.4 + rng.next() * 0.8) });
  }
  c.aggro = true;
  if (game.combat) return;
  enterCombat(game);
  if (game.settings.autoPause && !game.headless) {
    game.paused = true;
    game.emit({ kind: 'pause', on: true, why: 'enemy' });
  }
  game.addLog('Враг замечен!', '#ff8080');
  game.sfx('alert');
}

export function enterCombat(game: Game): void {
  if (game.combat) return;
  game.combat = true;
  game.quietT = 0;
  for (const c of game.partyCreatures()) c.roundT = hasFeat(c, 'quick_draw') ? 0 : Math.min(c.roundT, 0.6);
}

interface Blast {
  dmg: readonly [dice: number, sides: number];
  /** Who saves himself from it takes half. */
  dc: number;
  by?: Creature;
}
/** How far it reaches whoever stands around. */
export const blastReach = 2.6;
export function explosion(game: Game, { x, z }: Pick<Thing, 'x' | 'z'>, { dmg, dc, by }: Blast): void {
  game.emit({ kind: 'fx', fx: 'explosion', x, z });
  game.sfx('explode');
  game.emit({ kind: 'shake', v: 0.6 });
  for (const c of game.creatures.filter((one) => !one.dead && dist(one.x, one.z, x, z) <= blastReach)) {
    const full = game.rng.roll(...dmg);
    const amount = rollSave(game.rng, c, 'ref', dc) ? Math.floor(full / 2) : full;
    applyDamage(game, c, { amount, ...(by && { by }) });
  }
}
