/*
 * Builds and draws the vehicles that nobody steers: parked cars, the tram, local trains and a
 * biplane. Parked cars are sorted into map squares once, at construction, so that a frame looks
 * only at the nine squares round the camera. Local trains and the circling plane have no stored
 * position, as both follow from the clock; the tram and a race's special opponent bring theirs
 * with them. The shapes go to the renderer under fixed names, and the race train and plane share
 * theirs with the everyday ones.
 */
import { BY_ID } from '../cars/catalogue.ts';
import { PLAIN } from '../cars/skin-layout.ts';
import { hexRgb, type Point } from '../core/math.ts';
import { M4 } from '../core/matrices.ts';
import type { Game } from '../drive/game.ts';
import { WHITE } from '../pictures/marks.ts';
import { Batch, col, MAT } from '../scene/batch.ts';
import { tq, WIN } from '../scene/mark-shapes.ts';
import { CHUNK } from '../scene/scene.ts';
import { TRAM, type Tram } from '../traffic/tram.ts';
import type { Parked } from '../world/records.ts';
import type { World } from '../world/world.ts';
import type { CarDrawing, CarState } from './car-drawing.ts';
import type { Environment } from './light.ts';
import type { CameraInput, CameraMatrices, Renderer } from './renderer.ts';

/** A carriage of the local train; its ends look along z. */
function carriage(): Batch {
  const b = new Batch(256);
  b.uvw = PLAIN;
  const yellow = col('#e0b028');
  const red = col('#a8302a');
  // Boxes take half sizes, so a carriage is 19.8 long. The trains place theirs 20.6 apart, which
  // leaves a gap of 0.8.
  b.box(0, 1.5, 0, 1.5, 0.75, 9.9, red);
  b.box(0, 2.7, 0, 1.5, 0.46, 9.9, yellow);
  b.box(0, 3.55, 0, 1.5, 0.42, 9.9, yellow);
  b.box(0, 4.05, 0, 1.34, 0.12, 9.8, col('#8a8e90'));
  // Windows sit just outside the walls at 1.5, since a pane in the same plane would flicker.
  for (const side of [-1.512, 1.512])
    for (let z = -8.4; z <= 8.4; z += 2.1) b.box(side, 2.95, z, 0.01, 0.42, 0.8, col('#2c3a44'), MAT.WINDOWS);
  for (const z of [-6.6, 6.6]) b.box(0, 0.5, z, 1.2, 0.35, 1.6, col('#26282a'));
  for (const z of [-9.92, 9.92]) b.box(0, 3, z, 1, 0.5, 0.02, col('#22303a'), MAT.WINDOWS);
  return b;
}

/** The tenth, with its nose towards −z; both ends look alike. */
function tram(): Batch {
  const b = new Batch(128);
  // The tram is drawn with the 'marks' picture bound, because its faces come from there; its plain
  // boxes therefore need WHITE instead of the PLAIN used by the other shapes.
  b.uvw = WHITE;
  const [x, z, low, high] = [TRAM.width / 2, TRAM.length / 2, 0.55, 2.95];
  // Both corners are given from left to right as seen from outside. Swapping them would mirror the
  // picture and turn the face inwards.
  const face = (region: 'tram_side' | 'tram_front', [ax, az]: Point, [bx, bz]: Point) =>
    tq(
      b,
      region,
      [
        [ax, low, az],
        [bx, low, bz],
        [bx, high, bz],
        [ax, high, az],
      ],
      WIN(0.8),
      MAT.WINDOWS,
    );
  face('tram_front', [x, -z], [-x, -z]);
  face('tram_front', [-x, z], [x, z]);
  face('tram_side', [x, z], [x, -z]);
  face('tram_side', [-x, -z], [-x, z]);
  const dark = col('#26282a');
  b.box(0, high + 0.06, 0, x - 0.06, 0.08, z - 0.1, col('#c9ccd0'));
  b.box(0, low - 0.02, 0, x - 0.05, 0.04, z - 0.05, dark);
  for (const at of [-3.4, 3.4]) b.box(0, 0.34, at, 0.95, 0.26, 1.2, dark);
  // The bow that slides along the wire.
  b.beam([0, high + 0.1, 0.9], [0, 4.5, -0.2], 0.05, dark);
  b.beam([0, 4.5, -0.2], [0, 5.78, 0.7], 0.05, dark);
  b.beam([-0.8, 5.78, 0.7], [0.8, 5.78, 0.7], 0.05, dark);
  return b;
}

/** A small biplane with its nose towards −z. */
export function buildPlane(): Batch {
  const b = new Batch(512);
  b.uvw = PLAIN;
  const body = col('#e8e4d8');
  const red = col('#c8302a');
  b.box(0, 0, 0, 0.9, 1, 6, body);
  b.box(0, 0.2, -6.4, 0.8, 0.8, 0.5, red);
  b.box(0, 1.9, -1.5, 9, 0.12, 1.2, body);
  b.box(0, -0.9, -1.4, 7.5, 0.12, 1.1, body);
  // Struts that join the lower wing at -0.9 to the upper one at 1.9.
  for (const x of [-5, 5]) b.beam([x, -0.9, -1.4], [x, 1.9, -1.4], 0.08, col('#2a2a2a'));
  b.box(0, 0.6, 5.8, 2.6, 0.08, 0.7, red);
  b.box(0, 1.5, 5.9, 0.08, 1.1, 0.6, red);
  b.box(0, 0.8, -3.6, 0.7, 0.5, 0.8, col('#40505a'), MAT.GLASS);
  for (const x of [-1.2, 1.2]) b.box(x, -1.7, -2.2, 0.1, 0.5, 0.1, col('#2a2a2a'));
  return b;
}

/** What goes its own way: trains, an aeroplane, and cars that nobody drives. */
export class MovingThings {
  /**
   * Parked cars by map square. Filled in the constructor alone, so a car added to the world's list
   * or moved to another square afterwards would not be found here.
   */
  private readonly parkedBy = new Map<number, Parked[]>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    for (const car of world.parked) {
      const key = this.key(Math.floor(car.x / CHUNK), Math.floor(car.z / CHUNK));
      const list = this.parkedBy.get(key);
      if (list) list.push(car);
      else this.parkedBy.set(key, [car]);
    }
  }
  private key(ix: number, iz: number): number {
    // Packs two indices into one number, unique while iz stays between -500 and 499. Square (2,
    // -3) becomes 502 * 1000 + 497 = 502497.
    return (ix + 500) * 1000 + iz + 500;
  }

  /**
   * Draws at most `most` parked cars and returns the states it drew, nearest first.
   */
  drawParked(cars: CarDrawing, cam: CameraInput, C: CameraMatrices, most: number): CarState[] {
    const [ix, iz] = [Math.floor(cam.x / CHUNK), Math.floor(cam.z / CHUNK)];
    const seen: [number, Parked][] = [];
    for (let dz = -1; dz <= 1; dz++) {
      for (let dx = -1; dx <= 1; dx++) {
        for (const car of this.parkedBy.get(this.key(ix + dx, iz + dz)) ?? []) {
          const away = Math.hypot(car.x - cam.x, car.z - cam.z);
          if (away > 190) continue;
          // The box reaches 2.6 to every side whatever the yaw, so a car parked at an angle is not
          // cut off at the edge of the picture.
          if (M4.boxVisible(C.planes, car.x - 2.6, car.y - 0.5, car.z - 2.6, car.x + 2.6, car.y + 2.2, car.z + 2.6))
            seen.push([away, car]);
        }
      }
    }
    // Nearest first, so that the limit drops the farthest cars.
    seen.sort((one, other) => one[0] - other[0]);
    // Here `col` is the car's own colour and hides the imported function of that name. The id must
    // be in the catalogue, and paint2 and livery are left out altogether when it has none.
    const drawn = seen.slice(0, most).map(([away, { id, x, y, z, yaw, col }]): CarState => {
      const { livery, col2 } = BY_ID[id]!;
      return {
        id,
        x,
        y: y + 0.04,
        z,
        yaw,
        paint1: hexRgb(col),
        ...(col2 && { paint2: hexRgb(col2) }),
        ...(livery && { livery }),
        far: away > 45,
        dirt: 0.15,
      };
    });
    for (const state of drawn) cars.drawCar(state, cam);
    return drawn;
  }

  /** The opponent of a special event: a train of its own, or the biplane. */
  drawSpecial(r: Renderer, { race }: Game, cam: CameraInput): void {
    const special = race?.special;
    if (!special || Math.hypot(special.x - cam.x, special.z - cam.z) > 1400) return;
    const { gl, gpu } = r;
    const { u } = r.use('thing');
    gpu.bind(0, r.tex('white'));
    if (special.kind === 'plane') {
      gl.uniformMatrix4fv(u.uModel!, false, M4.pose([special.x, special.y + 3, special.z], special.yaw, 0, 0));
      gpu.draw(r.mesh('plane', buildPlane));
      return;
    }
    const way = Math.sign(special.to - special.from);
    // The train may run past its goal by 6 percent and then stops: from 1000 to 3000, a frac of
    // 1.2 still gives 3120.
    const head = special.from + (special.to - special.from) * Math.min(special.frac, 1.06);
    for (let k = 0; k < 4; k++) {
      // Carriages trail the head against the direction of travel. With the head at 3000 and way =
      // 1 they stand at 3000, 2979.4, 2958.8 and 2938.2.
      const s = head - way * 20.6 * k;
      // Keeps clear of both ends of the track, which also leaves room for the second point at s +
      // 1.
      if (s < 12 || s > this.world.rail.len - 12) continue;
      const [p, q] = [this.world.railPoint(s), this.world.railPoint(s + 1)];
      // The heading comes from a point one further along the track and is 0 towards -z. It ignores
      // `way`, which does not show, as both ends of a carriage look alike.
      gl.uniformMatrix4fv(u.uModel!, false, M4.pose([p.x, p.y + 0.12, p.z], Math.atan2(q.x - p.x, p.z - q.z)));
      gpu.draw(r.mesh('train', carriage));
    }
  }

  drawTram(r: Renderer, { x, y, z, yaw }: Tram, cam: CameraInput): void {
    if (Math.hypot(x - cam.x, z - cam.z) > 700) return;
    const { u } = r.use('thing');
    r.gpu.bind(0, r.tex('marks'));
    r.gl.uniformMatrix4fv(u.uModel!, false, M4.pose([x, y, z], yaw));
    r.gpu.draw(r.mesh('tram', tram));
  }

  /** Four carriages; at the end of the line it comes back from the other side. */
  drawTrains(r: Renderer, env: Environment, cam: CameraInput): void {
    const { rail } = this.world;
    const { gl, gpu } = r;
    const mesh = r.mesh('train', carriage);
    const { u } = r.use('thing');
    gpu.bind(0, r.tex('white'));
    // Two trains run in opposite directions, each 2.4 to its own side of the track's middle.
    for (const [start, speed, side] of [
      [0, 17, -2.4],
      [rail.len * 0.55, -15, 2.4],
    ] as const) {
      // In JavaScript % keeps the sign, so the second step brings a train that runs backwards into
      // range: on a track of 5000, -1750 becomes 3250.
      const s = (((start + env.time * speed) % rail.len) + rail.len) % rail.len;
      for (let k = 0; k < 4; k++) {
        const at = s - 20.6 * k - 10;
        // A train slips in and out at the ends carriage by carriage. With s = 50 the places are
        // 40, 19.4, -1.2 and -21.8, and two are drawn.
        if (at < 12 || at > rail.len - 12) continue;
        const p = this.world.railPoint(at);
        if (Math.abs(p.x - cam.x) > 900 || Math.abs(p.z - cam.z) > 900) continue;
        const q = this.world.railPoint(at + 1);
        const yaw = Math.atan2(q.x - p.x, p.z - q.z) + Math.PI;
        gl.uniformMatrix4fv(u.uModel!, false, M4.pose([p.x + p.rx * side, p.y + 0.12, p.z + p.rz * side], yaw));
        gpu.draw(mesh);
      }
    }
    // Storm and night keep the plane away but not the trains, so this test has to come after them.
    if (env.storm > 0.3 || env.night > 0.6) return;
    // One round takes 2π / 0.032, about 196 on the clock, on an ellipse round (400, -100), at
    // heights from 160 to 220.
    const a = env.time * 0.032;
    const [x, z] = [400 + Math.cos(a) * 1500, -100 + Math.sin(a) * 1200];
    // The yaw is the direction of travel as on a plain circle, close enough for this ellipse; the
    // -0.3 leans the plane over. Program and white picture are still those bound for the trains.
    gl.uniformMatrix4fv(
      u.uModel!,
      false,
      M4.pose([x, 190 + Math.sin(a * 3) * 30, z], Math.atan2(-Math.sin(a), -Math.cos(a)), 0, -0.3),
    );
    gpu.draw(r.mesh('plane', buildPlane));
  }
}
