import type { Game } from '../rules/game.ts';
import type { Unit } from '../rules/types.ts';
import type { UI } from '../ui.ts';

/** Whoever types these words at any time gets what they say. */
export function addWords(ui: UI): void {
  const during = (deed: (game: Game, player: Unit) => void) => () => {
    if (ui.screen === 'game' && ui.g && ui.player) deed(ui.g, ui.player);
  };
  ui.input.onWord(
    'SHLEIF',
    during((game, player) => game.giveGold(player, 1998)),
  );
  ui.input.onWord(
    'GRIMER',
    during((_, player) => {
      player.hp = player.maxHp;
      player.mp = player.maxMp;
      player.cds.fill(0);
    }),
  );
  ui.input.onWord('SUNDUK', () => {
    if (ui.screen !== 'collection') return;
    if (!ui.coll.addChest(ui.chests.chosen.champ)) return;
    ui.saveColl();
    ui.audio.play('applause');
  });
}
