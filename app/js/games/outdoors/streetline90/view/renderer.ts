/*
 * Draws the city, its people, vehicles, effects and weather onto one canvas, frame by frame. The
 * layers go from the ground upward, and proj turns city positions with a height into canvas pixels
 * for them, so they shift together when the camera moves or shakes. Ground squares and vehicle
 * pictures are painted when first needed and kept in two stores of pictures. The order within a
 * frame matters: the list of tall things gathered for the roofs is read again when signs are lit
 * at dusk, and markers and texts come after the weather so that darkness doesn't dim them.
 */
import { Pictures, paint } from '#kits/games/pictures.ts';
import type { Building, City } from '../rules/city.ts';
import { clamp, hash2, M } from '../rules/core.ts';
import type { Car, Ped, Pickup, Player, TramCar } from '../rules/records.ts';
import type { Prop } from '../rules/street-things.ts';
import { VEHICLES } from '../rules/vehicles.ts';
import type { World } from '../rules/world.ts';
import { Aircraft } from './aircraft.ts';
import { drawCarBody, drawTramBody, pedBody, rrect } from './bodies.ts';
import { Bldg, letters } from './buildings.ts';
import { Ground, light, type Pen, ringPath } from './ground.ts';
import { paintPickup, paintProp, treePicture } from './things.ts';
import { darker } from './tints.ts';

/**
 * Both rings and arrows are drawn unless switched off: ground has to be exactly false to drop the
 * ring, and arrowOnly drops the floating arrow over the spot. The radius r is in city units and
 * counts as 24 when left out.
 */
export interface Marker {
  x: number;
  y: number;
  r?: number;
  ground?: boolean;
  color?: string;
  phone?: boolean;
  arrowOnly?: boolean;
}
/**
 * Position and numbers are fixed when the renderer is made; the colour is asked anew in each frame
 * by passing light and group to the road net with the world's time.
 */
interface SignalHead {
  type: 'signal';
  x: number;
  y: number;
  light: number;
  group: number;
  a: number;
}
export interface Weather {
  /** 0 at noon, 1 at night. */
  dusk: number;
  /**
   * Governs both the number of streaks and their strength: 1 gives 190 of them, and nothing is
   * drawn up to 0.02.
   */
  rain: number;
}

const chunks = 56;
/** The camera hangs so high that a house of nine floors is a third nearer. */
const eyeHeight = 1150;
/**
 * Here far is the squared distance from the camera, which is enough for sorting and saves the
 * root.
 */
type Tall = { far: number; building: Building } | { far: number; prop: Prop };

/** The city from above. It draws the world and never changes it. */
export class Renderer {
  readonly cv: HTMLCanvasElement;
  readonly x: Pen;
  W: number;
  H: number;
  readonly city: City;
  readonly chunks = new Pictures(chunks);
  readonly sprites = new Pictures();
  readonly cam = { x: 0, y: 0, zoom: 1 };
  /** Pixels of the canvas for one of the picture as it was planned, 720 high. */
  scale = 1;
  time = 0;
  /**
   * Strength of the shaking in canvas pixels. It loses 24 a second, so 12 is gone after half a
   * second.
   */
  shake = 0;
  sx = 0;
  sy = 0;
  /**
   * Filled by drawTall and read again by drawWeather in the same frame, so it is valid only after
   * the former has run.
   */
  list: Tall[] = [];
  readonly light = light;
  readonly heads: SignalHead[];
  readonly ground: Ground;
  readonly bldg: Bldg;
  private readonly aircraft = new Aircraft();
  private readonly found: number[] = [];
  /**
   * Kept between frames to save making a new list; drawGround empties it before use.
   */
  private readonly missing: [number, number][] = [];

  constructor(canvas: HTMLCanvasElement, city: City) {
    this.cv = canvas;
    this.x = canvas.getContext('2d', { alpha: false })!;
    this.W = canvas.width;
    this.H = canvas.height;
    this.city = city;
    this.ground = new Ground(city);
    this.ground.groundInit();
    this.bldg = new Bldg(city);
    this.heads = this.signalHeads();
  }

  /**
   * The higher a point, the further it moves away from the middle of the picture. At zoom 1 a
   * height of 46 gives 1150 / 1104, about 4 per cent further out; height 0 gives the plain zoom.
   * Below a zoom of 0.83 heights are flattened, so at 0.5 the same 46 counts as 27.6. Heights have
   * to stay below 1150, where the divisor reaches zero. It is an arrow function because it is
   * handed on to the painters of buildings and props.
   */
  readonly proj = (x: number, y: number, z = 0): [number, number] => {
    const near = (this.cam.zoom * this.scale * eyeHeight) / (eyeHeight - z * Math.min(1, this.cam.zoom * 1.2));
    return [this.W / 2 + (x - this.cam.x) * near + this.sx, this.H / 2 + (y - this.cam.y) * near + this.sy];
  };

  private get zoom(): number {
    return this.cam.zoom * this.scale;
  }

  /**
   * Paints the square if it isn't in the store. Code that must not start painting asks has first,
   * with a key written in exactly this form.
   */
  chunk(cx: number, cy: number): HTMLCanvasElement {
    return this.chunks.get(`${cx},${cy}`, () => this.ground.groundChunk(cx, cy));
  }

  signalHeads(): SignalHead[] {
    return this.city.net.nodes.flatMap(({ x, y, light: lamp, arms }) =>
      lamp < 0
        ? []
        : arms.map(({ ux, uy, d, hw, group }) => {
            // The head stands beyond the end of the crossing along the arm and beyond the road's
            // edge to one side. For an arm with ux 1 and uy 0 that is x + along, y + across, and
            // its angle looks back at the node. Nodes with a negative light have no signals.
            const [along, across] = [d + 1.2 * M, hw + 1.4 * M];
            return {
              type: 'signal' as const,
              x: x + along * ux - across * uy,
              y: y + along * uy + across * ux,
              light: lamp,
              group,
              a: Math.atan2(-uy, -ux),
            };
          }),
    );
  }

  // ── A frame ──

  draw(world: World, markers: readonly Marker[], weather: Weather, seconds: number): void {
    this.time += seconds;
    this.shake = Math.max(0, this.shake - seconds * 24);
    // The shift is set once before anything is drawn, so all layers of the frame jump together.
    this.sx = (hash2(Math.floor(this.time * 60), 1, 1) - 0.5) * this.shake;
    this.sy = (hash2(Math.floor(this.time * 60), 2, 1) - 0.5) * this.shake;
    // Half the width and height of the picture in city units; the shaking isn't included, and the
    // margins in the later tests cover things that stick in from outside.
    const [w, h] = [this.W / this.zoom / 2, this.H / this.zoom / 2];
    const view = [this.cam.x - w, this.cam.y - h, this.cam.x + w, this.cam.y + h] as const;
    // Signals follow the tall things, so no roof hides them, and the glints lie under the marks
    // and people.
    this.drawGround(view);
    this.waterGlints(...view);
    this.drawDecals(world);
    this.drawGroundMarkers(markers);
    this.drawStreet(world, view);
    this.drawTall(view, weather);
    this.drawSignals(world, view);
    this.drawFx(world);
    this.aircraft.draw(this, seconds);
    this.edgeFog(...view);
    this.drawWeather(world, view, weather);
    this.drawMarkers(markers);
    this.drawTexts(world);
  }

  /** At most two squares are painted in a frame, the middle first; what is not there yet is plain ground. */
  private drawGround([x0, y0, x1, y1]: readonly [number, number, number, number]): void {
    const { x: pen, missing } = this;
    const size = this.city.chunkSize;
    missing.length = 0;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.fillStyle = '#6a6656';
    pen.fillRect(0, 0, this.W, this.H);
    pen.imageSmoothingEnabled = true;
    for (let cy = Math.floor(y0 / size); cy <= Math.floor(y1 / size); cy++)
      for (let cx = Math.floor(x0 / size); cx <= Math.floor(x1 / size); cx++) {
        if (this.chunks.has(`${cx},${cy}`)) this.placeChunk(cx, cy);
        else missing.push([cx, cy]);
      }
    // Measured from the middle of the square, so the gap nearest to the camera closes first.
    const away = ([cx, cy]: [number, number]) =>
      Math.hypot((cx + 0.5) * size - this.cam.x, (cy + 0.5) * size - this.cam.y);
    missing.sort((a, b) => away(a) - away(b));
    for (const [cx, cy] of missing.slice(0, 2)) this.placeChunk(cx, cy);
    // The list still holds the squares painted a line above, so painting ahead waits for a frame
    // in which nothing was missing. No frame paints more than two squares this way.
    if (!missing.length) this.paintAhead([x0, y0, x1, y1]);
  }

  private placeChunk(cx: number, cy: number): void {
    const size = this.city.chunkSize;
    // Both edges are rounded, not the size. If a square runs from 100.6 to 612.3 it fills 100 to
    // 612, and its neighbour, whose left edge comes from the same sum, starts at 612 without a
    // seam.
    const [left, top] = this.proj(cx * size, cy * size).map(Math.floor) as [number, number];
    const [right, bottom] = this.proj((cx + 1) * size, (cy + 1) * size).map(Math.floor) as [number, number];
    this.x.drawImage(this.chunk(cx, cy), left, top, right - left, bottom - top);
  }

  /** The square that comes into the picture next, while there is time. */
  private paintAhead([x0, y0, x1, y1]: readonly [number, number, number, number]): void {
    // Two of three sixtieths of a second are left free, and at most one square is painted in the
    // third, from a border one square wide round the view.
    if (Math.floor(this.time * 60) % 3) return;
    const size = this.city.chunkSize;
    for (let cy = Math.floor(y0 / size) - 1; cy <= Math.floor(y1 / size) + 1; cy++)
      for (let cx = Math.floor(x0 / size) - 1; cx <= Math.floor(x1 / size) + 1; cx++)
        if (!this.chunks.has(`${cx},${cy}`)) {
          this.chunk(cx, cy);
          return;
        }
  }

  /** Paints all that can be seen from a place at once, as when somebody is put there. */
  prepare(x: number, y: number, reach = 900): void {
    // The limit of two squares doesn't hold here: the call returns when the whole area is painted,
    // 900 to either side and 675 up and down by default. Calling it in each frame while moving
    // would make the picture stutter.
    const size = this.city.chunkSize;
    for (let cy = Math.floor((y - reach * 0.75) / size); cy <= Math.floor((y + reach * 0.75) / size); cy++)
      for (let cx = Math.floor((x - reach) / size); cx <= Math.floor((x + reach) / size); cx++) this.chunk(cx, cy);
  }

  waterGlints(wx0: number, wy0: number, wx1: number, wy1: number): void {
    const { x: pen, zoom } = this;
    pen.fillStyle = 'rgba(200,225,255,0.2)';
    // The cells are counted in the city, not on the screen, so a glint stays on its piece of water
    // while the camera moves.
    for (let row = Math.floor(wy0 / 48); row <= wy1 / 48; row++)
      for (let column = Math.floor(wx0 / 48); column <= wx1 / 48; column++) {
        const h = hash2(column, row, 9);
        if (h > 0.4 || !this.city.isWater((column + 0.5) * 48, (row + 0.5) * 48)) continue;
        // A glint runs through its phase in about 2.2 seconds, shifted by its own h. The sine
        // below is zero at both ends, so nobody sees it jump back to its start.
        const phase = (0.45 * this.time + 10 * h) % 1;
        const [x, y] = this.proj(column * 48 + 6 + 30 * phase, row * 48 + 10 + ((60 * h) % 26));
        pen.globalAlpha = Math.sin(Math.PI * phase) * 0.8;
        pen.fillRect(x, y, 9 * zoom, 1.6 * zoom);
      }
    pen.globalAlpha = 1;
  }

  private drawDecals({ decals, time }: World): void {
    const { x: pen, zoom } = this;
    for (const { kind, x, y, size, a, t } of decals) {
      const [sx, sy] = this.proj(x, y);
      if (sx < -80 || sy < -80 || sx > this.W + 80 || sy > this.H + 80) continue;
      const r = size * zoom;
      // Full strength for 50 seconds, then fading for 20: a stain 60 seconds old has 0.5 * 0.7 =
      // 0.35. Its age is measured by the world's time, not the renderer's own.
      pen.globalAlpha = clamp(1 - (time - t - 50) / 20, 0, 1) * (kind === 'skid' ? 0.4 : 0.7);
      pen.fillStyle = kind === 'blood' ? '#5a1a18' : '#161618';
      pen.beginPath();
      if (kind === 'skid') pen.ellipse(sx, sy, r * 2, r * 0.8, a, 0, 7);
      else pen.ellipse(sx, sy, r, r * 0.8, a, 0, 7);
      pen.fill();
    }
    pen.globalAlpha = 1;
  }

  // ── Who is in the street ──

  private isSeen(x: number, y: number, [x0, y0, x1, y1]: readonly [number, number, number, number], pad = 90): boolean {
    return x > x0 - pad && x < x1 + pad && y > y0 - pad && y < y1 + pad;
  }

  private drawStreet(world: World, view: readonly [number, number, number, number]): void {
    // What lies on the road comes first, so the living and the cars cover it. Living people come
    // before cars and trams, which therefore hide whoever is under them.
    for (const ped of world.peds) if (ped.dead && !ped.hidden && this.isSeen(ped.x, ped.y, view)) this.drawPed(ped);
    for (const pickup of world.pickups)
      if (pickup.active && this.isSeen(pickup.x, pickup.y, view)) this.drawPickup(pickup);
    for (const car of world.cars) if (car.m.boat && this.isSeen(car.x, car.y, view)) this.drawCar(car);
    for (const ped of world.peds)
      if (
        !ped.dead &&
        !ped.car &&
        !(ped.isPlayer && ((ped as Player).invisible || (ped as Player).tram)) &&
        this.isSeen(ped.x, ped.y, view)
      )
        this.drawPed(ped);
    for (const car of world.cars) if (!car.m.boat && this.isSeen(car.x, car.y, view)) this.drawCar(car);
    // Trams get a wider margin than the usual 90 because their middle may be well outside while an
    // end is still in view.
    for (const tram of world.trams)
      for (const [at, car] of tram.cars.entries())
        if (this.isSeen(car.x, car.y, view, 160)) this.drawTram(car, at === 0);
    const { x: pen, zoom } = this;
    for (const shot of world.shots) {
      const [x, y] = this.proj(shot.x, shot.y, 12);
      // The streak reaches back over the last 0.018 seconds of flight: at a speed of 1000 it is 18
      // units long.
      const [bx, by] = this.proj(shot.x - shot.vx * 0.018, shot.y - shot.vy * 0.018, 12);
      pen.strokeStyle = shot.kind === 'thrown' ? '#7a2a3a' : '#ffe8a0';
      pen.lineWidth = (shot.kind === 'bullet' ? 1.5 : 4) * zoom;
      pen.beginPath();
      pen.moveTo(bx, by);
      pen.lineTo(x, y);
      pen.stroke();
    }
  }

  /**
   * One picture serves all vehicles of the same model, colour and state. It has two pixels to a
   * city unit and a border of 4 pixels, so a length of 40 gives a width of 88; stack halves it
   * again when drawing.
   */
  sprite(mid: string, colour: string, burnt: boolean): HTMLCanvasElement {
    return this.sprites.get(`${mid} ${colour} ${burnt}`, () => {
      const m = VEHICLES[mid]!;
      const [width, height] = [Math.ceil(2 * m.L + 8), Math.ceil(2 * m.W + 8)];
      return paint(width, height, (pen) => {
        pen.translate(width / 2, height / 2);
        pen.scale(2, 2);
        drawCarBody(pen, m, colour, burnt);
      });
    });
  }

  /** What is high is seen a little from the side: its picture again, darker, below the roof. */
  private stack(
    picture: HTMLCanvasElement,
    dark: HTMLCanvasElement,
    body: { x: number; y: number; a: number },
    high: number,
  ): void {
    const { x: pen } = this;
    // Drawn from the ground up, dark layers first and the real picture last as the roof. Above a
    // height of 14 two more layers fill the side, which would otherwise show gaps.
    const layers = high > 14 ? [0, 0.34, 0.67, 1] : [0, 1];
    for (const share of layers) {
      const [x, y] = this.proj(body.x, body.y, high * share);
      const near = this.zoom * (eyeHeight / (eyeHeight - high * share)) * 0.5;
      const [cos, sin] = [Math.cos(body.a) * near, Math.sin(body.a) * near];
      // This replaces the pen's whole transform, so it has to be set back to plain canvas pixels
      // afterwards; what proj returns is meant for those.
      pen.setTransform(cos, sin, -sin, cos, x, y);
      pen.drawImage(share === 1 ? picture : dark, -picture.width / 2, -picture.height / 2);
    }
    pen.setTransform(1, 0, 0, 1, 0, 0);
  }

  private dark(key: string, picture: HTMLCanvasElement): HTMLCanvasElement {
    return this.sprites.get(`${key} dark`, () =>
      paint(picture.width, picture.height, (pen) => {
        pen.drawImage(picture, 0, 0);
        // Keeps the tint to pixels that are already painted, so the empty border round the body
        // stays clear.
        pen.globalCompositeOperation = 'source-atop';
        pen.fillStyle = 'rgba(14,14,24,0.55)';
        pen.fillRect(0, 0, picture.width, picture.height);
      }),
    );
  }

  private shadow(body: { x: number; y: number; a: number }, L: number, W: number, far: number): void {
    const { x: pen, zoom } = this;
    // The shadow moves against the light by far, which the callers make larger for higher bodies.
    // The shift is taken before turning, so all shadows fall the same way whatever the heading.
    const [x, y] = this.proj(body.x - light[0] * far, body.y - light[1] * far);
    pen.save();
    pen.translate(x, y);
    pen.rotate(body.a);
    pen.scale(zoom, zoom);
    rrect(pen, -L / 2, -W / 2, L, W, 4);
    pen.fillStyle = 'rgba(10,12,26,0.34)';
    pen.fill();
    pen.restore();
  }

  private drawCar(car: Car): void {
    const { m, mid, color, dead } = car;
    const high = m.boat ? 5 : m.bike ? 6 : m.kind === 'heavy' ? 26 : m.shape === 'van' || m.shape === 'jeep' ? 18 : 12;
    const picture = this.sprite(mid, color, dead);
    this.shadow(car, m.L, m.W, high * 0.62);
    const body = car.rolled && car.rolled > 0 ? { x: car.x, y: car.y, a: car.a } : car;
    // A car rolled further than 0.15 shows the dark picture on top as well, so its bright roof
    // disappears.
    const isTurned = car.rolled !== undefined && car.rolled > 0.15;
    const dark = this.dark(`${mid} ${color} ${dead}`, picture);
    this.stack(isTurned ? dark : picture, dark, body, high);
    // The rider is drawn here, over the bike, because drawStreet passes over everyone who is in a
    // vehicle.
    if (m.bike && car.driver) this.drawPed(car.driver, 0.9);
    if (car.siren || (car.flash && !dead)) this.beacon(car, high);
  }

  private beacon({ x: cx, y: cy }: Car, high: number): void {
    const { x: pen, zoom } = this;
    const [x, y] = this.proj(cx, cy, high + 4);
    const isBlue = Math.floor(this.time * 7) % 2 === 0;
    const glow = pen.createRadialGradient(x, y, 0, x, y, 46 * zoom);
    glow.addColorStop(0, isBlue ? 'rgba(70,120,255,0.75)' : 'rgba(255,60,40,0.7)');
    glow.addColorStop(1, 'rgba(0,0,0,0)');
    pen.globalCompositeOperation = 'lighter';
    pen.fillStyle = glow;
    pen.fillRect(x - 46 * zoom, y - 46 * zoom, 92 * zoom, 92 * zoom);
    // Set back at once, or everything drawn later would be added to the picture as light.
    pen.globalCompositeOperation = 'source-over';
  }

  private drawTram(car: TramCar, isFirst: boolean): void {
    const { L, W } = car.m;
    // The key tells only whether the car leads, so the first one painted fixes the size of the
    // picture for all others in that position.
    const picture = this.sprites.get(`tram ${isFirst}`, () =>
      paint(2 * L + 8, 2 * W + 8, (pen) => {
        pen.translate(L + 4, W + 4);
        pen.scale(2, 2);
        drawTramBody(pen, L, W, isFirst);
      }),
    );
    this.shadow(car, L, W, 18);
    this.stack(picture, this.dark(`tram ${isFirst}`, picture), car, 30);
  }

  drawPed(ped: Ped, size = 1.25): void {
    const { x: pen } = this;
    const [x, y] = this.proj(ped.x, ped.y, ped.car ? 8 : 0);
    pen.save();
    pen.translate(x, y);
    pen.scale(size * this.zoom, size * this.zoom);
    // The shadow is shifted before the turn and inside its own save, so it falls to the same side
    // for everybody.
    pen.save();
    pen.translate(1.5, 1.5);
    pen.rotate(ped.a);
    pen.fillStyle = 'rgba(0,0,0,0.28)';
    pen.beginPath();
    pen.ellipse(0, 0, 5, 6.5, 0, 0, 7);
    pen.fill();
    pen.restore();
    // In a crowd one looks for oneself.
    if (ped.isPlayer && !ped.dead && !ped.car) {
      pen.fillStyle = 'rgba(255,240,170,0.2)';
      pen.strokeStyle = 'rgba(255,240,170,0.8)';
      pen.lineWidth = 0.9;
      pen.beginPath();
      pen.arc(0, 0, 10.5, 0, 7);
      pen.fill();
      pen.stroke();
    }
    // Somebody knocked down is turned by 3 radians for each unit of down: 0.5 gives 1.5. The dead
    // keep their angle.
    pen.rotate(ped.a + (ped.down > 0 && !ped.dead ? 3 * ped.down : 0));
    if (ped.hurtT && ped.hurtT > 0) pen.globalAlpha = 0.7;
    const held = ped.isPlayer ? { cur: (ped as Player).cur } : {};
    pedBody(pen, { look: ped.look, dead: ped.dead, state: ped.state, weapon: ped.weapon, ...held }, ped.anim, 1);
    pen.globalAlpha = 1;
    if (ped.state === 'hail' && !ped.dead) {
      pen.fillStyle = ped.look.skin;
      pen.fillRect(2, -9 - 3 * Math.abs(Math.sin(6 * (ped.wave ?? 0))), 2, 4);
    }
    pen.restore();
  }

  private drawPickup(pickup: Pickup): void {
    const { x: pen, zoom } = this;
    // The height swings between 4 and 10; adding the position keeps neighbouring things from
    // bobbing in step.
    const [x, y] = this.proj(pickup.x, pickup.y, 7 + 3 * Math.sin(4 * this.time + pickup.x));
    pen.save();
    pen.translate(x, y);
    pen.scale(zoom * 1.15, zoom * 1.15);
    paintPickup(pen, pickup.type, this.time);
    pen.restore();
  }

  // ── What rises over the street ──

  private drawTall(view: readonly [number, number, number, number], { dusk }: Weather): void {
    const { list, cam, city, x: pen } = this;
    const [x0, y0, x1, y1] = view;
    const far = (x: number, y: number) => (x - cam.x) ** 2 + (y - cam.y) ** 2;
    list.length = 0;
    for (const building of this.bldg.seen(x0 - 30, y0 - 30, x1 + 30, y1 + 30)) {
      const { bb } = building;
      // Counts to the nearest point of the building's box, not its middle, so a long house beside
      // the camera isn't taken for a far one. With a box from 100 to 200 and the camera at 50,
      // level with it, this is 2500; above the house it is 0.
      list.push({ far: far(clamp(cam.x, bb[0], bb[2]), clamp(cam.y, bb[1], bb[3])), building });
    }
    for (const id of city.propHash.query(x0 - 40, y0 - 40, x1 + 40, y1 + 40, this.found)) {
      const prop = city.props[id]!;
      list.push({ far: far(prop.x, prop.y), prop });
    }
    // The furthest come first: walls lean away from the middle of the picture, so a nearer house
    // has to cover the one behind it.
    list.sort((one, other) => other.far - one.far);
    const eye = { x: cam.x, y: cam.y, zoom: this.zoom };
    for (const one of list)
      if ('building' in one) this.bldg.draw(pen, one.building, this.proj, eye, dusk);
      else this.drawProp(one.prop, dusk);
  }

  private drawProp(prop: Prop, dusk: number): void {
    const { x: pen, zoom } = this;
    if (prop.type !== 'tree') {
      paintProp(pen, prop, this.proj, zoom, { dusk, time: this.time });
      return;
    }
    // Eight crowns serve for all trees, and v picks one: 0.3 gives number 2. The same v sets the
    // size, here 53.8 units, so trees with one picture still differ.
    const picture = this.sprites.get(`tree ${Math.floor(prop.v * 8)}`, () => treePicture(Math.floor(prop.v * 8)));
    const [bx, by] = this.proj(prop.x, prop.y);
    const [x, y] = this.proj(prop.x, prop.y, 46);
    pen.strokeStyle = '#4a3a2c';
    pen.lineWidth = 3.4 * zoom;
    pen.beginPath();
    pen.moveTo(bx, by);
    pen.lineTo(x, y);
    pen.stroke();
    const size = (46 + prop.v * 26) * zoom;
    const sway = Math.sin(this.time * 0.9 + prop.x) * 0.8 * zoom;
    pen.drawImage(picture, x - size / 2 + sway, y - size / 2, size, size);
  }

  private drawSignals(world: World, view: readonly [number, number, number, number]): void {
    const { x: pen, zoom } = this;
    const colours = { green: '#40e070', yellow: '#ffd040', red: '#ff4030' };
    for (const head of this.heads) {
      if (!this.isSeen(head.x, head.y, view)) continue;
      const [bx, by] = this.proj(head.x, head.y);
      const [x, y] = this.proj(head.x, head.y, 40);
      pen.strokeStyle = '#2c2e32';
      pen.lineWidth = 2.2 * zoom;
      pen.beginPath();
      pen.moveTo(bx, by);
      pen.lineTo(x, y);
      pen.stroke();
      const state = this.city.net.signal(head.light, head.group, world.time);
      pen.fillStyle = '#18191c';
      pen.fillRect(x - 4.5 * zoom, y - 10 * zoom, 9 * zoom, 20 * zoom);
      for (const [at, name] of (['red', 'yellow', 'green'] as const).entries()) {
        pen.fillStyle = name === state ? colours[name] : '#3a3c40';
        pen.beginPath();
        pen.arc(x, y + (at - 1) * 6 * zoom, 2.5 * zoom, 0, 7);
        pen.fill();
      }
    }
  }

  private drawFx({ fx, fires }: World): void {
    const { x: pen, zoom } = this;
    for (const { x: fx0, y: fy0, r } of fires) {
      const [x, y] = this.proj(fx0, fy0);
      const glow = pen.createRadialGradient(x, y, 0, x, y, r * 2.2 * zoom);
      glow.addColorStop(0, 'rgba(255,160,50,0.5)');
      glow.addColorStop(1, 'rgba(255,80,20,0)');
      pen.fillStyle = glow;
      pen.beginPath();
      pen.arc(x, y, r * 2.2 * zoom, 0, 7);
      pen.fill();
    }
    for (const particle of fx) {
      // What is left of the life, from 1 down to 0. Smoke climbs from 14 to 64 and swells to 1.9
      // times its radius meanwhile; sparks and the like shrink to 0.4.
      const share = particle.life / particle.max;
      const high = particle.t === 'smoke' ? 14 + (1 - share) * 50 : particle.t === 'foam' ? 0 : 10;
      const [x, y] = this.proj(particle.x, particle.y, high);
      if (x < -60 || y < -60 || x > this.W + 60 || y > this.H + 60) continue;
      const grows =
        particle.t === 'smoke' || particle.t === 'foam'
          ? 1.9 - share * 0.9
          : particle.t === 'flash'
            ? 1
            : 0.4 + share * 0.6;
      // Smoke and foam thin out from the start, the others stay solid until less than 0.625 of
      // their life remains.
      pen.globalAlpha = particle.t === 'smoke' || particle.t === 'foam' ? share * 0.42 : Math.min(1, share * 1.6);
      pen.fillStyle = tints[particle.t]?.(share, particle.light) ?? '#c8c0b0';
      pen.beginPath();
      pen.arc(x, y, particle.r * grows * zoom, 0, 7);
      pen.fill();
    }
    pen.globalAlpha = 1;
  }

  // ── Above all ──

  edgeFog(wx0: number, wy0: number, wx1: number, wy1: number): void {
    const { city, x: pen } = this;
    const corners = [wx0, wy0, wx1, wy0, wx1, wy1, wx0, wy1];
    // With all four corners inside the playing area nothing is fogged. The test looks at the
    // corners alone.
    if ([0, 2, 4, 6].every((at) => city.playAt(corners[at]!, corners[at + 1]!))) return;
    // Canvas and playing areas form one path, and the even-odd rule leaves the inside of the rings
    // clear. The rings mustn't overlap, as a spot inside two of them would be fogged again.
    pen.beginPath();
    pen.rect(0, 0, this.W, this.H);
    for (const ring of city.plays) {
      const shown: number[] = [];
      for (let at = 0; at < ring.length; at += 2) shown.push(...this.proj(ring[at]!, ring[at + 1]!));
      ringPath(pen, shown);
    }
    pen.fillStyle = 'rgba(10,12,16,0.45)';
    pen.fill('evenodd');
  }

  /** Evening comes over everything but lamps; rain falls between the camera and the street. */
  private drawWeather(world: World, view: readonly [number, number, number, number], { dusk, rain }: Weather): void {
    const { x: pen, zoom } = this;
    if (dusk > 0.02) {
      pen.globalCompositeOperation = 'multiply';
      pen.fillStyle = darker('#ffffff', 0);
      const shade = (from: number, to: number) => Math.round(from + (to - from) * dusk);
      // Multiplying with white changes nothing, so evening comes gradually: dusk 0.5 gives 167,
      // 170, 197 and full night 78, 84, 138.
      pen.fillStyle = `rgb(${shade(255, 78)},${shade(255, 84)},${shade(255, 138)})`;
      pen.fillRect(0, 0, this.W, this.H);
      // Lights are added after the darkening; in the other order they would be dimmed with the
      // street.
      pen.globalCompositeOperation = 'lighter';
      const glow = this.sprites.get('glow', () => glowPicture('#ffca78'));
      const put = (x: number, y: number, r: number, strength: number, z = 0) => {
        const [sx, sy] = this.proj(x, y, z);
        pen.globalAlpha = strength * dusk;
        pen.drawImage(glow, sx - r * zoom, sy - r * zoom, 2 * r * zoom, 2 * r * zoom);
      };
      // The margin lets a lamp just outside of the picture still throw its pool of light into it.
      for (const id of this.city.propHash.query(
        view[0] - 130,
        view[1] - 130,
        view[2] + 130,
        view[3] + 130,
        this.found,
      )) {
        const prop = this.city.props[id]!;
        if (prop.type === 'lamp' && !prop.down)
          put(prop.x + Math.cos(prop.a) * 24, prop.y + Math.sin(prop.a) * 24, 150, 0.5);
      }
      for (const car of world.cars) {
        if (!car.driver || car.dead || !this.isSeen(car.x, car.y, view)) continue;
        for (const [ahead, r, strength] of [
          [car.m.L / 2 + 26, 34, 0.5],
          [car.m.L / 2 + 74, 62, 0.4],
        ] as const)
          put(car.x + Math.cos(car.a) * ahead, car.y + Math.sin(car.a) * ahead, r, strength);
      }
      pen.globalAlpha = dusk * 0.62;
      this.bldg.shine(pen);
      pen.globalAlpha = Math.min(1, dusk * 1.2);
      for (const one of this.list)
        if ('building' in one && one.building.sign && dusk > 0.2) letters(pen, one.building, this.proj, dusk, true);
      pen.globalAlpha = 1;
      pen.globalCompositeOperation = 'source-over';
    }
    // Comes after the pen's strength and blending are set back, so leaving here is harmless for
    // what follows.
    if (rain <= 0.02) return;
    pen.strokeStyle = `rgba(200,215,235,${0.34 * rain})`;
    pen.lineWidth = 1.2 * this.scale;
    pen.beginPath();
    for (let drop = 0; drop < 190 * rain; drop++) {
      const x = (hash2(drop, 1, 2) * this.W + this.time * 90 - this.cam.x * 0.5 * this.scale) % this.W;
      const y = (hash2(drop, 2, 2) * this.H + this.time * 900 * this.scale - this.cam.y * 0.5 * this.scale) % this.H;
      // A remainder keeps the sign of its first number, so moving the camera can make it negative:
      // -30 in a width of 1280 becomes 1250.
      const [px, py] = [(x + this.W) % this.W, (y + this.H) % this.H];
      pen.moveTo(px, py);
      pen.lineTo(px + 2 * this.scale, py + 17 * this.scale);
    }
    pen.stroke();
  }

  drawGroundMarkers(markers: readonly Marker[]): void {
    const { x: pen, zoom } = this;
    const pulse = 0.5 + 0.5 * Math.sin(5 * this.time);
    for (const { x: mx, y: my, r = 24, ground, color = '#ffe040' } of markers) {
      if (ground === false) continue;
      const [x, y] = this.proj(mx, my);
      pen.beginPath();
      pen.arc(x, y, r * zoom, 0, 7);
      pen.globalAlpha = 0.15;
      pen.fillStyle = color;
      pen.fill();
      pen.globalAlpha = 0.5 + 0.4 * pulse;
      pen.strokeStyle = color;
      pen.lineWidth = 3;
      pen.stroke();
    }
    pen.globalAlpha = 1;
  }

  drawMarkers(markers: readonly Marker[]): void {
    const { x: pen, zoom } = this;
    // Pairs of x and y round the arrow, whose tip at 0, 12 points down at the spot.
    const arrow = [0, 12, -9, -2, -3.5, -2, -3.5, -12, 3.5, -12, 3.5, -2, 9, -2];
    for (const { x: mx, y: my, arrowOnly, color = '#ffe040' } of markers) {
      if (arrowOnly) continue;
      const [x, y] = this.proj(mx, my, 40 + 4 * Math.sin(6 * this.time));
      pen.beginPath();
      for (let at = 0; at < arrow.length; at += 2) {
        const point = [x + arrow[at]! * zoom, y + arrow[at + 1]! * zoom] as const;
        if (at) pen.lineTo(...point);
        else pen.moveTo(...point);
      }
      pen.closePath();
      pen.fillStyle = color;
      pen.fill();
      pen.strokeStyle = '#000';
      pen.lineWidth = 1.5;
      pen.stroke();
    }
  }

  drawTexts({ texts }: World): void {
    const { x: pen } = this;
    pen.font = `bold ${Math.round(14 * Math.max(0.8, this.cam.zoom) * this.scale)}px "Arial Black", Arial`;
    pen.textAlign = 'center';
    for (const { text, x: tx, y: ty, color, t } of texts) {
      const [x, y] = this.proj(tx, ty, 30);
      // A text is solid until 1.1 seconds, half gone at 1.35 and invisible from 1.6.
      pen.globalAlpha = clamp(2 * (1.6 - t), 0, 1);
      pen.fillStyle = '#000';
      pen.fillText(text, x + 1.5, y + 1.5);
      pen.fillStyle = color;
      pen.fillText(text, x, y);
    }
    pen.globalAlpha = 1;
    pen.textAlign = 'left';
  }

  /** An aircraft, for the current path; the nose looks along +x. */
  planeShape(pen: Pen): void {
    // Only adds to the path: the caller begins it, places the pen and fills.
    for (const part of plane) ringPath(pen, part);
  }
}

const plane = [
  [30, 0, 24, -3, -24, -3, -30, -1, -30, 1, -24, 3, 24, 3],
  [6, -3, -6, -28, -12, -28, -6, -3],
  [6, 3, -6, 28, -12, 28, -6, 3],
  [-22, -3, -28, -11, -31, -11, -28, -3],
  [-22, 3, -28, 11, -31, 11, -28, 3],
];

/**
 * The share is the life left, so fire goes from yellow through orange to dark red. Kinds without
 * an entry get the grey given in drawFx.
 */
const tints: Readonly<Record<string, (share: number, isLight?: boolean) => string>> = {
  smoke: (_, isLight) => (isLight ? '#c0bcb4' : '#2a2828'),
  fire: (share) => (share > 0.6 ? '#ffe080' : share > 0.3 ? '#ff9030' : '#b83a1a'),
  flash: () => '#fff4c0',
  spark: () => '#ffd870',
  dust: () => '#a89c88',
  foam: () => '#dceaf0',
};

const glowPicture = (colour: string): HTMLCanvasElement =>
  paint(128, 128, (pen) => {
    const glow = pen.createRadialGradient(64, 64, 0, 64, 64, 64);
    glow.addColorStop(0, colour);
    // Two digits of opacity are appended, so the colour must be written as # and six digits.
    glow.addColorStop(0.35, `${colour}88`);
    glow.addColorStop(1, `${colour}00`);
    pen.fillStyle = glow;
    pen.fillRect(0, 0, 128, 128);
  });
