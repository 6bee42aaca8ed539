/*
 * Runs the car chase in which the family follows and the player shoots advertisements down in
 * front of them. step moves boards and pursuers by the seconds passed, meetBoards settles who
 * drives into what, and ram or hitMob carries the result on to a loss or a win. `mob.d` is the gap
 * all of this turns on: time and bumps shrink it, a board on the roof widens it, and zero means a
 * ram. The drawing methods read the same state and change none of it.
 */
import { bearMask, MOB } from '../kit/cast/family.ts';
import { Drive, enterDrive, type OnRoad } from '../kit/drive/drive.ts';
import type { Buf } from '../kit/paint/buffer.ts';
import { font } from '../kit/paint/font.ts';
import { C } from '../kit/paint/palette.ts';
import { Pen } from '../kit/paint/pen.ts';
import { clamp, rectFill } from '../kit/paint/tools.ts';
import type { Costume, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';

/** An advertisement over one lane. Once it is shot it falls, and whoever is behind drives into it. */
interface Board extends OnRoad {
  /** Seconds since it was shot; below 0 it still hangs. */
  fell: number;
  /**
   * Index into `texts`; the drawing looks up the wording by it.
   */
  text: number;
}

/** How near a board must be to be hit. */
const range = 30;
/**
 * Scale of the gauge and no limit on the gap itself, which a hit sets to 1.25; hence the clamp
 * where it is drawn.
 */
const farthest = 1.2;
/** Seconds from the shot to the asphalt: time enough to drive through below it. */
const falling = 0.9;
const texts = ['ОБНИМИ', 'МЯГКО', 'МЁД 0%', 'МИШКИНО'] as const;

/** For the chase only: an advertisement on two posts, and the same one on the asphalt. */
export const board: Costume = {
  shadow: 0,
  draw(pen, { frame = 0, v = '' }) {
    if (frame) {
      pen.part(pen.poly([-34, 0, 34, 0, 26, -9, -26, -9]), C.pink, { b: 2 });
      return;
    }
    for (const side of [-1, 1]) pen.part(pen.rect(side * 31 - 1.5, -92, 3, 92), C.grey, { b: 2, sh: 0 });
    pen.part(pen.rect(-34, -98, 68, 30), C.pink, { b: 3 });
    pen.part(pen.rect(-30, -94, 60, 22), C.cream, { b: 4, sh: 0, hi: 0 });
    bearMask(pen.moved(-18, -82).scaled(0, 0, 0.7), 0, 0, { ...MOB.lovey!, hat: 'none' });
    // The wording is not written out: its length sets the width of three bars. Five letters give
    // 23, 18 and 25 pixels.
    for (let row = 0; row < 3; row++) pen.dot(-4, -90 + row * 6, 28 - ((v.length + row * 5) % 12), 3, C.red[2]);
  },
};

/** The family drives behind, and wants to embrace. */
export class MobChase extends Drive {
  /**
   * `d` is the gap, with 0 at the bumper. `lane` is where they want to be and `x` where they are,
   * which is what boards are tested against. `laneT`, `shootT` and `muzzle` count down in seconds.
   */
  readonly mob = {
    d: 0.95,
    lane: 0,
    x: 0,
    laneT: 1.5,
    hits: 0,
    shootT: 2.5,
    muzzle: 0,
    crashed: false,
  };
  boards: Board[] = [];
  boardT = 1.2;
  /**
   * Rams suffered in this attempt; the third one loses it.
   */
  private rams = 0;

  constructor(g: Game) {
    super(g, 'mob');
    this.music = 'mobchase';
    this.tool = 'gun';
  }

  override *begin(): Script {
    if (this.tries) return;
    yield* this.talk(
      'plimb: Они сзади! Они машут! Ой, это не руки, это пистолеты!',
      'drovik: Впереди висят рекламные щиты. Собью щит, когда мафия едет под него следом.',
      'plimb: А я буду говорить, когда страшно! Страшно!',
    );
  }

  protected override get refusal(): string {
    return 'Нельзя выходить на ходу! Они же сзади! Они обнимут!';
  }

  override megaphone(): void {
    const { g } = this;
    g.sfx('megaphone');
    // A generator cannot be an arrow function, so `this` has to be handed in through call.
    const scene = function* (this: MobChase): Script {
      yield this.say('Плюшевая машина! Прижмитесь к обочине!');
      yield g.line('mob', g.rng.pick(['К вам прижмёмся!', 'Мы только обнять!', 'У нас лапки!']), {
        color: g.ep.COLORS?.cuddly ?? C.sky[4],
        x: 160,
        y: 50,
      });
    };
    g.run(scene.call(this), { name: 'megaphone' });
  }

  override shoot(x: number, y: number): void {
    const { g } = this;
    g.sfx('gun');
    g.fx.flash = 0.15;
    // Boards are added at the far end and all move at one speed, so the first match is the
    // nearest. The box is centred 82 above the foot, about the middle of the panel; at scale 1 it
    // reaches 43 pixels sideways and 28 up or down.
    const hit = this.boards.find((one) => {
      const { x: at, y: foot, s } = this.carScreen(one);
      return one.fell < 0 && Math.abs(x - at) < 38 * s + 5 && Math.abs(y - (foot - 82 * s)) < 22 * s + 6;
    });
    if (!hit) return;
    // Too far away, the board goes on hanging and can be shot again later.
    if (hit.z > range) {
      this.say('Далеко. Реклама ещё не подействовала.');
      return;
    }
    hit.fell = 0;
    g.sfx('clang');
  }

  protected override step(seconds: number): void {
    const { mob, g } = this;
    // Failed attempts make the next one milder, up to three. By then a board hangs over the
    // family's lane with a chance of at least 0.9 instead of 0.6, and the gap shrinks by 0.018 a
    // second instead of 0.042.
    const ease = Math.min(3, this.tries);
    this.boardT -= seconds;
    if (this.boardT <= 0) {
      this.boardT = 2 + g.rng.next() * 1.2;
      // It hangs over the lane on which the family is, more often than not.
      const lane = g.rng.next() < 0.6 + ease * 0.1 ? mob.lane : g.rng.int(3) - 1;
      this.boards.push({ lane, x: lane, z: 58, fell: -1, text: g.rng.int(texts.length) });
    }
    for (const one of this.boards) {
      one.z -= this.speed * seconds;
      // The clock of a board runs only after the shot; at -1 it stays hanging.
      if (one.fell >= 0) one.fell += seconds;
    }
    this.meetBoards();
    mob.laneT -= seconds;
    if (mob.laneT <= 0) {
      mob.laneT = 1.6 + ease * 0.5;
      // They copy our lane at intervals and not at once. That delay is what lets the player lead
      // them below a board and be gone.
      mob.lane = this.lane;
    }
    // At 1.8 lanes a second, changing over by one lane takes a little more than half a second.
    mob.x += clamp(mob.lane - mob.x, -1.8 * seconds, 1.8 * seconds);
    // On a first attempt with no bumps, the starting gap of 0.95 lasts some 22 seconds.
    mob.d = Math.max(0, mob.d - (0.042 - ease * 0.008) * seconds);
    mob.muzzle = Math.max(0, mob.muzzle - seconds);
    mob.shootT -= seconds;
    if (mob.shootT <= 0) {
      mob.shootT = 2.4 + g.rng.next() * 1.5 + ease * 0.5;
      mob.muzzle = 0.2;
      g.sfx('pop');
    }
    if (mob.d <= 0) this.ram();
  }

  /** A fallen board meets whoever comes first: us, or those behind. */
  private meetBoards(): void {
    const { mob } = this;
    for (const one of this.boards) {
      // A board harms us once it lies on the road, after more than 0.9 seconds. Before that one
      // can still pass below it.
      if (one.fell > falling && Math.abs(one.z) < 1 && Math.abs(one.x - this.x) < 0.5) {
        // At -99 the board is spent: the next check skips it and the filter at the end removes it,
        // so it cannot strike twice.
        one.z = -99;
        this.bump();
        this.say('Это была моя реклама.');
      }
      // From here on it is the family's turn, in the stretch just behind us. For them it is enough
      // that the board was shot; it need not have landed.
      if (one.fell < 0 || one.z > -2 || one.z < -9) continue;
      one.z = -99;
      if (Math.abs(one.x - mob.x) < 0.75) {
        this.hitMob();
        // One hit a step at most, so two boards side by side cannot finish the chase in a single
        // blow.
        break;
      }
      if (!this.won) this.say('Мимо. Упал красиво, но без них.');
    }
    this.boards = this.boards.filter(({ z }) => z > -6);
  }

  private ram(): void {
    const { mob } = this;
    // Must come before bump, which takes off another 0.12: the family ends up at 0.38 and not at
    // zero, where it would ram again in the next step.
    mob.d = 0.5;
    this.rams++;
    this.bump();
    if (this.rams < 3) this.say(this.rams === 1 ? 'Поцеловали в бампер.' : 'Ещё раз, и это уже отношения.');
    else
      this.lose(
        'plimb: Они нас обняли! Вместе с машиной! Мягко, но дверь не открывается!',
        'drovik: Вырвались. Заново.',
      );
  }

  protected override bump(): void {
    super.bump();
    // Whoever has been hit pulls over: he has seen who is coming behind.
    for (const car of this.cars) if (Math.abs(car.z) < 5 && Math.abs(car.x - this.x) < 0.7) car.pulled = true;
    const { mob } = this;
    // Below the threshold a bump costs nothing, so it cannot cause a ram by itself: 0.25 drops to
    // 0.13, while 0.2 stays.
    if (mob.d > 0.24) mob.d -= 0.12;
  }

  protected override restart(): void {
    super.restart();
    this.tool = 'gun';
    // Rams and hits both start again from nothing, so one board from a failed attempt does not
    // count towards the two.
    this.rams = 0;
    this.boards = [];
    Object.assign(this.mob, { d: 0.95, lane: 0, x: 0, hits: 0 });
  }

  /** A board has come down on the family's roof. */
  hitMob(): void {
    const { mob, g } = this;
    mob.hits++;
    // Farther back than at the start, which buys about half a minute before the next ram.
    mob.d = 1.25;
    g.sfx('crash');
    g.fx.shake = 0.6;
    if (mob.hits >= 2) {
      this.win();
      return;
    }
    const scene = function* (this: MobChase): Script {
      yield g.line('plimb', 'Им сорвало крышу! Теперь у мафии кабриолет!', { x: 160, y: 96 });
      yield this.say('Ещё один щит, и останется куча мишек.');
    };
    g.run(scene.call(this), { name: 'mobhit' });
  }

  override win(): void {
    if (this.won) return;
    // Set before the scene starts, so a second call returns at once and autoplay holds still while
    // the talk runs.
    Object.assign(this, { won: true, paused: true });
    const { g } = this;
    const scene = function* (this: MobChase): Script {
      g.sfx('crash');
      g.fx.shake = 1.2;
      this.mob.crashed = true;
      yield g.line('plimb', 'Второй щит! Мафия в кювете! Они машут! Теперь точно руками!', { x: 160, y: 96 });
      yield this.say('Набивные. Отряхнутся. А фабрика осталась без охраны.');
      g.flags.chaseWon = true;
      this.done = true;
      // Leaving comes last, when the flag for the story and `done` are both in place.
      yield* g.leaveMode('backroom', { x: 60, y: 172, dir: 'e' }, { fade: 2 });
    };
    g.run(scene.call(this), { name: 'mobwin' });
  }

  override autoplay(): void {
    if (this.paused || this.done || this.g.busy) return;
    super.autoplay();
    // Waits until a board is near and the family is lined up with it. The 0.6 is stricter than the
    // 0.75 that meetBoards accepts, which leaves some play for their drifting.
    const target = this.boards.find(({ fell, z, x }) => fell < 0 && z < 7 && z > 1 && Math.abs(x - this.mob.x) < 0.6);
    if (!target) return;
    const { x, y, s } = this.carScreen(target);
    this.shoot(x, y - 82 * s);
  }

  // ── Pictures ──

  override objects(frame: Buf): { z: number; draw(): void }[] {
    const boards = this.boards.map((one) => ({
      z: one.z,
      draw: () => {
        const { x, y, s } = this.carScreen(one);
        const isDown = one.fell > falling;
        // The fall gathers speed: halfway through its time the board has come down a quarter of
        // the way, 17.5 of 70 pixels at scale 1. After that the flat picture takes over at the
        // foot.
        const drop = one.fell > 0 && !isDown ? (one.fell / falling) ** 2 * 70 * s : 0;
        this.g.art.spr(frame, 'board', { frame: isDown ? 1 : 0, v: texts[one.text]! }, s, x, y + drop);
      },
    }));
    return [...super.objects(frame), ...boards];
  }

  override drawTools(frame: Buf, game: Game): void {
    super.drawTools(frame, game);
    if (this.kind !== 'mob') return;
    this.drawMirror(frame);
    const d = clamp(this.mob.d / farthest, 0, 1);
    font.draw(frame, 'Мафия:', 4, 4, C.grey[5]);
    rectFill(frame, 44, 6, 60, 5, C.grey[1]);
    // The bar fills as they come closer: a gap of 0.6 gives 30 of 60 pixels. It turns red below
    // 0.42.
    rectFill(frame, 44, 6, Math.round(60 * (1 - d)), 5, d < 0.35 ? C.red[4] : C.orange[3]);
    font.draw(frame, `Щиты: ${this.mob.hits}/2`, 228, 4, C.gold[4]);
  }

  /** Objects in the mirror are softer than they appear. */
  private drawMirror(frame: Buf): void {
    const { mob } = this;
    const pen = new Pen(frame);
    pen.part(pen.rect(114, 2, 92, 34), C.grey, { b: 1 });
    pen.part(pen.rect(117, 5, 86, 28), C.night, { b: 1, sh: 0, hi: 0 });
    rectFill(frame, 117, 21, 86, 12, C.grey[2]);
    if (mob.crashed) {
      for (const [at, x] of [134, 152, 170, 188].entries())
        bearMask(pen.at(x, 24 + (at % 2) * 3, 0.5), 0, 0, { ...Object.values(MOB)[at]!, hat: 'none' }, { act: 'ko' });
      return;
    }
    const s = clamp(1.3 - mob.d * 0.7, 0.4, 1.2) * 0.6;
    // Minus, because a mirror swaps the sides: drifting one lane to the right moves the car 20
    // pixels left in the glass.
    const car = pen.at(160 - mob.x * 20, 32, s);
    car.part(car.rect(-26, -8, 10, 8), C.grey, { b: 0, sh: 0 });
    car.part(car.rect(16, -8, 10, 8), C.grey, { b: 0, sh: 0 });
    // The first board takes the roof off, and from then on they are drawn without it.
    if (!mob.hits) car.part(car.path('M-20 -24 L-16 -42 L16 -42 L20 -24 Z'), C.night, { b: 2 });
    for (const [at, x] of [-9, 9].entries()) bearMask(car.moved(x, -30), 0, 0, at ? MOB.cuddly! : MOB.guard!);
    car.part(car.path('M-30 -5 L-29 -20 Q0 -26 29 -20 L30 -5 Z'), C.night, { b: 2 });
    for (const side of [-1, 1]) car.part(car.ell(side * 22, -14, 5, 4), C.yellow, { b: 4, sh: 0 });
    if (mob.muzzle > 0) car.part(car.ell(24, -30, 9, 7), C.yellow, { b: 4, sh: 0, hi: 0, ol: C.orange[3] });
  }
}

/**
 * Passes a function that builds the chase, so that enterDrive decides when it comes into being.
 */
export const mobChase = (g: Game): Script => enterDrive(g, () => new MobChase(g));
