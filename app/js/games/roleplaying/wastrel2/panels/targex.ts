/*
 * Builds the panel for an aimed strike: a still picture of the enemy beside a list of its parts,
 * each with chance, effect and cost. The figures are computed once when the panel is made and do
 * not follow later changes. A click hands the enemy and the part to `ui.strikeAt`, while pointing
 * at an entry moves a cross over the picture.
 */
import { TARGEX_TARGETS, targetName } from '../rules/targets.ts';
import type { Creature } from '../rules/temple.ts';
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';
import { creatureFigure } from '../view/figures/cast.ts';
import { sculpt } from '../view/sculpt.ts';
import { button, make } from './make.ts';

/** Where a part is seen on the picture, in its pixels. */
const places: Record<string, Record<string, readonly [x: number, y: number]>> = {
  scorpion: { body: [103, 133], legs: [60, 139], arms: [178, 151], sting: [99, 63], eyes: [125, 147] },
  dummy: { body: [101, 116], legs: [108, 214], arms: [48, 113], head: [104, 40], eyes: [112, 56] },
  human: { body: [112, 112], legs: [110, 205], arms: [88, 144], head: [108, 38], eyes: [114, 54] },
};

/** Chooses where to strike; the chances are those of this moment. */
export function targex(ui: WastrelUI, enemy: Creature): HTMLElement {
  const { combat } = ui;
  const figure = creatureFigure(enemy);
  const zoom = enemy.type === 'scorpion' ? 3 : 2.9;
  // The coordinates in `places` are pixels of this very frame and of the standing pose. A change
  // of size, zoom or angle shifts the figure away from them, so both have to be adjusted together.
  const frame = {
    width: 240,
    height: 236,
    x: enemy.type === 'scorpion' ? 112 : 112,
    y: enemy.type === 'scorpion' ? 168 : 222,
    zoom,
    angle: 0.35,
    above: 0.3,
  };
  const picture = make('div', 'wa-target', sculpt(figure.pose('stand', 0), frame).canvas);
  const mark = make('i', 'wa-cross');
  mark.hidden = true;
  picture.append(mark);
  const list = Object.entries(TARGEX_TARGETS).flatMap(([id, target]) => {
    const name = targetName(target, enemy.type);
    // A target without a name for this type of creature is left out of the list.
    if (!name) return [];
    const chance = combat.chanceToHit(enemy, target);
    const cost = combat.costOf(target);
    const entry = button(name, () => ui.strikeAt(enemy, target), 'wa-part');
    entry.append(
      make('b', '', chance === undefined ? '—' : `${chance} %`),
      make('small', '', say`${target.effect}, ${cost} ОД`),
    );
    // An undefined chance shows as a dash and cannot be chosen; nor can a part that costs 5 points
    // when 4 are left.
    entry.disabled = chance === undefined || combat.char.ap < cost;
    // A part or type without coordinates can still be struck; its cross just stays hidden.
    const place = places[enemy.type]?.[id];
    const point = () => {
      mark.hidden = !place;
      if (place) mark.style.translate = `${place[0]}px ${place[1]}px`;
    };
    entry.addEventListener('pointerenter', point);
    // Focus moves the cross as well, so it also follows the keyboard.
    entry.addEventListener('focus', point);
    return [entry];
  });
  return make('div', 'wa-targex', picture, make('div', 'wa-parts', make('h3', '', enemy.name), ...list));
}
