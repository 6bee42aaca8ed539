/*
 * Gathers the bodies of everybody in view, the cars and their soft shadows into buffers that are
 * emptied and refilled at each gather. person poses a body, places it on floor, seat, bed or in a
 * carrier's arms, and has emitSim write it. Bodies at rest may be copied from the gather before
 * instead, and count tells which gather that was. The map of heads is filled along the way and is
 * read again for those who are carried, so the order of the sims matters.
 */
import { speck } from '#lib/noise.ts';
import { type Colour, Geo, mulCol, type Point, WALL_H } from '../../kit/geo.ts';
import type { Sim } from '../rules/sim.ts';
import { emitSim } from './body.ts';
import { dims } from './figure.ts';
import { tileZ } from './ground.ts';
import { poseOf } from './poses.ts';
import { handThing } from './props.ts';
import { blob, type Scene } from './scene.ts';
import { carOf } from './street.ts';

/** A body as it was drawn last. */
interface Drawn {
  floats: Float32Array;
  /**
   * How much of floats is in use; the array may be longer, since it is kept for later bodies.
   */
  size: number;
  head: Point;
  /**
   * Everything that must be unchanged for the old geometry to fit, joined into one text.
   */
  still: string;
  /**
   * The value of count when the body was last really built; copying it does not move this on.
   */
  drawn: number;
}

/** Everybody who is about, and the cars. */
export class People {
  /** Where heads are now, for what is drawn over them. */
  readonly heads = new Map<number, Point>();
  readonly bodies: Geo;
  readonly ghosts = new Geo();
  /** Their shadows on the ground. */
  readonly soft: Geo;
  private readonly scene: Scene;
  private readonly last = new Map<number, Drawn>();
  private count = 0;

  constructor(scene: Scene) {
    this.scene = scene;
    this.bodies = new Geo(scene.atlas);
    this.soft = new Geo(scene.atlas);
  }

  forget(): void {
    this.last.clear();
  }

  /** Whether somebody is not hidden behind walls, roofs or in another storey. */
  isSeen(sim: Sim): boolean {
    const { world, focusLot, fullView, viewLv } = this.scene;
    if ((sim.dead && !sim.ghost) || sim.hidden || sim.inside !== null || sim.riding !== null) return false;
    const isIn = world.indoor(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
    // In the lot one looks into, people on lower storeys count as seen too; elsewhere just those
    // outdoors do.
    if (sim.lot === focusLot && !fullView) return sim.lv <= viewLv;
    return !isIn;
  }

  gather(lumgem: boolean): void {
    const { bodies: geo, soft, ghosts } = this;
    const { game, cam, atlas, sky } = this.scene;
    this.count++;
    geo.clear();
    soft.clear();
    ghosts.clear();
    this.heads.clear();
    // From zoom 3 on people are left out, but the cars below are still drawn.
    if (cam.zoom < 3) {
      for (const sim of game.dollhome.values()) {
        if (!this.isSeen(sim)) continue;
        const p = cam.toScreen(sim.x, sim.y, sim.lv * WALL_H + 0.8);
        // The margins in pixels let a body stay while its middle is already outside the picture
        // but its edge may still show.
        if (p.x < -90 || p.y < -140 || p.x > cam.w + 90 || p.y > cam.h + 140) continue;
        this.person(sim, lumgem);
      }
    }
    for (const car of game.cars) {
      const p = cam.toScreen(car.x, car.y, 0.5);
      if (p.x < -200 || p.y < -200 || p.x > cam.w + 200 || p.y > cam.h + 200) continue;
      const [c, s] = [Math.cos(car.face), Math.sin(car.face)];
      // A matrix in columns of four: the car's own y axis goes to (c, s), the way it faces, its x
      // axis to (s, -c), and the last four numbers move it to its place.
      geo.push(carOf(car.kind, car.colour, sky.isNight, atlas), [
        s,
        -c,
        0,
        0,
        c,
        s,
        0,
        0,
        0,
        0,
        1,
        0,
        car.x,
        car.y,
        0,
        1,
      ]);
      blob(soft, car.x, car.y, 1.6, 1.6, 0.5);
    }
  }

  private person(sim: Sim, lumgem: boolean): void {
    const { game, atlas, world, time, hoverSim } = this.scene;
    const pose = poseOf(sim, time);
    const floor =
      sim.lv > 0
        ? 0.03
        : world.indoor(Math.floor(sim.x), Math.floor(sim.y))
          ? 0.03
          : Math.max(0, tileZ(world, Math.floor(sim.x), Math.floor(sim.y)));
    let z = sim.lv * WALL_H + sim.zOff + (sim.swimming ? 0.52 : floor);
    const { k } = dims(sim, game.t);
    let { x, y, face: yaw } = sim;
    if (sim.carriedBy !== null) {
      const carrier = game.dollhome.get(sim.carriedBy);
      // Holds the carrier's head, not his hand. The heads are emptied at the start of a gather, so
      // whoever is carried is drawn just when his carrier came earlier and was in view.
      const hand = carrier && this.heads.get(carrier.id);
      if (!carrier || !hand) return;
      // Across both arms, the head at the elbow.
      yaw = carrier.face + Math.PI / 2;
      const [dx, dy] = [Math.cos(carrier.face), Math.sin(carrier.face)];
      [x, y, z] = [carrier.x + 0.22 * dx, carrier.y + 0.22 * dy, hand[2] - 0.46];
      pose.lie = 1;
    } else if (sim.lieH > 0) z += sim.lieH - floor;
    else if (sim.sitH > 0) {
      // The hips rest on the seat.
      const legs = sim.isKid ? 0.9 : 1;
      // Hips stand 0.9 above the feet in a grown body of scale 1. On a seat of 0.5 the body
      // therefore sinks by 0.3, and the hips end 0.1 above the seat.
      z += sim.sitH + 0.1 * k - 0.9 * legs * k;
    }
    const geo = sim.ghost ? this.ghosts : this.bodies;
    // Whoever stays where he is moves at half the pace of the picture; nobody sees it, and twice as many fit in.
    const still = `${x},${y},${z},${sim.face},${sim.anim},${sim.outfit},${sim.prop},${sim.ghost}`;
    const last = this.last.get(sim.id);
    // The selected one, the burning and the censored are built anew each time.
    const mayRest = sim.id !== game.sel && !sim.onFire && !sim.censor;
    // A sim with id 4 is built at count 10, may be copied at 11 and is built again at 12. As drawn
    // must be the count just before, a copy is never copied again.
    if (mayRest && (sim.id + this.count) % 2 && last?.still === still && last.drawn === this.count - 1) {
      geo.room(last.size).set(last.floats.subarray(0, last.size), geo.size);
      // set writes the numbers but does not move the end of the buffer, so that is done by hand.
      geo.size += last.size;
      this.heads.set(sim.id, last.head);
      this.underFoot(sim, x, y, k, floor);
      if (sim.id === hoverSim) this.gem(last.head, 0, 0.5);
      return;
    }
    const from = geo.size;
    const emitted = emitSim(geo, sim, atlas, {
      x,
      y,
      z,
      yaw,
      pose,
      now: game.t,
      ...(sim.ghost && { opacity: 0.5 }),
      ...(sim.onFire && { tint: [1, 0.6, 0.45] as Colour }),
    });
    this.heads.set(sim.id, emitted.head);
    if (sim.censor) this.censor(x, y, z, sim.lieH > 0);
    const thing = sim.prop ? handThing(sim.prop, atlas) : undefined;
    // Comes before the copy below is taken, so that the thing in the hand is kept along with the
    // body.
    if (thing) geo.push(thing, emitted.hand);
    if (mayRest) {
      const size = geo.size - from;
      // Takes the old array if it is long enough; a new one gets 1200 spare places, so a slightly
      // larger pose need not allocate again.
      const floats = last && last.floats.length >= size ? last.floats : new Float32Array(size + 1200);
      floats.set(geo.data.subarray(from));
      this.last.set(sim.id, { floats, size, head: emitted.head, still, drawn: this.count });
    }
    this.underFoot(sim, x, y, k, floor);
    if (lumgem && sim.id === game.sel && game.isActive(sim)) this.gem(emitted.head, game.selected?.mood ?? 0);
    else if (sim.id === hoverSim) this.gem(emitted.head, 0, 0.5);
  }

  private underFoot(sim: Sim, x: number, y: number, k: number, floor: number): void {
    if (sim.swimming || sim.lieH > 0) return;
    // A body of scale 1 gets a radius of 0.36.
    const radius = 0.3 * k + 0.06;
    blob(this.soft, x, y, radius, radius, 0.55, sim.lv * WALL_H + floor + Math.max(0, sim.zOff));
  }

  /** A double pyramid, green while all is well. */
  private gem([x, y, z]: Point, mood: number, size = 1): void {
    const { bodies: geo } = this;
    const { time } = this.scene;
    const colour: Colour = mood < -35 ? [0.95, 0.25, 0.2] : mood < 0 ? [0.95, 0.8, 0.2] : [0.25, 0.95, 0.3];
    const [r, h, at] = [0.1 * size, 0.17 * size, z + 0.45 + 0.04 * Math.sin(time * 2)];
    for (let side = 0; side < 4; side++) {
      // The time itself is the angle, so the gem turns one radian a second. Each of the four sides
      // gives one triangle upwards and one downwards.
      const [t0, t1] = [time + (side * Math.PI) / 2, time + ((side + 1) * Math.PI) / 2];
      const [p, q]: Point[] = [
        [x + r * Math.cos(t0), y + r * Math.sin(t0), at],
        [x + r * Math.cos(t1), y + r * Math.sin(t1), at],
      ];
      const tone = mulCol(colour, 0.7 + 0.15 * side);
      geo.tri(p!, q!, [x, y, at + h], mulCol(tone, 1.2), { e: 0.9 });
      geo.tri(p!, q!, [x, y, at - h], tone, { e: 0.9 });
    }
  }

  /** Nobody is stared at. */
  private censor(x: number, y: number, z: number, lies: boolean): void {
    const { bodies: geo } = this;
    const { cam, time } = this.scene;
    const size = 0.13;
    const low = lies ? 0 : 0.45;
    // Six columns of 0.13 make a screen 0.78 wide, and seven rows make it 0.91 high, or four rows
    // 0.52 for somebody lying down.
    for (let row = 0; row < (lies ? 4 : 7); row++)
      for (let column = -3; column < 3; column++) {
        // Rounding the time makes the tones change six times a second, not with every picture.
        const tone = 0.55 + 0.35 * speck(row, column, Math.floor(time * 6));
        const at = (dx: number, dz: number): Point => [
          x + cam.R[0] * (column + dx) * size - cam.F[0] * 0.5,
          y + cam.R[1] * (column + dx) * size - cam.F[1] * 0.5,
          z + low + (row + dz) * size - cam.F[2] * 0.5,
        ];
        geo.quad(at(0, 0), at(1, 0), at(1, 1), at(0, 1), [0.92 * tone, 0.78 * tone, 0.68 * tone], {
          n: [0, 0, 1],
          e: 0.5,
        });
      }
  }
}
