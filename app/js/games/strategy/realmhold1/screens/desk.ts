/*
 * Holds the drawing tools the screens share, and the handling of armies. Buttons and army slots
 * draw themselves and register their area with ui.blocks in the same call, so picture and click
 * area use the same coordinates. Moving a company takes two clicks: armyRow passes them to
 * clickSlot, and ui.town.picked keeps what is in hand between them. Changes go straight into the
 * army arrays, except for splitting, which the world does.
 */
import type { GameUI } from '../game-ui.ts';
import { costText } from '../rules/rules.ts';
import type { Army, Cost, Hero, Town } from '../rules/types.ts';
import { RES_ORDER, RESOURCES } from '../tables/constants.ts';
import { UNITS } from '../tables/units.ts';
import { creaturePicture } from '../view/creatures.ts';
import { drawButton, fillRect, strokeBevel } from '../view/sprites.ts';
import { wrapText } from './wrap.ts';

/** What all screens draw with. */
export const ink = {
  text: '#f0e4c8',
  dim: '#b0a080',
  gold: '#ffe088',
  red: '#ff9a80',
  green: '#b8e890',
  dark: '#241a12',
};

export function panel(ui: GameUI, x: number, y: number, width: number, height: number, colour = '#3c2c1e'): void {
  const pen = ui.ctx!;
  fillRect(pen, x, y, width, height, colour);
  strokeBevel(pen, x, y, width, height, '#8c7450', '#1c140e');
}

/**
 * isActive lends a button the look it has under the pointer; isDisabled goes both to the drawing
 * and to the click area.
 */
interface ButtonOptions {
  isActive?: boolean;
  isDisabled?: boolean;
  /** What it says when the pointer rests on it. */
  tip?: string;
}

/**
 * Place and label together make the id, so isChosen must be given exactly the values that button
 * got. A button whose label changes gets a new id as well.
 */
const buttonId = (x: number, y: number, label: string): string => `${x},${y},${label}`;
/** Whether the pointer or the arrows have chosen it. */
export const isChosen = (ui: GameUI, x: number, y: number, label: string): boolean =>
  ui.blocks!.isHot(buttonId(x, y, label));

export function button(
  ui: GameUI,
  x: number,
  y: number,
  width: number,
  height: number,
  label: string,
  act: () => void,
  { isActive = false, isDisabled = false, tip }: ButtonOptions = {},
): void {
  const blocks = ui.blocks!;
  const id = buttonId(x, y, label);
  drawButton(ui.ctx!, x, y, width, height, label, isActive || blocks.isHot(id), isDisabled);
  // The click sounds before the deed, so a refusal sound comes after it.
  const click = () => {
    ui.audio.card.play('click');
    act();
  };
  // Without a tip the label key is left out altogether, not set to undefined.
  blocks.hit({ x, y, width, height }, id, { act: click, isDisabled, ...(tip && { label: tip }) });
}

export function write(
  ui: GameUI,
  text: string,
  x: number,
  y: number,
  colour = ink.text,
  options: { bold?: boolean; serif?: boolean; size?: number; align?: CanvasTextAlign; most?: number } = {},
): void {
  // Options are spread last and so override the size of 11 and the missing shadow.
  ui.blocks!.text(text, x, y, { colour, shadow: false, size: 11, ...options });
}

export function resourceBar(ui: GameUI, x: number, y: number, width: number): void {
  const { resources } = ui.world!.getPlayer('blue')!;
  // The width is shared out evenly. A number starts 12 into its share and may take step - 14,
  // which leaves 2 free before the next square.
  const step = width / RES_ORDER.length;
  RES_ORDER.forEach((key, index) => {
    const left = x + index * step;
    fillRect(ui.ctx!, left, y, 8, 8, RESOURCES[key].color);
    strokeBevel(ui.ctx!, left, y, 8, 8, '#fff8e0', '#1c140e');
    write(ui, String(resources[key]), left + 12, y + 8, ink.text, { bold: true, most: step - 14 });
  });
}

/** What a thing costs, as coloured squares with their numbers around a point; red is what the purse lacks. */
export function priceTag(ui: GameUI, cost: Cost, x: number, y: number, most = 120): void {
  const { resources } = ui.world!.getPlayer('blue')!;
  // Resources that cost nothing are dropped and take up no room.
  const parts = RES_ORDER.filter((key) => cost[key]).map((key) => ({ key, text: String(cost[key]) }));
  // The 8 stands for the square of 7 and one pixel between it and its number.
  const widthOf = (text: string) => 8 + Math.round(ui.blocks!.measure(text, { size: 11 }));
  const width = parts.reduce((sum, { text }) => sum + widthOf(text), 0);
  // The gap shrinks from 5 to 1 as room runs out: three parts of 114 in all, within 120, get 6 / 2
  // = 3 each. The lower limit means a very long price can still exceed most. The inner 1 avoids
  // dividing by zero for a single part.
  const gap = Math.max(1, Math.min(5, Math.floor((most - width) / Math.max(1, parts.length - 1))));
  let left = Math.round(x - (width + gap * (parts.length - 1)) / 2);
  for (const { key, text } of parts) {
    fillRect(ui.ctx!, left, y - 7, 7, 7, '#1c140e');
    fillRect(ui.ctx!, left + 1, y - 6, 5, 5, RESOURCES[key].color);
    write(ui, text, left + 8, y, resources[key] >= cost[key]! ? ink.text : ink.red);
    left += widthOf(text) + gap;
  }
}

// ── Armies ──

type Holder = Hero | Town;
export const armyOf = (holder: Holder): Army => ('army' in holder ? holder.army : holder.garrison);
/**
 * Comparing the kind as well keeps a hero and a town apart even if their ids are equal.
 */
const isSame = (one: Holder, other: Holder) => one.id === other.id && 'army' in one === 'army' in other;

/** A click picks a company up, the next one puts it down: beside, onto its like, or in exchange. */
function clickSlot(ui: GameUI, holder: Holder, slot: number): void {
  const { picked, isSplitting } = ui.town;
  const world = ui.world!;
  const stack = armyOf(holder)[slot];
  if (!picked) {
    if (stack && stack.count > 0) ui.town.pickUp({ holder, slot });
    return;
  }
  // The hand is emptied before any check, so a refused move also ends the picking. A second click
  // on the same slot just puts the company back.
  ui.town.putDown();
  if (isSame(picked.holder, holder) && picked.slot === slot) return;
  const [from, to] = [armyOf(picked.holder), armyOf(holder)];
  const moving = from[picked.slot];
  if (!moving) return;
  if (isSplitting) {
    ui.town.split(false);
    // Half is rounded down: of 7, 3 are to move and 4 to stay. Splitting is switched off whether
    // or not the world agrees.
    const answer = world.splitArmyStack(picked.holder, picked.slot, holder, slot, Math.floor(moving.count / 2));
    if (!answer.ok) ui.audio.card.play('refuse');
    return;
  }
  const isLeaving = !isSame(picked.holder, holder);
  const isLast = (army: Army) => army.filter((one) => one && one.count > 0).length === 1;
  // A hero may not give away his last company to an empty slot or to its like, for either would
  // leave him without an army. Exchanging it for a different unit is allowed, and a town may be
  // emptied.
  if (isLeaving && 'army' in picked.holder && isLast(from) && (!stack || stack.unit === moving.unit)) {
    ui.status.tell('Один в поле не воин: герою нужно войско.');
    ui.audio.card.play('refuse');
    return;
  }
  if (stack?.unit === moving.unit) {
    stack.count += moving.count;
    from[picked.slot] = null;
  } else {
    // The company that stood here was read at the start, so overwriting its slot loses nothing; an
    // empty slot sends back null.
    to[slot] = moving;
    from[picked.slot] = stack ?? null;
  }
  ui.noteChange();
  // A hero's greatest move is worked out anew after his army has changed; towns have none.
  for (const one of [picked.holder, holder]) if ('army' in one) world.recalcHeroMaxMove(one);
}

/**
 * A slot is 40 wide, and 2 remain between neighbours.
 */
const slotWidth = 42;

/** Five companies in a row that can be moved, split and asked who they are. */
export function armyRow(ui: GameUI, holder: Holder, x: number, y: number, isOpen = true): void {
  const pen = ui.ctx!;
  armyOf(holder).forEach((stack, slot) => {
    const left = x + slot * slotWidth;
    const { picked } = ui.town;
    const isPicked = picked !== null && isSame(picked.holder, holder) && picked.slot === slot;
    fillRect(pen, left, y, 40, 44, isPicked ? '#7a5834' : '#2c2016');
    strokeBevel(pen, left, y, 40, 44, '#1c140e', '#8c7450');
    // A stack with a count of zero is shown as an empty slot, just as clickSlot refuses to pick it
    // up.
    const unit = stack && stack.count > 0 ? UNITS[stack.unit] : undefined;
    if (unit) {
      drawSmall(pen, unit.id, left + 20, y + 34);
      write(ui, String(stack!.count), left + 38, y + 42, '#ffffff', { bold: true, align: 'right' });
    }
    // A closed row gets no left click but still answers the right one, so its companies can be
    // looked at and not moved.
    ui.blocks!.hit({ x: left, y, width: 40, height: 44 }, `army ${holder.id} ${slot}`, {
      ...(isOpen && { act: () => clickSlot(ui, holder, slot) }),
      rightAct: () => unit && tellUnit(ui, unit.id),
      ...(unit && { label: `${unit.name}: ${stack!.count}\nПравая кнопка — подробнее.` }),
    });
  });
}

/** A creature that fits between two others: wide ones are drawn smaller. */
export function drawSmall(pen: CanvasRenderingContext2D, unit: string, x: number, y: number): void {
  const picture = creaturePicture(unit);
  // Pictures are shrunk to 38 wide and are not enlarged: 76 by 60 becomes 38 by 30, while a
  // narrower one keeps its size. The x given is the middle, and the lower edge comes 2 below y.
  const share = Math.min(1, 38 / picture.width);
  const [width, height] = [Math.round(picture.width * share), Math.round(picture.height * share)];
  pen.drawImage(picture, Math.round(x - width / 2), Math.round(y - height + 2), width, height);
}

/**
 * The first word is the name of a field in UNITS, the second what the player reads. The lookup
 * casts the name, so a misspelt one passes the type check and its trait just does not appear.
 */
const traits: readonly (readonly [string, string])[] = [
  ['flying', 'летает'],
  ['ranged', 'стреляет'],
  ['doubleShot', 'стреляет дважды'],
  ['doubleStrike', 'бьёт дважды'],
  ['noRetaliation', 'враг не отвечает'],
  ['unlimitedRetaliation', 'отвечает каждому'],
  ['allAroundAttack', 'бьёт всех вокруг'],
  ['twoHexBreath', 'достаёт второй ряд'],
  ['magicImmune', 'не чувствует магии'],
  ['elementalImmune', 'не боится молний и града'],
  ['magicResist', 'отражает чары'],
  ['soulSteal', 'берёт павших в строй'],
  ['halveChance', 'может увезти половину отряда'],
  ['regenerates', 'залечивает раны'],
  ['siegeSmasher', 'ломает ворота'],
  ['undead', 'нежить'],
];

export function tellUnit(ui: GameUI, id: string): void {
  const unit = UNITS[id]!;
  const { atk, def, hp, dmg, speed, shots, cost } = unit;
  // Traits come out in the order of the table, whatever the order in the unit.
  const able = traits.filter(([flag]) => unit[flag as keyof typeof unit]).map(([, text]) => text);
  ui.showInfoModal(
    unit.name,
    [
      ...wrapText(unit.about, 58),
      `Нападение ${atk}, защита ${def}, урон ${dmg[0]}–${dmg[1]}, здоровье ${hp}`,
      `Скорость ${speed}${shots ? `, выстрелов ${shots}` : ''}. Цена: ${costText(cost)}`,
      ...wrapText(able.length > 0 ? `Умеет: ${able.join(', ')}.` : 'Чудес не творит, а крепко стоит.', 58),
    ],
    undefined,
    (pen, x, y) => drawSmall(pen, id, x + 430, y + 84),
  );
}

export const priceText = (cost: Cost): string => costText(cost);
