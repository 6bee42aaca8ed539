/*
 * Plays a run through the floors: the rules live in a `Force`, and this screen feeds it the keys,
 * shows it and ends it. On each tick `step` advances the rules, changes the floor if they did,
 * turns their events into sounds and notes, and then moves the animators and the camera. `draw`
 * blends the last two poses of each nearby fighter and lays the bars, notes, pause and end texts
 * over them. `enter` has to run for every new or restarted floor, since animators belong to the
 * fighters of one match. Each way out goes through `finish`, which saves before it hands control
 * back.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { Animator } from '../../anim/animator.ts';
import type { Joints } from '../../anim/skeleton.ts';
import type { Look } from '../../rules/definition.ts';
import type { Fighter } from '../../rules/fighter.ts';
import { FLOORS, Force, type ThingKind } from '../../rules/force.ts';
import { GOONS } from '../../rules/goons.ts';
import { addRecord, onForceClear } from '../../rules/save.ts';
import { FLOOR_STAGE } from '../../view/corridors.ts';
import { betweenJoints, type Item } from '../../view/scene.ts';
import { FONT_H, type Pen } from '../canvas.ts';
import { fighterOf, type Pick } from '../flow.ts';
import { keyText } from '../key-text.ts';
import { moodOf } from '../moods.ts';
import { react } from '../reactions.ts';
import type { Action, Screen } from '../screen.ts';
import { lookFor } from '../showcase.ts';
import type { UI } from '../ui.ts';

/**
 * Shown for 120 ticks when the thing is picked up. As a full record over `ThingKind`, it and
 * `shapes` stop compiling when a kind is added without its text or its model.
 */
const told: Readonly<Record<ThingKind, string>> = {
  bun: 'Булочка: +30',
  soup: 'Борщ: +70',
  medal: 'Медаль: 1000 очков',
  gloves: 'Тёплые варежки: бьют больнее',
  clock: 'Обед! Все замерли',
};
const bright = 0.35;
/**
 * Each model is built around the origin; `draw` pushes the matrix that turns it and puts it in its
 * place.
 */
const shapes: Readonly<Record<ThingKind, (b: Builder) => void>> = {
  bun: (b) => b.ellipsoid(0.17, 0.1, 0.17, 9, 6, [0.9, 0.58, 0.24, bright]),
  soup(b) {
    b.prism(12, 0.12, 0.12, -0.1, 0.2, 0.2, 0.08, [0.94, 0.94, 0.9, 0.1], { flat: false, capTop: false });
    b.disc(0.18, 12, [0.78, 0.1, 0.16, bright], 0.05);
  },
  medal: (b) => b.ellipsoid(0.15, 0.15, 0.03, 12, 6, [1, 0.8, 0.2, bright]),
  gloves(b) {
    for (const z of [-0.1, 0.1])
      b.at(0, 0, z, (one) => one.ellipsoid(0.09, 0.14, 0.07, 8, 6, [0.84, 0.16, 0.14, bright]));
  },
  clock(b) {
    b.ellipsoid(0.05, 0.17, 0.17, 12, 8, [0.92, 0.92, 0.86, bright]);
    for (const z of [-0.1, 0.1])
      b.at(0, 0.17, z, (one) => one.ellipsoid(0.06, 0.05, 0.06, 6, 4, [0.8, 0.6, 0.2, bright]));
  },
};

/** Five floors, and on each of them somebody is waiting. */
export class ForceScreen implements Screen {
  readonly tune = 'force';
  readonly force: Force;
  paused = false;
  pauseQuit = false;
  done = false;
  /**
   * Ticks since the run was won or lost. Keys are heard, and the prompt is shown, only once it is
   * above 60.
   */
  endT = 0;
  /**
   * Counts only ticks that were really played: neither pause nor loading moves it, so spinning
   * things and blinking texts stop with the game.
   */
  t = 0;
  private readonly ui: UI;
  private readonly a: { p: Pick; onEnd(): void };
  /**
   * `last` holds the joints of the previous tick, `an.j` the present ones; `items` blends between
   * the two.
   */
  private anims = new Map<Fighter, { an: Animator; last: Joints }>();
  /**
   * The floor last set up by `enter`. When `force.floor` differs from it, the rules have moved on
   * and the screen must follow.
   */
  private floor = -1;
  /** The group that has said what it had to say. */
  private heard = -1;
  private readonly looks = new Map<string, Look>();
  /**
   * The single line at the bottom with the ticks it has left. A new note replaces the old one,
   * there is no queue.
   */
  private note = { text: '', t: 0 };
  /**
   * The enemy whom the player hit last; his bar stays for 150 ticks after the latest hit.
   */
  private foe: { f: Fighter; t: number } | undefined;

  constructor(ui: UI, args: ForceScreen['a']) {
    this.ui = ui;
    this.a = args;
    // `enter` reads the match and the place from `force`, so the run must exist before it is
    // called.
    this.force = new Force(args.p.def);
    this.enter();
  }

  get isPlay(): boolean {
    return !this.paused;
  }
  private get stage() {
    return FLOOR_STAGE[this.force.place.stage]!;
  }
  /**
   * More than a question: when the stage is not ready, it also asks for it to be prepared, each
   * time it is read by `step` or `draw`. Without a scene it is false, as there is nothing to wait
   * for.
   */
  private get isLoading(): boolean {
    const { scene, work } = this.ui;
    if (!scene || scene.isReady(this.stage, this.force.length)) return false;
    scene.prepare(this.stage, work, this.force.length);
    return true;
  }

  /**
   * Sets up the current floor, at the start, after a change of floor and after a retry. The old
   * animators go with the old fighters, and `heard` is reset because group numbers are per floor.
   */
  private enter(): void {
    const { force, ui } = this;
    this.floor = force.floor;
    this.heard = -1;
    this.anims = new Map(force.match.fs.map((f) => [f, { an: new Animator(f, f.idx * 31), last: undefined as never }]));
    // The joints can be taken only from a finished animator, which is why `last` is filled in a
    // second pass. With `last` equal to `an.j` the first frame shows the pose unblended.
    for (const one of this.anims.values()) one.last = one.an.j;
    this.note = { text: force.place.text, t: 330 };
    if (!ui.scene) return;
    ui.scene.cam = null;
    ui.scene.prepare(this.stage, ui.work, force.length);
  }

  step(): void {
    const { force, ui } = this;
    if (this.paused || this.isLoading) return;
    this.t++;
    if (this.note.t > 0) this.note.t--;
    if (this.foe && --this.foe.t <= 0) this.foe = undefined;
    if (force.over || force.win) this.endT++;
    // Taken before the rules step, to see afterwards whether the match itself moved; a
    // `force.step` may leave its clock standing.
    const { ticks } = force.match;
    force.step(ui.bitsFor(0, true));
    // Comes before the events and the animators, so that the loop below already runs over the
    // fighters of the new floor.
    if (force.floor !== this.floor) {
      ui.audio.play('unlock');
      this.enter();
    }
    // A pickup is answered here in full; all other events go to `react`. Index 0 is the player, so
    // blows that he takes do not change the enemy bar.
    for (const event of force.takeEvents()) {
      if (event.type === 'pick') {
        ui.audio.play('pick');
        this.note = { text: told[event.k], t: 120 };
        continue;
      }
      react(event, ui.scene, ui.audio);
      if ((event.type === 'hit' || event.type === 'throwHit') && event.a.idx === 0) this.foe = { f: event.d, t: 150 };
    }
    this.hearGroup();
    const hasMoved = force.match.ticks !== ticks;
    for (const [f, one] of this.anims) {
      // Done even when nothing moves: `last` then equals `an.j` and the figure holds still,
      // instead of replaying the same blend each frame.
      one.last = one.an.j;
      if (hasMoved && this.isNear(f)) {
        const { throwS } = force.match;
        // While a throw runs, the fighter in `throwS.a` is given the animator of the one in
        // `throwS.d`. For everyone else it is cleared, so no hold outlasts its throw.
        one.an.held = throwS?.a === f ? this.anims.get(throwS.d)?.an : undefined;
        one.an.step();
      }
    }
    if (!ui.scene) return;
    ui.scene.step();
    const { x } = force.player.pos;
    // The camera follows only the player's x and aims 0.8 ahead of him, so he stands a little left
    // of the middle and sees more of what lies to the right.
    ui.scene.updateCamera({ eye: [x + 1, 1.85, 6.1], at: [x + 0.8, 1.08, -0.3], fov: 0.74 });
  }

  /** Whoever bars the way explains why, once one stands before him. */
  private hearGroup(): void {
    const { force } = this;
    // Each group speaks once, and not over a note that is still being read. The floor's opening
    // note of 330 ticks thus holds it back for 270.
    if (force.group === this.heard || this.note.t > 60) return;
    const speaker = force.alive.find(({ group, f }) => group === force.group && f.hp > 0);
    if (!speaker || speaker.f.distOpp() > 4.5) return;
    // Marked as heard only now that somebody alive is within 4.5; until then every tick tries
    // again.
    this.heard = force.group;
    this.note = { text: `${speaker.f.def.name}: «${force.place.groups[force.group]!.says}»`, t: 260 };
  }

  private isNear({ pos }: Fighter): boolean {
    // Measures along x only. Both `step` and `items` use it, so whoever is too far away is neither
    // animated nor drawn.
    return Math.abs(pos.x - this.force.player.pos.x) < 7.5;
  }

  /** Colleagues wear the same, and are not the same: every second one has other hair and another tan. */
  private lookOf({ def, idx }: Fighter): Look {
    let look = this.looks.get(`${def.id}${idx % 2}`);
    if (!look) {
      // Odd indices keep their own look. Even ones are recoloured, but only if the id without its
      // first two characters is in `GOONS`; other enemies look the same at any index.
      look = idx % 2 || !GOONS[def.id.slice(2)] ? def.look : { ...def.look, hair: '#4a2c1c', skin: '#a06a48' };
      this.looks.set(`${def.id}${idx % 2}`, look);
    }
    return look;
  }

  private items(share: number): Item[] {
    const { force, a } = this;
    const list: Item[] = [];
    for (const [f, { an, last }] of this.anims) {
      // The player is not in `alive` and is drawn regardless. An enemy who has left that list is
      // skipped, though his animator stays until the next `enter`.
      const enemy = f.idx ? force.alive.find((one) => one.f === f) : undefined;
      if ((f.idx && !enemy) || !this.isNear(f)) continue;
      const goneT = enemy?.goneT ?? 0;
      const costume = f.idx ? 0 : a.p.costume;
      // The key uses the same parity as `lookOf`, so fighters with one key also share one look:
      // indices 1 and 3 of a kind do, 1 and 2 do not. Once `goneT` passes 40 the figure blinks in
      // threes: hidden at 42 to 44, seen at 45 to 47.
      list.push({
        key: `fo${f.def.id}${f.idx ? f.idx % 2 : `:${costume}`}`,
        look: f.idx ? this.lookOf(f) : lookFor(f.def, costume),
        B: f.B,
        mood: moodOf(f, this.t),
        j: betweenJoints(last, an.j, share),
        pos: f.pos,
        yaw: f.yaw,
        hidden: goneT > 40 && Math.floor(goneT / 3) % 2 === 0,
        ...(!f.idx && force.strong > 0 && { tint: [1.35, 1.05, 0.9] }),
      });
    }
    return list;
  }

  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui, force } = this;
    const { S } = ui;
    if (this.isLoading || !ui.scene) {
      ui.bg('blue');
      ui.text(
        { text: force.place.name, x: W / 2, y: H / 2, size: 26 * S, font: FONT_H },
        { align: 'center', weight: 'normal', most: W * 0.9 },
      );
      if (!ui.scene)
        ui.text(
          { text: 'Эта машина не рисует в объёме: на этажи не попасть.', x: W / 2, y: H / 2 + 40 * S, size: 13 * S },
          { align: 'center' },
        );
      return;
    }
    // In pause `step` stands still while `share` goes on changing, which would make the figures
    // tremble between two poses. A fixed 1 holds the latest one.
    ui.scene.render(this.items(this.paused ? 1 : share), {
      share: this.paused ? 1 : share,
      build: (b) => {
        for (const { x, z, k } of force.things) {
          const turn = this.t * 0.04;
          // A turn about the upright axis, one round in about 157 ticks, with the position in the
          // last four numbers. The height swings between 0.37 and 0.47. Each `push` needs its
          // `pop`, or the next thing would be placed relative to this one.
          b.push([
            Math.cos(turn),
            0,
            Math.sin(turn),
            0,
            0,
            1,
            0,
            0,
            -Math.sin(turn),
            0,
            Math.cos(turn),
            0,
            x,
            0.42 + 0.05 * Math.sin(this.t * 0.07),
            z,
            1,
          ]);
          shapes[k](b);
          b.pop();
        }
      },
    });
    this.drawBars(g, W, H);
    if (force.over || force.win) this.drawEnd(W, H);
    if (this.paused) this.drawPause(g, W, H);
  }

  private drawBars(g: Pen, W: number, H: number): void {
    const { ui, force } = this;
    const { S } = ui;
    // `share` is cut off at 0 but not at 1, so callers must not pass more than the full value. The
    // dark backing is 2 * S larger on each side.
    const bar = (x: number, y: number, w: number, share: number, colour: string) => {
      g.fillStyle = 'rgba(10,6,4,0.8)';
      g.fillRect(x - 2 * S, y - 2 * S, w + 4 * S, 16 * S);
      g.fillStyle = colour;
      g.fillRect(x, y, w * Math.max(0, share), 12 * S);
    };
    const { player } = force;
    g.drawImage(ui.portraits.of(player.def, this.a.p.costume), 14 * S, 14 * S, 48 * S, 48 * S);
    ui.text(
      { text: player.def.short, x: 70 * S, y: 28 * S, size: 15 * S, font: FONT_H },
      { weight: 'normal', outline: 3 * S },
    );
    bar(72 * S, 36 * S, 240 * S, player.hp / player.maxHp, player.hp < player.maxHp / 4 ? '#ff4020' : '#ffc030');
    ui.text(
      { text: `${force.score}`, x: W - 18 * S, y: 40 * S, size: 30 * S, color: '#ffe080', font: FONT_H },
      { align: 'right', weight: 'normal', outline: 5 * S },
    );
    ui.text({ text: force.place.name, x: W - 18 * S, y: 60 * S, size: 12 * S }, { align: 'right', outline: 3 * S });
    if (this.foe) {
      const { f } = this.foe;
      ui.text({ text: f.def.short, x: 72 * S, y: 70 * S, size: 12 * S, color: '#ffb0a0' }, { outline: 3 * S });
      bar(72 * S, 76 * S, 170 * S, f.hp / f.maxHp, '#e04a30');
    }
    if (this.note.t > 0) {
      // Fades over the last 30 ticks: 15 left gives half strength. The alpha must go back to 1, or
      // whatever is painted next would fade too.
      g.globalAlpha = Math.min(1, this.note.t / 30);
      ui.text(
        { text: this.note.text, x: W / 2, y: H - 40 * S, size: 16 * S, color: '#fff0d0' },
        { align: 'center', outline: 4 * S, most: W * 0.94 },
      );
      g.globalAlpha = 1;
    }
    // The hint waits for a free line, and shows on the first floor only, during the first 1500
    // ticks. It names the keys from the save, so changed controls are shown correctly.
    if (force.floor === 0 && this.note.t === 0 && this.t < 1500) {
      const { up, down } = ui.save.keys.p1;
      const text = `Коротко ${keyText(up)} или ${keyText(down)}: шаг в глубину. Что лежит на полу, ваше.`;
      ui.text({ text, x: W / 2, y: H - 24 * S, size: 13 * S, color: '#e8d0a8' }, { align: 'center', outline: 3 * S });
    }
    if (force.cleared && this.t % 50 < 34)
      ui.text(
        { text: 'НА ЛЕСТНИЦУ →', x: W - 30 * S, y: H * 0.5, size: 32 * S, color: '#ffd040', font: FONT_H },
        { align: 'right', weight: 'normal', italic: true, outline: 6 * S },
      );
  }

  private drawEnd(W: number, H: number): void {
    const { ui, force } = this;
    const { S } = ui;
    const text = force.win ? 'КРЫША ВАША' : 'СЕГОДНЯ НЕ ПРИНИМАЮТ';
    ui.text(
      { text, x: W / 2, y: H * 0.42, size: 56 * S, color: force.win ? '#ffe060' : '#ff7050', font: FONT_H },
      { align: 'center', weight: 'normal', italic: true, outline: 9 * S, most: W * 0.94 },
    );
    ui.text(
      {
        text: `Очков: ${force.score}. Этаж ${force.floor + 1} из ${FLOORS.length}.`,
        x: W / 2,
        y: H * 0.5,
        size: 18 * S,
      },
      { align: 'center', outline: 4 * S },
    );
    // The same limit as in `input`: the prompt appears when the keys begin to work.
    if (this.endT > 60)
      ui.text(
        {
          text: force.win ? 'Enter: дальше' : 'Enter: домой   ·   ↑: этот этаж ещё раз за половину очков',
          x: W / 2,
          y: H * 0.57,
          size: 14 * S,
          color: '#ffe0b0',
        },
        { align: 'center', outline: 3 * S },
      );
  }

  private drawPause(g: Pen, W: number, H: number): void {
    const { ui, pauseQuit } = this;
    const { S } = ui;
    g.fillStyle = 'rgba(8,4,2,0.66)';
    g.fillRect(0, 0, W, H);
    ui.panel({ x: W / 2 - 160 * S, y: H / 2 - 80 * S, w: 320 * S, h: 160 * S });
    ui.text(
      { text: 'ПЕРЕРЫВ', x: W / 2, y: H / 2 - 36 * S, size: 28 * S, color: '#ffcf70', font: FONT_H },
      { align: 'center', weight: 'normal' },
    );
    for (const [at, text] of ['Дальше', 'Уйти с работы'].entries()) {
      const isLit = pauseQuit === (at === 1);
      if (isLit)
        ui.panel(
          { x: W / 2 - 130 * S, y: H / 2 + (at * 34 - 16) * S, w: 260 * S, h: 30 * S },
          { cut: 8, fill: 'rgba(224,120,20,0.6)', lw: 1 },
        );
      ui.text(
        { text, x: W / 2, y: H / 2 + (at * 34 + 5) * S, size: 17 * S, color: isLit ? '#ffffff' : '#d8b890' },
        { align: 'center' },
      );
    }
  }

  /**
   * True while leaving would still cut a run short; false once it is decided or `finish` has run.
   */
  get isAtStake(): boolean {
    return !this.done && !this.force.over && !this.force.win;
  }

  input(action: Action): void {
    const { force } = this;
    if (this.paused) {
      // With two rows, up and down both just switch. Leaving needs `ok` or `back` on the second
      // row and goes through `ui.leave`; any other key resumes, even `start` with that row lit.
      if (action === 'up' || action === 'down') this.pauseQuit = !this.pauseQuit;
      else if (this.pauseQuit && (action === 'ok' || action === 'back')) this.ui.leave(() => this.finish());
      else this.paused = false;
      return;
    }
    if (force.over || force.win) {
      if (this.endT <= 60) return;
      if (action === 'ok' || action === 'start') this.finish();
      else if (action === 'up' && force.over) {
        // `enter` is called by hand because a retry keeps the floor number, so the comparison in
        // `step` would notice nothing and the old animators would stay.
        this.endT = 0;
        force.again();
        this.enter();
      }
    } else if (action === 'start' || action === 'help') {
      this.paused = true;
      // Pause always opens on the first row, so a hasty confirmation resumes the game and does not
      // end it.
      this.pauseQuit = false;
    }
  }
  click(x: number, y: number): void {
    // Moves the choice to the clicked row first, then confirms it. During play `ok` has no effect
    // here.
    if (this.paused) this.hover(x, y);
    this.input('ok');
  }
  hover(_x: number, y: number): void {
    const { H, S } = this.ui;
    // The rows span -16 to 14 and 18 to 48 (times S) from the middle, so 16 is the line between
    // them. Beyond 60 the choice stays as it was.
    if (this.paused && Math.abs(y - H / 2) < 60 * S) this.pauseQuit = y > H / 2 + 16 * S;
  }

  /**
   * Runs once, guarded by `done`. Losing and leaving early both take the first branch, where a
   * score of 0 is not recorded. After a win, the first event from `onForceClear` names a fighter
   * to announce, and `onEnd` is then called by the message. The save is persisted before any of
   * these ways out.
   */
  finish(): void {
    if (this.done) return;
    this.done = true;
    const { ui, force, a } = this;
    const { id } = a.p.def;
    if (!force.win) {
      if (force.score > 0) addRecord(ui.save, 'force', { id, score: force.score });
      ui.persist();
      a.onEnd();
      return;
    }
    const [event] = onForceClear(ui.save, force.score, id);
    ui.persist();
    if (!event) {
      a.onEnd();
      return;
    }
    const def = fighterOf(event.id);
    ui.go('message', { title: 'НОВЫЙ БОЕЦ!', name: def.name, text: def.bio, def, sound: 'unlock', onDone: a.onEnd });
  }
}
