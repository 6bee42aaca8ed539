/*
 * Paints one frame of a race on a canvas, reading both cars and the weather from the physics it is
 * given. A frame is seen either in perspective from behind or flat from the fence, and drawing
 * that scenery also sets the function which turns feet on the strip into pixels. Smoke and flames
 * are kept in feet and go through that function, so they have to come after the scenery. Later
 * strokes cover earlier ones, which makes the order of the calls the order of depth. The clock,
 * the smoke pool and the shift light last from frame to frame and move by the seconds passed in.
 */
import { clamp, mix, smooth } from '#lib/numbers.ts';
import type { CarState } from '../rules/car.ts';
import { hintOf } from '../rules/hints.ts';
import type { TarmakPhysics } from '../rules/physics.ts';
import type { Body } from '../rules/rivals.ts';
import { Besides } from './besides.ts';
import { flame, forgetPictures, rearView, shaded, smokePuff } from './cars.ts';
import { chuteShare, drawChuteAlong, drawMirror } from './chute.ts';
import { drawHint, drawInstruments, drawTree } from './instruments.ts';
import { type Look, looks } from './skies.ts';
import { drawSky, drawStrip, lane, type Projection, project, spot } from './strip.ts';
import { along, drawFence, drawFromSide, drawNearFence, type Fence, fenceLanes } from './trackside.ts';

export type CameraMode = 'cockpit' | 'chase' | 'trackside';
const cameras: readonly CameraMode[] = ['cockpit', 'chase', 'trackside'];

interface Particle {
  kind: 'smoke' | 'fire' | 'nitrous';
  /** Feet beside the middle of the strip, along it and above it, and how fast. */
  across: number;
  pos: number;
  up: number;
  /**
   * Feet a second in the same three directions; drawParticles adds them times the seconds of the
   * frame, without drag or gravity.
   */
  goes: [across: number, pos: number, up: number];
  size: number;
  /**
   * Seconds left, counted down from span; at zero or less the slot is skipped. The age is worked
   * out by dividing by span, so that must stay above zero.
   */
  life: number;
  span: number;
}
/** Where a place of the strip lies on the picture, and pixels of a foot there. */
type Place = (across: number, pos: number, up: number) => { x: number; y: number; foot: number } | undefined;

const playerColours = ['#c8302a', '#f4efe0'] as const;
const rivalColour = '#2980b9';

/** Draws a race from one of three places; all three can be driven from. */
export class TarmakRenderer {
  readonly canvas: HTMLCanvasElement;
  readonly ctx: CanvasRenderingContext2D;
  cameraMode: CameraMode = 'cockpit';
  readonly maxParticles = 180;
  readonly particles: Particle[];
  shiftLightFlash = 0;
  /** Behind the title only the race is shown. */
  isBare = false;

  private width = 0;
  private height = 0;
  private time = 0;
  /**
   * The slot for the next puff. It runs round the pool, so a new puff replaces the one written
   * longest ago.
   */
  private next = 0;
  private owed = 0;
  /**
   * Set anew by each view before puffs are drawn; undefined means out of sight, and drawParticles
   * then skips the puff.
   */
  private place: Place = () => undefined;
  private rivalColours: readonly [string, string] | undefined;
  private rivalPlate = '11';
  private rivalBody: Body = 'coupe';
  private wasShifting = false;

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
    this.ctx = canvas.getContext('2d')!;
    // The slots are made once, with no life in them, and are later overwritten in place, so smoke
    // never lengthens the array.
    this.particles = Array.from({ length: this.maxParticles }, () => ({
      kind: 'smoke',
      across: 0,
      pos: 0,
      up: 0,
      goes: [0, 0, 0],
      size: 1,
      life: 0,
      span: 1,
    }));
  }

  resize(width: number, height: number): void {
    // Sharpness stops at 2 pixels per unit: 640 by 480 on a screen of ratio 3 becomes a canvas of
    // 1280 by 960.
    const ratio = Math.min(2, devicePixelRatio || 1);
    this.width = width;
    this.height = height;
    Object.assign(this.canvas, { width: Math.round(width * ratio), height: Math.round(height * ratio) });
    // Setting a canvas's width or height resets its context, so the scale has to come afterwards.
    // From here on drawing is in the units of width and height, not in canvas pixels.
    this.ctx.setTransform(ratio, 0, 0, ratio, 0, 0);
  }

  nextCamera(): void {
    // The remainder leads from the last camera back to the first.
    this.cameraMode = cameras[(cameras.indexOf(this.cameraMode) + 1) % cameras.length]!;
  }

  /** A new race begins in clear air. */
  clear(): void {
    // Ending the lives is enough: drawParticles passes over such slots, and puff overwrites their
    // other fields.
    for (const particle of this.particles) particle.life = 0;
  }

  render(race: TarmakPhysics, seconds: number): void {
    const { ctx: pen, width, height, cameraMode } = this;
    // Without an area nothing can be projected; the clock and the puffs stand still too until
    // resize has given both sides.
    if (!width || !height) return;
    this.time += seconds;
    const { player, rival, weather } = race;
    const look = looks[weather];
    this.rivalColours = race.opponent?.colours;
    // Without a rung the plate is 7 + 4 = 11. Rung 0 is kept by ?? and gives 7.
    this.rivalPlate = String(7 + (race.rung ?? 4));
    this.rivalBody = race.opponent?.body ?? 'coupe';
    pen.clearRect(0, 0, width, height);
    this.flashShiftLight(race, seconds);
    const isSideways = cameraMode === 'trackside';
    const isCockpit = cameraMode === 'cockpit';
    const fence = this.fence(player);
    const p = this.computeProjection(player);
    if (isSideways) this.seeFromFence(race, fence, look);
    else this.seeFromBehind(race, p, look);
    // New puffs join before drawParticles, which each branch below calls once. It moves the puffs
    // as well as drawing them, so a second call in one frame would age them twice.
    this.emit(race, seconds);
    if (isCockpit) {
      this.drawParticles(seconds);
      if (race.gameMode === 'race') this.drawRivalFromCockpit(player, rival, width, height, p);
      this.drawBonnet(player);
      const mirror = { x: width * 0.72, y: height * 0.14, width: width * 0.15, height: height * 0.11 };
      drawMirror(pen, player, mirror, look, this.time);
    } else if (!isSideways) {
      // The car nearer to the camera must be painted last: a rival who is behind covers the
      // player, one level or ahead is covered by him.
      const rivalIsNear = rival.pos < player.pos;
      if (race.gameMode === 'race' && !rivalIsNear) this.drawRivalInChase(player, rival, width, height, p);
      // The 0.78 is the ground height the chase projection gives to player.pos; the two must
      // change together, or the tyres leave the road.
      this.drawCarOnTrack(player, spot(p, -lane, player.pos).x, height * 0.78, 1.2, playerColours[0], true);
      if (race.gameMode === 'race' && rivalIsNear) this.drawRivalInChase(player, rival, width, height, p);
      this.drawParticles(seconds);
    } else {
      this.drawParticles(seconds);
      drawNearFence(pen, fence, look);
    }
    this.drawHaze(look);
    if (this.isBare) return;
    // The large tree stays until 1.2 seconds into the run. From then on seeFromBehind draws a
    // small one at its place on the strip.
    if (!race.player.hasLaunched || race.player.runTime < 1.2)
      drawTree(pen, race, isCockpit ? width * 0.5 : width * 0.5, 78, height * 0.36);
    // While flash time is left, the light is on for 0.07 of every 0.12 seconds.
    drawInstruments(pen, race, {
      width,
      height,
      isCockpit,
      isFlashing: this.shiftLightFlash > 0 && this.time % 0.12 < 0.07,
    });
    drawHint(pen, hintOf(race), width);
  }

  private drawHaze({ haze }: Look): void {
    const { ctx: pen, width, height } = this;
    // Full haze down to 0.6 × 0.75 = 0.45 of the height, then fading out at 0.75. The last stop
    // keeps the colour and changes only the opacity, '#f0e6dc50' to '#f0e6dc00', so a haze must be
    // written with six colour digits first.
    const air = pen.createLinearGradient(0, 0, 0, height * 0.75);
    air.addColorStop(0, haze);
    air.addColorStop(0.6, haze);
    air.addColorStop(1, `${haze.slice(0, 7)}00`);
    pen.fillStyle = air;
    pen.fillRect(0, 0, width, height * 0.75);
  }

  private flashShiftLight({ player, setup }: TarmakPhysics, seconds: number): void {
    // Counted down first and refilled while the revs are high, so the light outlasts them by up to
    // 0.2 seconds.
    this.shiftLightFlash = Math.max(0, this.shiftLightFlash - seconds);
    // The lower limit wins: a limiter at 7800 lights from 7400, one at 8200 from 7550. From gear 4
    // on there is no signal.
    if (player.rpm > Math.min(7550, setup.revLimiter - 400) && player.hasLaunched && player.gear < 4)
      this.shiftLightFlash = 0.2;
  }

  // ── Cameras ──

  private computeProjection(player: CarState): Projection {
    const { width, height, cameraMode, time } = this;
    // A share of the height: at 600 pixels the horizon trembles by at most about 1.3.
    const shake = Math.sin(time * 61) * clamp(player.speed / 320) * 0.0022;
    // In both views eye lies reach feet behind the car, so player.pos has the factor 1 and stands
    // at the height given by at. The cockpit looks along the player's own lane, the chase camera
    // along the middle of the strip. In the cockpit a lifted nose pushes the horizon down the
    // picture, and the open chute pulls it up.
    return cameraMode === 'cockpit'
      ? project(width, height, {
          eye: player.pos - 22,
          reach: 22,
          at: 0.76,
          side: -lane,
          horizon: 0.37 + shake + player.lift * 0.05 - chuteShare(player) * clamp(player.speed / 300) * 0.03,
          size: 0.0407,
        })
      : project(width, height, {
          eye: player.pos - 26,
          reach: 26,
          at: 0.78,
          side: 0,
          horizon: 0.36 + shake,
          size: 0.0465,
        });
  }

  private fence({ pos, speed, coasted }: CarState): Fence {
    const { width, height } = this;
    // The picture is 50 feet wide in the nearer lane, whatever the canvas measures.
    const foot = width / 50;
    // Behind the finish one looks at what hangs behind the car; on the title it drives beside the page.
    const ahead = this.isBare ? -13 : mix(mix(5, 13, clamp(speed / 250)), -11, smooth(0.1, 1.3, coasted));
    return { width, height, foot, at: pos + ahead };
  }

  private seeFromBehind(race: TarmakPhysics, p: Projection, look: Look): void {
    const { ctx: pen, width, time } = this;
    const { player } = race;
    drawSky(pen, width, p.horizonY, look, time);
    drawStrip(pen, p, look);
    new Besides(pen, p, look).draw();
    this.place = (across, pos, up) => {
      // Places behind the eye, or less than 4 feet before it, would be blown up enormously, so
      // they count as unseen.
      if (pos - p.eye < 4) return undefined;
      const { x, y, s } = spot(p, across, pos);
      return { x, y: y - up * p.foot * s, foot: p.foot * s };
    };
    // The tree stands 22 feet past the start on the middle line. It is left out while 9 feet there
    // make 12 pixels or fewer, and once the eye has come within 4 feet of it.
    const tree = this.place(0, 22, 0);
    if (tree && tree.foot * 9 > 12 && (this.isBare || player.runTime >= 1.2))
      drawTree(pen, race, tree.x, tree.y - tree.foot * 9.5, tree.foot * 8.5);
  }

  private seeFromFence(race: TarmakPhysics, view: Fence, look: Look): void {
    const { ctx: pen, height, time } = this;
    drawFence(pen, view, look, time);
    // Only the sign of across matters from the side: it picks the lane, with its height and scale.
    this.place = (across, pos, up) => {
      const { y, s } = across < 0 ? fenceLanes.player : fenceLanes.rival;
      return { x: along(view, pos, s), y: height * y - up * view.foot * s, foot: view.foot * s };
    };
    // With drawFromSide's 0.62, the 244 units between the axles come to 244 × 0.62 / 16, about 9.5
    // feet of the nearer lane.
    const size = view.foot / 16;
    const colours = race.opponent?.colours ?? ([rivalColour, '#f4efe0'] as const);
    if (race.gameMode === 'race') {
      const { y, s } = fenceLanes.rival;
      // From the side pos is the nose, so the drawing is centred 6 feet further back. Its rear
      // axle then lies about 10 feet behind the nose, where emit lets the smoke rise.
      const x = along(view, race.rival.pos - 6, s);
      if (x > -300 && x < view.width + 300)
        drawFromSide(pen, race.rival, {
          x,
          y: height * y,
          size: size * s,
          colours,
          number: this.rivalPlate,
          body: this.rivalBody,
        });
    }
    drawFromSide(pen, race.player, {
      x: along(view, race.player.pos - 6, 1),
      y: height * fenceLanes.player.y,
      size,
      colours: playerColours,
      number: '540',
    });
  }

  // ── Cars ──

  drawRivalInChase(player: CarState, rival: CarState, _width: number, height: number, projection: Projection): void {
    // Feet from the chase camera, which is 26 behind the player; this and the 0.78 below repeat
    // computeProjection and must follow it.
    const away = 26 + (rival.pos - player.pos);
    if (away < 7 || away > 900) return;
    // At 52 feet the scale is 0.5 and the tyres stand halfway between horizon and 0.78. Beyond
    // some 433 feet the floor of 0.06 keeps a far rival visible, up to 900.
    const scale = Math.max(0.06, 26 / away);
    const y = projection.horizonY + (0.78 * height - projection.horizonY) * scale;
    if (y > 0.96 * height) return;
    this.drawCarOnTrack(rival, rivalLaneX(projection, y, height), y, 1.2 * scale, rivalColour, false);
  }

  drawRivalFromCockpit(
    player: CarState,
    rival: CarState,
    _width: number,
    height: number,
    projection: Projection,
  ): void {
    const ahead = rival.pos - player.pos;
    if (ahead < -18 || ahead > 700) return;
    // The same perspective with the cockpit's 22 feet and 0.76. The floor of 8 feet keeps the
    // divisor well above zero, since ahead may go down to -18.
    const scale = 22 / Math.max(8, ahead + 22);
    const y = projection.horizonY + (0.76 * height - projection.horizonY) * scale;
    if (y > 0.92 * height) return;
    this.drawCarOnTrack(rival, rivalLaneX(projection, y, height), y, Math.min(1.35, 1.05 * scale), rivalColour, false);
  }

  /** From behind, its tyres at this place; somebody of the ladder brings paint of his own. */
  drawCarOnTrack(car: CarState, x: number, y: number, size: number, colour: string, isPlayer: boolean): void {
    const { ctx: pen, height } = this;
    const [body, stripe] = isPlayer ? playerColours : (this.rivalColours ?? [colour, '#f4efe0']);
    // The width follows the picture's height, not its width, as the projection's foot does. At 600
    // pixels and size 1.2 it is about 220.
    const wide = size * 0.305 * height;
    const high = (wide * 270) / 360;
    const shakes = car.throttle * Math.sin(this.time * 90) * size * (car.speed > 2 || car.lineLock ? 1.1 : 0.4);
    const squat = 1 + car.lift * 0.07;
    pen.drawImage(
      isPlayer ? rearView(body, stripe, '540') : rearView(body, stripe, this.rivalPlate, this.rivalBody),
      x - wide / 2,
      y - (high * 252 * squat) / 270 + shakes,
      wide,
      high * squat,
    );
    const open = chuteShare(car);
    // Below size 0.1 a chute is left out; in the chase view that is a rival more than about 312
    // feet from the camera.
    if (open === 0 || size < 0.1) return;
    const sway = Math.sin(this.time * 5.3 + size) * wide * 0.06;
    drawChuteAlong(pen, [x + sway, y - high * 1.04], [x, y - high * 0.3], wide * 0.42, open);
  }

  /** What the driver has before him: bonnet, blower, and the dashboard on which the instruments lie. */
  private drawBonnet(player: CarState): void {
    const { ctx: pen, width, height, time } = this;
    const rise = player.lift * height * 0.06 - Math.sin(time * 80) * player.throttle * 1.2;
    const middle = width / 2;
    const top = height * 0.6 - rise;
    const bottom = height * 0.8;
    const paint = pen.createLinearGradient(0, top, 0, bottom);
    paint.addColorStop(0, shaded(playerColours[0], 0.35));
    paint.addColorStop(1, shaded(playerColours[0], -0.35));
    // Points are x and y in turn, going round the shape. The first lineTo on an empty path merely
    // sets the starting point, and fill closes the outline.
    const quad = (fill: string | CanvasGradient, points: number[]) => {
      pen.fillStyle = fill;
      pen.beginPath();
      for (let at = 0; at < points.length; at += 2) pen.lineTo(points[at]!, points[at + 1]!);
      pen.fill();
    };
    quad(paint, [
      middle - width * 0.19,
      top,
      middle + width * 0.19,
      top,
      middle + width * 0.42,
      bottom,
      middle - width * 0.42,
      bottom,
    ]);
    for (const side of [-1, 1])
      quad(playerColours[1], [
        middle + side * width * 0.115,
        top,
        middle + side * width * 0.145,
        top,
        middle + side * width * 0.29,
        bottom,
        middle + side * width * 0.215,
        bottom,
      ]);
    const hat = pen.createLinearGradient(0, top - 60, 0, top + 30);
    hat.addColorStop(0, '#f0f3f6');
    hat.addColorStop(1, '#737c86');
    quad('#23272d', [middle - 62, top + 26, middle + 62, top + 26, middle + 74, bottom, middle - 74, bottom]);
    const beat = Math.sin(time * 70) * player.throttle;
    quad(hat, [
      middle - 52,
      top - 34 + beat,
      middle + 52,
      top - 34 + beat,
      middle + 62,
      top + 30 + beat,
      middle - 62,
      top + 30 + beat,
    ]);
    // The red bars are the flaps of the intake: 13 pixels high with the throttle closed, 4 high
    // and 9 further up with it fully open.
    for (const x of [-34, 0, 34]) {
      pen.fillStyle = '#15171b';
      pen.beginPath();
      pen.roundRect(middle + x - 14, top - 24 + beat, 28, 30, 5);
      pen.fill();
      pen.fillStyle = '#b3261e';
      pen.fillRect(middle + x - 11, top - 10 - player.throttle * 9 + beat, 22, 4 + (1 - player.throttle) * 9);
    }
    // Painted after the bonnet and blower, whose lower ends it hides.
    const dash = pen.createLinearGradient(0, height * 0.74, 0, height);
    dash.addColorStop(0, '#3a3e45');
    dash.addColorStop(0.15, '#1b1d21');
    dash.addColorStop(1, '#0b0c0e');
    pen.fillStyle = dash;
    pen.beginPath();
    pen.moveTo(0, height * 0.84);
    pen.quadraticCurveTo(middle, height * 0.7, width, height * 0.84);
    pen.lineTo(width, height);
    pen.lineTo(0, height);
    pen.fill();
    pen.strokeStyle = '#14161a';
    pen.lineWidth = width * 0.028; // The cage.
    pen.beginPath();
    pen.moveTo(-6, height * 0.88);
    pen.lineTo(width * 0.1, -10);
    pen.moveTo(width + 6, height * 0.88);
    pen.lineTo(width * 0.9, -10);
    pen.stroke();
    // Stroking keeps the path, so the same two bars get a thin bright line along their middle.
    pen.strokeStyle = '#4a4f57';
    pen.lineWidth = 2;
    pen.stroke();
  }

  // ── Smoke and fire ──

  private emit(race: TarmakPhysics, seconds: number): void {
    const cars: [CarState, number][] = [[race.player, -lane]];
    if (race.gameMode === 'race') cars.push([race.rival, lane]);
    // From behind, the tyres are drawn where the car is; from the side, its nose is there.
    const back = this.cameraMode === 'trackside' ? 10 : 1;
    // Smoke is owed by time, 46 rounds a second, and the fraction is carried over: at 60 frames a
    // second 0.77 a frame, so some frames give none. Two cars burning out keep about 2 × 46 × 1.9
    // = 175 puffs alive, just within the pool of 180.
    this.owed += seconds * 46;
    for (; this.owed >= 1; this.owed--) {
      for (const [car, across] of cars) {
        // A burnout happens before the start line, with the line lock on and some throttle; its
        // puffs are larger and last longer than those of wheelspin or launch.
        const burns = car.lineLock && car.throttle > 0.3 && car.pos < 0;
        const smokes = burns || car.spin > 7 || (car.hasLaunched && car.runTime < 0.7);
        if (!smokes) continue;
        const side = Math.random() < 0.5 ? -2.7 : 2.7;
        const wild = () => Math.random() - 0.5;
        this.puff(
          'smoke',
          [across + side, car.pos - back + wild(), 0.6],
          [wild() * 5 + side * 0.6, car.speed * 0.25 - 5 + wild() * 4, 2.2 + Math.random() * 2],
          burns ? 3 : 2.2,
          burns ? 1.9 : 1.1,
        );
      }
    }
    const { player } = race;
    // Fire comes once per shift, on the frame where shiftTime becomes positive; hence wasShifting
    // must be updated on every frame. The nitrous chance of seconds × 60 gives about 60 pairs a
    // second at 60 frames or more.
    const isShifting = player.shiftTime > 0;
    const hasShot = player.nitrousActive && player.bottle > 0 && player.hasLaunched;
    if ((isShifting && !this.wasShifting) || (hasShot && Math.random() < seconds * 60))
      for (const side of [-1.5, 1.5])
        this.puff(
          isShifting ? 'fire' : 'nitrous',
          [-lane + side, player.pos - back, 1.5],
          [side * 0.6, player.speed * 0.99, 0],
          isShifting ? 1.2 : 0.35 + Math.random() * 0.35,
          isShifting ? 0.18 : 0.1,
        );
    this.wasShifting = isShifting;
  }

  private puff(
    kind: Particle['kind'],
    [across, pos, up]: [number, number, number],
    goes: Particle['goes'],
    size: number,
    span: number,
  ): void {
    const particle = this.particles[this.next]!;
    this.next = (this.next + 1) % this.maxParticles;
    Object.assign(particle, { kind, across, pos, up, goes, size, life: span, span });
  }

  private drawParticles(seconds: number): void {
    const { ctx: pen, width } = this;
    for (const particle of this.particles) {
      if (particle.life <= 0) continue;
      particle.life -= seconds;
      const { goes, kind, span } = particle;
      particle.across += goes[0] * seconds;
      particle.pos += goes[1] * seconds;
      particle.up += goes[2] * seconds;
      // 0 for a new puff, 1 at its end. Life may just have dropped below zero, hence the clamp.
      const age = clamp(1 - particle.life / span);
      const place = this.place(particle.across, particle.pos, particle.up);
      if (!place) continue;
      const isSmoke = kind === 'smoke';
      // Half the drawn width, in pixels. Smoke swells to 4.2 times its first size, flames keep
      // theirs.
      const size = particle.size * (isSmoke ? 1 + age * 3.2 : 1) * place.foot;
      if (size < 1 || place.x < -size || place.x > width + size) continue;
      // From behind one looks through the smoke, or nobody would see his own car.
      const isThin = this.cameraMode !== 'trackside';
      // Smoke close to the camera thins out: where a foot is 0.06 of the height the factor is 0.34
      // × 0.8 = 0.27, and from 0.108 on it is nothing.
      const thins = isThin ? 0.34 * clamp(1.8 - place.foot / (this.height * 0.06)) : 0.8;
      // Smoke fades in over the first eighth of its life and then out; a flame starts at full
      // strength.
      pen.globalAlpha = isSmoke ? Math.min(1, age * 8) * (1 - age) * thins : 1 - age;
      if (!isSmoke) pen.globalCompositeOperation = 'lighter';
      pen.drawImage(
        isSmoke ? smokePuff() : flame(kind === 'nitrous'),
        place.x - size,
        place.y - size,
        size * 2,
        size * 2,
      );
      // Put back at once, or smoke later in the pool would add light like fire.
      pen.globalCompositeOperation = 'source-over';
    }
    pen.globalAlpha = 1;
  }

  forget(): void {
    forgetPictures();
  }
}

/** The middle of the rival's lane at a height of the picture. */
function rivalLaneX({ horizonY, rivalLaneTopX, rivalLaneBotX }: Projection, y: number, height: number): number {
  // In the projection x and y both grow in step with the factor, so a straight mix between horizon
  // and bottom edge meets the lane exactly.
  return mix(rivalLaneTopX, rivalLaneBotX, clamp((y - horizonY) / (height - horizonY)));
}
