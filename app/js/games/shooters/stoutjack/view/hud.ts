import type { Menu } from '#kits/games/screens.ts';
import type { Line } from '#kits/games/words.ts';
import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import { hasAmmo } from '../rules/player.ts';
import type { Text, WeaponId } from '../rules/records.ts';
import { WEAPON_ORDER, WEAPONS } from '../rules/tables.ts';
import { fallsOf, t } from '../texts/texts.ts';

/** The HUD is laid out on a picture 600 units high, however wide it is. */
export const tall = 600;
export type Pen = CanvasRenderingContext2D;
type Say = (line: Line) => string;

/** 12 345 with thin gaps: made once, since it is asked for in every frame. */
export const grouped = new Intl.NumberFormat('ru-RU');

const font = (size: number, isBold = true) =>
  `${isBold ? 'bold ' : ''}${size}px "Trebuchet MS", "Liberation Sans", sans-serif`;

export interface Timers {
  /** The red of hurts and the green of what was found. */
  flash: { r: number; g: number };
  hurtT: number;
  hurts: { dir: number; t: number }[];
  toasts: { text: string; t: number }[];
  /** How long the row of weapons stays. */
  wsel: number;
  cortexa: { text: string; t: number; dur: number } | undefined;
  cortexaQueue: { text: string; wait: number }[];
  popup: { title: string; text: string; t: number } | undefined;
  /** What Jack has just said. */
  boast: { text: string; t: number } | undefined;
  hitT: number;
  killT: number;
}

export const freshTimers = (): Timers => ({
  flash: { r: 0, g: 0 },
  hurtT: 0,
  hurts: [],
  toasts: [],
  wsel: 0,
  cortexa: undefined,
  cortexaQueue: [],
  popup: undefined,
  boast: undefined,
  hitT: 0,
  killT: 0,
});

/** Answers whether the next message has just appeared. */
export function updateHudTimers(h: Timers, dt: number): boolean {
  h.flash.r = Math.max(0, h.flash.r - 1.2 * dt);
  h.flash.g = Math.max(0, h.flash.g - 1.5 * dt);
  h.hurtT = Math.max(0, h.hurtT - 1.2 * dt);
  for (const list of [h.toasts, h.hurts]) for (const one of list) one.t += dt;
  h.toasts = h.toasts.filter((one) => one.t < 3);
  h.hurts = h.hurts.filter((one) => one.t < 0.9);
  h.wsel = Math.max(0, h.wsel - dt);
  h.hitT = Math.max(0, h.hitT - dt);
  h.killT = Math.max(0, h.killT - dt);
  if (h.popup && (h.popup.t += dt) > 7) h.popup = undefined;
  if (h.cortexa && (h.cortexa.t += dt) > h.cortexa.dur) h.cortexa = undefined;
  if (h.boast && (h.boast.t += dt) > 3.6) h.boast = undefined;
  const [next] = h.cortexaQueue;
  if (next) next.wait -= dt;
  if (h.cortexa || !next || next.wait > 0) return false;
  h.cortexaQueue.shift();
  h.cortexa = { text: next.text, t: 0, dur: 2.6 + next.text.length * 0.052 };
  return true;
}

/** A telephone held upright: what lies side by side elsewhere lies below each other there. */
const isNarrow = (w: number) => w < 480;

/** Draws what was laid out for a wider screen, smaller, in the middle of a narrow one. */
export function inMiddle(pen: Pen, w: number, draw: (w: number) => void): void {
  const k = Math.min(1, w / 480);
  pen.save();
  pen.translate(0, (tall * (1 - k)) / 2);
  pen.scale(k, k);
  draw(w / k);
  pen.restore();
}

export function panel(pen: Pen, x: number, y: number, w: number, h: number, alpha = 0.55): void {
  const fill = pen.createLinearGradient(0, y, 0, y + h);
  fill.addColorStop(0, `rgba(10,30,60,${alpha})`);
  fill.addColorStop(1, `rgba(0,10,30,${alpha})`);
  pen.fillStyle = fill;
  pen.fillRect(x, y, w, h);
  pen.strokeStyle = 'rgba(120,200,255,0.55)';
  pen.lineWidth = 1.5;
  pen.strokeRect(Math.round(x) + 0.5, Math.round(y) + 0.5, Math.round(w) - 1, Math.round(h) - 1);
}

export function bigText(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  align: CanvasTextAlign = 'center',
): void {
  pen.font = font(size);
  pen.textAlign = align;
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  pen.lineWidth = Math.max(2.5, size * 0.14);
  pen.strokeStyle = 'rgba(20,10,0,0.75)';
  pen.strokeText(text, x, y);
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

/** The size at which a text fits into its room. */
function fitted(pen: Pen, text: string, size: number, room: number): number {
  pen.font = font(size);
  return Math.max(8, size * Math.min(1, room / pen.measureText(text).width));
}

export function wrap(pen: Pen, text: string, width: number): string[] {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const longer = lines.length ? `${lines.at(-1)} ${word}` : word;
    if (lines.length && pen.measureText(longer).width <= width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}

export const fmtTime = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;

/** Clears the canvas and answers how wide it is in units of the layout. */
export function begin(canvas: HTMLCanvasElement): { pen: Pen; w: number } {
  const pen = canvas.getContext('2d')!;
  const k = canvas.height / tall;
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.clearRect(0, 0, canvas.width, canvas.height);
  pen.setTransform(k, 0, 0, k, 0, 0);
  return { pen, w: canvas.width / k };
}

// ── While it is played ──

const signs: Readonly<Record<WeaponId, string>> = {
  shovel: '♠',
  colt: '‖',
  shotgun: 'I',
  double: 'II',
  tommy: '⋯',
  launcher: '◉',
  rocket: '➤',
  flamer: '♨',
  laser: '—',
  cannon: '●',
};

export interface HudOptions {
  say: Say;
  insets: { left: number; right: number };
  isTouch: boolean;
  needsClick: boolean;
}

export function drawHud(
  pen: Pen,
  w: number,
  game: Game,
  h: Timers,
  { say, insets, isTouch, needsClick }: HudOptions,
): void {
  const { player: p } = game;
  tintEdges(pen, w, h, p.power, p.hp);
  if (!p.dead) crosshair(pen, w / 2, tall / 2, game, h);
  arrows(pen, w, p.yaw, h);
  const [left, right] = [insets.left + 8, w - insets.right - 8];
  const foot = isTouch ? 44 : tall - 40;
  const isSlim = isTouch && isNarrow(w);
  // Health and armour.
  panel(pen, left, foot - 20, 172, 44, 0.5);
  const low = p.hp < 30 && Math.sin(game.time * 9) > 0;
  heart(pen, left + 24, foot + 2, low ? '#ff5030' : '#e84a3a');
  bigText(
    pen,
    `${Math.ceil(p.hp)}`,
    left + 42,
    foot + 3,
    28,
    p.hp > 100 ? '#a0e0ff' : low ? '#ff8060' : '#ffffff',
    'left',
  );
  badge(pen, left + 112, foot + 2);
  bigText(pen, `${Math.ceil(p.armor)}`, left + 128, foot + 3, 22, '#ffd860', 'left');
  // His hands stay free: there may be one on the right, or one on either side.
  const hasTwo = p.dual && p.cur === 'colt';
  const end = isTouch ? (isSlim ? w - 8 : right) : hasTwo ? w / 2 + 103 : left + 172 + 8 + 206;
  ammo(pen, end, isSlim ? 96 : foot, game, say);
  if (h.wsel > 0) selector(pen, w, game, Math.min(1, h.wsel * 3), say, isTouch);
  streak(pen, w, game, h);
  bossBar(pen, w, game, say);
  messages(pen, w, h, left, isTouch, say);
  if (needsClick) bigText(pen, say(t.clickToPlay), w / 2, tall * 0.62, 18, '#ffe8a0');
}

function tintEdges(pen: Pen, w: number, h: Timers, power: number, hp: number): void {
  const wash = (colour: string, alpha: number) => {
    if (alpha <= 0.01) return;
    const ring = pen.createRadialGradient(w / 2, tall / 2, tall * 0.3, w / 2, tall / 2, Math.hypot(w, tall) * 0.52);
    ring.addColorStop(0, `rgba(${colour},0)`);
    ring.addColorStop(1, `rgba(${colour},${alpha})`);
    pen.fillStyle = ring;
    pen.fillRect(0, 0, w, tall);
  };
  wash('220,40,20', clamp(h.flash.r * 0.75 + (hp < 30 ? 0.22 : 0)));
  wash('90,230,110', h.flash.g * 0.35);
  if (power > 0) wash('230,80,255', Math.min(0.35, power * 0.2));
}

function crosshair(pen: Pen, x: number, y: number, { player: p }: Game, h: Timers): void {
  const open = 7 + WEAPONS[p.cur].spread * 160 + Math.min(10, p.kick * 2.4);
  pen.lineCap = 'round';
  for (const [width, colour] of [
    [4, 'rgba(0,0,0,0.5)'],
    [2, h.hitT > 0 ? '#ffd040' : '#ffffff'],
  ] as const) {
    pen.lineWidth = width;
    pen.strokeStyle = colour;
    pen.beginPath();
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      pen.moveTo(x + dx * open, y + dy * open);
      pen.lineTo(x + dx * (open + 6), y + dy * (open + 6));
    }
    pen.stroke();
    if (h.killT <= 0) continue;
    const far = open + 4 + (0.22 - h.killT) * 40;
    pen.strokeStyle = width === 4 ? 'rgba(0,0,0,0.4)' : `rgba(255,110,60,${h.killT / 0.22})`;
    pen.beginPath();
    for (const [dx, dy] of [
      [1, 1],
      [-1, 1],
      [1, -1],
      [-1, -1],
    ] as const) {
      pen.moveTo(x + dx * far * 0.7, y + dy * far * 0.7);
      pen.lineTo(x + dx * (far * 0.7 + 6), y + dy * (far * 0.7 + 6));
    }
    pen.stroke();
  }
  if (p.reloadT <= 0 && !p.charging) return;
  const share = p.charging ? p.charge : 1 - p.reloadT / WEAPONS.colt.reload;
  pen.lineWidth = 3;
  pen.strokeStyle = '#ffd860';
  pen.beginPath();
  pen.arc(x, y, open + 13, -Math.PI / 2, -Math.PI / 2 + share * 2 * Math.PI);
  pen.stroke();
}

/** Where a blow came from. */
function arrows(pen: Pen, w: number, yaw: number, h: Timers): void {
  for (const { dir, t: age } of h.hurts) {
    pen.save();
    pen.translate(w / 2, tall / 2);
    pen.rotate(yaw - dir);
    pen.fillStyle = `rgba(255,70,40,${0.8 * (1 - age / 0.9)})`;
    pen.beginPath();
    pen.moveTo(0, -118);
    pen.lineTo(26, -92);
    pen.quadraticCurveTo(0, -104, -26, -92);
    pen.fill();
    pen.restore();
  }
}

function heart(pen: Pen, x: number, y: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.moveTo(x, y + 11);
  pen.bezierCurveTo(x - 20, y - 3, x - 9, y - 15, x, y - 6);
  pen.bezierCurveTo(x + 9, y - 15, x + 20, y - 3, x, y + 11);
  pen.fill();
}

function badge(pen: Pen, x: number, y: number): void {
  pen.fillStyle = '#d8a838';
  pen.beginPath();
  pen.moveTo(x - 9, y - 9);
  pen.lineTo(x + 9, y - 9);
  pen.lineTo(x + 9, y + 1);
  pen.quadraticCurveTo(x + 7, y + 9, x, y + 12);
  pen.quadraticCurveTo(x - 7, y + 9, x - 9, y + 1);
  pen.fill();
}

function ammo(pen: Pen, right: number, y: number, game: Game, say: Say): void {
  const { player: p } = game;
  const weapon = WEAPONS[p.cur];
  panel(pen, right - 206, y - 20, 206, 44, 0.5);
  bigText(pen, say(weapon.name), right - 196, y + 14, 11, '#9fd4ff', 'left');
  if (p.cur === 'colt') {
    // Every cartridge can be seen.
    const full = p.dual ? 12 : 6;
    for (let at = 0; at < full; at++) {
      const isThere = p.reloadT <= 0 && at < p.clip;
      pen.fillStyle = isThere ? '#e8b848' : 'rgba(255,255,255,0.16)';
      pen.fillRect(right - 196 + at * 15.6, y - 14, 7, 17);
      pen.fillStyle = isThere ? '#a8582a' : 'rgba(255,255,255,0.1)';
      pen.fillRect(right - 196 + at * 15.6, y - 14, 7, 5);
    }
  } else
    bigText(
      pen,
      weapon.ammo ? `${Math.floor(p.ammo[weapon.ammo])}` : '∞',
      right - 196,
      y - 5,
      24,
      hasAmmo(game, p.cur) ? '#ffffff' : '#ff7050',
      'left',
    );
}

function selector(pen: Pen, w: number, game: Game, alpha: number, say: Say, isTouch: boolean): void {
  const { player: p } = game;
  const [size, gap] = [42, 5];
  const across = isNarrow(w) ? 5 : WEAPON_ORDER.length;
  const x0 = w / 2 - ((size + gap) * across - gap) / 2;
  const top = isTouch ? (isNarrow(w) ? 160 : 78) : tall - 112;
  const chosen = p.next ?? p.cur;
  pen.globalAlpha = alpha;
  WEAPON_ORDER.forEach((id, at) => {
    const x = x0 + (at % across) * (size + gap);
    const y = top + Math.floor(at / across) * (size + gap);
    const has = p.weapons.has(id);
    panel(pen, x, y, size, size, id === chosen ? 0.9 : 0.45);
    if (id === chosen) {
      pen.strokeStyle = '#ffd860';
      pen.lineWidth = 2.5;
      pen.strokeRect(x + 1, y + 1, size - 2, size - 2);
    }
    if (has) bigText(pen, signs[id], x + size / 2, y + 17, 20, hasAmmo(game, id) ? '#ffffff' : '#a05848');
    const { ammo: kind } = WEAPONS[id];
    bigText(
      pen,
      has ? (kind ? `${Math.floor(p.ammo[kind])}` : '∞') : '·',
      x + size / 2,
      y + 34,
      10,
      has ? '#9fd4ff' : '#506080',
    );
  });
  bigText(pen, say(WEAPONS[chosen].name), w / 2, top - 12, 14, '#ffe8a0');
  pen.globalAlpha = 1;
}

function streak(pen: Pen, w: number, { streak: count, streakT, stats }: Game, h: Timers): void {
  const isSlim = isNarrow(w);
  const y = isSlim ? 360 : 52;
  bigText(pen, grouped.format(stats.score), isSlim ? 45 : w / 2, isSlim ? 98 : 20, isSlim ? 15 : 18, '#ffe070');
  if (count < 5 || streakT <= 0) return;
  // Whole sizes only: each other one would have its letters painted anew.
  const size = 2 * Math.round(12 + Math.min(11, count * 0.25) + h.killT * 20);
  bigText(pen, `×${count}`, w / 2, y, size, count > 40 ? '#ff7040' : count > 20 ? '#ffa840' : '#ffffff');
  pen.fillStyle = 'rgba(255,216,96,0.9)';
  pen.fillRect(w / 2 - 40 * (streakT / 2.2), y + 28, 80 * (streakT / 2.2), 3);
}

function bossBar(pen: Pen, w: number, { enemies }: Game, say: Say): void {
  const boss = enemies.find(({ def, dead }) => def.boss && !dead);
  if (!boss) return;
  const [width, y] = [Math.min(420, w * 0.6), isNarrow(w) ? 132 : 100];
  bigText(pen, say(boss.def.name), w / 2, y, 15, '#ffd0a0');
  pen.fillStyle = 'rgba(20,8,4,0.7)';
  pen.fillRect(w / 2 - width / 2, y + 12, width, 11);
  pen.fillStyle = boss.flash > 0 ? '#ffe0a0' : '#d8442a';
  pen.fillRect(w / 2 - width / 2 + 2, y + 14, (width - 4) * clamp(boss.hp / boss.def.hp), 7);
}

function messages(pen: Pen, w: number, h: Timers, left: number, isTouch: boolean, say: Say): void {
  if (h.cortexa) {
    const { text, t: age, dur } = h.cortexa;
    const isSlim = isNarrow(w);
    const width = isSlim ? w - 16 : Math.min(390, w * 0.46);
    const x = isSlim ? 8 : left;
    pen.font = font(14, false);
    const lines = wrap(pen, text, width - 62);
    const height = Math.max(50, 22 + lines.length * 18);
    const y = isSlim ? 162 : isTouch ? 84 : 14;
    pen.globalAlpha = clamp(Math.min(age * 5, (dur - age) * 3));
    panel(pen, x, y, width, height, 0.72);
    face(pen, x + 26, y + 26, age);
    // She types as she thinks: slowly.
    let shown = Math.floor(age * 55);
    pen.font = font(14, false);
    pen.textAlign = 'left';
    pen.textBaseline = 'middle';
    pen.fillStyle = '#d8f0ff';
    lines.forEach((line, at) => {
      pen.fillText(line.slice(0, Math.max(0, shown)), x + 52, y + 20 + at * 18);
      shown -= line.length;
    });
    pen.globalAlpha = 1;
  }
  h.toasts.slice(-4).forEach(({ text, t: age }, at) => {
    pen.globalAlpha = clamp((3 - age) * 2);
    bigText(pen, text, w / 2, tall * 0.72 + at * 20, 15, '#e8ffd8');
    pen.globalAlpha = 1;
  });
  if (h.boast) {
    const { text, t: age } = h.boast;
    pen.globalAlpha = clamp(Math.min(age * 8, (3.6 - age) * 2));
    bigText(pen, text, w / 2, tall * 0.655, fitted(pen, text, 21, w - 24), '#ffd860');
    pen.globalAlpha = 1;
  }
  if (!h.popup) return;
  pen.globalAlpha = clamp(Math.min(h.popup.t * 4, 7 - h.popup.t));
  const width = Math.min(460, w * (isNarrow(w) ? 0.95 : 0.7));
  const top = tall * (isNarrow(w) ? 0.39 : 0.2);
  pen.font = font(16, false);
  const lines = wrap(pen, h.popup.text, width - 40);
  panel(pen, w / 2 - width / 2, top, width, 50 + lines.length * 21, 0.8);
  const title = `★ ${h.popup.title || say(t.secretFound)} ★`;
  bigText(pen, title, w / 2, top + 22, fitted(pen, title, 17, width - 16), '#ffd040');
  lines.forEach((line, at) => {
    bigText(pen, line, w / 2, top + 50 + at * 21, 15, '#ffffff');
  });
  pen.globalAlpha = 1;
}

/** Cortexa: a lamp, a lens, and an expression. */
function face(pen: Pen, x: number, y: number, age: number): void {
  pen.fillStyle = '#b8a888';
  pen.fillRect(x - 17, y - 16, 34, 32);
  pen.fillStyle = '#0c2030';
  pen.fillRect(x - 13, y - 12, 26, 19);
  const isBlinking = age % 2.6 < 0.12;
  pen.fillStyle = '#60e8ff';
  for (const dx of [-6, 6]) pen.fillRect(x + dx - 2.5, y - (isBlinking ? 4 : 7), 5, isBlinking ? 1.5 : 6);
  pen.fillRect(x - 6, y + 3 + (Math.sin(age * 22) > 0 && age < 2 ? 1 : 0), 12, 1.6);
  pen.fillStyle = '#d84a30';
  pen.fillRect(x - 13, y + 10, 5, 3);
  pen.fillStyle = '#4a9a50';
  pen.fillRect(x - 5, y + 10, 5, 3);
}

// ── Menus ──

export interface Page extends Menu {
  id: string;
  chosen: number;
}

/** Where a line lies; the menu stands in the middle, and long ones are closer. */
export function placeOf(index: number, { lines }: Menu, w: number) {
  const height = Math.min(34, 380 / lines.length);
  const top = 330 - (lines.length * height) / 2 + 30;
  const width = Math.min(460, w - 20);
  return { x: w / 2 - width / 2, y: top + index * height, width, height };
}

/** Where values stand: a click left of here makes them smaller, right of it larger. */
export const middleOf = (w: number): number => w / 2 + Math.min(460, w - 20) * 0.26;

export function drawMenu(pen: Pen, w: number, menu: Page, say: Say, time: number): void {
  const isMain = menu.id === 'main';
  if (!isMain) {
    pen.fillStyle = 'rgba(8,4,0,0.5)';
    pen.fillRect(0, 0, w, tall);
  }
  if (isMain) logo(pen, w, say, time);
  else if (menu.title)
    bigText(
      pen,
      say(menu.title),
      w / 2,
      placeOf(0, menu, w).y - 32,
      fitted(pen, say(menu.title), 28, w - 24),
      '#ffd040',
    );
  const first = placeOf(0, menu, w);
  panel(pen, first.x - 8, first.y - 8, first.width + 16, first.height * menu.lines.length + 16, isMain ? 0.42 : 0.7);
  menu.lines.forEach((line, at) => {
    const { x, y, width, height } = placeOf(at, menu, w);
    const isText = !line.act && !line.step;
    const isChosen = at === menu.chosen && !isText;
    const size = Math.min(isText ? 14 : 19, height * 0.62);
    if (isChosen) {
      pen.fillStyle = 'rgba(255,190,60,0.22)';
      pen.fillRect(x, y + 1, width, height - 2);
    }
    const colour = line.isDisabled ? '#708090' : isChosen ? '#ffe070' : isText ? '#b8d8ec' : '#ffffff';
    const value = line.value?.();
    const label = say(line.label);
    if (value === undefined) {
      bigText(pen, label, w / 2, y + height / 2, fitted(pen, label, size, width - 12), colour);
      return;
    }
    const shade = isChosen ? '#ffe070' : '#9fd4ff';
    const room = width * (line.step ? 0.56 : 0.74);
    bigText(pen, label, x + 14, y + height / 2, fitted(pen, label, size, room), colour, 'left');
    if (line.step) bigText(pen, `‹ ${say(value)} ›`, middleOf(w), y + height / 2, size, shade);
    else bigText(pen, say(value), x + width - 14, y + height / 2, size, shade, 'right');
  });
}

function logo(pen: Pen, w: number, say: Say, time: number): void {
  const size = Math.min(84, w * 0.115);
  const y = 92;
  pen.font = `900 ${size}px "Arial Black", "Trebuchet MS", "Liberation Sans", sans-serif`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  const text = 'STOUTJACK';
  pen.lineJoin = 'round';
  for (const [dy, width, colour] of [
    [7, 14, '#2a1204'],
    [0, 10, '#7a3410'],
  ] as const) {
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.strokeText(text, w / 2, y + dy);
  }
  const fill = pen.createLinearGradient(0, y - size / 2, 0, y + size / 2);
  fill.addColorStop(0, '#fff4b8');
  fill.addColorStop(0.48, '#ffc040');
  fill.addColorStop(0.52, '#e07818');
  fill.addColorStop(1, '#b83a10');
  pen.fillStyle = fill;
  pen.fillText(text, w / 2, y);
  const half = pen.measureText(text).width / 2;
  const shine = ((time * 0.35) % 2) * half * 2 - half;
  if (shine < half) {
    pen.fillStyle = 'rgba(255,255,255,0.7)';
    pen.fillRect(w / 2 + shine, y - size * 0.4, 3, size * 0.1);
  }
  bigText(pen, '98', w / 2 + half + 4, y - size * 0.42, size * 0.42, '#e84a3a');
  bigText(pen, say(t.motto), w / 2, y + size * 0.72 + 6, fitted(pen, say(t.motto), 17, w - 20), '#ffe8c0');
}

// ── Ends ──

export function drawStats(
  pen: Pen,
  w: number,
  { stats, def }: Game,
  statsT: number,
  { say, isTouch, isBest }: { say: Say; isTouch: boolean; isBest: boolean },
): void {
  pen.fillStyle = 'rgba(0,0,0,0.6)';
  pen.fillRect(0, 0, w, tall);
  inMiddle(pen, w, (w) => {
    bigText(pen, say(t.levelDone), w / 2, tall * 0.2, 44, '#ffd040');
    bigText(pen, say(def.name).toUpperCase(), w / 2, tall * 0.28, 24, '#ffffff');
    const rows: [Line, string][] = [
      [t.kills, `${stats.kills} / ${stats.total}`],
      [t.secrets, `${stats.secrets} / ${stats.secretsTotal}`],
      [t.time, fmtTime(stats.time)],
      [t.score, grouped.format(stats.score)],
      [t.streak, `×${stats.streak}`],
      [t.aim, `${stats.shots ? Math.min(100, Math.round((100 * stats.hits) / stats.shots)) : 0} %`],
    ];
    rows.forEach(([label, value], at) => {
      if (statsT < 0.3 + 0.35 * at) return;
      const y = tall * 0.4 + 42 * at;
      bigText(pen, say(label), w / 2 - 20, y, 26, '#9fd4ff', 'right');
      bigText(pen, value, w / 2 + 20, y, 26, '#ffffff', 'left');
    });
    if (statsT < 1.5) return;
    bigText(pen, say(fallsOf(stats.falls)), w / 2, tall * 0.805, 15, stats.falls ? '#ffb090' : '#a0ffa0');
    if (isBest) bigText(pen, say(t.best), w / 2, tall * 0.335, 15, '#a0ffa0');
    bigText(pen, say(isTouch ? t.nextTouch : t.next), w / 2, tall * 0.85, 18, '#ffe8a0');
  });
}

export function drawVictory(pen: Pen, w: number, score: number | undefined, victoryT: number, say: Say): void {
  pen.fillStyle = `rgba(0,0,0,${Math.min(0.85, 0.3 * victoryT)})`;
  pen.fillRect(0, 0, w, tall);
  const lines: readonly Text[] = t.victory;
  lines.forEach((line, at) => {
    if (victoryT <= 1.2 * at) return;
    const colour = at === lines.length - 1 ? '#ffd040' : '#ffffff';
    let size = at ? 20 : 30;
    for (pen.font = font(size); pen.measureText(say(line)).width > w - 30 && size > 9; ) pen.font = font(--size);
    bigText(pen, say(line), w / 2, tall * 0.3 + 40 * at, size, colour);
  });
  if (score !== undefined) bigText(pen, `${say(t.score)}: ${grouped.format(score)}`, w / 2, tall * 0.75, 24, '#ffe070');
}
