/*
 * Paints a running match onto a 2D canvas, one frame per call of draw. A frame first moves the
 * camera after the ball, then paints the stored ground, the crowd, and the people and things
 * sorted by depth, all in picture units under one transform, and lastly the weather in plain
 * pixels. Looks and kits are settled once in the constructor. The camera, the referee's place, the
 * strides and the ball's trail live on between frames and advance while drawing, so draw belongs
 * once to each shown frame, with the seconds gone since the last.
 */
import type { AthleteLook, PoseName } from '../../kit/athletes.ts';
import { Athletes } from '../../kit/athletes.ts';
import type { Match } from '../rules/match.ts';
import { clamp, PITCH_HALF_H, PITCH_HALF_W } from '../rules/pitch.ts';
import type { Player } from '../rules/players.ts';
import { type Kit, kitsFor, STADIUMS } from '../rules/teams.ts';
import { above, below, crowd, drawGoal, type Ground, paintGround, whole } from './ground.ts';
import { picture, projectPoint } from './projection.ts';

type Pen = CanvasRenderingContext2D;

/** How tall somebody is at the middle of the pitch. */
const tall = 25;
const skins = {
  light: ['#f0c8a4', '#e4b48c', '#d8a078'],
  dark: ['#6a432c', '#59361f', '#7c5236'],
  tan: ['#c88e64', '#b07a50'],
};
const hairs = ['#2a1c14', '#4a3220', '#7a5228', '#1a1412', '#a87c3c', '#3a2a20'];
const mixed: readonly string[] = ['BRA', 'FRA', 'NED', 'ENG', 'COL'];

/** The same name has the same face in every match. */
export function lookOf(name: string, teamId: string, kit: Kit, isKeeper: boolean): AthleteLook {
  const seed = [...name].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 9973, 7);
  const kind =
    teamId === 'NGA' ? 'dark' : mixed.includes(teamId) ? (['light', 'tan', 'dark'] as const)[seed % 3]! : 'light';
  const tones = skins[teamId === 'MEX' ? 'tan' : kind];
  // One seed in eleven leaves the hair undefined. MEX keeps the kind 'light' though its tones are
  // tan, so its hair still comes from the list; kinds other than light, and JPN, get the one dark
  // colour.
  const hair =
    seed % 11 === 3 ? undefined : kind === 'light' && teamId !== 'JPN' ? hairs[seed % hairs.length] : '#1a1412';
  const look = { skin: tones[seed % tones.length]!, hair, boots: '#1c1e24', ...kit };
  // The keeper's colours are laid over the kit, so they must come after the spread of look.
  // Setting pattern to undefined takes away a pattern that the team's kit may bring.
  return isKeeper
    ? {
        ...look,
        shirt: '#4c5a2e',
        trim: '#d8c050',
        shorts: '#2a3020',
        socks: '#4c5a2e',
        gloves: '#e8e4d0',
        pattern: undefined,
      }
    : look;
}

const referee: AthleteLook = {
  skin: '#e4b48c',
  hair: '#5a5a5a',
  shirt: '#20242c',
  trim: '#e8e8e8',
  shorts: '#20242c',
  socks: '#20242c',
  boots: '#101216',
};
const coach: AthleteLook = {
  skin: '#e4b48c',
  hair: '#8a8a86',
  shirt: '#4a4438',
  trim: '#c8b890',
  shorts: '#4a4438',
  socks: '#4a4438',
  boots: '#201812',
};

/**
 * Something that waits for its turn to be painted. The y is a depth on the pitch, not a height on
 * the screen, and draw runs only after the sorting.
 */
interface Drawn {
  y: number;
  draw(): void;
}

export type Zoom = 'far' | 'usual' | 'near';
const zooms: Record<Zoom, number> = { far: 1, usual: 1.34, near: 1.75 };

/** Draws a match as a camera on the main stand sees it. It only looks. */
export class MatchView {
  readonly athletes = new Athletes(tall * 1.07);
  private readonly match: Match;
  /**
   * Filled once, in the constructor, from the players the match has then. A player who is added to
   * the match later has no entry here, and drawPlayer relies on finding one.
   */
  private readonly looks = new Map<Player, readonly [key: string, look: AthleteLook]>();
  private readonly kits: { home: Kit; away: Kit };
  private ground: Ground | undefined;
  private readonly camera = { x: picture.width / 2, y: 240 };
  private readonly official = { x: -40, y: 60, step: 0 };
  /**
   * The running phase of each player, kept from frame to frame so that his legs go on from where
   * they were. The weak map does not keep a player alive.
   */
  private readonly strides = new WeakMap<Player, number>();
  /**
   * Earlier places of the ball, newest first, in picture units after projection. The camera can
   * therefore move without bending the trail.
   */
  private readonly trail: { x: number; y: number }[] = [];
  /** How loud the crowd is, 0 to 1. */
  noise = 0.2;
  private time = 0;

  constructor(match: Match) {
    this.match = match;
    this.kits = kitsFor(match.homeTeamId, match.awayTeamId);
    for (const player of match.players) {
      const id = player.team === 'home' ? match.homeTeamId : match.awayTeamId;
      const look = lookOf(player.name, id, this.kits[player.team], player.index === 0);
      // Those who look alike share their pictures.
      const key = `${player.team}${player.index === 0}${look.skin}${look.hair}`;
      this.looks.set(player, [key, look]);
    }
  }

  /** Draws into a pen of this many pixels. */
  draw(pen: Pen, width: number, height: number, seconds: number, zoom: Zoom = 'usual'): void {
    this.time += seconds;
    // Usually the picture must fill the canvas both ways, so the larger ratio wins; 'far' looks at
    // the width alone. A canvas 1120 high gives at least 1120 / 560 = 2, which 'usual' makes 2.68.
    const scale = Math.max(width / whole.width, zoom === 'far' ? 0 : height / 560) * zooms[zoom];
    this.follow(width / scale, height / scale, seconds);
    const { match } = this;
    const stadium = STADIUMS[match.options.stadium ?? ''] ?? STADIUMS.couronne!;
    // The ground is painted in quarter steps of scale, rounded up and capped at 2.2: 1.34 gives
    // 1.5, and 2.68 gives 2.2. Small changes of size thus reuse the stored pictures. Only the
    // scale is compared, so stadium, weather and shirt colours are those of the moment of
    // painting.
    const wanted = Math.min(2.2, Math.ceil(scale * 4) / 4);
    if (!this.ground || this.ground.scale !== wanted) {
      const colours = [this.kits.home.shirt, this.kits.away.shirt];
      this.ground = paintGround(stadium, match.options.weather ?? 'clear', colours, wanted);
    }
    // The last transform has to be cleared first, or the green would not cover the whole canvas in
    // pixels.
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.fillStyle = '#2c5a2c';
    pen.fillRect(0, 0, width, height);
    // Puts the camera's point at the middle of the canvas. With width 800, scale 2 and camera x
    // 420, a point at 420 lands on pixel 400 and one at 430 on pixel 420. It uses the camera as
    // follow has just left it.
    pen.setTransform(scale, 0, 0, scale, width / 2 - this.camera.x * scale, height / 2 - this.camera.y * scale);
    this.athletes.setScale(scale);
    this.renderPitchCanvas(pen, this.ground);
    pen.setTransform(1, 0, 0, 1, 0, 0);
    this.drawWeather(pen, width, height);
  }

  /** Where a place of the pitch lies in the picture that was drawn last. */
  private follow(across: number, down: number, seconds: number): void {
    const { ball } = this.match;
    // Aims at where the ball will be in 0.35 seconds, at most 70 units ahead: a vx of 100 looks 35
    // ahead, a vx of 400 only 70. The height is given as 0, so a high ball does not pull the
    // camera up.
    const at = projectPoint(ball.x + clamp(ball.vx * 0.35, -70, 70), ball.y, 0);
    // The camera covers a share of the remaining way: about 0.05 in a frame of 1/60 second. The
    // cap at 1 keeps a long pause, from 0.3125 seconds on, from throwing it past the ball.
    const share = Math.min(1, seconds * 3.2);
    this.camera.x += (at.x - this.camera.x) * share;
    this.camera.y += (at.y - 14 - this.camera.y) * share;
    // Keeps the visible stretch inside from and to. With 0 to 800 and room 400 the middle stays
    // between 200 and 600; if the room is 800 or more, the middle is fixed at 400, since clamping
    // would then have its limits crossed.
    const within = (value: number, from: number, to: number, room: number) =>
      room >= to - from ? (from + to) / 2 : clamp(value, from + room / 2, to - room / 2);
    this.camera.x = within(this.camera.x, 0, whole.width, across);
    // Whoever plays at the far line sees some of the stands, but more of the pitch.
    const top = Math.max(-above, Math.min(-46, picture.height + below - down));
    this.camera.y = within(this.camera.y, top, picture.height + below, down);
  }

  private renderPitchCanvas(pen: Pen, ground: Ground): void {
    const { match } = this;
    pen.imageSmoothingEnabled = true;
    pen.drawImage(ground.still, 0, -above, whole.width, whole.height);
    this.drawCrowd(pen, ground);
    // Everything upright is gathered here and painted from the far side to the near one, so that
    // nearer people cover farther ones.
    const things: Drawn[] = [];
    for (const side of [-1, 1]) {
      drawGoal(pen, side, false);
      // This pass of the goal is sorted at depth 36, so players with a smaller y are painted
      // before it and those with a larger y over it. The other pass goes down at once, behind
      // everybody.
      things.push({ y: 36, draw: () => drawGoal(pen, side, true) });
    }
    for (const player of match.players) {
      if (player.sentOff) continue;
      things.push({ y: player.y, draw: () => this.drawPlayer(pen, player) });
    }
    // The extra 1 puts the ball over a player who stands at the same depth.
    things.push({ y: match.ball.y + 1, draw: () => this.drawBall(pen) });
    // This call also moves the referee one step, so it may happen only once in a frame.
    things.push(this.refereeOf(pen));
    for (const [x, share] of [
      [-90, 0.5],
      [90, 0.9],
    ] as const)
      things.push({ y: PITCH_HALF_H + 24, draw: () => this.drawCoach(pen, x, share) });
    for (const [x, y] of corners) things.push({ y, draw: () => this.drawFlag(pen, x, y) });
    const { wardrobe } = match;
    if (wardrobe) things.push({ y: wardrobe.y + 6, draw: () => this.drawWardrobe(pen, wardrobe.x, wardrobe.y) });
    // Painted before the sorted things, so that the ring lies under everybody's feet.
    this.drawMark(pen);
    things.sort((a, b) => a.y - b.y);
    for (const thing of things) thing.draw();
  }

  private drawCrowd(pen: Pen, { sitting, standing, scale }: Ground): void {
    const { time, noise } = this;
    pen.drawImage(sitting, 0, crowd.top, whole.width, crowd.height);
    const block = 28;
    for (let x = 0; x < whole.width; x += block) {
      const wave = Math.sin(x * 0.021 - time * 2.6);
      const jump = Math.sin(time * 9 + x * 1.7);
      // Above a noise of 0.75 the blocks jump, each in its own rhythm. Below that a wave runs
      // along the stand: at noise 0.2 a block rises when its sine reaches 0.915, about an eighth
      // of the time, and more noise widens the wave.
      if (noise > 0.75 ? jump < 0.1 : wave < 0.985 - noise * 0.35) continue;
      const lift = noise > 0.75 ? Math.abs(jump) * 2 : 1;
      // The source is measured in the pixels of the stored picture, hence the scale; the target is
      // in picture units, which the pen's transform enlarges.
      pen.drawImage(
        standing,
        x * scale,
        0,
        block * scale,
        crowd.height * scale,
        x,
        crowd.top - lift,
        block,
        crowd.height,
      );
    }
  }

  private shadow(pen: Pen, x: number, y: number, width: number): void {
    const isNight = STADIUMS[this.match.options.stadium ?? '']?.isNight;
    pen.fillStyle = isNight ? 'rgba(0,10,20,0.17)' : 'rgba(0,20,0,0.3)';
    pen.beginPath();
    // At night four faint ellipses spread around the feet, as under several floodlights. They
    // share one path and one fill, so their overlaps do not grow darker. An end angle of 7 is more
    // than a full turn and closes each ellipse.
    if (isNight) {
      for (const [dx, dy] of shadows)
        pen.ellipse(x + dx * width * 0.5, y + dy, width * 0.62, width * 0.2, dx * dy * 0.02, 0, 7);
    } else pen.ellipse(x + width * 0.3, y + 0.5, width, width * 0.34, 0, 0, 7);
    pen.fill();
  }

  private drawPlayer(pen: Pen, player: Player): void {
    const at = projectPoint(player.x, player.y);
    const [key, look] = this.looks.get(player)!;
    const speed = Math.hypot(player.vx, player.vy);
    // The phase grows with speed, by 0.052 in a drawing at speed 100, and rests when the player
    // stands. Starting from index * 0.37 keeps the team from running in step.
    const stride = (this.strides.get(player) ?? player.index * 0.37) + speed * 0.00052;
    this.strides.set(player, stride);
    const { pose, share, mirror = 1 } = poseOf(this.match, player, speed, stride, this.time);
    this.shadow(pen, at.x, at.y, 6.4 * at.scale);
    const angle = Math.atan2(player.dirY, player.dirX);
    this.athletes.draw(pen, key, look, { pose, share, angle, height: tall * at.scale, mirror }, at.x, at.y);
  }

  /** The user's own player: a ring under him, and how fresh he is. */
  private drawMark(pen: Pen): void {
    const { controlledPlayer: own, options, ball, shotCharge } = this.match;
    if (!own || options.isWatched || own.sentOff) return;
    const at = projectPoint(own.x, own.y);
    pen.lineWidth = 1.8;
    pen.strokeStyle = 'rgba(0,0,0,0.45)';
    pen.beginPath();
    pen.ellipse(at.x, at.y + 0.8, 11 * at.scale, 5 * at.scale, 0, 0, 7);
    pen.stroke();
    pen.strokeStyle = ball.owner === own ? '#ffe05a' : '#ffffff';
    pen.beginPath();
    pen.ellipse(at.x, at.y, 11 * at.scale, 5 * at.scale, 0, 0, 7);
    pen.stroke();
    const top = at.y - 34 * at.scale;
    pen.fillStyle = 'rgba(0,0,0,0.55)';
    pen.fillRect(at.x - 11, top, 22, 3.4);
    pen.fillStyle = own.stamina > 40 ? '#6ae06a' : own.stamina > 18 ? '#f0c040' : '#f05a40';
    // Stamina counts to 100, where the bar is 20.8 wide inside its frame of 22; a stamina of 50
    // gives 10.4.
    pen.fillRect(at.x - 10.4, top + 0.6, (20.8 * own.stamina) / 100, 2.2);
    if (!shotCharge.active) return;
    pen.fillStyle = 'rgba(0,0,0,0.6)';
    pen.fillRect(at.x - 16, top - 7, 32, 5);
    pen.fillStyle = shotCharge.power > 0.82 ? '#ff5a3a' : '#ffe05a';
    pen.fillRect(at.x - 15, top - 6, 30 * shotCharge.power, 3);
  }

  private drawBall(pen: Pen): void {
    const { ball, options } = this.match;
    const floor = projectPoint(ball.x, ball.y);
    const at = projectPoint(ball.x, ball.y, ball.z + 2);
    const speed = Math.hypot(ball.vx, ball.vy);
    this.trail.unshift({ x: at.x, y: at.y });
    // A free ball faster than 260 leaves up to six ghosts, and any other drops them at once. The
    // minimum matters because setting a longer length would stretch the array with empty places.
    this.trail.length = Math.min(this.trail.length, speed > 260 && !ball.owner ? 7 : 1);
    const radius = 3 * at.scale;
    this.trail.forEach((past, index) => {
      // Entry 0 is the ball's present place, painted below in full. The ghosts fade from an
      // opacity of 0.21 at index 1 to 0.06 at index 6.
      if (!index) return;
      pen.fillStyle = `rgba(255,255,255,${0.24 - index * 0.03})`;
      pen.beginPath();
      pen.arc(past.x, past.y, radius * (1 - index * 0.08), 0, 7);
      pen.fill();
    });
    pen.fillStyle = 'rgba(0,20,0,0.34)';
    pen.beginPath();
    // The shadow stays on the ground and slides right as the ball rises: at z 20 it moves 3.2,
    // while the ball itself is drawn 18.7 higher.
    pen.ellipse(floor.x + ball.z * 0.16, floor.y + 0.5, radius, radius * 0.5, 0, 0, 7);
    pen.fill();
    pen.fillStyle = '#12161a';
    pen.beginPath();
    pen.arc(at.x, at.y, radius + 0.7, 0, 7);
    pen.fill();
    pen.fillStyle = options.weather === 'snow' ? '#ff8a2a' : '#fbfcfa';
    pen.beginPath();
    pen.arc(at.x, at.y, radius, 0, 7);
    pen.fill();
    // The turn comes from the ball's place, not from the clock, so the dark patches stop when the
    // ball stops.
    const roll = (ball.x + ball.y) * 0.22;
    pen.fillStyle = '#2a3038';
    for (const turn of [0, 2.1, 4.2]) {
      pen.beginPath();
      pen.arc(
        at.x + Math.cos(roll + turn) * radius * 0.55,
        at.y + Math.sin(roll * 0.8 + turn) * radius * 0.5,
        radius * 0.3,
        0,
        7,
      );
      pen.fill();
    }
  }

  private refereeOf(pen: Pen): Drawn {
    const { official, match } = this;
    const { ball } = match;
    // He keeps to the side of the ball that is nearer the middle line between the touchlines. For
    // a ball at (100, 50) he heads for (52, -36).
    const [x, y] = [clamp(ball.x * 0.82 - 30, -380, 380), clamp(ball.y * 0.6 + (ball.y > 0 ? -66 : 66), -240, 240)];
    const [dx, dy] = [x - official.x, y - official.y];
    const far = Math.hypot(dx, dy);
    const pace = Math.min(1.3, far * 0.02);
    // Within 12 units he stays put, which stops him from trembling around his goal and keeps the
    // division away from a distance of 0. Farther off he moves 0.02 of the way, at most 1.3.
    if (far > 12) {
      official.x += (dx / far) * pace;
      official.y += (dy / far) * pace;
      official.step += pace * 0.034;
    }
    const isWhistling = match.restart && !match.restart.isReady && match.restart.type !== 'throw';
    return {
      y: official.y,
      draw: () => {
        const at = projectPoint(official.x, official.y);
        this.shadow(pen, at.x, at.y, 6 * at.scale);
        const moving = far > 12;
        const pose: PoseName = isWhistling ? 'throw' : moving ? 'run' : 'stand';
        const angle = moving ? Math.atan2(dy, dx) : Math.atan2(ball.y - official.y, ball.x - official.x);
        const share = isWhistling ? 0.1 : moving ? official.step : this.time * 0.4;
        this.athletes.draw(pen, 'referee', referee, { pose, share, angle, height: tall * at.scale }, at.x, at.y);
      },
    };
  }

  private drawCoach(pen: Pen, x: number, phase: number): void {
    const at = projectPoint(x, PITCH_HALF_H + 24);
    const mood = Math.sin(this.time * 0.31 + phase * 9);
    const pose: PoseName =
      this.match.state === 'goal'
        ? (this.match.scorers === 'home') === x < 0
          ? 'cheer'
          : 'mourn'
        : mood > 0.72
          ? 'throw'
          : mood < -0.8
            ? 'mourn'
            : 'stand';
    const angle = Math.atan2(this.match.ball.y - 300, this.match.ball.x - x);
    this.shadow(pen, at.x, at.y, 6);
    this.athletes.draw(
      pen,
      'coach',
      coach,
      { pose, share: this.time * 0.7 + phase, angle, height: tall * at.scale },
      at.x,
      at.y,
    );
  }

  private drawFlag(pen: Pen, x: number, y: number): void {
    const at = projectPoint(x, y);
    pen.strokeStyle = '#f0f0e8';
    pen.lineWidth = 1.2;
    pen.beginPath();
    pen.moveTo(at.x, at.y);
    pen.lineTo(at.x, at.y - 17);
    pen.stroke();
    const flap = Math.sin(this.time * 6 + x) * 1.6;
    pen.fillStyle = '#e8b82c';
    pen.beginPath();
    pen.moveTo(at.x, at.y - 17);
    pen.lineTo(at.x + 8, at.y - 14 + flap);
    pen.lineTo(at.x, at.y - 11);
    pen.fill();
  }

  private drawWardrobe(pen: Pen, x: number, y: number): void {
    const at = projectPoint(x, y);
    const [across, up] = [30 * at.scale, 46 * at.scale];
    pen.fillStyle = 'rgba(0,20,0,0.35)';
    pen.fillRect(at.x - across / 2, at.y - 2, across * 1.3, 6);
    // The dark box is painted first and 1.5 larger on each side, so what remains of it is an
    // outline.
    for (const [colour, rim] of [
      ['#1c120a', 1.5],
      ['#8a5a30', 0],
    ] as const) {
      pen.fillStyle = colour;
      pen.fillRect(at.x - across / 2 - rim, at.y - up - rim, across + 2 * rim, up + 2 * rim);
    }
    pen.fillStyle = '#a87444';
    for (const side of [0, 1])
      pen.fillRect(at.x - across / 2 + 2 + side * (across / 2), at.y - up + 3, across / 2 - 4, up - 8);
    pen.fillStyle = '#f0d060';
    for (const side of [-1, 1]) pen.fillRect(at.x + side * 2.6 - 0.8, at.y - up / 2, 1.6, 4);
  }

  private drawWeather(pen: Pen, width: number, height: number): void {
    const { time, match } = this;
    const { weather = 'clear' } = match.options;
    if (weather === 'rain') {
      pen.strokeStyle = 'rgba(205,220,235,0.42)';
      pen.lineWidth = 1;
      pen.beginPath();
      // No drop is remembered: its place follows from its number and the time, and the remainder
      // brings it back to the top. The remainder of the drop's number by 7 spreads the speeds from
      // 620 to 860 pixels a second.
      for (let drop = 0; drop < 130; drop++) {
        const x = (drop * 97.3 + time * 60) % (width + 40);
        const y = (drop * 61.7 + time * (620 + (drop % 7) * 40)) % (height + 30);
        pen.moveTo(x, y - 14);
        pen.lineTo(x - 4, y);
      }
      pen.stroke();
    } else if (weather === 'snow') {
      pen.fillStyle = 'rgba(255,255,255,0.9)';
      for (let flake = 0; flake < 110; flake++) {
        const x = (flake * 83.1 + Math.sin(time + flake) * 18 + time * 12) % (width + 10);
        const y = (flake * 57.9 + time * (46 + (flake % 5) * 14)) % (height + 10);
        pen.fillRect(x, y, 2 + (flake % 2), 2 + (flake % 2));
      }
    } else if (weather === 'wind') {
      for (let leaf = 0; leaf < 9; leaf++) {
        const x = (leaf * 211 + time * (190 + leaf * 20)) % (width + 60);
        // The added height keeps the sum above zero when the swing of 34 goes negative, because a
        // remainder in JavaScript takes the sign of the left side.
        const y = (leaf * 77 + Math.sin(time * 2 + leaf * 2) * 34 + height) % height;
        pen.fillStyle = leaf % 2 ? '#c8862c' : '#f0f0e4';
        pen.fillRect(x - 30, y, 5, 3 + 2 * Math.sin(time * 9 + leaf));
      }
    } else if (weather === 'sun') {
      const glow = pen.createLinearGradient(0, 0, width, 0);
      glow.addColorStop(0, 'rgba(255,190,90,0.32)');
      glow.addColorStop(1, 'rgba(255,150,60,0.02)');
      pen.fillStyle = glow;
      pen.fillRect(0, 0, width, height);
    }
  }
}

/**
 * These two lists stand below the class but are read only while drawing, when the module has long
 * been run through.
 */
const shadows = [
  [-1, -1.6],
  [1, -1.6],
  [-1, 1.8],
  [1, 1.8],
] as const;
const corners = [
  [-PITCH_HALF_W, -PITCH_HALF_H],
  [PITCH_HALF_W, -PITCH_HALF_H],
  [-PITCH_HALF_W, PITCH_HALF_H],
  [PITCH_HALF_W, PITCH_HALF_H],
] as const;

function poseOf(
  match: Match,
  player: Player,
  speed: number,
  stride: number,
  time: number,
): { pose: PoseName; share: number; mirror?: number } {
  const { deed, deedTime } = player;
  // The share of a deed that is played once: a kick after 0.16 seconds is at 0.16 / 0.32 = 0.5.
  // The cap of 0.99 holds the last moment if the deed goes on longer.
  const once = (length: number) => Math.min(0.99, deedTime / length);
  switch (deed) {
    case 'kick':
      return { pose: 'kick', share: once(0.32) };
    case 'head':
      return { pose: 'head', share: once(0.4) };
    case 'slide':
      return { pose: 'slide', share: once(0.7) };
    case 'fall':
      return { pose: 'fall', share: once(0.9) };
    case 'dive':
      // The lean is turned round for the away side. A lean of 0 falls back to 1 for both sides, as
      // -0 also counts as false.
      return { pose: 'dive', share: once(0.85), mirror: player.team === 'home' ? player.lean || 1 : -player.lean || 1 };
    case 'throw':
      return { pose: 'throw', share: match.restart ? 0.1 : once(0.4) };
    case 'hold':
      // Once the ball belongs to somebody else the case breaks off, and the pose is chosen by
      // speed and role below.
      if (match.ball.owner === player) return { pose: 'hold', share: time * 0.5 };
      break;
    case 'cheer':
      return speed > 40 ? { pose: 'run', share: stride } : { pose: 'cheer', share: time * 1.6 + player.index * 0.3 };
    case 'mourn':
      return speed > 40 ? { pose: 'run', share: stride } : { pose: 'mourn', share: 0 };
  }
  if (speed > 12) return { pose: 'run', share: stride };
  if (player.role === 'GK') return { pose: 'ready', share: time * 0.8 };
  return { pose: 'stand', share: time * 0.4 + player.index * 0.1 };
}
