import { paint } from '#kits/games/pictures.ts';
import type { GameUI } from '../game-ui.ts';
import { type Combat, GATE_ROW, WALL_COL } from '../rules/combat.ts';
import { BF_COLS, BF_ROWS } from '../tables/constants.ts';
import { type BattleView, field, footOf, type Token } from '../view/battle-view.ts';
import { Brush } from '../view/brush.ts';
import { creaturePicture, drawCreature } from '../view/creatures.ts';
import { drawGrowth, groundAt, groundTexture } from '../view/ground.ts';
import { colourOf, fillRect } from '../view/sprites.ts';
import { write } from './desk.ts';

const scale = 1.55;

/** The ground, the sky and what stands in the way never change while one fights. */
const backdrops = new WeakMap<BattleView, HTMLCanvasElement>();

function backdropOf(ui: GameUI, combat: Combat, view: BattleView): HTMLCanvasElement {
  const known = backdrops.get(view);
  if (known) return known;
  const { map } = ui.world!;
  const { x = 0, y = 0, inBoat } = combat.parties.attacker.hero ?? {};
  const made = paint(640, 396, (pen) => {
    const sky = ['#6c9cd0', '#80acd8', '#98bcdc', '#b0cce0', '#c8d8e0', '#dce0dc'];
    for (const [band, colour] of sky.entries()) fillRect(pen, 0, band * 17, 640, 17, colour);
    const b = new Brush(pen);
    for (let hill = 0; hill < 9; hill++)
      b.oval(hill % 2 ? '#6c8c74' : '#7c9c80', hill * 84 - 10, 104, 70, 26 + (hill % 3) * 12);
    const terrain = inBoat ? 'water' : groundAt(map, x, y);
    for (let row = 0; row < 10; row++)
      for (let column = 0; column < 20; column++)
        pen.drawImage(groundTexture(terrain, (row * 7 + column * 3) % 3), column * 32, 94 + row * 32);
    fillRect(pen, 0, 92, 640, 3, 'rgba(255,255,255,0.25)');
    for (let row = 0; row < BF_ROWS; row++)
      for (let col = 0; col < BF_COLS; col++)
        if ((col + row) % 2)
          fillRect(
            pen,
            field.x + col * field.cell,
            field.y + row * field.row,
            field.cell,
            field.row,
            'rgba(0,0,0,0.07)',
          );
    for (const { col, row } of combat.obstacles) {
      const foot = footOf(col, row);
      b.oval('rgba(0,0,0,0.25)', foot.x, foot.y, 24, 6);
      pen.save();
      pen.translate(foot.x - 25, foot.y - 50);
      pen.scale(1.6, 1.6);
      drawGrowth(pen, map, x, y, 0, 0);
      pen.restore();
    }
  });
  backdrops.set(view, made);
  return made;
}

export function drawField(ui: GameUI, combat: Combat, view: BattleView): void {
  const pen = ui.ctx!;
  pen.drawImage(backdropOf(ui, combat, view), 0, 0);
  if (!combat.siege) return;
  for (let row = 0; row < BF_ROWS; row++) {
    const left = field.x + (WALL_COL - 1) * field.cell;
    if (row !== GATE_ROW || !view.isBridgeDown)
      fillRect(pen, left + 8, field.y + row * field.row, field.cell - 12, field.row, '#3c74a8');
  }
  drawWalls(new Brush(pen), combat, view);
}

function drawWalls(b: Brush, combat: Combat, view: BattleView): void {
  for (let row = 0; row < BF_ROWS; row++) {
    const [left, top] = [field.x + WALL_COL * field.cell, field.y + row * field.row];
    if (row === GATE_ROW) {
      b.block('#8c8478', left + 6, top - 22, 44, 18);
      if (view.isBridgeDown) {
        b.block('#8a5a30', left - 48, top + 12, 72, 34);
        for (let plank = 0; plank < 72; plank += 9) b.box('#5a3818', left - 48 + plank, top + 12, 1, 34);
      } else {
        b.block('#7a4a20', left + 12, top - 6, 32, 58);
        for (const x of [18, 27, 36]) b.box('#40240c', left + x, top - 6, 2, 58);
      }
      continue;
    }
    if (view.walls[row]! > 0) {
      b.block('#a09888', left + 12, top - 14, 32, field.row + 6);
      for (let stone = 0; stone < field.row; stone += 12) b.box('#7c7468', left + 12, top - 4 + stone, 32, 1);
      for (const x of [12, 26, 38]) b.block('#b0a898', left + x, top - 20, 7, 8);
      if (combat.walls[row] === 1)
        b.line('#40382c', 2, [left + 20, top + 2], [left + 30, top + 18], [left + 24, top + 34]);
    } else {
      for (const [x, y] of [
        [16, 40],
        [28, 34],
        [38, 44],
      ] as const)
        b.ball('#989080', left + x, top + y, 8, 5);
    }
  }
  if (combat.turretHp > 0) {
    b.block('#a09888', 452, 34, 40, 62);
    b.shape('#b04830', [446, 34], [472, 6], [498, 34]);
    b.box('#241a12', 468, 50, 8, 14);
  }
}

export function drawReach(ui: GameUI, combat: Combat): void {
  const stack = combat.activeStack!;
  for (const { col, row } of combat.getReachableCells(stack))
    fillRect(
      ui.ctx!,
      field.x + col * field.cell + 2,
      field.y + row * field.row + 2,
      field.cell - 4,
      field.row - 4,
      'rgba(255,240,160,0.16)',
    );
}

export function drawToken(ui: GameUI, combat: Combat, token: Token): void {
  if (token.count <= 0) return;
  const pen = ui.ctx!;
  const { x, y } = footOf(token.col, token.row);
  const isActive = combat.activeStack?.uid === token.uid && (ui.battleView?.isIdle ?? false);
  const b = new Brush(pen);
  b.oval(
    isActive ? 'rgba(255,230,100,0.75)' : 'rgba(0,0,0,0.28)',
    x,
    y,
    creaturePicture(token.unit, scale).width / 2.4,
    7,
  );
  const jump = isActive ? Math.abs(Math.sin(ui.tick / 12)) * 2 : 0;
  const left = x + token.lunge;
  drawCreature(pen, token.unit, left, y - jump, scale, token.dir < 0);
  if (token.flash > 0 && Math.floor(token.flash * 30) % 2) {
    pen.globalCompositeOperation = 'lighter';
    drawCreature(pen, token.unit, left, y - jump, scale, token.dir < 0);
    pen.globalCompositeOperation = 'source-over';
  }
  const owner = combat.parties[token.side].hero?.owner ?? (token.side === 'attacker' ? 'blue' : null);
  const text = String(token.count);
  const width = Math.max(20, text.length * 8 + 6);
  fillRect(pen, x - width / 2, y - 2, width, 13, '#1c140e');
  fillRect(pen, x - width / 2 + 1, y - 1, width - 2, 11, owner ? colourOf(owner) : '#78684c');
  write(ui, text, x, y + 9, '#ffffff', { bold: true, align: 'center' });
  const stack = combat.stacks.find(({ uid }) => uid === token.uid)!;
  const effects = [
    ...Object.keys(stack.buffs).map(() => '#a0f0ff'),
    ...Object.keys(stack.debuffs).map(() => '#e080ff'),
  ];
  effects.forEach((colour, index) => void fillRect(pen, x - width / 2 + index * 5, y - 6, 4, 3, colour));
}

export function drawShot(ui: GameUI, { shot }: BattleView): void {
  if (!shot) return;
  const { from, to, share, kind } = shot;
  const height = kind === 'stone' ? 110 : 34;
  const at = (part: number) => ({
    x: from.x + (to.x - from.x) * part,
    y: from.y + (to.y - from.y) * part - Math.sin(part * Math.PI) * height,
  });
  const b = new Brush(ui.ctx!);
  const [head, tail] = [at(share), at(Math.max(0, share - 0.08))];
  if (kind === 'stone') b.ball('#8c8880', head.x, head.y, 7);
  else b.line('#40240c', 2.5, [tail.x, tail.y], [head.x, head.y]);
}
