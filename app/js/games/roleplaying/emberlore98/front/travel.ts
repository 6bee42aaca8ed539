import { nextArea } from '../rules/ways.ts';
import { WORLD } from '../story/index.ts';
import { ITEMS } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import { goals } from './hud.ts';
import { ICONS } from './icons.ts';
import { button, make, picture } from './parts.ts';
import { paintMap } from './world.ts';

type Place = { x: number; y: number };

// ── The map of the land ──

export function showWorldMap(ui: UI): void {
  const { g } = ui;
  if (!g?.travel) return;
  ui.mapEl?.remove();
  const [W, H] = [820, 500];
  const canvas = Object.assign(make('canvas', 'ember-land'), { width: W, height: H });
  const pen = canvas.getContext('2d', { willReadFrequently: true })!;
  paintMap(pen, W, H);
  const about = make('p', 'ember-about', 'Куда?');
  const spots = make('div', 'ember-spots');
  const from = Object.values(WORLD).find(({ area }) => area === g.travel!.from) ?? { x: 0.5, y: 0.5 };
  const wanted = new Set(goals(g).flatMap(({ area, isMain }) => (isMain ? [nextArea('map', area)] : [])));
  // Whoever was held up on the road is asked whether he still wants to go there.
  const { encounterDest } = g.flags;
  let onWay: HTMLElement | null = null;
  for (const { id, open } of g.travel.dests) {
    const place = WORLD[id]!;
    if (!open) continue;
    const one = button(place.name, () => {
      for (const other of spots.querySelectorAll('button')) other.disabled = true;
      ui.travelAnim(pen, W, H, from, place, () => {
        if (ui.g !== g || !g.travel) return;
        ui.mapEl?.remove();
        ui.mapEl = null;
        g.travelTo(id);
        ui.handleEvents();
      });
    });
    one.style.left = `${place.x * 100}%`;
    one.style.top = `${place.y * 100}%`;
    one.classList.toggle('is-wanted', wanted.has(place.area));
    one.classList.toggle('is-known', Boolean(g.flags[`visited_${id}`]));
    const isInterrupted = id === encounterDest;
    if (isInterrupted) onWay = one;
    one.addEventListener('focus', () => {
      about.textContent = isInterrupted ? `Вы шли сюда. ${place.about}` : place.about;
    });
    spots.append(one);
  }
  const stay = button('Остаться', () => ui.closeWorldMap());
  ui.mapEl = make('div', 'ember-world', make('section', '', make('div', 'ember-sheet', canvas, spots), about, stay));
  ui.layer.append(ui.mapEl);
  (onWay ?? spots.querySelector<HTMLElement>('.is-wanted') ?? spots.querySelector('button') ?? stay).focus({
    preventScroll: true,
  });
}
export function closeWorldMap(ui: UI): void {
  ui.mapEl?.remove();
  ui.mapEl = null;
  ui.g?.closeMap();
  ui.box.focus({ preventScroll: true });
}

/** A trail of blood-red dots, drawn over the untouched map in each frame. */
export function travelAnim(
  ui: UI,
  pen: CanvasRenderingContext2D,
  W: number,
  H: number,
  from: Place,
  to: Place,
  done: () => void,
): void {
  const kept = pen.getImageData(0, 0, W, H);
  const [x0, y0, x1, y1] = [from.x * W, from.y * H, to.x * W, to.y * H];
  let t = 0;
  const draw = () => {
    if (ui.dead) return;
    t += 0.02;
    pen.putImageData(kept, 0, 0);
    pen.fillStyle = '#7a0a0a';
    for (let at = 0; at <= Math.floor(30 * t + 1e-9); at++) {
      const k = at / 30;
      pen.beginPath();
      pen.arc(x0 + (x1 - x0) * k + 30 * Math.sin(Math.PI * k), y0 + (y1 - y0) * k, 4, 0, Math.PI * 2);
      pen.fill();
    }
    if (t < 1 - 1e-9) requestAnimationFrame(draw);
    else ui.stage.life.after(300, done);
  };
  requestAnimationFrame(draw);
}

// ── What lies in a chest ──

export function renderLoot(ui: UI): void {
  const { g } = ui;
  ui.lootEl?.remove();
  ui.lootEl = null;
  if (!g?.loot) {
    if (!ui.dlgEl) ui.box.focus({ preventScroll: true });
    return;
  }
  const { obj, rec } = g.loot;
  const list = make('div', 'ember-list');
  rec.items.forEach(([id, n], at) => {
    const row = button(
      '',
      () => {
        g.takeLoot(at);
        ui.handleEvents();
        ui.renderLoot();
      },
      'ember-ware',
    );
    row.title = ITEMS[id]!.desc;
    row.append(picture(ICONS.item(id, 34), 34), make('span', '', `${ITEMS[id]!.name}${n > 1 ? ` × ${n}` : ''}`));
    list.append(row);
  });
  if (rec.gold > 0) list.append(make('p', '', picture(ICONS.ui('coin', 24), 24), ` Монет: ${rec.gold}`));
  if (rec.empty) list.append(make('p', '', 'Пусто. Кто-то был здесь до вас. Возможно, вы.'));
  const all = button(rec.empty ? 'Закрыть' : 'Взять всё', () => {
    if (!rec.empty) g.takeLoot();
    ui.closeLoot();
  });
  ui.lootEl = make(
    'div',
    'ember-loot',
    make(
      'section',
      '',
      make('h3', '', ui.objLabel({ ...obj, empty: false })),
      list,
      make('nav', '', all, ...(rec.empty ? [] : [button('Оставить', () => ui.closeLoot())])),
    ),
  );
  ui.layer.append(ui.lootEl);
  all.focus({ preventScroll: true });
}
export function closeLoot(ui: UI): void {
  ui.g?.closeLoot();
  ui.handleEvents();
}
