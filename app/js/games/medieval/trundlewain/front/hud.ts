/*
 * Paints the two-dimensional layer over the game picture: compass, goal, messages, shouts, the
 * hero's condition and his nearest foe. `draw` clears the canvas and repaints everything for each
 * frame, handing a common scale `s` to the parts. Between frames the class keeps the toasts with
 * their ages, the fading pain, the current `prompt` and a `Guide` that remembers the way. World
 * positions reach the canvas through `project` with the camera in `ui.shown`.
 */
import { project } from '#lib/gpu/camera.ts';
import { clamp } from '#lib/numbers.ts';
import { count } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { distance, fullName, weaponOf } from '../rules/people.ts';
import type { Target } from '../rules/records.ts';
import { turnBetween, turnTo } from '../rules/strike.ts';
import { interactTarget } from '../rules/use.ts';
import { cur, goalText, marker } from '../story/quests.ts';
import { Guide } from './guide.ts';
import type { UI } from './ui.ts';

export const FONT = 'Verdana, "DejaVu Sans", sans-serif';

export interface Toast {
  text: string;
  color: string;
  /**
   * Age, counted up from 0 by `drawToasts`, in the unit of `dt`.
   */
  t: number;
}
type Pen = CanvasRenderingContext2D;

/**
 * Breaks text by the font that is set on `c` at the moment, so the caller sets the font first. A
 * word wider than `maxW` stays whole on a line of its own. An empty text still gives one empty
 * line, so the result has at least one entry.
 */
export function wrap(c: Pen, text: string, maxW: number): string[] {
  const lines: string[] = [];
  for (const paragraph of text.split('\n')) {
    let line = '';
    for (const word of paragraph.split(' ')) {
      const longer = line ? `${line} ${word}` : word;
      if (line && c.measureText(longer).width > maxW) {
        lines.push(line);
        line = word;
      } else line = longer;
    }
    lines.push(line);
  }
  return lines;
}

export function panel(c: Pen, x: number, y: number, w: number, h: number): void {
  c.fillStyle = 'rgba(30, 22, 14, 0.72)';
  c.fillRect(x, y, w, h);
  c.strokeStyle = 'rgba(214, 176, 96, 0.5)';
  c.lineWidth = Math.max(1, h / 60);
  // Half a pixel inwards, so that a stroke one pixel wide stays within the filled area.
  c.strokeRect(x + 0.5, y + 0.5, w - 1, h - 1);
}

/** What lies over the picture in sharp letters. */
export class Hud {
  readonly toasts: Toast[] = [];
  prompt: Target | undefined;
  /** Red at the edges after a blow. */
  pain = 0;
  private readonly guide = new Guide();
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  toast(text: string, color: string): void {
    this.toasts.push({ text, color, t: 0 });
  }

  draw(canvas: HTMLCanvasElement, g: Game, dt: number): void {
    const c = canvas.getContext('2d')!;
    const { width: W, height: H } = canvas;
    // Sizes are laid out for 800 by 600 and grow with the tighter side: 1600 by 900 gives min(2,
    // 1.5) = 1.5. The limits keep letters readable on a small canvas and modest on a huge one.
    const s = clamp(Math.min(W / 800, H / 600), 0.75, 2.6);
    c.clearRect(0, 0, W, H);
    // Nothing below runs for a dead hero, so toasts do not age and pain does not fade until he is
    // up again.
    if (g.player.dead) return;
    this.pain = Math.max(0, this.pain - dt * 1.4);
    // Painted first, so that the red lies beneath all the writing.
    if (this.pain > 0) this.drawPain(c, W, H);
    this.drawCries(c, W, H, s, g);
    this.drawCompass(c, W, s, g);
    this.drawGoal(c, W, s, g);
    this.drawToasts(c, W, H, s, dt);
    this.drawPrompt(c, W, H, s, g);
    this.drawBody(c, W, H, s, g);
    this.drawFoe(c, W, s, g);
  }

  private drawPain(c: Pen, W: number, H: number): void {
    const edge = c.createRadialGradient(W / 2, H / 2, H * 0.35, W / 2, H / 2, H * 0.85);
    edge.addColorStop(0, 'rgba(150, 20, 10, 0)');
    edge.addColorStop(1, `rgba(150, 20, 10, ${this.pain * 0.6})`);
    c.fillStyle = edge;
    c.fillRect(0, 0, W, H);
  }

  drawGoal(c: Pen, W: number, s: number, g: Game): void {
    const text = this.ui.withKeys(goalText(g));
    if (!text) return;
    c.font = `${Math.round(11 * s)}px ${FONT}`;
    // Room kept free in the middle for the compass. At 800 by 600, `B` is 320 and `maxW` is
    // min(214, 260) = 214; the panel then ends at 234, while the compass begins at 260.
    const B = Math.min(320 * s, 0.42 * W);
    const maxW = Math.min((W - B) / 2 - 26 * s, 260 * s);
    // The font is set above because `wrap` measures with it. What goes beyond nine lines is cut
    // off without a sign.
    const lines = wrap(c, text, maxW).slice(0, 9);
    panel(c, 8 * s, 8 * s, maxW + 12 * s, lines.length * 14 * s + 22 * s);
    c.textAlign = 'left';
    c.fillStyle = '#ffd070';
    c.font = `bold ${Math.round(11 * s)}px ${FONT}`;
    const order = cur(g);
    const title = order ? `«${order.title}»` : 'Свободная игра';
    c.fillText(title, 14 * s, 22 * s, maxW);
    c.font = `${Math.round(11 * s)}px ${FONT}`;
    c.fillStyle = '#e8e0c8';
    lines.forEach((line, i) => {
      c.fillText(line, 14 * s, 38 * s + i * 14 * s);
    });
  }

  drawToasts(c: Pen, W: number, H: number, s: number, dt: number): void {
    let y = H - 60 * s;
    c.font = `${Math.round(11 * s)}px ${FONT}`;
    c.textAlign = 'right';
    // From the newest to the oldest, since `y` climbs from the bottom edge. Going backwards also
    // lets `splice` remove an entry without shifting those still to be visited.
    for (let at = this.toasts.length - 1; at >= 0; at--) {
      const toast = this.toasts[at]!;
      toast.t += dt;
      if (toast.t > 7) {
        this.toasts.splice(at, 1);
        continue;
      }
      // Fades over the last stretch before removal: at an age of 6.5 the text is drawn at half
      // strength.
      const a = clamp(7 - toast.t);
      // Reversed because the last line of a message is placed first, at the bottom.
      for (const line of wrap(c, toast.text, 0.36 * W).reverse()) {
        const w = c.measureText(line).width;
        c.fillStyle = `rgba(16, 14, 10, ${(0.55 * a).toFixed(2)})`;
        c.fillRect(W - w - 16 * s, y - 12 * s, w + 10 * s, 15 * s);
        c.globalAlpha = a;
        c.fillStyle = toast.color;
        c.fillText(line, W - 11 * s, y);
        c.globalAlpha = 1;
        y -= 16 * s;
      }
      y -= 2 * s;
    }
  }

  drawPrompt(c: Pen, W: number, H: number, s: number, g: Game): void {
    // Looked up anew in each drawn frame, and cleared to undefined when nothing is in reach. The
    // drawn label and the public `prompt` therefore name the same target.
    this.prompt = interactTarget(g, g.player, marker(g));
    if (!this.prompt) return;
    const text = `${this.ui.keyName('use')}: ${this.prompt.label}`;
    c.font = `bold ${Math.round(12 * s)}px ${FONT}`;
    c.textAlign = 'center';
    const w = c.measureText(text).width;
    panel(c, W / 2 - w / 2 - 8 * s, 0.62 * H - 15 * s, w + 16 * s, 21 * s);
    c.fillStyle = '#f0e8c8';
    c.fillText(text, W / 2, 0.62 * H);
    const { kind, obj } = this.prompt;
    // The hero may stand before what lies on the ground.
    if (kind === 'corpse' || kind === 'drop') this.drawSign(c, s, { x: obj.x, y: obj.y + 0.7, z: obj.z });
  }

  /** The way that one looks, with places beside it, and where the order leads. */
  private drawCompass(c: Pen, W: number, s: number, g: Game): void {
    const half = Math.min(140 * s, 0.19 * W);
    const { yaw } = this.ui;
    const y = 20 * s;
    panel(c, W / 2 - half, 6 * s, half * 2, 20 * s);
    c.textAlign = 'center';
    // A turn of 1.25 radians reaches the end of the strip. Letters stop at 1.15, which is 0.92 of
    // the half width, so they do not hang over the edge.
    const at = (angle: number) => W / 2 + (turnBetween(yaw, angle) / 1.25) * half;
    const isIn = (angle: number) => Math.abs(turnBetween(yaw, angle)) < 1.15;
    c.font = `bold ${Math.round(11 * s)}px ${FONT}`;
    for (const [angle, letter] of [
      [0, 'С'],
      [Math.PI / 2, 'В'],
      [Math.PI, 'Ю'],
      [-Math.PI / 2, 'З'],
    ] as const) {
      if (!isIn(angle)) continue;
      c.fillStyle = '#c8b890';
      c.fillText(letter, at(angle), y);
    }
    const to = marker(g);
    if (!to) return;
    // The diamond points to the next turning on the way, while the caption and the sign below use
    // the goal itself. The two may well point in different directions.
    const angle = turnTo(g.player, this.guide.lead(g, to));
    // Held inside the strip, so a goal behind the hero still shows as a diamond at one end.
    const x = clamp(at(angle), W / 2 - half + 6 * s, W / 2 + half - 6 * s);
    c.fillStyle = '#ffc040';
    c.beginPath();
    c.moveTo(x, 10 * s);
    c.lineTo(x + 5 * s, 17 * s);
    c.lineTo(x, 24 * s);
    c.lineTo(x - 5 * s, 17 * s);
    c.fill();
    const away = distance(g.player, to);
    c.font = `${Math.round(10 * s)}px ${FONT}`;
    const text = `${to.label}, ${Math.round(away)} м`;
    c.fillStyle = 'rgba(16, 14, 10, 0.55)';
    const w = c.measureText(text).width;
    c.fillRect(W / 2 - w / 2 - 5 * s, 28 * s, w + 10 * s, 14 * s);
    c.fillStyle = '#f4dca0';
    c.fillText(text, W / 2, 38.5 * s);
    if (away >= 5) this.drawSign(c, s, { ...to, y: g.world.height(to.x, to.z) + 2.5 });
  }

  private drawSign(c: Pen, s: number, to: { x: number; y: number; z: number }): void {
    const { width: W, height: H } = c.canvas;
    // `u` and `v` are shares of the canvas width and height. The aspect ratio has to be that of
    // the canvas, or the signs slide away from what they mark.
    const [u, v, depth] = project(this.ui.shown, [to.x, to.y, to.z], W / H) as [number, number, number];
    // Leaves out points behind the eye or too close to it, and those near the edges, where the
    // compass and the hero's bars are.
    if (depth < 1 || u < 0.02 || u > 0.98 || v < 0.1 || v > 0.9) return;
    c.globalAlpha = 0.8;
    c.fillStyle = '#ffc040';
    c.beginPath();
    c.moveTo(u * W, v * H);
    c.lineTo(u * W - 5 * s, v * H - 10 * s);
    c.lineTo(u * W + 5 * s, v * H - 10 * s);
    c.fill();
    c.globalAlpha = 1;
  }

  /** What people shout, over their heads. */
  private drawCries(c: Pen, W: number, H: number, s: number, g: Game): void {
    c.font = `bold ${Math.round(11 * s)}px ${FONT}`;
    c.textAlign = 'center';
    const shown: { x: number; top: number; w: number; h: number }[] = [];
    // A missing `dist2p` counts as 1e9 and drops out here, which is why the sort can do without a
    // fallback. The distance is squared, hence `26 ** 2`. The nearest come first and so keep their
    // places when boxes collide.
    const shouting = g.actors
      .filter((a) => a.cry && !a.dead && (a.dist2p ?? 1e9) < 26 ** 2)
      .sort((one, other) => one.dist2p! - other.dist2p!);
    for (const a of shouting) {
      const [u, v, depth] = project(this.ui.shown, [a.x, a.y + 2.15 * a.look.size, a.z], W / H) as [
        number,
        number,
        number,
      ];
      if (depth < 0.6 || u < 0.03 || u > 0.97 || v < 0.08 || v > 0.95) continue;
      const lines = wrap(c, a.cry!.text, 190 * s);
      // The first factor fades a cry as its `t` nears 0: 0.25 gives one half. The second dims it
      // with distance: full at a depth of 15.6, 0.6 at 26.
      const alpha = clamp(a.cry!.t * 2) * clamp(1.6 - depth / 26);
      const w = Math.max(...lines.map((line) => c.measureText(line).width)) + 12 * s;
      const x = clamp(u * W, w / 2 + 4, W - w / 2 - 4);
      const h = lines.length * 14 * s + 10 * s;
      // `top` is lifted before the box is recorded in `shown`, so later cries are compared with
      // where it really stands. A box at 200 with a new one of height 24 at 190 puts the new one
      // at 176.
      let top = v * H - lines.length * 14 * s;
      // Whoever is farther away shouts over the heads of the others.
      for (const one of shown)
        if (Math.abs(one.x - x) < (one.w + w) / 2 && top < one.top + one.h && one.top < top + h) top = one.top - h;
      shown.push({ x, top, w, h });
      c.globalAlpha = alpha;
      c.fillStyle = 'rgba(250, 242, 214, 0.92)';
      c.beginPath();
      c.roundRect(x - w / 2, top - 6 * s, w, lines.length * 14 * s + 7 * s, 6 * s);
      c.fill();
      c.fillStyle = '#3a2412';
      lines.forEach((line, i) => {
        c.fillText(line, x, top + 7 * s + i * 14 * s);
      });
      c.globalAlpha = 1;
    }
  }

  /**
   * `share` is clamped, so a value above the maximum or below zero cannot run out of the frame.
   * The pale strip over the upper 36 percent is merely shine.
   */
  private bar(c: Pen, [x, y, w, h]: readonly [number, number, number, number], share: number, color: string): void {
    c.fillStyle = 'rgba(16, 12, 8, 0.72)';
    c.fillRect(x - 1.5, y - 1.5, w + 3, h + 3);
    c.fillStyle = color;
    c.fillRect(x, y, w * clamp(share), h);
    c.fillStyle = 'rgba(255, 255, 255, 0.2)';
    c.fillRect(x, y, w * clamp(share), h * 0.36);
  }

  private drawBody(c: Pen, W: number, H: number, s: number, g: Game): void {
    const { player: p } = g;
    const x = 12 * s;
    const y = H - 34 * s;
    const w = 170 * s;
    this.bar(c, [x, y, w, 10 * s], p.hp / p.maxHp, p.bleed > 0.05 ? '#e0503a' : '#b83a2c');
    this.bar(c, [x, y + 15 * s, w * 0.8, 6 * s], p.stamina / 100, '#c8a23c');
    c.font = `${Math.round(10 * s)}px ${FONT}`;
    c.textAlign = 'left';
    // `g.time` counts minutes from the start of the first day. At 2075 the line says day 2, 10:35:
    // 2075 / 1440 is 1.44, 34 whole hours modulo 24 is 10, and 35 minutes are left.
    const hour = `${Math.floor(g.time / 60) % 24}:${String(Math.floor(g.time) % 60).padStart(2, '0')}`;
    const parts = [`День ${Math.floor(g.time / 1440) + 1}, ${hour}`, `${p.gold} зол.`];
    const weapon = weaponOf(p);
    if (p.slot === 'ranged') parts.push(`стрел: ${count(p, 'arrows')}`);
    const drinks = count(p, 'potion') + count(p, 'herbs');
    if (drinks) parts.push(`зелий: ${drinks}`);
    const line = parts.join('   ');
    // Purse and hour are read on sand and snow, too.
    panel(c, x - 4 * s, y - 20 * s, c.measureText(line).width + 8 * s, 16 * s);
    c.fillStyle = '#f0e6c8';
    c.fillText(line, x, y - 8 * s);
    // Bleeding uses the same threshold as the brighter health bar, so word and colour appear
    // together. A limb with an entry in `p.pros` is not listed, whatever its state.
    const hurts = [
      p.bleed > 0.05 && 'кровь',
      ...Object.entries(p.limbs).map(
        ([limb, { state }]) => state !== 'ok' && !p.pros[limb as 'armL'] && (limb.startsWith('arm') ? 'рука' : 'нога'),
      ),
    ].filter(Boolean);
    if (hurts.length) {
      const pain = `Болит: ${hurts.join(', ')}`;
      panel(c, x - 4 * s, y - 38 * s, c.measureText(pain).width + 8 * s, 16 * s);
      c.fillStyle = '#ff9070';
      c.fillText(pain, x, y - 26 * s);
    }
    // All that follows is the aiming mark. Anything meant to be seen at other times has to be
    // drawn before this line.
    if (p.slot !== 'ranged' || !p.drawn) return;
    c.strokeStyle = p.draw >= 1 ? '#ffe08a' : 'rgba(255, 250, 230, 0.8)';
    c.lineWidth = 1.6 * s;
    // The ring closes as the weapon is drawn: 16 at the start, 11 halfway, 6 when ready, each
    // times `s`. At 1 it also changes colour.
    const r = (16 - 10 * p.draw) * s;
    c.beginPath();
    c.arc(W / 2, H / 2, r, 0, 7);
    c.stroke();
    c.fillStyle = c.strokeStyle;
    c.fillRect(W / 2 - s, H / 2 - s, 2 * s, 2 * s);
    if (weapon.kind === 'xbow' && p.draw > 0 && p.draw < 1)
      this.bar(c, [W / 2 - 30 * s, H / 2 + 26 * s, 60 * s, 4 * s], p.draw, '#ffe08a');
  }

  /** The strength of whom one fights. */
  private drawFoe(c: Pen, W: number, s: number, g: Game): void {
    const foe = g.actors
      .filter((a) => !a.dead && a.ai.target === g.player.id && (a.dist2p ?? 1e9) < 13 ** 2)
      .sort((one, other) => (one.dist2p ?? 0) - (other.dist2p ?? 0))[0];
    if (!foe) return;
    const w = 150 * s;
    const name = fullName(foe);
    c.font = `${Math.round(10 * s)}px ${FONT}`;
    c.textAlign = 'center';
    const broad = Math.max(w, c.measureText(name).width) + 8 * s;
    // Starts at 45, just below the compass caption, which ends at 42. The panel widens for a long
    // name, while the bar keeps its 150.
    panel(c, W / 2 - broad / 2, 45 * s, broad, 26 * s);
    this.bar(c, [W / 2 - w / 2, 62 * s, w, 6 * s], foe.hp / foe.maxHp, '#c0603a');
    c.fillStyle = '#f0d8b8';
    c.fillText(name, W / 2, 57 * s);
  }
}
