import { ITEMS } from '../data/items.ts';
import { findMark, loadArea } from './area.ts';
import { makeCreature } from './creature.ts';
import type { Game } from './game.ts';
import { countItem } from './goods.ts';
import { SkimRace } from './skimrace.ts';
import { TWENTIC_OPP, Twentic } from './twentic.ts';

const refused = '#ffb0b0';
const golden = '#ffe080';

// ── Cards ──

export function sideDeckIds(game: Game): string[] {
  const { customDeck } = game;
  if (customDeck?.every((id) => countItem(game, id) >= customDeck.filter((one) => one === id).length))
    return customDeck.slice(0, 10);
  const held = game.inv.flatMap(({ id, n }) => (ITEMS[id]?.k === 'c' ? Array.from({ length: n }, () => id) : []));
  const rank = (id: string) => {
    const { kind, v } = ITEMS[id]!.card!;
    return (kind === '±' ? 0 : 100) + v;
  };
  return held.sort((one, other) => rank(one) - rank(other)).slice(0, 10);
}

export function startTwentic(game: Game, oppId: string): void {
  const opp = TWENTIC_OPP[oppId];
  if (!opp) throw new Error(`twentic opp ${oppId}`);
  const playerSide = sideDeckIds(game);
  if (playerSide.length < 4) {
    game.addLog('Нужно хотя бы 4 карты для колоды твентика.', refused);
    game.toast('Нужно хотя бы 4 карты для колоды твентика.');
    return;
  }
  game.twentic = new Twentic({ rng: game.rng, playerSide, opp, oppId, wager: opp.wager });
  game.setMode('twentic');
}

// ── The race ──

export function startSkimrace(game: Game, league = '1'): void {
  game.skimrace = new SkimRace(game.rng, Number(league));
  game.setMode('skimrace');
}

// ── Duels ──

export interface Duel {
  opp: string;
  active: string[];
  leader: string;
  foe: ReturnType<typeof makeCreature> | null;
  countdown: number;
}

export function startDuel(game: Game, opp: string): void {
  game.duel = { opp, active: [...game.active], leader: game.leaderId, foe: null, countdown: 0 };
  game.active = ['player'];
  game.leaderId = 'player';
  const { player } = game;
  Object.assign(player!, { dead: false, effects: [] });
  loadArea(game, 'duel_ring', 'p');
  beginDuelFight(game);
}

export function beginDuelFight(game: Game): void {
  const { duel, player } = game;
  if (!duel || !player) return;
  const foe = makeCreature(duel.opp, { faction: 'neutral' });
  const [x, z] = findMark(game, 'o') ?? [0, 0];
  Object.assign(foe, { x: x + 0.5, z: z + 0.5, ang: 0, group: 'duel', loot: [], credits: null });
  game.creatures.push(foe);
  Object.assign(player, { hp: player.maxHp, ang: Math.PI });
  Object.assign(duel, { foe, countdown: 2.2 });
  game.toast(`Дуэль: ${foe.name}`);
  game.addLog('Оббу: «Бойцы, приготовиться!»', golden);
}
