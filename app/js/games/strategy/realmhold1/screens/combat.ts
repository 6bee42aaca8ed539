/*
 * Shows a battle and turns the player's clicks and keys into orders for the 'attacker' side.
 * Drawing goes from field to tokens to the panel below, and reads its state from the combat and
 * the battle view. An order passes mayAct first, then changes the combat, and ui.afterAction
 * follows; retreat ends in ui.concludeCombatIfFinished instead. A spell that needs a target waits
 * in view.spell between the spell box and the next click on the field.
 */
import type { GameScreen, GameUI } from '../game-ui.ts';
import { type Cell, type Combat, type CombatStack, WALL_COL } from '../rules/combat.ts';
import { aimOf } from '../rules/combat-spells.ts';
import { BF_COLS, BF_ROWS } from '../tables/constants.ts';
import { SPELLS } from '../tables/spells.ts';
import { type BattleView, field, footOf } from '../view/battle-view.ts';
import { drawField, drawReach, drawShot, drawToken } from './battlefield.ts';
import { gameMenu } from './deeds.ts';
import { button, ink, panel, tellUnit, write } from './desk.ts';

/** Whether the player may give an order: it is his stack's turn, and everything before has been seen. */
const mayAct = (combat: Combat, view: BattleView) =>
  !combat.winner && view.isIdle && !view.isAuto && combat.activeStack?.side === 'attacker';

/**
 * Rounding down makes a point just left of or above the field give -1, which the bounds test
 * refuses; truncating toward zero would count it as column or row 0.
 */
const cellUnder = (x: number, y: number): Cell | undefined => {
  const [col, row] = [Math.floor((x - field.x) / field.cell), Math.floor((y - field.y) / field.row)];
  return col >= 0 && row >= 0 && col < BF_COLS && row < BF_ROWS ? { col, row } : undefined;
};

// ── Orders ──

/** From where a click on a foe would strike: the cell that is nearest to the pointer. */
function strikeCell(ui: GameUI, combat: Combat, target: CombatStack): Cell | undefined {
  const cells = combat.strikeCells(combat.activeStack!, target);
  // Distance is measured to a point 24 above the foot of the cell, nearer the body than the
  // ground. A moat cell counts as 30 farther: one 15 away scores 45 and loses to a dry cell 40
  // away.
  const far = ({ col, row }: Cell) => {
    const { x, y } = footOf(col, row);
    return Math.hypot(x - ui.pointer.x, y - 24 - ui.pointer.y) + (combat.isMoatCell(col, row) ? 30 : 0);
  };
  // With no cell to strike from, this gives undefined, which order hands on to meleeAttack.
  return cells.toSorted((one, other) => far(one) - far(other))[0];
}

/**
 * Needs an active stack; click makes sure of it through mayAct. What the click means is settled by
 * the first case that fits: a waiting spell, a foe, a friend, a wall, and last a walk.
 */
function order(ui: GameUI, combat: Combat, view: BattleView, cell: Cell): void {
  const stack = combat.activeStack!;
  const target = combat.stackAt(cell.col, cell.row);
  // The waiting spell takes the click whatever lies under it, even an empty cell, where target is
  // undefined. It is dropped after a refusal too, so the player must choose it again.
  if (view.spell) {
    const isCast = combat.castSpell('attacker', view.spell, target);
    if (!isCast) ui.audio.card.play('refuse');
    view.spell = null;
    ui.afterAction();
    return;
  }
  // A stack that can shoot does so, and no strike cell is sought for it. In the wall case below,
  // attackWallSegment is itself the deed: if it returns false, the same click is tried as a walk.
  if (target && target.side !== stack.side) {
    const isDone = combat.canShoot(stack)
      ? combat.rangedAttack(stack, target)
      : combat.meleeAttack(stack, target, strikeCell(ui, combat, target));
    if (!isDone) ui.audio.card.play('refuse');
  } else if (target) tellUnit(ui, target.unit);
  else if (combat.siege && cell.col === WALL_COL && stack.def.siegeSmasher && combat.attackWallSegment(cell.row))
    ui.audio.card.play('wall');
  else if (!walk(combat, stack, cell)) ui.audio.card.play('refuse');
  ui.afterAction();
}

/** A wide creature may be told where its head or its tail shall be. */
const walk = (combat: Combat, stack: CombatStack, { col, row }: Cell): boolean =>
  combat.moveStackTo(stack, col, row) || (stack.wide && combat.moveStackTo(stack, col + stack.dir, row));

function spellBox(ui: GameUI, combat: Combat, view: BattleView): void {
  const hero = combat.heroFor('attacker');
  // Spells of other categories stay out of the list, and so do ids that SPELLS does not know; the
  // lookup with "!" further down relies on that.
  const known = Object.entries(hero?.spells ?? {}).filter(([id]) => SPELLS[id]?.category === 'combat');
  if (!hero?.hasSpellbook || known.length === 0) {
    ui.showInfoModal(
      'Книга магии',
      hero?.hasSpellbook ? 'Боевых заклинаний в ней пока нет.' : 'У героя нет книги. Её продают в гильдии магов.',
    );
    return;
  }
  // Two spells share a row of 34: five spells need three rows, so the height is 110 + 102 = 212.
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
          // A spell that needs an aim is merely remembered here and spends nothing yet; order
          // casts it at the next click. One whose aim is 'none' is cast at once.
          if (aimOf(spell) !== 'none') {
            view.spell = id;
            return;
          }
          if (!combat.castSpell('attacker', id)) ui.audio.card.play('refuse');
          ui.afterAction();
        };
        // The remainder picks the column and the quotient the row: index 3 lands at x + 234, y +
        // 82.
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
    lines: ['Герой — в таверну, войско — в траву. Герой вернётся, войско — нет.'],
    customDraw: null,
    buttons: [
      {
        x: 70,
        y: 114,
        w: 130,
        h: 28,
        label: 'Отступить',
        // The view is told to skip before the end of the fight is concluded, so the outcome does
        // not wait for blows still being shown.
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
  // A waiting spell comes before all else, as it does in order, so the line agrees with what the
  // click will do.
  if (view.spell) return `${SPELLS[view.spell]!.name}: на кого?`;
  if (!target || !stack) return stack && mayAct(combat, view) ? `${stack.name}: ваш ход` : (combat.log.at(-1) ?? '');
  if (target.side === stack.side || !mayAct(combat, view))
    return `${target.name}: ${target.count}, здоровье верхнего ${target.topHp} из ${target.maxHp}`;
  const isRanged = combat.canShoot(stack);
  // The factor covers the whole stack, so the damage of a single creature is multiplied by it once
  // for the least and once for the most.
  const factor = combat.blowFactor(stack, target, isRanged) * stack.count;
  const [least, most] = [Math.round(stack.minDmg * factor), Math.round(stack.maxDmg * factor)];
  // Wounds the top creature already has are added to the damage. With maxHp 10, topHp 4 and 25
  // damage, (25 + 6) / 10 rounds down to 3 fallen: 4 + 10 + 10 = 24 are used up. The result is
  // capped at the size of the stack.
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
    // Reach is hidden while a spell waits, since the next click will then cast and not walk.
    if (mayAct(combat, view) && !view.spell) drawReach(ui, combat);
    const cell = cellUnder(ui.pointer.x, ui.pointer.y);
    if (cell && !ui.modal) {
      pen.strokeStyle = view.spell ? '#e0a0ff' : '#ffffff';
      pen.lineWidth = 1;
      // The half pixel puts a line of width 1 squarely onto one row of pixels; on whole
      // coordinates it would blur over two.
      pen.strokeRect(
        field.x + cell.col * field.cell + 0.5,
        field.y + cell.row * field.row + 0.5,
        field.cell - 1,
        field.row - 1,
      );
    }
    // Lower rows are drawn later and so stand in front of those behind. The tokens are copied into
    // an array first, leaving the order in the view's map as it was.
    const tokens = [...view.tokens.values()].sort((one, other) => one.row - other.row);
    for (const token of tokens) drawToken(ui, combat, token);
    drawShot(ui, view);
    view.pops.draw(pen);
    drawBanner(ui, combat);

    panel(ui, 0, 396, 640, 84);
    write(ui, hint(ui, combat, view), 10, 414, ink.gold, { bold: true, most: 400 });
    combat.log.slice(-3).forEach((line, index) => void write(ui, line, 10, 434 + index * 15, ink.dim, { most: 400 }));
    const isOpen = mayAct(combat, view);
    // Wraps deeds that change the combat at once. Magic, auto and flight do without it, because
    // their own functions see to what follows.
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
    // The pace goes round from 1 to 2 to 4 and back to 1.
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

  // While the view is still playing, a left click skips ahead and gives no order, so an impatient
  // click cannot send a stack somewhere.
  click(ui, x, y, mouseButton) {
    const { combat, battleView: view } = ui;
    if (!combat || !view) return;
    const cell = cellUnder(x, y);
    const stack = cell && combat.stackAt(cell.col, cell.row);
    // Button 2 is the right one. It first takes back a waiting spell; the unit under the pointer
    // is described if there was none.
    if (mouseButton === 2) {
      if (view.spell) view.spell = null;
      else if (stack) tellUnit(ui, stack.unit);
    } else if (!view.isIdle) view.skip();
    else if (cell && mayAct(combat, view)) order(ui, combat, view, cell);
  },

  // Returns true when the key was used up here and false when others may have it.
  key(ui, code) {
    const { combat, battleView: view } = ui;
    if (!combat || !view) return false;
    // These deeds need the player's turn. Auto, Escape and Space are handled before them and work
    // at other times too.
    const deeds: Readonly<Record<string, () => void>> = {
      KeyW: () => void combat.waitStack(),
      KeyD: () => void combat.defendStack(),
      KeyC: () => spellBox(ui, combat, view),
    };
    if (code === 'KeyA') toggleAuto(ui, view);
    else if (code === 'Escape' && view.spell) view.spell = null;
    else if (code === 'Escape') gameMenu(ui);
    else if (code === 'Space') view.skip();
    else if (Object.hasOwn(deeds, code)) {
      // Out of turn the key still counts as used, though nothing happens.
      if (!mayAct(combat, view)) return true;
      deeds[code]!();
      ui.afterAction();
    } else return false;
    return true;
  },
};

/**
 * Auto makes mayAct false and thereby shuts the order buttons. This one stays open, so the player
 * can take command back in mid-battle.
 */
function toggleAuto(ui: GameUI, view: BattleView): void {
  view.isAuto = !view.isAuto;
  ui.afterAction();
}

function drawBanner(ui: GameUI, combat: Combat): void {
  const { attacker, defender } = combat.parties;
  write(ui, attacker.hero?.name ?? '', 12, 20, '#ffffff', { bold: true });
  // A defender without a hero is called a garrison in a siege and is left unnamed in the field.
  write(ui, defender.hero?.name ?? (combat.siege ? 'Гарнизон' : ''), 628, 20, '#ffffff', {
    bold: true,
    size: 13,
    align: 'right',
  });
  write(ui, `Раунд ${combat.round}`, 320, 20, '#ffffff', { bold: true, align: 'center' });
}
