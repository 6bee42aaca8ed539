/*
 * Draws cars with their cockpits, wheels, wipers, drivers and dents, and the debris thrown off
 * them. drawCar picks a level of detail by distance, sets the paint, draws the opaque body and
 * then the moving parts, and queues the glass of cars seen from outside. flushGlass has to run
 * after the cars of a frame, as it blends that queue. Body meshes are built at first use and kept
 * by car and wing, while dented bodies and figures sit in short lists that give back their oldest
 * buffer. The methods set uniforms of one shared shader, so the order of the draws matters.
 */
import { buildCar } from '../cars/body.ts';
import { BY_ID, type Car, STARTER } from '../cars/catalogue.ts';
import { buildCockpit, type Cockpit, GAUGE } from '../cars/cockpit.ts';
import { Lines } from '../cars/profiles.ts';
import { PLAIN, SkinLayout } from '../cars/skin-layout.ts';
import { buildWheel } from '../cars/wheels.ts';
import { M4, type Matrix } from '../core/matrices.ts';
import { PART } from '../drive/damage.ts';
import type { Debris, Body as Flying } from '../drive/debris.ts';
import type { Damage } from '../drive/wreck.ts';
import { type Figure, pose, stand } from '../people/driver.ts';
import { paintLook } from '../people/look.ts';
import { carSkin } from '../pictures/skins.ts';
import { canvas, penOf } from '../pictures/tex.ts';
import { Batch, col, MAT, type Place } from '../scene/batch.ts';
import { Dented, type Geometry } from './dents.ts';
import { type GaugeScale, paintGauge } from './gauges.ts';
import type { GpuMesh, GpuPart } from './gl.ts';
import { dialPose, lampPose, steerPose, wheelPose, wiperPose } from './poses.ts';
import type { CameraInput, Renderer } from './renderer.ts';

type Rgb = readonly [number, number, number];

export interface CarState {
  id: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  pitch?: number;
  roll?: number;
  paint1: Rgb;
  paint2?: Rgb;
  metal?: boolean;
  dirt?: number;
  burnt?: boolean;
  livery?: string;
  /**
   * Null or left out means the wing of the car's own shape, if it has one.
   */
  wing?: string | null;
  /** Of the road wheels, in radians and to the right above 0, and how far they have rolled. */
  steer?: number;
  spin?: number;
  /** How far each wheel is pressed into the body. */
  drops?: readonly number[];
  /**
   * Forces the coarsest body whatever the distance, unless `inside` is set.
   */
  far?: boolean;
  lights?: number;
  /**
   * At 0 the pop-up lamps stay as built, at 1 they are turned by 0.85 radians about their hinge.
   */
  popup?: number;
  brake?: number;
  wipe?: number;
  /** What has happened to it. */
  dmg?: Damage | undefined;
  driver?: Figure | undefined;
  /** Seen from the driver's seat: turns a minute, speed and what else the gauges tell. */
  inside?: {
    rpm: number;
    speed: number;
    fuel: number;
    heat: number;
    scales: Readonly<Record<'rpm' | 'speed', GaugeScale>>;
  };
}

/** What a body of the debris looks like. */
export interface Thrown {
  batch: Batch;
  paint: readonly [number, number, number];
  /**
   * Made at the first draw of the body and given back once the body is listed as dead.
   */
  mesh?: GpuMesh;
}
export type { Flying };

interface CarMesh {
  car: Car;
  /**
   * Indexed by level of detail, 0 for near and 2 for far; drawCar takes the first part of the
   * chosen one.
   */
  lods: GpuMesh[];
  /**
   * Where the glass begins in the body of the same level: what lies before is drawn opaque, the
   * rest waits for flushGlass.
   */
  cuts: number[];
  layout: SkinLayout;
  skins: Map<string, { tex: WebGLTexture; mask: WebGLTexture }>;
  cockpit: Cockpit;
  cock: GpuMesh;
  swheel: GpuMesh;
  gauge: GpuMesh;
  lamp: GpuMesh | undefined;
  hinge: readonly [number, number];
  /**
   * Axle by axle, the negative x side first. drawWheels steers the first two and reads `drops` by
   * the same index, so this order must hold.
   */
  wheels: readonly { x: number; y: number; z: number }[];
  screen: { up: Place; n: Place; pivots: readonly Place[]; wide: number };
}

/** Turns cars into what the card draws. */
export class CarDrawing {
  private readonly r: Renderer;
  private readonly carFast = new Map<string, CarMesh>();
  /**
   * Keeps the state and the matrix by reference, so neither may change between drawCar and
   * flushGlass.
   */
  private readonly glassQ: { mesh: GpuMesh; model: Matrix; first: number; d: number; state: CarState }[] = [];
  /**
   * Takes the pose of one part within the car, while `part` takes its product with the car's
   * matrix. Both are overwritten for the next part, which works because uniformMatrix4fv reads the
   * values at the call.
   */
  private readonly scratch = M4.ident();
  private readonly part = M4.ident();
  /**
   * Undented bodies by car, wing and level, so that a second wreck of the same shape needs no new
   * build.
   */
  private readonly geometries = new Map<string, Geometry & { cut: number }>();
  private dented: { dmg: Damage; lod: number; skin: Dented; part: GpuPart; ver: number; cut: number }[] = [];
  private figures: { figure: Figure; part: GpuPart }[] = [];

  constructor(renderer: Renderer) {
    this.r = renderer;
  }

  carMesh(id: string, wing: string | null = null): CarMesh {
    const key = `${id}|${wing ?? ''}`;
    const known = this.carFast.get(key);
    if (known) return known;
    // An unknown id gets the starter car, stored under the id that was asked for.
    const car = BY_ID[id] ?? BY_ID[STARTER]!;
    const { gpu } = this.r;
    const own = wing ?? car.sh.wing ?? null;
    const bodies = [0, 1, 2].map((lod) => buildCar(car, { wing: own, lod }));
    const lines = new Lines(car.sh);
    const { sh } = car;
    const cockpit = buildCockpit(car);
    const half = (sh.wid / 2) * 0.9 + (sh.arches ? 0.03 : 0);
    const [zs, ys] = [lines.z(sh.wt) - lines.z(sh.ws), sh.h - sh.hood[1]];
    // Rise and run of the windscreen become a unit vector up the glass; `|| 1` avoids a division
    // by 0. With a rise of 0.3 and a run of 0.4 the slope is 0.5, `up` is [0, 0.6, 0.8] and `n`
    // below is [0, 0.8, -0.6], at right angles to it.
    const slope = Math.hypot(zs, ys) || 1;
    const up: Place = [0, ys / slope, zs / slope];
    const mesh: CarMesh = {
      car,
      layout: new SkinLayout(lines),
      skins: new Map(),
      cockpit,
      lods: bodies.map(({ batch }) => gpu.upload(batch.finish())),
      cuts: bodies.map(({ cut }) => cut),
      cock: gpu.upload(cockpit.batch.finish()),
      swheel: gpu.upload(cockpit.wheel.finish()),
      gauge: gpu.upload(cockpit.gauge.finish()),
      lamp: sh.lamps === 'popup' ? gpu.upload(popups(lines).finish()) : undefined,
      hinge: [lines.top(0.06) - 0.03, lines.z(0.1)],
      wheels: sh.axles.flatMap((axle) =>
        [-1, 1].map((side) => ({ x: (half - 0.09) * side, y: sh.wr, z: lines.z(axle) })),
      ),
      screen: {
        up,
        n: [0, up[2], -up[1]],
        pivots: [-0.34, 0.1].map((x): Place => [x * sh.wid, lines.top(sh.ws) + 0.02, lines.z(sh.ws) - 0.01]),
        wide: sh.wid * 0.4,
      },
    };
    this.carFast.set(key, mesh);
    return mesh;
  }

  /** Paint, dirt and what is drawn on it. */
  bindCarLook(mesh: CarMesh, { paint1, paint2 = paint1, metal, dirt = 0, burnt, livery = 'none' }: CarState): void {
    const { gl, gpu } = this.r;
    const { u } = this.r.use('thing');
    const ash: Rgb = [0.07, 0.065, 0.06];
    // A burnt car loses both paints and its metallic shine and gets a fixed 0.9 of dirt, but keeps
    // the skin of its livery.
    gl.uniform3f(u.uPaint1!, ...(burnt ? ash : paint1));
    gl.uniform3f(u.uPaint2!, ...(burnt ? ash : paint2));
    gl.uniform1f(u.uMetal!, !burnt && metal ? 1 : 0);
    gl.uniform1f(u.uDirt!, burnt ? 0.9 : dirt);
    gl.uniform1f(u.uSkin!, 1);
    // Painted once for each livery of this mesh, as the layout depends on the shape of the car.
    // Later calls just bind the two textures.
    let skin = mesh.skins.get(livery);
    if (!skin) {
      const { tex, mask } = carSkin(mesh.layout, livery);
      mesh.skins.set(
        livery,
        (skin = { tex: gpu.texture(tex, { mips: true }), mask: gpu.texture(mask, { mips: true }) }),
      );
    }
    gpu.bind(3, skin.mask);
    gpu.bind(0, skin.tex);
  }

  drawCar(state: CarState, cam: CameraInput): void {
    const { r, scratch } = this;
    const { gl, gpu } = r;
    const mesh = this.carMesh(state.id, state.wing);
    // The true distance sorts the glass; the one scaled by lodK picks the level. At 30 away with a
    // lodK of 0.5 the scaled value is 15, not above 18, so the car is still drawn at level 0.
    const d = Math.hypot(state.x - cam.x, state.y - cam.y, state.z - cam.z);
    const away = d * (cam.lodK ?? 1);
    const lod = state.inside ? 0 : state.far || away > 45 ? 2 : away > 18 ? 1 : 0;
    const model = M4.pose([state.x, state.y, state.z], state.yaw, state.pitch ?? 0, state.roll ?? 0);
    this.bindCarLook(mesh, state);
    const { u } = r.use('thing');
    gl.uniform4f(u.uSignals!, state.lights ?? 0, state.brake ?? 0, 0, 0);
    gl.uniformMatrix4fv(u.uModel!, false, model);
    // At level 2 dents are left out, which saves a buffer of its own for a distant wreck.
    const own = state.dmg?.damaged && lod < 2 ? this.dentedBody(state.id, state.wing ?? null, lod, state.dmg) : null;
    const body = own?.part ?? mesh.lods[lod]![0]!;
    const cut = own?.cut ?? mesh.cuts[lod]!;
    // Drawn from the driver's seat as well; drawInside then adds the inner faces.
    gpu.drawPart(body, 0, cut);
    // Below a roof there is shade, or everybody looks like a ghost behind the glass.
    const shade = mesh.car.sh.open ? 0 : 0.5;
    if (state.inside) this.drawInside(mesh, state, model);
    else {
      if (lod === 0) {
        gl.uniform1f(u.uInside!, shade);
        gpu.draw(mesh.cock);
        gl.uniformMatrix4fv(
          u.uModel!,
          false,
          M4.mul(model, steerPose(scratch, mesh.cockpit, state.steer ?? 0), this.part),
        );
        gpu.draw(mesh.swheel);
        gl.uniform1f(u.uInside!, 0);
        // Back to the car's own matrix and no shade, since the steering wheel has just changed the
        // one and the cockpit the other.
        gl.uniformMatrix4fv(u.uModel!, false, model);
      }
      // Skipped when the body has no glass, that is when the cut lies at its end.
      if (cut < body.count) this.glassQ.push({ mesh: [body], model, first: cut, d, state });
    }
    if (state.driver && lod === 0) {
      // The pose must come before drawFigure, which uploads the figure's data as it finds it.
      pose(state.driver, mesh.cockpit, state.steer ?? 0, !!state.inside);
      gl.uniform1f(u.uInside!, state.inside ? 0 : shade);
      this.drawFigure(state.driver, model, !state.inside);
      gl.uniform1f(u.uInside!, 0);
      // drawFigure has switched off skin and dirt and bound the figure's own picture, so the car's
      // look is set again for the parts that follow.
      this.bindCarLook(mesh, state);
    }
    if (mesh.lamp && lod < 2) {
      gl.uniformMatrix4fv(
        u.uModel!,
        false,
        M4.mul(model, lampPose(scratch, mesh.hinge, -0.85 * (state.popup ?? 0)), this.part),
      );
      gpu.draw(mesh.lamp);
    }
    if (lod < 2) this.drawWipers(mesh, state, model);
    this.drawWheels(mesh, state, model, lod);
    // Switches the car skin off again, so that it does not carry over to the next thing drawn with
    // this shader.
    gl.uniform1f(u.uSkin!, 0);
  }

  /** Its own skin, written anew only when something has changed or swings. */
  private dentedBody(id: string, wing: string | null, lod: number, dmg: Damage) {
    const { gpu } = this.r;
    // Found by the damage object itself and the level, not by the car. The same damage therefore
    // has to come with the same id and wing, or the indices read by `key` below would belong to
    // another body.
    let own = this.dented.find((one) => one.dmg === dmg && one.lod === lod);
    const key = `${id}|${wing ?? ''}|${lod}`;
    if (!own) {
      let geometry = this.geometries.get(key);
      if (!geometry) {
        const car = BY_ID[id] ?? BY_ID[STARTER]!;
        const { batch, cut, tags } = buildCar(car, { wing: wing ?? car.sh.wing ?? null, lod });
        const { data, idx } = batch.finish()[0]!;
        this.geometries.set(key, (geometry = { data, idx, tags, cut }));
      }
      // The version of -1 differs from that of a damage counted from 0 upwards, so a new entry is
      // written at once.
      own = { dmg, lod, skin: new Dented(geometry, lod), part: gpu.dynamic(), ver: -1, cut: geometry.cut };
      this.dented.push(own);
      // The nineteenth entry pushes out the one added first, even if that was drawn a moment ago;
      // such a wreck gets a new entry when it is next drawn. Its geometry stays in the map.
      if (this.dented.length > 18) gpu.free([this.dented.shift()!.part]);
    }
    // A hood, trunk or bumper in state 1 has the near body rewritten at each call, even if the
    // version stands still. Level 1 waits for a new version.
    const isSwinging = lod === 0 && [PART.hood, PART.trunk, PART.bumperF, PART.bumperR].some((at) => dmg.st[at] === 1);
    if (own.ver !== dmg.ver || isSwinging) {
      own.skin.sync(dmg);
      own.skin.write(dmg);
      gpu.refill(own.part, own.skin.bytes, this.geometries.get(key)!.idx);
      own.ver = dmg.ver;
    }
    return own;
  }

  /** A part that has come off, with its dents, to be thrown about. */
  partBatch(id: string, wing: string | null, dmg: Damage, part: number) {
    // Going through dentedBody brings the near skin up to date first, so the part carries the
    // latest dents.
    return this.dentedBody(id, wing, 0, dmg).skin.partBatch(part);
  }

  drawFigure(figure: Figure, model: Matrix, hasHead = true): void {
    const { gl, gpu } = this.r;
    let own = this.figures.find((one) => one.figure === figure);
    if (!own) {
      // One buffer for each figure, sixteen at most, the earliest added going first. It is
      // refilled at every draw, so losing it costs no more than a new buffer.
      this.figures.push((own = { figure, part: gpu.dynamic() }));
      if (this.figures.length > 16) gpu.free([this.figures.shift()!.part]);
    }
    gpu.refill(own.part, figure.data, figure.rig.idx);
    const { u } = this.r.use('thing');
    // Figures with the same `tex` share one picture, painted from the look of the first of them.
    const key = `look|${figure.tex}`;
    if (!this.r.textures.has(key)) this.r.canvasTex(key, paintLook(figure.look));
    gpu.bind(0, this.r.textures.get(key)!);
    gl.uniform1f(u.uSkin!, 0);
    gl.uniform1f(u.uDirt!, 0);
    gl.uniformMatrix4fv(u.uModel!, false, model);
    gl.disable(gl.CULL_FACE);
    // The head comes last in the index list, so stopping at `rig.head` leaves it off; drawCar asks
    // for that from the driver's seat. Culling is off for this draw, so both sides of the faces
    // show.
    gpu.drawPart(own.part, 0, hasHead ? figure.rig.ni : figure.rig.head);
    gl.enable(gl.CULL_FACE);
  }
  /** Somebody on his feet; answers how tall he is. */
  drawStanding(figure: Figure, time: number, x: number, y: number, z: number, yaw: number): number {
    // Has to come first, for drawFigure reads the data of the figure's present stance.
    const tall = stand(figure, time);
    this.drawFigure(figure, M4.pose([x, y, z], yaw));
    return tall;
  }

  drawDebris(debris: Debris): void {
    const { r } = this;
    const { gl, gpu } = r;
    const { u } = r.use('thing');
    gl.uniform1f(u.uSkin!, 0);
    gl.uniform1f(u.uMetal!, 0);
    gpu.bind(0, r.tex('white'));
    for (const body of debris.list) {
      const look = body.look as Thrown;
      // Uploaded at the first draw and kept on the body, so the batch is finished just once.
      look.mesh ??= gpu.upload(look.batch.finish());
      gl.uniform3f(u.uPaint1!, ...look.paint);
      gl.uniform3f(u.uPaint2!, ...look.paint);
      gl.uniformMatrix4fv(u.uModel!, false, debris.modelOf(body) as Matrix);
      gpu.draw(look.mesh);
    }
    for (const body of debris.dead) gpu.free((body.look as Thrown).mesh);
    // Emptied after the meshes are given back, or the next frame would give them back again.
    debris.dead.length = 0;
  }

  private drawWheels(mesh: CarMesh, state: CarState, model: Matrix, lod: number): void {
    const { r, scratch } = this;
    const { gl, gpu } = r;
    const { u } = r.use('thing');
    const { car } = mesh;
    // The simple wheel serves for distant cars and, from the driver's seat, as soon as `spin` is
    // not 0.
    const kind = lod === 2 ? 'far' : Math.abs(state.spin ?? 0) > 0 && state.inside ? 'far' : 'full';
    const wheel = r.mesh(`wheel|${car.id}|road|${kind}`, () => buildWheel(car, { kind }));
    mesh.wheels.forEach((place, at) => {
      const isLeft = place.x < 0;
      // To the right above 0 here, to the left above 0 there; and those on the right roll the other way round.
      const steer = at < 2 ? -(state.steer ?? 0) : 0;
      const spin = (state.spin ?? 0) * (isLeft ? 1 : -1);
      // `drops` is negated here as well, and a missing entry counts as 0.
      wheelPose(scratch, place, steer, isLeft, spin, -(state.drops?.[at] ?? 0));
      gl.uniformMatrix4fv(u.uModel!, false, M4.mul(model, scratch, this.part));
      gpu.draw(wheel);
    });
  }

  private drawWipers(mesh: CarMesh, state: CarState, model: Matrix): void {
    const { r, scratch } = this;
    const { gl, gpu } = r;
    const { u } = r.use('thing');
    const { screen } = mesh;
    // One blade along +x, with its pivot at the origin, serves both pivots. It is kept by car
    // because its length follows the width of the screen.
    const blade = r.mesh(`wiper|${mesh.car.id}`, () => {
      const b = new Batch(64);
      b.uvw = PLAIN;
      b.beam([0, 0, 0], [screen.wide * 0.5, 0, 0], 0.012, col('#1a1a1a'));
      b.beam([screen.wide * 0.3, 0.004, 0], [screen.wide, 0.004, 0], 0.016, col('#101010'));
      return b;
    });
    for (const pivot of screen.pivots) {
      // In radians: 0.06 at rest, and 0.06 + 1.75 = 1.81 when `wipe` is 1.
      wiperPose(scratch, screen, pivot, 0.06 + 1.75 * (state.wipe ?? 0));
      gl.uniformMatrix4fv(u.uModel!, false, M4.mul(model, scratch, this.part));
      gpu.draw(blade);
    }
  }

  /** From the driver's seat the body is seen from behind its faces. */
  private drawInside(mesh: CarMesh, state: CarState, model: Matrix): void {
    const { r, scratch } = this;
    const { gl, gpu } = r;
    const { u } = r.use('thing');
    const { cockpit } = mesh;
    const place = (matrix: Matrix) => gl.uniformMatrix4fv(u.uModel!, false, M4.mul(model, matrix, this.part));
    gl.uniform3f(u.uPaint1!, 0.2, 0.2, 0.21);
    gl.uniform3f(u.uPaint2!, 0.2, 0.2, 0.21);
    // Culling the front faces leaves the inner sides of the shell, in a dark grey. This is the
    // undented near body, even for a damaged car. Culling must go back to BACK before the cockpit
    // is drawn.
    gl.cullFace(gl.FRONT);
    gpu.drawPart(mesh.lods[0]![0]!, 0, mesh.cuts[0]);
    gl.cullFace(gl.BACK);
    gpu.draw(mesh.cock);
    place(steerPose(scratch, cockpit, state.steer ?? 0));
    gpu.draw(mesh.swheel);
    const { inside } = state;
    const { scales } = inside!;
    // The numbers painted on the dials depend on both scales, so their ends are part of the key.
    const key = `gauge|${mesh.car.id}|${scales.speed.max}|${scales.rpm.max}`;
    if (!r.textures.has(key)) {
      const picture = canvas(...GAUGE);
      paintGauge(penOf(picture), mesh.car, cockpit.face.dials, scales);
      r.canvasTex(key, picture);
    }
    gpu.bind(0, r.textures.get(key)!);
    gl.uniformMatrix4fv(u.uModel!, false, model);
    gpu.draw(mesh.gauge);
    gpu.bind(0, r.tex('white'));
    // Shares of the full dial. The rpm scale counts in thousands, so 4000 turns on a scale up to 8
    // give 0.5. Fuel and heat are taken as shares already.
    const share = {
      rpm: inside!.rpm / 1000 / scales.rpm.max,
      speed: inside!.speed / scales.speed.max,
      fuel: inside!.fuel,
      heat: inside!.heat,
      boost: 0,
    };
    const needle = r.mesh('needle|#e8502a', () => needleMesh('#e8502a'));
    for (const dial of cockpit.face.dials) {
      // Fuel and heat swing from -60 to 60 degrees, the others from -135 upwards. A share of 0.5
      // stands upright at 0 in both cases. The limit of 1.02 lets a needle pass the end of its
      // scale slightly, to 140.4 degrees.
      const degrees =
        dial.kind === 'fuel' || dial.kind === 'heat'
          ? -60 + 120 * share[dial.kind]
          : -135 + 270 * Math.min(1.02, share[dial.kind]);
      place(dialPose(scratch, cockpit.face, dial, degrees));
      gpu.draw(needle);
    }
  }

  /** Glass comes last, the farthest first. */
  flushGlass(): void {
    const { r, glassQ } = this;
    if (!glassQ.length) return;
    const { gl, gpu } = r;
    // Blending depends on order: a far pane has to be in the picture before a nearer one is laid
    // over it.
    glassQ.sort((one, other) => other.d - one.d);
    const { u } = r.use('thing');
    gpu.bind(0, r.tex('white'));
    gl.enable(gl.BLEND);
    // The last two factors keep the alpha already in the target; just the colour is blended.
    gl.blendFuncSeparate(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA, gl.ZERO, gl.ONE);
    // Panes still test against the depth of solid things but write none, so one pane does not cut
    // out another. This must be turned on again below, or later solid draws would leave no depth.
    gl.depthMask(false);
    for (const { mesh, model, first, state } of glassQ) {
      gl.uniformMatrix4fv(u.uModel!, false, model);
      gl.uniform1f(u.uDirt!, state.dirt ?? 0);
      const part = mesh[0]!;
      gpu.drawPart(part, first, part.count - first);
    }
    glassQ.length = 0;
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    gl.uniform1f(u.uDirt!, 0);
  }
}

function popups(lines: Lines): Batch {
  const b = new Batch(64);
  b.uvw = PLAIN;
  // The same height as the hinge in carMesh; the two have to be changed together, or the lamps
  // would turn about a point off their middle.
  const [y, z] = [lines.top(0.06) - 0.03, lines.z(0.06)];
  for (const side of [-1, 1]) {
    const x = lines.wide(0.06) * 0.68 * side;
    b.box(x, y, z, 0.13, 0.035, 0.09, [255, 255, 255, 255], MAT.PAINT);
    // The lit face lies at 0.093, a little past the 0.09 given to the box, so that it does not
    // share a plane with it.
    b.quad(
      [x + 0.11, y - 0.03, z - 0.093],
      [x - 0.11, y - 0.03, z - 0.093],
      [x - 0.11, y + 0.03, z - 0.093],
      [x + 0.11, y + 0.03, z - 0.093],
      [214, 222, 226, 255],
      MAT.HEAD,
    );
  }
  return b;
}

/** Along +x, with its hub at the origin. */
export function needleMesh(colour: string): Batch {
  const b = new Batch(64);
  const own = col(colour);
  const up: Place = [0, 0, 1];
  // The tail reaches 0.18 behind the hub and the tip, added by the triangle below, ends at exactly
  // 1, so the needle has unit length.
  b.quad([-0.18, -0.028, 0], [0.9, -0.011, 0], [0.9, 0.011, 0], [-0.18, 0.028, 0], own, MAT.DIAL, null, up);
  b.triangle([0.9, -0.011, 0], [1, 0, 0], [0.9, 0.011, 0], own, MAT.DIAL);
  for (let k = 0; k < 8; k++) {
    const [a, c] = [(k / 8) * 2 * Math.PI, ((k + 1) / 8) * 2 * Math.PI];
    // Eight slices make the cap of the hub, raised by 0.004 so that it covers the needle without
    // flickering against it.
    b.triangle(
      [0, 0, 0.004],
      [Math.cos(a) * 0.085, Math.sin(a) * 0.085, 0.004],
      [Math.cos(c) * 0.085, Math.sin(c) * 0.085, 0.004],
      col('#161616'),
    );
  }
  return b;
}
