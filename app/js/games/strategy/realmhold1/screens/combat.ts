import { paint } from '#kits/games/pictures.ts';
import type { GameScreen, GameUI } from '../game-ui.ts';
import { type Cell, type Combat, type CombatStack, GATE_ROW, WALL_COL } from '../rules/combat.ts';
import { aimOf } from '../rules/combat-spells.ts';
import { BF_COLS, BF_ROWS } from '../tables/constants.ts';
import { SPELLS } from '../tables/spells.ts';
import { type BattleView, field, footOf, type Token } from '../view/battle-view.ts';
import { Brush } from '../view/brush.ts';
import { creaturePicture, drawCreature } from '../view/creatures.ts';
import { drawGrowth, groundAt, groundTexture } from '../view/ground.ts';
import { colourOf, fillRect } from '../view/sprites.ts';
import { button, ink, panel, tellUnit, write } from './desk.ts';

const scale = 1.55;

/** Whether the player may give an order: it is his stack's turn, and everything before has been seen. */
const mayAct = (combat: Combat, view: BattleView) =>
  !combat.winner && view.isIdle && !view.isAuto && combat.activeStack?.side === 'attacker';

const cellUnder = (x: number, y: number): Cell | undefined => {
  const [col, row] = [Math.floor((x - field.x) / field.cell), Math.floor((y - field.y) / field.row)];
  return col >= 0 && row >= 0 && col < BF_COLS && row < BF_ROWS ? { col, row } : undefined;
};

// ── The field ──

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

function drawField(ui: GameUI, combat: Combat, view: BattleView): void {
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

function drawReach(ui: GameUI, combat: Combat): void {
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

function drawToken(ui: GameUI, combat: Combat, token: Token): void {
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

function drawShot(ui: GameUI, { shot }: BattleView): void {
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

// ── Orders ──

/** From where a click on a foe would strike: the cell that is nearest to the pointer. */
function strikeCell(ui: GameUI, combat: Combat, target: CombatStack): Cell | undefined {
  const cells = combat.strikeCells(combat.activeStack!, target);
  const far = ({ col, row }: Cell) => {
    const { x, y } = footOf(col, row);
    return Math.hypot(x - ui.pointer.x, y - 24 - ui.pointer.y) + (combat.isMoatCell(col, row) ? 30 : 0);
  };
  return cells.toSorted((one, other) => far(one) - far(other))[0];
}

function order(ui: GameUI, combat: Combat, view: BattleView, cell: Cell): void {
  const stack = combat.activeStack!;
  const target = combat.stackAt(cell.col, cell.row);
  if (view.spell) {
    const isCast = combat.castSpell('attacker', view.spell, target);
    if (!isCast) ui.audio.playSfx('refuse');
    view.spell = null;
    ui.afterAction();
    return;
  }
  if (target && target.side !== stack.side) {
    const isDone = combat.canShoot(stack)
      ? combat.rangedAttack(stack, target)
      : combat.meleeAttack(stack, target, strikeCell(ui, combat, target));
    if (!isDone) ui.audio.playSfx('refuse');
  } else if (target) tellUnit(ui, target.unit);
  else if (combat.siege && cell.col === WALL_COL && stack.def.siegeSmasher && combat.attackWallSegment(cell.row))
    ui.audio.playSfx('wall');
  else if (!walk(combat, stack, cell)) ui.audio.playSfx('refuse');
  ui.afterAction();
}

/** A wide creature may be told where its head or its tail shall be. */
const walk = (combat: Combat, stack: CombatStack, { col, row }: Cell): boolean =>
  combat.moveStackTo(stack, col, row) || (stack.wide && combat.moveStackTo(stack, col + stack.dir, row));

function spellBox(ui: GameUI, combat: Combat, view: BattleView): void {
  const hero = combat.heroFor('attacker');
  const known = Object.entries(hero?.spells ?? {}).filter(([id]) => SPELLS[id]?.category === 'combat');
  if (!hero?.hasSpellbook || known.length === 0) {
    ui.showInfoModal(
      'Книга магии',
      hero?.hasSpellbook ? 'Боевых заклинаний в ней пока нет.' : 'У героя нет книги. Её продают в гильдии магов.',
    );
    return;
  }
  const h = 110 + Math.ceil(known.length / 2) * 34;
  ui.openModal({
    w: 460,
    h,
    title: combat.castUsed.attacker ? 'В этом раунде уже колдовали' : 'Что сказать врагу?',
    lines: [],
    customDraw: (_, x, y) => {
      known.forEach(([id, charges], index) => {
        const spell = SPELLS[id]!;
        const cast = () => {
          ui.closeModal();
          if (aimOf(spell) !== 'none') {
            view.spell = id;
            return;
          }
          if (!combat.castSpell('attacker', id)) ui.audio.playSfx('refuse');
          ui.afterAction();
        };
        button(
          ui,
          x + 20 + (index % 2) * 214,
          y + 48 + Math.floor(index / 2) * 34,
          206,
          28,
          `${spell.name} ×${charges}`,
          cast,
          {
            isDisabled: !combat.canHeroCast('attacker', id),
            tip: spell.about,
          },
        );
      });
    },
    buttons: [{ x: 170, y: h - 42, w: 120, h: 28, label: 'Промолчать', onClick: () => ui.closeModal() }],
  });
}

function askRetreat(ui: GameUI, combat: Combat): void {
  ui.openModal({
    w: 420,
    h: 160,
    title: 'Отступить?',
    lines: ['Герой вернётся в таверну. Войско — нет.'],
    customDraw: null,
    buttons: [
      {
        x: 70,
        y: 114,
        w: 130,
        h: 28,
        label: 'Отступить',
        onClick: () => {
          ui.closeModal();
          combat.retreat();
          ui.battleView?.skip();
          ui.concludeCombatIfFinished();
        },
      },
      { x: 220, y: 114, w: 130, h: 28, label: 'Держаться', primary: true, onClick: () => ui.closeModal() },
    ],
  });
}

/** What a click there would do, in a line. */
function hint(ui: GameUI, combat: Combat, view: BattleView): string {
  const cell = cellUnder(ui.pointer.x, ui.pointer.y);
  const target = cell && combat.stackAt(cell.col, cell.row);
  const stack = combat.activeStack;
  if (view.spell) return `${SPELLS[view.spell]!.name}: на кого?`;
  if (!target || !stack) return stack && mayAct(combat, view) ? `${stack.name}: ваш ход` : (combat.log.at(-1) ?? '');
  if (target.side === stack.side || !mayAct(combat, view))
    return `${target.name}: ${target.count}, здоровье верхнего ${target.topHp} из ${target.maxHp}`;
  const isRanged = combat.canShoot(stack);
  const factor = combat.blowFactor(stack, target, isRanged) * stack.count;
  const [least, most] = [Math.round(stack.minDmg * factor), Math.round(stack.maxDmg * factor)];
  const fallen = (damage: number) =>
    Math.min(target.count, Math.floor((damage + target.maxHp - target.topHp) / target.maxHp));
  const can = isRanged || combat.strikeCells(stack, target).length > 0;
  return can
    ? `${target.name}: урон ${least}–${most}, падёт ${fallen(least)}–${fallen(most)}`
    : `${target.name}: не достать`;
}

export const combatScreen: GameScreen = {
  draw(ui) {
    const { combat, battleView: view } = ui;
    if (!combat || !view) return;
    const pen = ui.ctx!;
    drawField(ui, combat, view);
    if (mayAct(combat, view) && !view.spell) drawReach(ui, combat);
    const cell = cellUnder(ui.pointer.x, ui.pointer.y);
    if (cell && !ui.modal) {
      pen.strokeStyle = view.spell ? '#e0a0ff' : '#ffffff';
      pen.lineWidth = 1;
      pen.strokeRect(
        field.x + cell.col * field.cell + 0.5,
        field.y + cell.row * field.row + 0.5,
        field.cell - 1,
        field.row - 1,
      );
    }
    const tokens = [...view.tokens.values()].sort((one, other) => one.row - other.row);
    for (const token of tokens) drawToken(ui, combat, token);
    drawShot(ui, view);
    view.pops.draw(pen);
    drawBanner(ui, combat);

    panel(ui, 0, 396, 640, 84);
    write(ui, hint(ui, combat, view), 10, 414, ink.gold, { bold: true, size: 12, most: 400 });
    combat.log.slice(-3).forEach((line, index) => void write(ui, line, 10, 434 + index * 15, ink.dim, { most: 400 }));
    const isOpen = mayAct(combat, view);
    const act = (deed: () => unknown) => () => {
      deed();
      ui.afterAction();
    };
    button(
      ui,
      420,
      402,
      68,
      34,
      'Ждать',
      act(() => combat.waitStack()),
      { isDisabled: !isOpen, tip: 'Ходить последним в этом раунде (W)' },
    );
    button(
      ui,
      492,
      402,
      68,
      34,
      'Защита',
      act(() => combat.defendStack()),
      { isDisabled: !isOpen, tip: '+4 к защите до своего хода (D)' },
    );
    button(ui, 564, 402, 68, 34, 'Магия', () => spellBox(ui, combat, view), {
      isDisabled: !isOpen,
      tip: 'Одно заклинание за раунд (C)',
    });
    button(ui, 420, 440, 68, 34, view.isAuto ? 'Стоп' : 'Авто', () => toggleAuto(ui, view), {
      isActive: view.isAuto,
      tip: 'Пусть разберутся сами (A)',
    });
    button(
      ui,
      492,
      440,
      68,
      34,
      `Темп ×${view.speed}`,
      () => void (view.speed = view.speed === 1 ? 2 : view.speed === 2 ? 4 : 1),
    );
    button(ui, 564, 440, 68, 34, 'Бегство', () => askRetreat(ui, combat), {
      isDisabled: !isOpen,
      tip: 'Герой уйдёт, войско останется',
    });
  },

  click(ui, x, y, mouseButton) {
    const { combat, battleView: view } = ui;
    if (!combat || !view) return;
    const cell = cellUnder(x, y);
    const stack = cell && combat.stackAt(cell.col, cell.row);
    if (mouseButton === 2) {
      if (view.spell) view.spell = null;
      else if (stack) tellUnit(ui, stack.unit);
    } else if (!view.isIdle) view.skip();
    else if (cell && mayAct(combat, view)) order(ui, combat, view, cell);
  },

  key(ui, code) {
    const { combat, battleView: view } = ui;
    if (!combat || !view) return false;
    const deeds: Readonly<Record<string, () => void>> = {
      KeyW: () => void combat.waitStack(),
      KeyD: () => void combat.defendStack(),
      KeyC: () => spellBox(ui, combat, view),
    };
    if (code === 'KeyA') toggleAuto(ui, view);
    else if (code === 'Escape') view.spell = null;
    else if (code === 'Space') view.skip();
    else if (Object.hasOwn(deeds, code)) {
      if (!mayAct(combat, view)) return true;
      deeds[code]!();
      ui.afterAction();
    } else return false;
    return true;
  },
};

function toggleAuto(ui: GameUI, view: BattleView): void {
  view.isAuto = !view.isAuto;
  ui.afterAction();
}

function drawBanner(ui: GameUI, combat: Combat): void {
  const { attacker, defender } = combat.parties;
  write(ui, attacker.hero?.name ?? '', 12, 20, '#ffffff', { bold: true, size: 13 });
  write(ui, defender.hero?.name ?? (combat.siege ? 'Гарнизон' : ''), 628, 20, '#ffffff', {
    bold: true,
    size: 13,
    align: 'right',
  });
  write(ui, `Раунд ${combat.round}`, 320, 20, '#ffffff', { bold: true, size: 13, align: 'center' });
}
