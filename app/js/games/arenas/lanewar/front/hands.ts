import { ability } from '../rules/abilities.ts';
import { checkItem, itemIn } from '../rules/economy.ts';
import { scan } from '../rules/objectives.ts';
import { order } from '../rules/orders.ts';
import { canAttack, canSee } from '../rules/query.ts';
import type { Place, Unit } from '../rules/types.ts';
import { ITEMS } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import { effectSeconds } from '../view/effects.ts';
import { hudTop } from '../view/renderer.ts';
import { unitUnder } from './camera.ts';
import { worldOfMini } from './small-map.ts';
import { tellEvents } from './telling.ts';

export interface Targeting {
  kind: 'ability' | 'item' | 'scan' | 'amove';
  slot: number | 'tp';
}
/** A thing that is drawn from its place, and where that began. */
interface Held {
  where: Place;
  i: number;
  x: number;
  y: number;
}

/** What is aimed, who was chosen, who is under the mouse, and what is carried to another place. */
export class Hands {
  private aimed: Targeting | undefined;
  private chosen: Unit | undefined;
  private under: Unit | undefined;
  private thing: Held | undefined;

  get targeting(): Readonly<Targeting> | undefined {
    return this.aimed;
  }
  get selected(): Unit | undefined {
    return this.chosen;
  }
  get hovered(): Unit | undefined {
    return this.under;
  }
  get held(): Readonly<Held> | undefined {
    return this.thing;
  }

  aim(targeting?: Targeting): void {
    this.aimed = targeting;
  }
  select(unit?: Unit): void {
    this.chosen = unit;
  }
  hover(unit?: Unit): void {
    this.under = unit;
  }
  take(thing: Held): void {
    this.thing = thing;
  }
  letGo(): Held | undefined {
    const { thing } = this;
    this.thing = undefined;
    return thing;
  }
  /** Whether it was really drawn away, and not only clicked. */
  isCarrying({ x, y }: { x: number; y: number }): boolean {
    return this.thing !== undefined && Math.hypot(x - this.thing.x, y - this.thing.y) > 6;
  }
  empty(): void {
    this.aimed = this.chosen = this.under = this.thing = undefined;
  }
}

export function clickMini(ui: UI, button: number): void {
  const [x, y] = worldOfMini(ui.mouse.x, ui.mouse.y);
  if (ui.hands.targeting) {
    aim(ui, x, y, undefined);
    return;
  }
  if (button === 2) command(ui, x, y, undefined);
  else {
    ui.mouse.dragMap();
    ui.camera.look(x, y);
  }
}

export function clickWorld(ui: UI): void {
  const unit = unitUnder(ui, ui.mouse.x, ui.mouse.y);
  if (ui.hands.targeting) {
    aim(ui, ...ui.R.worldAt(ui.mouse.x, ui.mouse.y), unit);
    return;
  }
  ui.hands.select(unit === ui.player ? undefined : unit);
  if (unit) ui.audio.play('select');
}

/** The right button: to walk, to hit, to pick up. */
export function command(ui: UI, x: number, y: number, unit: Unit | undefined): void {
  const { g, player } = ui;
  if (!g || !player || player.dead) return;
  ui.hands.select(); // Whoever acts wants to see how he is himself.
  const rune = g.runes.find(
    (one) => Math.hypot(ui.R.sx(one.x, one.y) - ui.mouse.x, ui.R.sy(one.x, one.y) - 18 - ui.mouse.y) < 22,
  );
  const drop = g.drops.find(
    (one) => Math.hypot(ui.R.sx(one.x, one.y) - ui.mouse.x, ui.R.sy(one.x, one.y) - 10 - ui.mouse.y) < 20,
  );
  if (ui.mouse.y < hudTop && (rune || drop))
    order(g, player, { type: 'pickup', ...(rune ? { rune } : { drop: drop! }) });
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
  const { g, player, hands } = ui;
  const { targeting } = hands;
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
  hands.aim();
  hands.select();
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
    ui.hands.aim({ kind, slot });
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
  ui.hands.aim({ kind, slot });
  if (ui.options.values.quickcast && kind !== 'amove' && slot !== 'tp' && ui.mouse.y < hudTop)
    aim(ui, ...ui.R.worldAt(ui.mouse.x, ui.mouse.y), unitUnder(ui, ui.mouse.x, ui.mouse.y));
}
