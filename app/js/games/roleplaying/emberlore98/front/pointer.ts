/*
 * Keeps what the pointer is over and what is waiting for a target, and turns clicks into orders.
 * moveTo stores the position, look and click ask the view what lies there, and the hover, the aim,
 * the cursor and the lit objects all follow from that one answer. aimFor either acts at once or
 * leaves something wanted; the next click then spends it through strike, or letGo drops it.
 */
import type { Game } from '../rules/game.ts';
import { isAlive } from '../rules/states.ts';
import type { AreaObject, Creature } from '../rules/types.ts';
import { AB } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import type { Hover } from '../view/eye.ts';
import { isTalkative, lead } from './play.ts';

/** What wants a target: an ability or a thing, and how far it reaches around. */
interface Targeting {
  /**
   * Either 'item' with an id from ITEMS, or 'ab' with an id from AB, as the quick bar splits its
   * slots.
   */
  kind: string;
  id: string;
  r?: number;
}
interface Aim {
  x: number;
  z: number;
  r: number;
}

/**
 * A creature or an object answers with its own place, so an area aimed at it is centred on it and
 * not on the exact spot under the pointer.
 */
const pointOf = (hover: NonNullable<Hover>): readonly [x: number, z: number] => {
  if ('ground' in hover) return hover.ground;
  const { x, z } = 'ent' in hover ? hover.ent : hover.obj;
  return [x, z];
};

/** What the pointer is over, and what a click there does. */
export class Pointer {
  private readonly ui: UI;
  private readonly at = { x: 0, y: 0 };
  private over: Hover = null;
  private spot: Aim | null = null;
  private wanted: Targeting | null = null;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get hover(): Hover {
    return this.over;
  }
  isAt(thing: Creature | AreaObject): boolean {
    const { over } = this;
    return over !== null && (('ent' in over && over.ent === thing) || ('obj' in over && over.obj === thing));
  }
  /** Where something that reaches around would fall. */
  get aim(): Readonly<Aim> | null {
    return this.spot;
  }
  get targeting(): Readonly<Targeting> | null {
    return this.wanted;
  }

  /** Answers how far it has gone. */
  moveTo(x: number, y: number): readonly [x: number, y: number] {
    // Taken before the position is overwritten: from (10, 10) to (13, 6) the answer is [3, -4].
    const gone = [x - this.at.x, y - this.at.y] as const;
    Object.assign(this.at, { x, y });
    return gone;
  }
  letGo(): void {
    this.wanted = null;
  }

  look(): void {
    const { g, book } = this.ui;
    if (!g || (g.mode !== 'play' && g.mode !== 'cutscene') || book.panel) {
      this.over = null;
      this.spot = null;
    } else if (!this.ui.input.held.has('Mouse2')) this.find(g); // The picture turns under the pointer.
  }

  private find(g: Game): void {
    this.over = this.ui.R?.view.pick(g, this.at.x, this.at.y) ?? null;
    const { over, wanted } = this;
    // Cleared on every search, or the old circle would stay after the choice is dropped or the
    // pointer leaves the ground.
    this.spot = null;
    if (wanted?.r && over) {
      const [x, z] = pointOf(over);
      this.spot = { x, z, r: wanted.r };
    }
    this.ui.stage.view.style.cursor = this.cursor(g);
    // Written for every object each time, so the one just left goes dark without having to be
    // remembered.
    for (const obj of g.objs) obj.lit = this.isAt(obj) || this.ui.over.isTellingAll;
  }
  private cursor(g: Game): string {
    const { over } = this;
    // A pending choice outranks whatever is under the pointer.
    if (this.wanted) return 'crosshair';
    if (!over || 'ground' in over) return 'default';
    if ('obj' in over) return 'pointer';
    if (over.ent.faction === 'hostile') return 'crosshair';
    return isTalkative(g, over.ent) && over.ent !== g.leader ? 'help' : 'default';
  }

  /** With Shift, everybody strikes the same one. */
  click(isOrder = false): void {
    const { g, book, menus } = this.ui;
    if (g?.mode !== 'play' || book.panel || menus.isOpen) return;
    // Searched again, because creatures and camera may have moved since the last look.
    this.find(g);
    const { over, wanted } = this;
    if (!over || !g.leader) return;
    if (wanted) {
      // Whoever walks on after a fight has thought better of it.
      const isOver = !g.combat && 'ground' in over && wanted.kind === 'ab' && AB[wanted.id]!.tgt !== 'ground';
      if (!isOver) {
        this.strike(g, g.leader, wanted, over);
        return;
      }
      this.letGo();
    }
    if ('ent' in over) this.clickSomebody(g, g.leader, over.ent, isOrder);
    else if ('obj' in over) g.interact(over.obj);
    else this.walk(g.leader, over.ground);
  }

  private clickSomebody(g: Game, leader: Creature, ent: Creature, isOrder: boolean): void {
    if (ent.faction === 'hostile') {
      // Kept only when no fight is on yet, and before the attack is ordered.
      if (!g.combat) this.ui.bookmark.keep();
      for (const c of isOrder ? [leader, ...g.party] : [leader]) g.cmdAttack(c, ent);
      this.ui.over.mark(ent.x, ent.z, 0.7, '#ff5a3a');
    } else if (ent === leader) return;
    else if (g.combat && g.party.includes(ent)) lead(this.ui, ent);
    else g.interact(ent);
  }
  private walk(leader: Creature, [x, z]: readonly [x: number, z: number]): void {
    leader.order = { type: 'move', x, z };
    // The old path belonged to the former order.
    leader.path = null;
    this.ui.over.mark(x, z, 0.4, '#ffd070');
  }

  /** What needs no aim happens at once; with a target already chosen, so does an ability against foes. */
  aimFor(kind: string, id: string): void {
    const g = this.ui.g!;
    const leader = g.leader!;
    if (kind === 'item') {
      const { bomb } = ITEMS[id]!.use ?? {};
      // Only a bomb waits for a place; any other thing is used on the spot, and a refusal is
      // shown.
      if (bomb) this.wanted = { kind, id, r: bomb.r };
      else this.complain(g.useItem(leader, id));
      return;
    }
    const ability = AB[id]!;
    // Asked before any target is chosen, so an ability that cannot be used never leaves the
    // pointer waiting.
    if (this.complain(g.canUse(leader, id))) return;
    const target = leader.target === null ? undefined : g.creature(leader.target);
    if (ability.tgt === 'self' || ability.kind === 'sus') g.cmdAbility(leader, id, leader);
    else if (ability.tgt === 'foe' && target && isAlive(target) && g.isFoeOf(leader, target))
      g.cmdAbility(leader, id, target);
    else {
      // Spreading false adds nothing, so r is present for ground abilities alone, with 3 where the
      // table names no radius. Without r, find shows no circle.
      this.wanted = { kind, id, ...(ability.tgt === 'ground' && { r: ability.fx.r ?? 3 }) };
      this.ui.toast(ability.tgt === 'ally' ? 'Выберите друга' : 'Выберите цель', 'plain');
    }
  }
  private complain(problem: string | null): boolean {
    if (problem) this.ui.toast(problem, 'warn');
    return Boolean(problem);
  }

  private strike(g: Game, leader: Creature, { kind, id }: Targeting, over: NonNullable<Hover>): void {
    const ent = 'ent' in over ? over.ent : null;
    const [x, z] = pointOf(over);
    if (kind === 'item') {
      // A refused thing stays wanted, as does an ability that is not accepted or has nobody under
      // the pointer, so the player can simply click again.
      if (this.complain(g.useItem(leader, id, { x, z }))) return;
    } else if (AB[id]!.tgt === 'ground') g.cmdAbility(leader, id, ent ?? { uid: null, x, z, ground: true });
    else if (!ent || !g.cmdAbility(leader, id, ent)) return;
    this.letGo();
  }
}
