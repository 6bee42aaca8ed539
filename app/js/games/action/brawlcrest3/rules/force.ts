/*
 * Runs a climb through five floors, on each of which one player meets groups of enemies along a
 * corridor. enter() puts the player and all enemies of a floor into one Match, and step() then
 * drives it frame by frame: choose the opponent, gather everybody's keys, step the match, and
 * settle score, deaths and pickups from the result. The group index links it all, since it decides
 * who may act, whom the player looks at and how far the corridor reaches. Leaving a floor replaces
 * the match with its fighters, so nobody should hold on to them across floors.
 */
import { Brain } from '../minds/brain.ts';
import { B, bitsOf, D, F, Rng, U } from './core.ts';
import type { FighterDef } from './definition.ts';
import type { Fighter } from './fighter.ts';
import { goonDef, goonLevel } from './goons.ts';
import { type Event, Match } from './match.ts';

/**
 * The plan of one floor, in metres along the corridor. Groups must stand in the order in which
 * they are fought, because they are unlocked by index and the last one sets the length.
 */
export interface Floor {
  name: string;
  stage: string;
  /** What is written on the stairs. */
  text: string;
  /** Who waits where, and what the first of them says. */
  groups: readonly { x: number; who: string; says: string }[];
  /**
   * Each lies there once per visit; enter() fills the list anew, so a repeated floor has all of
   * them again.
   */
  things: readonly { x: number; z: number; k: ThingKind }[];
}
export type ThingKind = 'bun' | 'soup' | 'medal' | 'gloves' | 'clock';

/**
 * The index is the number of the floor, and climbing past the last entry wins. In who, the kinds
 * are separated by single spaces, and a name given twice makes two enemies.
 */
export const FLOORS: readonly Floor[] = [
  {
    name: 'Первый этаж: проходная',
    stage: 'post',
    text: 'Пропуск предъявляют в развёрнутом виде. Вахтёра тоже.',
    groups: [
      { x: 7, who: 'trainee trainee', says: 'Можно я вас ударю? Это для отчёта о практике.' },
      { x: 14, who: 'porter trainee trainee', says: 'Пропуск! Нет, не лицо. Лицо я уже видел.' },
      { x: 22, who: 'courier porter', says: 'Вам посылка. Распишитесь зубами.' },
      { x: 30, who: 'trainee trainee porter porter', says: 'Нас двое учеников, и мы вдвоём знаем один удар. Можно?' },
    ],
    things: [
      { x: 17, z: 0.8, k: 'bun' },
      { x: 25, z: -1, k: 'medal' },
    ],
  },
  {
    name: 'Второй этаж: буфет',
    stage: 'market',
    text: 'Сегодня борщ. Вчера тоже был он.',
    groups: [
      { x: 7, who: 'clerk trainee', says: 'Вы обошлись нам в два стажёра с мелочью. Гасим.' },
      { x: 14, who: 'canteen courier', says: 'Сначала ложку верни, потом дерись!' },
      { x: 22, who: 'plumber plumber trainee', says: 'Засор вижу. Засор в пальто. Пробиваем.' },
      { x: 30, who: 'canteen canteen', says: 'Первое, второе, компот. Компот сегодня с правой.' },
      { x: 38, who: 'clerk courier courier', says: 'Сальдо не в вашу пользу. Распишитесь, где упадёте.' },
    ],
    things: [
      { x: 10, z: 1, k: 'medal' },
      { x: 19, z: -1, k: 'soup' },
      { x: 33, z: 0.4, k: 'gloves' },
    ],
  },
  {
    name: 'Третий этаж: отдел кадров',
    stage: 'depot',
    text: 'Все уволены. Кроме пятого Стража: он незаменим, четырёх уже заменили.',
    groups: [
      { x: 7, who: 'personnel counter', says: 'Вы нам подходите. Подойдите ещё ближе.' },
      { x: 14, who: 'bell trainee trainee trainee', says: 'Дон! Это был ваш подбородок. Дон! А это обед.' },
      { x: 22, who: 'counter counter clerk', says: 'Раз. Два. Три уже лежит, это вы.' },
      {
        x: 30,
        who: 'personnel personnel plumber',
        says: 'Ваше резюме было прочитано. Ваше лицо будет отредактировано.',
      },
      { x: 39, who: 'strazh5', says: 'Стража было четыре. Они были уволены. Пятый был оставлен.' },
    ],
    things: [
      { x: 11, z: -0.8, k: 'clock' },
      { x: 26, z: 1, k: 'bun' },
      { x: 34, z: 0, k: 'soup' },
    ],
  },
  {
    name: 'Четвёртый этаж: склад',
    stage: 'foundry',
    text: 'На складе есть всё. Оно уже идёт сюда.',
    groups: [
      { x: 7, who: 'storekeeper', says: 'Боец, штука, одна. Приход оформлен. Оформляю расход.' },
      { x: 14, who: 'inspector plumber plumber', says: 'Нарушен пункт три: вы стоите. Устраним.' },
      { x: 22, who: 'canteen bell counter', says: 'Борщ! Дон! Сорок два! Нам сказали кричать хором.' },
      { x: 30, who: 'storekeeper courier courier', says: 'Пять ящиков, два курьера, один вы. Вы лишний, спишем.' },
      { x: 38, who: 'inspector inspector personnel', says: 'Пункт последний: пунктов больше нет. Бейте его.' },
    ],
    things: [
      { x: 10, z: 1, k: 'gloves' },
      { x: 18, z: -1, k: 'bun' },
      { x: 34, z: 0.6, k: 'soup' },
      { x: 35, z: -1, k: 'medal' },
    ],
  },
  {
    name: 'Пятый этаж: крыша протекает',
    stage: 'bridge',
    text: 'Здесь не живёт мастер. Не стучите. Не входите. Он не ждёт.',
    groups: [
      { x: 7, who: 'night night', says: 'Тсс. Мы только заступили. Ложитесь, вам уже пора.' },
      { x: 14, who: 'inspector storekeeper', says: 'Крыша протекает согласно описи. Капля, штук, много.' },
      { x: 22, who: 'night counter bell clerk', says: 'Вы последний в списке дел. За вами только сон.' },
      { x: 30, who: 'storekeeper night night', says: 'Тише. Он наверху не спит. Он никогда не не спит.' },
      { x: 39, who: 'genzo', says: 'Это не зонт. Ты не промокнешь. Ты не успеешь.' },
    ],
    things: [
      { x: 18, z: 1, k: 'clock' },
      { x: 26, z: -0.8, k: 'soup' },
      { x: 33, z: 0, k: 'gloves' },
      { x: 34, z: 0.8, k: 'soup' },
    ],
  },
];

export interface Enemy {
  f: Fighter;
  kind: string;
  group: number;
  /**
   * Whether he is attacking now or only keeping his distance. Bosses ignore it.
   */
  active: boolean;
  realBrain: Brain;
  /**
   * Frames since his death was noticed. 0 means that his points have not been given yet.
   */
  goneT: number;
}
interface Thing {
  x: number;
  z: number;
  k: ThingKind;
}

/** One fighter against everybody who works here. */
export class Force {
  readonly def: FighterDef;
  /**
   * Seeds each match and decides when enemies start or stop attacking. The scatter of their places
   * does not depend on it.
   */
  readonly random: () => number;
  floor = 0;
  match!: Match;
  alive: Enemy[] = [];
  things: Thing[] = [];
  score = 0;
  /** The group that bars the way now. */
  group = 0;
  over = false;
  win = false;
  /** The floor is empty: the stairs are free. */
  cleared = false;
  /**
   * Frames left in which the player's blows hurt more. It is carried up the stairs, but again()
   * clears it.
   */
  strong = 0;
  /**
   * Frames left in which the enemies get no keys.
   */
  frozen = 0;
  t = 0;
  events: (Event | { type: 'pick'; k: ThingKind })[] = [];

  constructor(def: FighterDef, random: () => number = Math.random) {
    this.def = def;
    this.random = random;
    this.enter(0, undefined);
  }

  get place(): Floor {
    return FLOORS[this.floor]!;
  }
  get player(): Fighter {
    return this.match.fs[0]!;
  }
  /**
   * The end of the corridor, 6 m behind the last group: 36 on the first floor, whose last group
   * stands at 30.
   */
  get length(): number {
    return this.place.groups.at(-1)!.x + 6;
  }

  /**
   * Builds a floor from its plan. Without hp the player starts with full health.
   */
  private enter(floor: number, hp: number | undefined): void {
    this.floor = floor;
    const { groups, things } = this.place;
    // Neighbours in a group stand 0.9 m apart: three at 14 get 14, 14.9 and 15.8.
    const who = groups.flatMap(({ x, who: names }, group) =>
      names.split(' ').map((kind, at) => ({ kind, group, x: x + at * 0.9 })),
    );
    // dmgMul in the options replaces the defined one, so the player's own factor must be
    // multiplied in by hand.
    const usual = this.def.dmgMul ?? 1;
    // The player comes first and the enemies follow in the order of who. The options for the
    // fighters have to keep the same order.
    this.match = new Match([this.def, ...who.map(({ kind }) => goonDef(kind))], {
      seed: 1 + Math.floor(this.random() * 1e6),
      noRounds: true,
      skipIntro: true,
      time: 0,
      fixedCam: 0,
      corridor: [-4, 9],
      fighters: [
        { team: 0, dmgMul: usual * 1.25, hpMul: 1.5, ...(hp && { hp }) },
        ...who.map(() => ({ team: 1, dmgMul: 0.24 + floor * 0.032 })),
      ],
    });
    // Runs the match up to the fight before anybody is placed, so that the places below have the
    // last word.
    while (this.match.phase !== 'fight') this.match.step([]);
    // A fixed seed for each floor, so the enemies are scattered in the same way on every visit.
    const rng = new Rng(7 + floor);
    this.alive = who.map(({ kind, group, x }, at) => {
      // Shifted by one, because index 0 is the player.
      const f = this.match.fs[at + 1]!;
      Object.assign(f.pos, { x, z: rng.range(-1.6, 1.6) });
      f.yaw = Math.PI;
      f.opp = this.player;
      return { f, kind, group, active: false, realBrain: new Brain(goonLevel(kind), 50 + at), goneT: 0 };
    });
    // Later groups stay out of the free states until bury() sets them to 'idle' when their turn
    // comes.
    for (const { f, group } of this.alive) if (group > 0) f.set('intro');
    Object.assign(this.player.pos, { x: -2, z: 0 });
    this.player.yaw = 0;
    this.player.opp = undefined;
    this.things = things.map((thing) => ({ ...thing }));
    this.group = 0;
    this.cleared = false;
    // Throws away what happened while the match was being set up, so it is neither shown nor
    // scored.
    this.match.takeEvents();
  }

  /** Up the stairs, with some rest on the way. */
  climb(): void {
    const { hp, maxHp } = this.player;
    if (this.floor === FLOORS.length - 1) {
      this.win = true;
      return;
    }
    // Half of the full health is added, up to the maximum: with 150, a player at 40 goes on with
    // 115, and one at 100 with 150.
    this.enter(this.floor + 1, Math.min(maxHp, hp + Math.round(maxHp * 0.5)));
  }

  /** The same floor once more, for half of the points. */
  again(): void {
    // Rounded down, so 1235 points become 617.
    this.score = Math.floor(this.score / 2);
    this.over = false;
    this.strong = 0;
    this.frozen = 0;
    this.enter(this.floor, undefined);
  }

  // ── A frame ──

  /** The player's keys, as the screen has them. */
  step(bits: number): void {
    if (this.over || this.win) return;
    const { match, player } = this;
    this.t++;
    if (this.strong > 0) this.strong--;
    if (this.frozen > 0) this.frozen--;
    // Must come before the keys are read, because the opponent chosen here decides how left and
    // right are understood.
    this.aim(bits);
    const inputs = [match.relInput(0, player.opp ? bits : this.ahead(bits))];
    // The place in the list is the fighter's own index and not his place in alive, which shrinks
    // as enemies are buried.
    for (const enemy of this.alive) inputs[enemy.f.idx] = this.enemyThink(enemy);
    match.step(inputs);
    this.hear(match.takeEvents());
    this.bury();
    this.pickUp();
    // The end waits until the body has landed, so the fall can still be seen.
    if (player.hp <= 0 && player.koLanded) this.over = true;
  }

  /** He looks at whoever is nearest, and otherwise where he walks. */
  private aim(bits: number): void {
    const { player } = this;
    // Only living enemies of groups already unlocked count, and only within 5.5 m along the
    // corridor.
    const near = this.alive
      .filter(({ f, group }) => f.hp > 0 && group <= this.group && Math.abs(f.pos.x - player.pos.x) < 5.5)
      .sort((one, other) => this.awayFrom(one) - this.awayFrom(other));
    player.opp = near[0]?.f;
    // Without an opponent he turns to where he walks, but not in the middle of a move.
    if (player.opp || player.state === 'move') return;
    if (bits & F) player.yaw = 0;
    else if (bits & B) player.yaw = Math.PI;
  }
  private awayFrom({ f }: Enemy): number {
    // The smallest value is looked at first. Sideways distance weighs 1.3 times, being behind him
    // adds 0.7 and lying down adds 1, so somebody 1.5 m in front goes before somebody 1 m behind,
    // who counts as 1.7.
    const { pos, yaw } = this.player;
    const [x, z] = [f.pos.x - pos.x, f.pos.z - pos.z];
    // Whoever stands before him counts as nearer.
    return Math.hypot(x, z * 1.3) + (x * Math.cos(yaw) < 0 ? 0.7 : 0) + (f.state === 'down' ? 1 : 0);
  }
  /**
   * With nobody near, aim() has already turned him to the left, so the left key has to mean
   * forward.
   */
  private ahead(bits: number): number {
    return bits & B ? (bits & ~B) | F : bits;
  }

  /**
   * Gives the keys of one enemy for this frame. The dead, the frozen and those whose group has not
   * had its turn press nothing.
   */
  enemyThink(enemy: Enemy): number {
    const { f, realBrain } = enemy;
    if (f.hp <= 0 || this.frozen > 0 || enemy.group > this.group) return 0;
    const { random, floor } = this;
    const busy = this.alive.filter(({ active, f: one }) => active && one.hp > 0).length;
    // At most two attack at once on the first two floors and three from the third on. A free place
    // is taken with a chance of 3 in 100 a frame, about half a second on average for one who
    // waits.
    if (!enemy.active && busy < (floor >= 2 ? 3 : 2) && random() < 0.03) enemy.active = true;
    else if (enemy.active && busy > 1 && random() < 0.002) enemy.active = false;
    if (enemy.active || f.def.boss) return realBrain.think(this.match, f);
    // Whoever waits goes on recording the player, so his brain has up to 60 snapshots when he
    // joins in.
    realBrain.snaps.push(realBrain.snapshot(this.player));
    if (realBrain.snaps.length > 60) realBrain.snaps.shift();
    const away = f.distOpp();
    // Waiting enemies keep between 2 and 3 m away.
    if (away > 3) return F;
    if (away < 2) return B;
    // Between these distances he presses sideways for 8 frames out of 120. The 13 frames for each
    // index keep them from all stepping at once, and odd and even ones go opposite ways.
    const share = (this.t + f.idx * 13) % 120;
    return share < 8 ? (f.idx % 2 ? U : D) : bitsOf(5);
  }

  private hear(events: readonly Event[]): void {
    for (const event of events) {
      this.events.push(event);
      if (event.type !== 'hit' && event.type !== 'throwHit') continue;
      if (event.a !== this.player) continue;
      this.score += event.damage * 2;
      // The gloves add half of the damage once more, for blows but not for throws: 15 gives 8 on
      // top.
      if (this.strong > 0 && event.type === 'hit') this.match.hurt(event.d, Math.round(event.damage * 0.5), event.a);
    }
  }

  /**
   * Settles deaths and opens the way. It may end in climb(), which replaces match and player, so
   * whatever runs after it must fetch them anew.
   */
  private bury(): void {
    const { match } = this;
    for (const enemy of this.alive) {
      if (enemy.f.hp > 0) continue;
      // True only in the first frame after a death, so points and health are given once.
      if (enemy.goneT === 0) {
        this.score += enemy.f.def.score ?? 100;
        const { player } = this;
        // A beaten player gets nothing, or the 5 points would bring him back to life.
        if (player.hp > 0) player.hp = Math.min(player.maxHp, player.hp + 5); // It cheers one up.
      }
      enemy.goneT++;
    }
    // A body stays for 90 frames, a second and a half, before it leaves the list.
    const left = this.alive.filter(({ goneT }) => goneT < 90);
    if (left.length !== this.alive.length) this.alive = left;
    const { groups } = this.place;
    // The way is free once nobody of the group stands any more.
    while (this.group < groups.length && !this.alive.some(({ group, f }) => group === this.group && f.hp > 0)) {
      this.group++;
      // Wakes the next group from the state in which enter() left it.
      for (const { f, group } of this.alive) if (group === this.group) f.set('idle');
    }
    const next = groups[this.group];
    // The corridor ends 2.5 m behind the group that bars the way, at 16.5 for one at 14, and opens
    // to its full length after the last.
    match.opts.corridor![1] = next ? next.x + 2.5 : this.length;
    this.cleared = !next;
    if (this.cleared && this.player.pos.x > this.length - 1 && this.player.state !== 'ko') this.climb();
  }

  private pickUp(): void {
    const { pos, maxHp } = this.player;
    // The filter also does the work: returning true leaves a thing on the floor, and false removes
    // it after its effect. At full health food is used up all the same.
    this.things = this.things.filter(({ x, z, k }) => {
      if (Math.hypot(x - pos.x, z - pos.z) > 0.75) return true;
      const { player } = this;
      if (k === 'bun') player.hp = Math.min(maxHp, player.hp + 30);
      else if (k === 'soup') player.hp = Math.min(maxHp, player.hp + 70);
      else if (k === 'medal') this.score += 1000;
      else if (k === 'gloves') this.strong = 60 * 15;
      else this.frozen = 60 * 6;
      this.events.push({ type: 'pick', k });
      return false;
    });
  }

  /**
   * Hands over everything since the last call and starts a new list, so each event is given out
   * once. The caller may keep the old one.
   */
  takeEvents(): Force['events'] {
    const { events } = this;
    this.events = [];
    return events;
  }
}
