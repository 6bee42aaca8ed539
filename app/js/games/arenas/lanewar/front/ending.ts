import type { TextPair } from '#shell/texts.ts';
import type { Game } from '../rules/game.ts';
import { sideNames } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { startPick } from './beginning.ts';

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
  if (fallen) ui.camera.look(fallen.x, fallen.y);
  ui.audio.stopTune();
  ui.audio.playTune('victory');
  const said = ui.words.say([`${sideNames[team]![0]} победили`, `${sideNames[team]![1]} are victorious`]);
  ui.audio.speak(said);
  ui.news.clear();
  ui.news.announce(said);
  const { player } = ui;
  if (player && ui.isFirstEnd()) {
    const { wins, losses, lessons } = ui.profile;
    const hasWon = player.team === team;
    ui.changeProfile(
      game.isLesson ? { lessons: lessons + 1 } : { wins: wins + (hasWon ? 1 : 0), losses: losses + (hasWon ? 0 : 1) },
    );
    ui.chests.earn(player.heroId);
  }
  ui.stage.life.after(2500, () => {
    if (ui.g !== game) return;
    ui.showEnd();
    if (player && player.team !== team) ui.audio.playTune('defeat'); // First the winners are sung.
  });
}

export function again(ui: UI): void {
  if (ui.chests.shown) return;
  ui.leaveMatch();
  ui.go('lobby');
  startPick(ui);
}

export function leave(ui: UI): void {
  if (ui.chests.shown) return;
  const toTitle = () => {
    ui.leaveMatch();
    ui.go('title');
  };
  void ui.panels.leave(isPlaying(ui), toTitle, question);
}
