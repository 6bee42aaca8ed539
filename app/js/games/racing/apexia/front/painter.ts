/*
 * Draws with one shared renderer the game's frame, the mirror, the showroom behind the menus and
 * small pictures for lists. A frame needs a city from enter first; draw then makes a state of the
 * player's car out of the scene, puts down the city, cars and sky, adds glass, glows and effects,
 * and finishes with a tone. The showroom and the small pictures use a stage of their own at height
 * 20000, under a fixed midday light. As they all share the renderer, sizes and settings changed
 * for one picture have to be put back for the next.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { BY_ID } from '../cars/catalogue.ts';
import { PLAIN } from '../cars/skin-layout.ts';
import { clamp } from '../core/math.ts';
import { M4 } from '../core/matrices.ts';
import type { Debris } from '../drive/debris.ts';
import type { Game } from '../drive/game.ts';
import type { Damage } from '../drive/wreck.ts';
import { type Figure, figureOf } from '../people/driver.ts';
import { type Look, lookOf, rigKey } from '../people/look.ts';
import { Batch, type Colour, type Place, shade, WHITE } from '../scene/batch.ts';
import type { Sun } from '../view/cameras.ts';
import { CarDrawing, type CarState } from '../view/car-drawing.ts';
import type { Effects } from '../view/effects.ts';
import { FestivalLife } from '../view/festival-life.ts';
import { scalesOf } from '../view/gauges.ts';
import { type Environment, environment } from '../view/light.ts';
import { Markers } from '../view/markers.ts';
import { MovingThings } from '../view/moving.ts';
import { NearTrees } from '../view/near-trees.ts';
import { type CameraInput, type CameraMatrices, type Light, Renderer, type Tone } from '../view/renderer.ts';
import type { CityBuilder } from './city-builder.ts';
import type { Exhibit } from './showroom.ts';

interface Scene {
  game: Game;
  cam: CameraInput;
  dt: number;
  time: number;
  fx: Effects;
  sun: Sun;
  isInside: boolean;
  /**
   * Serves both as the strength of the lamps and as the popup of the car's state; the beams on the
   * road start at 0.4.
   */
  popup: number;
  units: string;
  hasMirror: boolean;
  driver: Figure | undefined;
  debris: Debris | undefined;
}

/** Puts a picture together: the city, the cars, what flies about, and the mirror. */
export class Painter {
  readonly renderer: Renderer;
  readonly cars: CarDrawing;
  /**
   * The draw method adds the festival's car to this list and does not empty it, so clearing it
   * between frames is left to the owner.
   */
  readonly extra: CarState[] = [];
  readonly markers = new Markers();
  /** A photograph shows the street, not the game. */
  hasMarkers = true;
  /**
   * Leaves out the whole extra list, with its shadows and glows, but not the parked cars.
   */
  hidesOthers = false;
  /** What the photographer has changed in the player's own car. */
  pose: ((state: CarState) => CarState | null) | undefined;
  /**
   * The last figure built for the showroom, kept under its key so that turning it does not build
   * it again.
   */
  private standing: { key: string; figure: Figure } | undefined;
  /** Whoever takes photographs may change how the picture is finished. */
  post: ((tone: Tone) => Tone) | undefined;
  private city: CityBuilder | undefined;
  private near: NearTrees | undefined;
  private things: MovingThings | undefined;
  private life: FestivalLife | undefined;
  private spin = 0;
  private wipe = 0;
  private readonly view: HTMLCanvasElement;

  constructor(view: HTMLCanvasElement, life: Lifetime) {
    this.view = view;
    this.renderer = new Renderer(view, life);
    this.cars = new CarDrawing(this.renderer);
  }

  enter(city: CityBuilder): void {
    this.city = city;
    // The trees ask this very city for their tiles, so they are made anew together with the rest
    // when another city is entered.
    this.near = new NearTrees(this.renderer.gpu, (ix, iz) => city.tile(ix, iz));
    this.things = new MovingThings(city.world);
    this.life = new FestivalLife(city.world);
  }

  /**
   * Moves the wheels and the wiper on by dt as it goes, so it must run once a frame; a second call
   * would advance them twice.
   */
  private carState({ game, isInside, popup, units, dt, time, driver }: Scene): CarState {
    const { veh, entry, paint1, paint2, wx } = game;
    // Speed over wheel radius gives radians: at 20 with a radius of 0.4, a step of 0.02 adds one
    // radian.
    this.spin += (veh.u / veh.spec.wr) * dt;
    const isWiping = wx.rain > 0.05;
    const swing = isWiping ? 0.5 - 0.5 * Math.cos(time * (wx.rain > 0.6 ? 6.4 : 3.6)) : 0;
    // The wiper follows its swing softly, closing 0.28 of the gap in a step of 0.02, and glides
    // home when the rain stops. The cap at 1 keeps a long step from overshooting.
    this.wipe += (swing - this.wipe) * Math.min(1, dt * 14);
    const speed = veh.speed * (units === 'mph' ? 2.23694 : 3.6);
    // The brake light also comes on without the brake when u times axL falls below -2.5: 20 and
    // -0.2 give -4. Since it is a product, slowing down in reverse counts as well.
    return {
      id: entry.id,
      x: veh.x,
      y: veh.y,
      z: veh.z,
      yaw: veh.yaw,
      pitch: veh.pitch,
      roll: veh.roll,
      paint1,
      paint2,
      metal: entry.metal,
      dirt: entry.dirt,
      livery: entry.livery,
      wing: veh.spec.wing,
      steer: veh.delta,
      spin: this.spin % (Math.PI * 2),
      drops: veh.wheels.map(({ x }) => clamp(x, -0.12, 0.12)),
      lights: popup,
      popup,
      brake: veh.braking || veh.u * veh.axL < -2.5 ? 1 : 0,
      wipe: this.wipe,
      dmg: (veh.dmg as Damage | null) ?? undefined,
      burnt: (veh.dmg as Damage | null)?.burnt ?? false,
      driver,
      ...(isInside && {
        inside: { rpm: veh.rpm, speed, fuel: 0.72, heat: 0.5, scales: scalesOf(veh.spec, BY_ID[entry.id]!, units) },
      }),
    };
  }

  /** Two beams before the car, and red behind it. */
  private lights({ game: { veh }, popup }: Scene): [Light[], Light[]] {
    if (popup < 0.4) return [[], []];
    const [fx, fz] = veh.forward;
    const front = veh.spec.len / 2;
    // The vector (-fz, fx) points sideways from forward, which sets the two lamps half a unit to
    // either side of the middle.
    const beams = [-0.5, 0.5].map(
      (side): Light => ({
        x: veh.x + fx * front - fz * side,
        y: veh.y + 0.68,
        z: veh.z + fz * front + fx * side,
        k: 2.1 * popup,
        dx: fx * 0.995,
        dy: -0.07 + Math.sin(veh.pitch),
        dz: fz * 0.995,
      }),
    );
    // Placed 1.7 beyond the tail, so that the red falls on the road behind. Its strength stays 2
    // whatever popup is.
    return [beams, [{ x: veh.x - fx * (front + 1.7), y: veh.y + 0.5, z: veh.z - fz * (front + 1.7), k: 2 }]];
  }

  draw(scene: Scene): void {
    const { renderer: r, view, city, things, cars } = this;
    const { game, cam, dt, time, fx, sun } = scene;
    // Until the city has its chunks nothing is drawn and the view is left as it was.
    if (!city?.chunks || !things) return;
    r.resize(view.width, view.height);
    const env = environment(game.clock, time, game.wx, game.wetK, game.wx.flash);
    const C = r.camera(cam, view.width / view.height);
    city.chunks.follow(cam.x, cam.z, r.opts.draw);
    r.push = [fx.push.x, fx.push.z, fx.push.r, fx.push.k];
    r.drawShadows(city.chunks, env, cam);
    r.begin(env, cam, C, this.lights(scene));
    r.drawCity(city.chunks, cam, C);
    if (r.opts.flora) r.drawTiles(this.near!.around(cam.x, cam.z, r.leafReach));
    const own = this.carState(scene);
    // A pose may answer null, and then the player's car is missing together with its shadow and
    // its glow.
    const state = this.pose ? this.pose(own) : own;
    const onShow = this.life?.onShow(time, cam);
    if (onShow) this.extra.push(onShow);
    // A car is kept while a box around it, 6 by 6 wide and from 1 below to 3 above, is in view.
    // The margin keeps cars at the edge from vanishing too soon.
    const others = (this.hidesOthers ? [] : this.extra).filter(({ x, y, z }) =>
      M4.boxVisible(C.planes, x - 3, y - 1, z - 3, x + 3, y + 3, z + 3),
    );
    if (state) cars.drawCar(state, cam);
    for (const more of others) cars.drawCar(more, cam);
    if (scene.debris) cars.drawDebris(scene.debris);
    things.drawSpecial(r, game, cam);
    const parked = things.drawParked(cars, cam, C, r.isSlow ? 14 : 40);
    things.drawTrains(r, env, cam);
    if (!game.race) things.drawTram(r, game.tram, cam);
    this.life?.draw(r, game, env, cam, C);
    r.drawSky();
    const standing = [...(state ? [state] : []), ...others];
    // Parked cars get a shadow here but are left out of the lamp glow below.
    for (const one of [...standing, ...parked]) this.groundShadow(one, env);
    cars.flushGlass();
    for (const one of standing) if (one.lights) this.lampGlow(one, env, C);
    if (this.hasMarkers) this.markers.draw(r, game, cam, C, time);
    fx.draw(r, city.world, env, cam, C);
    r.flushSprites();
    const seen = sun.onScreen(city.world, env, C, cam, dt);
    const tone = toneOf(env, game.veh.speed, scene.isInside);
    r.finish(this.post?.(tone) ?? tone, seen, { w: view.width, h: view.height });
    // The mirror is redrawn on every second frame, or every sixth when slow, and shown on each
    // from its last picture. It waits for finish because it sets a camera of its own on the same
    // renderer.
    if (scene.hasMirror && r.frameNo % (r.isSlow ? 6 : 2) === 0) this.mirror(scene, env);
    if (scene.hasMirror) r.mirror.show({ w: view.width, h: view.height });
  }

  /** Soft spots under the car and away from the sun, which lie as the ground lies. */
  private groundShadow({ id, x, y, z, yaw, pitch = 0, roll = 0 }: CarState, { sunDir, sunCol }: Environment): void {
    const { sh } = BY_ID[id]!;
    const [fx, fz] = [Math.sin(yaw), -Math.cos(yaw)];
    const [a, c] = [sh.wid * 0.62, sh.len * 0.6];
    // A lower sun pushes the second spot further out. A height of 1.2 with the sun at 0.6 gives
    // 0.9; at 0.1 the floor of 0.2 would give 2.7, which is held at 1.5.
    const away = clamp((sh.h * 0.45) / Math.max(0.2, sunDir[1]), 0, 1.5);
    // Roll and pitch lift the edges of the spot, so it tilts with the car, and 0.06 of height
    // keeps it clear of the road. The wide factor stretches it across and not along.
    const put = (dx: number, dz: number, wide: number, dark: number) =>
      this.renderer.sprite(
        'carshadow',
        false,
        [x + dx, y + 0.06, z + dz],
        [-fz * a * wide, Math.sin(roll) * a, fx * a * wide],
        [fx * c, Math.sin(pitch) * c, fz * c],
        [0.02, 0.02, 0.03, dark],
      );
    put(0, 0, 1, 0.66);
    // A dim sun, with red at 0.3 or less, casts no second spot.
    if (sunCol[0] > 0.3) put(-sunDir[0] * away, -sunDir[2] * away, 1.12, 0.42);
  }

  private lampGlow({ id, x, y, z, yaw, brake = 0, lights = 0 }: CarState, env: Environment, C: CameraMatrices): void {
    const { sh } = BY_ID[id]!;
    const [fx, fz] = [Math.sin(yaw), -Math.cos(yaw)];
    // By day the lamps keep a quarter of their glow, and at full night they have all of it.
    const k = lights * (0.25 + 0.75 * env.night);
    for (const side of [-0.36, 0.36]) {
      const out = side * sh.wid;
      const at = (along: number, high: number): [number, number, number] => [
        x + fx * along - fz * out,
        y + high,
        z + fz * along + fx * out,
      ];
      this.renderer.billboard('glow', true, at(sh.len / 2 + 0.12, sh.nose * 0.85), 0.34, [1, 0.92, 0.72, 0.7 * k], C);
      // Braking widens the red from 0.24 to 0.4 and raises its opacity from 0.4 to 0.9, before k
      // is applied.
      this.renderer.billboard(
        'glow',
        true,
        at(-sh.len / 2 - 0.12, sh.tail[1] * 0.78),
        0.24 + brake * 0.16,
        [1, 0.12, 0.06, (0.4 + brake * 0.5) * k],
        C,
      );
    }
  }

  /** The street behind, small and turned round. */
  private mirror({ game: { veh } }: Scene, env: Environment): void {
    const { renderer: r, city } = this;
    const [fx, fz] = veh.forward;
    const [x, y, z] = [veh.x - fx * 0.6, veh.y + 1.25, veh.z - fz * 0.6];
    const cam: CameraInput = { x, y, z, tx: x - fx, ty: y - 0.05, tz: z - fz, fov: 26, mirror: true, far: 900 };
    const back = r.mirror.begin();
    const C = r.camera(cam, back.w / back.h);
    r.begin(env, cam, C, [[], []], back);
    const far = r.opts.draw;
    // The drawing distance belongs to the shared options, so it is shortened for this pass alone.
    // Left at 190, it would also reach the next frame, where draw hands it to the chunks.
    r.opts.draw = 190;
    r.drawCity(city!.chunks!, cam, C);
    r.opts.draw = far;
    r.drawSky();
    r.mirror.end();
  }

  /** The stage behind the menus: a car or a person, turned by whoever looks. */
  drawShowroom({ car, look }: Exhibit, yaw: number, time: number, isAside: boolean): void {
    const { renderer: r, cars, view } = this;
    const { w, h } = { w: view.width, h: view.height };
    r.resize(w, h);
    const tall = 1.76;
    // Without a car this id merely supplies sizes, so it has to stay in the catalogue. The
    // stepping back below works for cars alone, as both limits are 1 for a person: a square window
    // asks for 1.72 and gets 1.6.
    const { sh } = BY_ID[car?.id ?? 'zarnica']!;
    // In a narrow window one steps back, until all of it is seen.
    const away = (look ? 3.5 : sh.len * 1.15 + 1.9) * clamp((1.72 * h) / Math.max(1, w), 1, look ? 1 : 1.6);
    const middle = look ? tall * 0.52 : sh.h * 0.45;
    // Camera and target move together, so the exhibit slides aside without being seen from another
    // angle.
    const shift = isAside ? (look ? 0.5 : sh.len * 0.24) : 0;
    const cam: CameraInput = {
      x: shift,
      y: 20000 + middle + (look ? 0.25 : 0.95),
      z: -away,
      tx: shift,
      ty: 20000 + middle,
      tz: 0,
      fov: look ? 36 : 38,
    };
    const env = environment(12.5, 0, { rain: 0, storm: 0, mist: 0, wet: 0, cover: 0.5, wind: 0 }, 0);
    const C = r.camera(cam, w / Math.max(1, h));
    r.begin({ ...env, fog: 0 }, cam, C, [[], []]);
    r.use('thing');
    r.gpu.bind(0, r.tex('white'));
    r.gpu.draw(r.mesh('floor', floor));
    // The turn of 1.05, about 60 degrees, shows the car at a slant when yaw is 0.
    if (car) cars.drawCar({ ...car, x: 0, y: 20000, z: 0, yaw: yaw - 1.05 }, cam);
    if (look) {
      const own = lookOf(look);
      const key = rigKey(own);
      // This runs again for each picture, so the figure is built anew only when its key changes.
      if (this.standing?.key !== key) this.standing = { key, figure: figureOf(own) };
      cars.drawStanding(this.standing.figure, time, 0, 20000, 0, yaw);
    }
    r.drawSky();
    cars.flushGlass();
    r.finish({ ...toneOf(env, 0, false), bloom: 0.1, rays: 0, vig: 0.5 }, { x: 0, y: 0, seen: 0 }, { w, h });
  }

  /** By itself, for lists: drawn once and then kept as a picture. */
  private small(width: number, height: number, cam: CameraInput, put: () => void): HTMLCanvasElement {
    const { renderer: r, cars } = this;
    const picture = Object.assign(document.createElement('canvas'), { width, height });
    const pen = picture.getContext('2d');
    // Before the city is ready the canvas comes back blank, and a caller who keeps it keeps the
    // blank.
    if (!pen || !this.city?.isReady) return picture;
    const env = environment(12.5, 0, { rain: 0, storm: 0, mist: 0, wet: 0, cover: 0.3, wind: 0 }, 0);
    const { w, h } = r.pixels;
    // Drawn at double size and shrunk when copied, which smooths the edges: 320 by 180 is drawn as
    // 640 by 360.
    r.resize(width * 2, height * 2);
    const C = r.camera(cam, width / height);
    r.begin({ ...env, fog: 0 }, cam, C, [[], []]);
    r.use('thing');
    r.gpu.bind(0, r.tex('white'));
    r.gpu.draw(r.mesh('floor', floor));
    put();
    r.drawSky();
    cars.flushGlass();
    r.finish(
      { ...toneOf(env, 0, false), bloom: 0, rays: 0 },
      { x: 0, y: 0, seen: 0 },
      { w: this.view.width, h: this.view.height },
    );
    // The picture was finished over the whole view, so the whole view is squeezed into the small
    // canvas and its own proportions cancel out. The view shows this picture until something else
    // is drawn.
    pen.drawImage(this.view, 0, 0, this.view.width, this.view.height, 0, 0, width, height);
    // Puts back the size in use before, or that of the view if none had been set.
    r.resize(w || this.view.width, h || this.view.height);
    return picture;
  }
  thumbnail(state: CarState, width = 320, height = 180): HTMLCanvasElement {
    const { sh } = BY_ID[state.id]!;
    // A car 4 long is seen from 6.02, scaled to -4.33 in x and -4.7 in z. Just y is replaced in
    // the state, so its x and z must lie near 0, where the camera looks.
    const away = sh.len * 1.18 + 1.3;
    const cam = { x: -away * 0.72, y: 20001.5, z: -away * 0.78, tx: 0, ty: 20000 + sh.h * 0.42, tz: 0, fov: 34 };
    return this.small(width, height, cam, () => this.cars.drawCar({ ...state, y: 20000 }, cam));
  }
  /** A head, or somebody down to the belt. */
  figureShot(look: Look, width: number, height: number, framing: 'head' | 'top'): HTMLCanvasElement {
    const figure = figureOf(look);
    // The height follows the figure's scale, so tall and short people are framed alike.
    const at = 20000 + 1.62 * figure.rig.s;
    const cam =
      framing === 'head'
        ? { x: -0.2, y: at + 0.04, z: -1.05, tx: 0, ty: at, tz: 0, fov: 25 }
        : { x: -0.4, y: at, z: -1.9, tx: 0, ty: at - 0.22, tz: 0, fov: 26 };
    return this.small(width, height, cam, () => this.cars.drawStanding(figure, 0, 0, 20000, 0, 0));
  }
}

/** A hall of the festival: painted concrete, and sheets of iron round it. */
function floor(): Batch {
  const b = new Batch(8);
  b.uvw = PLAIN;
  // Must match the 20000 used by the cameras and the exhibits above.
  const low = 20000;
  const ring = (r: number, high: number, colour: Colour) =>
    b.cyl(0, low - 0.1, 0, r, 0.1 + high, 48, WHITE, 0, { topCol: colour });
  b.cyl(0, low - 0.2, 0, 60, 0.08, 40, WHITE, 0, { topCol: [70, 74, 80, 255] });
  ring(5.2, 0, [214, 150, 46, 255]);
  // Its top lies 0.004 above the wider ring, which leaves a coloured rim 0.14 wide and keeps the
  // two surfaces from flickering through each other.
  ring(5.06, 0.004, [112, 116, 120, 255]);
  const sheets = 44;
  const r = 15;
  const at = (k: number, y: number): Place => {
    // The wall runs from -117 to 117 degrees with its middle at positive z, leaving it open on the
    // side where the cameras stand.
    const angle = (k / sheets - 0.5) * 1.3 * Math.PI;
    return [Math.sin(angle) * r, low + y, Math.cos(angle) * r];
  };
  // Each band starts where the one below it ends, so the wall has no gaps; the lowest begins under
  // the floor.
  const bands: readonly (readonly [from: number, to: number, colour: Colour])[] = [
    [-0.2, 0.5, [52, 56, 64, 255]],
    [0.5, 2.5, [96, 112, 122, 255]],
    [2.5, 2.72, [232, 122, 44, 255]],
    [2.72, 5.4, [120, 134, 142, 255]],
    [5.4, 5.7, [60, 64, 70, 255]],
  ];
  for (let k = 0; k < sheets; k++)
    for (const [from, to, colour] of bands) {
      const own = shade(colour, k % 2 ? 0.9 : 1.04);
      b.quad(at(k, from), at(k + 1, from), at(k + 1, to), at(k, to), own);
      // The same sheet with its corners in the opposite order, so that it has a face on either
      // side.
      b.quad(at(k + 1, from), at(k, from), at(k, to), at(k + 1, to), own);
    }
  return b;
}

/**
 * Blur begins above 26 and is full at 76: a speed of 51 gives 0.35, and inside the car there is
 * none. The tint switches at a night of 0.5, while bloom grows evenly from 0.36 to 0.66.
 */
function toneOf(env: Environment, speed: number, isInside: boolean): Tone {
  return {
    expo: 1,
    contrast: 1.05,
    sat: 1.02,
    tint: env.night > 0.5 ? [0.98, 0.99, 1.04] : [1.01, 1, 0.985],
    bloom: 0.36 + env.night * 0.3,
    rays: 0.55,
    vig: 0.34,
    grain: 0,
    blur: isInside ? 0 : clamp((speed - 26) / 50, 0, 1) * 0.7,
  };
}
