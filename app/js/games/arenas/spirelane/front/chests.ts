import { lookOf, splash } from '../picture/looks.ts';
import type { UI } from '../ui.ts';

export function openChests(ui: UI): void {
  ui.overlay = 'chest';
  ui.chest ??= { phase: 'idle', t: 0, got: undefined };
  ui.startChestOpen();
}

export function startChestOpen(ui: UI): void {
  const { chest, coll, S } = ui;
  if (!chest || chest.phase === 'opening') return;
  if (coll.complete()) ui.say2(S.allOwned, '#ffe070');
  else if (!coll.chests.length) ui.say2(S.noChests, '#ff9070');
  else {
    Object.assign(chest, { phase: 'opening', t: 0, got: undefined });
    ui.play('chest_shake');
  }
}

export function updateChest(ui: UI, dt: number): void {
  const { chest } = ui;
  if (!chest) return;
  chest.t += dt;
  if (chest.phase !== 'opening' || chest.t <= 1.35) return;
  const skin = ui.coll.open(Math.random);
  ui.saveColl();
  Object.assign(chest, { phase: 'reveal', t: 0, got: skin && lookOf(skin.id) });
  ui.play('chest_open');
  ui.stage.life.after(250, () => ui.play('skin_reveal'));
  if (!skin) return;
  splash(skin.id, 480, 270);
  ui.collSel = { champ: skin.cid, skin: skin.id };
}

export function closeChest(ui: UI): void {
  ui.overlay = undefined;
  ui.chest = undefined;
}
