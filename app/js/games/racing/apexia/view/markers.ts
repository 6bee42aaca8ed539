/*
 * Draws what guides the driver through the 3D streets. While a race is on, that is the next gates
 * and the arrows of the ideal line; otherwise beams, rings and glows mark events, outposts and
 * stunts. A waypoint gets its beam in both cases. The one thing kept between frames is the table
 * of wanted speeds for the current race; the rest is worked out anew from the game and the camera
 * at each draw.
 */
import { PLAIN } from '../cars/skin-layout.ts';
import { clamp, hexRgb, lerp } from '../core/math.ts';
import { M4 } from '../core/matrices.ts';
import type { Game } from '../drive/game.ts';
import { accTable } from '../festival/acceleration.ts';
import { isOpen } from '../festival/contest.ts';
import { TYPES } from '../festival/events.ts';
import type { Race } from '../festival/race.ts';
import { speeds } from '../festival/rival.ts';
import { STUNT_NAMES } from '../festival/stunts.ts';
import { Batch, col, MAT, type Place } from '../scene/batch.ts';
import type { CameraInput, CameraMatrices, Renderer } from './renderer.ts';

/** Two inflated pillars and a band between them; the middle of the street is at the origin. */
function arch(colour: string, half: number): Batch {
  const b = new Batch(256);
  b.uvw = PLAIN;
  const [main, pale] = [col(colour), col('#f4f4f0')];
  for (const side of [-1, 1]) {
    b.cyl(side * half, 0, 0, 0.46, 4.7, 12, main, MAT.LAMP, { r2: 0.4 });
    // The radius of 0.475 is a little more than the pillar's 0.46, so the pale bands stand out
    // from it instead of flickering in the same surface.
    for (const y of [1.1, 2.4, 3.7]) b.cyl(side * half, y, 0, 0.475, 0.34, 12, pale, MAT.LAMP);
    b.box(side * half, 0.12, 0, 0.7, 0.12, 0.7, col('#2a2c30'));
  }
  b.box(0, 4.85, 0, half + 0.4, 0.42, 0.36, main, MAT.LAMP);
  // The stripes are 0.01 larger than the band in height and depth, for the same reason as the pale
  // rings. With half = 6 they run from -5.6 to 5.4 and stay within the pillars.
  for (let x = -half + 0.4; x < half; x += 1.1) b.box(x, 4.85, 0, 0.18, 0.43, 0.37, pale, MAT.LAMP);
  return b;
}

/** What the festival has put on the streets for whoever drives: gates, lines and places to begin. */
export class Markers {
  /**
   * Wanted speeds by index of the route point, kept together with the race they were worked out
   * for.
   */
  private line: { race: Race; most: Float32Array } | undefined;

  draw(r: Renderer, game: Game, cam: CameraInput, C: CameraMatrices, time: number): void {
    const { race } = game;
    if (race) this.course(r, game, race, time);
    else this.places(r, game, cam, C, time);
    if (game.waypoint)
      this.beam(
        r,
        [game.waypoint.x, game.world.terrainH(game.waypoint.x, game.waypoint.z), game.waypoint.z],
        [1, 0.45, 0.15],
        cam,
        C,
        1,
      );
  }

  private course(r: Renderer, game: Game, race: Race, time: number): void {
    const { gl, gpu } = r;
    const { route, checkS, nextCheck } = race;
    const { u } = r.use('thing');
    gpu.bind(0, r.tex('white'));
    // Shows the next gate and the one after it. Once nextCheck has reached the end of the list,
    // the loop has nothing to draw.
    for (let at = nextCheck; at < Math.min(checkS.length, nextCheck + 2); at++) {
      const p = route.point(checkS[at]!);
      const isLast = at === checkS.length - 1;
      const colour = isLast ? '#f0306a' : at === nextCheck ? '#ffb020' : '#8a7440';
      // Whole numbers keep the count of different arch meshes small, as the width is part of the
      // mesh name: hw 5 gives 6.4 and so 6, hw 5.2 gives 6.6 and so 7.
      const half = Math.round(p.hw + 1.4);
      gl.uniformMatrix4fv(u.uModel!, false, M4.pose([p.x, p.y, p.z], Math.atan2(p.tx, -p.tz)));
      gpu.draw(r.mesh(`arch|${colour}|${half}`, () => arch(colour, half)));
      // The gate after the next one gets its arch but no lights, so that the eye goes to the
      // nearer one.
      if (at !== nextCheck) continue;
      // To be seen over the roofs and round the corner.
      const side = p.hw + 1.5;
      for (const way of [-side, side]) {
        // (-tz, tx) points across the road, so this steps sideways from its middle to either edge.
        const [x, z] = [p.x - p.tz * way, p.z + p.tx * way];
        r.sprite('beacon', true, [x, p.y + 12, z], [p.tx * 1.2, 0, p.tz * 1.2], [0, 12, 0], [0.2, 0.55, 1, 1]);
      }
      r.sprite('gate', false, [p.x, p.y + 6.5, p.z], [-p.tz * side, 0, p.tx * side], [0, 0.9, 0], [1, 1, 1, 0.85]);
    }
    if (game.settings.line !== 'off' && race.state !== 'done') this.ideal(r, game, race, time);
  }

  /** Arrows on the road: green where one may go on, red where one must brake. */
  private ideal(r: Renderer, game: Game, race: Race, time: number): void {
    const { veh, settings } = game;
    // Compared by identity: a new race object brings a new table, and within one race the car's
    // spec and the wetness count as they were when the table was made.
    if (this.line?.race !== race) {
      const most = speeds(race.route, veh.spec, accTable(veh.spec), { grip: 0.62, brake: 0.55 }, race.wet);
      this.line = { race, most };
    }
    const { route } = race;
    const here = race.pProg;
    // Subtracting the remainder pins the arrows to the road while the car moves past them. With
    // here = 12 the first is 7 ahead, at 19; with here = 14 it is 5 ahead, still at 19.
    for (let ahead = 9 - ((here + time * 0) % 5); ahead < 115; ahead += 5) {
      const p = route.point(here + ahead);
      const wanted = this.line.most[p.i]!;
      // How far the speed is off, from -1 to 1. With 30 wanted the full scale is 6.6, so a speed
      // of 33 gives 0.45; the floor of 4 keeps slow corners from jumping between the extremes.
      const over = clamp((veh.speed - wanted) / Math.max(4, wanted * 0.22), -1, 1);
      if (settings.line === 'brake' && over < -0.1) continue;
      // A second point 2 further on, with its own sideways offset, gives the direction of the
      // driving line rather than that of the road's middle.
      const q = route.point(here + ahead + 2);
      const [x, z] = [p.x - p.tz * p.line, p.z + p.tx * p.line];
      const [dx, dz] = [q.x - q.tz * q.line - x, q.z + q.tx * q.line - z];
      // Two points in the same place would otherwise divide by zero.
      const length = Math.hypot(dx, dz) || 1;
      const [fx, fz] = [dx / length, dz / length];
      // Full strength reaches to 55 ahead and fades to nothing at 115; close to the car it weakens
      // too, to half at 7 ahead.
      const fade = clamp((115 - ahead) / 60, 0, 1) * clamp(ahead / 14, 0.2, 1);
      const k = (over + 1) / 2;
      // Red rises in the first half of k and green falls in the second: k = 0 is green, 0.5 yellow
      // with both high, 1 red.
      const colour = [lerp(0.15, 1, clamp(k * 2, 0, 1)), lerp(0.95, 0.1, clamp(k * 2 - 1, 0, 1)), 0.2] as const;
      // The long axis is 1.2 and q lies 2 ahead, so 0.6 of the rise between them tilts the arrow
      // with the slope. The lift of 0.07 keeps it out of the road surface.
      r.sprite(
        'chevron',
        false,
        [x, p.y + 0.07, z],
        [-fz * 0.42, 0, fx * 0.42],
        [fx * 1.2, (q.y - p.y) * 0.6, fz * 1.2],
        [...colour, 0.62 * fade],
      );
    }
  }

  private places(r: Renderer, game: Game, cam: CameraInput, C: CameraMatrices, time: number): void {
    const { profile, world } = game;
    for (const ev of game.events) {
      const [x, z] = ev.via[0]!;
      const away = Math.hypot(x - cam.x, z - cam.z);
      // Distance is taken from the camera. A finished prologue disappears, whereas other events
      // stay and merely get a dimmer beam once won.
      if (away > 900 || !isOpen(profile, ev) || (ev.id === 'prologue' && profile.prologue)) continue;
      const y = world.ground(x, z, 60);
      const colour = hexRgb(TYPES[ev.type].col);
      this.beam(r, [x, y, z], colour, cam, C, profile.results[ev.id]?.place === 1 ? 0.45 : 1);
      if (away < 160) this.ring(r, x, y, z, colour, 5.5 + Math.sin(time * 2) * 0.3);
    }
    for (const out of world.map.OUTPOSTS)
      if (Math.hypot(out.x - cam.x, out.z - cam.z) < 200)
        this.ring(
          r,
          out.x,
          world.ground(out.x, out.z, 60),
          out.z,
          profile.outposts.includes(out.id) ? [0.9, 0.95, 1] : [0.4, 0.45, 0.5],
          7,
        );
    for (const stunt of game.stuntDefs) {
      // The first place that is known counts: the jump's own, then `at`, then `a`. A stunt that
      // has neither of the first two must have `a`.
      const [x, z] = world.jumps.get(stunt.id) ?? stunt.at ?? stunt.a!;
      if (Math.hypot(x - cam.x, z - cam.z) > 260) continue;
      const colour = hexRgb(STUNT_NAMES[stunt.kind].col);
      const y = world.ground(x, z, 60);
      for (let k = 0; k < 3; k++)
        r.billboard(
          'glow',
          true,
          [x, y + 3.4 + k * 0.5, z],
          0.34,
          [colour[0] * 0.7, colour[1] * 0.7, colour[2] * 0.7, 0.7],
          C,
        );
    }
  }

  private ring(
    r: Renderer,
    x: number,
    y: number,
    z: number,
    colour: readonly [number, number, number],
    size: number,
  ): void {
    r.sprite(
      'ring',
      true,
      [x, y + 0.09, z],
      [size, 0, 0],
      [0, 0, size],
      [colour[0] * 0.8, colour[1] * 0.8, colour[2] * 0.8, 0.8],
    );
  }

  /** Light that stands up from a place, to be seen over the roofs. */
  private beam(
    r: Renderer,
    [x, y, z]: Place,
    [red, green, blue]: Place,
    cam: CameraInput,
    { view }: CameraMatrices,
    k: number,
  ): void {
    const away = Math.hypot(x - cam.x, z - cam.z);
    const near = clamp((away - 8) / 40, 0, 1);
    // Fades at both ends: nothing within 8, full from 48 to 600, nothing again at 1100. At 28 away
    // with k = 1 the share is 0.34 * 0.5 = 0.17.
    const share = 0.34 * k * near * clamp((1100 - away) / 500, 0, 1);
    if (share <= 0.01) return;
    // Widens with distance so that a far beam does not shrink to a hair: 1.4 at 100, 4.4 at 600.
    const wide = 0.8 + away * 0.006;
    // Elements 0 and 8 of the view matrix are the level parts of the camera's right-hand axis. The
    // beam therefore turns to face the camera about the vertical and stays upright.
    r.sprite(
      'beam',
      true,
      [x, y + 34, z],
      [view[0]! * wide, 0, view[8]! * wide],
      [0, 36, 0],
      [red * share, green * share, blue * share, share],
    );
  }
}
