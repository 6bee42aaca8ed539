/*
 * Paints all that lies flat over the picture: sights, wounds, speech, compass, health, weapon,
 * messages and the action on offer. The game and a HudState are read afresh for each drawing and
 * painted part by part, later parts over earlier ones. drawHud sets the scale once, and the parts
 * rely on it: their w and h are scaled units, not pixels. A part that fades its text sets the
 * alpha back to 1 for the next. Only the line breaks of texts are remembered between drawings.
 */
import { keyLabel } from '#kits/games/key-label.ts';
import { turnBetween, yawTo } from '#kits/games/minds.ts';
import type { Words } from '#kits/games/words.ts';
import { type Camera, project } from '#lib/gpu/camera.ts';
import { clamp } from '#lib/numbers.ts';
import { t } from '../front/texts.ts';
import { reading } from '../rules/anomalies.ts';
import { ammoCount, inSlot } from '../rules/bag.ts';
import { clockText } from '../rules/daylight.ts';
import type { Game } from '../rules/game.ts';
import { IT } from '../rules/items.ts';
import type { Actor, Stash } from '../rules/records.ts';
import { markers } from '../story/hooks.ts';
import { newsTime, readingTime } from '../story/lines.ts';
import { inHand } from './hands.ts';
import { isScoped } from './renderer.ts';

export interface Toast {
  text: string;
  color: string;
  t: number;
}
export interface Sub {
  who: string;
  text: string;
  uid: number;
  x: number;
  y: number;
  z: number;
  t: number;
}
export interface Aim {
  name: string;
  sub: string;
  att: number;
}

/**
 * Mind the timers: t is an age that grows in toasts, subs and news, but the time left in hurts.
 */
export interface HudState {
  words: Words;
  useKey: string;
  camera: Camera;
  flash: { r: number; w: number };
  /**
   * Without a dir the hurt has no arrow.
   */
  hurts: readonly { dir: number | undefined; t: number }[];
  toasts: readonly Toast[];
  subs: readonly Sub[];
  news: { from: string; text: string; t: number } | undefined;
  aim: Aim | undefined;
  detBlink: number;
  /** No window is open: the hand can do what is offered. */
  isFree: boolean;
}

type Pen = CanvasRenderingContext2D;
const paper = '#dfe0c8';
const dim = 'rgba(223,224,200,0.6)';
const back = 'rgba(16,20,16,0.5)';
const letters = '"Trebuchet MS", "Liberation Sans", sans-serif';

function write(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  colour: string,
  align: CanvasTextAlign = 'left',
  widest = 1000,
): void {
  // The dark copy, one unit down and right, keeps letters readable on bright ground. Text wider
  // than the limit is squeezed, not cut. Alignment and fill colour stay changed afterwards.
  pen.textAlign = align;
  pen.fillStyle = 'rgba(0,0,0,0.8)';
  pen.fillText(text, x + 1, y + 1, widest);
  pen.fillStyle = colour;
  pen.fillText(text, x, y, widest);
}

const breaks = new Map<string, readonly string[]>();

/** Measuring words is slow: a text is broken once, and then only looked up as long as it is shown. */
function wrapped(pen: Pen, text: string, width: number): readonly string[] {
  // The font is part of the key because it changes the widths, so it must be set before the call.
  const key = `${pen.font} ${width} ${text}`;
  const known = breaks.get(key);
  if (known) return known;
  const rows: string[] = [''];
  for (const word of text.split(' ')) {
    // The trim drops the space before the first word of a row. A word too wide for a row is not
    // split.
    const longer = `${rows.at(-1)} ${word}`.trim();
    if (pen.measureText(longer).width > width) rows.push(word);
    else rows[rows.length - 1] = longer;
  }
  // Emptied as a whole, which is simpler than tracking age: texts still on show are measured once
  // more.
  if (breaks.size > 40) breaks.clear();
  breaks.set(key, rows);
  return rows;
}

const size = (pen: Pen, points: number, weight = 'bold') => {
  pen.font = `${weight} ${points}px ${letters}`;
};

export function clearHud(canvas: HTMLCanvasElement): void {
  canvas.getContext('2d')!.clearRect(0, 0, canvas.width, canvas.height);
}

/** All of it is measured in lines of 540, or fewer in a small window: letters stay sharp and large enough to read. */
export function drawHud(canvas: HTMLCanvasElement, game: Game, state: HudState): void {
  const pen = canvas.getContext('2d')!;
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.clearRect(0, 0, canvas.width, canvas.height);
  // A canvas 1080 high gives a scale of 2 and an h of 540. One 400 high, at a pixel ratio of 1,
  // gives 0.9 and an h of 444. That is why the parts count from the edges and the middle.
  const scale = Math.max(canvas.height / 540, 0.9 * Math.min(2, devicePixelRatio || 1));
  pen.setTransform(scale, 0, 0, scale, 0, 0);
  const [w, h] = [canvas.width / scale, canvas.height / scale];
  const { player, cur } = game;
  // One kind of sight at most, and the binocular goes first.
  if (cur === 'binoc' && player.aim > 0.85) drawBinoc(pen, game, w, h);
  else if (isScoped(game)) scope(pen, w, h);
  else if (!player.dead && state.isFree) cross(pen, game, w, h);
  wounds(pen, game, state, w, h);
  size(pen, 13);
  subtitles(pen, state, w, h);
  // The dead still see their wounds and read what is said, but nothing more.
  if (player.dead) return;
  compass(pen, game, w);
  body(pen, game, state, h);
  weapon(pen, game, w, h);
  toasts(pen, state, w);
  newsCard(pen, state, w);
  if (state.isFree) prompt(pen, game, state, w, h);
}

/** Two circles and a distance. */
export function drawBinoc(pen: Pen, game: Game, w: number, h: number): void {
  const { player } = game;
  const [r, off] = [0.34 * h, 0.23 * h];
  pen.fillStyle = '#000';
  pen.beginPath();
  pen.rect(0, 0, w, h);
  // Both openings as one: where they meet, nothing is covered either.
  pen.moveTo(w / 2, h / 2 + Math.sqrt(r * r - off * off));
  // The circles cross a quarter of h above and below the middle. This arc runs from the lower
  // crossing around the left to the upper one, and the next returns around the right. Two full
  // circles would overlap, and the even-odd rule would paint the overlap black.
  pen.arc(w / 2 - off, h / 2, r, Math.acos(off / r), 2 * Math.PI - Math.acos(off / r));
  pen.arc(w / 2 + off, h / 2, r, Math.PI + Math.acos(off / r), Math.PI - Math.acos(off / r));
  pen.fill('evenodd');
  pen.strokeStyle = 'rgba(120,255,120,0.6)';
  pen.lineWidth = 1;
  pen.beginPath();
  pen.moveTo(w / 2 - 40, h / 2);
  pen.lineTo(w / 2 + 40, h / 2);
  pen.moveTo(w / 2, h / 2 - 30);
  pen.lineTo(w / 2, h / 2 + 30);
  pen.stroke();
  // Looks up to 500 ahead; where nothing is hit, dashes stand for the distance.
  const hit = game.trace([player.x, game.eye, player.z], game.forward(), 500);
  size(pen, 14);
  pen.textAlign = 'center';
  pen.fillStyle = '#80ff80';
  pen.fillText(hit ? `${Math.round(hit.t)} m` : '---', w / 2, h / 2 + 60);
}

function scope(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#000';
  pen.beginPath();
  pen.rect(0, 0, w, h);
  // Moves to where the circle begins, or a line would join it to the rectangle.
  pen.moveTo(w / 2 + h * 0.42, h / 2);
  pen.arc(w / 2, h / 2, h * 0.42, 0, 2 * Math.PI);
  pen.fill('evenodd');
  pen.strokeStyle = 'rgba(0,0,0,0.85)';
  pen.lineWidth = 1.2;
  pen.beginPath();
  // In parts of h from the middle. Three lines stop 0.02 short of the centre; the upper one ends
  // at 0.3 and leaves the view above the target open.
  for (const [x0, y0, x1, y1] of [
    [-0.42, 0, -0.02, 0],
    [0.02, 0, 0.42, 0],
    [0, 0.02, 0, 0.42],
    [0, -0.42, 0, -0.3],
  ] as const) {
    pen.moveTo(w / 2 + x0 * h, h / 2 + y0 * h);
    pen.lineTo(w / 2 + x1 * h, h / 2 + y1 * h);
  }
  pen.stroke();
}

function cross(pen: Pen, game: Game, w: number, h: number): void {
  const { player, cur } = game;
  // Once a weapon is raised its own sights take over; a knife has none.
  if (player.aim > 0.7 && cur !== 'knife') return;
  const def = IT[inHand(game)];
  // Standing still with a spread of 1 the gap is 6.2; at a speed of 4 it grows to 10.6. Empty
  // hands count as a spread of 1.
  const gap = 4 + (def?.spread ?? 1) * 2.2 + Math.hypot(player.vx, player.vz) * 1.1 + player.w.kick * 4;
  pen.fillStyle = 'rgba(232,234,210,0.75)';
  for (const side of [-1, 1]) {
    // The left and upper strokes are moved by their own length, so that all four begin at the gap
    // and point outwards.
    pen.fillRect(w / 2 + side * gap - (side < 0 ? 6 : 0), h / 2 - 0.7, 6, 1.4);
    pen.fillRect(w / 2 - 0.7, h / 2 + side * gap - (side < 0 ? 6 : 0), 1.4, 6);
  }
  pen.fillRect(w / 2 - 0.7, h / 2 - 0.7, 1.4, 1.4);
}

function wounds(pen: Pen, { player }: Game, { hurts, flash }: HudState, w: number, h: number): void {
  // Red begins below 35 health: 7 left gives 0.32, and none gives 0.4. A fresh hit does not add to
  // it; the stronger of the two shows.
  const strength = Math.max(clamp((35 - player.hp) / 35) * 0.4, flash.r * 0.8);
  if (strength > 0.01) {
    const edge = pen.createRadialGradient(w / 2, h / 2, h * 0.32, w / 2, h / 2, h * 0.95);
    edge.addColorStop(0, 'rgba(110,0,0,0)');
    edge.addColorStop(1, `rgba(110,0,0,${strength})`);
    pen.fillStyle = edge;
    pen.fillRect(0, 0, w, h);
  }
  if (flash.w > 0.01) {
    pen.fillStyle = `rgba(236,242,255,${flash.w * 0.7})`;
    pen.fillRect(0, 0, w, h);
  }
  for (const { dir, t: left } of hurts) {
    if (dir === undefined) continue;
    pen.save();
    pen.translate(w / 2, h / 2);
    // The arrow is drawn above the middle and then turned around it. Yaw grows to the left, canvas
    // angles grow to the right, hence the minus.
    pen.rotate(-turnBetween(player.yaw, dir));
    pen.fillStyle = `rgba(210,50,30,${clamp(left)})`;
    pen.beginPath();
    pen.moveTo(-24, -92);
    pen.quadraticCurveTo(0, -108, 24, -92);
    pen.quadraticCurveTo(0, -100, -24, -92);
    pen.fill();
    pen.restore();
  }
}

/** Who speaks, and what: over his head as long as one sees him, and always below. */
function subtitles(pen: Pen, { subs, camera }: HudState, w: number, h: number): void {
  // The newest stands lowest and older ones are stacked above it. The list is copied before it is
  // reversed, as it belongs to the caller.
  let bottom = h - 92;
  for (const { who, text, x, y, z, t: age } of [...subs].reverse()) {
    // Fades in within a sixth of a second and out over the last half second.
    pen.globalAlpha = clamp((readingTime(text) - age) * 2) * clamp(age * 6);
    // The place on the screen comes in shares of 0 to 1. The dots are left out when the speaker is
    // behind the camera or too near an edge.
    const [px, py, depth] = project(camera, [x, y + 0.2, z], w / h);
    if (depth > 0 && px > 0.02 && px < 0.98 && py > 0.02 && py < 0.9) {
      pen.fillStyle = 'rgba(232,234,210,0.8)';
      for (let dot = -1; dot < 2; dot++) pen.fillRect(px * w + dot * 5 - 1, py * h, 2.4, 2.4);
    }
    size(pen, 13, 'normal');
    const rows = wrapped(pen, `${who}: ${text}`, Math.min(520, w - 60));
    // An edge: the hands below are as light as the letters.
    pen.textAlign = 'center';
    pen.strokeStyle = 'rgba(0,0,0,0.7)';
    pen.lineWidth = 3;
    pen.lineJoin = 'round';
    for (const [at, row] of rows.entries()) {
      // Counts up from the last row: three rows stand 34, 17 and 0 above the bottom.
      const y = bottom - (rows.length - 1 - at) * 17;
      pen.strokeText(row, w / 2, y);
      write(pen, row, w / 2, y, at === 0 ? '#f4eed0' : paper, 'center');
    }
    bottom -= rows.length * 17 + 5;
    pen.globalAlpha = 1;
    // Keeps the middle of the view free. With an h of 540 that is seven speeches of one row.
    if (bottom < h * 0.58) return;
  }
}

function compass(pen: Pen, game: Game, w: number): void {
  const { player } = game;
  const half = 150;
  pen.fillStyle = back;
  pen.fillRect(w / 2 - half, 8, half * 2, 20);
  pen.save();
  pen.beginPath();
  pen.rect(w / 2 - half, 2, half * 2, 46);
  // Letters and ticks are drawn for the full circle, and the clip hides those outside the strip.
  // It must be lifted before the clock, which stands to the right of it.
  pen.clip();
  // 105 units per radian: the strip shows about 82 degrees to each side, so a point at a right
  // angle is just out of sight.
  const spot = (yaw: number) => w / 2 - turnBetween(player.yaw, yaw) * 105;
  // In the order of growing yaw, which goes from north to west.
  const names = game.lang === 'en' ? ['N', 'W', 'S', 'E'] : ['С', 'З', 'Ю', 'В'];
  size(pen, 12);
  // A mark every 15 degrees: a letter on each sixth, a longer tick on each third.
  for (let at = 0; at < 24; at++) {
    const x = spot((at / 24) * 2 * Math.PI);
    if (at % 6 === 0) write(pen, names[at / 6]!, x, 22, paper, 'center');
    else {
      pen.fillStyle = dim;
      pen.fillRect(x, 14, 1, at % 3 ? 4 : 8);
    }
  }
  const told: number[] = [];
  // The zeros keep the sorting sound for markers without a place, which are skipped right after.
  const far = ({ x = 0, z = 0 }) => Math.hypot(x - player.x, z - player.z);
  for (const { q, main, x, z } of markers(game).sort((a, b) => far(a) - far(b))) {
    if (x === undefined || z === undefined || (!main && q !== game.activeQuest)) continue;
    // A goal outside the strip sticks to its end and still tells which way to turn.
    const at = clamp(spot(yawTo(player, { x, z })), w / 2 - half + 13, w / 2 + half - 13);
    const isChosen = q === game.activeQuest;
    pen.fillStyle = isChosen ? '#f0b030' : 'rgba(216,208,160,0.55)';
    pen.beginPath();
    pen.moveTo(at, 28);
    pen.lineTo(at - 5, 18);
    pen.lineTo(at + 5, 18);
    pen.fill();
    // Markers come nearest first, so where two distances would overlap, the farther one loses its
    // number.
    if (!isChosen || told.some((other) => Math.abs(other - at) < 24)) continue; // The nearest one counts.
    told.push(at);
    size(pen, 11);
    write(pen, `${Math.round(far({ x, z }))}`, at, 41, '#f0c860', 'center');
  }
  pen.restore();
  size(pen, 11);
  write(pen, clockText(game.time), w / 2 + half + 8, 22, dim);
}

function body(pen: Pen, game: Game, { detBlink }: HudState, h: number): void {
  const { player } = game;
  pen.fillStyle = back;
  pen.fillRect(12, h - 66, 178, 54);
  const bar = (y: number, high: number, share: number, colour: string) => {
    pen.fillStyle = 'rgba(0,0,0,0.5)';
    pen.fillRect(22, y, 128, high);
    pen.fillStyle = colour;
    pen.fillRect(22, y, 128 * clamp(share), high);
  };
  bar(h - 56, 9, player.hp / 100, player.hp > 50 ? '#8aa858' : player.hp > 25 ? '#c89a3a' : '#c03c2c');
  bar(h - 42, 4, player.stamina / 100, player.exhausted ? '#a86a4a' : '#b8b890');
  size(pen, 11);
  // Rounded up: with 0.4 left it says 1, not 0.
  write(pen, `${Math.ceil(player.hp)}`, 184, h - 47, paper, 'right');
  // What is wrong, and only then.
  const pulse = 0.65 + 0.35 * Math.sin(game.realT * 6);
  // Text, colour and alpha. Some signs pulse while harm goes on, others fade in: a dose of 35
  // shows at half strength and is full from 45, food of 0.2 shows at 0.6.
  const signs: [string, string, number][] = [
    [game.lang === 'en' ? 'blood' : 'кровь', '#e05040', player.bleed > 0.05 ? pulse : 0],
    [game.lang === 'en' ? 'dose' : 'доза', '#e0d050', player.radIn > 0.05 ? pulse : clamp((player.rad - 25) / 20)],
    [game.lang === 'en' ? 'food' : 'голод', '#d8944a', clamp((0.3 - player.food) * 6)],
    [game.lang === 'en' ? 'low' : 'низко', '#9ab0a0', player.crouch > 0.5 ? 1 : 0],
  ];
  let x = 22;
  for (const [text, colour, alpha] of signs) {
    // A sign that is off takes no room, so the others move up to the left.
    if (alpha <= 0.05) continue;
    pen.globalAlpha = alpha;
    write(pen, text, x, h - 21, colour);
    pen.globalAlpha = 1;
    x += pen.measureText(text).width + 8;
  }
  const { near, isArt } = reading(game);
  if (near <= 0 && !isArt) return;
  // Dark between blinks. An artefact shows blue while near is below 0.6; from there on the warning
  // goes first, amber and then red above 0.8.
  pen.fillStyle =
    detBlink > 0 ? (isArt && near < 0.6 ? '#60d0ff' : near > 0.8 ? '#ff5030' : '#f0c040') : 'rgba(60,64,54,0.9)';
  pen.beginPath();
  pen.arc(176, h - 25, 5, 0, 7);
  pen.fill();
}

function weapon(pen: Pen, game: Game, w: number, h: number): void {
  const id = inHand(game);
  if (!id) return;
  const def = IT[id]!;
  pen.fillStyle = back;
  pen.fillRect(w - 190, h - 66, 178, 54);
  size(pen, 12);
  write(pen, game.inLanguage(def.name), w - 22, h - 50, paper, 'right');
  // Only these two slots hold a weapon with a magazine to count.
  const record = game.cur === 'pistol' || game.cur === 'rifle' ? inSlot(game, game.cur) : undefined;
  if (record?.ammo) {
    size(pen, 24);
    write(pen, `${record.mag}`, w - 72, h - 22, record.mag ? '#f0ecd0' : '#e06040', 'right');
    size(pen, 14);
    write(pen, `/ ${ammoCount(game, record.ammo)}`, w - 66, h - 23, dim);
    size(pen, 11);
    const mode = def.modes![record.mode ?? 0]!;
    // Mode 0 is written as A, and the mode is left out where there is no choice. The name is
    // squeezed harder once the magazine has two digits, since the large number then reaches
    // further left.
    write(
      pen,
      `${game.inLanguage(IT[record.ammo]!.name)}${def.modes!.length > 1 ? ` · ${mode === 0 ? 'A' : mode}` : ''}`,
      w - 182,
      h - 36,
      paper,
      'left',
      record.mag! > 9 ? 80 : 92,
    );
    const { state, t: left } = game.player.w;
    if (state === 'reload') {
      pen.fillStyle = '#c8c890';
      pen.fillRect(w - 190, h - 12, 178 * clamp(1 - left / def.reload!), 2);
    }
  } else if (id === 'bolt') {
    size(pen, 22);
    write(pen, '∞', w - 22, h - 22, '#f0ecd0', 'right');
  } else if (def.kind === 'grenade') {
    size(pen, 22);
    // Each grenade is an entry of its own, so entries are counted, not amounts.
    write(pen, `${game.inv.filter((one) => one.id === id).length}`, w - 22, h - 22, '#f0ecd0', 'right');
  }
}

/**
 * Shared with the toasts, which break their rows early enough to stay clear of the card.
 */
const newsWidth = (w: number) => Math.min(300, w * 0.36);

/** On the right, where neither people speak nor news arrive. */
function toasts(pen: Pen, { toasts: list }: HudState, w: number): void {
  size(pen, 13);
  let y = 64;
  // The six newest, with the latest on top.
  for (const { text, color, t: age } of [...list].reverse().slice(0, 6)) {
    pen.globalAlpha = clamp((readingTime(text) - age) * 2);
    for (const row of wrapped(pen, text, w - newsWidth(w) - 40)) {
      write(pen, row, w - 14, y, color, 'right');
      y += 18;
    }
    pen.globalAlpha = 1;
  }
}

function newsCard(pen: Pen, { news }: HudState, w: number): void {
  if (!news) return;
  const { from, text, t: age } = news;
  size(pen, 12, 'normal');
  const width = newsWidth(w);
  // At a width of 960 the card ends before the compass and sits at 12; at 700 they would meet, and
  // it moves down to 48.
  const top = w / 2 - 150 < width + 20 ? 48 : 12; // Below the compass where they would meet.
  const rows = wrapped(pen, text, width - 18);
  pen.globalAlpha = clamp(age * 4) * clamp((newsTime(text) - age) * 2);
  pen.fillStyle = 'rgba(18,24,20,0.78)';
  pen.fillRect(12, top, width, 30 + rows.length * 15);
  pen.fillStyle = '#8ab070';
  pen.fillRect(12, top, 3, 30 + rows.length * 15);
  size(pen, 12);
  write(pen, from, 22, top + 16, '#a8c890');
  size(pen, 12, 'normal');
  for (const [at, row] of rows.entries()) write(pen, row, 22, top + 32 + at * 15, paper);
  pen.globalAlpha = 1;
}

function prompt(pen: Pen, game: Game, { words, useKey, aim }: HudState, w: number, h: number): void {
  const { focus } = game;
  if (focus) {
    // An item carries only its id, so its name comes from the table; the others bring their own.
    const name =
      focus.kind === 'item'
        ? IT[(focus.o as { id: string }).id]!.name
        : (focus.o as { name: readonly [string, string] }).name;
    // A body is empty without goods and money. A stash is called empty only once it has been
    // opened, so the label does not tell beforehand.
    const isEmpty =
      (focus.kind === 'body' && !(focus.o as Actor).inv.length && !(focus.o as Actor).money) ||
      (focus.kind === 'stash' && (focus.o as Stash).opened && !(focus.o as Stash).items.length);
    // A new kind of focus needs its verb here.
    const verb = { item: t.take, stash: t.open, body: t.search, talk: t.talk, wounded: t.help }[focus.kind];
    size(pen, 14);
    write(
      pen,
      `[${words.say(keyLabel(useKey))}] ${words.say(verb)}: ${game.inLanguage(name)}${isEmpty ? ` (${words.say(t.empty).toLowerCase()})` : ''}`,
      w / 2,
      h * 0.63,
      '#f0ecd0',
      'center',
    );
  }
  // What is aimed at gives way to an offer, except at a stash, where both are shown one above the
  // other.
  if (!aim || (focus && focus.kind !== 'stash')) return;
  const colour = aim.att < 0 ? '#e07058' : aim.att > 0 ? '#98c878' : '#d8d4a8';
  size(pen, 13);
  write(pen, aim.name, w / 2, h * 0.5 + 42, colour, 'center');
  size(pen, 11, 'normal');
  write(pen, aim.sub, w / 2, h * 0.5 + 57, dim, 'center');
}
