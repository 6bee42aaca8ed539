/*
 * Draws a flat layer of text, health bars, arrows and speech bubbles over the 3D picture, and
 * supplies the ground rings that go with it. World points are projected to the screen through the
 * renderer's view, and whatever has no screen point is skipped. One drawing bundle, made anew for
 * each frame, carries the context and a text writer through the passes. Floating texts and fading
 * rings are kept between frames: texts age while they are drawn, rings when their list is asked
 * for. Both have to be called once a frame for things to disappear in time.
 */
import { wrapText } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import { isAlive } from '../rules/states.ts';
import type { AreaObject, Creature } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import type { Mark } from '../view/renderer.ts';
import { goalMarks } from './goals.ts';
import { objLabel } from './labels.ts';

/** Something that is said or counted over somebody's head. */
interface Float {
  uid: number;
  text: string;
  col: string;
  /**
   * Age, in the unit of the dt given to draw; the text is dropped once this reaches life.
   */
  t: number;
  life: number;
  /**
   * A saying gets a bubble and stands still over the speaker; the rest rises as bare text.
   */
  isSaying: boolean;
  /** Where it was written last, and how much it was raised above others. */
  at?: readonly [x: number, y: number];
  /**
   * Chosen once, on the first drawing, so that the text does not jump when its neighbours go.
   */
  up?: number;
}

/**
 * The chance is told to a leader who has the stealing skill, closer than 4, outside a fight, while
 * this creature's key is not yet marked as stolen.
 */
const pocket = (g: Game, c: Creature, distance: number): string =>
  g.leader?.skills.stealing && c.npc?.steal && !g.stolen[c.key] && distance < 4 && !g.combat
    ? ` (карман: ${Math.round(g.stealChance(c))}%)`
    : '';

interface Drawing {
  ui: UI;
  g: Game;
  R: NonNullable<UI['R']>;
  pen: CanvasRenderingContext2D;
  write: (text: string, x: number, y: number, size: number, colour: string, alpha?: number, weight?: string) => void;
}

/**
 * A creature that is down or dead counts as 0.3 of its height, so the text sinks with the body.
 * The result can be null, which callers must check before using it.
 */
const topOf = ({ R }: Drawing, c: Creature) =>
  R.view.project(c.x, c.y + R.figures.modelFor(c).tall * (c.down || c.dead ? 0.3 : 1) + 0.16, c.z);

function drawArrows({ ui, g, R, pen }: Drawing): void {
  const { width: W, height: H } = ui.stage;
  const wanted = goalMarks(g).filter(({ isMain }) => isMain);
  for (const { x, z } of wanted) {
    // The tip hovers between 2.63 and 2.87 above the ground, since the sine adds or takes 0.12.
    const at = R.view.project(x, g.L!.nav.heightAt(x, z) + 2.75 + 0.12 * Math.sin(ui.time * 3), z);
    if (!at || at[0] < 0 || at[0] > W || at[1] < 0 || at[1] > H) continue;
    pen.beginPath();
    pen.moveTo(at[0], at[1] + 9);
    pen.lineTo(at[0] - 9, at[1] - 5);
    pen.lineTo(at[0] + 9, at[1] - 5);
    pen.closePath();
    pen.lineWidth = 3;
    pen.strokeStyle = 'rgba(12,8,4,0.85)';
    pen.stroke();
    pen.fillStyle = '#ffcf40';
    pen.fill();
  }
}

function drawCreatures(drawing: Drawing): void {
  const { ui, g, pen, write } = drawing;
  const { leader } = g;
  for (const c of g.ents) {
    // Without a leader there is no distance to measure, so nobody gets a name or a bar.
    if (c.gone || c.dead || c === leader || !leader) continue;
    const distance = Math.hypot(c.x - leader.x, c.z - leader.z);
    const isPointed = ui.pointer.isAt(c);
    const isFoe = c.faction === 'hostile' && c.aware;
    // A condition on the talk is asked before the distance, and a talk whose condition fails
    // leaves the creature unmarked unless it is pointed at.
    const hasNews = c.kind === 'npc' && typeof c.dlg === 'string' && (!c.dlgCond || g.cond(c.dlgCond)) && distance < 8;
    if (!isPointed && !isFoe && !hasNews) continue;
    const at = topOf(drawing, c);
    if (!at) continue;
    if (isFoe) {
      const wide = c.rank === 'boss' ? 64 : 40;
      pen.fillStyle = 'rgba(10,6,4,0.8)';
      pen.fillRect(at[0] - wide / 2 - 1, at[1] - 1, wide + 2, 7);
      pen.fillStyle = '#d8442c';
      // The share is clamped because a bar must stay within its frame even if health goes below 0
      // or above the maximum: 30 of 120 fills 10 of the 40 pixels.
      pen.fillRect(at[0] - wide / 2, at[1], wide * clamp(c.hp / c.stats.hpMax, 0, 1), 5);
    }
    // Being pointed at or being a boss wins over having news, so such a name is written without
    // the ◆ mark and at full strength.
    if (isPointed || c.rank === 'boss')
      write(c.name + pocket(g, c, distance), at[0], at[1] - 6, 13, isFoe ? '#ffa088' : '#ffe6b0');
    else if (hasNews)
      write(
        g.flags[`t_${c.dlg}`] ? c.name : `${c.name} ◆`,
        at[0],
        at[1] - 4,
        12,
        g.flags[`t_${c.dlg}`] ? '#c8bca0' : '#ffd870',
        clamp(8 - distance, 0, 1),
      );
  }
}

function drawObjects({ ui, g, R, write }: Drawing): void {
  const { leader } = g;
  // In a fight, whatever can make a noise is told from afar.
  const isHelp = (obj: AreaObject) => g.combat && Boolean(obj.opts?.fight);
  for (const obj of g.objs) {
    const isPointed = ui.pointer.isAt(obj);
    // With no leader, 99 lies beyond all the ranges below, so just the object under the pointer is
    // named.
    const distance = leader ? Math.hypot(obj.x - leader.x, obj.z - leader.z) : 99;
    // Exits are named from 9 away and usable things from 4.5, or 18 if they help in a fight;
    // telling everything widens the range to 14 for the four listed types.
    const isNear =
      (obj.t === 'exit' && distance < 9) ||
      (obj.t === 'use' && distance < (isHelp(obj) ? 18 : 4.5)) ||
      (ui.over.isTellingAll && ['box', 'use', 'door', 'exit'].includes(obj.t) && distance < 14);
    // The type is checked again here because the pointer may rest on an object of another type,
    // for which objLabel has no words.
    if ((!isPointed && !isNear) || !['box', 'use', 'door', 'exit'].includes(obj.t) || !g.objOn(obj)) continue;
    const at = R.view.project(
      obj.x,
      g.L!.nav.heightAt(obj.x, obj.z) + (obj.t === 'exit' ? 1.3 : obj.t === 'door' ? 2.3 : 1),
      obj.z,
    );
    if (!at) continue;
    if (isHelp(obj)) write(`♪ ${objLabel(obj)}`, at[0], at[1], 15, '#ffd050', 0.8 + 0.2 * Math.sin(ui.time * 5));
    else write(objLabel(obj), at[0], at[1], 13, obj.t === 'exit' ? '#bce8b0' : '#ffe0a0', isPointed ? 1 : 0.85);
  }
}

/** How much higher a word begins that would else be written over another. */
function roomAbove(floats: readonly Float[], x: number, y: number): number {
  // Texts not yet placed have no position and are left out, among them the one now being placed;
  // it cannot collide with itself.
  const near = floats.flatMap(({ at }) => (at && Math.abs(at[0] - x) < 150 ? [at[1]] : []));
  // Heights are tried in steps of 18. For y = 100 with 95 taken, 0 leaves a gap of 5 and 18 a gap
  // of 13, both under 17; 36 leaves 31 and is returned.
  for (let up = 0; up < 90; up += 18) if (!near.some((taken) => Math.abs(taken - (y - up)) < 17)) return up;
  // With the five steps from 0 to 72 taken, overlapping is accepted.
  return 0;
}

function drawSaid(drawing: Drawing, floats: readonly Float[], dt: number): void {
  const { ui, g, pen, write } = drawing;
  const { width: W, height: H } = ui.stage;
  for (const float of floats) {
    // Two do not speak at once: what is said in passing waits for the end of a talk.
    const isHidden = g.mode === 'dialog';
    // Rising numbers keep ageing during a talk although they are not drawn, so they do not burst
    // out in a heap afterwards.
    if (!isHidden || !float.isSaying) float.t += dt;
    if (isHidden) continue;
    // The roster is the second place to look, so a companion who is not found as a creature can
    // still speak.
    const c = g.creature(float.uid) ?? g.roster[float.uid];
    if (!c) continue;
    const place = topOf(drawing, c);
    const isSeen = place !== null && place[0] > 0 && place[0] < W && place[1] > 0 && place[1] < H - 70;
    // Out of sight, rising numbers are dropped, and so are sayings that begin with «; other
    // sayings move to the lower edge.
    if (!isSeen && (!float.isSaying || float.text.startsWith('«'))) continue;
    // Whoever speaks out of sight is heard from the lower edge, with his name.
    const [px, py] = isSeen ? place : [W / 2, H - 92];
    const said = isSeen ? float.text : `${c.name}: ${float.text}`;
    // The smallest of the three wins: a quick rise at the start, a fade over the last third of a
    // unit. With life 1.2, age 0.05 gives 0.4 and age 1 gives 0.6.
    const alpha = Math.min(1, (float.life - float.t) * 3, float.t * 8);
    if (!float.isSaying) {
      float.up ??= roomAbove(floats, px, py - 10);
      // The position is kept for roomAbove, which steers later texts round it. Over a life of 1.2
      // the text climbs about 41 pixels.
      float.at = [px, py - 10 - float.up - float.t * 34];
      write(float.text, ...float.at, float.text.endsWith('!') ? 20 : 16, float.col, alpha);
      continue;
    }
    // The font has to be set before wrapping, since measureText answers for the current font.
    pen.font = '15px Georgia, "Liberation Serif", serif';
    const lines = wrapText(said, isSeen ? 250 : 460, (text) => pen.measureText(text).width);
    const wide = Math.max(...lines.map((line) => pen.measureText(line).width)) + 22;
    const high = lines.length * 18 + 8;
    // Here y is the lower text edge; the bubble's top, y - high, stays at least 6 below the HUD's
    // ceiling even if the speaker stands higher.
    const y = Math.max(ui.hud.ceiling + 6 + high, py - 12);
    const [left, right] = ui.hud.sidesAt(y - high, y);
    // The centre is held half a width plus 6 away from both free sides, so the bubble slides along
    // the edge instead of being cut.
    const x = clamp(px, left + wide / 2 + 6, right - wide / 2 - 6);
    pen.globalAlpha = clamp(alpha, 0, 1);
    pen.fillStyle = 'rgba(238,224,192,0.95)';
    pen.strokeStyle = '#4a2e16';
    pen.lineWidth = 1.5;
    pen.beginPath();
    pen.roundRect(x - wide / 2, y - high, wide, high + 4, 7);
    pen.fill();
    pen.stroke();
    pen.fillStyle = '#2a1a0e';
    // Lines are counted from the bottom: the last sits at y - 4, and with three lines the first
    // sits at y - 40.
    for (const [row, line] of lines.entries()) pen.fillText(line, x, y - (lines.length - row - 1) * 18 - 4);
    pen.globalAlpha = 1;
  }
}

const ring = ({ x, z }: Creature, r: number, col: string, alpha: number): Mark => ({ x, z, r, col, alpha });

/** Who is who, and what may be entered. */
function standing(ui: UI, g: Game): Mark[] {
  if (g.mode === 'dialog' || g.mode === 'cutscene') return [];
  const { leader } = g;
  const marks = g.party
    .filter(isAlive)
    .map((c) => (c === leader ? ring(c, 0.5, '#ffd880', 0.75) : ring(c, 0.4, '#7ac88a', 0.35)));
  if (g.combat)
    for (const c of g.ents)
      if (c.faction === 'hostile' && c.aware && isAlive(c)) marks.push(ring(c, c.radius + 0.15, '#e0603c', 0.5));
  // An absent target becomes undefined, which no hovered creature equals, so the hover ring below
  // still appears.
  const target = leader?.target === null || !leader ? undefined : g.creature(leader.target);
  if (target && g.combat && isAlive(target)) marks.push(ring(target, target.radius + 0.3, '#ff4a30', 0.9));
  const { hover, aim } = ui.pointer;
  // The target is passed over here so that it does not get a second ring.
  if (hover && 'ent' in hover && hover.ent !== target) {
    const { ent } = hover;
    marks.push(ring(ent, ent.radius + 0.2, ent.faction === 'hostile' ? '#ff8060' : '#a0e0ff', 0.7));
  }
  const pulse = 0.5 + 0.25 * Math.sin(ui.time * 3);
  for (const obj of g.objs)
    if (obj.t === 'exit' && g.objOn(obj)) marks.push({ x: obj.x, z: obj.z, r: 0.65, col: '#ffe0a0', alpha: pulse });
  if (aim) marks.push({ ...aim, col: '#ffb050', tex: 'disc', alpha: 0.8 });
  return marks;
}

/**
 * Reading time grows with length: 20 characters give 1.6 + 1.1 = 2.7.
 */
const readable = (text: string) => 1.6 + text.length * 0.055;

/** What is drawn over the picture: names, bars, arrows and what is said; and rings on the ground. */
export class Over {
  private readonly ui: UI;
  private readonly canvas: HTMLCanvasElement;
  private fading: Mark[] = [];
  private floats: Float[] = [];
  private isAll = false;

  constructor(ui: UI, canvas: HTMLCanvasElement) {
    this.ui = ui;
    this.canvas = canvas;
  }

  /** Whether whatever can be used has its name over it. */
  get isTellingAll(): boolean {
    return this.isAll;
  }
  tellAll(): void {
    this.isAll = !this.isAll;
  }

  /** A ring where somebody was sent to. */
  mark(x: number, z: number, r: number, col: string): void {
    this.fading.push({ x, z, r, col, alpha: 1 });
  }
  rise(uid: number, text: string, col: string): void {
    // The opening quotation mark alone decides between a bubble with reading time and a short
    // rising text.
    const isSaying = text.startsWith('«');
    this.floats.push({ uid, text, col, t: 0, life: isSaying ? readable(text) : 1.2, isSaying });
  }
  /** Two do not speak at once. */
  say(uid: number, text: string, life: number): void {
    // Earlier sayings go at once, finished or not; rising numbers stay.
    this.floats = this.floats.filter(({ isSaying }) => !isSaying);
    this.floats.push({ uid, text, col: '#fff', t: 0, life, isSaying: true });
  }
  /** Nobody is sent anywhere in an area he has left. */
  leaveArea(): void {
    this.fading = [];
  }
  clear(): void {
    this.fading = [];
    this.floats = [];
    this.pen().clearRect(0, 0, this.ui.stage.width, this.ui.stage.height);
  }

  marks(g: Game): Mark[] {
    // The loss is counted by calls, not by time: a ring starting at 1 is gone on the 34th call.
    for (const mark of this.fading) mark.alpha = (mark.alpha ?? 1) - 0.03;
    this.fading = this.fading.filter(({ alpha = 0 }) => alpha > 0);
    return [...this.fading, ...standing(this.ui, g)];
  }

  private pen(): CanvasRenderingContext2D {
    return this.canvas.getContext('2d')!;
  }

  draw(g: Game, dt: number): void {
    const { ui } = this;
    const pen = this.pen();
    // Wiping comes before the early return, or the last area's names would stay on the screen
    // while the next one loads. Texts do not age during that wait.
    pen.clearRect(0, 0, ui.stage.width, ui.stage.height);
    const { R } = ui;
    if (!R || !ui.loading.isOver(g)) return;
    pen.textAlign = 'center';
    pen.lineJoin = 'round';
    // Opacity goes back to 1 after each text, which the bars and arrows drawn straight with the
    // pen rely on.
    const write = (text: string, x: number, y: number, size: number, colour: string, alpha = 1, weight = 'bold') => {
      pen.globalAlpha = clamp(alpha, 0, 1);
      pen.font = `${weight} ${size}px Georgia, "Liberation Serif", serif`;
      pen.lineWidth = 3.5;
      pen.strokeStyle = 'rgba(12,8,4,0.85)';
      pen.strokeText(text, x, y);
      pen.fillStyle = colour;
      pen.fillText(text, x, y);
      pen.globalAlpha = 1;
    };
    const drawing: Drawing = { ui, g, R, pen, write };
    const { mode } = g;
    if (mode === 'play' && !g.combat) drawArrows(drawing);
    if (mode === 'play' || mode === 'cutscene') drawCreatures(drawing);
    if (mode === 'play') drawObjects(drawing);
    // This runs in every mode, because even a talk that hides the texts has to let the rising ones
    // age.
    drawSaid(drawing, this.floats, dt);
    // Expired texts are removed after the pass, so the array is not changed while it is being
    // walked.
    this.floats = this.floats.filter(({ t, life }) => t < life);
    if (g.paused && mode === 'play') {
      write('ПАУЗА', ui.stage.width / 2, 58, 24, '#ffd880', 0.75 + 0.25 * Math.sin(ui.time * 3));
      write(
        g.combat ? 'Приказы уже слышно. Пробел — дальше' : 'Пробел — дальше',
        ui.stage.width / 2,
        78,
        14,
        '#f0dcb0',
        1,
        'normal',
      );
    }
  }
}
