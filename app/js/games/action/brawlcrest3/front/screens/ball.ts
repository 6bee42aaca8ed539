/*
 * Shows a beach ball match between two fighters and handles its pause and its end. Each step feeds
 * player or computer input to the BallGame, turns the game's events into sounds, particles and
 * messages, and then advances the figures. Because steps and drawn pictures need not coincide, the
 * previous ball position and joints are kept, and draw blends from them to the present ones by its
 * share. Input passes through the takeover by a second player, the pause and the finished game, in
 * that order.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { Animator } from '../../anim/animator.ts';
import type { Joints } from '../../anim/skeleton.ts';
import { BALL_R, BallGame, COURT, NET } from '../../rules/ball.ts';
import { betweenJoints, type Item } from '../../view/scene.ts';
import { STAGE } from '../../view/stage-table.ts';
import { FONT_H, type Pen } from '../canvas.ts';
import type { Pick } from '../flow.ts';
import { drawMessages, type Message } from '../hud.ts';
import { moodOf } from '../moods.ts';
import { dust } from '../reactions.ts';
import type { Action, Screen } from '../screen.ts';
import { lookFor } from '../showcase.ts';
import type { UI } from '../ui.ts';

const stage = STAGE.beach!;
const slices = [0xe83c28, 0xf8f4e8, 0x2a7ad0, 0xf8f4e8, 0xf0c030, 0xf8f4e8];

/** A beach, a net, and five points. */
export class Ball implements Screen {
  readonly tune = 'ball';
  readonly game: BallGame;
  p2Human = false;
  paused = false;
  private readonly ui: UI;
  private readonly args: { p: readonly [Pick, Pick]; onEnd(): void };
  private readonly anims: Animator[];
  /**
   * The joints as they were before the latest step; draw blends from these.
   */
  private last: Joints[];
  private before = { x: 0, y: 0 };
  private msgs: Message[] = [];
  private t = 0;

  constructor(ui: UI, args: Ball['args']) {
    this.ui = ui;
    this.args = args;
    // The seed lies between 1 and 65536, so it is never zero.
    this.game = new BallGame([args.p[0].def, args.p[1].def], (Date.now() & 0xffff) + 1);
    // The offset of 40 keeps the two figures from moving in unison.
    this.anims = this.game.match.fs.map((f) => new Animator(f, f.idx * 40));
    this.last = this.anims.map(({ j }) => j);
    if (ui.scene) {
      ui.scene.cam = null;
      ui.scene.prepare(stage, ui.work);
    }
  }
  get isPlay(): boolean {
    return !this.paused;
  }
  /**
   * More than a question: while the stage is not ready, each call asks for it again. Without a
   * scene the answer is false, so draw has to test for that separately.
   */
  private get isLoading(): boolean {
    const { scene, work } = this.ui;
    if (!scene || scene.isReady(stage)) return false;
    scene.prepare(stage, work); // Also after the machine has lost and found its pictures.
    return true;
  }

  step(): void {
    const { game, ui } = this;
    if (this.paused || this.isLoading) return;
    this.t++;
    // Must be noted before game.step moves the ball, or there would be nothing to blend from.
    this.before = { x: game.ball.x, y: game.ball.y };
    const { match } = game;
    game.step(
      match.fs.map((f) =>
        f.idx && !this.p2Human ? game.think(f) : match.relInput(f.idx, ui.bitsFor(f.idx, !this.p2Human)),
      ),
    );
    for (const { type, at } of game.takeEvents()) {
      if (type === 'strike') {
        ui.audio.play('ball');
        ui.scene?.parts.push({
          p: [game.ball.x, game.ball.y, 0.1],
          s: 0.2,
          grow: 0.03,
          t: 0,
          life: 9,
          k: 'ring',
          c: [1, 1, 0.8, 0.9],
        });
      } else if (type === 'sand') {
        ui.audio.play('thud');
        if (ui.scene) dust(ui.scene, { x: game.ball.x, z: 0 }, 10);
      } else if (type === 'hurt') ui.audio.voice(match.fs[at]!.def.voice, 'hurt');
      else if (type === 'point') {
        ui.audio.play(game.over ? 'unlock' : 'bell');
        const { name } = match.fs[at]!.def;
        this.msg(game.over ? `ПОБЕДА: ${name}` : `ОЧКО: ${name}`, game.over ? 400 : 80, '#ffe040', 54);
      }
    }
    // Taken before the animators step, so last and j are one step apart.
    this.last = this.anims.map(({ j }) => j);
    for (const [at, one] of this.anims.entries()) {
      // The winner's pose starts only once he stands idle. An unset -1 is lifted to 0, a running
      // count is left alone, and everyone else is held at -1.
      one.winT =
        game.over && game.points[at]! > game.points[1 - at]! && match.fs[at]!.state === 'idle'
          ? Math.max(0, one.winT)
          : -1;
      one.step();
    }
    // The filter also ages the messages: one with dur 80 vanishes at the 80th step. As step
    // returns early in a pause, they wait there too.
    this.msgs = this.msgs.filter((one) => ++one.t < one.dur);
    if (!ui.scene) return;
    ui.scene.step();
    // Eye and target shift together by 12 percent of the ball's way, so the camera slides sideways
    // without turning; a ball at x 2 moves it by 0.24.
    ui.scene.updateCamera({ eye: [game.ball.x * 0.12, 1.75, 6.6], at: [game.ball.x * 0.12, 1.28, 0], fov: 0.74 });
  }

  private msg(text: string, dur: number, color: string, size: number): void {
    this.msgs.push({ text, t: 0, dur, color, size, big: size > 30 });
  }

  private readonly build = (b: Builder, share: number): void => {
    const { ball } = this.game;
    // With share 0.25, a ball going from x 1 to x 2 is drawn at 1.25.
    const [x, y] = [this.before.x + (ball.x - this.before.x) * share, this.before.y + (ball.y - this.before.y) * share];
    const [c, s] = [Math.cos(ball.spin), Math.sin(ball.spin)];
    // A turn about the z axis by the ball's spin, with the position in the last four numbers. The
    // pop below undoes it, so the net and the lines are not turned along with the ball.
    b.push([c, -s, 0, 0, s, c, 0, 0, 0, 0, 1, 0, x, y, ball.z, 1]);
    b.ellipsoid(BALL_R, BALL_R, BALL_R, 12, 8, 0xffffff, {
      // The angle round the ball is scaled to 0 to 1 and then to a slice: angle 0 gives 0.5 * 5.99
      // = 2.995, slice 2. With a full 6, an angle of exactly pi would land on index 6, past the
      // last colour.
      colorAt: ([px, , pz]) => slices[Math.floor(((Math.atan2(pz, px) + Math.PI) / (2 * Math.PI)) * 5.99)]!,
    });
    b.pop();
    for (const z of [-1.5, 1.5])
      b.at(0, 0, z, (one) => one.prism(8, 0.035, 0.035, 0, 0.035, 0.035, NET + 0.1, 0xd8a050));
    for (let row = 0; row < 5; row++)
      b.at(0, NET - row * 0.13, 0, (one) => one.box(0.012, row ? 0.01 : 0.05, 3, 0xf8f4e8));
    // Threads from -1.43 to 1.43, which stay just inside the posts at 1.5.
    for (let column = -11; column < 12; column++)
      b.at(0, NET - 0.26, column * 0.13, (one) => one.box(0.01, 0.53, 0.01, 0xf8f4e8));
    for (const way of [-1, 1]) b.at(way * (COURT + 0.3), 0.008, 0, (one) => one.box(0.07, 0.01, 3.4, 0xf8f4e8));
    for (const z of [-1.7, 1.7]) b.at(0, 0.008, z, (one) => one.box((COURT + 0.3) * 2, 0.01, 0.07, 0xf8f4e8));
  };

  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui, game, args } = this;
    const { S, scene } = ui;
    if (this.isLoading || !scene) {
      ui.bg('blue');
      ui.text(
        {
          text: scene ? 'Надуваем мяч…' : 'Эта машина не рисует в объёме: мяч остался плоским.',
          x: W / 2,
          y: H / 2,
          size: 20 * S,
        },
        { align: 'center' },
      );
      return;
    }
    // In a pause the latest state is shown whole; a share that still changed would make the still
    // picture tremble.
    const now = this.paused ? 1 : share;
    const items = game.match.fs.map((f, at): Item => {
      const { def, costume } = args.p[at]!;
      return {
        key: `${def.id}:${costume}`,
        look: lookFor(def, costume),
        B: f.B,
        mood: moodOf(f, this.t, this.anims[at]!.winT >= 0),
        j: betweenJoints(this.last[at], this.anims[at]!.j, now),
        pos: f.pos,
        yaw: f.yaw,
      };
    });
    scene.render(items, { share: now, build: (b) => this.build(b, now) });
    for (const [at, f] of game.match.fs.entries()) {
      const x = at ? W - 250 * S : 14 * S;
      ui.panel({ x, y: 12 * S, w: 236 * S, h: 46 * S }, { cut: 8, lw: 1.5 });
      ui.text(
        { text: f.def.short, x: x + 12 * S, y: 32 * S, size: 14 * S, font: FONT_H },
        { weight: 'normal', most: 200 * S },
      );
      g.fillStyle = '#4a120c';
      g.fillRect(x + 12 * S, 40 * S, 212 * S, 8 * S);
      g.fillStyle = at ? '#50a8ff' : '#ff9a30';
      // The bar's full length of 212 shrinks with the share of health left.
      g.fillRect(x + 12 * S, 40 * S, (212 * S * f.hp) / f.maxHp, 8 * S);
    }
    ui.text(
      { text: `${game.points[0]} : ${game.points[1]}`, x: W / 2, y: 54 * S, size: 48 * S, font: FONT_H },
      { align: 'center', weight: 'normal', outline: 7 * S },
    );
    if (this.t < 500)
      ui.text(
        {
          text: 'Отбивайте любым ударом: верхним высоко, нижним у песка. Мяч на вашем песке бьёт вас.',
          x: W / 2,
          y: H - 20 * S,
          size: 13 * S,
        },
        { align: 'center', outline: 4 * S, most: W * 0.96 },
      );
    // After the first 500 steps the invitation takes over from the hint, shown for 120 steps out
    // of 240.
    if (!this.p2Human && this.t % 240 < 120 && this.t > 500)
      ui.text(
        { text: 'Игрок 2: любая стрелка', x: W - 16 * S, y: 76 * S, size: 11 * S, color: '#a8d0ff' },
        { align: 'right', outline: 3 * S },
      );
    drawMessages(ui, g, this.msgs);
    if (!this.paused) return;
    g.fillStyle = 'rgba(4,8,20,0.6)';
    g.fillRect(0, 0, W, H);
    ui.text(
      { text: 'ТАЙМ-АУТ', x: W / 2, y: H / 2, size: 50 * S, font: FONT_H },
      { align: 'center', weight: 'normal', outline: 7 * S },
    );
    ui.text(
      { text: 'Enter: дальше   ·   Backspace: уйти с пляжа', x: W / 2, y: H / 2 + 36 * S, size: 15 * S },
      { align: 'center', outline: 4 * S },
    );
  }

  get isAtStake(): boolean {
    return !this.game.over;
  }

  input(action: Action, player: number): void {
    const { game, args } = this;
    const isWay = action === 'up' || action === 'down' || action === 'left' || action === 'right';
    // The first direction or ok from player 1 hands him the second fighter. That press is used up
    // here, even in a pause, so it does not also resume or end the game.
    if (player === 1 && !this.p2Human && (action === 'ok' || isWay)) {
      this.p2Human = true;
      this.msg('ИГРОК 2 В ИГРЕ', 80, '#ff6060', 24);
      return;
    }
    if (this.paused) {
      if (action === 'ok' || action === 'start') this.paused = false;
      else if (action === 'back') this.ui.leave(() => args.onEnd());
      return;
    }
    if (game.over) {
      // A win stays on screen for more than 60 counts of endT, so that keys still being hammered
      // do not skip it.
      if (game.endT > 60 && (action === 'ok' || action === 'start')) args.onEnd();
    } else if (action === 'start' || action === 'help') this.paused = true;
  }
  /** Escape stops and goes on; nobody leaves a beach by pressing it twice. */
  rawKey(code: string): boolean {
    // Escape is taken only in a pause, where it resumes. Otherwise false lets the key go on and
    // become an action.
    if (code !== 'Escape' || !this.paused) return false;
    this.paused = false;
    return true;
  }
  click(): void {
    // A click acts as ok from the first player, so after the game it must wait for endT just as a
    // key does.
    if (this.paused || this.game.over) this.input('ok', 0);
  }
}
