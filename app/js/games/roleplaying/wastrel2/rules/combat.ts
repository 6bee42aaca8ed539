import { distance, type Place, sees } from '#lib/cells.ts';
import { between, type Random } from '#lib/random.ts';
import type { WastrelAudio } from '../audio.ts';
import { type Blow, kindOf, tellBlow } from './blows.ts';
import type { WastrelCharacter } from './character.ts';
import { ITEMS_DB, type Item } from './items.ts';
import { findPath } from './paths.ts';
import { type Later, type Log, stage } from './stage.ts';
import { type AimedTarget, type Injury, TARGEX_TARGETS, targetName } from './targets.ts';
import type { Creature, WastrelTemple } from './temple.ts';
import { say } from './words.ts';

/** How far from the player a hostile creature begins a fight, and keeps it going. */
const near = 4.5;
const pauseBetweenTurns = 250;
const stepTime = 170;
const blowTime = 380;
const aimCost = 1;
export const aidCost = 2;
const surrendersBelow = 0.36;

/** How creatures fight: how far they reach, what a blow and a step cost them, how well they hit. */
const habits: Record<string, { reach: number; blow: number; step: number; skill: number; retreats?: boolean }> = {
  scorpion: { reach: 1.5, blow: 4, step: 1, skill: 66 },
  matron: { reach: 2.3, blow: 3, step: 1, skill: 70 },
  dummy: { reach: 1.5, blow: 4, step: 2, skill: 64 },
  human: { reach: 2.3, blow: 4, step: 1, skill: 72 },
};
const habitOf = ({ id, type }: Creature) => habits[id] ?? habits[type] ?? habits.human!;

const dummyLines = [
  '«В укрытие! Бегом, мясо!»',
  '«Отставить орать! Лечь!»',
  '«Маску надеть! Или голову снять!»',
  '«Повторить! Повторить! Повторить!»',
] as const;

export class WastrelCombat {
  inCombat = false;
  turn: 'player' | 'enemies' = 'player';
  activeCombatants: Creature[] = [];
  /** Somebody is walking or striking; clicks wait. */
  isBusy = false;
  readonly char: WastrelCharacter;
  readonly temple: WastrelTemple;
  readonly audio: WastrelAudio;
  readonly log: Log;
  readonly later: Later;
  private readonly random: Random;

  constructor(
    char: WastrelCharacter,
    temple: WastrelTemple,
    audio: WastrelAudio,
    log: Log,
    later: Later = (milliseconds, act) => setTimeout(act, milliseconds),
    random: Random = Math.random,
  ) {
    this.char = char;
    this.temple = temple;
    this.audio = audio;
    this.log = log;
    this.later = later;
    this.random = random;
  }

  /** For a new game. */
  reset(): void {
    this.inCombat = this.isBusy = false;
    this.turn = 'player';
    this.activeCombatants = [];
  }

  private roll(chance: number): boolean {
    return between(this.random, 1, 100) <= chance;
  }

  private get fighting(): Creature[] {
    return this.activeCombatants.filter(({ isDead, state }) => !isDead && state === 'hostile');
  }

  private sees(one: Place, other: Place): boolean {
    return sees(one, other, (x, y) => this.temple.isFloor(x, y));
  }

  private canReachPlayer(enemy: Creature, longest: number): boolean {
    const beside = (x: number, y: number) => distance({ x, y }, this.char) < 1.5;
    return findPath(enemy, beside, this.mayEnter(enemy), longest) !== undefined;
  }

  private readonly mayEnter = (creature: Creature | null) => (x: number, y: number) =>
    this.temple.isWalkable(x, y, false, creature);

  // ── Beginning and end ──

  /** A fight begins by itself when something hostile sees the player. */
  lookOut(): boolean {
    if (this.inCombat || this.char.hp <= 0) return this.inCombat;
    const seen = this.temple.enemies.some(
      (enemy) =>
        !enemy.isDead &&
        enemy.state === 'hostile' &&
        distance(enemy, this.char) <= near &&
        this.sees(enemy, this.char) &&
        this.canReachPlayer(enemy, 12),
    );
    if (seen) this.startCombat();
    return seen;
  }

  startCombat(): void {
    if (this.inCombat || this.char.hp <= 0) return;
    this.inCombat = true;
    this.activeCombatants = [];
    this.log('Начинается бой. Ваш ход.');
    this.audio.playUI('open');
    this.onPlayerTurnStart();
  }

  /** Noise brings everything hostile that can come. */
  private callCreatures(): void {
    for (const enemy of this.temple.enemies)
      if (!this.activeCombatants.includes(enemy) && this.wouldCome(enemy)) this.activeCombatants.push(enemy);
  }

  private wouldCome(enemy: Creature): boolean {
    const isFoe = !enemy.isDead && enemy.state === 'hostile';
    return isFoe && distance(enemy, this.char) <= 8 && this.canReachPlayer(enemy, 12);
  }

  /** Whether anybody would come to a fight that the player begins. */
  get hasFoes(): boolean {
    return this.temple.enemies.some((enemy) => this.wouldCome(enemy));
  }

  endCombat(): void {
    if (!this.inCombat) return;
    this.inCombat = false;
    this.turn = 'player';
    for (const enemy of this.activeCombatants) enemy.injuries = [];
    this.activeCombatants = [];
    this.char.ap = this.char.maxAp;
    this.log('Бой завершен. Все ближайшие враги повержены.');
    this.audio.playUI('open');
    stage.wastrelUI?.updateHUD();
  }

  toggleOrEndTurn(): void {
    if (this.isBusy) return;
    if (!this.inCombat) this.startCombat();
    else if (this.turn !== 'player') return;
    else if (this.fighting.some((enemy) => distance(enemy, this.char) <= near)) this.endPlayerTurn();
    else {
      this.endCombat();
      this.log('Враги далеко. Вы вышли из режима боя.');
    }
  }

  // ── The player's turn ──

  onPlayerTurnStart(): void {
    this.turn = 'player';
    this.char.ap = this.char.maxAp;
    this.callCreatures();
    this.suffer();
    stage.wastrelUI?.updateHUD();
  }

  /** Poison works once a turn. */
  suffer(): void {
    const { char } = this;
    if (char.poison <= 0 || char.hp <= 0) return;
    char.poison--;
    const damage = between(this.random, 1, 2);
    char.hp = Math.max(0, char.hp - damage);
    this.log(say`Яд отнимает ${damage} ОЗ.${char.poison ? '' : ' Кажется, отпускает.'}`);
    stage.wastrelEngine?.addFloatingText(`-${damage}`, char.x, char.y, '#88dd44');
    if (char.hp === 0) stage.wastrelUI?.onPlayerDeath();
  }

  endPlayerTurn(): void {
    this.turn = 'enemies';
    stage.wastrelUI?.updateHUD();
    this.processEnemyTurns();
  }

  /** Answers whether the click was used. */
  handleCombatTileClick(x: number, y: number): boolean {
    if (!this.inCombat || this.turn !== 'player' || this.isBusy) return false;
    const enemy = this.temple.getEnemyAt(x, y);
    if (enemy && !enemy.isDead) {
      this.executePlayerAttack(enemy);
      return true;
    }
    if (!this.temple.isWalkable(x, y)) return false;
    this.executePlayerMove(x, y);
    return true;
  }

  routeTo(x: number, y: number): Place[] | undefined {
    const known = (atX: number, atY: number) => {
      const trap = this.temple.getTrapAt(atX, atY);
      return Boolean(trap?.revealed && !trap.disarmed) && (atX !== x || atY !== y);
    };
    const mayEnter = this.mayEnter(null);
    return findPath(
      this.char,
      (atX, atY) => atX === x && atY === y,
      (atX, atY) => mayEnter(atX, atY) && !known(atX, atY),
    );
  }

  executePlayerMove(x: number, y: number): void {
    const path = this.routeTo(x, y);
    if (!path || path.length > this.char.ap) {
      this.log(path ? say`Не дойти: нужно ${path.length} ОД, осталось ${this.char.ap}.` : 'Туда не пройти.');
      return;
    }
    this.isBusy = true;
    const next = (index: number) => {
      const step = path[index];
      if (!step || this.char.hp <= 0 || !this.inCombat) {
        this.isBusy = false;
        stage.wastrelUI?.updateHUD();
        return;
      }
      this.char.ap--;
      this.char.x = step.x;
      this.char.y = step.y;
      this.temple.onStepTile(step.x, step.y);
      stage.wastrelUI?.updateHUD();
      if (index + 1 < path.length) this.later(stepTime, () => next(index + 1));
      else next(index + 1);
    };
    next(0);
  }

  get weapon(): Item {
    return ITEMS_DB[this.char.weapon] ?? ITEMS_DB.fists!;
  }

  costOf(target?: AimedTarget): number {
    return (this.weapon.cost ?? 3) + (target && target !== TARGEX_TARGETS.body ? aimCost : 0);
  }

  /** A few steps may be left in this turn, but neither a blow nor a bandage. */
  get isSpent(): boolean {
    const { char } = this;
    const mayHeal = char.hp < char.maxHp && char.ap >= aidCost && char.hasAid;
    return this.inCombat && this.turn === 'player' && !this.isBusy && char.ap < this.costOf() && !mayHeal;
  }

  /** Per cent, from 5 to 95; nothing when the weapon does not reach. */
  chanceToHit(enemy: Creature, target: AimedTarget = TARGEX_TARGETS.body!): number | undefined {
    const { char, weapon } = this;
    const far = distance(enemy, char);
    if (far > (weapon.reach ?? 1.5) || !this.sees(char, enemy)) return undefined;
    const skill = weapon.ammunition ? char.skills.ranged + 12 - 3 * Math.max(0, far - 3) : char.skills.melee + 10;
    const slow = enemy.injuries?.includes('lame') ? 8 : 0;
    const poisoned = char.poison > 0 ? 6 : 0;
    return Math.round(Math.min(95, Math.max(5, skill + slow - poisoned - 2 * enemy.ac - target.penalty)));
  }

  /** Answers whether the blow was struck. */
  executePlayerAttack(enemy: Creature, target: AimedTarget = TARGEX_TARGETS.body!): boolean {
    const { char, weapon } = this;
    const chance = this.chanceToHit(enemy, target);
    const cost = this.costOf(target);
    const refusal =
      chance === undefined
        ? say`${weapon.name}: не достать. Подойдите ближе.`
        : char.ap < cost
          ? say`Не хватает ОД: нужно ${cost}, осталось ${char.ap}.`
          : weapon.ammunition && !char.count(weapon.ammunition)
            ? say`${weapon.name}: нечем зарядить.`
            : '';
    if (refusal || chance === undefined) {
      this.log(refusal);
      return false;
    }
    char.ap -= cost;
    if (weapon.ammunition) char.addItem(weapon.ammunition, -1);
    stage.wastrelEngine?.triggerAttackAnim(char, enemy.x - char.x, enemy.y - char.y);
    if (char.weapon === 'fists' || char.weapon === 'wrench') this.audio.playPunch();
    else this.audio.playSpear();
    this.strike(enemy, target, chance);
    stage.wastrelUI?.updateHUD();
    return true;
  }

  private strike(enemy: Creature, target: AimedTarget, chance: number): void {
    const { char, weapon } = this;
    const part = target === TARGEX_TARGETS.body ? '' : ` (${say(targetName(target, enemy.type) ?? '').toLowerCase()})`;
    if (!this.roll(chance)) {
      this.log(say`Вы → ${enemy.name}${part}: мимо. ${tellBlow('missed')}`);
      stage.wastrelEngine?.addFloatingText('мимо', enemy.x, enemy.y, '#bbbbbb');
      return;
    }
    const strong = weapon.ammunition ? 0 : Math.floor(char.stats.strength / 4);
    const isCritical = this.roll(3 + char.stats.wits + target.critical);
    const damage = (between(this.random, ...(weapon.damage ?? [1, 4])) + strong) * (isCritical ? 2 : 1);
    enemy.hp = Math.max(0, enemy.hp - damage);
    if (isCritical) this.audio.playCrit();
    const how = tellBlow(char.weapon as Blow);
    this.log(say`${isCritical ? 'Критический удар! ' : ''}Вы → ${enemy.name}${part}: ${damage}. ${how}`);
    stage.wastrelEngine?.addFloatingText(`-${damage}`, enemy.x, enemy.y, isCritical ? '#ffdd44' : '#ff8866');
    stage.wastrelEngine?.addBloodEffect(enemy.x, enemy.y);
    if (enemy.hp === 0) {
      this.handleEnemyDeath(enemy);
      return;
    }
    if (target.injury && !enemy.injuries?.includes(target.injury)) this.injure(enemy, target.injury, target.effect);
    if (enemy.id === 'vossley' && enemy.hp < enemy.maxHp * surrendersBelow && !enemy.fightsOn)
      stage.wastrelUI?.openVossleyDialogue();
  }

  private injure(enemy: Creature, injury: Injury, effect: string): void {
    enemy.injuries = [...(enemy.injuries ?? []), injury];
    this.log(say`${enemy.name} ${effect}.`);
  }

  handleEnemyDeath(enemy: Creature): void {
    enemy.isDead = true;
    enemy.hp = 0;
    this.temple.leaveBelongings(enemy);
    this.log(say`Враг ${enemy.name} уничтожен!`);
    const experience = enemy.type === 'scorpion' ? 60 : 35;
    this.char.addXp(experience, this.log);
    stage.wastrelEngine?.addFloatingText(`+${experience} XP`, enemy.x, enemy.y, '#44ff44');
    if (this.activeCombatants.every(({ isDead }) => isDead)) this.endCombat();
  }

  /** Chews, drinks or bandages; in a fight that takes time. */
  useAid(id: string): boolean {
    const { char } = this;
    if (this.inCombat && (this.turn !== 'player' || this.isBusy || char.ap < aidCost)) {
      this.log(say`Не хватает ОД: нужно ${aidCost}.`);
      return false;
    }
    const healed = char.useAid(id, this.random);
    if (healed === undefined) return false;
    if (this.inCombat) char.ap -= aidCost;
    this.audio.playUI('open');
    this.log(say`${ITEMS_DB[id]!.name}: +${healed} ОЗ.`);
    stage.wastrelEngine?.addFloatingText(`+${healed}`, char.x, char.y, '#66ee88');
    stage.wastrelUI?.updateHUD();
    return true;
  }

  // ── The creatures' turn ──

  processEnemyTurns(): void {
    const order = this.fighting;
    if (order.length === 0) {
      this.endCombat();
      return;
    }
    const next = (index: number) => {
      if (!this.inCombat || this.char.hp <= 0) return; // Nobody goes on hitting the dead.
      const enemy = order[index];
      if (!enemy) this.onPlayerTurnStart();
      else if (enemy.isDead || enemy.state !== 'hostile') next(index + 1);
      else this.executeEnemyAI(enemy, () => this.later(pauseBetweenTurns, () => next(index + 1)));
    };
    next(0);
  }

  /** It comes as near as it must, strikes as often as it can, and calls back. */
  executeEnemyAI(enemy: Creature, done: () => void): void {
    const { reach, blow, step } = habitOf(enemy);
    enemy.currentAp = enemy.ap;
    if (enemy.injuries?.includes('dazed')) {
      enemy.injuries = enemy.injuries.filter((injury) => injury !== 'dazed');
      this.log(say`${enemy.name} приходит в себя.`);
      done();
      return;
    }
    const pace = step * (enemy.injuries?.includes('lame') ? 2 : 1);
    const isNear = (x: number, y: number) => distance({ x, y }, this.char) <= reach && this.sees({ x, y }, this.char);
    const act = () => {
      const isOver = this.char.hp <= 0 || !this.inCombat || enemy.isDead;
      if (!isOver && isNear(enemy.x, enemy.y) && enemy.currentAp >= blow) {
        enemy.currentAp -= blow;
        this.strikePlayer(enemy);
        this.later(blowTime, act);
        return;
      }
      const way =
        isOver || isNear(enemy.x, enemy.y) ? undefined : findPath(enemy, isNear, this.mayEnter(enemy), 20)?.[0];
      if (!way || enemy.currentAp < pace) {
        done();
        return;
      }
      enemy.currentAp -= pace;
      enemy.x = way.x;
      enemy.y = way.y;
      this.later(stepTime, act);
    };
    act();
  }

  private strikePlayer(enemy: Creature): void {
    const { char } = this;
    stage.wastrelEngine?.triggerAttackAnim(enemy, char.x - enemy.x, char.y - enemy.y);
    if (enemy.type === 'scorpion') this.audio.playScorpion();
    else if (enemy.type === 'dummy') this.audio.playPunch();
    else this.audio.playSpear();
    if (enemy.type === 'dummy' && this.roll(45))
      this.log(say`${enemy.name}: ${dummyLines[between(this.random, 0, 3)]}`);

    const chance = habitOf(enemy).skill - 2 * char.armourClass - (enemy.injuries?.includes('blind') ? 35 : 0);
    if (!this.roll(Math.max(5, chance))) {
      this.log(say`${enemy.name} ${tellBlow(`${kindOf(enemy.type)}Missed`)}.`);
      stage.wastrelEngine?.addFloatingText('мимо', char.x, char.y, '#bbbbbb');
      return;
    }
    const padding = ITEMS_DB[char.clothes]?.padding ?? 0;
    const full = between(this.random, enemy.damageMin, enemy.damageMax) - padding;
    const damage = Math.max(1, enemy.injuries?.includes('weak') ? Math.ceil(full / 2) : full);
    char.hp = Math.max(0, char.hp - damage);
    this.log(say`${enemy.name} → вы: ${damage}, ${tellBlow(kindOf(enemy.type))}.`);
    stage.wastrelEngine?.addFloatingText(`-${damage}`, char.x, char.y, '#ff3322');
    stage.wastrelEngine?.addBloodEffect(char.x, char.y);
    if (enemy.hasPoison && !enemy.injuries?.includes('clean') && char.hp > 0 && this.roll(30)) {
      char.poison = Math.max(char.poison, 4);
      this.log('Вы отравлены!');
    }
    stage.wastrelUI?.updateHUD();
    if (char.hp === 0) stage.wastrelUI?.onPlayerDeath();
  }
}
