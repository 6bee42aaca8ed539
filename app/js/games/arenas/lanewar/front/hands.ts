import { ability } from '../rules/abilities.ts';
import { checkItem, itemIn } from '../rules/economy.ts';
import { scan } from '../rules/objectives.ts';
import { order } from '../rules/orders.ts';
import { canAttack, canSee } from '../rules/query.ts';
import type { Unit } from '../rules/types.ts';
import { ITEMS } from '../tables/items.ts';
import type { Targeting, UI } from '../ui.ts';
import { effectSeconds } from '../view/effects.ts';
import { hudTop } from '../view/renderer.ts';
import { look } from './camera.ts';
import { worldOfMini } from './hud.ts';
import { tellEvents } from './telling.ts';

export function clickMini(ui: UI, button: number): void {
  const [x, y] = worldOfMini(ui.mx, ui.my);
  if (ui.targeting) {
    aim(ui, x, y, undefined);
    return;
  }
  if (button === 2) command(ui, x, y, undefined);
  else {
    ui.dragMini = true;
    look(ui, x, y);
  }
}

export function clickWorld(ui: UI): void {
  const unit = ui.unitAt(ui.mx, ui.my);
  if (ui.targeting) {
    aim(ui, ...ui.R.worldAt(ui.mx, ui.my), unit);
    return;
  }
  ui.selected = unit === ui.player ? undefined : unit;
  if (unit) ui.audio.play('select');
}

/** The right button: to walk, to hit, to pick up. */
export function command(ui: UI, x: number, y: number, unit: Unit | undefined): void {
  const { g, player } = ui;
  if (!g || !player || player.dead) return;
  ui.selected = undefined; // Whoever acts wants to see how he is himself.
  const rune = g.runes.find(
    (one) => Math.hypot(ui.R.sx(one.x, one.y) - ui.mx, ui.R.sy(one.x, one.y) - 18 - ui.my) < 22,
  );
  const drop = g.drops.find(
    (one) => Math.hypot(ui.R.sx(one.x, one.y) - ui.mx, ui.R.sy(one.x, one.y) - 10 - ui.my) < 20,
  );
  if (ui.my < hudTop && (rune || drop)) order(g, player, { type: 'pickup', ...(rune ? { rune } : { drop: drop! }) });
  else if (unit && unit !== player && canAttack(g, player, unit)) {
    order(g, player, { type: 'attack', target: unit });
    ui.audio.play('attackOrder');
    mark(ui, ...ui.R.seen(unit), '#ff7050');
    return;
  } else order(g, player, { type: 'move', x, y });
  ui.audio.play('order');
  mark(ui, x, y, '#80ff70');
}

function mark(ui: UI, x: number, y: number, color: string): void {
  ui.R.fx.push({ kind: 'order', t: 0, dur: effectSeconds('order'), x, y, color });
}

/** Where a spell shall go. */
function aim(ui: UI, x: number, y: number, unit: Unit | undefined): void {
  const { g, player, targeting } = ui;
  if (!g || !player || !targeting) return;
  const { kind, slot } = targeting;
  if (kind === 'scan') {
    if (!scan(g, player.team, x, y)) ui.refuse('cooldown');
  } else if (kind === 'amove') {
    const isFoe = unit && canAttack(g, player, unit);
    order(g, player, isFoe ? { type: 'attack', target: unit } : { type: 'amove', x, y });
    mark(ui, x, y, '#ffb040');
  } else {
    const tgt =
      kind === 'ability'
        ? ability(player, slot as number).tgt
        : (ITEMS[slot === 'tp' ? 'tp' : (player.items[slot]?.id ?? 'tp')]!.tgt ?? 'point');
    let target: Unit | undefined;
    if (tgt === 'unit') {
      const fits = (one: Unit) => one.team !== player.team && !one.structure && canSee(g, player.team, one);
      target = unit && fits(unit) ? unit : nearestTo(ui, x, y, fits);
      if (!target) return; // A click beside everybody asks again.
    } else if (tgt === 'ally') {
      const fits = (one: Unit) => one.team === player.team && one.kind === 'hero';
      target = unit && fits(unit) ? unit : (nearestTo(ui, x, y, fits) ?? player);
    }
    order(g, player, {
      type: kind === 'ability' ? 'cast' : 'item',
      slot,
      x: target?.x ?? x,
      y: target?.y ?? y,
      target,
    });
  }
  ui.targeting = ui.selected = undefined;
  ui.audio.play('order');
}

/** Nobody should need a steady hand. */
function nearestTo(ui: UI, x: number, y: number, fits: (unit: Unit) => boolean): Unit | undefined {
  const away = (one: Unit) => {
    const [seenX, seenY] = ui.R.seen(one);
    return Math.hypot(seenX - x, seenY - y);
  };
  const list = ui.g!.units.filter((one) => !one.dead && fits(one) && away(one) < 260);
  return list.sort((a, b) => away(a) - away(b))[0];
}

export function beginTarget(ui: UI, kind: Targeting['kind'], slot: number | 'tp'): void {
  const { g, player } = ui;
  if (!g || !player) return;
  if (kind === 'scan') {
    ui.targeting = { kind, slot };
    return;
  }
  if (player.dead) return;
  if (kind === 'item') {
    if (!checkItem(g, player, slot)) {
      tellEvents(ui, g);
      return;
    }
    const { tgt } = ITEMS[slot === 'tp' ? 'tp' : itemIn(player, slot)!.id]!;
    if (!tgt || tgt === 'none') {
      order(g, player, { type: 'item', slot, x: player.x, y: player.y });
      return;
    }
  }
  ui.targeting = { kind, slot };
  if (ui.options.values.quickcast && kind !== 'amove' && slot !== 'tp' && ui.my < hudTop)
    aim(ui, ...ui.R.worldAt(ui.mx, ui.my), ui.unitAt(ui.mx, ui.my));
}
