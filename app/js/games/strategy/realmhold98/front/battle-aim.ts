/*
 * Turns the pointer and the current mode into the action that a click would mean, together with
 * the place and the target to highlight. The mode, the spell and the mouse are public state that
 * this class reads but does not set. plan() finds the stack under the cell and then either reads
 * it as an order or passes it on to the spell or skill planner. The tooltip and the painter's
 * highlights ask the same plan(), so they agree with it. No action is carried out here; the one
 * thing the class itself rewrites is its cached reach.
 */
import { canShoot } from '../battle/battle.ts';
import { type Reach, reach, type Spot, spots } from '../battle/field.ts';
import { forecast } from '../battle/harm.ts';
import { BT, cellOf } from '../battle/hex.ts';
import { canCharm, charmTargets, dragTargets } from '../battle/powers.ts';
import { tendList } from '../battle/siege.ts';
import { areaCells, castOptions, concealed } from '../battle/spells.ts';
import { alive, canStrike, cellsAt, isMachine, unitOf } from '../battle/stacks.ts';
import type { Battle, BattleAction, BattleStack } from '../rules/types.ts';
import { SPELLS } from '../tables/spells.ts';
import { cellAt } from '../view/battle-art.ts';
import type { BattleStage } from './battle-stage.ts';

type Mode = 'order' | 'spell' | 'skill' | 'alarm' | 'plant' | 'mirror';
/**
 * An action together with what to highlight: spot is where the acting stack would stand, target is
 * whom it concerns. Throwing at a wall or casting on the ground sets neither.
 */
interface Plan {
  action: BattleAction;
  spot?: Spot;
  target?: BattleStack;
}
/** What the pointer must know of the fight. */
export interface Fighting {
  readonly battle: Battle;
  readonly player: 0 | 1;
  readonly stage: BattleStage;
  readonly picked: BattleStack | null;
  readonly deploying: boolean;
  readonly isIdle: boolean;
  /** A window or a question lies over the field. */
  readonly isBusy: boolean;
  mine(): BattleStack | null;
}

/** Knows what the pointer means: whom, from where, and with what. */
export class BattleAim {
  mode: Mode = 'order';
  spell: string | null = null;
  /**
   * The id of the first stack chosen for a swapping spell, or null while none is chosen.
   */
  spellFirst: number | null = null;
  readonly mouse = { x: 400, y: 300, cell: null as [number, number] | null, shift: false };
  private readonly fight: Fighting;
  private ways: { key: string; reach: Reach } | null = null;

  constructor(fight: Fighting) {
    this.fight = fight;
  }

  /** The special skill of a stack, with those whom it reaches. */
  skill(
    stack: BattleStack,
  ): { type: 'charm' | 'skill' | 'tend' | 'hurl'; label: string; targets: BattleStack[] } | null {
    const { machine, saddle } = unitOf(stack);
    if (machine === 'tent') return { type: 'tend', label: 'Лечить', targets: tendList(this.fight.battle, stack) };
    // The target here is a piece of wall, not a stack, so the list stays empty and planSkill()
    // looks at the siege instead.
    if (machine === 'catapult') return { type: 'hurl', label: 'Метнуть', targets: [] };
    if (canCharm(stack)) return { type: 'charm', label: 'Чаровать', targets: charmTargets(this.fight.battle, stack) };
    // Saddled units get no pull under this skill; their dragging goes through the 'alarm' mode.
    // For the others the skill exists only while there is somebody to drag.
    const pulled = saddle ? [] : dragTargets(this.fight.battle, stack);
    return pulled.length > 0 ? { type: 'skill', label: 'Схватить', targets: pulled } : null;
  }

  reachNow(stack: BattleStack): Reach {
    // Holds what the cached reach depends on. The painter asks on every drawing, so the search is
    // repeated only when the key changes; anything else that alters the reach within one tick must
    // join the key, or old cells would be offered.
    const key = `${stack.id} ${this.fight.battle.tick} ${this.fight.battle.round} ${stack.c} ${stack.r} ${this.fight.battle.temp.length} ${stack.fx.length}`;
    if (this.ways?.key !== key) this.ways = { key, reach: reach(this.fight.battle, stack) };
    return this.ways.reach;
  }

  stackUnder(cell: readonly [number, number] | null): BattleStack | undefined {
    return cell
      ? alive(this.fight.battle).find((stack) =>
          cellsAt(stack, stack.c, stack.r).some(([c, r]) => c === cell[0] && r === cell[1]),
        )
      : undefined;
  }

  /** Whoever points at somebody's head means him, and not the empty ground behind him. */
  meant(x: number, y: number): [number, number] | null {
    const cell = cellAt(x, y);
    // Here the ground itself is meant, so heads are ignored. spellCells goes by the stored mouse
    // cell, not by the x and y given here.
    const isForGround = this.fight.picked !== null || this.mode === 'plant' || this.spellCells.length > 1;
    if (isForGround || this.stackUnder(cell)) return cell;
    // A box above the feet: with the middle at 200 and the feet at 300, a narrow unit is hit for x
    // 188 to 212 and y 259 to 299.
    const isOn = (stack: BattleStack) => {
      const { x: middle, y: feet } = this.fight.stage.vis[stack.id] ?? { x: 0, y: 0 };
      return Math.abs(x - middle) < (unitOf(stack).wide ? 26 : 13) && y < feet && y > feet - 42;
    };
    // Where bodies overlap, the one in the highest row wins.
    const [body] = alive(this.fight.battle)
      .filter(isOn)
      .sort((a, b) => b.r - a.r);
    return body ? [body.c, body.r] : cell;
  }

  /** From where the pointer wants to strike: the nearest place to it. */
  spotFor(stack: BattleStack, target: BattleStack): Spot | undefined {
    // Moving the pointer around the target thus chooses the side to strike from. Undefined if no
    // place can be reached.
    const { x, y } = this.mouse;
    const far = ({ c, r }: Spot) => {
      const [cx, cy] = this.fight.stage.at(stack, c, r);
      return Math.hypot(cx - x, cy - y);
    };
    return spots(stack, target, this.reachNow(stack)).sort((a, b) => far(a) - far(b))[0];
  }

  /** What a click on a cell would do now. */
  plan(cell: readonly [number, number] | null): Plan | null {
    const stack = this.fight.mine();
    if (!stack || !cell) return null;
    const [c, r] = cell;
    const target = this.stackUnder(cell);
    // Spells and skills are settled before sides are compared, so a click on a friend can be a
    // target there.
    if (this.mode === 'spell') return this.planSpell(c, r, target);
    if (this.mode === 'skill' || this.mode === 'alarm') return this.planSkill(stack, cell, target);
    if (target && target.side !== stack.side) {
      // Shooting comes first; holding shift, or a concealed target, falls through to an attack on
      // foot.
      if (canShoot(this.fight.battle, stack) && !this.mouse.shift && !concealed(this.fight.battle, target, stack.side))
        return { action: { type: 'shoot', target: target.id }, target };
      if (isMachine(stack)) return null;
      const spot = this.spotFor(stack, target);
      return spot ? { action: { type: 'attack', target: target.id, c: spot.c, r: spot.r }, spot, target } : null;
    }
    if (target || isMachine(stack)) return null;
    const ways = this.reachNow(stack);
    // A creature of two cells may also be sent by the place where its back will be.
    const anchors: [number, number][] = unitOf(stack).wide
      ? [
          [c, r],
          [stack.side === 0 ? c + 1 : c - 1, r],
        ]
      : [[c, r]];
    // For side 0 a click on column 5 tries 5, then 6, where the back would lie on 5. The column is
    // checked before cellOf() is asked.
    const anchor = anchors.find(([x, y]) => x >= 0 && x < BT.cols && ways.steps[cellOf(x, y)]! > 0);
    // The 1 is no path length; tip() reads steps for attacks only.
    return anchor
      ? { action: { type: 'move', c: anchor[0], r: anchor[1] }, spot: { c: anchor[0], r: anchor[1], steps: 1 } }
      : null;
  }

  private planSpell(c: number, r: number, target: BattleStack | undefined): Plan | null {
    const spell = SPELLS[this.spell!]!;
    const options = castOptions(this.fight.battle, spell, this.fight.player);
    if (spell.aim === 'cell' || spell.aim === 'free')
      return options.some((one) => one.c === c && one.r === r)
        ? { action: { type: 'cast', spell: spell.id, c, r } }
        : null;
    if (!target || !options.some((one) => one.target === target.id)) return null;
    if (!spell.swap) return { action: { type: 'cast', spell: spell.id, target: target.id }, target };
    if (this.spellFirst === target.id) return null;
    // On the first click both ids are the same, say 3 and 3. With 3 stored in spellFirst, a click
    // on 7 gives target 3 and other 7; clicking 3 again was refused above.
    return {
      action: { type: 'cast', spell: spell.id, target: this.spellFirst ?? target.id, other: target.id },
      target,
    };
  }

  private planSkill(stack: BattleStack, cell: readonly [number, number], target: BattleStack | undefined): Plan | null {
    if (this.mode === 'alarm')
      return target && dragTargets(this.fight.battle, stack).includes(target)
        ? { action: { type: 'alarm', target: target.id }, target }
        : null;
    const skill = this.skill(stack);
    if (skill?.type === 'hurl') {
      const { siege } = this.fight.battle;
      // One column of slack on either side of the wall counts as a hit on it. The row picks the
      // first piece that still has health; -1 means none, or no siege.
      const piece =
        siege && Math.abs(cell[0] - siege.col) <= 1
          ? siege.pieces.findIndex(({ hp, rows }) => hp > 0 && rows.includes(cell[1]))
          : -1;
      return piece >= 0 ? { action: { type: 'hurl', piece } } : null;
    }
    // Compares by identity, so the target lists must hold the very objects from battle.stacks. The
    // skill's type doubles as the action's type.
    return skill && target && skill.targets.includes(target)
      ? { action: { type: skill.type, target: target.id } as BattleAction, target }
      : null;
  }

  /** An enemy whom nobody can strike from where the acting stack can get. */
  get isTooFar(): boolean {
    const stack = this.fight.mine();
    const under = this.stackUnder(this.mouse.cell);
    const isFoe = stack !== null && under !== undefined && under.side !== stack.side;
    // In this mode a foe without a plan can be neither shot nor reached.
    return isFoe && this.mode === 'order' && this.fight.isIdle && this.plan(this.mouse.cell) === null;
  }

  /** What an attack would cost both, beside the pointer. */
  tip(): string[] {
    const { battle } = this.fight;
    const stack = this.fight.mine();
    const under = this.stackUnder(this.mouse.cell);
    if (!under || this.fight.isBusy) return [];
    const lines = [`${unitOf(under).many}: ${under.count}`];
    const plan = this.fight.isIdle && !this.fight.deploying ? this.plan(this.mouse.cell) : null;
    // Without an attack or a shot there is nothing to forecast, so the tip ends with the name, the
    // count and the hints.
    if (!stack || !plan?.target || (plan.action.type !== 'attack' && plan.action.type !== 'shoot'))
      return [...lines, ...(this.isTooFar ? ['Слишком далеко'] : []), 'Правая кнопка: подробно'];
    const isShot = plan.action.type === 'shoot';
    const steps = plan.spot?.steps ?? 0;
    // A shot has no spot, so it counts as 0 steps and carries no coordinates.
    const approach = {
      run: steps,
      flown: unitOf(stack).fly ? steps : 0,
      ...(plan.spot && { c: plan.spot.c, r: plan.spot.r }),
    };
    const blow = forecast(battle, stack, under, isShot ? 'shot' : 'melee', approach);
    lines.push(
      `Урон ${blow.lowest}–${blow.highest}, погибнет ${blow.kills[0] === blow.kills[1] ? blow.kills[0] : `${blow.kills[0]}–${blow.kills[1]}`}`,
    );
    if (isShot) return lines;
    // struckBack holds the number of a round, so one answer uses up that round unless the unit has
    // 'backs'.
    const answers =
      !unitOf(stack).quiet && canStrike(under) && (unitOf(under).backs || under.struckBack !== battle.round);
    if (!answers) return [...lines, 'Ответа не будет'];
    const back = forecast(battle, under, stack, 'back');
    return [...lines, `Ответят: урон до ${back.highest}`];
  }

  /**
   * Empty outside spell mode. More than one cell tells meant() that the ground is aimed at.
   */
  get spellCells(): [number, number][] {
    const { cell } = this.mouse;
    if (this.mode !== 'spell' || !cell) return [];
    const spell = SPELLS[this.spell!]!;
    return spell.aim === 'cell' || (spell.aim === 'free' && spell.area)
      ? areaCells(spell.area, ...cell, this.fight.player)
      : [cell];
  }
}
