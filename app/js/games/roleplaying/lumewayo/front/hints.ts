/*
 * Puts the player's key settings and the ability table into words: a line of key hints at the
 * bottom of the screen, and the lines of an ability's tooltip. The order of the hints matters,
 * because the drawing drops them from the end until the line fits.
 */
import { ABILITIES } from '../tables/abilities.ts';
import { PATHS, type PathId } from '../tables/paths.ts';
import type { Hud, TipLine } from './hud.ts';
import { BAR_SIZE, keyLabel, keyOf, type Settings } from './keys.ts';

/** The keys that one needs, the most needed first. */
export function hintParts(settings: Settings): string[] {
  const key = (id: string) => keyLabel(keyOf(settings, id));
  return [
    `${['fwd', 'left', 'back', 'right'].map(key).join(' ')}: движение`,
    `${key('target')}: цель`,
    'ПКМ: атака, разговор, добыча',
    `${key('bar1')}–${key(`bar${BAR_SIZE}`)}: умения`,
    'Esc: меню',
    `${key('sit')}: сесть`,
    `${key('bag')}: рюкзак`,
    `${key('char')}: персонаж`,
    `${key('log')}: журнал`,
    `${key('map')}: карта`,
  ];
}
/** As many of them as there is room for. */
export function drawHint(hud: Hud, settings: Settings): void {
  const parts = hintParts(settings);
  // Size 11 is tried before another hint is given up. If not even three fit at that size, nothing
  // is drawn.
  for (let count = parts.length; count >= 3; count--)
    for (const size of [12, 11]) {
      const line = parts.slice(0, count).join('   ');
      const width = hud.measure(line, size) + 16;
      if (width > hud.w) continue;
      hud.rect((hud.w - width) / 2, hud.h - 18, width, 18, 'rgba(8,10,26,0.6)');
      hud.text(line, hud.w / 2, hud.h - 16, '#d0d6e6', { align: 'center', size });
      return;
    }
}

export function abilityTip(id: string): TipLine[] {
  const { name, about, cost, cd, cast, range, of } = ABILITIES[id]!;
  // A fact that is zero or missing becomes an empty string and is filtered out before joining, so
  // no stray dots remain. A cast of 1.5 is written as 1,5.
  const facts = [
    cost ? `${cost} ${of in PATHS && PATHS[of as PathId].isRage ? 'ярости' : 'сил'}` : '',
    cast ? `готовить ${String(cast).replace('.', ',')} с` : 'сразу',
    cd ? `раз в ${cd} с` : '',
    range ? `до ${range} м` : '',
  ];
  return [
    { text: name, bold: true },
    { text: facts.filter(Boolean).join(' · '), colour: '#a8b0c8' },
    { text: about, colour: '#c8b890' },
  ];
}
