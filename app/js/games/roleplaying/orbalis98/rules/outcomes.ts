import { loadArea } from './area.ts';
import { endCombat } from './combat.ts';
import type { Game } from './game.ts';
import { startDialog } from './story.ts';
import { TWENTIC_OPP } from './twentic.ts';

const golden = '#ffe080';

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
  if (winner && opp.after) startDialog(game, opp.after, game.npc(opp.npc));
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
  startDialog(game, 'skimrace_result', game.npc('skimrace_official'));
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
  startDialog(game, 'obbu', game.npc('obbu'));
}
