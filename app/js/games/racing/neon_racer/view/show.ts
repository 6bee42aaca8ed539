/*
 * Turns the state of a race, or of one car, into a picture each frame. `race` and `alone` advance
 * the clock, make sure the course's city is on the card, place the camera, refill the mesh of
 * glows and then paint. Painting goes through the renderer in a fixed order, because reflections,
 * street, solid things and lights build on what was drawn before. City meshes belong to the
 * current course and are replaced with it, while car meshes are kept for reuse. Camera heading,
 * height and sparks carry over from frame to frame.
 */
import { clamp, mix } from '#lib/numbers.ts';
import type { Physics } from '../rules/physics.ts';
import type { Race } from '../rules/race.ts';
import type { Track } from '../rules/track.ts';
import { trafficKinds } from '../rules/traffic.ts';
import { buildCity, glowCorners } from './city.ts';
import { type CarShape, Geometry, mat3Pose, type Triple } from './geometry.ts';
import { type CarMesh, type Mesh, Renderer, type View } from './renderer.ts';
import { paintSigns } from './signs.ts';

type V = [number, number, number];
interface Spark {
  at: V;
  goes: V;
  life: number;
  span: number;
  /**
   * Half the width of the square that is drawn, since its corners lie this far to either side.
   */
  size: number;
  colour: Triple;
}
export interface Shown {
  car: Physics;
  shape: CarShape;
}
export const cameras = ['chase', 'bonnet', 'far'] as const;
export type CameraName = (typeof cameras)[number];

const colours: readonly Triple[] = [
  [0.5, 0.52, 0.56],
  [0.35, 0.06, 0.06],
  [0.08, 0.16, 0.34],
  [0.5, 0.44, 0.3],
  [0.1, 0.28, 0.2],
  [0.75, 0.75, 0.7],
  [0.15, 0.15, 0.18],
  [0.4, 0.26, 0.1],
];
/**
 * Upper limit for sparks and smoke together; beyond it the oldest give way.
 */
const mostSparks = 130;

/** A part of the city, so that what nobody sees is not drawn. */
interface Block {
  mesh: Mesh;
  x: number;
  z: number;
}
/**
 * Side of a square block in metres. Smaller blocks are culled more finely but cost more draw
 * calls.
 */
const blockSize = 230;
const nowhere = [0, 0, 0];

/** Triangles by the place where they begin. */
function blocksOf(data: readonly number[]): { x: number; z: number; data: number[] }[] {
  const blocks = new Map<string, { x: number; z: number; data: number[] }>();
  // Three vertices of nine numbers. A different vertex layout has to be carried over to here.
  const triangle = 27;
  for (let at = 0; at < data.length; at += triangle) {
    // Math.floor also sorts negative places rightly: x = -10 falls in column -1 with its middle at
    // -115, and x = 500 in column 2 with its middle at 575. Only the first vertex decides, so a
    // triangle may stick out of its block; `drawBlocks` allows for that with a margin.
    const [column, row] = [Math.floor(data[at]! / blockSize), Math.floor(data[at + 2]! / blockSize)];
    const key = `${column} ${row}`;
    let block = blocks.get(key);
    if (!block) {
      block = { x: (column + 0.5) * blockSize, z: (row + 0.5) * blockSize, data: [] };
      blocks.set(key, block);
    }
    for (let number = at; number < at + triangle; number++) block.data.push(data[number]!);
  }
  return [...blocks.values()];
}

/** Shows a race, or a car alone on a wet street. */
export class Show {
  readonly renderer: Renderer;
  private track: Track | undefined;
  private city: Record<'ground' | 'solid' | 'signs' | 'glows', Block[]> | undefined;
  private readonly meshes = new Map<string, CarMesh>();
  /**
   * First the wheel for side 1, then the one for side -1.
   */
  private readonly wheels: readonly [Mesh, Mesh];
  private readonly rain: Mesh;
  /**
   * Begins empty and gets new vertices in each frame, with underglow, smoke and sparks in one
   * list.
   */
  private readonly effects: Mesh;
  private sparks: Spark[] = [];
  private time = 0;
  private eye: V = [0, 5, 0];
  /**
   * Where the chase camera looks, in radians and following the car with a delay. Rain and sparks
   * turn with it, too.
   */
  private heading = 0;
  private rolled = 0;

  constructor(canvas: HTMLCanvasElement) {
    const renderer = (this.renderer = new Renderer(canvas));
    renderer.paintSigns(paintSigns());
    this.wheels = [renderer.buildWheel(1), renderer.buildWheel(-1)];
    this.rain = renderer.upload(rainData());
    this.effects = renderer.upload([]);
  }

  /** Takes some tens of milliseconds; a course that is shown already stays. */
  enter(track: Track): void {
    // Compared by identity: an equal course in a new object is built again.
    if (this.track === track) return;
    const { renderer } = this;
    // The old city is freed before the new one is built, so two cities do not lie on the card
    // together.
    for (const { mesh } of Object.values(this.city ?? {}).flat()) renderer.free(mesh);
    const { ground, solid, signs, glows } = buildCity(track);
    const upload = (list: readonly number[]) =>
      blocksOf(list).map(({ x, z, data }) => ({ x, z, mesh: renderer.upload(data) }));
    this.city = { ground: upload(ground), solid: upload(solid), signs: upload(signs), glows: upload(glows) };
    this.track = track;
    // Sparks hold places in the old city and would hang in the air of the new one.
    this.sparks = [];
  }

  private meshOf(shape: CarShape): CarMesh {
    // Id and colour alone make the key. Two shapes that agree in both must be the same in
    // everything else, or the second is shown as the first.
    const key = `${shape.id} ${shape.color.join()}`;
    const known = this.meshes.get(key);
    if (known) return known;
    const mesh = this.renderer.buildCar(shape);
    this.meshes.set(key, mesh);
    return mesh;
  }

  // ── Cars ──

  private drawCar({ car, shape }: Shown, isNear: boolean, isBraking: boolean): void {
    const { renderer } = this;
    const mesh = this.meshOf(shape);
    // The body leans in bends, in proportion to turning rate times speed, and the limit of 0.07 is
    // reached when that product is 20.
    const lean = clamp(car.yawRate * car.u * 0.0035, -0.07, 0.07);
    const nose = car.isFlying ? 0.06 : clamp(car.isBurning ? 0.025 : 0, -0.05, 0.05);
    const pose = mat3Pose(car.yaw, nose, lean);
    const place = [car.x, car.y, car.z];
    // The glow factor applies to the whole car while braking, so lamps flare from 0.85 to 1.5. It
    // is set back below, or the next things drawn would glow as well.
    renderer.shade(1, isBraking ? 1.5 : 0.85);
    renderer.draw(mesh.buffer, mesh.count, place, pose);
    renderer.draw(mesh.trim.buffer, mesh.trim.count, place, pose);
    renderer.shade(1);
    if (isNear) this.drawWheels(car, shape);
  }

  private drawWheels(car: Physics, { width, length }: CarShape): void {
    const [s, c] = [Math.sin(car.yaw), Math.cos(car.yaw)];
    // The roll comes from the distance along the course and not from a clock, so the wheels stand
    // when the car does. The remainder keeps the angle small.
    const turn = (car.place.progress * 2.7) % (Math.PI * 2);
    for (const side of [1, -1])
      for (const end of [1, -1]) {
        const [x, z] = [side * (width / 2 - 0.14), end * length * 0.31];
        // Turns the wheel's place from the car's axes into the world's. At yaw 0 forward is +z: a
        // car 2 wide and 4 long at x 10, z 5 has the front wheel of side 1 at x 10.86, z 6.24.
        const place = [car.x + x * c + z * s, car.y + 0.36, car.z + z * c - x * s];
        const wheel = this.wheels[side > 0 ? 0 : 1];
        this.renderer.draw(
          wheel.buffer,
          wheel.count,
          place,
          mat3Pose(car.yaw - (end > 0 ? car.steer * 0.4 : 0), -turn, 0),
        );
      }
  }

  private drawTraffic(race: Race, eye: Triple, far: number): void {
    for (const vehicle of race.traffic.vehicles) {
      if (Math.hypot(vehicle.x - eye[0], vehicle.z - eye[2]) > far) continue;
      const { kind } = vehicle;
      const color = kind.name === 'taxi' ? ([0.9, 0.68, 0.05] as const) : colours[vehicle.colour]!;
      // The shape is put together anew for each vehicle, but `meshOf` finds the mesh by name and
      // colour, so a kind is built once per colour. The colour stands after the spread so that it
      // wins over one the kind may bring.
      const mesh = this.meshOf({
        id: kind.name,
        ...trafficKinds.find(({ name }) => name === kind.name)!,
        color,
        spoiler: false,
      });
      // A frightened driver flashes twice a second: bright for a quarter of a second, then dim for
      // another.
      const blinks = vehicle.fright > 0 && this.time % 0.5 < 0.25;
      this.renderer.shade(1, blinks ? 2 : 0.8);
      this.renderer.draw(mesh.buffer, mesh.count, [vehicle.x, vehicle.y, vehicle.z], vehicle.yaw);
      this.renderer.draw(mesh.trim.buffer, mesh.trim.count, [vehicle.x, vehicle.y, vehicle.z], vehicle.yaw);
    }
    this.renderer.shade(1);
  }

  // ── The picture ──

  private viewOf(area: View['area'], eye: Triple, at: Triple, fov: number, isWet: boolean, car: Physics): View {
    // Needs a course, so `enter` has to come first.
    const { district } = this.track!;
    const [s, c] = [Math.sin(car.yaw), Math.cos(car.yaw)];
    return {
      eye,
      at,
      fov,
      area,
      fog: district.fog,
      haze: isWet ? 0.0036 : 0.0021,
      neon: district.neon,
      ground: car.place.height,
      lamp: [car.x + s * 1.6, car.y + 0.75, car.z + c * 1.6],
      beam: [s * 0.995, -0.07, c * 0.995],
      wet: isWet ? 1 : 0.25,
      time: this.time,
    };
  }

  /** Only what lies in the cone of the view. */
  private drawBlocks(blocks: readonly Block[], { eye, at, fov, area }: View): void {
    const [dx, dz] = [at[0]! - eye[0]!, at[2]! - eye[2]!];
    // A view straight down has no direction on the ground; 1 avoids dividing by zero.
    const length = Math.hypot(dx, dz) || 1;
    // The angle is vertical, so half the horizontal one follows from the shape of the picture. At
    // 60 degrees and 16:9 the slope is 0.577 * 1.778 = 1.026.
    const half = Math.atan(Math.tan((fov * Math.PI) / 360) * (area[2] / area[3]));
    // Half the diagonal of a block is about 0.71 of its side, so 0.85 leaves room for triangles
    // that stick out. Dividing by the cosine turns that distance, measured square to the cone's
    // edge, into one measured sideways: in the example 195.5 / 0.698 = 280.
    const [slope, reach] = [Math.tan(half), (blockSize * 0.85) / Math.cos(half)];
    for (const { mesh, x, z } of blocks) {
      const [bx, bz] = [x - eye[0]!, z - eye[2]!];
      const ahead = (bx * dx + bz * dz) / length;
      const aside = Math.abs(bx * dz - bz * dx) / length;
      // With those numbers a block 300 ahead is drawn up to 308 + 280 = 588 to the side. The first
      // test keeps blocks whose middle is just behind the eye but which still reach into view.
      if (ahead < -blockSize * 0.8 || aside > Math.max(0, ahead) * slope + reach) continue;
      this.renderer.draw(mesh.buffer, mesh.count, nowhere);
    }
  }

  private paint(view: View, cars: readonly Shown[], race: Race | undefined, isMirror = false): void {
    const { renderer, city } = this;
    const { ground, solid, signs, glows } = city!;
    renderer.begin(view);
    // Draws what stands on the street, once mirrored and once upright. Signs come after the solid
    // city because their edges are see-through and need a background. In the mirrored pass wheels
    // are left out and traffic ends at 90 metres.
    const stand = (isLow: boolean) => {
      this.drawBlocks(solid, view);
      renderer.blend('over');
      this.drawBlocks(signs, view);
      renderer.blend('none');
      for (const shown of cars) {
        const away = Math.hypot(shown.car.x - view.eye[0]!, shown.car.z - view.eye[2]!);
        // Nobody's roof lies before the camera.
        const isHidden = away < 4.2 || away > 420;
        // A car alone has no race and no controls, which counts as not braking.
        const isBraking = race?.entrants.find(({ car }) => car === shown.car)?.controls.brake ?? 0;
        if (!isHidden) this.drawCar(shown, away < 70 && !isLow, isBraking > 0.1);
      }
      if (race) this.drawTraffic(race, view.eye as V, isLow ? 90 : 380);
    };
    // The reflection goes first, upside down under the street. Clearing depth afterwards lets the
    // street be laid over it, and its partly open surface lets the reflection through.
    if (!renderer.isSlow && !isMirror) {
      renderer.flip(view.ground);
      stand(true);
      renderer.flip(undefined);
      renderer.clearDepth();
    }
    const street = () => {
      renderer.blend('over');
      this.drawBlocks(ground, view);
      renderer.blend('none');
    };
    // Without reflections the street is laid last: what hides it need not be reckoned.
    if (!renderer.isSlow) street();
    stand(false);
    if (renderer.isSlow) street();
    // Lights come last since they are added to colours already there; anything opaque painted
    // later could cover them, as they leave no depth.
    renderer.blend('light');
    this.drawBlocks(glows, view);
    if (this.effects.count) renderer.draw(this.effects.buffer, this.effects.count, nowhere);
    renderer.blend('none');
  }

  /** A frame of the race, seen from behind the player, with a mirror over the street. `clock` runs between two steps, too. */
  race(race: Race, cars: readonly Shown[], seconds: number, camera: CameraName, clock: number): void {
    const { renderer } = this;
    const { width, height } = renderer.card.canvas;
    this.time += seconds;
    this.enter(race.track);
    const { car } = race.player;
    const isWet = race.plan.isWet === true;
    // The clock is negative before the start: -3 or earlier gives an intro of 1, -1.5 gives 0.5,
    // and from 0 on it is 0.
    const { eye, at, fov } = this.follow(car, seconds, camera, clamp(-clock / 3));
    // Must run before painting, which draws the mesh that is refilled here.
    this.moveSparks(race, seconds, eye);
    this.paint(this.viewOf([0, 0, width, height], eye, at, fov, isWet, car), cars, race);
    // Rain uses the camera set by the last `begin`, so it has to fall before the rear view starts
    // its own.
    if (isWet) this.drawRain(eye);
    if (camera === 'far') return;
    const [s, c] = [Math.sin(car.yaw), Math.cos(car.yaw)];
    const [wide, high] = [Math.round(width * 0.26), Math.round(height * 0.1)];
    // Counted from the bottom, so this is a strip near the upper edge. On 1920 by 1080 it is 499
    // by 108 pixels at x 711, y 955.
    const area = [Math.round((width - wide) / 2), height - high - Math.round(height * 0.016), wide, high] as const;
    const back: V = [car.x - s * 2.4, car.y + 1.5, car.z - c * 2.4];
    const view = this.viewOf(area, back, [back[0] - s * 10, back[1] - 0.5, back[2] - c * 10], 22, isWet, car);
    // The first entry is left out, so callers must put the player's car at the front of the list.
    this.paint(view, cars.slice(1), race, true);
  }

  /** Before the start the camera comes round the car: `intro` falls from 1 to 0. */
  private follow(car: Physics, seconds: number, camera: CameraName, intro: number) {
    // Below a speed of 4 the direction of movement is too uncertain to follow, and at a standstill
    // it would be 0 whatever way the car faces; the yaw takes over.
    const way = car.speed > 4 ? Math.atan2(car.vx, car.vz) : car.yaw;
    // Sine and cosine bring the difference into half a turn either way. From 3.1 to -3.1 it is
    // about 0.08 and not -6.2, so the camera takes the short way round.
    const between = Math.atan2(Math.sin(way - car.yaw), Math.cos(way - car.yaw));
    // In a slide the camera looks partly where the car is going, at most 0.8 * 0.55 = 0.44 radians
    // off its nose.
    const wanted = car.yaw + clamp(between, -0.8, 0.8) * 0.55;
    const turn = Math.atan2(Math.sin(wanted - this.heading), Math.cos(wanted - this.heading));
    // A jump of more than 1.6 radians is taken at once, so the camera does not swing round after
    // the car is turned abruptly. Otherwise it closes a share of the gap: an eighth in a frame of
    // 1/60 second. The limit of 1 prevents overshooting in long frames.
    this.heading += Math.abs(turn) > 1.6 ? turn : turn * Math.min(1, seconds * 7.5);
    const around = this.heading + intro * 2.6;
    const [s, c] = [Math.sin(around), Math.cos(around)];
    const fast = clamp(car.speed / 62);
    const shake = car.isBurning ? Math.sin(this.time * 70) * 0.03 : 0;
    // The bonnet view waits until the intro is over; until then the circling camera is used. The
    // heading above is updated all the same, since rain and sparks need it.
    if (camera === 'bonnet' && intro === 0) {
      const [ys, yc] = [Math.sin(car.yaw), Math.cos(car.yaw)];
      const eye: V = [car.x + ys * 0.5, car.y + 1.28 + shake * 0.4, car.z + yc * 0.5];
      return { eye, at: [eye[0] + ys * 10, eye[1] - 0.5, eye[2] + yc * 10] as V, fov: mix(62, 74, fast) };
    }
    const [back, up] = camera === 'far' ? [10.5, 4.4] : [6.1, 2.35];
    const away = back + fast * 0.9 + (car.isBurning ? 0.5 : 0);
    const eye: V = [car.x - s * away, car.y + up + shake, car.z - c * away];
    // Only the height is smoothed, which takes bumps out of the picture; sideways the eye stays
    // rigidly on its circle around the car.
    this.eye = [eye[0], mix(this.eye[1], eye[1], Math.min(1, seconds * 9)), eye[2]];
    // More than 3 metres apart means a new place rather than a bump, so the height is taken over
    // at once.
    if (Math.abs(this.eye[1] - eye[1]) > 3) this.eye[1] = eye[1];
    return {
      eye: this.eye,
      at: [car.x + s * 6 * (1 - intro), car.y + 1.05, car.z + c * 6 * (1 - intro)] as V,
      fov: mix(56, 72, fast),
    };
  }

  /** One car on a street of the district, seen from all sides. */
  alone(track: Track, shown: Shown, seconds: number, shift: number): void {
    const { renderer } = this;
    const { width, height } = renderer.card.canvas;
    this.time += seconds;
    this.enter(track);
    this.rolled += seconds * 0.22;
    const { car } = shown;
    // Swings to and fro by 0.7 around 0.6 from the nose, so the angle runs from -0.1 to 1.3 beside
    // the car's yaw.
    const angle = car.yaw + 0.6 + Math.sin(this.rolled) * 0.7;
    const eye: V = [car.x + Math.sin(angle) * 6.6, car.y + 1.35, car.z + Math.cos(angle) * 6.6];
    // The target moves square to the line of sight, which sets the car off from the middle of the
    // picture without turning it.
    const at: V = [car.x + Math.cos(angle) * shift, car.y + 0.75, car.z - Math.sin(angle) * shift];
    const geometry = new Geometry();
    this.underglow(geometry, car);
    // Replaces whatever a race left in the mesh, so no old smoke appears beside the car.
    renderer.refill(this.effects, geometry.data);
    this.paint(this.viewOf([0, 0, width, height], eye, at, 46, true, car), [shown], undefined);
  }

  // ── Rain, smoke, sparks ──

  private drawRain(eye: Triple): void {
    const { renderer, rain } = this;
    const { gl } = renderer.card;
    renderer.blend('over');
    renderer.shade(0.28);
    // The block of drops is 14 high and falls through its height in two thirds of a second. A
    // second copy 14 above fills the space that opens, and when the remainder jumps back to 0 the
    // lower copy is exactly where the upper one was, so no jump is seen.
    const fall = (this.time * 21) % 14;
    for (const lift of [0, 14])
      renderer.draw(rain.buffer, rain.count, [eye[0], eye[1] - 7 + lift - fall, eye[2]], this.heading, gl.LINES);
    renderer.shade(1);
    renderer.blend('none');
  }

  private spark(at: V, goes: V, span: number, size: number, colour: Triple): void {
    // The list is in order of birth, so the first entry is the oldest.
    if (this.sparks.length >= mostSparks) this.sparks.shift();
    this.sparks.push({ at, goes, life: span, span, size, colour });
  }

  /** Neon under the sills, red behind: the street shows both. */
  private underglow(geometry: Geometry, car: Physics): void {
    const [s, c] = [Math.sin(car.yaw), Math.cos(car.yaw)];
    const tone = this.track?.district.neon[0] ?? [1, 1, 1];
    const spot = (along: number, wide: number, long: number, colour: Triple) => {
      const at = (x: number, z: number): Triple => [
        car.x + x * c + z * s,
        car.place.height + 0.06,
        car.z + z * c - x * s,
      ];
      geometry.quad(
        [at(-wide, along - long), at(wide, along - long), at(wide, along + long), at(-wide, along + long)],
        colour,
        glowCorners(),
      );
    };
    spot(0, 2.7, 4, [tone[0]! * 1.6, tone[1]! * 1.6, tone[2]! * 1.6]);
    // The car ends at half its length, so a middle at 0.6 lies just behind the bumper.
    spot(-car.length * 0.6, 1.7, 1.9, [0.9, 0.04, 0.05]);
  }

  private moveSparks(race: Race, seconds: number, eye: Triple): void {
    // Even chance between -most / 2 and most / 2.
    const wild = (most: number) => (Math.random() - 0.5) * most;
    for (const { car } of race.entrants) {
      // No new sparks for cars far away or while time stands still; otherwise a pause would go on
      // filling the list. Those already flying are handled below regardless.
      if (Math.hypot(car.x - eye[0], car.z - eye[2]) > 90 || seconds === 0) continue;
      const [s, c] = [Math.sin(car.yaw), Math.cos(car.yaw)];
      const tail = (side: number, up: number, back = car.length / 2): V => [
        car.x - s * back + c * side,
        car.y + up,
        car.z - c * back - s * side,
      ];
      // A chance in proportion to the frame's length gives about fifty puffs a second, at 1/60
      // second 0.83 per frame. Frames over 1/50 second give one at most.
      if (car.isDrifting && Math.random() < seconds * 50)
        this.spark(
          tail(Math.random() < 0.5 ? -0.7 : 0.7, 0.3, 1.4),
          [car.vx * 0.25 + wild(2), 0.9, car.vz * 0.25 + wild(2)],
          0.8,
          1.1,
          [0.17, 0.17, 0.2],
        );
      if (car.isBurning)
        for (const side of [-0.5, 0.5])
          this.spark(tail(side, 0.34), [car.vx * 0.9, 0, car.vz * 0.9], 0.12, 0.55, [0.25, 0.55, 1]);
      if (car.hit > 1.5) {
        // The sign of the offset tells which side of the street the car is on, and so at which
        // flank the sparks fly. At exactly 0 they start from the car's middle.
        const side = Math.sign(car.place.offset) * (car.width / 2);
        const [nx, nz] = [-car.place.dz * side, car.place.dx * side];
        for (let many = 0; many < 5; many++)
          this.spark(
            [car.x + nx, car.y + 0.5, car.z + nz],
            [car.vx * 0.6 + wild(9), 2 + Math.random() * 3, car.vz * 0.6 + wild(9)],
            0.4,
            0.13,
            [1, 0.62, 0.2],
          );
      }
    }
    this.sparks = this.sparks.filter(({ life }) => life > 0);
    const geometry = new Geometry();
    const corners = glowCorners();
    for (const { car } of race.entrants) this.underglow(geometry, car);
    const [rs, rc] = [Math.sin(this.heading), Math.cos(this.heading)];
    for (const spark of this.sparks) {
      spark.life -= seconds;
      spark.at = spark.at.map((value, axis) => value + spark.goes[axis]! * seconds) as V;
      // Falls from 1 to 0 over the life of the spark and dims its colour, so it fades out instead
      // of vanishing.
      const share = clamp(spark.life / spark.span);
      // The long-lived smoke swells from 1.1 to 2.1 times its size as the share falls; short
      // flames and sparks keep theirs.
      const size = spark.size * (spark.span > 0.5 ? 2.1 - share : 1);
      const [x, y, z] = spark.at;
      const colour = spark.colour.map((value) => value * share) as V;
      geometry.quad(
        [
          [x + rc * size, y - size, z - rs * size],
          [x - rc * size, y - size, z + rs * size],
          [x - rc * size, y + size, z + rs * size],
          [x + rc * size, y + size, z - rs * size],
        ],
        colour,
        corners,
      );
    }
    this.renderer.refill(this.effects, geometry.data);
  }

  destroy(): void {
    this.renderer.dispose();
  }
}

/** Short strokes in a block of air around the eye. */
function rainData(): number[] {
  const geometry = new Geometry();
  const colour: Triple = [0.62, 0.7, 0.85];
  for (let drop = 0; drop < 420; drop++) {
    // A repeatable number from 0 to 1 for each drop, so the rain is the same at every start. The
    // remainder keeps the sign of the sine, and adding 1 to negative ones brings them into range.
    const chance = (salt: number) => ((Math.sin(drop * salt) * 43758.5453) % 1) + (Math.sin(drop * salt) < 0 ? 1 : 0);
    // Sideways 13 to either hand, 14 high to match the fall in `drawRain`, and from 10.5 behind to
    // 19.5 ahead, because more of it is seen in front.
    const [x, y, z] = [(chance(12.9898) - 0.5) * 26, chance(78.233) * 14, (chance(37.719) - 0.35) * 30];
    // The middle 1 means full glow in the shader, so the strokes keep their colour whatever light
    // falls on them. Vertices come in pairs and must be drawn as lines.
    geometry.vertex([x, y, z], colour, [0, 1, 0]);
    geometry.vertex([x, y + 0.55, z], colour, [0, 1, 0]);
  }
  return geometry.data;
}
