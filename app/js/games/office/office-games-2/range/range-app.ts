/*
 * Puts the shooting game on the screen: pointer and keys become aim, shots and reloads, and the
 * engine's answers become sounds, floating texts and flying scraps. Hits, points and time are
 * decided in Og2RangeEngine; this class keeps only the aim and short-lived effects. `advance`
 * moves the aim and steps the engine, `age` runs the effects down, and `draw` paints everything
 * from back to front. Loading the module creates one game, which entry.ts opens.
 */
import { fillDisc } from '#lib/canvas.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { centred, type Message, uiFont } from '../../kit/game-message.ts';
import { ageFloaters, ageParticles, drawScraps, type Floater, flyFrom, type Particle } from '../frame/effects.ts';
import { playJingle } from '../frame/jingle.ts';
import { OfficeGame } from '../frame/office-game.ts';
import { Og2 } from '../frame/og2.ts';
import { HEIGHT, type Layer, Og2RangeEngine, type RangeEvent, round, WIDTH } from './engine.ts';
import { entry } from './entry.ts';
import { drawColleagues, drawDeskStrip, drawFarDesks, drawPosters, drawWall } from './office.ts';
import { drawEntity } from './targets.ts';

export { drawIcon } from './picture.ts';

type Role = 'left' | 'right' | 'up' | 'down' | 'fire' | 'reload';
interface Scrap extends Particle {
  colour: string;
}
interface Text extends Floater {
  size: number;
}

const waveNames: readonly TextPair[] = [
  ['Обычный день', 'An ordinary day'],
  ['Голуби!', 'Pigeons!'],
  ['Совещание: кругом начальство', 'A meeting: bosses everywhere'],
  ['Конкурс самолётиков', 'The paper plane contest'],
];
/** From how many points on one is what. */
const ranks: readonly (readonly [points: number, rank: TextPair])[] = [
  [12000, ['Легенда этажа', 'Legend of the floor']],
  [8000, ['Гроза голубей', 'Terror of the pigeons']],
  [4500, ['Снайпер отдела кадров', 'Sniper of Personnel']],
  [1800, ['Меткий бухгалтер', 'Sharp accountant']],
  [0, ['Стажёр', 'Trainee']],
];
/** Who shoots otherwise than others is something else, whatever his points. */
function oddRank({ shots, hits, bosses, accuracy }: Og2RangeEngine): TextPair | undefined {
  // The order matters, as the first match wins: someone who never fired is named here before any
  // test of hits or accuracy.
  if (shots === 0) return ['Пришёл за компанию', 'Came along for company'];
  if (bosses >= 5) return ['Ищет новую работу', 'Looking for a new job'];
  if (shots >= 16 && hits === 0) return ['Голубь мира', 'Dove of peace'];
  if (hits >= 20 && accuracy === 100) return ['Ни разу мимо корзины', 'Never missed the bin'];
  return undefined;
}

/**
 * Colours of the bits that fly off a hit target. The boss has none, so showHit must turn him away
 * before looking here.
 */
const scraps = {
  plane: ['#f4f4ee', '#c9c9c0'],
  pigeon: ['#98a2b4', '#e4e8f0'],
  clock: ['#d8a82b', '#c0392b'],
} as const;

class RangeApp extends OfficeGame<'ready' | 'play' | 'paused' | 'over', Role> {
  readonly engine = new Og2RangeEngine();
  /**
   * In canvas coordinates. The pointer replaces the whole object, the arrows change it in place,
   * so take it afresh from `this` for every use.
   */
  aim = { x: WIDTH / 2, y: 200 };
  /** Seconds of muzzle flash left. */
  flash = 0;
  floaters: Text[] = [];
  private scraps: Scrap[] = [];
  /** Seconds for which the arrows have been held: the aim gains speed. */
  private hurry = 0;
  /** Seconds for which the colleagues still keep their heads down. */
  private fright = 0;

  constructor() {
    super({
      id: 'range',
      title: entry.title,
      width: WIDTH,
      height: HEIGHT,
      modes: { first: 'ready', playing: 'play', paused: 'paused', over: 'over' },
      roles: {
        arrowleft: 'left',
        a: 'left',
        arrowright: 'right',
        d: 'right',
        arrowup: 'up',
        w: 'up',
        arrowdown: 'down',
        s: 'down',
        x: 'fire',
        r: 'reload',
      },
      round,
      cells: { time: ['Время', 'Time left'], accuracy: ['Точность', 'Accuracy'] },
    });
  }

  protected cellTexts() {
    // Rounded up, so that 0.2 seconds still show as 1 and 0 appears only when the time is gone.
    return { time: `${Math.ceil(this.engine.timeLeft)} с`, accuracy: `${this.engine.accuracy}%` };
  }

  /**
   * Clears what the last round left in the air; the aim keeps its place.
   */
  protected newGame(): void {
    this.engine.restart();
    this.flash = 0;
    this.floaters = [];
    this.scraps = [];
  }

  // ── Hands ──

  protected override press(role: Role): void {
    // Nothing moves here: moveAim reads the held directions at each step.
    if (role === 'up' || role === 'down') this.pointerWill.keysSteer();
    else if (role === 'reload') this.tryReload();
    else if (role === 'fire' && this.mode === 'play') this.fire();
  }

  protected override act(): void {
    this.tryReload();
  }

  protected override pointer(canvas: HTMLCanvasElement): void {
    const follow = (event: MouseEvent) => {
      this.aim = this.pointOf(event);
    };
    canvas.addEventListener('pointermove', (event) => {
      // While a direction is held, each pointer move first reports that the keys steer; the aim
      // then follows the pointer only if `means` accepts the point.
      const { left, right, up, down } = this.held;
      if (left || right || up || down) this.pointerWill.keysSteer();
      if (this.pointerWill.means(this.pointOf(event))) follow(event);
    });
    canvas.addEventListener('pointerdown', (event) => {
      this.pointerWill.pressed();
      // The aim must move before the shot, since `fire` shoots at `aim` and a touch may come
      // without any pointer move before it.
      follow(event);
      if (event.button === 0) this.fire();
      else this.tryReload();
    });
  }

  tryReload(): void {
    // The boss screen is asked first, so that no reload starts behind it. The jingle plays only if
    // the engine accepted the reload, which it refuses with a full magazine, for one.
    if (!Og2.isBossShown(this.winId) && this.engine.reload()) playJingle([240, 180], 0.09, 'square', 0.03);
  }

  fire(): void {
    if (Og2.isBossShown(this.winId)) return;
    const { engine, aim } = this;
    const [outcome] = engine.shoot(aim.x, aim.y);
    // Too early after the last shot, or while loading: no sound, no flash, and the colleagues stay
    // as they are.
    if (outcome === 'locked') return;
    if (outcome === 'empty') {
      Og2.beep(200, 0.03, 'square', 0.03);
      return;
    }
    // From here on a shot was really fired, whether it hit or not.
    this.flash = 0.08;
    this.fright = 1.2;
    Og2.beep(170, 0.06, 'sawtooth', 0.06);
    if (outcome === 'bossHit') {
      Og2.beep(90, 0.3, 'sawtooth', 0.07);
      this.addFloater(inLanguage(['Это же шеф! −50, −3 с', 'That is the boss! −50, −3 s']), '#ff7a6a');
    } else if (outcome !== 'miss') this.showHit(outcome === 'clock');
    else this.scatter(['#ffffff', '#d8d8d0'], 4);
    this.updateStatus();
  }

  private showHit(isClock: boolean): void {
    const { lastHit, streak, multiplier } = this.engine;
    // Also narrows the type to those that have colours in `scraps`.
    if (!lastHit || lastHit.type === 'boss') return;
    Og2.beep(isClock ? 1200 : 800, 0.06, 'triangle');
    this.addFloater(`+${lastHit.points}`, '#ffd36a');
    // Sixteen pixels lower, so that it does not cover the points.
    if (isClock) this.addFloater(inLanguage(['+4 с', '+4 s']), '#8fe08f', 16);
    this.scatter(scraps[lastHit.type], 12);
    // Announces only the hits that complete five, up to the twentieth: a streak of 7 stops here as
    // 7 % 5 is 2, and 25 stops as it is above 20.
    if (streak % 5 !== 0 || multiplier === 1 || streak > 20) return;
    this.announce(`×${multiplier}`, 110, '#ffe070');
    playJingle([660, 880, 1100], 0.05, 'square', 0.03);
  }

  addFloater(text: string, colour: string, offset = 0): void {
    this.floaters.push({ x: this.aim.x, y: this.aim.y - 18 + offset, life: 0.9, text, colour, size: 14 });
  }

  private announce(text: string, y: number, colour: string): void {
    this.floaters.push({ x: WIDTH / 2, y, life: 1.8, text, colour, size: 22 });
  }

  private scatter(colours: readonly string[], count: number): void {
    const { x, y } = this.aim;
    for (let scrap = 0; scrap < count; scrap++) {
      // Takes the colours in turn: 12 scraps in two colours are six of each.
      const colour = colours[scrap % colours.length]!;
      this.scraps.push({ ...flyFrom(x, y, { speed: [30, 140], lift: 50, life: [0.3, 0.4] }), colour });
    }
  }

  // ── Time ──

  advance(seconds: number): void {
    // The aim moves by the same step of time as the engine, and before it.
    this.moveAim(seconds);
    for (const event of this.engine.update(seconds)) this.react(event);
  }

  private moveAim(seconds: number): void {
    const { held, aim } = this;
    // Opposite keys cancel out: left and right together give 0, and with no vertical key the speed
    // falls back too.
    const [x, y] = [Number(held.right) - Number(held.left), Number(held.down) - Number(held.up)];
    this.hurry = x || y ? Math.min(0.5, this.hurry + seconds) : 0;
    // Speed grows from 160 to 560 pixels a second within half a second of holding. After 0.1
    // seconds it is 240, so a step of 0.02 seconds moves 4.8 pixels. On a diagonal both axes get
    // the full way.
    const way = (160 + 800 * this.hurry) * seconds;
    aim.x = Math.min(WIDTH, Math.max(0, aim.x + x * way));
    aim.y = Math.min(HEIGHT, Math.max(0, aim.y + y * way));
  }

  react(event: RangeEvent): void {
    if (event === 'over') this.finish(110, 0.4, 0.07);
    else if (event === 'reloaded') playJingle([320, 480], 0.05, 'square', 0.03);
    else if (event === 'tick') Og2.beep(1320, 0.05, 'square', 0.03);
    else {
      // What remains is the start of a wave. `waveKind` must be an index into `waveNames`, 0 to 3.
      this.announce(inLanguage(waveNames[this.engine.waveKind]!), 240, '#ffffff');
      playJingle([523, 659, 784], 0.08, 'triangle', 0.05);
    }
  }

  protected override age(seconds: number): void {
    this.flash = Math.max(0, this.flash - seconds);
    this.fright = Math.max(0, this.fright - seconds);
    ageFloaters(this.floaters, seconds, 30);
    ageParticles(this.scraps, seconds, 420);
    // In play the drawn crosshair stands in for the cursor; in the other modes the cursor comes
    // back.
    if (this.canvas) this.canvas.style.cursor = this.mode === 'play' ? 'none' : '';
    this.updateStatus();
  }

  // ── Drawing ──

  draw(time: number): void {
    const { context } = this;
    if (!context) return;
    drawWall(context, time);
    drawPosters(context);
    drawColleagues(context, time, this.fright);
    drawFarDesks(context);
    // Each desk strip is painted after the layer behind it, so it hides what hangs below y 326 in
    // layer 2 and below y 362 in layer 1. Layer 0 is nearest and has no desk in front.
    this.drawLayer(2, time);
    drawDeskStrip(context, 326, '#a88a5a', '#8a6e44', 0.72);
    this.drawLayer(1, time);
    drawDeskStrip(context, 362, '#7e5f38', '#5f4527', 1);
    this.drawLayer(0, time);
    drawScraps(context, this.scraps, { fading: 1 / 3 });
    // A fresh flash of 0.08 seconds whitens the picture by 0.16 and fades out with the time left.
    context.fillStyle = `rgba(255,255,255,${2 * this.flash})`;
    context.fillRect(0, 0, WIDTH, HEIGHT);
    this.drawTexts();
    this.drawHud(time);
    if (this.mode === 'play') this.drawCrosshair();
    this.drawMessage(time);
  }

  drawLayer(layer: Layer, time: number): void {
    // Relies on the caller having checked that there is a context, as `draw` does.
    for (const target of this.engine.entities) if (target.layer === layer) drawEntity(this.context!, target, time);
  }

  private drawTexts(): void {
    const { context } = this;
    if (!context) return;
    context.textBaseline = 'alphabetic';
    for (const { x, y, life, text, colour, size } of this.floaters) {
      context.font = uiFont(size, 'bold');
      // Opaque until half a second is left, then fading: 0.25 seconds give 0.5.
      context.globalAlpha = Math.min(1, Math.max(0, 2 * life));
      // Measured with the font set above, so the font must come first. A text 100 wide has a half
      // of 54 with its margin, and at x 10 it is moved to 54.
      const half = context.measureText(text).width / 2 + 4;
      const middle = Math.min(WIDTH - half, Math.max(half, x)); // Whole also at the edge.
      context.fillStyle = '#000000';
      centred(context, text, middle + 1, y + 1);
      context.fillStyle = colour;
      centred(context, text, middle, y);
    }
    // Otherwise the panels drawn next would be as faint as the last text.
    context.globalAlpha = 1;
  }

  /** The rounds left, the time, and what hits in a row are worth. */
  drawHud(time: number): void {
    const { context, engine } = this;
    if (!context) return;
    const { magazine, ammo, reloading, reloadTime, timeLeft, multiplier, streak } = engine;
    // During a reload the balls fill up one by one: with a quarter of the time left, a magazine of
    // 8 shows 6.
    const loaded = reloading > 0 ? Math.floor((1 - reloading / reloadTime) * magazine) : ammo;
    context.fillStyle = 'rgba(0,0,0,0.55)';
    context.fillRect(8, HEIGHT - 30, magazine * 15 + 12, 22);
    context.fillRect(WIDTH / 2 - 38, 4, 76, 24);
    context.fillRect(WIDTH - 78, HEIGHT - 30, 70, 22);
    // Within this loop `round` is one ball of paper and hides the imported `round`.
    for (let round = 0; round < magazine; round++) {
      const x = 15 + round * 15;
      fillDisc(context, round < loaded ? '#f4f0e0' : '#5a5a58', x + 5, HEIGHT - 19, 5);
      if (round >= loaded) continue;
      context.fillStyle = '#b8b4a4'; // Balls of paper.
      context.fillRect(x + 3, HEIGHT - 18, 5, 1);
      context.fillRect(x + 6, HEIGHT - 21, 2, 2);
    }
    context.textBaseline = 'alphabetic';
    context.font = uiFont(22, 'bold');
    // In the last five seconds of play it blinks, red for half of every 0.4 seconds.
    context.fillStyle = timeLeft <= 5 && this.mode === 'play' && time % 0.4 < 0.2 ? '#ff5040' : '#ffffff';
    centred(context, String(Math.ceil(timeLeft)), WIDTH / 2, 24);
    context.font = uiFont(11, 'bold');
    context.fillStyle = multiplier > 1 ? '#ffe070' : '#a0a098';
    centred(context, `×${multiplier}`, WIDTH - 62, HEIGHT - 15);
    for (let hit = 0; hit < 5; hit++) {
      // Shows the way to the next multiplier: a streak of 7 lights two bars. At ×5 all stay lit,
      // since there is nothing more to reach.
      context.fillStyle = multiplier === 5 || hit < streak % 5 ? '#ffe070' : '#5a5a58';
      context.fillRect(WIDTH - 48 + hit * 7, HEIGHT - 23, 5, 8);
    }
    // The hint needs an empty magazine, no reload under way and a running game; it blinks, shown
    // for 0.35 of every 0.5 seconds.
    if (ammo > 0 || reloading > 0 || this.mode !== 'play' || time % 0.5 > 0.35) return;
    context.fillStyle = '#ff7a6a';
    context.fillText(inLanguage(['Пробел: зарядить', 'Space: reload']), 148, HEIGHT - 15);
  }

  drawCrosshair(): void {
    const { context, aim, engine } = this;
    if (!context) return;
    const { x, y } = aim;
    const isReloading = engine.reloading > 0;
    context.strokeStyle = isReloading ? '#9a9a9a' : '#ff3b2f';
    context.lineWidth = 2;
    context.beginPath();
    context.arc(x, y, 11, 0, 2 * Math.PI);
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      // Each stroke starts with its own move, so the four cross the ring from 6 to 18 pixels out
      // without being joined to it.
      context.moveTo(x + 6 * dx, y + 6 * dy);
      context.lineTo(x + 18 * dx, y + 18 * dy);
    }
    context.stroke();
    if (!isReloading) return;
    context.strokeStyle = '#ffffff';
    context.beginPath();
    // Grows from 0 to 1 as the reload goes on. The arc starts at the top and runs clockwise, so
    // one half ends at the bottom.
    const part = 1 - engine.reloading / engine.reloadTime;
    context.arc(x, y, 15, -Math.PI / 2, -Math.PI / 2 + part * 2 * Math.PI);
    context.stroke();
  }

  protected override summary(): TextPair {
    const { hits, accuracy } = this.engine;
    return [`Попаданий: ${hits}, точность ${accuracy}%`, `Hits: ${hits}, accuracy ${accuracy}%`];
  }

  protected override message(): Message | undefined {
    if (this.mode === 'ready') {
      return {
        title: entry.title,
        lines: [
          ['Щелчок стреляет, пробел или правая кнопка заряжает.', 'Click to shoot, Space or the right button reloads.'],
          ['Чем дальше цель, тем больше очков.', 'The farther the target, the more points.'],
          ['Каждые пять попаданий подряд множат их ещё раз.', 'Every five hits in a row multiply them once more.'],
          ['Будильник даёт 4 секунды. Шефа не трогать!', 'An alarm clock gives 4 seconds. Do not hit the boss!'],
        ],
        button: ['Начать', 'Begin'],
      };
    }
    const message = super.message();
    if (this.mode !== 'over' || !message) return message;
    // The ranks go from the highest down, so the first one reached is the best: 5000 points find
    // the row of 4500. The last row must stay at 0, or a low score would find nothing and the `!`
    // would fail.
    const rank = ranks.find(([points]) => this.engine.score >= points)![1];
    // Only the title changes; the rest of the inherited message stays. An odd rank goes before the
    // one earned by points.
    return { ...message, title: oddRank(this.engine) ?? rank };
  }
}

export const rangeApp = new RangeApp();

declare global {
  interface Window {
    rangeApp?: RangeApp;
  }
}
window.rangeApp = rangeApp;
