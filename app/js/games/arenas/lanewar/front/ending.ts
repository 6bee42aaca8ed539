import type { TextPair } from '#shell/texts.ts';
import { grantChest as addChest } from '../rules/cosmetics.ts';
import type { Game } from '../rules/game.ts';
import { sideNames } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { look } from './camera.ts';
import { PROF_KEY } from './kept.ts';

const question: TextPair = ['Бросить своих посреди боя?', 'Desert your mates in the middle of a fight?'];

/** Half an hour of a life is not lost by a slip of the hand. */
export function isPlaying(ui: UI): boolean {
  return ui.screen === 'game' && ui.g !== undefined && !!ui.player && !ui.g.isLesson && ui.g.winner < 0;
}

export function mayClose(ui: UI): boolean {
  return ui.panels.mayClose(isPlaying(ui), question);
}

export function onVictory(ui: UI, game: Game, team: number): void {
  // Wherever one stood: this is what everybody came for.
  const fallen = game.structs.findLast(
    (one) => one.dead && one.team !== team && (game.isLesson || one.kind === 'ancient'),
  );
  if (fallen) look(ui, fallen.x, fallen.y);
  ui.audio.stopTune();
  ui.audio.playTune('victory');
  const said = ui.L([`${sideNames[team]![0]} победили`, `${sideNames[team]![1]} are victorious`]);
  ui.audio.speak(said);
  ui.banner = [];
  ui.announce(said);
  const { player } = ui;
  if (!ui.recorded && player) {
    ui.recorded = true;
    const { wins, losses, lessons } = ui.profile;
    const hasWon = player.team === team;
    ui.profile = game.isLesson
      ? { ...ui.profile, lessons: lessons + 1 }
      : { ...ui.profile, wins: wins + (hasWon ? 1 : 0), losses: losses + (hasWon ? 0 : 1) };
    ui.keep(PROF_KEY, ui.profile);
    const granted = addChest(ui.col, player.hid, 'match');
    if (granted) ui.saveCol();
    ui.reward = { hero: player.hid, granted };
  }
  ui.stage.life.after(2500, () => {
    if (ui.g !== game) return;
    ui.endShown = true;
    if (player && player.team !== team) ui.audio.playTune('defeat'); // First the winners are sung.
    ui.toast = undefined;
    ui.overlay = undefined;
    ui.targeting = undefined;
  });
}

export function again(ui: UI): void {
  if (ui.chest) return;
  stopMatch(ui);
  ui.go('lobby');
  ui.startPick();
}

export function leave(ui: UI): void {
  if (ui.chest) return;
  const toTitle = () => {
    stopMatch(ui);
    ui.go('title');
  };
  void ui.panels.leave(isPlaying(ui), toTitle, question);
}

function stopMatch(ui: UI): void {
  ui.g = ui.player = ui.lesson = undefined;
  ui.endShown = false;
}
