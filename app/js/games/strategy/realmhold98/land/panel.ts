/*
 * Draws the bar under the map and registers its clickable regions in the same pass, so that what
 * is seen and what can be clicked share the same coordinates. The parts go from left to right:
 * small map, hero slots, town slots, the chosen hero's army and the order buttons. Game data and
 * selection are read from the map view, and clicks call back into it. The only thing changed here
 * directly is the scroll position of the town list.
 */
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import type { Hero, Town } from '../rules/types.ts';
import { FACTIONS } from '../tables/factions.ts';
import { UNITS } from '../tables/units.ts';
import { drawImageOf } from '../view/art.ts';
import { INK, type Surface } from '../view/surface.ts';
import { T } from './ground.ts';
import { heartText, markSmall } from './heart-marks.ts';
import type { MapView } from './map-view.ts';
import { placeSprite } from './pictures.ts';

export const panelTop = 468;
/** Where the small map lies. */
const small = { x: 10, y: 478, size: 112 } as const;

/** What lies below the map: the small map, heroes, towns, the army of whoever is chosen, and orders. */
export function drawPanel(g: Surface, map: MapView): void {
  const { ctx } = g;
  g.panel(0, panelTop, 800, 132);
  drawMini(g, map);
  drawHeroes(g, map);
  drawTowns(g, map);
  drawChosen(g, map);
  drawOrders(g, map);
  ctx.globalAlpha = 1;
}

function drawMini(g: Surface, map: MapView): void {
  const { ctx } = g;
  const { x, y, size } = small;
  const { state, mini, regions } = map;
  const { camera, view } = map.eye;
  // The longer side of the map fills the square and the shorter one is centred. A map of 56 by 28
  // cells gets scale 2 and is 112 by 56 pixels, with its top at 478 + 28 = 506.
  const scale = size / Math.max(state.map.w, state.map.h);
  const [w, h] = [state.map.w * scale, state.map.h * scale];
  const [left, top] = [x + (size - w) / 2, y + (size - h) / 2];
  ctx.fillStyle = '#6a5430';
  ctx.fillRect(x - 2, y - 2, size + 4, size + 4);
  ctx.fillStyle = '#05060c';
  ctx.fillRect(x, y, size, size);
  if (mini) ctx.drawImage(mini, left, top, w, h);
  markSmall(ctx, map, { left, top, scale });
  ctx.strokeStyle = '#ffffff';
  ctx.lineWidth = 1;
  // The frame showing the current view may reach past the small map near its edges, so it is
  // clipped to the square. The half pixels below keep its one-pixel line sharp.
  ctx.save();
  ctx.beginPath();
  ctx.rect(x, y, size, size);
  ctx.clip();
  ctx.strokeRect(
    Math.round(left + (camera.x / T) * scale) + 0.5,
    Math.round(top + (camera.y / T) * scale) + 0.5,
    Math.round((view.w / T) * scale),
    Math.round((view.h / T) * scale),
  );
  ctx.restore();
  // The inverse of the drawing above: a pointer position becomes a cell. In the example of 56 by
  // 28, the point 50, 526 gives cell 20, 10. It is registered as a drag action, so the view can be
  // pulled along.
  const go = (px: number, py: number) => map.lookAt(Math.floor((px - left) / scale), Math.floor((py - top) / scale));
  regions.add({ id: 'mini', x, y, w: size, h: size, drag: go });
  if (state.map.levels > 1)
    regions.button(g, 'level', map.level ? '↑' : '↓', [x + size - 20, y + size - 20, 20, 20], () => map.turnLevel(), {
      info: () => [map.level ? 'На поверхность' : 'Под землю'],
    });
}

function drawHeroes(g: Surface, map: MapView): void {
  const { ctx } = g;
  const { state, pid, regions } = map;
  const heroes = Heroes.heroesOf(state, pid);
  // Two rows of four. Empty slots get a frame but no region, so they do not react to the pointer.
  for (let slot = 0; slot < 8; slot++) {
    const [x, y] = [134 + (slot % 4) * 44, 476 + Math.floor(slot / 4) * 58];
    const hero = heroes[slot];
    ctx.fillStyle = '#0a1024';
    ctx.fillRect(x, y, 40, 40);
    ctx.strokeStyle = hero?.id === map.sel && hero ? '#ffe060' : '#6a5430';
    ctx.lineWidth = hero?.id === map.sel && hero ? 2 : 1;
    ctx.strokeRect(x + 0.5, y + 0.5, 39, 39);
    if (!hero) continue;
    drawImageOf(ctx, `hero/${hero.hid ?? ''}`, x + 2, y + 2, 36);
    // The share is clamped to 0 to 1, because a hero may hold more than the maximum it is measured
    // against, and the bar must not leave its slot. The callers divide by at least 1, which avoids
    // dividing by zero.
    const bar = (at: number, share: number, colour: string) => {
      ctx.fillStyle = '#0c0806';
      ctx.fillRect(x, y + at, 40, 4);
      ctx.fillStyle = colour;
      ctx.fillRect(x + 1, y + at + 1, Math.round(38 * Math.max(0, Math.min(1, share))), 2);
    };
    bar(42, hero.steps / Math.max(1, Heroes.daySteps(state, hero)), '#60d848');
    bar(47, hero.mana / Math.max(1, Heroes.maxMana(hero)), '#58a0f8');
    regions.add({
      id: `hero${hero.id}`,
      x,
      y,
      w: 40,
      h: 52,
      act: () => map.clickHero(hero),
      right: () => map.openHero(hero),
      info: () => [hero.name, `Ход ${Math.floor(hero.steps)}, мана ${hero.mana}`, 'Ещё щелчок: подробности'],
    });
  }
}

const townIcon = (g: Surface, town: Town, x: number, y: number, isOn: boolean): void => {
  const { ctx } = g;
  ctx.fillStyle = FACTIONS[town.faction].color;
  ctx.fillRect(x, y, 48, 40);
  ctx.fillStyle = 'rgba(8,10,24,0.55)';
  ctx.fillRect(x, y, 48, 40);
  const sprite = placeSprite(town);
  // A picture no wider than one pixel is not drawn, and the tinted faction tile stands alone.
  // Otherwise it is scaled to fit 46 by 38, centred, with its foot on the tile's lower edge.
  if (sprite && sprite.picture.width > 1) {
    const scale = Math.min(46 / sprite.picture.width, 38 / sprite.picture.height);
    ctx.imageSmoothingEnabled = true;
    ctx.drawImage(
      sprite.picture,
      x + 24 - (sprite.picture.width * scale) / 2,
      y + 39 - sprite.picture.height * scale,
      sprite.picture.width * scale,
      sprite.picture.height * scale,
    );
    ctx.imageSmoothingEnabled = false;
  }
  if (town.today) {
    ctx.fillStyle = '#ffe060';
    ctx.fillRect(x + 42, y + 2, 4, 4);
  }
  ctx.strokeStyle = isOn ? '#ffe060' : '#6a5430';
  ctx.lineWidth = 1;
  ctx.strokeRect(x + 0.5, y + 0.5, 47, 39);
};

function drawTowns(g: Surface, map: MapView): void {
  const { state, pid, regions } = map;
  const towns = Holdings.list(state, pid);
  // The stored scroll position may point too far after towns are lost or after the button below,
  // so it is limited here to the last full set of four.
  const top = Math.min(map.townTop, Math.max(0, towns.length - 4));
  for (let slot = 0; slot < 4; slot++) {
    const [x, y] = [318 + (slot % 2) * 52, 476 + Math.floor(slot / 2) * 58];
    const town = towns[top + slot];
    if (!town) {
      g.ctx.fillStyle = '#0a1024';
      g.ctx.fillRect(x, y, 48, 40);
      continue;
    }
    townIcon(g, town, x, y, regions.hot === `town${town.id}`);
    // Longer names are cut to eight letters and an ellipsis, nine characters in all, to fit under
    // the icon.
    const name = town.name.length > 9 ? `${town.name.slice(0, 8)}…` : town.name;
    g.text(name, x + 24, y + 47, { size: 10, align: 'center', color: INK.quiet });
    regions.add({
      id: `town${town.id}`,
      x,
      y,
      w: 48,
      h: 52,
      act: () => map.openTown(town),
      right: () => map.lookAt(town.c + 2, town.r + 1, town.l),
      info: () => [town.name, town.today ? 'Сегодня здесь уже строили' : 'Сегодня ещё можно строить'],
    });
  }
  if (towns.length > 4)
    regions.button(g, 'moretowns', '›', [424, 476, 14, 98], () => {
      // Moves on by one row of two and wraps to the start after the last set. With 7 towns, top
      // goes 0, 2, then 4, which is limited to 3 on the next draw, and from 3 back to 0.
      map.townTop = top + 2 >= towns.length - 2 ? 0 : top + 2;
    });
}

function drawChosen(g: Surface, map: MapView): void {
  const { ctx } = g;
  const hero = map.hero;
  if (!hero) {
    g.text('Герой не выбран', 548, 530, { align: 'center', color: INK.quiet });
    return;
  }
  const of = (owner: Hero) => Heroes.bonusOf(owner);
  const gear = of(hero);
  g.text(`${hero.name}, ${hero.level}`, 446, 484, { bold: true, color: INK.gold });
  // The hero's own values plus whatever bonuses bonusOf reports; a bonus that is absent counts as
  // zero.
  g.text(
    `Атака ${hero.atk + (gear.atk ?? 0)}  Защита ${hero.def + (gear.def ?? 0)}  Сила ${hero.power + (gear.power ?? 0)}  Мудрость ${hero.wis + (gear.wis ?? 0)}`,
    446,
    500,
    { size: 10 },
  );
  hero.army.forEach((stack, slot) => {
    const x = 446 + slot * 31;
    ctx.fillStyle = '#0a1024';
    ctx.fillRect(x, 510, 29, 40);
    // An empty place in the army keeps its dark square, so the other stacks stay in their own
    // slots.
    if (!stack) return;
    const sprite = map.ui.figures.get(stack.unit);
    // There is no upper limit here, so small figures are enlarged to fill the slot.
    const scale = Math.min(27 / sprite.picture.width, 36 / sprite.picture.height);
    ctx.imageSmoothingEnabled = true;
    ctx.drawImage(
      sprite.picture,
      x + 14.5 - (sprite.picture.width * scale) / 2,
      548 - sprite.picture.height * scale,
      sprite.picture.width * scale,
      sprite.picture.height * scale,
    );
    ctx.imageSmoothingEnabled = false;
    g.text(stack.count, x + 14, 558, { size: 10, align: 'center' });
    map.regions.add({
      id: `stack${slot}`,
      x,
      y: 510,
      w: 29,
      h: 56,
      info: () => [UNITS[stack.unit]!.many, `Их ${stack.count}`],
    });
  });
  const { state } = map;
  // A route ready to go takes precedence, then exhaustion, then the remaining strength. Fractions
  // of a step are hidden: 3.7 is shown as 3, and below 1 the day counts as over for this hero.
  const text = map.canGo
    ? 'Enter или щелчок по цели: в путь'
    : hero.steps < 1
      ? 'На сегодня хватит'
      : `Сил на ${Math.floor(hero.steps)} шагов`;
  const { warning } = map;
  const color = warning.includes('поражение') ? INK.bad : warning ? INK.good : INK.quiet;
  // A warning replaces the hint during one's own turn, and while others move neither is shown.
  g.text(state.turn === map.pid ? warning || text : 'Ходят другие', 446, 580, { size: 10, color });
}

function drawOrders(g: Surface, map: MapView): void {
  const { regions } = map;
  const isBusy = !map.isFree;
  // Id, label, explanation, action, and optionally a condition that switches the button off. Rows
  // without the last entry depend only on whether the map is free.
  const rows: readonly (readonly [string, string, string, () => void, boolean?])[] = [
    ['go', 'В путь', 'Идти, куда показано (Enter)', () => map.go(), !map.canGo],
    ['next', 'Герой', 'Следующий, у кого есть силы (N)', () => map.nextHero()],
    ['book', 'Чары', 'Дорожные заклинания (B)', () => map.openBook(), !map.hero],
    ['dig', 'Копать', `${heartText(map.state, map.pid) ?? 'Здесь ничего не зарыто'} (D)`, () => map.dig(), !map.hero],
    ['kingdom', 'Держава', 'Доходы, города, цели (K)', () => map.toggle('kingdom')],
    ['calendar', 'Луны', 'Восемь недель, восемь лун (C)', () => map.toggle('calendar')],
  ];
  // Fills two columns row by row: the fourth order, index 3, lands at 732, 502. The end button
  // below is 120 wide, which is exactly both columns with their gap.
  rows.forEach(([id, label, info, act, off], at) => {
    regions.button(g, id, label, [670 + (at % 2) * 62, 476 + Math.floor(at / 2) * 26, 58, 24], act, {
      off: isBusy || off === true,
      info: () => [label, info],
    });
  });
  regions.button(g, 'end', 'Конец хода', [670, 558, 120, 34], () => map.askEnd(), {
    off: isBusy,
    info: () => ['Конец хода', 'Завтра все снова полны сил (E)'],
  });
}
