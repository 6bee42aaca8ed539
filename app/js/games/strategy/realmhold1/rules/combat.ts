/*
 * Runs a whole battle between two armies, from deployment to the spoils. The constructor sets up
 * the field and starts the first round, after which activeStack names whose turn it is. An action
 * such as moving, shooting or striking changes the stacks and ends in finishStackTurn, which tests
 * for the end of the battle and passes the turn on; when nobody is left to act, a new round
 * begins. Once winner is set, further actions are refused, and finalizeCombat has written the
 * survivors back into the armies that were passed in.
 */
import { ARTIFACTS } from '../tables/artifacts.ts';
import { ARMY_SLOTS, BF_COLS, BF_ROWS } from '../tables/constants.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';
import { planAction } from './combat-ai.ts';
import { cast } from './combat-spells.ts';
import { addArtifact, clamp, grantHeroXp, recalcHeroStats, takeArtifact, unitPower } from './rules.ts';
import type { Army, Chance, Hero, LevelUp, Spell, Unit } from './types.ts';

export type Side = 'attacker' | 'defender';
export const otherSide = (side: Side): Side => (side === 'attacker' ? 'defender' : 'attacker');
export interface Cell {
  col: number;
  row: number;
}

/**
 * Columns from here on count as inside the castle, and the moat lies one column before it.
 */
export const WALL_COL = 5;
/**
 * The gate is kept apart from the other wall pieces: walls[GATE_ROW] stays 0, while gateHp and
 * bridgeDown tell its state.
 */
export const GATE_ROW = 2;

/**
 * One troop on the field. A dead one stays in the list with count 0, so code that walks over
 * stacks has to test count.
 */
export interface CombatStack {
  uid: number;
  side: Side;
  /**
   * Index in the army, used to write survivors back to their place and to break ties in turn
   * order.
   */
  slot: number;
  unit: string;
  def: Unit;
  name: string;
  count: number;
  /**
   * Stays as deployed, as the limit for raising and the base for counting losses.
   */
  startCount: number;
  /**
   * Life of the foremost creature; the others in the stack are taken to be whole.
   */
  topHp: number;
  maxHp: number;
  minDmg: number;
  maxDmg: number;
  buffs: Record<string, number>;
  debuffs: Record<string, number>;
  actedThisRound: boolean;
  waitedThisRound: boolean;
  defending: boolean;
  retaliationsLeft: number;
  morale: number;
  undead: boolean;
  extraMoraleTurn: boolean;
  /**
   * For a wide stack tailCol is headCol - dir; for a narrow one both are equal. Whatever changes
   * one of the three must keep this true.
   */
  headCol: number;
  tailCol: number;
  row: number;
  dir: 1 | -1;
  wide: boolean;
  inMoat: boolean;
  shots: number;
  ranged: boolean;
}

/** What the screen shows of a deed, after the rules have long decided it. */
export type CombatEvent =
  | { kind: 'round'; round: number }
  | { kind: 'move'; uid: number; col: number; row: number; dir: 1 | -1 }
  | { kind: 'blow'; uid: number; target: number; isRanged: boolean; isLucky: boolean }
  | { kind: 'hurt'; target: number; damage: number; killed: number; count: number }
  | { kind: 'gain'; target: number; count: number; text: string }
  | { kind: 'spell'; spell: string; targets: number[]; side: Side }
  | { kind: 'effect'; target: number; text: string }
  | { kind: 'wall'; row: number }
  | { kind: 'bridge' }
  | { kind: 'turret'; target: number }
  | { kind: 'catapult'; row: number };

export interface Party {
  army: Army;
  hero?: Hero | null | undefined;
}

export interface CombatOptions {
  rng: Chance;
  attacker: Party;
  defender: Party;
  siege?: boolean;
  turretPower?: number;
  /** Spirit that a place gives to those who hold it. */
  homeMorale?: number;
}

interface CombatHero {
  hasSpellbook: boolean;
  spells: Record<string, number>;
  ref: Hero;
}

/** A slot of an army as it comes to the field. */
function stackOf(
  { army, hero }: Party,
  side: Side,
  index: number,
  spirit: number,
): Omit<CombatStack, 'uid'> | undefined {
  // An empty slot or a unit that the table does not know puts nothing on the field.
  const slot = army[index];
  const def = slot && slot.count > 0 ? UNITS[slot.unit] : undefined;
  if (!slot || !def) return undefined;
  const dir = side === 'attacker' ? 1 : -1;
  const wide = def.wide ?? false;
  const edge = side === 'attacker' ? 0 : BF_COLS - 1;
  // A wide stack starts with its tail on the edge and its head one cell further in, so an attacker
  // has head 1 and tail 0.
  const headCol = wide ? edge + dir : edge;
  const undead = def.undead ?? false;
  return {
    side,
    slot: index,
    unit: def.id,
    def,
    name: def.name,
    count: slot.count,
    startCount: slot.count,
    topHp: def.hp,
    maxHp: def.hp,
    minDmg: def.dmg[0],
    maxDmg: def.dmg[1],
    buffs: {},
    debuffs: {},
    actedThisRound: false,
    waitedThisRound: false,
    defending: false,
    retaliationsLeft: 1,
    morale: undead ? 0 : (hero?.morale ?? 0) + spirit,
    undead,
    extraMoraleTurn: false,
    headCol,
    tailCol: wide ? headCol - dir : headCol,
    row: index % BF_ROWS,
    dir,
    wide,
    inMoat: false,
    shots: def.shots,
    ranged: def.ranged ?? false,
  };
}

export class Combat {
  readonly rng: Chance;
  round = 0;
  stacks: CombatStack[] = [];
  activeStack: CombatStack | null = null;
  obstacles: Cell[] = [];
  siege: boolean;
  /** By row; above 0 a piece stands. */
  walls: number[];
  bridgeDown = false;
  gateHp: number;
  turretHp: number;
  turretPower: number;
  castUsed: Record<Side, boolean> = { attacker: false, defender: false };
  log: string[] = [];
  /**
   * Null while the battle lasts. It doubles as the guard that keeps actions from running after the
   * end.
   */
  winner: Side | null = null;
  outcome: 'attacker_victory' | 'defender_victory' | 'stalemate' | null = null;
  hasRetreated = false;
  xpAwarded = 0;
  levelUps: LevelUp[] = [];
  capturedArtifacts: string[] = [];
  /** Life of all who fell, by side. */
  fallen: Record<Side, number> = { attacker: 0, defender: 0 };
  /** All that has happened, for the screen; nobody fills it while nobody watches. */
  readonly events: CombatEvent[] = [];
  /**
   * Still false while the constructor plays the opening of round 1, so what happens there reaches
   * the log but not events.
   */
  isWatched = false;
  readonly parties: Record<Side, Party>;

  constructor({ rng, attacker, defender, siege = false, turretPower = 0, homeMorale = 0 }: CombatOptions) {
    this.rng = rng;
    this.parties = { attacker, defender };
    this.siege = siege;
    // Indexed by row, two hits for each piece; the middle one is 0 because the gate has its own
    // counter.
    this.walls = siege ? [2, 2, 0, 2, 2] : [0, 0, 0, 0, 0];
    this.gateHp = siege ? 2 : 0;
    this.turretHp = siege && turretPower > 0 ? 2 : 0;
    this.turretPower = turretPower;
    this.deploy('attacker', 0);
    this.deploy('defender', homeMorale);
    this.generateObstacles();
    // Must come last: in a siege the catapult and the turret already fire here, and need the
    // stacks and the wall in place.
    this.startRound();
  }

  private deploy(side: Side, spirit: number): void {
    for (let slot = 0; slot < ARMY_SLOTS; slot++) {
      const stack = stackOf(this.parties[side], side, slot, spirit);
      // Stacks are never removed from the list, so its length gives unique ids.
      if (stack) this.stacks.push({ uid: this.stacks.length + 1, ...stack });
    }
  }

  // ── The field ──

  generateObstacles(): void {
    const rows = new Set<number>();
    for (let tries = this.rng.int(2, 4); tries > 0; tries--) {
      const [col, row] = [this.rng.int(2, 4), this.rng.int(0, BF_ROWS - 1)];
      // Once three rows hold obstacles, no further row gets one. A refused try is not repeated, so
      // fewer may stand than were rolled for.
      if (rows.size >= 3 && !rows.has(row)) continue;
      if (this.obstacles.some((one) => one.col === col && one.row === row)) continue;
      rows.add(row);
      this.obstacles.push({ col, row });
    }
  }

  isObstacle(col: number, row: number): boolean {
    // The edge counts as blocked, and testing it first keeps the lookup in walls within range.
    if (col < 0 || row < 0 || col >= BF_COLS || row >= BF_ROWS) return true;
    for (const one of this.obstacles) if (one.col === col && one.row === row) return true;
    if (!this.siege || col !== WALL_COL) return false;
    return row === GATE_ROW ? !this.bridgeDown : this.walls[row]! > 0;
  }

  isMoatCell(col: number, row: number): boolean {
    // The cell before the gate is dry as soon as the bridge is down.
    return this.siege && col === WALL_COL - 1 && !(row === GATE_ROW && this.bridgeDown);
  }

  stackCells({ headCol, tailCol, row, wide }: CombatStack): Cell[] {
    return wide
      ? [
          { col: headCol, row },
          { col: tailCol, row },
        ]
      : [{ col: headCol, row }];
  }

  stackAt(col: number, row: number): CombatStack | undefined {
    // The dead do not block, so their cells are free at once.
    return this.stacks.find(
      (stack) => stack.count > 0 && stack.row === row && (stack.headCol === col || stack.tailCol === col),
    );
  }

  aliveStacks(side: Side): CombatStack[] {
    return this.stacks.filter((stack) => stack.side === side && stack.count > 0);
  }

  heroFor(side: Side): CombatHero | null {
    const { hero } = this.parties[side];
    // The spells record is the hero's own object, not a copy; castSpell counts down through it.
    return hero ? { hasSpellbook: hero.hasSpellbook, spells: hero.spells, ref: hero } : null;
  }

  areStacksAdjacent(one: CombatStack, other: CombatStack): boolean {
    return touches(one.headCol, one.tailCol, one.row, other);
  }

  hasIntactWallsBetween(one: CombatStack, other: CombatStack): boolean {
    const isInside = (stack: CombatStack) => stack.headCol >= WALL_COL;
    if (!this.siege || isInside(one) === isInside(other)) return false;
    // One standing piece anywhere, or a raised bridge, is enough to cover both sides, whatever
    // rows the two stacks are in.
    return !this.bridgeDown || this.walls.some((piece, row) => row !== GATE_ROW && piece > 0);
  }

  // ── Rounds and turns ──

  startRound(): void {
    if (this.winner) return;
    this.round++;
    this.show({ kind: 'round', round: this.round });
    this.castUsed = { attacker: false, defender: false };
    for (const stack of this.stacks) {
      if (stack.count <= 0) continue;
      // Effects wear off at the start of a round, before anyone acts, and not in round 1.
      if (this.round > 1) this.tickStatusEffects(stack);
      stack.actedThisRound = stack.waitedThisRound = stack.defending = false;
      stack.retaliationsLeft = stack.def.unlimitedRetaliation ? 999 : 1;
      if (stack.def.regenerates && stack.topHp < stack.maxHp) {
        stack.topHp = stack.maxHp;
        this.say(`${stack.name} восстанавливают полное здоровье.`);
      }
    }
    if (this.siege) {
      this.fireCatapult();
      this.fireTurret();
      // The turret may have killed the last attacker, and then nobody must get a turn.
      if (this.checkBattleEnd()) return;
    }
    this.advanceTurn();
  }

  tickStatusEffects({ buffs, debuffs }: CombatStack): void {
    for (const effects of [buffs, debuffs]) {
      // Object.keys gives a fixed list, so deleting while walking over it skips nothing.
      for (const key of Object.keys(effects)) {
        if (effects[key]! > 0) effects[key]!--;
        if (effects[key]! <= 0) delete effects[key];
      }
    }
  }

  /** Whoever besieges has one; it wears the wall down from the first round on. */
  fireCatapult(): void {
    const standing = this.walls.flatMap((piece, row) => (piece > 0 && row !== GATE_ROW ? [row] : []));
    // The gate joins the list by its own counter, so it is as likely a mark as any standing piece.
    if (this.gateHp > 0) standing.push(GATE_ROW);
    if (standing.length === 0 || this.aliveStacks('attacker').length === 0) return;
    const row = this.rng.pick(standing);
    this.show({ kind: 'catapult', row });
    if (row === GATE_ROW) {
      // A first hit merely weakens the gate, from 2 to 1, and ends the shot here: no wall event
      // and no chance to hurt the turret.
      if (--this.gateHp > 0) return;
      this.bridgeDown = true;
      this.say('Катапульта сносит ворота. Мост падает.');
    } else {
      this.walls[row]!--;
      if (this.walls[row]! > 0) return;
      this.say('Катапульта проделывает брешь в стене.');
    }
    this.show({ kind: 'wall', row });
    // Reached only when a piece or the gate has just fallen, so the turret is worn down by
    // breaches and not by every shot.
    if (this.turretHp > 0 && this.rng.chance(0.2)) {
      this.turretHp--;
      if (this.turretHp === 0) this.say('Башня замка замолкает.');
    }
  }

  fireTurret(): void {
    const targets = this.aliveStacks('attacker');
    if (!this.siege || this.turretHp <= 0 || targets.length === 0) return;
    // The bonus of 1000 puts shooters first unless another stack's total power outweighs it. On a
    // tie the earlier stack stays the target.
    const worth = (stack: CombatStack) => (stack.ranged ? 1000 : 0) + unitPower(stack.unit) * stack.count;
    const target = targets.reduce((best, stack) => (worth(stack) > worth(best) ? stack : best));
    // Goes straight to the stack without blowFactor, so defence, moat and bark do not lessen it. A
    // roll of 3 with turretPower 4 makes 12.
    const damage = this.rng.int(2, 3) * this.turretPower;
    this.show({ kind: 'turret', target: target.uid });
    const killed = this.applyDamageToStack(target, damage);
    this.say(`Башня замка обстреливает отряд (${target.name}): ${damage} урона, погибло ${killed}.`);
  }

  effectiveSpeedRank({ def, buffs, debuffs }: CombatStack): number {
    // Haste counts before slow halves, rounding up: speed 5 with both is 8, then 4. The result
    // serves both as turn order and as range, and is at least 1.
    const fast = def.speed + (buffs.haste ? 3 : 0);
    return Math.max(1, debuffs.slow ? Math.ceil(fast / 2) : fast);
  }

  pickNextStack(): CombatStack | null {
    const waits = ({ waitedThisRound }: CombatStack) => Number(waitedThisRound);
    // Those who have not waited go first, then the faster, then the lower slot, then the attacker.
    // The uid settles the rest, so the order does not hang on chance.
    const isBefore = (one: CombatStack, other: CombatStack) =>
      waits(one) - waits(other) ||
      this.effectiveSpeedRank(other) - this.effectiveSpeedRank(one) ||
      one.slot - other.slot ||
      Number(one.side === 'defender') - Number(other.side === 'defender') ||
      one.uid - other.uid;
    let next: CombatStack | null = null;
    // Chosen afresh each time rather than queued, so haste, slow or a death in mid-round takes
    // effect on the very next pick.
    for (const stack of this.stacks)
      if (stack.count > 0 && !stack.actedThisRound && (!next || isBefore(stack, next) < 0)) next = stack;
    return next;
  }

  advanceTurn(): void {
    if (this.winner) return;
    for (;;) {
      this.activeStack = this.pickNextStack();
      if (!this.activeStack) {
        // startRound calls back into advanceTurn, so if everybody sleeps, rounds pass until an
        // effect runs out.
        this.startRound();
        return;
      }
      if (!this.activeStack.debuffs.sleep) return;
      // A sleeper loses its turn without a word; damage or the passing of rounds wakes it.
      this.activeStack.actedThisRound = true;
    }
  }

  finishStackTurn(stack: CombatStack, mayCheer: boolean): void {
    // The flag allows one extra turn at a time. Defending passes mayCheer as false and so never
    // earns one.
    const isKeen = mayCheer && stack.count > 0 && stack.morale > 0 && !stack.undead && !stack.extraMoraleTurn;
    // The end of the battle is tested before the roll, so a finished battle grants no turn. Morale
    // 3 gives a chance of a quarter.
    if (isKeen && !this.checkBattleEnd() && this.rng.chance(stack.morale / 12)) {
      stack.extraMoraleTurn = true;
      this.show({ kind: 'effect', target: stack.uid, text: 'Ура!' });
      this.say(`Высокий боевой дух воодушевляет отряд (${stack.name}) на второй ход!`);
      // The stack is not marked as having acted and stays active, which is the whole of the second
      // turn.
      return;
    }
    stack.extraMoraleTurn = false;
    stack.actedThisRound = true;
    if (!this.checkBattleEnd()) this.advanceTurn();
  }

  // ── Moving ──

  canUnitStandAt(stack: CombatStack, headCol: number, row: number): boolean {
    // Asks about the place alone, not the way there, and treats a raised gate as closed for
    // defenders too.
    return this.fits(stack, headCol, row, false);
  }

  private fits(stack: CombatStack, headCol: number, row: number, mayLower: boolean): boolean {
    return (
      this.isFree(stack, headCol, row, mayLower) &&
      (!stack.wide || this.isFree(stack, headCol - stack.dir, row, mayLower))
    );
  }

  private isFree(stack: CombatStack, col: number, row: number, mayLower: boolean): boolean {
    const isOwnGate = mayLower && this.siege && col === WALL_COL && row === GATE_ROW;
    if (!isOwnGate && this.isObstacle(col, row)) return false;
    const other = this.stackAt(col, row);
    // A stack does not stand in its own way, so a wide one can shift by a single column onto a
    // cell it already covers.
    return !other || other === stack;
  }

  /** Where the head of a stack can get in one action. Defenders pass their own gate, which lowers the bridge. */
  getReachableCells(stack: CombatStack | null = this.activeStack): Cell[] {
    if (!stack) return [];
    const range = this.effectiveSpeedRank(stack);
    const mayLower = stack.side === 'defender';
    const cells: Cell[] = [];
    // Flyers ignore what lies between and need room only where they land. Distance is the larger
    // of the two offsets, so a diagonal costs one step.
    if (stack.def.flying) {
      for (let row = 0; row < BF_ROWS; row++) {
        for (let col = 0; col < BF_COLS; col++) {
          const far = Math.max(Math.abs(col - stack.headCol), Math.abs(row - stack.row));
          if (far > 0 && far <= range && this.fits(stack, col, row, mayLower)) cells.push({ col, row });
        }
      }
      return cells;
    }
    // A breadth-first search over head positions; -1 marks a cell not yet reached. Walkers
    // therefore get their cells in order of distance, which meleeAttack relies on when it takes
    // the first.
    const steps = new Int8Array(BF_COLS * BF_ROWS).fill(-1);
    steps[stack.row * BF_COLS + stack.headCol] = 0;
    const queue: Cell[] = [{ col: stack.headCol, row: stack.row }];
    for (let at = 0; at < queue.length; at++) {
      const { col, row } = queue[at]!;
      const taken = steps[row * BF_COLS + col]!;
      // Nobody swims on in the same breath.
      if (taken >= range || (taken > 0 && this.isMoatCell(col, row) && !stack.inMoat)) continue;
      for (let side = 0; side < 9; side++) {
        // The numbers 0 to 8 unfold into the neighbours: 5 gives column +1 and row 0. Number 4 is
        // the cell itself and drops out because it already has a step count.
        const [nextCol, nextRow] = [col + (side % 3) - 1, row + Math.floor(side / 3) - 1];
        if (nextCol < 0 || nextRow < 0 || nextCol >= BF_COLS || nextRow >= BF_ROWS) continue;
        const key = nextRow * BF_COLS + nextCol;
        if (steps[key]! >= 0 || !this.fits(stack, nextCol, nextRow, mayLower)) continue;
        steps[key] = taken + 1;
        queue.push({ col: nextCol, row: nextRow });
        cells.push({ col: nextCol, row: nextRow });
      }
    }
    return cells;
  }

  moveStackTo(stack: CombatStack, headCol: number, row: number): boolean {
    if (this.winner || stack !== this.activeStack) return false;
    // The cell is checked before anything changes, so a refused move costs no turn.
    if (!this.getReachableCells(stack).some((cell) => cell.col === headCol && cell.row === row)) return false;
    this.place(stack, headCol, row);
    this.finishStackTurn(stack, true);
    return true;
  }

  /**
   * Sets a stack down without asking whether the cell is free or in reach; callers must have
   * checked that.
   */
  place(stack: CombatStack, headCol: number, row: number): void {
    // Has to be worked out before headCol is overwritten, as it compares the old place with the
    // new one. It also covers a flight or jump over the wall, not just a walk through the gate.
    const isLeaving = stack.headCol >= WALL_COL && headCol < WALL_COL;
    const isOnGate = headCol === WALL_COL && row === GATE_ROW;
    if (this.siege && !this.bridgeDown && stack.side === 'defender' && (isOnGate || isLeaving)) {
      // The bridge then stays down and is open to attackers as well. It must fall before inMoat is
      // set below, or the cell before the gate would still count as water.
      this.bridgeDown = true;
      this.show({ kind: 'bridge' });
      this.say('Защитники опускают подъёмный мост замка.');
    }
    stack.headCol = headCol;
    stack.tailCol = stack.wide ? headCol - stack.dir : headCol;
    stack.row = row;
    stack.inMoat = this.stackCells(stack).some((cell) => this.isMoatCell(cell.col, cell.row));
    this.show({ kind: 'move', uid: stack.uid, col: headCol, row, dir: stack.dir });
  }

  /** A wide creature turns on the spot: its tail becomes its head. */
  turnTowards(stack: CombatStack, target: CombatStack): void {
    const middle = (one: CombatStack) => (one.headCol + one.tailCol) / 2;
    const side = Math.sign(middle(target) - middle(stack));
    if (side === 0 || side === stack.dir) return;
    stack.dir = side as 1 | -1;
    // The swap keeps the same two cells: head 3 and tail 2 facing right become head 2 and tail 3
    // facing left.
    if (stack.wide) [stack.headCol, stack.tailCol] = [stack.tailCol, stack.headCol];
    this.show({ kind: 'move', uid: stack.uid, col: stack.headCol, row: stack.row, dir: stack.dir });
  }

  waitStack(): boolean {
    const stack = this.activeStack;
    if (!stack || this.winner) return false;
    // A second wait in the same round turns into defending, so a stack cannot put off its turn for
    // ever.
    if (stack.waitedThisRound) return this.defendStack();
    // Only the waiting flag is set. The stack has not acted and comes up again after those who
    // have not waited.
    stack.waitedThisRound = true;
    this.say(`${stack.name} выжидают лучшего момента.`);
    this.advanceTurn();
    return true;
  }

  defendStack(): boolean {
    const stack = this.activeStack;
    if (!stack || this.winner) return false;
    // Holds until the next round begins and adds 4 to the guard in blowFactor.
    stack.defending = true;
    this.finishStackTurn(stack, false);
    return true;
  }

  // ── Blows ──

  rollStackBaseDamage({ count, minDmg, maxDmg, buffs, debuffs }: CombatStack): number {
    const many = Math.max(1, count);
    if (buffs.bless || minDmg === maxDmg) return maxDmg * many;
    if (debuffs.curse) return minDmg * many;
    // At most ten dice are thrown and the sum is scaled up. For 25 creatures, a sum of 26 over ten
    // rolls gives 26 * 25 / 10 = 65.
    const rolls = Math.min(many, 10);
    let sum = 0;
    for (let roll = 0; roll < rolls; roll++) sum += this.rng.int(minDmg, maxDmg);
    return Math.round((sum * many) / rolls);
  }

  /** What attack, defence, walls and water make of a blow, without any luck. */
  blowFactor(attacker: CombatStack, target: CombatStack, isRanged: boolean): number {
    const attack =
      attacker.def.atk + (this.parties[attacker.side].hero?.stats.atk ?? 0) + (attacker.buffs.fury ? 5 : 0);
    const guard =
      target.def.def +
      (this.parties[target.side].hero?.stats.def ?? 0) +
      (target.buffs.bark ? 5 : 0) +
      (target.defending ? 4 : 0) -
      (target.inMoat ? 3 : 0);
    const ahead = attack - guard;
    // Each point ahead adds 5 percent; points behind divide instead, so the factor never reaches
    // zero. Four ahead gives 1.2, twenty behind gives 0.5.
    let factor = ahead >= 0 ? 1 + 0.05 * ahead : 1 / (1 - 0.05 * ahead);
    if (isRanged && target.buffs.shield) factor /= 2;
    if (isRanged && this.hasIntactWallsBetween(attacker, target)) factor /= 2;
    if (!isRanged && attacker.ranged) factor /= 2; // A bow makes a poor club.
    return clamp(factor, 0.2, 4);
  }

  calcDamage(attacker: CombatStack, target: CombatStack, { ranged = false } = {}): { damage: number; lucky: boolean } {
    const base = this.rollStackBaseDamage(attacker) * this.blowFactor(attacker, target, ranged);
    const luck = this.parties[attacker.side].hero?.luck ?? 0;
    // Luck of either sign uses the same odds: 3 or -3 strikes one time in eight. Good luck doubles
    // the damage and bad luck halves it, while zero draws no random number.
    const struck = luck !== 0 && this.rng.chance(Math.abs(luck) / 24);
    const damage = Math.max(1, Math.round(base * (struck ? (luck > 0 ? 2 : 0.5) : 1)));
    return { damage, lucky: struck && luck > 0 };
  }

  /**
   * Takes life off a stack and returns how many died. It does not test for the end of the battle;
   * that falls to whoever calls it.
   */
  applyDamageToStack(stack: CombatStack, damage: number): number {
    if (stack.count <= 0) return 0;
    delete stack.debuffs.sleep;
    const before = stack.count;
    // The stack is treated as one pool of life. Five creatures with maxHp 10 and topHp 4 hold 44;
    // 17 damage leaves 27, so 3 remain with topHp 7 and 2 have died. Overkill makes this negative
    // and the count stops at 0.
    const left = (stack.count - 1) * stack.maxHp + stack.topHp - damage;
    stack.count = Math.max(0, Math.ceil(left / stack.maxHp));
    stack.topHp = stack.count > 0 ? left - (stack.count - 1) * stack.maxHp : 0;
    const killed = before - stack.count;
    this.fallen[stack.side] += killed * stack.maxHp;
    this.show({ kind: 'hurt', target: stack.uid, damage, killed, count: stack.count });
    return killed;
  }

  canShoot(stack: CombatStack): boolean {
    if (!stack.ranged || stack.shots <= 0) return false;
    // One living foe next to the stack, diagonals included, keeps it from shooting.
    return !this.stacks.some(
      (other) => other.side !== stack.side && other.count > 0 && this.areStacksAdjacent(stack, other),
    );
  }

  rangedAttack(stack: CombatStack, target: CombatStack): boolean {
    if (this.winner || stack.count <= 0 || target.count <= 0 || stack.side === target.side || !this.canShoot(stack))
      return false;
    this.turnTowards(stack, target);
    // Double shooters need two shots left for the second volley. Each volley costs one, and the
    // second is dropped if the first kills the target.
    for (let volleys = stack.def.doubleShot && stack.shots >= 2 ? 2 : 1; volleys > 0; volleys--) {
      if (target.count <= 0 || stack.shots <= 0) break;
      stack.shots--;
      const { damage, lucky } = this.calcDamage(stack, target, { ranged: true });
      if (lucky) this.say(`Удачный залп отряда (${stack.name})!`);
      this.show({ kind: 'blow', uid: stack.uid, target: target.uid, isRanged: true, isLucky: lucky });
      const killed = this.applyDamageToStack(target, damage);
      this.say(`${stack.name} обстреливают отряд (${target.name}): ${damage} урона, погибло ${killed}.`);
    }
    this.finishStackTurn(stack, true);
    return true;
  }

  /** From where a stack could strike a target: its own place first, then the cells that it can reach. */
  strikeCells(stack: CombatStack, target: CombatStack, reachable = this.getReachableCells(stack)): Cell[] {
    const here = { col: stack.headCol, row: stack.row };
    // Its own place comes first, so a stack that already touches the target need not move. A wide
    // stack may touch with its tail.
    return [here, ...reachable].filter(({ col, row }) => touches(col, stack.wide ? col - stack.dir : col, row, target));
  }

  /** Walks there and strikes. Without a cell the nearest one is taken. */
  meleeAttack(stack: CombatStack, target: CombatStack, from?: Cell): boolean {
    if (this.winner || stack !== this.activeStack || target.count <= 0 || target.side === stack.side) return false;
    const cells = this.strikeCells(stack, target);
    const cell = from ? cells.find(({ col, row }) => col === from.col && row === from.row) : cells[0];
    // A cell given by the caller that is out of reach or does not touch the target is refused with
    // nothing changed.
    if (!cell) return false;
    if (cell.col !== stack.headCol || cell.row !== stack.row) this.place(stack, cell.col, cell.row);
    this.turnTowards(stack, target);
    this.strike(stack, target);
    // The target answers with what is left after the first blow. Its count of answers is refilled
    // at the start of a round.
    if (target.count > 0 && stack.count > 0 && target.retaliationsLeft > 0 && !stack.def.noRetaliation) {
      target.retaliationsLeft--;
      this.turnTowards(target, stack);
      this.strike(target, stack);
    }
    // The second blow comes after the answer and draws none itself.
    if (stack.def.doubleStrike && stack.count > 0 && target.count > 0) this.strike(stack, target);
    this.finishStackTurn(stack, true);
    return true;
  }

  private strike(stack: CombatStack, target: CombatStack): void {
    for (const victim of this.victimsOf(stack, target)) {
      const { damage, lucky } = this.calcDamage(stack, victim);
      if (lucky) this.say(`Удача ведёт руку отряда (${stack.name})!`);
      this.show({ kind: 'blow', uid: stack.uid, target: victim.uid, isRanged: false, isLucky: lucky });
      // Half the stack, rounded up, dies if that is more than the rolled damage: of 9 creatures
      // with maxHp 10 the share is 50. A lone creature is exempt.
      const isHalved = stack.def.halveChance && victim.count > 1 && this.rng.chance(0.12);
      const share = isHalved ? Math.ceil(victim.count / 2) * victim.maxHp : 0;
      const killed = this.applyDamageToStack(victim, Math.max(damage, share));
      this.say(`${stack.name} бьют отряд (${victim.name}): ${Math.max(damage, share)} урона, погибло ${killed}.`);
      if (stack.def.soulSteal && killed > 0) this.recruitFallen(stack, killed * victim.maxHp);
    }
  }

  private victimsOf(stack: CombatStack, target: CombatStack): CombatStack[] {
    if (stack.def.allAroundAttack) {
      const around = this.aliveStacks(otherSide(stack.side)).filter((other) => this.areStacksAdjacent(stack, other));
      return [target, ...around.filter((other) => other !== target)];
    }
    if (!stack.def.twoHexBreath) return [target];
    // The cell behind is the attacker's place mirrored across the target's row, one column further
    // on: from row 1 at a target in row 2 it is row 3.
    const [col, row] = [target.headCol + Math.sign(target.headCol - stack.headCol), 2 * target.row - stack.row];
    const behind = this.stackAt(col, row);
    // Sides are not compared, so a friend standing behind the target is hit too.
    return behind && behind !== target && behind !== stack ? [target, behind] : [target];
  }

  /** Of those whom it kills, a third of the life goes on under its spade. */
  private recruitFallen(stack: CombatStack, life: number): void {
    // Four kills with maxHp 10 are 40 life; a third of that fills 2 creatures with maxHp 6. The
    // stack may grow past its startCount this way.
    const more = Math.floor(life / 3 / stack.maxHp);
    if (more <= 0) return;
    stack.count += more;
    this.show({ kind: 'gain', target: stack.uid, count: stack.count, text: `+${more}` });
  }

  attackWallSegment(row: number): boolean {
    const stack = this.activeStack;
    if (!stack || this.winner || !this.siege || !stack.def.siegeSmasher) return false;
    if (row === GATE_ROW && this.gateHp > 0) {
      // Breaks at a single blow whatever strength is left, unlike the catapult, and opens the way
      // for everyone.
      this.gateHp = 0;
      this.bridgeDown = true;
      this.say(`${stack.name} сокрушают ворота замка!`);
    } else if (row !== GATE_ROW && this.walls[row]! > 0) {
      this.walls[row] = 0;
      this.say(`${stack.name} проламывают крепостную стену!`);
    } else return false;
    this.show({ kind: 'wall', row });
    this.finishStackTurn(stack, true);
    return true;
  }

  // ── Magic ──

  canHeroCast(side: Side, spellId: string): boolean {
    const hero = this.heroFor(side);
    return (
      !this.winner &&
      hero !== null &&
      hero.hasSpellbook &&
      !this.castUsed[side] &&
      SPELLS[spellId]?.category === 'combat' &&
      (hero.spells[spellId] ?? 0) > 0
    );
  }

  isTargetSpellImmune(target: CombatStack, spell: Spell): boolean {
    const { def } = target;
    return (
      target.count <= 0 ||
      Boolean(def.magicImmune) ||
      (Boolean(target.buffs.antimagic) && spell.id !== 'dispel') ||
      Boolean(spell.elemental && def.elementalImmune) ||
      Boolean(spell.undeadImmune && target.undead) ||
      (spell.kind === 'damage_undead' && !target.undead)
    );
  }

  castSpell(side: Side, spellId: string, target?: CombatStack): boolean {
    if (!this.canHeroCast(side, spellId)) return false;
    // The round's cast and the stored charge are spent only after the spell has worked, so a
    // failed one costs nothing.
    if (!cast(this, side, SPELLS[spellId]!, target)) return false;
    this.castUsed[side] = true;
    const { spells } = this.heroFor(side)!;
    spells[spellId]!--;
    // Casting does not use up a stack's turn. If the active stack died of the spell, though, the
    // turn must pass on, or a dead stack would be left to act.
    if (!this.checkBattleEnd() && (this.activeStack?.count ?? 0) <= 0) this.advanceTurn();
    return true;
  }

  // ── The end ──

  checkBattleEnd(): boolean {
    if (this.winner) return true;
    const [attackers, defenders] = [this.aliveStacks('attacker').length, this.aliveStacks('defender').length];
    if (attackers > 0 && defenders > 0) return false;
    // Set before finalizeCombat, so a later call returns at the top and spoils are not dealt
    // twice. With nobody left on either side the defender wins.
    this.winner = attackers > 0 ? 'attacker' : 'defender';
    this.outcome = attackers > 0 ? 'attacker_victory' : 'defender_victory';
    this.finalizeCombat();
    return true;
  }

  /** The attacker leaves the field and his army on it. */
  retreat(): boolean {
    if (this.winner || !this.parties.attacker.hero) return false;
    this.hasRetreated = true;
    this.winner = 'defender';
    this.outcome = 'defender_victory';
    this.finalizeCombat();
    return true;
  }

  finalizeCombat(): void {
    this.activeStack = null;
    const [winner, loser] = [this.winner!, otherSide(this.winner!)];
    const [victor, beaten] = [this.parties[winner].hero, this.parties[loser].hero];
    const lost = this.stacks.filter(({ side }) => side === loser);
    const life = lost.reduce(
      (sum, { startCount, count, unit }) => sum + unitPower(unit) * Math.max(0, startCount - count),
      0,
    );
    // Armies are written back before the early return below, so a stalemate or a victor without a
    // hero still records the losses.
    this.syncSourceArmy('attacker', this.parties.attacker.army);
    this.syncSourceArmy('defender', this.parties.defender.army);
    if (!victor || this.outcome === 'stalemate') return;
    // Losses of the beaten side with a power of 120 give 40, and a beaten hero adds 300.
    this.xpAwarded = Math.round(life / 3) + (beaten ? 300 : 0);
    this.levelUps = grantHeroXp(victor, this.xpAwarded, this.rng);
    if (!beaten || this.hasRetreated) return;
    // Goes from the end down, so taking one out does not shift those still to be looked at. Cursed
    // pieces, and those the victor cannot take, stay where they are.
    for (let index = beaten.artifacts.length - 1; index >= 0; index--) {
      const id = beaten.artifacts[index]!;
      if (ARTIFACTS[id]?.cursed || !addArtifact(victor, id)) continue;
      takeArtifact(beaten, index);
      this.capturedArtifacts.push(id);
    }
  }

  syncSourceArmy(side: Side, army: Army): void {
    for (let slot = 0; slot < ARMY_SLOTS; slot++) {
      const stack = this.stacks.find((one) => one.side === side && one.slot === slot && one.count > 0);
      // Overwrites the caller's army in place; a slot whose stack has died becomes null.
      army[slot] = stack ? { unit: stack.unit, count: stack.count } : null;
    }
    const { hero } = this.parties[side];
    if (!hero) return;
    // Passing morale and luck end with the battle, so the stats are worked out anew without them.
    hero.tempMorale = hero.tempLuck = 0;
    recalcHeroStats(hero);
  }

  // ── The computer's part ──

  stepAI(): void {
    if (!this.winner && this.activeStack) planAction(this, this.activeStack);
  }

  /** Nobody gets the better of the other: the field belongs to the one who stood on it. */
  callOff(): void {
    if (this.winner) return;
    this.winner = 'defender';
    // The defender is named as winner, yet this outcome makes finalizeCombat skip experience and
    // artifacts.
    this.outcome = 'stalemate';
    this.finalizeCombat();
  }

  runAutoCombat(most = 600) {
    // Counts single actions, not rounds; 0 falls back to 600. If the limit runs out, callOff ends
    // the battle, and otherwise it does nothing.
    for (let actions = 0; actions < (most || 600) && !this.winner; actions++) this.stepAI();
    this.callOff();
    const { winner, outcome, round: rounds, xpAwarded, capturedArtifacts } = this;
    return { winner, outcome, rounds, xpAwarded, capturedArtifacts };
  }

  say(text: string): void {
    this.log.push(text);
  }

  show(event: CombatEvent): void {
    if (this.isWatched) this.events.push(event);
  }
}

/** Whether a stack that stood there would touch the other one. */
function touches(headCol: number, tailCol: number, row: number, other: CombatStack): boolean {
  if (Math.abs(row - other.row) > 1) return false;
  for (const own of headCol === tailCol ? [headCol] : [headCol, tailCol]) {
    for (const their of other.headCol === other.tailCol ? [other.headCol] : [other.headCol, other.tailCol]) {
      // Diagonal neighbours touch, but two stacks on the very same cell do not, which keeps the
      // target's own cell from counting as a place to strike from.
      if (Math.abs(own - their) <= 1 && (own !== their || row !== other.row)) return true;
    }
  }
  return false;
}
