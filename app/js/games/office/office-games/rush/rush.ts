/*
 * Runs a side-scrolling dash through office floors, where the player jumps over things, picks up
 * items and reaches the far end. Each frame advance() moves the player, then the things, then
 * checks what touches, and last looks whether the floor is left or the player lingers at the desk.
 * The course object holds what lies on the current floor and is replaced by enterFloor(), while
 * score and lives carry over from floor to floor and day to day. triggerAction() leads on from a
 * finished floor or day and leaves the other states to the base class.
 */
import { flag, number, oneOf, record, whole } from '#lib/saved-state.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import type { Message } from '../../kit/game-message.ts';
import { count, duration, things, within } from '../../kit/kinds.ts';
import { OfficeGame, type Point } from '../frame/office-game.ts';
import {
  type Course,
  createCourse,
  figure,
  floorY,
  type Item,
  itemPoints,
  type Thing,
  thingSizes,
  view,
} from './course.ts';
import { paintRush } from './paint.ts';

const floors = 3;
const gravity = 0.42;
/**
 * Negative is up. With gravity added before each move, a full jump rises for 17 frames and about
 * 60 pixels.
 */
const jumpSpeed = -7.3;
/** Frames at one's own desk until one stays there. */
const temptation = 170;

const place = { x: number, y: number };
/**
 * The shape and ranges of a saved round. A course is at least as long as the view is wide, since
 * scrollX subtracts the one from the other and would turn negative on a shorter floor.
 */
const round = {
  player: record({ ...place, vx: number, vy: number, boostTimer: duration, face: oneOf(-1, 1) }),
  lives: whole(1, 3),
  level: whole(1, floors),
  day: whole(1, 1_000_000),
  course: record({
    length: within(view.width, 10_000),
    things: things({ ...place, type: oneOf(...Object.keys(thingSizes)), vx: number, home: number }),
    items: things({ ...place, type: oneOf(...Object.keys(itemPoints)), points: count }),
    tables: things({ ...place, width: number }),
  }),
  safeTimer: duration,
  time: duration,
  isOnFloor: flag,
  atDesk: count,
};

export class AppOgRush extends OfficeGame<'left' | 'right' | 'jump'> {
  /** `x` counts from the beginning of the floor; `face` is where the figure looks. */
  player = { x: 60, y: floorY - figure.height, vx: 0, vy: 0, boostTimer: 0, face: 1 };
  lives = 3;
  level = 1;
  /** Each working day is a little harder than the one before. */
  day = 1;
  course: Course = createCourse(this.random, 0);
  /**
   * Frames left in which things cannot hurt; items can still be collected.
   */
  safeTimer = 0;
  /** Frames on this floor: who is quick gets more. */
  time = 0;
  isOnFloor = true;
  /** Frames at one's own desk: whoever runs the wrong way on the first floor of a day comes back to it. */
  atDesk = 0;
  /** Frames for which a jump asked for too early still counts, and one asked for just behind an edge. */
  private wantsJump = 0;
  private mayJump = 0;
  /**
   * Where the pointer is, in canvas pixels rather than floor pixels; undefined while the keys
   * steer. As scrollX is added anew each frame, a resting pointer keeps leading the runner
   * onwards.
   */
  private aim: number | undefined;

  constructor() {
    super({
      id: 'rush',
      ...view,
      sparks: [6, 0.8, 1.4, 24],
      status: {
        'rush-lives': ['Жизни', 'Lives'],
        'rush-floor': ['Этаж', 'Floor'],
        'rush-score': ['Очки', 'Score'],
        'rush-high': ['Рекорд', 'Best'],
      },
      keys: {
        arrowleft: 'left',
        a: 'left',
        arrowright: 'right',
        d: 'right',
        arrowup: 'jump',
        w: 'jump',
        ' ': 'jump',
      },
      canPause: true,
      round,
    });
  }

  get items(): Item[] {
    return this.course.items;
  }

  /** How far the view has moved along the floor. */
  override get scrollX(): number {
    // Keeps the player 170 pixels from the left edge, except at both ends of the floor: `x` = 60
    // gives 0, and `x` = 400 gives 230 if the course is long enough.
    return Math.round(Math.min(this.course.length - view.width, Math.max(0, this.player.x - 170)));
  }

  protected newGame(): void {
    this.lives = 3;
    this.level = this.day = 1;
    this.enterFloor();
  }

  private enterFloor(): void {
    // Day 1 has the difficulties 0, 1 and 2, day 2 has 2, 3 and 4: a new day starts as hard as the
    // last one ended. Level and day must therefore be set before this call.
    this.course = createCourse(this.random, this.level - 1 + 2 * (this.day - 1));
    Object.assign(this.player, { x: 60, y: floorY - figure.height, vx: 0, vy: 0, boostTimer: 0, face: 1 });
    this.time = this.safeTimer = this.wantsJump = this.atDesk = 0;
    this.aim = undefined;
    this.particles = [];
  }

  /** Tomorrow is another day. */
  protected override isOver(): boolean {
    // A victory does not count as the end, because triggerAction() goes on from it with the next
    // day.
    return this.gameState === 'gameover';
  }

  override triggerAction(): void {
    // Only these two states continue a run. They skip newGame(), which is why lives and score
    // survive.
    if (this.gameState !== 'levelclear' && this.gameState !== 'victory') {
      super.triggerAction();
      return;
    }
    if (this.gameState === 'levelclear') this.level++;
    else {
      this.level = 1;
      this.day++;
    }
    this.enterFloor();
    this.gameState = 'playing';
    this.updateHUD();
  }

  // ── Running ──

  protected override press(control: 'left' | 'right' | 'jump', isRepeated: boolean): void {
    // A direction key takes the steering back from the pointer. Repeats of a held jump key are
    // ignored, so holding it does not make the player hop again and again.
    if (control !== 'jump') this.aim = undefined;
    else if (!isRepeated) this.wantsJump = 7;
  }

  override onMouseMove({ x }: Point): void {
    if (this.gameState === 'playing') this.aim = x;
  }

  override onCanvasClick(): void {
    // jump() counts this down before testing it, so the wish holds for six frames.
    this.wantsJump = 7;
  }

  advance(): void {
    if (this.gameState === 'playing') this.updatePlayer();
  }

  updatePlayer(): void {
    this.time++;
    this.safeTimer = Math.max(0, this.safeTimer - 1);
    this.player.boostTimer = Math.max(0, this.player.boostTimer - 1);
    // The sideways move comes first, so that jump() looks for ground under the new `x`.
    this.run();
    this.jump();
    for (const thing of this.course.things) this.moveThing(thing);
    this.meet();
    // The last life may just have gone in meet(). Without this return the same frame could still
    // finish the floor and turn a lost run into a won one.
    if (this.gameState !== 'playing') return;
    if (this.player.x > this.course.length - 66) this.leaveFloor();
    else this.resistDesk();
  }

  get isOvertime(): boolean {
    // Stays true after the day has ended, until enterFloor() clears the counter; message() relies
    // on that to choose its text.
    return this.atDesk >= temptation;
  }

  private resistDesk(): void {
    const { player } = this;
    // The exact comparison works because run() clamps `x` to 0 at the wall. One frame away from it
    // starts the count again.
    this.atDesk = this.level === 1 && player.x === 0 ? this.atDesk + 1 : 0;
    if (this.atDesk > 0) player.face = 1; // Towards the monitor.
    // Equality, not a minimum, so that the mail is announced once per stay.
    if (this.atDesk === 50) {
      this.playTones([1175, 880], 0.09, 'triangle', 0.08);
      this.createFloatingText(inLanguage(['ВАМ ПИСЬМО', 'YOU HAVE MAIL']), 60, player.y - 24, '#80ffd0');
    }
    if (!this.isOvertime) return;
    this.score++;
    this.playTones([392, 370, 349, 330, 311], 0.16, 'triangle', 0.08);
    this.finish('victory');
  }

  private run(): void {
    const { player, keys, aim } = this;
    let wish = Number(keys.right) - Number(keys.left);
    if (aim !== undefined) {
      // Measured from the middle of the figure to the pointer, both in floor pixels. The dead zone
      // of 14 pixels below keeps the figure from trembling around its goal.
      const distance = aim + this.scrollX - player.x - figure.width / 2;
      wish = Math.abs(distance) < 14 ? 0 : Math.sign(distance);
    }
    const fastest = player.boostTimer > 0 ? 4 : 2.7;
    // Speed changes by at most 0.3 a frame: from rest it takes nine frames to reach 2.7. The same
    // limit brakes the player when no direction is wished, and eases him down from 4 when the
    // boost ends.
    player.vx += Math.min(0.3, Math.max(-0.3, wish * fastest - player.vx));
    player.x = Math.max(0, player.x + player.vx);
    if (wish) player.face = wish;
  }

  private jump(): void {
    const { player } = this;
    this.wantsJump = Math.max(0, this.wantsJump - 1);
    // Set to 6 on the ground and counted down in the air, which leaves five frames for a late jump
    // after walking off an edge. Both counters are cleared on take-off, so one press cannot lift
    // him twice.
    this.mayJump = this.isOnFloor ? 6 : Math.max(0, this.mayJump - 1);
    if (this.wantsJump > 0 && this.mayJump > 0) {
      player.vy = jumpSpeed;
      this.wantsJump = this.mayJump = 0;
      this.playTone(300, 0.09, 'triangle', 0.07);
    }
    // Letting go of the key early makes a low jump: `vy` goes from -7.3 to -6.04, -4.78, -3.52 and
    // -2.26, then normal gravity takes over. Pointer steering is exempt, as no key is held there.
    // The -3 of a setback is too slow to be cut.
    const isCut = !this.keys.jump && this.aim === undefined && player.vy < -3.2;
    player.vy += isCut ? 3 * gravity : gravity;
    // Taken before the move: a table counts as ground only for feet that were at or above its top.
    // So one can jump up through it from below, and a fast fall does not slip past it.
    const feet = player.y + figure.height;
    player.y += player.vy;
    // Assumed to be in the air until a landing is shown. Even a standing player falls a little
    // each frame and is put back on the ground.
    this.isOnFloor = false;
    const ground = this.groundBelow(feet);
    if (player.vy < 0 || player.y + figure.height < ground) return;
    player.y = ground - figure.height;
    player.vy = 0;
    this.isOnFloor = true;
  }

  private groundBelow(feet: number): number {
    const { x } = this.player;
    // One pixel of tolerance in height, and more than three pixels of overlap at either end, so
    // nobody stands on the very edge of a table.
    const table = this.course.tables.find(
      (one) => feet <= one.y + 1 && x + figure.width > one.x + 3 && x < one.x + one.width - 3,
    );
    return table?.y ?? floorY;
  }

  private moveThing(thing: Thing): void {
    // Turned towards home rather than just reversed, so that it cannot flip back and forth beyond
    // the limit of 34 pixels.
    if (thing.type === 'robot' && Math.abs(thing.x - thing.home) > 34) thing.vx = Math.sign(thing.home - thing.x) * 0.7;
    // Starts once, when the player comes within 330 pixels; after that its speed is no longer 0.
    if (thing.type === 'chair' && thing.vx === 0 && thing.x - this.player.x < 330) thing.vx = -1.1;
    thing.x += thing.vx;
  }

  // ── Meeting things ──

  private meet(): void {
    const { player } = this;
    // Tests two overlapping boxes. A positive slack shrinks the player's box and forgives near
    // misses with things; the -2 used for items enlarges it, so they are easier to catch.
    const touches = (x: number, y: number, width: number, height: number, slack: number) =>
      player.x + figure.width - slack > x &&
      player.x + slack < x + width &&
      player.y + figure.height - slack / 2 > y &&
      player.y + slack < y + height;
    const item = this.items.findIndex(({ x, y }) => touches(x, y, 14, 14, -2));
    // Items go first: coffee touched in the same frame as a thing already sets the boost, and the
    // thing is knocked away instead of hurting.
    if (item >= 0) this.collectItem(this.items[item]!, item);
    if (this.safeTimer > 0) return;
    const { things } = this.course;
    const hit = things.findIndex(({ type, x, y }) => {
      const [width, height] = thingSizes[type];
      return touches(x, y, width, height, 4);
    });
    if (hit < 0) return;
    // splice() takes the thing off the course and hands it over, so it cannot be met again.
    if (player.boostTimer > 0) this.knockAway(things.splice(hit, 1)[0]!);
    else this.hitObstacle();
  }

  /** Coffee makes one unstoppable. */
  private knockAway({ x, y }: Thing): void {
    this.createSparks(x + 10, y + 10, '#00ffff');
    this.createFloatingText('+5', x + 10, y, '#00ffff');
    this.playNoise(1200, 0.2, 0.25);
    this.score += 5;
    this.updateHUD();
  }

  hitObstacle(): void {
    const { player } = this;
    this.sndHurt();
    this.lives--;
    this.shaking = 14;
    this.createSparks(player.x + 9, player.y + 14, '#ff3333');
    this.createFloatingText(inLanguage(['-1 ЖИЗНЬ!', '-1 LIFE!']), player.x, player.y - 12, '#ff3333');
    this.updateHUD();
    if (this.lives <= 0) {
      this.finish('gameover');
      return;
    }
    // Thrown back 60 pixels, but no further than 20: from 400 to 340, from 50 to 20. The 75 safe
    // frames below give time to get clear, since the thing stays on the course.
    player.x = Math.max(20, player.x - 60);
    player.y = 180;
    player.vy = -3;
    player.vx = 0;
    this.safeTimer = 75;
  }

  collectItem(item: Item, index: number): void {
    // `index` must be the item's place in the course's own list, which this shortens.
    this.items.splice(index, 1);
    this.score += item.points;
    this.sndCoin();
    this.createSparks(item.x + 7, item.y + 7, '#ffff00');
    if (item.type === 'coffee') {
      // Set, not added: a second cup starts the 280 frames again.
      this.player.boostTimer = 280;
      this.createFloatingText(inLanguage(['ТУРБО-КОФЕ!', 'TURBO COFFEE!']), item.x, item.y - 10, '#00ffff');
    } else this.createFloatingText(`+${item.points}`, item.x, item.y - 10, '#ffff00');
    this.saveHighScore();
    this.updateHUD();
  }

  /** What is still to be had for being quick. */
  get bonus(): number {
    // Ten points go for every 60 frames: 1500 frames leave 250, and from 3000 on there is nothing.
    // `time` stands still once the floor is finished, so message() shows the same sum that
    // leaveFloor() added.
    return Math.max(0, 500 - 10 * Math.floor(this.time / 60));
  }

  private leaveFloor(): void {
    this.score += this.bonus;
    this.playTones([523, 659, 784, 1047], 0.09);
    this.finish(this.level < floors ? 'levelclear' : 'victory');
  }

  sndHurt(): void {
    this.playNoise(700, 0.25, 0.35);
    this.playTone(140, 0.2, 'sawtooth', 0.07);
  }
  sndCoin(): void {
    this.playTones([988, 1319], 0.05);
  }

  protected override summary(): TextPair {
    // Floors are counted downwards: level 1 is floor 3, and level 3 is floor 1, next to the
    // street.
    const floor = 4 - this.level;
    return [`День ${this.day}, этаж ${floor}`, `Day ${this.day}, floor ${floor}`];
  }

  protected override message(): Message | undefined {
    const figureText = String(this.score);
    const bonus = [`Скорость принесла ${this.bonus}`, `Being quick earned ${this.bonus}`] as const;
    if (this.gameState === 'levelclear') {
      return {
        title: ['Лестница!', 'The stairs!'],
        figure: figureText,
        lines: [bonus],
        button: ['Вниз', 'Down'],
      };
    }
    // Must come before the general victory below, which would otherwise catch this case and show a
    // speed bonus that was not paid.
    if (this.gameState === 'victory' && this.isOvertime) {
      return {
        title: ['Сверхурочные', 'Overtime'],
        figure: figureText,
        lines: [
          ['Вы ответили на одно письмо. Уже утро.', 'You answered one letter. It is morning.'],
          ['За усердие: +1', 'For diligence: +1'],
        ],
        button: [`День ${this.day + 1}`, `Day ${this.day + 1}`],
      };
    }
    if (this.gameState === 'victory') {
      return {
        title: ['Свобода!', 'Freedom!'],
        figure: figureText,
        lines: [bonus, ['До завтрашнего утра.', 'Until tomorrow morning.']],
        button: [`День ${this.day + 1}`, `Day ${this.day + 1}`],
      };
    }
    return super.message();
  }

  protected paint(context: CanvasRenderingContext2D): void {
    paintRush(context, this);
  }

  protected hud() {
    return {
      'rush-lives': this.lives,
      'rush-floor': 4 - this.level,
      'rush-score': this.score,
      'rush-high': this.best,
    };
  }
}

export const game = new AppOgRush();
