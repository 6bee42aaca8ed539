/*
 * Paints a penalty shootout afresh on every call of draw, from back to front: stand and grass,
 * goal, keeper, kicker, ball, aim, then the close-up, score and hint. The parts choose their
 * places and poses by the shootout's phase and its time, and change nothing in it. One goal box,
 * worked out anew from the canvas size, is the common measure that keeps keeper, ball and aim
 * together.
 */
import { type AthleteLook, paintAthlete, poses } from '../../kit/athletes.ts';
import type { PenaltyShootout } from '../rules/shootout.ts';
import { kitsFor, teamOf } from '../rules/teams.ts';
import { paintFace } from './faces.ts';
import { lookOf } from './match-view.ts';

type Pen = CanvasRenderingContext2D;
const font = (size: number) => `bold ${size}px "Trebuchet MS", "Liberation Sans", Arial, sans-serif`;

const said = {
  goal: 'Гол',
  save: 'Вратарь',
  miss: 'Мимо',
  post: 'Штанга',
} as const;

/** The goal, two people, and a close-up of somebody's eyes. */
export class ShootoutView {
  private readonly shootout: PenaltyShootout;
  private readonly kits: ReturnType<typeof kitsFor>;
  /**
   * The view's own clock, for swaying, idle poses and the crowd. The drawing methods also read
   * shootout.time, which drives the run, the flight and the dive; the two must not be mixed up.
   */
  private time = 0;

  constructor(shootout: PenaltyShootout) {
    this.shootout = shootout;
    this.kits = kitsFor(shootout.homeTeamId, shootout.awayTeamId);
  }

  private lookAt(side: 'home' | 'away', isKeeper: boolean): AthleteLook {
    const id = side === 'home' ? this.shootout.homeTeamId : this.shootout.awayTeamId;
    // The kicker's name is the same whichever side is asked for, so without isKeeper the side must
    // be the one whose turn it is, or he would get the other team's kit.
    const name = isKeeper ? teamOf(id).players[0]! : this.shootout.kicker;
    return lookOf(name, id, this.kits[side], isKeeper);
  }

  draw(pen: Pen, width: number, height: number, seconds: number): void {
    this.time += seconds;
    const { shootout } = this;
    // The goal must fit both ways. On 800 by 600 the half width is the smaller of 272 and 312, so
    // the goal is 544 wide and about 174 high, with its line at 360.
    const half = Math.min(width * 0.34, height * 0.52);
    const goal = { x: width / 2, y: height * 0.6, half, height: half * 0.64 };
    this.drawPlace(pen, width, height, goal.y);
    this.drawGoal(pen, goal);
    const other = shootout.turn === 'home' ? 'away' : 'home';
    this.drawKeeper(pen, goal, this.lookAt(other, true));
    this.drawKicker(pen, goal, height, this.lookAt(shootout.turn, false));
    this.drawBall(pen, goal, height);
    if (shootout.isOwnKick && (shootout.phase === 'aim' || shootout.phase === 'run')) this.drawAim(pen, goal);
    this.drawEyes(pen, width, height, other);
    this.drawScore(pen, width);
    this.drawHint(pen, width, height);
  }

  private drawPlace(pen: Pen, width: number, height: number, line: number): void {
    const sky = pen.createLinearGradient(0, 0, 0, line);
    sky.addColorStop(0, '#0c1430');
    sky.addColorStop(1, '#26365e');
    pen.fillStyle = sky;
    pen.fillRect(0, 0, width, line);
    const shirts = [this.kits.home.shirt, this.kits.away.shirt, '#8a90a4', '#5a6076', '#c8b89a'];
    for (let row = 0; row < 9; row++) {
      for (let x = 0; x < width; x += 13) {
        // Made from the seat alone, so a spectator keeps his shirt in every frame. For x 13 in row
        // 1 it is (91 + 131) % 97 = 28, which takes shirt 28 % 5 = 3.
        const seed = (x * 7 + row * 131) % 97;
        const y = line - 172 + row * 17 + Math.sin(this.time * 2 + seed) * 1.2;
        pen.fillStyle = shirts[seed % 5]!;
        pen.globalAlpha = 0.35 + row * 0.035;
        pen.fillRect(x + (row % 2) * 6, y + 5, 10, 12);
        pen.fillStyle = '#d8a884';
        pen.fillRect(x + 2 + (row % 2) * 6, y, 6, 6);
      }
    }
    // The rows have changed the pen's opacity, and without this the grass and all that follows
    // would be half transparent.
    pen.globalAlpha = 1;
    const stripe = (height - line) / 5;
    // The bands start 6 above the line, so five of them would end short of the lower edge and a
    // sixth is needed. One extra pixel of height hides the seams.
    for (let at = 0; at < 6; at++) {
      pen.fillStyle = at % 2 ? '#3f8040' : '#38753a';
      pen.fillRect(0, line - 6 + at * stripe, width, stripe + 1);
    }
    pen.fillStyle = 'rgba(245,250,240,0.85)';
    pen.fillRect(0, line - 2, width, 3);
  }

  private drawGoal(pen: Pen, { x, y, half, height }: Goal): void {
    pen.strokeStyle = 'rgba(235,240,250,0.28)';
    pen.lineWidth = 1;
    pen.beginPath();
    for (let at = 1; at < 24; at++) {
      const left = x - half + (2 * half * at) / 24;
      pen.moveTo(left, y - height);
      pen.lineTo(x + (left - x) * 0.9, y - 10);
    }
    for (let at = 1; at < 9; at++) {
      const up = y - height + ((height - 10) * at) / 9;
      pen.moveTo(x - half, up);
      pen.lineTo(x + half, up);
    }
    pen.stroke();
    pen.lineJoin = 'round';
    // The net is already there, so the posts cover its ends. The dark stroke of 10 under the light
    // one of 7 leaves an edge of 1.5 on both sides.
    for (const [colour, thick] of [
      ['#10161e', 10],
      ['#f8faf8', 7],
    ] as const) {
      pen.strokeStyle = colour;
      pen.lineWidth = thick;
      pen.beginPath();
      pen.moveTo(x - half, y);
      pen.lineTo(x - half, y - height);
      pen.lineTo(x + half, y - height);
      pen.lineTo(x + half, y);
      pen.stroke();
    }
  }

  private drawKeeper(pen: Pen, goal: Goal, look: AthleteLook): void {
    const { phase, time, dive = 0, last } = this.shootout;
    const size = goal.height * 0.88;
    // A dive during the run shows only when the user keeps the goal. When he kicks himself, a side
    // the keeper has already chosen stays hidden until the ball flies.
    const isDown =
      phase === 'flight' || phase === 'told' || (phase === 'run' && dive !== 0 && !this.shootout.isOwnKick);
    const share = phase === 'told' || phase === 'over' ? 1 : Math.min(1, time / 0.42);
    const isDiving = isDown && dive !== 0;
    const x =
      goal.x +
      (isDiving ? dive * goal.half * 0.44 * Math.min(1, share * 1.3) : Math.sin(this.time * 2.4) * goal.half * 0.03);
    pen.save();
    pen.translate(x, goal.y + 3);
    // He looks at us: his right hand is at our left.
    const name = isDiving ? 'dive' : phase === 'told' && last === 'save' ? 'hold' : 'ready';
    // Copied, because the roll is changed next and the object that poses gave should keep its own.
    // The sign of the dive then turns the roll to the matching side.
    const made = { ...poses[name](isDiving ? share : this.time * 0.8) } as Parameters<typeof paintAthlete>[2];
    if (isDiving) made.roll = -dive * (made.roll ?? 0);
    paintAthlete(pen, look, made, Math.PI / 2, size);
    pen.restore();
  }

  private drawKicker(pen: Pen, goal: Goal, height: number, look: AthleteLook): void {
    const { phase, time } = this.shootout;
    const size = goal.height * 1.22;
    const ballX = goal.x;
    const ballY = height * 0.86;
    const run = phase === 'run' ? Math.min(1, time / 0.95) : phase === 'aim' ? 0 : 1;
    const far = 1 - run;
    pen.save();
    // He comes in from the left and from nearer to us. With a half width of 272 he starts about
    // 148 left of the ball and 48 below it, and ends 34 left and 8 below.
    pen.translate(ballX - 34 - far * goal.half * 0.42, ballY + 8 + far * 40);
    const isKicking = phase === 'flight' || (phase === 'told' && time < 0.2) || (phase === 'run' && run > 0.93);
    const pose = isKicking
      ? poses.kick(phase === 'flight' ? Math.min(1, 0.45 + time * 2) : 0.2)
      : run > 0 && run < 1
        ? poses.run(time * 2.6)
        : phase === 'told'
          ? this.shootout.last === 'goal'
            ? poses.cheer(this.time * 1.4)
            : poses.mourn()
          : poses.stand(this.time * 0.4);
    paintAthlete(pen, look, pose, -Math.PI / 2 + 0.35, size);
    pen.restore();
  }

  private drawBall(pen: Pen, goal: Goal, height: number): void {
    const { phase, time, shot, last } = this.shootout;
    const from = { x: goal.x, y: height * 0.86 };
    // A shot.x of -1 or 1 is a post and 0 the middle; shot.y counts up from just above the line in
    // heights of the goal.
    const to = { x: goal.x + shot.x * goal.half, y: goal.y - 8 - shot.y * goal.height };
    let share = phase === 'flight' ? Math.min(1, time / 0.34) : phase === 'told' || phase === 'over' ? 1 : 0;
    // The sine adds a curve to the straight way: 22 higher halfway, nothing at either end, so the
    // ball still arrives exactly at its target.
    let [x, y] = [from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share - Math.sin(share * Math.PI) * 22];
    if (phase === 'told' || phase === 'over') {
      // From here the share means the time since the outcome, full after 0.625 seconds, and the
      // ball moves on from its target. A goal drops it with growing speed, a save pushes it 34
      // aside, to the right if shot.x is 0, a post sends it back across, and a miss carries it
      // farther out.
      share = Math.min(1, time * 1.6);
      if (last === 'goal') y += (goal.y - 8 - y) * share ** 2;
      else if (last === 'save') [x, y] = [x + Math.sign(shot.x || 1) * share * 34, y + (goal.y + 16 - y) * share];
      else if (last === 'post') [x, y] = [x - shot.x * share * 130, y + (goal.y + 70 - y) * share];
      else [x, y] = [x + shot.x * share * 60, y - share * 50 * shot.y];
    }
    const radius = 13 - 6.5 * (phase === 'aim' || phase === 'run' ? 0 : Math.min(1, share));
    pen.fillStyle = 'rgba(0,16,0,0.35)';
    if (phase === 'aim' || phase === 'run') {
      pen.beginPath();
      pen.ellipse(x + 4, y + radius * 0.8, radius, radius * 0.35, 0, 0, 7);
      pen.fill();
    }
    for (const [colour, size] of [
      ['#10161a', radius + 1.5],
      ['#fbfcfa', radius],
    ] as const) {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(x, y, size, 0, 7);
      pen.fill();
    }
    pen.fillStyle = '#2a3038';
    for (let at = 0; at < 5; at++) {
      // The step of 1.257 is a fifth of a turn, so the five spots lie evenly. They spin only in
      // flight.
      const turn = at * 1.257 + time * (phase === 'flight' ? 20 : 0);
      pen.beginPath();
      pen.arc(x + Math.cos(turn) * radius * 0.64, y + Math.sin(turn) * radius * 0.64, radius * 0.24, 0, 7);
      pen.fill();
    }
  }

  private drawAim(pen: Pen, goal: Goal): void {
    const { aim, sway, nerves } = this.shootout;
    const x = goal.x + (aim.x + sway.x) * goal.half;
    // The sight cannot sink below the ground, however far the sway pulls it down.
    const y = goal.y - 8 - Math.max(0, aim.y + sway.y) * goal.height;
    // Nerves and sway widen the circle: nerves 0.5 and a sway of 0.1 give 12 + 8 + 3 = 23.
    const size = 12 + nerves * 16 + Math.abs(sway.x) * 30;
    pen.strokeStyle = nerves > 0.6 ? '#ff7a5a' : '#ffe05a';
    pen.lineWidth = 2.5;
    pen.beginPath();
    pen.arc(x, y, size, 0, 7);
    pen.moveTo(x - 5, y);
    pen.lineTo(x + 5, y);
    pen.moveTo(x, y - 5);
    pen.lineTo(x, y + 5);
    pen.stroke();
  }

  /** Television shows the other one's eyes. */
  private drawEyes(pen: Pen, width: number, height: number, keeperSide: 'home' | 'away'): void {
    const { shootout } = this;
    const size = Math.min(58, width * 0.08);
    const [left, top] = [width - size * 2.5 - 12, height - size * 2.6 - 14];
    pen.fillStyle = '#10182e';
    pen.fillRect(left - 2, top - 2, size * 2.5 + 4, size * 2.6 + 4);
    // The clip keeps the face inside its box. It must be lifted by restore before the frame is
    // drawn, since the frame lies just outside.
    pen.save();
    pen.beginPath();
    pen.rect(left, top, size * 2.5, size * 2.6);
    pen.clip();
    pen.fillStyle = '#35527c';
    pen.fillRect(left, top, size * 2.5, size * 2.6);
    const look = shootout.isOwnKick ? this.lookAt(keeperSide, true) : this.lookAt(shootout.turn, false);
    // When the user kicks, the keeper's eyes follow his aim, held between -1 and 1. When he keeps
    // the goal, the kicker's glance shows only while aiming and after half a second; otherwise the
    // eyes look straight ahead.
    const gaze = shootout.isOwnKick
      ? Math.max(-1, Math.min(1, shootout.aim.x))
      : shootout.phase === 'aim' && shootout.time > 0.5
        ? shootout.glance
        : 0;
    paintFace(pen, look, {
      x: left + size * 1.25,
      y: top + size * 1.25,
      size,
      gaze,
      nerves: shootout.nerves,
      time: this.time,
    });
    pen.restore();
    pen.strokeStyle = '#c9a548';
    pen.lineWidth = 2;
    pen.strokeRect(left - 1, top - 1, size * 2.5 + 2, size * 2.6 + 2);
  }

  private drawScore(pen: Pen, width: number): void {
    const { shootout } = this;
    (['home', 'away'] as const).forEach((side, row) => {
      const team = teamOf(side === 'home' ? shootout.homeTeamId : shootout.awayTeamId);
      const results = shootout.results[side];
      // Both rows take the longest list, at least 5, so they stay equally wide when the kicks go
      // on. Seven kicks make the plate 190 + 140 = 330 wide, if the canvas has room.
      const count = Math.max(5, shootout.results.home.length, shootout.results.away.length);
      const y = 14 + row * 28;
      pen.fillStyle = 'rgba(8,14,34,0.86)';
      pen.fillRect(12, y, Math.min(width - 24, 190 + count * 20), 25);
      pen.fillStyle = this.kits[side].shirt;
      pen.fillRect(16, y + 4, 6, 17);
      pen.font = font(14);
      pen.textAlign = 'left';
      pen.fillStyle = shootout.turn === side && shootout.phase !== 'over' ? '#ffe05a' : '#f4f4ec';
      pen.fillText(team.name, 28, y + 17, 108);
      pen.fillText(String(shootout.score(side)), 146, y + 17);
      for (let at = 0; at < count; at++) {
        const result = results[at];
        // A place without a result has not been kicked yet and stays pale.
        pen.fillStyle = result === undefined ? 'rgba(255,255,255,0.2)' : result === 'goal' ? '#5ad06a' : '#e0503c';
        pen.beginPath();
        pen.arc(178 + at * 20, y + 12.5, 6.5, 0, 7);
        pen.fill();
      }
    });
  }

  private drawHint(pen: Pen, width: number, height: number): void {
    const { phase, isOwnKick, last, kicker, time } = this.shootout;
    const texts = {
      aim: isOwnKick
        ? 'Стрелки: куда смотреть. Пробел: разбег. В разбеге ещё можно передумать'
        : `${kicker} смотрит. Верить ему или нет?`,
      run: isOwnKick ? 'Вратарь запомнил взгляд' : 'Влево или вправо. Раньше времени не прыгать',
      flight: '',
      told: last ? `${kicker}: ${said[last]}` : '',
      over: '',
    };
    const text = texts[phase];
    // The flight and the end have an empty text, as has an outcome not yet known, and then no
    // plate is drawn either.
    if (!text) return;
    const isLoud = phase === 'told';
    pen.font = font(isLoud ? 26 : 14);
    pen.textAlign = 'center';
    // The outcome drops in from 18 pixels higher and comes to rest after 0.2 seconds.
    const y = isLoud ? height * 0.2 - Math.max(0, 0.2 - time) * 90 : height - 18;
    // The font has to be set before this, as the measuring depends on it. A text too long for 0.72
    // of the width is squeezed by the last argument of fillText.
    const half = Math.min(width * 0.72, pen.measureText(text).width + 26) / 2;
    // The quiet hint sits left of the middle to leave room for the close-up. On a width of 800 its
    // plate ends at 608 at the latest, and the close-up begins at 643.
    const x = isLoud ? width / 2 : Math.min(width / 2, width * 0.4);
    pen.fillStyle = 'rgba(8,14,34,0.8)';
    pen.fillRect(x - half, y - (isLoud ? 28 : 17), 2 * half, isLoud ? 40 : 25);
    pen.fillStyle = isLoud && last !== 'goal' ? '#ffb09a' : '#ffe9a0';
    pen.fillText(text, x, y, 2 * half - 12);
  }
}

/**
 * The goal in canvas pixels: x is its middle, y the line on the ground, half is half its width,
 * and the height is measured upwards from y.
 */
interface Goal {
  x: number;
  y: number;
  half: number;
  height: number;
}
