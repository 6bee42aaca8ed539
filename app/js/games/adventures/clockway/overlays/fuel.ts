// Rocket fuel is cooked by gauge, then by eye, then by ear: three valves, one kettle, and a father upstairs.
import type { Buf } from '../../kit/paint/buffer.ts';
import { still } from '../../kit/paint/buffer.ts';
import { font, largeFont } from '../../kit/paint/font.ts';
import type { Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { clamp, rectFill } from '../../kit/paint/tools.ts';
import type { RNG } from '../../kit/rng.ts';
import type { Game } from '../../kit/stage/game.ts';
import type { Renderer } from '../../kit/stage/renderer.ts';
import { C } from '../palette.ts';
import { interior } from '../view/fixtures.ts';
import { bevel, Overlay, seg } from './overlay.ts';

/**
 * True if nothing overflowed or blew up in any of the three stages. Leaving early closes the
 * overlay without such a result.
 */
export interface Fuelled {
  clean: boolean;
}
/** What each valve lets in; the kettle tells by its colour what it lacks. */
const valves: readonly { name: string; ramp: Ramp }[] = [
  { name: 'Суп', ramp: C.gold },
  { name: 'Пар', ramp: C.snow },
  { name: 'Искра', ramp: C.red },
];
/** What one goes by, stage after stage. */
const senses = [
  'По приборам. Нажали на вентиль: течёт. Ещё раз: закрыли. Каждую стрелку в жёлтое.',
  'На глаз. Приборы запотели: закрывайте, когда котёл светлее всего.',
  'На слух. Темно. Тикает чаще, значит, ближе. Зазвенело: закрывайте.',
] as const;
const rounds = senses.length;
const [left, gap, top] = [120, 150, 300];
const backdrop = still(
  (b) => {
    const P = interior(b, { wall: C.brick, floor: C.wood, light: 0.35 });
    for (const x of [40, 560]) P.part(P.cap(x, 40, x, 300, 9), C.gold, { b: 2 });
    P.part(P.cap(40, 40, 560, 40, 9), C.gold, { b: 2 });
    P.part(P.ell(320, 150, 118, 92), C.steel, { b: 2 });
    P.part(P.rect(300, 40, 40, 26), C.steel, { b: 3 });
    P.part(P.ell(320, 150, 88, 66), C.raven, { b: 0 });
  },
  640,
  480,
);

/**
 * Clicks, keys and autoplay all work the valves through turn; update lets the open one flow,
 * judges it and moves the stages on; render only reads that state. At most one valve is open, and
 * -1 in `open` means none.
 */
export class Fuel extends Overlay<Fuelled> {
  readonly kind = 'fuel';
  /** How much is in the kettle, and how much it wants; both from 0 to 1. */
  readonly mix = [0, 0, 0];
  readonly goal: number[];
  round = 0;
  errors = 0;
  /** Rises while something flows, and blows at 1. */
  heat = 0.2;
  private open = -1;
  private t = 0;
  private said = { text: `Ступень первая. ${senses[0]}`, until: 9 };
  /** When it ticked last, and whether the open valve has rung. */
  private ticked = -9;
  private rang = false;
  private readonly rng: RNG;
  private hints = 0;
  constructor(rng: RNG) {
    super();
    this.rng = rng;
    // After rng is stored, because wanted draws from it.
    this.goal = this.wanted();
  }
  private wanted(): number[] {
    // With next() between 0 and 1 this gives 0.35 to 0.8, so even the limit for spilling, 0.06
    // higher, stays below a full gauge.
    return valves.map(() => 0.35 + this.rng.next() * 0.45);
  }
  private say(text: string, seconds = 3.6): void {
    this.said = { text, until: this.t + seconds };
  }
  /** 0 far from what is wanted, 1 where one should stop. */
  private nearness(at: number): number {
    // With a goal of 0.6, an empty valve gives 1 - 0.96 = 0.04 and a mix of 0.35 gives 0.6. Past
    // the goal it stays at 1, so too much looks and sounds just like enough.
    return clamp(1 - (this.goal[at]! - this.mix[at]!) * 1.6, 0, 1);
  }
  private listen(at: number): void {
    // From 0.6 s between ticks when far off down to 0.1 s at the goal; a nearness of 0.6 makes it
    // 0.3 s.
    const wait = 0.6 - 0.5 * this.nearness(at);
    if (this.t - this.ticked > wait) {
      this.ticked = this.t;
      this.g.sfx('click');
    }
    if (!this.isRight(at) || this.rang) return;
    this.rang = true;
    this.g.sfx('chime');
  }
  /** A needle in its yellow field. */
  private isRight(at: number): boolean {
    // The yellow field in drawValve is drawn with the same 0.05, so the two must change together.
    return Math.abs(this.mix[at]! - this.goal[at]!) < 0.05;
  }

  update(seconds: number): void {
    this.t += seconds;
    const { mix, open } = this;
    if (open >= 0) {
      mix[open] = mix[open]! + seconds * (this.round ? 0.15 : 0.22);
      // From 0.2 the kettle stands about six seconds of flow before it blows, and cools faster
      // than it heats. A single valve can be filled in one go; filling all three needs rests
      // between them.
      this.heat += seconds * 0.13;
      if (this.round === 2) this.listen(open);
      // spoil also resets the heat, so the check for the explosion below cannot count the same
      // mishap twice.
      if (mix[open]! > this.goal[open]! + 0.06) this.spoil('Перелив! Юный учёный записал это в графу «опыт».');
    } else this.heat = Math.max(0.1, this.heat - seconds * 0.2);
    if (this.heat >= 1) this.spoil('Бум. Небольшой, семейный. Наверху сделали вид, что это рояль.');
    // A stage ends only with every valve right and none open. `open` is the value from the start
    // of this step, so a step that has just spoiled the brew stops here too.
    if (!valves.every((_, at) => this.isRight(at)) || open >= 0) return;
    this.round++;
    this.g.sfx('chime');
    if (this.round === rounds) this.close({ clean: this.errors === 0 });
    else {
      // Filled in place, as both arrays are readonly fields. Heat and errors carry over into the
      // next stage.
      Object.assign(this.mix, [0, 0, 0]);
      Object.assign(this.goal, this.wanted());
      this.say(`Ступень ${['', 'вторая', 'третья'][this.round]}. ${senses[this.round]}`, 9);
    }
  }
  /**
   * All three parts are lost, not just the one that ran over, but the stage and its goals stay, so
   * what was learned about them still holds.
   */
  private spoil(text: string): void {
    this.errors++;
    this.open = -1;
    Object.assign(this.mix, [0, 0, 0]);
    this.heat = 0.2;
    this.g.sfx('pop');
    this.g.fx.shake = 0.3;
    this.say(text);
  }

  private valveAt(x: number, y: number): number {
    // The valves have their centres at x 170, 320 and 470 and reach 56 to either side, so they
    // cannot overlap. A press at 300 is 20 from the second and gives 1; one between them gives -1.
    return y > top - 40 && y < top + 70 ? valves.findIndex((_, at) => Math.abs(x - (left + at * gap + 50)) < 56) : -1;
  }
  /** A press opens a valve, the next one shuts it. */
  click(x: number, y: number): void {
    if (y > 440 && x > 520) {
      this.close();
      return;
    }
    if (y > 440 && x < 160) {
      this.hint();
      return;
    }
    const at = this.valveAt(x, y);
    // While something flows, a press anywhere outside the two corner buttons shuts it, so no aim
    // is needed in a hurry. With all shut, a press beside the valves passes -1, which turn
    // ignores.
    this.turn(this.open >= 0 ? -1 : at);
  }
  private turn(at: number): void {
    if (at === this.open) return;
    // The check above has ruled out -1 to -1, so a valve is open here and isRight gets a real
    // index.
    if (at < 0 && this.isRight(this.open)) this.g.sfx('beep');
    this.open = at;
    this.rang = false;
    this.g.sfx(at < 0 ? 'click' : 'hiss');
  }
  private hint(): void {
    this.hints++;
    const next = valves.findIndex((_, at) => !this.isRight(at));
    const { name } = valves[Math.max(0, next)]!;
    this.say(
      this.hints > 2
        ? `${name}. И больше я гордости не чувствую.`
        : `Ворнель шепчет: «${name}. ${['До жёлтого', 'До самого светлого', 'До звона'][this.round]}. Я не подсказываю».`,
    );
  }
  key(name: string): boolean {
    if (name === 'Escape') this.close();
    else if (/^[123]$/.test(name)) this.turn(this.open === Number(name) - 1 ? -1 : Number(name) - 1);
    else return false;
    return true;
  }
  autoplay(): void {
    const at = valves.findIndex((_, valve) => !this.isRight(valve));
    // Opening waits for a heat below 0.25: the longest fill, 0.75 at 0.15 a second, takes 5 s and
    // adds 0.65, which ends near 0.9 and still under 1.
    if (this.open >= 0 && this.isRight(this.open)) this.turn(-1);
    else if (at >= 0 && this.open < 0 && this.heat < 0.25) this.turn(at);
  }

  render(frame: Buf, game: Game, renderer: Renderer): void {
    frame.px.set(backdrop().px);
    this.drawKettle(frame);
    for (const at of valves.keys()) this.drawValve(frame, at);
    rectFill(frame, 596, 120, 18, 150, C.raven[0]);
    const high = Math.round(this.heat * 146);
    // The bar grows upwards from y 268: a heat of 0.5 is 73 high and begins at 195.
    rectFill(frame, 598, 268 - high, 14, high, this.heat > 0.7 ? C.red[3] : C.orange[2]);
    font.drawCentered(frame, 'жар', 605, 276, C.cream[4]);
    for (let digit = 0; digit < 2; digit++)
      seg(frame, 24 + digit * 18, 120, digit ? Math.min(rounds, this.round + 1) : 0, { col: C.ledG });
    font.draw(frame, 'ступень', 20, 150, C.cream[4]);
    if (this.t < this.said.until) largeFont.block(frame, largeFont.wrap(this.said.text, 500), 320, 430, C.cream[4]);
    for (const [x, text] of [
      [10, 'Спросить'],
      [540, 'Уйти пока'],
    ] as const) {
      bevel(frame, [x, 450, 90, 22], C.char);
      font.drawCentered(frame, text, x + 45, 457, C.cream[4]);
    }
    renderer.pointer(game, true);
  }
  private drawKettle(frame: Buf): void {
    const P = new Pen(frame);
    const full = this.mix.reduce((sum, part) => sum + part, 0) / 3;
    const [soup, steam, spark] = this.mix as [number, number, number];
    const most = spark > soup && spark > steam ? C.red : steam > soup ? C.sky : C.gold;
    // In the second stage it is as bright as the open valve is right; in the third nobody sees a thing.
    const ramp = this.round === 1 && this.open >= 0 ? valves[this.open]!.ramp : most;
    // One entry per stage: steady, by nearness, dark. Nearness gives at most 3, which leaves one
    // step of the ramp for the stripe. After the last stage round is 3, beyond the list, and ??
    // falls back to 2.
    const glow = [2, this.open < 0 ? 1 : Math.round(this.nearness(this.open) * 3.4), 0][this.round] ?? 2;
    const level = 210 - full * 120;
    for (let y = Math.round(level); y < 214; y++) {
      // Half the width of the round opening at this row, with the centre and height of the dark
      // ellipse in the backdrop. Should that ellipse move, these numbers must follow.
      const half = 86 * Math.sqrt(Math.max(0, 1 - ((y - 150) / 66) ** 2));
      const stripe = (y + Math.floor(this.t * 6)) % 9 === 0 ? 1 : 0;
      rectFill(frame, Math.round(320 - half), y, Math.round(half * 2), 1, ramp[Math.min(4, glow + stripe)]!);
    }
    for (let bubble = 0; bubble < 7 * full; bubble++)
      P.part(
        P.ell(260 + ((bubble * 53) % 120), 208 - ((this.t * 30 + bubble * 17) % Math.max(8, 208 - level)), 3, 3),
        ramp,
        { b: Math.min(4, glow + 2), sh: 0 },
      );
    // Whoever plays without sound sees it tick.
    if (this.round === 2 && this.t - this.ticked < 0.12)
      largeFont.drawCentered(frame, this.rang ? 'ДЗЫНЬ' : 'тик', 320, 120, this.rang ? C.yellow[4] : C.cream[3]);
  }
  private drawValve(frame: Buf, at: number): void {
    const P = new Pen(frame);
    const { name, ramp } = valves[at]!;
    const x = left + at * gap;
    const isOpen = this.open === at;
    bevel(frame, [x, top - 34, 100, 26], C.char);
    if (this.round === 0) {
      const [from, to] = [this.goal[at]! - 0.05, this.goal[at]! + 0.05];
      rectFill(frame, x + 4 + Math.round(from * 92), top - 31, Math.round((to - from) * 92), 20, C.yellow[3]);
      rectFill(frame, x + 3 + Math.round(clamp(this.mix[at]!, 0, 1) * 92), top - 32, 3, 22, C.red[3]);
    } else {
      rectFill(frame, x + 4, top - 31, 92, 20, C.stone[3]);
      font.drawCentered(frame, 'запотел', x + 50, top - 25, C.stone[1]);
    }
    // Green only once the valve is shut, and in every stage, so the lamp confirms a good stop
    // without giving away the moment for it.
    P.part(P.ell(x + 92, top - 44, 5, 5), !isOpen && this.isRight(at) ? C.green : C.raven, { b: 3 });
    P.part(P.ell(x + 50, top + 24, 26, 26), ramp, { b: isOpen ? 4 : 2 });
    P.part(P.ell(x + 50, top + 24, 16, 16), C.raven, { b: 0 });
    const turn = isOpen ? this.t * 3 : 0.4;
    for (let spoke = 0; spoke < 3; spoke++) {
      const [dx, dy] = [Math.cos(turn + spoke * 2.1) * 22, Math.sin(turn + spoke * 2.1) * 22];
      P.part(P.cap(x + 50, top + 24, x + 50 + dx, top + 24 + dy, 3), ramp, { b: 3 });
    }
    font.drawCentered(frame, `${at + 1}. ${name}`, x + 50, top + 56, C.cream[4]);
  }
}
