/*
 * Puts up the screens shown around the fights: a face-off while the next stage loads, a grid for
 * choosing a stage, a message, and a countdown that offers another try. Each takes the shared `UI`
 * and an args object whose callbacks are the way out, so a screen never decides here what follows
 * it. `step` advances the tick counters and figures, `input` turns an action into a callback, and
 * `draw` only paints what those two have left behind. One exception matters: the stage grid works
 * out its boxes in `draw`, and the pointer methods read them afterwards.
 */
import { boasts } from '../../roster/boasts.ts';
import { endings } from '../../roster/endings.ts';
import type { FighterDef } from '../../rules/definition.ts';
import type { SoundName } from '../../sound/audio.ts';
import { STAGE, STAGE_IDS } from '../../view/stage-table.ts';
import { type Box, FONT_H, isIn, type Pen } from '../canvas.ts';
import type { Pick } from '../flow.ts';
import type { Action, Screen } from '../screen.ts';
import { itemOf, type Show, showcase, tickShow } from '../showcase.ts';
import type { UI } from '../ui.ts';

/**
 * `p[0]` stands on the left in orange, `p[1]` on the right in blue. `boss` only turns the
 * background red. `onDone` must replace the screen, because `step` calls it again on each tick for
 * as long as its condition holds.
 */
export interface VsArgs {
  p: readonly [Pick, Pick];
  top: string;
  bottom: string;
  boss: boolean;
  stage: string;
  onDone(): void;
}

/** Two who look at each other, while their stage is being made. */
export class Versus implements Screen {
  readonly tune = 'select';
  private t = 0;
  private readonly ui: UI;
  private readonly args: VsArgs;
  private readonly shows: Show[];
  private readonly hello: string[];
  constructor(ui: UI, args: VsArgs) {
    this.ui = ui;
    this.args = args;
    // Index 0 gets x -1 and yaw π/2 - 0.75, index 1 gets x 1 and yaw π/2 + 0.75, so the two are
    // turned by the same angle to opposite sides.
    this.shows = args.p.map(({ def, costume }, at) =>
      showcase(def, costume, { x: at ? 1 : -1, yaw: Math.PI / 2 + (at ? 0.75 : -0.75) }),
    );
    // The line is drawn by lot once, here, because `draw` would otherwise pick another one each
    // frame. A fighter without an entry gets an empty line; an entry that exists must hold at
    // least one.
    this.hello = args.p.map(({ def }) => {
      const lines = boasts[def.id]?.hello ?? [''];
      return lines[Math.floor(Math.random() * lines.length)]!;
    });
    const stage = STAGE[args.stage];
    // The stage is queued on `ui.work`, the same queue whose `isIdle` holds back both ways out of
    // this screen. With no scene or an unknown stage id nothing is queued here.
    if (stage) ui.scene?.prepare(stage, ui.work);
  }
  step(): void {
    for (const show of this.shows) tickShow(show, 'idle');
    // Leaves by itself from tick 171 on, but only once the queue is empty; slow loading simply
    // prolongs the screen.
    if (++this.t > 170 && this.ui.work.isIdle) this.args.onDone();
  }
  input(action: Action): void {
    // The first 25 ticks are deaf, so that the key press that led here does not skip the screen at
    // once. A press while work is pending is dropped, not remembered.
    if ((action === 'ok' || action === 'start') && this.t > 25 && this.ui.work.isIdle) this.args.onDone();
  }
  click(): void {
    this.input('ok');
  }
  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui, args, shows, t } = this;
    const { S } = ui;
    ui.bg(args.boss ? 'red' : 'blue');
    // An orange half with a slanted edge: at W = 1000 it reaches 580 along the top and 420 along
    // the bottom.
    g.fillStyle = 'rgba(255,120,30,0.22)';
    g.beginPath();
    g.moveTo(0, 0);
    g.lineTo(W * 0.58, 0);
    g.lineTo(W * 0.42, H);
    g.lineTo(0, H);
    g.fill();
    ui.figures(
      shows.map((show) => itemOf(show, share)),
      [0, 1.2, 3.5],
      [0, 1.06, 0],
      0.6,
    );
    // The letters land in 14 ticks: at t = 0 the factor is 1 + 14 * 0.2 = 3.8, at t = 9 it is 2,
    // and from t = 14 on it stays 1.
    const jump = 1 + Math.max(0, 14 - t) * 0.2;
    ui.text(
      { text: args.top, x: W / 2, y: 56 * S, size: 34 * S, color: '#ffe0a0', font: FONT_H },
      { align: 'center', weight: 'normal', italic: true, outline: 6 * S },
    );
    ui.text(
      { text: 'VS', x: W / 2, y: H * 0.55, size: 96 * S * jump, font: FONT_H },
      {
        align: 'center',
        weight: 'normal',
        italic: true,
        outline: 12 * S,
        grad: [
          [0, '#ffffff'],
          [0.5, '#ffd040'],
          [1, '#ff5010'],
        ],
      },
    );
    ui.panel({ x: 0, y: H - 106 * S, w: W, h: 106 * S }, { cut: 0, lw: 0 });
    // The name is drawn from the first frame. The early return below leaves only this callback, so
    // the left line appears at tick 20 and the right one at tick 65.
    args.p.forEach(({ def }, at) => {
      ui.text(
        {
          text: def.short,
          x: at ? W - 26 * S : 26 * S,
          y: H - 62 * S,
          size: 38 * S,
          color: at ? '#80c4ff' : '#ffa050',
          font: FONT_H,
        },
        { align: at ? 'right' : 'left', weight: 'normal', italic: true, outline: 6 * S, most: W * 0.46 },
      );
      // One after the other, each translated by whom it is meant for.
      if (t < 20 + at * 45) return;
      const x = at ? W - 26 * S : 26 * S;
      const align = at ? 'right' : 'left';
      const y = H - (at ? 176 : 186) * S;
      // `wrap` gives back the height at which the next text goes, so the translator's line follows
      // however many lines the boast takes.
      const below = ui.wrap(
        { text: `«${this.hello[at]}»`, x, y, width: W * 0.4, size: 15 * S, lh: 20 * S },
        { align, italic: true, outline: 4 * S, weight: 'normal' },
      );
      // `1 - at` is the other of the two: the left line is credited to the right fighter, and the
      // reverse.
      const by = args.p[1 - at]!.def.name;
      ui.text({ text: `перевод: ${by}`, x, y: below, size: 10 * S, color: '#ffd8a0' }, { align, outline: 3 * S });
    });
    ui.text(
      { text: args.bottom, x: W / 2, y: H - 22 * S, size: 14 * S, color: '#f4dcb0' },
      { align: 'center', most: W * 0.94 },
    );
  }
}

/** Sixteen places in small pictures. */
export class StageSelect implements Screen {
  readonly tune = 'select';
  private at: number;
  /**
   * Filled by `draw`. Until the first frame it is empty, and then `hover` and `click` hit nothing.
   */
  private boxes: Box[] = [];
  private readonly ui: UI;
  private readonly args: { pre?: string; onBack(): void; onDone(id: string): void };
  private readonly cols = 4;
  constructor(ui: UI, args: StageSelect['args']) {
    this.ui = ui;
    this.args = args;
    // A missing or unknown `pre` gives -1 from `indexOf`, which becomes the first place.
    this.at = Math.max(0, STAGE_IDS.indexOf(args.pre ?? ''));
  }
  step(): void {}
  input(action: Action): void {
    const { ui, cols } = this;
    const { length } = STAGE_IDS;
    // The cast is only for the type checker. Any action but the four directions yields undefined
    // and falls through to the branches below; no step is 0, so testing for truth is enough.
    const way = { left: -1, right: 1, up: -cols, down: cols }[action as 'left'];
    if (way) {
      // Adding `length` first keeps the remainder from going negative. With sixteen ids, up from 1
      // gives (1 - 4 + 16) % 16 = 13, the bottom of the same column.
      this.at = (this.at + way + length) % length;
      ui.audio.play('menu');
    } else if (action === 'back') {
      ui.audio.play('back');
      this.args.onBack();
    } else if (action === 'ok' || action === 'start') {
      ui.audio.play('ok');
      this.args.onDone(STAGE_IDS[this.at]!);
    }
  }
  hover(x: number, y: number): void {
    const found = this.boxes.findIndex((box) => isIn(box, x, y));
    if (found >= 0) this.at = found;
  }
  click(x: number, y: number): void {
    // Confirms the highlighted place, not the box that was hit, so `hover` has to have run for
    // this point beforehand.
    if (this.boxes.some((box) => isIn(box, x, y))) this.input('ok');
  }
  draw(g: Pen, W: number, H: number): void {
    const { ui, cols } = this;
    const { S } = ui;
    ui.bg('blue');
    ui.text(
      { text: 'ГДЕ?', x: W / 2, y: 46 * S, size: 32 * S, color: '#ffcf70', font: FONT_H },
      { align: 'center', weight: 'normal', outline: 5 * S },
    );
    const [w, h] = [170 * S, 104 * S];
    // `cols` steps count one gap too many, and the 6 * S gives half of it back. With S = 1 and W =
    // 960 the row starts at 122 and ends at 838, leaving 122 on either side.
    const left = (W - cols * (w + 12 * S)) / 2 + 6 * S;
    this.boxes = STAGE_IDS.map((_, at) => ({
      x: left + (at % cols) * (w + 12 * S),
      y: 66 * S + Math.floor(at / cols) * (h + 12 * S),
      w,
      h,
    }));
    STAGE_IDS.forEach((id, at) => {
      const box = this.boxes[at]!;
      g.drawImage(ui.thumbs.of(id), box.x, box.y, w, h);
      g.strokeStyle = at === this.at ? '#ffd060' : '#40506a';
      g.lineWidth = (at === this.at ? 4 : 1.5) * S;
      g.strokeRect(box.x, box.y, w, h);
    });
    ui.text(
      { text: STAGE[STAGE_IDS[this.at]!]!.name, x: W / 2, y: H - 36 * S, size: 20 * S, font: FONT_H },
      { align: 'center', weight: 'normal', outline: 4 * S },
    );
  }
}

/** Something has been won, or is over. */
export class Message implements Screen {
  readonly tune = 'ending';
  private t = 0;
  private readonly ui: UI;
  /**
   * `costume` matters only together with `def`. Without `def` there is no figure, and the text
   * moves left into its room.
   */
  private readonly args: {
    title: string;
    name: string;
    text: string;
    def?: FighterDef;
    costume?: number;
    sound?: SoundName;
    onDone(): void;
  };
  private readonly show: Show | undefined;
  constructor(ui: UI, args: Message['args']) {
    this.ui = ui;
    this.args = args;
    this.show = args.def && showcase(args.def, args.costume ?? 0, { x: -0.85, yaw: Math.PI / 2 - 0.35 });
    ui.audio.play(args.sound ?? 'ok');
  }
  step(): void {
    this.t++;
    // The figure stands idle for 50 ticks before it starts its winning pose.
    if (this.show) tickShow(this.show, this.t > 50 ? 'win' : 'idle');
  }
  input(action: Action): void {
    // There is only one way on, so `back` does the same as `ok`. The first 25 ticks ignore keys
    // still being pressed from before.
    if (this.t > 25 && (action === 'ok' || action === 'start' || action === 'back')) this.args.onDone();
  }
  click(): void {
    this.input('ok');
  }
  draw(_g: Pen, W: number, H: number, share: number): void {
    const { ui, args, show } = this;
    const { S } = ui;
    ui.bg('red');
    if (show) ui.figures([itemOf(show, share)], [0, 1.05, 3.5], [0, 0.94, 0], 0.6);
    const x = show ? 360 * S : 120 * S;
    ui.text(
      { text: args.title, x: W / 2, y: 74 * S, size: 40 * S, color: '#ffd060', font: FONT_H },
      { align: 'center', weight: 'normal', italic: true, outline: 7 * S, most: W * 0.94 },
    );
    // The width is chosen so that the right edge is W - 30 * S whatever `x` is: the panel starts
    // at x - 20 * S and is W - x - 10 * S wide.
    ui.panel({ x: x - 20 * S, y: 130 * S, w: W - x - 10 * S, h: 300 * S });
    ui.text({ text: args.name, x, y: 174 * S, size: 30 * S, font: FONT_H }, { weight: 'normal', most: W - x - 40 * S });
    ui.wrap({ text: args.text, x, y: 208 * S, width: W - x - 44 * S, size: 14.5 * S, lh: 21 * S });
    if (this.t % 60 < 42)
      ui.text(
        { text: 'Enter: дальше', x: W / 2, y: H - 40 * S, size: 15 * S, color: '#ffe0b0' },
        { align: 'center', outline: 3 * S },
      );
  }
}

/** Ten seconds to think about it. */
export class Continue implements Screen {
  readonly tune = 'menu';
  /**
   * Counts down, unlike the other screens: 600 ticks, shown as seconds of 60 ticks each.
   */
  private t = 60 * 10;
  private readonly ui: UI;
  private readonly args: { pick: Pick; rival: Pick; onYes(): void; onNo(): void };
  private readonly show: Show;
  constructor(ui: UI, args: Continue['args']) {
    this.ui = ui;
    this.args = args;
    this.show = showcase(args.rival.def, args.rival.costume, { x: 0.8, yaw: Math.PI / 2 + 0.4 });
  }
  step(): void {
    tickShow(this.show, 'win');
    // Running out of time counts as a no. The call repeats on later ticks, so `onNo` must replace
    // the screen.
    if (--this.t <= 0) this.args.onNo();
  }
  input(action: Action): void {
    // Input is ignored until 20 ticks have gone by (600 - 20 = 580), so that keys hammered at the
    // end of the fight do not answer the question.
    if (this.t > 580) return;
    if (action === 'ok' || action === 'start') this.args.onYes();
    else if (action === 'back') this.args.onNo();
  }
  click(): void {
    this.input('ok');
  }
  draw(_g: Pen, W: number, H: number, share: number): void {
    const { ui, args } = this;
    const { S } = ui;
    ui.bg('blue');
    ui.figures([itemOf(this.show, share)], [0, 1.1, 3.4], [0, 0.98, 0], 0.6);
    ui.text(
      { text: 'ЕЩЁ РАЗ?', x: 40 * S, y: 150 * S, size: 56 * S, color: '#ffd060', font: FONT_H },
      { weight: 'normal', italic: true, outline: 8 * S },
    );
    // Rounded up, so 600 to 541 show 10, 540 shows 9, and 1 is still shown for the last tick
    // before the end; 0 would mean time is up.
    ui.text(
      { text: String(Math.ceil(this.t / 60)), x: 160 * S, y: 320 * S, size: 150 * S, font: FONT_H },
      { weight: 'normal', align: 'center', outline: 12 * S },
    );
    ui.text(
      { text: `${args.rival.def.name}:`, x: 40 * S, y: 400 * S, size: 14 * S, color: '#ffc880' },
      { weight: 700 },
    );
    const boast = endings[args.rival.def.id]?.boast ?? '';
    ui.wrap({ text: `«${boast}»`, x: 40 * S, y: 424 * S, width: W * 0.5, size: 15 * S, lh: 21 * S }, { italic: true });
    ui.text({ text: 'Enter: да   ·   Escape: в меню', x: 40 * S, y: H - 40 * S, size: 13 * S, color: '#a8c8f0' });
  }
}
