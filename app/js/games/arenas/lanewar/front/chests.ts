import { grantChest as addChest, openChest } from '../rules/cosmetics.ts';
import { HEROES } from '../tables/heroes.ts';
import type { UI } from '../ui.ts';

export function updateChest(ui: UI, seconds: number): void {
  const { chest } = ui;
  if (!chest) return;
  chest.t += seconds;
  if (chest.phase !== 'shake' || chest.t <= 1.3) return;
  chest.phase = 'show';
  chest.t = 0;
  ui.audio.play('chest_open');
}

export function grantChest(ui: UI, hero: string, src: 'match' | 'debug'): boolean {
  if (!addChest(ui.col, hero, src)) {
    ui.showToast(ui.S('collectionDone'), '#a89878');
    return false;
  }
  ui.saveCol();
  ui.showToast(`${ui.S(src === 'debug' ? 'chestDebug' : 'chestGot')}: ${ui.L(HEROES[hero]!.name)}`);
  ui.audio.play('chest_rattle');
  return true;
}

export function startChest(ui: UI, fromReward: boolean): void {
  if (ui.chest?.phase === 'shake') return;
  const isReward = fromReward && ui.reward?.granted === true && !ui.reward.item;
  const res = openChest(ui.col, ui.chance, isReward ? ui.col.chests.length - 1 : 0);
  if (!res) {
    ui.chest = undefined;
    return;
  }
  ui.saveCol();
  ui.chest = { phase: 'shake', t: 0, res };
  ui.audio.play('chest_rattle');
  if (isReward) ui.reward!.item = res.item;
}

export function endChest(ui: UI): void {
  if (ui.chest?.phase === 'show') ui.chest = undefined;
}
