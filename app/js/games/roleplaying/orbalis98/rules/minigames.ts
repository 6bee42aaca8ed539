import { ITEMS } from '../data/items.ts';
import { findMark, loadArea } from './area.ts';
import { endCombat } from './combat.ts';
import { makeCreature } from './creature.ts';
import type { Game } from './game.ts';
import { SkimRace } from './skimrace.ts';
import { TWENTIC_OPP, Twentic } from './twentic.ts';

const refused = '#ffb0b0';
const golden = '#ffe080';

// ── Cards ──

export function sideDeckIds(game: Game): string[] {
  const { customDeck } = game;
  if (customDeck?.every((id) => game.countItem(id) >= customDeck.filter((one) => one === id).length))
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

export function endTwentic(game: Game): void {
  const { twentic } = game;
  if (!twentic) return;
  const { winner, oppId, wager } = twentic;
  const opp = TWENTIC_OPP[oppId]!;
  if (winner) {
    const isWon = winner === 'player';
    game.flags.tw_last_win = isWon;
    if (isWon) game.flags[`tw_won_${oppId}`] = true;
    const change = isWon ? wager : -Math.min(wager, game.credits);
    game.addCredits(change);
    game.addLog(isWon ? `Выигрыш: ${wager} кр.` : `Проигрыш: ${-change} кр.`, golden);
  }
  game.twentic = null;
  game.setMode('play');
  if (winner && opp.after) game.startDialog(opp.after, game.npc(opp.npc));
}

// ── The race ──

export function startSkimrace(game: Game, league = '1'): void {
  game.skimrace = new SkimRace(game.rng, Number(league));
  game.setMode('skimrace');
}

export function endSkimrace(game: Game): void {
  const { skimrace } = game;
  if (!skimrace) return;
  game.skimrace = null;
  game.mode = 'play';
  game.flags.skimrace_raced = true;
  const { finished, time, rival } = skimrace;
  game.flags.skimrace_done = finished;
  if (finished) {
    const hundredths = Math.round(time * 100);
    const best = game.vars.skimrace_best;
    if (!best || hundredths < best) game.vars.skimrace_best = hundredths;
    // Whoever reads two equal times has not lost.
    game.flags.skimrace_last_win = hundredths <= Math.round(rival * 100);
    game.addLog(
      `Время заезда: ${(hundredths / 100).toFixed(2)} с (лучшее время соперников: ${rival.toFixed(2)} с).`,
      golden,
    );
  }
  game.emit({ kind: 'mode', mode: 'play' });
  game.startDialog('skimrace_result', game.npc('skimrace_official'));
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

export function updateDuel(game: Game, dt: number): void {
  const { duel, player } = game;
  if (!duel?.foe || !player) return;
  const { foe } = duel;
  if (duel.countdown > 0) {
    duel.countdown -= dt;
    player.path = null;
    if (duel.countdown > 0) return;
    Object.assign(foe, { faction: 'hostile', aggro: true });
    Object.assign(player, { target: foe.uid, attacking: true });
    game.combat = true;
    game.sfx('alert');
    return;
  }
  // Who has put down his hands has lost, too.
  const hasWon = foe.dead || foe.faction !== 'hostile';
  if (hasWon || player.dead) finishDuel(game, hasWon);
}

export function finishDuel(game: Game, won: boolean): void {
  const { duel, player } = game;
  if (!duel || !player) return;
  Object.assign(player, { hp: Math.max(1, player.hp), dead: false, deadT: 0, effects: [], anim: { a: 'idle', t: 0 } });
  game.flags.duel_last_win = won;
  if (won) {
    // A second victory over the same one teaches nothing.
    if (!game.flags[`duel_won_${duel.opp}`]) game.gainXp(80 + (duel.foe?.level ?? 1) * 30);
    game.flags[`duel_won_${duel.opp}`] = true;
  }
  game.duel = null;
  endCombat(game);
  game.active = duel.active;
  game.leaderId = duel.leader;
  game.pendingAfterDuel = true;
  loadArea(game, 'upper_cantina', 'h');
  game.combat = false;
  game.startDialog('obbu', game.npc('obbu'));
}
