import { between, type Random } from '../../../lib/random.ts';
import type { WastrelAudio } from '../audio.ts';
import type { WastrelCharacter } from './character.ts';
import { ITEMS_DB } from './items.ts';
import { distance, findPath, type Place, seesFrom } from './paths.ts';
import { type Later, type Log, stage } from './stage.ts';
import { type AimedTarget, TARGEX_TARGETS } from './targets.ts';
import type { Creature, WastrelTemple } from './temple.ts';

/** How far from the player a hostile creature keeps a fight going. */
const near = 4.5;
const pauseBetweenTurns = 250;

export class WastrelCombat {
  inCombat = false;
  turn: 'player' | 'enemies' = 'player';
  activeCombatants: Creature[] = [];
  readonly char: WastrelCharacter;
  readonly temple: WastrelTemple;
  readonly audio: WastrelAudio;
  readonly log: Log;
  private readonly later: Later;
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

  private get fighting(): Creature[] {
    return this.activeCombatants.filter(({ isDead, state }) => !isDead && state === 'hostile');
  }

  startCombat(): void {
    if (this.inCombat || this.char.hp <= 0) return;
    this.inCombat = true;
    this.turn = 'player';
    this.activeCombatants = this.temple.enemies.filter(
      (enemy) => !enemy.isDead && enemy.state === 'hostile' && distance(enemy, this.char) <= 9,
    );
    this.log('Начался бой!');
    this.onPlayerTurnStart();
  }

  endCombat(): void {
    if (!this.inCombat) return;
    this.inCombat = false;
    this.turn = 'player';
    this.activeCombatants = [];
    this.log('Бой завершен. Все ближайшие враги повержены.');
    this.audio.playUI('open');
    stage.wastrelUI?.updateHUD();
  }

  toggleOrEndTurn(): void {
    if (!this.inCombat) this.startCombat();
    else if (this.turn !== 'player') return;
    else if (this.fighting.some((enemy) => distance(enemy, this.char) <= near)) this.endPlayerTurn();
    else {
      this.endCombat();
      this.log('Враги далеко. Вы вышли из режима боя.');
    }
  }

  /** Answers whether the click was used. */
  handleCombatTileClick(x: number, y: number): boolean {
    if (!this.inCombat || this.turn !== 'player') return false;
    const enemy = this.temple.getEnemyAt(x, y);
    if (enemy && !enemy.isDead) {
      this.executePlayerAttack(enemy);
      return true;
    }
    if (!this.temple.isWalkable(x, y)) return false;
    this.executePlayerMove(x, y);
    return true;
  }

  executePlayerAttack(enemy: Creature, target: AimedTarget = TARGEX_TARGETS.body!): void {
    const { damage = [1, 4], cost = 3 } = ITEMS_DB[this.char.weapon]!;
    if (this.char.ap < cost) {
      this.log('Не хватает очков действия.');
      return;
    }
    this.char.ap -= cost;
    stage.wastrelEngine?.triggerAttackAnim(this.char, enemy.x - this.char.x, enemy.y - this.char.y);
    this.audio.playSpear();
    if (between(this.random, 1, 100) > this.char.skills.melee - target.penalty) {
      this.log('Промах.');
      return;
    }
    enemy.hp = Math.max(0, enemy.hp - between(this.random, ...damage));
    stage.wastrelEngine?.addBloodEffect(enemy.x, enemy.y);
    if (enemy.hp === 0) this.handleEnemyDeath(enemy);
  }

  executePlayerMove(x: number, y: number): void {
    const path = findPath(this.char, (atX, atY) => atX === x && atY === y, this.mayEnter(null, false));
    for (const step of path ?? []) {
      if (this.char.ap < 1) return;
      this.char.ap--;
      Object.assign(this.char, step);
      this.temple.onStepTile(step.x, step.y);
      if (this.char.hp <= 0) return;
    }
  }

  private mayEnter(creature: Creature | null, ignorePlayer: boolean) {
    return (x: number, y: number) => this.temple.isWalkable(x, y, ignorePlayer, creature);
  }

  onPlayerTurnStart(): void {
    this.turn = 'player';
    this.char.ap = this.char.maxAp;
    stage.wastrelUI?.updateHUD();
  }

  endPlayerTurn(): void {
    this.turn = 'enemies';
    stage.wastrelUI?.updateHUD();
    this.processEnemyTurns();
  }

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
      else this.executeEnemyAI(enemy, () => this.later(pauseBetweenTurns, () => next(index + 1)));
    };
    next(0);
  }

  executeEnemyAI(enemy: Creature, done: () => void): void {
    const reaches = (from: Place) =>
      distance(from, this.char) < 1.5 && seesFrom(from, this.char, (x, y) => this.temple.isFloor(x, y));
    const path = findPath(enemy, (x, y) => reaches({ x, y }), this.mayEnter(enemy, false)) ?? [];
    Object.assign(enemy, path[Math.min(path.length, 3) - 1]);
    if (reaches(enemy)) {
      const damage = between(this.random, enemy.damageMin, enemy.damageMax);
      this.char.hp = Math.max(0, this.char.hp - damage);
      this.log(`${enemy.name} наносит вам ${damage} урона.`);
      if (this.char.hp === 0) stage.wastrelUI?.onPlayerDeath();
    }
    done();
  }

  handleEnemyDeath(enemy: Creature): void {
    enemy.isDead = true;
    enemy.hp = 0;
    this.log(`Враг ${enemy.name} уничтожен!`);
    const experience = enemy.type === 'scorpion' ? 60 : 35;
    this.char.addXp(experience, this.log);
    stage.wastrelEngine?.addFloatingText(`+${experience} XP`, enemy.x, enemy.y, '#44ff44');
    if (this.activeCombatants.every(({ isDead }) => isDead)) this.endCombat();
  }
}
