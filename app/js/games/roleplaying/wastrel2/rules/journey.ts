import { distance, type Place } from '#lib/cells.ts';
import { between, type Random } from '#lib/random.ts';
import type { WastrelAudio } from '../audio.ts';
import type { WastrelCharacter } from './character.ts';
import type { WastrelCombat } from './combat.ts';
import { examination } from './examiner.ts';
import { layout } from './layout.ts';
import { loot } from './loot.ts';
import { findPath } from './paths.ts';
import { restoreJourney, type SavedJourney } from './saved-journey.ts';
import { type Sight, sights } from './scenery.ts';
import { type Later, type Log, stage } from './stage.ts';
import { moments, type Outcome } from './tale.ts';
import { Conversation } from './talk.ts';
import type { Container, Creature, Door, Trap, WastrelTemple } from './temple.ts';
import { beaten, meeting } from './vossley.ts';
import { say } from './words.ts';

const stepTime = 190;
const poisonEvery = 4;
const blast = { reach: 4.2, least: 14, most: 24 };

/** What the journey asks of whoever shows it; a script that plays without a page answers the same. */
export interface Companion {
  talk(conversation: Conversation): void;
  /** The charge lies at the door: somebody must set its clock and call `explode`. */
  setCharge(): void;
  win(outcome: Outcome): void;
  /** One of the three doors stands open: a good place to begin again. */
  passDoor(): void;
}

/** Walking, looking, opening, talking: everything between the fights, up to the way out. */
export class Journey {
  notes: Sight[] = [];
  outcome: Outcome | undefined;
  isOver = false;
  isChargeLaid = false;
  steps = 0;
  /** Moments that were told, and things that were looked at. */
  seen = new Set<string>();
  private journeyNumber = 0;
  readonly char: WastrelCharacter;
  readonly temple: WastrelTemple;
  readonly combat: WastrelCombat;
  readonly audio: WastrelAudio;
  readonly log: Log;
  private readonly companion: Companion;
  private readonly later: Later;
  private readonly random: Random;

  constructor(
    { char, temple, combat, audio, log }: Pick<Journey, 'char' | 'temple' | 'combat' | 'audio' | 'log'>,
    companion: Companion,
    later: Later,
    random: Random = Math.random,
  ) {
    this.char = char;
    this.temple = temple;
    this.combat = combat;
    this.audio = audio;
    this.log = log;
    this.companion = companion;
    this.later = later;
    this.random = random;
    temple.onArrival = () => this.arrive();
  }

  /** A new game: everything stands in its place again. */
  begin(): void {
    this.notes = [];
    this.outcome = undefined;
    this.isOver = this.isChargeLaid = false;
    this.steps = 0;
    this.seen = new Set();
    this.stop();
    this.combat.reset();
    this.temple.buildTemple();
    this.arrive();
  }

  /** Goes on where a journey was left. */
  resume(saved: SavedJourney): void {
    this.isOver = false;
    this.stop();
    this.combat.reset();
    this.temple.buildTemple();
    restoreJourney(this, saved);
    const next = this.tasks().find(({ isDone }) => !isDone);
    if (next) this.log(next.text);
    if (!this.combat.lookOut()) this.temple.meetVossley();
  }

  stop(): void {
    this.journeyNumber++;
  }

  // ── Walking ──

  /** Walks to a tile, or to what stands there and takes care of it. */
  go(x: number, y: number): void {
    this.stop();
    if (this.combat.inCombat || this.char.hp <= 0 || this.isOver) return;
    const act = this.deedAt(x, y);
    const isGoal = act
      ? (atX: number, atY: number) => distance({ x: atX, y: atY }, { x, y }) < 1.5 && (atX !== x || atY !== y)
      : (atX: number, atY: number) => atX === x && atY === y;
    const mayEnter = (atX: number, atY: number) => this.temple.isWalkable(atX, atY, true, this.friend);
    const path = findPath(this.char, isGoal, (atX, atY) => this.isSafe(atX, atY) && mayEnter(atX, atY));
    if (path) this.follow(path, act);
    else if (this.temple.isFloor(x, y) || act) this.goToPlate(findPath(this.char, isGoal, mayEnter));
  }

  /** The only way leads over a plate that is known: up to there, and no further. */
  private goToPlate(path: readonly Place[] | undefined): void {
    const before = path?.findIndex((step) => !this.isSafe(step.x, step.y)) ?? -1;
    if (!path || before < 0) this.log('Туда не пройти.');
    else
      this.follow(path.slice(0, before), () =>
        this.log('Дальше нажимная плита, и обойти её негде. Щёлкните по ней, чтобы обезвредить.'),
      );
  }

  private isSafe(x: number, y: number): boolean {
    const trap = this.temple.getTrapAt(x, y);
    return !trap?.revealed || trap.disarmed;
  }

  private follow(path: readonly Place[], act?: () => void): void {
    const number = this.journeyNumber;
    const next = (index: number) => {
      if (number !== this.journeyNumber || this.char.hp <= 0) return;
      const step = path[index];
      if (!step) {
        act?.();
        return;
      }
      if (!this.temple.isWalkable(step.x, step.y, true, this.friend) || !this.isSafe(step.x, step.y)) return; // Noticed on the way.
      if (this.friend?.x === step.x && this.friend.y === step.y)
        Object.assign(this.friend, { x: this.char.x, y: this.char.y });
      this.char.x = step.x;
      this.char.y = step.y;
      this.steps++;
      this.temple.onStepTile(step.x, step.y);
      if (this.combat.lookOut()) this.stop();
      this.later(stepTime, () => next(index + 1));
    };
    next(0);
  }

  /** The guardian, once he has made up his mind to come along. */
  private get friend(): Creature | null {
    const isComing = this.outcome === 'together' && this.temple.isOpen('door_blast');
    return (isComing && this.temple.vossley) || null;
  }

  /** He keeps a few steps behind. */
  private callFriend(): void {
    const { friend, char } = this;
    if (!friend || this.combat.inCombat) return;
    const isNear = (x: number, y: number) => distance({ x, y }, char) <= 3.2;
    const path = findPath(friend, isNear, (x, y) => this.temple.isWalkable(x, y, false, friend));
    const step = path?.[Math.min(path.length, 2) - 1];
    if (step) Object.assign(friend, step);
  }

  /** What a place tells and does when the player stands on it. */
  private arrive(): void {
    const { x, y } = this.char;
    this.callFriend();
    if (this.char.poison && this.steps % poisonEvery === 0 && !this.combat.inCombat) this.combat.suffer();
    for (const { id, where, lines } of moments) {
      const [left, top, right, bottom] = where;
      if (this.seen.has(id) || x < left || x > right || y < top || y > bottom) continue;
      this.seen.add(id);
      for (const line of lines) this.log(line);
      if (id === 'wind' && this.friend) this.log('Шаги позади встали. Обернуться. Не звать... Пошёл. Звякнул чайник.');
    }
    if (distance(this.char, layout.exit) > 1) return;
    if (this.char.count('lamp')) this.finish();
    else if (!this.seen.has('no lamp')) {
      this.seen.add('no lamp');
      this.log('Выход. Ветер в лицо. А лампы нет. Без неё домой не пустят. Склад на востоке, за решёткой.');
    }
  }

  private finish(): void {
    if (this.isOver) return;
    this.isOver = true;
    this.stop();
    this.companion.win(this.outcome ?? 'killed');
  }

  /** What is to be done, in the order in which it becomes known. */
  tasks(): { text: string; isDone: boolean }[] {
    const { temple, char } = this;
    const all = [
      { text: 'Найти жетон допуска и открыть гермодверь.', isDone: temple.isOpen('door_1'), isKnown: true },
      {
        text: 'Пройти привратника. Словом или острогой.',
        isDone: Boolean(this.outcome) || Boolean(temple.vossley?.isDead),
        isKnown: temple.isOpen('door_1'),
      },
      {
        text: 'Рвануть последнюю дверь. С пяти шагов.',
        isDone: temple.isOpen('door_blast'),
        isKnown: char.count('charge') > 0 || this.isChargeLaid,
      },
      { text: 'Найти на складе лампу для маяка.', isDone: char.count('lamp') > 0, isKnown: true },
      { text: 'Выйти на свет, на западе.', isDone: false, isKnown: char.count('lamp') > 0 },
    ];
    return all.filter(({ isKnown }) => isKnown);
  }

  // ── Things ──

  private deedAt(x: number, y: number): (() => void) | undefined {
    const creature = this.temple.getEnemyAt(x, y);
    if (creature && !creature.isDead) return () => this.meet(creature);
    const container = this.temple.getContainerAt(x, y);
    if (container) return () => this.search(container);
    const door = this.temple.getDoorAt(x, y);
    if (door && !door.isOpen) return () => this.tryDoor(door);
    const trap = this.temple.getTrapAt(x, y);
    if (trap?.revealed && !trap.disarmed) return () => this.disarm(trap);
    const thing = layout.things.find((one) => one.x === x && one.y === y);
    if (thing?.kind === 'examiner') return () => this.sitExam();
    if (thing) return () => this.lookAt(thing.kind);
    const sign = layout.signs.find(([, atX, atY]) => atX === x && atY === y);
    return sign && (() => this.lookAt(sign[0]));
  }

  /** What can be seen from afar. */
  describe(x: number, y: number): string | undefined {
    const creature = this.temple.getEnemyAt(x, y);
    if (creature) return this.describeCreature(creature);
    const trap = this.temple.getTrapAt(x, y);
    if (trap?.revealed) return trap.disarmed ? 'Плита сдохла. Наступай.' : 'Нажимная плита. Подойти и обезвредить.';
    const door = this.temple.getDoorAt(x, y);
    if (door) return say`${door.name}: ${door.isOpen ? 'открыта' : 'закрыта'}.`;
    const container = this.temple.getContainerAt(x, y);
    const vessel = container && !container.looted && sights[container.kind];
    if (vessel) return say`${vessel.name}. ${vessel.text}`;
    if (container) return say`${container.name}${container.looted ? ', обыскано' : ''}.`;
    const thing = layout.things.find((one) => one.x === x && one.y === y);
    const sign = layout.signs.find(([, atX, atY]) => atX === x && atY === y);
    const sight = sights[thing?.kind ?? sign?.[0] ?? ''];
    return sight && say`${sight.name}. ${sight.note ? 'Подойдите, чтобы прочитать.' : sight.text}`;
  }

  private describeCreature({ name, isDead, hp, maxHp, state, injuries = [] }: Creature): string {
    if (isDead) return say`${name}. Готов. Остывает.`;
    if (state === 'calm') return say`${name}. Не лезет. Пока.`;
    const health = hp / maxHp;
    const shape =
      health > 0.99
        ? 'ни царапины'
        : health > 0.6
          ? 'есть царапины'
          : health > 0.3
            ? 'вид потрёпанный'
            : 'еле держится';
    return say`${name}: ${shape} (${hp}/${maxHp} ОЗ)${injuries.length ? ', есть увечья' : ''}.`;
  }

  private lookAt(kind: string): void {
    const sight = sights[kind];
    if (!sight) return;
    this.seen.add(kind);
    this.log(say`${sight.name}. ${sight.text}`);
    if (!sight.note || this.notes.includes(sight)) return;
    this.notes.push(sight);
    this.audio.playUI('click');
    this.char.addXp(5, this.log);
  }

  private search(container: Container): void {
    loot(container, this.char, this.audio, this.log);
    stage.wastrelUI?.updateHUD();
  }

  private disarm(trap: Trap): void {
    const chance = Math.min(95, 25 + this.char.skills.traps + this.char.getEffectiveStat('agility') * 2);
    const roll = between(this.random, 1, 100);
    if (roll <= chance) {
      trap.disarmed = true;
      this.audio.playTrapDisarm();
      this.log('Хрустнула. Сдохла. Пальцы в масле.');
      this.char.addXp(20, this.log);
    } else if (roll > 90) {
      this.log('Сорвалось!');
      this.temple.triggerTrap(trap);
    } else this.log('Не идёт, зараза. Ещё раз.');
    stage.wastrelUI?.updateHUD();
  }

  private tryDoor(door: Door): void {
    if (door.id === 'door_1' && this.char.count('token')) {
      this.char.addItem('token', -1);
      this.openDoor(door, 'Жетон упал. Дверь рыгнула пылью и ушла в стену.');
      this.char.addXp(40, this.log);
      this.companion.passDoor();
    } else if (door.id === 'door_1') this.log('Щель под жетон. Жетона нет. Ящик дежурного на востоке.');
    else if (door.id === 'door_store') this.log('Решётка. Замка нет. Провод идёт к железному ящику.');
    else if (!this.char.count('charge')) this.log('Сталь в ладонь толщиной. Плечом? Ха. Нужен заряд.');
    else if (!this.isChargeLaid) this.companion.setCharge();
  }

  private openDoor(door: Door, text: string): void {
    door.isOpen = true;
    this.log(text);
    this.audio.playUI('open');
    stage.wastrelUI?.updateHUD(); // The hint beside the pointer says "closed" until then.
  }

  // ── The guardian ──

  private meet(creature: Creature): void {
    if (creature.state === 'hostile') this.combat.startCombat();
    else if (creature.id === 'vossley' && !creature.hasSurrendered) this.openVossley();
    else if (creature.id === 'vossley')
      this.log(
        this.outcome === 'together'
          ? 'Воссли: «Иду. Не гони, рыбья кость».'
          : 'Воссли: «Пятнадцать секунд. Пять шагов. Оглох?»',
      );
    else this.log(say`${creature.name}: масло капает. Ждёт.`);
  }

  /** The first meeting, or the end of the duel. */
  openVossley(): void {
    const { vossley } = this.temple;
    if (!vossley || vossley.isDead || vossley.hasSurrendered) return;
    this.stop();
    const deeds = {
      yield: (outcome: 'talked' | 'together' | 'spared') => this.yieldVossley(outcome),
      duel: () => this.duel(),
    };
    const knowsPhoto = this.seen.has('photo');
    const talk = vossley.hasDuelStarted ? beaten(deeds, () => this.refuseSurrender()) : meeting(deeds, knowsPhoto);
    this.companion.talk(new Conversation(talk, this.char));
  }

  private yieldVossley(outcome: 'talked' | 'together' | 'spared'): void {
    const vossley = this.temple.vossley!;
    vossley.hasSurrendered = true;
    vossley.state = 'calm';
    this.outcome = outcome;
    this.char.addItem('charge');
    this.log('Получено: Подрывной заряд (1 шт.).');
    this.char.addXp(outcome === 'spared' ? 120 : 160, this.log);
    if (this.combat.inCombat) this.combat.endCombat();
    stage.wastrelUI?.updateHUD();
  }

  /** An attack from nowhere: whoever stood calm does not any more. */
  provoke(enemy: Creature): void {
    if (enemy.id === 'vossley') this.duel();
    else {
      enemy.state = 'hostile';
      this.combat.startCombat();
    }
  }

  duel(): void {
    const vossley = this.temple.vossley!;
    vossley.hasDuelStarted = true;
    vossley.state = 'hostile';
    this.combat.startCombat();
  }

  private refuseSurrender(): void {
    this.temple.vossley!.fightsOn = true;
    this.log('Воссли сплюнул красным и поднял острогу.');
  }

  // ── The blast door ──

  /** The clock has run out. */
  explode(): void {
    const door = this.temple.doors.find(({ id }) => id === 'door_blast')!;
    this.audio.playExplosion();
    stage.wastrelEngine?.addExplosionEffect(door.x, door.y);
    const { char } = this;
    const away = distance(char, door);
    this.openDoor(door, 'Рвануло! В ушах звон, на зубах бетон. Двери нет.');
    if (away < blast.reach) {
      const damage = Math.round(between(this.random, blast.least, blast.most) * (1 - away / (blast.reach * 1.4)));
      char.hp = Math.max(0, char.hp - damage);
      this.log(say`Достало: ${damage} урона. Пять шагов, сказано же!`);
      stage.wastrelEngine?.addFloatingText(`-${damage}`, char.x, char.y, '#ff3322');
      if (char.hp === 0) stage.wastrelUI?.onPlayerDeath();
    }
    if (char.hp > 0) this.companion.passDoor();
    stage.wastrelUI?.updateHUD();
  }

  layCharge(): void {
    this.char.addItem('charge', -1);
    this.isChargeLaid = true;
    this.log('Заряд под дверью. Часы пошли.');
  }

  // ── The examination ──

  private sitExam(): void {
    const door = this.temple.doors.find(({ id }) => id === 'door_store')!;
    if (door.isOpen) {
      this.log('Аттестатор: «СВОБОДЕН! ПОШЁЛ ВОН!»');
      return;
    }
    const talk = examination(this.random, (passed) => {
      this.openDoor(
        door,
        passed
          ? 'Решётка взвизгнула и пошла вверх. Железные не шелохнулись.'
          : 'Решётка пошла вверх. Железные тоже пошли.',
      );
      this.char.addXp(passed ? 120 : 30, this.log);
      if (!passed) for (const enemy of this.temple.enemies) if (enemy.name === 'Член комиссии') enemy.state = 'hostile';
      this.companion.passDoor();
      if (!passed) this.combat.lookOut();
    });
    this.companion.talk(new Conversation(talk, this.char));
  }
}
