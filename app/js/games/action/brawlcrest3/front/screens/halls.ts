/*
 * Shows what the player has gathered: tables of records, a list of earned endings, and the endings
 * themselves. Tables and list are read from `ui.save` and change nothing in it. Choosing an ending
 * opens it with a callback that leads back to a fresh list. An ending runs on one tick counter,
 * from which the current picture, the camera and the fading text are all derived.
 */
import { endings } from '../../roster/endings.ts';
import { ROSTER } from '../../roster/roster.ts';
import type { RecordList } from '../../rules/save.ts';
import type { Shot } from '../../view/shot.ts';
import { STAGE } from '../../view/stage-table.ts';
import { FONT_H, type Pen } from '../canvas.ts';
import { fighterOf, type Pick, timeText } from '../flow.ts';
import { type Choice, MenuList } from '../menu-list.ts';
import type { Action, Screen } from '../screen.ts';
import { itemOf, type Show, showcase, tickShow } from '../showcase.ts';
import { type Picture, stagingOf } from '../staging.ts';
import type { UI } from '../ui.ts';

import { type Back, ListScreen } from './list-screen.ts';

/**
 * Has nothing to choose, so `input` takes no action into account: any key or click leads back.
 */
export class RecordsScreen implements Screen {
  readonly tune = 'records';
  private readonly ui: UI;
  private readonly args: Back;
  constructor(ui: UI, args: Back) {
    this.ui = ui;
    this.args = args;
  }
  step(): void {}
  input(): void {
    this.ui.audio.play('back');
    this.args.onBack();
  }
  click(): void {
    this.input();
  }
  draw(g: Pen, W: number, H: number): void {
    const { ui } = this;
    const { S } = ui;
    ui.bg('blue');
    ui.text(
      { text: 'РЕКОРДЫ', x: W / 2, y: 56 * S, size: 34 * S, color: '#ffcf70', font: FONT_H },
      { align: 'center', weight: 'normal', outline: 6 * S },
    );
    // Per column: the list's name in the save, its title, how a score is written, and the text for
    // an empty list. Only the first holds times and needs `timeText`.
    const lists: [RecordList, string, (score: number) => string, string][] = [
      ['ta', 'На время', timeText, 'Никто пока не спешил'],
      ['surv', 'Выживание', (score) => `${score}`, 'Никто пока не выжил'],
      ['force', 'Пять этажей', (score) => `${score}`, 'Этажи пусты'],
    ];
    // Three columns and four gaps of 20 * S fill the width: at W = 960 and S = 1 each is about 293
    // wide.
    const w = (W - 80 * S) / 3;
    lists.forEach(([name, title, show, nobody], column) => {
      const x = 20 * S + column * (w + 20 * S);
      ui.panel({ x, y: 80 * S, w, h: H - 140 * S });
      ui.text(
        { text: title, x: x + w / 2, y: 112 * S, size: 20 * S, color: '#ffe0a0', font: FONT_H },
        { align: 'center', weight: 'normal' },
      );
      const list = ui.save.records[name];
      if (list.length === 0)
        ui.text({ text: nobody, x: x + w / 2, y: 160 * S, size: 12 * S, color: '#90a8c8' }, { align: 'center' });
      list.forEach(({ id, score }, row) => {
        const y = (130 + row * 38) * S;
        g.drawImage(ui.portraits.of(fighterOf(id)), x + 14 * S, y, 30 * S, 30 * S);
        ui.text({ text: fighterOf(id).name, x: x + 52 * S, y: y + 20 * S, size: 13 * S }, { most: w - 140 * S });
        ui.text(
          { text: show(score), x: x + w - 14 * S, y: y + 20 * S, size: 14 * S, color: '#ffd070' },
          { align: 'right', weight: 700 },
        );
      });
    });
    const { clears, endings: earned } = ui.save;
    ui.text(
      {
        text: `Лестниц пройдено: ${clears}   ·   концовок: ${Object.keys(earned).length} из ${ROSTER.length}`,
        x: W / 2,
        y: H - 26 * S,
        size: 13 * S,
        color: '#c8d8f0',
      },
      { align: 'center' },
    );
  }
}

/** Endings that one has earned, to be seen again. */
export class TheatreScreen extends ListScreen {
  override readonly tune: string = 'ending';
  protected readonly title = 'ТЕАТР КОНЦОВОК';
  protected list: MenuList;
  constructor(ui: UI, { onBack }: Back) {
    super(ui, onBack);
    // Coming back from an ending builds this screen anew and passes `onBack` along, so the way out
    // is not lost.
    const again = () => ui.go('theater', { onBack });
    // Filtering the roster keeps its order, whatever order the endings were earned in.
    const own = ROSTER.filter(({ id }) => ui.save.endings[id]);
    const choices = own.map(
      (def): Choice => ({
        label: def.name,
        value: () => endings[def.id]?.title ?? '',
        act: () => ui.go('ending', { pick: { def, costume: 0 }, onDone: again }),
      }),
    );
    // Added last and unconditionally, so the list is never empty and the division below never
    // divides by 0. Rows shrink once they would exceed 420 in all: 10 choices keep 38, 12 get 35.
    choices.push({ label: 'Назад', act: onBack });
    this.list = new MenuList(ui, choices, { row: Math.min(38, 420 / choices.length) });
  }
}

/**
 * `guests` must keep the order of `picture.guests`, as `step` matches figure and pose by index.
 */
interface Scenery {
  picture: Picture;
  hero: Show;
  guests: readonly Show[];
}
/** The camera walks by; large people are looked at from farther away. */
function shotOf(part: number, t: number, size: number): Shot {
  // Sizes below 1 count as 1, so small people do not pull the camera in. A size of 1.5 moves the
  // first shot back from 4.9 to 7.35. `t` is the share of the part gone by; in the last part it
  // runs on to 1.4.
  const far = Math.max(1, size);
  if (part === 0) return { eye: [2.3 - t * 0.9, 1.2, 4.9 * far], at: [0.72, 0.52 * far, 0], fov: 0.7 };
  if (part === 1) return { eye: [-0.5 + t * 0.9, 1.4, 4.4 * far], at: [0.48, 0.62 * far, 0], fov: 0.7 };
  return { eye: [0.5, 0.7 + t * 0.5, (3.9 + t * 0.9) * far], at: [0.5, 0.66 * far, 0], fov: 0.7 };
}

/** Half a minute in three pictures: who somebody was, what happened, and what he says of it. */
export class Ending implements Screen {
  readonly tune = 'ending';
  private t = 0;
  private readonly ui: UI;
  private readonly args: { pick: Pick; onDone(): void };
  private readonly pictures: readonly Scenery[];
  constructor(ui: UI, args: Ending['args']) {
    this.ui = ui;
    this.args = args;
    const { def, costume } = args.pick;
    // All figures are made up front, one set per picture. `part` runs from 0 to 2, so the staging
    // must supply three pictures.
    this.pictures = stagingOf(def.id).map((picture) => ({
      picture,
      hero: showcase(def, costume, picture.at),
      guests: (picture.guests ?? []).map((guest) => showcase(fighterOf(guest.id), guest.costume, guest.at)),
    }));
    const stage = STAGE[args.pick.def.stage];
    if (stage) ui.scene?.prepare(stage, ui.work);
  }
  private get part(): number {
    // 600 ticks a picture. The cap keeps the third one up beyond tick 1800, until `step` ends it
    // after 2040.
    return Math.min(2, Math.floor(this.t / 600));
  }
  step(): void {
    this.t++;
    const { picture, hero, guests } = this.pictures[this.part]!;
    tickShow(hero, picture.pose ?? 'idle');
    for (const [at, guest] of guests.entries()) tickShow(guest, picture.guests![at]!.pose ?? 'idle');
    // The last picture thus gets 840 ticks. `onDone` is called on each tick from here on and must
    // replace the screen.
    if (this.t > 2040) this.args.onDone();
  }
  input(action: Action): void {
    if (action !== 'ok' && action !== 'start' && action !== 'back') return;
    if (this.t < 20) return;
    // Skips to the first tick of the next picture: at t = 250 it jumps to 600. `back` ends
    // everything at once, and so does any accepted key in the last picture.
    if (this.part < 2 && action !== 'back') this.t = (this.part + 1) * 600;
    else this.args.onDone();
  }
  click(): void {
    this.input('ok');
  }
  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui, args, part, t } = this;
    const { S, scene } = ui;
    const { def } = args.pick;
    const ending = endings[def.id];
    const stage = STAGE[def.stage]!;
    const local = (t - part * 600) / 600;
    // Time does not wait for the stage: until it is ready the words run over plain red.
    if (scene?.isReady(stage)) {
      const { picture, hero, guests } = this.pictures[part]!;
      // The hero may leave his own picture after `goneAfter` ticks. Without that value the limit
      // is infinite and he stays.
      const isGone = t - part * 600 > (picture.goneAfter ?? Number.POSITIVE_INFINITY);
      const cast = isGone ? guests : [hero, ...guests];
      scene.render(
        cast.map((show) => itemOf(show, share)),
        { shot: shotOf(part, local, hero.B.size), ...(picture.things && { build: picture.things }) },
      );
    } else ui.bg('red');
    g.fillStyle = '#000000';
    g.fillRect(0, 0, W, 44 * S);
    g.fillRect(0, H - 170 * S, W, 170 * S);
    // Each picture fades its words in over 30 ticks. The alpha is set back before the prompt,
    // which stays at full strength.
    g.globalAlpha = Math.min(1, (t - part * 600) / 30);
    ui.text(
      { text: ending?.title ?? def.name, x: 30 * S, y: 30 * S, size: 17 * S, color: '#ffcf70', font: FONT_H },
      { weight: 'normal' },
    );
    ui.wrap({
      text: ending?.parts[part] ?? '',
      x: 40 * S,
      y: H - 136 * S,
      width: W - 80 * S,
      size: 16 * S,
      lh: 24 * S,
    });
    g.globalAlpha = 1;
    ui.text(
      { text: 'Enter: дальше', x: W - 24 * S, y: H - 14 * S, size: 10 * S, color: '#806a50' },
      { align: 'right' },
    );
  }
}
