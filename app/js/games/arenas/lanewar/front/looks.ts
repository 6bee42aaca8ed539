import { pick as pickOf } from '#lib/random.ts';
import type { Unit } from '../rules/types.ts';
import { BY_ID, COSMETICS, type Cosmetic, SLOT_ORDER } from '../tables/cosmetics.ts';
import type { UI } from '../ui.ts';
import { heroModel, type Look } from '../view/hero-art.ts';

export function lookOf(ui: UI, hero: string): Look {
  const worn = ui.col.equipped[hero] ?? {};
  return Object.fromEntries(SLOT_ORDER.flatMap((slot) => (worn[slot] ? [[slot, BY_ID[worn[slot]]!.variant]] : [])));
}

export function lookModel(ui: UI, hero: string): string {
  return heroModel(hero, lookOf(ui, hero));
}

export function skinOf(ui: UI, unit: Unit): string {
  return ui.looks.get(unit.hid) ?? heroModel(unit.hid);
}

/** Bots open chests as well, and wear everything at once. */
export function botModel(ui: UI, hero: string): string {
  const look: Look = {};
  for (const slot of SLOT_ORDER) {
    const list = COSMETICS.filter((one) => one.hero === hero && one.slot === slot);
    if (ui.chance() < 0.4) look[slot] = pickOf(ui.chance, list).variant;
  }
  return heroModel(hero, look);
}

export function equip(ui: UI, item: Cosmetic): void {
  const worn = (ui.col.equipped[item.hero] ??= {});
  if (worn[item.slot] === item.id) delete worn[item.slot];
  else worn[item.slot] = item.id;
  ui.saveCol();
}
