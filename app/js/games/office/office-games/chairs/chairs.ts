/*
 * Simulates a ride down an endless corridor. The chair moves only sideways; its speed is what
 * pulls furniture, items and floor down the screen, and it also sets the metres, the points and
 * the distance between rows. Keys and pointer merely leave wishes, which `updateSimulation` turns
 * into movement once a frame before it spawns, removes and checks for contact. The painter and the
 * status line read the resulting state.
 */
import { between, pick } from '#lib/random.ts';
import { flag, number, oneOf, orNone, record, whole, wholeRecord } from '#lib/saved-state.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { count, duration, things } from '../../kit/kinds.ts';
import { OfficeGame, type Point } from '../frame/office-game.ts';
import { ownSpeaker } from '../frame/speaker.ts';
import { paintChairs } from './paint.ts';
import { departments, type Item, itemPoints, type Obstacle, type ObstacleType, obstacleSizes, view } from './things.ts';

/** The corridor is seven lanes wide. */
const lanes = 7;
/**
 * Seven lanes of 40 fill the 280 pixels between `roadLeft` and `roadRight`; change them together,
 * or rows no longer fit the corridor.
 */
const laneWidth = 40;
/** So many metres make a department. */
const departmentLength = 150;
/** At speed 1 the speedometer shows 7 km/h. */
const metresAFrame = 7 / 3.6 / 60;
/** Frames of creeping until the internal mail comes past. */
const patience = 420;

const place = { x: number, y: number };
/**
 * The shape of a saved round, under the names of the class's own fields. The department is not in
 * it, because it follows from `distance`, and neither is the pointer's `aim`. Lives start at 1,
 * since a round without any is over.
 */
const round = {
  lives: whole(1, 3),
  distance: duration,
  scrollY: number,
  player: record({
    ...place,
    w: number,
    h: number,
    vx: number,
    speed: number,
    maxSpeed: number,
    boostTimer: duration,
    spinTimer: duration,
  }),
  obstacles: things({ ...place, type: oneOf(...Object.keys(obstacleSizes)), vx: number }),
  items: things({ ...place, type: oneOf(...Object.keys(itemPoints)), points: count }),
  spawnTimer: number,
  safeTimer: duration,
  tortoise: orNone(wholeRecord({ y: number, pace: number, hasPassed: flag })),
  creeping: count,
  freeLane: whole(0, lanes - 1),
};

export class AppOgChairs extends OfficeGame<'left' | 'right' | 'up' | 'down'> {
  readonly roadLeft = 40;
  readonly roadRight = 320;
  /**
   * Pixels rolled since the start. The painter takes the floor's offset and the small animations
   * from it.
   */
  scrollY = 0;
  /** `x` and `y` are the middle of the chair. */
  player = { x: 180, y: 290, w: 24, h: 28, vx: 0, speed: 2.0, maxSpeed: 4.0, boostTimer: 0, spinTimer: 0 };
  lives = 3;
  distance = 0;
  /**
   * Both lists are replaced by filtered copies each frame, so do not hold on to one across frames.
   */
  obstacles: Obstacle[] = [];
  items: Item[] = [];
  /**
   * Pixels, not frames, until the next row: it shrinks by the speed, so rows keep their spacing
   * however fast the chair goes. At 0 the first frame of play brings a row.
   */
  spawnTimer = 0;
  /** Frames for which nothing can hit the chair again. */
  safeTimer = 0;
  /** Where the pointer wants the chair. */
  private aim: number | undefined;
  /** It carries the internal mail, and it is not slow: `pace` is what it makes in a frame. */
  tortoise: { y: number; pace: number; hasPassed: boolean } | null = null;
  /**
   * Frames in a row without points for metres; a single faster frame sets it back to 0.
   */
  private creeping = 0;
  private freeLane = 3;

  constructor() {
    super({
      id: 'chairs',
      ...view,
      sparks: [6, 0.8, 1.5, 24],
      status: {
        'chairs-lives': ['Жизни', 'Lives'],
        'chairs-score': ['Очки', 'Score'],
        'chairs-high': ['Рекорд', 'Best'],
        'chairs-status-speed': undefined,
      },
      keys: {
        arrowleft: 'left',
        a: 'left',
        arrowright: 'right',
        d: 'right',
        arrowup: 'up',
        w: 'up',
        ' ': 'up',
        arrowdown: 'down',
        s: 'down',
      },
      speaker: ownSpeaker(),
      canPause: true,
      round,
    });
  }

  protected newGame(): void {
    // Size, height on the screen and `maxSpeed` are left alone, as the ride never changes them.
    Object.assign(this.player, { x: 180, vx: 0, speed: 2.0, boostTimer: 0, spinTimer: 0 });
    this.lives = 3;
    this.distance = this.scrollY = this.spawnTimer = this.safeTimer = this.creeping = 0;
    this.tortoise = null;
    this.obstacles = [];
    this.items = [];
    this.aim = undefined;
    this.freeLane = 3;
  }

  /**
   * Counts from 0: 149.9 metres are still department 0, 150 are department 1.
   */
  get department(): number {
    return Math.floor(this.distance / departmentLength);
  }

  /** Ready, steady, go: it also wakes the card before the first crash needs it. */
  override triggerAction(): void {
    // Read before the call below, which takes the game out of 'ready'; afterwards a start could
    // not be told from other uses of the action.
    const isStart = this.gameState === 'ready';
    super.triggerAction();
    if (isStart) this.playTones([392, 392, 784], 0.12, 'triangle', 0.1);
  }

  protected override press(control: 'left' | 'right' | 'up' | 'down'): void {
    // A steering key takes over from the pointer until the pointer moves again.
    if (control === 'left' || control === 'right') this.aim = undefined;
  }

  override onMouseMove({ x }: Point): void {
    if (this.gameState === 'playing') this.aim = x;
  }

  advance(): void {
    if (this.gameState === 'playing') this.updateSimulation();
  }

  /**
   * One frame, in a fixed order: timers, speed, steering, distance, then the things in the
   * corridor, and contact last, when all are in their new places. Timers run down first, so the 70
   * set by a crash protects for 69 frames; in the next one it is 0 and furniture counts again.
   */
  updateSimulation(): void {
    const { player } = this;
    player.boostTimer = Math.max(0, player.boostTimer - 1);
    player.spinTimer = Math.max(0, player.spinTimer - 1);
    this.safeTimer = Math.max(0, this.safeTimer - 1);
    this.roll();
    this.steer();
    this.scrollY += player.speed;
    this.drive(player.speed * metresAFrame);
    this.letPass();
    for (const thing of [...this.obstacles, ...this.items]) thing.y += player.speed;
    for (const obstacle of this.obstacles) this.walk(obstacle);
    this.obstacles = this.obstacles.filter(({ y }) => y < view.height);
    this.items = this.items.filter(({ y }) => y < view.height);
    this.spawnTimer -= player.speed;
    if (this.spawnTimer <= 0) this.spawnRow();
    this.meet();
    this.updateHUD();
  }

  /** Pushing off with the feet, or braking with them. */
  private roll(): void {
    const { player, keys, fastest } = this;
    // In department 0 that is 4 with up held, 1.6 when braking and 2.88 with neither. Coffee
    // overrides all three with 5.8.
    let wanted = keys.up ? fastest : keys.down ? fastest * 0.4 : fastest * 0.72;
    if (player.boostTimer > 0) wanted = fastest + 1.8;
    // Speed creeps towards the wish, by at most 0.03 up or 0.07 down a frame. From 2 to 4 takes 67
    // frames.
    player.speed += Math.min(0.03, Math.max(-0.07, wanted - player.speed));
  }

  private steer(): void {
    const { player, keys } = this;
    let wish = Number(keys.right) - Number(keys.left);
    // The pull weakens within 24 pixels of the pointer, and the present sideways speed is taken
    // off so that the chair does not swing past. At 12 pixels and `vx` 3 the two cancel out: 0.5 -
    // 0.5.
    if (this.aim !== undefined) wish = Math.min(1, Math.max(-1, (this.aim - player.x) / 24 - player.vx / 6));
    if (player.spinTimer > 0) wish = 0.3 * wish + Math.sin(player.spinTimer / 4) * 0.7; // The floor steers now.
    // The push and the drag balance at about 4 pixels a frame with a full wish.
    player.vx = (player.vx + wish * 0.55) * 0.88;
    player.x += player.vx;
    const [left, right] = [this.roadLeft + player.w / 2, this.roadRight - player.w / 2];
    if (player.x >= left && player.x <= right) return;
    player.x = Math.min(right, Math.max(left, player.x));
    if (Math.abs(player.vx) > 1.5) this.createSparks(player.x + Math.sign(player.vx) * 12, player.y, '#ffd080');
    // Back from the wall at half the speed. Sparks come before this, as they need the old
    // direction.
    player.vx *= -0.5;
  }

  /** What the legs give without coffee; each department is in more of a hurry. */
  private get fastest(): number {
    // 4 in department 0, 0.35 more for each one after it, and no more than 7 from department 9 on.
    return this.player.maxSpeed + Math.min(3, 0.35 * this.department);
  }

  /** What a metre is worth: nothing to those who creep, most to those who race. */
  get metrePoints(): 0 | 1 | 5 {
    const { speed } = this.player;
    // In department 0 the bounds are 3.52 and 2: rolling without keys earns 1, full speed 5, and
    // braking for long enough 0.
    if (speed > 0.88 * this.fastest) return 5;
    return speed < 0.5 * this.fastest ? 0 : 1;
  }

  private drive(metres: number): void {
    const { department } = this;
    // Pays for whole metres as they are crossed, so fractions are not lost. From 12.9 to 13.03 is
    // one metre, from 13.03 to 13.16 none.
    this.score += (Math.floor(this.distance + metres) - Math.floor(this.distance)) * this.metrePoints;
    this.distance += metres;
    // The getter now sees the new distance, while the constant still holds the department from
    // before.
    if (this.department === department) return;
    this.score += 50;
    this.lives = Math.min(3, this.lives + 1); // Somebody there has a spare castor.
    this.saveHighScore();
    this.announce(departments[this.department % departments.length]!, '#ffffff');
    this.playTones([523, 659, 784], 0.08, 'triangle', 0.1);
  }

  /** Whoever creeps for long is overtaken; whoever speeds up again leaves it behind. */
  private letPass(): void {
    const { player } = this;
    this.creeping = this.metrePoints === 0 ? this.creeping + 1 : 0;
    // Equality lets this fire once in each spell of creeping. If the tortoise leaves while the
    // chair still creeps, no other comes until the count has started afresh.
    if (this.creeping === patience) {
      // Its pace is fixed here at 0.7 above the chair's speed of the moment, so it gains on a
      // steady creeper and drops back once the chair is faster than that.
      this.tortoise ??= { y: view.height + 20, pace: player.speed + 0.7, hasPassed: false };
    }
    const { tortoise } = this;
    if (!tortoise) return;
    tortoise.y += player.speed - tortoise.pace;
    if (!tortoise.hasPassed && tortoise.y < player.y - 12) {
      tortoise.hasPassed = true;
      this.createFloatingText(inLanguage(['-1 САМОЛЮБИЕ!', '-1 PRIDE!']), player.x, player.y - 18, '#ffb0d0');
      this.playTones([523, 494, 466, 440], 0.14, 'triangle', 0.1);
    }
    // The lower limit lies beyond its starting place, 20 below the screen, or it would vanish as
    // soon as it came.
    if (tortoise.y < -30 || tortoise.y > view.height + 40) this.tortoise = null;
  }

  private walk(obstacle: Obstacle): void {
    obstacle.x += obstacle.vx;
    const width = obstacleSizes[obstacle.type][0];
    // `x` is the left edge, hence the width at the right wall. Furniture has `vx` 0 and stays
    // where it is.
    if (obstacle.x < this.roadLeft || obstacle.x > this.roadRight - width) obstacle.vx *= -1;
  }

  // ── What stands in the corridor ──

  /** One lane always stays free, and the next row's is never far from it. */
  private spawnRow(): void {
    // Every chance below is drawn from the game's own source. Adding or reordering draws changes
    // what a given seed produces, and with it the rides in the tests.
    const { random } = this;
    const { department } = this;
    // 150 to 200 pixels in department 0; the fixed part shrinks to 88 from department 7 on.
    this.spawnTimer = Math.max(88, 150 - 9 * department) + random() * 50;
    this.freeLane = Math.min(lanes - 1, Math.max(0, this.freeLane + between(random, -2, 2)));
    // The chance that a lane other than the free one is filled: 0.3 at first, 0.62 from department
    // 7 on.
    const density = Math.min(0.62, 0.3 + 0.05 * department);
    for (let lane = 0; lane < lanes; lane++) {
      if (Math.abs(lane - this.freeLane) < 1 || random() > density) continue;
      const type = pick(random, this.furniture());
      const [width, height] = obstacleSizes[type];
      // Centres the thing in its lane: 34 wide in lane 2 gives 40 + 80 + 3 = 123.
      const x = this.roadLeft + lane * laneWidth + (laneWidth - width) / 2;
      const vx = type === 'colleague' ? (random() < 0.5 ? -0.7 : 0.7) : 0;
      this.obstacles.push({ type, x, y: -height - random() * 12, vx });
    }
    if (random() > 0.6) return;
    const type = random() < 0.14 ? 'coffee' : pick(random, ['folder', 'folder', 'doughnut', 'stapler'] as const);
    const x = this.roadLeft + this.freeLane * laneWidth + 12;
    // Items lie in the free lane, half a gap behind the row just made, so they can be reached
    // between two rows. A gap of 170 puts one at y -105.
    this.items.push({ type, x, y: -20 - this.spawnTimer / 2, points: itemPoints[type] });
  }

  private furniture(): readonly ObstacleType[] {
    const known: ObstacleType[] = ['plant', 'boxes', 'cabinet', 'puddle', 'papers', 'copier', 'colleague', 'colleague'];
    // Department 0 knows the first four kinds and each later one adds an entry. Colleagues appear
    // in department 3, and the second entry makes them more frequent from 4 on.
    return known.slice(0, 4 + this.department);
  }

  private meet(): void {
    const { player } = this;
    // The chair is given by its middle, the thing by its corner. They touch when they overlap by
    // more than 5 pixels both ways, so a graze is forgiven.
    const touches = (x: number, y: number, width: number, height: number) =>
      Math.abs(player.x - x - width / 2) < (player.w + width) / 2 - 5 &&
      Math.abs(player.y - y - height / 2) < (player.h + height) / 2 - 5;
    // The box reaches 4 pixels beyond the item's corner, which makes items easier to catch than
    // furniture is to hit.
    const item = this.items.findIndex(({ x, y }) => touches(x - 4, y - 4, 24, 24));
    if (item >= 0) this.collectItem(this.items[item]!, item);
    // Placed after the items, so that they can still be collected while nothing can hit the chair.
    if (this.safeTimer > 0) return;
    const obstacle = this.obstacles.findIndex(({ type, x, y }) => {
      const [width, height] = obstacleSizes[type];
      return touches(x, y, width, height);
    });
    if (obstacle >= 0) this.hitObstacle(this.obstacles[obstacle]!, obstacle);
  }

  hitObstacle(obs: Pick<Obstacle, 'type'>, index: number): void {
    const { player } = this;
    // Whatever was hit disappears, otherwise it would be hit again in the following frames.
    this.obstacles.splice(index, 1);
    if (obs.type === 'puddle' || obs.type === 'papers') {
      // The painter divides by the same 32 to make a skid exactly one full turn.
      player.spinTimer = 32;
      player.speed = Math.max(1.5, player.speed - 1.2);
      this.createFloatingText(inLanguage(['ЗАНОС!', 'SKID!']), player.x, player.y - 14, '#00ffff');
      this.createSparks(player.x, player.y, '#ffffff');
      this.playNoise(2600, 0.35, 0.12);
      return;
    }
    this.sndCrash();
    this.lives--;
    player.speed = 1.8;
    player.boostTimer = 0;
    this.safeTimer = 70;
    this.shaking = 18;
    this.createSparks(player.x, player.y, '#ff3333');
    this.createFloatingText(inLanguage(['-1 ЖИЗНЬ!', '-1 LIFE!']), player.x, player.y - 14, '#ff3333');
    if (this.lives <= 0) {
      this.finish('gameover');
      this.sndOver();
    }
  }

  collectItem(it: Item, index: number): void {
    this.sndBonus();
    this.score += it.points;
    this.createSparks(it.x + 8, it.y + 8, '#ffff00');
    if (it.type === 'coffee') {
      // A second cup starts the time again and does not add to what is left.
      this.player.boostTimer = 210;
      this.createFloatingText(inLanguage(['ТУРБО-КОФЕ!', 'TURBO COFFEE!']), it.x + 8, it.y, '#00ff88');
    } else this.createFloatingText(`+${it.points}`, it.x + 8, it.y, '#ffff00');
    this.items.splice(index, 1);
    this.saveHighScore();
  }

  override playTone(freq: number, dur: number, type: OscillatorType = 'sine', vol = 0.1, at = 0): void {
    super.playTone(freq, dur, type, vol, at);
  }

  sndCrash(): void {
    this.playNoise(900, 0.35, 0.4);
    this.playTone(110, 0.25, 'sawtooth', 0.12);
  }
  sndOver(): void {
    this.playTones([392, 330, 262, 196], 0.16, 'triangle', 0.12);
  }
  sndBonus(): void {
    this.playTones([784, 1175], 0.06, 'triangle', 0.12);
  }

  protected override summary(): TextPair {
    const metres = Math.floor(this.distance);
    return [`Проехали ${metres} м`, `You rode ${metres} m`];
  }

  protected paint(context: CanvasRenderingContext2D): void {
    paintChairs(context, this);
  }

  protected hud() {
    // The same 7 km/h for speed 1 as in `metresAFrame`, so speedometer and metres agree: speed 4
    // shows 28.
    const speed = Math.floor(this.player.speed * 7);
    const metres = Math.floor(this.distance);
    return {
      'chairs-lives': this.lives,
      'chairs-score': this.score,
      'chairs-high': this.best,
      'chairs-status-speed': inLanguage([`${speed} км/ч (${metres}м)`, `${speed} km/h (${metres}m)`]),
    };
  }
}

/**
 * Built when the module loads, so importing the class alone creates this game too.
 */
export const game = new AppOgChairs();
