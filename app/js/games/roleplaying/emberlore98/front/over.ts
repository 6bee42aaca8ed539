import { wrapText } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import { isAlive } from '../rules/states.ts';
import type { AreaObject, Creature } from '../rules/types.ts';
import type { Float, UI } from '../ui.ts';
import type { Mark } from '../view/renderer.ts';
import { goalMarks } from './hud.ts';

export function allMarks(ui: UI, g: Game): Mark[] {
  for (const mark of ui.marks) mark.alpha = (mark.alpha ?? 1) - 0.03;
  ui.marks = ui.marks.filter(({ alpha = 0 }) => alpha > 0);
  const marks = [...ui.marks];
  if (g.mode === 'dialog' || g.mode === 'cutscene') return marks;
  for (const c of g.party)
    if (isAlive(c))
      marks.push({
        x: c.x,
        z: c.z,
        r: c === g.leader ? 0.5 : 0.4,
        col: c === g.leader ? '#ffd880' : '#7ac88a',
        alpha: c === g.leader ? 0.75 : 0.35,
      });
  if (g.combat)
    for (const c of g.ents)
      if (c.faction === 'hostile' && c.aware && isAlive(c))
        marks.push({ x: c.x, z: c.z, r: c.radius + 0.15, col: '#e0603c', alpha: 0.5 });
  const { leader } = g;
  const target = leader?.target === null || !leader ? undefined : g.creature(leader.target);
  if (target && g.combat && isAlive(target))
    marks.push({ x: target.x, z: target.z, r: target.radius + 0.3, col: '#ff4a30', alpha: 0.9 });
  if (ui.hover && 'ent' in ui.hover && ui.hover.ent !== target) {
    const { ent } = ui.hover;
    marks.push({
      x: ent.x,
      z: ent.z,
      r: ent.radius + 0.2,
      col: ent.faction === 'hostile' ? '#ff8060' : '#a0e0ff',
      alpha: 0.7,
    });
  }
  const pulse = 0.5 + 0.25 * Math.sin(ui.time * 3);
  for (const obj of g.objs)
    if (obj.t === 'exit' && g.objOn(obj)) marks.push({ x: obj.x, z: obj.z, r: 0.65, col: '#ffe0a0', alpha: pulse });
  if (ui.aim) marks.push({ ...ui.aim, col: '#ffb050', tex: 'disc', alpha: 0.8 });
  return marks;
}

const pocket = (g: Game, c: Creature, distance: number): string =>
  g.leader?.skills.stealing && c.npc?.steal && !g.stolen[c.key] && distance < 4 && !g.combat
    ? ` (карман: ${Math.round(g.stealChance(c))}%)`
    : '';

/** What is drawn over the picture: names, bars, arrows and what is said. */
interface Over {
  ui: UI;
  g: Game;
  R: NonNullable<UI['R']>;
  pen: CanvasRenderingContext2D;
  write: (text: string, x: number, y: number, size: number, colour: string, alpha?: number, weight?: string) => void;
}

const topOf = ({ R }: Over, c: Creature) =>
  R.project(c.x, c.y + R.modelFor(c).tall * (c.down || c.dead ? 0.3 : 1) + 0.16, c.z);

function drawArrows({ ui, g, R, pen }: Over): void {
  const { width: W, height: H } = ui.stage;
  const wanted = goalMarks(g).filter(({ isMain }) => isMain);
  for (const { x, z } of wanted) {
    const at = R.project(x, g.L!.nav.heightAt(x, z) + 2.75 + 0.12 * Math.sin(ui.time * 3), z);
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

function drawCreatures(over: Over): void {
  const { ui, g, pen, write } = over;
  const { leader } = g;
  for (const c of g.ents) {
    if (c.gone || c.dead || c === leader || !leader) continue;
    const distance = Math.hypot(c.x - leader.x, c.z - leader.z);
    const isPointed = ui.hover !== null && 'ent' in ui.hover && ui.hover.ent === c;
    const isFoe = c.faction === 'hostile' && c.aware;
    const hasNews = c.kind === 'npc' && typeof c.dlg === 'string' && (!c.dlgCond || g.cond(c.dlgCond)) && distance < 8;
    if (!isPointed && !isFoe && !hasNews) continue;
    const at = topOf(over, c);
    if (!at) continue;
    if (isFoe) {
      const wide = c.rank === 'boss' ? 64 : 40;
      pen.fillStyle = 'rgba(10,6,4,0.8)';
      pen.fillRect(at[0] - wide / 2 - 1, at[1] - 1, wide + 2, 7);
      pen.fillStyle = '#d8442c';
      pen.fillRect(at[0] - wide / 2, at[1], wide * clamp(c.hp / c.stats.hpMax, 0, 1), 5);
    }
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

function drawObjects({ ui, g, R, write }: Over): void {
  const { leader } = g;
  // In a fight, whatever can make a noise is told from afar.
  const isHelp = (obj: AreaObject) => g.combat && Boolean(obj.opts?.fight);
  for (const obj of g.objs) {
    const isPointed = ui.hover !== null && 'obj' in ui.hover && ui.hover.obj === obj;
    const distance = leader ? Math.hypot(obj.x - leader.x, obj.z - leader.z) : 99;
    const isNear =
      (obj.t === 'exit' && distance < 9) ||
      (obj.t === 'use' && distance < (isHelp(obj) ? 18 : 4.5)) ||
      (ui.isShowing && ['box', 'use', 'door', 'exit'].includes(obj.t) && distance < 14);
    if ((!isPointed && !isNear) || !['box', 'use', 'door', 'exit'].includes(obj.t) || !g.objOn(obj)) continue;
    const at = R.project(
      obj.x,
      g.L!.nav.heightAt(obj.x, obj.z) + (obj.t === 'exit' ? 1.3 : obj.t === 'door' ? 2.3 : 1),
      obj.z,
    );
    if (!at) continue;
    if (isHelp(obj)) write(`♪ ${ui.objLabel(obj)}`, at[0], at[1], 15, '#ffd050', 0.8 + 0.2 * Math.sin(ui.time * 5));
    else write(ui.objLabel(obj), at[0], at[1], 13, obj.t === 'exit' ? '#bce8b0' : '#ffe0a0', isPointed ? 1 : 0.85);
  }
}

/** How much higher a word begins that would else be written over another. */
function roomAbove(floats: readonly Float[], x: number, y: number): number {
  const near = floats.flatMap(({ at }) => (at && Math.abs(at[0] - x) < 150 ? [at[1]] : []));
  for (let up = 0; up < 90; up += 18) if (!near.some((taken) => Math.abs(taken - (y - up)) < 17)) return up;
  return 0;
}

function drawSaid(over: Over, dt: number): void {
  const { ui, g, pen, write } = over;
  const { width: W, height: H } = ui.stage;
  for (const float of ui.floats) {
    // Two do not speak at once: what is said in passing waits for the end of a talk.
    const isHidden = g.mode === 'dialog';
    if (!isHidden || !float.isSaying) float.t += dt;
    if (isHidden) continue;
    const c = g.creature(float.uid) ?? g.roster[float.uid];
    if (!c) continue;
    const place = topOf(over, c);
    const isSeen = place !== null && place[0] > 0 && place[0] < W && place[1] > 0 && place[1] < H - 70;
    if (!isSeen && (!float.isSaying || float.text.startsWith('«'))) continue;
    // Whoever speaks out of sight is heard from the lower edge, with his name.
    const [px, py] = isSeen ? place : [W / 2, H - 92];
    const said = isSeen ? float.text : `${c.name}: ${float.text}`;
    const alpha = Math.min(1, (float.life - float.t) * 3, float.t * 8);
    if (!float.isSaying) {
      float.up ??= roomAbove(ui.floats, px, py - 10);
      float.at = [px, py - 10 - float.up - float.t * 34];
      write(float.text, ...float.at, float.text.endsWith('!') ? 20 : 16, float.col, alpha);
      continue;
    }
    pen.font = '15px Georgia, "Liberation Serif", serif';
    const lines = wrapText(said, isSeen ? 250 : 460, (text) => pen.measureText(text).width);
    const wide = Math.max(...lines.map((line) => pen.measureText(line).width)) + 22;
    const x = clamp(px, wide / 2 + 6, W - wide / 2 - 6);
    const y = Math.max(20 + lines.length * 18, py - 12);
    pen.globalAlpha = clamp(alpha, 0, 1);
    pen.fillStyle = 'rgba(238,224,192,0.95)';
    pen.strokeStyle = '#4a2e16';
    pen.lineWidth = 1.5;
    pen.beginPath();
    pen.roundRect(x - wide / 2, y - lines.length * 18 - 8, wide, lines.length * 18 + 12, 7);
    pen.fill();
    pen.stroke();
    pen.fillStyle = '#2a1a0e';
    for (const [row, line] of lines.entries()) pen.fillText(line, x, y - (lines.length - row - 1) * 18 - 4);
    pen.globalAlpha = 1;
  }
  ui.floats = ui.floats.filter(({ t, life }) => t < life);
}

export function drawOver(ui: UI, g: Game, dt: number): void {
  const pen = ui.ov.getContext('2d')!;
  pen.clearRect(0, 0, ui.stage.width, ui.stage.height);
  const { R } = ui;
  if (!R || ui.loadingEl || ui.renderSerial !== g.areaSerial) return;
  pen.textAlign = 'center';
  pen.lineJoin = 'round';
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
  const over: Over = { ui, g, R, pen, write };
  const { mode } = g;
  if (mode === 'play' && !g.combat) drawArrows(over);
  if (mode === 'play' || mode === 'cutscene') drawCreatures(over);
  if (mode === 'play') drawObjects(over);
  drawSaid(over, dt);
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
