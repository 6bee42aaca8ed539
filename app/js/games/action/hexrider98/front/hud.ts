/*
 * Draws what lies over the picture on a 2D canvas: life, purse, style, items, boss, announcements,
 * hints and the text of scenes. drawHud is the way in: it clears the canvas, then either draws a
 * scene alone or calls the other parts one after the other, later ones covering earlier ones.
 * HudState lives on between frames, and the drawing itself ages its timers and eases its numbers,
 * so drawHud must run once per frame with the seconds that have passed. Sizes are written for a
 * picture of 800 by 560 and multiplied by the scale s.
 */
import { clamp } from '#lib/numbers.ts';
import { heartOf } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { ItemId } from '../rules/records.ts';
import { GRADES, ITEMS, RANKS, SKILLS, STYLE_MAX } from '../rules/tables.ts';
import type { Renderer } from '../view/renderer.ts';
import { withOwnKeys } from './controls.ts';

type Pen = CanvasRenderingContext2D;
export const face = '"Georgia", "Liberation Serif", "DejaVu Serif", serif';

/** What is announced, and what the choir answers. */
export interface Card {
  text: string;
  /**
   * Syllables parted by hyphens, which drawCards brings in one by one; if empty, nobody answers.
   */
  choir: string;
  /**
   * Seconds since it appeared; at 2.1 the card is dropped.
   */
  t: number;
}
/** What somebody still has to say. */
export interface Popup {
  text: string;
  /**
   * A place in the world, not on the screen: it is projected anew each frame, so the words stay
   * with their speaker's place when the camera turns.
   */
  x: number;
  y: number;
  z: number;
  t: number;
}
export interface HudState {
  /**
   * The number in the purse as it is drawn, which may still be on its way to the real one.
   */
  orbShown: number;
  /**
   * The colour has channels from 0 to 1; a is its strength and fades by 1.6 a second.
   */
  flash: { c: readonly number[]; a: number };
  cards: Card[];
  popups: Popup[];
  hurt: number;
  /**
   * The share of life that the pale bar shows, which lags behind the real one.
   */
  health: number;
}
/**
 * The purse starts at the given number, so it does not count up from 0 at the beginning.
 */
export const freshHud = (orbs: number): HudState => ({
  orbShown: orbs,
  flash: { c: [1, 1, 1], a: 0 },
  cards: [],
  popups: [],
  hurt: 0,
  health: 1,
});

// biome-ignore lint/complexity/useMaxParams: a text and how it looks
export function write(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  align: CanvasTextAlign = 'left',
  style = 'bold',
): void {
  pen.font = `${style} ${size}px ${face}`;
  pen.textAlign = align;
  pen.lineJoin = 'round';
  pen.strokeStyle = 'rgba(10,4,10,0.85)';
  pen.lineWidth = Math.max(2, size * 0.2);
  // The dark outline goes first, so that the fill covers its inner half and the letters keep their
  // full shape.
  pen.strokeText(text, x, y);
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

/** Breaks a text into lines that fit. */
function wrap(pen: Pen, text: string, width: number): string[] {
  // Widths are measured with whatever font the pen has now, so the caller must set the font
  // before. A single word that is too wide still gets a line of its own and runs over.
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const longer = lines.length ? `${lines.at(-1)} ${word}` : word;
    if (lines.length && pen.measureText(longer).width <= width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}

function bar(
  pen: Pen,
  x: number,
  y: number,
  width: number,
  height: number,
  share: number,
  colours: readonly [string, string],
): void {
  const slant = height * 0.6;
  // A slanted piece of the bar between two distances from its left end; frame and filling share
  // it, so their slopes agree.
  const shape = (from: number, to: number) => {
    pen.beginPath();
    pen.moveTo(x + from + slant, y);
    pen.lineTo(x + to + slant, y);
    pen.lineTo(x + to, y + height);
    pen.lineTo(x + from, y + height);
    pen.closePath();
  };
  shape(-2, width + 2);
  pen.fillStyle = 'rgba(12,6,14,0.72)';
  pen.fill();
  pen.strokeStyle = '#c89a48';
  pen.lineWidth = Math.max(1, height * 0.09);
  pen.stroke();
  // An empty bar keeps its frame. A share above 1 is cut, so the filling never leaves the frame.
  if (share <= 0) return;
  const fill = pen.createLinearGradient(0, y, 0, y + height);
  fill.addColorStop(0, colours[0]);
  fill.addColorStop(1, colours[1]);
  shape(0, width * Math.min(1, share));
  pen.fillStyle = fill;
  pen.fill();
}

/** The purse: its number runs after what is really in it. */
export function drawOrbs(pen: Pen, width: number, s: number, state: HudState, { save }: Game, dt: number): void {
  // Each frame closes a part of the gap: at 60 frames a second 8/60, about 13 percent. The limit
  // of 1 keeps a long frame from shooting past the goal.
  state.orbShown += (save.orbs - state.orbShown) * Math.min(1, 8 * dt);
  // Easing alone would only come nearer and nearer; within half an orb the number jumps to its
  // goal.
  if (Math.abs(save.orbs - state.orbShown) < 0.5) state.orbShown = save.orbs;
  const [x, y] = [width - 30 * s, 34 * s];
  const glow = pen.createRadialGradient(x - 113 * s, y - 9 * s, 1, x - 110 * s, y - 6 * s, 10 * s);
  glow.addColorStop(0, '#ffb0a0');
  glow.addColorStop(0.5, '#e02010');
  glow.addColorStop(1, '#500000');
  pen.fillStyle = glow;
  pen.beginPath();
  pen.arc(x - 110 * s, y - 6 * s, 10 * s, 0, Math.PI * 2);
  pen.fill();
  pen.font = `bold ${22 * s}px ${face}`;
  pen.textAlign = 'right';
  pen.strokeStyle = '#000';
  pen.lineWidth = 3 * s;
  const text = `${Math.round(state.orbShown)}`;
  pen.strokeText(text, x, y);
  pen.fillStyle = '#fff';
  pen.fillText(text, x, y);
}

/** Four arcs that turn around whom he looks at. */
export function drawLock(
  pen: Pen,
  width: number,
  height: number,
  s: number,
  { player }: Game,
  renderer: Renderer,
  now: number,
): void {
  const { lock } = player;
  if (!lock || lock.dead) return;
  const place = renderer.project(lock.x, heartOf(lock), lock.z);
  if (!place) return;
  // The projected place is a share of the picture, so it is multiplied by width and height.
  const [x, y] = [place[0] * width, place[1] * height];
  const turn = now / 400;
  pen.strokeStyle = 'rgba(255,60,40,0.9)';
  pen.lineWidth = 2 * s;
  for (let quarter = 0; quarter < 4; quarter++) {
    const from = turn + (quarter * Math.PI) / 2;
    pen.beginPath();
    pen.arc(x, y, 22 * s, from, from + 0.9);
    pen.stroke();
  }
  // A boss has its own bar at the bottom, so the ring of life is left out for him.
  if (!lock.maxHp || lock.boss || lock.lure) return;
  const share = Math.max(0, Math.min(1, lock.hp / lock.maxHp));
  pen.strokeStyle = 'rgba(80,255,80,0.9)';
  pen.lineWidth = 3 * s;
  pen.beginPath();
  // The ring starts at the top and runs clockwise: with half the life left it ends at the bottom.
  pen.arc(x, y, 28 * s, -Math.PI / 2, -Math.PI / 2 + share * Math.PI * 2);
  pen.stroke();
}

function drawHealth(pen: Pen, s: number, state: HudState, game: Game, dt: number): void {
  const { player, maxHp, ravokMax, save } = game;
  const share = player.hp / maxHp;
  // After a blow the red bar drops at once and the pale one follows slowly, so the strip between
  // them shows what was just lost.
  state.health += (share - state.health) * Math.min(1, dt * 3);
  // The bar grows with the greatest life: 100 gives 220 units, 200 gives 290.
  const [x, y, wide] = [64 * s, 20 * s, (150 + maxHp * 0.7) * s];
  // Drawn first, so that the real life covers it. The greater of both shares is taken, because
  // after healing the lagging one would be the shorter.
  bar(pen, x, y, wide, 17 * s, Math.max(state.health, share), ['#f8e0b0', '#c08040']);
  bar(pen, x, y, wide, 17 * s, share, share < 0.3 ? ['#ff6040', '#a01010'] : ['#ff5a6a', '#a0142c']);
  if (save.ravok)
    bar(
      pen,
      x - 8 * s,
      y + 22 * s,
      wide * 0.72,
      9 * s,
      player.ravok / ravokMax,
      player.ravokOn ? ['#f0c0ff', '#a040ff'] : ['#b080ff', '#5020a0'],
    );
  // Three cylinders of the sword.
  for (let cylinder = 0; cylinder < 3; cylinder++) {
    // The charge fills one cylinder after the other: 1.5 gives a full first, a half second and an
    // empty third.
    const full = Math.max(0, Math.min(1, player.exceed - cylinder));
    const [cx, cy] = [(18 + cylinder * 13) * s, (46 - cylinder * 9) * s];
    pen.fillStyle = 'rgba(12,6,14,0.75)';
    pen.strokeStyle = '#c89a48';
    pen.lineWidth = 1.6 * s;
    pen.beginPath();
    pen.roundRect(cx - 5 * s, cy - 13 * s, 10 * s, 26 * s, 4 * s);
    pen.fill();
    pen.stroke();
    if (!full) continue;
    pen.fillStyle = full >= 1 ? '#ff8a20' : '#a04818';
    pen.beginPath();
    // It fills from below: the top edge rises by as much as the height grows, so the bottom stays
    // in place.
    pen.roundRect(cx - 3.4 * s, cy + 11.5 * s - 23 * s * full, 6.8 * s, 23 * s * full, 3 * s);
    pen.fill();
  }
}

function drawMeter(pen: Pen, width: number, s: number, { style }: Game, now: number): void {
  if (style.sp < 3) return;
  const rank = RANKS[style.rank]!;
  // The highest rank has none above it, so its bar runs up to the greatest style there is.
  const above = RANKS[style.rank + 1]?.from ?? STYLE_MAX;
  // The share counts from the beginning of this rank, so the bar starts again near empty with each
  // new one.
  const share = (style.sp - rank.from) / (above - rank.from);
  // Picked by the number of the rank; a rank beyond the seventh would need a colour added here.
  const colours = ['#b8b0a8', '#d8d0b0', '#f0dc90', '#ffc050', '#ff9040', '#ff5a40', '#ff3a90'];
  const colour = colours[style.rank]!;
  const jolt = 1 + style.flash * 0.35;
  const [x, y] = [width - 34 * s, 150 * s];
  pen.save();
  pen.translate(x - 46 * s, y);
  // The letter sways more the higher the rank, and at rank 0 it only leans. Turn and scale are
  // taken back before the name and the bar are drawn.
  pen.rotate(-0.07 + Math.sin(now / 300) * 0.012 * style.rank);
  pen.scale(jolt, jolt);
  write(pen, rank.letter, 0, 14 * s, 76 * s, colour, 'center', 'italic bold');
  pen.restore();
  write(pen, rank.name, x, y + 36 * s, 17 * s, colour, 'right', 'italic bold');
  bar(pen, x - 128 * s, y + 46 * s, 122 * s, 6 * s, share, [colour, colour]);
}

function drawBoss(pen: Pen, width: number, height: number, s: number, { boss }: Game): void {
  if (!boss || boss.won) return;
  const wide = Math.min(width * 0.62, 520 * s);
  const [x, y] = [(width - wide) / 2, height - 42 * s];
  write(pen, boss.def.name, x + 4 * s, y - 7 * s, 16 * s, '#f8e4b8', 'left', 'italic bold');
  bar(pen, x, y, wide, 13 * s, boss.hp / boss.maxHp, ['#ff9a50', '#a01c10']);
  pen.fillStyle = 'rgba(255,230,180,0.8)';
  // Marks at the thirds of the boss's life. The bar leans by 7.8 units, so a shift of 3 puts the
  // upright marks near the middle of the slope.
  for (const part of [1 / 3, 2 / 3]) pen.fillRect(x + wide * part + 3 * s, y, 2 * s, 13 * s);
  if (boss.stun > 0) write(pen, 'ОГЛУШЁН: РУКА!', x + wide, y - 7 * s, 14 * s, '#80e0ff', 'right');
}

/** The title of a great blow, and the answer of those whom it meets. */
function drawCards(pen: Pen, width: number, height: number, s: number, state: HudState, dt: number): void {
  for (const card of state.cards) card.t += dt;
  // Only the newest card stays: a new announcement replaces the old one at once, even if its time
  // is not over.
  state.cards = state.cards.filter(({ t }) => t < 2.1).slice(-1);
  for (const { text, choir, t } of state.cards) {
    const fade = Math.min(1, (2.1 - t) * 3);
    // It comes in from 80 units to the left, fast at first, and stands still after a seventh of a
    // second.
    const slide = (1 - Math.min(1, t * 7)) ** 2 * 80 * s;
    pen.save();
    pen.globalAlpha = fade;
    // Not as broad as to reach the meter.
    const size = Math.min(25 * s, (width * 0.66) / Math.max(18, text.length * 0.52));
    write(pen, text, width / 2 - slide, height * 0.2, size, '#ffe9b4', 'center', 'italic bold');
    if (t > 0.42 && choir) {
      // Syllable by syllable, as a choir does.
      const parts = choir.split('-');
      // The first syllable comes at 0.42 seconds and another every 0.12: at 0.7 seconds three are
      // heard.
      const sung = parts.slice(0, 1 + Math.floor((t - 0.42) / 0.12)).join('-');
      // The answer starts 1.24 times as large and shrinks to its size in 0.3 seconds.
      const pop = 1 + Math.max(0, 0.3 - (t - 0.42)) * 0.8;
      write(pen, `— ${sung}`, width / 2, height * 0.2 + 31 * s, 20 * s * pop, '#ff9a78', 'center');
    }
    pen.restore();
  }
}

function drawPopups(
  pen: Pen,
  width: number,
  height: number,
  s: number,
  state: HudState,
  renderer: Renderer,
  dt: number,
): void {
  for (const popup of state.popups) {
    // Time passes before the place is looked up, so words that are out of sight run out as well.
    popup.t += dt;
    const place = renderer.project(popup.x, popup.y + popup.t * 0.25, popup.z);
    if (!place) continue;
    pen.save();
    pen.globalAlpha = Math.min(1, (3 - popup.t) * 2);
    pen.font = `italic bold ${15 * s}px ${face}`;
    const lines = wrap(pen, `«${popup.text}»`, 240 * s);
    const top = state.cards.length ? height * 0.2 + 78 * s : 106 * s; // Under what is just announced.
    const y = Math.max(top, place[1] * height);
    // The higher it stands, the more it makes room for the meter on the right.
    const aside = 130 + 160 * clamp((280 - y / s) / 40, 0, 1);
    // The right margin depends on the height: 130 units from 280 downwards, 210 at 260, and 290
    // from 240 upwards.
    const x = clamp(place[0] * width, 130 * s, width - aside * s);
    // The last line stands at y and the others are stacked above it: of three, the first is 36
    // units higher.
    for (const [row, line] of lines.entries())
      write(pen, line, x, y + (row - lines.length + 1) * 18 * s, 15 * s, '#fff4d8', 'center', 'italic bold');
    pen.restore();
  }
  state.popups = state.popups.filter(({ t }) => t < 3);
}

function drawWords(pen: Pen, width: number, height: number, s: number, game: Game, own: HudView['keys']): void {
  const { message, hint, fight } = game;
  if (message.t > 0) {
    // The font is set here because wrap measures with it; write sets its own only later.
    pen.font = `bold ${19 * s}px ${face}`;
    for (const [row, line] of wrap(pen, message.text, width - 70 * s).entries())
      write(pen, line, width / 2, height * 0.72 + row * 23 * s, 19 * s, '#fff0c8', 'center');
  }
  if (hint.t > 0) {
    pen.font = `${16 * s}px ${face}`;
    // Keys are replaced before the text is wrapped, since the player's own labels may be longer or
    // shorter.
    const lines = wrap(pen, withOwnKeys(hint.text, own), Math.min(width - 60 * s, 560 * s));
    const wide = Math.max(...lines.map((line) => pen.measureText(line).width)) + 36 * s;
    const top = height * 0.8;
    // The hint fades in its last half second. This is set without save and restore, so it must go
    // back to 1 below, or all that is drawn later would be pale too.
    pen.globalAlpha = Math.min(1, hint.t * 2);
    pen.fillStyle = 'rgba(28,10,24,0.82)';
    pen.strokeStyle = '#c89a48';
    pen.lineWidth = 1.4 * s;
    pen.beginPath();
    pen.roundRect((width - wide) / 2, top, wide, (14 + lines.length * 21) * s, 5 * s);
    pen.fill();
    pen.stroke();
    for (const [row, line] of lines.entries())
      write(pen, line, width / 2, top + (22 + row * 21) * s, 16 * s, '#f8ead0', 'center', 'normal');
    pen.globalAlpha = 1;
  }
  if (fight && !fight.def.trial && game.own.music !== undefined) {
    write(pen, 'Оркестр', width / 2 + 24 * s, 36 * s, 14 * s, '#f0d8a0', 'right', 'italic bold');
    bar(pen, width / 2 + 32 * s, 25 * s, 150 * s, 11 * s, game.own.music / 100, ['#ffe8a0', '#c87830']);
  }
  if (fight?.def.trial) {
    write(pen, fight.def.trial.name, width / 2, 30 * s, 18 * s, '#d0a0ff', 'center');
    const { seconds, forgiven = 0 } = fight.def.trial;
    // A trial with a time limit shows the seconds left, rounded up. One without shows hearts: with
    // 2 touches forgiven and 1 taken, 1 + 2 - 1 = 2. The count must not fall below 0, because
    // repeat throws then.
    const left = seconds > 0 ? `${Math.max(0, Math.ceil(fight.left))}` : '♥'.repeat(1 + forgiven - fight.touched);
    write(pen, left, width / 2, 62 * s, (seconds > 0 ? 32 : 22) * s, seconds > 0 ? '#ffffff' : '#ff7a8a', 'center');
  }
}

/** Who speaks, and what: under a picture with black borders. */
function drawScene(
  pen: Pen,
  width: number,
  height: number,
  s: number,
  game: Game,
  names: Readonly<Record<string, string>>,
): void {
  const { c, line: at, t } = game.cut!;
  const line = c.lines[at];
  const border = height * 0.12;
  pen.fillStyle = '#06030a';
  pen.fillRect(0, 0, width, border);
  pen.fillRect(0, height - border * 1.5, width, border * 1.5);
  // The black borders are already drawn, so they stay even while nobody speaks.
  if (!line?.text) return;
  pen.font = `${19 * s}px ${face}`;
  const lines = wrap(pen, line.text, Math.min(width - 50 * s, 720 * s));
  const top = height - border * 1.5 + 42 * s;
  write(pen, names[line.who] ?? line.who, width / 2, top - 22 * s, 16 * s, '#e8b860', 'center', 'italic bold');
  // 42 letters appear each second, counted through all the lines: after one second a first line of
  // 30 is complete and the second shows 12.
  const shown = Math.floor(t * 42);
  let from = 0;
  for (const [row, text] of lines.entries()) {
    const part = text.slice(0, Math.max(0, shown - from));
    from += text.length;
    // write has left another font in the pen, for the name in bold italics, so the right one is
    // set again before measuring.
    pen.font = `${19 * s}px ${face}`;
    // The place comes from the whole line, not from the part that is shown, so the letters do not
    // wander while more of them appear.
    const left = (width - pen.measureText(text).width) / 2;
    write(pen, part, left, top + row * 23 * s, 19 * s, '#fff6e4', 'left', 'normal');
  }
  write(pen, 'Enter: пропустить', width - 14 * s, 20 * s, 12 * s, 'rgba(255,240,210,0.6)', 'right', 'normal');
}

export interface HudView {
  width: number;
  height: number;
  seconds: number;
  /**
   * A clock for what moves by itself: the arcs of the lock, the sway of the meter and the pulse of
   * the alarm.
   */
  now: number;
  renderer: Renderer;
  names: Readonly<Record<string, string>>;
  /**
   * Weakens the flash, from 0.8 of its strength to 0.3.
   */
  calm: boolean;
  /** The player's own. */
  keys: Parameters<typeof withOwnKeys>[1];
}

export function drawHud(
  pen: Pen,
  state: HudState,
  game: Game,
  { width, height, seconds, now, renderer, names, calm, keys }: HudView,
): void {
  // The tighter direction decides: 1600 by 840 gives 1.5 from the height, not 2 from the width.
  const s = Math.min(width / 800, height / 560);
  pen.clearRect(0, 0, width, height);
  // Hurt and flash fade before the branch for scenes, so they run out during a scene too, while
  // cards and popups wait, since only their own drawing ages them.
  state.hurt = Math.max(0, state.hurt - seconds * 2);
  state.flash.a = Math.max(0, state.flash.a - seconds * 1.6);
  if (game.cut) {
    drawScene(pen, width, height, s, game, names);
    return;
  }
  const { player, maxHp } = game;
  // The stronger of two reds counts: a fresh blow, or the pulse between 0.17 and 0.33 while less
  // than 30 percent of life is left.
  const alarm = Math.max(state.hurt * 0.6, player.hp / maxHp < 0.3 ? 0.25 + 0.08 * Math.sin(now / 260) : 0);
  if (alarm > 0.01) {
    const edge = pen.createRadialGradient(width / 2, height / 2, height * 0.4, width / 2, height / 2, height * 0.9);
    edge.addColorStop(0, 'rgba(150,0,20,0)');
    edge.addColorStop(1, `rgba(150,0,20,${alarm})`);
    pen.fillStyle = edge;
    pen.fillRect(0, 0, width, height);
  }
  drawPopups(pen, width, height, s, state, renderer, seconds);
  drawLock(pen, width, height, s, game, renderer, now);
  drawHealth(pen, s, state, game, seconds);
  drawOrbs(pen, width, s, state, game, seconds);
  drawMeter(pen, width, s, game, now);
  drawItems(pen, s, game);
  drawBoss(pen, width, height, s, game);
  drawCards(pen, width, height, s, state, seconds);
  drawWords(pen, width, height, s, game, keys);
  // The flash comes last, so that it lies over everything else.
  if (state.flash.a > 0.01) {
    const [r, g, b] = state.flash.c.map((part) => Math.round(part * 255));
    pen.fillStyle = `rgba(${r},${g},${b},${state.flash.a * (calm ? 0.3 : 0.8)})`;
    pen.fillRect(0, 0, width, height);
  }
}

/**
 * The order here is the order on the screen. The golden orb has no key, so no digit is written on
 * it.
 */
const itemSigns: readonly (readonly [ItemId, string, string])[] = [
  ['vitalS', '1', '#ff7060'],
  ['vitalL', '2', '#ff4050'],
  ['devilStar', '3', '#b070ff'],
  ['holyWater', '4', '#70c8ff'],
  ['goldOrb', '', '#ffc040'],
];
function drawItems(pen: Pen, s: number, { save }: Game): void {
  let x = 62 * s;
  for (const [id, key, colour] of itemSigns) {
    const count = save.items[id];
    // An item one does not have takes no room; the next one moves into its place.
    if (!count) continue;
    pen.fillStyle = colour;
    pen.strokeStyle = 'rgba(10,4,10,0.8)';
    pen.lineWidth = 2 * s;
    pen.beginPath();
    // An angle of 7 is more than a full turn, so the circle closes.
    pen.arc(x, 68 * s, 8.5 * s, 0, 7);
    pen.stroke();
    pen.fill();
    if (key) write(pen, key, x, 72.5 * s, 12 * s, '#ffffff', 'center');
    write(pen, `×${count}`, x + 12 * s, 73 * s, 13 * s, '#f8ead0');
    x += 46 * s;
  }
}

export { GRADES, ITEMS, SKILLS };
